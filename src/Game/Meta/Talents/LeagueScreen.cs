/*
 * Builds the league's window with its ladder and three upgrades, the window of all prizes, and the
 * small panel that explains a prize. Build makes the last two first, then lays out its own window
 * and gives the nodes to TalentUpgradeSystem, which it adds at the end. Both ladders draw their
 * points with Point: large ones without a bar through LargePoint, and those of the list with one.
 * TalentUpgradeSystem and TalentPreviewControl get the drawing as a function, so no point is made
 * here.
 */
namespace Korvane.Game.Meta;

/// <summary>The window of the league's ladder with its three upgrades, and the one that shows the whole ladder.</summary>
public static class LeagueScreen
{
    /// <summary>
    /// BuildInfo takes Order + 1, which puts the explanation over both windows.
    /// </summary>
    private const int Order = 12;
    /// <summary>
    /// WideMiddle is negative because it counts from the right edge. It is the middle of the
    /// upgrades' column in a wide window, and with its sign turned it is the ladder's middle from
    /// the left edge, so the two halves mirror each other.
    /// </summary>
    private const float Width = 1340f, Height = 2180f, ViewHeight = 1040f, BubbleSize = 330f, WideMiddle = -690f;

    /// <summary>The ladder's own distances would leave one point in sight.</summary>
    private const float Shrink = 0.54f;

    /// <summary>
    /// The order is that on the screen, and Id is a separate number: Health stands at index 1 but
    /// has Id 0. UpgradeIncrementals gets the index, IncrementalButtons the Id.
    /// </summary>
    private static readonly (int Id, string Icon, string Name)[] Upgrades = [(1, "damage", "Damage"), (0, "maxhp", "Health"), (2, "shield", "Defence")];

    public static KitWindow Build()
    {
        var canvas = Kit.Screen("LeagueWindows", Order);
        var window = canvas.Window("LeagueWindow", "LEAGUE", Width, Height).Broad(1400f, 2760f); // wide: the ladder at the left, the upgrades at the right
        var body = window.Body;
        // Comes before the body, because the map button there needs its LoadPanel.
        var preview = BuildPreview(canvas);
        BuildInfo();

        var title = body.Text("", TextSize.Title, Kit.Gold, most: 900f, name: "LeagueTitle").At(Dock.Top, 0f, -220f).Wide(Dock.TopRight, WideMiddle, -380f);
        body.IconButton("WholeLadder", "map", "Prizes", Look.Neutral, preview.LoadPanel, size: 140f).At(Dock.TopRight, -140f, -236f)
            .Wide(Dock.TopRight, -150f, -380f);

        // Half the height is added to 350, so the view's upper edge lies 350 below the top: -350 -
        // 520 = -870 is its middle.
        var view = body.Block("inset", Width - 90f, ViewHeight, "Ladder").At(Dock.Top, 0f, -350f - ViewHeight * 0.5f)
            .Wide(Dock.Left, -WideMiddle, -25f, Width - 90f, 1150f);
        var masked = view.Group("View").Filling(16f);
        masked.Object.Add<Mask>();
        // The bar stands still between the point last reached and the next, which pass behind it.
        var holder = masked.Group("Points", 10f, 10f).At(Dock.Center, 0f, -50f - TalentUpgradeSystem.PointDistance * Shrink)
            .Wide(Dock.Center, 0f, -200f - TalentUpgradeSystem.PointDistance * Shrink);
        // This shrinks the distances between points as well as the points, and LargePoint undoes
        // the second. A node's scale doesn't touch its own position, which is why Shrink is
        // multiplied in by hand above.
        holder.Transform.LocalScale = new Vector3(Shrink);
        var place = holder.Group("Track", 10f, 10f);
        // Made after the points' holder, so that it is drawn over them.
        var track = masked.Bar("UpgradeBar", "gold", 700f, 80f).At(Dock.Center, 30f, -312f).Wide(Dock.Center, 30f, -462f);
        var total = track.Node.Icon("marker", 130f, "Total").At(Dock.Left, -40f).Text("", TextSize.Body, Kit.Gold, most: 110f, name: "TotalText");

        var stats = body.Group("LeagueStats", 1200f, 90f).At(Dock.Bottom, 0f, 640f).Wide(Dock.BottomRight, WideMiddle, 690f).Row(30f);
        Label Stat(string icon)
        {
            var counter = stats.Counter(icon + "Stat", icon, width: 340f);
            return counter.Label;
        }
        // Made before the buttons, since their taps call it.
        var system = new TalentUpgradeSystem
        {
            holderUiobje = place, pointTemplate = LargePoint, generalTalentTitle = title, textTotalTalentValue = total, slider = track,
            endText = masked.Text("Every prize of the league is yours", TextSize.Heading, Kit.Gold, wrapAt: 900f, name: "LadderEnd"),
            damageStat = Stat("damage"), hpStat = Stat("maxhp"), defenceStat = Stat("shield"),
        };
        for (var i = 0; i < Upgrades.Length; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy each tap would see
            // i as it is after the loop, 3, which is no button's index.
            var index = i;
            // The buttons stand at -420, 0 and 420. They are 396 wide, which leaves gaps of 24.
            system.incrementalButtons.Add(Upgrade(body, Upgrades[i], (i - 1) * 420f, () => system.UpgradeIncrementals(index)));
        }
        // Added only when the list of buttons is full, so the component never starts with a part
        // of it.
        window.Object.Add(system);
        return window;
    }

    private static TalentUpgradeSystem.IncrementalButtons Upgrade(UiNode body, (int Id, string Icon, string Name) upgrade, float x, Action tap)
    {
        const float width = 396f, height = 520f;
        var button = body.MainButton("Upgrade" + upgrade.Name, "", Look.Go, tap, width: width, height: height).At(Dock.Bottom, x, 320f)
            .Wide(Dock.BottomRight, WideMiddle + x, 360f);
        var glow = body.Glow("Glow", width * 1.5f, height * 1.3f, Kit.Green, 0.5f).At(Dock.Bottom, x, 320f).Wide(Dock.BottomRight, WideMiddle + x, 360f);
        // The glow was made after the button and would cover it. Taking the button's index moves
        // the glow in front of it in the order, and so behind it on the screen.
        glow.Transform.SiblingIndex = button.Transform.SiblingIndex;
        // Texts, icons and confetti hang on the face, the node that is animated, and so move with
        // it.
        var face = button.Face;
        face.Text(upgrade.Name, TextSize.Name, most: width - 40f, name: "Name").At(Dock.Top, 0f, -58f);
        face.Icon(upgrade.Icon, 170f).At(Dock.Top, -62f, -190f);
        var price = face.Group("Price", 0f, 80f).At(Dock.Bottom, 0f, 70f).Row(10f, fits: true);
        var gem = price.Icon(nameof(CurrencyTypes.Gem), 70f);
        var priceText = price.Text("", TextSize.Name, most: width - 60f, name: "PriceText");
        priceText.FitsNode = true;
        return new TalentUpgradeSystem.IncrementalButtons
        {
            id = upgrade.Id, button = button, glowImage = glow, anim = face.Animated(), priceText = priceText, priceIcon = gem, particle = face.Confetti(18),
            increaseText = face.Text("", TextSize.Heading, Kit.Gold, most: 150f, name: "Increase").At(Dock.Top, 96f, -190f),
            levelText = face.Text("", TextSize.Body, Kit.Soft, most: 150f, name: "Level").At(Dock.Bottom, -84f, 172f),
            statValueText = face.Text("", TextSize.Body, Kit.Soft, most: 150f, name: "Value").At(Dock.Bottom, 84f, 172f),
        };
    }

    private static TalentUiPreviewPoint LargePoint(UiNode parent)
    {
        var point = Point(parent, hasBar: false);
        // Undoes the holder's scale: 1 / 0.54 is about 1.85, and 1.85 * 0.54 is 1. Points keep
        // their full size, and only the way between them is shorter.
        point.Transform.LocalScale = new Vector3(1f / Shrink);
        return point;
    }

    /// <summary>A bubble with its prize or its step, and what it takes to get there.</summary>
    private static TalentUiPreviewPoint Point(UiNode parent, bool hasBar)
    {
        var node = parent.Group("Point", 1200f, BubbleSize + 20f);
        if (hasBar) node.Wide(Dock.Center, width: 660f, height: 600f); // side by side
        var bar = hasBar ? node.Bar("Bar", "gold", 420f, 44f).At(Dock.Bottom, 0f, -60f).Wide(Dock.Right, 65f, 20f) : null;
        var shiner = node.Rays(620f, Kit.Violet);
        var prize = node.Icon("medal", BubbleSize, "PrizeBubble");
        var icon = prize.Icon("", BubbleSize * 0.58f, "Prize");
        var prizeText = prize.Block("pill", 300f, 78f, "Worth").At(Dock.Bottom, 0f, 6f).Text("", TextSize.Body, most: 270f);
        // Every point gets both a prize bubble and a step bubble, in the same place.
        // TalentUiPreviewPoint is given both.
        var step = node.Group("StepBubble", BubbleSize, BubbleSize);
        var regular = step.Icon("crown", BubbleSize * 0.7f, "Step").At(Dock.Center, 0f, 40f);
        var elite = step.Rays(560f);
        // The rays were made after the crown and would cover it; as the first child they lie
        // behind.
        elite.Transform.SetAsFirstSibling();
        var stepText = step.Ribbon("", 620f).At(Dock.Bottom, 0f, 46f).Inside<Label>();
        var order = node.Text("", TextSize.Heading, Kit.Soft, most: 200f, name: "Needed").At(Dock.Left, 140f);
        var done = node.Icon("check", 116f, "Done").At(Dock.Right, -170f);
        // Side by side a point is only 660 wide, not 1200, so the number and the check mark move
        // from its sides to its top.
        if (hasBar)
        {
            order.Wide(Dock.Top, 0f, -54f);
            done.Wide(Dock.TopRight, -190f, -54f);
        }
        done.Visible = false;
        var point = new TalentUiPreviewPoint
        {
            animatorPanel = node.Animated(), mileStoneBubble = step, mileStoneIconRegular = regular, mileStoneIconElite = elite, textMileStone = stepText,
            prizeBubble = prize, textPrize = prizeText, prizeIcon = icon, prizeIcons = PrizeIcons, textLineOrder = order, shiner = shiner,
            slider = bar, checkDone = [done],
        };
        node.Object.Add<Button>().Clicked += point.ShowDetails;
        return node.Object.Add(point);
    }

    /// <summary>Prizes bear their icons' names, but for the few that the ladder calls by longer ones.</summary>
    internal static readonly (PrizeTalentType Type, string Icon)[] PrizeIcons = [.. Enum.GetValues<PrizeTalentType>()
        .Where(static t => t != PrizeTalentType.PellyTalentMileStonesType)
        .Select(static t => (t, t switch
        {
            PrizeTalentType.gold => nameof(CurrencyTypes.Coins),
            PrizeTalentType.questUnlock => "scroll",
            PrizeTalentType.skillRerolling or PrizeTalentType.freeRerolling => "skillSlot",
            PrizeTalentType.prospector => "income",
            _ => t.ToString(),
        }))];

    private static TalentPreviewControl BuildPreview(UiNode canvas)
    {
        var window = canvas.Window("LadderWindow", "ALL PRIZES", Width, Height).Broad(1000f);
        var leagues = window.Body.Group("Leagues", 1200f, 130f).At(Dock.Top, 0f, -190f);
        // The names stand in rows of three, and in one line when wide: i = 4 comes to (0, -84), or
        // to x = 600. The numbers suit up to six names. A seventh would fall on the fourth, and
        // 2.5 is the middle of 0 to 5 only.
        var names = Enum.GetNames<TalentLeaguesType>();
        Label[] labels = [.. names.Select((name, i) => leagues.Text(name, TextSize.Small, Kit.Soft, most: 380f)
            .At(Dock.Top, (i % 3 - 1) * 400f, i < 3 ? -30f : -84f).Wide(Dock.Top, (i - 2.5f) * 400f, -64f))];
        var list = window.Body.ScrollList("LadderPoints", Width - 90f, 0f, spacing: 130f).Filling().SidewaysWhenWide();
        // On a filling node these are taken off the parent's size. A height of -430 moved by -165
        // leaves 380 free at the top, for the names and the bar, and 50 at the bottom.
        list.Size = new Vector2(-90f, -430f);
        list.Position = new Vector2(0f, -165f);
        list.Wide(new UiPlace(Vector2.Zero, Vector2.One, Dock.Center, new Vector2(0f, -90f), new Vector2(-90f, -300f)));
        var first = window.Body.Bar("ToFirstPrize", "gold", 620f, 60f).At(Dock.Top, 0f, -330f).OnlyWide(false);
        // In a wide window the way leads from the left edge through the points.
        var start = list.Content.Bar("WayToFirst", "gold", 190f, 44f).At(Dock.Left, 105f, 20f).OnlyWide();
        // The list would otherwise line this bar up as one more point. Of the two bars to the
        // first prize only one shows in either kind of window, and the control gets both.
        start.Node.IgnoresLayout = true;
        return window.Object.Add(new TalentPreviewControl
        {
            window = window, holderUiobje = list.Content, scroll = list.Scroll, pointTemplate = static parent => Point(parent, hasBar: true),
            namesStage = labels, sliders = [first, start],
        });
    }

    private static void BuildInfo()
    {
        var cover = Kit.Canvas("PrizeInfo", Order + 1).Group("Cover").Filling();
        var panel = cover.Block("panel", 820f, 330f, "PrizeInfoPanel");
        var info = new TalentInfoPanel
        {
            panelObje = panel, anim = panel.Animated(startsHidden: true),
            title = panel.Text("", TextSize.Name, Kit.Gold, most: 740f, name: "InfoTitle").At(Dock.Top, 0f, -70f),
            description = panel.Text("", TextSize.Body, wrapAt: 730f, name: "InfoText").At(Dock.Center, 0f, -40f).Sized(730f, 180f),
        };
        info.description.FitsHeight = true;
        panel.Visible = false;
        // The component sits on the cover and not on the panel, so it stays active while the panel
        // is hidden.
        cover.Object.Add(info);
    }
}
