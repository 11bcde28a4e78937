namespace Korvane.Game.Data;

/// <summary>The heroes' bodies. Each has a build of its own, so that one knows him by his outline.</summary>
public static class HeroRigs
{
    public const string Tuck = "hero-tuck", Maribel = "hero-maribel", Grumm = "hero-grumm", Pip = "hero-pip", Willow = "hero-willow",
        Kaida = "hero-kaida", Zuri = "hero-zuri", Rivet = "hero-rivet", Oskar = "hero-oskar", Brine = "hero-brine",
        Ember = "hero-ember", Astra = "hero-astra", Voltan = "hero-voltan", Nocturne = "hero-nocturne";

    /// <summary>What a hero stands on in the menu. The tint is its light.</summary>
    public const string Podium = "hero-podium";

    /// <summary>The name of the mesh is also that of the hero's portrait.</summary>
    public static IReadOnlyList<FigureRig> All { get; } =
    [
        Build(Tuck, leg: 0.56f, torso: 0.54f, head: 1.08f),
        Build(Maribel, leg: 0.74f, torso: 0.60f, wide: 0.88f),
        Build(Grumm, leg: 0.40f, torso: 0.66f, wide: 1.55f, head: 1.02f, arm: 1.12f),
        Build(Pip, leg: 0.50f, torso: 0.50f, wide: 0.92f, head: 1.2f),
        Build(Willow, leg: 0.70f, torso: 0.58f, wide: 0.84f, head: 1.02f),
        Build(Kaida, leg: 0.84f, torso: 0.64f, wide: 0.94f, head: 0.94f),
        Build(Zuri, leg: 0.80f, torso: 0.60f, wide: 0.9f, head: 0.98f),
        Build(Rivet, leg: 0.42f, torso: 0.78f, wide: 1.5f, head: 1f, arm: 1.1f),
        Build(Oskar, leg: 0.52f, torso: 0.86f, wide: 1.75f, head: 1.12f, arm: 1.3f),
        Build(Brine, leg: 0.68f, torso: 0.70f, wide: 1.3f, head: 1.05f),
        Build(Ember, leg: 0.78f, torso: 0.70f, wide: 1.12f, head: 1.02f),
        Build(Astra, leg: 0.82f, torso: 0.60f, wide: 0.84f, head: 1f),
        Build(Voltan, leg: 0.70f, torso: 0.80f, wide: 1.6f, head: 0.95f, arm: 1.15f),
        Build(Nocturne, leg: 0.88f, torso: 0.66f, wide: 0.95f, head: 0.95f),
    ];

    /// <param name="leg">Height of the hips.</param>
    /// <param name="torso">From there to the neck.</param>
    /// <param name="wide">Factor on the common shoulders.</param>
    internal static FigureRig Build(string mesh, float leg, float torso, float wide = 1f, float head = 1f, float arm = 1f)
    {
        var shoulder = leg + torso - 0.12f;
        return new FigureRig(mesh, new Skeleton(
            Hips: new(0f, leg + 0.04f, 0f), Chest: new(0f, leg + torso * 0.32f, 0f), Neck: new(0f, leg + torso, 0f),
            Shoulder: new(0.28f * wide, shoulder, 0f), Elbow: new(0.28f * wide + 0.12f, shoulder - 0.24f * arm, 0f),
            Hand: new(0.28f * wide + 0.16f, shoulder - 0.47f * arm, 0.05f),
            HipJoint: new(0.14f * wide, leg, 0f), Knee: new(0.16f * wide, leg * 0.55f, 0.02f), Ankle: new(0.17f * wide, 0.11f, 0f)),
                Colour.White, 1f, wide, head);
    }
}
