/*
 * Builds the panels of a won and a lost run and stores their parts in the InGameUI it is given.
 * Both start hidden and have the same make-up: a grid of rewards, an Actions group with the
 * doubled offer and the way out, and an Animator whose clip brings the parts in at staggered
 * times. The winning clip also raises an event that a relay passes on. StageInducator.instance has
 * to be set before Build runs, since the winning panel reads its features and hands it the label
 * and icons of what was unlocked.
 */
namespace Korvane.Game.Scenes;

/// <summary>The panels of a won and of a lost run.</summary>
public static class EndPanels
{
    // The stage bar lies over the lost one and under the won one.
    private const int FailOrder = -50, CompleteOrder = -30;

    /// <summary>When the panel's clip hands over to the gold that turns into energy.</summary>
    private const float ConversionAt = 1.15f;
    /// <summary>
    /// The clip and the handler in BuildComplete both use this constant, so the names they compare
    /// can't drift apart.
    /// </summary>
    private const string ConversionEvent = "BeforeDoubleLoot";

    /// <summary>
    /// The order here is the order of the tiles in all four grids. With all eleven shown, six
    /// columns give a row of six and a row of five. A new reward type needs an entry here to get a
    /// tile.
    /// </summary>
    private static readonly (EndGameRewardType Type, string Icon)[] Rows =
    [
        (EndGameRewardType.Gold, "Coins"), (EndGameRewardType.Energy, "energy"), (EndGameRewardType.Gem, "Gem"), (EndGameRewardType.ShopGem, "ShopGem"),
        (EndGameRewardType.RedGem, "RedGem"), (EndGameRewardType.PetGem, "PetGem"), (EndGameRewardType.RingCurrency, "RingCurrency"),
        (EndGameRewardType.EventCurrency, "EventPassCurrency"), (EndGameRewardType.ChestKeyCommon, "chest-wood"), (EndGameRewardType.ChestKeyEpic, "chest-skull"),
        (EndGameRewardType.ChestKeyCollectible, "chest-collectible"),
    ];

    public static void Build(InGameUI screen)
    {
        BuildComplete(screen);
        BuildFail(screen);
    }

    private static void BuildComplete(InGameUI screen)
    {
        // The winner stays in sight.
        var panel = screen.levelCompletePanel = Panel("Complete", CompleteOrder, dim: 0.6f);
        panel.Rays(2100f, Kit.White).At(Height(0.85f)).Alpha = 0.8f;
        var title = panel.Ribbon("VICTORY!", 1060f).At(Height(0.87f));
        var column = panel.Group("Column", 1300f, 0f).At(Height(0.815f)).Column(44f, fits: true);
        // Hung by its top edge, the column grows downward with its content and stays clear of the
        // ribbon above it.
        column.Pivot = new Vector2(0.5f, 1f);
        var icons = column.Group("UnlockedIcons", 1300f, 190f).Row(22f);
        foreach (var feature in StageInducator.instance!.features) icons.Medal(feature.Icon, 176f);
        var unlocked = column.Text("", TextSize.Body, Kit.Gold, wrapAt: 1240f, name: "Unlocked");
        unlocked.FitsNode = true;
        var rewards = screen.comleteRewards = Rewards(column);
        var actions = panel.Group("Actions").Filling();
        screen.completeActions = actions.Animated();
        // The out arguments write straight into the screen's fields, so the claim buttons are in
        // place there as soon as the call returns.
        var offer = screen.completeX2Offer = X2Offer(actions, out screen.comleteRewardsX2, out screen.rewardedX2ClaimComplete,
            out screen.rewardedX2ClaimCompleteWeeklyFree, out screen.returnFailButton100GemComplete, screen);
        var leave = Leave(actions, screen.SkipDoubleLoot);

        // The offer comes at 1.2, just after the conversion event at 1.15. It is derived from
        // ConversionAt, so moving the event moves the offer along, but both must stay within the
        // clip's length of 1.8.
        var clip = new PartsClip(AnimatorHashHolder.ComeHash, 1.8f, (title, 0f), (icons, 0.2f), (unlocked, 0.35f), (rewards.Get<UiNode>()!, 0.5f), (leave.Node, 0.9f),
            (offer, ConversionAt + 0.05f)) { HoldsEnd = true, Events = [(ConversionAt, ConversionEvent)] };
        var relay = panel.Object.Add<CompletePanelAnimationEventRelay>();
        var animator = panel.Object.Add(new Animator { Motions = new Motions(static _ => null, clip), UsesRealTime = true });
        animator.EventRaised += name =>
        {
            if (name == ConversionEvent) relay.OnCompletePanelBeforeDoubleLoot();
        };
        StageInducator.instance.completeUnlockedText = unlocked;
        StageInducator.instance.completeUnlockedIcons = icons;
    }

    private static void BuildFail(InGameUI screen)
    {
        var panel = screen.levelFailPanel = Panel("Fail", FailOrder);
        var sad = screen.sadEmojisHolder = panel.Group("Sad", 190f, 190f).At(Dock.Top, 0f, -310f);
        // The three faces are as large as their holder and get no place of their own, so they lie
        // on top of one another.
        foreach (var face in (string[])["sad", "dizzy", "cry"]) sad.Icon(face, 190f, face);
        var title = panel.Text("KNOCKED OUT!", TextSize.Call, name: "Title").At(Dock.Top, 0f, -468f);
        panel.Block("panel", 1100f, 330f, "StagePlace").At(Dock.Top, 0f, -722f);
        var rewards = screen.failRewards = Rewards(panel);
        // The grid fits its content, and with the pivot on its top edge a second row of tiles
        // extends it downward, away from the stage place.
        rewards.Get<UiNode>()!.At(Dock.Top, 0f, -1070f).Pivot = new Vector2(0.5f, 1f);
        var actions = panel.Group("Actions").Filling();
        screen.failActions = actions.Animated();
        var offer = screen.failX2Offer = X2Offer(actions, out screen.endGameRewardsX2, out screen.rewardedX2Claim,
            out screen.rewardedX2ClaimWeeklyFree, out screen.returnFailButton100Gem, screen);
        var leave = Leave(actions, screen.LoadBaseSceneAfterFailInterstitial);
        // The offer follows the way out by 0.2. No event is raised here, so unlike the winning
        // clip this one needs no handler.
        var clip = new PartsClip(AnimatorHashHolder.ComeHash, 1.7f, (sad, 0f), (title, 0.06f), (rewards.Get<UiNode>()!, 0.5f), (leave.Node, 0.9f), (offer, 1.1f)) { HoldsEnd = true };
        panel.Object.Add(new Animator { Motions = new Motions(static _ => null, clip), UsesRealTime = true });
    }

    /// <summary>The parts keep their place when a row of rewards comes or goes, and spread in a tall window.</summary>
    private static Vector2 Height(float part) => new(0.5f, part);

    /// <summary>
    /// Shared by both panels, so the button sits at the same height after a win and a loss; the tap
    /// alone differs.
    /// </summary>
    private static KitButton Leave(UiNode panel, Action tap) => panel.MainButton("Leave", "CONTINUE", Look.Go, tap, width: 640f).At(Height(0.115f));

    /// <summary>
    /// The returned panel is hidden, not its canvas, so showing the panel is enough to bring it up.
    /// </summary>
    private static UiNode Panel(string name, int order, float dim = 0.8f)
    {
        var panel = Kit.Canvas(name + "Canvas", order).Group(name).Filling();
        panel.Dim(dim);
        panel.Visible = false;
        return panel;
    }

    /// <summary>The doubled rewards on a panel of their own, with the one way to get them that is open today.</summary>
    private static UiNode X2Offer(UiNode parent, out ClaimMultiplier? rewards, out KitButton? byFilm, out KitButton? byWeek, out KitButton? byGems, InGameUI screen)
    {
        var offer = parent.Block("panel", 920f, 440f, "X2Offer").At(Height(0.262f));
        offer.Block("pill", 620f, 92f, "Title").At(Dock.Top, 0f, 0f).Text("DOUBLE IT!", TextSize.Body, Kit.Gold);
        // Six tiles of 132 with five gaps of 10 take 842, which fits the 920 of the block. Wider
        // tiles or another column have to stay below that.
        rewards = Tiles(offer, new Vector2(132f, 172f), 6, 42f, gap: 10f);
        rewards.Get<UiNode>()!.At(Dock.Top, 0f, -142f);
        byFilm = Claim(screen.CompleteX2RewardClaim);
        byWeek = Claim(screen.CompleteWeeklyBtnClaimX2);
        byGems = Claim(screen.CompleteX2RewardWShopGem);
        return offer;

        // The three buttons share one place and one caption and differ in what a tap does. They
        // start hidden, and whoever shows one must keep the other two hidden, or they cover each
        // other.
        KitButton Claim(Action tap)
        {
            var button = offer.MainButton("X2", "CLAIM X2", Look.Reward, tap, width: 640f).At(Dock.Bottom, 0f, 114f);
            button.Visible = false;
            return button;
        }
    }

    private static ClaimMultiplier Rewards(UiNode parent)
    {
        var claim = Tiles(parent, new Vector2(194f, 216f), 6, 54f, gap: 14f);
        var header = claim.Get<UiNode>()!.Block("pill", 900f, 92f, "Multiplier").At(Dock.Bottom, 0f, -62f);
        // The header is a child of the grid; without this it would be laid out as one more tile.
        header.IgnoresLayout = true;
        claim.multiplierHolder = header;
        claim.multiplierText = header.Text("", TextSize.Body, Kit.Gold, most: 900f);
        return claim;
    }

    /// <summary>
    /// Sizes inside a tile are shares of its size, so one method serves the large tiles and the
    /// small ones of the offer. Six large ones with gaps of 14 take 1234 of the 1240 given to the
    /// grid.
    /// </summary>
    private static ClaimMultiplier Tiles(UiNode parent, Vector2 size, int columns, float textSize, float gap = 18f)
    {
        var grid = parent.Group("Rewards", 1240f, size.Y);
        grid.Object.Add(new LayoutGroup { Along = LayoutGroup.Direction.Grid, Columns = columns, CellSize = size, Spacing = new Vector2(gap), FitsContent = true });
        var claim = new ClaimMultiplier();
        foreach (var (type, icon) in Rows)
        {
            var row = grid.Block("panel", size.X, size.Y, type.ToString());
            row.Icon(icon, size.X * 0.56f, "ItemIcon").At(Dock.Center, 0f, size.Y * 0.13f);
            var amount = row.Text("", textSize, most: size.X - 30f).At(Dock.Bottom, 0f, size.Y * 0.19f);
            var badge = row.Block("pill", size.X * 0.96f, 68f, "Bonus").At(Dock.Top, 0f, -2f);
            claim.rewardHolder.Add(new RewardEndGame
            {
                type = type, holder = row, amount = amount, holderMultiplier = badge, bonusText = badge.Text("", TextSize.Small, Kit.Gold, most: size.X * 0.84f),
            });
        }
        // Added after the loop, so its list of rewards is complete by then. It sits on the grid's
        // own object, which is why callers get the node back through Get<UiNode>.
        return grid.Object.Add(claim);
    }
}
