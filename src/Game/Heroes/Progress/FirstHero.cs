namespace Korvane.Game.Heroes;

/// <summary>Nobody conquers alone: the first visit brings a hero.</summary>
public static class FirstHero
{
    private const string Id = "tuck";

    /// <summary>Null when the player has a hero already.</summary>
    public static HeroData? Join(HeroDatabaseSO database)
    {
        foreach (var met in Owned.Heroes.Heroes)
            if (met.isUnlocked) return null;
        if (SaveLoadManager.GetOrCreateHeroProgressData(Id, saveImmediately: false) is not { } progress) return null;
        progress.isUnlocked = true;
        Owned.Heroes.NotifyChanged();
        SaveManager.Instance?.ForceSave();
        return database.GetHero(Id);
    }
}
