namespace Korvane.Game.Heroes;

/// <summary>Nobody conquers alone: the first visit brings a hero.</summary>
public static class FirstHero
{
    private const string Id = "tuck";

    /// <summary>As long as the player has no hero.</summary>
    public static bool IsWaiting
    {
        get
        {
            foreach (var met in Owned.Heroes.Heroes)
                if (met.isUnlocked) return false;
            return true;
        }
    }

    /// <summary>Null when the player has a hero already.</summary>
    public static HeroData? Join(HeroDatabaseSO database)
    {
        if (!IsWaiting || SaveLoadManager.GetOrCreateHeroProgressData(Id, saveImmediately: false) is not { } progress) return null;
        progress.isUnlocked = true;
        Owned.Heroes.NotifyChanged();
        SaveManager.Instance?.ForceSave();
        return database.GetHero(Id);
    }
}
