namespace Korvane.Game.Menu;

/// <summary>
/// A page of the menu with its button: all that the menu knows of a feature. The feature's folder makes it, and one line of
/// <c>MenuScreen</c> adds it.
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
}

/// <summary>Listens to something of the game. It gets what to call, and gives what ends it.</summary>
public delegate Action MenuNews(Action call);

public static class News
{
    public static MenuNews Of(CurrencyTypes balance) => call =>
    {
        var purse = CurrenciesHandler.GetInstance();
        purse?.AddCurrencyOnChangedAction(balance, call);
        return () => purse.Live()?.RemoveCurrencyOnChangedAction(balance, call);
    };
}
