/*
 * Writes the one-line text for an item effect and its value. The value is first turned into a
 * short number, then a switch puts it into the sentence for that effect. It only words the effect:
 * the fixed numbers in the sentences, such as 5 s or every 50th knockout, are plain text and must
 * be kept in step with the rules by hand.
 */
using System.Globalization;
using static Korvane.Game.Loot.ItemSpecialEffect;

namespace Korvane.Game.Data;

/// <summary>What a trait of an item, the ring or a collectible does, in one line.</summary>
public static class TraitTexts
{
    /// <summary>
    /// Percents are expected as whole percents, not fractions: 15 reads "+15%", while 0.15 would
    /// read "+0.15%". The plus sign is part of the text, so a negative value would show both signs.
    /// </summary>
    public static string Of(ItemSpecialEffect effect, float value)
    {
        // At most two decimals and no trailing zeros, so 3 stays "3" and 0.346 becomes "0.35". The
        // invariant culture keeps the decimal point the same in every language.
        var v = value.ToString("0.##", CultureInfo.InvariantCulture);
        // Singular forms test the value itself and not its rounded text, so 1.001 would read "1
        // times". Some effects leave the value out, as their sentence says it all. An effect
        // without a line gives an empty text and no error, so a new one needs its sentence here to
        // be seen.
        return effect switch
        {
            punchRange => $"+{v}% punch range",
            skillDamageBonus => $"+{v}% skill damage",
            critDamageIncrease => $"+{v}% critical damage",
            critChanceIncrease => $"+{v}% critical chance",
            knockbackIncrase => $"+{v}% knockback",
            shieldIncrease => $"+{v} defence",
            gainDefenceAfterKillingEnemies => $"+{v} defence for 5 s at every 50th knockout",
            massiveShieldHealDrop => $"Once a fight, a shield of {v}% health",
            damageIncreaseBelowHP => $"+{v}% punch damage at low health",
            burnDamageBonus => $"Burns deal +{v}% damage",
            burnDurationBonus => $"Burns last {v}% longer",
            burnStackLimitIncrease => $"Burns stack {v} time{(value == 1f ? "" : "s")} more",
            freezeDamageBonus => $"Frost deals +{v}% damage",
            freezeDurationBonus => $"Frost lasts {v}% longer",
            lightningDamageBonus => $"Shocks deal +{v}% damage",
            lightningDurationBonus => $"Shocks last {v}% longer",
            lightningSkillsDamageBonus => $"Lightning skills deal +{v}% damage",
            lightningStunDurationFirstTime => "The first shock stuns four times as long",
            damageBossBonus => $"+{v}% damage to bosses",
            extraArm => value == 1f ? "+1 arm" : $"+{v} arms",
            eachExtraArmIncreasePunchDamage => $"+{v}% punch damage for each extra arm",
            eachExtraArmIncreaseDefence => $"+{v} defence for each extra arm",
            eachExtraArmIncreaseCritDamage => $"+{v}% critical damage for each extra arm",
            eachExtraArmIncreaseSkillDamages => $"+{v}% skill damage for each extra arm",
            goldGainFromEnemies => $"+{v}% coins from enemies",
            comboMetersDrainRate or comboMeterDrainSlower => $"The combo drains {v}% slower",
            extraDamageComboMeters => $"+{v}% damage for each step of the combo",
            punchRateIncreaseComboMeterx5s => "A combo of x5 doubles the punch rate",
            gainShieldComboReachedx3 => $"+{v}% defence",
            receivedDamageReduceBelowHP => $"{v}% less damage taken at low health",
            freezingEnemiesRestoreHP => $"After 20 freezes, each heals {v}% health",
            reviveWithHpAfterDeath => $"Once a fight, stand up again with {v}% health",
            receivedDamageReducer => $"{v}% less damage taken",
            levelUpsRestore => $"Every level-up heals {v}% health",
            punchCountDecreasedSkillActivation => $"Skills are ready {v} s earlier",
            instantKillNonElitEnemies => $"{v}% chance to knock out at once",
            reflectReceivedDamageToAttacker => $"{v}% of the damage taken hits back",
            decatingHealthInsteadofDying => "Once a fight, fight on after the last blow",
            _ => "",
        };
    }
}
