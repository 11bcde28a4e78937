/*
 * Describes battle effects as HeroEffectTemplate values; nothing is shown until Create is called
 * on one. The public methods pair particle specs from the private helpers with a ground mark, or
 * use just one of the two, and scale sizes and speeds by the ability's radius or range. Once
 * created, HeroEffect removes the object when the mark is over and no particle system plays any
 * more. Zone loops its sparks and gives its mark no seconds, so whoever creates it must take it
 * away.
 */
namespace Korvane.Game.Heroes;

/// <summary>What the abilities show: a shape for what they do, and a colour for whose it is. Radii are those of the abilities.</summary>
public static class HeroEffects
{
    // Set with the ability

    /// <summary>Something falls from the sky and bursts.</summary>
    public static HeroEffectTemplate Strike(Colour tint, float radius) => new(Fall(tint), Stars(tint, 8, radius * 3f), Puffs(tint, 5, radius * 0.5f))
    {
        Mark = new(HeroCauseway.Disc, tint, radius * 0.4f, radius, 0.45f),
    };

    /// <summary>Closes in on a place that will be struck.</summary>
    public static HeroEffectTemplate Warning(Colour tint, float radius, float seconds) => new()
    {
        Mark = new(HeroCauseway.Disc, tint with { A = 0.9f }, radius * 1.5f, radius, Math.Max(0.1f, seconds) * 1.6f, 60f),
    };

    /// <summary>Lies on the ground as long as the zone does.</summary>
    public static HeroEffectTemplate Zone(Colour tint, float radius) => new(Rising(tint, SparkNames.Star, 16f, radius))
    {
        Mark = new(HeroCauseway.Disc, tint with { A = 0.75f }, radius * 0.3f, radius, Turn: 25f),
    };

    // Shown by the battle for what has happened

    public static HeroEffectTemplate Blast(Colour tint, float radius) =>
        new(Flash(tint, radius * 1.3f), Puffs(tint, 10, radius * 0.42f), Stars(tint, 12, radius * 4f))
        {
            Mark = new(HeroCauseway.Disc, tint, radius * 0.25f, radius, 0.5f),
        };

    /// <summary>Also throws up the ground.</summary>
    public static HeroEffectTemplate Quake(Colour tint, float radius) =>
        new(Ring(tint, radius * 1.15f), Dust(radius), Rocks(radius), Stars(tint, 10, radius * 4f))
        {
            Mark = new(HeroCauseway.Disc, tint, radius * 0.3f, radius, 0.7f),
        };

    /// <summary>
    /// Has no mark, so its removal hangs on the particles alone; the rocks live longest, up to 0.8
    /// seconds.
    /// </summary>
    public static HeroEffectTemplate Blow(Colour tint) => new(Star(tint, 1.5f), Ring(tint, 1.3f), Stars(tint, 14, 9f), Rocks(0.8f));

    /// <summary>
    /// Has no sparks, so the mark's 0.28 seconds decide when it goes. With a range of 2 the shape
    /// grows from 1.7 to 2.16 and so ends slightly past the reach.
    /// </summary>
    public static HeroEffectTemplate Swing(Colour tint, float range) => new() { Mark = new(HeroCauseway.Swing, tint, range * 0.85f, range * 1.08f, 0.28f) };

    /// <summary>
    /// Speed follows range so that the flames cover it: the fastest, living 0.55 seconds at twice
    /// the range per second, get about 1.1 ranges far. Most must keep up with Rate and Life: 130 a
    /// second for 0.55 seconds is about 72 alive at once, just below 76.
    /// </summary>
    public static HeroEffectTemplate Breath(Colour tint, float range, float seconds) => new(new ParticleSpec
    {
        Sprite = SparkNames.Flame, Rate = 130f, Duration = seconds, Life = (0.4f, 0.55f), Speed = (range * 1.4f, range * 2f),
        Size = (0.5f, 1f), EndSize = 2.1f, Spread = 26f, Radius = 0.15f, Tilt = 40f, IsGlow = false, Most = 76,
        Start = Colour.Lerp(tint, 0xFFF0A0, 0.6f), End = Colour.Lerp(tint, 0xD0182A, 0.75f) with { A = 0.15f },
    })
    { Mark = new(HeroCauseway.Breath, tint with { A = 0.8f }, range * 0.6f, range, seconds + 0.2f) };

    /// <summary>What a flask leaves.</summary>
    public static HeroEffectTemplate Puddle(Colour tint, float radius, float seconds) =>
        new(Rising(tint, SparkNames.Dot, 22f, radius * 0.9f) with { Loops = false, Duration = seconds })
        {
            // Seconds must be above zero, or the mark would stay. For a puddle of 3 seconds it
            // lasts 3.3, spreads over that whole time and begins to fade at 1.65.
            Mark = new(HeroCauseway.Disc, tint, radius * 0.4f, radius, seconds + 0.3f, 20f),
        };

    /// <summary>
    /// Loops has to be switched off here, because Rising loops and HeroEffect would otherwise wait
    /// for the sparks without end.
    /// </summary>
    public static HeroEffectTemplate Mend(Colour tint) =>
        new(Rising(tint, SparkNames.Plus, 24f, 0.55f) with { Loops = false, Duration = 0.5f, Size = (0.3f, 0.5f) })
        {
            // Keeps its full tint for 0.3 seconds, then fades over the other 0.3; the last sparks
            // can outlive it.
            Mark = new(HeroCauseway.Disc, tint, 0.3f, 0.95f, 0.6f),
        };

    /// <summary>
    /// The with expression replaces just the named values. Life stays at 0.5 to 0.9 seconds, so the
    /// higher speed makes the streaks climb further than those of Mend.
    /// </summary>
    public static HeroEffectTemplate Raise(Colour tint) =>
        new(Rising(tint, SparkNames.Streak, 34f, 0.5f) with { Loops = false, Duration = 0.5f, Speed = (3f, 5f), Size = (0.3f, 0.55f) })
        {
            // From is larger than To, so this mark shrinks while it turns, by 63 degrees in its
            // 0.7 seconds.
            Mark = new(HeroCauseway.Disc, tint, 1.1f, 0.6f, 0.7f, 90f),
        };

    /// <summary>Comes down on someone.</summary>
    public static HeroEffectTemplate Weaken(Colour tint) => new(new ParticleSpec
    {
        Sprite = SparkNames.Smoke, Burst = 5, Life = (0.5f, 0.9f), Speed = (0.1f, 0.5f), Size = (0.5f, 0.8f), EndSize = 1.3f, Radius = 0.45f,
        Gravity = 1.2f, Spin = 60f, Start = tint with { A = 0.85f }, End = tint with { A = 0f }, IsGlow = false, Most = 5,
    });

    /// <summary>
    /// A single still particle: both ends of Life and of Size are equal, so nothing about it varies
    /// between showings.
    /// </summary>
    private static ParticleSpec Flash(Colour tint, float size) => new()
    {
        Burst = 1, Life = (0.16f, 0.16f), Speed = (0f, 0f), Size = (size, size), EndSize = 1.3f, Start = Colour.Lerp(tint, Colour.White, 0.5f),
        End = tint with { A = 0f }, Most = 1,
    };

    /// <summary>
    /// End keeps the tint's own alpha, so an opaque star does not fade but vanishes after 0.2
    /// seconds.
    /// </summary>
    private static ParticleSpec Star(Colour tint, float size) => new()
    {
        Sprite = SparkNames.Impact, Burst = 1, Life = (0.2f, 0.2f), Speed = (0f, 0f), Size = (size, size), EndSize = 1.2f, Spin = 300f,
        Start = Colour.Lerp(tint, Colour.White, 0.4f), End = tint, IsGlow = false, Most = 1,
    };

    /// <summary>
    /// Size starts at half the given radius: Quake with radius 2 passes 2.3 and gets 1.15.
    /// </summary>
    private static ParticleSpec Ring(Colour tint, float radius) => new()
    {
        Sprite = SparkNames.Ring, Burst = 1, Life = (0.4f, 0.4f), Speed = (0f, 0f), Size = (radius * 0.5f, radius * 0.5f), EndSize = 4f,
        Start = Colour.Lerp(tint, Colour.White, 0.5f), End = tint with { A = 0f }, IsGlow = false, LiesFlat = true, Most = 1,
    };

    /// <summary>
    /// The given speed is the upper bound and half of it the lower: Blast with radius 2 passes 8,
    /// giving 4 to 8. Count is also the limit in Most, so the whole burst fits.
    /// </summary>
    private static ParticleSpec Stars(Colour tint, int count, float speed) => new()
    {
        Sprite = SparkNames.Streak, Burst = count, Life = (0.2f, 0.4f), Speed = (speed * 0.5f, speed), Size = (0.25f, 0.45f), Drag = 4f, Spread = 100f,
        Start = Colour.Lerp(tint, Colour.White, 0.6f), End = tint with { A = 0.4f }, IsGlow = false, Most = count,
    };

    /// <summary>
    /// Gravity is negative, opposite to that of Rocks, so puffs drift up where rocks fall. Size
    /// alone follows the caller; speed and spawn radius stay fixed.
    /// </summary>
    private static ParticleSpec Puffs(Colour tint, int count, float size) => new()
    {
        Sprite = SparkNames.Smoke, Burst = count, Life = (0.35f, 0.65f), Speed = (1f, 3f),
        Size = (size * 0.7f, size * 1.2f), EndSize = 1.7f, Drag = 3f, Gravity = -1f, Radius = 0.4f, Spin = 50f,
        Start = Colour.Lerp(tint, Colour.White, 0.3f) with { A = 0.9f }, End = tint with { A = 0f }, IsGlow = false, Most = count,
    };

    /// <summary>
    /// Takes no tint, as the ground looks the same whoever strikes it. The radius sets the speed
    /// alone: 5.2 to 6.8 for a radius of 2.
    /// </summary>
    private static ParticleSpec Dust(float radius) => new()
    {
        Sprite = SparkNames.Smoke, Burst = 18, Life = (0.4f, 0.7f), Speed = (radius * 2.6f, radius * 3.4f),
        Size = (0.5f, 0.9f), EndSize = 1.5f, Radius = 0.4f, IsFlat = true, IsRadial = true, Drag = 4f,
        Gravity = -0.8f, Spin = 60f, Start = 0xFFF2E0, End = Colour.Hex(0xD8C4D0, 0f), IsGlow = false, Most = 18,
    };

    /// <summary>
    /// The radius widens the area the rocks start from, 1.4 for a radius of 2, and changes neither
    /// their number nor their speed.
    /// </summary>
    private static ParticleSpec Rocks(float radius) => new()
    {
        Sprite = SparkNames.Shard, Burst = 12, Life = (0.5f, 0.8f), Speed = (3f, 6.5f), Size = (0.16f, 0.36f), EndSize = 0.8f, Spread = 40f,
        Radius = radius * 0.7f, IsFlat = true, Gravity = 14f, Spin = 500f, Start = 0xD6C4B4, End = 0xA895C0, IsGlow = false, Most = 12,
    };

    /// <summary>
    /// Negative speeds send the streaks against their emitting direction, which makes them come
    /// down instead of up.
    /// </summary>
    private static ParticleSpec Fall(Colour tint) => new()
    {
        Sprite = SparkNames.Streak, Burst = 3, Life = (0.16f, 0.22f), Speed = (-16f, -12f), Size = (0.7f, 1.2f), Spread = 3f, Radius = 0.2f,
        Start = Colour.Lerp(tint, Colour.White, 0.7f), End = tint, IsGlow = false, Most = 3,
    };

    /// <summary>
    /// Loops by default, so an effect that should end must set Loops to false and give a Duration.
    /// Most is worked out here from the longest life: a rate of 16 gives 14 + 2 = 16. A later with
    /// expression does not work it out again, so a longer Life needs a new Most too.
    /// </summary>
    private static ParticleSpec Rising(Colour tint, string sprite, float rate, float radius) => new()
    {
        Sprite = sprite, Rate = rate, Loops = true, Life = (0.5f, 0.9f), Speed = (0.9f, 1.8f),
        Size = (0.2f, 0.4f), EndSize = 0.4f, Spread = 5f, Radius = radius, IsFlat = true, Tilt = 0f,
        Start = Colour.Lerp(tint, Colour.White, 0.35f), End = tint with { A = 0f }, IsGlow = false, Most = (int)(rate * 0.9f) + 2,
    };
}
