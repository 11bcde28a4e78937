namespace Korvane.Game.Data;

/// <summary>The large chests of the chest screen: two units wide, standing on their origin, each with a lid that turns about its hinge.</summary>
public static class ChestMeshNames
{
    /// <summary>Kinds that no screen offers look like the common one.</summary>
    public static ChestTypes[] Looks { get; } = [ChestTypes.wood, ChestTypes.skull, ChestTypes.collectible, ChestTypes.heroChest];

    public static Vector3 Hinge => new(0f, 0.86f, -0.66f);

    /// <summary>A disc of light rays, radius 1, that lies on the ground. Tint is the colour.</summary>
    public const string Rays = "rays";

    /// <summary>A sheet of light that rises out of an open chest, in the chest's own measures. Tint is the colour.</summary>
    public const string Glow = "chest-glow";

    public static string Box(ChestTypes kind) => "big-chest-" + LookOf(kind);
    public static string Lid(ChestTypes kind) => "big-lid-" + LookOf(kind);

    private static ChestTypes LookOf(ChestTypes kind) => Looks.Contains(kind) ? kind : ChestTypes.wood;
}
