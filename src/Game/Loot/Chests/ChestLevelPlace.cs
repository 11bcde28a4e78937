namespace Korvane.Game.Loot;

public interface IChestLevelPlace
{
    int Index { get; }
    int Done { get; }
    int Required { get; }
    float Progress { get; }

    /// <summary>No other level follows.</summary>
    bool IsLast { get; }
}

/// <summary>Where a number of opened chests stands on the ladder of its kind.</summary>
/// <param name="Index">From 0.</param>
/// <param name="Done">Chests opened within the level; all of them once the last level is full.</param>
public readonly record struct ChestLevelPlace<T>(T Level, T Next, int Index, int Done) : IChestLevelPlace where T : class, IChestLevel
{
    public int Required => Need(Level);
    public float Progress => Math.Clamp((float)Done / Required, 0f, 1f);

    public bool IsLast => ReferenceEquals(Level, Next);

    internal static int Need(T level) => Math.Max(1, level.RequiredKeys);
}

public static class ChestLevelPlace
{
    /// <param name="usual">Stands in for a ladder or an entry that is missing.</param>
    public static ChestLevelPlace<T> Find<T>(List<T?>? ladder, int opened, Func<T> usual) where T : class, IChestLevel
    {
        if (ladder is null or { Count: 0 }) return new(usual(), usual(), 0, 0);
        var left = Math.Max(0, opened);
        for (var i = 0; ; i++)
        {
            var level = ladder[i] ?? usual();
            var need = ChestLevelPlace<T>.Need(level);
            var isLast = i == ladder.Count - 1;
            if (left < need || isLast) return new(level, ladder[isLast ? i : i + 1] ?? usual(), i, Math.Min(left, need));
            left -= need;
        }
    }
}
