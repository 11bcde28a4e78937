/*
 * Sculpts five hero figures in code. Each method opens a builder with Begin on that hero's rig,
 * chains the basic body, layers groups of coloured shapes over it with Add, and returns the result
 * of Build. A shape names the bone it hangs on and takes its place from the builder: Trunk for the
 * body, On and Sized for the head, Grip for what a hand holds. Each method calls Head before its
 * first On or Sized. Neighbouring pieces are placed by matching numbers rather than by reference,
 * so moving one often means moving the others by hand.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.HeroParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

internal static partial class HeroMeshes
{
    /// <summary>An apprentice whose armour comes from the kitchen.</summary>
    private static Sculpture Tuck()
    {
        const uint tin = 0xC9D4F2, wood = 0xE2A55A, tunic = 0x3FBF5E;
        var f = Begin(HeroRigs.Tuck).Legs(0x7A5A8C).Boots(0x9A5B34, 0x4A2E3A, 0xC9814A).Torso(tunic, 0.28f, 0.25f).Sleeves(tunic)
            .Forearms(Palette.Cream, 0.09f, 0.08f).Fists(Palette.Skin);
        // The tunic flares below the belt
        f.Add(tunic, 0.036f, 0.06f, [Limb(Bone.Hips, f.Trunk(0f, 0.2f, 0f), f.Trunk(0f, 0.06f, 0f), 0.215f, 0.27f)
            .Cut(f.Trunk(0f, -0.07f, 0f), -Vector3.UnitY, 0.04f)], 0.08f);
        f.Add(Palette.Cream, 0.024f, 0.02f, [Ring(Bone.Chest, f.Trunk(0f, 0.95f, 0.01f), 0.13f, 0.12f, 0.05f)]);
        // The belt sits at trunk height 0.27 and the gold buckle below uses the same height. The
        // buckle's depth of 0.225 lies just beyond the belt's front radius of 0.205, so it shows
        // in front of the leather.
        f.Add(0x8A4F2D, 0.024f, 0.02f, [Ring(Bone.Hips, f.Trunk(0f, 0.27f, 0f), 0.232f, 0.205f, 0.036f)], 0.3f);
        f.Add(Palette.Gold, 0.018f, 0.015f, [Slab(Bone.Hips, f.Trunk(0f, 0.27f, 0.225f), new(0.055f, 0.045f, 0.03f), 0.02f)], 0.9f);

        f.Head(Palette.Skin).Gaze(0x3F8F4A).Brows(0xE0A040, 0f).Mouth(smile: 0.05f, skew: 0.015f, wide: 0.1f).Blush();
        // Both runs the lambda once per side, and On mirrors the point for side s, so three
        // freckles written here become six.
        f.Add(0xD98A5A, 0.01f, 0.008f,
            Both(s => [Sphere(Bone.Head, f.On(0.17f, -0.07f, 0.252f, s), 0.011f), Sphere(Bone.Head, f.On(0.12f, -0.085f, 0.277f, s), 0.01f),
            Sphere(Bone.Head, f.On(0.205f, -0.055f, 0.225f, s), 0.009f)]));
        // The spread puts mirrored locks and single ones into one group. The locks outside Both
        // are deliberately uneven, such as the fringe parted near x -0.05, so they are given
        // without a side.
        f.Add(0xFFC84A, 0.026f, 0.035f,
            [.. Both(s => [Limb(Bone.Head, f.On(0.28f, 0.13f, 0.08f, s), f.On(0.335f, -0.06f, 0.07f, s), f.Sized(0.07f), f.Sized(0.02f)),
            Limb(Bone.Head, f.On(0.22f, 0.13f, -0.2f, s), f.On(0.26f, -0.1f, -0.24f, s), f.Sized(0.1f), f.Sized(0.03f))]),
            Limb(Bone.Head, f.On(-0.02f, 0.2f, 0.25f), f.On(0.13f, 0.115f, 0.275f), f.Sized(0.06f), f.Sized(0.018f)),
            Limb(Bone.Head, f.On(-0.08f, 0.2f, 0.25f), f.On(-0.12f, 0.12f, 0.28f), f.Sized(0.05f), f.Sized(0.016f)),
            Limb(Bone.Head, f.On(0f, 0.1f, -0.27f), f.On(0.02f, -0.14f, -0.31f), f.Sized(0.1f), f.Sized(0.03f))], 0.2f);
        // A saucepan, bottom up, its handle behind
        f.Add(tin, 0.03f, 0.015f, [Limb(Bone.Head, f.On(0f, 0.26f, -0.02f), f.On(0f, 0.36f, -0.03f), f.Sized(0.355f), f.Sized(0.335f))
            .Cut(f.On(0f, 0.185f, 0f), new(0f, -1f, 0.12f), 0.02f).Cut(f.On(0f, 0.47f, 0f), Vector3.UnitY, 0.07f)], 0.9f);
        // The rim is tilted 6 degrees to follow the underside of the pan, which is cut by a plane
        // of slope 0.12, or about 7 degrees. Change one and the other has to follow, or the rim
        // leaves the edge.
        f.Add(0x9FB0E0, 0.024f, 0.015f, [Ring(Bone.Head, f.On(0f, 0.2f, -0.02f), f.Sized(0.355f), f.Sized(0.35f), f.Sized(0.032f)).Turned(-6f, 0f, 0f)], 0.9f);
        f.Add(0x7A4630, 0.024f, 0.02f, [Limb(Bone.Head, f.On(-0.3f, 0.33f, -0.3f), f.On(-0.56f, 0.46f, -0.52f), f.Sized(0.042f), f.Sized(0.05f))], 0.3f);
        // A tin socket joins pan and handle. It runs to x -0.34 while the wooden handle already
        // starts at -0.3, and that overlap hides the joint.
        f.Add(tin, 0.018f, 0.015f, [Limb(Bone.Head, f.On(-0.2f, 0.28f, -0.21f), f.On(-0.34f, 0.35f, -0.33f), f.Sized(0.034f), f.Sized(0.03f))], 0.9f);

        // A wooden sword with a notch from practice
        f.Add(wood, 0.022f, 0.015f, [Slab(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, 0.46f), new(0.07f, 0.03f, 0.33f), 0.026f)
            .Cut(f.Grip(Right, 0f, 0f, 0.78f), new(1f, 0f, 0.9f), 0.02f).Cut(f.Grip(Right, 0f, 0f, 0.78f), new(-1f, 0f, 0.9f), 0.02f)], 0.25f);
        // Guard, handle and pommel line up along the grip's third axis. The blade is centred at
        // 0.46 with a half length of 0.33, so it begins at 0.13, exactly where the guard crosses.
        // The handle ends at 0.12 inside the guard, and the pommel covers its lower end.
        f.Add(0x9A5B34, 0.02f, 0.012f,
            [Limb(Bone.LowerArm(Right), f.Grip(Right, -0.14f, 0f, 0.13f), f.Grip(Right, 0.14f, 0f, 0.13f), 0.034f, 0.034f),
            Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, -0.15f), f.Grip(Right, 0f, 0f, 0.12f), 0.03f, 0.03f),
            Sphere(Bone.LowerArm(Right), f.Grip(Right, 0f, 0f, -0.17f), 0.045f)], 0.3f);
        // The lid of the pan, its knob towards the enemy
        f.Add(tin, 0.026f, 0.02f, [Ball(Bone.LowerArm(Left), f.Grip(Left, 0f, -0.12f, 0f), new(0.29f, 0.075f, 0.29f))], 0.9f);
        // The coloured rim has nearly the radius of the lid, 0.285 against 0.29, so about half the
        // thickness of the ring stands out around the edge.
        f.Add(0xFF6A4A, 0.024f, 0.015f, [Ring(Bone.LowerArm(Left), f.Grip(Left, 0f, -0.125f, 0f), 0.285f, 0.285f, 0.034f)], 0.6f);
        // The knob starts at -0.18, inside the lid, whose outer face is at -0.12 - 0.075 = -0.195,
        // and ends outside it at -0.245. Starting beyond -0.195 would risk a floating knob.
        return f.Add(0x7A4630, 0.02f, 0.015f, [Limb(Bone.LowerArm(Left), f.Grip(Left, 0f, -0.18f, 0f), f.Grip(Left, 0f, -0.245f, 0f), 0.04f, 0.058f)], 0.5f)
            .Build();
    }

    /// <summary>A hunter in a fox's hood. The bow is as tall as she is.</summary>
    private static Sculpture Maribel()
    {
        // Since these are constants, Palette.Cream must itself be a compile-time constant for fur
        // to compile.
        const uint cloak = 0xF47A2A, fur = Palette.Cream, leather = 0x7A4630;
        var f = Begin(HeroRigs.Maribel).Legs(0x4F6BA8, 0.12f, 0.095f).Boots(leather, 0x3F2838, fur, high: 0.7f).Torso(0x2E8C84, 0.27f, 0.2f, 0.19f)
            .Sleeves(0x2E8C84, 0.105f, 0.09f).Forearms(leather, 0.085f, 0.075f).Fists(Palette.Skin, 0.92f);
        f.Add(0x2E8C84, 0.034f, 0.05f,
            [Limb(Bone.Hips, f.Trunk(0f, 0.22f, 0f), f.Trunk(0f, 0.0f, 0f), 0.18f, 0.25f).Cut(f.Trunk(0f, -0.12f, 0f), -Vector3.UnitY, 0.03f)], 0.08f);
        // Strand threads one strap through the listed points, from one shoulder across the chest
        // to the other side of the waist. Equal start and end radii keep it evenly thick, unlike
        // the tapering bow limbs further down.
        f.Add(leather, 0.022f, 0.015f,
            [Ring(Bone.Hips, f.Trunk(0f, 0.3f, 0f), 0.185f, 0.178f, 0.034f),
            .. Strand(Bone.Chest, 0.026f, 0.026f, f.Trunk(0.26f, 0.9f, 0.1f), f.Trunk(0.13f, 0.78f, 0.2f), f.Trunk(-0.06f, 0.6f, 0.215f),
            f.Trunk(-0.2f, 0.42f, 0.15f))], 0.3f);
        // The first stud sits at the middle of the strap's second stretch: halfway between (0.13,
        // 0.78) and (-0.06, 0.6) is about (0.035, 0.69). Its depth of 0.225 brings it in front of
        // the leather. Moving the strap means working this point out again.
        f.Add(Palette.Gold, 0.016f, 0.012f, [Sphere(Bone.Chest, f.Trunk(0.03f, 0.69f, 0.225f), 0.04f), Sphere(Bone.Hips, f.Trunk(0f, 0.3f, 0.2f), 0.036f)],
            0.9f);

        // The head is made without ears because the hood encloses it and brings fox ears of its
        // own.
        f.Head(0xF9C7A0, 0.92f, 0.85f, hasEars: false).Gaze(0x4FA85A, 1.06f).Brows(0xB8481E, 0.02f, 0.85f)
            .Mouth(smile: 0.03f, skew: 0.02f, wide: 0.07f).Blush();
        // The second lock starts at the very point where the first ends, and slightly thicker, so
        // the two read as one bent strand.
        f.Add(0xD9541E, 0.026f, 0.03f,
            [Limb(Bone.Head, f.On(-0.02f, 0.25f, 0.2f), f.On(0.2f, 0.14f, 0.23f), f.Sized(0.075f), f.Sized(0.035f)),
            Limb(Bone.Head, f.On(0.2f, 0.14f, 0.23f), f.On(0.29f, -0.02f, 0.15f), f.Sized(0.04f), f.Sized(0.018f)),
            Limb(Bone.Head, f.On(-0.04f, 0.25f, 0.2f), f.On(-0.23f, 0.12f, 0.2f), f.Sized(0.07f), f.Sized(0.03f))], 0.35f);
        // The braid comes forward over the shoulder
        f.Add(0xD9541E, 0.026f, 0.02f,
            [.. Enumerable.Range(0, 5).Select(i => Ball(Bone.Chest, f.Trunk(-0.2f + i * 0.004f, 1.02f - i * 0.125f, 0.15f + MathF.Sin(i * 0.8f) * 0.04f),
            new Vector3(0.062f, 0.056f, 0.058f) * (1f - i * 0.07f)))], 0.35f);
        // This ring ties off the braid. The last bead, i = 4, lies at x -0.184, height 1.02 - 0.5
        // = 0.52 and depth of about 0.148, and the ring hangs just under it at 0.44. Changing the
        // number of beads or their spacing moves the braid's end but not the ring.
        f.Add(Palette.Gold, 0.014f, 0.01f, [Ring(Bone.Chest, f.Trunk(-0.18f, 0.44f, 0.17f), 0.034f, 0.034f, 0.016f)], 0.9f);
        // Hood with ears, open to the front, and the cape
        f.Add(cloak, 0.032f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.04f, -0.045f), f.Sized(0.385f, 0.40f, 0.36f))
            .Cut(f.On(0f, 0.05f, 0.17f), new(0f, -0.28f, 1f), 0.05f),
            .. Both(s => Limb(Bone.Head, f.On(0.2f, 0.32f, -0.03f, s), f.On(0.3f, 0.56f, -0.05f, s), f.Sized(0.13f), f.Sized(0.025f)))], 0.12f);
        // The pale inner ear is thinner and shorter than the cloak ear and sits further forward,
        // at 0.05 against -0.03 at the base, so it shows from the front and stays hidden from
        // behind.
        f.Add(fur, 0.02f, 0.02f, Both(s => Limb(Bone.Head, f.On(0.215f, 0.36f, 0.05f, s), f.On(0.285f, 0.5f, 0f, s), f.Sized(0.07f), f.Sized(0.018f))), 0.05f);
        // Five overlapping strips, i from -2 to 2, make the cape. They fan out from x ±0.2 at the
        // top to ±0.32 at the hem, and the Abs term brings the outer ones forward: at the hem the
        // middle strip is at depth -0.32 and the outermost at -0.23, which curves the cape around
        // the back.
        f.Add(cloak, 0.036f, 0.07f, [.. Enumerable.Range(-2, 5)
            .Select(i => Limb(Bone.Chest, f.Trunk(i * 0.1f, 0.9f, -0.13f + MathF.Abs(i) * 0.035f), f.Trunk(i * 0.16f, -0.32f, -0.32f + MathF.Abs(i) * 0.045f),
            0.09f, 0.085f))], 0.12f);
        // The collar is an oval of ten tufts, 0.22 wide and 0.17 deep. Angle zero is at the front,
        // and the cosine of three times the angle lifts and lowers the tufts in three gentle
        // waves.
        f.Add(fur, 0.026f, 0.03f, Around(10,
            a => Sphere(Bone.Chest, f.Trunk(MathF.Sin(a) * 0.22f, 0.96f + 0.02f * MathF.Cos(a * 3f), -0.01f + MathF.Cos(a) * 0.17f), 0.07f)), 0.05f);

        // Quiver
        f.Add(leather, 0.026f, 0.02f, [Limb(Bone.Chest, f.Trunk(0.1f, 0.28f, -0.36f), f.Trunk(-0.2f, 1.02f, -0.34f), 0.07f, 0.085f)], 0.3f);
        // Three feathers stick out of the quiver, whose mouth is at (-0.2, 1.02, -0.34). They step
        // through x -0.19, -0.235 and -0.28, with only the middle one raised by 0.04, and are
        // spread evenly in depth around -0.34.
        f.Add(Palette.White, 0.018f, 0.01f,
            [.. Enumerable.Range(0, 3).Select(i => Ball(Bone.Chest, f.Trunk(-0.24f - i * 0.045f + 0.05f, 1.2f + i % 2 * 0.04f, -0.34f - (i - 1) * 0.05f),
            new(0.03f, 0.075f, 0.03f)))], 0.1f);

        // The bow stands upright when the left arm is stretched out
        Vector3 B(float along, float back) => f.Grip(Left, 0f, -0.03f + back, along);
        // Both halves start at B(0, 0) and differ only in the sign of the first argument, so the
        // bow stays symmetrical as long as they are edited in pairs.
        f.Add(0xB8692F, 0.02f, 0.015f,
            [.. Strand(Bone.LowerArm(Left), 0.038f, 0.03f, B(0f, 0f), B(0.2f, -0.03f), B(0.42f, 0.05f), B(0.58f, 0.19f), B(0.66f, 0.2f)),
            .. Strand(Bone.LowerArm(Left), 0.038f, 0.03f, B(0f, 0f), B(-0.2f, -0.03f), B(-0.42f, 0.05f), B(-0.58f, 0.19f), B(-0.66f, 0.2f))], 0.5f);
        f.Add(Palette.Gold, 0.018f, 0.01f,
            [Sphere(Bone.LowerArm(Left), B(0.66f, 0.2f), 0.036f), Sphere(Bone.LowerArm(Left), B(-0.66f, 0.2f), 0.036f),
            Limb(Bone.LowerArm(Left), B(-0.09f, 0f), B(0.09f, 0f), 0.046f, 0.046f)], 0.9f);
        // The string runs at 0.2 back, the same as the bow's tips, and stops at ±0.6, short of the
        // tips at ±0.66. The ends are buried in the wood there, so changing the curve of the bow
        // means moving the string too.
        return f.Add(Palette.White, 0.013f, 0.01f, [Limb(Bone.LowerArm(Left), B(-0.6f, 0.2f), B(0.6f, 0.2f), 0.011f, 0.011f)], 0.2f, glow: 0.4f).Build();
    }

    /// <summary>A smith: as wide as he is tall, and mostly beard.</summary>
    private static Sculpture Grumm()
    {
        const uint beard = 0xE8532A, iron = 0x6E7BB0, skin = 0xEFA67E;
        var f = Begin(HeroRigs.Grumm).Legs(0x4B3F8F, 0.15f, 0.135f).Boots(0x6B4A3A, 0x35263A, iron, high: 0.35f, size: 1.25f).Torso(skin, 0.31f, 0.29f, 0.24f)
            .Sleeves(skin, 0.17f, 0.135f).Forearms(skin, 0.14f, 0.13f).Fists(0x8A4F2D, 1.32f);
        f.Add(skin, 0.04f, 0.05f, Both(s => Ball(Bone.UpperArm(s), f.Shoulder(s), new(0.19f, 0.18f, 0.19f))), 0.15f);
        // Lerp sets the bands 55 percent of the way from elbow to hand, so they keep their place
        // on the forearm if the rig's arm length changes.
        f.Add(iron, 0.026f, 0.02f, Both(s => Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.55f), 0.135f, 0.135f, 0.05f)), 0.9f);
        // Apron
        f.Add(0x9A5B34, 0.034f, 0.05f, [Ball(Bone.Hips, f.Trunk(0f, 0.22f, 0.05f), new(0.40f, 0.33f, 0.33f)).Cut(f.Trunk(0f, 0f, 0.02f), -Vector3.UnitZ, 0.04f),
            Slab(Bone.Hips, f.Trunk(0f, -0.1f, 0.255f), new(0.27f, 0.17f, 0.05f), 0.05f).Turned(-8f, 0f, 0f)], 0.2f);
        // The belt's radii follow the apron's round part, 0.40 wide and about 0.33 deep, rather
        // than the torso, so it lies on top of the apron.
        f.Add(0x5A3626, 0.03f, 0.02f, [Ring(Bone.Hips, f.Trunk(0f, 0.2f, 0.02f), 0.40f, 0.34f, 0.05f)], 0.3f);
        f.Add(Palette.Gold, 0.024f, 0.02f, [Ball(Bone.Hips, f.Trunk(0f, 0.2f, 0.30f), new(0.11f, 0.09f, 0.05f))], 0.95f);

        f.Head(skin, 1.12f, 1.9f).Gaze(0x5AA0E0, 0.88f, y: 0.02f).Brows(beard, 0.05f, 1.7f, y: 0.145f);
        // Moustache and plaited beard
        f.Add(beard, 0.032f, 0.045f, [Ball(Bone.Head, f.On(0f, -0.24f, 0.14f), f.Sized(0.30f, 0.19f, 0.2f)),
            .. Both(s => [Ball(Bone.Head, f.On(0.25f, -0.1f, 0.06f, s), f.Sized(0.11f, 0.17f, 0.15f)),
            Limb(Bone.Head, f.On(0.03f, -0.13f, 0.30f, s), f.On(0.2f, -0.17f, 0.27f, s), f.Sized(0.06f), f.Sized(0.05f)),
            Limb(Bone.Head, f.On(0.2f, -0.17f, 0.27f, s), f.On(0.31f, -0.09f, 0.23f, s), f.Sized(0.05f), f.Sized(0.014f))]),
            Limb(Bone.Head, f.On(0f, -0.3f, 0.19f), f.On(0f, -0.62f, 0.27f), f.Sized(0.2f), f.Sized(0.11f)),
            .. Both(s => Limb(Bone.Head, f.On(0.15f, -0.3f, 0.18f, s), f.On(0.21f, -0.56f, 0.25f, s), f.Sized(0.11f), f.Sized(0.05f)))], 0.15f);
        // Each ring has about the plait's own radius at that height. The middle plait narrows from
        // 0.2 at -0.3 to 0.11 at -0.62, which gives about 0.116 at -0.6, against a ring of 0.11.
        // Reshaping a plait can swallow its ring or leave it loose.
        f.Add(Palette.Gold, 0.02f, 0.015f,
            [Ring(Bone.Head, f.On(0f, -0.6f, 0.27f), f.Sized(0.11f), f.Sized(0.1f), f.Sized(0.035f)),
            .. Both(s => Ring(Bone.Head, f.On(0.205f, -0.53f, 0.245f, s), f.Sized(0.055f), f.Sized(0.055f), f.Sized(0.026f)))], 0.95f);
        // The tuft reaches from -0.8 up to -0.6, so its top is hidden in the gold ring and the
        // beard seems to come out below.
        f.Add(beard, 0.024f, 0.02f, [Ball(Bone.Head, f.On(0f, -0.7f, 0.285f), f.Sized(0.095f, 0.1f, 0.08f))], 0.15f);
        // A bald head with welding goggles
        f.Add(0x5A3626, 0.022f, 0.015f, [Ring(Bone.Head, f.On(0f, 0.22f, 0f), f.Sized(0.262f), f.Sized(0.25f), f.Sized(0.03f)).Turned(-10f, 0f, 0f)]);
        f.Add(Palette.Gold, 0.022f, 0.015f,
            Both(s => Ring(Bone.Head, f.On(0.11f, 0.25f, 0.235f, s), f.Sized(0.08f), f.Sized(0.08f), f.Sized(0.028f)).Turned(62f, 0f, 0f)), 0.95f);
        // A ring lies flat until turned, while this ball is thin from front to back, so their
        // angles differ by 90 degrees: 62 - 90 = -28. Keep that difference when tilting the
        // goggles, or the glass will stand askew in its frame.
        f.Add(0x5FE0F0, 0.02f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.11f, 0.25f, 0.235f, s), f.Sized(0.078f, 0.078f, 0.045f)).Turned(-28f, 0f, 0f)), 1f,
            glow: 0.25f);

        // The hammer: an anvil on a stick
        Vector3 H(float x, float y, float z) => f.Grip(Right, x, y, z);
        // The handle ends at 0.62, inside the head, which spans 0.72 ± 0.18, or 0.54 to 0.90.
        f.Add(0x8A4F2D, 0.026f, 0.015f, [Limb(Bone.LowerArm(Right), H(0f, 0f, -0.3f), H(0f, 0f, 0.62f), 0.045f, 0.05f)], 0.3f);
        f.Add(iron, 0.034f, 0.03f, [Slab(Bone.LowerArm(Right), H(0f, 0f, 0.72f), new(0.17f, 0.30f, 0.18f), 0.05f)], 0.85f);
        // The striking plates sit on the two ends of the iron block at ±0.3 and are 0.03 larger
        // than it on each side, which forms a lip.
        f.Add(0xA9B6E6, 0.03f, 0.02f,
            [Slab(Bone.LowerArm(Right), H(0f, 0.3f, 0.72f), new(0.2f, 0.055f, 0.21f), 0.035f),
            Slab(Bone.LowerArm(Right), H(0f, -0.3f, 0.72f), new(0.2f, 0.055f, 0.21f), 0.035f)], 0.95f);
        // The ring is turned 90 degrees so that it circles the handle. Both serves only to mirror
        // the studs in x here: the bone stays the right arm for both of them, since the whole
        // hammer is in that hand.
        return f.Add(0xFFB02E, 0.024f, 0.015f,
            [Ring(Bone.LowerArm(Right), H(0f, 0f, 0.54f), 0.07f, 0.07f, 0.03f).Turned(90f, 0f, 0f),
            .. Both(s => Sphere(Bone.LowerArm(Right), H(s == 0 ? 0.17f : -0.17f, 0f, 0.72f), 0.06f))], 0.9f, glow: 0.5f).Build();
    }

    /// <summary>A tinkerer behind goggles that are too large for her.</summary>
    private static Sculpture Pip()
    {
        const uint hair = 0x1FC7C0, coat = 0xFFC83A, brass = 0xE8A13A;
        var f = Begin(HeroRigs.Pip).Legs(0x6B4FC0).Boots(0xF04A8A, 0x5A1F5A, Palette.White, size: 1.12f).Torso(coat, 0.3f, 0.27f).Sleeves(coat, 0.125f, 0.125f)
            .Forearms(coat, 0.115f, 0.1f).Fists(0x5A3FA8, 1.2f, 0.3f);
        f.Add(coat, 0.034f, 0.05f, [Limb(Bone.Hips, f.Trunk(0f, 0.25f, 0f), f.Trunk(0f, 0.02f, 0f), 0.23f, 0.27f)
            .Cut(f.Trunk(0f, -0.08f, 0f), -Vector3.UnitY, 0.04f)], 0.1f);
        f.Add(Palette.White, 0.022f, 0.02f,
            [.. Both(s => Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.68f), 0.095f, 0.095f, 0.034f)),
            Ring(Bone.Chest, f.Trunk(0f, 0.98f, 0.01f), 0.14f, 0.13f, 0.06f)]);
        // The three buttons come at heights 0.8, 0.52 and 0.24. The lowest hangs on the hips like
        // the coat's skirt, so it moves with the cloth under it, and the top one is set back by
        // 0.02.
        f.Add(0x5A3FA8, 0.018f, 0.012f,
            [.. Enumerable.Range(0, 3).Select(i => Ball(i < 2 ? Bone.Chest : Bone.Hips, f.Trunk(0f, 0.8f - i * 0.28f, 0.205f - (i == 0 ? 0.02f : 0f)),
            new(0.03f, 0.03f, 0.024f)))], 0.6f);

        // Gaze and Brows are left out because the eyes are built by hand as layers inside the
        // goggles.
        f.Head(0xFFD2B0, 0.95f, 0.8f).Mouth(smile: 0.045f, wide: 0.09f).Blush();
        // A laugh with a gap in it
        f.Add(0x8C2F4A, 0.013f, 0.012f, [Ball(Bone.Head, f.On(0f, -0.175f, 0.268f), f.Sized(0.06f, 0.036f, 0.026f))]);
        // The gap lies between the inner edges of the teeth: a centre at 0.023 less a half width
        // of 0.016 leaves 0.007 on either side of the middle.
        f.Add(Palette.White, 0.01f, 0.006f, Both(s => Slab(Bone.Head, f.On(0.023f, -0.157f, 0.288f, s), f.Sized(0.016f, 0.015f, 0.011f), 0.006f)), 0.4f);
        // Goggles
        f.Add(0x5A3626, 0.022f, 0.015f, [Ring(Bone.Head, f.On(0f, 0.03f, 0f), f.Sized(0.315f), f.Sized(0.285f), f.Sized(0.036f))], 0.2f);
        // Turning by 90 degrees makes the flat rings face forward, and the 14 degrees, with
        // opposite signs, angle them away from each other to follow the curve of the face.
        f.Add(brass, 0.02f, 0.015f, [.. Both(s => Ring(Bone.Head, f.On(0.138f, 0.03f, 0.29f, s), f.Sized(0.125f), f.Sized(0.125f), f.Sized(0.032f))
            .Turned(90f, s == 0 ? 14f : -14f, 0f)), Limb(Bone.Head, f.On(-0.03f, 0.04f, 0.32f), f.On(0.03f, 0.04f, 0.32f), 0.022f, 0.022f)], 0.95f);
        // The eye is a stack of four layers, each reaching a little further forward than the last:
        // white to 0.322, iris to 0.331, pupil to 0.338 and glint to 0.356. A layer that falls
        // behind its neighbour disappears inside it.
        f.Add(Palette.White, 0.02f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.135f, 0.03f, 0.272f, s), f.Sized(0.12f, 0.12f, 0.05f))), 0.9f, glow: 0.1f);
        f.Add(0x7A4FE0, 0.016f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.12f, 0.02f, 0.303f, s), f.Sized(0.07f, 0.085f, 0.028f))), 0.9f);
        f.Add(Palette.Ink, 0.013f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.118f, 0.018f, 0.318f, s), f.Sized(0.045f, 0.058f, 0.02f))), 0.9f);
        // On mirrors the point, but the shift of -0.022 is added afterwards and is the same for
        // both eyes. The glints therefore fall on the same side of each pupil, as from a single
        // light.
        f.Add(Palette.White, 0.009f, 0.008f, Both(s => Sphere(Bone.Head, f.On(0.12f, 0.055f, 0.335f, s) + f.Sized(-0.022f, 0f, 0f), f.Sized(0.021f))), 0.2f,
            glow: 0.6f);
        // Hair like an explosion
        Vector3[] tufts = [new(0f, 0.62f, 0.02f), new(0.24f, 0.56f, 0.04f), new(-0.25f, 0.57f, 0.02f), new(0.43f, 0.36f, -0.02f), new(-0.44f, 0.37f, -0.03f),
            new(0.14f, 0.54f, -0.28f), new(-0.17f, 0.52f, -0.27f), new(0.36f, 0.24f, -0.34f), new(-0.36f, 0.25f, -0.34f), new(0f, 0.26f, -0.52f),
            new(0.45f, 0.12f, -0.16f), new(-0.45f, 0.12f, -0.16f)];
        // Each tuft runs from 52 percent of its offset to the full offset from the head's centre,
        // scaled by the head size. The top one starts at 0.32, inside the hair ball, which reaches
        // 0.41, and ends at 0.62. The offsets are not mirrored, so left and right are edited
        // separately.
        f.Add(hair, 0.032f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.07f, -0.05f), f.Sized(0.355f, 0.34f, 0.33f))
            .Cut(f.On(0f, 0.13f, 0.13f), new(0f, -1f, 0.9f), 0.04f),
            .. tufts.Select(t => Limb(Bone.Head, f.Head + t * 0.52f * f.Sized(1f), f.Head + t * f.Sized(1f), f.Sized(0.125f), f.Sized(0.022f))),
            Limb(Bone.Head, f.On(0.08f, 0.28f, 0.2f), f.On(-0.1f, 0.17f, 0.3f), f.Sized(0.09f), f.Sized(0.022f))], 0.25f);

        // A keg with three fuses on her back
        f.Add(0xB8692F, 0.034f, 0.03f,
            [Limb(Bone.Chest, f.Trunk(0f, 0.42f, -0.36f), f.Trunk(0f, 0.82f, -0.36f), 0.2f, 0.2f).Cut(f.Trunk(0f, 1.02f, -0.36f), Vector3.UnitY, 0.03f)
            .Cut(f.Trunk(0f, 0.2f, -0.36f), -Vector3.UnitY, 0.03f)], 0.25f);
        f.Add(brass, 0.024f, 0.015f, [Ring(Bone.Chest, f.Trunk(0f, 0.36f, -0.36f), 0.198f, 0.198f, 0.026f),
            Ring(Bone.Chest, f.Trunk(0f, 0.88f, -0.36f), 0.198f, 0.198f, 0.026f)], 0.95f);

        // The blunderbuss: a trumpet that spits bombs
        Vector3 G(float y, float z) => f.Grip(Right, 0f, y, z);
        f.Add(0x8A4F2D, 0.024f, 0.02f,
            [Limb(Bone.LowerArm(Right), G(-0.02f, -0.08f), G(0.04f, 0.2f), 0.055f, 0.07f),
            Limb(Bone.LowerArm(Right), G(0f, -0.06f), G(0.08f, -0.24f), 0.06f, 0.075f)], 0.4f);
        // Barrel and funnel overlap between 0.42 and 0.44. The cut at 0.585 takes off the funnel's
        // rounded end and leaves a flat muzzle.
        f.Add(brass, 0.026f, 0.025f, [Limb(Bone.LowerArm(Right), G(0.04f, 0.16f), G(0.04f, 0.44f), 0.08f, 0.09f),
            Limb(Bone.LowerArm(Right), G(0.04f, 0.42f), G(0.04f, 0.56f), 0.095f, 0.17f).Cut(G(0.04f, 0.585f), Vector3.UnitZ, 0.02f)], 0.95f);
        f.Add(0xF04A8A, 0.024f, 0.012f,
            [Ring(Bone.LowerArm(Right), G(0.04f, 0.58f), 0.165f, 0.165f, 0.03f).Turned(90f, 0f, 0f),
            Ring(Bone.LowerArm(Right), G(0.04f, 0.3f), 0.088f, 0.088f, 0.022f).Turned(90f, 0f, 0f)], 0.7f);
        // The dark disc reaches 0.575 + 0.03 = 0.605, just past the flat muzzle at 0.585, so it
        // shows as the bore. Set further back, it would vanish inside the solid brass.
        return f.Add(Palette.Ink, 0.024f, 0.01f, [Ball(Bone.LowerArm(Right), G(0.04f, 0.575f), new(0.145f, 0.145f, 0.03f))], 0.5f).Build();
    }

    /// <summary>A young tree with a deer's crown. What she touches grows.</summary>
    private static Sculpture Willow()
    {
        const uint bark = 0x9A6A4A, leaf = 0x6FD65A, dark = 0x2FA35C, skin = 0xC8EFB0, blossom = 0xFF9CC8;
        var f = Begin(HeroRigs.Willow).Legs(skin, 0.11f, 0.085f).Boots(bark, 0x6B452F, leaf, high: 0.55f, size: 0.95f, gloss: 0.1f)
            .Torso(dark, 0.27f, 0.2f, 0.18f).Sleeves(skin, 0.095f, 0.08f).Forearms(skin, 0.08f, 0.07f).Fists(skin, 0.9f);
        // A skirt of two rows of leaves, and leaves on the shoulders
        for (var row = 0; row < 2; row++)
        {
            // A for loop has one variable for all its passes, so the lambda captures this copy and
            // keeps its own row number whenever it runs.
            var r = row;
            f.Add(r == 0 ? dark : leaf, 0.024f, 0.015f, Around(9, a =>
            {
                // Nine leaves stand 40 degrees apart. The second row is shifted by 0.35 radians,
                // about 20 degrees, so its leaves cover the gaps in the first. The 20 degrees in
                // Turned are the same shift and must change with it, or the leaves no longer face
                // outwards.
                var (sin, cos) = MathF.SinCos(a + r * 0.35f);
                return Ball(Bone.Hips, f.Trunk(0f, r == 0 ? 0.0f : 0.14f, 0f) + new Vector3(sin * (r == 0 ? 0.22f : 0.19f), 0f, cos * (r == 0 ? 0.21f : 0.18f)),
                    new(0.085f, 0.16f - r * 0.02f, 0.04f)).Turned(-24f, a * Geometry.ToDegrees + r * 20f, 0f);
            }), 0.2f);
        }
        // Side mirrors the offset for each shoulder, but the roll angle has to be given its sign
        // by hand.
        f.Add(leaf, 0.022f, 0.015f, Both(s =>
            [Ball(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.03f, 0.03f, 0.04f), s), new(0.13f, 0.05f, 0.09f)).Turned(0f, 0f, s == 0 ? -38f : 38f),
            Ball(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.03f, 0.02f, -0.06f), s), new(0.12f, 0.045f, 0.085f))
            .Turned(0f, 0f, s == 0 ? -46f : 46f)]), 0.2f);

        f.Head(skin, 0.88f, 0.7f, hasEars: false).Gaze(0xE86AA8, 1.1f).Brows(dark, -0.012f, 0.8f).Mouth(0xB85A6A, 0.035f, wide: 0.062f).Blush(0xFFA8B8);
        // These long, tapering ears replace the ones that Head was told to leave out.
        f.Add(skin, 0.022f, 0.03f, Both(s => Limb(Bone.Head, f.On(0.28f, -0.02f, -0.01f, s), f.On(0.5f, 0.07f, -0.09f, s), f.Sized(0.075f), f.Sized(0.016f))),
            0.08f);
        // Leaves for hair, long at the back
        f.Add(dark, 0.032f, 0.05f, [Ball(Bone.Head, f.On(0f, 0.06f, -0.05f), f.Sized(0.36f, 0.345f, 0.335f))
            .Cut(f.On(0f, 0.12f, 0.14f), new(0f, -0.75f, 1f), 0.05f),
            .. Enumerable.Range(-2, 5).Select(i =>
                Limb(Bone.Head, f.On(i * 0.11f, -0.05f, -0.27f + MathF.Abs(i) * 0.03f),
                f.On(i * 0.17f, -0.62f + MathF.Abs(i) * 0.1f, -0.33f + MathF.Abs(i) * 0.05f), f.Sized(0.115f), f.Sized(0.03f)))], 0.2f);
        // Seven leaves form the fringe. The squared terms make an arch: the middle leaf is at
        // height 0.27 and the outer ones at 0.27 - 9 * 0.016 = 0.126, further back and rolled by
        // 45 degrees.
        f.Add(leaf, 0.024f, 0.015f, [.. Enumerable.Range(-3, 7)
            .Select(i => Ball(Bone.Head, f.On(i * 0.092f, 0.27f - i * i * 0.016f, 0.215f - i * i * 0.012f), f.Sized(0.055f, 0.115f, 0.035f))
            .Turned(-38f, 0f, -i * 15f))], 0.25f);
        // Antlers in blossom
        f.Add(bark, 0.024f, 0.02f, Both(s =>
            [.. Strand(Bone.Head, f.Sized(0.046f), f.Sized(0.022f), f.On(0.14f, 0.3f, -0.02f, s), f.On(0.25f, 0.5f, -0.05f, s), f.On(0.27f, 0.68f, 0.02f, s),
            f.On(0.38f, 0.84f, 0.03f, s)),
            .. Strand(Bone.Head, f.Sized(0.034f), f.Sized(0.018f), f.On(0.25f, 0.5f, -0.05f, s), f.On(0.42f, 0.58f, -0.03f, s), f.On(0.49f, 0.7f, -0.01f, s)),
            .. Strand(Bone.Head, f.Sized(0.028f), f.Sized(0.016f), f.On(0.27f, 0.68f, 0.02f, s), f.On(0.18f, 0.82f, 0.05f, s))]), 0.15f);
        // The mirrored blossoms sit about 0.03 above the three antler tips and must move with
        // them. The ring of five petals around (-0.25, 0.19) is a single flower on one side of the
        // hair.
        f.Add(blossom, 0.02f, 0.012f,
            [.. Both(s => [Sphere(Bone.Head, f.On(0.39f, 0.87f, 0.03f, s), f.Sized(0.055f)), Sphere(Bone.Head, f.On(0.5f, 0.73f, -0.01f, s), f.Sized(0.05f)),
            Sphere(Bone.Head, f.On(0.17f, 0.85f, 0.055f, s), f.Sized(0.045f))]),
            .. Around(5, a => Sphere(Bone.Head, f.On(-0.25f + MathF.Sin(a) * 0.055f, 0.19f + MathF.Cos(a) * 0.055f, 0.245f), f.Sized(0.036f)))], 0.2f,
            glow: 0.15f);
        // The flower's centre shares the petals' middle point but lies 0.025 further forward, so
        // it is not buried between them.
        f.Add(Palette.Gold, 0.014f, 0.01f, [Sphere(Bone.Head, f.On(-0.25f, 0.19f, 0.27f), f.Sized(0.032f))], 0.6f);

        // The staff ends in a bud that is about to open
        Vector3 S(float x, float y, float z) => f.Grip(Right, x + z * Outwards, y, z);
        // S shifts x in proportion to z, so staff, leaves and bud lean outwards together. The two
        // prongs start at 0.52, inside the shaft that ends at 0.58, then swing out to 0.13 and
        // close to 0.1 at the top, forming the cage for the bud.
        f.Add(bark, 0.022f, 0.02f, [.. Strand(Bone.LowerArm(Right), 0.036f, 0.04f, S(0.01f, 0f, -0.62f), S(-0.015f, 0.01f, -0.2f), S(0.012f, 0f, 0.2f),
            S(-0.01f, 0f, 0.58f)), .. Both(s => Strand(Bone.LowerArm(Right), 0.034f, 0.014f, S(0f, 0f, 0.52f), S(s == 0 ? 0.13f : -0.13f, 0f, 0.64f),
            S(s == 0 ? 0.1f : -0.1f, 0f, 0.84f)))], 0.15f);
        f.Add(leaf, 0.018f, 0.01f, [Ball(Bone.LowerArm(Right), S(0.07f, 0f, 0.34f), new(0.075f, 0.02f, 0.04f)).Turned(0f, -30f, 0f),
            Ball(Bone.LowerArm(Right), S(-0.07f, 0f, 0.44f), new(0.07f, 0.02f, 0.038f)).Turned(0f, 30f, 0f)], 0.2f);
        // The bud spans 0.61 to 0.85, the stretch enclosed by the prongs, and its radius of 0.085
        // keeps its middle clear of their centre lines.
        return f.Add(0xA8FF7A, 0.024f, 0.015f, [Ball(Bone.LowerArm(Right), S(0f, 0f, 0.73f), new(0.085f, 0.085f, 0.12f))], 0.3f, glow: 0.9f).Build();
    }
}
