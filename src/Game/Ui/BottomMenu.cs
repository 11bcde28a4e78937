namespace Korvane.Game.Ui;

/// <summary>A page behind a tab.</summary>
public interface ITabPanel
{
    void Show();
    void Hide();
}

/// <summary>A tab of the main menu. A locked one stays where it is and says what opens it.</summary>
public sealed class BottomMenuTab(KitTab button, ITabPanel? panel = null, Func<bool>? isUnlocked = null, Func<string>? lockedMessage = null)
{
    public KitTab Button { get; } = button;
    public ITabPanel? Panel { get; set; } = panel;
    public string LockedMessage => lockedMessage?.Invoke() ?? "";
    public bool IsUnlocked => isUnlocked?.Invoke() ?? true;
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
    public event Action<int>? OnCurrentTabIndexChanged;

    protected override void Start()
    {
        CheckUnlockStates();
        if (CurrentTabIndex < 0) SelectTab(startTabIndex);
    }

    public void CheckUnlockStates()
    {
        foreach (var tab in bottomMenuTabs) tab.Button.IsLocked = !tab.IsUnlocked;
    }

    /// <summary>A tap on a tab.</summary>
    public void Tap(int index)
    {
        if (GetTab(index) is not { } tab) return;
        FxManager.instance?.PlaySoftHaptic();
        if (!tab.IsUnlocked)
        {
            ToastMessages.instance?.LoadToast(tab.LockedMessage, toastType.red);
            return;
        }
        AudioManager.Instance?.Play("buttonClick");
        SelectTab(index);
    }

    public BottomMenuTab? GetTab(int index) => index >= 0 && index < bottomMenuTabs.Count ? bottomMenuTabs[index] : null;
    public Button[] GetButtons() => [.. bottomMenuTabs.Select(t => t.Button)];

    public void SelectTab(int index)
    {
        if (index == CurrentTabIndex || GetTab(index) is not { } tab) return;
        GetTab(CurrentTabIndex)?.Panel?.Hide();
        CurrentTabIndex = index;
        tab.Panel?.Show();
        bar?.Choose(index);
        OnCurrentTabIndexChanged?.Invoke(index);
    }

    /// <summary>Tells the listeners also when the tab is the present one.</summary>
    public void ForceSelectTab(int index)
    {
        if (index != CurrentTabIndex) SelectTab(index);
        else OnCurrentTabIndexChanged?.Invoke(index);
    }

    public void ClearSelection(bool notify)
    {
        GetTab(CurrentTabIndex)?.Panel?.Hide();
        CurrentTabIndex = -1;
        bar?.Choose(-1);
        if (notify) OnCurrentTabIndexChanged?.Invoke(-1);
    }

    public void SetTabsInteractable(bool interactable)
    {
        foreach (var tab in bottomMenuTabs) tab.Button.Interactable = interactable;
    }
}
