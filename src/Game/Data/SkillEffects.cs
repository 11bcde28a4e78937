/*
 * Defines the particle layers of the skills: trails and impacts, auras on the gloves, and zones on
 * the floor. Each effect is an array of specs, built once and shared by whoever plays it. The
 * private helpers at the end hold the common shapes (stream, mark, shock, dust ring, fires, aura,
 * area), others come from EffectTable, and a with expression changes single values of a finished
 * spec. Such a change does not work out the derived values again, above all Most, the limit on
 * particles.
 */
using static Korvane.Game.Data.EffectTable;

namespace Korvane.Game.Data;

/// <summary>
/// What the skills leave behind in the air and on the canvas. Each has a colour and a movement of its own, so that four at once
/// can still be told apart from above.
/// </summary>
public static class SkillEffects
{
    /// <summary>
    /// Plain RGB without opacity; where a layer is to fade, Colour.Hex adds it. Trail, impact,
    /// glove and zone of one element share these, so changing Fire recolours the meteor, the fire
    /// glove and the fire zone together.
    /// </summary>
    private const uint Fire = 0xFFA21F, Ember = 0xE8301F, Ice = 0xBDF1FF, DeepIce = 0x2F8BFF, Volt = 0xFFE23A, DeepVolt = 0xB45CFF,
        Violet = 0x8A3DF0, Night = 0x2A1060, Leaf = 0x5BE04B, DeepLeaf = 0x1F8F4A, Cream = 0xFFF1B8, Sky = 0x46B4FF, Scorch = 0x3B1F5E;

    /// <summary>
    /// EndSize is a factor on the starting size: Shock(8f) starts at 8 * 0.25 = 2 and grows by 4 to
    /// 8. The bomb's second ring is smaller and lives 0.5 instead of 0.35 seconds, so the two stay
    /// apart. A stream's limit follows from what can be alive at once: the meteor's smoke has 50 *
    /// 0.5 = 25, plus 4 to spare. In the rocket's trail the glow lives only 0.14 seconds and so
    /// stays close to the tail, while the smoke lingers for up to 0.65.
    /// </summary>
    public static readonly ParticleSpec[]
        MeteorTrail =
        [
            Stream(SparkNames.Flame, rate: 130f, size: 1.5f, life: 0.3f, Fire, Ember),
            Stream(SparkNames.Smoke, rate: 50f, size: 1.1f, life: 0.5f, 0x7A4A8C, Scorch),
        ],
        MeteorImpact =
        [
            Mark(3.4f, seconds: 1.5f, Scorch),
            Shock(4f, Fire),
            Flames(16, 1.9f, 6f),
            FlameHearts(9, 1.2f, 4f),
            Fires(rate: 40f, seconds: 1.1f, radius: 1.2f),
            Sparks(12, speed: 11f, size: 0.45f, Cream, Ember),
        ],

        RocketTrail =
        [
            Stream(SparkNames.Smoke, rate: 170f, size: 1f, life: 0.65f, 0xFFFFFF, 0x9FB4FF),
            Stream(SparkNames.Glow, rate: 120f, size: 1.3f, life: 0.14f, 0x9BE8FF, Sky),
        ],

        MissileTrail =
        [
            Stream(SparkNames.Dust, rate: 60f, size: 0.6f, life: 0.55f, 0xFFFFFF, 0x8FE9FF),
            Stream(SparkNames.Glow, rate: 45f, size: 0.6f, life: 0.1f, 0xFFC928, 0xFF8A1F),
        ],

        GrenadeTrail = [Stream(SparkNames.Dot, rate: 45f, size: 0.3f, life: 0.4f, Leaf, DeepLeaf)],
        GrenadeImpact =
        [
            Mark(3.6f, seconds: 1.1f, 0x1F4F5E),
            Shock(5f, Leaf),
            DustRing(26, reach: 2.2f, 0xE8FFD8, Leaf),
            Drops(18, 9f, Leaf),
            Flash(3.4f, Cream),
        ],

        BombShadow =
        [
            new()
            {
                // Announces the bomb: in 0.28 seconds the shadow grows from 2 to 2 * 2.6 = 5.2 and
                // darkens from 0.35 to 0.9, the reverse of a mark, which fades. It ends a little
                // smaller than the mark of 6.2 that the impact leaves.
                Sprite = SparkNames.Dust, Burst = 1, Life = (0.28f, 0.28f), Speed = (0f, 0f), Size = (2f, 2f), EndSize = 2.6f,
                Start = Colour.Hex(Night, 0.35f), End = Colour.Hex(Night, 0.9f), IsGlow = false, LiesFlat = true, Most = 2,
            },
        ],
        BombTrail = [Stream(SparkNames.Dust, rate: 120f, size: 2.2f, life: 0.35f, Violet, Night)],
        BombImpact =
        [
            Mark(6.2f, seconds: 1.9f, Night),
            Shock(8f, Violet),
            Shock(5.5f, 0xE7A6FF) with { Life = (0.5f, 0.5f) },
            DustRing(34, reach: 3.4f, 0xD9C2FF, Violet),
            Sparks(16, speed: 13f, size: 0.5f, 0xFFFFFF, Violet),
        ],

        Hole =
        [
            // Everything goes inwards.
            new()
            {
                // The negative speed along the radius draws the streaks in from the rim. Speed and
                // life are matched to the radius of 2.5: they cover between 4.2 * 0.45 = 1.9 and
                // 5.2 * 0.5 = 2.6, so they die about the centre. A longer life would carry them
                // out on the other side.
                Sprite = SparkNames.Streak, Rate = 46f, Loops = true, Life = (0.45f, 0.5f), Speed = (-5.2f, -4.2f), Size = (0.22f, 0.4f), EndSize = 0.4f,
                Radius = 2.5f, IsFlat = true, IsRadial = true, Start = Colour.Hex(Violet, 0.9f), End = Night, IsGlow = false, Most = 32,
            },
            new()
            {
                Sprite = SparkNames.Dot, Rate = 16f, Loops = true, Life = (0.5f, 0.9f), Speed = (1.2f, 2.6f), Size = (0.12f, 0.24f), EndSize = 0.2f,
                Spread = 10f, Radius = 0.5f, Start = 0xE7A6FF, End = Colour.Hex(Violet, 0f), IsGlow = false, Most = 18,
            },
        ],

        KnifeTrail = [Stream(SparkNames.Dust, rate: 260f, size: 0.5f, life: 0.4f, 0xFFD3E0, 0xFF2E6B)],

        Muzzle = [Flash(2.2f, Cream), Flames(7, 1f, 3f), Puffs(6, 0.8f, 0xFFFFFF, 0xC9B8FF)],
        BulletTrail = [Stream(SparkNames.Glow, rate: 130f, size: 0.42f, life: 0.16f, 0xFFE07A, 0xFF8A1F)],

        BounceTrail =
        [
            Stream(SparkNames.Bolt, rate: 46f, size: 0.7f, life: 0.2f, Volt, DeepVolt),
            Stream(SparkNames.Glow, rate: 60f, size: 1f, life: 0.22f, DeepVolt, DeepVolt),
        ];

    /// <summary>On each glove, and no larger than it: eight of them must not hide the fighter.</summary>
    public static readonly ParticleSpec[]
        FireHand =
        [
            Aura(SparkNames.Flame, Fire, Ember, rise: 2.6f, size: 0.6f),
            Aura(SparkNames.Flame, Cream, Fire, rise: 2f, size: 0.35f),
        ],
        IceHand =
        [
            Aura(SparkNames.Dust, Ice, DeepIce, rise: -0.4f, size: 0.42f),
            Aura(SparkNames.Snow, 0xFFFFFF, Ice, rise: -1f, size: 0.34f),
        ],
        LightningHand =
        [
            Aura(SparkNames.Glow, DeepVolt, DeepVolt, rise: 0f, size: 0.55f),
            Aura(SparkNames.Bolt, Volt, 0xFFFFFF, rise: 0f, size: 0.6f) with { Life = (0.08f, 0.16f), Rate = 40f },
        ];

    // Made for a zone of radius 3. They stay near the rim or small: the crowd inside must be seen, also when all three lie over each other.
    public static readonly ParticleSpec[]
        FireZone =
        [
            Area(SparkNames.Flame, rate: 64f, size: 0.8f, Fire, Ember) with { Radius = 2.95f, Hollow = 0.93f, Gravity = -2.5f, Spin = 0f, Tilt = 10f },
            Area(SparkNames.Flame, rate: 9f, size: 0.4f, 0xFFD84A, Fire) with { Gravity = -3f, Spin = 0f, Tilt = 10f },
        ],
        IceZone =
        [
            Area(SparkNames.Snow, rate: 24f, size: 0.42f, 0xFFFFFF, 0xFFFFFF) with { Hollow = 0.55f, Life = (0.7f, 1.1f), Gravity = -0.9f },
        ],
        LightningZone =
        [
            Area(SparkNames.Bolt, rate: 9f, size: 1.8f, Volt, 0xFFFFFF) with { Hollow = 0.5f, Life = (0.1f, 0.2f), Spin = 0f, EndSize = 1f, Tilt = 14f },
            Area(SparkNames.Spark, rate: 24f, size: 0.4f, 0xFFFFFF, Volt) with { Hollow = 0.8f, Life = (0.1f, 0.3f) },
        ];

    /// <summary>Shed by something that flies.</summary>
    private static ParticleSpec Stream(string sprite, float rate, float size, float life, uint from, uint to) => new()
    {
        Sprite = sprite, Rate = rate, Loops = true, Life = (life * 0.7f, life), Speed = (0.1f, 0.7f),
        Size = (size * 0.7f, size), EndSize = sprite == SparkNames.Smoke ? 1.3f : 0.3f,
        Radius = size * 0.12f, Spin = 90f, Start = from, End = Colour.Hex(to, 0f), IsGlow = sprite == SparkNames.Glow, Most = (int)(rate * life) + 4,
    };

    /// <summary>
    /// A stain lying on the canvas. It does not move, and equal ends of the ranges make size and
    /// life exact, so the seconds given are the time it takes to fade from 0.85 to nothing.
    /// </summary>
    private static ParticleSpec Mark(float size, float seconds, uint colour) => new()
    {
        Sprite = SparkNames.Dust, Burst = 1, Life = (seconds, seconds), Speed = (0f, 0f), Size = (size, size), EndSize = 0.9f,
        Start = Colour.Hex(colour, 0.85f), End = Colour.Hex(colour, 0f), IsGlow = false, LiesFlat = true, Most = 2,
    };

    /// <summary>A ring that runs out over the canvas.</summary>
    private static ParticleSpec Shock(float size, uint colour) => new()
    {
        Sprite = SparkNames.Ring, Burst = 1, Life = (0.35f, 0.35f), Speed = (0f, 0f), Size = (size * 0.25f, size * 0.25f), EndSize = 4f,
        Start = colour, End = Colour.Hex(colour, 0f), IsGlow = false, LiesFlat = true, Most = 2,
    };

    /// <summary>
    /// The speed grows with the reach: 2.2 gives 7.04 to 9.24. Drag has to hold the dust back, as
    /// 9.24 kept up for 0.6 seconds would carry it about 5.5, more than twice the reach. Change the
    /// factors, the life and the drag together.
    /// </summary>
    private static ParticleSpec DustRing(int count, float reach, uint from, uint to) => new()
    {
        Sprite = SparkNames.Smoke, Burst = count, Life = (0.4f, 0.6f), Speed = (reach * 3.2f, reach * 4.2f), Size = (0.5f, 0.9f), EndSize = 1.4f, Radius = 0.4f,
        IsFlat = true, IsRadial = true, Drag = 4f, Gravity = -1f, Spin = 60f, Start = from, End = Colour.Hex(to, 0f), IsGlow = false, Most = count,
    };

    /// <summary>Small fires that go on burning where something fell.</summary>
    private static ParticleSpec Fires(float rate, float seconds, float radius) => new()
    {
        Sprite = SparkNames.Flame, Rate = rate, Duration = seconds, Life = (0.3f, 0.5f), Speed = (0f, 0.3f), Size = (0.7f, 1.2f), EndSize = 0.4f,
        Radius = radius, IsFlat = true, Gravity = -2f, Tilt = 12f, Start = Fire, End = Colour.Hex(Ember, 0.1f), IsGlow = false, Most = 22,
    };

    /// <summary>
    /// A positive rise becomes negative gravity, so flames climb, ice with its negative rise sinks,
    /// and lightning with 0 hovers. Flames do not spin and tilt by 15 at most, which keeps them
    /// upright; other sprites may lie at any angle. The fixed limit of 16 suits the rate, as 34 *
    /// 0.4 leaves about 14 alive; a faster or longer aura needs a higher one.
    /// </summary>
    private static ParticleSpec Aura(string sprite, uint from, uint to, float rise, float size) => new()
    {
        Sprite = sprite, Rate = 34f, Loops = true, Life = (0.2f, 0.4f), Speed = (0.2f, 0.9f), Size = (size * 0.7f, size), EndSize = 0.3f,
        Radius = 0.32f, Gravity = -rise, Spin = sprite == SparkNames.Flame ? 0f : 120f, Tilt = sprite == SparkNames.Flame ? 15f : 180f, Start = from,
        End = Colour.Hex(to, 0.1f), IsGlow = sprite == SparkNames.Glow, Most = 16,
    };

    /// <summary>
    /// The radius of 2.65 leaves room for the sprites within a zone of 3. The limit allows for 1.4
    /// seconds of particles, twice the longest life here: a rate of 24 gives 33 + 4 = 37. That is
    /// why the ice zone may stretch the life to 1.1 with no new limit, since 24 * 1.1 is about 26.
    /// Beyond 1.4 seconds, or with a higher rate set by a with expression, Most has to be set too.
    /// </summary>
    private static ParticleSpec Area(string sprite, float rate, float size, Colour from, uint to) => new()
    {
        Sprite = sprite, Rate = rate, Loops = true, Life = (0.35f, 0.7f), Speed = (0f, 0.4f), Size = (size * 0.6f, size), EndSize = 0.4f,
        Radius = 2.65f, IsFlat = true, Spin = 50f, Start = from, End = Colour.Hex(to, 0.1f), IsGlow = false, Most = (int)(rate * 1.4f) + 4,
    };
}
