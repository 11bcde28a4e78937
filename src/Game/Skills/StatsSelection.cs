using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>Raises one of the fighter's stats for the rest of the run.</summary>
public class StatsSelection : OfferCard
{
    private StatDB.CharacterStats? _selectedStat;
    private StatDB.CharStatSettings? _charStatSettings;
    private Action? _gain;

    public override int ClaimOrder => 0;

    public void SetStat(StatDB.CharacterStats selectedStat, StatDB.CharStatSettings charStatSettings, int order)
    {
        (_selectedStat, _charStatSettings) = (selectedStat, charStatSettings);
        var type = selectedStat.typeStat;
        var info = GameManager.Instance!.statDB.GetStatsInfosWType(type);
        var value = charStatSettings.valueStat.ToString(CultureInfo.CurrentCulture);
        value = type == PlayerStatType.critDamage ? $"+{value}x" // a hit that gains "x1" would gain nothing
            : GetSymbolPrefix(type) + value + GetSymbol(type);
        Show((int)charStatSettings.rarity, type.ToString(), info.statName,
            ReplaceValueBetweenDollarSigns(info.statDescription, DescriptionHighlightOpenTag + value + DescriptionHighlightCloseTag),
            ValuesText(type, NowOf(type), charStatSettings.valueStat));
        ShowLevel(selectedStat.lvl);
        FlyIn(order);
    }

    /// <summary>What the pick changes: the hit points that it heals, the percent on the skills' damage, else the stat itself.</summary>
    private static float NowOf(PlayerStatType type) => type switch
    {
        PlayerStatType.hpRecovery => HpBehaviour.Instance?.TotalHp ?? 0f,
        PlayerStatType.skillDamage => PlayerStatController.instance?.TotalSkillDamageUpgrade ?? 0f,
        _ => PlayerStatController.instance?.GetCurrentStatValue(type) ?? 0f,
    };

    /// <summary>The value now and after the pick.</summary>
    public static string ValuesText(PlayerStatType type, float now, float valueStat)
    {
        const string arrow = "  >  ";
        if (type == PlayerStatType.rate) // a time between volleys, so the pick shortens it
            return now.ToString("0.00", CultureInfo.CurrentCulture) + arrow + (now * (1f - valueStat / 100f)).ToString("0.00", CultureInfo.CurrentCulture);
        var heals = type == PlayerStatType.hpRecovery;
        var most = heals ? HpBehaviour.Instance?.GetMaxHpValue ?? 0f : float.PositiveInfinity;
        var after = Math.Min(most, now + StatValueCalculator(heals ? most : now, type, valueStat));
        string Write(float value) => $"<size=%70>{GetSymbolPrefix(type)}</size>{FormatStatValue(value)}<size=%70>{(heals ? "" : GetSymbol(type))}</size>";
        return Write(now) + arrow + Write(after);
    }

    public static string FormatStatValue(float value) => SkillNumbers.WholeOr(value, "0.#");

    public static float StatValueCalculator(float statBaseValue, PlayerStatType typeStat, float valueStat) => typeStat switch
    {
        PlayerStatType.critchance or PlayerStatType.critDamage or PlayerStatType.lifesteal or PlayerStatType.knockback
            or PlayerStatType.expGain or PlayerStatType.skillDamage => valueStat,
        _ => statBaseValue * valueStat / 100f,
    };

    public static string GetSymbolPrefix(PlayerStatType type) => type == PlayerStatType.critDamage ? "x" : "";

    public static string GetSymbol(PlayerStatType type) => type switch
    {
        PlayerStatType.range or PlayerStatType.knockback => "ft",
        PlayerStatType.rate => "sn",
        PlayerStatType.critchance or PlayerStatType.hpRecovery or PlayerStatType.lifesteal or PlayerStatType.expGain or PlayerStatType.skillDamage => "%",
        _ => "",
    };

    public override void CompleteStat()
    {
        if (!Accept()) return;
        StatSelector.instance!.UnLoadPanel(isExtraPunch: false);
        Gain();
    }

    public override void CompleteStatFromRewarded()
    {
        Answer();
        Gain();
    }

    private void Gain()
    {
        // Taken along: by the time it counts, this card may already show the next offer.
        var (type, value) = (_selectedStat!.typeStat, _charStatSettings!.valueStat);
        ShowLevel(_selectedStat.lvl + 1);
        _gain = () =>
        {
            GameManager.Instance?.statDB.AddStat(type);
            PlayerStatController.instance?.AddStat(type, value);
            PlayerStatSkillUIControl.Instance?.SetStatValue(type);
        };
        Invoke(nameof(_gain), _gain, 0.75f);
    }

    /// <summary>Before a dungeon the next offer comes sooner than the gain of the last, and must build on it.</summary>
    public void GainAtOnce()
    {
        if (!IsInvoking(nameof(_gain))) return;
        CancelInvoke(nameof(_gain));
        _gain!();
    }
}
