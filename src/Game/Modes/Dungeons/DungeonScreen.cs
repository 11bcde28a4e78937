/*
 * Builds the dungeon page of the menu from code: the door to it, the scrolling list, the cards,
 * the pop-up and the panel for swept rewards. Build lays these out and hands their parts to one
 * DungeonHandler, which receives Card as the template for its list. Card, PopUp and Reward each
 * create the nodes first and then a component that holds references to them, with texts and
 * pictures left empty for later. At gives a node its place, and Wide another one for a wide
 * window.
 */
namespace Korvane.Game.Modes;

/// <summary>The list of the dungeons over the tabs of the menu, and the pop-up of each.</summary>
public static class DungeonScreen
{
    /// <summary>
    /// Above and Foot are the heights kept free over and under the list; the card limits bound what
    /// Height may return.
    /// </summary>
    private const float Above = 560f, Foot = 320f, CardWidth = 1360f, LeastCard = 390f, MostCard = 520f;

    /// <summary>Of what a wide pop-up says and offers, from its right edge.</summary>
    private const float WideMiddle = -690f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.Doors.Door(DoorGroup.Modes, DoorNames.Dungeon, "dungeon", "Dungeon");
        var page = menu.Pages.Group("DUNGEONS").Filling();
        page.Visible = false;
        page.Dim(0.93f);
        page.Ribbon("DUNGEONS").At(Dock.Top, 0f, -290f).Wide(Dock.TopLeft, 760f, -106f);
        page.CloseButton(menu);
        var timer = page.Block("pill", 760f, 100f, "NextTickets").At(Dock.Top, 0f, -452f).Wide(Dock.TopLeft, 760f, -268f);
        timer.Icon("timer", 84f).At(Dock.Left, 66f);
        timer.Text("New tickets in", TextSize.Body, Kit.Soft, most: 350f).At(Dock.Center, -60f);
        // Stays empty here; the handler receives this label as timerTxt.
        var left = timer.Text("", TextSize.Body, Kit.Gold, most: 240f, name: "Time").At(Dock.Right, -140f);

        var list = page.ScrollList("Dungeons", 1400f, 0f, cell: new Vector2(CardWidth, MostCard), spacing: 30f).Between(Above - 20f, Foot - 20f);
        // Counted as two cards by two: 2 * 1360 + 60 = 2780 across and 2 * 520 + 90 = 1130 high. A
        // change of CardWidth or MostCard carries over by itself.
        list.WideBlock(2 * CardWidth + 60f, 2 * MostCard + 90f, head: 350f, most: 1.4f);
        // The pop-up and the sweep panel get a canvas with an order of its own, apart from the
        // page with the list.
        var popups = Kit.Canvas("DungeonPopups", MenuPages.PopupOrder);
        var home = new SceneObject("Dungeons");
        // The pop-up and the sweep panel are built and added while this initializer runs, so both
        // are in place before the handler itself joins its object.
        home.Add(new DungeonHandler
        {
            container = list.Content, cardTemplate = Card, dungeonPanel = page, timerTxt = [left],
            infoPopUp = popups.Object.Add(PopUp(popups)), sweepRewardPanel = popups.Object.Add(DungeonResults.BuildSweep(popups)),
        });
        home.Add<DungeonDemo>();
        // The first condition is only whether the menu is unlocked. The second also asks for a
        // dungeon that can be entered now, and a missing handler counts as none.
        return new MenuPage(door, new PlainPage(page), InGameUIMenuController.IsDungeonMenuUnlocked,
            static () => InGameUIMenuController.IsDungeonMenuUnlocked()
                && DungeonHandler.instance?.HasEnterableDungeon() == true) { Kind = AllertController.typeDot.dungeonDot };
    }

    /// <summary>
    /// Serves as the rewardTemplate of the pop-up and of the panels in DungeonResults, so a change
    /// of size here shows in all of them. Icon and amount stay empty until DungeonReward.Setup
    /// fills them.
    /// </summary>
    public static DungeonReward Reward(UiNode parent)
    {
        var place = parent.Block("inset", 320f, 330f, "Reward");
        return place.Object.Add(new DungeonReward
        {
            background = place, rewardIcon = place.Icon("", 190f).At(Dock.Center, 0f, 36f),
            rewardTxt = place.Text("", TextSize.Name, most: 290f, name: "Amount").At(Dock.Bottom, 0f, 56f), animator = place.Animated(),
        });
    }

    /// <summary>
    /// Makes one card with its parts in layers: the face with its texts, the cover for a locked
    /// dungeon over them, and picture and name on top again.
    /// </summary>
    private static Dungeon Card(UiNode list)
    {
        // Four fill a page.
        static float Height() => UiSystem.IsWide ? MostCard : Math.Clamp((UiSystem.CanvasSize.Y - Above - Foot - 140f) / 4f, LeastCard, MostCard);
        // Height is a function so that the Shaped callback can work it out again instead of
        // keeping the first result. In a tall window with a canvas 2700 high it gives (2700 - 560
        // - 320 - 140) / 4 = 420; at 2400 it would be 345 and is raised to 390.
        var button = list.MainButton("DungeonCard", "", Look.Quiet, width: CardWidth, height: Height())
            .Shaped(static n => n.Size = new Vector2(CardWidth, Height()));
        var face = button.Face;
        var picture = face.Medal("", 320f).At(Dock.Left, 200f, 6f);
        var name = face.Text("", TextSize.Heading, most: 560f, name: "Name").At(Dock.Left, 680f, 100f);
        var reward = face.Group("Earns", 560f, 90f).At(Dock.Left, 680f, 4f);
        var level = face.Group("Level", 560f, 80f).At(Dock.Left, 680f, -92f);
        level.Text("LEVEL", TextSize.Body, Kit.Soft, most: 170f).At(Dock.Left, 90f).Alignment = Label.Align.Left;
        var tickets = face.Block("inset", 280f, 250f, "Tickets").At(Dock.Right, -180f, 6f);
        // Whom one will meet stays in sight.
        var cover = face.Block("inset", 0f, 0f, "Locked").Filling(12f);
        cover.Icon("lock", 150f).At(Dock.Right, -168f, 6f);
        // Later siblings are drawn over earlier ones, so this must come after the cover is made,
        // or the cover would hide both.
        foreach (var part in (ReadOnlySpan<UiNode>)[picture, name]) part.Transform.SetAsLastSibling();
        // The text parameter becomes the name of the node, not what it displays; the label starts
        // empty.
        Label Left(UiNode parent, float size, uint colour, float x, float most, string text)
        {
            var label = parent.Text("", size, colour, most: most, name: text).At(Dock.Left, x);
            label.Alignment = Label.Align.Left;
            return label;
        }
        name.Alignment = Label.Align.Left;
        // The unlock text is placed a second time after Left, because Left takes no vertical
        // offset and this line has to sit 40 lower.
        return button.Object.Add(new Dungeon
        {
            button = button, dungeonIcon = picture.Inside<Picture>(), nameTxt = name,
            rewardIcon = reward.Icon("", 84f).At(Dock.Left, 42f), rewardTxt = Left(reward, TextSize.Body, Kit.White, 325f, 450f, "Reward"),
            levelTxt = Left(level, TextSize.Name, Kit.Gold, 280f, 200f, "Number"),
            ticketIcon = tickets.Icon("", 130f).At(Dock.Center, 0f, 42f), chancesTxt = tickets.Text("", TextSize.Name, most: 250f, name: "Chances")
                .At(Dock.Bottom, 0f, 50f),
            dungeonUnlock = cover, unlockTxt = Left(cover, TextSize.Body, Kit.Soft, 700f, 640f, "Unlock").At(Dock.Left, 708f, -40f),
        });
    }

    /// <summary>
    /// The window's own title serves as the dungeon's name, which is why the window is created with
    /// an empty one.
    /// </summary>
    private static DungeonInfoPopUp PopUp(UiNode canvas)
    {
        var window = canvas.Window("DungeonInfo", "", 1260f, 1780f).Broad(1300f, 2300f);
        var body = window.Body;
        var picture = body.Medal("", 420f).At(Dock.Top, 0f, -370f).Wide(Dock.Left, 560f, -30f, zoom: 1.9f);
        var tickets = body.Block("pill", 300f, 100f, "Tickets").At(Dock.TopLeft, 240f, -230f).Wide(Dock.TopLeft, 230f, -150f);
        var levels = body.Group("Levels", 900f, 150f).At(Dock.Top, 0f, -680f).Wide(Dock.TopRight, WideMiddle, -240f);
        levels.Text("LEVEL", TextSize.Heading, Kit.Soft, most: 260f).At(Dock.Center, -90f);
        body.Text("REWARDS", TextSize.Body, Kit.Soft).At(Dock.Top, 0f, -800f).Wide(Dock.TopRight, WideMiddle, -358f);

        // Only those that fit the moment are seen; the row closes up.
        var row = body.Group("Actions", 1180f, 190f).At(Dock.Bottom, 0f, 390f).Wide(Dock.BottomRight, WideMiddle, 378f).Row(36f);
        // Stands below the row and not in it, so its place stays the same whichever of the other
        // buttons are visible.
        var skip = body.MainButton("Skip", "SKIP", Look.Neutral, width: 720f).At(Dock.Bottom, 0f, 165f).Wide(Dock.BottomRight, WideMiddle, 150f);
        // The caption moves up to make room for the line with the power, which sits at -38 on the
        // same face.
        skip.Caption!.At(Dock.Center, 0f, 36f).TextSize = TextSize.Name;
        // Both ticket buttons share the row with Play and the sweeps. At 1100 wide one of them
        // nearly fills its 1180, which works because CheckRewardedButton hides the others while a
        // ticket is offered.
        var film = Ticket("WatchForTicket", Look.Reward, "ad");
        var weekly = Ticket("FreeTicket", Look.Go, "star");
        // The caption is shifted to the left because the right end of the face takes the ticket
        // icon and, on the film button, the number left.
        KitButton Ticket(string name, Look look, string icon)
        {
            var button = row.MainButton(name, "GET A TICKET", look, icon: icon, width: 1100f);
            button.Caption!.At(Dock.Center, -70f, 8f);
            return button;
        }
        // Play and SweepPrevious can be visible together: 560 + 36 + 560 = 1156 still fits the row
        // of 1180. A wider button or gap has to keep within that.
        return new DungeonInfoPopUp
        {
            window = window, nameTxt = window.Title, dungeonIcon = picture.Inside<Picture>(),
            ticketIcon = tickets.Icon("", 96f).At(Dock.Left, 66f),
            chancesTxt = tickets.Text("", TextSize.Name, most: 170f, name: "Chances").At(Dock.Center, 42f),
            levelTxt = levels.Text("", TextSize.Title, Kit.Gold, most: 200f, name: "Number").At(Dock.Center, 130f),
            previousButton = levels.IconButton("PreviousLevel", "left", look: Look.Neutral, size: 140f).At(Dock.Left, 70f),
            nextButton = levels.IconButton("NextLevel", "right", look: Look.Neutral, size: 140f).At(Dock.Right, -70f),
            rewardsContainer = body.Group("Rewards", 1150f, 340f).At(Dock.Top, 0f, -1010f).Wide(Dock.TopRight, WideMiddle, -570f)
                .Row(40f), rewardTemplate = Reward,
            playButton = row.MainButton("Play", "PLAY", Look.Go, width: 560f), sweepButton = row.MainButton("Sweep", "SWEEP", Look.Reward, width: 560f),
            sweepPrevButton = row.MainButton("SweepPrevious", "SWEEP", Look.Reward, width: 560f),
            skipButton = skip, skipButtonText = skip.Face.Text("", TextSize.Small, most: 660f, name: "Power").At(Dock.Center, 0f, -38f),
            rewardedDungeonPlay = film, rewardedDungeonPlayWeekly = weekly, rewardedCounter = film.Face.Text("", TextSize.Name, most: 130f, name: "Left")
                .At(Dock.Right, -220f, 8f),
            rewardedCounterIcon = film.Face.Icon("", 120f, "Ticket").At(Dock.Right, -100f, 8f), weeklyRewardedCounterIcon = weekly.Face.Icon("", 120f, "Ticket")
                .At(Dock.Right, -100f, 8f),
        };
    }
}
