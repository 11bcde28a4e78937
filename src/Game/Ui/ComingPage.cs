namespace Korvane.Game.Ui;

/// <summary>Holds the place of a page that is not there yet.</summary>
public sealed class ComingPage(UiNode page) : ITabPanel
{
    public static ComingPage Build(UiNode parent, string title)
    {
        var page = parent.Group(title).Filling();
        page.Ribbon(title).At(Dock.Top, 0f, -376f);
        var note = page.Block("pill", 900f, 130f, "Note").At(Dock.Bottom, 0f, 560f);
        note.Text("This page opens in a later version", TextSize.Body, Kit.Soft, most: 820f);
        page.Visible = false;
        return new ComingPage(page);
    }

    public void Show() => page.Visible = true;
    public void Hide() => page.Visible = false;
}
