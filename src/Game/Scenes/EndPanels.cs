namespace Korvane.Game.Scenes;

/// <summary>The panels of a won and of a lost run.</summary>
public static class EndPanels
{
    // The stage bar lies over the lost one and under the won one.
    private const int FailOrder = -50, CompleteOrder = -30;

    /// <summary>When the panel's clip hands over to the gold that turns into energy.</summary>
    private const float ConversionAt = 1.15f;
    private const string ConversionEvent = "BeforeDoubleLoot";

    private static readonly (EndGameRewardType Type, string Icon)[] Rows =
    [
        (EndGameRewardType.Gold, "Coins"), (EndGameRewardType.Energy, "energy"), (EndGameRewardType.Gem, "Gem"), (EndGameRewardType.ShopGem, "ShopGem"),
        (EndGameRewardType.RedGem, "RedGem"), (EndGameRewardType.PetGem, "PetGem"), (EndGameRewardType.RingCurrency, "RingCurrency"),
        (EndGameRewardType.EventCurrency, "EventPassCurrency"), (EndGameRewardType.ChestKeyCommon, "wood"), (EndGameRewardType.ChestKeyEpic, "skull"),
        (EndGameRewardType.ChestKeyCollectible, "collectible"),
    ];

    public static void Build(InGameUI screen)
    {
        BuildComplete(screen);
        BuildFail(screen);
    }

    private static void BuildComplete(InGameUI screen)
    {
        var panel = screen.levelCompletePanel = Panel("Complete", CompleteOrder, out var canvas);
        var rays = panel.Icon("rays", 1700f, "Rays").At(Dock.Center, 0f, 760f);
        rays.Alpha = 0.5f;
        rays.Object.Add<TurningRays>();
        var title = panel.Ribbon("VICTORY!", 1060f).At(Dock.Center, 0f, 960f);
        var unlocked = panel.Text("", TextSize.Name, Kit.Gold, wrapAt: 1200f, name: "Unlocked").At(Dock.Center, 0f, 690f);
        var rewards = screen.comleteRewards = Rewards(panel, "Rewards", 170f);
        var doubled = screen.comleteRewardsX2 = Rewards(panel, "RewardsX2", -420f, isDoubled: true);
        var claims = panel.Group("X2Claims", 1000f, 181f).At(Dock.Center, 0f, -760f);
        screen.rewardedX2ClaimComplete = Claim(claims, screen.CompleteX2RewardClaim);
        screen.rewardedX2ClaimCompleteWeeklyFree = Claim(claims, screen.CompleteWeeklyBtnClaimX2);
        screen.returnFailButton100GemComplete = Claim(claims, screen.CompleteX2RewardWShopGem);
        var leave = panel.MainButton("Leave", "CONTINUE", Look.Go, screen.SkipDoubleLoot, width: 620f).At(Dock.Center, 0f, -1000f);

        var clip = new PartsClip(AnimatorHashHolder.ComeHash, 1.8f, (title, 0f), (unlocked, 0.3f), (rewards.Get<UiNode>()!, 0.5f), (leave.Node, 0.9f),
            (doubled.Get<UiNode>()!, ConversionAt + 0.05f), (claims, ConversionAt + 0.15f)) { HoldsEnd = true, Events = [(ConversionAt, ConversionEvent)] };
        var relay = panel.Object.Add<CompletePanelAnimationEventRelay>();
        var animator = panel.Object.Add(new Animator { Motions = new Motions(static _ => null, clip), UsesRealTime = true });
        animator.EventRaised += name =>
        {
            if (name == ConversionEvent) relay.OnCompletePanelBeforeDoubleLoot();
        };
        StageInducator.instance!.completeUnlockedText = unlocked;
        canvas.Object.SetActive(true);
    }

    private static void BuildFail(InGameUI screen)
    {
        var panel = screen.levelFailPanel = Panel("Fail", FailOrder, out _);
        var title = panel.Text("KNOCKED OUT!", TextSize.Call, name: "Title").At(Dock.Top, 0f, -300f);
        var sad = screen.sadEmojisHolder = panel.Group("Sad", 240f, 240f).At(Dock.Top, 0f, -500f);
        foreach (var face in (string[])["sad", "dizzy", "cry"]) sad.Icon(face, 240f, face);
        var rewards = screen.failRewards = Rewards(panel, "Rewards", 10f);
        var doubled = screen.endGameRewardsX2 = Rewards(panel, "RewardsX2", -520f, isDoubled: true);
        var claims = panel.Group("X2Claims", 1000f, 181f).At(Dock.Center, 0f, -840f);
        screen.rewardedX2Claim = Claim(claims, screen.CompleteX2RewardClaim);
        screen.rewardedX2ClaimWeeklyFree = Claim(claims, screen.CompleteWeeklyBtnClaimX2);
        screen.returnFailButton100Gem = Claim(claims, screen.CompleteX2RewardWShopGem);
        var leave = panel.MainButton("Leave", "CONTINUE", Look.Go, screen.LoadBaseSceneAfterFailInterstitial, width: 620f).At(Dock.Center, 0f, -1070f);
        var clip = new PartsClip(AnimatorHashHolder.ComeHash, 1.7f, (title, 0f), (sad, 0.15f), (rewards.Get<UiNode>()!, 0.5f), (leave.Node, 0.9f),
            (doubled.Get<UiNode>()!, 1.1f), (claims, 1.2f)) { HoldsEnd = true };
        panel.Object.Add(new Animator { Motions = new Motions(static _ => null, clip), UsesRealTime = true });
    }

    private static UiNode Panel(string name, int order, out Canvas canvas)
    {
        canvas = Kit.Canvas(name, order);
        var panel = canvas.Group(name + "Panel").Filling();
        panel.Dim(0.78f);
        panel.Visible = false;
        return panel;
    }

    private static KitButton Claim(UiNode parent, Action tap)
    {
        var button = parent.MainButton("X2", "CLAIM X2", Look.Reward, tap, width: 620f);
        button.Visible = false;
        return button;
    }

    private static ClaimMultiplier Rewards(UiNode panel, string name, float y, bool isDoubled = false)
    {
        var tile = isDoubled ? new Vector2(196f, 210f) : new Vector2(272f, 290f);
        var block = panel.Block("panel", 1240f, isDoubled ? 330f : 720f, name).At(Dock.Center, 0f, y);
        var grid = block.Group("Tiles").Filling(30f);
        grid.Object.Add(new LayoutGroup { Along = LayoutGroup.Direction.Grid, Columns = isDoubled ? 6 : 4, CellSize = tile, Spacing = new Vector2(14f), Alignment = new Vector2(0.5f, 0.5f) });
        var header = block.Block("pill", 900f, 100f, "Multiplier").At(Dock.Top, 0f, 40f);
        var claim = new ClaimMultiplier { multiplierHolder = header, multiplierText = header.Text("", TextSize.Body, Kit.Gold, most: 820f) };
        foreach (var (type, icon) in Rows)
        {
            var row = grid.Block("inset", tile.X, tile.Y, type.ToString());
            row.Icon(icon, tile.X * 0.55f, "ItemIcon").At(Dock.Center, 0f, tile.Y * 0.14f);
            var amount = row.Text("", isDoubled ? TextSize.Body : TextSize.Name, most: tile.X - 20f).At(Dock.Bottom, 0f, tile.Y * 0.17f);
            var badge = row.Block("pill", tile.X * 0.9f, 62f, "Bonus").At(Dock.Top, 0f, -6f);
            claim.rewardHolder.Add(new RewardEndGame
            {
                type = type, holder = row, amount = amount, holderMultiplier = badge, bonusText = badge.Text("", TextSize.Small, Kit.Gold, most: tile.X * 0.8f),
            });
        }
        return block.Object.Add(claim);
    }
}

/// <summary>Rays behind something precious.</summary>
public class TurningRays : Component
{
    private const float DegreesPerSecond = 8f;

    protected override void Update() => Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -DegreesPerSecond * Geometry.ToRadians * Time.RealDelta);
}
