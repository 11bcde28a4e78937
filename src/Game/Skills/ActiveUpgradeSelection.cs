/*
 * Offers one elemental upgrade at a given rarity and adds it to the run when taken. SetStat must
 * come first, since it stores the upgrade and rarity that Gain uses. Both ways of completing the
 * offer end in Gain, which writes to statDB and later lets ActiveSkillUpgradeSystem reload from
 * there.
 */
namespace Korvane.Game.Skills;

/// <summary>Changes what fire, ice or lightning do for the rest of the run.</summary>
public class ActiveUpgradeSelection : OfferCard
{
    private StatDB.ActiveUpgrades? _activeUpgrades;
    private StatDB.UpgradeRarityHolder? _rarityHolder;

    public override int ClaimOrder => 3;

    public void SetStat(StatDB.ActiveUpgrades activeUpgrades, StatDB.UpgradeRarityHolder rarityHolder, int order)
    {
        (_activeUpgrades, _rarityHolder) = (activeUpgrades, rarityHolder);
        var level = GameManager.Instance!.statDB.GetActiveUpgradeLevel(activeUpgrades.typeUpgrade);
        var value = DescriptionHighlightOpenTag + "+" + rarityHolder.valueStat.ToUnitString() + Suffix(activeUpgrades.typeUpgrade)
            + DescriptionHighlightCloseTag;
        Show((int)rarityHolder.rarity, activeUpgrades.icon, activeUpgrades.name, ReplaceValueBetweenDollarSigns(activeUpgrades.description, value));
        // Shows the level this offer would lead to: an upgrade at level 2 shows 3, one not yet
        // owned passes 0.
        ShowLevel(level > 0 ? level + 1 : 0);
        FlyIn(order);
    }

    /// <summary>The unit of an upgrade's value.</summary>
    public static string Suffix(ActiveUpgradesType type) => type is ActiveUpgradesType.burnExpoPunch or ActiveUpgradesType.iceShard
        or ActiveUpgradesType.electrocutedJump or ActiveUpgradesType.burnCanstack ? "" : "%";

    public override void CompleteStat()
    {
        // A refused Accept ends here, before the selector closes or anything is gained.
        if (!Accept()) return;
        StatSelector.instance!.CloseAtOnce();
        Gain();
    }

    public override void CompleteStatFromRewarded()
    {
        Answer();
        Gain();
    }

    private void Gain()
    {
        var stats = GameManager.Instance!.statDB;
        ActiveUpgradeCardsVisualizer.Instance?.SetUpgradeUI(_activeUpgrades!.typeUpgrade);
        stats.AddActiveUpgrade(_activeUpgrades!, _rarityHolder!);
        ShowLevel(stats.GetActiveUpgradeLevel(_activeUpgrades!.typeUpgrade));
        // The reload reads the owned upgrades from statDB, so the upgrade must be added before it
        // runs; its effect starts 0.75 seconds after the card is taken.
        Invoke("UpgradeWorks", static () => ActiveSkillUpgradeSystem.Instance?.GetActiveUpgradesInLevel(), 0.75f);
    }
}
