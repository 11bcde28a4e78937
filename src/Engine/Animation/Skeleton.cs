using System.Numerics;

namespace Korvane.Engine;

/// <summary>The bones of a figure. Side 0 is its right (+x), side 1 its left; figures face +z.</summary>
public static class Bone
{
    public const int Hips = 0, Chest = 1, Head = 2, Count = 11;
    public static int UpperArm(int side) => 3 + side;
    public static int LowerArm(int side) => 5 + side;
    public static int Thigh(int side) => 7 + side;
    public static int Shin(int side) => 9 + side;
}

/// <summary>Joint positions at rest, given for the right side. A pose is one rotation per bone; parents carry their children.</summary>
public sealed record Skeleton(Vector3 Hips, Vector3 Chest, Vector3 Neck, Vector3 Shoulder, Vector3 Elbow, Vector3 Hand,
    Vector3 HipJoint, Vector3 Knee, Vector3 Ankle)
{
    private static readonly int[] Parents = [-1, 0, 1, 1, 1, 3, 4, 0, 0, 7, 8];

    public static Vector3 Side(Vector3 right, int side) => side == 0 ? right : right with { X = -right.X };

    public Vector3 Joint(int bone) => bone switch
    {
        Bone.Hips => Hips,
        Bone.Chest => Chest,
        Bone.Head => Neck,
        3 or 4 => Side(Shoulder, bone - 3),
        5 or 6 => Side(Elbow, bone - 5),
        7 or 8 => Side(HipJoint, bone - 7),
        _ => Side(Knee, bone - 9),
    };

    /// <summary>Writes the matrix of each bone: it carries points of the figure at rest to the world.</summary>
    public void Solve(Pose pose, in Matrix4x4 placement, Span<Matrix4x4> bones)
    {
        for (var b = 0; b < Bone.Count; b++)
        {
            var joint = Joint(b);
            var turn = pose.Turn[b];
            var local = Matrix4x4.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
            // Turn about the joint: out of it, round, and back.
            local.Translation = joint - Vector3.TransformNormal(joint, local) + (b == 0 ? pose.Lift : default);
            bones[b] = local * (b == 0 ? placement : bones[Parents[b]]);
        }
    }
}

/// <summary>Rotations in radians (x: bow forward, y: turn right, z: lean) and the offset of the hips.</summary>
public sealed class Pose
{
    public readonly Vector3[] Turn = new Vector3[Bone.Count];
    public Vector3 Lift;

    public void Clear()
    {
        Array.Clear(Turn);
        Lift = default;
    }

    public void CopyFrom(Pose other)
    {
        other.Turn.CopyTo(Turn, 0);
        Lift = other.Lift;
    }

    /// <summary>Moves this pose towards another: 0 leaves it, 1 makes it the other.</summary>
    public void Blend(Pose other, float amount)
    {
        for (var i = 0; i < Turn.Length; i++) Turn[i] = Vector3.Lerp(Turn[i], other.Turn[i], amount);
        Lift = Vector3.Lerp(Lift, other.Lift, amount);
    }
}
