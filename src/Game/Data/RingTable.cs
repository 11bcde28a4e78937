using Newtonsoft.Json;
using static Korvane.Game.Loot.ItemSpecialEffect;

namespace Korvane.Game.Data;

/// <summary>
/// From the ring in the yard to that of the champions. What the first ring gems buy is half a tier, so that everybody sees the ring change.
/// </summary>
public static class RingTable
{
    private static readonly (PlayerStatType Stat, float Gain)[] PerStar =
        [(PlayerStatType.maxhp, 10f), (PlayerStatType.damage, 5f), (PlayerStatType.shield, 10f)];

    /// <summary>What a star adds, in the form of the remote text that may replace it.</summary>
    public static readonly string BuiltInText = JsonConvert.SerializeObject(PerStar.ToDictionary(static s => s.Stat.ToString(), static s => s.Gain));

    public static RingUpgradeSO Create() => new()
    {
        startPrice = 5f,
        // One star.
        offerPriceValue = 30f, offerEarnedPriceValue = 100f,
        stats = [.. PerStar.Select(static s => new RingUpgradeSO.RingUpgradeStat { typeStat = s.Stat, increasePerLevel = s.Gain })],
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
            Special(reviveWithHpAfterDeath, 40f, "health after the first knockout"),
            Special(instantKillNonElitEnemies, 3f, "of hits knock enemies out"),
        ],
    };

    private static RingUpgradeSO.RingSpecialUpgrade Special(ItemSpecialEffect effect, float value, string description, string suffix = "%") =>
        new() { specialEffect = effect, valueSpecialEffect = value, specialDescription = description, suffix = suffix };
}
