namespace Korvane.Game.Run;

/// <summary>The panels of a won and of a lost run.</summary>
public static class EndPanels
{
    // The stage bar lies over the lost one and under the won one.
    private const int FailOrder = -50, CompleteOrder = -30;

    /// <summary>When the panel's clip hands over to the gold that turns into energy.</summary>
    private const float ConversionAt = 1.15f;

    /// <summary>How far the stage bar of a lost run moves into its panel.</summary>
    public static Vector2 StageBarWay => UiSystem.IsWide ? new Vector2(UiSystem.CanvasSize.X * 0.5f + ColumnMiddle, -478f) : new Vector2(0f, -560f);

    /// <summary>The column of a wide window that holds it all beside the fighter, and its middle from the right edge.</summary>
    internal const float ColumnWidth = 1440f;
    private const float ColumnMiddle = -Kit.Edge - ColumnWidth * 0.5f, ColumnFoot = 100f, LeaveHeight = 181f;
    public const float BesideColumn = ColumnWidth + Kit.Edge;
    private const float LargestName = 48f;

    /// <summary>From the upper edge of an upright window to the foot of the stage's place on the lost panel.</summary>
    private const float StageFoot = 887f;

    /// <summary>What the head of a won panel leaves to the balances in an upright window, however low that is.</summary>
    private const float BelowBalances = -156f;
    private const string ConversionEvent = "BeforeDoubleLoot";

    private static readonly (EndGameRewardType Type, string Icon)[] Rows =
    [
        (EndGameRewardType.Gold, "Coins"), (EndGameRewardType.Energy, "energy"), (EndGameRewardType.Gem, "Gem"), (EndGameRewardType.ShopGem, "ShopGem"),
        (EndGameRewardType.RedGem, "RedGem"), (EndGameRewardType.PetGem, "PetGem"), (EndGameRewardType.RingCurrency, "RingCurrency"),
        (EndGameRewardType.EventCurrency, "EventPassCurrency"), (EndGameRewardType.ChestKeyCommon, "chest-wood"),
        (EndGameRewardType.ChestKeyEpic, "chest-skull"), (EndGameRewardType.ChestKeyCollectible, "chest-collectible"),
    ];

    /// <summary>What the lost panel leaves to the fighter in an upright window: from the rewards to the stage.</summary>
    public static (float Low, float High) FreeForLoser
    {
        get
        {
            const float usual = 700f; // they are laid out only when he lies already, and the camera should not have to withdraw
            var rewards = InGameUI.instance?.failRewards?.Transform.Parent?.Object.Get<UiNode>()?.Size.Y ?? 0f;
            return (UiSystem.FullSize.Y * -0.45f + LeaveHeight + 34f + MathF.Max(usual, rewards), UiSystem.FullSize.Y * 0.5f - StageFoot);
        }
    }

    public static void Build(InGameUI screen)
    {
        BuildComplete(screen);
        BuildFail(screen);
    }

    private static void BuildComplete(InGameUI screen)
    {
        var panel = screen.levelCompletePanel = Panel("Complete", CompleteOrder, dim: 0.2f, shadeTo: 0.66f, focusY: -110f, closest: 1.12f);
        panel.Rays(2100f, Kit.White).At(new Vector2(0.5f, 0.92f), 0f, BelowBalances).Wide(Dock.TopRight, ColumnMiddle, -320f).Alpha = 0.8f;
        var title = panel.Ribbon("VICTORY!", 1060f).At(new Vector2(0.5f, 0.925f), 0f, BelowBalances).Wide(Dock.TopRight, ColumnMiddle, -340f);
        var stack = Stack(panel, wideHead: 620f);
        var unlocked = stack.Group("Unlocked", 1300f, 0f).Column(0f, fits: true);
        unlocked.Object.Get<LayoutGroup>()!.Padding = new Vector4(0f, 0f, 0f, 20f);
        BuildUnlocked(unlocked);
        var rewards = screen.comleteRewards = Rewards(stack, panel, new Vector2(0.5f, 0.845f), -510f, BelowBalances);
        var note = stack.Text("All coins become energy. Arms and upgrades bought with coins are left behind.", TextSize.Small, Kit.Soft,
            wrapAt: 1100f, name: "Note");
        note.FitsNode = true;
        if (screen.IsBaseScene) stack.Object.Get<EndStack>()!.smallPrint = note;
        else note.Visible = false;
        var actions = Actions(stack);
        screen.completeActions = actions.Animated();
        var offer = screen.completeX2Offer = stack.Object.Get<EndStack>()!.offer = X2Offer(actions, out screen.comleteRewardsX2,
            out screen.rewardedX2ClaimComplete, out screen.rewardedX2ClaimCompleteWeeklyFree, out screen.returnFailButton100GemComplete, screen);
        var leave = Leave(panel, screen.SkipDoubleLoot);

        var clip = new PartsClip(AnimatorHashHolder.ComeHash, 1.8f, (title, 0f), (unlocked, 0.2f), (rewards.Get<UiNode>()!, 0.5f),
            (note, 0.65f), (leave.Node, 0.9f), (offer, ConversionAt + 0.05f)) { HoldsEnd = true, Events = [(ConversionAt, ConversionEvent)] };
        var relay = panel.Object.Add<CompletePanelAnimationEventRelay>();
        var animator = panel.Object.Add(new Animator { Motions = new Motions(static _ => null, clip), UsesRealTime = true });
        animator.EventRaised += name =>
        {
            if (name == ConversionEvent) relay.OnCompletePanelBeforeDoubleLoot();
        };
    }

    /// <summary>What the chapter has opened: an emblem and a name for each, or a list where letters are so large that the names would touch.</summary>
    private static void BuildUnlocked(UiNode parent)
    {
        if (StageInducator.instance is not { } bar) return;
        var icons = bar.completeUnlockedIcons = Place(hasRoom: true).Group("UnlockedIcons", 1300f, 230f).Row(12f);
        foreach (var feature in bar.features)
        {
            var place = icons.Group(feature.Feature.ToString(), 250f, 230f);
            place.Medal(feature.Icon, 176f).At(Dock.Top, 0f, -88f);
            place.Text(feature.Name, TextSize.Small, most: 250f, name: "Name").At(Dock.Bottom, 0f, 24f);
            place.Block("pill", 116f, 56f, "Badge").At(Dock.Top, 74f, -20f).Text("NEW", TextSize.Small, Kit.Gold, most: 100f);
        }
        var list = bar.completeUnlockedText = Place(hasRoom: false).Text("", TextSize.Body, Kit.Gold, wrapAt: 1300f, name: "UnlockedText");
        list.FitsNode = true;

        // The bar hides what has nothing to show, the place what does not suit the window.
        UiNode Place(bool hasRoom) => parent.Group("Place", 1300f, 0f).Column(0f, fits: true)
            .Shaped(n => n.Visible = UiSystem.LeastText < LargestName == hasRoom);
    }

    private static void BuildFail(InGameUI screen)
    {
        var panel = screen.levelFailPanel = Panel("Fail", FailOrder, dim: 0.3f, shadeTo: 0.46f, focusY: 0f, closest: 1.25f);
        var sad = screen.sadEmojisHolder = panel.Group("Sad", 190f, 190f).At(Dock.Top, 0f, -310f).Wide(Dock.TopRight, ColumnMiddle - 565f, -372f);
        foreach (var face in (string[])["sad", "dizzy", "cry"]) sad.Icon(face, 190f, face);
        var title = panel.Text("KNOCKED OUT!", TextSize.Call, name: "Title").At(Dock.Top, 0f, -468f).Wide(Dock.TopRight, ColumnMiddle + 100f, -372f);
        panel.Block("panel", 1100f, 330f, "StagePlace").At(Dock.Top, 0f, 165f - StageFoot).Wide(Dock.TopRight, ColumnMiddle, -640f);
        var stack = Stack(panel, wideHead: 968f);
        var rewards = screen.failRewards = Rewards(stack, panel, Dock.Top, -870f, -862f);
        var advice = screen.failAdvice = stack.Text("", TextSize.Body, Kit.Gold, wrapAt: 1100f, name: "Advice");
        advice.FitsNode = true;
        stack.Object.Get<EndStack>()!.smallPrint = advice;
        var actions = Actions(stack);
        screen.failActions = actions.Animated();
        var offer = stack.Object.Get<EndStack>()!.offer = screen.failX2Offer = X2Offer(actions, out screen.endGameRewardsX2, out screen.rewardedX2Claim,
            out screen.rewardedX2ClaimWeeklyFree, out screen.returnFailButton100Gem, screen);
        var leave = Leave(panel, screen.LoadBaseSceneAfterFailInterstitial);
        var clip = new PartsClip(AnimatorHashHolder.ComeHash, 1.7f, (sad, 0f), (title, 0.06f), (rewards.Get<UiNode>()!, 0.5f), (advice, 0.7f),
            (leave.Node, 0.9f), (offer, 1.1f)) { HoldsEnd = true };
        panel.Object.Add(new Animator { Motions = new Motions(static _ => null, clip), UsesRealTime = true });
    }

    /// <summary>Everything stands on the lower edge, so that the fighter stays in sight above it, however much there is to show.</summary>
    /// <param name="wideHead">Of the column in a wide window, whose rest it fills.</param>
    private static UiNode Stack(UiNode panel, float wideHead)
    {
        var stack = panel.Group("Stack", 1340f, 0f).At(new Vector2(0.5f, 0.05f), 0f, LeaveHeight + 34f).Column(34f, fits: true);
        stack.Pivot = new Vector2(0.5f, 0f);
        stack.Wide(Dock.BottomRight, ColumnMiddle, ColumnFoot + LeaveHeight + 34f, zoom: 0.9f);
        stack.Object.Add(new EndStack { node = stack, head = wideHead, foot = ColumnFoot + LeaveHeight + 34f });
        return stack;
    }

    private static UiNode Actions(UiNode stack)
    {
        var actions = stack.Group("Actions", 1340f, 0f).Column(40f, fits: true);
        actions.Object.Get<LayoutGroup>()!.Padding = new Vector4(0f, 34f, 0f, 0f); // the offer's title rises above it
        return actions;
    }

    /// <summary>It has its own place at the foot, so that nothing above it can ever push it away.</summary>
    private static KitButton Leave(UiNode panel, Action tap) =>
        panel.MainButton("Leave", "CONTINUE", Look.Go, tap, width: 640f, height: LeaveHeight).At(new Vector2(0.5f, 0.05f), 0f, LeaveHeight * 0.5f)
            .Wide(Dock.BottomRight, ColumnMiddle, ColumnFoot + LeaveHeight * 0.5f);

    /// <param name="focusY">Where a wide window shows the fighter beside the column, and how close at most.</param>
    private static UiNode Panel(string name, int order, float dim, float shadeTo, float focusY, float closest)
    {
        var panel = Kit.Screen(name + "Canvas", order).Group(name).Filling()
            .Framing(() => new Framing(new Vector2(-BesideColumn * 0.5f, focusY), Math.Clamp((UiSystem.CanvasSize.X - BesideColumn) / 1150f, 0.8f, closest)));
        panel.Dim(dim);
        var shade = panel.Child("Shade", new Picture { Sprite = "shade", Colour = Colour.Hex(0x160C3A, 0.92f), CoversWindow = true }).Filling();
        shade.AnchorMax = new Vector2(1f, shadeTo);
        shade.Size = new Vector2(400f, 0f); // its own soft edges stay outside
        shade.OnlyWide(false);
        panel.Block("panel", ColumnWidth, 0f, "Column")
            .Wide(new UiPlace(new Vector2(1f, 0f), Vector2.One, new Vector2(0.5f), new Vector2(ColumnMiddle, (EndStack.Below - EndStack.Above) * 0.5f),
            new Vector2(ColumnWidth, -EndStack.Above - EndStack.Below))).OnlyWide();
        panel.Visible = false;
        return panel;
    }

    /// <summary>The doubled rewards beside the one way to get them that is open today.</summary>
    private static UiNode X2Offer(UiNode parent, out ClaimMultiplier? rewards, out KitButton? byFilm, out KitButton? byWeek,
        out KitButton? byGems, InGameUI screen)
    {
        var offer = parent.Block("panel", 0f, 250f, "X2Offer").Row(36f, fits: true);
        offer.Object.Get<LayoutGroup>()!.Padding = new Vector4(44f, 18f, 44f, 0f);
        var title = offer.Block("pill", 420f, 84f, "Title").At(Dock.Top);
        title.IgnoresLayout = true;
        title.Text("DOUBLE IT!", TextSize.Body, Kit.Gold);
        rewards = Tiles(offer.Group("Rewards", 0f, 160f).Row(10f, fits: true), new Vector2(128f, 160f), 40f);
        byFilm = Claim(screen.CompleteX2RewardClaim);
        byWeek = Claim(screen.CompleteWeeklyBtnClaimX2);
        byGems = Claim(screen.CompleteX2RewardWShopGem);
        return offer;

        KitButton Claim(Action tap)
        {
            var button = offer.MainButton("X2", "CLAIM X2", Look.Reward, tap, width: 400f, height: 160f);
            button.Visible = false;
            return button;
        }
    }

    /// <param name="headerAt">Where the multiplier of the run stands on the panel.</param>
    /// <param name="wideY">And in the column of a wide window, from its top.</param>
    private static ClaimMultiplier Rewards(UiNode parent, UiNode panel, Vector2 headerAt, float wideY, float headerY = 0f)
    {
        var size = new Vector2(200f, 226f);
        var grid = parent.Group("Rewards", 1300f, size.Y);
        var rows = grid.Object.Add(new LayoutGroup
        {
            Along = LayoutGroup.Direction.Grid, CellSize = size, Spacing = new Vector2(16f, 40f), FitsContent = true, CentresLastRow = true,
        });
        grid.Shaped(n => rows.Columns = n.IsWide ? 5 : 6); // two rows at most below the fighter
        var claim = Tiles(grid, size, 60f);
        var header = claim.multiplierHolder = panel.Block("pill", 900f, 92f, "Multiplier").At(headerAt, 0f, headerY).Wide(Dock.TopRight, ColumnMiddle, wideY);
        claim.multiplierText = header.Text("", TextSize.Body, Kit.Gold, most: 840f);
        return claim;
    }

    private static ClaimMultiplier Tiles(UiNode grid, Vector2 size, float textSize)
    {
        var claim = new ClaimMultiplier();
        foreach (var (type, icon) in Rows)
        {
            var row = grid.Block("panel", size.X, size.Y, type.ToString());
            row.Icon(icon, size.X * 0.56f, "ItemIcon").At(Dock.Center, 0f, size.Y * 0.13f);
            var amount = row.Text("", textSize, most: size.X - 30f).At(Dock.Bottom, 0f, size.Y * 0.19f);
            var badge = row.Block("pill", size.X * 0.96f, 68f, "Bonus").At(Dock.Top, 0f, -2f);
            claim.rewardHolder.Add(new RewardEndGame
            {
                type = type, holder = row, amount = amount, holderMultiplier = badge,
                bonusText = badge.Text("", TextSize.Small, Kit.Gold, most: size.X * 0.84f),
            });
        }
        return grid.Object.Add(claim);
    }
}

/// <summary>In a wide window it grows to fill its column, however much it has to show; in the smallest ones the small print goes.</summary>
internal sealed class EndStack : Component
{
    // Letters keep a least size, so a smaller column soon becomes no lower.
    private const float Largest = 1.25f, Smallest = 0.6f;

    /// <summary>What the multiplier takes of the head.</summary>
    private const float MultiplierHeight = 108f;

    /// <summary>From the column to the edges of the window.</summary>
    public const float Above = 212f, Below = Kit.Edge;

    public required UiNode node;
    public required float head, foot;

    /// <summary>Shown only where there is room for it.</summary>
    public Label? smallPrint;

    /// <summary>Grows with what it doubles, and must stay inside the column.</summary>
    public UiNode? offer;
    private int _shape;

    protected override void OnEnable() => _shape = 0; // there may be less to show than the last time

    protected override void LateUpdate()
    {
        if (_shape != UiSystem.Shape)
        {
            _shape = UiSystem.Shape;
            smallPrint?.Visible = smallPrint.Text.Length > 0;
        }
        if (!node.IsWide || node.Size.Y <= 0f) return;
        var room = UiSystem.CanvasSize.Y - head - foot + (CurrentRun.Instance is { Multiplier: > 1f } ? 0f : MultiplierHeight);
        var zoom = room / node.Size.Y;
        if (zoom < Smallest) smallPrint?.Visible = false;
        var largest = offer is { Visible: true } ? MathF.Min(Largest, (EndPanels.ColumnWidth - 80f) / offer.Size.X) : Largest;
        node.Zoom = Math.Clamp(zoom, Smallest, largest);
        node.Position = node.Position with { Y = foot + MathF.Max(0f, room - node.Size.Y * node.Zoom) * 0.5f };
    }
}
