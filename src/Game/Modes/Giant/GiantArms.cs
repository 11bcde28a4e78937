namespace Korvane.Game.Modes;

/// <summary>What a hand of the giant goes by: the pose of his body, the ropes before him, or the fighter.</summary>
public enum Grip { Body, Rope, Fighter }

/// <summary>Where a hand is at a second of a move. The offset is in world units, its x to the outside of that hand.</summary>
public readonly record struct Hold(float Time, Grip Grip, Vector3 Offset = default, Ease Ease = Ease.InOutQuad);

/// <summary>A motion of the giant: what his body does, and where his hands go meanwhile.</summary>
public sealed class GiantMove(string name, Clip body, Hold[] right, Hold[] left) : Clip(name, body.Length)
{
    public override void Sample(Animator animator, float time)
    {
        body.Sample(animator, time);
        if (animator.Get<GiantArms>() is not { } arms) return;
        arms.Move(0, right, time);
        arms.Move(1, left, time);
    }
}

/// <summary>Leads the giant's hands to places of the ring. His arms are rubber: what is too far away makes them stretch, and the fist grow.</summary>
public class GiantArms : Component
{
    private const float Quickness = 30f, FistRadius = 1.3f, MostSwelling = 1.12f;

    public required Figure figure;

    /// <summary>Where the outer hand rests, to the outside.</summary>
    public Vector3 rope = new(3.1f, 2.1f, 4.7f);

    /// <summary>The darker canvas below each fist, which tells where it will come down.</summary>
    public Model[] shadows = [];

    private readonly (Hold From, Hold To, float T)[] _holds = new (Hold, Hold, float)[2];
    private readonly Vector3[] _hands = new Vector3[2];
    private bool _isLaid;

    public Vector3 Hand(int side) => _hands[side];

    public void Move(int side, Hold[] holds, float time)
    {
        var next = Math.Min(1, holds.Length - 1);
        while (next < holds.Length - 1 && holds[next].Time < time) next++;
        var (from, to) = (holds[Math.Max(0, next - 1)], holds[next]);
        var t = to.Time > from.Time ? Math.Clamp((time - from.Time) / (to.Time - from.Time), 0f, 1f) : 1f;
        _holds[side] = (from, to, Eases.At(to.Ease, t));
    }

    private Vector3 Place(int side, in Hold hold)
    {
        // He faces the cameras, so his right is on the left of the picture.
        var outwards = side == 0 ? -1f : 1f;
        var offset = hold.Offset with { X = hold.Offset.X * outwards };
        return hold.Grip switch
        {
            Grip.Rope => rope with { X = rope.X * outwards } + offset,
            Grip.Fighter => (PlayerBehaviour.Instance?.Transform.Position ?? default) + offset,
            _ => figure.PointOn(Bone.LowerArm(side), Skeleton.Side(figure.Skeleton.Hand, side)) + offset,
        };
    }

    protected override void LateUpdate()
    {
        var share = _isLaid ? 1f - MathF.Exp(-Quickness * Time.Delta) : 1f;
        _isLaid = true;
        for (var side = 0; side < 2; side++)
        {
            var (from, to, t) = _holds[side];
            _hands[side] = Vector3.Lerp(_hands[side], Vector3.Lerp(Place(side, from), Place(side, to), t), share);
            Reach(side, _hands[side]);
            if (side < shadows.Length) Darken(shadows[side], _hands[side]);
        }
    }

    private void Reach(int side, Vector3 hand)
    {
        var joints = figure.Skeleton;
        var (shoulder, elbow, wrist) = (Skeleton.Side(joints.Shoulder, side), Skeleton.Side(joints.Elbow, side), Skeleton.Side(joints.Hand, side));
        var size = figure.Transform.WorldScale.X;
        var from = figure.PointOn(Bone.Chest, shoulder);
        var way = hand - from;
        var length = way.Length();
        if (length < 0.01f) return;
        float upper = Vector3.Distance(shoulder, elbow) * size, lower = Vector3.Distance(elbow, wrist) * size;
        var stretch = Math.Max(1f, length / (upper + lower) * 1.002f);
        upper *= stretch;
        lower *= stretch;
        var along = way / length;
        var near = (upper * upper - lower * lower + length * length) / (2f * length);
        var aside = MathF.Sqrt(Math.Max(0f, upper * upper - near * near));
        // Elbows point outwards and up, like those of someone who leans on a fence.
        var bend = new Vector3(side == 0 ? -1f : 1f, 0.5f, 0.7f);
        bend = (bend - along * Vector3.Dot(bend, along)).NormalizedOrZero();
        var middle = from + along * near + bend * aside;
        var body = Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(figure.BoneMatrix(Bone.Chest) * (1f / size)));
        Lay(Bone.UpperArm(side), body, shoulder, elbow, from, middle, size, stretch);
        Lay(Bone.LowerArm(side), body, elbow, wrist, middle, hand, size, stretch);
    }

    /// <summary>Turns the bone with the body, then the shortest way into its own direction. What is stretched becomes long before it becomes thick.</summary>
    private void Lay(int bone, Quaternion body, Vector3 restFrom, Vector3 restTo, Vector3 from, Vector3 to, float size, float stretch)
    {
        var rest = Vector3.Normalize(restTo - restFrom);
        var meant = Vector3.Transform(rest, body);
        var real = (to - from).NormalizedOrZero();
        var turn = Quaternion.Normalize(new Quaternion(Vector3.Cross(meant, real), 1f + Vector3.Dot(meant, real) + 1e-4f)) * body;
        var wide = size * Math.Min(stretch, MostSwelling);
        var (x, y, z) = (rest * rest.X, rest * rest.Y, rest * rest.Z);
        var (l, w) = (size * stretch - wide, wide);
        var matrix = new Matrix4x4(w + l * x.X, l * x.Y, l * x.Z, 0f, l * y.X, w + l * y.Y, l * y.Z, 0f, l * z.X, l * z.Y, w + l * z.Z, 0f, 0f, 0f, 0f, 1f)
            * Matrix4x4.CreateFromQuaternion(turn);
        matrix.Translation = from - Vector3.TransformNormal(restFrom, matrix);
        figure.BoneMatrix(bone) = matrix;
    }

    private static void Darken(Model shadow, Vector3 hand)
    {
        var height = hand.Y - ArenaPlan.RingFloor;
        var isAbove = MathF.Max(MathF.Abs(hand.X), MathF.Abs(hand.Z)) < ArenaPlan.RingHalf && height < 12f;
        shadow.Enabled = isAbove;
        if (!isAbove) return;
        shadow.Transform.Position = hand with { Y = ArenaPlan.RingFloor + 0.05f };
        shadow.Transform.LocalScale = new Vector3(FistRadius * (1.1f + 0.06f * height));
        shadow.Tint = Colour.Hex(0x1E1440, 0.6f * Math.Clamp(1f - height / 13f, 0f, 1f));
    }
}
