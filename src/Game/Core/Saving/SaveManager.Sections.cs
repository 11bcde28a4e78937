/*
 * Repairs a loaded save and gives the screens their access to heroes and collectibles. The repair
 * has to come first: the lookups search the collectible list directly and would throw on a missing
 * list or an empty entry. Hero calls are passed on to Owned.Heroes, while collectibles are found
 * and changed in Data itself. Changes happen in memory, and saveImmediately decides whether
 * SaveGame follows at once, so a caller can group several changes into one save.
 */
namespace Korvane.Game.Core;

// Heroes and collectibles have no owner that is loaded with them: all screens change them here.
public partial class SaveManager
{
    /// <summary>A file of an older version, or one that was altered, may lack sections.</summary>
    private void EnsureRequiredSaveSections()
    {
        // The result must be assigned back, since a missing list is replaced by a new one.
        Data.collectibleSaveDatas = WithoutGaps(Data.collectibleSaveDatas);
        Data.playerPrefs = WithoutGaps(Data.playerPrefs);
        if (Data.shop is null)
        {
            Data.shop = new ShopSaveData();
            if (showDebugLogs) Log.Info("[SaveManager] Missing shop save section created for legacy save.");
        }
        // Catches a shop section that was loaded but lacks this list; it must come after the
        // section itself is ensured.
        Data.shop.processedTransactionIds ??= [];
        // Stages count from 1, so a missing value, read as 0, becomes 1.
        Data.heroStage = Math.Max(1, Data.heroStage);
        Data.heroProgressDatas = WithoutGaps(Data.heroProgressDatas);
    }

    /// <summary>
    /// A clock that was wrong by years once would hold back tickets and offers for as long. A date that is ahead by less stays:
    /// setting the clock back for a while must bring nothing.
    /// </summary>
    private void BringBackFarDates()
    {
        Data.lastTicketResetDate = NotFarAhead(Data.lastTicketResetDate);
        Data.chainOfferLastResetDate = NotFarAhead(Data.chainOfferLastResetDate);
        Data.eventPassLastResetDate = NotFarAhead(Data.eventPassLastResetDate);
    }

    private static string NotFarAhead(string date)
    {
        var today = Clock.LocalNow.Date;
        // A date that can't be read is returned as it is. One 366 days ahead stays, one 367 days
        // ahead becomes today, and past dates give a negative difference and stay too.
        if (ResetDates.Read(date) is not { } saved || (saved - today).TotalDays <= 366) return date;
        Log.Warning($"[SaveManager] The saved date {date} lies years ahead and counts as today.");
        return ResetDates.Write(today);
    }

    private static List<T> WithoutGaps<T>(List<T>? list) where T : class
    {
        if (list is null) return [];
        // Changes the given list in place, so others who hold it see the gaps go as well.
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
        // Must be asked before FindOrAdd, after which the hero would be found in any case and a
        // new entry would not be saved.
        var isNew = Owned.Heroes.Find(heroId) is null;
        var progress = Owned.Heroes.FindOrAdd(heroId);
        if (saveImmediately && isNew && progress is not null) SaveGame();
        return progress;
    }

    /// <summary>
    /// If an id occurs twice, the first entry wins and the later one is never reached.
    /// </summary>
    public CollectibleSaveData? GetCollectibleSaveData(string? collectibleId) =>
        string.IsNullOrEmpty(collectibleId) ? null : Data.collectibleSaveDatas.Find(c => c.collectibleId == collectibleId);

    /// <summary>
    /// Does not save by itself; the new entry reaches the file with the next SaveGame.
    /// </summary>
    public CollectibleSaveData? GetOrCreateCollectibleSaveData(string? collectibleId)
    {
        if (string.IsNullOrEmpty(collectibleId)) return null;
        if (GetCollectibleSaveData(collectibleId) is { } existing) return existing;
        var created = new CollectibleSaveData { collectibleId = collectibleId };
        Data.collectibleSaveDatas.Add(created);
        return created;
    }

    public int GetCollectibleLevelStar(string? collectibleId) => GetCollectibleSaveData(collectibleId)?.levelStar ?? 0;
    public int GetCollectiblePieces(string? collectibleId) => GetCollectibleSaveData(collectibleId)?.pieces ?? 0;

    /// <summary>
    /// A star counts as activation even where the flag was not set.
    /// </summary>
    public bool IsCollectibleActivated(string? collectibleId) =>
        GetCollectibleSaveData(collectibleId) is { } saved && (saved.isActivated || saved.levelStar > 0);

    /// <summary>One with a star stays activated.</summary>
    public void SetCollectibleActivated(string? collectibleId, bool isActivated, bool saveImmediately)
    {
        if (GetOrCreateCollectibleSaveData(collectibleId) is not { } saved) return;
        saved.isActivated = isActivated || saved.levelStar > 0;
        if (saveImmediately) SaveGame();
    }

    public void SetCollectibleProgress(string? collectibleId, int levelStar, int pieces, bool saveImmediately)
    {
        if (GetOrCreateCollectibleSaveData(collectibleId) is not { } saved) return;
        saved.levelStar = Math.Max(0, levelStar);
        saved.pieces = Math.Max(0, pieces);
        // Only ever switches the flag on: going back to 0 stars leaves the collectible activated.
        saved.isActivated |= saved.levelStar > 0;
        if (saveImmediately) SaveGame();
    }

    /// <summary>At the highest star there is nothing left to collect: the pieces are dropped.</summary>
    public CollectibleSaveData? AddCollectiblePieces(CollectiblesSO.CollectibleData? collectibleData, int amount, bool saveImmediately)
    {
        // The amount is tested first, so a useless call adds no entry. Missing data gives a null
        // id and ends here too, which is why the next line may rely on collectibleData.
        if (amount <= 0 || GetOrCreateCollectibleSaveData(collectibleData?.collectibleId) is not { } saved) return null;
        var maxLevel = collectibleData!.GetMaxLevel();
        saved.levelStar = Math.Clamp(saved.levelStar, 0, maxLevel);
        saved.isActivated |= saved.levelStar > 0;
        // With a highest star of 5, a collectible at star 3 with 7 pieces and 4 more has 11; at
        // star 5 it has 0. The star itself is not raised here.
        saved.pieces = saved.levelStar < maxLevel ? Math.Max(0, saved.pieces) + amount : 0;
        if (saveImmediately) SaveGame();
        return saved;
    }
}
