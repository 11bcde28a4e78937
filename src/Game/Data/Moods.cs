namespace Korvane.Game.Data;

/// <summary>How each moment is lit, and how the hall looks from chapter to chapter.</summary>
public static class Moods
{
    private static readonly Vector3 FrontLeft = new(-0.5f, 1f, -0.68f);

    public static LightMood Fight { get; } = new(new(1.02f, 0.92f, 0.76f), new(0.10f, 0.14f, 0.34f), new(0.34f, 0.35f, 0.56f),
        new(0.26f, 0.16f, 0.26f), 0.50f, FrontLeft);
    public static LightMood Menu { get; } = new(new(1.12f, 0.94f, 0.76f), new(0.14f, 0.18f, 0.44f), new(0.36f, 0.34f, 0.52f),
        new(0.34f, 0.20f, 0.24f), 0.30f, FrontLeft);

    /// <summary>The ring shines in a dark hall.</summary>
    public static LightMood Ring { get; } = new(new(1.16f, 1.02f, 0.88f), new(0.18f, 0.24f, 0.56f), new(0.40f, 0.42f, 0.66f),
        new(0.30f, 0.22f, 0.34f), 0.14f, FrontLeft);
    public static LightMood Boss { get; } = new(new(1.08f, 0.86f, 0.74f), new(0.62f, 0.08f, 0.12f), new(0.36f, 0.24f, 0.44f),
        new(0.34f, 0.08f, 0.14f), 0.20f, FrontLeft);

    /// <summary>Somebody has switched the lamps off, and something is there.</summary>
    public static LightMood Lurking { get; } =
        new(new(0.30f, 0.34f, 0.62f), new(0.05f, 0.10f, 0.30f), new(0.16f, 0.20f, 0.46f), new(0.06f, 0.05f, 0.20f), 0.06f, FrontLeft);

    /// <summary>A fight is lit by where it takes place: lamps, a morning at sea, an evening with lanterns, noon, and a fire under the floor.</summary>
    private static readonly LightMood[] Fights =
    [
        Fight,
        Fight with { Key = new(1.06f, 0.98f, 0.82f), Sky = new(0.38f, 0.44f, 0.60f), HouseLight = 0.62f, TowardsKey = new(0.75f, 1f, -0.55f) },
        Fight with { Key = new(1.10f, 0.84f, 0.70f), Fill = new(0.24f, 0.12f, 0.36f), HouseLight = 0.42f, TowardsKey = new(-1.1f, 0.95f, -0.5f) },
        Fight with
        {
            Key = new(1.08f, 1.02f, 0.80f), Sky = new(0.36f, 0.44f, 0.50f), Ground = new(0.18f, 0.26f, 0.20f), HouseLight = 0.72f,
            TowardsKey = new(-0.2f, 1.25f, -0.5f),
        },
        Fight with { Fill = new(0.34f, 0.10f, 0.16f), Ground = new(0.44f, 0.18f, 0.14f), HouseLight = 0.40f },
    ];

    public static LightMood FightIn(int chapter) => Fights[chapter % Fights.Length];

    /// <summary>Violet, ocean, dusk, jungle, ember. Floor and skirt colours are factors on the violet paint, so they may exceed 1.</summary>
    public static Surroundings[] Chapters { get; } =
    [
        Hall(0x2A1B6B, 0x6A4BD6, Colour.White, Colour.White, Colour.White),
        Hall(0x12296B, 0x2C7FD8, new(0.60f, 1.38f, 1.10f), new(0.75f, 1f, 1.1f), new(2.45f, 0.78f, 1f)),
        Hall(0x42145F, 0xC0468F, new(1.70f, 0.86f, 0.98f), new(1.1f, 0.9f, 1f), Colour.White),
        Hall(0x0E3358, 0x1C9C92, new(0.45f, 1.75f, 0.88f), new(0.8f, 1.1f, 0.95f), new(2.3f, 0.8f, 1f)),
        Hall(0x3C1450, 0xC94A4F, new(1.85f, 0.80f, 0.62f), new(1.1f, 0.92f, 0.85f), Colour.White),
    ];

    /// <summary>The fog of a chapter suits the high camera of the fight; the low one of the menu wants <see cref="Near"/>.</summary>
    public static Surroundings Chapter(int chapter) => Chapters[(chapter % Chapters.Length + Chapters.Length) % Chapters.Length];

    /// <summary>The same hall seen from the ring's edge.</summary>
    public static Surroundings Near(in Surroundings hall) => hall with { FogStart = 16f, FogEnd = 44f };

    private static Surroundings Hall(Colour top, Colour bottom, Colour floor, Colour crowd, Colour apron) =>
        new(top, bottom, 36f, 62f, floor, floor, crowd, apron);
}
