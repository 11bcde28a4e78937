/*
 * Builds the talents tab of the menu with what belongs to it: tree, signs, purchase window, league
 * button, stat chips and mist. Build creates the page and the signs hidden, has the tree built on
 * both, and hands the tree to a MenuPage together with the checks for its lock and its alert. Two
 * components work on their own afterwards: SignFade sets the opacity of the signs from their
 * height, and MistVeil clears the mist after it is enabled.
 */
namespace Korvane.Game.Meta;

/// <summary>The tab of the talents: the fighter's stats above, the tree behind, and at the right the way to the league.</summary>
public static class TalentScreen
{
    private const int SignsOrder = -105;
    private const float StatsTop = 288f, ChipWidth = 322f, ChipHeight = 84f;

    /// <summary>
    /// The order here is the order on the screen, four to a row. The name of a value also names its
    /// block and its icon, so renaming one changes which icon is asked for.
    /// </summary>
    private static readonly PlayerStatType[] Stats =
    [
        PlayerStatType.damage, PlayerStatType.maxhp, PlayerStatType.shield, PlayerStatType.rate,
        PlayerStatType.critchance, PlayerStatType.critDamage, PlayerStatType.range, PlayerStatType.knockback,
    ];

    public static MenuPage Build(KitTab tab, UiNode pages)
    {
        // The signs sit on a screen of their own and not under the page, so hiding the page does
        // not hide them; the tree gets both nodes.
        var signs = Kit.Screen("TalentSigns", SignsOrder).Group("Signs").Filling();
        signs.Visible = false;
        signs.Object.Add<SignFade>();
        var page = pages.Group("TALENTS").Filling().Framing(Kit.RailWidth * 0.5f, -340f);
        page.Visible = false;
        var league = LeagueScreen.Build();
        LeaguePanels.Build();
        var purchase = TalentPurchaseWindow.Build(page);

        var tree = TalentScene.Build(page, signs);
        tree.returnToLastPurchasedButton = page.IconButton("BackToTalent", "map", "Back", Look.Neutral, size: 160f).At(Dock.BottomLeft, 130f, 470f)
            .Wide(Dock.BottomLeft, Kit.RailWidth + 130f, 140f);
        // Below: the slots that can be bought next lie in the upper half when the tab opens.
        page.IconButton("League", "crown", "League", Look.Reward, league.Open, size: 172f).At(Dock.BottomRight, -130f, 470f).Wide(Dock.BottomRight, -146f, 146f)
            .Alert(AllertController.typeDot.building, static () => Scene.Find<TalentUpgradeSystem>(includeInactive: true)?.IsPurchaseActive == true,
            News.Of(CurrencyTypes.Gem));
        purchase.frame!.Transform.SetAsLastSibling(); // over the buttons
        BuildStats(pages);
        Veil(page);
        return new MenuPage(tab, tree, SaveLoadManager.IsTalentMenuUnlocked, static () => Scene.Find<SloteHandler>(includeInactive: true)
            ?.HasAffordableTalentSlotPurchase() == true, News.Of(CurrencyTypes.Gem))
        {
            Kind = AllertController.typeDot.talentDot,
        };
    }

    /// <summary>The cut between the hall and the clouds is hidden by a breath of mist.</summary>
    private static void Veil(UiNode page)
    {
        var mist = page.Child("Mist", new Picture { Colour = 0x8F7CE8, CoversWindow = true }).Filling();
        // The picture is set before the component is attached, because OnEnable already writes to
        // it.
        mist.Object.Add(new MistVeil { mist = mist });
    }

    private static void BuildStats(UiNode pages)
    {
        var panel = pages.Group("Stats", 1400f, 320f).At(Dock.Top, 0f, -StatsTop - 110f).Wide(Dock.TopLeft, 860f, -290f, zoom: 0.76f);
        var writer = new PlayerStatWriter { panelObje = panel };
        for (var i = 0; i < Stats.Length; i++)
        {
            var type = Stats[i];
            // The columns lie around the middle, the rows go down from the top. For i = 5 the
            // column is 1 and the row 1: x = -0.5 * 340 = -170, y = -42 - 98 = -140.
            var chip = panel.Block("pill", ChipWidth, ChipHeight, type.ToString())
                .At(Dock.Top, (i % 4 - 1.5f) * (ChipWidth + 18f), -ChipHeight * 0.5f - i / 4 * (ChipHeight + 14f));
            chip.Icon(type.ToString(), 74f).At(Dock.Left, 46f);
            var value = chip.Text("", TextSize.Body, most: ChipWidth - 116f).At(Dock.Center, 32f, 1f);
            writer.statBindings.Add(new(type, value, chip.Animated()));
        }
        writer.globalPowerText = Power(panel);
        writer.maxPermanentRangeUpgradeText = panel.Text("RANGE IS AT ITS BEST", TextSize.Small, Kit.Green).At(Dock.Bottom, 330f, 40f);
        // Added last, when the bindings and both labels are in place.
        pages.Object.Add(writer);
    }

    /// <summary>
    /// Returns the label with the number, which the writer fills, and not the pill around it.
    /// </summary>
    private static Label Power(UiNode panel)
    {
        var pill = panel.Block("pill", 420f, 92f, "PowerPill").At(Dock.Bottom, -470f, 48f);
        pill.Text("POWER", TextSize.Small, Kit.Soft, most: 160f).At(Dock.Left, 106f);
        return pill.Text("0", TextSize.Body, Kit.Gold, most: 210f, name: "Power").At(Dock.Right, -126f);
    }
}

/// <summary>Signs of the board fade before they reach the stats.</summary>
internal sealed class SignFade : Component
{
    private const float Highest = 596f, Fading = 90f;

    protected override void LateUpdate()
    {
        if (Get<UiNode>() is not { } signs) return;
        // With a height of 1920, top is 364: a sign at 364 or lower is opaque, at 409 half faded,
        // at 454 gone. In the wide layout the huge limit keeps the result at 1.
        var top = signs.IsWide ? float.MaxValue : UiSystem.FullSize.Y * 0.5f - Highest; // beside them there
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).Object is { ActiveSelf: true } sign && sign.Get<UiNode>() is { } node)
                node.Alpha = Math.Clamp((top - node.CanvasPosition.Y) / Fading + 1f, 0f, 1f);
    }
}

/// <summary>Covers the page when it opens, and clears.</summary>
internal sealed class MistVeil : Component
{
    private const float Clearing = 0.35f;

    public required Picture mist;

    private float _left;

    /// <summary>
    /// Starts the veil anew at full cover each time the component is enabled.
    /// </summary>
    protected override void OnEnable() => (_left, mist.Alpha) = (Clearing, 1f);

    protected override void Update()
    {
        if (_left <= 0f) return;
        _left -= Time.RealDelta;
        // After 0.14 s, 0.21 of 0.35 is left, so alpha is 0.6. The clamp ends it at exactly 0 when
        // the last frame overshoots, and later frames return early.
        mist.Alpha = Math.Clamp(_left / Clearing, 0f, 1f);
    }
}
