/*
 * Builds the tab of the ring upgrades and hands its parts to a RingUpgradeController, which lives
 * on an object of its own. The numbers of stars, stats and special rows are taken from
 * Owned.Ring.Rules, so a change of the rules changes what is built. The widgets are mostly left
 * without text here. RingSheet fits the lower sheet and its list to the window, and RingPrize
 * fills in the picture of a ring when it is enabled.
 */
namespace Korvane.Game.Meta;

/// <summary>The tab of the ring upgrades: the ring in the middle, its stars above it, and what they cost and bring below.</summary>
public static class RingScreen
{
    private const float Width = 1380f, StarPitch = 122f, SpecialHeight = 132f;

    /// <summary>Of an upright window, in canvas units.</summary>
    private const float UsualHeight = 3120f;

    /// <summary>In a wide window the sheet stands at the right of the ring: its size there, and the middle of what it leaves.</summary>
    internal const float WideZoom = 0.8f, WideMiddle = (Kit.RailWidth - Kit.Edge - Width * WideZoom) * 0.5f;

    public static MenuPage Build(KitTab tab, UiNode pages)
    {
        var rules = Owned.Ring.Rules;
        var page = pages.Group("RING").Filling();
        page.Visible = false;
        // WideMiddle is measured from the window's centre. The rail takes RailWidth at the left,
        // the sheet 1380 * 0.8 = 1104 plus the edge at the right, and half the difference is the
        // middle of what remains.
        page.Framing(WideMiddle, -90f, 1.2f);
        // The stars keep their distance from the upper edge, so in a lower window the ring has to go down for the fighter's gloves.
        page.Shaped(static _ => CamFollower.Instance?.Find(Cams.RingShow)?.Upright =
            new Framing(new Vector2(0f, MathF.Min(0f, UiSystem.CanvasSize.Y - UsualHeight) * 0.18f), 1f));
        var gems = page.Balance(CurrencyTypes.RingCurrency, 320f).At(Dock.TopLeft, 222f, -122f).Wide(Dock.TopLeft, 520f, -98f);
        page.Balance(CurrencyTypes.ShopGem, 260f).At(Dock.TopLeft, 540f, -122f).Wide(Dock.TopLeft, 850f, -98f);

        var ribbon = page.Ribbon("", 940f).At(Dock.Top, 0f, -316f).Wide(Dock.Top, WideMiddle, -290f);
        // The ribbon's own label, moved to the right and narrowed to leave room for the icon at
        // the left.
        var name = ribbon.Inside<Label>().At(Dock.Center, 52f, 17f).Sized(590f, 134f);
        var icon = ribbon.Icon("", 190f, "RingIcon").At(Dock.Left, 36f, 14f);
        var tier = page.Block("pill", 250f, 78f, "Tier").At(Dock.Top, 0f, -444f).Wide(Dock.Top, WideMiddle, -418f)
            .Text("", TextSize.Body, Kit.Gold, most: 220f);
        var (stars, places) = Stars(page.Group("Stars", StarPitch * rules.starsPerSpecialLevel, 120f).At(Dock.Top, 0f, -550f)
            .Wide(Dock.Top, WideMiddle, -524f, zoom: 0.86f), rules.starsPerSpecialLevel);
        var burst = page.Group("Burst", 10f, 10f);

        // Made without a height, since RingSheet sets its size and place by the window.
        var sheet = page.Block("panel", Width, 0f, "Sheet").At(Dock.Bottom);
        sheet.BlocksPointer = true;
        var now = StarName(sheet, -330f, Kit.Soft);
        sheet.Icon("right", 56f).At(Dock.Top, 0f, -64f);
        var next = StarName(sheet, 330f, Kit.Gold);
        var bar = sheet.Bar("StarProgress", "gold", 1130f, 80f).At(Dock.Top, -40f, -154f);
        bar.Node.Icon("star", 130f, "Goal").At(Dock.Right, 26f, 4f);
        // Centred for three stats: they stand at -436, 0 and 436, and boxes 418 wide leave gaps of
        // 18. Another number of stats needs another formula.
        RingStatUI[] stats = [.. rules.stats.Select((stat, i) => Stat(sheet, stat.typeStat, (i - 1) * 436f))];

        // The height of 452 is what RingSheet leaves at its highest, 1190 - 738; in other windows
        // it sets a different one.
        var list = sheet.ScrollList("Specials", 1290f, 452f, spacing: 14f);
        page.Object.Add(new RingSheet { sheet = sheet, list = list });
        // One empty row for each special upgrade of the rules.
        List<RingSpecialUpgradeUI> specials = [.. rules.specialUpgrades.Select(_ => Special(list.Content))];

        // This button and the next are 640 wide with their middles at -335 and 335, which leaves
        // 30 between them.
        var hold = sheet.HoldButton("BuyStep", "UPGRADE", Look.Go, width: 640f, height: 200f).At(Dock.Bottom, -335f, 152f);
        var quick = sheet.MainButton("BuyStar", "WHOLE STAR", Look.Reward, width: 640f, height: 200f).At(Dock.Bottom, 335f, 152f);
        // Lies across the middle of the two purchase buttons, and the box for tomorrow lies at the
        // same place. So either the pair or one of these two can be shown without overlap; the
        // controller gets all four.
        var offer = sheet.MainButton("BuyGems", "", Look.Neutral, width: 860f, height: 200f).At(Dock.Bottom, 0f, 152f);
        offer.Face.Icon(nameof(CurrencyTypes.RingCurrency), 130f).At(Dock.Left, 118f, 6f);
        var left = offer.Face.Icon("dot", 84f, "Left").At(Dock.TopRight, -20f, -14f).Text("", TextSize.Small);
        var tomorrow = sheet.Block("inset", 900f, 150f, "Tomorrow").At(Dock.Bottom, 0f, 152f);
        tomorrow.Icon("timer", 84f).At(Dock.Left, 84f);
        tomorrow.Text("MORE GEMS IN FIGHTS, OR TOMORROW", TextSize.Small, Kit.Soft, most: 720f).At(Dock.Center, 50f);
        // A child of the button's face, so it goes wherever the button goes and is hidden with it.
        var hint = hold.Face.Block("pill", 560f, 110f, "HoldHint").At(Dock.Top, 0f, 84f);
        hint.Icon("hand", 84f).At(Dock.Left, 64f, 2f);
        hint.Text("Hold to go on!", TextSize.Body, Kit.Gold, most: 410f).At(Dock.Center, 46f);

        // Beside the page, not on it: the ring counts whatever the menu shows.
        var controller = new SceneObject("RingUpgrades").Add(new RingUpgradeController
        {
            tabPanelObject = page, panel = page.Animated(), transitionCover = MenuPages.LockCover(page, Unlocks.Ring),
            currencyRing = gems, ringName = name, ringIcon = icon, specialLevelText = tier,
            starObjects = stars, shineObjects = places, starParticle = burst.Object.Add(new UiBurst { count = 14 }),
            starParticleConfetties = page.Confetti().At(Dock.Center, 0f, 300f),
            starProgressSlider = bar, starProgressText = bar.Label, progressTarget = page.Group("GemTarget", 10f, 10f),
            statLevelCurrent = now, statLevelNext = next, statUIs = stats, specialUpgradeScrollRect = list.Scroll, specialUpgradeUIs = specials,
            purchaseHoldButton = hold, quickPurchaseButton = quick, tapHoldObje = hint,
            offerButton = offer, rewardedCounter = left, timerButton = tomorrow,
        });
        // The two tests are passed as methods and not as results, so the menu can ask them again
        // later, for instance on news of the ring currency.
        return new MenuPage(tab, controller, controller.IsUnlocked, controller.CanPurchaseUpgrade,
            News.Of(CurrencyTypes.RingCurrency)) { Kind = AllertController.typeDot.ringDot };
    }

    private static (UiNode[] Earned, UiNode[] Places) Stars(UiNode row, int count)
    {
        // The arrays run in parallel: index i is the same star, once as an empty place and once as
        // earned. The earned one is made later at the same position, so it covers its place when
        // it is turned on.
        var (earned, places) = (new UiNode[count], new UiNode[count]);
        for (var i = 0; i < count; i++)
        {
            // A shallow arch, as over a stage.
            var aside = (i - (count - 1) * 0.5f) / count * 2f;
            // The outer stars hang lower. With five stars the first has an aside of -2 / 5 * 2 =
            // -0.8, so it stands at x -244 and 34 * 0.64, about 22, below the middle one.
            places[i] = row.Icon("star-off", 116f, "Place").At(Dock.Center, (i - (count - 1) * 0.5f) * StarPitch, -34f * aside * aside);
            earned[i] = row.Icon("star", 116f, "Star").At(Dock.Center, places[i].Position.X, places[i].Position.Y);
            earned[i].Visible = false;
            earned[i].Animated();
        }
        return (earned, places);
    }

    private static Label StarName(UiNode sheet, float x, uint colour) => sheet.Text("", TextSize.Body, colour, most: 560f).At(Dock.Top, x, -64f);

    private static RingStatUI Stat(UiNode sheet, PlayerStatType type, float x)
    {
        var root = sheet.Block("inset", 418f, 196f, type.ToString()).At(Dock.Top, x, -314f);
        // The stat's name also serves as the name of the picture, here and in the burst below, so
        // a new stat needs a picture of that name.
        root.Icon(type.ToString(), 96f).At(Dock.Left, 60f, -22f);
        var value = root.Text("", TextSize.Name, most: 130f, name: "Now").At(Dock.Center, -18f, -32f);
        root.Icon("right", 40f).At(Dock.Center, 74f, -32f);
        return new RingStatUI
        {
            root = root, nameText = root.Text("", TextSize.Small, Kit.Soft, most: 380f, name: "Name").At(Dock.Top, 0f, -40f),
            currentValueText = value, nextLevelValueText = root.Text("", TextSize.Body, Kit.Green, most: 110f, name: "Next").At(Dock.Center, 146f, -32f),
            particle = value.Object.Add(new UiBurst { sprites = [type.ToString(), "star"], count = 8, size = 48f, speed = 620f }),
        };
    }

    private static RingSpecialUpgradeUI Special(UiNode list)
    {
        var row = list.Block("inset", 1270f, SpecialHeight, "Special");
        var tier = row.Block("pill", 116f, 78f, "Tier").At(Dock.Left, 84f).Text("", TextSize.Body, Kit.Gold, most: 96f);
        var value = row.Text("", TextSize.Name, Kit.Gold, most: 140f, name: "Value").At(Dock.Left, 340f, 2f);
        // Right-aligned, and the description left-aligned, so that the number and its words meet
        // at the same edge in every row.
        value.Alignment = Label.Align.Right;
        var text = row.Text("", TextSize.Body, most: 680f, name: "Description").At(Dock.Left, 768f, 2f);
        text.Alignment = Label.Align.Left;
        // The check and the lock stand at the same place, so one of them has to be hidden.
        return row.Object.Add(new RingSpecialUpgradeUI
        {
            icon = row.Icon("", 96f).At(Dock.Left, 212f, 2f), ringTierText = tier, valueText = value, descriptionText = text, animator = row.Animated(),
            unlockObject = row.Icon("check", 84f, "Open").At(Dock.Right, -72f), lockObject = row.Icon("lock", 76f, "Locked").At(Dock.Right, -72f),
        });
    }
}

/// <summary>In a low window the sheet leaves the ring in sight and shows fewer rows.</summary>
internal sealed class RingSheet : Component
{
    private const float Below = 311f, Above = 1580f, Lowest = 960f, Highest = 1190f;

    // What the sheet holds above its list, and in all besides it
    private const float Head = 434f, Rest = 738f;

    public required UiNode sheet, list;

    protected override void OnCreate() => sheet.Shaped(Fit);

    private void Fit(UiNode _)
    {
        // Upright, a canvas of 2640 gives 1060; 2400 would give 820 and is raised to 960, and 3120
        // would give 1540 and is cut to 1190. Wide, the free height is divided by the zoom because
        // the sheet is drawn smaller: 1450 gives 1200 / 0.8 = 1500, which covers 1200 again.
        var height = sheet.IsWide ? (UiSystem.CanvasSize.Y - 250f) / RingScreen.WideZoom : Math.Clamp(UiSystem.CanvasSize.Y - Above, Lowest, Highest);
        sheet.Size = sheet.Size with { Y = height };
        // At places the middle, so half the drawn size is added: a height of 1500 puts it at 48 +
        // 600 = 648, with the lower edge at 48. Both branches set the zoom, because the sheet
        // would keep the old one when the window changes its shape.
        if (sheet.IsWide) sheet.At(Dock.BottomRight, -Kit.Edge - sheet.Size.X * 0.5f * RingScreen.WideZoom, 48f + height * 0.5f * RingScreen.WideZoom)
            .Zoom = RingScreen.WideZoom;
        else sheet.At(Dock.Bottom, 0f, Below + height * 0.5f).Zoom = 1f;
        // At the lowest sheet 960 - 738 = 222 remain, about one and a half rows of 132 with their
        // gap of 14; at the highest 452, a little over three.
        list.Size = list.Size with { Y = height - Rest };
        // The list begins 434 below the sheet's top, which leaves 738 - 434 = 304 under it for the
        // buttons.
        list.At(Dock.Top, 0f, -Head - list.Size.Y * 0.5f);
    }
}

/// <summary>The picture of a new ring with its name and its trait.</summary>
internal sealed class RingPrize : Component
{
    public required Picture icon;
    public required Label title, nameText, traitText;

    protected override void OnEnable()
    {
        // Read when the prize is enabled, so the new tier has to be stored before the prize is
        // shown.
        var (rules, tier) = (Owned.Ring.Rules, Owned.Ring.Tier);
        icon.Sprite = rules.GetRingIcon(tier);
        nameText.Text = rules.GetRingName(tier);
        title.Text = nameText.Text == rules.GetRingName(tier - 1) ? "NEXT TIER!" : "NEW RING!"; // the last ring stays, however far it is improved
        // A tier without a trait gets the plain sentence.
        traitText.Text = rules.GetSpecialUpgradeByLevel(tier) is { } trait
            ? $"<color=#8CF06B>{trait.ValueText}</color> {trait.specialDescription}" : "Your ring has reached the next tier";
    }
}
