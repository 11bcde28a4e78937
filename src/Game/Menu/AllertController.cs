namespace Korvane.Game.Menu;

/// <summary>
/// The dot on a button of the menu: something can be done behind it now, and the player has not looked since. Who owns the button
/// says what that is, and what makes it look again.
/// </summary>
public class AllertController : Component
{
    /// <summary>The order is kept for scenes that store it.</summary>
    public enum typeDot
    {
        chest, building, inventory, mergeDot, talentDot, questDot, petDot, dungeonDot, shopDot, ringDot, collectibleDot, eventDot, dailyDot,
        energyMultipUpDot, chainOfferDot, other, heroDot,
    }

    /// <summary>The menu's dots: three at most, for what is free first. Others belong to a page and always show.</summary>
    private static readonly typeDot[] Order =
    [
        typeDot.dailyDot, typeDot.chest, typeDot.heroDot, typeDot.questDot, typeDot.collectibleDot, typeDot.eventDot, typeDot.chainOfferDot,
        typeDot.inventory, typeDot.shopDot, typeDot.dungeonDot, typeDot.petDot, typeDot.talentDot, typeDot.ringDot, typeDot.other,
        typeDot.energyMultipUpDot,
    ];
    private const int MostInMenu = 3;

    private const float RefreshDelay = 0.25f, HideDelay = 0.15f;

    /// <summary>Seconds after some news: what was bought or claimed is granted just after the money is gone.</summary>
    private const float SecondLook = 0.6f;

    public typeDot dotType;
    public UiNode? dotObje;
    public Animator? dotAnimator;

    /// <summary>Null for one whose owner sets it.</summary>
    public Func<bool>? hasSomething;
    public MenuNews[] changed = [];

    private readonly List<Action> _listening = [];
    private bool _isWaiting, _isDotVisible;
    private Routine? _hideDotRoutine;
    private InGameUIMenuController? _menuController;

    private string SeenKey => field ??= "menuSeen_" + Object.Name;

    protected override void OnCreate()
    {
        if (Get<Button>() is { } button) button.Clicked += See;
    }

    protected override void OnEnable()
    {
        RegisterCallbacks();
        RefreshAlertStateDelayed();
    }

    protected override void Start() => RefreshAlertStateDelayed();

    protected override void OnDisable()
    {
        UnregisterCallbacks();
        CancelInvoke();
        StopHiding();
        if (!_isDotVisible && dotObje is not null) dotObje.Visible = false;
    }

    /// <summary>A new run in the same scene; buttons that are hidden look again when they appear.</summary>
    public static void RefreshAllForSoftRestart()
    {
        foreach (var dot in Scene.ComponentsOf<AllertController>().Cast<AllertController>().Where(d => d.IsActiveAndEnabled).ToList())
            dot.RefreshForSoftRestart();
    }

    public void RefreshForSoftRestart()
    {
        UnregisterCallbacks();
        RegisterCallbacks();
        StopHiding();
        RefreshAlertStateDelayed();
    }

    private void RegisterCallbacks()
    {
        if (hasSomething is null) return;
        if ((_menuController = InGameUIMenuController.instance) is { } menu) menu.menuChangedAction += Check;
        foreach (var news in changed) _listening.Add(news(Check));
    }

    private void UnregisterCallbacks()
    {
        if (_menuController.Live() is { } menu) menu.menuChangedAction -= Check;
        _menuController = null;
        foreach (var leave in _listening) leave();
        _listening.Clear();
    }

    private void RefreshAlertStateDelayed() => CheckLater(RefreshDelay);

    /// <summary>A check that waits already is put off.</summary>
    private void CheckLater(float seconds)
    {
        CancelInvoke();
        if (hasSomething is not null) Invoke(nameof(CheckNow), CheckNow, seconds);
    }

    private void Check()
    {
        Look();
        CheckLater(SecondLook);
    }

    /// <summary>Only now it is sure that nothing waits, and that the next thing is news again: the first call of a start comes before all is loaded.</summary>
    private void CheckNow()
    {
        if (!Look() && SavePrefs.HasKey(SeenKey)) SavePrefs.DeleteKey(SeenKey);
    }

    private bool Look()
    {
        var waits = Get<KitTab>() is not { IsLocked: true } && hasSomething!();
        SetDotState(waits && !SavePrefs.HasKey(SeenKey));
        return waits;
    }

    /// <summary>The player looks behind the button, which may have no dot only because others come first.</summary>
    private void See()
    {
        if (!_isWaiting || hasSomething is null) return;
        SavePrefs.SetInt(SeenKey, 1);
        SetDotState(false);
    }

    /// <summary>Also for the owner of an offer who knows best himself. Of all that wait in the menu the first few show it.</summary>
    public void SetDotState(bool shouldShowDot)
    {
        _isWaiting = shouldShowDot;
        var dots = Scene.ComponentsOf<AllertController>();
        for (var i = 0; i < dots.Count; i++) ((AllertController)dots[i]).TakeTurn(dots, i);
    }

    private void TakeTurn(IReadOnlyList<Component> dots, int index)
    {
        var (turn, before) = (Array.IndexOf(Order, dotType), 0);
        for (var i = 0; i < dots.Count; i++)
        {
            var other = (AllertController)dots[i];
            // A button behind another page keeps its turn, or dots would come and go with the pages.
            if (!other._isWaiting || !other.Object.ActiveSelf || Array.IndexOf(Order, other.dotType) is var turnOfOther && turnOfOther < 0) continue;
            if (turnOfOther < turn || turnOfOther == turn && i < index) before++;
        }
        var isShown = _isWaiting && Object.ActiveSelf && (turn < 0 || before < MostInMenu);
        if (isShown != _isDotVisible) ApplyDotState(isShown);
    }

    private void ApplyDotState(bool shouldShowDot)
    {
        if (dotObje is null) return;
        StopHiding();
        if (shouldShowDot)
        {
            dotObje.Visible = true;
            if (!_isDotVisible) dotAnimator?.SetTrigger(AnimatorHashHolder.ComeHash);
        }
        else if (_isDotVisible && dotAnimator is not null && Object.ActiveInHierarchy)
        {
            dotAnimator.SetTrigger(AnimatorHashHolder.GoHash);
            _hideDotRoutine = StartRoutine(HideDotAfterDelay(HideDelay));
        }
        else dotObje.Visible = false;
        _isDotVisible = shouldShowDot;
    }

    private IEnumerator<Wait> HideDotAfterDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        dotObje!.Visible = _isDotVisible;
    }

    private void StopHiding()
    {
        _hideDotRoutine?.Stop();
        _hideDotRoutine = null;
    }
}

public static class MenuDots
{
    /// <summary>Gives the button of a page its dot.</summary>
    public static AllertController Alert(this MenuPage page) => page.Button.Alert(page.Kind, page.HasSomething, page.Changed);

    public static AllertController Alert(this Button button, AllertController.typeDot kind, Func<bool>? hasSomething = null, params MenuNews[] changed)
    {
        // On the icon of a tab, which grows with it.
        var dot = button switch
        {
            KitButton square => square.Face.Icon("dot", 62f, "Dot").At(Dock.TopRight, -10f, -12f),
            KitTab tab => tab.Icon.Icon("dot", 62f, "Dot").At(Dock.TopRight, 8f, -4f),
            _ => button.Node.Icon("dot", 62f, "Dot").At(Dock.TopRight),
        };
        dot.Visible = false;
        return button.Object.Add(new AllertController
        {
            dotType = kind, dotObje = dot, dotAnimator = dot.Animated(), hasSomething = hasSomething, changed = changed,
        });
    }
}
