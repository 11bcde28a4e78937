using Korvane.Game.Loot.Forge;
using static Korvane.Game.Loot.Forge.ForgeItemSlot;
using static Korvane.Game.Loot.Forge.StatType;

namespace Korvane.Game.Data;

/// <summary>
/// The pieces of the forge, one of each kind. Values are percents of the fighter's stats, for a common piece; a legendary one has five
/// times as much.
/// </summary>
public static class ForgeTable
{
    /// <summary>What each stat raises, and by how many percent the pieces raise it at most.</summary>
    public static readonly (StatType Type, (PlayerStatType Stat, float Most))[] Effects =
    [
        (Damage, (PlayerStatType.damage, 25f)), (HP, (PlayerStatType.maxhp, 25f)), (StatType.Range, (PlayerStatType.range, 10f)),
        (Rate, (PlayerStatType.rate, 8f)),
    ];

    public static float MostOf(StatType type) => Array.Find(Effects, e => e.Type == type).Item2.Most;

    /// <summary>In coins, times the level that is reached with it.</summary>
    public const int LevelPrice = 250;

    /// <summary>Percent of damage and of health for each level of the forge.</summary>
    public const double GainPerLevel = 0.25;

    public static SlotStat[] BaseStats(int level) => [Level(Damage, level), Level(HP, level)];
    private static SlotStat Level(StatType type, int level) => new(type, GainPerLevel * level, GainPerLevel * level);

    public static ForgeDB Create() => new()
    {
        items =
        [
            Piece(Weapon, "Spring Glove", Of(Damage, 0.3f), Of(Rate, 0.1f)),
            Piece(Armor, "Boiler Vest", Of(HP, 0.4f)),
            Piece(ForgeItemSlot.Engine, "Kettle Engine", Of(Damage, 0.2f), Of(HP, 0.2f)),
            Piece(Wheel, "Roller Wheel", Of(Rate, 0.15f), Of(StatType.Range, 0.1f)),
            Piece(Fuel, "Hot Sauce", Of(Damage, 0.35f)),
            Piece(Shield, "Bin Lid", Of(HP, 0.35f)),
            Piece(Repair, "Lucky Wrench", Of(HP, 0.25f), Of(Damage, 0.1f)),
            Piece(Gear, "Clockwork Gear", Of(Damage, 0.2f), Of(Rate, 0.1f)),
            Piece(Axle, "Stretchy Axle", Of(StatType.Range, 0.2f)),
            Piece(Trailer, "Snack Trailer", Of(HP, 0.2f), Of(StatType.Range, 0.1f)),
        ],
    };

    private static ForgeDB.Item Piece(ForgeItemSlot slot, string name, params ForgeDB.Stat[] stats) =>
        new() { slot = slot, uIName = name, icon = "forge-" + slot, stats = stats };

    /// <summary>Each further piece of the kind moves by one to three hundredths: as little as is still shown.</summary>
    private static ForgeDB.Stat Of(StatType type, float first) => new() { statType = type, statValues = [first, first + 0.01f] };
}
