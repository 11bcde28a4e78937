namespace Korvane.Game.Shop;

/// <summary>The shop.</summary>
public class ShopPanel : Component
{
    private static ShopPanel? _instance;

    public KitWindow? window;

    public static ShopPanel? Instance => Scene.Cached(ref _instance);

    public void Open() => window?.Open();
}

/// <summary>Tells that the energy does not suffice.</summary>
public static class NoEnergyPanel
{
    public static void Open() => ToastMessages.instance?.LoadToast("NOT ENOUGH ENERGY!", toastType.red);
}

/// <summary>Tells that the shop gems do not suffice.</summary>
public static class NoCrystalPanel
{
    public static void Open() => ToastMessages.instance?.LoadToast("NOT ENOUGH GEMS!", toastType.red);
}
