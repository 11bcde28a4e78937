/*
 * Keeps three pools: real hit points, shield, and the grey points of decay. Damage, including
 * poison ticks, enters through SetHpValue and ends in either HitShield or HitHp; at zero HitHp
 * tries the second chances and only then lets the fighter die. Healing comes together in Heal,
 * which clamps through TotalHp and refreshes the bars. Update drives decay and poison, and the
 * display even while the fight is stopped. ResetForNewRun clears the once-a-run marks, so it has
 * to run before each new run.
 */
namespace Korvane.Game.Combat;

/// <summary>
/// The fighter's hit points and shield pool. Every hit passes the traits of the worn items, the shield rating and the pool
/// before it reaches the hit points; at zero the items may grant a second chance. Poison and decay stand still while the
/// fight is stopped.
/// </summary>
public partial class HpBehaviour : Component, IHPControl, IRunReset
{
    /// <summary>Part of the maximum that decaying hit points lose each second.</summary>
    private const float DecayRate = 0.18f;
    private const int KillsToEndDecay = 10, FreezesToHeal = 20;

    private static HpBehaviour? _instance;

    public float giantLethalSlowMotionScale = 0.2f;

    /// <summary>Real seconds.</summary>
    public float giantLethalSlowMotionHoldDuration = 2f;

    /// <summary>
    /// Each may be null. FindReferences looks again at every hit, heal and reset, so the order in
    /// which these components appear does not matter.
    /// </summary>
    private PlayerBehaviour? _player;
    private PlayerStatController? _stats;
    private ItemsBonusInGame? _items;

    private float _hp, _maxHp, _shield, _maxShield;
    private bool _isMassiveShieldEarned, _isReviveOnlyOne, _isGiantLethalSlowMotionActive;
    /// <summary>
    /// Counts up to FreezesToHeal and beyond; only a new run sets it back.
    /// </summary>
    private int _counterFreezingEnemy;

    private bool _isDecatingActiveOnlyOne;
    /// <summary>
    /// Apart from _hp, which stays at zero during decay unless he is healed.
    /// </summary>
    private float _decatingMaxHP, _decatingCurrentHP;
    private int _decatingEnemyCounter;

    /// <summary>
    /// Damage and interval of a tick, then the total length, the time already paid for by ticks,
    /// and the wait until the next one.
    /// </summary>
    private float _poisonDamage, _poisonTick, _poisonDuration, _poisonAge, _poisonWait;

    public static HpBehaviour? Instance => Scene.Cached(ref _instance);

    /// <summary>Raised when a poisoning begins or ends.</summary>
    public event Action<bool>? PoisonStateChanged;

    /// <summary>
    /// Only clamps. Bars, texts and death are the caller's business, and a new maximum must be set
    /// first or the old one cuts the value.
    /// </summary>
    public float TotalHp
    {
        get => _hp;
        set => _hp = Math.Min(Math.Max(0f, value), _maxHp);
    }

    public float TotalShield
    {
        get => _shield;
        set => _shield = Math.Min(Math.Max(0f, value), _maxShield);
    }

    /// <summary>What the last healing really gave; nothing at full health.</summary>
    public float LastHealed { get; private set; }
    public float GetMaxHpValue => _maxHp;
    public float GetHPRatio => GetSafeRatio(_hp, _maxHp);
    public bool IsPoisoned { get; private set; }

    /// <summary>The fighter stands on borrowed time: the real hit points are gone, the grey ones run out.</summary>
    public bool IsDecatingActive { get; private set; }

    private static float GetSafeRatio(float current, float max) => max <= 0f ? 0f : Math.Clamp(current / max, 0f, 1f);
    private static bool IsFightStopped => GameManager.Instance?.IsGameStopped == true;
    /// <summary>
    /// At most half of a hit is taken away: no rating gives 1, half of FullShield gives 0.75,
    /// FullShield and above give 0.5.
    /// </summary>
    private float RatingFactor => 1f - 0.5f * Math.Clamp((_stats?.Shield ?? 0f) / PlayerStatController.FullShield, 0f, 1f);

    protected override void OnCreate() => _instance = this;

    protected override void Start()
    {
        FindReferences();
        ShowFull();
        SyncDungeonPlayerHp();
    }

    /// <summary>
    /// Listeners hear that the poison is over, since no Update would end it any more.
    /// </summary>
    protected override void OnDisable() => SetPoisoned(false);

    private void FindReferences()
    {
        _player = _player.Live() ?? Object.GetInParents<PlayerBehaviour>();
        _stats = _stats.Live() ?? PlayerStatController.instance;
        _items = _items.Live() ?? ItemsBonusInGame.Instance;
    }

    protected override void Update()
    {
        if (!IsFightStopped)
        {
            Decay();
            StepPoison(Time.Delta);
        }
        UpdateDisplay();
    }

    public Transform GetTarget() => Transform;

    public void SetHpValue(float damage, SceneObject? attacker)
    {
        FindReferences();
        if (_player is not null && Developer.IsBoosted) return;
        // A won run cannot be lost any more, a dead fighter not die again, nobody die behind the cards of a level-up,
        // and blows of the last run do not reach the next.
        if (_player is { IsDead: true } || IsFightStopped || CurrentRun.Instance is { Outcome: RunOutcome.Won } or { IsStarted: false }) return;
        _player?.ReportHostileAction(attacker);
        if (_hp <= 0f)
        {
            // Blows during decay shorten the grey points, past items and shield. There is no check
            // for death here; Decay clamps the pool and decides at its next step.
            if (IsDecatingActive) _decatingCurrentHP -= damage * RatingFactor;
            return;
        }

        var rating = RatingFactor;
        damage = PassItems(damage, attacker) * rating;
        _player?.PlayDamageBounce();
        if (_shield > 0f) HitShield(damage);
        else HitHp(damage, attacker);
    }

    /// <summary>
    /// The attacker gets his share of the full hit, before any reduction. The reductions follow one
    /// another and do not add up: 100 less 20 percent is 80, and 25 percent off below a fifth of
    /// health leaves 60. The caller then applies the rating.
    /// </summary>
    private float PassItems(float damage, SceneObject? attacker)
    {
        if (_items is null) return damage;
        if (_items.GetReflectReceivedDamageToAttacker(out var percent))
            attacker.Live()?.GetInChildren<IEnemy>(includeInactive: true)?.TakeDamage(percent * damage / 100f, isCrit: false, playregularhit: true);
        if (_items.GetReceivedDamageReducer(out percent)) damage -= percent * damage / 100f;
        if (_items.GetReceivedDamageReduceBelowHP(out percent) && GetHPRatio < 0.2f) damage -= damage * percent / 100f;
        return damage;
    }

    /// <summary>The pool takes the whole hit, however little is left of it.</summary>
    private void HitShield(float damage)
    {
        TotalShield -= damage;
        SetShieldSliderAndText();
        if (shieldTextPoint is not null) FxManager.instance?.WritePlayerShieldTextDamage(damage, shieldTextPoint.Position);
        if (_shield <= 0f) shieldAnimator?.SetTrigger(AnimatorHashHolder.GoHash);
    }

    private void HitHp(float damage, SceneObject? attacker)
    {
        TotalHp -= damage;
        TextHP();
        SyncDungeonPlayerHp();
        if (textPoint is not null) FxManager.instance?.WritePlayerTextDamage(damage, textPoint.Position);
        VignetteEffect.instance?.PlayVignette();
        AudioManager.Instance?.GruntPlay();

        if (_hp <= 0f)
        {
            // Reached when healing during decay gave him real points and they are gone again.
            if (IsDecatingActive) return; // the grey ones carry on
            if (TryReviveFromDeath())
            {
                SetLook(grey: 1f); // until he rises; who is beaten keeps his colours
                return;
            }
            SetDeathSliderValues();
            // True means that the routine has taken over and calls Die itself, so it must not be
            // called here too.
            if (!TryStartGiantLethalSlowMotion(attacker)) Die();
            return;
        }
        // Comes after the hit that earns it, which has already cost hit points. At a maximum of
        // 400 and 25 percent the pool is 100.
        if (!_isMassiveShieldEarned && _items is not null && _items.GetMassivetShield(out var percent))
        {
            _isMassiveShieldEarned = true;
            _maxShield = _shield = _maxHp * percent / 100f;
            SetShieldSliderAndText();
            shieldAnimator?.SetTrigger(AnimatorHashHolder.ComeHash);
            ToastMessages.instance?.LoadToastItemBonus(ItemSpecialEffect.massiveShieldHealDrop, toastType.green);
        }
        ShowHit();
    }

    /// <summary>Each second chance works once a run, the revive first.</summary>
    private bool TryReviveFromDeath()
    {
        if (_items is null || _player is null) return false;
        if (!_isReviveOnlyOne && _items.GetReviveWithHpAfterDeath(out var percent))
        {
            // Marked before the player is called, so a further death in this run cannot use it
            // again.
            _isReviveOnlyOne = true;
            SetDeathSliderValues();
            _player.Revive(_maxHp * percent / 100f);
            return true;
        }
        if (!_isDecatingActiveOnlyOne && _items.GetDecatingHealthInsteadofDying(out _))
        {
            _isDecatingActiveOnlyOne = true;
            SetDeathSliderValues();
            _player.ReviveDecatingHealth();
            return true;
        }
        return false;
    }

    private void Die()
    {
        // Cleared before the player is told, or the next Decay would find an empty pool and kill
        // him again.
        IsDecatingActive = false;
        SetPoisoned(false);
        _player?.Dead();
    }

    private bool TryStartGiantLethalSlowMotion(SceneObject? attacker)
    {
        if (_isGiantLethalSlowMotionActive || CurrentRun.Instance is not { Kind: RunKind.Giant }) return false;
        // Poison has no attacker, so it always ends in the plain death.
        if (attacker.Live()?.GetInParents<EndlessGaintBehaviour>() is not { } giant) return false;
        StartRoutine(GiantLethalSlowMotion(giant));
        return true;
    }

    private IEnumerator<Wait> GiantLethalSlowMotion(EndlessGaintBehaviour giant)
    {
        _isGiantLethalSlowMotionActive = true;
        try
        {
            Die();
            giant.PlayLethalHitIdle();
            GameSpeedController.Instance?.PlayTimedSlowMotion(giantLethalSlowMotionScale, giantLethalSlowMotionHoldDuration, 0f);
            // Real time, because the game itself is slowed: two real seconds at scale 0.2 are only
            // 0.4 of game time.
            yield return Wait.RealSeconds(Math.Max(0f, giantLethalSlowMotionHoldDuration));
            GameSpeedController.Instance?.SetBaseTimeScale(1f);
        }
        finally
        {
            _isGiantLethalSlowMotionActive = false;
        }
    }

    public void SetTotalHp(float hp)
    {
        _maxHp = _hp = hp;
        TextHP();
        SyncDungeonPlayerHp();
    }

    /// <summary>The fighter stays at the same part of the maximum.</summary>
    public void AddMaxHP(float amount)
    {
        // The ratio is taken before the maximum changes, and the maximum is raised before TotalHp,
        // which clamps to it. 200 of 400 plus 100 becomes 250 of 500.
        var ratio = GetHPRatio;
        _maxHp += amount;
        TotalHp += ratio * amount;
        SetSliderAndText();
    }

    public void AddHpRecovery(float percentage) => Heal(percentage / 100f * _maxHp);

    public void AddHpRegen(float percentage)
    {
        var amount = percentage / 100f * _maxHp;
        Heal(amount);
        FxManager.instance?.WriteLifeSteal(amount);
    }

    /// <summary>Heals at every freeze once a run has seen enough of them.</summary>
    public void AddFreezingHpRegen(float percentage)
    {
        // The first 19 freezes only count; the twentieth and all later ones heal.
        if (++_counterFreezingEnemy < FreezesToHeal) return;
        ToastMessages.instance?.LoadToastItemBonus(ItemSpecialEffect.freezingEnemiesRestoreHP, toastType.green);
        AddHpRegen(percentage);
    }

    public void AddHpRevive(float value)
    {
        // Takes back the grey set at the moment of death. Heal refuses a dead player, so IsDead
        // must be cleared before this call.
        SetLook(grey: 0f);
        Heal(value);
    }

    public void LifeStealAdd(float lsValue) => Heal(lsValue);

    private void Heal(float amount)
    {
        FindReferences();
        if (_player is { IsDead: true }) return;
        var before = _hp;
        TotalHp += amount;
        // Measured after clamping: 25 given at 390 of 400 counts as 10. The quest below is
        // credited with the full amount. For a dead player neither changes.
        LastHealed = _hp - before;
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.regainHpInFight, amount, true);
        SetSliderAndText();
    }

    public void DecatingHpReviveStarted()
    {
        IsDecatingActive = true;
        // The grey pool starts full at the real maximum, while _hp is left as it is.
        _decatingMaxHP = _decatingCurrentHP = _maxHp;
        _decatingEnemyCounter = 0;
        SetLook(grey: 0f);
        ShowDecay();
    }

    private void Decay()
    {
        if (!IsDecatingActive) return;
        // Untouched, the pool lasts 1 / 0.18, about 5.6 seconds. The lower bound also catches a
        // pool that a blow has pushed below zero.
        _decatingCurrentHP = Math.Max(0f, _decatingCurrentHP - Time.Delta * _maxHp * DecayRate);
        ShowDecay();
        if (_decatingCurrentHP > 0f) return;
        if (_hp <= 0f) Die();
        else EndDecay(); // he was healed meanwhile
    }

    private void EndDecay()
    {
        IsDecatingActive = false;
        _decatingCurrentHP = 0f;
        // ShowDecay first, as it writes the grey numbers to the shared label; the real ones must
        // come last to remain.
        ShowDecay();
        SetSliderAndText();
    }

    /// <summary>A kill while decaying. The tenth turns what is left of the grey hit points into real ones.</summary>
    public void DecatingEnemyCounter()
    {
        if (!IsDecatingActive || ++_decatingEnemyCounter < KillsToEndDecay) return;
        // Read before EndDecay empties the pool. 120 of 400 left is 0.3, so 30 percent of the
        // maximum is healed.
        var left = GetSafeRatio(_decatingCurrentHP, _decatingMaxHP);
        EndDecay();
        AddHpRecovery(left * 100f);
    }

    /// <summary>Ticks at once and then every interval; a new poison replaces the old one.</summary>
    public void ApplyPoisonDamageOverTime(float damagePerTick, float duration, float tickInterval)
    {
        _poisonDamage = damagePerTick;
        // The lower bound keeps the loop in StepPoison moving; an interval of zero would never end
        // it.
        _poisonTick = Math.Max(0.01f, tickInterval);
        _poisonDuration = duration;
        _poisonAge = _poisonWait = 0f;
        // No length, or an inactive object, ends a running poison instead of starting one.
        SetPoisoned(duration > 0f && Object.ActiveInHierarchy);
        StepPoison(0f);
    }

    private void StepPoison(float seconds)
    {
        if (!IsPoisoned) return;
        _poisonWait -= seconds;
        // A long frame pays out several ticks. With length 3 and interval 1 they fall at 0, 1 and
        // 2, and the poison ends at 3. A tick may kill, and Die clears IsPoisoned, which stops the
        // loop.
        while (IsPoisoned && _poisonWait <= 0f)
        {
            if (_poisonAge >= _poisonDuration)
            {
                SetPoisoned(false);
                return;
            }
            _poisonAge += _poisonTick;
            _poisonWait += _poisonTick;
            SetHpValue(_poisonDamage, null);
        }
    }

    private void SetPoisoned(bool poisoned)
    {
        // Replacing one poison by another therefore raises no event.
        if (IsPoisoned == poisoned) return;
        IsPoisoned = poisoned;
        PoisonStateChanged?.Invoke(poisoned);
    }

    private void SyncDungeonPlayerHp()
    {
        if (GameManager.Instance is not { isDungeonScene: true }) return;
        DungeonHPController.Instance?.SetPlayerHp(_hp, _maxHp);
        DungeonZombieHPController.Instance?.SetPlayerHp(_hp, _maxHp);
        DungeonEnemyPetHPController.Instance?.SetPlayerHp(_hp, _maxHp);
    }

    public void ResetForNewRun()
    {
        // Before anything else, so that no routine of the last run goes on into the new one.
        StopAllRoutines();
        SetPoisoned(false);
        IsDecatingActive = _isDecatingActiveOnlyOne = _isReviveOnlyOne = _isMassiveShieldEarned = false;
        _decatingMaxHP = _decatingCurrentHP = 0f;
        _counterFreezingEnemy = 0;
        FindReferences();
        // At least 1, so ratios have a real maximum. Without stats the old maximum stays.
        _maxHp = _hp = Math.Max(1f, _stats?.MaxHP ?? _maxHp);
        _shield = _maxShield = 0f;
        Object.SetActive(true);
        ResetDisplay();
        SyncDungeonPlayerHp();
    }
}
