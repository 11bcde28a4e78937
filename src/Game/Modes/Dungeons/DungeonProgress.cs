namespace Korvane.Game.Modes;

/// <summary>Tickets and levels of the dungeons. They stand in the record itself, so a win counts in whatever scene it happens.</summary>
public sealed class DungeonProgress(SaveData record)
{
    /// <summary>In the order of their cards.</summary>
    public List<DungeonInfo> Infos { get; } = DungeonTable.Create();

    public event Action? Changed;

    public DungeonInfo? Find(string? name)
    {
        foreach (var info in Infos) // asked in every frame of a dungeon
            if (info.dungeonName == name) return info;
        return null;
    }

    /// <summary>The level is the one that the next win plays.</summary>
    public (int Tickets, int Level) Of(DungeonInfo info) => Entry(info) is { } entry
        ? (Math.Max(0, entry.ticketCount), Math.Max(1, entry.dungeonLevel)) : (info.maximumTicketCount, 1);

    private DungeonSaveData? Entry(DungeonInfo info)
    {
        foreach (var entry in record.dungeons)
            if (entry.dungeonName == info.dungeonName) return entry;
        return null;
    }

    public void Set(DungeonInfo info, int tickets, int level)
    {
        Write(info, tickets, level);
        SaveManager.Instance?.RequestSaveAtOnce(); // together with what the ticket pays
        Changed?.Invoke();
    }

    private void Write(DungeonInfo info, int tickets, int level)
    {
        var entry = Entry(info);
        if (entry is null) record.dungeons.Add(entry = new DungeonSaveData { dungeonName = info.dungeonName });
        (entry.ticketCount, entry.dungeonLevel) = (Math.Max(0, tickets), Math.Max(1, level));
    }

    /// <summary>A win takes the ticket and opens the next level.</summary>
    public void Win(DungeonInfo info)
    {
        var (tickets, level) = Of(info);
        Set(info, tickets - 1, level + 1);
    }

    /// <summary>What <see cref="Win"/> will change, in the file only: whoever writes it puts the list back.</summary>
    internal void ForeseeWin(DungeonInfo info)
    {
        record.dungeons = record.dungeons.ConvertAll(static d => new DungeonSaveData
            { dungeonName = d.dungeonName, ticketCount = d.ticketCount, dungeonLevel = d.dungeonLevel });
        var (tickets, level) = Of(info);
        Write(info, tickets - 1, level + 1);
    }

    /// <summary>New tickets, once a day. False on a day that has had them; a clock that was set back changes nothing.</summary>
    public bool BeginDay(DateTime today)
    {
        if (today <= LastReset) return false;
        LastReset = today;
        foreach (var info in Infos) Write(info, info.maximumTicketCount, Of(info).Level);
        SaveManager.Instance?.RequestSaveAtOnce(); // together with what else begins anew
        Changed?.Invoke();
        return true;
    }

    public DateTime LastReset
    {
        get => ResetDates.Read(record.lastTicketResetDate) ?? DateTime.MinValue;
        set => record.lastTicketResetDate = ResetDates.Write(value);
    }
}
