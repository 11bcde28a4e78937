namespace Korvane.Game.Modes;

// The dungeon that is being played. It works in the dungeon's scene, where wins go straight into the save.
public partial class DungeonHandler
{
    public static bool HasActiveDungeon() => hasActiveDungeon;

    /// <summary>What an encounter grows with; at least 1.</summary>
    public static int GetActiveDungeonLevel() => Math.Max(activeDungeonLevel, 1);

    public static DungeonInfo? ActiveDungeon => hasActiveDungeon ? Owned.Dungeons.Find(activeDungeonName) : null;

    /// <summary>In some dungeons only skills and pets fight.</summary>
    public static bool IsActiveDungeonPlayerPunchDisabled() =>
        hasActiveDungeon && (ActiveDungeon ?? instance?.CurrentDungeon?.dungeonInfo) is { disablePlayerPunches: true };

    /// <summary>The active dungeon is won. It stays active until the menu has settled it.</summary>
    public static DungeonInfo? NotifySuccess()
    {
        if (!hasActiveDungeon)
        {
            if (instance?.CurrentDungeon is not { } card) return null;
            SaveActiveDungeon(card.dungeonInfo.dungeonName, card.Level);
        }
        if (ActiveDungeon is not { } info) return null;
        var level = activeDungeonLevel;
        Owned.Dungeons.Win(info);
        GrantRewards(info, level);
        OnDungeonSuccess?.Invoke(info, level);
        return info;
    }

    /// <summary>What <see cref="NotifySuccess"/> will change, in the save only.</summary>
    public static void ForeseeSuccess()
    {
        if (ActiveDungeon is not { } info) return;
        Owned.Dungeons.ForeseeWin(info);
        foreach (var reward in info.AllRewards) reward.item?.Foresee(ScaleAmount(info, reward.amount, activeDungeonLevel));
    }

    public static void NotifyFail() => OnDungeonFail?.Invoke();

    /// <summary>The player leaves through a result panel.</summary>
    public static void NotifyExitDungeon()
    {
        isFinishedDungeon = true;
        PersistActiveDungeonState();
        SaveManager.Instance?.SaveGame();
        OnDungeonExit?.Invoke();
    }

    public static void GrantRewards(DungeonInfo info, int level)
    {
        foreach (var reward in info.AllRewards) reward.item?.Grant(ScaleAmount(info, reward.amount, level));
    }

    public static int ScaleAmount(DungeonInfo? info, int baseAmount, int level) => info?.GetRewardAmount(baseAmount, level) ?? baseAmount;
    public static int ScaleAmount(int baseAmount, int level, float multiplier) => DungeonInfo.Grow(baseAmount, level - 1, multiplier);

    public static void SaveActiveDungeon(string name, int level)
    {
        (hasActiveDungeon, activeDungeonName, activeDungeonLevel) = (true, name, level);
        Save();
    }

    public static void ClearActiveDungeon()
    {
        (hasActiveDungeon, isFinishedDungeon, activeDungeonName, activeDungeonLevel) = (false, false, null, 1);
        Save();
    }

    private static void Save()
    {
        PersistActiveDungeonState(); // also without a handler that is asked for its section
        SaveManager.Instance?.SaveGame();
    }

    /// <summary>Into the record, not yet into the file.</summary>
    public static void PersistActiveDungeonState()
    {
        if (SaveManager.Instance is { } saves) WriteActiveDungeon(saves.Data);
    }

    private static void WriteActiveDungeon(SaveData data)
    {
        (data.hasActiveDungeon, data.isFinishedDungeon) = (hasActiveDungeon, isFinishedDungeon);
        (data.activeDungeonName, data.activeDungeonLevel) = (activeDungeonName ?? "", activeDungeonLevel);
    }
}
