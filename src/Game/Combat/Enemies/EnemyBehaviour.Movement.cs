/*
 * Brings an enemy to the ring, over its border and into reach of the player.
 * UpdatePlayerProximityState turns the distance into a speed scale and two flags; MovementHandler
 * turns these into a wanted velocity and look, which ApplyVisualMovement carries out.
 * CheckFrontRingBorder hands the body to the jump routine, and Push to StepKnockback. The state
 * flags keep these from moving the body against each other and hold back the attack timer. Kinds
 * change the behaviour through the virtual hooks.
 */
namespace Korvane.Game.Combat;

// The way to the ring, over its ropes and up to the player; attacks, and what throws an enemy off its way.
public partial class EnemyBehaviour
{
    private const float JumpLength = 3.1f, JumpRate = 1.5f, ShadowFrom = 0.85f;
    private const float KnockbackRate = 2.5f;

    /// <summary>Path of the jump into the ring: parts of the way along x and z, and the height in the world.</summary>
    public Curve curvePosSpeed = EnemyJump.Pace, xPosCurve = EnemyJump.Way, yPosCurve = EnemyJump.HeightIn, zPosCurve = EnemyJump.Way;

    /// <summary>
    /// One slot is enough to learn whether anything was hit. All enemies share it, so its content
    /// counts only directly after a query.
    /// </summary>
    private static readonly Collider[] Found = new Collider[1];

    private Vector3 _desiredVelocity, _desiredLookDirection;
    private bool _isTherePlayer, _isTherePlayerEnemyCanAttack;
    protected bool _jumpTriggered, _isJumping;
    private IHPControl? playerHpControl;

    private bool _isKnockBackActive, _isPulling, isUnderVoidEffect;
    private float pullTime, _timerIsUnderVoidEffect, _savedLastKnockbackForce, _sidePush;

    // The push under way; a dying enemy flies without the knockback state
    private Vector3 _pushFrom, _pushTo;
    /// <summary>
    /// Progress of the push from 0 to 1; at 1 none is under way, hence the starting value.
    /// </summary>
    private float _pushed = 1f, _pushHop;

    /// <summary>
    /// The factors multiply, so a scale of 0 stops the enemy whatever the others are.
    /// </summary>
    private float GetBaseSpeedMultiplier() => speedMultiplier * _extraSpeed * _startSpeed * _startSpeedwRange;
    public float CurrentMoveSpeed => IsStunned ? 0f : GetBaseSpeedMultiplier() * slowSettings;

    // Hooks of the kinds
    protected virtual float GetPreferredCombatDistance(float playerRangeValue) => senseCheckPlayer;
    protected virtual float GetAttackDistance(float playerRangeValue) => GetPreferredCombatDistance(playerRangeValue);
    protected virtual float GetPreRingMoveSpeedScale(float playerRangeValue)
    {
        // The order of the cases matters: a called enemy hurries in without regard to its waiting
        // place, and a ready one behind the fighter keeps walking. The rest stop at _waitsAt from
        // the ring.
        if (!Loiters) return preRingMoveSpeedScale;
        if (EnemyCrowd.IsCalled(this)) return approachMoveSpeedScale * EnemyCrowd.Hurry;
        var isReady = EnemyCrowd.IsReady(this);
        if (isReady && EnemyCrowd.IsBehindFighter(Transform.Position)) return approachMoveSpeedScale;
        var room = EnemyCrowd.DistanceToRing(Transform.Position) - _waitsAt;
        // A ready enemy slows over its last unit: with 0.4 left it walks at 0.4 of the approach
        // scale. One not ready keeps its pace until no room is left.
        return room <= 0f ? 0f : isReady ? Math.Min(1f, room) * approachMoveSpeedScale : preRingMoveSpeedScale * _haste;
    }

    protected virtual float GetApproachMoveSpeedScale(float distanceToPlayer, float playerRangeValue) => approachMoveSpeedScale;
    protected virtual float GetCombatMoveSpeedScale(float playerRangeValue) => combatMoveSpeedScale;
    protected virtual bool ShouldAttackPlayer(float distanceToPlayer, float playerRangeValue) => distanceToPlayer <= GetAttackDistance(playerRangeValue);
    protected virtual bool CanUseDefaultMovement() => true;
    protected virtual bool CanUseDefaultAttack() => true;

    /// <summary>Towards the middle of the ring.</summary>
    protected virtual Vector3 GetLookDirection() => Loiters && !_jumpTriggered && EnemyCrowd.IsReady(this) ? EnemyCrowd.GetWayIn(this)
        : -Transform.Position.Flat();

    /// <summary>
    /// Returning true replaces the default walk, even with a zero direction, which makes the enemy
    /// stand.
    /// </summary>
    protected virtual bool TryGetCustomMoveDirection(out Vector3 direction)
    {
        direction = Vector3.Zero;
        return false;
    }

    protected virtual float GetMoveSpeedScaleForDistance(float distanceToPlayer, float playerRangeValue)
    {
        // Before the jump the distance to the player does not choose the scale.
        if (!_jumpTriggered) return GetPreRingMoveSpeedScale(playerRangeValue);
        return distanceToPlayer <= GetPreferredCombatDistance(playerRangeValue)
            ? GetCombatMoveSpeedScale(playerRangeValue)
            : GetApproachMoveSpeedScale(distanceToPlayer, playerRangeValue);
    }

    private void UpdatePlayerProximityState()
    {
        if (IsOutOfPlay || isStopped) return;
        if (PlayerTransform is not { } player)
        {
            // With no player the enemy walks on, and its attack timer stands still.
            _isTherePlayer = _isTherePlayerEnemyCanAttack = false;
            return;
        }
        var distance = Vector3.Distance(Transform.Position, player.Position);
        var range = PlayerRange;
        var scale = GetMoveSpeedScaleForDistance(distance, range);
        // The animator is touched only when the scale has really changed.
        if (!Geometry.Approximately(scale, _startSpeedwRange))
        {
            _startSpeedwRange = scale;
            SetAnimSpeed();
        }
        // Standing still and striking are judged apart, so a kind may strike from farther off than
        // it stops, or only from nearer.
        _isTherePlayer = distance <= GetPreferredCombatDistance(range);
        _isTherePlayerEnemyCanAttack = ShouldAttackPlayer(distance, range);
    }

    private void MovementHandler(float dt)
    {
        // In these states something else moves or holds the body. They come before the pull, so
        // its time does not run down during them.
        if (_isDead || isStopped || _isJumping || _isKnockBackActive || isUnderVoidEffect || !CanUseDefaultMovement())
        {
            StopMoving();
            return;
        }
        if (_isPulling)
        {
            _isPulling = (pullTime -= dt) > 0f;
            StopMoving();
            return;
        }
        if (TryGetCustomMoveDirection(out var direction))
        {
            SetWalking(direction.LengthSquared() > 0.0001f);
            _desiredVelocity = direction.NormalizedOrZero() * CurrentMoveSpeed;
        }
        else if (_isTherePlayer) StopMoving();
        else
        {
            // Along its own nose while it turns to the ring: the approach is a curve.
            SetWalking(true);
            _desiredVelocity = Transform.Forward * CurrentMoveSpeed;
        }
        // Reached after standing still within reach as well, so such an enemy goes on turning.
        var look = GetLookDirection();
        _desiredLookDirection = look.LengthSquared() > 0.001f ? look : Vector3.Zero;
    }

    protected void StopMoving()
    {
        _desiredVelocity = _desiredLookDirection = Vector3.Zero;
        SetWalking(false);
    }

    private void ApplyVisualMovement(float dt)
    {
        // A jump is not listed: MovementHandler clears the wanted velocity during it, and
        // JumpAlong sets the place outright.
        if (_isDead || isStopped || _isKnockBackActive || isUnderVoidEffect) return;
        // Only the direction comes from the wanted velocity; the length is worked out anew from
        // the current speed. It is capped at one unit, so that a long frame cannot carry the enemy
        // through the border.
        if (_desiredVelocity.LengthSquared() > 0.0001f)
            Transform.Position += _desiredVelocity.NormalizedOrZero() * Math.Min(1f, CurrentMoveSpeed * dt);
        if (!IsBossEnemy && !_isJumping && EnemyCrowd.GetSidestep(this, dt, ref _sidePush) is var aside && aside != Vector3.Zero) Transform.Position += aside;
        // Each frame covers a share of the remaining turn, about a sixth at 60 frames a second;
        // frames of 0.1 seconds or more finish it at once.
        if (_desiredLookDirection.LengthSquared() > 0.001f)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Geometry.LookRotation(_desiredLookDirection), Math.Min(1f, dt * 10f));
    }

    /// <summary>Whether the ring's border is close ahead.</summary>
    protected bool IsBorderAhead(float radius)
    {
        // The probe sits half a unit ahead, so a radius of 0.75 notices a border up to 1.25 in
        // front.
        var probe = Transform.Position + Vector3.UnitY * 0.1f + Transform.Forward * 0.5f;
        return Physics.OverlapSphere(probe, radius, Found, MaskFrontBorder) > 0;
    }

    protected virtual void CheckFrontRingBorder()
    {
        if (IsOutOfPlay || isStopped || _jumpTriggered) return;
        // A loitering enemy goes in only when called and not from behind the fighter. The physics
        // query comes last, so those who must wait do not cost one.
        if (Loiters && (!EnemyCrowd.IsCalled(this) || EnemyCrowd.IsBehindFighter(Transform.Position)) || !IsBorderAhead(0.75f)) return;
        // Set before the routine starts and not cleared on landing here, or the border would set
        // off a second jump.
        _jumpTriggered = true;
        StartRoutine(JumpSection());
    }

    protected virtual IEnumerator<Wait> JumpSection()
    {
        anim?.SetTrigger(climbHash);
        // At a rate of 1.5 the 3.1 units take about two thirds of a second, less when the crowd
        // hurries.
        yield return Wait.For(JumpAlong(JumpLength, JumpRate * (Loiters ? EnemyCrowd.Hurry : 1f), yPosCurve));
    }

    /// <summary>Over the ropes, forward from here. Nothing can push an enemy that is in the air.</summary>
    protected IEnumerator<Wait> JumpAlong(float length, float rate, Curve height, float shadowFrom = ShadowFrom)
    {
        _isJumping = true;
        var from = Transform.Position;
        var way = Transform.Forward * length;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * rate;
            // The pace curve turns even time into progress, which the other three curves then
            // read.
            var u = curvePosSpeed.Evaluate(t);
            // The clamps end the jump exactly one length ahead, though t may overshoot 1. The
            // height is taken as it is and not added to the starting height.
            Transform.Position = new Vector3(from.X + way.X * Math.Clamp(xPosCurve.Evaluate(u), 0f, 1f), height.Evaluate(u),
                from.Z + way.Z * Math.Clamp(zPosCurve.Evaluate(u), 0f, 1f));
            if (t > shadowFrom) shadowTransform?.Object.SetActive(true);
            // The last step does not wait, so the jumping flag falls in the same frame as the
            // landing.
            if (t < 1f) yield return Wait.NextFrame;
        }
        _isJumping = false;
    }

    private void UpdateAttackTimer(float dt)
    {
        // Out of reach the timer pauses without refilling, so an enemy that comes back soon
        // strikes after what was left.
        if (IsOutOfPlay || isStopped || IsStunned || _isJumping || _isKnockBackActive || isUnderVoidEffect || !_isTherePlayerEnemyCanAttack) return;
        // A slow of 0.7 stretches an interval of 2 seconds to nearly 2.9.
        _attackFrequance -= slowSettings * dt;
        if (_attackFrequance > 0f) return;
        _attackFrequance += attackFrequance; // what is left over counts, or long frames would make it slower
        if (anim?.Figure is { } figure && PlayerTransform is { } player)
        {
            // The gap beyond the arm is put in the figure's own scale: a distance of 2, an arm of
            // 0.8 and a scale of 1.5 give 1.2 / 1.5 = 0.8.
            var missing = Vector3.Distance(player.Position, Transform.Position) - armReach;
            anim.SetFloat(EnemyMotions.Reach, Math.Max(0.05f, missing) / figure.Transform.WorldScale.X);
        }
        Attack();
    }

    protected virtual void Attack()
    {
        if (!CanUseDefaultAttack()) return;
        OnBeforeAttack();
        anim?.SetTrigger(attackHash);
    }

    /// <summary>The blow lands when the clip says so, not when the attack starts.</summary>
    public virtual void AttackCompleted()
    {
        // Kinds without the default attack deal nothing here, but their hook below still runs.
        if (CanUseDefaultAttack())
        {
            DealDamageToPlayer(GetDamageToPlayer());
            AudioManager.Instance?.At(Transform.Position).PlayPunch(0.4f);
        }
        OnAfterAttackCompleted();
    }

    /// <summary>
    /// Asked when the blow lands, so an aura entered or left during the clip counts.
    /// </summary>
    protected virtual float GetDamageToPlayer() => _damage * EnemyDamageModifierUtility.GetOutgoingDamageMultiplier(this);

    protected void DealDamageToPlayer(float damage) => DealDamageToPlayerInRadius(damage, GetAttackDistance(PlayerRange));

    protected void DealDamageToPlayerInRadius(float damage, float radius)
    {
        // A clip may still be running when the run is over.
        if (CurrentRun.Instance is { IsOver: true }) return;
        // Measured again at the blow, from one unit above the feet; a player who stepped out of
        // the radius is missed.
        if (Physics.OverlapSphere(Transform.Position + Vector3.UnitY, radius, Found, MaskPlayer) == 0) return;
        // The control is kept between blows and looked up again once it is gone, first under the
        // player's stats, then under the collider just found.
        if ((playerHpControl as Component).Live() is null)
            playerHpControl = PlayerStats?.Object.GetInChildren<IHPControl>(true) ?? Found[0].Object.GetInChildren<IHPControl>(true);
        playerHpControl?.SetHpValue(damage, Object);
    }

    /// <summary>For kinds that poison or burn: hurts the player again and again while it stays near.</summary>
    protected Routine ApplyDamageOverTimeToPlayer(float damagePerTick, float duration, float tickInterval) =>
        StartRoutine(PlayerDamageOverTimeRoutine(damagePerTick, duration, Math.Max(tickInterval, 0.02f)));

    private IEnumerator<Wait> PlayerDamageOverTimeRoutine(float damagePerTick, float duration, float tickInterval)
    {
        // The first tick comes at once: a duration of 1 with an interval of 0.3 gives four, at 0,
        // 0.3, 0.6 and 0.9. The least interval set by the caller keeps the loop moving.
        for (var elapsed = 0f; elapsed < duration; elapsed += tickInterval)
        {
            DealDamageToPlayerInRadius(damagePerTick, Math.Max(GetAttackDistance(PlayerRange), 1.5f));
            yield return Wait.Seconds(tickInterval);
        }
    }

    public virtual void AddForce(Vector3 direction, float force)
    {
        // A push under way is not replaced by another, and stunned or slowed enemies hold their
        // place.
        if (IsStunned || freezeActive || force <= 0f || _isDead || _isKnockBackActive || _isJumping || direction.LengthSquared() <= 0.0001f) return;
        _isKnockBackActive = true;
        // Kept for DieSection, which throws the body farther after a strong last push.
        _savedLastKnockbackForce = force;
        Push(direction, force, hop: 0.25f, roomToBorder: 0.45f);
    }

    /// <summary>Throws the enemy along the ground; the ropes hold it inside the ring.</summary>
    protected void Push(Vector3 direction, float force, float hop, float roomToBorder)
    {
        var way = direction.Flat().NormalizedOrZero();
        _pushFrom = Transform.Position;
        // Force is a distance in world units, not a speed.
        _pushTo = _pushFrom + way * force;
        // A border 2 units ahead and a room of 0.45 end the push at 1.55.
        if (Physics.Raycast(_pushFrom, way, force, out var hit, MaskFrontBorder))
            _pushTo = hit.Point + (_pushFrom - hit.Point).NormalizedOrZero() * roomToBorder;
        // One that was hit in the air comes down.
        if (Physics.Raycast(_pushTo + Vector3.UnitY, -Vector3.UnitY, 5f, out var ground, MaskGround)) _pushTo.Y = ground.Point.Y;
        _pushHop = hop;
        // This sets StepKnockback going, so start, end and hop must be in place by now.
        _pushed = 0f;
    }

    /// <summary>Nobody cheers between the camera, which looks along a slant then, and whom he cheers over.</summary>
    private void ShowFallenFighter(float dt)
    {
        const float sideways = 6f, slant = -0.19f, halfWidth = 2.7f, inFront = 0.4f;
        var place = Transform.Position;
        if (place.Z > inFront || EnemyCrowd.DistanceToRing(place) > 0f) return;
        // Sideways distance from the slanted line through the middle. At x 1 and z -2 it is 1 -
        // 0.38 = 0.62, so the enemy drifts 2.08 farther out on its own side in about 0.35 seconds.
        var aside = place.X - place.Z * slant;
        if (MathF.Abs(aside) < halfWidth) Transform.Position += Vector3.UnitX * MathF.CopySign(Math.Min(sideways * dt, halfWidth - MathF.Abs(aside)), aside);
    }

    private void StepKnockback(float dt)
    {
        if (_pushed >= 1f) return;
        // A push takes 0.4 seconds, whatever its length.
        _pushed = Math.Min(1f, _pushed + dt * KnockbackRate);
        // The arc is zero at both ends and exactly the hop at half way.
        Transform.Position = Vector3.Lerp(_pushFrom, _pushTo, _pushed) + Vector3.UnitY * (4f * _pushHop * _pushed * (1f - _pushed));
        // A dying body flies through here too, but without the flag it ends with no clip.
        if (_pushed < 1f || !_isKnockBackActive) return;
        _isKnockBackActive = false;
        if (!_isDead) anim?.SetTrigger(hitEndHash);
    }

    /// <summary>What pulls moves the enemy itself; it only stands still meanwhile.</summary>
    public virtual void TakeDamage(Vector3 directionKnockback, float damage)
    {
        if (_isDead) return;
        // Each call starts the quarter second afresh, so steady pulling keeps the enemy standing.
        pullTime = 0.25f;
        _isPulling = true;
    }

    public void VoidEffect()
    {
        isUnderVoidEffect = true;
        _timerIsUnderVoidEffect = 0.15f;
    }

    /// <summary>One that got out of the arena dies as if killed, so that its wave can end.</summary>
    protected virtual void CheckOutOfArenaFailSafe()
    {
        if (_isDead) return;
        var position = Transform.Position;
        // The sum is not finite if any coordinate is not. This must come first, since comparisons
        // with NaN are false and the limits below would miss it.
        if (!float.IsFinite(position.X + position.Y + position.Z))
        {
            // Its pickups need a place.
            Transform.Position = new Vector3(0f, ArenaPlan.RingFloor, 0f);
            Die();
            return;
        }
        // The limit never falls below 35; a check range of 30 gives 42.
        var limit = Math.Max((GameManagerRef?.rangeCheckEnemy ?? 0f) + 12f, 35f);
        if (position.Y < -5f || position.Length() > limit) Die();
    }

    private void ForgetMovement()
    {
        _desiredVelocity = _desiredLookDirection = Vector3.Zero;
        // A jump flag left set would keep the enemy from ever entering the ring again.
        _isJumping = _jumpTriggered = _isKnockBackActive = _isPulling = isUnderVoidEffect = false;
        // Any value below 1 would carry on an old push from its old place.
        _pushed = 1f;
        _sidePush = 0f;
    }
}
