/*
 * Gives each trait a number, which ItemsBonusInGame uses as an index into its tables of values.
 */
namespace Korvane.Game.Loot;

/// <summary>What equipment, the ring and collectibles change in a run. The numbers are stored.</summary>
public enum ItemSpecialEffect
{
    /// <summary>
    /// Members count up from 0 without gaps, and the tables are as long as there are members, so an
    /// explicit number past the end would index outside them. A new trait belongs at the end.
    /// </summary>
    none, punchRange, skillDamageBonus, critDamageIncrease, critChanceIncrease, knockbackIncrase, shieldIncrease,
    gainDefenceAfterKillingEnemies, massiveShieldHealDrop, damageIncreaseBelowHP, burnDamageBonus, burnDurationBonus,
    burnStackLimitIncrease, freezeDamageBonus, freezeDurationBonus, lightningDamageBonus, lightningDurationBonus,
    lightningSkillsDamageBonus, lightningStunDurationFirstTime, damageBossBonus, extraArm, eachExtraArmIncreasePunchDamage,
    eachExtraArmIncreaseDefence, eachExtraArmIncreaseCritDamage, eachExtraArmIncreaseSkillDamages, goldGainFromEnemies,
    comboMetersDrainRate, extraDamageComboMeters, punchRateIncreaseComboMeterx5s, gainShieldComboReachedx3, comboMeterDrainSlower,
    receivedDamageReduceBelowHP, freezingEnemiesRestoreHP, reviveWithHpAfterDeath, receivedDamageReducer, levelUpsRestore,
    punchCountDecreasedSkillActivation, instantKillNonElitEnemies, reflectReceivedDamageToAttacker, decatingHealthInsteadofDying,
}
