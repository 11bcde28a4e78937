/*
 * Sculpts four heroes out of simple shapes, each shape tied to a bone of the figure. A method
 * opens a builder with Begin, adds groups of shapes that share one colour, and ends with Build.
 * The result of f.Add is mostly dropped, so the builder itself gathers the pieces, and whatever is
 * not added before Build is missing from the figure. Both makes the left and right copies:
 * positions take the side s as an argument, while turns need their sign chosen by hand, plus for s
 * == 0 and minus otherwise or the reverse. Weapons hang on the lower arm bones and are placed
 * through f.Grip, so they follow the hand.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.HeroParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

internal static partial class HeroMeshes
{
    /// <summary>The last of the dragon guard, in golden plates.</summary>
    private static Sculpture Ember()
    {
        const uint scale = 0xF0502E, belly = 0xFFD58A, dark = 0x8E1F3F, plate = 0xFFBE2E, flame = 0xFFA01E;
        // The chained calls lay down the plain body in scale colour; later pieces overlap it and
        // are placed from the same joints, so armour and claws move along when the rig changes.
        var f = Begin(HeroRigs.Ember).Torso(scale, 0.29f, 0.22f, 0.2f, 0.4f).Sleeves(scale, 0.13f, 0.105f, 0.4f).Forearms(scale, 0.1f, 0.1f, 0.4f)
            .Fists(scale, 1.15f, 0.4f).Legs(scale, 0.16f, 0.1f, 0.4f);
        // Feet with three claws
        f.Add(scale, 0.032f, 0.04f, Both(s => [Ball(Bone.Shin(s), f.Ankle(s) + new Vector3(0f, -0.02f, 0.08f), new(0.125f, 0.085f, 0.18f))]), 0.4f);
        // Range(-1, 3) yields -1, 0 and 1. The claws start 0.075 apart and end 0.085 apart, so
        // they spread a little, and they drop 0.03 towards the tip. The row is symmetric about the
        // ankle and needs no mirroring.
        f.Add(Palette.Cream, 0.018f, 0.01f,
            Both(s => [.. Enumerable.Range(-1, 3)
            .Select(i => Limb(Bone.Shin(s), f.Ankle(s) + new Vector3(i * 0.075f, -0.055f, 0.22f), f.Ankle(s) + new Vector3(i * 0.085f, -0.085f, 0.33f),
            0.038f, 0.01f))]), 0.6f);
        // Four belly plates climb in steps of 0.16, at heights 0.08, 0.24, 0.40 and 0.56. The
        // lower two follow the hips and the upper two the chest, so the belly can bend with the
        // body. The upper ones sit 0.015 further forward.
        f.Add(belly, 0.026f, 0.012f, [.. Enumerable.Range(0, 4)
            .Select(i => Ball(i < 2 ? Bone.Hips : Bone.Chest, f.Trunk(0f, 0.08f + i * 0.16f, 0.115f + (i > 1 ? 0.015f : 0f)),
            new(0.155f + i * 0.008f, 0.075f, 0.115f)))], 0.3f);
        // Breastplate, shoulders, belt and greaves
        f.Add(plate, 0.028f, 0.025f, [Ball(Bone.Chest, f.Trunk(0f, 0.76f, 0.02f), f.At(0.31f, 0.17f, 0.235f)).Cut(f.Trunk(0f, 0.93f, 0f), Vector3.UnitY, 0.03f),
            .. Both(s => Ball(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.055f, 0.055f, 0f), s), new(0.185f, 0.12f, 0.175f))
            .Turned(0f, 0f, s == 0 ? -26f : 26f)),
            .. Both(s => Limb(Bone.Shin(s), Vector3.Lerp(f.Ankle(s), f.Knee(s), 0.25f), Vector3.Lerp(f.Ankle(s), f.Knee(s), 0.9f), 0.108f, 0.125f)),
            .. Both(s => Limb(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.25f), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.62f), 0.118f, 0.118f))],
                0.95f);
        // Spikes on shoulders and knees. The shoulder offsets have an X part and must go through
        // Skeleton.Side to point outwards on both arms; the knee offsets have X = 0 and can be
        // added as they are.
        f.Add(plate, 0.02f, 0.015f, Both(s =>
            [Limb(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.12f, 0.11f, 0f), s), f.Shoulder(s) + Skeleton.Side(new(0.25f, 0.27f, -0.02f), s), 0.05f,
            0.012f), Limb(Bone.Shin(s), f.Knee(s) + new Vector3(0f, 0f, 0.1f), f.Knee(s) + new Vector3(0f, 0.1f, 0.19f), 0.05f, 0.014f)]), 0.95f);
        // The gem sits at 0.265 forward, because the breastplate, centred at 0.02 with a half
        // depth of 0.235, already reaches about 0.255. Placed any deeper, it would sink into the
        // gold.
        f.Add(0x5FE8FF, 0.018f, 0.01f, [Ball(Bone.Chest, f.Trunk(0f, 0.77f, 0.265f), new(0.055f, 0.07f, 0.03f))], 1f, glow: 0.8f);
        // The hanging plates get their place mirrored by f.Trunk through s, but Turned knows
        // nothing of sides, so the yaw of 25 degrees changes its sign here.
        f.Add(dark, 0.026f, 0.02f, [Ring(Bone.Hips, f.Trunk(0f, 0.2f, 0f), 0.255f, 0.2f, 0.042f),
            .. Both(s => Ball(Bone.Hips, f.Trunk(0.15f, 0.02f, 0.13f, s), new(0.11f, 0.18f, 0.05f)).Turned(-14f, s == 0 ? 25f : -25f, 0f))], 0.2f);

        // A long muzzle, horns that sweep back, a frill
        f.Add(scale, 0.03f, 0.05f, [Ball(Bone.Head, f.On(0f, 0.04f, -0.02f), f.Sized(0.31f, 0.29f, 0.30f)),
            Limb(Bone.Head, f.On(0f, -0.07f, 0.2f), f.On(0f, -0.1f, 0.41f), f.Sized(0.19f), f.Sized(0.125f)),
            .. Both(s => [Ball(Bone.Head, f.On(0.07f, -0.03f, 0.48f, s), f.Sized(0.06f, 0.05f, 0.06f)),
            Ball(Bone.Head, f.On(0.2f, -0.08f, 0.06f, s), f.Sized(0.14f, 0.13f, 0.16f))])], 0.45f);
        // The lower jaw runs under the muzzle and ends at 0.37, short of the muzzle's 0.41, so the
        // upper lip hangs over it.
        f.Add(belly, 0.024f, 0.03f, [Limb(Bone.Head, f.On(0f, -0.18f, 0.16f), f.On(0f, -0.185f, 0.37f), f.Sized(0.13f), f.Sized(0.085f))], 0.3f);
        // Nostrils must break through the snout balls at depth 0.48 with radius 0.06. Their front
        // lies at 0.525 + 0.016 = 0.541, a hair beyond the snout's 0.54.
        f.Add(Palette.Ink, 0.014f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.06f, -0.015f, 0.525f, s), f.Sized(0.02f, 0.014f, 0.016f))));
        // Two pairs of fangs point straight down: only Y changes noticeably between root and tip,
        // and the radius shrinks to 0.006. The roots at -0.14 lie inside the muzzle, so no gap
        // shows.
        f.Add(Palette.White, 0.012f, 0.008f,
            Both(s => [Limb(Bone.Head, f.On(0.1f, -0.14f, 0.42f, s), f.On(0.105f, -0.22f, 0.42f, s), f.Sized(0.024f), f.Sized(0.006f)),
            Limb(Bone.Head, f.On(0.14f, -0.14f, 0.31f, s), f.On(0.145f, -0.2f, 0.31f, s), f.Sized(0.02f), f.Sized(0.006f))]), 0.6f);
        f.Gaze(0xFFC21E, 0.92f, apart: 0.15f, y: 0.09f, forward: -0.005f, glow: 0.3f).Brows(dark, 0.06f, 1.6f, y: 0.215f, forward: 0f);
        // The horns are strands through four points that climb from 0.24 to 0.72 while running
        // back from 0.02 to -0.54. They bow outwards to 0.3 and come in again at the tip.
        f.Add(0x5A2050, 0.024f, 0.02f,
            Both(s => [.. Strand(Bone.Head, f.Sized(0.09f), f.Sized(0.016f), f.On(0.17f, 0.24f, 0.02f, s), f.On(0.26f, 0.44f, -0.12f, s),
            f.On(0.3f, 0.56f, -0.36f, s), f.On(0.26f, 0.72f, -0.54f, s))]), 0.7f);
        // A gold ring around each horn, halfway between its first two points: (0.17, 0.24, 0.02)
        // and (0.26, 0.44, -0.12) meet at (0.215, 0.34, -0.05). The turns lean it along that
        // stretch of horn, so a change to those points needs a new place and new angles here.
        f.Add(plate, 0.016f, 0.01f, Both(s =>
            [Ring(Bone.Head, f.On(0.222f, 0.35f, -0.05f, s), f.Sized(0.078f), f.Sized(0.078f), f.Sized(0.022f)).Turned(-32f, 0f, s == 0 ? -22f : 22f)]), 0.95f);
        // The side spikes fan out: their tips rise 0.06 above the root for i = 0, rise 0.01 for i
        // = 1 and fall 0.04 for i = 2. The four spikes along the middle step down the back of the
        // head and lean further back with each step, from 0.12 to 0.24.
        f.Add(flame, 0.022f, 0.015f, [
            .. Both(s => [.. Enumerable.Range(0, 3)
            .Select(i => Limb(Bone.Head, f.On(0.27f, 0.08f - i * 0.1f, -0.04f, s), f.On(0.47f - i * 0.03f, 0.14f - i * 0.15f, -0.19f, s),
            f.Sized(0.06f), f.Sized(0.012f)))]),
            .. Enumerable.Range(0, 4).Select(i => Limb(Bone.Head, f.On(0f, 0.3f - i * 0.1f, 0.02f - i * 0.1f), f.On(0f, 0.45f - i * 0.1f, -0.1f - i * 0.14f),
                f.Sized(0.06f), f.Sized(0.014f)))], 0.3f, glow: 0.35f);

        // Wings: fingers and the skin between them
        f.Add(dark, 0.026f, 0.02f, Both(s =>
            [.. Strand(Bone.Chest, 0.06f, 0.05f, f.Trunk(0.09f, 0.8f, -0.2f, s), f.Trunk(0.2f, 1.12f, -0.42f, s), f.Trunk(0.55f, 1.42f, -0.52f, s)),
            Limb(Bone.Chest, f.Trunk(0.55f, 1.42f, -0.52f, s), f.Trunk(0.6f, 1.58f, -0.5f, s), 0.045f, 0.01f),
            .. new (float X, float Y)[] { (1.08f, 1.02f), (0.84f, 0.6f),
                (0.5f, 0.4f) }.Select(t => Limb(Bone.Chest, f.Trunk(0.55f, 1.42f, -0.52f, s), f.Trunk(t.X, t.Y, -0.55f, s), 0.042f, 0.016f))]), 0.4f);
        // Flat discs, 0.05 in half thickness, fill the gaps between the wing fingers, which spread
        // from one joint at (0.55, 1.42, -0.52). Moving that joint or a fingertip leaves holes
        // unless the discs and their mirrored turns follow. Fingers and skin share the chest bone,
        // so a wing moves as one stiff piece.
        f.Add(flame, 0.022f, 0.04f, Both(s => [Ball(Bone.Chest, f.Trunk(0.7f, 1.03f, -0.53f, s), new(0.2f, 0.26f, 0.05f)).Turned(0f, 0f, s == 0 ? 36f : -36f),
            Ball(Bone.Chest, f.Trunk(0.52f, 0.88f, -0.53f, s), new(0.17f, 0.31f, 0.05f)).Turned(0f, 0f, s == 0 ? 10f : -10f),
            Ball(Bone.Chest, f.Trunk(0.3f, 0.88f, -0.47f, s), new(0.17f, 0.26f, 0.05f)).Turned(0f, s == 0 ? 25f : -25f, s == 0 ? -14f : 14f)]), 0.25f,
            glow: 0.15f);
        // The tail burns at its end
        f.Add(scale, 0.032f, 0.04f, [.. Strand(Bone.Hips, 0.15f, 0.05f, f.Trunk(0f, 0.06f, -0.12f), f.Trunk(0.04f, -0.28f, -0.42f),
            f.Trunk(0.2f, -0.62f, -0.66f), f.Trunk(0.42f, -0.66f, -0.86f), f.Trunk(0.52f, -0.4f, -0.96f))], 0.4f);
        // The flame ball is centred at height -0.3 with a half height of 0.13, so it reaches down
        // to -0.43 and swallows the tail's last point at -0.4. The two tongues start inside the
        // ball and rise from it.
        f.Add(flame, 0.024f, 0.02f, [Ball(Bone.Hips, f.Trunk(0.53f, -0.3f, -0.97f), new(0.1f, 0.13f, 0.1f)),
            Limb(Bone.Hips, f.Trunk(0.53f, -0.26f, -0.97f), f.Trunk(0.51f, 0.06f, -1f), 0.095f, 0.012f),
            Limb(Bone.Hips, f.Trunk(0.55f, -0.3f, -0.95f), f.Trunk(0.64f, -0.06f, -0.95f), 0.06f, 0.01f)], 0f, glow: 1f);

        // A halberd
        Vector3 H(float x, float z) => f.Grip(Right, x + z * Outwards, 0f, z);
        // H turns a place along the shaft into a point at the right hand. It adds z * Outwards to
        // x, so the shaft stays straight but leans more to the side the further it gets from the
        // fist at z = 0. Parts of the halberd go through H to share that lean.
        f.Add(0x5A2050, 0.022f, 0.015f, [Limb(Bone.LowerArm(Right), H(0f, -0.58f), H(0f, 0.86f), 0.034f, 0.034f)], 0.4f);
        // The knobs at -0.58 and 0.86 cap the two ends of the shaft and must move with its length;
        // the one at 0.5 sits just below the collar of the blade.
        f.Add(plate, 0.02f, 0.012f, [.. new[] { -0.58f, 0.5f, 0.86f }.Select(z => Sphere(Bone.LowerArm(Right), H(0f, z), 0.052f)),
            Limb(Bone.LowerArm(Right), H(0f, 0.6f), H(0f, 0.78f), 0.045f, 0.045f)], 0.95f);
        // The blade is a flat ball of which the cut takes away the side towards the shaft, for Cut
        // removes what lies on the side its vector points to. The short limb from 0.04 to 0.16
        // bridges the space left between shaft and blade. The vector is a plain axis and does not
        // pass through H.
        return f.Add(Palette.Steel, 0.02f, 0.015f,
            [Ball(Bone.LowerArm(Right), H(0.2f, 0.7f), new(0.18f, 0.045f, 0.26f)).Cut(H(0.1f, 0.7f), -Vector3.UnitX, 0.02f),
            Limb(Bone.LowerArm(Right), H(0.04f, 0.7f), H(0.16f, 0.7f), 0.04f, 0.036f),
            Limb(Bone.LowerArm(Right), H(-0.04f, 0.7f), H(-0.24f, 0.64f), 0.045f, 0.01f), Limb(Bone.LowerArm(Right), H(0f, 0.88f), H(0f, 1.14f), 0.05f, 0.01f)],
            1f, glow: 0.12f).Build();
    }

    /// <summary>She carries the night sky on her hat, and now and then some of it falls down.</summary>
    private static Sculpture Astra()
    {
        const uint night = 0x4A2FC4, deep = 0x2F1F8A, star = 0xFFD84A, hair = 0xE9DAFF, skin = 0xE8AE8A, glow = 0xA88BFF;
        // No legs are asked for, since the gown reaches the ground and hides them. The sleeves
        // come later as shapes of their own, because they widen towards the hand.
        var f = Begin(HeroRigs.Astra).Torso(night, 0.27f, 0.19f, 0.18f).Fists(skin, 0.86f);
        // A gown down to the ground, in folds
        f.Add(night, 0.036f, 0.07f, [Limb(Bone.Hips, f.Trunk(0f, 0.14f, 0f), f.Trunk(0f, -0.95f, 0f), 0.16f, 0.3f)
            .Cut(new(0f, 0.1f, 0f), -Vector3.UnitY, 0.03f),
            .. Around(9, a => Limb(Bone.Hips, f.Trunk(0f, 0f, 0f) + new Vector3(MathF.Sin(a) * 0.13f, 0f, MathF.Cos(a) * 0.12f),
            new Vector3(MathF.Sin(a) * 0.34f, 0.16f, MathF.Cos(a) * 0.32f), 0.07f, 0.105f))], 0.2f);
        // The nine stars on the hem use the same Around(9) as the folds, so each sits on a fold. A
        // fold ends at 0.34 with radius 0.105, about 0.445 from the middle, and the star at 0.44
        // is half sunk into it. Change both counts together.
        f.Add(star, 0.018f, 0.012f, [Ring(Bone.Hips, f.Trunk(0f, 0.2f, 0f), 0.178f, 0.168f, 0.026f),
            .. Around(9, a => Sphere(Bone.Hips, new Vector3(MathF.Sin(a) * 0.44f, 0.13f, MathF.Cos(a) * 0.42f), 0.032f)),
            .. Both(s => Strand(Bone.Chest, 0.022f, 0.022f, f.Trunk(0.15f, 1f, 0.06f, s), f.Trunk(0.12f, 0.82f, 0.165f, s), f.Trunk(0f, 0.62f, 0.19f, s)))],
            0.8f, glow: 0.25f);
        // Stars scattered over the gown by angle, height and size. The distance from the middle
        // shrinks with height to follow the cone of the cloth: 0.47 - 0.33 * 0.36 = 0.351 low
        // down, but 0.247 at height 0.62. If the gown changes shape, these factors must change
        // too, or stars float or vanish.
        f.Add(star, 0.014f, 0.008f, [.. new (float A, float Y, float R)[] { (0.3f, 0.62f, 0.032f), (-0.5f, 0.5f, 0.038f), (0.85f, 0.42f, 0.03f),
            (-0.1f, 0.33f, 0.034f), (1.7f, 0.55f, 0.03f), (-1.5f, 0.36f, 0.034f), (2.7f, 0.5f, 0.036f), (3.6f, 0.34f, 0.032f) }
            .Select(p => Sphere(Bone.Hips, new Vector3(MathF.Sin(p.A) * (0.47f - p.Y * 0.36f), p.Y, MathF.Cos(p.A) * (0.455f - p.Y * 0.36f)), p.R))], 0.6f,
                glow: 0.9f);
        // Sleeves like bells
        f.Add(night, 0.03f, 0.03f, Both(s =>
            [Limb(Bone.UpperArm(s), f.Shoulder(s), f.Elbow(s), 0.1f, 0.1f),
            Limb(Bone.LowerArm(s), f.Elbow(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.75f), 0.1f, 0.18f)
            .Cut(Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.8f), f.Hand(s) - f.Elbow(s), 0.02f)]), 0.2f);
        // The glowing hem sits at 0.78 of the forearm, just before the plane at 0.8 that cuts the
        // bell open. Its radius of 0.172 stays close to the sleeve's 0.18 at that end.
        f.Add(glow, 0.02f, 0.012f, Both(s => Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.78f), 0.172f, 0.172f, 0.024f)), 0.5f, glow: 0.4f);
        // The bare forearm starts at half length, hidden inside the sleeve, and is much thinner
        // than the bell around it, so skin shows only towards the hand.
        f.Add(skin, 0.026f, 0.02f, Both(s => Limb(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.5f), f.Hand(s), 0.065f, 0.062f)), 0.1f);

        // Head comes with its own size factors here, and f.On and f.Sized are used for hair and
        // hat alike, so these stay fitted to the head.
        f.Head(skin, 0.86f, 0.7f).Gaze(0x8A5CFF, 1.12f, glow: 0.35f).Brows(0xB79AE8, -0.005f, 0.75f).Mouth(0xA8405A, 0.025f, wide: 0.06f).Blush(0xF59A8E);
        // The cap of hair is cut by a slanted plane that faces forward and down, which frees the
        // face. Five thick strands, i from -2 to 2, fall down the back. The middle one ends at
        // -1.1 and the outer ones at -1.1 + 2 * 0.08 = -0.94, which rounds the lower edge.
        f.Add(hair, 0.03f, 0.045f, [Ball(Bone.Head, f.On(0f, 0.05f, -0.05f), f.Sized(0.36f, 0.34f, 0.335f))
            .Cut(f.On(0f, 0.12f, 0.14f), new(0f, -0.8f, 1f), 0.04f),
            .. Both(s => Strand(Bone.Head, f.Sized(0.085f), f.Sized(0.02f), f.On(0.27f, 0.14f, 0.13f, s), f.On(0.34f, -0.12f, 0.14f, s),
                f.On(0.3f, -0.4f, 0.17f, s), f.On(0.36f, -0.62f, 0.14f, s))),
            .. Enumerable.Range(-2, 5).SelectMany(i => Strand(Bone.Head, f.Sized(0.13f), f.Sized(0.03f), f.On(i * 0.11f, 0f, -0.25f),
                f.On(i * 0.15f, -0.45f, -0.34f), f.On(i * 0.17f + 0.03f, -0.8f, -0.36f), f.On(i * 0.2f, -1.1f + MathF.Abs(i) * 0.08f, -0.45f))),
            .. Strand(Bone.Head, f.Sized(0.07f), f.Sized(0.018f), f.On(0.08f, 0.23f, 0.24f), f.On(-0.08f, 0.17f, 0.28f), f.On(-0.21f, 0.07f, 0.235f))], 0.45f);
        // The hat
        f.Add(deep, 0.03f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.21f, -0.02f), f.Sized(0.66f, 0.05f, 0.62f)).Turned(-7f, 0f, 3f),
            .. Strand(Bone.Head, f.Sized(0.31f), f.Sized(0.16f), f.On(0f, 0.26f, -0.03f), f.On(0f, 0.52f, -0.06f)),
            .. Strand(Bone.Head, f.Sized(0.17f), f.Sized(0.035f), f.On(0f, 0.55f, -0.06f), f.On(-0.06f, 0.82f, -0.1f), f.On(-0.24f, 0.98f, -0.14f),
            f.On(-0.42f, 0.9f, -0.14f))], 0.25f);
        // The ring on the brim repeats the centre and the turn of the brim itself, with radii 0.01
        // smaller. Tilt the hat and this ring must get the same angles, or it cuts through the
        // brim.
        f.Add(glow, 0.02f, 0.012f, [Ring(Bone.Head, f.On(0f, 0.29f, -0.03f), f.Sized(0.302f), f.Sized(0.3f), f.Sized(0.032f)),
            Ring(Bone.Head, f.On(0f, 0.21f, -0.02f), f.Sized(0.65f), f.Sized(0.61f), f.Sized(0.022f)).Turned(-7f, 0f, 3f)], 0.6f, glow: 0.5f);
        // One star dangles below the bent tip of the hat, which ends at (-0.42, 0.9, -0.14), the
        // other sits on the front above the brim. Star keeps its rays in the X and Y plane, so
        // both face forward whatever their place.
        f.Add(star, 0.02f, 0.012f, [.. Star(Bone.Head, f.On(-0.45f, 0.78f, -0.13f), f.Sized(0.14f)), .. Star(Bone.Head, f.On(0f, 0.36f, 0.27f), f.Sized(0.1f))],
            0.6f, glow: 1f);
        // Dots are set by hand close to the surface of the cone, nearer to the middle the higher
        // they sit. They use f.On, so they scale with the head like the hat does.
        f.Add(Palette.White, 0.012f, 0.008f,
            [.. new Vector3[] { new(0.16f, 0.44f, 0.16f), new(-0.17f, 0.4f, 0.19f), new(0.07f, 0.62f, 0.11f), new(-0.1f, 0.7f, 0.06f),
            new(0.24f, 0.38f, -0.14f), new(-0.2f, 0.5f, -0.14f), new(0.02f, 0.5f, -0.27f) }.Select(p =>
            Sphere(Bone.Head, f.On(p.X, p.Y, p.Z), f.Sized(0.02f)))], 0.2f, glow: 1.2f);

        // A crescent that holds a star
        Vector3 S(float x, float z) => f.Grip(Right, x + z * Outwards, 0f, z);
        // S leans the staff sideways by z * Outwards, as a straight line through the fist. The
        // staff ends at 0.55, where the crescent around 0.76 with radius 0.2 has its lowest point
        // at 0.56, so the two join.
        f.Add(glow, 0.02f, 0.015f, [Limb(Bone.LowerArm(Right), S(0f, -0.62f), S(0f, 0.55f), 0.03f, 0.03f)], 0.8f);
        // Eight limbs of 0.645 radians run from 0.55 to 0.55 + 8 * 0.645 = 5.71, which leaves the
        // ring open at the top, around angle 0. The thickness follows a half sine: 0.015 at the
        // tips and 0.065 in the middle. A limb ends with the radius the next one starts with, so
        // no steps show.
        f.Add(star, 0.022f, 0.02f, [.. Enumerable.Range(0, 8).Select(i => (A: 0.55f + i * 0.645f, B: 0.55f + (i + 1) * 0.645f, I: i))
            .Select(p => Limb(Bone.LowerArm(Right), S(-MathF.Sin(p.A) * 0.2f, 0.76f + MathF.Cos(p.A) * 0.2f),
            S(-MathF.Sin(p.B) * 0.2f, 0.76f + MathF.Cos(p.B) * 0.2f), 0.015f + 0.05f * MathF.Sin(p.I / 8f * MathF.PI),
            0.015f + 0.05f * MathF.Sin((p.I + 1) / 8f * MathF.PI))), Sphere(Bone.LowerArm(Right), S(0f, -0.62f), 0.045f)], 0.95f, glow: 0.3f);
        // The rays are 0.11 long, plus 0.014 at the tip, and stay inside the crescent's inner edge
        // at 0.2 - 0.065 = 0.135. They are laid out through S rather than with Star, so the star
        // tilts with the staff.
        return f.Add(0xFFF6C0, 0.018f, 0.012f,
            [.. Enumerable.Range(0, 5).Select(i =>
            Limb(Bone.LowerArm(Right), S(0.01f, 0.76f), S(0.01f + MathF.Sin(i * MathF.Tau / 5f) * 0.11f, 0.76f + MathF.Cos(i * MathF.Tau / 5f) * 0.11f), 0.045f,
            0.014f))], 0.2f, glow: 1.3f).Build();
    }

    /// <summary>Five rays that face forward.</summary>
    private static Shape[] Star(int bone, Vector3 centre, float size) =>
        Around(5, a => Limb(bone, centre, centre + new Vector3(MathF.Sin(a), MathF.Cos(a), 0f) * size, size * 0.42f, size * 0.12f));

    /// <summary>A storm that has taken the shape of a king. Below the belt he is weather.</summary>
    private static Sculpture Voltan()
    {
        const uint skin = 0x4F86FF, cloud = 0xE9EEFF, shade = 0xA9B4F2, gold = Palette.Gold, bolt = 0xFFE63A;
        // Neither torso nor legs come from the builder's ready parts. Chest, belly and muscles are
        // shaped one by one below, and a cloud takes the place of the legs.
        var f = Begin(HeroRigs.Voltan);
        f.Add(skin, 0.036f, 0.08f, [Ball(Bone.Chest, f.Trunk(0f, 0.74f, -0.02f), f.At(0.30f, 0.24f, 0.215f)),
            Ball(Bone.Hips, f.Trunk(0f, 0.36f, 0f), f.At(0.19f, 0.24f, 0.17f)),
            Limb(Bone.Chest, f.Trunk(0f, 0.86f, 0f), f.Trunk(0f, 1.02f, 0.01f), 0.17f, 0.12f),
            .. Both(s => [Ball(Bone.Chest, f.Trunk(0.135f, 0.74f, 0.155f, s), new(0.205f, 0.145f, 0.13f)),
                Ball(Bone.Hips, f.Trunk(0.05f, 0.44f, 0.15f, s), new(0.085f, 0.065f, 0.06f)),
                Ball(Bone.Hips, f.Trunk(0.05f, 0.3f, 0.145f, s), new(0.08f, 0.06f, 0.06f))])], 0.35f);
        // The limbs overlap at the elbow with nearly equal radii, 0.135 and 0.145, and a ball
        // rounds the shoulder, so the arm reads as one mass.
        f.Add(skin, 0.034f, 0.05f, Both(s =>
            [Ball(Bone.UpperArm(s), f.Shoulder(s), new(0.215f, 0.205f, 0.21f)), Limb(Bone.UpperArm(s), f.Shoulder(s), f.Elbow(s), 0.18f, 0.135f),
            Limb(Bone.LowerArm(s), f.Elbow(s), f.Hand(s), 0.145f, 0.12f)]), 0.35f);
        f.Fists(skin, 1.45f, 0.35f);
        // A limb has round ends, so the two cuts give the bracer flat rims. Their vectors point
        // away from each other along the forearm, one towards the hand at 0.78 and one towards the
        // elbow at 0.2. Swapping them would cut away the bracer itself.
        f.Add(gold, 0.026f, 0.02f, Both(s =>
            [Limb(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.32f), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.66f), 0.165f, 0.155f)
            .Cut(Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.78f), f.Hand(s) - f.Elbow(s), 0.02f)
            .Cut(Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.2f), f.Elbow(s) - f.Hand(s), 0.02f),
            Ring(Bone.UpperArm(s), Vector3.Lerp(f.Shoulder(s), f.Elbow(s), 0.62f), 0.155f, 0.155f, 0.034f)]), 0.95f);
        // The collar crosses the middle of the chest in one strand, so its points are written out
        // for both sides instead of using Both. Keep the X values paired when changing them.
        f.Add(gold, 0.024f, 0.02f, [.. Strand(Bone.Chest, 0.05f, 0.05f, f.Trunk(-0.17f, 1f, 0.02f), f.Trunk(-0.14f, 0.93f, 0.19f), f.Trunk(0f, 0.87f, 0.27f),
            f.Trunk(0.14f, 0.93f, 0.19f), f.Trunk(0.17f, 1f, 0.02f)), Ring(Bone.Hips, f.Trunk(0f, 0.16f, 0f), 0.31f, 0.235f, 0.06f)], 0.95f);
        // The gems lie on the front of the gold: the collar's lowest point is at depth 0.27 with
        // radius 0.05, hence 0.32 for the upper gem. The belt reaches 0.235 + 0.06 = 0.295, hence
        // 0.285 for the lower one.
        f.Add(bolt, 0.018f, 0.01f, [Ball(Bone.Chest, f.Trunk(0f, 0.85f, 0.32f), new(0.06f, 0.07f, 0.035f)),
            Ball(Bone.Hips, f.Trunk(0f, 0.16f, 0.285f), new(0.1f, 0.08f, 0.045f))], 0.8f, glow: 1f);
        // The cloud: heavy above, light below, rain on its way
        Vector4[] puffs = [new(0f, 0.5f, 0f, 0.34f), new(0.34f, 0.46f, 0.1f, 0.25f), new(-0.35f, 0.47f, 0.06f, 0.26f), new(0.14f, 0.42f, 0.28f, 0.24f),
            new(-0.17f, 0.4f, 0.28f, 0.25f), new(0.2f, 0.45f, -0.28f, 0.26f), new(-0.2f, 0.44f, -0.27f, 0.25f), new(0.53f, 0.38f, -0.08f, 0.17f),
            new(-0.54f, 0.39f, -0.06f, 0.17f)];
        // X, Y and Z of a puff are its centre and W its radius. The centres are plain model
        // coordinates on the hip bone, not measured through f.Trunk, so a different trunk does not
        // move the cloud by itself.
        f.Add(cloud, 0.04f, 0.06f, [.. puffs.Select(p => Sphere(Bone.Hips, new(p.X, p.Y, p.Z), p.W))], 0.05f, glow: 0.12f);
        // The darker spheres are centred between 0.1 and 0.26, under the bright puffs at 0.38 to
        // 0.5, so they show mainly from below. The lowest reaches 0.1 - 0.13 = -0.03.
        f.Add(shade, 0.036f, 0.06f, [Sphere(Bone.Hips, new(0.03f, 0.24f, 0.02f), 0.24f), Sphere(Bone.Hips, new(0.26f, 0.26f, 0.08f), 0.16f),
            Sphere(Bone.Hips, new(-0.25f, 0.25f, 0.03f), 0.17f), Sphere(Bone.Hips, new(-0.04f, 0.1f, 0f), 0.13f)], 0.05f);
        // A nearly flat middle step, from height 0.15 to 0.13, makes the kink in each bolt. Both
        // start at 0.26 inside the cloud. The two are written out with different points, so the
        // sides do not mirror each other.
        f.Add(bolt, 0.018f, 0.012f, [.. Strand(Bone.Hips, 0.045f, 0.012f, new(0.3f, 0.26f, 0.26f), new(0.38f, 0.15f, 0.26f), new(0.3f, 0.13f, 0.27f),
            new(0.37f, 0f, 0.27f)), .. Strand(Bone.Hips, 0.045f, 0.012f, new(-0.32f, 0.26f, 0.2f), new(-0.26f, 0.15f, 0.22f), new(-0.34f, 0.13f, 0.22f),
            new(-0.28f, 0f, 0.22f))], 0f, glow: 1.3f);

        f.Head(skin, 1.05f, 1.2f).Gaze(0x9FF0FF, 0.92f, glow: 1f).Brows(Palette.White, 0.065f, 1.7f, y: 0.155f);
        // Beard, its long tip, whiskers and moustache form one piece. The beard and its tip lie on
        // the middle line, while whiskers and moustache come in mirrored pairs.
        f.Add(Palette.White, 0.026f, 0.035f,
            [Ball(Bone.Head, f.On(0f, -0.24f, 0.14f), f.Sized(0.215f, 0.14f, 0.175f)),
            Limb(Bone.Head, f.On(0f, -0.3f, 0.2f), f.On(0.02f, -0.62f, 0.29f), f.Sized(0.13f), f.Sized(0.015f)),
            .. Both(s => [Ball(Bone.Head, f.On(0.265f, -0.09f, 0.07f, s), f.Sized(0.065f, 0.16f, 0.1f)),
                .. Strand(Bone.Head, f.Sized(0.045f), f.Sized(0.012f), f.On(0.03f, -0.12f, 0.3f, s), f.On(0.18f, -0.15f, 0.27f, s),
                f.On(0.34f, -0.06f, 0.25f, s))])], 0.1f, glow: 0.1f);
        // The beard ball reaches up to -0.24 + 0.14 = -0.1, above the mouth at -0.175, so the
        // mouth is pushed forward by 0.03 to stay visible.
        f.Mouth(0x27408F, -0.01f, wide: 0.06f, y: -0.175f, forward: 0.03f);
        // A crown of lightning
        f.Add(gold, 0.022f, 0.015f, [Ring(Bone.Head, f.On(0f, 0.185f, 0f), f.Sized(0.29f), f.Sized(0.275f), f.Sized(0.045f))], 0.95f);
        f.Add(bolt, 0.022f, 0.015f, [.. Enumerable.Range(0, 7).SelectMany(i =>
        {
            // Seven strikes stand evenly around the head. Sine goes to X and cosine to Z, so i = 0
            // faces straight forward, and that one is made taller below.
            var a = i * MathF.Tau / 7f;
            // P places a point by distance, height and a small extra turn in radians. Depth is
            // scaled by 0.95 to match the oval gold band, whose radii are 0.29 and 0.275.
            Vector3 P(float r, float y, float turn) => f.On(MathF.Sin(a + turn) * r, y, MathF.Cos(a + turn) * r * 0.95f);
            // The turn swings from 0.14 to -0.06 while the height only goes from 0.37 to 0.39, and
            // that sideways jump makes the zigzag. The foot at 0.2 stands in the gold band at
            // 0.185.
            return Strand(Bone.Head, f.Sized(0.07f), f.Sized(0.024f), P(0.285f, 0.2f, 0f), P(0.33f, 0.37f, 0.14f), P(0.32f, 0.39f, -0.06f),
                P(0.42f, i == 0 ? 0.72f : 0.6f, 0.03f));
        })], 0.2f, glow: 1.1f);

        Vector3 L(float x, float z) => f.Grip(Right, x + z * Outwards, 0f, z);
        // Four strands form one bolt. Each of the upper ones starts at the point and radius where
        // the one before ended, such as (0.13, 0.52) with 0.085, so the joints close without a
        // step. The straight stretch from -0.16 to 0.28 passes through the fist at z = 0.
        f.Add(bolt, 0.024f, 0.012f, [.. Strand(Bone.LowerArm(Right), 0.06f, 0.085f, L(0f, -0.16f), L(0f, 0.28f), L(0.13f, 0.52f)),
            .. Strand(Bone.LowerArm(Right), 0.085f, 0.07f, L(0.13f, 0.52f), L(-0.13f, 0.58f), L(0.06f, 0.86f)),
            .. Strand(Bone.LowerArm(Right), 0.07f, 0.01f, L(0.06f, 0.86f), L(-0.09f, 0.9f), L(0.04f, 1.28f)),
            .. Strand(Bone.LowerArm(Right), 0.06f, 0.01f, L(0f, -0.16f), L(0.08f, -0.3f), L(-0.05f, -0.34f), L(0f, -0.62f))], 0.3f, glow: 1.2f);
        return f.Build();
    }

    /// <summary>An alchemist behind a raven's beak. His cures are worse than any illness.</summary>
    private static Sculpture Nocturne()
    {
        const uint coat = 0x3D2C7A, lining = 0x8A3DF0, bone = 0xF4E7CB, acid = 0xA4FF4A, leather = 0x7A4A52, feather = 0x2A1E5A;
        var f = Begin(HeroRigs.Nocturne).Legs(feather, 0.11f, 0.09f).Boots(leather, feather, Palette.Gold, high: 0.6f, size: 0.98f)
            .Torso(coat, 0.28f, 0.2f, 0.185f).Sleeves(coat, 0.11f, 0.1f).Forearms(coat, 0.1f, 0.115f).Fists(leather, 0.98f, 0.3f);
        // The coat hangs to the shins and shows its lining
        f.Add(coat, 0.034f, 0.05f, [.. Enumerable.Range(-4, 9).Select(i =>
        {
            // The strips are centred on the back, at angle pi, and reach 4 * 0.6 = 2.4 radians to
            // either side. That leaves 2 * pi - 4.8, about 1.48 radians, open at the front, where
            // lining and legs show.
            var (sin, cos) = MathF.SinCos(MathF.PI + i * 0.6f);
            // The upper end hangs on the trunk, but the hem is given in plain model coordinates at
            // height 0.36. A taller trunk would stretch the coat and leave the hem where it is.
            return Limb(Bone.Hips, f.Trunk(0f, 0.2f, 0f) + new Vector3(sin * 0.13f, 0f, cos * 0.115f),
                new Vector3(sin * 0.33f, 0.36f, cos * 0.32f), 0.08f, 0.085f);
        })], 0.12f);
        // The strips follow the front edges of the coat, whose last fold ends near X 0.22 and Z
        // 0.24. Their lowest point does not come from f.Trunk and so picks its X sign by hand,
        // positive for s == 0.
        f.Add(lining, 0.02f, 0.015f, [
            .. Both(s => Strand(Bone.Hips, 0.028f, 0.036f, f.Trunk(0.07f, 0.2f, 0.185f, s), f.Trunk(0.13f, -0.2f, 0.24f, s),
            new(s == 0 ? 0.24f : -0.24f, 0.31f, 0.29f))),
            .. Both(s => Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.75f), 0.112f, 0.112f, 0.032f)),
            .. Both(s => Strand(Bone.Chest, 0.03f, 0.024f, f.Trunk(0.12f, 1f, 0.1f, s), f.Trunk(0.1f, 0.8f, 0.18f, s), f.Trunk(0.04f, 0.45f, 0.19f, s)))],
            0.3f);
        // Raven's feathers around the neck
        for (var row = 0; row < 2; row++)
        {
            // The lambda below uses this copy, since a for loop has one row variable shared by its
            // passes, and a lambda that ran later would see the final value 2.
            var r = row;
            f.Add(r == 0 ? feather : 0x5A44B0, 0.024f, 0.012f, Around(11, a =>
            {
                // Feathers stand 2 * pi / 11 = 0.571 radians apart. The second row is turned by
                // 0.28, about half of that, so its feathers fall into the gaps of the first.
                var angle = a + r * 0.28f;
                // The second row sits 0.09 higher and closer to the neck, 0.23 instead of 0.3 to
                // the sides. Turned works in degrees, so the angle is converted before it turns a
                // feather to face outwards.
                return Ball(Bone.Chest, f.Trunk(0f, 0.87f + r * 0.09f, 0f) + new Vector3(MathF.Sin(angle) * (0.3f - r * 0.07f), 0f,
                    MathF.Cos(angle) * (0.22f - r * 0.04f)), new(0.068f, 0.15f - r * 0.02f, 0.035f)).Turned(-42f, angle * Geometry.ToDegrees, 0f);
            }), 0.5f);
        }
        // Flasks on a strap
        f.Add(leather, 0.02f, 0.015f,
            [Ring(Bone.Hips, f.Trunk(0f, 0.24f, 0f), 0.208f, 0.19f, 0.034f),
            .. Strand(Bone.Chest, 0.026f, 0.026f, f.Trunk(0.24f, 0.75f, 0.13f), f.Trunk(0.08f, 0.58f, 0.2f), f.Trunk(-0.17f, 0.3f, 0.16f))], 0.3f);
        f.Add(acid, 0.018f, 0.012f, [Ball(Bone.Chest, f.Trunk(0.13f, 0.56f, 0.225f), new(0.05f, 0.06f, 0.05f)),
            Ball(Bone.Hips, f.Trunk(0.19f, 0.13f, 0.2f), new(0.058f, 0.068f, 0.055f))], 1f, glow: 0.9f);
        f.Add(0xFF5FB0, 0.018f, 0.012f,
            [Ball(Bone.Chest, f.Trunk(0f, 0.43f, 0.235f), new(0.048f, 0.058f, 0.048f)),
            Ball(Bone.Hips, f.Trunk(-0.2f, 0.13f, 0.19f), new(0.055f, 0.065f, 0.055f))], 1f, glow: 0.7f);
        // The corks sit just above the flasks: the one at height 0.56 with half height 0.06 ends
        // at 0.62, and its cork starts at 0.65 with a round end of 0.022. The hip corks are one
        // mirrored pair at 0.195, between the slightly uneven flasks at 0.19 and -0.2.
        f.Add(0xC98A4B, 0.014f, 0.01f,
            [Limb(Bone.Chest, f.Trunk(0.13f, 0.65f, 0.225f), f.Trunk(0.13f, 0.69f, 0.225f), 0.022f, 0.024f),
            Limb(Bone.Chest, f.Trunk(0f, 0.515f, 0.235f), f.Trunk(0f, 0.555f, 0.235f), 0.022f, 0.024f),
            .. Both(s => Limb(Bone.Hips, f.Trunk(0.195f, 0.23f, 0.195f, s), f.Trunk(0.195f, 0.27f, 0.195f, s), 0.024f, 0.026f))], 0.2f);

        // The beak
        f.Add(bone, 0.028f, 0.045f, [Ball(Bone.Head, f.On(0f, 0f, 0.01f), f.Sized(0.315f, 0.32f, 0.30f)),
            .. Strand(Bone.Head, f.Sized(0.16f), f.Sized(0.02f), f.On(0f, -0.06f, 0.24f), f.On(0f, -0.07f, 0.46f), f.On(0f, -0.16f, 0.66f),
            f.On(0f, -0.29f, 0.78f))], 0.35f);
        // A ring lies flat unless turned, so 90 degrees wraps it around the beak. The stitches
        // close in from 0.115 to 0.049 as the beak narrows, and sink by i * i * 0.008 (0, 0.008,
        // 0.032, 0.072) to follow its downward curve. Left and right rows differ only in the sign
        // of X.
        f.Add(leather, 0.016f, 0.01f,
            [Ring(Bone.Head, f.On(0f, -0.065f, 0.33f), f.Sized(0.14f), f.Sized(0.14f), f.Sized(0.02f)).Turned(90f, 0f, 0f),
            .. Enumerable.Range(0, 4).Select(i => Sphere(Bone.Head, f.On(0.115f - i * 0.022f, -0.07f - i * i * 0.008f, 0.42f + i * 0.07f), f.Sized(0.014f))),
            .. Enumerable.Range(0, 4).Select(i => Sphere(Bone.Head, f.On(-0.115f + i * 0.022f, -0.07f - i * i * 0.008f, 0.42f + i * 0.07f), f.Sized(0.014f)))],
            0.3f);
        f.Add(Palette.Gold, 0.018f, 0.012f,
            Both(s => Ring(Bone.Head, f.On(0.155f, 0.07f, 0.255f, s), f.Sized(0.092f), f.Sized(0.092f), f.Sized(0.028f)).Turned(90f, s == 0 ? 24f : -24f, 0f)),
            0.95f);
        // The lenses take the same yaw of 24 degrees as their gold rims and stay inside them,
        // 0.088 against 0.092. Change the angle in both places.
        f.Add(acid, 0.016f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.152f, 0.07f, 0.25f, s), f.Sized(0.088f, 0.088f, 0.04f))
            .Turned(0f, s == 0 ? 24f : -24f, 0f)), 0.9f, glow: 1.1f);
        // The shift of -0.02 is added after mirroring, so both glints move to the same side, as
        // from a single lamp: X becomes 0.13 on one eye and -0.17 on the other.
        f.Add(Palette.White, 0.009f, 0.008f, Both(s => Sphere(Bone.Head, f.On(0.15f, 0.1f, 0.292f, s) + f.Sized(-0.02f, 0f, 0f), f.Sized(0.016f))), glow: 1f);
        // The hood is cut at depth 0.02 to leave the mask free. The crown of the hat would end in
        // a round dome, so a slightly tilted plane at 0.66 flattens it.
        f.Add(coat, 0.03f, 0.03f, [Ball(Bone.Head, f.On(0f, 0.0f, -0.07f), f.Sized(0.35f, 0.37f, 0.31f)).Cut(f.On(0f, 0f, 0.02f), Vector3.UnitZ, 0.04f),
            Ball(Bone.Head, f.On(0f, 0.23f, -0.01f), f.Sized(0.56f, 0.045f, 0.54f)).Turned(-6f, 0f, -5f),
            Limb(Bone.Head, f.On(0f, 0.25f, -0.02f), f.On(0.02f, 0.62f, -0.06f), f.Sized(0.29f), f.Sized(0.25f))
                .Cut(f.On(0.02f, 0.66f, 0f), new(0.05f, 1f, -0.15f), 0.05f)], 0.2f);
        f.Add(lining, 0.022f, 0.015f, [Ring(Bone.Head, f.On(0.003f, 0.3f, -0.025f), f.Sized(0.285f), f.Sized(0.285f), f.Sized(0.04f))], 0.4f);
        f.Add(Palette.Gold, 0.016f, 0.01f, [Ring(Bone.Head, f.On(0f, 0.31f, 0.275f), f.Sized(0.055f), f.Sized(0.05f), f.Sized(0.018f)).Turned(90f, 0f, 0f)],
            0.95f);
        f.Add(acid, 0.018f, 0.012f, [.. Strand(Bone.Head, f.Sized(0.045f), f.Sized(0.012f), f.On(0.27f, 0.34f, 0.02f), f.On(0.42f, 0.55f, -0.04f),
            f.On(0.46f, 0.78f, -0.16f))], 0.3f, glow: 0.25f);

        // A staff with a caged vapour, and a flask that is about to leave
        Vector3 S(float x, float y, float z) => f.Grip(Right, x, y, z);
        // Here S passes its values on without the sideways lean, so the shaft runs straight along
        // the grip up to 0.62. Then it hooks over to x = 0.3, and the cage hangs from that end.
        f.Add(leather, 0.02f, 0.015f,
            [.. Strand(Bone.LowerArm(Right), 0.034f, 0.034f, S(0f, 0f, -0.7f), S(0f, 0f, 0.62f), S(0.05f, 0f, 0.82f), S(0.2f, 0f, 0.9f), S(0.3f, 0f, 0.8f))],
            0.4f);
        // The bars run from the small ring at 0.72 to the wide one at 0.44. Their distances, 0.065
        // and 0.105, are a little larger than the rings' 0.06 and 0.085, so they lie on the
        // outside.
        f.Add(Palette.Gold, 0.018f, 0.012f,
            [Ring(Bone.LowerArm(Right), S(0.3f, 0f, 0.72f), 0.06f, 0.06f, 0.02f).Turned(90f, 0f, 0f),
            Ring(Bone.LowerArm(Right), S(0.3f, 0f, 0.44f), 0.085f, 0.085f, 0.022f).Turned(90f, 0f, 0f),
            .. Around(4, a => Limb(Bone.LowerArm(Right), S(0.3f + MathF.Sin(a) * 0.065f, MathF.Cos(a) * 0.065f, 0.72f),
            S(0.3f + MathF.Sin(a) * 0.105f, MathF.Cos(a) * 0.105f, 0.45f), 0.015f, 0.018f))], 0.95f);
        // The vapour floats at 0.57, between the two rings, and touches neither, so the cage must
        // be moved together with it.
        f.Add(acid, 0.02f, 0.015f, [Ball(Bone.LowerArm(Right), S(0.3f, 0f, 0.57f), new(0.07f, 0.07f, 0.1f))], 0.3f, glow: 1.4f);
        f.Add(0xC8FFE0, 0.02f, 0.015f,
            [Ball(Bone.LowerArm(Left), f.Grip(Left, 0f, 0f, 0.2f), new(0.1f, 0.1f, 0.1f)),
            Limb(Bone.LowerArm(Left), f.Grip(Left, 0f, 0f, 0.04f), f.Grip(Left, 0f, 0f, 0.16f), 0.036f, 0.036f)], 1f);
        // The liquid is slightly larger than the glass ball, 0.106 against 0.1, so it covers it
        // instead of hiding inside. The cut ends it at 0.21, and the pale glass shows beyond that
        // level.
        return f.Add(acid, 0.02f, 0.012f,
            [Ball(Bone.LowerArm(Left), f.Grip(Left, 0f, 0f, 0.19f), new(0.106f, 0.106f, 0.106f)).Cut(f.Grip(Left, 0f, 0f, 0.21f), Vector3.UnitZ, 0.01f)], 1f,
            glow: 1f).Build();
    }
}
