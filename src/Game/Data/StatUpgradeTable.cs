using Zelk.Stats;
using Stat = Zelk.Stats.Stat;

namespace Korvane.Game.Data;

/// <summary>The coach's lessons: percents on the fighter's punches and defence, and on the coins of his fights.</summary>
public static class StatUpgradeTable
{
    private const int Levels = 15;
    private const float Most = 15f;

    /// <summary>It feeds a rating of which even a beginner has but little.</summary>
    private const float MostDefence = 30f;

    public static Stat[] Create() =>
    [
        new("Attack", "Every punch hits harder.", "damage", Levels, 0f, Most, StatTypes.Attack),
        new("Defence", "Every hit hurts less.", "shield", Levels, 0f, MostDefence, StatTypes.Defence),
        new("Income", "Every fight brings more coins.", "income", Levels, 0f, Most, StatTypes.Income),
    ];

    /// <summary>Shown as factors: x1.01. One gem more for each lesson.</summary>
    public static StatsHandler.StatUnit Sell(StatTypes type, StatUI row) =>
        new(type, row) { prefix = "x", UITextMultiplier = 0.01f, offset = 1f, isUsingUnitText = true, price = 8f };
}
