using System.Reflection;

namespace Korvane.Game.Profile;

// The record's sections, and what others ask here about heroes and collectibles.
public partial class SaveManager
{
    /// <summary>A file of an older version, or one that was altered, may lack sections.</summary>
    private void EnsureRequiredSaveSections()
    {
        Data.collectibleSaveDatas = WithoutGaps(Data.collectibleSaveDatas);
        Data.playerPrefs = WithoutGaps(Data.playerPrefs);
        Data.dungeons = WithoutGaps(Data.dungeons);
        if (Data.shop is null)
        {
            Data.shop = new ShopSaveData();
            if (showDebugLogs) Log.Info("[SaveManager] Missing shop save section created for legacy save.");
        }
        Data.shop.processedTransactionIds ??= [];
        Data.heroStage = Math.Max(1, Data.heroStage);
        Data.heroProgressDatas = WithoutGaps(Data.heroProgressDatas);
    }

    /// <summary>Days. Setting the clock back by less brings nothing.</summary>
    private const int FarAhead = 7;

    /// <summary>Of the event pass: those that were replaced, since it may as well be the present clock that is wrong.</summary>
    private const string DoubtedDatesKey = "eventPassDoubtedDates";

    /// <summary>No clock that tells an earlier day is right.</summary>
    private static readonly DateTime Built = ResetDates.Read(typeof(SaveManager).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .FirstOrDefault(static m => m.Key == "Built")?.Value) ?? DateTime.MinValue;

    /// <summary>A clock that was ahead once would hold back tickets and offers for as long.</summary>
    private void BringBackFarDates()
    {
        if (Clock.LocalNow.Date < Built) return; // its battery is dead, and the saved dates are the true ones
        Data.lastTicketResetDate = NotFarAhead(Data.lastTicketResetDate);
        Data.chainOfferLastResetDate = NotFarAhead(Data.chainOfferLastResetDate);
        var pass = Data.eventPassLastResetDate;
        Data.eventPassLastResetDate = NotFarAhead(pass);
        if (Data.eventPassLastResetDate != pass) SavePrefs.SetString(DoubtedDatesKey, $"{SavePrefs.GetString(DoubtedDatesKey)} {pass}");
    }

    /// <summary>
    /// The beginning of the event, or one that was doubted and that today has reached after all: a clock that was behind for a while does
    /// not end a bought pass.
    /// </summary>
    public static string TrustedEventDate(string date)
    {
        var doubted = SavePrefs.GetString(DoubtedDatesKey);
        if (doubted.Length == 0) return date;
        var today = ResetDates.Write(Clock.LocalNow.Date); // dates in this form compare like texts
        var ahead = doubted.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToLookup(d => string.CompareOrdinal(d, today) > 0);
        if (ahead[false].Any()) SavePrefs.SetString(DoubtedDatesKey, string.Join(' ', ahead[true]));
        return ahead[false].Append(date).Max(StringComparer.Ordinal)!;
    }

    private static string NotFarAhead(string date)
    {
        var today = Clock.LocalNow.Date;
        if (ResetDates.Read(date) is not { } saved || (saved - today).TotalDays <= FarAhead) return date;
        Log.Warning($"[SaveManager] The saved date {date} lies far ahead and counts as today.");
        return ResetDates.Write(today);
    }

    private static List<T> WithoutGaps<T>(List<T>? list) where T : class
    {
        if (list is null) return [];
        list.RemoveAll(static entry => entry is null);
        return list;
    }

    public int GetHeroStage() => Owned.Heroes.Stage;

    public void SetHeroStage(int heroStage, bool saveImmediately)
    {
        Owned.Heroes.SetStage(heroStage);
        if (saveImmediately) SaveGame();
    }

    public HeroProgressData? GetHeroProgressData(string? heroId) => Owned.Heroes.Find(heroId);

    public HeroProgressData? GetOrCreateHeroProgressData(string? heroId, bool saveImmediately)
    {
        var isNew = Owned.Heroes.Find(heroId) is null;
        var progress = Owned.Heroes.FindOrAdd(heroId);
        if (saveImmediately && isNew && progress is not null) SaveGame();
        return progress;
    }

    public CollectibleSaveData? GetCollectibleSaveData(string? collectibleId) => Owned.Album.Find(collectibleId);
    public CollectibleSaveData? GetOrCreateCollectibleSaveData(string? collectibleId) => Owned.Album.FindOrAdd(collectibleId);
    public int GetCollectibleLevelStar(string? collectibleId) => Owned.Album.Find(collectibleId)?.levelStar ?? 0;
    public int GetCollectiblePieces(string? collectibleId) => Owned.Album.Find(collectibleId)?.pieces ?? 0;
    public bool IsCollectibleActivated(string? collectibleId) => Owned.Album.IsActivated(collectibleId);

    public void SetCollectibleActivated(string? collectibleId, bool isActivated, bool saveImmediately)
    {
        Owned.Album.SetActivated(collectibleId, isActivated);
        if (saveImmediately) SaveGame();
    }

    public void SetCollectibleProgress(string? collectibleId, int levelStar, int pieces, bool saveImmediately)
    {
        Owned.Album.SetProgress(collectibleId, levelStar, pieces);
        if (saveImmediately) SaveGame();
    }

    public CollectibleSaveData? AddCollectiblePieces(CollectiblesSO.CollectibleData? collectibleData, int amount, bool saveImmediately)
    {
        var saved = Owned.Album.AddPieces(collectibleData, amount);
        if (saved is not null && saveImmediately) SaveGame();
        return saved;
    }
}
