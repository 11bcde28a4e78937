/*
 * Spreads the enemy's thinking over time by its distance to the player. Update steps knockback,
 * stun and appearance in each frame, then either runs RunTick at full rate or sums the frame times
 * in _lodTickElapsed until the tick of its tier is due. RunTick does the checks, the movement
 * decisions and the attack timer, while ApplyVisualMovement also runs in the frames between ticks.
 * OnDisable calls ForgetSchedule, so the next life sets up its schedule anew.
 */
namespace Korvane.Game.Combat;

// Enemies far from the player think rarely, but move in every frame by what they decided last.
public partial class EnemyBehaviour
{
    public enum EnemyUpdateTier { Near, Mid, Far, Dormant }

    private const float MaximumLodTickDelta = 0.25f;

    public float playerCheckInterval = 0.1f, frontCheckInterval = 0.1f;

    /// <summary>Horizontal distance to the player from which each tier holds, seconds between its ticks, and how much rarer its checks are.</summary>
    private static readonly (float Distance, float Tick, float Interval)[] Tiers = [(0f, 0f, 1f), (8f, 0.05f, 2f), (14f, 0.1f, 4f), (22f, 0.25f, 8f)];

    private float _playerCheckCd, _frontCheckCd;
    private EnemyUpdateTier _currentUpdateTier, _scheduledUpdateTier;
    private double _nextLodTickTime;
    private float _lodTickElapsed;
    private bool _lodTickScheduleInitialized;

    /// <summary>0 to 1, the same for the object's whole life: those that spawn together do not check in the same frame.</summary>
    private float LodTickPhase => (uint)Object.Id % 997 / 997f;

    private bool ShouldRunFullRateTick =>
        _currentUpdateTier == EnemyUpdateTier.Near || _isKnockBackActive || _isPulling || _isJumping || isUnderVoidEffect;

    protected override void Update()
    {
        var dt = Time.Delta;
        StepKnockback(dt);
        StepStun(dt);
        StepAppearing(dt);
        if (CurrentRun.Instance is { IsOver: true })
        {
            if (_cheers && IsAlive()) ShowFallenFighter(dt);
            return;
        }
        if (!_lodTickScheduleInitialized) UpdateEnemyUpdateTier();
        if (ShouldRunFullRateTick)
        {
            // The tier is refreshed before it is relied on: an enemy that has just left Near falls
            // through to the slower path in this same frame.
            UpdateEnemyUpdateTier();
            if (ShouldRunFullRateTick)
            {
                _lodTickElapsed = 0f;
                RunTick(dt);
                if (IsActiveAndEnabled) ApplyVisualMovement(dt);
                return;
            }
        }
        _lodTickElapsed += dt;
        if (Time.Now >= _nextLodTickTime)
        {
            // Saved first, since a change of tier below zeroes the sum and the tick would lose
            // that time.
            var elapsed = _lodTickElapsed;
            UpdateEnemyUpdateTier();
            RunTick(elapsed);
            if (!IsActiveAndEnabled) return;
            _lodTickElapsed = 0f;
            _nextLodTickTime = Time.Now + Tiers[(int)_currentUpdateTier].Tick;
        }
        ApplyVisualMovement(dt);
    }

    private void UpdateEnemyUpdateTier()
    {
        _currentUpdateTier = FindTier();
        // While the tier stays the same the countdowns must keep running; set anew at each call,
        // they might not run out.
        if (_lodTickScheduleInitialized && _scheduledUpdateTier == _currentUpdateTier) return;
        _lodTickScheduleInitialized = true;
        _scheduledUpdateTier = _currentUpdateTier;
        _lodTickElapsed = 0f;
        var phase = LodTickPhase;
        _playerCheckCd = phase * GetIntervalForCurrentTier(playerCheckInterval);
        _frontCheckCd = phase * GetFrontBorderCheckInterval();
        // With phase 0.5 in tier Far the tick comes 0.05 seconds from now. When the change happens
        // within a due tick, Update then replaces this by a full interval.
        _nextLodTickTime = Time.Now + phase * Tiers[(int)_currentUpdateTier].Tick;
    }

    private EnemyUpdateTier FindTier()
    {
        if (PlayerTransform is not { } player) return EnemyUpdateTier.Dormant;
        var squared = (Transform.Position - player.Position).Flat().LengthSquared();
        // Searched from the far end, so the first match is the right one: at 10 units, 100 is
        // below 484 and 196 but not below 64, which gives Mid.
        for (var tier = Tiers.Length - 1; tier > 0; tier--)
            if (squared >= Tiers[tier].Distance * Tiers[tier].Distance) return (EnemyUpdateTier)tier;
        return EnemyUpdateTier.Near;
    }

    protected float GetIntervalForCurrentTier(float baseInterval) =>
        Math.Max(0.01f, baseInterval * Tiers[(int)_currentUpdateTier].Interval);

    /// <summary>
    /// Until a jump is triggered, distance does not stretch this interval of 0.1 seconds, though
    /// the check still has to wait for a tick; afterwards a Dormant enemy waits 0.8.
    /// </summary>
    protected virtual float GetFrontBorderCheckInterval() =>
        _jumpTriggered ? GetIntervalForCurrentTier(frontCheckInterval) : Math.Max(0.01f, frontCheckInterval);

    private void RunTick(float elapsed)
    {
        SyncChestKeyCarrierStateWithRunQuota();
        // A tick after a long hitch counts as 0.25 seconds at most, so timers and movement make no
        // big leap.
        var dt = Math.Clamp(elapsed, 0f, MaximumLodTickDelta);
        _playerCheckCd -= dt;
        if (_currentUpdateTier == EnemyUpdateTier.Near || _playerCheckCd <= 0f)
        {
            _playerCheckCd = GetIntervalForCurrentTier(playerCheckInterval);
            UpdatePlayerProximityState();
        }
        MovementHandler(dt);
        if (!IsActiveAndEnabled) return; // a gold runner may have escaped into its pool
        UpdateAttackTimer(dt);

        _frontCheckCd -= dt;
        if (_frontCheckCd <= 0f)
        {
            _frontCheckCd = GetFrontBorderCheckInterval();
            CheckFrontRingBorder();
        }
        if (isUnderVoidEffect && (_timerIsUnderVoidEffect -= dt) < 0f) isUnderVoidEffect = false;
        CheckOutOfArenaFailSafe();
    }

    private void ForgetSchedule()
    {
        _lodTickScheduleInitialized = false;
        _lodTickElapsed = 0f;
        _nextLodTickTime = 0;
    }
}
