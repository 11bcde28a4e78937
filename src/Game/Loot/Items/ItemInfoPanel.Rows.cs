/*
 * Fills the rows of the item window: the stats now and at the next level, the traits of the higher
 * rarities, and the prices on the buttons. OpenPanel runs SetPrice for each price and then
 * SetCardStats, which takes the stats from the tier of the item's rarity and hands the traits to
 * ShowAll. The figures come from ItemPanelHandler, and the static helpers turn a stat type into
 * its name, icon, sign and unit. Nothing here changes the item or a balance.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

// The rows with the price, the stats and the traits.
public partial class ItemInfoPanel
{
    /// <summary>A stat now and at the next level.</summary>
    public sealed record BasicStat(UiNode basicStatParent, Picture statIcon, Label statNameText, Label statText, UiNode basicStatUpgradeHolder,
        Label basicStatUpgradeAmouthText);

    /// <summary>What a higher rarity brings.</summary>
    public sealed record BonusEffectWRarity(ItemRarity rarity, UiNode holder, Label description, UiNode lockIcon, UiNode dotIcon)
    {
        /// <summary>
        /// Colour of the open trait, kept so that SetUnlocked can bring it back after SetLock has
        /// painted the row in the locked colour.
        /// </summary>
        public Colour color;

        public void SetDescription(string text, Colour colour, bool isUnlocked)
        {
            // Stored before painting, because SetUnlocked reads it.
            color = colour;
            description.Text = text;
            if (isUnlocked) SetUnlocked();
            else SetLock();
        }

        public void SetUnlocked() => Paint(color, isLocked: false);
        public void SetLock() => Paint(Kit.Locked, isLocked: true);

        /// <summary>
        /// Row 0 belongs to tier 1, because the common tier has no row. With three tiers, rows 0
        /// and 1 are filled and row 2 is hidden.
        /// </summary>
        public static void ShowAll(IReadOnlyList<BonusEffectWRarity> rows, Colour[] colours, ItemDB.Item item)
        {
            for (var i = 0; i < rows.Count; i++)
            {
                var tier = i + 1 < item.statsWRarity.Length ? item.statsWRarity[i + 1] : null;
                // A missing tier fails the pattern as well, so a row without a tier is hidden just
                // like one whose tier has no trait.
                rows[i].holder.Visible = tier is { specialEffect: not ItemSpecialEffect.none };
                if (tier is not null) rows[i].SetDescription(tier.specialDescription, i < colours.Length ? colours[i] : Colour.White,
                    ItemPanelHandler.IsRarityTraitUnlocked(item, tier));
            }
        }

        /// <summary>
        /// The lock and the dot exclude each other; change them only together.
        /// </summary>
        private void Paint(Colour colour, bool isLocked)
        {
            description.Colour = colour;
            lockIcon.Visible = isLocked;
            dotIcon.Visible = !isLocked;
        }
    }

    /// <summary>The price of an upgrade on its button, compared with one balance.</summary>
    public sealed record PriceInfo(CurrencyTypes currencyTypes, KitButton holder)
    {
        /// <summary>
        /// An item without a price counts as payable, so this check does not block it; the caller
        /// combines the answers of all prices. A level above the maximum gives false and leaves the
        /// button as it was. At level 49 the price is hidden, but canUpgrade still tells whether
        /// the balance covers the amount.
        /// </summary>
        public void SetPrice(ItemDB.Item item, out bool canUpgrade)
        {
            canUpgrade = false;
            if (item.level > ItemDB.MaxLevel) return;
            if (item.GetPrice() is not { } price)
            {
                canUpgrade = true;
                holder.HidePrice();
                return;
            }
            var amount = price.GetCurrentPrice(item.level, item.itemRarity);
            var purse = ItemDB.InPurse(currencyTypes);
            // Without a currencies handler the comparison with true fails, so nothing is payable.
            canUpgrade = CurrenciesHandler.Instance?.CanBuy(amount, purse) == true;
            if (item.level == ItemDB.MaxLevel) holder.HidePrice();
            else holder.ShowPrice(purse.ToString(), amount.ToUnitString(), canUpgrade);
        }
    }

    /// <summary>Decorations for one rarity.</summary>
    public sealed record RarityObjects(ItemRarity rarity, params UiNode[] objects)
    {
        public void SetVisibility(bool active)
        {
            foreach (var part in objects) part.Visible = active;
        }
    }

    public BasicStat[] basicStats = [];

    /// <summary>From uncommon on; common items have no trait to show.</summary>
    public BonusEffectWRarity[] bonusesWRarity = [];
    /// <summary>
    /// Colour i belongs to trait row i; rows beyond the end are white.
    /// </summary>
    public Colour[] rarityrTextColors = [];
    /// <summary>
    /// Each entry looks at its own balance, and the upgrade button needs a yes from every one.
    /// </summary>
    public PriceInfo[] priceInfos = [];
    public RarityObjects[] rarityObjects = [];

    /// <summary>
    /// Stats fill the rows from the top. Rows left over are hidden, all of them when the rarity has
    /// no tier, and stats beyond the last row are not shown.
    /// </summary>
    public void SetCardStats(ItemCard card)
    {
        if (card.itemData is not { } item) return;
        var stats = item.GetStatsByRarity()?.stats ?? [];
        var canUpgrade = card.HasUpgrade(Owned.Items.IsStacked);
        for (var i = 0; i < basicStats.Length; i++)
        {
            var row = basicStats[i];
            row.basicStatParent.Visible = i < stats.Length;
            if (i >= stats.Length) continue;
            var stat = stats[i];
            row.statText.Text = Describe(stat, item.level);
            // Written even when no upgrade is possible; then its holder is hidden on the next
            // line.
            row.basicStatUpgradeAmouthText.Text = Describe(stat, item.level + 1);
            row.basicStatUpgradeHolder.Visible = canUpgrade;
            row.statNameText.Text = StatDisplayName(stat.statType);
            row.statIcon.Sprite = GetStatIcon(stat.statType);
        }
        BonusEffectWRarity.ShowAll(bonusesWRarity, rarityrTextColors, item);
        totalPower?.Text = MathF.Round(GetTotalPower(item)).ToUnitString();
    }

    /// <summary>
    /// For a critical chance of 2.125 at the level this gives "+2.13%".
    /// </summary>
    private static string Describe(ItemDB.StatPlayer stat, int level) =>
        Prefix(stat.statType) + FormatBasicStatValue(ItemPanelHandler.ValueAt(stat, level)) + ValueSuffix(stat.statType);

    /// <summary>Only the traits that have a row count.</summary>
    public float GetTotalPower(ItemDB.Item item) => ItemPanelHandler.GetTotalPower(item, firstTier: 1, tiers: bonusesWRarity.Length);

    public static string Prefix(PlayerStatType type) => type is PlayerStatType.hpRecovery or PlayerStatType.skillDamage ? "" : "+";

    public static string ValueSuffix(PlayerStatType type) => type switch
    {
        PlayerStatType.rate or PlayerStatType.critchance or PlayerStatType.lifesteal or PlayerStatType.expGain => "%",
        PlayerStatType.critDamage => "x",
        _ => "",
    };

    /// <summary>
    /// Halves go away from zero: 2.125 becomes 2.13, where the default rounding to even would give
    /// 2.12. Zeros at the end are dropped, so 3 stays "3", and the invariant culture keeps the
    /// decimal point in every language.
    /// </summary>
    public static string FormatBasicStatValue(float value) =>
        MathF.Round(value, 2, MidpointRounding.AwayFromZero).ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>
    /// A stat without an entry shows the name of its enum member.
    /// </summary>
    public static string StatDisplayName(PlayerStatType type) => type switch
    {
        PlayerStatType.damage => "Punch Damage",
        PlayerStatType.range => "Punch Range",
        PlayerStatType.rate => "Punch Rate",
        PlayerStatType.critchance => "Critical Chance",
        PlayerStatType.critDamage => "Critical Damage",
        PlayerStatType.maxhp => "Max Health",
        PlayerStatType.lifesteal => "Lifesteal",
        PlayerStatType.knockback => "Knockback",
        PlayerStatType.shield => "Defence",
        PlayerStatType.expGain => "Experience",
        _ => type.ToString(),
    };

    /// <summary>
    /// The icon of the matching talent comes first. Without a talent, or with an empty icon there,
    /// the stat's own entry is used, and an empty string when that is missing too.
    /// </summary>
    public static string GetStatIcon(PlayerStatType type)
    {
        if (TryGetTalentType(type, out var talent) && GameManager.Instance?.talentDB.GetTalentIcon(talent) is { Length: > 0 } icon) return icon;
        return GameManager.Instance?.statDB.GetStatInfo(type)?.statIcon ?? "";
    }

    /// <summary>
    /// False, with none as the talent, for stats that have no counterpart, such as lifesteal and
    /// shield.
    /// </summary>
    public static bool TryGetTalentType(PlayerStatType type, out TalentType talent)
    {
        talent = type switch
        {
            PlayerStatType.damage => TalentType.Damage,
            PlayerStatType.range => TalentType.Range,
            PlayerStatType.rate => TalentType.Rate,
            PlayerStatType.critchance => TalentType.CritChance,
            PlayerStatType.critDamage => TalentType.CritDamage,
            PlayerStatType.maxhp => TalentType.MaxHP,
            PlayerStatType.knockback => TalentType.KnockBack,
            PlayerStatType.expGain => TalentType.ExpGain,
            _ => TalentType.none,
        };
        return talent != TalentType.none;
    }
}
