using System.Globalization;

namespace Korvane.Game.Menu;

/// <summary>
/// A page of the menu with its button: all that the menu knows of a feature. To bring a page into the menu:
/// <list type="number">
/// <item>its folder gets a static <c>Build(menu)</c>, which takes a door (<see cref="MenuDock.Door"/>), builds the page on
/// <c>menu.Pages</c> or a window on <c>menu.Windows</c>, and returns both as this record;</item>
/// <item><c>MenuScreen.BuildPages</c> gets one line that adds it.</item>
/// </list>
/// The menu does the rest: it shows the door when the page is open, marks it, opens the page at a tap and closes it for another.
/// </summary>
/// <param name="Button">A tab, or a door of the <see cref="MenuDock"/>.</param>
/// <param name="Page">Takes the place of the present page, but a window opens over it. Null when the button does something else.</param>
/// <param name="IsOpen">Whether the player has come so far. Null when the feature itself shows and hides its button.</param>
/// <param name="HasSomething">Whether something can be done there now. The button has a dot until the player has looked.</param>
/// <param name="Changed">What makes the dot look again, besides every change of the page.</param>
public sealed record MenuPage(Button Button, ITabPanel? Page, Func<bool>? IsOpen = null, Func<bool>? HasSomething = null, params MenuNews[] Changed)
{
    public AllertController.typeDot Kind { get; init; } = AllertController.typeDot.other;

    /// <summary>The fighter stands beside its sheet in a window that has a stage.</summary>
    public bool ShowsFighter { get; init; }

    /// <summary>A number on the door, such as what is left of today. It goes at 0.</summary>
    public Func<int>? Count { get; init; }

    private Label? _count;

    /// <summary>Shows the door while the player has come so far, with its number.</summary>
    internal void Refresh()
    {
        if (IsOpen is not null) Button.Visible = IsOpen();
        if (Count is null) return;
        _count ??= (Button is KitButton { Face: var face } ? face : Button.Node).Block("pill", 84f, 64f, "DoorCount").At(Dock.TopRight, -14f, -10f)
            .Text("", TextSize.Small, Kit.Gold, most: 70f);
        var count = Count();
        _count.Text = count.ToString(CultureInfo.InvariantCulture);
        _count.Transform.Parent!.Object.SetActive(count > 0);
    }
}

/// <summary>Listens to something of the game. It gets what to call, and gives what ends it.</summary>
public delegate Action MenuNews(Action call);

public static class News
{
    public static MenuNews Keys { get; } = static call =>
    {
        SaveLoadManager.ChestKeysChanged += call;
        return () => SaveLoadManager.ChestKeysChanged -= call;
    };

    public static MenuNews Of(CurrencyTypes balance) => call =>
    {
        var purse = CurrenciesHandler.GetInstance();
        purse?.AddCurrencyOnChangedAction(balance, call);
        return () => purse.Live()?.RemoveCurrencyOnChangedAction(balance, call);
    };
}
