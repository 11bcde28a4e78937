namespace Korvane.Game.Data;

/// <summary>The fighter's stats in the player's words.</summary>
public static class StatNames
{
    public static string Of(PlayerStatType type) => type switch
    {
        PlayerStatType.damage => "Power",
        PlayerStatType.range => "Reach",
        PlayerStatType.rate => "Punch speed %",
        PlayerStatType.critchance => "Critical chance %",
        PlayerStatType.critDamage => "Critical power",
        PlayerStatType.maxhp => "Health",
        PlayerStatType.hpRecovery => "Recovery",
        PlayerStatType.lifesteal => "Life steal",
        PlayerStatType.knockback => "Knockback",
        PlayerStatType.shield => "Shield",
        PlayerStatType.expGain => "Experience %",
        PlayerStatType.skillDamage => "Skill power",
        _ => type.ToString(),
    };
}
