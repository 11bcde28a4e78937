using System.Numerics;

namespace Korvane.Engine;

/// <summary>A mesh shown at its object's place. The window looks the name up in its list of meshes.</summary>
public class Model : Component
{
    public string Mesh { get; set; } = "";

    /// <summary>Multiplies the parts of the mesh that are painted as tintable.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>0 to 1: towards white, for a hit.</summary>
    public float Flash { get; set; }

    /// <summary>0 to 1: towards grey, for poison and death.</summary>
    public float Grey { get; set; }
    public bool CastsShadow { get; set; } = true;

    /// <summary>Bone matrices in the world; one for a rigid model.</summary>
    public virtual ReadOnlySpan<Matrix4x4> Bones
    {
        get
        {
            _single[0] = Transform.World;
            return _single;
        }
    }

    private readonly Matrix4x4[] _single = new Matrix4x4[1];
}

/// <summary>A model with a skeleton, posed by the animator of its object each frame.</summary>
public class Figure : Model
{
    private readonly Matrix4x4[] _bones = new Matrix4x4[Bone.Count];

    public required Skeleton Skeleton { get; init; }
    public Pose Pose { get; } = new();
    public override ReadOnlySpan<Matrix4x4> Bones => _bones;

    public ref readonly Matrix4x4 BoneMatrix(int bone) => ref _bones[bone];

    /// <summary>Where a point of the figure at rest is now, carried by one of its bones.</summary>
    public Vector3 PointOn(int bone, Vector3 atRest) => Vector3.Transform(atRest, _bones[bone]);

    public void Solve() => Skeleton.Solve(Pose, Transform.World, _bones);
}

/// <summary>A model whose bones are laid by the game, such as a rubber arm.</summary>
public class ChainModel(int bones) : Model
{
    public Matrix4x4[] Chain { get; } = new Matrix4x4[bones];
    public override ReadOnlySpan<Matrix4x4> Bones => Chain;
}
