/*
 * Holds the part of the fighter's stats that lives as long as a run. AddStat records each pick,
 * the timed methods set a bonus and take it back through a routine, and GetItemBonuses copies the
 * worn items' traits into fields. Changes to maximum hit points are also handed to the hit point
 * component, which keeps its own maximum. ResetForNewRun empties the picks, refills the hit points
 * and reads the traits again.
 */
namespace Korvane.Game.Combat;

/// <summary>What a run changes: picks, item traits, bonuses for a time.</summary>
public partial class PlayerStatController
{
    private readonly record struct Trait(bool IsActive, float Value)
    {
        public float ValueIfActive => IsActive ? Value : 0f;
    }

    private Trait _skillDamage, _punchRange, _critChance, _critDamage, _knockback, _comboDamage, _extraArmSkillDamage, _extraArmShield,
        _extraArmDamage, _extraArmCritDamage, _comboRate, _comboShield, _lowHpDamage;

    /// <summary>
    /// Keeps the found component and looks it up again once it is no longer live.
    /// </summary>
    private ItemsBonusInGame? FindItemBonus() => _itemBonus.Live() ?? (_itemBonus = ItemsBonusInGame.Instance);

    /// <summary>Reads the traits of the worn items anew.</summary>
    public void GetItemBonuses()
    {
        // Without the item component the traits read earlier stay in force.
        if (FindItemBonus() is not { } items) return;
        // Arguments are evaluated from left to right, so the call fills value before it is passed
        // on. That lets one local serve all the traits.
        _skillDamage = new(items.GetSkillDamage(out var value), value);
        _punchRange = new(items.GetPunchRange(out value), value);
        _critChance = new(items.GetCritChance(out value), value);
        _critDamage = new(items.GetCritDamage(out value), value);
        _knockback = new(items.GetKnockBack(out value), value);
        _comboDamage = new(items.GetExtraDamageComboMeters(out value), value);
        _extraArmSkillDamage = new(items.GetExtraArmIncreaseSkillDamage(out value), value);
        _extraArmShield = new(items.GetExtraArmIncreaseDefence(out value), value);
        _extraArmDamage = new(items.GetExtraArmIncreasePunchDamage(out value), value);
        _extraArmCritDamage = new(items.GetExtraArmIncreaseCritDamage(out value), value);
        _comboRate = new(items.GetPunchRateIncreaseComboMeterx5s(out value), value);
        _comboShield = new(items.GetGainShieldComboReachedx3(out value), value);
        _lowHpDamage = new(items.GetDamageIncreaaseBelowHP(out value), value);
    }

    /// <summary>One upgrade taken in this run.</summary>
    public void AddStat(PlayerStatType type, float value)
    {
        FxManager.instance?.PlayStatEarnedParticle(type);
        switch (type)
        {
            case PlayerStatType.damage: _inGameDamageList.Add(value); break;
            case PlayerStatType.rate: _inGameRateList.Add(value); break;
            case PlayerStatType.shield: _inGameShieldList.Add(value); break;
            case PlayerStatType.expGain: _inGameExpList.Add(value); break;
            case PlayerStatType.range:
                // Range is read before the pick joins the list, so the quest gets the gain over
                // the old range: 25 percent of a range of 4 counts as 1.
                QuestCounterInGame.Instance?.QuestUpdate(QuestType.increasePunchRange, Range * value / 100f, true);
                _inGameRangeList.Add(value);
                break;
            case PlayerStatType.maxhp:
                // The order matters here too: the percentage is taken of the maximum without this
                // pick, so 10 percent of 200 hands over 20.
                FindHp()?.AddMaxHP(MaxHP * value / 100f);
                _inGameMaxHPList.Add(value);
                break;
            case PlayerStatType.hpRecovery:
                _inGameHpRecovery += value;
                // Passes on the new amount, not the sum kept for the run.
                FindHp()?.AddHpRecovery(value);
                break;
            case PlayerStatType.critchance: _inGameCritChance += value; break;
            case PlayerStatType.critDamage: _inGameCritDamage += value; break;
            case PlayerStatType.lifesteal: _inGameLifesteal += value; break;
            case PlayerStatType.knockback: _inGameKnockback += value; break;
            case PlayerStatType.skillDamage: _inGameSkillDamage += value; break;
        }
    }

    public void IncraseRateWTime(float ratio, float time)
    {
        // A routine still running would set the bonus to 0 at its own end and cut the new one
        // short. Bonuses replace each other: 5 seconds started at 0 and again at 3 end at 8.
        _corIncRate?.Stop();
        _corIncRate = StartRoutine(RaiseForAWhile(PlayerStatType.rate, value => _inGameRateExtraFromCards = value, ratio, time));
    }

    public void IncraseCritChanceWTime(float ratio, float time)
    {
        _corIncCritChance?.Stop();
        _corIncCritChance = StartRoutine(RaiseForAWhile(PlayerStatType.critchance, value => _inGameCritChanceExtraFromCards = value, ratio, time));
    }

    /// <summary>
    /// An iterator cannot take a ref parameter, so the field to change comes as a setter. The
    /// display is told after each write, so that it finds the new value.
    /// </summary>
    private static IEnumerator<Wait> RaiseForAWhile(PlayerStatType stat, Action<float> set, float ratio, float time)
    {
        set(ratio);
        PlayerStatSkillUIControl.Instance?.SetStatValue(stat);
        yield return Wait.Seconds(time);
        set(0f);
        PlayerStatSkillUIControl.Instance?.SetStatValue(stat);
    }

    /// <summary>Lasts 5 seconds. Of overlapping ones the first to end takes the shield away.</summary>
    public void GainDefenceAfterKill50Enemies(float defenceValue) => StartRoutine(RaiseShield(defenceValue));

    private IEnumerator<Wait> RaiseShield(float value)
    {
        // Assigned, not added: with gains at 0 and 3 seconds the second value replaces the first
        // and is gone at 5.
        _shieldAfterKillingEnemies50 = value;
        yield return Wait.Seconds(5f);
        _shieldAfterKillingEnemies50 = 0f;
    }

    private void HandleIncrementalBonusChanged(int id, float newValue, float delta)
    {
        // Other incrementals do not touch the hit points, so their changes end here.
        if (id != IncrementalMaxHpId) return;
        RefreshMaxHpFromStats(delta);
        if (PlayerStatSkillUIControl.Instance is { } bar) bar.SetStatValue(PlayerStatType.maxhp);
        else PlayerStatWriter.Instance?.RefreshStat(PlayerStatType.maxhp);
    }

    /// <summary>Hands a bought gain to the hit points. Without a gain they are filled.</summary>
    public void RefreshMaxHpFromStats(float delta)
    {
        if (FindHp() is not { } hp) return;
        if (delta > 0f) hp.AddMaxHP(delta);
        else hp.SetTotalHp(MaxHP);
    }

    /// <summary>Brings the hit points up to date and keeps their ratio.</summary>
    public void RefreshMaxHpFromStats()
    {
        if (FindHp() is not { } hp) return;
        // With no maximum set yet there is no ratio to keep, so the hit points are simply filled.
        if (hp.GetMaxHpValue <= 0f) hp.SetTotalHp(MaxHP);
        else hp.AddMaxHP(MaxHP - hp.GetMaxHpValue);
    }

    public void ResetForNewRun()
    {
        _inGameDamageList.Clear();
        _inGameRateList.Clear();
        _inGameRangeList.Clear();
        _inGameMaxHPList.Clear();
        _inGameShieldList.Clear();
        _inGameExpList.Clear();
        _inGameSkillDamage = _inGameCritChance = _inGameCritDamage = _inGameHpRecovery = _inGameLifesteal = _inGameKnockback = 0f;
        _inGameRateExtraFromCards = _inGameCritChanceExtraFromCards = 0f;
        // Comes after the clearing, so that MaxHP no longer counts the picks of the last run.
        FindHp()?.SetTotalHp(MaxHP);
        GetItemBonuses();
    }
}
