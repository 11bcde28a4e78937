/*
 * Builds the coach's door and window and sets up the shop behind them. Build joins the door, the
 * window and two questions for the menu: whether the coach is open, and whether any lesson can be
 * bought. BuildWindow makes a Row for each StatTypes value and hands the rows, through
 * StatUpgradeTable.Sell, to a StatsHandler on an object of its own. Most labels start empty and
 * are filled by StatUI.
 */
using Zelk.Stats;

namespace Korvane.Game.Meta;

/// <summary>The coach has a door among the collections and teaches in a window.</summary>
public static class CoachScreen
{
    private const float Width = 1240f, RowHeight = 330f, RowPitch = 350f;

    public static bool IsOpen() => Unlocks.IsWon(Unlocks.Coach);

    /// <summary>
    /// The question about lessons relies on StatsHandler.Instance being there. BuildWindow creates
    /// the handler while the page is being put together, before anyone can ask.
    /// </summary>
    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.Doors.Door(DoorGroup.Collection, "Coach", "coach", "Coach");
        return new MenuPage(door, BuildWindow(menu.Windows), IsOpen, static () => Array.Exists(StatsHandler.Instance!.stats, static s => s.CanBuy),
            News.Of(CurrencyTypes.Gem));
    }

    public static KitWindow BuildWindow(UiNode windows)
    {
        // The enum sets the number and order of the rows. Three types make a window 250 + 3 * 350
        // = 1300 high, with row centres at -385, -735 and -1085. A new type also needs a Stat, or
        // StatUnit.Init throws.
        var types = Enum.GetValues<StatTypes>();
        var window = windows.Window("CoachWindow", "COACH", Width, 250f + types.Length * RowPitch);
        window.Body.Text("What he teaches stays with you.", TextSize.Body, Kit.Soft, most: 1100f).At(Dock.Top, 0f, -160f);
        // Beside the window: the dot on the door asks before it was ever open.
        new SceneObject("Coach").Add(new StatsHandler { stats = [
            .. types.Select((type, i) => StatUpgradeTable.Sell(type, Row(window.Body, type, -220f - RowPitch * i - RowHeight * 0.5f)))] });
        return window;
    }

    private static StatUI Row(UiNode body, StatTypes type, float y)
    {
        var row = body.Block("inset", Width - 70f, RowHeight, type.ToString()).At(Dock.Top, 0f, y);
        var medal = row.Medal("", 200f).At(Dock.Left, 130f, 24f);
        var level = row.Block("pill", 130f, 66f, "Level").At(Dock.BottomLeft, 130f, 50f).Text("", TextSize.Body, Kit.Gold, most: 110f);
        var values = row.Group("Values", 540f, 80f).At(Dock.BottomLeft, 530f, 70f).Row(22f);
        values.Object.Get<LayoutGroup>()!.Alignment = new Vector2(0f, 0.5f);
        var from = Fitting(values.Text("", TextSize.Name, name: "From"));
        // The arrow and the "To" label share this group, so StatUI hides both through nextLevel.
        var next = values.Group("Next", 0f, 80f).Row(22f, fits: true);
        next.Icon("right", 56f);
        // StatUI.Init keeps this caption as its offer. The "MAX" text has the same place, since
        // only one of the two is visible at a time.
        var button = row.HoldButton("Learn" + type, "LEARN", Look.Go, width: 290f, height: 180f).At(Dock.Right, -180f);
        (button.holdRepeatStartDelay, button.holdRepeatInterval) = (0.5f, 0.2f); // gems are dear
        return row.Object.Add(new StatUI
        {
            icon = medal.Inside<Picture>(), nameText = Line("Name", TextSize.Name, Kit.White, 540f, -64f),
            descriptionText = Line("About", TextSize.Small, Kit.Soft, 580f, -138f), levelText = level,
            from = from, to = Fitting(next.Text("", TextSize.Name, Kit.Green, name: "To")), nextLevel = next,
            levelMaxedOut = row.Text("MAX", TextSize.Heading, Kit.Gold, most: 280f, name: "Maxed").At(Dock.Right, -180f),
            holdButton = button, onPurchaseFXs = medal.Burst(12, sprites: ["star"]), onPurchaseAnimators = medal.Animated(),
        });

        // Half the width is added to 260 so that lines of different widths begin at the same left
        // edge: 530 - 270 and 550 - 290 are both 260.
        Label Line(string name, float size, uint colour, float width, float at)
        {
            var text = row.Text("", size, colour, most: width, name: name).At(Dock.TopLeft, 260f + width * 0.5f, at);
            text.Alignment = Label.Align.Left;
            return text;
        }

        static Label Fitting(Label text)
        {
            text.FitsNode = true;
            return text;
        }
    }
}
