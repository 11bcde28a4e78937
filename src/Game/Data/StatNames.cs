/*
 * Turns a stat type into its label, with the percent sign in the label where the stat is one.
 */
namespace Korvane.Game.Data;

/// <summary>The fighter's stats in the player's words.</summary>
public static class StatNames
{
    /// <summary>
    /// A stat without a line here shows its enum name instead of failing, so a forgotten label
    /// appears on screen.
    /// </summary>
    public static string Of(PlayerStatType type) => type switch
    {
        PlayerStatType.damage => "Damage",
        PlayerStatType.range => "Range",
        PlayerStatType.rate => "Punch speed %",
        PlayerStatType.critchance => "Critical chance %",
        PlayerStatType.critDamage => "Critical damage",
        PlayerStatType.maxhp => "Health",
        PlayerStatType.hpRecovery => "Recovery",
        PlayerStatType.lifesteal => "Life steal",
        PlayerStatType.knockback => "Knockback",
        PlayerStatType.shield => "Defence",
        PlayerStatType.expGain => "Experience %",
        PlayerStatType.skillDamage => "Skill damage",
        _ => type.ToString(),
    };
}
