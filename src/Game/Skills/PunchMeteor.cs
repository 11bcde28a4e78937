/*
 * Drops fists one after another, each moved by a routine of its own. StartAbility clears the old
 * targets and launches Fall once for each fist. Fall sets the fist's parent on an enemy, lowers
 * the fist to the ground and lands the area hit there.
 */
namespace Korvane.Game.Skills;

/// <summary>Burning fists fall from the sky, one after another, each on an enemy of its own.</summary>
public class PunchMeteor : ThrowingSkill
{
    private const float Apart = 2f;

    public float rangePunchesHit = 1.8f;

    /// <summary>Each waits high above its parent, which is moved under it onto the target.</summary>
    public required Projectile[] punches;
    /// <summary>
    /// Needs an entry for each fist, since Fall uses one index for both arrays.
    /// </summary>
    public required ParticleSystem[] punchDecals;

    public static PunchMeteor? Instance => Find<PunchMeteor>();
    public PunchMeteor() => typeSkill = SkillType.skill1_PunchMeteor;

    public override void StartAbility()
    {
        Transform.Position = GetSpawnPoint(1.5f);
        Array.Fill(targets, new Vector3(0f, 20f, 0f));
        // The fraction is dropped: 3.7 gives 3 fists, and never more than the array holds.
        var count = Math.Min((int)SkillCount, punches.Length);
        for (var i = 0; i < count; i++) punches[i].Launch(Fall(i));
        RefreshCachedStats();
        ReportAfter(0.2f);
    }

    private IEnumerator<Wait> Fall(int index)
    {
        yield return Wait.Seconds(0.25f * index);
        var fist = punches[index];
        var above = fist.Transform.Parent!;
        if (TryFindTarget(index, RingReach, Apart)) above.Position = targets[index] = targets[index] with { Y = 0.1f };
        else targets[index] = above.Position + Vector3.UnitY * 0.1f;

        fist.Size = 1f;
        fist.trail?.Play();
        var start = fist.Transform.LocalPosition;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 3.5f;
            fist.Transform.LocalPosition = Vector3.Lerp(start, start.Flat(), Math.Min(t, 1f));
            yield return default;
        }
        CamFollower.Instance?.ShakeCam(0.3f, 1.5f);
        AudioManager.Instance?.At(targets[index]).NormalExplosion();
        punchDecals[index].Transform.Position = targets[index];
        punchDecals[index].Play();
        // Hits around the fist's landing place, so it must come before Rest, which puts the fist
        // back in its waiting place and stops this routine.
        AttackInRange(fist.Transform, rangePunchesHit);
        fist.Rest();
    }
}
