/*
 * Collects the coloured pieces of a stocky figure and turns them into a sculpture. The constructor
 * takes joints, girth and head size from the rig; On and Sized measure in head sizes, At widens
 * with the girth, and Both and Around repeat a shape. Body, Face and Eyes are ready-made sets that
 * end in Add, which stores one piece and returns the same object, so calls can be chained. Build
 * comes last and hands over what has been added so far.
 */
using Korvane.Game.Data;

namespace Korvane.Desktop.Meshes;

/// <summary>What all stocky figures share. Kinds add headgear, tools and their own colours.</summary>
public sealed class FigureParts
{
    /// <summary>
    /// Head shapes scale with _size alone. Through At, x grows in full with _girth and z by half of
    /// the change: a girth of 1.4 widens x by 1.4 and z by 1.2.
    /// </summary>
    private readonly float _girth, _size;
    private readonly Skeleton _joints;
    private readonly List<Piece> _pieces = [];

    public FigureParts(FigureRig rig)
    {
        (_joints, _girth, _size) = (rig.Skeleton, rig.Girth, rig.Head);
        // A larger head also sits higher: size 1 puts its middle at 1.42, size 1.5 at 1.53. An
        // initializer that sets Head runs after this and replaces it.
        Head = new Vector3(0f, 1.20f + 0.22f * _size, 0.02f);
    }

    /// <summary>Middle of the head.</summary>
    public Vector3 Head { get; init; }

    public uint Trousers { get; init; } = Palette.Trousers;
    public uint Skin { get; init; } = Palette.Skin;
    public uint Mittens { get; init; } = Palette.White;
    public uint Shoes { get; init; } = 0xF2EFFF;
    public uint Top { get; init; } = Palette.White;
    public bool IsTopTinted { get; init; } = true;

    /// <summary>A point of the head in units of its size.</summary>
    public Vector3 On(float x, float y, float z) => Head + new Vector3(x, y, z) * _size;

    /// <summary>
    /// Only the offset goes to its side; Head is added afterwards, so a head moved off the middle
    /// takes both ears or eyes with it.
    /// </summary>
    public Vector3 On(float x, float y, float z, int side) => Head + Skeleton.Side(new Vector3(x, y, z) * _size, side);

    /// <summary>A point of the body; x grows with the girth.</summary>
    public Vector3 At(float x, float y, float z, int side = 0) => Skeleton.Side(new Vector3(x * _girth, y, z * (0.5f + 0.5f * _girth)), side);

    /// <summary>
    /// Lengths for radii, so unlike On nothing of Head is added.
    /// </summary>
    public Vector3 Sized(float x, float y, float z) => new Vector3(x, y, z) * _size;
    public float Sized(float x) => x * _size;
    public Vector3 Hand(int side) => Skeleton.Side(_joints.Hand, side);
    public Skeleton Joints => _joints;

    public static Shape[] Both(Func<int, Shape> side) => [side(0), side(1)];
    /// <summary>
    /// Side 0 comes first, then side 1, joined in one array so that both sides belong to the same
    /// piece.
    /// </summary>
    public static Shape[] Both(Func<int, Shape[]> side) => [.. side(0), .. side(1)];

    /// <summary>As many at equal angles, on a circle or from end to end of a part of it.</summary>
    public static Shape[] Around(int count, Func<float, Shape> at, float range = MathF.Tau) =>
        [.. Enumerable.Range(0, count).Select(i => at(range * i / (range >= MathF.Tau ? count : count - 1)))];

    /// <summary>
    /// The order of the calls is the order of the pieces in the sculpture.
    /// </summary>
    public FigureParts Add(uint colour, float cell, float blend, Shape[] shapes, float gloss = 0.1f, bool tinted = false, float glow = 0f)
    {
        _pieces.Add(new Piece(colour, cell, blend, shapes, gloss, tinted, glow));
        return this;
    }

    /// <summary>Jacket, trousers, hands and shoes.</summary>
    public FigureParts Body()
    {
        var g = _girth;
        var k = _joints;
        // Heavy ones carry their weight in front.
        var belly = MathF.Max(0f, g - 1.15f);
        // The belly stays 0 up to a girth of 1.15. At 1.35 it is 0.2, which moves the hips forward
        // from 0.01 to 0.034 and makes them 0.194 high instead of 0.17.
        Add(Top, 0.06f, 0.12f, [
            Shape.Ball(Bone.Chest, new(0f, 0.95f, belly * 0.05f), new(0.31f * g, 0.25f, 0.23f * g)),
            Shape.Ball(Bone.Hips, new(0f, 0.70f, 0.01f + belly * 0.12f), new(0.27f * g, 0.17f + belly * 0.12f, 0.23f * g)),
            .. Both(s => Shape.Limb(Bone.UpperArm(s), Skeleton.Side(k.Shoulder, s), Skeleton.Side(k.Elbow, s), 0.125f, 0.115f))], 0.08f, IsTopTinted);
        Add(Trousers, 0.06f, 0.06f, [
            Shape.Ball(Bone.Hips, new(0f, 0.59f, 0f), new(0.26f * g, 0.12f, 0.215f * g)),
            .. Both(s => [Shape.Limb(Bone.Thigh(s), Skeleton.Side(k.HipJoint, s), Skeleton.Side(k.Knee, s), 0.135f, 0.12f),
                Shape.Limb(Bone.Shin(s), Skeleton.Side(k.Knee, s), Skeleton.Side(k.Ankle, s), 0.12f, 0.105f)])]);
        Add(Skin, 0.06f, 0.05f, Both(s => Shape.Limb(Bone.LowerArm(s), Skeleton.Side(k.Elbow, s), Skeleton.Side(k.Hand, s), 0.085f, 0.085f)), 0.06f);
        // The small offsets are added before the change of side, so the thumb ends up at the
        // matching place on either hand.
        Add(Mittens, 0.06f, 0.05f, Both(s =>
            [Shape.Ball(Bone.LowerArm(s), Skeleton.Side(k.Hand + new Vector3(0.02f, -0.05f, 0.02f), s), new Vector3(0.14f, 0.15f, 0.15f)),
            Shape.Sphere(Bone.LowerArm(s), Skeleton.Side(k.Hand + new Vector3(-0.07f, -0.03f, 0.11f), s), 0.06f)]), 0.2f);
        // The centre is as high as the ball's half-height, 0.09, so the soles just touch the
        // ground at 0 whatever the height of the ankle.
        return Add(Shoes, 0.06f, 0.04f,
            Both(s => Shape.Ball(Bone.Shin(s), Skeleton.Side(new Vector3(k.Ankle.X, 0.09f, 0.07f), s), new Vector3(0.125f, 0.09f, 0.20f))), 0.2f);
    }

    /// <summary>A bare head with ears, nose and the angry face.</summary>
    public FigureParts Face()
    {
        Add(Skin, 0.055f, 0.05f, [
            Shape.Ball(Bone.Head, Head, Sized(0.31f, 0.315f, 0.30f)), Shape.Ball(Bone.Head, On(0f, -0.05f, 0.30f), Sized(0.05f, 0.045f, 0.05f)),
            .. Both(s => Shape.Ball(Bone.Head, On(0.31f, -0.02f, -0.02f, s), Sized(0.05f, 0.075f, 0.06f)))], 0.06f);
        Add(Palette.Ink, 0.03f, 0.01f, [Shape.Limb(Bone.Head, On(-0.06f, -0.155f, 0.265f), On(0.07f, -0.145f, 0.265f), 0.022f, 0.022f)]);
        return Eyes(Palette.Ink);
    }

    /// <param name="forward">For faces that stand out further than a bare head.</param>
    public FigureParts Eyes(uint brows, float forward = 0f)
    {
        // White, pupil and brow are separate pieces because each has one colour. The pupil reaches
        // 0.333 head sizes forward and the white 0.315, so the pupil stays visible; forward moves
        // all three alike and keeps that distance.
        Add(Palette.White, 0.04f, 0.01f, Both(s => Shape.Ball(Bone.Head, On(0.115f, 0.04f, 0.265f + forward, s), Sized(0.075f, 0.085f, 0.05f))), 0.3f);
        Add(Palette.Ink, 0.03f, 0.01f, Both(s => Shape.Ball(Bone.Head, On(0.095f, 0.03f, 0.305f + forward, s), Sized(0.036f, 0.045f, 0.028f))));
        // The inner end lies lower than the outer one, 0.09 against 0.14, and that slope makes the
        // face angry.
        return Add(brows, 0.03f, 0.01f,
            Both(s => Shape.Limb(Bone.Head, On(0.05f, 0.09f, 0.268f + forward, s), On(0.185f, 0.14f, 0.185f + forward, s), 0.034f, 0.028f)));
    }

    /// <summary>
    /// The list is spread into a new collection, so a later Add does not reach a sculpture that is
    /// already built.
    /// </summary>
    public Sculpture Build() => new([.. _pieces]);
}
