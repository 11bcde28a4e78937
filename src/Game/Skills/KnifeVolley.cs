/*
 * Throws a fan of knives the way the player faces and hits whatever each of them passes.
 * StartAbility places and turns the skill, then ThrowAll launches one Throw routine per knife, as
 * many as SkillCount and the array allow, and calls Report a frame later. Each routine moves its
 * own knife and puts it to rest at the end.
 */
namespace Korvane.Game.Skills;

/// <summary>A fan of knives flies out where the fighter looks and cuts everyone in its way.</summary>
public class KnifeVolley : ThrowingSkill
{
    private const float Way = 11f;

    public float knifeRange = 0.5f;

    /// <summary>They wait turned as they will fly.</summary>
    public required Projectile[] knifes;

    public static KnifeVolley? Instance => Find<KnifeVolley>();
    public KnifeVolley()
    {
        typeSkill = SkillType.skill7_KnifeVolley;
        rangeSpawnArea = 1.2f;
    }

    public override void StartAbility()
    {
        Transform.Position = GetSpawnPoint(0.5f);
        if (PlayerBehaviour.Instance is { } player) Transform.Rotation = player.Transform.Rotation;
        StartRoutine(ThrowAll());
        RefreshCachedStats();
    }

    private IEnumerator<Wait> ThrowAll()
    {
        var count = SkillCount;
        // The knives leave 0.05 s apart: the first at once, the fourth after 0.15 s.
        for (var i = 0; i < knifes.Length && i < count; i++) knifes[i].Launch(Throw(knifes[i], 0.05f * i));
        yield return default;
        Report();
    }

    private IEnumerator<Wait> Throw(Projectile knife, float delay)
    {
        AudioManager.Instance?.KnifeVolley();
        yield return Wait.Seconds(delay);
        var start = knife.Transform.Position;
        var end = start + (knife.Transform.Forward * Way).Flat();
        knife.Size = 1f;
        knife.trail?.Play();
        var isGoing = false;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 3f;
            var from = knife.Transform.Position;
            knife.Transform.Position = Vector3.Lerp(start, end, Math.Min(t, 1f));
            HitPassed(knife, from, knifeRange);
            // The last step has t at 1 or more, so the shrinking starts even when a long frame
            // jumps past 0.9, and isGoing keeps it from starting twice.
            if (t > 0.9f && !isGoing)
            {
                isGoing = true;
                knife.StartRoutine(knife.Shrink(10f));
            }
            yield return default;
        }
        knife.trail?.Stop();
        yield return Wait.Seconds(1.5f);
        knife.Rest();
    }
}
