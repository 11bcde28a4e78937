/*
 * Keeps the collectibles panel behind one singleton: OpenPanel does nothing without a panel or
 * before the unlock, while ClosePanel hides it without asking.
 */
namespace Korvane.Game.Loot;

public class CollectiblesSO
{
    public class CollectibleData
    {
        public string collectibleId = "";
        public int GetMaxLevel() => 10;
    }
}

public class CollectiblesController : Singleton<CollectiblesController>
{
    public UiNode? panel;

    public bool IsPanelOpen => panel is { Visible: true };

    public void OpenPanel(bool updateMenuState)
    {
        if (panel is null || !IsCollectibleUnlocked()) return;
        panel.Visible = true;
        if (updateMenuState) InGameUIMenuController.instance?.ActivateCollectible();
    }

    public void ClosePanel()
    {
        if (panel is not null) panel.Visible = false;
    }

    public void RefreshCollectibleButtonUnlock() { }

    /// <summary>
    /// Chapter 3 gives 4 and stays locked; chapter 4 is the first that passes.
    /// </summary>
    public static bool IsCollectibleUnlocked() => SaveLoadManager.GetChapter() + 1 > 4;
}
