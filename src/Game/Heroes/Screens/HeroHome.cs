namespace Korvane.Game.Heroes;

/// <summary>Lives beside the page of the heroes: whoever comes back from a battle finds the conquest open.</summary>
public class HeroHome : Component
{
    public required HeroDatabaseSO database;
    public required Action openPage;

    protected override void Start()
    {
        if (HeroBattle.ReturnsToConquest) StartRoutine(OpenPage());
    }

    private IEnumerator<Wait> OpenPage()
    {
        yield return Wait.NextFrame; // the menu shows its first tab now
        openPage();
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
