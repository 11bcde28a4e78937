namespace Korvane.Game.Data;

/// <summary>The place of the hero battles: a paved causeway through a marsh. The heroes come from -z, the marsh folk from +z.</summary>
public static class HeroCauseway
{
    /// <summary>Half of the ground on which one can walk.</summary>
    public const float HalfWidth = 4.4f, HalfLength = 11f;

    /// <summary>Grounds around the world's origin. The water lies at this height.</summary>
    public const string Pavement = "causeway", Water = "marsh-water";
    public const float WaterLevel = -1.1f;

    /// <summary>What stands there, on its own origin, facing +z.</summary>
    public const string Post = "causeway-post", BrokenPost = "causeway-post-broken", Column = "marsh-column", Lily = "marsh-lily",
    Reeds = "marsh-reeds", Head = "marsh-head",
        Gate = "marsh-gate", Banner = "hero-banner", Brazier = "hero-brazier", Stone = "marsh-stone", Mushroom = "marsh-mushroom";

    /// <summary>Flat on the ground, radius 1: a whole disc, and towards +z a swing and a breath of 60 degrees. Tint is the colour.</summary>
    public const string Disc = "hero-disc", Swing = "hero-swing", Breath = "hero-breath";

    /// <summary>A wave of air that flies towards +z, two units wide, and a bubble of radius 1. Tint is the colour.</summary>
    public const string Crescent = "hero-crescent", Bubble = "hero-bubble";
}
