namespace Korvane.Game.Menu;

/// <summary>One that is only switched on and off, and may do something more when it comes.</summary>
public sealed class PlainPage(UiNode page, Action? coming = null, Action? leaving = null) : ITabPanel
{
    public void Show()
    {
        page.Visible = true;
        coming?.Invoke();
    }

    public void Hide()
    {
        page.Visible = false;
        leaving?.Invoke();
    }
}

/// <summary>A tab of the main menu. A locked one stays where it is and says what opens it.</summary>
public sealed class BottomMenuTab(MenuPage page, Func<string>? lockedMessage = null)
{
    public enum TabState { Normal, Selected, Locked }

    public KitTab Button { get; } = (KitTab)page.Button;
    public ITabPanel? Panel { get; set; } = page.Page;
    public TabState currentState { get; private set; }
    public string? LockedMessage => lockedMessage?.Invoke();
    public bool IsUnlocked => page.IsOpen?.Invoke() ?? true;

    /// <summary>The tab shown stays open, whatever its lock says.</summary>
    public void CheckUnlockState()
    {
        if (currentState != TabState.Selected) currentState = IsUnlocked ? TabState.Normal : TabState.Locked;
        Button.IsLocked = currentState == TabState.Locked;
    }

    public void SelectTab()
    {
        Panel?.Show();
        currentState = TabState.Selected;
        Button.IsLocked = false;
    }

    public void DeselectTab()
    {
        Panel?.Hide();
        currentState = TabState.Normal;
        CheckUnlockState();
    }
}

/// <summary>The tab bar of the main menu.</summary>
public class BottomMenu : Component
{
    private static BottomMenu? _instance;

    public int startTabIndex = 2;
    public List<BottomMenuTab> bottomMenuTabs = [];

    /// <summary>Shows which tab is chosen.</summary>
    public KitTabs? bar;

    public static BottomMenu? Instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>-1 while an overlay covers all tabs.</summary>
    public int CurrentTabIndex { get; private set; } = -1;
    public BottomMenuTab? CurrentTab { get; private set; }
    public bool IsOpen => GetTab(0)?.Button.Object.ActiveInHierarchy == true;

    public event Action<BottomMenuTab?>? OnCurrentTabChanged;
    public event Action<int>? OnCurrentTabIndexChanged;

    protected override void Start()
    {
        CheckUnlockStates();
        if (CurrentTabIndex < 0) SelectTab(startTabIndex);
    }

    public void CheckUnlockStates()
    {
        foreach (var tab in bottomMenuTabs) tab.CheckUnlockState();
    }

    /// <summary>A tap on a tab.</summary>
    public void Tap(int index)
    {
        if (GetTab(index) is not { } tab) return;
        FxManager.instance?.PlaySoftHaptic();
        if (!tab.IsUnlocked)
        {
            if (tab.LockedMessage is { } message) ToastMessages.instance?.LoadToast(message, toastType.red);
            return;
        }
        AudioManager.Instance?.Play("buttonClick");
        SelectTab(index);
    }

    public BottomMenuTab? GetTab(int index) => index >= 0 && index < bottomMenuTabs.Count ? bottomMenuTabs[index] : null;
    public Button? GetButton(int index) => GetTab(index)?.Button;
    public Button[] GetButtons() => [.. bottomMenuTabs.Select(t => t.Button)];

    public void SelectTab(int index)
    {
        if (GetTab(index) is not { } tab || tab == CurrentTab) return;
        CurrentTab?.DeselectTab();
        Choose(tab, index);
        tab.SelectTab();
        Notify();
    }

    /// <summary>Tells the listeners also when the tab is the present one.</summary>
    public void ForceSelectTab(int index)
    {
        if (GetTab(index) is { } tab && tab == CurrentTab) Notify();
        else SelectTab(index);
    }

    public void ClearSelection(bool notify)
    {
        CurrentTab?.DeselectTab();
        Choose(null, -1);
        if (notify) Notify();
    }

    private void Choose(BottomMenuTab? tab, int index)
    {
        (CurrentTab, CurrentTabIndex) = (tab, index);
        bar?.Choose(index);
    }

    private void Notify()
    {
        OnCurrentTabChanged?.Invoke(CurrentTab);
        OnCurrentTabIndexChanged?.Invoke(CurrentTabIndex);
    }

    public void SetTabsInteractable(bool interactable)
    {
        foreach (var tab in bottomMenuTabs) tab.Button.Interactable = interactable;
    }
}
