/*
 * Keys the stat layers and both lookups in `PlayerStatController`.
 */
namespace Korvane.Game.Combat;

public enum PlayerStatType { damage, range, rate, critchance, critDamage, maxhp, hpRecovery, lifesteal, knockback, shield, expGain, skillDamage }
