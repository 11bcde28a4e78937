namespace Korvane.Game.Modes;

/// <summary>How a dungeon ends: what it paid, or what to do better.</summary>
public static class DungeonResults
{
    /// <summary>How a wide window shows the winner: below the bars of the fight, which are still there at first.</summary>
    public static Framing Winner { get; } = new(new Vector2(0f, -300f), 1.3f);

    /// <param name="hud">Makes room for them.</param>
    public static void Build(UiNode canvas, UiNode hud)
    {
        canvas.Object.Add(BuildRewards(canvas, "DungeonWon", "VICTORY!", static (window, rewards, claim, balances) =>
            new RewardPanel { panel = window, rewardsContainer = rewards, rewardTemplate = DungeonScreen.Reward, claimButton = claim, balances = balances },
            hud));
        canvas.Object.Add(BuildFail(canvas, hud));
    }

    public static SweepPanel BuildSweep(UiNode canvas) => BuildRewards(canvas, "DungeonSwept", "REWARDS", static (window, rewards, claim, balances) =>
        new SweepPanel { panel = window, rewardsContainer = rewards, rewardTemplate = DungeonScreen.Reward, claimButton = claim, balances = balances });

    private static T BuildRewards<T>(UiNode canvas, string name, string title, Func<KitWindow, UiNode, KitButton, CurrencyCounter[],
        T> make, UiNode? hud = null)
    {
        var window = canvas.Window(name, title, 1240f, 860f);
        window.CloseButton.Visible = false; // the way on is to take them
        if (hud is not null) window.BesideTheStage(hud, Winner.Focus.Y, Winner.Zoom);
        else window.DimPicture.Rays(); // they come and go with the dark
        // In the menu the balances of the menu are above.
        var purse = hud is null
            ? window.DimPicture.Group("Purse", 1200f, 100f).At(Dock.Center, 0f, 700f)
            : window.Group("Purse", 1200f, 100f).At(Dock.Top, 0f, -122f).Wide(Dock.TopRight, -760f, -122f);
        purse.Row(60f);
        CurrencyCounter[] balances = [.. DungeonTable.Currencies.Select(type => purse.Balance(type, 330f).Get<CurrencyCounter>()!)];
        var rewards = window.Body.Group("Rewards", 1150f, 340f).At(Dock.Center, 0f, 50f).Row(40f);
        return make(window, rewards, window.Body.MainButton("Claim", "CLAIM", Look.Go, width: 640f).At(Dock.Bottom, 0f, 160f), balances);
    }

    private static FailPanel BuildFail(UiNode canvas, UiNode hud)
    {
        var window = canvas.Window("DungeonLost", "NOT THIS TIME", 1240f, 900f);
        window.CloseButton.Visible = false;
        window.BesideTheStage(hud, y: -100f);
        window.Body.Icon("dizzy", 230f).At(Dock.Top, 0f, -270f);
        window.Body.Text("Your ticket is still there.\nCome back stronger!", TextSize.Name, Kit.Soft, wrapAt: 1000f).At(Dock.Center, 0f, -10f);
        return new FailPanel { panel = window, retryButton = window.Body.MainButton("Retry", "TRY AGAIN", Look.Reward, width: 640f).At(Dock.Bottom, 0f, 160f) };
    }
}
