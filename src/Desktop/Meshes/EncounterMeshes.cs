/*
 * Lists the dungeon's meshes by name, each with a function that builds it on demand. Scenery goes
 * through Shaped, which hands an empty MeshData to a method that fills it with boxes, tubes, arcs
 * and carpets. The three fighters go through Zombie, which sculpts a figure on the zombie's rig
 * and turns the sculpture into a MeshSource. The scenery methods only append to the MeshData they
 * are given and keep nothing between calls. The lane and the pit also draw random numbers, from a
 * fixed seed, so their layout repeats.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;
using static Korvane.Game.Data.EncounterMeshNames;

namespace Korvane.Desktop.Meshes;

/// <summary>Where the dungeon fights take place, and who comes there.</summary>
public static class EncounterMeshes
{
    /// <summary>
    /// The array is filled once, when the class is initialised, but it holds only delegates: no
    /// mesh is built and no rig looked up until a Build is called. Each call builds anew, so a
    /// caller that wants one shared mesh must keep the result.
    /// </summary>
    public static (string Name, Func<MeshSource> Build)[] All { get; } =
    [
        Shaped(GraveLane, BuildLane), Shaped(BeastPit, BuildPit), Shaped(Headstone, BuildHeadstone), Shaped(GraveCross, BuildCross),
        Shaped(Pumpkin, BuildPumpkin), Shaped(BareTree, BuildTree), Shaped(Candle, BuildCandle), Shaped(Tuft, BuildTuft), Shaped(Bush, BuildBush),
        Shaped(Flower, BuildFlower), Shaped(Rock, BuildRock), Shaped(GnawedBone, BuildBone),
        (Sleeper, () => Zombie(BuildSleeper)),
        (Mummy, () => Zombie(BuildMummy)),
        (Cook, () => Zombie(BuildCook)),
    ];

    /// <summary>
    /// Wraps a method that fills a mesh into one that returns it. The MeshData is created inside
    /// the lambda; created outside, a second call would add the same shapes again to the first
    /// mesh.
    /// </summary>
    private static (string, Func<MeshSource>) Shaped(string name, Action<MeshData> shape) => (name, () =>
    {
        var m = new MeshData();
        shape(m);
        return new MeshSource(m);
    });

    /// <summary>
    /// All three fighters take the rig of MeshNames.Zombie, so their shapes must be placed for that
    /// body and its bones. The with expression leaves the result of Of as it was and returns a copy
    /// with IsNumerous set.
    /// </summary>
    private static MeshSource Zombie(Func<FigureRig, Sculpture> sculpt) =>
        MeshSource.Of(sculpt(Rigs.Of(MeshNames.Zombie)), 0.05f, 0.003f, 0.0065f, 0.0105f, 0.015f) with { IsNumerous = true };

    /// <summary>Never got up before noon: striped nightcap with a bobble.</summary>
    private static Sculpture BuildSleeper(FigureRig rig)
    {
        // The initialiser runs before Body and Face, so the colours are in place when these lay
        // their parts. Set afterwards, they would come too late for parts already added.
        var f = new FigureParts(rig) { Skin = 0x8FD3C0, Mittens = 0x8FD3C0, Trousers = 0x7FB7FF, Top = 0x9CC9FF, IsTopTinted = false,
            Shoes = 0xFF8FB3 }.Body().Face();
        // The ball is cut by a plane at y 0.16 to leave a cap. The two limbs share the point
        // (0.24, 0.42, -0.16) and the radius 0.11 there, so the tail droops in one smooth line.
        f.Add(0x4C6FE0, 0.05f, 0.05f, [
            Ball(Bone.Head, f.On(0f, 0.1f, -0.02f), f.Sized(0.345f, 0.33f, 0.335f)).Cut(f.On(0f, 0.16f, 0f), new(0f, -1f, 0.1f)),
            Limb(Bone.Head, f.On(0f, 0.38f, -0.04f), f.On(0.24f, 0.42f, -0.16f), 0.17f, 0.11f),
            Limb(Bone.Head, f.On(0.24f, 0.42f, -0.16f), f.On(0.42f, 0.2f, -0.2f), 0.11f, 0.06f)], 0.1f);
        // The bobble sits 0.08 below the tail's end and is 0.1 in radius, so the two stay joined.
        f.Add(Palette.Cream, 0.045f, 0.02f,
            [Ring(Bone.Head, f.On(0f, 0.17f, 0f), f.Sized(0.315f), f.Sized(0.305f), 0.055f), Sphere(Bone.Head, f.On(0.44f, 0.12f, -0.2f), f.Sized(0.1f))],
            0.1f);
        return f.Build();
    }

    /// <summary>Wound in bandages up to the eyes.</summary>
    private static Sculpture BuildMummy(FigureRig rig)
    {
        // Face is not called here: the head, the eye slit and the eyes are all laid below.
        var f = new FigureParts(rig) { Skin = 0xEFE3C2, Mittens = 0xEFE3C2, Trousers = 0xD9C79B, Top = 0xEADDB8, IsTopTinted = false, Shoes = 0xD9C79B }.Body();
        f.Add(0xEFE3C2, 0.05f, 0.04f, [Ball(Bone.Head, f.Head, f.Sized(0.325f, 0.33f, 0.315f))], 0.05f);
        // The four limbs make two bandages over the crown, each of two limbs that meet at y 0.33,
        // because one straight limb would run through the skull.
        f.Add(0xC7B27E, 0.04f, 0.02f, [
            Limb(Bone.Head, f.On(-0.3f, 0.13f, 0.08f), f.On(-0.02f, 0.33f, 0.05f), 0.03f, 0.03f),
            Limb(Bone.Head, f.On(-0.02f, 0.33f, 0.05f), f.On(0.3f, 0.12f, -0.02f), 0.03f, 0.03f),
            Limb(Bone.Head, f.On(-0.18f, 0.16f, -0.24f), f.On(0.04f, 0.33f, -0.1f), 0.03f, 0.03f),
            Limb(Bone.Head, f.On(0.04f, 0.33f, -0.1f), f.On(0.24f, 0.2f, 0.14f), 0.03f, 0.03f),
            Ring(Bone.Head, f.On(0f, -0.13f, 0f), f.Sized(0.305f), f.Sized(0.295f), 0.03f),
            Ring(Bone.Chest, f.At(0f, 1.0f, 0f), 0.29f, 0.22f, 0.035f), Ring(Bone.Hips, f.At(0f, 0.74f, 0f), 0.26f, 0.22f, 0.035f)], 0.05f);
        // The dark slit reaches forward to z 0.35 (0.25 + 0.1) and the eyes to 0.365 (0.33 +
        // 0.035). Move one without the other and the eyes sink into the slit.
        f.Add(0x35266E, 0.04f, 0.02f, [Limb(Bone.Head, f.On(-0.17f, 0.05f, 0.25f), f.On(0.17f, 0.05f, 0.25f), f.Sized(0.1f), f.Sized(0.1f))]);
        f.Add(0xC6FF5A, 0.03f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.11f, 0.05f, 0.33f, s), f.Sized(0.055f, 0.06f, 0.035f))), 0f, false, 1.2f);
        return f.Add(0xEADDB8, 0.04f, 0.02f, [Limb(Bone.Head, f.On(-0.14f, 0.24f, -0.2f), f.On(-0.34f, 0.02f, -0.44f), 0.05f, 0.03f)]).Build();
    }

    /// <summary>Still in his tall hat.</summary>
    private static Sculpture BuildCook(FigureRig rig)
    {
        var f = new FigureParts(rig) { Skin = 0xB9DB6E, Mittens = 0xB9DB6E, Trousers = 0x4B3F8F, Top = Palette.Cream, IsTopTinted = false,
            Shoes = Palette.Hair }.Body().Face();
        // The band of the hat ends at y 0.42, and the puff reaches from 0.39 to 0.73, so they
        // overlap. A smaller ball on either side makes the puff uneven.
        f.Add(Palette.White, 0.05f, 0.07f, [
            Limb(Bone.Head, f.On(0.02f, 0.2f, -0.02f), f.On(0.05f, 0.42f, -0.04f), f.Sized(0.24f), f.Sized(0.24f)),
            Ball(Bone.Head, f.On(0.07f, 0.56f, -0.05f), f.Sized(0.34f, 0.17f, 0.33f)),
            .. Both(s => Sphere(Bone.Head, f.On(0.2f, 0.55f, 0.1f, s), f.Sized(0.14f)))], 0.1f);
        return f.Add(Palette.Orange, 0.04f, 0.02f, [Ring(Bone.Chest, f.At(0f, 1.12f, 0.01f), 0.19f, 0.17f, 0.06f)], 0.1f).Build();
    }

    /// <summary>
    /// Lane and pit each start a Random of their own from this, so neither disturbs the other.
    /// Within one of them the order of the draws counts: one draw more or less shifts everything
    /// laid after it.
    /// </summary>
    private const int Seed = 11;

    private static float Next(Random random, float from, float to) => from + (to - from) * (float)random.NextDouble();

    /// <summary>A lane through the graves. It runs along z, where the horde comes from.</summary>
    private static void BuildLane(MeshData m)
    {
        var random = new Random(Seed);
        // The two carpets and the stones lie at different heights, -0.03, -0.015 and a top of
        // 0.015 (-0.06 + 0.075). At equal heights the surfaces would flicker through each other.
        m.Carpet(60f, -0.03f, 90f, -40f, 0x3F6B5E);
        m.Carpet(3.2f, -0.015f, 90f, -40f, 0x574B8A);
        // 37 rows of four places, with columns at x -2.25, -0.75, 0.75 and 2.25. Even rows shift
        // by 0.2 and odd ones by -0.2, which staggers the joints; a negative odd row gives -1 for
        // row % 2 and still counts as odd. A gap uses one random draw and a stone six, so changing
        // the 0.8 rearranges the lane and does not merely thin it.
        for (var row = -11; row < 26; row++)
            for (var x = -2; x <= 1; x++)
                if (random.NextDouble() < 0.8) // worn flagstones, some gone
                    m.Box(new((x + 0.5f) * 1.5f + Next(random, -0.1f, 0.1f) + (row % 2 == 0 ? 0.2f : -0.2f), -0.06f, row * 1.55f + Next(random, -0.1f, 0.1f)),
                        new(Next(random, 0.58f, 0.7f), 0.075f, Next(random, 0.56f, 0.7f)), 0.07f,
                        random.Next(3) switch { 0 => 0x7F74B6u, 1 => 0x756AAAu, _ => 0x897DC0u });
    }

    private static void BuildHeadstone(MeshData m)
    {
        m.Box(new(0f, 0.5f, 0f), new(0.52f, 0.62f, 0.17f), 0.16f, 0xA9B4E8, 0.15f, steps: 3);
        // The large rounding, 0.32 on a half width of 0.4, makes the arched top. It reaches down
        // to y 0.71, well into the slab below, which ends at 1.12.
        m.Box(new(0f, 1.05f, 0f), new(0.4f, 0.34f, 0.16f), 0.32f, 0xA9B4E8, 0.15f, steps: 3);
        m.Box(new(0f, 0.82f, 0.17f), new(0.26f, 0.045f, 0.02f), 0.02f, 0x6C74B8);
        m.Box(new(0f, 0.62f, 0.17f), new(0.2f, 0.045f, 0.02f), 0.02f, 0x6C74B8);
        // The mound lies on the +z side, from z 0.05 to 1.45, which is also the side with the
        // inscription.
        m.Box(new(0f, 0.03f, 0.75f), new(0.5f, 0.14f, 0.7f), 0.13f, 0x5B4A7A, steps: 2);
    }

    private static void BuildCross(MeshData m)
    {
        m.Box(new(0f, 0.75f, 0f), new(0.14f, 0.85f, 0.13f), 0.09f, 0xC3C9F2, 0.15f, steps: 2);
        m.Box(new(0f, 1.02f, 0f), new(0.46f, 0.14f, 0.13f), 0.09f, 0xC3C9F2, 0.15f, steps: 2);
        m.Box(new(0f, 0.03f, 0.7f), new(0.48f, 0.14f, 0.65f), 0.13f, 0x5B4A7A, steps: 2);
    }

    private static void BuildPumpkin(MeshData m)
    {
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            // The first lobe has sin 0 and cos 1, so it faces +z and reaches z 0.52 (0.2 + 0.32).
            // The eyes and mouth are placed against that lobe and end at 0.55 and 0.56; with
            // another starting angle they would no longer fit.
            m.Box(new(sin * 0.2f, 0.36f, cos * 0.2f), new(0.32f, 0.36f, 0.32f), 0.32f, 0xFF8A1F, 0.3f, steps: 3);
        }
        m.Box(new(0.02f, 0.78f, 0f), new(0.07f, 0.14f, 0.07f), 0.05f, 0x4E8A3A);
        foreach (var x in (ReadOnlySpan<float>)[-0.16f, 0.16f]) m.Box(new(x, 0.46f, 0.5f), new(0.07f, 0.08f, 0.05f), 0.04f, 0xFFE68A, 0f, 1.4f);
        m.Box(new(0f, 0.24f, 0.52f), new(0.2f, 0.05f, 0.04f), 0.04f, 0xFFE68A, 0f, 1.4f);
    }

    private static void BuildTree(MeshData m)
    {
        m.Tube([new(0f, -0.1f, 0f), new(0.05f, 0.9f, 0f), new(-0.05f, 1.9f, 0.1f)], 0.2f, 0x5B3F7A, 0.1f);
        // Both branches start inside the trunk, below its end at y 1.9, so that their open or
        // rounded ends stay hidden.
        m.Tube([new(-0.05f, 1.8f, 0.1f), new(-0.6f, 2.5f, 0.2f), new(-0.7f, 3.1f, 0.1f)], 0.1f, 0x5B3F7A, 0.1f, 6);
        m.Tube([new(-0.05f, 1.7f, 0.1f), new(0.55f, 2.2f, -0.1f), new(0.95f, 2.9f, 0f)], 0.1f, 0x5B3F7A, 0.1f, 6);
    }

    private static void BuildTuft(MeshData m)
    {
        for (var i = 0; i < 4; i++)
        {
            // 1.7 radians is a little over a quarter turn, so four lumps go round once with a
            // narrower last gap and look less regular.
            var (sin, cos) = MathF.SinCos(i * 1.7f);
            m.Box(new(sin * 0.24f, 0.1f, cos * 0.24f), new(0.26f, 0.24f, 0.26f), 0.24f, i % 2 == 0 ? 0x57906Fu : 0x4A7F68u, steps: 2);
        }
    }

    private static void BuildCandle(MeshData m)
    {
        m.Box(new(0f, 0.2f, 0f), new(0.11f, 0.3f, 0.11f), 0.08f, Palette.Cream, 0.1f, steps: 2);
        m.Box(new(0f, 0.62f, 0f), new(0.07f, 0.13f, 0.07f), 0.07f, 0xFFD75A, 0f, 1.8f, steps: 2);
    }

    /// <summary>Sand within a palisade; the side towards the cameras is open.</summary>
    private static void BuildPit(MeshData m)
    {
        const float radius = 5.3f;
        var random = new Random(Seed);
        m.Carpet(60f, -0.05f, 60f, -40f, 0x3E8C5A);
        // The sand reaches 5.6 and so runs under the posts, whose inner faces stand at about 5.3.
        // It lies above the carpet, and the ring drawn on it lies higher still.
        m.Arc([(0f, -0.02f), (radius + 0.3f, -0.02f)], 0f, MathF.Tau, 72, 0xF2C77E);
        m.Arc([(3.55f, 0f), (3.75f, 0f)], 0f, MathF.Tau, 72, 0xE0AC62);
        for (var i = 0; i < 46; i++)
        {
            var angle = i * MathF.Tau / 46f;
            var (sin, cos) = MathF.SinCos(angle);
            // True for the 15 posts with i from 16 to 30, an arc around -z. These stay at 0.35,
            // while the rest are 1.15 to 1.4 high; only the tall ones draw a random number.
            var isFront = cos < -0.55f;
            var height = isFront ? 0.35f : 1.15f + 0.25f * (float)random.NextDouble();
            // Centre and half height are chosen so that a post always runs from y -0.2 to its
            // height. For 1.2 the centre is 0.5 and the half height 0.7.
            m.Box(new(sin * (radius + 0.35f), height * 0.5f - 0.1f, cos * (radius + 0.35f)), new(0.34f, height * 0.5f + 0.1f, 0.34f), 0.3f,
                i % 2 == 0 ? 0xB8763Fu : 0xA5652Fu, 0.1f, steps: 2);
            // The band is 0.03 wider than the post on each side, or it would vanish inside it.
            if (!isFront) m.Box(new(sin * (radius + 0.35f), height * 0.72f, cos * (radius + 0.35f)), new(0.37f, 0.06f, 0.37f), 0.06f, Palette.Cream);
        }
    }

    private static void BuildBush(MeshData m)
    {
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.9f);
            m.Box(new(sin * 0.4f, 0.35f + 0.1f * (i % 2), cos * 0.4f), new(0.5f, 0.46f, 0.5f), 0.45f, i % 2 == 0 ? 0x57C46Fu : 0x46AF66u, 0.1f, steps: 2);
        }
    }

    private static void BuildFlower(MeshData m)
    {
        m.Tube([new(0f, 0f, 0f), new(0f, 0.5f, 0f)], 0.05f, 0x2F8A4A, 0f, 5);
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            m.Box(new(sin * 0.19f, 0.54f, cos * 0.19f), new(0.14f, 0.07f, 0.14f), 0.07f, 0xFF8FC0, steps: 1);
        }
        m.Box(new(0f, 0.58f, 0f), new(0.1f, 0.08f, 0.1f), 0.08f, Palette.Gold, steps: 1);
    }

    private static void BuildRock(MeshData m)
    {
        m.Box(new(0f, 0.25f, 0f), new(0.6f, 0.42f, 0.5f), 0.32f, 0xA9A3D8, 0.1f, steps: 2);
        m.Box(new(0.55f, 0.1f, 0.2f), new(0.3f, 0.24f, 0.28f), 0.2f, 0x9790C9, 0.1f, steps: 2);
    }

    /// <summary>A bone that somebody has left.</summary>
    private static void BuildBone(MeshData m)
    {
        m.Tube([new(-0.45f, 0.12f, 0f), new(0.45f, 0.12f, 0f)], 0.09f, Palette.Cream, 0.2f);
        // Half size and rounding are both 0.14, which turns each box into a ball. The two at one
        // end lie 0.22 apart and so merge into a knuckle.
        foreach (var x in (ReadOnlySpan<float>)[-0.5f, 0.5f])
            foreach (var z in (ReadOnlySpan<float>)[-0.11f, 0.11f]) m.Box(new(x, 0.12f, z), new(0.14f), 0.14f, Palette.Cream, 0.2f, steps: 2);
    }
}
