/*
 * Polls the developer key each frame and writes the gifts straight into the saved data. Listeners
 * are told and the save is forced at the end, after all the changes.
 */
namespace Korvane.Game.Heroes;

/// <summary>For developers: the key H opens the conquest and brings keys, tokens and shards.</summary>
public class HeroCheat : Component
{
    public required HeroDatabaseSO database;

    protected override void Update()
    {
        if (!Developer.Pressed(Key.H)) return;
        // Max lets the chapter rise to the one of the heroes but never fall back.
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), Unlocks.Heroes));
        SaveLoadManager.SetChestValue(ChestTypes.heroChest, SaveLoadManager.GetChestValue(ChestTypes.heroChest) + 15);
        CurrenciesHandler.Instance?.UpdateCurrency(2000L, CurrencyTypes.HeroExpToken);
        foreach (var hero in database.heroes)
            if (SaveLoadManager.GetOrCreateHeroProgressData(hero?.basicInfo?.heroID, saveImmediately: false) is { } progress) progress.currentShardAmount += 12;
        Owned.Heroes.NotifyChanged();
        SaveManager.Instance?.ForceSave();
    }
}
