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

    /// <summary>About where it is and how large: enough to tell whether it is seen.</summary>
    public virtual Matrix4x4 Place => Bones[0];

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
    private static int _poses;
    private readonly Matrix4x4[] _bones = new Matrix4x4[Bone.Count];
    private int _solvedAt = -1;

    public required Skeleton Skeleton { get; init; }
    public Pose Pose { get; } = new();

    /// <summary>Swells the head about the neck, whatever the clip does.</summary>
    public float HeadSize { get; set; } = 1f;

    /// <summary>The bones are written by the game, not by the pose. It begins with them as they are.</summary>
    public bool IsLaidByGame
    {
        get;
        set
        {
            if (value) _ = Bones;
            field = value;
        }
    }

    public override Matrix4x4 Place => IsLaidByGame ? _bones[0] : Matrix4x4.CreateTranslation(Pose.Lift) * Transform.World;
    public override ReadOnlySpan<Matrix4x4> Bones => Laid();
    public ref Matrix4x4 BoneMatrix(int bone) => ref Laid()[bone];

    /// <summary>Where a point of the figure at rest is now, carried by one of its bones.</summary>
    public Vector3 PointOn(int bone, Vector3 atRest) => Vector3.Transform(atRest, Laid()[bone]);

    /// <summary>Once a frame, when somebody first asks: most of a large crowd is out of sight.</summary>
    private Matrix4x4[] Laid()
    {
        if (_solvedAt != _poses) Solve();
        return _bones;
    }

    /// <summary>Every animator has moved its figure on.</summary>
    internal static void BeginPoses() => _poses++;

    /// <summary>Lays the bones by the pose. Only who changed the pose himself must call it.</summary>
    public void Solve()
    {
        _solvedAt = _poses;
        if (IsLaidByGame) return;
        Skeleton.Solve(Pose, Transform.World, _bones);
        if (HeadSize == 1f) return;
        var swell = Matrix4x4.CreateScale(HeadSize);
        swell.Translation = Skeleton.Neck * (1f - HeadSize);
        _bones[Bone.Head] = swell * _bones[Bone.Head];
    }
}

/// <summary>
/// A tube whose cross-sections are laid by the game, such as a rubber arm. Each matrix is one cross-section: x and y as long
/// as the radius, z pointing on and as long as the way to the next one, which makes the tube bend smoothly between them.
/// </summary>
public class ChainModel(int bones) : Model
{
    public Matrix4x4[] Chain { get; } = new Matrix4x4[bones];
    public override ReadOnlySpan<Matrix4x4> Bones => Chain;

    /// <summary>Lays the tube through world points, one for each bone, with a radius at each.</summary>
    public void Lay(ReadOnlySpan<Vector3> points, ReadOnlySpan<float> radii)
    {
        var last = Chain.Length - 1;
        Vector3 x = default, before = default;
        for (var i = 0; i <= last; i++)
        {
            var way = i == 0 ? points[1] - points[0] : i == last ? points[last] - points[last - 1] : (points[i + 1] - points[i - 1]) * 0.5f;
            var z = way.LengthSquared() > 1e-10f ? Vector3.Normalize(way) : i == 0 ? Vector3.UnitZ : before;
            // Each cross-section keeps the turn of the one before, so that the tube never twists.
            x = i == 0 ? Vector3.Cross(MathF.Abs(z.Y) > 0.95f ? Vector3.UnitZ : Vector3.UnitY, z) : x - z * Vector3.Dot(x, z);
            x = x.LengthSquared() > 1e-8f ? Vector3.Normalize(x) : Vector3.Normalize(Vector3.Cross(z, MathF.Abs(z.X) < 0.7f ? Vector3.UnitX : Vector3.UnitY));
            var (a, b, at, r) = (x, Vector3.Cross(z, x), points[i], radii[i]);
            Chain[i] = new Matrix4x4(a.X * r, a.Y * r, a.Z * r, 0f, b.X * r, b.Y * r, b.Z * r, 0f, way.X, way.Y, way.Z, 0f, at.X, at.Y, at.Z, 1f);
            before = z;
        }
    }
}
