/*
 * Builds shorts, shoes and a helmet from simple solids, each solid tied to a bone of the fighter's
 * rig. Every public method makes a new Sculpture of two pieces: a white one marked Tinted and a
 * gold one that is not. Paired parts are written once as a lambda over the side s, which Both
 * turns into a part for either side. Nearly all positions are typed numbers, so a change to the
 * rig's proportions has to be followed here by hand.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>Clothes over the fighter's own, sculpted on the same skeleton. The cloth takes the tint, the trimming does not.</summary>
public static class WornMeshes
{
    private static readonly Skeleton Joints = Rigs.Fighter.Skeleton;

    /// <summary>
    /// The legs are cut off level at a height of 0.48, and the gold rings at 0.505 sit just above
    /// that hem, so the cut and the rings must move together.
    /// </summary>
    public static Sculpture Shorts() => new(
        new Piece(Palette.White, 0.04f, 0.09f, [Ball(Bone.Hips, new(0f, 0.90f, 0f), new(0.345f, 0.19f, 0.265f)), Ball(Bone.Hips, new(0f, 0.76f, 0f), new(0.22f, 0.15f, 0.22f)),
            .. Both(s => Limb(Bone.Thigh(s), S(0.17f, 0.86f, 0f, s), S(0.25f, 0.55f, 0.02f, s), 0.195f, 0.228f).Cut(new(0f, 0.48f, 0f), -Vector3.UnitY))], 0.4f, Tinted: true),
        new Piece(Palette.Gold, 0.03f, 0.02f, [Ring(Bone.Hips, new(0f, 1.02f, 0f), 0.285f, 0.215f, 0.065f), Ball(Bone.Hips, new(0f, 1.02f, 0.27f), new(0.10f, 0.075f, 0.04f)),
            .. Both(s => Ring(Bone.Thigh(s), S(0.25f, 0.505f, 0.02f, s), 0.205f, 0.205f, 0.045f))], 0.7f));

    /// <summary>
    /// The ankle comes from the rig itself, so that end of the shoe follows the skeleton, while the
    /// points around it do not.
    /// </summary>
    public static Sculpture Shoes() => new(
        new Piece(Palette.White, 0.04f, 0.05f, Both(s => [Limb(Bone.Shin(s), S(0.225f, 0.37f, 0.01f, s), Skeleton.Side(Joints.Ankle, s), 0.18f, 0.165f),
            Ball(Bone.Shin(s), S(0.24f, 0.14f, 0.11f, s), new(0.185f, 0.145f, 0.29f))]), 0.5f, Tinted: true),
        new Piece(Palette.Gold, 0.03f, 0.02f, Both(s => [Ball(Bone.Shin(s), S(0.24f, 0.055f, 0.11f, s), new(0.215f, 0.08f, 0.325f)), Ring(Bone.Shin(s), S(0.225f, 0.46f, 0.01f, s), 0.16f, 0.16f, 0.05f),
            Sphere(Bone.Shin(s), S(0.40f, 0.30f, 0.01f, s), 0.055f)]), 0.7f));

    /// <summary>Open at the face and for the quiff.</summary>
    public static Sculpture Helmet()
    {
        // Every part of the helmet is an offset from this point, so moving it moves the whole
        // helmet, cuts included.
        var head = new Vector3(0f, 1.92f, 0.05f);
        // The shell is opened by two planes: one at z 0.05 + 0.14 = 0.19 for the face, one at y
        // 1.92 - 0.2 = 1.72 for the neck.
        return new Sculpture(
            new Piece(Palette.White, 0.035f, 0.05f, [Ball(Bone.Head, head + new Vector3(0f, 0.02f, -0.04f), new(0.385f, 0.385f, 0.365f)).Cut(head + new Vector3(0f, 0f, 0.14f), Vector3.UnitZ).Cut(head + new Vector3(0f, -0.2f, 0f), -Vector3.UnitY),
                Ring(Bone.Head, head + new Vector3(0f, 0.17f, 0f), 0.325f, 0.31f, 0.075f), .. Both(s => Limb(Bone.Head, head + Skeleton.Side(new(0.30f, 0.02f, 0.14f), s), head + Skeleton.Side(new(0.22f, -0.20f, 0.19f), s), 0.075f, 0.07f))], 0.5f, Tinted: true),
            new Piece(Palette.Gold, 0.03f, 0.02f, [Ball(Bone.Head, head + new Vector3(0f, 0.19f, 0.36f), new(0.09f, 0.06f, 0.05f)), .. Both(s => Ball(Bone.Head, head + Skeleton.Side(new(0.39f, 0f, -0.03f), s), new(0.045f, 0.10f, 0.09f)))], 0.7f));
    }

    private static Vector3 S(float x, float y, float z, int side) => Skeleton.Side(new Vector3(x, y, z), side);
}
