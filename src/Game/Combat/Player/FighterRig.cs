namespace Korvane.Game.Combat;

/// <summary>
/// Ties rubber arms to a posed body: turns the trunk with the punches and carries the bones that the arms are laid on. Add it
/// before the component that lays the arms, since both work late in the frame.
/// </summary>
public class FighterRig : Component
{
    /// <summary>Turn of the trunk, in radians, when a fist is drawn back and when it is out.</summary>
    private const float DrawnTurn = 0.5f, PunchedTurn = 0.8f;

    /// <summary>Elbows and hands of the second and the third pair, from those of the first: beside the head, and spread to the sides.</summary>
    private static readonly (Vector3 Elbow, Vector3 Hand)[] ExtraPairs =
        [(new(0.36f, 0.30f, -0.10f), new(0.34f, 0.92f, -0.12f)), (new(0.32f, 0.12f, -0.20f), new(0.58f, 0.34f, -0.25f))];

    public required Figure body;

    /// <summary>Even slots are right arms.</summary>
    public List<AttackArmConf> slots = [];

    /// <summary>Where each slot leaves the resting chest.</summary>
    public Func<int, Vector3> armRoot = Rigs.ArmRoot;

    private float _turn;

    protected override void LateUpdate()
    {
        TurnTrunk();
        for (var i = 0; i < slots.Count; i++) Place(slots[i], i);
    }

    private void TurnTrunk()
    {
        var goal = 0f;
        for (var i = 0; i < slots.Count; i++)
        {
            var turn = slots[i].WindUp * DrawnTurn - slots[i].arm.Stretch * PunchedTurn;
            if (MathF.Abs(turn) > MathF.Abs(goal)) goal = i % 2 == 0 ? turn : -turn;
        }
        _turn += (goal - _turn) * (1f - MathF.Exp(-(goal == 0f ? 9f : 32f) * Time.Delta));
        if (MathF.Abs(_turn) < 1e-3f) return;
        var pose = body.Pose;
        pose.Turn[Bone.Hips].Y += _turn * 0.35f;
        pose.Turn[Bone.Chest].Y += _turn * 0.65f;
        pose.Turn[Bone.Chest].X += MathF.Abs(_turn) * 0.18f;
        pose.Turn[Bone.Head].Y -= _turn * 0.85f;
        for (var side = 0; side < 2; side++) pose.Turn[Bone.Thigh(side)].Y -= _turn * 0.35f;
        body.Solve();
    }

    private void Place(AttackArmConf slot, int index)
    {
        int side = index % 2, level = index / 2;
        var joints = body.Skeleton;
        var root = body.PointOn(Bone.UpperArm(side), Skeleton.Side(joints.Shoulder, side));
        var elbow = body.PointOn(Bone.LowerArm(side), Skeleton.Side(joints.Elbow, side)) - root;
        var hand = body.PointOn(Bone.LowerArm(side), Skeleton.Side(joints.Hand, side)) - root;
        ref readonly var chest = ref body.BoneMatrix(Bone.Chest);
        var outwards = Vector3.TransformNormal(side == 0 ? new Vector3(1f, 0.1f, -0.1f) : new Vector3(-1f, 0.1f, -0.1f), chest);
        if (level > 0)
        {
            var (raisedElbow, raisedHand) = ExtraPairs[Math.Min(level, ExtraPairs.Length) - 1];
            elbow += Vector3.TransformNormal(Skeleton.Side(raisedElbow, side), chest);
            hand += Vector3.TransformNormal(Skeleton.Side(raisedHand, side), chest);
        }
        var shoulder = body.PointOn(Bone.Chest, armRoot(index));
        if (slot.WindUp is > 0f and var drawn)
        {
            var size = Transform.WorldScale.X;
            var back = slot.Target is { } target ? -(target.Position - shoulder).Flat().NormalizedOrZero() : -Transform.Forward;
            drawn = 1f - (1f - drawn) * (1f - drawn);
            elbow += (back * 0.3f + outwards * 0.15f) * (drawn * size);
            hand += (back * 0.6f + Vector3.UnitY * (slot.IsHigh ? 0.22f : -0.12f)) * (drawn * size);
        }
        var (arm, forearm, fist) = (slot.arm.armBone, slot.arm.forearmBone, slot.arm.handBone);
        arm.Position = shoulder;
        arm.Rotation = Geometry.LookRotation(outwards);
        forearm.Position = shoulder + elbow;
        // A glove lies on the canvas, it does not sink in.
        var knuckles = (hand - elbow).NormalizedOrZero();
        var low = Transform.Position.Y + slot.arm.gloveLength * Transform.WorldScale.Y * (0.5f + 0.6f * Math.Max(0f, -knuckles.Y));
        fist.Position = shoulder + hand with { Y = Math.Max(hand.Y, low - shoulder.Y) };
        fist.Rotation = Geometry.LookRotation(knuckles);
    }
}
