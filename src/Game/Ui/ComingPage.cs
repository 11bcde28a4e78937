namespace Korvane.Game.Ui;

/// <summary>Holds the place of a page that is not there yet.</summary>
public sealed class ComingPage(UiNode page) : ITabPanel
{
    private const string Text = "This page opens in a later version";

    public UiNode Page => page;

    /// <summary>A page over the tabs gets a button that closes it.</summary>
    public static ComingPage Build(UiNode parent, string title, Action? close = null)
    {
        var page = parent.Group(title).Filling();
        page.Ribbon(title).At(Dock.Top, 0f, -376f);
        var note = page.Block("pill", 900f, 130f, "Note").At(Dock.Bottom, 0f, 520f);
        note.Text(Text, TextSize.Body, Kit.Soft, most: 820f);
        if (close is not null) page.IconButton("Back", "close", look: Look.Alarm, tap: close, size: 140f).At(Dock.Top, 480f, -376f);
        page.Visible = false;
        return new ComingPage(page);
    }

    public static KitWindow Window(UiNode parent, string title)
    {
        var window = parent.Window(title, title, 1100f, 560f);
        window.Body.Text(Text, TextSize.Body, Kit.Soft, wrapAt: 900f);
        return window;
    }

    public void Show() => page.Visible = true;
    public void Hide() => page.Visible = false;
}
