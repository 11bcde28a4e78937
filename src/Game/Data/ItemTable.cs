/*
 * Builds the item database from one literal line per item, giving just its common stats and four
 * traits. Create calls Item for each line; Item calls Tier once for each ItemRarity, and Tier
 * scales the common stats by the row that GrowthOf picks. An item's id does triple duty as its
 * number within the slot, its own rarity and its mergeItemID, so the five of a slot run from 0 to
 * 4 and an item is only identified by slot and id together. The rarities serve as array indexes
 * too, so their numbers, the growth rows and the order of the traits have to match.
 */
using static Korvane.Game.Combat.PlayerStatType;
using static Korvane.Game.Loot.ItemSlot;
using static Korvane.Game.Loot.ItemSpecialEffect;

namespace Korvane.Game.Data;

/// <summary>
/// Every item: five for each place, from plain to precious. An item has a theme; each rarity above common adds a trait of it.
/// Gloves bring damage, shorts hit points, helmets defence and shoes pace and reach.
/// </summary>
public static class ItemTable
{
    /// <summary>Of a level in shop gems; each one bought makes the next for that item dearer. In gems: see <see cref="Item"/>.</summary>
    public const int LevelShopGems = 20, LevelShopGemsRise = 5;

    /// <summary>What each rarity makes of the stats of a common item. One rarity more is worth about ten levels.</summary>
    private static readonly float[] Growth = [1f, 1.6f, 2.5f, 4f, 6.5f];

    /// <summary>Percentages and reach are bounded, so they grow less.</summary>
    private static readonly float[] SmallGrowth = [1f, 1.4f, 1.9f, 2.5f, 3.4f];

    /// <summary>
    /// Makes a new database at each call, so a caller that wants to share one has to keep it. In
    /// upgradeItem each band covers ten levels, and its last number is the percentage of one level:
    /// 100 + 90 + 80 + 70 + 60 adds 400 percent, which with the original 100 makes the fivefold.
    /// The bands join end to end, so moving one border means moving its neighbour's too. Damage,
    /// maxhp, critDamage and knockback have no entry in statUpgradePercentages.
    /// </summary>
    public static ItemDB Create() => new()
    {
        items =
        [
            Item(Gloves, 0, "Gym Mitts", "Every champion began with a pair of these.", [new(damage, 3f), new(critchance, 1f)],
                (critChanceIncrease, 3f), (knockbackIncrase, 15f), (critDamageIncrease, 15f), (damageBossBonus, 15f)),
            Item(Gloves, 1, "Ember Fists", "Still warm from the last fight.", [new(damage, 3.2f), new(critDamage, 0.04f)],
                (burnDamageBonus, 15f), (burnDurationBonus, 20f), (burnStackLimitIncrease, 1f), (burnDamageBonus, 35f)),
            Item(Gloves, 2, "Frost Paws", "Soft on the outside, ice at the core.", [new(damage, 3.2f), new(lifesteal, 0.2f)],
                (freezeDamageBonus, 15f), (freezeDurationBonus, 20f), (freezingEnemiesRestoreHP, 1f), (freezeDamageBonus, 35f)),
            Item(Gloves, 3, "Thunder Mauls", "You hear them after you feel them.", [new(damage, 3.4f), new(rate, 1f)],
                (lightningDamageBonus, 15f), (lightningStunDurationFirstTime, 1f), (lightningSkillsDamageBonus, 20f), (lightningDurationBonus, 40f)),
            Item(Gloves, 4, "Golden Knockouts", "The belt comes with the gloves.", [new(damage, 3.6f), new(critDamage, 0.05f)],
                (damageBossBonus, 10f), (critDamageIncrease, 20f), (instantKillNonElitEnemies, 2f), (extraArm, 1f)),

            Item(Short, 0, "Gym Shorts", "Washed twice. Lucky both times.", [new(maxhp, 18f), new(shield, 1f)],
                (levelUpsRestore, 2f), (receivedDamageReducer, 3f), (gainDefenceAfterKillingEnemies, 30f), (levelUpsRestore, 4f)),
            Item(Short, 1, "Tiger Trunks", "The less you have left, the harder you scratch.", [new(maxhp, 17f), new(damage, 0.8f)],
                (damageIncreaseBelowHP, 15f), (receivedDamageReduceBelowHP, 15f), (damageIncreaseBelowHP, 30f), (receivedDamageReduceBelowHP, 25f)),
            Item(Short, 2, "Stargazer Pants", "Deep pockets, full of tricks.", [new(maxhp, 17f), new(expGain, 2f)],
                (skillDamageBonus, 10f), (eachExtraArmIncreaseSkillDamages, 5f), (punchCountDecreasedSkillActivation, 1f), (skillDamageBonus, 25f)),
            Item(Short, 3, "Iron Kilt", "Whoever hits it regrets it.", [new(maxhp, 20f), new(shield, 1.6f)],
                (reflectReceivedDamageToAttacker, 10f), (receivedDamageReducer, 5f), (massiveShieldHealDrop, 20f), (reflectReceivedDamageToAttacker, 25f)),
            Item(Short, 4, "Royal Trunks", "A king falls only to stand up again.", [new(maxhp, 21f), new(damage, 1f)],
                (goldGainFromEnemies, 15f), (levelUpsRestore, 3f), (decatingHealthInsteadofDying, 1f), (reviveWithHpAfterDeath, 30f)),

            Item(Helmet, 0, "Sparring Cap", "Padded where it counts.", [new(shield, 3f), new(maxhp, 6f)],
                (receivedDamageReducer, 2f), (critChanceIncrease, 3f), (receivedDamageReducer, 3f), (gainShieldComboReachedx3, 10f)),
            Item(Helmet, 1, "Raider Horns", "Enter head first.", [new(shield, 3.2f), new(knockback, 0.05f)],
                (knockbackIncrase, 20f), (critDamageIncrease, 10f), (eachExtraArmIncreaseCritDamage, 5f), (instantKillNonElitEnemies, 2f)),
            Item(Helmet, 2, "Wizard Hat", "It was bigger on the inside.", [new(shield, 2.8f), new(expGain, 3f)],
                (skillDamageBonus, 10f), (burnDurationBonus, 20f), (freezeDurationBonus, 20f), (punchCountDecreasedSkillActivation, 1f)),
            Item(Helmet, 3, "Storm Dome", "Do not wear outdoors. Or do.", [new(shield, 3.4f), new(critchance, 0.8f)],
                (lightningSkillsDamageBonus, 12f), (lightningDurationBonus, 20f), (lightningDamageBonus, 25f), (massiveShieldHealDrop, 25f)),
            Item(Helmet, 4, "Champion's Crown", "Heavy is the head, and so are the hands.", [new(shield, 3.6f), new(maxhp, 10f)],
                (goldGainFromEnemies, 15f), (eachExtraArmIncreaseDefence, 4f), (eachExtraArmIncreasePunchDamage, 6f), (extraArm, 1f)),

            Item(Shoes, 0, "Ring Boots", "Laced by somebody's grandmother.", [new(rate, 1.5f), new(range, 0.04f)],
                (punchRange, 2f), (critChanceIncrease, 3f), (eachExtraArmIncreasePunchDamage, 3f), (punchRange, 3f)),
            Item(Shoes, 1, "Winged Runners", "The ground is only a suggestion.", [new(rate, 1.8f), new(expGain, 2f)],
                (critChanceIncrease, 3f), (levelUpsRestore, 2f), (punchRange, 3f), (critChanceIncrease, 6f)),
            Item(Shoes, 2, "Yeti Boots", "Warm feet, cold enemies.", [new(rate, 1.5f), new(maxhp, 7f)],
                (freezeDurationBonus, 15f), (freezingEnemiesRestoreHP, 1f), (freezeDamageBonus, 25f), (receivedDamageReducer, 4f)),
            Item(Shoes, 3, "Rocket Boots", "Brakes sold separately.", [new(rate, 2f), new(knockback, 0.04f)],
                (burnDamageBonus, 12f), (knockbackIncrase, 20f), (burnStackLimitIncrease, 1f), (damageBossBonus, 15f)),
            Item(Shoes, 4, "Dragon Claws", "They chose you.", [new(rate, 2f), new(range, 0.06f)],
                (burnDurationBonus, 15f), (eachExtraArmIncreaseCritDamage, 4f), (reflectReceivedDamageToAttacker, 15f), (instantKillNonElitEnemies, 3f)),
        ],
        upgradePercentages = new()
        {
            // In percent for each level; a full fifty make a stat five times as large.
            upgradeItem = [new(0, 0, 10, 10f), new(1, 10, 20, 9f), new(2, 20, 30, 8f), new(3, 30, 40, 7f), new(4, 40, 50, 6f)],
            statUpgradePercentages = [Slow(rate, 2f), Slow(range, 5f), Slow(critchance, 2f), Slow(lifesteal, 2f), Slow(expGain, 2f), Slow(shield, 3f)],
        },
    };

    /// <summary>
    /// Gives a stat a single band over all fifty levels in place of the five falling ones, with the
    /// numbers in the same order as in upgradeItem: index, first level, last level, percent.
    /// Reckoned like those, 2 percent adds 100 over fifty levels and doubles the stat, 3 percent
    /// makes it 2.5 times as large, and the 5 of range 3.5 times. The end of 50 is written out
    /// here, so it has to follow if the bands of upgradeItem reach further.
    /// </summary>
    private static ItemDB.StatUpgradePercentages Slow(PlayerStatType stat, float percent) => new(stat, [new(0, 0, 50, percent)]);

    /// <param name="traits">From uncommon to legendary.</param>
    private static ItemDB.Item Item(ItemSlot slot, int id, string name, string text, ItemDB.StatPlayer[] stats,
        params (ItemSpecialEffect Effect, float Value)[] traits) => new()
    {
        slot = slot, id = id, uIName = name, description = text, icon = WornMeshNames.Of(slot, id), itemRarity = (ItemRarity)id, mergeItemID = id,
        statsWRarity = [.. Enum.GetValues<ItemRarity>().Select(rarity => Tier(rarity, stats, rarity == ItemRarity.Common ? default : traits[(int)rarity - 1]))],
        upgradePrices = [new() { prices = new() { startPrice = 1, priceIncrease = 1, rarityPrices = RarityPrices } }],
        itemCountsForStackUpgrade = [.. Enumerable.Range(2, ItemDB.MaxLevel)],
    };

    /// <summary>
    /// Handed to all twenty items, so a number changed here changes for each of them. Common has no
    /// entry, and whoever looks up a price by rarity has to expect that. Item sets the start price
    /// and its rise of 1 apart from these.
    /// </summary>
    private static readonly ItemDB.RarityPrice[] RarityPrices =
        [new(ItemRarity.Uncommon, 1), new(ItemRarity.Rare, 3), new(ItemRarity.Epic, 6), new(ItemRarity.Legendary, 10)];

    /// <summary>
    /// Makes the entry of one rarity. The copy made by "with" leaves the common stats untouched, so
    /// each rarity is scaled from them and not from the rarity below. Rounding to two places shows
    /// in small stats: a critDamage of 0.04 becomes 0.06 at uncommon, from 0.056, and 0.14 at
    /// legendary, from 0.136; a result under 0.005 would vanish. The entry holds the trait of its
    /// own rarity alone. For common, Item passes the default, so TraitTexts.Of is also called with
    /// the effect numbered 0 and a value of 0.
    /// </summary>
    private static ItemDB.StatsByRarity Tier(ItemRarity rarity, ItemDB.StatPlayer[] stats, (ItemSpecialEffect Effect, float Value) trait) => new()
    {
        itemRarity = rarity,
        stats = [.. stats.Select(s => s with { statValues = MathF.Round(s.statValues * GrowthOf(s.statType)[(int)rarity], 2) })],
        specialEffect = trait.Effect, valueSpecialEffect = trait.Value, specialDescription = TraitTexts.Of(trait.Effect, trait.Value),
    };

    /// <summary>
    /// Damage and maxhp take the steep row and the rest the mild one, so a new stat grows mildly
    /// unless it is named here. The Iron Kilt shows both: from common to legendary its maxhp goes
    /// from 20 to 130, times 6.5, but its shield from 1.6 to 5.44, times 3.4. Both rows need a
    /// number for each rarity, or Tier reads past their end.
    /// </summary>
    private static float[] GrowthOf(PlayerStatType stat) => stat is damage or maxhp ? Growth : SmallGrowth;
}
