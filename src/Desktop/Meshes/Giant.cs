/*
 * Sculpts the giant in two halves: Build makes the body that follows his skeleton, and Face lists
 * the loose meshes of his features and injuries. Build uses FigureParts to gather pieces, with
 * sizes written out for this one figure. Both halves take their places on the head from GiantPlan,
 * so eyes, nose and marks stay together when the plan changes. The entries of Face pair a name
 * with a function, and a mesh is built only when that function is called, through Part.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>
/// The giant behind the ring: a yeti with a broken horn, one tooth too few and polka-dot trunks. What moves in his face are meshes of their
/// own.
/// </summary>
public static class Giant
{
    /// <summary>
    /// Night is used in both halves, for the navel on the body and for the loose brows.
    /// </summary>
    private const uint Fur = 0xF2F8FF, Horn = 0xFFD98A, Night = 0x2B4FA8, Trunks = 0xF04A8A;

    public static Sculpture Build(FigureRig rig)
    {
        var k = rig.Skeleton;
        // Only Add and the final Build are used of f. The measures below are absolute, so the
        // rig's girth and head size do not change them; its joints do move the limbs.
        var f = new FigureParts(rig);
        Vector3 S(Vector3 v, int s) => Skeleton.Side(v, s);
        Vector3 P(float x, float y, float z, int s) => Skeleton.Side(new Vector3(x, y, z), s);
        // The head comes from the plan and not from f.Head, because the loose parts of the face
        // are placed by the same plan.
        var head = GiantPlan.Head;

        // Neighbouring limbs share their thickness where they meet, 0.14 at the elbow and 0.17 at
        // the knee, so no step shows between two bones. A change to one end needs the same change
        // to the other.
        f.Add(Fur, 0.04f, 0.10f, [
            Ball(Bone.Chest, new(0f, 1.00f, -0.02f), new(0.56f, 0.33f, 0.36f)), Ball(Bone.Hips, new(0f, 0.68f, 0f), new(0.47f, 0.26f, 0.38f)),
            .. Both(s => [Ball(Bone.UpperArm(s), P(0.52f, 1.12f, 0f, s), new(0.25f, 0.22f, 0.25f)),
                Limb(Bone.UpperArm(s), S(k.Shoulder, s), S(k.Elbow, s), 0.19f, 0.14f),
                Limb(Bone.LowerArm(s), S(k.Elbow, s), S(k.Hand, s), 0.14f, 0.15f),
                // Tufts at the elbows
                Limb(Bone.LowerArm(s), P(0.76f, 0.74f, -0.04f, s), P(0.90f, 0.60f, -0.12f, s), 0.09f, 0.015f),
                Limb(Bone.Thigh(s), S(k.HipJoint, s), S(k.Knee, s), 0.20f, 0.17f), Limb(Bone.Shin(s), S(k.Knee, s), S(k.Ankle, s), 0.17f, 0.16f)])], 0.05f);
        // Fists, feet and belly
        f.Add(Palette.White, 0.035f, 0.05f, [.. Both(s => [
            Ball(Bone.LowerArm(s), S(k.Hand + new Vector3(0.01f, -0.13f, 0.03f), s), new(0.22f, 0.19f, 0.22f)),
            Ball(Bone.LowerArm(s), S(k.Hand + new Vector3(-0.17f, -0.10f, 0.13f), s), new(0.085f, 0.10f, 0.085f)),
            Ball(Bone.Shin(s), P(0.27f, 0.09f, 0.13f, s), new(0.19f, 0.10f, 0.28f)),
            .. Enumerable.Range(0, 3).Select(i => Sphere(Bone.Shin(s), P(0.16f + i * 0.11f, 0.08f, 0.38f, s), 0.07f))]),
            Ball(Bone.Chest, new(0f, 0.88f, 0.20f), new(0.33f, 0.28f, 0.20f))], 0.15f, true);
        // Four fingers per fist: i from 0 to 3 gives x offsets of 0.17, 0.065, -0.04 and -0.145 at
        // the lower ends. The upper ends stand 0.105 closer together per step at the bottom and
        // 0.10 at the top, and further forward, which curls them over the fist.
        f.Add(Palette.White, 0.025f, 0.015f, Both(s => (Shape[])[.. Enumerable.Range(0, 4).Select(i =>
            Limb(Bone.LowerArm(s), S(k.Hand + new Vector3(0.17f - i * 0.105f, -0.26f, 0.13f), s), S(k.Hand + new Vector3(0.155f - i * 0.10f, -0.12f, 0.22f), s),
            0.068f, 0.06f))]), 0.2f, true);
        // The belly's surface is at about z 0.39 at this height, so a centre at 0.395 leaves
        // roughly half of the small ball showing.
        f.Add(Night, 0.02f, 0.01f, [Sphere(Bone.Chest, new(0f, 0.80f, 0.395f), 0.024f)]);
        // The legs of the trunks are 0.235 to 0.225 thick against 0.20 to 0.17 for the thighs, so
        // the fur stays hidden inside. They hang on the thigh bones and move with the stride.
        f.Add(Trunks, 0.035f, 0.06f, [Ball(Bone.Hips, new(0f, 0.54f, 0.01f), new(0.49f, 0.17f, 0.40f)),
            .. Both(s => Limb(Bone.Thigh(s), P(0.23f, 0.50f, 0f, s), P(0.25f, 0.36f, 0.01f, s), 0.235f, 0.225f))], 0.15f);
        f.Add(Palette.White, 0.025f, 0.01f, [.. Enumerable.Range(0, 9).Select(i =>
        {
            // Nine dots from -1.68 to 1.68 radians, about 96 degrees to either side of the front,
            // so the back has none. Even ones sit at 0.61 and odd ones at 0.51; the middle one, i
            // = 4, is at angle 0 and faces straight ahead.
            var a = (i - 4) * 0.42f;
            return Ball(Bone.Hips, new(MathF.Sin(a) * 0.475f, 0.56f + (i % 2 == 0 ? 0.05f : -0.05f), 0.01f + MathF.Cos(a) * 0.385f),
                new(0.045f, 0.045f, 0.045f));
        })], 0.1f);

        // A head as wide as the ring's corner, with cheeks and a beard of tufts
        f.Add(Fur, 0.035f, 0.07f, [
            Ball(Bone.Head, head + new Vector3(0f, 0.04f, -0.06f), new(0.45f, 0.42f, 0.38f)),
            .. Both(s => [Limb(Bone.Head, head + P(0.34f, -0.10f, 0.04f, s), head + P(0.56f, -0.22f, 0.04f, s), 0.15f, 0.02f),
                Limb(Bone.Head, head + P(0.30f, -0.22f, 0.08f, s), head + P(0.44f, -0.42f, 0.10f, s), 0.14f, 0.02f),
                Limb(Bone.Head, head + P(0.14f, -0.30f, 0.14f, s), head + P(0.20f, -0.54f, 0.20f, s), 0.13f, 0.02f)]),
            Limb(Bone.Head, head + new Vector3(0f, -0.30f, 0.18f), head + new Vector3(0f, -0.60f, 0.26f), 0.13f, 0.02f),
            // A cowlick
            Limb(Bone.Head, head + new Vector3(0.02f, 0.40f, 0.06f), head + new Vector3(-0.06f, 0.60f, 0.12f), 0.09f, 0.05f),
                Limb(Bone.Head, head + new Vector3(-0.06f, 0.60f, 0.12f), head + new Vector3(0.06f, 0.70f, 0.20f), 0.05f, 0.012f)], 0.05f);
        // This pale mask lies in front of the fur and is tinted like fists, feet and belly. The
        // eyes that follow are added as a piece of their own with tinting off, so they keep their
        // white.
        f.Add(Palette.White, 0.03f, 0.06f, [
            Ball(Bone.Head, head + new Vector3(0f, 0.07f, 0.17f), new(0.33f, 0.23f, 0.19f)),
            Ball(Bone.Head, head + new Vector3(0f, -0.17f, 0.19f), new(0.30f, 0.20f, 0.19f)),
            .. Both(s => Ball(Bone.Head, head + P(0.44f, 0.05f, -0.02f, s), new(0.09f, 0.12f, 0.07f)))], 0.15f, true);
        // Plain white balls with a slight glow. The pupils are separate meshes in Face, so none is
        // sculpted here.
        f.Add(Palette.White, 0.018f, 0.01f, Both(s => Sphere(Bone.Head, GiantPlan.Eye(s), GiantPlan.EyeSize)), 0.8f, false, 0.3f);
        // The ball is set back by 0.07 but is 0.085 deep, so its tip stands 0.015 in front of the
        // planned point.
        f.Add(0xFF8FB8, 0.02f, 0.03f, [Ball(Bone.Head, GiantPlan.Nose - new Vector3(0f, 0f, 0.07f), new(0.095f, 0.075f, 0.085f))], 0.9f);

        // One horn is whole.
        f.Add(Horn, 0.025f, 0.03f, [
            Limb(Bone.Head, head + new Vector3(0.30f, 0.28f, 0f), head + new Vector3(0.54f, 0.40f, 0f), 0.12f, 0.095f),
            Limb(Bone.Head, head + new Vector3(0.54f, 0.40f, 0f), head + new Vector3(0.60f, 0.74f, 0.08f), 0.095f, 0.02f),
            Limb(Bone.Head, head + new Vector3(-0.30f, 0.28f, 0f), head + new Vector3(-0.56f, 0.41f, 0f), 0.12f, 0.10f)
                .Cut(head + new Vector3(-0.56f, 0.41f, 0f), new(-0.9f, 0.5f, 0f), 0.02f)], 0.5f);
        // Two bands on the whole horn. The first has radius 0.078 at height 0.47, the second 0.06
        // at 0.57; the horn tapers to nearly the same values there, so moving or thinning the horn
        // means adjusting both steps.
        f.Add(0xE8A94F, 0.02f, 0.01f,
            [.. Enumerable.Range(0, 2).Select(i => Ring(Bone.Head, head + new Vector3(0.565f + i * 0.018f, 0.47f + i * 0.10f, 0.01f + i * 0.02f),
            0.078f - i * 0.018f, 0.078f - i * 0.018f, 0.018f).Turned(8f, 0f, -10f))], 0.4f);
        // Spikes of ice behind the shoulders. They belong to the chest and not to the arms, so a
        // punch does not drag them along.
        return f.Add(Palette.Ice, 0.03f, 0.01f,
            Both(s => [Limb(Bone.Chest, P(0.40f, 1.22f, -0.14f, s), P(0.52f, 1.54f, -0.26f, s), 0.10f, 0.012f),
            Limb(Bone.Chest, P(0.56f, 1.17f, -0.10f, s), P(0.76f, 1.40f, -0.18f, s), 0.08f, 0.012f)]), 1f, false, 0.35f).Build();
    }

    /// <summary>
    /// The list is made once, with the type, and reads the names at that moment, so Marks must hold
    /// at least four entries or the type fails to load. Pupil, lid, brow and mouth are modelled
    /// around their own origin and have to be placed by whoever draws them. The four marks already
    /// contain their position on the head.
    /// </summary>
    public static (string, Func<MeshSource>)[] Face { get; } =
    [
        (GiantMeshNames.Pupil, () => Part([
            new(Palette.Ink, 0.07f, 0.02f, [Ball(0, new(0f, 0f, 0.84f), new(0.47f, 0.50f, 0.24f))], 0.9f, false, 0f),
            new(Palette.White, 0.05f, 0.01f, [Ball(0, new(-0.16f, 0.20f, 1.03f), new(0.14f, 0.14f, 0.07f))], 0.2f, false, 0.6f)])),
        (GiantMeshNames.Lid, () => Part([new(Palette.White, 0.09f, 0.03f, [Sphere(0, default, 1.2f).Cut(default, -Vector3.UnitY, 0.08f)], 0.2f, true, 0f)])),
        (GiantMeshNames.Brow, () => Part(
            [new(Night, 0.02f, 0.03f, [Limb(0, new(-0.13f, 0f, 0f), new(0.13f, 0f, 0f), 0.052f, 0.052f),
            Limb(0, new(-0.1f, 0.02f, 0f), new(-0.17f, 0.08f, 0f), 0.035f, 0.01f), Limb(0, new(0.1f, 0.02f, 0f), new(0.17f, 0.08f, 0f), 0.035f, 0.01f)], 0.1f,
            false, 0f)])),
        (GiantMeshNames.Mouth, () => Part([
            new(0x5A1240, 0.07f, 0.03f, [Ball(0, default, new(1f, 0.92f, 0.34f))], 0.1f, false, 0f),
            new(0xFF6B95, 0.06f, 0.03f, [Ball(0, new(0.05f, -0.46f, 0.22f), new(0.56f, 0.36f, 0.20f))], 0.6f, false, 0f),
            // The tooth between them was lost in a fight.
            new(Palette.White, 0.05f, 0.03f,
                [Limb(0, new(-0.62f, -0.66f, 0.22f), new(-0.58f, -0.02f, 0.34f), 0.17f, 0.07f),
                Limb(0, new(0.62f, -0.66f, 0.22f), new(0.58f, 0.10f, 0.34f), 0.17f, 0.07f),
                Slab(0, new(-0.22f, 0.66f, 0.26f), new(0.17f, 0.20f, 0.09f), 0.06f), Slab(0, new(0.42f, 0.62f, 0.24f), new(0.16f, 0.18f, 0.09f), 0.06f)], 0.6f,
                    false, 0f)])),
        // What ten, twenty, thirty and forty broken bars leave behind
        (GiantMeshNames.Marks[0], () =>
            Part([new(0xFFE3B8, 0.018f, 0.01f,
            [Slab(0, GiantPlan.Head + new Vector3(0.24f, -0.06f, 0.335f), new(0.105f, 0.032f, 0.025f), 0.02f).Turned(0f, 38f, 35f),
            Slab(0, GiantPlan.Head + new Vector3(0.24f, -0.06f, 0.335f), new(0.105f, 0.032f, 0.025f), 0.02f).Turned(0f, 38f, -50f)], 0.1f, false, 0f)])),
        (GiantMeshNames.Marks[1], () =>
            Part([new(0x8A4FD0, 0.018f, 0.01f, [Ring(0, GiantPlan.Eye(1) + new Vector3(0f, 0f, -0.005f), 0.135f, 0.145f, 0.035f).Turned(90f, 0f, 0f)], 0.1f,
            false, 0f)])),
        (GiantMeshNames.Marks[2], () =>
            Part([new(0xFF7F9F, 0.025f, 0.03f, [Ball(0, GiantPlan.Head + new Vector3(-0.14f, 0.45f, 0.06f), new(0.13f, 0.19f, 0.13f))], 0.8f, false, 0f)])),
        (GiantMeshNames.Marks[3], () =>
            Part([new(Palette.Cream, 0.025f, 0.01f,
            [Ring(0, GiantPlan.Head + new Vector3(0f, 0.24f, -0.06f), 0.42f, 0.36f, 0.045f).Turned(0f, 0f, 8f),
            Ring(0, GiantPlan.Head + new Vector3(0f, 0.30f, -0.06f), 0.39f, 0.33f, 0.045f).Turned(0f, 0f, -6f)], 0.1f, false, 0f)])),
    ];

    /// <summary>
    /// All shapes of these parts use bone 0, since each mesh moves as a whole and needs no skeleton
    /// of its own.
    /// </summary>
    private static MeshSource Part(Piece[] pieces) => MeshLibrary.Detailed(new Sculpture(pieces));
}
