/*
 * Registers the rows of rarity stars and an icon for each mesh in ItemMeshes.All. Items hands
 * paint delegates to Add and Icon, while ViewOf picks the turn of each mesh from its name
 * beforehand, so a delegate only has to paint.
 */
using Korvane.Desktop.Meshes;
using Korvane.Game.Data;
using Korvane.Game.Loot;

namespace Korvane.Desktop.Ui;

/// <summary>The cards of items show what the fighter will wear.</summary>
public static partial class Sprites
{
    private static void Items()
    {
        for (var stars = 1; stars <= 4; stars++) RarityStars(stars);
        foreach (var (name, mesh) in ItemMeshes.All)
        {
            var view = ViewOf(name);
            Icon(name, c => MeshPainter.Paint(c, mesh.Value.Levels[0].Mesh, view));
        }
    }

    private static void RarityStars(int count) => Add("rarity-" + count, 128f * 4f, 128f, 12f, c =>
    {
        // The row is centred in four cells of 128: two stars shift by (4 - 2) * 0.5 = 1 cell and
        // land at 128 and 256.
        for (var i = 0; i < count; i++) Put(c, Material.Icons.MaterialIconKind.Star, Gold, 1f, (i + (4 - count) * 0.5f) * 128f);
    });

    /// <summary>Figures face +z, so their right side is on the left of the picture.</summary>
    private static Matrix4x4 ViewOf(string name)
    {
        // Row vectors apply the factors from left to right: mirror, then yaw, then pitch.
        Matrix4x4 Turned(float yaw, float pitch) =>
            Matrix4x4.CreateScale(-1f, 1f, 1f) * Matrix4x4.CreateRotationY(yaw * Geometry.ToRadians) * Matrix4x4.CreateRotationX(pitch * Geometry.ToRadians);
        // Without its last character, the name for index 0 is a prefix that matches whatever the
        // final character is. The matrix swaps y and z, which mirrors too, like the negative x
        // scale in Turned.
        if (name.StartsWith(WornMeshNames.Of(ItemSlot.Gloves, 0)[..^1], StringComparison.Ordinal))
            return new Matrix4x4(1f, 0f, 0f, 0f, 0f, 0f, 1f, 0f, 0f, 1f, 0f, 0f, 0f, 0f, 0f, 1f) * Matrix4x4.CreateRotationX(0.35f)
                * Matrix4x4.CreateRotationY(-0.45f) * Matrix4x4.CreateRotationZ(-0.35f);
        if (name.StartsWith(WornMeshNames.Of(ItemSlot.Short, 0)[..^1], StringComparison.Ordinal)) return Turned(-18f, 10f);
        if (name.StartsWith(WornMeshNames.Of(ItemSlot.Helmet, 0)[..^1], StringComparison.Ordinal)) return Turned(-24f, 8f);
        return Turned(-38f, 24f);
    }
}
