/*
 * Builds the list of elemental upgrades for a run, with new objects on each call of Create. Each
 * row goes through one of two helpers: Stacking for upgrades that can be taken again and grow with
 * rarity, Once for those that are simply there or not. Both helpers use the enum member's name as
 * the icon, so renaming a member also changes the icon that is asked for.
 */
using static Korvane.Game.Skills.ActiveUpgradesType;
using static Korvane.Game.Skills.EffectType;

namespace Korvane.Game.Data;

/// <summary>The elemental upgrades of a run. The value stands between the dollar signs.</summary>
public static class ElementTable
{
    /// <summary>
    /// The unit of the steps is not stored and follows only from the text of the row: 50 is a
    /// chance in lightningCanBurn, while 2 in burnCanstack is a number of burns. Code that applies
    /// an amount must know the type.
    /// </summary>
    public static List<StatDB.ActiveUpgrades> Create() =>
    [
        Stacking(burnDuration, fire, "Slow Burn", "Enemies burn $0$ longer.", 80f, 100f, 125f, 160f, 220f),
        Stacking(lightningDuration, lightning, "Long Circuit", "Lightning stays $0$ longer.", 80f, 100f, 125f, 160f, 220f),
        Stacking(freezeDuration, ice, "Deep Frost", "Enemies stay frozen $0$ longer.", 80f, 100f, 125f, 160f, 220f),
        Once(burnExpoPunch, fire, "Flashover", "Punch a burning enemy and he explodes."),
        Once(iceShard, ice, "Ice Shard", "Punch a frozen enemy and a shard flies to the next."),
        Once(electrocutedJump, lightning, "Arc Jump", "Punch a shocked enemy and the shock jumps to all beside him."),
        Stacking(lightningAllDamage, lightning, "High Voltage", "Lightning hurts $0$ more.", 110f, 140f, 180f, 235f, 320f),
        Stacking(burnAllDamage, fire, "Hotter Flames", "Burning hurts $0$ more.", 110f, 140f, 180f, 235f, 320f),
        Stacking(freezeAllDamage, ice, "Biting Cold", "Frost hurts $0$ more.", 110f, 140f, 180f, 235f, 320f),
        Stacking(lightningCanBurn, lightning, "Sparks Fly", "$0$ chance that lightning sets enemies on fire.", 50f, 60f, 70f, 85f, 100f),
        Stacking(freezeCanBurn, ice, "Freezer Burn", "$0$ chance that frost sets enemies on fire.", 50f, 60f, 70f, 85f, 100f),
        Stacking(lightning5EnemyIncCritChance, lightning, "Charged Focus", "Every 5th shock: $0$ critical chance for 3 seconds.", 30f, 36f, 44f, 54f, 70f),
        Stacking(burn10EnemyIncHpRecovery, fire, "Heat Siphon", "Every 10th burn: $0$ of your health back.", 6f, 7.5f, 9.5f, 12f, 16f),
        Stacking(freeze10EnemyIncRate, ice, "Cold Rush", "Every 10th frost: $0$ punching speed for 3 seconds.", 22f, 27f, 33f, 40f, 50f),
        // One burn is there without it: the smallest step must allow two.
        Stacking(burnCanstack, fire, "Pile It On", "$0$ burns on one enemy at the same time.", 2f, 2f, 3f, 3f, 4f),
    ];

    /// <summary>
    /// The steps go to OfferTable.ByRarity in the order written, which turns them into the amounts
    /// per rarity. The rows pass five values, rising or level, so a swapped pair would make a
    /// better card weaker.
    /// </summary>
    private static StatDB.ActiveUpgrades Stacking(ActiveUpgradesType type, EffectType element, string name, string description, params float[] steps) =>
        new()
        {
            typeUpgrade = type, effectType = element, canStack = true, name = name, description = description, icon = type.ToString(),
            upgradeAmounts = [.. OfferTable.ByRarity(steps)],
        };

    /// <summary>
    /// Leaves canStack at its default and gives a single amount, 1 at Epic, because the text has no
    /// number to fill in.
    /// </summary>
    private static StatDB.ActiveUpgrades Once(ActiveUpgradesType type, EffectType element, string name, string description) =>
        new()
        {
            typeUpgrade = type, effectType = element, name = name, description = description, icon = type.ToString(),
            upgradeAmounts = [new StatDB.UpgradeRarityHolder(CardRarity.Epic, 1f)],
        };
}
