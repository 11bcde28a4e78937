/*
 * Replaces a plain strike with a beam that deals its damage in ticks over a span of time. Attack
 * picks one of two animation triggers, AttackCompleted starts the Laser routine, and that routine
 * switches the beam object on, deals the ticks and then reports the end through
 * OnAfterAttackCompleted. The damage overloads overridden here, and OnBeforeDie, stop the routine
 * before the base class does its own work. LaserBeam needs no calls: while its object is active it
 * aims itself from the figure's head to the player.
 */
namespace Korvane.Game.Combat;

/// <summary>Burns the player with a beam from half his reach. Any hit breaks the beam off.</summary>
public class LaserEnemyBehaviour : EnemyBehaviour
{
    private static readonly string[] LaserTriggerHashes = ["laser-1", "laser-2"];

    public float playerRangeRatio = 0.5f, minimumDistance = 2.5f;
    public float laserDamageMultiplier = 0.9f, laserDuration = 2f;
    public int laserTickCount = 4;
    public LaserBeam? laserObject;

    private Routine? laserRoutine;

    private bool IsRunOver => CurrentRun.Instance is { IsOver: true };

    /// <summary>
    /// Half the player's range, but not closer than the minimum: a range of 8 gives 4, a range of 4
    /// gives 2.5 instead of 2.
    /// </summary>
    protected override float GetPreferredCombatDistance(float playerRangeValue) => Math.Max(minimumDistance, playerRangeRatio * playerRangeValue);

    protected override void Attack()
    {
        OnBeforeAttack();
        // Without an animator no clip would ever reach its hit, so the beam starts at once.
        if (anim is null) AttackCompleted();
        else anim.SetTrigger(LaserTriggerHashes[Rand.Range(0, LaserTriggerHashes.Length)]);
    }

    public override void AttackCompleted()
    {
        // A beam still running is stopped first, so that two routines do not tick side by side.
        laserRoutine?.Stop();
        laserRoutine = StartRoutine(Laser());
    }

    private IEnumerator<Wait> Laser()
    {
        // At least one tick, because both the wait and the damage are divided by this number.
        var ticks = Math.Max(1, laserTickCount);
        laserObject?.Object.SetActive(true);
        try
        {
            // Each tick waits first and hurts afterwards. With the defaults that is 2 / 4 = 0.5
            // seconds, then 0.9 / 4 = 0.225 of DamageValue, so a beam broken off early has dealt
            // only the ticks already waited out.
            for (var i = 0; i < ticks; i++)
            {
                // Counted by hand: the beam holds while the player reads the cards.
                for (var left = laserDuration / ticks; left > 0f && !IsRunOver; left -= IsStopped ? 0f : Time.Delta) yield return default;
                // Checked again after the wait, since the enemy may have died or the run ended
                // meanwhile.
                if (!IsAlive() || IsRunOver) break;
                // Not through GetDamageToPlayer: auras do not strengthen the beam.
                DealDamageToPlayer(DamageValue * laserDamageMultiplier / ticks);
            }
        }
        finally
        {
            // In a finally block, so the beam is also hidden when the iterator is disposed in the
            // middle of a wait. The call after the block is reached only when the loop ends by
            // itself.
            laserObject?.Object.SetActive(false);
        }
        OnAfterAttackCompleted();
    }

    private void StopLaser()
    {
        laserRoutine?.Stop();
        laserRoutine = null;
    }

    public override void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        StopLaser();
        base.TakeDamage(damage, isCrit, typeEffect);
    }

    public override void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        StopLaser();
        base.TakeDamage(damage, isCrit, playregularhit);
    }

    public override void TakeDamage(Vector3 directionKnockback, float damage)
    {
        StopLaser();
        base.TakeDamage(directionKnockback, damage);
    }

    protected override void OnBeforeDie()
    {
        StopLaser();
        base.OnBeforeDie();
    }
}

/// <summary>A glowing line from the eyes of its figure to the fighter's chest, shown while its object is active.</summary>
public class LaserBeam : Component
{
    private const float Thickness = 0.13f;

    public required Figure figure;

    /// <summary>Between the eyes, in the resting figure.</summary>
    public Vector3 eyes;

    protected override void OnEnable() => Aim();
    protected override void LateUpdate() => Aim();

    private void Aim()
    {
        if (PlayerStatController.instance is not { } player) return;
        var from = figure.PointOn(Bone.Head, eyes);
        var way = player.Transform.Position + Vector3.UnitY * 1.7f - from;
        // Pulses between 0.75 and 1.25 of the base thickness. The remainder is taken in double
        // before the cast, so the sine stays smooth when the clock has run for long.
        var thickness = Thickness * (1f + 0.25f * MathF.Sin((float)(Time.Now * 40 % Math.Tau)));
        Transform.Position = from;
        Transform.Rotation = Geometry.LookRotation(way);
        Transform.LocalScale = new Vector3(thickness, thickness, way.Length() - 0.35f);
    }
}
