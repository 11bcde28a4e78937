/*
 * Simulates a limp body as 13 points whose speed is not stored but lies in the difference between
 * their present and previous places. Activate reads the points from the figure's current pose and
 * sets that difference; LateUpdate then advances them in fixed steps through Move, which applies
 * gravity, restores the link lengths and keeps the points inside floor and walls. Lay turns the
 * points back into one world matrix per bone. Nothing runs until Activate, which also measures the
 * links.
 */
using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// Lets a figure fall as a heap of limbs. Its joints are points that keep their distances to each other; they bounce
/// on a floor and off upright walls around the origin.
/// </summary>
public class Ragdoll : Component
{
    private const float Step = 1f / 90f, Bounce = 0.35f, Drag = 0.6f, Grip = 9f;
    private const int Passes = 6;

    // Points of the body; sides as in Bone
    private const int Head = 0;
    /// <summary>
    /// AtRest, BoneOf and the choice of thickness in Move rely on these numbers, so they must
    /// change together. Point 4, for instance, is the elbow of side 4 - 3 = 1.
    /// </summary>
    private static int Shoulder(int side) => 1 + side;
    private static int Elbow(int side) => 3 + side;
    private static int Hand(int side) => 5 + side;
    private static int Hip(int side) => 7 + side;
    private static int Knee(int side) => 9 + side;
    private static int Ankle(int side) => 11 + side;
    private const int Count = 13;

    /// <summary>
    /// Besides the limbs, links run down and diagonally across the trunk, so that it cannot fold or
    /// shear like a loose frame. Each index here is also the index into _length.
    /// </summary>
    private static readonly (int A, int B)[] Links = [.. MakeLinks()];

    private readonly Vector3[] _at = new Vector3[Count], _before = new Vector3[Count];

    /// <summary>Where the points were one step ago; <see cref="_before"/> also tells how they bounce.</summary>
    private readonly Vector3[] _last = new Vector3[Count];
    private readonly float[] _length = new float[Links.Length];
    /// <summary>
    /// Game time not yet simulated; less than one step remains after each LateUpdate.
    /// </summary>
    private float _owed;

    public required Figure Figure { get; init; }

    /// <summary>Follows the middle of the hips while the body lies about.</summary>
    public Transform? Hips { get; init; }
    public float Floor { get; set; }

    /// <summary>Half thickness of trunk, head and limbs of the resting figure.</summary>
    public Vector3 Thickness { get; init; } = new(0.2f, 0.3f, 0.1f);

    /// <summary>How far from the origin along x and z the body may get.</summary>
    public float Walls { get; set; } = float.PositiveInfinity;
    public bool IsActive { get; private set; }

    private static IEnumerable<(int, int)> MakeLinks()
    {
        for (var side = 0; side < 2; side++)
        {
            yield return (Shoulder(side), Elbow(side));
            yield return (Elbow(side), Hand(side));
            yield return (Hip(side), Knee(side));
            yield return (Knee(side), Ankle(side));
            yield return (Shoulder(side), Hip(side));
            yield return (Shoulder(side), Hip(1 - side));
            yield return (Head, Shoulder(side));
            yield return (Head, Hip(side));
        }
        yield return (Shoulder(0), Shoulder(1));
        yield return (Hip(0), Hip(1));
    }

    private Vector3 AtRest(int point)
    {
        var s = Figure.Skeleton;
        return point switch
        {
            Head => s.Neck + (s.Neck - s.Chest) * 0.8f,
            < 3 => Skeleton.Side(s.Shoulder, point - 1),
            < 5 => Skeleton.Side(s.Elbow, point - 3),
            < 7 => Skeleton.Side(s.Hand, point - 5),
            < 9 => Skeleton.Side(s.HipJoint, point - 7),
            < 11 => Skeleton.Side(s.Knee, point - 9),
            _ => Skeleton.Side(s.Ankle, point - 11),
        };
    }

    /// <summary>
    /// The bone whose matrix carries the point. Elbow and hand share the lower arm, as its joint is
    /// the elbow; knee and ankle share the shin likewise.
    /// </summary>
    private static int BoneOf(int point) => point switch
    {
        Head => Bone.Head,
        < 3 => Bone.Chest,
        < 5 => Bone.LowerArm(point - 3),
        < 7 => Bone.LowerArm(point - 5),
        < 9 => Bone.Hips,
        < 11 => Bone.Shin(point - 9),
        _ => Bone.Shin(point - 11),
    };

    /// <summary>Takes the figure over as it stands. Velocities are units and radians a second.</summary>
    public void Activate(Vector3 velocity, Vector3 spin, float flail = 1f)
    {
        IsActive = Figure.IsLaidByGame = true;
        _owed = 0f;
        // Both arrays start equal, so a first frame shorter than a step shows the pose unchanged.
        for (var i = 0; i < Count; i++) _last[i] = _at[i] = Figure.PointOn(BoneOf(i), AtRest(i));
        var middle = (_at[Hip(0)] + _at[Hip(1)]) * 0.5f;
        // The previous place is set back against the wanted motion: at 9 units a second it lies
        // 0.1 behind. Spin turns about the middle of the hips, and flail scales a random push for
        // each point.
        for (var i = 0; i < Count; i++)
            _before[i] = _at[i] - (velocity + Vector3.Cross(spin, _at[i] - middle) + Rand.OnSphere() * flail) * Step;
        var scale = Figure.Transform.WorldScale.X;
        // Lengths come from the rest pose, not the current one, so a bent trunk is drawn back to
        // its built shape.
        for (var i = 0; i < Links.Length; i++) _length[i] = Vector3.Distance(AtRest(Links[i].A), AtRest(Links[i].B)) * scale;
    }

    /// <summary>Gives the figure back to its animator.</summary>
    public void Deactivate() => IsActive = Figure.IsLaidByGame = false;

    protected internal override void LateUpdate()
    {
        if (!IsActive) return;
        // The cap limits a long frame to nine steps; the time beyond it is dropped, and the body
        // falls more slowly instead.
        for (_owed += Math.Min(Time.Delta, 0.1f); _owed >= Step; _owed -= Step)
        {
            _at.CopyTo(_last, 0);
            Move();
        }
        // In slow motion a step lasts many frames, so the body is shown on its way between the last two.
        Span<Vector3> seen = stackalloc Vector3[Count];
        for (var i = 0; i < Count; i++) seen[i] = Vector3.Lerp(_last[i], _at[i], _owed / Step);
        Lay(seen);
    }

    private void Move()
    {
        var scale = Figure.Transform.WorldScale.X;
        var keep = 1f - Drag * Step;
        for (var i = 0; i < Count; i++)
        {
            var way = (_at[i] - _before[i]) * keep;
            _before[i] = _at[i];
            // Differences are per step, so an acceleration enters with the step squared.
            _at[i] += way + Bodies.Gravity * (Step * Step);
        }
        // Mending one link disturbs its neighbours, so the passes repeat. Floor and walls come
        // last in each, so that no link leaves a point outside them.
        for (var pass = 0; pass < Passes; pass++)
        {
            for (var i = 0; i < Links.Length; i++)
            {
                var (a, b) = Links[i];
                var between = _at[b] - _at[a];
                // Each end takes half the error. At distance 1.2 and length 1 the factor is 0.083,
                // and both move 0.1 closer; when too near, it is negative and they part. The
                // minimum avoids a division by zero.
                var off = between * (0.5f - 0.5f * _length[i] / Math.Max(1e-4f, between.Length()));
                _at[a] += off;
                _at[b] -= off;
            }
            for (var i = 0; i < Count; i++) Hold(i, (i is Head ? Thickness.Y : i is 1 or 2 or 7 or 8 ? Thickness.X : Thickness.Z) * scale);
        }
    }

    private void Hold(int point, float radius)
    {
        ref var at = ref _at[point];
        ref var before = ref _before[point];
        if (at.Y < Floor + radius)
        {
            var way = at - before;
            at.Y = Floor + radius;
            // It comes up slower than it fell, and the canvas holds it.
            before.Y = at.Y + Math.Min(0f, way.Y) * Bounce;
            // Moving the previous place after the point shortens the slide, here by a tenth each
            // time. The cap at 1 lets it stop but not reverse.
            before.X += way.X * Math.Min(1f, Grip * Step);
            before.Z += way.Z * Math.Min(1f, Grip * Step);
        }
        var limit = Walls - radius;
        if (MathF.Abs(at.X) > limit) (at.X, before.X) = Back(at.X, before.X, limit);
        if (MathF.Abs(at.Z) > limit) (at.Z, before.Z) = Back(at.Z, before.Z, limit);

        static (float, float) Back(float at, float before, float limit)
        {
            var wall = MathF.CopySign(limit, at);
            // The previous place goes behind the wall, so the next step leads inwards. With limit
            // 5, going from 4.9 to 5.1 gives 5 and 5.07, a way back of 0.07.
            return (wall, wall + (at - before) * Bounce);
        }
    }

    private void Lay(ReadOnlySpan<Vector3> at)
    {
        var hips = (at[Hip(0)] + at[Hip(1)]) * 0.5f;
        var neck = (at[Shoulder(0)] + at[Shoulder(1)]) * 0.5f;
        var right = (at[Shoulder(0)] - at[Shoulder(1)] + at[Hip(0)] - at[Hip(1)]).NormalizedOrZero();
        // Right cross up gives forward, matching figures that have side 0 at +x and face +z. Hips
        // and chest share this one rotation.
        var forward = Vector3.Cross(right, neck - hips).NormalizedOrZero();
        var body = Geometry.LookRotation(forward, neck - hips);

        Put(Bone.Hips, body, Middle(AtRest(Hip(0)), AtRest(Hip(1))), hips);
        Put(Bone.Chest, body, Middle(AtRest(Shoulder(0)), AtRest(Shoulder(1))), neck);
        // No point marks the neck joint, so it is found from the middle of the shoulders by its
        // rest offset, turned and scaled with the body.
        Limb(Bone.Head, body, Figure.Skeleton.Neck, AtRest(Head), neck + Vector3.Transform(Figure.Skeleton.Neck - Middle(AtRest(1), AtRest(2)), body)
            * Figure.Transform.WorldScale.X, at[Head]);
        for (var side = 0; side < 2; side++)
        {
            Limb(Bone.UpperArm(side), body, AtRest(Shoulder(side)), AtRest(Elbow(side)), at[Shoulder(side)], at[Elbow(side)]);
            Limb(Bone.LowerArm(side), body, AtRest(Elbow(side)), AtRest(Hand(side)), at[Elbow(side)], at[Hand(side)]);
            Limb(Bone.Thigh(side), body, AtRest(Hip(side)), AtRest(Knee(side)), at[Hip(side)], at[Knee(side)]);
            Limb(Bone.Shin(side), body, AtRest(Knee(side)), AtRest(Ankle(side)), at[Knee(side)], at[Ankle(side)]);
        }
        if (Hips is not null) Hips.Position = hips;
    }

    private static Vector3 Middle(Vector3 a, Vector3 b) => (a + b) * 0.5f;

    /// <summary>Turns a bone with the body, then the shortest way into its own direction.</summary>
    private void Limb(int bone, Quaternion body, Vector3 restFrom, Vector3 restTo, Vector3 from, Vector3 to)
    {
        var meant = Vector3.Transform(restTo - restFrom, body).NormalizedOrZero();
        var real = (to - from).NormalizedOrZero();
        var axis = Vector3.Cross(meant, real);
        // Cross product and 1 + dot form the quaternion of the shortest turn once normalised: at a
        // right angle both parts are 1, which gives 90 degrees. The small addend keeps it from
        // being zero for opposite directions.
        var turn = Quaternion.Normalize(new Quaternion(axis, 1f + Vector3.Dot(meant, real) + 1e-4f));
        Put(bone, turn * body, restFrom, from);
    }

    private void Put(int bone, Quaternion rotation, Vector3 rest, Vector3 place)
    {
        var matrix = Matrix4x4.CreateScale(Figure.Transform.WorldScale.X) * Matrix4x4.CreateFromQuaternion(rotation);
        // Chosen so that the rest point lands exactly on place: with scale 2, no rotation, rest
        // height 1 and place height 5, the translation is 3.
        matrix.Translation = place - Vector3.TransformNormal(rest, matrix);
        Figure.BoneMatrix(bone) = matrix;
    }
}
