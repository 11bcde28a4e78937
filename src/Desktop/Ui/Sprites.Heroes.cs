/*
 * Registers the portraits of the heroes, the shard, the six pieces of a star and the signs of the
 * skills. For each rig, Posed bends the finest mesh into the waiting stance, and Bust paints head
 * and shoulders of the result, clipped to a frame. The pieces of the star are the whole star,
 * clipped to one sector each, so together they make up the full picture. HeroSkills needs no
 * meshes and only pairs names with glyphs.
 */
using Korvane.Desktop.Meshes;
using Korvane.Game.Data;
using SkiaSharp;
using Kind = Material.Icons.MaterialIconKind;

namespace Korvane.Desktop.Ui;

// Portraits of the heroes, painted from their own figures, and the signs of their skills.
public static partial class Sprites
{
    private static void Heroes()
    {
        foreach (var rig in HeroRigs.All)
        {
            var posed = new Remade<MeshData>(() => Posed(rig));
            Icon(rig.Mesh, c => Bust(c, rig, posed.Value));
        }
        Icon("hero-shard", Kind.Puzzle, Violet);
        for (var i = 0; i < 6; i++)
        {
            // Piece 0 starts at the top and covers -90 to -30 degrees; the rest follow clockwise,
            // as y grows downwards. Being declared inside the loop, the angle is kept separately
            // for each callback.
            var from = i * 60f - 90f;
            Icon($"star-piece-{i}", c =>
            {
                using var part = new SKPath();
                part.MoveTo(64f, 66f);
                // The oval is a circle of radius 124 round (64, 66), far larger than the star, so
                // only the two straight sides of the sector cut it.
                part.ArcTo(new SKRect(-60f, -58f, 188f, 190f), from, 60f, false);
                part.Close();
                c.ClipPath(part, SKClipOperation.Intersect, true);
                Put(c, Kind.Star, Gold);
            });
        }
        HeroSkills();
    }

    private static Matrix4x4 Look(float yaw) => Matrix4x4.CreateRotationY(yaw * Geometry.ToRadians) * Matrix4x4.CreateRotationX(0.1f);

    /// <summary>Head and shoulders. Below they end with the frame, above they stand out of it.</summary>
    private static void Bust(SKCanvas c, FigureRig rig, MeshData mesh)
    {
        var view = Look(-16f);
        var head = Vector3.Transform(rig.Skeleton.Neck + new Vector3(0f, 0.27f * rig.Head, 0f), view);
        using var place = new SKPath();
        place.AddRoundRect(new SKRect(0f, 0f, 128f, 128f), 22f, 22f);
        // Joined to the rounded square, this lets hats and hair reach 12 beyond the frame down to
        // y 88. Below that, only the rounded square is left.
        place.AddRect(new SKRect(-12f, -12f, 140f, 88f));
        c.ClipPath(place, SKClipOperation.Intersect, true);
        // High hats get more room
        var top = mesh.Vertices.Max(v => Vector3.Transform(v.Position, view).Y) - head.Y;
        var low = -0.62f * rig.Head;
        // Half the height to show, within limits. For a head of 1, a top at 0.9 gives 0.76, while
        // 0.5 gives 0.66 and 1.2 gives 0.82. The middle is set to low plus half, so the lower edge
        // stays put whatever the hat.
        var half = Math.Clamp((top - low) * 0.5f, 0.66f * rig.Head, 0.82f * rig.Head);
        MeshPainter.Paint(c, mesh, view, line: 4f, frame: new Vector3(head.X, head.Y + low + half, half));
    }

    /// <summary>The finest mesh in the stance in which the hero waits.</summary>
    private static MeshData Posed(FigureRig rig)
    {
        var pose = new Pose();
        HeroMotions.Guard(rig.Mesh).WriteTo(pose);
        Span<Matrix4x4> bones = stackalloc Matrix4x4[Bone.Count];
        rig.Skeleton.Solve(pose, Matrix4x4.Identity, bones);
        var source = HeroMeshes.All[rig.Mesh].Value.Levels[0].Mesh;
        var posed = new MeshData();
        posed.Indices.AddRange(source.Indices);
        foreach (var rested in source.Vertices)
        {
            var v = rested;
            // X and Y of the skin are the indices of two bones and Z is the share of the second: 0
            // follows the first alone, 0.25 takes a quarter of the second.
            var bone = Matrix4x4.Lerp(bones[(int)v.Skin.X], bones[(int)v.Skin.Y], v.Skin.Z);
            v.Position = Vector3.Transform(v.Position, bone);
            // Blended matrices can change the length of a normal, so it is brought back to 1.
            v.Normal = Vector3.Normalize(Vector3.TransformNormal(v.Normal, bone));
            posed.Vertices.Add(v);
        }
        return posed;
    }

    private static void HeroSkills()
    {
        Icon("skill-blade", Kind.Sword, Steel);
        Icon("skill-swing", Kind.AxeBattle, Steel);
        Icon("skill-shot", Kind.Target, Red, Kind.ArrowTopRightThick, Gold);
        Icon("skill-scatter", Kind.DotsHexagon, Gold);
        Icon("skill-smash", Kind.Hammer, Gold, Kind.Star, Red);
        Icon("skill-volley", Kind.BowArrow, Wood);
        Icon("skill-slam", Kind.ArrowDownBoldCircle, Flame);
        Icon("skill-bomb", Kind.Bomb, Night, Kind.Fire, Flame);
        Icon("skill-burst", Kind.Flare, Green);
        Icon("skill-slash", Kind.Feather, Frost);
        Icon("skill-return", Kind.Boomerang, Gold);
        Icon("skill-beam", Kind.ArrowCollapseRight, Blue);
        Icon("skill-quake", Kind.Pulse, Frost);
        Icon("skill-barrage", Kind.CrosshairsGps, Teal);
        Icon("skill-breath", Kind.Fire, Ember);
        Icon("skill-rain", Kind.StarShooting, Bolt);
        Icon("skill-chain", Kind.LightningBolt, Bolt);
        Icon("skill-zone", Kind.FlaskRoundBottom, Green);
        Icon("skill-guard", Kind.Shield, Blue);
        Icon("skill-thorns", Kind.Cactus, Green);
        Icon("skill-mend", Kind.HeartPlus, Pink);
        Icon("skill-sharpen", Kind.Eye, Gold);
        Icon("skill-focus", Kind.SwordCross, Red);
        Icon("skill-rally", Kind.Bullhorn, Gold);
        Icon("skill-weaken", Kind.ArmFlex, Quiet, Kind.ArrowDownThick, Red);
        Icon("skill-banner", Kind.Flag, Violet, Kind.Star, Gold);
    }
}
