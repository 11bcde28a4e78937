namespace Korvane.Game.Heroes;

/// <summary>Lives beside the page of the heroes: whoever comes back from a battle finds the conquest open.</summary>
public class HeroHome : Component
{
    /// <summary>Whom the player had when he opened the chest.</summary>
    private const string KnownKey = "HeroesBeforeChest";

    public required HeroDatabaseSO database;
    public required Action openPage;
    public required Action<List<HeroData>> greet;

    protected override void Start()
    {
        if (HeroBattle.TakeReturn()) Invoke(nameof(Return), Return, 0f); // once the menu has shown its first tab
    }

    /// <summary>Whoever comes out of the chest for the first time introduces himself.</summary>
    public void OpenChest(Transform chest)
    {
        if (ChestPanelHandler.Instance is not { IsOpening: false } chests) return;
        SavePrefs.SetString(KnownKey, string.Join(',', new HeroParty(database).Available.Select(static h => h.basicInfo!.heroID)));
        chests.ChestUnlocked(chest);
        StartRoutine(GreetNewcomers());

        IEnumerator<Wait> GreetNewcomers()
        {
            yield return Wait.Until(() => !chests.IsOpening);
            if (TakeNewcomers() is { Count: > 0 } newcomers) greet(newcomers);
        }
    }

    /// <summary>Who came out of the last chest, once. Also after a program that ended before he could introduce himself.</summary>
    public List<HeroData> TakeNewcomers()
    {
        if (!SavePrefs.HasKey(KnownKey)) return [];
        var known = SavePrefs.GetString(KnownKey).Split(',');
        SavePrefs.DeleteKey(KnownKey);
        return [.. new HeroParty(database).Available.Where(h => !known.Contains(h.basicInfo!.heroID))];
    }

    /// <summary>The cover opens already, so nobody may see the way there.</summary>
    private void Return()
    {
        openPage();
        RingCameraController.SwitchToRingCamera(Cams.ChestCam, 0f);
    }

    /// <summary>For developers: the key H opens the conquest and brings keys, tokens and shards.</summary>
    protected override void Update()
    {
        if (!Developer.Pressed(Key.H)) return;
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), Unlocks.Heroes));
        SaveLoadManager.SetChestValue(ChestTypes.heroChest, SaveLoadManager.GetChestValue(ChestTypes.heroChest) + 15);
        CurrenciesHandler.Instance?.UpdateCurrency(2000L, CurrencyTypes.HeroExpToken);
        foreach (var hero in database.heroes)
            if (SaveLoadManager.GetOrCreateHeroProgressData(hero?.basicInfo?.heroID, saveImmediately: false) is { } progress) progress.currentShardAmount += 12;
        Owned.Heroes.NotifyChanged();
        SaveManager.Instance?.ForceSave();
    }
}
