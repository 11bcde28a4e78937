/*
 * Models five figures in code, one method for each, with no state passed between the methods. A
 * method opens with Begin on its own rig, which gives the builder f, then stacks up parts through
 * Add and the ready-made helpers such as Boots or Gaze, and ends with Build, which yields the
 * Sculpture. Positions are asked of f (joints, Trunk for the body, On for the head, Grip for held
 * things), so they follow the rig, and a shape names the bone it belongs to. Both calls its lambda
 * for sides 0 and 1, and passing s on mirrors the point. Y points up and positive Z is the front.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.HeroParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

internal static partial class HeroMeshes
{
    /// <summary>A wandering swordswoman under a wide straw hat.</summary>
    private static Sculpture Kaida()
    {
        // Colours are packed as red, green, blue. Several do double duty: hair also paints the
        // brows and the sword's handle, and scarf also paints the sash and the hair tie, so a
        // change here shows in more than one place.
        const uint navy = 0x3B55C4, scarf = 0xF0304F, straw = 0xF2C66A, linen = 0xEEF0FF, hair = 0x35266E;
        // There is no Legs call, because the linen limbs added next are the legs themselves, from
        // hip to just above the ankle.
        var f = Begin(HeroRigs.Kaida).Boots(Palette.White, 0x8A4F2D, Palette.White, high: 0.02f, size: 0.95f, gloss: 0.05f).Torso(navy, 0.28f, 0.21f, 0.185f)
            .Forearms(Palette.Skin, 0.075f, 0.07f).Fists(Palette.Skin, 0.92f);
        // Wide trousers and wide sleeves
        f.Add(linen, 0.036f, 0.05f, [Ball(Bone.Hips, f.Trunk(0f, 0.06f, 0f), f.At(0.25f, 0.13f, 0.2f)),
            .. Both(s => [Limb(Bone.Thigh(s), Skeleton.Side(f.Joints.HipJoint, s), f.Knee(s), 0.14f, 0.155f),
            Limb(Bone.Shin(s), f.Knee(s), f.Ankle(s) + new Vector3(0f, 0.12f, 0f), 0.155f, 0.175f)
                .Cut(f.Ankle(s) + new Vector3(0f, 0.08f, 0f), -Vector3.UnitY, 0.03f)])], 0.05f);
        // The forearm part stops 55% of the way to the hand but has a round end of radius 0.15, so
        // the cut at 72%, facing along the forearm, trims it into an open, flat sleeve mouth. Cut
        // takes away the side its normal points to.
        f.Add(navy, 0.032f, 0.03f, Both(s =>
            [Limb(Bone.UpperArm(s), f.Shoulder(s), f.Elbow(s), 0.115f, 0.125f),
            Limb(Bone.LowerArm(s), f.Elbow(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.55f), 0.125f, 0.15f)
            .Cut(Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.72f), f.Hand(s) - f.Elbow(s), 0.02f)]), 0.08f);
        // The strands start apart at the shoulders and both end at x = 0, so the mirrored pair
        // meets in a V at trunk height 0.6.
        f.Add(linen, 0.02f, 0.015f, [.. Both(s => Strand(Bone.Chest, 0.036f, 0.032f, f.Trunk(0.12f, 1f, 0.03f, s), f.Trunk(0.1f, 0.86f, 0.15f, s),
            f.Trunk(0f, 0.6f, 0.2f, s)))], 0.05f);
        // This limb is far thicker than it is long, and its round ends would swell up and down the
        // body. The two cuts leave a flat-edged band between trunk heights 0.18 and 0.42.
        f.Add(0xFFB324, 0.024f, 0.02f,
            [Limb(Bone.Hips, f.Trunk(0f, 0.25f, 0f), f.Trunk(0f, 0.36f, 0f), 0.205f, 0.205f).Cut(f.Trunk(0f, 0.42f, 0f), Vector3.UnitY, 0.02f)
            .Cut(f.Trunk(0f, 0.18f, 0f), -Vector3.UnitY, 0.02f)], 0.2f);
        // The knot sits at z 0.215, just beyond the ring's front radius of 0.2, so it stands out
        // from the sash instead of sinking into it.
        f.Add(scarf, 0.02f, 0.015f, [Ring(Bone.Hips, f.Trunk(0f, 0.3f, 0f), 0.205f, 0.2f, 0.022f), Sphere(Bone.Hips, f.Trunk(0f, 0.3f, 0.215f), 0.036f)], 0.2f);

        f.Head(Palette.Skin, 0.86f, 0.75f).Gaze(0xD9324F, 1f).Brows(hair, 0.05f, 0.9f).Mouth(smile: 0.005f, skew: 0.012f, wide: 0.055f);
        // The cut plane faces forward and down, which opens the hair ball over the face and keeps
        // the crown and back. The side locks are mirrored, the two fringe locks differ on purpose
        // of shape and so are written out, and the strand is the tail hanging behind.
        f.Add(hair, 0.03f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.05f, -0.045f), f.Sized(0.345f, 0.335f, 0.325f))
            .Cut(f.On(0f, 0.12f, 0.13f), new(0f, -0.9f, 1f), 0.04f),
            .. Both(s => Limb(Bone.Head, f.On(0.265f, 0.12f, 0.13f, s), f.On(0.31f, -0.26f, 0.13f, s), f.Sized(0.06f), f.Sized(0.018f))),
            Limb(Bone.Head, f.On(0.03f, 0.22f, 0.24f), f.On(-0.08f, 0.1f, 0.295f), f.Sized(0.05f), f.Sized(0.014f)),
            Limb(Bone.Head, f.On(0.04f, 0.22f, 0.24f), f.On(0.1f, 0.12f, 0.285f), f.Sized(0.045f), f.Sized(0.014f)),
            .. Strand(Bone.Head, f.Sized(0.08f), f.Sized(0.025f), f.On(0f, 0f, -0.34f), f.On(0.05f, -0.2f, -0.48f), f.On(0.1f, -0.55f, -0.5f),
                f.On(0.05f, -0.85f, -0.42f))], 0.5f);
        // A ring lies flat until turned. Tipping it by 50 degrees lines its hole up with the first
        // stretch of the tail, which runs down and back.
        f.Add(scarf, 0.018f, 0.012f, [Ring(Bone.Head, f.On(0.01f, -0.04f, -0.37f), f.Sized(0.06f), f.Sized(0.06f), f.Sized(0.026f)).Turned(50f, 0f, 0f)], 0.2f);
        // The cone narrows from 0.62 to 0.045, and its wide round bottom would swallow the head.
        // The cut at 0.21 gives it a flat underside, and the flattened ball at almost the same
        // height, 0.215, covers that edge as the brim.
        f.Add(straw, 0.028f, 0.06f, [Limb(Bone.Head, f.On(0f, 0.17f, -0.015f), f.On(0f, 0.47f, -0.015f), f.Sized(0.62f), f.Sized(0.045f))
            .Cut(f.On(0f, 0.21f, 0f), -Vector3.UnitY, 0.03f), Ball(Bone.Head, f.On(0f, 0.215f, -0.015f), f.Sized(0.68f, 0.05f, 0.68f))], 0.1f);
        // The weave
        f.Add(0xD99A3A, 0.018f, 0.01f,
            [.. new (float Y, float R)[] { (0.215f, 0.665f), (0.27f, 0.455f), (0.335f, 0.315f),
            (0.41f, 0.17f) }.Select(r => Ring(Bone.Head, f.On(0f, r.Y, -0.015f), f.Sized(r.R), f.Sized(r.R), f.Sized(r.R > 0.6f ? 0.036f : 0.022f)))], 0.15f);

        // A scarf that always finds wind
        f.Add(scarf, 0.026f, 0.03f, [Ring(Bone.Chest, f.Trunk(0f, 0.99f, 0.015f), 0.135f, 0.125f, 0.062f),
            Ring(Bone.Chest, f.Trunk(0f, 0.92f, 0.02f), 0.15f, 0.135f, 0.05f),
            .. Strand(Bone.Chest, 0.045f, 0.065f, f.Trunk(-0.08f, 0.97f, -0.14f), f.Trunk(-0.3f, 1.02f, -0.3f), f.Trunk(-0.55f, 0.92f, -0.36f),
                f.Trunk(-0.78f, 1.04f, -0.42f), f.Trunk(-0.98f, 1f, -0.5f)),
            .. Strand(Bone.Chest, 0.04f, 0.06f, f.Trunk(-0.04f, 0.95f, -0.14f), f.Trunk(-0.24f, 0.82f, -0.34f), f.Trunk(-0.46f, 0.68f, -0.42f),
                f.Trunk(-0.66f, 0.76f, -0.5f))], 0.15f);

        // The long blade curves a little
        Vector3 B(float z) => f.Grip(Right, 0f, 0.02f - 0.1f * MathF.Max(0f, z) * MathF.Max(0f, z), z);
        // B bends the blade by the square of z: the offset is 0.02 at the hand, about -0.076 at z
        // 0.98 and about -0.115 at the tip, 1.16. The tapered tip starts at B(0.98), exactly where
        // the strand ends, so move those two together.
        f.Add(Palette.Steel, 0.018f, 0.012f,
            [.. Strand(Bone.LowerArm(Right), 0.034f, 0.03f, B(0.12f), B(0.35f), B(0.58f), B(0.8f), B(0.98f)),
            Limb(Bone.LowerArm(Right), B(0.98f), B(1.16f), 0.03f, 0.006f)], 1f, glow: 0.15f);
        // The guard is a ball squashed along z into a plate at the root of the blade. The pommel
        // uses a plain 0.02 because B does not bend for z below zero.
        f.Add(Palette.Gold, 0.016f, 0.01f,
            [Ball(Bone.LowerArm(Right), B(0.125f), new(0.075f, 0.085f, 0.02f)), Sphere(Bone.LowerArm(Right), f.Grip(Right, 0f, 0.02f, -0.24f), 0.036f)], 0.95f);
        // The handle runs from the pommel at -0.24 to the guard at 0.125, reaching almost to the
        // centre of both so that no gap shows.
        f.Add(hair, 0.018f, 0.01f, [Limb(Bone.LowerArm(Right), f.Grip(Right, 0f, 0.02f, -0.22f), f.Grip(Right, 0f, 0.02f, 0.12f), 0.034f, 0.034f)], 0.3f);
        // This rod hangs from the hips, unlike the sword on the right forearm, so it stays at her
        // side when the arm swings. Add hands back the builder, which lets Build close the chain.
        return f.Add(0x7A2038, 0.02f, 0.012f, [Limb(Bone.Hips, f.Trunk(0.24f, 0.3f, 0.16f), f.Trunk(0.36f, 0.05f, -0.62f), 0.036f, 0.034f)], 0.7f).Build();
    }

    /// <summary>A huntress whose boomerang is longer than her legs.</summary>
    private static Sculpture Zuri()
    {
        const uint skin = 0xA5613F, hair = 0x4A2440, sun = 0xFFC21E, sea = 0x17B7C9, paint = 0xFFF4E6;
        // The sleeves end at radius 0.082 and the forearms begin with it, so the bare arm has no
        // step at the elbow. Keep the two numbers equal.
        var f = Begin(HeroRigs.Zuri).Legs(skin, 0.12f, 0.09f).Boots(0xC9814A, 0x5A2E3A, sea, high: 0.3f, size: 0.92f, gloss: 0.1f)
            .Torso(sea, 0.265f, 0.195f, 0.18f).Sleeves(skin, 0.1f, 0.082f).Forearms(skin, 0.082f, 0.07f).Fists(skin, 0.92f);
        // A low, wide ball in the skin colour makes the bare waist between the top and the skirt.
        f.Add(skin, 0.03f, 0.03f, [Ball(Bone.Hips, f.Trunk(0f, 0.38f, 0f), new(0.187f, 0.09f, 0.172f))], 0.1f);
        // A skirt of cloth strips in two colours
        for (var paintOf = 0; paintOf < 2; paintOf++)
        {
            // A for loop has one variable shared by every lambda made in it. The copy gives the
            // lambda below a value of its own for this pass.
            var odd = paintOf;
            // Add takes a single colour, hence two passes of six strips, one for each colour.
            f.Add(odd == 0 ? sun : 0xF0563A, 0.024f, 0.012f, [.. Enumerable.Range(0, 6).Select(i =>
            {
                // The passes interleave at steps of 30 degrees: pass 0 gives 0, 60, 120 and so on,
                // pass 1 gives 30, 90, 150. For i = 1 and odd = 1 the angle is 3/12 of a turn, or
                // 90 degrees.
                var angle = (i * 2 + odd) * MathF.Tau / 12f;
                // Strips stand on an ellipse around the hips. Turned wants degrees while the sine
                // and cosine want radians, hence the conversion; the yaw makes the thin side of a
                // strip face outward, and the tilt of -12 flares the hem.
                return Slab(Bone.Hips, f.Trunk(0f, 0.01f, 0f) + new Vector3(MathF.Sin(angle) * 0.22f, 0f, MathF.Cos(angle) * 0.205f),
                    new(0.066f, 0.16f, 0.026f), 0.025f).Turned(-12f, angle * Geometry.ToDegrees, 0f);
            })], 0.1f);
        }
        // The bands are a little wider than the arm beneath them, or they would vanish into it. At
        // 55% of the forearm the arm's radius is about 0.075 and the ring's is 0.084.
        f.Add(Palette.Gold, 0.018f, 0.012f,
            [Ring(Bone.Hips, f.Trunk(0f, 0.2f, 0f), 0.2f, 0.185f, 0.034f),
            .. Both(s => [Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.55f), 0.084f, 0.084f, 0.02f),
            Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.72f), 0.082f, 0.082f, 0.02f),
            Ring(Bone.UpperArm(s), Vector3.Lerp(f.Shoulder(s), f.Elbow(s), 0.5f), 0.1f, 0.1f, 0.022f)])], 0.95f);
        // Seven beads, i from -3 to 3, hang in a parabola. The middle one is lowest at 0.91 - 9 *
        // 0.012 = 0.802 and is also the largest; the ends rise to 0.91 and fall back from z 0.175
        // to 0.094 to follow the chest.
        f.Add(0xF0563A, 0.02f, 0.01f,
            [.. Enumerable.Range(-3, 7).Select(i => Sphere(Bone.Chest, f.Trunk(i * 0.052f, 0.91f - (9 - i * i) * 0.012f, 0.175f - i * i * 0.009f),
            i == 0 ? 0.05f : 0.036f))], 0.6f);

        f.Head(skin, 0.9f, 0.95f).Gaze(0xE8A02A, 1.05f).Brows(hair, 0.02f, 0.95f).Mouth(0x7A2F2F, 0.045f, skew: 0.02f, wide: 0.08f);
        // The cheek stripes lose depth as they run outward, from z 0.257 to 0.2, to stay on the
        // curve of the face. The forehead mark lies at x = 0, so it is added once, outside Both.
        f.Add(paint, 0.012f, 0.01f, [.. Both(s => [Limb(Bone.Head, f.On(0.15f, -0.11f, 0.257f, s), f.On(0.225f, -0.085f, 0.2f, s), 0.014f, 0.011f),
            Limb(Bone.Head, f.On(0.14f, -0.155f, 0.245f, s), f.On(0.21f, -0.13f, 0.2f, s), 0.014f, 0.011f)]),
            Limb(Bone.Head, f.On(0f, 0.09f, 0.302f), f.On(0f, 0.19f, 0.262f), 0.016f, 0.013f)], 0.1f, glow: 0.1f);
        // Two great puffs held by rings
        f.Add(hair, 0.03f, 0.035f, [Ball(Bone.Head, f.On(0f, 0.06f, -0.04f), f.Sized(0.345f, 0.33f, 0.32f))
            .Cut(f.On(0f, 0.17f, 0.13f), new(0f, -0.85f, 1f), 0.04f),
            .. Both(s => [Ball(Bone.Head, f.On(0.42f, 0.36f, -0.07f, s), f.Sized(0.24f, 0.24f, 0.23f)),
                .. Around(9, a => Sphere(Bone.Head, f.On(0.42f + MathF.Sin(a) * 0.2f, 0.36f + MathF.Cos(a) * 0.2f, -0.02f, s), f.Sized(0.075f))),
                .. Around(6, a => Sphere(Bone.Head, f.On(0.42f + MathF.Sin(a + 0.4f) * 0.12f, 0.36f + MathF.Cos(a + 0.4f) * 0.12f, 0.1f, s),
                f.Sized(0.075f)))])], 0.12f);
        // On mirrors a position through s, but Turned knows nothing of sides, so the roll of the
        // puff rings has to change sign by hand.
        f.Add(Palette.Gold, 0.018f, 0.012f,
            [.. Both(s => [Ring(Bone.Head, f.On(0.265f, 0.235f, -0.05f, s), f.Sized(0.1f), f.Sized(0.1f), f.Sized(0.034f)).Turned(0f, 0f, s == 0 ? -50f : 50f),
            Ring(Bone.Head, f.On(0.345f, -0.15f, 0f, s), f.Sized(0.05f), f.Sized(0.05f), f.Sized(0.014f)).Turned(90f, 70f, 0f)]),
            Ring(Bone.Head, f.On(0f, 0.185f, -0.005f), f.Sized(0.29f), f.Sized(0.278f), f.Sized(0.022f)).Turned(-12f, 0f, 0f)], 0.95f);
        // The jewel sits on the headband. Tipped by 12 degrees, the band's front rises from 0.185
        // by 0.278 * sin 12 to about 0.243, close to the jewel's 0.235, so changing the tilt means
        // moving the jewel.
        f.Add(sea, 0.018f, 0.01f, [Ball(Bone.Head, f.On(0f, 0.235f, 0.265f), f.Sized(0.045f, 0.055f, 0.03f))], 1f, glow: 0.4f);

        // The boomerang
        Shape Wing(float x, float z, float yaw, float half) =>
            Ball(Bone.LowerArm(Right), f.Grip(Right, x, 0f, z), new(0.095f, 0.032f, half)).Turned(0f, yaw, 0f);
        // The two wings differ in yaw by 54 degrees and overlap near x 0.13, z 0.55. The third
        // ball sits there to round off the elbow of the boomerang.
        f.Add(sun, 0.022f, 0.04f, [Wing(0.06f, 0.24f, 14f, 0.38f), Wing(0.36f, 0.65f, 68f, 0.36f),
            Ball(Bone.LowerArm(Right), f.Grip(Right, 0.13f, 0f, 0.55f), new(0.1f, 0.033f, 0.1f))], 0.5f);
        // The stripes lie on the centre lines of the wings and must share their yaw of 14 or 68.
        // At 0.038 they are thicker than a wing's 0.032, so they show on both faces.
        f.Add(0xF0563A, 0.018f, 0.012f,
            [.. new (float X, float Z, float Yaw)[] { (0.085f, 0.33f, 14f), (0.11f, 0.43f, 14f), (0.36f, 0.65f, 68f),
            (0.46f, 0.69f, 68f) }.Select(b => Slab(Bone.LowerArm(Right), f.Grip(Right, b.X, 0f, b.Z), new(0.1f, 0.038f, 0.02f), 0.014f).Turned(0f, b.Yaw, 0f))],
            0.4f);
        // Thicker than the joint it sits in, 0.042 against 0.033, so the gem shows above and
        // below.
        return f.Add(sea, 0.02f, 0.012f, [Ball(Bone.LowerArm(Right), f.Grip(Right, 0.13f, 0f, 0.56f), new(0.055f, 0.042f, 0.055f))], 0.9f, glow: 0.35f).Build();
    }

    /// <summary>A boiler on legs with a lamp for an eye and a cannon for an arm.</summary>
    private static Sculpture Rivet()
    {
        const uint shell = 0xFFF0DC, copper = 0xE8793A, iron = 0x5A6BB8, lamp = 0x6CF3FF;
        var f = Begin(HeroRigs.Rivet);
        // The boiler's fittings are placed as offsets from this centre, so moving it carries the
        // rings, rivets and fire window along.
        var belly = f.Trunk(0f, 0.5f, 0f);
        // The shoulder balls belong to the upper arms, not the chest, so they go with the arm.
        // Skeleton.Side mirrors the outward offset for side s.
        f.Add(shell, 0.04f, 0.05f, [Ball(Bone.Chest, belly, new(0.50f, 0.49f, 0.46f)),
            .. Both(s => Ball(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.08f, -0.02f, 0f), s), new(0.2f, 0.2f, 0.2f)))], 0.7f);
        // Ring radii follow the belly's outline. At its middle they equal the ball's 0.50 and
        // 0.46; at 0.35 higher the ball has shrunk by sqrt(1 - (0.35 / 0.49)^2), about 0.7, to
        // roughly 0.35 by 0.32. Resize the belly and these need new numbers.
        f.Add(copper, 0.026f, 0.015f,
            [Ring(Bone.Chest, belly, 0.50f, 0.46f, 0.045f), Ring(Bone.Chest, belly + new Vector3(0f, 0.35f, 0f), 0.34f, 0.32f, 0.05f),
            .. Both(s => Ring(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.08f, -0.09f, 0f), s), 0.185f, 0.185f, 0.034f))], 0.9f);
        // The ellipse of 0.54 by 0.5 runs near the outer edge of the middle ring (0.50 + 0.045 and
        // 0.46 + 0.045), so the rivets stick half out of it.
        f.Add(Palette.Gold, 0.018f, 0.01f, Around(12, a => Sphere(Bone.Chest, belly + new Vector3(MathF.Sin(a) * 0.54f, 0f, MathF.Cos(a) * 0.5f), 0.028f)),
            0.95f);
        // The fire behind its window
        f.Add(iron, 0.024f, 0.015f, [Ring(Bone.Chest, belly + new Vector3(0f, -0.19f, 0.405f), 0.14f, 0.14f, 0.04f).Turned(111f, 0f, 0f)], 0.8f);
        // At this height the belly's surface lies at about z 0.424, and the glowing ball reaches
        // 0.455, just enough to show inside the iron ring.
        f.Add(0xFF9A2E, 0.024f, 0.015f, [Ball(Bone.Chest, belly + new Vector3(0f, -0.19f, 0.4f), new(0.135f, 0.135f, 0.055f))], 0.6f, glow: 1.1f);
        // Three bars, at x -0.065, 0 and 0.065. They lean forward towards the top because the
        // belly recedes below its middle.
        f.Add(iron, 0.02f, 0.01f, [.. Enumerable.Range(-1, 3)
            .Select(i => Limb(Bone.Chest, belly + new Vector3(i * 0.065f, -0.31f, 0.43f), belly + new Vector3(i * 0.065f, -0.07f, 0.51f), 0.017f, 0.017f))],
            0.8f);

        // A dome with one great lens; the shutters are his brows
        var eye = f.On(0f, -0.02f, 0.285f);
        // The cut flattens the dome at -0.24, and the neck ring added next, at -0.23, hides the
        // edge.
        f.Add(copper, 0.034f, 0.03f, [Ball(Bone.Head, f.On(0f, -0.04f, 0f), f.Sized(0.35f, 0.31f, 0.32f)).Cut(f.On(0f, -0.24f, 0f), -Vector3.UnitY, 0.04f)],
            0.85f);
        // The turn of 90 degrees makes the lens ring face forward. The eye's sizes are plain
        // numbers, not passed through Sized as the dome's are, so its layers must be resized
        // together.
        f.Add(iron, 0.026f, 0.02f, [Ring(Bone.Head, eye, 0.17f, 0.17f, 0.055f).Turned(90f, 0f, 0f),
            Ring(Bone.Head, f.On(0f, -0.23f, 0f), f.Sized(0.31f), f.Sized(0.29f), 0.045f)], 0.85f);
        // The eye is layered by depth: this dark ball reaches 0.065 in front of the eye point, the
        // lamp 0.08 and the white glint 0.097. A layer pushed behind the one before it would
        // disappear.
        f.Add(0x2A2468, 0.024f, 0.01f, [Ball(Bone.Head, eye + new Vector3(0f, 0f, -0.005f), new(0.16f, 0.16f, 0.07f))], 1f);
        f.Add(lamp, 0.018f, 0.01f, [Ball(Bone.Head, eye + new Vector3(0f, 0f, 0.045f), new(0.095f, 0.095f, 0.035f))], 0.6f, glow: 1.3f);
        f.Add(Palette.White, 0.012f, 0.01f, [Sphere(Bone.Head, eye + new Vector3(-0.04f, 0.045f, 0.075f), 0.022f)], 0.2f, glow: 0.8f);
        // The shutter is a shell over the whole lens, reaching 0.115 forward, so the cut must
        // remove all but its top. The plane passes 0.07 above the centre and slants by about 8
        // degrees.
        f.Add(shell, 0.022f, 0.015f, [Ball(Bone.Head, eye + new Vector3(0f, 0.005f, 0.015f), new(0.185f, 0.185f, 0.1f))
            .Cut(eye + new Vector3(0f, 0.07f, 0f), new(0.14f, -1f, 0f), 0.015f)], 0.7f);
        // Chimney and valves
        f.Add(iron, 0.026f, 0.015f, [Limb(Bone.Head, f.On(0.13f, 0.2f, -0.08f), f.On(0.16f, 0.48f, -0.1f), f.Sized(0.075f), f.Sized(0.095f))
            .Cut(f.On(0.16f, 0.52f, 0f), Vector3.UnitY, 0.015f)], 0.7f);
        // Both chimney rings are centred on its leaning axis: at y 0.32 the pipe has gone 3/7 of
        // its way from x 0.13 to 0.16, which gives about 0.142.
        f.Add(copper, 0.02f, 0.012f, [Ring(Bone.Head, f.On(0.162f, 0.49f, -0.1f), f.Sized(0.095f), f.Sized(0.095f), 0.028f),
            Ring(Bone.Head, f.On(0.142f, 0.32f, -0.09f), f.Sized(0.085f), f.Sized(0.085f), 0.02f),
            .. Both(s => Ball(Bone.Head, f.On(0.35f, -0.03f, 0f, s), f.Sized(0.055f, 0.1f, 0.1f)))], 0.9f);
        f.Add(Palette.Red, 0.018f, 0.01f, [Sphere(Bone.Head, f.On(-0.17f, 0.28f, -0.02f), f.Sized(0.055f))], 0.9f, glow: 0.6f);
        // The stalk ends at the centre of the red ball above, so the two share that point and must
        // move together.
        f.Add(iron, 0.016f, 0.01f, [Limb(Bone.Head, f.On(-0.14f, 0.16f, -0.02f), f.On(-0.17f, 0.28f, -0.02f), 0.018f, 0.018f)], 0.7f);

        // Hoses, a cannon and a pincer
        f.Add(iron, 0.026f, 0.012f, Both(s =>
            [.. Enumerable.Range(0, 4).Select(i =>
            Ring(Bone.UpperArm(s), Vector3.Lerp(f.Shoulder(s), f.Elbow(s), 0.5f + i * 0.17f) + Skeleton.Side(new(0.05f, 0f, 0f), s), 0.055f, 0.055f, 0.05f))]),
            0.4f);
        // A unit vector from elbow to hand, so that C measures real distance along the cannon. The
        // two joints must not coincide, or the result is not a number.
        var down = Vector3.Normalize(f.Hand(Right) - f.Elbow(Right));
        // Shifted 0.05 outward from the elbow, which sets the bulky barrel clear of the body.
        Vector3 C(float along) => f.Elbow(Right) + new Vector3(0.05f, 0f, 0f) + down * along;
        // The round end would reach 0.3 + 0.175 = 0.475. The cut at 0.42 squares it off, and the
        // iron barrel, starting at 0.35, comes out of that flat face.
        f.Add(copper, 0.032f, 0.02f, [Limb(Bone.LowerArm(Right), C(0.06f), C(0.3f), 0.16f, 0.175f).Cut(C(0.42f), down, 0.02f)], 0.9f);
        f.Add(iron, 0.03f, 0.02f, [Limb(Bone.LowerArm(Right), C(0.35f), C(0.56f), 0.125f, 0.135f).Cut(C(0.62f), down, 0.02f)], 0.85f);
        // These rings stay level and are not turned towards down, so they fit the barrel only as
        // far as the rig lets the arm hang near vertical.
        f.Add(Palette.Gold, 0.022f, 0.012f,
            [Ring(Bone.LowerArm(Right), C(0.59f), 0.132f, 0.132f, 0.035f), Ring(Bone.LowerArm(Right), C(0.4f), 0.165f, 0.165f, 0.03f),
            Ring(Bone.LowerArm(Right), C(0.1f), 0.165f, 0.165f, 0.03f)], 0.95f);
        f.Add(lamp, 0.024f, 0.01f, [Ball(Bone.LowerArm(Right), C(0.6f), new(0.105f, 0.035f, 0.105f))], 0.4f, glow: 1.2f);
        // Outward is negative x on this side, hence the minus where the cannon adds 0.05.
        f.Add(shell, 0.03f, 0.03f, [Limb(Bone.LowerArm(Left), f.Elbow(Left) - new Vector3(0.05f, 0f, 0f),
            f.Hand(Left) + new Vector3(-0.05f, 0.03f, 0f), 0.13f, 0.17f)], 0.7f);
        // Three fingers in a circle that narrows from 0.13 to 0.09 on the way down, so the tips
        // lean together as a pincer.
        f.Add(copper, 0.026f, 0.03f, [
            .. Around(3, a => Limb(Bone.LowerArm(Left), f.Hand(Left) + new Vector3(-0.05f + MathF.Sin(a) * 0.13f, -0.08f, MathF.Cos(a) * 0.13f),
            f.Hand(Left) + new Vector3(-0.05f + MathF.Sin(a) * 0.09f, -0.27f, MathF.Cos(a) * 0.09f), 0.06f, 0.034f))], 0.9f);
        // Thigh and shin meet at the knee with the same radius, 0.085, which keeps the joint
        // smooth.
        f.Add(iron, 0.03f, 0.03f, [Ball(Bone.Hips, f.Trunk(0f, 0.03f, 0f), new(0.30f, 0.13f, 0.26f)),
            .. Both(s => [Limb(Bone.Thigh(s), Skeleton.Side(f.Joints.HipJoint, s), f.Knee(s), 0.1f, 0.085f),
            Limb(Bone.Shin(s), f.Knee(s), f.Ankle(s), 0.085f, 0.1f)])], 0.6f);
        return f.Boots(copper, iron, Palette.Gold, high: 0.2f, size: 1.35f, gloss: 0.9f).Build();
    }

    /// <summary>A polar bear in his winter hat. Hugs are free, blows cost extra.</summary>
    private static Sculpture Oskar()
    {
        const uint fur = 0xF2F6FF, shade = 0xC6D6FA, scarf = 0x17B79A, hat = 0x8A4F35, iron = 0x5F7BD0;
        var f = Begin(HeroRigs.Oskar);
        // The feet are long balls on the shin bones, set 0.1 forward of the ankle, and take the
        // place of a Boots call.
        f.Add(fur, 0.045f, 0.12f,
        [
            Ball(Bone.Chest, f.Trunk(0f, 0.7f, -0.03f), new(0.50f, 0.36f, 0.38f)), Ball(Bone.Hips, f.Trunk(0f, 0.22f, 0.04f), new(0.47f, 0.36f, 0.42f)),
            .. Both(s => [Limb(Bone.Thigh(s), Skeleton.Side(f.Joints.HipJoint, s), f.Knee(s), 0.2f, 0.17f),
                Limb(Bone.Shin(s), f.Knee(s), f.Ankle(s), 0.17f, 0.16f),
                Ball(Bone.Shin(s), f.Ankle(s) + Skeleton.Side(new(0f, 0f, 0.1f), s), new(0.19f, 0.115f, 0.26f))]),
        ], 0.05f);
        f.Add(fur, 0.042f, 0.05f, Both(s =>
            [Ball(Bone.UpperArm(s), f.Shoulder(s), new(0.24f, 0.23f, 0.24f)), Limb(Bone.UpperArm(s), f.Shoulder(s), f.Elbow(s), 0.2f, 0.175f),
            Limb(Bone.LowerArm(s), f.Elbow(s), f.Hand(s), 0.175f, 0.2f)]), 0.05f);
        // The belly patch is narrower than the hips but reaches z 0.48 against their 0.46, so it
        // surfaces as an oval in front. The sphere behind is the tail.
        f.Add(shade, 0.036f, 0.06f, [Ball(Bone.Hips, f.Trunk(0f, 0.27f, 0.2f), new(0.31f, 0.30f, 0.28f)), Sphere(Bone.Hips, f.Trunk(0f, 0.12f, -0.36f), 0.12f)],
            0.05f);

        f.Add(fur, 0.036f, 0.06f, [Ball(Bone.Head, f.On(0f, 0f, 0f), f.Sized(0.36f, 0.32f, 0.32f)),
            .. Both(s => [Ball(Bone.Head, f.On(0.23f, -0.13f, 0.06f, s), f.Sized(0.18f, 0.16f, 0.19f)),
            Limb(Bone.Head, f.On(0.26f, -0.2f, 0.1f, s), f.On(0.42f, -0.26f, 0.08f, s), f.Sized(0.09f), f.Sized(0.02f))])], 0.05f);
        f.Add(0xFFFFFF, 0.028f, 0.05f,
            [Ball(Bone.Head, f.On(0f, -0.11f, 0.29f), f.Sized(0.185f, 0.135f, 0.17f)),
            .. Both(s => Ball(Bone.Head, f.On(0.07f, -0.15f, 0.38f, s), f.Sized(0.095f, 0.08f, 0.08f)))], 0.1f);
        // The two halves of the mouth both start at x = 0, right below the line from the nose, so
        // the mirrored pair joins into one curve.
        f.Add(Palette.Ink, 0.016f, 0.015f,
            [Ball(Bone.Head, f.On(0f, -0.045f, 0.45f), f.Sized(0.07f, 0.05f, 0.045f)),
            Limb(Bone.Head, f.On(0f, -0.07f, 0.455f), f.On(0f, -0.15f, 0.455f), 0.013f, 0.013f),
            .. Both(s => Limb(Bone.Head, f.On(0f, -0.16f, 0.45f, s), f.On(0.085f, -0.195f, 0.425f, s), 0.014f, 0.011f))], 0.7f);
        f.Add(Palette.White, 0.012f, 0.008f,
            Both(s => Limb(Bone.Head, f.On(0.075f, -0.2f, 0.42f, s), f.On(0.078f, -0.27f, 0.415f, s), f.Sized(0.022f), f.Sized(0.006f))), 0.6f);
        // With no Head call, the face is made of plain balls, so spacing, height and depth of eyes
        // and brows are given here to fit it.
        f.Gaze(0x3FA0F0, 0.82f, apart: 0.145f, y: 0.05f, forward: 0.05f).Brows(0x9AB0E6, 0.05f, 1.5f, y: 0.16f, forward: 0.065f);
        // A hat with flaps, and its badge
        f.Add(hat, 0.034f, 0.05f, [Ball(Bone.Head, f.On(0f, 0.25f, -0.03f), f.Sized(0.36f, 0.25f, 0.34f)).Cut(f.On(0f, 0.18f, 0f), -Vector3.UnitY, 0.03f),
            .. Both(s => Ball(Bone.Head, f.On(0.37f, 0.07f, -0.05f, s), f.Sized(0.08f, 0.24f, 0.17f))),
            Ball(Bone.Head, f.On(0f, 0.07f, -0.1f), f.Sized(0.37f, 0.32f, 0.28f)).Cut(f.On(0f, 0f, -0.06f), Vector3.UnitZ, 0.03f)], 0.08f);
        // Thirteen tufts circle the hat. The cosine of 5a makes five gentle waves, with heights
        // between 0.215 and 0.255.
        f.Add(0xE8B27A, 0.028f, 0.04f,
            [.. Around(13, a => Sphere(Bone.Head, f.On(MathF.Sin(a) * 0.32f, 0.235f + 0.02f * MathF.Cos(a * 5f), -0.02f + MathF.Cos(a) * 0.31f),
            f.Sized(0.105f))), .. Both(s =>
            [Sphere(Bone.Head, f.On(0.41f, -0.1f, -0.04f, s), f.Sized(0.1f)), Sphere(Bone.Head, f.On(0.4f, 0.03f, 0.06f, s), f.Sized(0.08f))])], 0.05f);
        f.Add(Palette.Gold, 0.016f, 0.01f, [Ball(Bone.Head, f.On(0f, 0.27f, 0.395f), f.Sized(0.085f, 0.085f, 0.03f))], 0.95f);
        // Three bars through one centre, rolled by 0, 60 and 120 degrees, make a star of six arms.
        f.Add(0x8FE9FF, 0.014f, 0.008f,
            [.. Enumerable.Range(0, 3).Select(i => Slab(Bone.Head, f.On(0f, 0.27f, 0.42f), f.Sized(0.066f, 0.012f, 0.014f), 0.008f).Turned(0f, 0f, i * 60f))],
            0.9f, glow: 0.5f);

        f.Add(scarf, 0.034f, 0.04f, [Ring(Bone.Chest, f.Trunk(0f, 0.97f, 0.03f), 0.27f, 0.25f, 0.1f),
            .. Strand(Bone.Chest, 0.1f, 0.105f, f.Trunk(0.13f, 0.93f, 0.32f), f.Trunk(0.15f, 0.75f, 0.42f), f.Trunk(0.15f, 0.5f, 0.46f))], 0.1f);
        // The bands are 0.112 to either side, just wider than the scarf tail's 0.1 or so, and
        // therefore wrap round it.
        f.Add(Palette.Gold, 0.024f, 0.015f,
            [Slab(Bone.Chest, f.Trunk(0.15f, 0.55f, 0.47f), new(0.112f, 0.025f, 0.1f), 0.02f),
            Slab(Bone.Chest, f.Trunk(0.15f, 0.47f, 0.47f), new(0.112f, 0.025f, 0.1f), 0.02f)], 0.2f);
        // Paws in iron, with three claws of ice
        f.Add(iron, 0.034f, 0.03f, Both(s =>
            [Limb(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.35f), f.Hand(s), 0.2f, 0.225f)
            .Cut(f.Hand(s) + new Vector3(0f, -0.1f, 0f), -Vector3.UnitY, 0.05f)]), 0.8f);
        // One ring covers each end of the iron glove: its start near 35% of the forearm and its
        // flat cut 0.1 below the hand.
        f.Add(Palette.Gold, 0.024f, 0.015f,
            Both(s => [Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.32f), 0.195f, 0.195f, 0.04f),
            Ring(Bone.LowerArm(s), f.Hand(s) + new Vector3(0f, -0.07f, 0f), 0.205f, 0.205f, 0.035f)]), 0.95f);
        f.Add(fur, 0.03f, 0.04f, Both(s => [Ball(Bone.LowerArm(s), f.Hand(s) + new Vector3(0f, -0.14f, 0.01f), new(0.19f, 0.12f, 0.19f))]), 0.05f);
        // The claws begin inside the fur paw, whose underside is 0.26 below the hand, and come out
        // of it forward and slightly spread.
        f.Add(0x9FF0FF, 0.02f, 0.012f,
            Both(s => [.. Enumerable.Range(-1, 3)
            .Select(i => Limb(Bone.LowerArm(s), f.Hand(s) + Skeleton.Side(new(i * 0.1f, -0.2f, 0.08f), s),
            f.Hand(s) + Skeleton.Side(new(i * 0.115f, -0.42f, 0.18f), s), 0.055f, 0.012f))]), 1f, glow: 0.35f);
        // The toe claws use the shin bone, as the feet do, and sit near the foot's front edge at z
        // 0.36.
        return f.Add(iron, 0.024f, 0.012f,
            Both(s => [.. Enumerable.Range(-1, 3).Select(i => Sphere(Bone.Shin(s), f.Ankle(s) + Skeleton.Side(new(i * 0.095f, -0.03f, 0.33f), s), 0.038f))]),
            0.5f).Build();
    }

    /// <summary>The captain of a ship that lies on the ground of the sea.</summary>
    private static Sculpture Brine()
    {
        // This only compiles while Palette.Gold is itself a constant.
        const uint skin = 0x4FC9B8, light = 0xB5F2DC, coat = 0x2F3FA8, gold = Palette.Gold, iron = 0x8FA0D8;
        // Sleeves and forearms take the coat's colour, while the torso stays cream and shows
        // through the coat's open front.
        var f = Begin(HeroRigs.Brine).Legs(Palette.Cream, 0.15f, 0.115f).Boots(0x5A3050, 0x2A1E4A, gold, high: 0.6f, size: 1.15f)
            .Torso(Palette.Cream, 0.28f, 0.25f, 0.21f).Sleeves(coat, 0.16f, 0.14f).Forearms(coat, 0.14f, 0.135f);
        // A long coat, open in front
        f.Add(coat, 0.036f, 0.06f, [Ball(Bone.Chest, f.Trunk(0f, 0.68f, -0.03f), f.At(0.31f, 0.25f, 0.235f))
            .Cut(f.Trunk(0f, 0.6f, 0.12f), Vector3.UnitZ, 0.03f), Ball(Bone.Hips, f.Trunk(0f, 0.24f, -0.03f), f.At(0.275f, 0.26f, 0.235f))
            .Cut(f.Trunk(0f, 0f, 0.1f), Vector3.UnitZ, 0.03f),
            .. Enumerable.Range(-3, 7).Select(i =>
                Limb(Bone.Hips, f.Trunk(i * 0.075f, 0.15f, -0.12f + i * i * 0.018f), f.Trunk(i * 0.105f, -0.5f, -0.24f + i * i * 0.028f), 0.1f, 0.09f))],
                0.12f);
        // The braid follows the coat's two front edges, and the buttons sit at heights 0.82, 0.64
        // and 0.46 on both sides.
        f.Add(gold, 0.02f, 0.015f, [.. Both(s =>
            [.. Strand(Bone.Chest, 0.026f, 0.026f, f.Trunk(0.16f, 1f, 0.1f, s), f.Trunk(0.175f, 0.72f, 0.19f, s), f.Trunk(0.18f, 0.4f, 0.19f, s)),
            Ring(Bone.LowerArm(s), Vector3.Lerp(f.Elbow(s), f.Hand(s), 0.62f), 0.14f, 0.14f, 0.036f)]),
            .. Both(s => [.. Enumerable.Range(0, 3).Select(i => Sphere(Bone.Chest, f.Trunk(0.2f, 0.82f - i * 0.18f, 0.205f, s), 0.026f))])], 0.95f);
        // The pad's slope changes sign by hand, as Turned does not mirror. The range of pi keeps
        // the fringe to half a circle, where the sine is not negative, so threads hang on the
        // outer side of the shoulder and none towards the neck.
        f.Add(gold, 0.026f, 0.02f, Both(s =>
            [Ball(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.03f, 0.1f, 0f), s), new(0.17f, 0.06f, 0.15f)).Turned(0f, 0f, s == 0 ? -16f : 16f),
            .. Around(9, a => Limb(Bone.UpperArm(s), f.Shoulder(s) + Skeleton.Side(new(0.05f + MathF.Sin(a) * 0.14f, 0.075f, MathF.Cos(a) * 0.125f), s),
            f.Shoulder(s) + Skeleton.Side(new(0.055f + MathF.Sin(a) * 0.155f, -0.02f, MathF.Cos(a) * 0.14f), s), 0.026f, 0.018f), range: MathF.PI)]), 0.9f);
        f.Add(0x5A3050, 0.024f, 0.02f, [Ring(Bone.Hips, f.Trunk(0f, 0.24f, 0f), 0.315f, 0.25f, 0.042f)], 0.3f);
        f.Add(gold, 0.02f, 0.012f, [Ring(Bone.Hips, f.Trunk(0f, 0.24f, 0.285f), 0.07f, 0.055f, 0.024f).Turned(90f, 0f, 0f)], 0.95f);

        // The head of an octopus, whose arms are the beard
        f.Add(skin, 0.034f, 0.05f, [Ball(Bone.Head, f.On(0f, 0.06f, -0.03f), f.Sized(0.35f, 0.36f, 0.34f)),
            Ball(Bone.Head, f.On(0f, -0.14f, 0.07f), f.Sized(0.29f, 0.17f, 0.23f))], 0.45f);
        (float X, float Length, float Curl)[] arms = [(0f, 0.5f, 0.1f), (0.11f, 0.56f, 0.15f), (0.21f, 0.45f, 0.22f), (0.3f, 0.32f, 0.2f)];
        // The arm at x = 0 is made once and the other three on both sides, seven in all; mirroring
        // the middle one would split its curl in two. The last point is 0.09 higher than the one
        // before and moves out by Curl: for the 0.11 arm, x goes from 0.252 to 0.282 and y from
        // -0.75 to -0.66.
        f.Add(skin, 0.024f, 0.02f, [.. arms.SelectMany(a => (a.X == 0f ? [0] : new[] { 0, 1 })
            .SelectMany(s => Strand(Bone.Head, f.Sized(0.085f), f.Sized(0.022f),
            f.On(a.X, -0.19f, 0.25f - a.X * 0.45f, s), f.On(a.X * 1.15f, -0.19f - a.Length * 0.4f, 0.34f - a.X * 0.42f, s),
            f.On(a.X * 1.2f + a.Curl * 0.2f, -0.19f - a.Length * 0.8f, 0.33f - a.X * 0.4f, s),
            f.On(a.X * 1.2f + a.Curl * 0.8f, -0.19f - a.Length, 0.4f - a.X * 0.35f, s),
            f.On(a.X * 1.2f + a.Curl, -0.1f - a.Length, 0.45f - a.X * 0.3f, s))))], 0.5f);
        // Three suckers per arm, shrinking from 0.027 to 0.019, placed from the same table so they
        // follow any change in an arm's length. For length 0.56 they lie at y of about -0.318,
        // -0.43 and -0.542.
        f.Add(light, 0.014f, 0.008f, [
            .. arms.SelectMany(a => (a.X == 0f ? [0] : new[] { 0, 1 })
            .SelectMany(s => Enumerable.Range(0, 3)
            .Select(i => Sphere(Bone.Head, f.On(a.X * 1.16f, -0.24f - a.Length * (0.14f + 0.2f * i), 0.393f - a.X * 0.43f - i * 0.006f, s),
            f.Sized(0.027f - i * 0.004f)))))], 0.4f);
        f.Gaze(0xFFB81E, 0.98f, apart: 0.14f, y: -0.0f, forward: 0.035f).Brows(0x2A8F88, 0.055f, 1.6f, y: 0.13f, forward: 0.045f);
        // Three corners, a feather and a shell
        f.Add(coat, 0.032f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.31f, -0.02f), f.Sized(0.33f, 0.24f, 0.32f)).Cut(f.On(0f, 0.2f, 0f), -Vector3.UnitY, 0.03f),
            Slab(Bone.Head, f.On(0f, 0.32f, 0.31f), f.Sized(0.36f, 0.16f, 0.035f), 0.03f).Turned(20f, 0f, 0f),
            .. Both(s => Slab(Bone.Head, f.On(0.27f, 0.32f, -0.1f, s), f.Sized(0.035f, 0.16f, 0.39f), 0.03f)
                .Turned(0f, s == 0 ? -33f : 33f, s == 0 ? -18f : 18f))], 0.12f);
        // Three rods trim the upper edges of the brim slabs, which reach about 0.48. The five
        // short limbs start at one point and fan out, the outer ones lower by i * i * 0.01, to
        // form the shell.
        f.Add(gold, 0.02f, 0.012f, [Limb(Bone.Head, f.On(-0.35f, 0.47f, 0.37f), f.On(0.35f, 0.47f, 0.37f), 0.03f, 0.03f),
            .. Both(s => Limb(Bone.Head, f.On(0.43f, 0.47f, 0.18f, s), f.On(0.11f, 0.47f, -0.44f, s), 0.028f, 0.028f)),
            .. Enumerable.Range(-2, 5).Select(i => Limb(Bone.Head, f.On(0f, 0.24f, 0.35f), f.On(i * 0.04f, 0.37f - i * i * 0.01f, 0.375f), 0.016f, 0.026f))],
            0.95f);
        f.Add(0xFF6A8A, 0.022f, 0.02f,
            [.. Strand(Bone.Head, f.Sized(0.05f), f.Sized(0.03f), f.On(0.27f, 0.42f, 0.12f), f.On(0.42f, 0.66f, 0f), f.On(0.4f, 0.84f, -0.18f),
            f.On(0.26f, 0.88f, -0.34f))], 0.1f);

        f.Fists(skin, 1.2f, 0.4f);
        // An anchor, swung like an axe
        Vector3 A(float x, float z) => f.Grip(Right, x + z * Outwards, 0f, z);
        // Both serves here for the two halves of the anchor, not of the body: everything is on the
        // right forearm, and A takes no side, so the sign of x is chosen by hand. The short barbs
        // cross the ends of the curved arms.
        f.Add(iron, 0.026f, 0.03f, [Limb(Bone.LowerArm(Right), A(0f, -0.3f), A(0f, 0.86f), 0.05f, 0.062f),
            .. Both(s => Strand(Bone.LowerArm(Right), 0.07f, 0.045f, A(0f, 0.9f), A(s == 0 ? 0.2f : -0.2f, 0.85f), A(s == 0 ? 0.36f : -0.36f, 0.66f),
            A(s == 0 ? 0.38f : -0.38f, 0.52f))),
            .. Both(s => Limb(Bone.LowerArm(Right), A(s == 0 ? 0.28f : -0.28f, 0.58f), A(s == 0 ? 0.47f : -0.47f, 0.54f), 0.03f, 0.026f))], 0.85f);
        // The collar at 0.72 is turned by 90 degrees so the shaft passes through it; the ring past
        // the butt is left flat as the eye of the anchor.
        f.Add(gold, 0.02f, 0.012f, [Limb(Bone.LowerArm(Right), A(-0.18f, 0.22f), A(0.18f, 0.22f), 0.036f, 0.036f),
            Ring(Bone.LowerArm(Right), A(0f, -0.38f), 0.07f, 0.07f, 0.024f), Ring(Bone.LowerArm(Right), A(0f, 0.72f), 0.06f, 0.06f, 0.024f)
            .Turned(90f, 0f, 0f)], 0.95f);
        return f.Build();
    }
}
