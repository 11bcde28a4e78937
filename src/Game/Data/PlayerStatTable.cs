/*
 * Builds the starting data of the fighter: what a rank brings, the values of his stats, and the
 * weights of stats and special effects in the power rating. Create makes a new PlayerDB at each
 * call, so a caller that changes it does not touch another's. The bare names such as damage and
 * rate are members of PlayerStatType, brought in by the static using.
 */
using static Korvane.Game.Combat.PlayerStatType;

namespace Korvane.Game.Data;

/// <summary>The fighter as he enters his first ring, and what each stat counts in the power rating.</summary>
public static class PlayerStatTable
{
    /// <summary>
    /// The same twelve stats stand in playerStats and totalPowers, so a new one belongs in both.
    /// The special effects come from the enum itself: a new member gets its entry without a change
    /// here, at the 12 of Worth's last case unless it is named there.
    /// </summary>
    public static PlayerDB Create() => new()
    {
        rankUpDamageReward = 3f, rankUpDamageRewardMultiplier = 1.25f,
        rankUpHpReward = 25f, rankUpHpRewardMultiplier = 1.25f,
        rankUpDefenceReward = 2f, rankUpDefenceRewardMultiplier = 1f,
        allPlayers =
        [
            new PlayerDB.Player
            {
                typePlayer = PlayerTypes.player1,
                playerStats =
                [
                    Start(damage, 20f),
                    Start(range, 3.6f), // the head-butters stop at 3.5
                    Start(rate, 0.36f), // seconds a volley
                    Start(critchance, 10f), Start(critDamage, 2f),
                    Start(maxhp, 200f), Start(hpRecovery, 0f), Start(lifesteal, 0f),
                    Start(knockback, 1f), Start(shield, 40f), Start(expGain, 0f), Start(skillDamage, 0f),
                ],
            },
        ],
        totalPowers =
        [
            Power(damage, 5f), Power(range, 20f), Power(rate, 3f), Power(critchance, 4f), Power(critDamage, 40f), Power(maxhp, 0.5f),
            Power(hpRecovery, 4f), Power(lifesteal, 8f), Power(knockback, 5f), Power(shield, 2f), Power(expGain, 2f), Power(skillDamage, 3f),
        ],
        specialBonusPowers = [.. Enum.GetValues<ItemSpecialEffect>().Where(e => e != ItemSpecialEffect.none)
            .Select(e => new PlayerDB.SpecialBonusPower(e, Worth(e)))],
    };

    private static PlayerDB.PlayerStat Start(PlayerStatType stat, float value) => new() { statType = stat, statStartValue = value };
    /// <summary>
    /// The weights run against the size of the values: maxhp starts at 200 and weighs 0.5,
    /// critDamage starts at 2 and weighs 40. Changing the scale of a stat therefore calls for a new
    /// weight.
    /// </summary>
    private static PlayerDB.TotalPower Power(PlayerStatType stat, float weight) => new(stat, weight);

    /// <summary>Most effects are percentages, so this is for a single one; a few count whole things.</summary>
    private static float Worth(ItemSpecialEffect effect) => effect switch
    {
        ItemSpecialEffect.extraArm => 250f,
        ItemSpecialEffect.burnStackLimitIncrease or ItemSpecialEffect.punchCountDecreasedSkillActivation or ItemSpecialEffect.decatingHealthInsteadofDying =>
            100f,
        ItemSpecialEffect.instantKillNonElitEnemies or ItemSpecialEffect.receivedDamageReducer => 30f,
        ItemSpecialEffect.comboMetersDrainRate or ItemSpecialEffect.comboMeterDrainSlower or ItemSpecialEffect.goldGainFromEnemies => 4f,
        _ => 12f,
    };
}
