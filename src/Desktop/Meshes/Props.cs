using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>Everything loose: gloves, pickups, and what the skills throw.</summary>
public static class Props
{
    public static Sculpture Glove() => new(
        new Piece(Palette.White, 0.04f, 0.05f, [Ball(0, new(0f, 0.02f, 0.36f), new Vector3(0.29f, 0.27f, 0.30f)), Ball(0, new(0f, -0.03f, 0.20f), new Vector3(0.23f, 0.22f, 0.22f)),
            Limb(0, new(0.20f, 0.05f, 0.14f), new(0.27f, 0.12f, 0.40f), 0.10f, 0.115f)], 0.9f, true),
        new Piece(Palette.Cream, 0.04f, 0.03f, [Limb(0, new(0f, 0f, -0.04f), new(0f, 0f, 0.07f), 0.185f, 0.20f).Cut(new(0f, 0f, -0.12f), -Vector3.UnitZ)], 0.3f));

    public static Sculpture Coin() => new(
        new Piece(Palette.Gold, 0.035f, 0.01f, [Ring(0, default, 0.17f, 0.17f, 0.05f)], 0.9f),
        new Piece(Palette.GoldLight, 0.04f, 0.01f, [Ball(0, default, new Vector3(0.18f, 0.04f, 0.18f))], 0.9f, false, 0.1f));

    public static MeshData Cube() => new MeshData().Box(default, new Vector3(0.15f), 0.05f, 0x4FE3FF, 0.8f, 0.5f);
}
