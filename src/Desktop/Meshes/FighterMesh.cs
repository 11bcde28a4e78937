/*
 * Sculpts the fighter's torso, head, legs, hair and face into one Sculpture. The legs take their
 * joints from the Skeleton, while the torso and head stand at fixed places. Small local functions
 * place the parts, and Both repeats a part for either side. Pieces of the face are laid in layers
 * that each reach further forward, so their depths depend on one another.
 */
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>The player's fighter without gloves, shorts and boots. His arms are tubes of their own that start inside the shoulders.</summary>
public static class FighterMesh
{
    /// <param name="isCapped">Without what would not fit under a helmet.</param>
    public static Sculpture Build(Skeleton k, bool isCapped = false)
    {
        // The parts of the face, the hair and the headband are offsets from this point, so moving
        // it moves the whole head. The neck ends at a fixed y of 1.66 and does not follow.
        var head = new Vector3(0f, 1.92f, 0.05f);
        Vector3 F(float x, float y, float z) => head + new Vector3(x, y, z);
        // Only the offset is mirrored, and the head is added afterwards.
        Vector3 E(float x, float y, float z, int s) => head + Skeleton.Side(new(x, y, z), s);
        Vector3 S(float x, float y, float z, int s) => Skeleton.Side(new(x, y, z), s);
        // Thigh and shin meet at k.Knee with nearly equal radii, 0.145 and 0.15. The eye whites
        // end at z 0.320 from the head's centre, the pupils at 0.337 and the highlights at 0.342;
        // keep that order. The highlight's shift is added after mirroring, so it falls on the same
        // side in both eyes, as from one light. When isCapped is set, the tuft and the headband
        // become empty lists, while the close hair stays. The casts are needed because a spread
        // gives its collection no type. Small shapes take a smaller first number, down to 0.009.
        return new Sculpture(
        [
            new Piece(Palette.Skin, 0.045f, 0.075f, [ // ribs, belly, neck, pectorals, shoulders
                Ball(Bone.Chest, new(0f, 1.31f, -0.03f), new(0.42f, 0.25f, 0.22f)), Ball(Bone.Chest, new(0f, 1.08f, 0f), new(0.275f, 0.24f, 0.19f)),
                Limb(Bone.Chest, new(0f, 1.45f, -0.02f), new(0f, 1.66f, 0.01f), 0.19f, 0.13f),
                .. Both(s => [Ball(Bone.Chest, S(0.165f, 1.32f, 0.145f, s), new(0.175f, 0.125f, 0.105f)),
                    Ball(Bone.Chest, S(0.46f, 1.43f, 0f, s), new(0.195f, 0.185f, 0.185f)),
                    Ball(Bone.Chest, S(0.085f, 1.09f, 0.155f, s), new(0.08f, 0.06f, 0.05f))])], 0.12f),
            new Piece(Palette.Skin, 0.045f, 0.06f,
                [Ball(Bone.Head, head, new(0.325f, 0.33f, 0.31f)), Ball(Bone.Head, F(0f, -0.17f, 0.08f), new(0.235f, 0.16f, 0.225f)),
                Ball(Bone.Head, F(0f, -0.05f, 0.325f), new(0.05f, 0.055f, 0.055f)),
                .. Both(s => Ball(Bone.Head, E(0.325f, -0.03f, -0.01f, s), new(0.05f, 0.08f, 0.065f)))], 0.10f),
            new Piece(Palette.Skin, 0.05f, 0.05f, Both(s => [Limb(Bone.Thigh(s), Skeleton.Side(k.HipJoint, s), Skeleton.Side(k.Knee, s), 0.17f, 0.145f),
                Limb(Bone.Shin(s), Skeleton.Side(k.Knee, s), Skeleton.Side(k.Ankle, s), 0.15f, 0.12f)]), 0.1f),
            new Piece(Palette.Hair, 0.04f, 0.07f,
                [Ball(Bone.Head, F(0f, 0.045f, -0.04f), new(0.35f, 0.35f, 0.33f)).Cut(F(0f, 0.14f, 0.12f), new(0f, -1f, 0.95f)),
                .. isCapped ? [] : (Shape[])[Limb(Bone.Head, F(-0.13f, 0.31f, 0.20f), F(0.15f, 0.38f, 0.13f), 0.095f, 0.12f),
                    Limb(Bone.Head, F(0f, 0.35f, 0.02f), F(0.03f, 0.30f, -0.17f), 0.14f, 0.12f)]], 0.25f),
            .. isCapped ? [] : (Piece[])[new Piece(Palette.Red, 0.035f, 0.02f,
                [Sphere(Bone.Head, F(0f, 0.15f, -0.34f), 0.06f), Ring(Bone.Head, F(0f, 0.15f, 0f), 0.298f, 0.283f, 0.048f),
                Limb(Bone.Head, F(0.02f, 0.14f, -0.35f), F(0.15f, -0.02f, -0.50f), 0.05f, 0.035f),
                Limb(Bone.Head, F(-0.02f, 0.14f, -0.35f), F(-0.10f, -0.08f, -0.46f), 0.05f, 0.035f)], 0.3f)],
            new Piece(Palette.White, 0.02f, 0.01f, Both(s => Ball(Bone.Head, E(0.125f, 0.02f, 0.265f, s), new(0.082f, 0.095f, 0.055f))), 0.3f),
            new Piece(Palette.Ink, 0.014f, 0.01f, Both(s => Ball(Bone.Head, E(0.112f, 0.015f, 0.312f, s), new(0.043f, 0.058f, 0.025f))), 0.8f),
            new Piece(Palette.White, 0.009f, 0.01f,
                Both(s => Ball(Bone.Head, E(0.112f, 0.015f, 0.312f, s) + new Vector3(-0.014f, 0.024f, 0.016f), new Vector3(0.014f, 0.016f, 0.014f))), 0.8f),
            new Piece(Palette.Hair, 0.014f, 0.01f, Both(s => Limb(Bone.Head, E(0.055f, 0.105f, 0.305f, s), E(0.20f, 0.135f, 0.235f, s), 0.03f, 0.022f))),
            new Piece(Palette.Lips, 0.009f, 0.02f, [Limb(Bone.Head, F(-0.09f, -0.168f, 0.290f), F(-0.03f, -0.190f, 0.300f), 0.014f, 0.020f),
                Limb(Bone.Head, F(-0.03f, -0.190f, 0.300f), F(0.045f, -0.188f, 0.299f), 0.020f, 0.021f),
                Limb(Bone.Head, F(0.045f, -0.188f, 0.299f), F(0.125f, -0.145f, 0.265f), 0.021f, 0.013f)]),
        ]);
    }
}
