/*
 * Describes simple solids by a signed distance, negative inside, and keeps a box around each for
 * quick rejection. A factory such as Limb or Slab sets the fields of its kind and the box; Turned
 * and Cut then return changed copies. Distance asks Whole for the uncut solid and trims the result
 * by up to two planes. The planes are tested against the point as given, not the turned one, so
 * Turned leaves earlier cuts where they were.
 */
using System.IO.Hashing;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Korvane.Desktop.Meshes;

/// <summary>One soft volume, given by its distance function, that follows one bone.</summary>
public sealed record Shape
{
    private enum Kind { Limb, Ball, Ring, Slab }

    private Kind _kind;
    /// <summary>
    /// A limb keeps one end in _a and the way to the other in _b; the other kinds keep their centre
    /// in _a and their extents in _size.
    /// </summary>
    private Vector3 _a, _b, _size;
    private float _ra, _rb, _perLength;
    private Quaternion _turn = Quaternion.Identity;
    private Vector4 _cut, _cut2;
    private float _soft;

    public int Bone { get; private init; }
    public Vector3 Min { get; private set; }
    public Vector3 Max { get; private set; }

    /// <summary>A cone with two round ends.</summary>
    public static Shape Limb(int bone, Vector3 a, Vector3 b, float ra, float rb)
    {
        // The larger radius pads both ends, whichever lies outermost. The floor of 1e-6 under the
        // squared length keeps a limb of no length from dividing by zero.
        var round = new Vector3(MathF.Max(ra, rb));
        return new Shape
        {
            Bone = bone, _kind = Kind.Limb, _a = a, _b = b - a, _ra = ra, _rb = rb, _perLength = 1f / MathF.Max((b - a).LengthSquared(), 1e-6f),
            Min = Vector3.Min(a, b) - round, Max = Vector3.Max(a, b) + round,
        };
    }

    public static Shape Ball(int bone, Vector3 centre, Vector3 radii) =>
        new() { Bone = bone, _kind = Kind.Ball, _a = centre, _size = radii, Min = centre - radii, Max = centre + radii };

    public static Shape Sphere(int bone, Vector3 centre, float radius) => Ball(bone, centre, new Vector3(radius));

    /// <summary>A lying ring: belts, cuffs, headbands.</summary>
    public static Shape Ring(int bone, Vector3 centre, float x, float z, float thickness)
    {
        var size = new Vector3(x + thickness, thickness, z + thickness);
        return new Shape { Bone = bone, _kind = Kind.Ring, _a = centre, _size = new(x, 0f, z), _ra = thickness, Min = centre - size, Max = centre + size };
    }

    /// <summary>A box with round edges.</summary>
    public static Shape Slab(int bone, Vector3 centre, Vector3 half, float round) =>
        new() { Bone = bone, _kind = Kind.Slab, _a = centre, _size = half, _ra = Smallest(round, half), Min = centre - half, Max = centre + half };

    /// <summary>
    /// An edge radius above the smallest half extent would turn the inner box in Whole inside out.
    /// </summary>
    private static float Smallest(float round, Vector3 half) => MathF.Min(round, MathF.Min(half.X, MathF.Min(half.Y, half.Z)));

    /// <summary>Turns it about its centre; degrees, pitch then yaw then roll. Not for limbs, which have two ends.</summary>
    public Shape Turned(float pitch, float yaw, float roll)
    {
        var half = (Max - Min) / 2f;
        // Half the diagonal holds the box at any angle: halves of 3, 4 and 0 give a reach of 5.
        var reach = new Vector3(half.Length());
        // The inverse brings a sampled point back into the unturned frame, where Whole measures
        // it.
        return this with { _turn = Quaternion.Inverse(Geometry.Euler(pitch, yaw, roll)), Min = _a - reach, Max = _a + reach };
    }

    /// <summary>Takes away the side of a plane that its normal points to, with a rounded rim. Works twice.</summary>
    public Shape Cut(Vector3 point, Vector3 normal, float soft = 0.05f)
    {
        // With a unit normal the plane yields a true distance: point (0, 0.58, 0) and normal +y
        // put a height of 1 at 0.42 inside the removed side.
        var n = Vector3.Normalize(normal);
        var plane = new Vector4(n, -Vector3.Dot(n, point));
        // All zeros stand for no cut. Both planes share _soft, so the second call also sets the
        // rim of the first.
        return _cut == default ? this with { _cut = plane, _soft = soft } : this with { _cut2 = plane, _soft = soft };
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float Distance(Vector3 p)
    {
        var d = Whole(p);
        if (_cut == default) return d;
        d = Cut(d, Vector4.Dot(_cut, new Vector4(p, 1f)));
        return _cut2 == default ? d : Cut(d, Vector4.Dot(_cut2, new Vector4(p, 1f)));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float Cut(float a, float b)
    {
        // The larger of the two, raised where they differ by less than _soft; when equal, by a
        // quarter of it, 0.0125 for 0.05.
        var h = MathF.Max(_soft - MathF.Abs(a - b), 0f);
        return MathF.Max(a, b) + h * h / (4f * _soft);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float Whole(Vector3 p)
    {
        var q = p - _a;
        if (_kind == Kind.Limb)
        {
            var t = Math.Clamp(Vector3.Dot(q, _b) * _perLength, 0f, 1f);
            return (q - _b * t).Length() - (_ra + (_rb - _ra) * t);
        }
        if (!_turn.IsIdentity) q = Vector3.Transform(q, _turn);
        switch (_kind)
        {
            case Kind.Ball:
                float k0 = (q / _size).Length(), k1 = (q / (_size * _size)).Length();
                // An estimate that is exact for spheres: radius 2 and a point 3 away give 1.5 *
                // 0.5 / 0.75 = 1. At the centre k1 reaches zero, so a fixed depth stands in.
                return k1 < 1e-5f ? -_size.X : k0 * (k0 - 1f) / k1;
            case Kind.Ring:
                var wide = _size.X / _size.Z;
                // Stretching z turns the ellipse into a circle of radius _size.X.
                var around = MathF.Sqrt(q.X * q.X + q.Z * q.Z * wide * wide) - _size.X;
                return MathF.Sqrt(around * around + q.Y * q.Y) - _ra;
            default:
                var r = Vector3.Abs(q) - _size + new Vector3(_ra);
                return Vector3.Max(r, Vector3.Zero).Length() + MathF.Min(MathF.Max(r.X, MathF.Max(r.Y, r.Z)), 0f) - _ra;
        }
    }

    /// <summary>All that makes its form, so that equal shapes give equal bytes.</summary>
    public void AddTo(XxHash128 key) => key.Append(MemoryMarshal.AsBytes(
        (ReadOnlySpan<Vector4>)[new(_a, _ra), new(_b, _rb), new(_size, _soft), _turn.AsVector4(), _cut, _cut2, new(Bone, (int)_kind, _perLength, 0f)]));

    /// <summary>Whether it is surely farther away than that; far cheaper than its distance.</summary>
    public bool IsBeyond(Vector3 p, float distance) => (p - Vector3.Clamp(p, Min, Max)).LengthSquared() > distance * MathF.Abs(distance);
}
