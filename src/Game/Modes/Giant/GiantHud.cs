/*
 * Builds the interface of the fight with the giant and ties it to the fight's events. Build makes
 * a hidden run panel with the giant's bars and a separate, also hidden canvas of balances; the
 * sliders, icons and texts go to InGameUI and EndlessFightControl through their fields. FillFail
 * adds the count of broken bars to the panel of a lost fight, which has to exist by then. From
 * there on closures on GaintArrived and HealthBarBroken start the animations and refresh the
 * count.
 */
using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>Over the fight with the giant: his stack of bars with the reward that waits on the present one, and the fighter's own.</summary>
public static class GiantHud
{
    private const int Order = -150, BalancesOrder = -25;
    private const float BarWidth = 900f, BarHeight = 92f, BalanceWidth = 252f;

    public static void Build(InGameUI screen, EndlessFightControl fight)
    {
        var canvas = Kit.Screen("Run", Order);
        var run = screen.runPanel = canvas.Group("RunPanel").Filling();
        run.Visible = false;
        screen.pauseButton = run.IconButton("Pause", "pause", tap: screen.PauseGame, size: 154f).At(Dock.TopLeft, 124f, -148f)
            .Wide(Dock.TopRight, -118f, -112f).Node;
        RunHud.BuildSpeedButton(run);
        RunHud.Earnings(run, CurrencyTypes.Coins, 330f).At(Dock.TopLeft, 226f, -440f).Wide(Dock.TopLeft, 222f, -98f);
        RunHud.Earnings(run, CurrencyTypes.Gem, 270f).At(Dock.TopLeft, 196f, -558f).Wide(Dock.TopLeft, 222f, -211f, 330f);
        BuildBars(run, fight);
        if (HpBehaviour.Instance is { } health)
        {
            // Has to come first, as barPanel is used right after it without a null check. The bar
            // is only made transparent and comes back when the fight raises GaintArrived.
            FighterBars.Build(run, health);
            health.barPanel!.Alpha = 0f; // he is still in the way of two eyes
            fight.GaintArrived += () => health.barPanel.Alpha = 1f;
        }
        RunHud.BuildVignette();
        BuildBalances(screen);
    }

    private static void BuildBars(UiNode run, EndlessFightControl fight)
    {
        var panel = run.Group("GiantBars", BarWidth, 240f).At(Dock.Top, 0f, -164f);
        FxManager.instance?.KeepFree(panel);
        panel.Zoom = 0.86f; // between the pause and the speed
        panel.Wide(Dock.Top, 10f, -176f, BarWidth);
        var animator = panel.Animated(startsHidden: true);
        // Those that wait, one behind the other
        for (var i = 3; i >= 1; i--)
        {
            // From the farthest to the nearest, so that each nearer bar covers the one behind. For
            // i = 3 it is 798 wide, 60 lower and the darkest; for i = 1 it is 866 wide and 20
            // lower. Nothing here changes them later, however many bars are left.
            var waiting = panel.Block("track", BarWidth - 34f * i, BarHeight, "Waiting").At(Dock.Center, 0f, -20f * i);
            waiting.Block("fill-red", 0f, 0f).Filling(BarHeight * 0.13f).Colour = new Colour(1f - 0.13f * i, 1f - 0.13f * i, 1f - 0.1f * i);
        }
        var stack = panel.Group("Stack", BarWidth, BarHeight);
        var bar = stack.Bar("HitPoints", "red", BarWidth, BarHeight);
        var late = bar.Node.Block("fill-gold", 0f, 0f, "Late").Filling(BarHeight * 0.13f);
        // As first sibling it lies under the red fill and shows only where that one has already
        // drawn back.
        late.Transform.SetAsFirstSibling();
        fight.lateHpSlider = late.Object.Add(new Slider { FillPicture = late });
        (fight.hpSlider, fight.hpText) = (bar, bar.Label);

        // Narrower by twice the fill's inset of 0.13 of the height, 900 - 23.92 = 876.08, so that
        // the mark runs over the same stretch as the fill and a value means the same spot on both.
        var mark = stack.Group("Reward", BarWidth - BarHeight * 0.26f, BarHeight);
        var handle = mark.Group("Mark", 10f, BarHeight);
        handle.Block("white", 8f, BarHeight * 0.74f, "Line").Colour = Kit.Gold;
        fight.rewardSlider = mark.Object.Add(new Slider { Handle = handle });
        var medal = fight.rewardSpawnPoint = handle.Icon("medal", 136f, "Medal").At(Dock.Bottom, 0f, -74f);
        fight.rewardIcon = medal.Icon("", 88f).At(Dock.Center, 0f, 4f);
        var amount = medal.Block("pill", 112f, 52f, "Plate").At(Dock.Bottom, 0f, 2f);
        fight.rewardAmount = amount.Text("", TextSize.Small, most: 96f);
        var paid = fight.rewardClaimedDisableObject = medal.Icon("disc", 124f, "Paid");
        ((Picture)paid).Colour = Colour.Hex(Kit.Outline, 0.6f);
        fight.rewardTick = medal.Icon("check", 84f, "Tick");

        var face = panel.Icon("yeti", 160f, "Face").At(Dock.Left, 12f, 6f);
        var count = panel.Icon("star", 210f, "Count").At(Dock.Right, 16f, 4f);
        fight.barText = count.Text("", TextSize.Name, most: 150f).At(Dock.Center, 0f, -4f);
        var (faceMoves, countMoves) = (face.Animated(), count.Animated());
        var burst = stack.Object.Add(new UiBurst { sprites = ["star", "Gem", "Coins"], count = 14, speed = 1300f, size = 64f });
        fight.GaintArrived += () => animator.SetTrigger(AnimatorHashHolder.ComeHash);
        fight.HealthBarBroken += () =>
        {
            burst.Play();
            faceMoves.SetTrigger("shake");
            countMoves.SetTrigger(AnimatorHashHolder.PopHash);
            // IsFightFinished is read when the event comes, so the fight must settle it before it
            // raises HealthBarBroken for the last bar; otherwise the panel gets no signal to
            // leave.
            if (fight.IsFightFinished) animator.SetTrigger(AnimatorHashHolder.GoHash);
        };
    }

    /// <summary>At the end the rewards fly here.</summary>
    private static void BuildBalances(InGameUI screen)
    {
        screen.balances = Kit.Screen("BalancesCanvas", BalancesOrder).Group("BalancesPlace").Filling();
        screen.balances.Visible = false;
        // 650 is half the row's width: on a wide screen its centre stands so far in that its right
        // end keeps Kit.Edge from the border.
        var row = screen.balances.Group("Balances", 1300f, 100f).At(Dock.Top, 0f, -122f).Wide(Dock.TopRight, -Kit.Edge - 650f, -96f).Row(46f);
        row.Shaped(static n => n.Object.Get<LayoutGroup>()!.Alignment = new Vector2(n.IsWide ? 1f : 0.5f, 0.5f));
        var energy = row.Counter("EnergyCounter", "energy", width: BalanceWidth);
        energy.Object.Add(new EnergyFrame { energyCanvasGroup = energy, energyTxts = [energy.Label], animator = energy.Animator, icon = energy.Icon });
        row.Balance(CurrencyTypes.Coins, BalanceWidth);
        row.Balance(CurrencyTypes.Gem, BalanceWidth);
        row.Balance(CurrencyTypes.ShopGem, BalanceWidth);
    }

    /// <summary>The panel of a lost fight tells how many bars fell.</summary>
    public static void FillFail(InGameUI screen, EndlessFightControl fight)
    {
        // Without the panel or its StagePlace nothing is built and nothing subscribed, so call
        // this once the panel is made.
        if (screen.levelFailPanel?.Object.FindChild("StagePlace")?.Get<UiNode>() is not { } place) return;
        place.Text("BARS BROKEN", TextSize.Body, Kit.Soft).At(Dock.Top, 0f, -64f);
        place.Icon("yeti", 150f).At(Dock.Left, 130f, -26f);
        var count = place.Text($"0 / {EndlessFightSO.HealthBarCount}", TextSize.Title, Kit.Gold, most: 700f, name: "Broken").At(Dock.Center, 60f, -26f);
        // The text starts at 0 and changes only with the event; called after a bar has fallen, it
        // would show 0 until the next one.
        fight.HealthBarBroken += () => count.Text = string.Create(CultureInfo.InvariantCulture, $"{fight.BrokenHealthBars} / {EndlessFightSO.HealthBarCount}");
    }
}
