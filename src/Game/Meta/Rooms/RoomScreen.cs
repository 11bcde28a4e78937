/*
 * Builds the page and joins it to its logic. Build lays out the sheet with name, bar, next prize
 * and button, and gives these to a RoomPanelControl, which fills in the texts that are empty here.
 * The control sits on an object of its own and the prize panel on a screen of its own, so neither
 * hangs on the page. Parts can have two places, At for the usual window and Wide for a wide one.
 * Open and Close run through Behind, which hides the change of scene.
 */
namespace Korvane.Game.Meta;

/// <summary>The page of the fighter's rooms: what the next thing costs, and the prizes on the way to the last.</summary>
public static class RoomScreen
{
    private const float TabBar = 285f, SheetHeight = 640f;
    private const int Prizes = 3, EarnedOrder = 28;

    /// <summary>In a wide window: the column at the right, its middle from the edge, and what it takes of the window.</summary>
    internal const float ColumnHead = 310f, ColumnMiddle = -Kit.Edge - Kit.SideWidth * 0.5f;
    private const float ColumnRoom = Kit.SideWidth + 2f * Kit.Edge;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.Doors.Door(DoorGroup.Collection, "Rooms", "room", "Rooms");
        var (rooms, place, camera) = RoomSet.Build();
        var page = menu.Pages.Group("ROOMS").Filling().Framing(View);
        page.Visible = false;
        // The height given is that of the sheet's middle: 285 + 26 + 320 = 631, which leaves its
        // lower edge 26 above the tab bar.
        var sheet = page.Block("panel", 1380f, SheetHeight, "Sheet").At(Dock.Bottom, 0f, TabBar + 26f + SheetHeight * 0.5f)
            .Wide(InColumn(ColumnHead));
        sheet.BlocksPointer = true;
        var name = page.Ribbon("", 900f).At(Dock.Top, 0f, -316f).Wide(Dock.TopRight, ColumnMiddle, -300f).Inside<Label>();
        var about = sheet.Text("", TextSize.Body, Kit.Soft, most: 1240f, name: "About").At(Dock.Top, 0f, -74f).Wide(Dock.Top, 0f, -172f, 900f);
        var bar = sheet.Bar("Furnished", "gold", 1060f, 84f).At(Dock.Top, -20f, -212f).Wide(Dock.Top, 14f, -330f, 760f, 84f);
        bar.Node.Icon("room", 130f, "Room").At(Dock.Left, -20f, 4f);
        bar.Label.At(Dock.Left, -20f, -92f); // not between the prizes, which stand close together
        RoomPanelControl control = null!; // the taps below come later
        sheet.Block("inset", 900f, 560f, "Prize").At(Dock.Top, 0f, -770f).OnlyWide();
        var prize = sheet.Group("NextPrize", 0f, 110f).At(Dock.Bottom, -330f, 142f).Row(14f, fits: true).Wide(Dock.Top, 0f, -770f, zoom: 2.1f);
        prize.Text("NEXT", TextSize.Small, Kit.Soft).FitsNode = true;
        var icon = prize.Icon("", 104f);
        var worth = prize.Text("", TextSize.Heading, Kit.Green, name: "Worth");
        worth.FitsNode = true;
        var buy = sheet.MainButton("BuyThing", "FURNISH", Look.Go, width: 640f, height: 200f).At(Dock.Bottom, 330f, 142f)
            .Wide(Dock.Bottom, 0f, 150f, 900f, 210f);
        page.IconButton("LeaveRooms", "back", look: Look.Quiet, tap: Close, size: 140f).At(Dock.TopLeft, 130f, -316f).Wide(Dock.TopLeft, 400f, -116f);

        // Beside the page: the league furnishes too.
        control = new SceneObject("RoomPanel").Add(new RoomPanelControl
        {
            allMileStonePrizes = [.. Enumerable.Range(0, Prizes).Select(_ => Marker(bar.Node))],
            btnPurchase = buy, slider = bar, sliderText = bar.Label, nameText = name, descriptionText = about,
            prizeText = worth, icon = icon, animPanel = sheet.Animated(), roomBehaviour = rooms, earnedUIPanel = Earned(),
        });
        AreaScreen.Build(page, sheet, rooms, camera);
        page.Object.Add(new RoomView { place = place, camera = camera });
        place.SetActive(false);
        door.Clicked += Open;
        // The unlock check goes in as a method and not as a result, so a later unlock can count.
        return new MenuPage(door, null, SaveLoadManager.IsTalentMenuUnlocked);

        void Open() => Behind(() =>
        {
            BottomMenu.Instance?.ClearSelection(notify: true);
            page.Visible = true;
            control.animPanel.SetTrigger(AnimatorHashHolder.ComeHash);
        });

        static void Close() => Behind(static () => InGameUIMenuController.instance?.CloseOverlay());
    }

    /// <summary>The room fills what the rail and the column leave.</summary>
    private static Framing View()
    {
        // The free strip runs from the rail to the column, so its middle lies half of rail less
        // column from the window's middle: with 200 and 800 that is 300 to the left. The zoom
        // grows with the strip, 1.5 at a width of 1515, and stops at 2.25.
        var free = UiSystem.CanvasSize.X - Kit.RailWidth - ColumnRoom;
        return new Framing(new Vector2((Kit.RailWidth - ColumnRoom) * 0.5f, -390f), MathF.Min(2.25f, free / 1010f));
    }

    /// <summary>From so far below the upper edge of a wide window to its foot.</summary>
    internal static UiPlace InColumn(float head) =>
        new(new Vector2(1f, 0f), Vector2.One, Dock.Center, new Vector2(ColumnMiddle, (Kit.Edge - head) * 0.5f), new Vector2(Kit.SideWidth, -Kit.Edge - head));

    /// <summary>Changes the scene while the picture is dark.</summary>
    private static void Behind(Action change)
    {
        // Without a transition the change still happens, only in plain sight.
        if (Transition.Instance is not { } transition)
        {
            change();
            return;
        }
        // PlayOff comes after the change in the same callback, so the picture returns with the new
        // scene already in place.
        transition.PlayOn(() =>
        {
            change();
            transition.PlayOff();
        });
    }

    private static RoomPanelControl.MileStonePrize Marker(UiNode bar)
    {
        // A child of the bar, because SetPrize places it by a fraction: a milestone of 0.5 puts it
        // at the middle.
        var marker = bar.Icon("marker", 124f, "Prize");
        var check = marker.Icon("check", 76f, "Got").At(Dock.BottomRight, -14f, 14f);
        var icon = marker.Icon("", 74f).At(Dock.Center, 0f, 4f);
        // The icon was added after the check and would cover it without this.
        check.Transform.SetAsLastSibling();
        return new()
        {
            marker = marker, icon = icon, check = check, animPrize = marker.Animated(),
            particleSpark = marker.Group("Spark", 10f, 10f).Object.Add(new UiBurst { count = 12, size = 50f }),
        };
    }

    private static RoomEarnedUIPanel Earned()
    {
        // A screen of its own, since a prize can come while the rooms' page is closed.
        var panel = Kit.Screen("RoomPrize", EarnedOrder).Group("Earned").Filling();
        panel.Dim(0.88f);
        panel.Rays(2600f).At(Dock.Center, 0f, 200f).Wide(MenuPages.WidePrize, 0f, 110f); // above the sign of the new power
        var icon = panel.Medal("", 520f).At(Dock.Center, 0f, 300f).Wide(MenuPages.WidePrize, 0f, 110f, zoom: 1.5f);
        var name = panel.Text("", TextSize.Title, Kit.Gold, most: 1300f, name: "Stat").At(Dock.Center, 0f, -70f).Wide(MenuPages.WideAbout, 0f, 230f, 1180f);
        var text = panel.Text("", TextSize.Name, Kit.Soft, most: 1200f, name: "About").At(Dock.Center, 0f, -190f).Wide(MenuPages.WideAbout, 0f, 90f, 1180f);
        var complete = panel.Ribbon("ROOM COMPLETE!", 1160f).At(Dock.Center, 0f, 760f).Wide(MenuPages.WideAbout, 0f, 470f);
        var values = panel.Block("panel", 900f, 190f, "Values").At(Dock.Center, 0f, -370f).Wide(MenuPages.WideAbout, 0f, -110f);
        // The stats that RoomPanelControl.StatOf can give. LoadPanel looks for the row by its
        // type, so a stat added there needs a row here, or the panel comes without its numbers.
        PlayerStatType[] stats = [PlayerStatType.damage, PlayerStatType.range, PlayerStatType.rate, PlayerStatType.maxhp,
            PlayerStatType.lifesteal, PlayerStatType.shield];
        var earned = panel.Object.Add(new RoomEarnedUIPanel
        {
            anim = panel.Animated(startsHidden: true), icon = icon.Inside<Picture>(), textName = name,
            textDescript = text, statSloteEarned = complete, confetti = panel.Confetti().At(Dock.Center, 0f, 300f),
            allStats = [.. stats.Select(stat =>
            {
                var row = values.Group(stat.ToString(), 860f, 150f);
                return new RoomEarnedUIPanel.StatTypeandValues(row, stat, row.Text("", 100f, most: 820f));
            })],
        });
        // This tap is what ends the wait in RoomPanelControl.Purchase, which sells nothing until
        // Complete has run.
        panel.MainButton("TakeRoomPrize", "GREAT!", Look.Go, earned.Complete, width: 640f).At(Dock.Bottom, 0f, 520f).Wide(MenuPages.WideAbout, 0f, -390f);
        return earned;
    }
}
