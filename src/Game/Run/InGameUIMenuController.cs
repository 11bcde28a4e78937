/*
 * Holds the index of the menu's selected tab; ForceMenuState writes it, and InGameUI reads it
 * through its own lastMenuID to choose music and fight panels, as does InventoryCamController to
 * know when the fighter may be turned.
 */
namespace Korvane.Game.Run;

/// <summary>The menu between runs: tabs, overlays and the locks of their buttons.</summary>
public class InGameUIMenuController : Component
{
    public const int PetMenuIndex = 0, TalentMenuIndex = 1, FightMenuIndex = 2, InventoryMenuIndex = 3, RingUpgradeMenuIndex = 4;

    private static InGameUIMenuController? _instance;

    public Action? menuChangedAction;

    public static InGameUIMenuController? instance => Scene.Cached(ref _instance);
    public static event Action? GiantEntryConsumed;

    /// <summary>
    /// The initial -1 matches none of the tab indices, so no tab counts as selected before
    /// ForceMenuState runs.
    /// </summary>
    public int lastMenuID { get; private set; } = -1;

    public void ForceMenuState(int index) => lastMenuID = index;
    public void SelectMenu(int index) { }
    public void SwitchMenuTab(int index) { }
    public void ActivateCollectible() { }
    public void ActivateChest() { }
    public void ActivateDungeon() { }
    public void RefreshGiantButtonState() { }
    public bool TryConsumeGiantEntry()
    {
        GiantEntryConsumed?.Invoke();
        return false;
    }
}
