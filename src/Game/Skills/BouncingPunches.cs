/*
 * Sends a spare fist leaping between enemies once a punch has landed. StartAbility only arms the
 * skill; ActivatePunch disarms it, clears the counts of the last cast and starts Bounce. For each
 * leap Bounce asks FindNextEnemy for a target, flies there in an arc and calls Hit. The hit counts
 * and the first enemy are shared by the whole cast and decide who may still be chosen.
 */
namespace Korvane.Game.Skills;

/// <summary>The next punch that lands sets a second fist free, which leaps on from enemy to enemy.</summary>
public class BouncingPunches : ThrowingSkill
{
    private const float Reach = 8f;

    /// <summary>Armed: the next punch launches it.</summary>
    public bool _isActive;
    public required Projectile punchClone;

    /// <summary>How far a leap rises over the straight way.</summary>
    public Curve curveLerpY = new(new(0f, 0f, 0f, 7f), new(0.5f, 2f), new(1f, 0f, -7f));

    private SceneObject? _initialEnemy;
    private readonly Dictionary<SceneObject, int> _hitCounts = [];

    public static BouncingPunches? Instance => Find<BouncingPunches>();
    public bool IsActive => _isActive;
    public BouncingPunches() => typeSkill = SkillType.skill11_BouncingPunch;

    public override void StartAbility()
    {
        // Stats are refreshed on arming, not when the punch later launches the fist.
        RefreshCachedStats();
        _isActive = true;
    }

    public void ActivatePunch(SceneObject startObject, EffectType type)
    {
        _isActive = false;
        _initialEnemy = startObject;
        _hitCounts.Clear();
        // The cast drops the fraction: a count of 3.7 gives three leaps.
        punchClone.Launch(Bounce(GetTargetPoint(startObject), (int)SkillCount));
        Report();
    }

    private Vector3 GetTargetPoint(SceneObject? enemy)
    {
        // With no living enemy the fist's own place is the answer, so a leap whose target vanishes
        // still has an end point.
        if (enemy.Live() is null) return punchClone.Transform.Position;
        return ResolveComponent<ISkillTargetPointProvider>(enemy)?.GetSkillTargetPoint(typeSkill).Position ?? enemy!.Transform.Position + Vector3.UnitY * 1.5f;
    }

    private IEnumerator<Wait> Bounce(Vector3 start, int count)
    {
        var fist = punchClone.Transform;
        fist.Position = start;
        yield return Wait.For(punchClone.Grow(10f));
        punchClone.trail?.Play();
        // Each leap uses up one count, and the chain ends early when nobody in reach may be hit
        // any more.
        for (; count > 0 && FindNextEnemy() is { } target; count--)
        {
            start = fist.Position;
            fist.LookAt(GetTargetPoint(target.Object));
            for (var t = 0f; t < 1f;)
            {
                // A leap takes 1 / 2.5 = 0.4 seconds, whatever the distance.
                t += Time.Delta * 2.5f;
                // Asked anew each frame, so the arc bends after an enemy that moves.
                var end = GetTargetPoint(target.Object);
                fist.Position = PlaceAt(start, end, t);
                // Looking at a point slightly further along the arc turns the fist into its
                // direction of flight.
                fist.LookAt(PlaceAt(start, end, t + 0.05f));
                yield return default;
            }
            Hit(target);
        }
        punchClone.trail?.Stop();
        yield return Wait.For(punchClone.Shrink(10f));
    }

    private Vector3 PlaceAt(Vector3 start, Vector3 end, float t) =>
        Vector3.Lerp(start, end, Math.Clamp(t, 0f, 1f)) + Vector3.UnitY * curveLerpY.Evaluate(t);

    private Collider? FindNextEnemy()
    {
        if (GameManager.Instance?.GetEnemiesInRing(Reach, out var found) is not { } enemies) return null;
        for (var i = 0; i < found; i++)
        {
            var enemy = enemies[i].Object;
            // Bosses bear any number of hits, others one; the punch itself was that one.
            var most = Math.Max(1, ResolveComponent<ISkillHitLimitProvider>(enemy)?.GetMaxHitsPerCast(typeSkill) ?? 1);
            var hits = _hitCounts.GetValueOrDefault(enemy);
            // The enemy of the launching punch is left out only if its limit is 1. A boss with a
            // limit of 3 can be chosen again, up to three times.
            if (hits >= most || enemy == _initialEnemy && most <= 1) continue;
            // Counted on choosing, before the fist arrives, so a leap that ends without a hit
            // still counts.
            _hitCounts[enemy] = hits + 1;
            return enemies[i];
        }
        return null;
    }

    private void Hit(Collider target)
    {
        // The target can be destroyed during the flight, so it is checked again on arrival.
        if (target.IsDestroyed || GetEnemy(target) is not { } enemy) return;
        var isCrit = RollCrit();
        enemy.TakeDamage(DamageOf(isCrit), isCrit, CreateEffect());
        AudioManager.Instance?.PlayAbilityPunch((int)EffectType.lightning);
        enemy.AddForce(-target.Transform.Forward, _cachedKnockback);
    }

    public override void ResetForNewRun()
    {
        base.ResetForNewRun();
        _isActive = false;
        _initialEnemy = null;
        _hitCounts.Clear();
    }
}
