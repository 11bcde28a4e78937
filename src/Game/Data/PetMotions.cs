/*
 * Builds the three clips a pet plays: an idle computed from the running time, and a throw and a
 * fall given as timed drawings, which PoseTrack blends. All of them build on the Ready stance, so
 * a change from the idle to the throw and back starts and ends near the same pose. The throw and
 * the fall announce their moments as events, at 0.25 and 1.1 seconds. The clips reach the rest of
 * the program only through the one Motions value at the end.
 */
namespace Korvane.Game.Data;

/// <summary>How the pets move. The shot leaves and the fallen pet goes at the events of their clips.</summary>
public static class PetMotions
{
    public const string Death = "Death", ShootEvent = "HandleAttackShootEvent", DeathEvent = "DeathFinished";

    /// <summary>In game seconds.</summary>
    public const float AttackLength = 0.62f;

    private static Vector3 V(float x, float y = 0f, float z = 0f) => new(x, y, z);

    /// <summary>
    /// Has to stay above Attack and Fall: static fields are set in the order of the text, and both
    /// copy this struct while they are built. Further down, they would copy a stance of zeros,
    /// which is standing straight.
    /// </summary>
    private static readonly Stance Ready = new()
    {
        Lift = V(0f, -0.02f), Chest = V(0.06f), Head = V(-0.06f), ArmR = V(-0.25f, 0f, 0.3f), ForeR = V(-0.7f), ArmL = V(-0.25f, 0f, -0.3f), ForeL = V(-0.7f),
    };

    /// <summary>Bobs along with the fight.</summary>
    private static readonly Clip Idle = new PoseClip("idle", 1.2f, static (p, time) =>
    {
        // Sets the bones afresh at each sample. Without it the additions below would pile up from
        // frame to frame.
        Ready.WriteTo(p);
        // One full turn in 1.2 seconds, the length of the clip, so the end meets the beginning
        // when it loops.
        var (swing, across) = MathF.SinCos(time / 1.2f * MathF.Tau);
        // The absolute value gives two bobs a turn: the height is 0.03 at 0 and 0.6 seconds, and
        // -0.02 at 0.3 and 0.9.
        p.Lift.Y += 0.05f * MathF.Abs(across);
        p.Turn[Bone.Hips] = V(0f, 0.08f * swing, 0.05f * swing);
        p.Turn[Bone.Head] += V(0.05f * across, -0.1f * swing, 0.1f * swing);
        p.Turn[Bone.UpperArm(0)] += V(0.15f * swing, 0f, 0.1f * MathF.Abs(across));
        p.Turn[Bone.UpperArm(1)] += V(-0.15f * swing, 0f, -0.1f * MathF.Abs(across));
    })
    { Loops = true };

    /// <summary>Throws with the right, over the head.</summary>
    private static readonly Clip Attack = new PoseTrack(AnimatorHashHolder.AttackHash,
        new(0f, Ready),
        new(0.15f, new() { Lift = V(0f, -0.12f, -0.06f), Hips = V(-0.1f, 0.5f), Chest = V(-0.3f, 0.4f), Head = V(0.15f, -0.7f), ArmR = V(-3f, 0f, 0.4f),
            ForeR = V(-1f), ArmL = V(-1.3f, 0f, -0.2f), ForeL = V(-0.3f), ThighR = V(0.2f), ShinR = V(0.4f), ThighL = V(-0.6f), ShinL = V(0.6f) },
            Ease.OutCubic),
        new(0.25f, new() { Lift = V(0f, 0.12f, 0.12f), Hips = V(0.2f, -0.4f), Chest = V(0.4f, -0.45f), Head = V(-0.4f, 0.6f), ArmR = V(-1.5f, 0f, -0.1f),
            ForeR = V(-0.1f), ArmL = V(0.7f, 0f, -0.5f), ForeL = V(-0.6f), ThighR = V(0.5f), ShinR = V(0.5f), ThighL = V(-0.4f), ShinL = V(0.2f) },
            Ease.OutCubic),
        new(0.34f, new() { Lift = V(0f, 0f, 0.1f), Hips = V(0.25f, -0.4f), Chest = V(0.45f, -0.45f), Head = V(-0.45f, 0.6f), ArmR = V(-1f, 0f, -0.1f),
            ForeR = V(-0.1f), ArmL = V(0.7f, 0f, -0.5f), ForeL = V(-0.6f), ThighL = V(-0.5f), ShinL = V(0.5f) }),
        new(AttackLength, Ready))
    { Events = [(0.25f, ShootEvent)] };

    /// <summary>Its owner is down: it drops on its back.</summary>
    private static readonly Clip Fall = new PoseTrack(Death,
        new(0f, Ready),
        new(0.16f, new() { Lift = V(0f, 0.22f), Chest = V(-0.3f), Head = V(-0.4f), ArmR = V(-2.8f, 0f, 0.6f), ArmL = V(-2.8f, 0f, -0.6f),
            ThighR = V(-0.4f, 0f, 0.3f), ThighL = V(-0.4f, 0f, -0.3f) }, Ease.OutCubic),
        new(0.42f, new() { Lift = V(0f, -0.36f), Hips = V(-1.5f), Head = V(0.3f), ArmR = V(-0.2f, 0f, 1.4f), ArmL = V(-0.2f, 0f, -1.4f),
            ThighR = V(-0.9f, 0f, 0.3f), ShinR = V(0.5f), ThighL = V(-0.9f, 0f, -0.3f), ShinL = V(0.5f) }, Ease.InQuad),
        new(0.6f, new() { Lift = V(0f, -0.36f), Hips = V(-1.5f), Head = V(0.2f, 0.4f), ArmR = V(0f, 0f, 1.4f), ArmL = V(0f, 0f, -1.4f),
            ThighR = V(-0.1f, 0f, 0.3f), ThighL = V(-0.1f, 0f, -0.3f) }),
        new(1.1f, new() { Lift = V(0f, -0.36f), Hips = V(-1.5f), Head = V(0.2f, 0.4f), ArmR = V(0f, 0f, 1.4f), ArmL = V(0f, 0f, -1.4f),
            ThighR = V(-0.1f, 0f, 0.3f), ThighL = V(-0.1f, 0f, -0.3f) }))
    { Events = [(1.1f, DeathEvent)], HoldsEnd = true };

    /// <summary>
    /// Last for the same reason: Attack and Fall are read here at once and would still be null
    /// above their own lines.
    /// </summary>
    public static readonly Motions All = new(static _ => Idle, Attack, Fall);
}
