namespace Korvane.Game.Data;

/// <summary>What the heroes shoot and throw: centred, flying towards +z.</summary>
public static class HeroShotNames
{
    public const string Arrow = "hero-arrow", Seed = "hero-seed", FireBomb = "hero-bomb", Dart = "hero-dart", Boomerang = "hero-boomerang",
        Star = "hero-star", Bolt = "hero-bolt", Flask = "hero-flask";

    /// <summary>A blade of air, one unit wide.</summary>
    public const string Slash = "hero-slash";
}
