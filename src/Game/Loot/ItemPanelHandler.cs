namespace Korvane.Game.Loot;

public enum ItemSlot { Gloves, Short, Helmet, Shoes }

/// <summary>The player's items and what is worn.</summary>
public class ItemPanelHandler : Component
{
    private static ItemPanelHandler? _instance;

    public static ItemPanelHandler Instance => Scene.Cached(ref _instance) ?? (_instance = new SceneObject("ItemPanelHandler").Add<ItemPanelHandler>());

    /// <summary>Sum of a stat over the worn items.</summary>
    public float GetItemStatTotalValue(PlayerStatType type) => 0f;
    public void SetStatValues() { }
    public void SaveOwnedItems() { }
    public void RefreshForSoftRestart() { }
    public ItemDB.Item? GetSloteHolded(ItemSlot slot) => null;
}
