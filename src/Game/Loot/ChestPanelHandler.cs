namespace Korvane.Game.Loot;

/// <summary>The chest screen.</summary>
public class ChestPanelHandler : Component
{
    private static ChestPanelHandler? _instance;

    public static ChestPanelHandler? Instance => Scene.Cached(ref _instance);

    public void RefreshChests() { }

    /// <summary>Opens or closes the screen.</summary>
    public void ChestPanelActive(bool isOpen) { }
}
