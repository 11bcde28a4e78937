using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>Raises one of the fighter's stats for the rest of the run.</summary>
public class StatsSelection : OfferCard
{
    private StatDB.CharacterStats? _selectedStat;
    private StatDB.CharStatSettings? _charStatSettings;

    public override int ClaimOrder => 0;

    public void SetStat(StatDB.CharacterStats selectedStat, StatDB.CharStatSettings charStatSettings, int order)
    {
        (_selectedStat, _charStatSettings) = (selectedStat, charStatSettings);
        var type = selectedStat.typeStat;
        var info = GameManager.Instance!.statDB.GetStatsInfosWType(type);
        var value = GetSymbolPrefix(type) + charStatSettings.valueStat.ToString(CultureInfo.CurrentCulture) + GetSymbol(type);
        card.Show((int)charStatSettings.rarity, type.ToString(), info.statName,
            ReplaceValueBetweenDollarSigns(info.statDescription, DescriptionHighlightOpenTag + value + DescriptionHighlightCloseTag));
        ShowLevel(selectedStat.lvl);
        textValues.Text = ValuesText(type, PlayerStatController.instance?.GetCurrentStatValue(type) ?? 0f, charStatSettings.valueStat);
        FlyIn(order);
    }

    /// <summary>The stat now and after the pick.</summary>
    public static string ValuesText(PlayerStatType type, float current, float valueStat)
    {
        const string arrow = "  >  ";
        if (type == PlayerStatType.rate) // a time between volleys, so the pick shortens it
            return current.ToString("0.00", CultureInfo.CurrentCulture) + arrow + (current * (1f - valueStat / 100f)).ToString("0.00", CultureInfo.CurrentCulture);
        string Write(float value) => $"<size=%70>{GetSymbolPrefix(type)}</size>{FormatStatValue(value)}<size=%70>{GetSymbol(type)}</size>";
        var before = type == PlayerStatType.hpRecovery ? $"<color=green>%{FormatStatValue(valueStat)}{GetSymbol(type)}</color>" : Write(current);
        return before + arrow + Write(current + StatValueCalculator(current, type, valueStat));
    }

    public static string FormatStatValue(float value) => SkillNumbers.WholeOr(value, "0.#");

    public static float StatValueCalculator(float statBaseValue, PlayerStatType typeStat, float valueStat) => typeStat switch
    {
        PlayerStatType.critchance or PlayerStatType.critDamage or PlayerStatType.lifesteal or PlayerStatType.knockback or PlayerStatType.skillDamage => valueStat,
        _ => statBaseValue * valueStat / 100f,
    };

    public static string GetSymbolPrefix(PlayerStatType type) => type switch { PlayerStatType.critDamage => "x", PlayerStatType.hpRecovery => "%", _ => "" };

    public static string GetSymbol(PlayerStatType type) => type switch
    {
        PlayerStatType.range or PlayerStatType.knockback => "ft",
        PlayerStatType.rate => "sn",
        PlayerStatType.critchance or PlayerStatType.lifesteal or PlayerStatType.expGain or PlayerStatType.skillDamage => "%",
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
        Invoke("StatGained", () =>
        {
            GameManager.Instance?.statDB.AddStat(type);
            PlayerStatController.instance?.AddStat(type, value);
            PlayerStatSkillUIControl.Instance?.SetStatValue(type);
        }, 0.75f);
    }
}
