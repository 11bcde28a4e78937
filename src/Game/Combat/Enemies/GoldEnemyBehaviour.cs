/*
 * Runs an enemy that never attacks along a straight line through the ring and pays coins for hits.
 * The direction is chosen at respawn; TryGetCustomMoveDirection hands it on, and
 * CheckFrontRingBorder starts a jump at each border. Each landing moves the state on, from Outside
 * to Inside to Exited. After that it heads away from the middle until EscapeDespawn removes it
 * without the coins of a death.
 */
namespace Korvane.Game.Combat;

/// <summary>A treasure runner: across the ring past the player and out on the far side, spilling coins with every hit.</summary>
public class GoldEnemyBehaviour : EnemyBehaviour
{
    public enum RingTraversalState { Outside, Inside, Exited }

    private const int DeathSpills = 15;

    public float moveSpeedMultiplier = 1.15f;
    public float hitCoinAmount = 3f, deathCoinAmount = 60f;

    /// <summary>Least sideways distance at which it passes the middle.</summary>
    public float fallbackPassDistance = 1.1f;

    /// <summary>Once outside again, it is gone at this distance from the middle.</summary>
    public float exitDistance = 24f;
    public float borderCheckDistance = 0.75f, enterJumpForwardDistance = 3.1f, exitJumpForwardDistance = 3.1f, jumpDurationMultiplier = 1.3f;
    public float borderCheckDelayAfterEnter = 2f;

    /// <summary>Height of the jump out of the ring.</summary>
    public Curve yPosCurvereverse = EnemyJump.HeightOut;

    private Vector3 moveDirection;
    private RingTraversalState traversalState;
    private bool traversalActive, escapedWithoutReward;
    private double nextBorderCheckTime;

    protected override float GetDeathRewardCoinMultiplier() => 2f;
    protected override bool Loiters => false;
    protected override float GetConfiguredStartSpeed() => base.GetConfiguredStartSpeed() * moveSpeedMultiplier;
    protected override bool ShouldAttackPlayer(float distanceToPlayer, float playerRangeValue) => false;
    protected override bool CanUseDefaultAttack() => false;
    protected override Vector3 GetLookDirection() => moveDirection;
    /// <summary>
    /// Keeps the interval above zero even if the configured one is zero or negative.
    /// </summary>
    protected override float GetFrontBorderCheckInterval() => Math.Max(0.01f, frontCheckInterval);
    /// <summary>
    /// Pushes are ignored, so blows do not turn it from its line.
    /// </summary>
    public override void AddForce(Vector3 direction, float force) { }

    /// <summary>
    /// Reads the position to find the way, so the enemy must already stand at its spawn point.
    /// </summary>
    protected override void OnEnemyRespawned()
    {
        moveDirection = FindMoveDirection();
        traversalState = RingTraversalState.Outside;
        traversalActive = escapedWithoutReward = false;
        nextBorderCheckTime = 0;
    }

    /// <summary>Towards the point across the ring, aside of the player on a random side.</summary>
    private Vector3 FindMoveDirection()
    {
        var place = Transform.Position.Flat();
        // Within 0.01 of the middle there is no outward direction to normalise, so a fixed one is
        // used.
        if (place.LengthSquared() <= 0.0001f) return Vector3.UnitZ;
        var outwards = Vector3.Normalize(place);
        // A player range of 3 gives 2.4 to either side; a range of 1 would give 0.8 and is raised
        // to 1.1.
        var pass = Math.Max(fallbackPassDistance, 0.8f * PlayerRange) * (Rand.Value < 0.5f ? -1f : 1f);
        // From (0, 0, 10) with a pass of 2.4 the way is (-2.4, 0, -20), which ends 2.4 aside of
        // the opposite point.
        var way = Vector3.Cross(outwards, Vector3.UnitY).NormalizedOrZero() * pass - 2f * place;
        return way.LengthSquared() > 0.0001f ? Vector3.Normalize(way) : -outwards;
    }

    protected override bool TryGetCustomMoveDirection(out Vector3 direction)
    {
        direction = moveDirection;
        if (traversalState != RingTraversalState.Exited) return direction != Vector3.Zero;
        var place = Transform.Position.Flat();
        if (place.Length() >= exitDistance)
        {
            EscapeDespawn();
            direction = Vector3.Zero;
            return false;
        }
        // Straight outwards from here on, so the distance keeps growing until exitDistance is
        // reached.
        if (place.LengthSquared() > 0.0001f) direction = moveDirection = Vector3.Normalize(place);
        return true;
    }

    protected override void CheckFrontRingBorder()
    {
        if (IsOutOfPlay || IsStopped || traversalActive || traversalState == RingTraversalState.Exited || Time.Now < nextBorderCheckTime) return;
        if (!IsBorderAhead(borderCheckDistance)) return;
        // Both flags go up before the routine starts, so the next check cannot begin a second
        // jump.
        _jumpTriggered = traversalActive = true;
        StartRoutine(TraverseRingJump(isExitJump: traversalState == RingTraversalState.Inside));
    }

    private IEnumerator<Wait> TraverseRingJump(bool isExitJump)
    {
        anim?.SetTrigger(climbHash);
        yield return Wait.For(JumpAlong(isExitJump ? exitJumpForwardDistance : enterJumpForwardDistance, jumpDurationMultiplier,
            isExitJump ? yPosCurvereverse : yPosCurve));
        // The state changes only after the landing; until then traversalActive holds back further
        // checks.
        traversalState = isExitJump ? RingTraversalState.Exited : RingTraversalState.Inside;
        traversalActive = _jumpTriggered = false;
        // The near border is still behind it.
        nextBorderCheckTime = isExitJump ? 0 : Time.Now + Math.Max(0f, borderCheckDelayAfterEnter);
    }

    private void EscapeDespawn()
    {
        if (escapedWithoutReward) return;
        escapedWithoutReward = true;
        // Die is not called on the enemy, so OnBeforeDie spills nothing. The stage is told before
        // the object goes back to the pool, while it still stands for this enemy.
        MarkAsDespawningOrRemoved();
        EnemyCreator.instance?.ResolveEnemyForStage(this);
        if (Object.GetInChildren<PoolControl>(true) is { } pooled) pooled.Die();
        else Object.SetActive(false);
    }

    public override void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        // Asked before the base call, which may kill: the last blow still spills its coins, while
        // hits on a dead enemy spill none.
        var wasAlive = IsAlive();
        base.TakeDamage(damage, isCrit, typeEffect);
        if (wasAlive) SpawnCoins(hitCoinAmount, Transform.Position);
    }

    public override void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        var wasAlive = IsAlive();
        base.TakeDamage(damage, isCrit, playregularhit);
        if (wasAlive) SpawnCoins(hitCoinAmount, Transform.Position);
    }

    protected override void OnBeforeDie()
    {
        // Fifteen spills of 60 / 15 = 4 coins each.
        for (var i = 0; i < DeathSpills; i++) SpawnCoins(deathCoinAmount / DeathSpills, Transform.Position);
    }
}
