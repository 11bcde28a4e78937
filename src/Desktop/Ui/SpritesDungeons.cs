/*
 * Registers the dungeon pictures by name, each with a painter that gets its canvas later. The
 * ticket is made of flat glyphs and the pets are a portrait; the others go through Model, where
 * Above crops and tints a sculpted mesh and MeshPainter draws it in a fixed view. All end in the
 * Icon helper that the plain icons use too.
 */
using Korvane.Desktop.Meshes;
using Korvane.Game.Data;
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
        Model("dungeon-car", () => Props.Car().Mesh(0.003f), -1e9f, 0xFF4A3C, yaw: 38f, pitch: 20f);
        Model("dungeon-zombies", () => Enemies.Zombie(Rigs.Of(MeshNames.Zombie)).Mesh(0.003f), 0.98f, 0xFFFFFF, yaw: 16f, pitch: 4f);
        Model("dungeon-duel", () => Bosses.LongArm(Rigs.Of(MeshNames.LongArmEnemy)).Mesh(0.003f), 0.98f, 0x9B4DFF, yaw: -16f, pitch: 4f);
        Icon("dungeon-pets", c => Portrait(c, MeshNames.PetDragon, new Fur(0xE8264B)));
    }

    /// <summary>What lies above a height of the mesh, turned to the left and tipped forwards.</summary>
    private static void Model(string name, Func<MeshData> sculpt, float from, uint tint, float yaw, float pitch)
    {
        // Sculpted when the icon is first painted, then kept for later paintings.
        var mesh = new Lazy<MeshData>(() => Above(sculpt(), from, tint));
        // Applied from left to right: with yaw before pitch the model tips about the picture's
        // horizontal axis, whichever way it faces.
        var view = Matrix4x4.CreateScale(-1f, 1f, 1f) * Matrix4x4.CreateRotationY(yaw * Geometry.ToRadians) * Matrix4x4.CreateRotationX(pitch * Geometry.ToRadians);
        Icon(name, c => MeshPainter.Paint(c, mesh.Value, view));
    }

    /// <summary>
    /// Drops a triangle only if all its corners are below the height, else lifts the low ones: at
    /// 0.98, heights 0.9, 1.0 and 1.2 become 0.98, 1.0 and 1.2.
    /// </summary>
    private static MeshData Above(MeshData whole, float height, uint tint)
    {
        var part = new MeshData();
        var paint = new Vector4(Palette.Rgb(tint), 1f);
        for (var t = 0; t < whole.Indices.Count; t += 3)
        {
            var corners = whole.Indices.GetRange(t, 3);
            if (corners.TrueForAll(i => whole.Vertices[i].Position.Y < height)) continue;
            // Comes before the corners are added, while the count is still the index of the first
            // one.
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
