namespace Korvane.Game.Data;

/// <summary>
/// A drawing of a figure for an animator's sheet: what differs from standing straight, in radians. x bows forward (a hanging limb
/// swings back), y turns right, z lifts a right limb aside and presses a left one in. R is the figure's right.
/// </summary>
public readonly record struct Stance
{
    public Vector3 Hips { get; init; }
    public Vector3 Chest { get; init; }
    public Vector3 Head { get; init; }
    public Vector3 ArmR { get; init; }
    public Vector3 ForeR { get; init; }
    public Vector3 ArmL { get; init; }
    public Vector3 ForeL { get; init; }
    public Vector3 ThighR { get; init; }
    public Vector3 ShinR { get; init; }
    public Vector3 ThighL { get; init; }
    public Vector3 ShinL { get; init; }

    /// <summary>Moves the whole figure, in its own size.</summary>
    public Vector3 Lift { get; init; }

    public void WriteTo(Pose pose)
    {
        pose.Lift = Lift;
        pose.Turn[Bone.Hips] = Hips;
        pose.Turn[Bone.Chest] = Chest;
        pose.Turn[Bone.Head] = Head;
        pose.Turn[Bone.UpperArm(0)] = ArmR;
        pose.Turn[Bone.LowerArm(0)] = ForeR;
        pose.Turn[Bone.UpperArm(1)] = ArmL;
        pose.Turn[Bone.LowerArm(1)] = ForeL;
        pose.Turn[Bone.Thigh(0)] = ThighR;
        pose.Turn[Bone.Shin(0)] = ShinR;
        pose.Turn[Bone.Thigh(1)] = ThighL;
        pose.Turn[Bone.Shin(1)] = ShinL;
    }
}

/// <summary>The ease is that of the way to this drawing.</summary>
public readonly record struct Drawing(float Time, Stance Stance, Ease Ease = Ease.InOutQuad);

/// <summary>A clip made of drawings at certain seconds.</summary>
public sealed class PoseTrack : Clip
{
    private readonly Drawing[] _drawings;
    private readonly Pose[] _poses;

    /// <summary>The animator's number that stretches the way forward, so that a blow reaches whom it is meant for.</summary>
    public string? ReachesBy { get; init; }

    public PoseTrack(string name, params Drawing[] drawings) : base(name, drawings[^1].Time)
    {
        _drawings = drawings;
        _poses = [.. drawings.Select(d =>
        {
            var pose = new Pose();
            d.Stance.WriteTo(pose);
            return pose;
        })];
    }

    public override void Sample(Animator animator, float time)
    {
        if (animator.Figure is not { } figure) return;
        var next = 1;
        while (next < _drawings.Length - 1 && _drawings[next].Time < time) next++;
        var (from, to) = (_drawings[next - 1], _drawings[next]);
        var t = Math.Clamp((time - from.Time) / Math.Max(0.001f, to.Time - from.Time), 0f, 1f);
        figure.Pose.CopyFrom(_poses[next - 1]);
        figure.Pose.Blend(_poses[next], Eases.At(to.Ease, t));
        if (ReachesBy is not null) figure.Pose.Lift.Z *= animator.GetFloat(ReachesBy);
    }
}

/// <summary>Several takes of one motion; each figure has its own.</summary>
public sealed class Takes(string name, params Clip[] takes) : Clip(name, takes.Max(t => t.Length))
{
    public override void Sample(Animator animator, float time) => takes[animator.Object.Id % takes.Length].Sample(animator, time);
}
