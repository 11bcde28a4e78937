namespace Korvane.Game.Scenes;

/// <summary>Comes down in front of every page when the player has become stronger or weaker.</summary>
public static class PowerBanner
{
    private const int Order = 40;

    public static void Build()
    {
        var canvas = Kit.Canvas("Power", Order);
        canvas.BranchTakesPointer = false;
        var banner = canvas.Block("panel", 920f, 236f, "Banner").At(Dock.Top, 0f, -160f);
        banner.Icon("punch", 230f, "Fist").At(Dock.Left, 96f, 8f);
        banner.Text("POWER", TextSize.Body, Kit.Soft).At(Dock.Center, -70f, 64f);
        UiNode Arrow(string icon) => banner.Icon(icon, 110f, icon).At(Dock.Right, -290f, -4f);
        canvas.Object.Add(new PowerHandler
        {
            powerTxt = banner.Text("0", 88f, Kit.Gold, most: 300f, name: "Power").At(Dock.Center, -70f, -24f),
            changeTxt = banner.Text("", TextSize.Heading, most: 210f, name: "Change").At(Dock.Right, -130f, -4f), upArrow = Arrow("arrow-up"), downArrow = Arrow("arrow-down"),
            animator = banner.Animated(startsHidden: true),
        });
    }
}
