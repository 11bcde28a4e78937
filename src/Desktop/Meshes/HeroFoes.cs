/*
 * Sculpts the seven foes of the marsh and offers them by name in All. Each method starts with
 * Bare, which fetches the figure for its rig and adds trunk, limbs and fists, then layers clothes,
 * head, paint and weapon on top, and ends with Build. Stare and Tusks add shared features and
 * return the same figure for chaining. Places come from the rig's joints and from head, trunk and
 * grip coordinates, so the shapes follow the proportions of each foe. Crowd delays the sculpting
 * until the mesh is asked for.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.HeroParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>The marsh folk: green skins, yellow eyes and a daub of pink, so that nobody takes them for heroes.</summary>
internal static class HeroFoes
{
    private const uint Moss = 0x7CC43F, Fern = 0x45A86A, Lime = 0xB4CC3A, Pine = 0x4E9150, Ivory = 0xFFF0CF, Bark = 0x7A4A34, BarkDark = 0x55323A,
        Paint = 0xFF3D8A, Eye = 0xFFD83A, Leaf = 0x2F7A4A, Rope = 0xD9A85A;

    /// <summary>
    /// The name given here must be the one the method passes to Bare, since one names the mesh and
    /// the other picks the rig it is shaped for.
    /// </summary>
    public static IEnumerable<(string Name, Func<MeshSource> Build)> All =>
    [
        Crowd(HeroFoeRigs.Nib, Nib), Crowd(HeroFoeRigs.Skitter, Skitter), Crowd(HeroFoeRigs.Spitter, Spitter), Crowd(HeroFoeRigs.Lump, Lump),
        Crowd(HeroFoeRigs.Snail, Snail), Crowd(HeroFoeRigs.Hexer, Hexer), Crowd(HeroFoeRigs.King, King),
    ];

    /// <summary>
    /// The sculptor runs inside the returned function, so listing the foes costs nothing. All of
    /// them are marked as numerous, even the king.
    /// </summary>
    private static (string, Func<MeshSource>) Crowd(string name, Func<Sculpture> sculpt) =>
        (name, () => MeshSource.Of(sculpt(), 0.05f, 0.003f, 0.0065f, 0.0105f, 0.015f) with { IsNumerous = true });

    /// <summary>Bare limbs and feet of one skin.</summary>
    private static FigureParts Bare(string mesh, uint skin, float limbs = 1f)
    {
        var f = Begin(mesh);
        // The factor limbs changes thickness only; lengths come from the joints, and the trunk
        // follows the girth. With 1.5 an upper arm is 0.15 thick at the shoulder instead of 0.1.
        // Upper and lower arm both have 0.085 at the elbow before scaling, so they join without a
        // step.
        f.Add(skin, 0.045f, 0.06f,
        [
            Ball(Bone.Chest, f.Trunk(0f, 0.62f, 0f), f.At(0.27f, 0.21f, 0.2f)), Ball(Bone.Hips, f.Trunk(0f, 0.2f, 0.02f), f.At(0.26f, 0.2f, 0.21f)),
            .. Both(s => [Limb(Bone.UpperArm(s), f.Shoulder(s), f.Elbow(s), 0.1f * limbs, 0.085f * limbs),
                Limb(Bone.LowerArm(s), f.Elbow(s), f.Hand(s), 0.085f * limbs, 0.1f * limbs),
                Limb(Bone.Thigh(s), Skeleton.Side(f.Joints.HipJoint, s), f.Knee(s), 0.12f * limbs, 0.1f * limbs),
                Limb(Bone.Shin(s), f.Knee(s), f.Ankle(s), 0.095f * limbs, 0.085f * limbs),
                Ball(Bone.Shin(s), f.Ankle(s) with { Y = 0.075f } + new Vector3(0f, 0f, 0.08f), new Vector3(0.12f, 0.075f, 0.185f) * limbs)]),
        ], 0.12f);
        // The fists get the same factor, so that they fit the wrists.
        return f.Fists(skin, limbs);
    }

    /// <summary>Wide-set yellow eyes under heavy brows.</summary>
    private static FigureParts Stare(this FigureParts f, uint brow, float size = 1f, float apart = 0.135f, float forward = 0f, float y = 0.03f) =>
        f.Add(Eye, 0.024f, 0.01f, Both(s => Ball(Bone.Head, f.On(apart, y, 0.262f + forward, s), f.Sized(0.092f, 0.1f, 0.055f) * size)), 0.5f, glow: 0.45f)
            .Add(Palette.Ink, 0.018f, 0.01f,
            Both(s => Ball(Bone.Head, f.On(apart - 0.012f, y - 0.005f, 0.305f + forward, s), f.Sized(0.034f, 0.056f, 0.028f) * size)), 0.6f)
            .Add(brow, 0.022f, 0.012f, Both(s => Limb(Bone.Head, f.On(apart - 0.1f * size, y + 0.055f * size, 0.285f + forward, s),
                f.On(apart + 0.1f * size, y + 0.13f * size, 0.215f + forward, s), f.Sized(0.042f) * size, f.Sized(0.032f) * size)));

    /// <summary>
    /// The size scales height and thickness but not the small lean outwards and forwards. At 1.7 a
    /// tusk rises 0.204 head sizes instead of 0.12. The thick end is at y and the point above it,
    /// so y is where it leaves the jaw.
    /// </summary>
    private static FigureParts Tusks(this FigureParts f, float apart, float y, float z, float size = 1f) =>
        f.Add(Ivory, 0.018f, 0.012f, Both(s => Limb(Bone.Head, f.On(apart, y, z, s), f.On(apart + 0.02f, y + 0.12f * size, z + 0.03f, s),
        f.Sized(0.036f) * size, f.Sized(0.01f) * size)), 0.5f);

    /// <summary>The small one with the big ears. He comes in dozens.</summary>
    private static Sculpture Nib()
    {
        var f = Bare(HeroFoeRigs.Nib, Moss, 0.86f);
        // A limb ends in a round cap, which would hang a further 0.25 below its end. Cut removes
        // what lies on the side its direction points to, here all below -0.05, and leaves a
        // straight hem.
        f.Add(Bark, 0.036f, 0.04f, [Limb(Bone.Hips, f.Trunk(0f, 0.28f, 0f), f.Trunk(0f, 0f, 0f), 0.2f, 0.25f)
            .Cut(f.Trunk(0f, -0.05f, 0f), -Vector3.UnitY, 0.03f)], 0.1f);
        f.Add(Moss, 0.034f, 0.06f, [Ball(Bone.Head, f.On(0f, 0f, 0f), f.Sized(0.36f, 0.29f, 0.30f)),
            Ball(Bone.Head, f.On(0f, -0.06f, 0.31f), f.Sized(0.055f, 0.05f, 0.09f)),
            .. Both(s => Limb(Bone.Head, f.On(0.3f, 0.02f, -0.02f, s), f.On(0.72f, 0.2f, -0.12f, s), f.Sized(0.13f), f.Sized(0.02f)))], 0.12f);
        // The pink lies at z 0.055 in front of the ear's middle line, just about on its surface,
        // and covers only the stretch from 0.4 to 0.6 of an ear that runs to 0.72. It has to move
        // along if the ear does.
        f.Add(0xFF9AB8, 0.022f, 0.02f,
            Both(s => Limb(Bone.Head, f.On(0.4f, 0.055f, 0.055f, s), f.On(0.6f, 0.145f, -0.02f, s), f.Sized(0.055f), f.Sized(0.012f))), 0.05f);
        // With the default spacing the brows run from 0.035 to 0.235 and rise outwards from 0.085
        // to 0.16, which gives the scowl. The tusks go from -0.2 to about -0.1 and so cross the
        // mouth at -0.155.
        f.Stare(0x4E8A26).Tusks(0.1f, -0.2f, 0.25f, 0.8f);
        f.Add(0x5A2238, 0.02f, 0.012f, [Ball(Bone.Head, f.On(0f, -0.155f, 0.27f), f.Sized(0.14f, 0.034f, 0.04f))]);
        f.Add(Paint, 0.022f, 0.015f, [Limb(Bone.Head, f.On(-0.04f, 0.27f, 0.13f), f.On(0f, 0.42f, -0.1f), f.Sized(0.06f), f.Sized(0.035f)),
            Limb(Bone.Head, f.On(0.05f, 0.27f, 0.1f), f.On(0.1f, 0.4f, -0.1f), f.Sized(0.05f), f.Sized(0.025f))], 0.1f);
        // A knobbly stick
        return f.Add(Bark, 0.026f, 0.03f,
            [Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, -0.12f), f.Grip(Right, 0f, 0f, 0.42f), 0.035f, 0.075f),
            Sphere(Bone.LowerArm(Right), f.Grip(Right, 0.05f, 0.03f, 0.36f), 0.05f), Sphere(Bone.LowerArm(Right), f.Grip(Right, -0.04f, 0.04f, 0.46f), 0.06f)],
            0.2f).Build();
    }

    /// <summary>All legs, with a hood of bark and two thorns for knives.</summary>
    private static Sculpture Skitter()
    {
        // The thinnest limbs of all the foes, so the arms and legs look longer than they are.
        var f = Bare(HeroFoeRigs.Skitter, Fern, 0.74f);
        f.Add(BarkDark, 0.034f, 0.05f,
            [Ball(Bone.Chest, f.Trunk(0f, 0.66f, 0f), f.At(0.28f, 0.19f, 0.215f)), Limb(Bone.Hips, f.Trunk(0f, 0.3f, 0f), f.Trunk(0f, 0.02f, 0f), 0.17f, 0.21f)
            .Cut(f.Trunk(0f, -0.02f, 0f), -Vector3.UnitY, 0.03f)], 0.12f);
        // The arm bands sit halfway between shoulder and elbow. The arm is about 0.068 thick
        // there, so a ring of 0.075 lies just outside the skin; thicker limbs would swallow it.
        f.Add(Paint, 0.02f, 0.012f, [Ring(Bone.Hips, f.Trunk(0f, 0.33f, 0f), 0.17f, 0.165f, 0.03f),
            .. Both(s => Ring(Bone.UpperArm(s), Vector3.Lerp(f.Shoulder(s), f.Elbow(s), 0.5f), 0.075f, 0.075f, 0.024f))], 0.1f);
        f.Add(Fern, 0.03f, 0.05f, [Ball(Bone.Head, f.On(0f, 0f, 0f), f.Sized(0.30f, 0.28f, 0.29f)),
            Limb(Bone.Head, f.On(0f, -0.06f, 0.24f), f.On(0f, -0.1f, 0.46f), f.Sized(0.12f), f.Sized(0.035f))], 0.12f);
        // The eyes are set back by 0.01 and added before the hood, whose front is cut open so that
        // they can look out.
        f.Stare(BarkDark, 0.95f, 0.14f, -0.01f);
        // The hood runs back into a long tip.
        f.Add(BarkDark, 0.03f, 0.04f,
            [Ball(Bone.Head, f.On(0f, 0.05f, -0.05f), f.Sized(0.36f, 0.35f, 0.34f)).Cut(f.On(0f, 0.08f, 0.14f), new(0f, -0.35f, 1f), 0.05f),
            Limb(Bone.Head, f.On(0f, 0.26f, -0.2f), f.On(0f, 0.3f, -0.62f), f.Sized(0.2f), f.Sized(0.03f))], 0.12f);
        // Each knife is a handle and a blade that share the thickness 0.045 where they meet. The
        // blade then thins to 0.008 and rises a little, so it looks curved. Both hands get one.
        return f.Add(Ivory, 0.02f, 0.012f,
            Both(s => [Limb(Bone.LowerArm(s), f.Grip(s, 0f, 0f, -0.08f), f.Grip(s, 0f, 0f, 0.1f), 0.026f, 0.045f),
            Limb(Bone.LowerArm(s), f.Grip(s, 0f, 0f, 0.1f), f.Grip(s, 0f, 0.05f, 0.46f), 0.045f, 0.008f)]), 0.6f).Build();
    }

    /// <summary>A toad whose throat swells before he spits.</summary>
    private static Sculpture Spitter()
    {
        var f = Bare(HeroFoeRigs.Spitter, Lime, 0.92f);
        // The pale belly belongs to the hips and the throat to the head, so they move apart when
        // he leans back.
        f.Add(0xFFC46A, 0.04f, 0.05f,
            [Ball(Bone.Hips, f.Trunk(0f, 0.34f, 0.09f), f.At(0.225f, 0.23f, 0.17f)), Ball(Bone.Head, f.On(0f, -0.24f, 0.13f), f.Sized(0.29f, 0.17f, 0.24f))],
            0.3f);
        // The head is far wider than high, 0.40 against 0.235, and the two balls on top form the
        // sockets for the eyes below.
        f.Add(Lime, 0.036f, 0.07f, [Ball(Bone.Head, f.On(0f, -0.02f, 0.01f), f.Sized(0.40f, 0.235f, 0.32f)),
            .. Both(s => Sphere(Bone.Head, f.On(0.2f, 0.2f, 0.06f, s), f.Sized(0.135f)))], 0.25f);
        // Warts on the head are measured in head sizes, those on the back in plain units, so a
        // change of head size affects only the first two.
        f.Add(0x7E9A1F, 0.026f, 0.02f,
            [Ball(Bone.Head, f.On(0.05f, 0.16f, -0.15f), f.Sized(0.07f, 0.06f, 0.07f)),
            Ball(Bone.Head, f.On(-0.12f, 0.12f, -0.2f), f.Sized(0.055f, 0.05f, 0.055f)),
            Ball(Bone.Chest, f.Trunk(0.12f, 0.7f, -0.18f), new(0.07f, 0.07f, 0.05f)), Ball(Bone.Chest, f.Trunk(-0.1f, 0.5f, -0.2f), new(0.08f, 0.07f, 0.05f))],
            0.2f);
        // Stare is not used, as it would put the eyes in front of the face and add brows. These
        // sit on the sockets and reach z 0.215, just past the socket's 0.195.
        f.Add(Eye, 0.022f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.21f, 0.225f, 0.145f, s), f.Sized(0.1f, 0.095f, 0.07f))), 0.6f, glow: 0.45f);
        // More than twice as wide as high, 0.065 against 0.026, which makes the lying slit of a
        // toad's eye.
        f.Add(Palette.Ink, 0.016f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.205f, 0.225f, 0.2f, s), f.Sized(0.065f, 0.026f, 0.028f))), 0.6f);
        f.Add(0x5A2238, 0.022f, 0.012f, [Ball(Bone.Head, f.On(0f, -0.1f, 0.27f), f.Sized(0.3f, 0.026f, 0.075f))]);
        return f.Add(Paint, 0.024f, 0.015f,
            [Ring(Bone.Hips, f.Trunk(0f, 0.08f, 0.02f), 0.29f, 0.24f, 0.036f),
            .. Both(s => Ball(Bone.Head, f.On(0.33f, -0.02f, 0.14f, s), f.Sized(0.04f, 0.055f, 0.07f)))], 0.1f).Build();
    }

    /// <summary>Twice as wide as the others, with half a tree in his fist.</summary>
    private static Sculpture Lump()
    {
        var f = Bare(HeroFoeRigs.Lump, Pine, 1.5f);
        // The shoulder balls are 0.2 thick and the arms there 0.15, so the shoulders bulge and
        // cover the joint. The wide blend of 0.1 melts belly and shoulders together.
        f.Add(Pine, 0.055f, 0.1f, [Ball(Bone.Hips, f.Trunk(0f, 0.28f, 0.1f), f.At(0.29f, 0.3f, 0.27f)),
            .. Both(s => Sphere(Bone.UpperArm(s), f.Shoulder(s), 0.2f))], 0.12f);
        // Both round ends are cut off, so the kilt is an open band from -0.12 to 0.14.
        f.Add(Bark, 0.045f, 0.04f, [Limb(Bone.Hips, f.Trunk(0f, 0.14f, 0.02f), f.Trunk(0f, -0.08f, 0f), 0.4f, 0.42f)
            .Cut(f.Trunk(0f, -0.12f, 0f), -Vector3.UnitY, 0.04f).Cut(f.Trunk(0f, 0.14f, 0f), Vector3.UnitY, 0.04f)], 0.1f);
        // The rope at 0.13 covers the kilt's upper edge. The wrist ropes sit at 70 percent of the
        // way to the hand, where the arm is about 0.143 thick; a ring of 0.135 is half sunk in,
        // and its own thickness makes it show.
        f.Add(Rope, 0.03f, 0.015f, [Ring(Bone.Hips, f.Trunk(0f, 0.13f, 0.03f), 0.45f, 0.38f, 0.045f),
            .. Both(s => Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.7f), 0.135f, 0.135f, 0.04f))], 0.2f);
        // The jaw is slightly wider than the skull and reaches further forward, to 0.33. The mouth
        // and the tusks are placed against that front.
        f.Add(Pine, 0.034f, 0.06f, [Ball(Bone.Head, f.On(0f, 0.02f, 0f), f.Sized(0.29f, 0.27f, 0.28f)),
            Ball(Bone.Head, f.On(0f, -0.16f, 0.1f), f.Sized(0.30f, 0.17f, 0.23f)), Ball(Bone.Head, f.On(0f, -0.04f, 0.29f), f.Sized(0.075f, 0.06f, 0.06f))],
            0.12f);
        // Small eyes and large tusks make the head look heavy: at 1.4 the tusks rise from -0.16 to
        // just above 0, nearly to the nose.
        f.Stare(0x2E6238, 0.8f, 0.11f).Tusks(0.13f, -0.16f, 0.29f, 1.4f);
        f.Add(0x5A2238, 0.02f, 0.012f, [Ball(Bone.Head, f.On(0f, -0.17f, 0.325f), f.Sized(0.17f, 0.024f, 0.03f))]);
        f.Add(Paint, 0.03f, 0.02f, [Limb(Bone.Head, f.On(0f, 0.24f, 0.12f), f.On(0f, 0.4f, -0.08f), f.Sized(0.06f), f.Sized(0.09f)),
            Limb(Bone.Head, f.On(0f, 0.36f, -0.08f), f.On(0f, 0.2f, -0.3f), f.Sized(0.09f), f.Sized(0.04f)),
            .. Both(s => Limb(Bone.Chest, f.Trunk(0.1f, 0.78f, 0.19f, s), f.Trunk(0.24f, 0.62f, 0.17f, s), 0.035f, 0.025f))], 0.1f);
        // Roots up
        f.Add(Bark, 0.04f, 0.05f, [Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, -0.25f), f.Grip(Right, 0f, 0f, 0.95f), 0.075f, 0.2f),
            .. Around(5, a => Limb(Bone.LowerArm(Right), f.Grip(Right, MathF.Sin(a) * 0.1f, MathF.Cos(a) * 0.1f, 0.92f),
            f.Grip(Right, MathF.Sin(a) * 0.26f, MathF.Cos(a) * 0.26f, 1.14f), 0.08f, 0.02f))], 0.15f);
        // At 0.5 along the club the wood is about 0.15 thick, so an offset of 0.15 to the side
        // puts the leaves on its surface and not inside.
        return f.Add(Leaf, 0.035f, 0.03f,
            [Ball(Bone.LowerArm(Right), f.Grip(Right, 0.15f, 0.06f, 0.5f), new(0.13f, 0.07f, 0.1f)),
            Ball(Bone.LowerArm(Right), f.Grip(Right, -0.12f, 0.1f, 0.7f), new(0.11f, 0.07f, 0.1f))], 0.1f).Build();
    }

    /// <summary>Carries his house and hides behind its door.</summary>
    private static Sculpture Snail()
    {
        const uint shell = 0xB65AE0, dark = 0x7A3AA8;
        var f = Bare(HeroFoeRigs.Snail, 0x8FC8A0, 1.15f);
        // The shell belongs to the chest, so it tilts with the upper body. Its back reaches z
        // -0.68, and the spiral is laid out against that curve.
        f.Add(shell, 0.045f, 0.03f, [Ball(Bone.Chest, f.Trunk(0f, 0.62f, -0.34f), new(0.48f, 0.5f, 0.34f))], 0.8f);
        f.Add(dark, 0.035f, 0.02f, [.. Enumerable.Range(0, 14).Select(i =>
        {
            // The radius shrinks from 0.42 to 0.056 over 14 beads while the angle grows to about 8
            // radians, so the spiral makes a good turn and a quarter.
            var (r, a) = (0.42f - i * 0.028f, i * 0.62f);
            // The further in a bead lies, the further back it must go to stay on the bulge: the
            // first is at -0.53, the last at about -0.67. Without the second term the inner beads
            // would vanish in the shell.
            return Sphere(Bone.Chest, f.Trunk(0f, 0.62f, 0f) + new Vector3(MathF.Sin(a) * r, MathF.Cos(a) * r, -0.53f - (0.42f - r) * 0.38f), 0.062f);
        })], 0.8f);
        // The stalks are part of the skin piece and end at height 0.44, inside the eyes, which are
        // centred at 0.5 with a radius of 0.1.
        f.Add(0x8FC8A0, 0.036f, 0.06f,
            [Ball(Bone.Head, f.On(0f, -0.02f, 0f), f.Sized(0.29f, 0.27f, 0.28f)),
            .. Both(s => Limb(Bone.Head, f.On(0.13f, 0.18f, 0.1f, s), f.On(0.2f, 0.44f, 0.16f, s), f.Sized(0.06f), f.Sized(0.05f)))], 0.35f);
        f.Add(Eye, 0.022f, 0.01f, Both(s => Sphere(Bone.Head, f.On(0.2f, 0.5f, 0.175f, s), f.Sized(0.1f))), 0.6f, glow: 0.45f);
        // The eye ends at z 0.275 and the pupil at 0.286, so it stands out only a little. A larger
        // eye needs its pupils moved forward.
        f.Add(Palette.Ink, 0.016f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.195f, 0.5f, 0.262f, s), f.Sized(0.036f, 0.05f, 0.024f))), 0.6f);
        f.Add(0x5A2238, 0.018f, 0.012f, [Ball(Bone.Head, f.On(0f, -0.13f, 0.25f), f.Sized(0.12f, 0.02f, 0.03f))]);
        // The door, with the paint of the clan
        f.Add(Bark, 0.035f, 0.02f, [Slab(Bone.LowerArm(Left), f.Grip(Left, 0.02f, -0.14f, 0f), new(0.3f, 0.05f, 0.42f), 0.05f)], 0.2f);
        // Two bars across the door, on its outer side. They reach -0.21 and the board -0.19, so
        // they stand out by 0.02.
        f.Add(Palette.Gold, 0.026f, 0.012f,
            [Slab(Bone.LowerArm(Left), f.Grip(Left, 0.02f, -0.165f, 0.26f), new(0.3f, 0.045f, 0.035f), 0.02f),
            Slab(Bone.LowerArm(Left), f.Grip(Left, 0.02f, -0.165f, -0.26f), new(0.3f, 0.045f, 0.035f), 0.02f)], 0.8f);
        // Centred exactly on the outer face of the board, so half of the ring's thickness shows.
        f.Add(Paint, 0.026f, 0.012f, [Ring(Bone.LowerArm(Left), f.Grip(Left, 0.02f, -0.19f, 0f), 0.13f, 0.13f, 0.032f)], 0.2f);
        // A bone for a club. Both serves here only to make two knobs: s picks the direction of the
        // offset, and the bone stays the right arm for both.
        return f.Add(Ivory, 0.028f, 0.02f,
            [Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, -0.12f), f.Grip(Right, 0f, 0f, 0.42f), 0.045f, 0.045f),
            .. Both(s => Sphere(Bone.LowerArm(Right), f.Grip(Right, s == 0 ? 0.055f : -0.055f, 0f, 0.45f), 0.075f))], 0.3f).Build();
    }

    /// <summary>A mask, a gown of moss, and a staff that glows.</summary>
    private static Sculpture Hexer()
    {
        var f = Bare(HeroFoeRigs.Hexer, Fern, 0.8f);
        // The gown is split at 0.3 between chest and hips, with the same thickness of 0.2 on both
        // sides, so it can bend at the waist without a step. The skirt widens to 0.34, and its
        // round end is cut flat at -0.78.
        f.Add(0x5B3A9E, 0.042f, 0.06f,
            [Limb(Bone.Chest, f.Trunk(0f, 0.72f, 0f), f.Trunk(0f, 0.3f, 0f), 0.21f, 0.2f),
            Limb(Bone.Hips, f.Trunk(0f, 0.3f, 0f), f.Trunk(0f, -0.62f, 0f), 0.2f, 0.34f).Cut(f.Trunk(0f, -0.78f, 0f), -Vector3.UnitY, 0.03f),
            .. Both(s => Limb(Bone.UpperArm(s), f.Shoulder(s), f.Elbow(s), 0.11f, 0.14f))], 0.08f);
        // Nine tufts, 40 degrees apart. They fall from 0.98 to 0.66 and spread outwards, so they
        // cover the upper edge of the gown. The ellipse is flatter in z because the trunk is.
        f.Add(Moss, 0.034f, 0.04f, Around(9,
            a => Limb(Bone.Chest, f.Trunk(MathF.Sin(a) * 0.2f, 0.98f, MathF.Cos(a) * 0.17f),
            f.Trunk(MathF.Sin(a) * 0.34f, 0.66f, MathF.Cos(a) * 0.27f), 0.075f, 0.03f)), 0.08f);
        f.Add(Fern, 0.032f, 0.05f, [Ball(Bone.Head, f.On(0f, 0f, -0.04f), f.Sized(0.29f, 0.30f, 0.27f))], 0.1f);
        // The mask is longer than the face.
        f.Add(Ivory, 0.032f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.02f, 0.16f), f.Sized(0.30f, 0.38f, 0.17f)),
            Limb(Bone.Head, f.On(0f, -0.02f, 0.3f), f.On(0f, -0.16f, 0.36f), f.Sized(0.05f), f.Sized(0.04f))], 0.25f);
        f.Add(Palette.Ink, 0.022f, 0.012f,
            [.. Both(s => Ball(Bone.Head, f.On(0.12f, 0.06f, 0.295f, s), f.Sized(0.085f, 0.075f, 0.05f))),
            Ball(Bone.Head, f.On(0f, -0.24f, 0.265f), f.Sized(0.1f, 0.034f, 0.04f))]);
        // The glowing points end at 0.367 and the dark holes around them at 0.345, so they shine
        // out of the mask. They have to stay smaller than the holes for a dark rim to remain.
        f.Add(Paint, 0.018f, 0.01f, Both(s => Sphere(Bone.Head, f.On(0.118f, 0.06f, 0.335f, s), f.Sized(0.032f))), 0f, glow: 1.6f);
        f.Add(Paint, 0.024f, 0.014f, [Limb(Bone.Head, f.On(0f, 0.36f, 0.2f), f.On(0f, 0.2f, 0.32f), f.Sized(0.03f), f.Sized(0.03f)),
            .. Both(s => Limb(Bone.Head, f.On(0.1f, -0.06f, 0.31f, s), f.On(0.2f, -0.14f, 0.24f, s), f.Sized(0.026f), f.Sized(0.016f)))], 0.1f);
        // Five feathers, i from -2 to 2. Their tips are twice as far apart as their roots, and
        // each step outwards costs 0.1 of height: 0.78 in the middle, 0.68 beside it, 0.58 at the
        // ends.
        f.Add(0xFF8A1F, 0.03f, 0.02f,
            [.. Enumerable.Range(-2, 5).Select(i => Limb(Bone.Head, f.On(i * 0.1f, 0.3f, 0.04f), f.On(i * 0.21f, 0.78f - MathF.Abs(i) * 0.1f, -0.06f),
            f.Sized(0.06f), f.Sized(0.035f)))], 0.1f);
        // The two prongs start at 0.6, inside the end of the staff, and open to 0.16 on either
        // side. Both belong to the right arm, as s only picks the direction.
        f.Add(Bark, 0.026f, 0.025f, [Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, -0.55f), f.Grip(Right, 0f, 0f, 0.62f), 0.032f, 0.04f),
            .. Both(s => Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, 0.6f), f.Grip(Right, s == 0 ? 0.16f : -0.16f, 0f, 0.78f), 0.04f, 0.02f))], 0.15f);
        // Centred at 0.8 with a radius of 0.1, the ball rests between the prongs, which end at
        // 0.78.
        return f.Add(Paint, 0.026f, 0.02f, [Sphere(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, 0.8f), 0.1f)], 0.3f, glow: 1.3f).Build();
    }

    /// <summary>The king under the marsh wears what sank there.</summary>
    private static Sculpture King()
    {
        var f = Bare(HeroFoeRigs.King, 0x3F9A6A, 1.65f);
        // The belly is pushed forward, and the balls at the shoulders are thicker than the arms,
        // so that the collar and cape have something broad to lie on.
        f.Add(0x3F9A6A, 0.06f, 0.1f, [Ball(Bone.Hips, f.Trunk(0f, 0.3f, 0.12f), f.At(0.3f, 0.33f, 0.29f)),
            .. Both(s => Sphere(Bone.UpperArm(s), f.Shoulder(s), 0.23f))], 0.15f);
        f.Add(0xFFC46A, 0.05f, 0.05f, [Ball(Bone.Hips, f.Trunk(0f, 0.34f, 0.22f), f.At(0.2f, 0.26f, 0.22f))], 0.2f);
        // Seven strips make the cape, i from -3 to 3. The middle one hangs furthest back and the
        // outer ones come forward, so it curves around him. Strips 0.1 apart and 0.11 thick
        // overlap at the top; lower down they are 0.15 apart and 0.12 thick and still do.
        f.Add(0x9A2F6A, 0.055f, 0.08f,
            [.. Enumerable.Range(-3, 7).Select(i =>
            Limb(Bone.Chest, f.Trunk(i * 0.1f, 0.95f, -0.16f + MathF.Abs(i) * 0.03f),
            f.Trunk(i * 0.15f, -0.36f, -0.42f + MathF.Abs(i) * 0.05f), 0.11f, 0.12f))], 0.15f);
        // Eleven balls form a closed collar. The cosine of four times the angle lifts and lowers
        // them by 0.02, so it looks less even, and it hides the upper ends of the cape.
        f.Add(Moss, 0.045f, 0.06f, Around(11,
            a => Sphere(Bone.Chest, f.Trunk(MathF.Sin(a) * 0.27f, 0.93f + 0.02f * MathF.Cos(a * 4f), -0.02f + MathF.Cos(a) * 0.2f), 0.12f)), 0.05f);
        f.Add(0x3F9A6A, 0.04f, 0.06f,
            [Ball(Bone.Head, f.On(0f, 0.02f, 0f), f.Sized(0.31f, 0.29f, 0.29f)), Ball(Bone.Head, f.On(0f, -0.2f, 0.12f), f.Sized(0.36f, 0.19f, 0.25f)),
            Ball(Bone.Head, f.On(0f, -0.03f, 0.3f), f.Sized(0.085f, 0.07f, 0.065f)),
            .. Both(s => Limb(Bone.Head, f.On(0.27f, 0.03f, -0.03f, s), f.On(0.5f, 0.08f, -0.1f, s), f.Sized(0.09f), f.Sized(0.02f)))], 0.15f);
        // Tusks is called twice: a large outer pair that rises 0.204 head sizes, and a small inner
        // pair a little further forward that rises 0.096.
        f.Stare(0x1F6A48, 0.86f, 0.12f).Tusks(0.17f, -0.18f, 0.32f, 1.7f).Tusks(0.07f, -0.19f, 0.35f, 0.8f);
        f.Add(0x5A2238, 0.022f, 0.012f, [Ball(Bone.Head, f.On(0f, -0.2f, 0.362f), f.Sized(0.21f, 0.026f, 0.03f))]);
        // A crown that was made for a larger head
        f.Add(Palette.Gold, 0.03f, 0.02f,
            [Ring(Bone.Head, f.On(0f, 0.2f, 0f), f.Sized(0.285f), f.Sized(0.275f), 0.055f),
            .. Around(7, a => Limb(Bone.Head, f.On(MathF.Sin(a) * 0.3f, 0.22f, MathF.Cos(a) * 0.29f),
            f.On(MathF.Sin(a) * 0.38f, 0.46f + 0.05f * MathF.Cos(a * 2f), MathF.Cos(a) * 0.37f), 0.06f, 0.02f))], 1f);
        // The same count of seven gives the same angles as the crown's spikes, so a jewel sits at
        // the foot of each one. Change both counts together. The places scale with the head, but
        // the radius of 0.04 does not.
        f.Add(Paint, 0.026f, 0.01f, Around(7, a => Sphere(Bone.Head, f.On(MathF.Sin(a) * 0.33f, 0.21f, MathF.Cos(a) * 0.325f), 0.04f)), 0.9f, glow: 0.6f);
        // An anchor
        f.Add(0x8FA4D8, 0.04f, 0.03f,
            [Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, -0.3f), f.Grip(Right, 0f, 0f, 1.05f), 0.065f, 0.075f),
            Limb(Bone.LowerArm(Right), f.Grip(Right, -0.2f, 0f, 0.05f), f.Grip(Right, 0.2f, 0f, 0.05f), 0.045f, 0.045f),
            .. Both(s => [Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, 1.06f), f.Grip(Right, s == 0 ? 0.26f : -0.26f, 0f, 0.98f), 0.085f, 0.075f),
                Limb(Bone.LowerArm(Right), f.Grip(Right, s == 0 ? 0.26f : -0.26f, 0f, 0.98f),
                f.Grip(Right, s == 0 ? 0.42f : -0.42f, 0f, 0.74f), 0.08f, 0.02f)])], 0.9f);
        // Weed on the anchor: a clump on the shaft and a strand that starts on one of its arms and
        // hangs down 0.28. It is tied to the right arm like the anchor, so it follows every blow.
        return f.Add(Leaf, 0.03f, 0.02f,
            [Ball(Bone.LowerArm(Right), f.Grip(Right, 0.05f, 0.07f, 0.7f), new(0.1f, 0.05f, 0.12f)),
            Limb(Bone.LowerArm(Right), f.Grip(Right, 0.3f, -0.02f, 0.9f), f.Grip(Right, 0.36f, -0.3f, 0.88f), 0.04f, 0.015f)], 0.1f).Build();
    }
}
