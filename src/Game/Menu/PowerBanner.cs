namespace Korvane.Game.Menu;

/// <summary>Comes down over every page when the player has become stronger or weaker, over the balances, where no page has its title.</summary>
public static class PowerBanner
{
    private const int Order = 40;

    public static void Build()
    {
        var canvas = Kit.Screen("Power", Order);
        canvas.BranchTakesPointer = false;
        var banner = canvas.Block("panel", 840f, 122f, "Banner").At(Dock.Top, -245f, -64f).Wide(Dock.TopLeft, 718f, -92f);
        banner.Icon("punch", 136f, "Fist").At(Dock.Left, 72f, 4f);
        banner.Text("POWER", TextSize.Small, Kit.Soft).At(Dock.Left, 228f);
        UiNode Arrow(string icon) => banner.Icon(icon, 84f, icon).At(Dock.Right, -222f);
        canvas.Object.Add(new PowerHandler
        {
            powerTxt = banner.Text("0", TextSize.Heading, Kit.Gold, most: 230f, name: "Power").At(Dock.Left, 448f),
            changeTxt = banner.Text("", TextSize.Name, most: 150f, name: "Change").At(Dock.Right, -98f), upArrow = Arrow("arrow-up"),
            downArrow = Arrow("arrow-down"), animator = banner.Animated(startsHidden: true),
        });
    }
}
