/*
 * Builds the seven marsh folk with the heroes' own rig builder, from proportions alone, so that
 * the heroes' shared motions can drive them.
 */
namespace Korvane.Game.Data;

/// <summary>The bodies of the marsh folk whom the heroes fight.</summary>
public static class HeroFoeRigs
{
    /// <summary>
    /// These names tie a kind together: HeroFoeTable stores them and HeroFoeMotions switches on
    /// them.
    /// </summary>
    public const string Nib = "foe-nib", Skitter = "foe-skitter", Spitter = "foe-spitter", Lump = "foe-lump", Snail = "foe-snail",
        Hexer = "foe-hexer", King = "foe-king";

    /// <summary>
    /// Where arm is left out, the builder's default holds.
    /// </summary>
    public static IReadOnlyList<FigureRig> All { get; } =
    [
        HeroRigs.Build(Nib, leg: 0.36f, torso: 0.46f, wide: 0.86f, head: 1.12f),
        HeroRigs.Build(Skitter, leg: 0.56f, torso: 0.46f, wide: 0.76f, head: 0.92f, arm: 1.1f),
        HeroRigs.Build(Spitter, leg: 0.30f, torso: 0.52f, wide: 1.2f, head: 1.3f),
        HeroRigs.Build(Lump, leg: 0.44f, torso: 0.86f, wide: 1.75f, head: 0.9f, arm: 1.5f),
        HeroRigs.Build(Snail, leg: 0.40f, torso: 0.66f, wide: 1.35f, head: 0.95f, arm: 1.05f),
        HeroRigs.Build(Hexer, leg: 0.62f, torso: 0.58f, wide: 0.84f, head: 1.05f),
        HeroRigs.Build(King, leg: 0.46f, torso: 0.94f, wide: 1.95f, head: 1.15f, arm: 1.55f),
    ];
}
