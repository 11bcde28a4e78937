namespace Korvane.Game.Combat;

/// <summary>
/// The course of one punch: wind-up, reach, impact, return. Punches start several times a second on up to six arms, so each is
/// a state of its slot and not a routine.
/// </summary>
public partial class PlayerBehaviour
{
    private const float ReachRate = 5.25f, ReturnRate = 9f;

    /// <summary>Height above an enemy's feet where the fist aims, and where its hit is looked for.</summary>
    private const float AimHeight = 1.5f, HitHeight = 1f;

    private void StartPunch(AttackArmConf slot, Transform target)
    {
        if (slot.isAttackActive || target.Object.IsDestroyed || Stats is not { } stats) return;
        _timerResting = RestTime;
        slot.target = target;
        slot.speed = Math.Max(0.01f, 4f - 2f * Math.Clamp(stats.Rate, 0f, 1f));
        slot.phase = AttackArmConf.Phase.WindUp;
        slot.startedAt = Time.Now;
        slot.reachesAt = Time.Now + punchAnimDelay / slot.speed;
        slot.isLeft = _handCounter % 2 == 0;
    }

    private void StepPunch(AttackArmConf slot)
    {
        // A target that went back to its pool still stands where it fell; only a destroyed one is gone.
        if (slot.target is not { Object.IsDestroyed: false } target)
        {
            Release(slot);
            return;
        }
        try
        {
            if (slot.phase == AttackArmConf.Phase.WindUp && Time.Now >= slot.reachesAt) BeginReach(slot);
            if (slot.phase == AttackArmConf.Phase.Reach) Reach(slot, target);
            if (slot.phase == AttackArmConf.Phase.Return) Return(slot, target);
        }
        catch
        {
            Release(slot);
            throw;
        }
    }

    private static void BeginReach(AttackArmConf slot)
    {
        slot.DrawBend(slot.arm.armBones.Length);
        slot.from = slot.targetPosa = slot.arm.armBone.Position;
        slot.arm.StartOffsets();
        slot.t = 0f;
        slot.phase = AttackArmConf.Phase.Reach;
    }

    private void Reach(AttackArmConf slot, Transform target)
    {
        slot.t += Time.Delta * slot.speed * ReachRate;
        slot.arm.OnUp(slot.t);
        slot.targetPosa = Vector3.Lerp(slot.from, target.Position + Vector3.UnitY * AimHeight, Math.Min(slot.t, 1f)) + Aside(slot);
        if (slot.t < 1f) return;
        Hit(target.Position + Vector3.UnitY * HitHeight);
        slot.arm.StopOffsets();
        slot.phase = AttackArmConf.Phase.Return;
    }

    private void Return(AttackArmConf slot, Transform target)
    {
        slot.t -= Time.Delta * slot.speed * ReturnRate;
        slot.arm.OnDown(1f - slot.t);
        var hand = slot.arm.handBone.Position;
        slot.targetPosa = Vector3.Lerp(hand, target.Position + Vector3.UnitY * AimHeight, Math.Clamp(slot.t, 0f, 1f)) + Aside(slot);
        if (slot.t > 0f) return;
        _handCounter = _handCounter + 1 > _armCount ? 0 : _handCounter + 1;
        Release(slot);
    }

    private Vector3 Aside(AttackArmConf slot)
    {
        var count = slot.arm.armBones.Length;
        var aside = slot.xFunc!(targetMoveCurve.Evaluate(slot.t) * count);
        if (float.IsNaN(aside)) aside = 0f;
        return new Vector3(_handCounter % 2 == 0 ? aside : -aside, 0f, 0f);
    }

    private static void Release(AttackArmConf slot)
    {
        slot.arm.StopOffsets();
        slot.arm.OnDown(1f);
        slot.xFunc = null;
        slot.target = null;
        slot.phase = AttackArmConf.Phase.Idle;
    }

    private void ReleaseAllPunches()
    {
        foreach (var slot in allAttackArmConfs)
            if (slot.isAttackActive) Release(slot);
    }
}
