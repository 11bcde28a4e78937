using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>What several heroes share: hands that hold something, boots with soles, and faces that one looks at from near.</summary>
internal static class HeroParts
{
    public static FigureParts Begin(string mesh)
    {
        var rig = Rigs.Of(mesh);
        return new FigureParts(rig) { Head = rig.Skeleton.Neck + new Vector3(0f, 0.03f + 0.22f * rig.Head, 0.02f) };
    }

    /// <summary>The sides of a thing that exists once, on one hand.</summary>
    public const int Right = 0, Left = 1;

    /// <summary>Long things lean away from the head by this part of their length, or they would hide the face.</summary>
    public const float Outwards = 0.28f;

    /// <summary>A point seen from the fist. What is held points forward (z) while the arm hangs, and so up when the elbow bends.</summary>
    public static Vector3 Grip(this FigureParts f, int side, float x, float y, float z) =>
        f.Hand(side) + Skeleton.Side(new Vector3(x + 0.01f, y - 0.06f, z + 0.02f), side);

    public static Vector3 Shoulder(this FigureParts f, int side) => Skeleton.Side(f.Joints.Shoulder, side);
    public static Vector3 Elbow(this FigureParts f, int side) => Skeleton.Side(f.Joints.Elbow, side);
    public static Vector3 Knee(this FigureParts f, int side) => Skeleton.Side(f.Joints.Knee, side);
    public static Vector3 Ankle(this FigureParts f, int side) => Skeleton.Side(f.Joints.Ankle, side);

    /// <summary>A point of the trunk: x in its width, y from the hips (0) to the neck (1).</summary>
    public static Vector3 Trunk(this FigureParts f, float x, float y, float z, int side = 0)
    {
        var k = f.Joints;
        return f.At(x, k.HipJoint.Y + (k.Neck.Y - k.HipJoint.Y) * y, z, side);
    }

    public static FigureParts Torso(this FigureParts f, uint colour, float chest = 0.29f, float waist = 0.23f, float deep = 0.2f, float gloss = 0.1f) =>
        f.Add(colour, 0.04f, 0.1f,
    [
        Ball(Bone.Chest, f.Trunk(0f, 0.68f, 0f), f.At(chest, 0.22f, deep)), Ball(Bone.Hips, f.Trunk(0f, 0.22f, 0.005f), f.At(waist, 0.2f, deep * 0.92f)),
        Limb(Bone.Chest, f.Trunk(0f, 0.8f, -0.01f), f.Trunk(0f, 1.04f, 0.01f), 0.12f, 0.09f),
    ], gloss);

    public static FigureParts Sleeves(this FigureParts f, uint colour, float from = 0.125f, float to = 0.11f, float gloss = 0.1f) =>
        f.Add(colour, 0.036f, 0.04f, Both(s => [Limb(Bone.UpperArm(s), f.Shoulder(s), f.Elbow(s), from, to)]), gloss);

    public static FigureParts Forearms(this FigureParts f, uint colour, float from = 0.085f, float to = 0.078f, float gloss = 0.1f) =>
        f.Add(colour, 0.034f, 0.04f, Both(s => [Limb(Bone.LowerArm(s), f.Elbow(s), f.Hand(s), from, to)]), gloss);

    /// <summary>Closed around a shaft that runs forward.</summary>
    public static FigureParts Fists(this FigureParts f, uint colour, float size = 1f, float gloss = 0.1f) => f.Add(colour, 0.024f, 0.025f, Both(s =>
    [
        Ball(Bone.LowerArm(s), f.Grip(s, 0f, 0.005f, 0f), new Vector3(0.088f, 0.098f, 0.108f) * size),
        .. Enumerable.Range(0, 4).Select(i => Limb(Bone.LowerArm(s), f.Grip(s, 0.055f * size, -0.045f * size, (-0.07f + i * 0.047f) * size),
            f.Grip(s, -0.03f * size, -0.088f * size, (-0.066f + i * 0.045f) * size), 0.032f * size, 0.03f * size)),
        Limb(Bone.LowerArm(s), f.Grip(s, -0.07f * size, 0.02f * size, 0.03f * size), f.Grip(s, -0.075f * size, -0.045f * size, 0.075f * size),
            0.036f * size, 0.032f * size),
    ]), gloss);

    public static FigureParts Legs(this FigureParts f, uint colour, float thigh = 0.135f, float shin = 0.105f, float gloss = 0.06f) =>
        f.Add(colour, 0.04f, 0.06f,
    [
        Ball(Bone.Hips, f.Trunk(0f, 0.05f, 0f), f.At(0.245f, 0.12f, 0.19f)),
        .. Both(s => [Limb(Bone.Thigh(s), Skeleton.Side(f.Joints.HipJoint, s), f.Knee(s), thigh, shin * 1.08f),
            Limb(Bone.Shin(s), f.Knee(s), f.Ankle(s), shin * 1.06f, shin)]),
    ], gloss);

    /// <param name="high">Of the shaft, as a part of the shin.</param>
    public static FigureParts Boots(this FigureParts f, uint colour, uint sole, uint cuff, float high = 0.45f, float size = 1f, float gloss = 0.35f)
    {
        Vector3 Foot(int s, float x, float y, float z) => (f.Ankle(s) with { Y = 0f }) + Skeleton.Side(new Vector3(x, y, z) * size, s);
        f.Add(colour, 0.032f, 0.05f, Both(s => [Ball(Bone.Shin(s), Foot(s, 0f, 0.1f, 0.085f), new Vector3(0.118f, 0.088f, 0.175f) * size),
            Limb(Bone.Shin(s), Foot(s, 0f, 0.13f, -0.01f), Vector3.Lerp(f.Ankle(s), f.Knee(s), high), 0.112f * size, 0.125f * size)]), gloss);
        f.Add(sole, 0.028f, 0.02f, Both(s =>
            [Ball(Bone.Shin(s), Foot(s, 0f, 0.045f, 0.085f), new Vector3(0.13f, 0.05f, 0.19f) * size).Cut(Foot(s, 0f, 0.012f, 0f), -Vector3.UnitY, 0.02f)]),
            0.1f);
        return f.Add(cuff, 0.026f, 0.02f,
            Both(s => [Ring(Bone.Shin(s), Vector3.Lerp(f.Ankle(s), f.Knee(s), high + 0.05f), 0.118f * size, 0.118f * size, 0.032f * size)]), gloss);
    }

    /// <summary>A bare head: cheeks, chin, ears and a nose.</summary>
    public static FigureParts Head(this FigureParts f, uint skin, float jaw = 1f, float nose = 1f, bool hasEars = true) => f.Add(skin, 0.034f, 0.06f,
    [
        Ball(Bone.Head, f.On(0f, 0.02f, 0f), f.Sized(0.325f, 0.315f, 0.30f)), Ball(Bone.Head, f.On(0f, -0.15f, 0.075f), f.Sized(0.235f * jaw, 0.155f, 0.205f)),
        Ball(Bone.Head, f.On(0f, -0.055f, 0.30f), f.Sized(0.042f, 0.042f, 0.05f) * nose),
        .. hasEars ? Both(s => Ball(Bone.Head, f.On(0.325f, -0.02f, -0.02f, s), f.Sized(0.05f, 0.08f, 0.06f))) : [],
    ], 0.08f);

    /// <summary>Large eyes with a coloured ring and the light of the hall in them.</summary>
    /// <param name="forward">For faces that stand out further than a bare head.</param>
    public static FigureParts Gaze(this FigureParts f, uint iris, float size = 1f, float apart = 0.13f, float y = 0.01f, float forward = 0f, float glow = 0f)
    {
        Vector3 E(float x, float up, float z, int s) => f.On(apart + x * size, y + up * size, z + forward, s);
        f.Add(Palette.White, 0.02f, 0.01f, Both(s => Ball(Bone.Head, E(0f, 0f, 0.252f, s), f.Sized(0.088f, 0.112f, 0.055f) * size)), 0.4f, glow: 0.08f);
        f.Add(iris, 0.015f, 0.01f, Both(s => Ball(Bone.Head, E(-0.012f, -0.004f, 0.284f, s), f.Sized(0.062f, 0.084f, 0.032f) * size)), 0.8f, glow: glow);
        f.Add(Palette.Ink, 0.012f, 0.01f, Both(s => Ball(Bone.Head, E(-0.014f, -0.006f, 0.3f, s), f.Sized(0.04f, 0.058f, 0.024f) * size)), 0.9f);
        // The light comes from one side, also in the other eye.
        return f.Add(Palette.White, 0.008f, 0.008f,
            Both(s => [Sphere(Bone.Head, E(-0.014f, 0.03f, 0.316f, s) + f.Sized(-0.016f, 0f, 0f), f.Sized(0.017f) * size),
            Sphere(Bone.Head, E(-0.014f, -0.034f, 0.314f, s) + f.Sized(0.016f, 0f, 0f), f.Sized(0.01f) * size)]), 0.2f, glow: 0.5f);
    }

    /// <param name="anger">How much lower the inner ends are.</param>
    public static FigureParts Brows(this FigureParts f, uint colour, float anger = 0.035f, float thick = 1f, float y = 0.15f, float forward = 0f) =>
        f.Add(colour, 0.015f, 0.012f, Both(s =>
    [
        Limb(Bone.Head, f.On(0.055f, y - anger, 0.275f + forward, s), f.On(0.14f, y + 0.012f, 0.26f + forward, s), f.Sized(0.024f) * thick,
        f.Sized(0.026f) * thick),
        Limb(Bone.Head, f.On(0.14f, y + 0.012f, 0.26f + forward, s), f.On(0.215f, y - 0.004f, 0.208f + forward, s), f.Sized(0.026f) * thick,
            f.Sized(0.015f) * thick),
    ]));

    /// <param name="smile">How far the corners rise; below 0 they hang.</param>
    /// <param name="skew">Lifts one corner more than the other.</param>
    public static FigureParts Mouth(this FigureParts f, uint colour = Palette.Lips, float smile = 0.03f, float skew = 0f, float wide = 0.085f,
        float y = -0.165f, float forward = 0f)
    {
        var middle = f.On(0f, y, 0.281f + forward);
        Vector3 Corner(int s) => f.On(wide, y + smile + (s == 0 ? skew : 0f), 0.262f + forward, s);
        return f.Add(colour, 0.01f, 0.015f,
            Both(s => [Limb(Bone.Head, middle, Vector3.Lerp(middle, Corner(s), 0.6f) - new Vector3(0f, smile * 0.28f, 0f), f.Sized(0.017f), f.Sized(0.016f)),
            Limb(Bone.Head, Vector3.Lerp(middle, Corner(s), 0.6f) - new Vector3(0f, smile * 0.28f, 0f), Corner(s), f.Sized(0.016f), f.Sized(0.011f))]));
    }

    public static FigureParts Blush(this FigureParts f, uint colour = 0xFF9A8A) =>
        f.Add(colour, 0.02f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.2f, -0.1f, 0.205f, s), f.Sized(0.048f, 0.032f, 0.03f))), 0.05f);

    /// <summary>A strand that thins out along its points.</summary>
    public static Shape[] Strand(int bone, float from, float to, params Vector3[] points)
    {
        float At(int i) => from + (to - from) * i / (points.Length - 1);
        return [.. Enumerable.Range(0, points.Length - 1).Select(i => Limb(bone, points[i], points[i + 1], At(i), At(i + 1)))];
    }
}
