/*
 * Opens the shop window through a cached scene lookup; without a window, Open does nothing.
 */
namespace Korvane.Game.Shop;

/// <summary>The shop.</summary>
public class ShopPanel : Component
{
    private static ShopPanel? _instance;

    public KitWindow? window;

    public static ShopPanel? Instance => Scene.Cached(ref _instance);

    public void Open() => window?.Open();
}
