/*
 * Holds the hero's target and brings him near it. UpdatePositioning stops him for an ability that
 * blocks movement, drops a target that no longer counts, and otherwise walks him on or lets him
 * stand and face the enemy. The range checks share one measured distance a frame, so a change of
 * target has to go through SetTarget, which throws the old measure away.
 */
namespace Korvane.Game.Heroes;

/// <summary>Whom the hero fights and how near he goes. Distances are between the bodies, not their middles.</summary>
public partial class HeroCombatController
{
    /// <summary>How much farther than preferred a standing hero lets his target be.</summary>
    public float positioningTolerance = 0.25f;

    private bool isMovingForPositioning;
    private float cachedEffectiveDistanceToTarget = float.PositiveInfinity;
    private int cachedEffectiveDistanceFrame = -1;

    public float PreferredDistance { get; set; } = 1.5f;
    public float AttackRange { get; set; } = 2f;

    public Transform? CurrentTargetTransform { get; private set; }
    public SceneObject? CurrentTarget => CurrentTargetTransform?.Object;

    /// <summary>
    /// Without a targeting controller the comparison is null != false, which is true, so a target
    /// set from outside counts as valid.
    /// </summary>
    public bool HasValidTarget => CurrentTargetTransform is not null && TargetingController?.IsValidEnemyTarget(CurrentTargetTransform) != false;

    public bool RefreshCombatTarget()
    {
        if (TargetingController is null) return false;
        if (TargetingController.FindClosestEnemy() is { } closest) SetTarget(closest);
        else ClearTarget();
        return CurrentTargetTransform is not null;
    }

    public void SetCurrentTarget(SceneObject? target) => SetTarget(target?.Transform);

    public void SetTarget(Transform? target)
    {
        CurrentTargetTransform = target;
        InvalidateDistanceCache();
    }

    public void ClearTarget()
    {
        SetTarget(null);
        MovementController?.Stop();
    }

    public void InvalidateDistanceCache()
    {
        cachedEffectiveDistanceFrame = -1;
        // A new target is judged as by one who stands, with the tolerance, even if the hero was
        // walking towards the old one.
        isMovingForPositioning = false;
    }

    public float GetDistanceToTarget() => GetEffectiveDistanceToTarget();

    /// <summary>Measured once a frame.</summary>
    public float GetEffectiveDistanceToTarget()
    {
        if (CurrentTargetTransform is null) return float.PositiveInfinity;
        if (cachedEffectiveDistanceFrame != Time.Frame)
        {
            cachedEffectiveDistanceFrame = Time.Frame;
            cachedEffectiveDistanceToTarget = CombatDistanceUtility.GetEffectivePlanarDistance(Transform, CurrentTargetTransform);
        }
        return cachedEffectiveDistanceToTarget;
    }

    /// <summary>
    /// With no target the distance is infinite, so neither check passes for a finite range.
    /// </summary>
    public bool IsTargetInAttackRange() => GetEffectiveDistanceToTarget() <= Math.Max(0f, AttackRange);
    public bool IsAtPreferredDistance() => GetEffectiveDistanceToTarget() <= Math.Max(0f, PreferredDistance);

    public void UpdatePositioning()
    {
        if (MovementController is not { } movement) return;
        if (activeAbility is { BlocksMovement: true })
        {
            isMovingForPositioning = false;
            movement.Stop();
        }
        else if (!HasValidTarget)
        {
            ClearTarget();
        }
        else if (ShouldMoveTowardsTarget())
        {
            movement.MoveTowards(CurrentTargetTransform!.Position);
        }
        else
        {
            movement.Stop();
            movement.FaceTowards(CurrentTargetTransform!.Position);
        }
    }

    /// <summary>One who walks goes on to the preferred distance; one who stands lets his target drift a little.</summary>
    public bool ShouldMoveTowardsTarget()
    {
        var tolerance = isMovingForPositioning ? 0f : Math.Max(0f, positioningTolerance);
        // Asking changes the state: the call stores whether he walks, after the tolerance was
        // chosen by the old value. At 1.6 a walking hero goes on to 1.5, while a standing one
        // starts only beyond 1.5 + 0.25 = 1.75.
        return isMovingForPositioning = HasValidTarget && GetEffectiveDistanceToTarget() > Math.Max(0f, PreferredDistance) + tolerance;
    }
}
