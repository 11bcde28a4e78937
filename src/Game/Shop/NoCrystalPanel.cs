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
