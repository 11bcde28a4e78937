using static Korvane.Game.Loot.ItemSpecialEffect;

namespace Korvane.Game.Data;

/// <summary>
/// From the ring in the yard to that of the champions. What the first ring gems buy is half a tier, so that everybody sees the ring change.
/// </summary>
public static class RingTable
{
    public static RingUpgradeSO Create() => new()
    {
        startPrice = 5f,
        // One star.
        offerPriceValue = 30f, offerEarnedPriceValue = 100f,
        stats = [Stat(PlayerStatType.maxhp, 10f), Stat(PlayerStatType.damage, 5f), Stat(PlayerStatType.shield, 10f)],
        ringNames = ["CLUB RING", "NEON RING", "CRYSTAL RING", "ROYAL RING", "CHAMPIONS' RING"],
        ringIcons = ["ring-1", "ring-2", "ring-3", "ring-4", "ring-5"],
        // Each goes on where its value ends.
        specialUpgrades =
        [
            Special(goldGainFromEnemies, 20f, "more coins from every enemy"),
            Special(receivedDamageReducer, 5f, "less damage taken"),
            Special(damageBossBonus, 15f, "more damage to bosses"),
            Special(extraArm, 1f, "more arm in every fight", suffix: ""),
            Special(critChanceIncrease, 8f, "more critical hits"),
            Special(goldGainFromEnemies, 30f, "more coins on top"),
            Special(reviveWithHpAfterDeath, 40f, "health for getting up again, once a run"),
            Special(instantKillNonElitEnemies, 3f, "of hits knock an enemy out at once"),
        ],
    };

    private static RingUpgradeSO.RingUpgradeStat Stat(PlayerStatType type, float perStar) => new() { typeStat = type, increasePerLevel = perStar };

    private static RingUpgradeSO.RingSpecialUpgrade Special(ItemSpecialEffect effect, float value, string description, string suffix = "%") =>
        new() { specialEffect = effect, valueSpecialEffect = value, specialDescription = description, suffix = suffix };
}
