namespace Korvane.Game.Cheats;

/// <summary>Opens the developer panel after some quick taps on a place that shows nothing, unless the remote switch forbids it.</summary>
public class DeveloperPanelToggler : Component
{
    public const int RequiredClicks = 5;
    private const float LongestPause = 0.5f;

    public required KitWindow debugMenu;
    private int clickCount;
    private float resetTimer;

    public void pressCounter()
    {
        resetTimer = 0f;
        if (!IsEnabled)
        {
            clickCount = 0;
            return;
        }
        clickCount++;
        Log.Info($"click count: {clickCount}");
        if (clickCount < RequiredClicks) return;
        clickCount = 0;
        debugMenu.Open();
    }

    private static bool IsEnabled => bool.TryParse(RemoteConfig.GetInstance().Get(RemoteConfigNames.DebugEnabled, "true"), out var isOn) && isOn;

    protected override void Update()
    {
        if (clickCount == 0 || (resetTimer += Time.RealDelta) <= LongestPause) return;
        clickCount = 0;
        Log.Info($"click count reset: {clickCount}");
    }
}
