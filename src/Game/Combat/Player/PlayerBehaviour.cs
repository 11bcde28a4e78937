namespace Korvane.Game.Combat;

/// <summary>
/// The fighter in the ring. It turns to the best target and punches in volleys: all idle arms of one side at once, each at a
/// target of its own, then those of the other side. The ring and the fighter stand at the world's origin, so a position is also
/// the direction from the fighter.
/// </summary>
public partial class PlayerBehaviour : Component, IRunReset
{
    private const float RestTime = 3f, GatherTime = 0.2f;

    /// <summary>Sums of frame times miss a round number by a little.</summary>
    private const float VolleyTolerance = 1e-4f;

    /// <summary>Above an enemy's feet: where the fist aims, and where its hit is looked for.</summary>
    private const float AimHeight = 1.5f, HitHeight = 1f;

    private static PlayerBehaviour? _instance;

    public List<AttackArmConf> allAttackArmConfs = [];

    /// <summary>The first is the body's; all of them taunt.</summary>
    public Animator[] animator = [];

    /// <summary>Lifted when the fighter rises on borrowed time.</summary>
    public Transform? playerModel;
    public Curve curvePosLerpPos = new(new(0f, 0f, 0f, 3f), new(0.5f, 0.9f), new(1f, 0f, -3f));

    /// <summary>Seconds of the wind-up at speed 1.</summary>
    public float punchAnimDelay = 0.2f;

    /// <summary>How the bend runs along the punch.</summary>
    public Curve targetMoveCurve = Curve.Linear;

    /// <summary>Part of the way to the target's direction turned in a second.</summary>
    public float rotSpeed = 9f;
    public int maskEnemy = Physics.Mask(Layers.Enemy), maskDummy = Physics.Mask(Layers.Dummy);

    private readonly Action<AttackArmConf> _hitTarget;
    private GameManager? _gm;
    private PlayerStatController? _stats;
    private HpBehaviour? _hp;
    private Vector3 _initialPosition, _initialModelPosition;
    private Quaternion _initialRotation = Quaternion.Identity;

    private bool _isGameStopped, _isRightPunch, _inFight;

    /// <summary>Counts punches; its parity chooses their pose and the side of their bend.</summary>
    private int _handCounter;

    /// <summary>Seconds to the next volley.</summary>
    private float _attackSpeed;

    // A perk heals whoever has not punched for a while
    private bool _restingPrizeActive, _gaveRestingPrize;
    private float _prizeResting, _timerResting;

    public PlayerBehaviour() => _hitTarget = slot => Hit(slot.Target!.Position + Vector3.UnitY * HitHeight);

    public static PlayerBehaviour? Instance => Scene.Cached(ref _instance);

    public bool isDead { get; private set; }
    public bool IsDead => isDead;
    public HpBehaviour? GetHP => _hp.Live() ?? (_hp = Object.GetInChildren<HpBehaviour>(includeInactive: true));
    public bool CanStart => !isDead && !_isGameStopped && CurrentRun.Instance is { IsFightOn: true };
    public static bool IsPlayerPunchDisabledByDungeon => DungeonHandler.IsActiveDungeonPlayerPunchDisabled();

    private GameManager? Gm => Scene.Cached(ref _gm);
    private PlayerStatController? Stats => Scene.Cached(ref _stats);

    protected override void OnCreate()
    {
        _instance = this;
        if (baseCharacterScale == Vector3.Zero) baseCharacterScale = Transform.LocalScale;
        _currentCharacterTargetScale = baseCharacterScale;
    }

    protected override void Start()
    {
        (_initialPosition, _initialRotation) = (Transform.Position, Transform.Rotation);
        _initialModelPosition = playerModel?.LocalPosition ?? default;
        Gm?.stopAction += CheckIsGameStopped;
        IncrementalsController.ExtraArmStateChanged += HandleExtraArmStateChanged;
        foreach (var slot in allAttackArmConfs)
        {
            slot.arm.Init();
            slot.arm.OnUpgraded();
        }
        var level = IncrementalsController.Instance?.GetExtraArmPowerLevel() ?? SaveLoadManager.GetExtraArmPowerLevel();
        ApplyArmPowerLevel(level);
        ApplyCharacterScaleForArmPowerLevel(level, animate: false);
        Invoke(nameof(CheckStartArmCount), CheckStartArmCount, 0.1f);
        Invoke(nameof(LoadRestingPerk), LoadRestingPerk, 0.25f);
    }

    protected override void OnDisable() => ReleaseAllPunches();

    protected override void OnDestroy()
    {
        if (_gm.Live() is { } gm) gm.stopAction -= CheckIsGameStopped;
        IncrementalsController.ExtraArmStateChanged -= HandleExtraArmStateChanged;
    }

    private void CheckIsGameStopped() => _isGameStopped = GameManager.Instance?.IsGameStopped == true;

    private void LoadRestingPerk() =>
        _restingPrizeActive = TalentUpgradeInGame.Instance?.IsTypeEarned(PrizeTalentType.prospector, out _prizeResting) == true;

    protected override void Update()
    {
        UpdateBodyScale();
        DrawBack();
        if (!CanStart)
        {
            Face(_initialRotation); // the moments between the fights are played to the cameras
            return;
        }
        RefreshCombatTargetCacheIfNeeded(force: false);
        LookClotestEnemy();
        RestingCounter();
    }

    /// <summary>Over the posed skeleton, also outside a run.</summary>
    protected override void LateUpdate()
    {
        foreach (var slot in allAttackArmConfs)
        {
            // Read anew for each arm: punches that end flip the side of those that run.
            if (slot.Step(targetMoveCurve, AimHeight, _handCounter % 2 == 0 ? 1f : -1f)) _handCounter = _handCounter < _armCount ? _handCounter + 1 : 0;
        }
        // Arms that have just come back may strike again in the same frame, however long it is.
        if (CanStart) Attacking();
        foreach (var slot in allAttackArmConfs) slot.Lay();
    }

    private void LookClotestEnemy()
    {
        if (CheckClotestEnemy() is { } closest) Face(Geometry.LookRotation(closest.Position.Flat()));
    }

    private void Face(Quaternion rotation) => Transform.Rotation = Quaternion.Slerp(Transform.Rotation, rotation, Math.Min(1f, Time.Delta * rotSpeed));

    private void Attacking()
    {
        if (IsPlayerPunchDisabledByDungeon) return;
        _attackSpeed -= Time.Delta;
        if (_attackSpeed <= VolleyTolerance && !AllAttackController()) _attackSpeed = 0f;
    }

    /// <summary>Without a target the volley stays due, so that the first enemy in range is hit at once.</summary>
    private bool AllAttackController()
    {
        RefreshCombatTargetCacheIfNeeded(force: true);
        if (!_combatHasAnyTarget || Stats is not { } stats) return false;
        var side = _isRightPunch ? 0 : 1;
        var speed = Math.Max(0.01f, 4f - 2f * Math.Clamp(stats.Rate, 0f, 1f));
        for (var k = 0; k < _targetEnemiesBuffer.Count; k++)
        {
            var index = 2 * k + side;
            if (index > _armCount || index >= allAttackArmConfs.Count) break;
            if (allAttackArmConfs[index].isAttackActive) continue;
            allAttackArmConfs[index].StartPunch(_targetEnemiesBuffer[k], speed, punchAnimDelay, isHigh: _handCounter % 2 == 0, _hitTarget);
            _timerResting = RestTime;
        }
        _gaveRestingPrize = false;
        _inFight = true;
        _isRightPunch = !_isRightPunch;
        _attackSpeed += stats.Rate; // from when it was due: neither speed nor frame rate cost a punch
        return true;
    }

    /// <summary>The fists of the next volley gather themselves before it is due, so that it is seen coming and still lands in time.</summary>
    private void DrawBack()
    {
        var drawn = CanStart ? Math.Clamp(1f - _attackSpeed / GatherTime, 0f, 1f) : 0f;
        var side = _isRightPunch ? 0 : 1;
        for (var i = 0; i < allAttackArmConfs.Count; i++)
            allAttackArmConfs[i].Readiness = i % 2 == side && i / 2 < Math.Max(1, _targetEnemiesBuffer.Count) ? drawn : 0f;
    }

    private void ReleaseAllPunches()
    {
        foreach (var slot in allAttackArmConfs)
            if (slot.isAttackActive) slot.Release();
    }

    /// <summary>Pays once for each pause.</summary>
    private void RestingCounter()
    {
        if (!_inFight || !_restingPrizeActive) return;
        _timerResting -= Time.Delta;
        if (_timerResting > 0f || _gaveRestingPrize) return;
        _gaveRestingPrize = true;
        GetHP?.AddHpRecovery(_prizeResting);
        FxManager.instance?.WriteLifeSteal((Stats?.MaxHP ?? 0f) * _prizeResting / 100f);
    }

    /// <summary>Runs what a skill slot's unlocking shows after the screen punch.</summary>
    public void PunchScreen(Action? callback) => callback?.Invoke();
}
