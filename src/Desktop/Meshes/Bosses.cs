/*
 * Models six bosses, one public method each, as a Sculpture of simple rounded shapes hung on the
 * bones of a given rig. A method wraps the rig in a FigureParts, adds groups of shapes that share
 * a colour, and ends with Build. Strong, Mask, Legs and Belt add common parts to that same
 * FigureParts, so they change their argument. On places a point relative to the head and At
 * relative to the body, while Both runs its lambda per side, with s as the side index. Parts that
 * take a tint are passed as White with the tinted argument set.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>The big ones: broad chests, fists like barrels, and a headgear that fills the picture.</summary>
public static class Bosses
{
    /// <summary>A masked wrestler with bull's horns and the champion's belt.</summary>
    public static Sculpture Bull(FigureRig rig)
    {
        var f = new FigureParts(rig);
        // The four colours are plain uints in the order chest, trousers, fists, boots, so a
        // swapped pair still compiles. The first one covers the arms too, since Strong puts chest
        // and arms in one group.
        Strong(f, Palette.Skin, 0x4A2FB8, Palette.Red, Palette.Gold);
        Mask(f, Palette.White, true);
        // A horn is two limbs that meet at (0.52, 0.30) with the same radius of 0.085. Move or
        // resize that joint in both limbs together, or the horn shows a step at the bend.
        f.Add(Palette.Cream, 0.035f, 0.03f, Both(s => [
            Limb(Bone.Head, f.On(0.24f, 0.24f, 0f, s), f.On(0.52f, 0.30f, 0f, s), 0.10f, 0.085f),
            Limb(Bone.Head, f.On(0.52f, 0.30f, 0f, s), f.On(0.66f, 0.56f, 0.06f, s), 0.085f, 0.025f)]), 0.5f);
        // One ring hangs below the nose and a pair wraps the horns near their roots. A ring lies
        // flat until it is turned. The horn's first limb climbs 0.06 over 0.28, about 12 degrees,
        // so a roll of 90 - 12 = 78 sets the ring square to it, with the sign flipped between the
        // sides.
        f.Add(Palette.Gold, 0.03f, 0.02f,
            [Ring(Bone.Head, f.On(0f, -0.17f, 0.31f), f.Sized(0.055f), f.Sized(0.03f), 0.018f),
            .. Both(s => Ring(Bone.Head, f.On(0.30f, 0.245f, 0f, s), f.Sized(0.095f), f.Sized(0.095f), 0.03f).Turned(0f, 0f, s == 0 ? -78f : 78f))], 0.9f);
        // The ridge over the skull runs from brow to nape in two limbs, which share the point
        // (0.335, 0.04) and the radius 0.045 at the crown.
        f.Add(Palette.Cream, 0.035f, 0.02f,
            [Limb(Bone.Head, f.On(0f, 0.20f, 0.275f), f.On(0f, 0.335f, 0.04f), 0.05f, 0.045f),
            Limb(Bone.Head, f.On(0f, 0.335f, 0.04f), f.On(0f, 0.20f, -0.25f), 0.045f, 0.04f)], 0.3f);
        // Belt returns the FigureParts it was given, which is why Build can be chained to it.
        return Belt(f).Build();
    }

    /// <summary>A king in a fur-lined cape.</summary>
    public static Sculpture King(FigureRig rig)
    {
        var f = new FigureParts(rig);
        Strong(f, Palette.Skin, 0x352A7A, Palette.Gold, 0x7A2FD8);
        f.Face();
        // The beard is a wide ball with a limb tapering from 0.11 to 0.04 as its point. The
        // moustache halves start at x 0.03 on either side, close enough for their 0.045 radius to
        // overlap in the middle.
        f.Add(0xE8742A, 0.035f, 0.05f,
            [Ball(Bone.Head, f.On(0f, -0.24f, 0.17f), f.Sized(0.26f, 0.20f, 0.18f)),
            Limb(Bone.Head, f.On(0f, -0.34f, 0.22f), f.On(0f, -0.52f, 0.22f), 0.11f, 0.04f),
            .. Both(s => Limb(Bone.Head, f.On(0.03f, -0.115f, 0.32f, s), f.On(0.20f, -0.10f, 0.30f, s), 0.045f, 0.025f))], 0.1f);
        // Two stacked rings form the crown's band, and seven spikes rise from it. Sine and cosine
        // of the angle a place a spike on an ellipse that widens from 0.31 at the foot to 0.39 at
        // the tip, so the spikes lean outwards.
        f.Add(Palette.Gold, 0.03f, 0.02f,
            [Ring(Bone.Head, f.On(0f, 0.19f, 0f), f.Sized(0.275f), f.Sized(0.265f), 0.055f),
            Ring(Bone.Head, f.On(0f, 0.26f, 0f), f.Sized(0.275f), f.Sized(0.265f), 0.05f),
            .. Around(7, a => Limb(Bone.Head, f.On(MathF.Sin(a) * 0.31f, 0.28f, MathF.Cos(a) * 0.30f),
                f.On(MathF.Sin(a) * 0.39f, 0.52f, MathF.Cos(a) * 0.38f), 0.06f, 0.02f))], 1f);
        // The jewels repeat the 0.39 and 0.38 of the spike tips and sit 0.02 above them, at 0.54
        // instead of 0.52. Change the crown's tips and these numbers together.
        f.Add(0xFF4D5E, 0.028f, 0.01f, Around(7, a => Sphere(Bone.Head, f.On(MathF.Sin(a) * 0.39f, 0.54f, MathF.Cos(a) * 0.38f), 0.042f)), 1f, false, 0.2f);
        // The cloth cap is slightly narrower than the crown rings, 0.25 against 0.275, so it fills
        // the opening without breaking through the band.
        f.Add(0x5A1FB0, 0.04f, 0.03f, [Ball(Bone.Head, f.On(0f, 0.25f, 0f), f.Sized(0.25f, 0.17f, 0.24f))], 0.2f);
        // The cape falls in folds from the shoulders.
        f.Add(Palette.White, 0.045f, 0.10f, [.. Enumerable.Range(-3, 7).Select(i =>
            Limb(Bone.Chest, f.At(i * 0.085f, 1.14f, -0.22f + MathF.Abs(i) * 0.03f), f.At(i * 0.135f, 0.24f, -0.52f + MathF.Abs(i) * 0.05f), 0.085f, 0.125f))],
            0.2f, true);
        // The fur collar goes on the chest bone like the folds of the cape, so collar and cape
        // move as one.
        f.Add(Palette.Cream, 0.045f, 0.06f, [Ring(Bone.Chest, f.At(0f, 1.16f, -0.06f), 0.40f, 0.27f, 0.105f)], 0.05f);
        return Belt(f).Build();
    }

    /// <summary>A machine with a glowing heart.</summary>
    public static Sculpture Iron(FigureRig rig)
    {
        var f = new FigureParts(rig);
        var k = f.Joints;
        // The machine calls neither Strong nor Legs: its body is built here from slabs and thicker
        // limbs. The shoulder balls belong to the upper arms and therefore swing with them, while
        // the chest slab stays still.
        f.Add(Palette.White, 0.045f, 0.08f,
            [Slab(Bone.Chest, f.At(0f, 0.98f, 0f), new(0.50f, 0.28f, 0.32f), 0.16f),
            .. Both(s => Ball(Bone.UpperArm(s), f.At(0.37f, 1.12f, 0f, s), new(0.24f, 0.21f, 0.24f)))], 0.9f, true);
        // The limbs run between the rig's own joints, so a rig with other proportions stretches
        // them without new numbers here.
        f.Add(0x4B3F8F, 0.05f, 0.04f, [Ball(Bone.Hips, f.At(0f, 0.66f, 0f), new(0.33f, 0.17f, 0.27f)),
            .. Both(s => [Limb(Bone.UpperArm(s), Skeleton.Side(k.Shoulder, s), Skeleton.Side(k.Elbow, s), 0.12f, 0.12f),
                Limb(Bone.Thigh(s), Skeleton.Side(k.HipJoint, s), Skeleton.Side(k.Knee, s), 0.15f, 0.13f)])], 0.6f);
        f.Add(Palette.Steel, 0.05f, 0.04f,
            Both(s => [Limb(Bone.LowerArm(s), Skeleton.Side(k.Elbow, s), f.Hand(s), 0.17f, 0.21f),
            Limb(Bone.Shin(s), Skeleton.Side(k.Knee, s), Skeleton.Side(k.Ankle, s), 0.16f, 0.2f)]), 0.9f);
        // Fists and feet have no bones of their own here. They ride on the lower arm and the shin,
        // so a fist keeps its place at the end of the forearm in any pose.
        f.Add(Palette.Gold, 0.05f, 0.05f,
            Both(s => [Slab(Bone.LowerArm(s), f.Hand(s) + new Vector3(0f, -0.1f, 0.03f), new(0.21f, 0.17f, 0.21f), 0.1f),
            Slab(Bone.Shin(s), f.At(0.17f, 0.09f, 0.08f, s), new(0.19f, 0.09f, 0.28f), 0.07f)]), 0.9f);
        f.Add(Palette.Steel, 0.04f, 0.05f,
            [Slab(Bone.Head, f.On(0f, -0.02f, 0f), f.Sized(0.33f, 0.29f, 0.30f), 0.11f),
            Slab(Bone.Head, f.On(0f, -0.22f, 0.10f), f.Sized(0.24f, 0.13f, 0.25f), 0.08f)], 0.9f);
        f.Add(Palette.White, 0.04f, 0.02f,
            [Slab(Bone.Head, f.On(0f, 0.25f, -0.04f), f.Sized(0.07f, 0.15f, 0.34f), 0.06f),
            .. Both(s => Slab(Bone.Head, f.On(0.35f, 0.02f, 0f, s), f.Sized(0.06f, 0.16f, 0.16f), 0.05f))], 0.8f, true);
        f.Add(Palette.Ink, 0.035f, 0.02f, [Slab(Bone.Head, f.On(0f, 0.04f, 0.25f), f.Sized(0.29f, 0.09f, 0.09f), 0.06f)], 0.8f);
        // The eyes slant by 14 degrees in opposite directions. They lie at z 0.33, in front of the
        // dark visor's centre at 0.25, which keeps them from sinking into it.
        f.Add(0xFF5A66, 0.024f, 0.01f,
            Both(s => Slab(Bone.Head, f.On(0.13f, 0.04f, 0.33f, s), f.Sized(0.085f, 0.035f, 0.03f), 0.028f).Turned(0f, 0f, s == 0 ? 14f : -14f)), 0f, false,
            1.8f);
        // A ring lies flat by default, as the belts show, so it is turned 90 degrees about x to
        // face forwards. Its radius of 0.15 leaves room for the 0.135 heart added next at the same
        // height.
        f.Add(Palette.Gold, 0.035f, 0.02f, [Ring(Bone.Chest, f.At(0f, 1.0f, 0.40f), 0.15f, 0.15f, 0.04f).Turned(90f, 0f, 0f)], 0.9f);
        f.Add(0x6CF3FF, 0.04f, 0.02f, [Ball(Bone.Chest, f.At(0f, 1.0f, 0.37f), new(0.135f, 0.135f, 0.07f))], 0f, false, 1.6f);
        // The two pipes on the back stand almost upright, from 1.15 to 1.55, and lean slightly
        // outwards and backwards.
        return f.Add(0xFFB02E, 0.035f, 0.02f, Both(s => [Limb(Bone.Chest, f.At(0.20f, 1.15f, -0.36f, s), f.At(0.22f, 1.55f, -0.42f, s), 0.085f, 0.085f)]), 0.7f)
            .Build();
    }

    /// <summary>An ape: arms down to the ground and a mane.</summary>
    public static Sculpture Ape(FigureRig rig)
    {
        var f = new FigureParts(rig);
        var k = f.Joints;
        // Trunk, arms and legs are one group here, unlike the figures from Strong, because the fur
        // has a single colour. The forearm widens from 0.17 to 0.22 towards the hand, which makes
        // the fist end heavy.
        f.Add(Palette.White, 0.05f, 0.12f,
            [Ball(Bone.Chest, f.At(0f, 0.98f, -0.04f), new(0.58f, 0.34f, 0.38f)), Ball(Bone.Hips, f.At(0f, 0.66f, 0f), new(0.42f, 0.24f, 0.34f)),
            .. Both(s => [Limb(Bone.UpperArm(s), Skeleton.Side(k.Shoulder, s), Skeleton.Side(k.Elbow, s), 0.21f, 0.17f),
                Limb(Bone.LowerArm(s), Skeleton.Side(k.Elbow, s), f.Hand(s), 0.17f, 0.22f),
                Limb(Bone.Thigh(s), Skeleton.Side(k.HipJoint, s), Skeleton.Side(k.Knee, s), 0.17f, 0.15f),
                Limb(Bone.Shin(s), Skeleton.Side(k.Knee, s), Skeleton.Side(k.Ankle, s), 0.15f, 0.14f)])], 0.05f, true);
        f.Add(0xC9F5B0, 0.05f, 0.08f,
            [.. Both(s => [Ball(Bone.Chest, f.At(0.13f, 1.0f, 0.20f, s), new(0.24f, 0.18f, 0.18f)),
            Ball(Bone.LowerArm(s), f.Hand(s) + new Vector3(0f, -0.12f, 0.05f), new(0.22f, 0.19f, 0.22f)),
            Ball(Bone.Shin(s), f.At(0.17f, 0.08f, 0.10f, s), new(0.18f, 0.09f, 0.26f))]), Ball(Bone.Hips, f.At(0f, 0.70f, 0.14f), new(0.25f, 0.18f, 0.20f))],
            0.1f);
        f.Add(Palette.White, 0.045f, 0.06f,
            [Ball(Bone.Head, f.On(0f, 0.04f, -0.04f), f.Sized(0.40f, 0.40f, 0.36f)),
            Limb(Bone.Head, f.On(0f, 0.30f, 0.10f), f.On(0f, 0.44f, -0.14f), 0.13f, 0.12f),
            .. Both(s => Ball(Bone.Head, f.On(0.34f, -0.10f, 0.02f, s), f.Sized(0.14f, 0.18f, 0.13f)))], 0.05f, true);
        f.Add(0xC9F5B0, 0.04f, 0.05f,
            [Ball(Bone.Head, f.On(0f, 0.06f, 0.20f), f.Sized(0.27f, 0.18f, 0.17f)), Ball(Bone.Head, f.On(0f, -0.15f, 0.27f), f.Sized(0.25f, 0.16f, 0.17f))],
            0.1f);
        f.Add(Palette.Ink, 0.025f, 0.01f,
            [Limb(Bone.Head, f.On(-0.15f, -0.19f, 0.40f), f.On(0.15f, -0.19f, 0.40f), 0.028f, 0.028f),
            .. Both(s => Sphere(Bone.Head, f.On(0.05f, -0.07f, 0.43f, s), 0.022f))]);
        // The tusks start at -0.21, just below the mouth line at -0.19, and taper upwards from
        // 0.035 to 0.012. They are white but not tinted, so they don't take on the colour of the
        // fur.
        f.Add(Palette.White, 0.022f, 0.01f, Both(s => Limb(Bone.Head, f.On(0.11f, -0.21f, 0.41f, s), f.On(0.12f, -0.08f, 0.44f, s), 0.035f, 0.012f)), 0.4f);
        f.Eyes(0x1B5E3A, 0.105f);
        // Lerp puts the bracelet 45 percent of the way from elbow to hand, so it follows the rig's
        // arm length. The fur there is about 0.19 thick, and the ring, 0.18 plus 0.05, stands out
        // from it.
        f.Add(Palette.Gold, 0.04f, 0.02f, Both(s => Ring(Bone.LowerArm(s), Vector3.Lerp(Skeleton.Side(k.Elbow, s), f.Hand(s), 0.45f), 0.18f, 0.18f, 0.05f)),
            0.9f);
        return f.Add(Palette.Red, 0.04f, 0.02f, [Ring(Bone.Hips, f.At(0f, 0.60f, 0f), 0.40f, 0.33f, 0.05f)], 0.3f).Build();
    }

    /// <summary>An armoured warlord with a golden crescent on the helmet.</summary>
    public static Sculpture Warlord(FigureRig rig)
    {
        var f = new FigureParts(rig);
        Strong(f, 0x6B3FC4, 0x35266E, Palette.Gold, Palette.Ink);
        Mask(f, 0x35266E, false);
        // Cut takes away the side its vector points to. The first ball loses what lies below 0.15
        // and becomes the dome; the second loses what lies in front of 0.14 and becomes the neck
        // guard, leaving the face free.
        f.Add(Palette.White, 0.045f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.10f, -0.02f), f.Sized(0.38f, 0.34f, 0.37f)).Cut(f.On(0f, 0.15f, 0f), -Vector3.UnitY),
            Ball(Bone.Head, f.On(0f, 0.08f, -0.16f), f.Sized(0.52f, 0.17f, 0.42f)).Cut(f.On(0f, 0f, 0.14f), Vector3.UnitZ)], 0.7f, true);
        // The crescent's arms start at the brow stone and bend at (0.26, 0.40), where both limbs
        // have radius 0.06. From there they rise to 0.78 and thin out to 0.015.
        f.Add(Palette.Gold, 0.03f, 0.02f, [Sphere(Bone.Head, f.On(0f, 0.25f, 0.33f), 0.07f),
            .. Both(s => [Limb(Bone.Head, f.On(0f, 0.26f, 0.34f, s), f.On(0.26f, 0.40f, 0.32f, s), 0.055f, 0.06f),
                Limb(Bone.Head, f.On(0.26f, 0.40f, 0.32f, s), f.On(0.36f, 0.78f, 0.26f, s), 0.06f, 0.015f)])], 1f);
        // Three plates on each shoulder
        for (var i = 0; i < 3; i++)
        {
            // A for loop has one i for the whole loop, so a lambda that ran later would see its
            // final value. The copy n belongs to this round alone.
            var n = i;
            // The plates step outwards and down: x is 0.36, 0.415, 0.47 and y is 1.19, 1.09, 0.99.
            // Plates 0 and 2 are white and tinted, while plate 1 is plain gold; both choices test
            // the same i % 2 and must stay in step.
            f.Add(i % 2 == 0 ? Palette.White : Palette.Gold, 0.04f, 0.02f,
                Both(s => Ball(Bone.UpperArm(s), f.At(0.36f + n * 0.055f, 1.19f - n * 0.10f, 0f, s), new(0.25f, 0.11f, 0.28f))
                .Turned(0f, 0f, s == 0 ? -24f : 24f)), 0.7f, i % 2 == 0);
        }
        f.Add(Palette.White, 0.045f, 0.03f, [Slab(Bone.Chest, f.At(0f, 0.96f, 0.12f), new(0.36f, 0.22f, 0.26f), 0.14f)], 0.7f, true);
        // The plume rises to (0.64, -0.22) and then falls back behind the head, its two limbs
        // joined there at radius 0.10.
        f.Add(0xFF8A1F, 0.035f, 0.04f,
            [Limb(Bone.Head, f.On(0f, 0.40f, -0.06f), f.On(0f, 0.64f, -0.22f), 0.09f, 0.10f),
            Limb(Bone.Head, f.On(0f, 0.64f, -0.22f), f.On(0f, 0.50f, -0.58f), 0.10f, 0.03f)], 0.1f, false, 0.4f);
        return Belt(f).Build();
    }

    /// <summary>A fighter of the player's own kind: his arms are tubes that the game lays.</summary>
    public static Sculpture LongArm(FigureRig rig)
    {
        var f = new FigureParts(rig);
        var k = f.Joints;
        // Shoulder balls sit on the chest bone instead of the upper arm, so they stay put as round
        // sockets however the arms are laid. Strong is not used, since it would add arms and
        // fists.
        f.Add(0xC99AF0, 0.045f, 0.08f,
            [Ball(Bone.Chest, f.At(0f, 0.97f, 0f), new(0.42f, 0.27f, 0.26f)), Ball(Bone.Hips, f.At(0f, 0.72f, 0f), new(0.30f, 0.17f, 0.23f)),
            .. Both(s => Ball(Bone.Chest, f.At(0.29f, 1.06f, 0f, s), new(0.17f, 0.16f, 0.17f)))], 0.1f);
        Legs(f, 0x35266E, Palette.Gold);
        var face = new Vector3(0f, 0f, 0f);
        f.Add(0xC99AF0, 0.045f, 0.05f,
            [Ball(Bone.Head, f.Head + face, f.Sized(0.31f, 0.315f, 0.30f)), Ball(Bone.Head, f.On(0f, -0.06f, 0.31f), f.Sized(0.06f, 0.05f, 0.05f))], 0.1f);
        f.Eyes(Palette.Ink);
        f.Add(Palette.Ink, 0.028f, 0.01f, [Limb(Bone.Head, f.On(-0.08f, -0.16f, 0.265f), f.On(0.08f, -0.15f, 0.265f), 0.024f, 0.024f)]);
        // A sparring helmet with cheek pads
        f.Add(Palette.White, 0.045f, 0.04f,
            [Ball(Bone.Head, f.On(0f, 0.05f, -0.03f), f.Sized(0.37f, 0.36f, 0.35f)).Cut(f.On(0f, 0.08f, 0.17f), new(0f, -0.45f, 1f)),
            Ring(Bone.Head, f.On(0f, 0.18f, 0f), f.Sized(0.30f), f.Sized(0.29f), 0.075f),
            .. Both(s => Ball(Bone.Head, f.On(0.27f, -0.08f, 0.10f, s), f.Sized(0.10f, 0.17f, 0.13f)))], 0.6f, true);
        return Belt(f).Build();
    }

    /// <summary>Bare chest, heavy arms, trousers and boots.</summary>
    private static void Strong(FigureParts f, uint chest, uint trousers, uint fists, uint boots)
    {
        var k = f.Joints;
        // Upper arm and forearm nearly match at the elbow, 0.145 against 0.15, so the arm shows no
        // ledge there.
        f.Add(chest, 0.045f, 0.09f, [Ball(Bone.Chest, f.At(0f, 1.0f, -0.02f), new(0.52f, 0.27f, 0.30f)),
            Ball(Bone.Hips, f.At(0f, 0.74f, 0f), new(0.36f, 0.2f, 0.26f)),
            .. Both(s => [Ball(Bone.Chest, f.At(0.125f, 1.02f, 0.19f, s), new(0.21f, 0.14f, 0.13f)),
                Ball(Bone.UpperArm(s), f.At(0.32f, 1.10f, 0f, s), new(0.22f, 0.20f, 0.22f)),
                Limb(Bone.UpperArm(s), Skeleton.Side(k.Shoulder, s), Skeleton.Side(k.Elbow, s), 0.19f, 0.145f),
                Limb(Bone.LowerArm(s), Skeleton.Side(k.Elbow, s), f.Hand(s), 0.15f, 0.16f)])], 0.12f);
        // The fist's offset has no x part and suits both hands as it is. The thumb's does, so it
        // goes through Skeleton.Side, which mirrors it to keep both thumbs on the inner side.
        f.Add(fists, 0.045f, 0.05f, Both(s => [Ball(Bone.LowerArm(s), f.Hand(s) + new Vector3(0f, -0.10f, 0.04f), new(0.23f, 0.21f, 0.23f)),
            Ball(Bone.LowerArm(s), f.Hand(s) + Skeleton.Side(new(-0.13f, -0.06f, 0.17f), s), new(0.09f, 0.09f, 0.10f))]), 0.7f);
        Legs(f, trousers, boots);
    }

    /// <summary>
    /// Trousers and boots for Strong and for LongArm, which needs legs without the arms. The boots
    /// ride on the shin bone and so turn with the lower leg.
    /// </summary>
    private static void Legs(FigureParts f, uint trousers, uint boots)
    {
        var k = f.Joints;
        f.Add(trousers, 0.05f, 0.06f, [Ball(Bone.Hips, f.At(0f, 0.61f, 0f), new(0.36f, 0.15f, 0.26f)),
            .. Both(s => [Limb(Bone.Thigh(s), Skeleton.Side(k.HipJoint, s), Skeleton.Side(k.Knee, s), 0.17f, 0.15f),
                Limb(Bone.Shin(s), Skeleton.Side(k.Knee, s), Skeleton.Side(k.Ankle, s), 0.14f, 0.12f)])], 0.15f);
        f.Add(boots, 0.045f, 0.05f, Both(s =>
            [Ball(Bone.Shin(s), f.At(0.17f, 0.10f, 0.08f, s), new(0.17f, 0.11f, 0.25f)),
            Limb(Bone.Shin(s), f.At(0.165f, 0.12f, 0f, s), f.At(0.165f, 0.24f, 0.01f, s), 0.15f, 0.16f)]), 0.5f);
    }

    /// <summary>A wrestler's mask with bright borders around eyes and mouth.</summary>
    private static void Mask(FigureParts f, uint cloth, bool tinted)
    {
        f.Add(cloth, 0.045f, 0.05f, [Ball(Bone.Head, f.Head, f.Sized(0.325f, 0.33f, 0.315f)),
            Ball(Bone.Head, f.On(0f, -0.16f, 0.10f), f.Sized(0.24f, 0.17f, 0.22f)), Ball(Bone.Head, f.On(0f, -0.05f, 0.31f), f.Sized(0.06f, 0.05f, 0.05f))],
            0.5f, tinted);
        // Gold patches around the eyes and mouth are wider than the dark shapes that follow, and
        // what remains visible of them forms the border.
        f.Add(Palette.Gold, 0.035f, 0.02f,
            [.. Both(s => Ball(Bone.Head, f.On(0.125f, 0.05f, 0.25f, s), f.Sized(0.12f, 0.115f, 0.07f)).Turned(0f, 0f, s == 0 ? 18f : -18f)),
            Ball(Bone.Head, f.On(0f, -0.20f, 0.26f), f.Sized(0.14f, 0.075f, 0.075f))], 0.8f);
        // The dark mouth shares its height with the gold patch but is smaller and further forward.
        // It reaches 0.30 + 0.05 = 0.35 against 0.26 + 0.075 = 0.335, and so shows in front with
        // gold around it.
        f.Add(Palette.Ink, 0.03f, 0.01f, [Ball(Bone.Head, f.On(0f, -0.20f, 0.30f), f.Sized(0.10f, 0.04f, 0.05f))]);
        f.Eyes(Palette.Ink, 0.045f);
    }

    /// <summary>
    /// Adds a dark strap, a gold buckle and two side plates at hip height, then passes the
    /// FigureParts on for Build. The plates repeat the strap's height of 0.70, so move them
    /// together.
    /// </summary>
    private static FigureParts Belt(FigureParts f)
    {
        f.Add(Palette.Ink, 0.04f, 0.02f, [Ring(Bone.Hips, f.At(0f, 0.70f, 0f), 0.355f, 0.265f, 0.06f)], 0.3f);
        return f.Add(Palette.Gold, 0.035f, 0.03f,
            [Ball(Bone.Hips, f.At(0f, 0.70f, 0.255f), new(0.17f, 0.125f, 0.06f)),
            .. Both(s => Ball(Bone.Hips, f.At(0.15f, 0.70f, 0.20f, s), new(0.08f, 0.08f, 0.06f)))], 1f);
    }
}
