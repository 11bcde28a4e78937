/*
 * Registers the pictures of the dungeons, the ticket and the yeti. Dungeons hands Icon a paint
 * callback for each, partly through Model, which paints from a mesh: Above collects the wanted
 * triangles in a new mesh and tints them, and MeshPainter shows that mesh from a fixed view. The
 * yeti is built by hand from shapes laid over one another, back to front.
 */
using Korvane.Desktop.Meshes;
using Korvane.Game.Data;
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;
using Kind = Material.Icons.MaterialIconKind;

namespace Korvane.Desktop.Ui;

/// <summary>Each dungeon shows whom one meets there.</summary>
public static partial class Sprites
{
    private static void Dungeons()
    {
        Icon("ticket", c =>
        {
            using var paper = Glyph(Kind.Ticket, 1f, 0f, 0f, -14f);
            Figure(c, paper, 0xFFE25A, 0xFF8A1F);
            Put(c, Kind.Star, Paper, 0.5f, 32f, 32f, -14f);
        });
        // The limit of -1e9 lies far below the mesh, so no triangle is dropped and no corner
        // raised: the whole car is shown.
        Model("dungeon-car", MeshLibrary.Car, -1e9f, 0xFF4A3C, yaw: 38f, pitch: 20f);
        Model("dungeon-zombies", MeshLibrary.Zombie, 0.98f, 0xFFFFFF, yaw: 16f, pitch: 4f);
        Model("dungeon-duel", MeshLibrary.LongArm, 0.98f, 0x9B4DFF, yaw: -16f, pitch: 4f);
        Icon("dungeon-pets", c => Portrait(c, MeshNames.PetDragon, new Fur(0xE8264B)));
        Icon("yeti", Yeti);
    }

    private static void Yeti(SKCanvas c)
    {
        foreach (var _ in Sides(c)) Part(c, 0xFFE9B8, 0xE8A94F, 36, 50, 4, 40, -2, 0, 18, 14, 48, 24);
        Part(c, 0xFFFFFF, 0xB9D0F5, 52, 24, 60, 4, 72, 2, 78, 24, 104, 36, 116, 66, 126, 88, 104, 94, 100, 114, 80, 108, 64, 124, 48, 108, 28, 114, 24,
            94, 2, 88, 12, 66, 24, 36);
        Oval(c, 64f, 66f, 41f, 29f, 0x3F9BFF);
        Eyes(c, 19f, 62f, 11f);
        foreach (var _ in Sides(c)) Patch(c, 0x2B4FA8, 0x2B4FA8, 22, 38, 28, 32, 62, 48, 60, 58, 52, 57);
        Oval(c, 64f, 78f, 11f, 8f, 0xFF8FB8);
        Patch(c, 0x5A1240, 0x5A1240, 40, 90, 88, 90, 80, 106, 48, 106);
        Patch(c, 0xFFFFFF, 0xFFFFFF, 47, 89, 59, 89, 58, 99, 48, 99);
    }

    /// <summary>What lies above a height of the mesh, turned to the left and tipped forwards.</summary>
    private static void Model(string name, Remade<MeshSource> source, float from, uint tint, float yaw, float pitch)
    {
        var mesh = new Remade<MeshData>(() => Above(source.Value.Levels[0].Mesh, from, tint));
        // Applied from left to right: mirror in x, turn about Y, tip about X. Mirroring after the
        // turn would reverse its direction.
        var view = Matrix4x4.CreateScale(-1f, 1f, 1f) * Matrix4x4.CreateRotationY(yaw * Geometry.ToRadians)
            * Matrix4x4.CreateRotationX(pitch * Geometry.ToRadians);
        Icon(name, c => MeshPainter.Paint(c, mesh.Value, view));
    }

    private static MeshData Above(MeshData whole, float height, uint tint)
    {
        var part = new MeshData();
        var paint = new Vector4(Palette.Rgb(tint), 1f);
        for (var t = 0; t < whole.Indices.Count; t += 3)
        {
            var corners = whole.Indices.GetRange(t, 3);
            // Only a triangle wholly below the height goes. At 0.98, corners at 0.90, 1.10 and
            // 1.20 are kept, and the first is raised to 0.98.
            if (corners.TrueForAll(i => whole.Vertices[i].Position.Y < height)) continue;
            // Must come before the corners are added, as it counts from the present end: 0, 1, 2
            // for the first triangle, then 3, 4, 5.
            part.Triangle(part.Vertices.Count, part.Vertices.Count + 1, part.Vertices.Count + 2);
            foreach (var i in corners)
            {
                var vertex = whole.Vertices[i];
                vertex.Position.Y = MathF.Max(vertex.Position.Y, height); // a clean edge
                if (vertex.Colour.W > 0f) vertex.Colour *= paint;
                part.Vertices.Add(vertex);
            }
        }
        return part;
    }
}
