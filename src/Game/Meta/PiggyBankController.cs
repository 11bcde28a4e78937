namespace Korvane.Game.Meta;

/// <summary>Saves a part of the energy spent and sells it back.</summary>
public class PiggyBankController : Component
{
    public const string UnlockKey = "piggyBankUnlockKey";

    private static PiggyBankController? _instance;

    public static PiggyBankController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    public bool CanBeShown => SaveLoadManager.IsUnlocked(UnlockKey);

    /// <summary>Tells of the unlock only when the player is back in the menu.</summary>
    public void DelayUnlockedPanelUntilBaseReturn() { }
    public void HidePanelForOverlay() { }
    public void RefreshAfterOverlayClosed() { }
    public void RefreshForSoftRestart() { }
}
