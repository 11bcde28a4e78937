/*
 * Builds the banner for a change of power, hidden at first, and hands its texts, arrows and
 * animator to PowerHandler, which drives it from then on.
 */
namespace Korvane.Game.Scenes;

/// <summary>Comes down between the first balance and the settings, over every page, when the player has become stronger or weaker.</summary>
public static class PowerBanner
{
    private const int Order = 40;

    public static void Build()
    {
        var canvas = Kit.Canvas("Power", Order);
        // Keeps the banner from catching taps meant for the page beneath it.
        canvas.BranchTakesPointer = false;
        var banner = canvas.Block("panel", 800f, 164f, "Banner").At(Dock.Top, 102f, -114f);
        banner.Icon("punch", 170f, "Fist").At(Dock.Left, 92f, 4f);
        banner.Text("POWER", TextSize.Small, Kit.Soft).At(Dock.Center, -70f, 46f);
        // Both arrows take the same place, so showing the two together would lay one over the
        // other.
        UiNode Arrow(string icon) => banner.Icon(icon, 96f, icon).At(Dock.Right, -250f);
        canvas.Object.Add(new PowerHandler
        {
            powerTxt = banner.Text("0", 76f, Kit.Gold, most: 260f, name: "Power").At(Dock.Center, -70f, -20f),
            changeTxt = banner.Text("", TextSize.Heading, most: 170f, name: "Change").At(Dock.Right, -112f), upArrow = Arrow("arrow-up"), downArrow = Arrow("arrow-down"),
            animator = banner.Animated(startsHidden: true),
        });
    }
}
