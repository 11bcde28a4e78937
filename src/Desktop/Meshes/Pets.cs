/*
 * Builds the pets as sculptures out of balls and limbs, each tied to a bone of the given rig so
 * that the pet moves with it. Fox, Dragon, Bunny and Turtle start from Animal, which returns an
 * unfinished FigureParts with body and face, and then add their own features. Owl and Frog build
 * everything themselves, because their limbs or heads differ too much. Add returns the same
 * FigureParts, so calls chain, and Build comes last to turn the parts into the Sculpture. Head
 * points go through f.On and body pairs through f.At or Skeleton.Side, where side 0 lies towards
 * +x.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>The fighter's companions: animals on two legs, mostly head.</summary>
public static class Pets
{
    public static Sculpture Fox(FigureRig rig)
    {
        var f = Animal(rig, Palette.White, 0xFFF1DC, Palette.Hair);
        // Both shapes share a colour and therefore one Add: a flat ball for the cheeks and a limb
        // that tapers from 0.075 to 0.035 for the snout.
        f.Add(0xFFF1DC, 0.035f, 0.04f,
            [Ball(Bone.Head, f.On(0f, -0.11f, 0.22f), f.Sized(0.23f, 0.13f, 0.15f)),
            Limb(Bone.Head, f.On(0f, -0.09f, 0.28f), f.On(0f, -0.08f, 0.42f), 0.075f, 0.035f)], 0.1f);
        f.Add(Palette.White, 0.035f, 0.03f, Both(s => Limb(Bone.Head, f.On(0.19f, 0.20f, -0.02f, s), f.On(0.27f, 0.56f, -0.06f, s), 0.14f, 0.02f)), 0.1f, true);
        // The nose sits at the end of the snout, and the dark ear tips wrap the white ears. At y
        // 0.50 an ear has narrowed to a radius of about 0.04, so the tip starts at 0.05 to cover
        // it.
        f.Add(Palette.Hair, 0.03f, 0.02f,
            [Sphere(Bone.Head, f.On(0f, -0.06f, 0.46f), 0.042f),
            .. Both(s => Limb(Bone.Head, f.On(0.26f, 0.50f, -0.055f, s), f.On(0.275f, 0.585f, -0.062f, s), 0.05f, 0.015f))], 0.6f);
        // The tail is a chain: the second limb starts at the point and radius (0.18) where the
        // first ends, so change both together or a step appears. The pale tip below starts
        // slightly wider, 0.135 against 0.13, to close over the end.
        f.Add(Palette.White, 0.045f, 0.05f,
            [Limb(Bone.Hips, new(0f, 0.62f, -0.2f), new(0.2f, 0.72f, -0.48f), 0.09f, 0.18f),
            Limb(Bone.Hips, new(0.2f, 0.72f, -0.48f), new(0.26f, 0.98f, -0.56f), 0.18f, 0.13f)], 0.1f, true);
        return f.Add(0xFFF1DC, 0.04f, 0.03f, [Limb(Bone.Hips, new(0.26f, 1.02f, -0.565f), new(0.25f, 1.18f, -0.54f), 0.135f, 0.03f)], 0.1f).Build();
    }

    /// <summary>
    /// Stands apart from Animal because the arms become wings and there are no legs, just feet tied
    /// to the shins.
    /// </summary>
    public static Sculpture Owl(FigureRig rig)
    {
        var f = new FigureParts(rig);
        f.Add(Palette.White, 0.05f, 0.10f,
            [Ball(Bone.Chest, new(0f, 0.78f, 0f), new(0.34f, 0.38f, 0.30f)), Ball(Bone.Hips, new(0f, 0.55f, 0f), new(0.28f, 0.24f, 0.26f))], 0.08f, true);
        f.Add(0xF2F6FF, 0.045f, 0.05f, [Ball(Bone.Chest, new(0f, 0.74f, 0.15f), new(0.23f, 0.28f, 0.18f))], 0.05f);
        // Wings are the arms.
        f.Add(0x2D7BE0, 0.04f, 0.05f,
            Both(s => [Ball(Bone.UpperArm(s), f.At(0.37f, 0.92f, -0.02f, s), new(0.09f, 0.24f, 0.18f)).Turned(0f, 0f, s == 0 ? 18f : -18f),
            Ball(Bone.LowerArm(s), f.At(0.46f, 0.68f, -0.04f, s), new(0.06f, 0.19f, 0.13f)).Turned(0f, 0f, s == 0 ? 16f : -16f)]), 0.15f);
        f.Add(Palette.White, 0.045f, 0.05f,
            [Ball(Bone.Head, f.Head, f.Sized(0.37f, 0.33f, 0.32f)),
            .. Both(s => Limb(Bone.Head, f.On(0.20f, 0.22f, 0.06f, s), f.On(0.36f, 0.46f, 0.02f, s), 0.11f, 0.02f))], 0.08f, true);
        // The eyes are three layers, each reaching further forward than the one behind: 0.22 +
        // 0.115 = 0.335 for the pale disc, 0.35 for the gold and 0.365 for the pupil. A layer
        // moved back would vanish inside its neighbour.
        f.Add(0xF2F6FF, 0.035f, 0.02f, Both(s => Ball(Bone.Head, f.On(0.14f, 0.02f, 0.22f, s), f.Sized(0.165f, 0.175f, 0.115f))), 0.1f);
        f.Add(Palette.Gold, 0.03f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.135f, 0.03f, 0.30f, s), f.Sized(0.105f, 0.11f, 0.05f))), 0.8f);
        f.Add(Palette.Ink, 0.025f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.125f, 0.03f, 0.34f, s), f.Sized(0.06f, 0.065f, 0.025f))), 0.8f);
        return f.Add(Palette.Orange, 0.03f, 0.02f, [Limb(Bone.Head, f.On(0f, -0.04f, 0.32f), f.On(0f, -0.13f, 0.40f), 0.05f, 0.02f),
            .. Both(s => Ball(Bone.Shin(s), f.At(0.15f, 0.30f, 0.08f, s), new(0.10f, 0.05f, 0.15f)))], 0.5f).Build();
    }

    /// <summary>
    /// Adds snout, nostrils, horns, wings and tail to the common animal. The wings hang on the
    /// chest and not on the arms, so a punch does not move them.
    /// </summary>
    public static Sculpture Dragon(FigureRig rig)
    {
        var f = Animal(rig, Palette.White, 0xFFE79A, Palette.Gold);
        f.Add(Palette.White, 0.04f, 0.05f, [Ball(Bone.Head, f.On(0f, -0.09f, 0.27f), f.Sized(0.20f, 0.14f, 0.17f))], 0.3f, true);
        f.Add(Palette.Ink, 0.024f, 0.01f, Both(s => Sphere(Bone.Head, f.On(0.07f, -0.03f, 0.43f, s), 0.022f)));
        // Two mirrored horns, then a row of spikes on the middle line. The last spike belongs to
        // the chest, so it stays with the back when the head turns.
        f.Add(Palette.Gold, 0.035f, 0.02f, [.. Both(s => Limb(Bone.Head, f.On(0.16f, 0.25f, -0.06f, s), f.On(0.26f, 0.50f, -0.22f, s), 0.07f, 0.02f)),
            Limb(Bone.Head, f.On(0f, 0.30f, 0.06f), f.On(0f, 0.42f, 0f), 0.06f, 0.02f),
            Limb(Bone.Head, f.On(0f, 0.26f, -0.16f), f.On(0f, 0.38f, -0.26f), 0.06f, 0.02f),
            Limb(Bone.Chest, new(0f, 1.0f, -0.2f), new(0f, 1.06f, -0.34f), 0.06f, 0.02f)], 0.6f);
        // The mirror moves the centre of a wing but not its rotation, so the angles change sign by
        // side; without that both wings would slant the same way.
        f.Add(0xFF8A5C, 0.026f, 0.03f,
            Both(s => [Ball(Bone.Chest, f.At(0.40f, 1.12f, -0.28f, s), new(0.27f, 0.19f, 0.05f)).Turned(0f, s == 0 ? 25f : -25f, s == 0 ? 28f : -28f),
            Ball(Bone.Chest, f.At(0.54f, 0.98f, -0.31f, s), new(0.14f, 0.17f, 0.045f)).Turned(0f, s == 0 ? 25f : -25f, s == 0 ? 10f : -10f)]), 0.3f);
        return f.Add(Palette.White, 0.045f, 0.05f,
            [Limb(Bone.Hips, new(0f, 0.6f, -0.18f), new(-0.1f, 0.42f, -0.46f), 0.14f, 0.09f),
            Limb(Bone.Hips, new(-0.1f, 0.42f, -0.46f), new(-0.28f, 0.50f, -0.66f), 0.09f, 0.025f)], 0.3f, true).Build();
    }

    /// <summary>
    /// Adds cheeks, tail, nose and ears to the common animal; the paws take the colour of the fur.
    /// </summary>
    public static Sculpture Bunny(FigureRig rig)
    {
        var f = Animal(rig, Palette.White, 0xFFF7EC, Palette.White);
        // Cheeks and tail share one colour and so one Add. The tail is a body part, hence its
        // plain position and radius without f.On and f.Sized.
        f.Add(0xFFF7EC, 0.035f, 0.04f,
            [.. Both(s => Sphere(Bone.Head, f.On(0.065f, -0.12f, 0.28f, s), f.Sized(0.085f))), Sphere(Bone.Hips, new(0f, 0.62f, -0.3f), 0.13f)], 0.05f);
        f.Add(0xFF7AA8, 0.025f, 0.02f, [Ball(Bone.Head, f.On(0f, -0.055f, 0.36f), f.Sized(0.045f, 0.032f, 0.03f))], 0.5f);
        // Each ear has two limbs that meet at (0.2, 0.62) with radius 0.115. The upper one goes on
        // to y 0.82 on side 1 but bends outwards to (0.36, 0.74) on side 0, which gives one folded
        // ear. The pink lining added next ends at 0.6, below the bend, so it fits both.
        f.Add(Palette.White, 0.04f, 0.05f,
            Both(s => [Limb(Bone.Head, f.On(0.13f, 0.22f, -0.03f, s), f.On(0.2f, 0.62f, -0.1f, s), 0.085f, 0.115f),
            Limb(Bone.Head, f.On(0.2f, 0.62f, -0.1f, s), f.On(s == 0 ? 0.36f : 0.2f, s == 0 ? 0.74f : 0.82f, -0.08f, s), 0.115f, 0.07f)]), 0.08f, true);
        return f.Add(0xFF9DBE, 0.03f, 0.03f, Both(s => Limb(Bone.Head, f.On(0.145f, 0.32f, 0.035f, s), f.On(0.2f, 0.6f, -0.005f, s), 0.04f, 0.06f)), 0.05f)
            .Build();
    }

    public static Sculpture Turtle(FigureRig rig)
    {
        var f = Animal(rig, Palette.White, 0xFFF0B8, 0xFFE79A);
        // The shell reaches back to z -0.43. The rim that follows is wider (0.435 against 0.40)
        // but just 0.07 deep, so it shows as a band around the edge, and the middle plate reaches
        // -0.455 to stand out from the shell.
        f.Add(0x8C5A3A, 0.045f, 0.06f, [Ball(Bone.Chest, new(0f, 0.82f, -0.16f), new(0.40f, 0.40f, 0.27f))], 0.35f);
        f.Add(0xFFE79A, 0.04f, 0.03f, [Ball(Bone.Chest, new(0f, 0.82f, -0.09f), new(0.435f, 0.435f, 0.07f))], 0.3f);
        // Plates of the shell
        f.Add(0xC98A4B, 0.035f, 0.02f, [Ball(Bone.Chest, new(0f, 0.84f, -0.37f), new(0.15f, 0.15f, 0.085f)),
            .. Both(s => [Ball(Bone.Chest, Skeleton.Side(new(0.23f, 0.98f, -0.30f), s), new(0.1f, 0.1f, 0.085f)),
                Ball(Bone.Chest, Skeleton.Side(new(0.23f, 0.68f, -0.30f), s), new(0.1f, 0.1f, 0.085f))])], 0.5f);
        // The mouth is two thin limbs that share their middle point, which lies lower than the
        // corners, so it smiles.
        return f.Add(Palette.Ink, 0.024f, 0.01f,
            [Limb(Bone.Head, f.On(-0.09f, -0.13f, 0.295f), f.On(0f, -0.155f, 0.31f), 0.016f, 0.016f),
            Limb(Bone.Head, f.On(0f, -0.155f, 0.31f), f.On(0.09f, -0.13f, 0.295f), 0.016f, 0.016f)]).Build();
    }

    /// <summary>
    /// Repeats the frame of Animal with thinner arms, wide flat feet and a low head, since the eyes
    /// of Animal would sit in the wrong place.
    /// </summary>
    public static Sculpture Frog(FigureRig rig)
    {
        var f = new FigureParts(rig);
        var k = f.Joints;
        // The factor (0.8, 0.95, 1) draws the top of the arm inwards and a little down from the
        // shoulder joint, so that it starts inside the narrow body.
        f.Add(Palette.White, 0.05f, 0.10f,
            [Ball(Bone.Chest, new(0f, 0.86f, 0f), new(0.28f, 0.22f, 0.22f)), Ball(Bone.Hips, new(0f, 0.62f, 0f), new(0.30f, 0.22f, 0.25f)),
            .. Both(s => [Limb(Bone.UpperArm(s), Skeleton.Side(k.Shoulder, s) * new Vector3(0.8f, 0.95f, 1f), Skeleton.Side(k.Elbow, s), 0.085f, 0.075f),
                Limb(Bone.Thigh(s), Skeleton.Side(k.HipJoint, s), Skeleton.Side(k.Knee, s), 0.13f, 0.09f)])], 0.35f, true);
        f.Add(0xFFF6C8, 0.045f, 0.05f, [Ball(Bone.Hips, new(0f, 0.72f, 0.13f), new(0.21f, 0.25f, 0.15f))], 0.2f);
        f.Add(Palette.White, 0.045f, 0.04f,
            Both(s => [Limb(Bone.LowerArm(s), Skeleton.Side(k.Elbow, s), f.Hand(s), 0.075f, 0.11f),
            Limb(Bone.Shin(s), Skeleton.Side(k.Knee, s), Skeleton.Side(k.Ankle, s), 0.09f, 0.08f),
            Ball(Bone.Shin(s), f.At(0.18f, 0.06f, 0.10f, s), new(0.16f, 0.06f, 0.21f))]), 0.35f, true);
        // A wide, flat head with the eyes on top
        f.Add(Palette.White, 0.045f, 0.05f,
            [Ball(Bone.Head, f.On(0f, -0.04f, 0.02f), f.Sized(0.40f, 0.25f, 0.32f)),
            .. Both(s => Sphere(Bone.Head, f.On(0.2f, 0.19f, 0.06f, s), f.Sized(0.135f)))], 0.35f, true);
        // White and pupil lie on the bumps above the head: the bump ends at z 0.195, the white at
        // 0.21 and the pupil at 0.225, so each stays visible in front of the last.
        f.Add(Palette.White, 0.032f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.2f, 0.21f, 0.125f, s), f.Sized(0.105f, 0.105f, 0.085f))), 0.4f);
        f.Add(Palette.Ink, 0.026f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.19f, 0.21f, 0.19f, s), f.Sized(0.06f, 0.07f, 0.035f))), 0.9f);
        f.Add(0xFF9DBE, 0.03f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.27f, -0.06f, 0.245f, s), f.Sized(0.05f, 0.035f, 0.03f))), 0.1f);
        return f.Add(Palette.Ink, 0.024f, 0.01f,
            [Limb(Bone.Head, f.On(-0.16f, -0.075f, 0.318f), f.On(0f, -0.115f, 0.345f), 0.022f, 0.022f),
            Limb(Bone.Head, f.On(0f, -0.115f, 0.345f), f.On(0.16f, -0.075f, 0.318f), 0.022f, 0.022f)]).Build();
    }

    /// <summary>Body, belly, limbs and a head with friendly eyes.</summary>
    private static FigureParts Animal(FigureRig rig, uint fur, uint belly, uint paws)
    {
        var f = new FigureParts(rig);
        var k = f.Joints;
        // Chest and hips overlap to form one body. Upper arms and thighs follow the joints of the
        // rig, so they fit whatever proportions it has.
        f.Add(fur, 0.05f, 0.10f, [Ball(Bone.Chest, new(0f, 0.88f, 0f), new(0.25f, 0.22f, 0.20f)), Ball(Bone.Hips, new(0f, 0.64f, 0f), new(0.27f, 0.22f, 0.23f)),
            .. Both(s => [Limb(Bone.UpperArm(s), Skeleton.Side(k.Shoulder, s) * new Vector3(0.8f, 0.95f, 1f), Skeleton.Side(k.Elbow, s), 0.10f, 0.09f),
                Limb(Bone.Thigh(s), Skeleton.Side(k.HipJoint, s), Skeleton.Side(k.Knee, s), 0.12f, 0.09f)])], 0.08f, true);
        f.Add(belly, 0.045f, 0.05f, [Ball(Bone.Hips, new(0f, 0.72f, 0.12f), new(0.18f, 0.22f, 0.15f))], 0.05f);
        // Lower arms and shins start at 0.11 where the fur ends at 0.09, so the paws close over
        // the limbs like gloves and boots at elbow and knee.
        f.Add(paws, 0.045f, 0.04f, Both(s =>
            [Limb(Bone.LowerArm(s), Skeleton.Side(k.Elbow, s), f.Hand(s), 0.11f, 0.115f),
            Limb(Bone.Shin(s), Skeleton.Side(k.Knee, s), Skeleton.Side(k.Ankle, s), 0.11f, 0.10f),
            Ball(Bone.Shin(s), f.At(0.17f, 0.08f, 0.06f, s), new(0.12f, 0.08f, 0.17f))]), 0.1f);
        f.Add(fur, 0.045f, 0.05f, [Ball(Bone.Head, f.Head, f.Sized(0.36f, 0.32f, 0.31f)),
            .. Both(s => Ball(Bone.Head, f.On(0.22f, -0.09f, 0.08f, s), f.Sized(0.17f, 0.15f, 0.17f)))], 0.08f, true);
        f.Add(Palette.White, 0.032f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.135f, 0.06f, 0.265f, s), f.Sized(0.08f, 0.095f, 0.05f))), 0.3f);
        f.Add(Palette.Ink, 0.026f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.125f, 0.055f, 0.30f, s), f.Sized(0.055f, 0.07f, 0.03f))), 0.9f);
        // The glint is shifted after f.On has mirrored the eye, so it sits towards -x in both
        // eyes, as if lit by one lamp. The result is not built yet: the caller adds its own parts
        // and calls Build.
        return f.Add(Palette.White, 0.016f, 0.01f,
            Both(s => Sphere(Bone.Head, f.On(0.125f, 0.055f, 0.30f, s) + new Vector3(-0.015f, 0.03f, 0.025f), 0.018f)), 0.5f, false, 0.3f);
    }
}
