namespace Korvane.Game.Shop;

/// <summary>Opens when shop gems are short, with those that the day gives.</summary>
public class NoCrystalPanel : Singleton<NoCrystalPanel>
{
    public required KitWindow window;
    public required DailyGemClaim claim;

    public event Action? OnPanelOpened, OnPanelClosed;

    public bool IsOpen => window.IsOpen;

    protected override void OnCreate()
    {
        base.OnCreate();
        window.Closed += () => OnPanelClosed?.Invoke();
    }

    /// <summary>Sells a thing for shop gems and reports it, or opens the panel when there are too few.</summary>
    public static bool Buy(float price, string source, Action grant)
    {
        if (CurrenciesHandler.Instance?.Buy(price, CurrencyTypes.ShopGem, grant) == true)
        {
            AdManager.Instance?.TrackCrystalUsed(source, price);
            return true;
        }
        Open();
        return false;
    }

    public static void Open() => Instance?.OpenWindow();

    private void OpenWindow()
    {
        if (IsOpen) return;
        window.Open();
        claim.CheckRewardedAndFreeButtons();
        OnPanelOpened?.Invoke();
    }

    public void Close() => window.Close();
}
