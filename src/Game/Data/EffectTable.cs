/*
 * Describes the particle effects of the game as data; nothing is played here. Each public array is
 * one effect, and its elements are layers made by small factory methods such as Star, Sparks or
 * Flames, which hold the look of one kind of particle. An effect passes counts, sizes and colours,
 * and uses a with expression where it departs from the usual look. A change in a factory therefore
 * reaches every effect built on it. The arrays are shared, so code that writes to an element
 * changes that effect for all its users.
 */
namespace Korvane.Game.Data;

/// <summary>
/// What the effects are made of: each is a few layers that play together. Sizes are world units; an enemy is 1.75 high.
/// Warm sparks stand for hits, and each element keeps its colour everywhere.
/// </summary>
public static class EffectTable
{
    /// <summary>
    /// Plain RGB without alpha; Hexed and Fading add it. Elements come in a light and a deep shade.
    /// Some effects spell out the same number instead, as Revives does with 0xB45CFF, and do not
    /// follow a change made here.
    /// </summary>
    private const uint Gold = 0xFFC928, Cream = 0xFFF1B8, Orange = 0xFF8A1F, Ember = 0xFF3B1F, Ice = 0x9BE8FF, DeepIce = 0x2F8BFF,
        Volt = 0xFFF36B, DeepVolt = 0xB45CFF, Poison = 0xA6E22E, DeepPoison = 0x2FA84B, Heal = 0x7CFF8A, Dust = 0xC9B8FF;

    /// <summary>The contact of a fist. Played at half size, and larger for a ricochet.</summary>
    public static readonly ParticleSpec[] Hit =
    [
        Star(2.9f, Cream),
        Sparks(6, speed: 9f, size: 0.42f, Cream, Orange),
    ];

    /// <summary>
    /// Its star looks smaller than the 2.9 of Hit, but Hit is played at half size, which makes that
    /// about 1.45 against 1.8 here.
    /// </summary>
    public static readonly ParticleSpec[] Crit =
    [
        Star(1.8f, Gold),
        Wave(2.4f, Gold),
        Sparks(10, speed: 9f, size: 0.3f, Cream, Gold),
    ];

    /// <summary>
    /// The sparks live for 0.4 to 0.7 instead of 0.18 to 0.34, which gives the added gravity time
    /// to pull them down.
    /// </summary>
    public static readonly ParticleSpec[] PrizeHit =
    [
        Star(1.7f, Cream),
        Sparks(12, speed: 6f, size: 0.26f, Cream, Gold) with { Gravity = 9f, Life = (0.4f, 0.7f) },
    ];

    public static readonly ParticleSpec[] EnemyDies = [Puffs(7, 0.75f, 0xFFFFFF, Dust), Sparks(6, speed: 5f, size: 0.24f, Cream, Gold)];
    public static readonly ParticleSpec[] PoisonHit = [Puffs(5, 0.5f, Poison, DeepPoison), Drops(8, 3.5f, Poison)];
    /// <summary>
    /// The stronger form of PoisonHit: the same puffs and drops in greater number, and a flash
    /// besides.
    /// </summary>
    public static readonly ParticleSpec[] PoisonEnemyDies = [Flash(3.2f, Poison), Puffs(12, 1.1f, Poison, DeepPoison), Drops(14, 6f, Poison)];
    public static readonly ParticleSpec[] ZombieExplodes = [Flash(2.6f, Heal), Puffs(10, 1f, 0x9BE07A, DeepPoison), Drops(12, 5.5f, Poison)];

    /// <summary>
    /// Flames and FlameHearts go together. In each fire the hearts are fewer, smaller and slower
    /// than the flames, here 7 of 0.75 within 9 of 1.2, so that an orange rim stays visible.
    /// </summary>
    public static readonly ParticleSpec[] FireExplosion =
        [Flash(2.8f, Orange), Flames(9, 1.2f, 3.4f), FlameHearts(7, 0.75f, 2.4f), Sparks(8, speed: 8f, size: 0.3f, Gold, Ember)];
    public static readonly ParticleSpec[] BurningEnemyExplodes = [Flash(3.6f, Orange), Wave(3.4f, Orange), Flames(12, 1.4f, 4.5f), FlameHearts(9, 0.9f, 3.2f)];
    /// <summary>
    /// The puffs last up to 0.9, longer than any other layer here, so smoke remains when the fire
    /// is gone.
    /// </summary>
    public static readonly ParticleSpec[] Explosion =
    [
        Puffs(9, 1.4f, 0x7A66C8, 0x3B2A86) with { Life = (0.5f, 0.9f) },
        Flames(14, 1.9f, 6f),
        FlameHearts(10, 1.2f, 4.5f),
        Flash(4.5f, Cream),
        Wave(4.5f, Gold),
        Sparks(14, speed: 14f, size: 0.5f, Gold, Ember),
    ];

    public static readonly ParticleSpec[] IceHit = [Flash(1.8f, Ice), Flakes(7, 0.42f, 3f)];
    public static readonly ParticleSpec[] IceExplosion = [Puffs(6, 0.9f, 0x8FDCFF, DeepIce), Flash(3.2f, Ice), Wave(3.2f, DeepIce), Flakes(16, 0.6f, 5.5f)];
    public static readonly ParticleSpec[] LightningHit = [Flash(1.8f, Volt), Bolts(4, 1.1f, 2f), Sparks(6, speed: 8f, size: 0.22f, 0xFFFFFF, DeepVolt)];
    /// <summary>
    /// Flash and bolts are yellow, wave and spark ends violet; this pair of colours sets lightning
    /// apart from the gold of ordinary hits.
    /// </summary>
    public static readonly ParticleSpec[] LightningExplosion =
        [Flash(3.4f, Volt), Wave(3.2f, DeepVolt), Bolts(8, 1.5f, 5f), Sparks(12, speed: 10f, size: 0.26f, 0xFFFFFF, DeepVolt)];

    public static readonly ParticleSpec[] BulletMark =
    [
        new()
        {
            Sprite = SparkNames.Smoke, Burst = 3, Life = (0.25f, 0.4f), Speed = (0.4f, 1.2f), Size = (0.25f, 0.4f), EndSize = 1.6f, Spread = 40f,
            Start = Dust, End = Fading(Dust), IsGlow = false, Most = 3,
        },
        Sparks(4, speed: 4f, size: 0.16f, Cream, Orange) with { Spread = 50f },
    ];

    // On the fighter
    public static readonly ParticleSpec[] Heals =
    [
        new()
        {
            // Emits over time as well as at once: 4 at the start and about 14 * 0.4 = 5.6 more,
            // which stays below the limit of 12. Raise Most along with Burst, Rate or Duration.
            Sprite = SparkNames.Plus, Burst = 4, Rate = 14f, Duration = 0.4f, Life = (0.5f, 0.9f), Speed = (1f, 2f), Size = (0.3f, 0.48f), EndSize = 0.6f,
            Spread = 20f, Radius = 0.9f, Start = Heal, End = Fading(Heal), IsGlow = false, Most = 12,
        },
        new() { Burst = 1, Life = (0.4f, 0.4f), Speed = (0f, 0f), Size = (3f, 3f), EndSize = 1.3f, Start = Hexed(Heal, 0.22f), End = Fading(Heal), Most = 1 },
    ];

    /// <summary>
    /// The stars come to 10 + 26 * 0.5 = 23, within the limit of 26. Flash and wave live longer
    /// than their factories make them, to keep pace with the stars.
    /// </summary>
    public static readonly ParticleSpec[] LevelUp =
    [
        Flash(4.5f, Gold) with { Life = (0.25f, 0.25f) },
        Wave(5f, Gold) with { Life = (0.45f, 0.45f) },
        new()
        {
            Sprite = SparkNames.Star, Burst = 10, Rate = 26f, Duration = 0.5f, Life = (0.6f, 1.1f), Speed = (2.5f, 5f), Size = (0.3f, 0.55f),
            EndSize = 0.3f, Spread = 25f, Radius = 1f, Drag = 1.5f, Spin = 180f, Start = Gold, End = Fading(Gold), IsGlow = false, Most = 26,
        },
    ];

    public static readonly ParticleSpec[] StatEarned =
        [Flash(3f, 0x7FD0FF), Sparks(14, speed: 4f, size: 0.28f, 0xFFFFFF, 0x46B4FF) with { Spread = 35f, Life = (0.5f, 0.9f) }];
    public static readonly ParticleSpec[] HealthRaised =
        [Flash(2.6f, Heal), Sparks(14, speed: 4f, size: 0.28f, 0xFFFFFF, Heal) with { Spread = 35f, Life = (0.5f, 0.9f) }];
    public static readonly ParticleSpec[] IncomeRaised =
    [
        Flash(2.6f, Gold),
        new()
        {
            Sprite = SparkNames.Coin, Burst = 12, Life = (0.7f, 1f), Speed = (4f, 6.5f), Size = (0.34f, 0.46f), EndSize = 0.8f, Spread = 28f, Gravity = 9f,
            Spin = 240f, Start = Colour.White, End = Colour.Clear, IsGlow = false, Most = 12,
        },
    ];

    /// <summary>
    /// The two waves differ in size and life, so the violet ring of 4 is gone at 0.35 while the
    /// gold one of 6.5 runs on to 0.5.
    /// </summary>
    public static readonly ParticleSpec[] ArmsMerged =
    [
        Flash(6f, 0xFFF6C8) with { Life = (0.3f, 0.3f) },
        Wave(6.5f, Gold) with { Life = (0.5f, 0.5f) },
        Wave(4f, DeepVolt) with { Life = (0.35f, 0.35f) },
        Bolts(12, 1.3f, 4f) with { Life = (0.2f, 0.45f), Radius = 1f },
        new()
        {
            Sprite = SparkNames.Star, Burst = 18, Life = (0.7f, 1.2f), Speed = (3f, 7f), Size = (0.3f, 0.6f), EndSize = 0.3f, Spread = 60f, Drag = 1.5f,
            Gravity = 3f, Spin = 220f, Start = Gold, End = Fading(Gold), IsGlow = false, Most = 36,
        },
    ];

    /// <summary>A blow, not a wound: the game shows no blood.</summary>
    public static readonly ParticleSpec[] FighterHit = [Star(0.95f, 0xFF5A66), Sparks(6, speed: 5f, size: 0.24f, 0xFFD3C2, 0xFF4D5E)];
    /// <summary>
    /// Uses a larger star than FighterHit, and five slow stars that fall in place of the sparks.
    /// </summary>
    public static readonly ParticleSpec[] FighterHitOnHead =
        [Star(1.8f, Cream), new()
        {
            Sprite = SparkNames.Star, Burst = 5, Life = (0.5f, 0.8f), Speed = (1.5f, 2.5f), Size = (0.24f, 0.34f), EndSize = 0.6f,
            Spread = 70f, Gravity = 4f, Spin = 200f, Start = Gold, End = Fading(Gold), IsGlow = false, Most = 5,
        }];
    public static readonly ParticleSpec[] Revives =
    [
        Flash(5f, 0xE7A6FF) with { Life = (0.3f, 0.3f) },
        Wave(6f, 0xB45CFF) with { Life = (0.5f, 0.5f) },
        Sparks(24, speed: 7f, size: 0.34f, 0xFFFFFF, 0xB45CFF) with { Spread = 40f, Life = (0.6f, 1.1f), Radius = 0.8f },
    ];

    public static readonly ParticleSpec[] ScreenPunch = [Star(4f, Cream), Sparks(12, speed: 14f, size: 0.5f, Cream, Orange)];
    public static readonly ParticleSpec[] ChestEarned =
        [Flash(2.6f, Gold), Wave(2.6f, Cream), Sparks(14, speed: 5f, size: 0.28f, Cream, Gold) with { Gravity = 6f, Life = (0.4f, 0.8f) }];
    public static readonly ParticleSpec[] CoinCaught = [Sparks(4, speed: 2.6f, size: 0.2f, Cream, Gold) with { Spread = 60f }];

    /// <summary>
    /// Paper takes a single colour, so four colours need four layers. Each has a burst of 16, which
    /// makes 64 pieces in all.
    /// </summary>
    public static readonly ParticleSpec[] Confetti = [Paper(0xFF4D5E), Paper(Gold), Paper(0x46B4FF), Paper(0x5BE04B)];

    internal static Colour Hexed(uint rgb, float alpha) => Colour.Hex(rgb, alpha);
    /// <summary>
    /// Keeps the colour and drops only the alpha to 0, so a particle that ends on it fades out
    /// without shifting to another hue.
    /// </summary>
    internal static Colour Fading(uint rgb) => Colour.Hex(rgb, 0f);

    /// <summary>Stands still, turns and is gone before the fist is back.</summary>
    internal static ParticleSpec Star(float size, uint colour) => new()
    {
        Sprite = SparkNames.Impact, Burst = 1, Life = (0.12f, 0.14f), Speed = (0f, 0f), Size = (size * 0.9f, size * 1.1f), EndSize = 1.15f, Spin = 420f,
        Start = colour, End = colour, IsGlow = false, Most = 2,
    };

    /// <summary>
    /// The one factory that sets neither Sprite nor IsGlow, so it takes both from the defaults of
    /// ParticleSpec.
    /// </summary>
    internal static ParticleSpec Flash(float size, uint colour) => new()
    {
        Burst = 1, Life = (0.14f, 0.14f), Speed = (0f, 0f), Size = (size, size), EndSize = 1.3f, Start = colour, End = Fading(colour), Most = 2,
    };

    /// <summary>
    /// Starts at 0.3 of the given size. With EndSize as a factor on that, 0.3 * 3.3 = 0.99, so size
    /// is roughly the final width: Wave(2.4f) opens from 0.72 to about 2.4.
    /// </summary>
    internal static ParticleSpec Wave(float size, uint colour) => new()
    {
        Sprite = SparkNames.Ring, Burst = 1, Life = (0.28f, 0.28f), Speed = (0f, 0f), Size = (size * 0.3f, size * 0.3f), EndSize = 3.3f,
        Start = colour, End = Fading(colour), IsGlow = false, Most = 2,
    };

    /// <summary>
    /// The given speed and size are upper bounds: speed 9 and size 0.42 spread over 4.5 to 9 and
    /// 0.252 to 0.42. Most is worked out from count here, so changing Burst later in a with
    /// expression would leave it as it was.
    /// </summary>
    internal static ParticleSpec Sparks(int count, float speed, float size, uint from, uint to) => new()
    {
        Sprite = SparkNames.Streak, Burst = count, Life = (0.18f, 0.34f), Speed = (speed * 0.5f, speed), Size = (size * 0.6f, size), Drag = 4f,
        Start = from, End = Hexed(to, 0.4f), IsGlow = false, Most = count * 2, // a glow would drown in the bright canvas
    };

    /// <summary>
    /// Gravity is negative, unlike that of Drops or Paper, so smoke drifts upwards. It also grows
    /// to 1.7 while it fades, where sparks and flames do not.
    /// </summary>
    internal static ParticleSpec Puffs(int count, float size, uint from, uint to) => new()
    {
        Sprite = SparkNames.Smoke, Burst = count, Life = (0.35f, 0.6f), Speed = (0.8f, 2.6f), Size = (size * 0.6f, size), EndSize = 1.7f,
        Drag = 3f, Gravity = -1.2f, Radius = 0.3f, Spin = 50f, Start = Hexed(from, 0.9f), End = Fading(to), IsGlow = false, Most = count * 2,
    };

    /// <summary>
    /// Shrinks to 0.35 as it rises, which gives the flames their pointed end. The colours are
    /// fixed, so a fire of another colour has to replace Start and End, as FlameHearts does.
    /// </summary>
    internal static ParticleSpec Flames(int count, float size, float speed) => new()
    {
        Sprite = SparkNames.Flame, Burst = count, Life = (0.3f, 0.55f), Speed = (speed * 0.4f, speed), Size = (size * 0.6f, size), EndSize = 0.35f,
        Drag = 3.5f, Gravity = -4f, Radius = 0.35f, Start = 0xFF7A1F, End = Hexed(0xE8201F, 0.2f), IsGlow = false, Most = count * 2,
    };

    /// <summary>The bright inside of a fire, over its <see cref="Flames"/>.</summary>
    internal static ParticleSpec FlameHearts(int count, float size, float speed) =>
        Flames(count, size, speed) with { Life = (0.2f, 0.42f), Start = 0xFFE27A, End = Hexed(Orange, 0.3f) };

    /// <summary>
    /// Only count, size and speed can be chosen. The flakes start in a stronger blue than the Ice
    /// of the flash beside them.
    /// </summary>
    internal static ParticleSpec Flakes(int count, float size, float speed) => new()
    {
        Sprite = SparkNames.Snow, Burst = count, Life = (0.4f, 0.75f), Speed = (speed * 0.5f, speed), Size = (size * 0.6f, size), EndSize = 0.5f,
        Drag = 3.5f, Gravity = 2f, Spin = 160f, Start = 0x1F9BFF, End = Hexed(DeepIce, 0.2f), IsGlow = false, Most = count * 2,
    };

    /// <summary>
    /// Has the shortest minimum life of all the layers, 0.1, so the bolts flicker instead of flying
    /// far.
    /// </summary>
    internal static ParticleSpec Bolts(int count, float size, float speed) => new()
    {
        Sprite = SparkNames.Bolt, Burst = count, Life = (0.1f, 0.24f), Speed = (speed * 0.4f, speed), Size = (size * 0.6f, size), EndSize = 0.8f,
        Radius = 0.3f, Start = 0xFFE23A, End = Hexed(DeepVolt, 0.3f), IsGlow = false, Most = count * 2,
    };

    /// <summary>
    /// Has no size parameter: drops are 0.12 to 0.26 in each effect. They keep their full colour
    /// and shrink to half instead of fading, and the gravity of 12 is the strongest in the table.
    /// </summary>
    internal static ParticleSpec Drops(int count, float speed, uint colour) => new()
    {
        Sprite = SparkNames.Dot, Burst = count, Life = (0.35f, 0.6f), Speed = (speed * 0.5f, speed), Size = (0.12f, 0.26f), EndSize = 0.5f, Gravity = 12f,
        Start = colour, End = colour, IsGlow = false, Most = count * 2,
    };

    /// <summary>
    /// Lives up to 2, longer than any other layer. Drag slows the quick start, and gravity then
    /// brings the paper down.
    /// </summary>
    internal static ParticleSpec Paper(uint colour) => new()
    {
        Sprite = SparkNames.Confetti, Burst = 16, Life = (1.2f, 2f), Speed = (5f, 9f), Size = (0.14f, 0.24f), EndSize = 0.9f, Spread = 45f,
        Drag = 1.6f, Gravity = 5f, Spin = 420f, Start = colour, End = colour, IsGlow = false, Most = 32,
    };
}
