/*
 * Builds the windows that close a dungeon: rewards for a win, a retry for a loss, and rewards for
 * a sweep. Build attaches the first two to the canvas object itself, while BuildSweep returns its
 * panel and leaves attaching it to the caller. Both reward windows come from one generic builder,
 * so a change to its layout shows in both.
 */
namespace Korvane.Game.Scenes;

/// <summary>How a dungeon ends: what it paid, or what to do better.</summary>
public static class DungeonResults
{
    public static void Build(UiNode canvas)
    {
        canvas.Object.Add(BuildRewards(canvas, "DungeonWon", "VICTORY!", static (window, rewards, claim) =>
            new RewardPanel { panel = window, rewardsContainer = rewards, rewardTemplate = DungeonScreen.Reward, claimButton = claim }));
        canvas.Object.Add(BuildFail(canvas));
    }

    public static SweepPanel BuildSweep(UiNode canvas) => BuildRewards(canvas, "DungeonSwept", "REWARDS", static (window, rewards, claim) =>
        new SweepPanel { panel = window, rewardsContainer = rewards, rewardTemplate = DungeonScreen.Reward, claimButton = claim });

    /// <summary>
    /// T follows from what the lambda returns. make runs last, when window, row and button exist,
    /// and just wraps them into the panel component.
    /// </summary>
    private static T BuildRewards<T>(UiNode canvas, string name, string title, Func<KitWindow, UiNode, KitButton, T> make)
    {
        var window = canvas.Window(name, title, 1240f, 860f);
        window.CloseButton.Visible = false; // the way on is to take them
        var rays = window.Rays();
        rays.Transform.SiblingIndex = 1;
        var rewards = window.Body.Group("Rewards", 1150f, 340f).At(Dock.Center, 0f, 50f).Row(40f);
        return make(window, rewards, window.Body.MainButton("Claim", "CLAIM", Look.Go, width: 640f).At(Dock.Bottom, 0f, 160f));
    }

    private static FailPanel BuildFail(UiNode canvas)
    {
        var window = canvas.Window("DungeonLost", "NOT THIS TIME", 1240f, 900f);
        window.CloseButton.Visible = false;
        window.Body.Icon("dizzy", 230f).At(Dock.Top, 0f, -270f);
        window.Body.Text("Your ticket is still there.\nCome back stronger!", TextSize.Name, Kit.Soft, wrapAt: 1000f).At(Dock.Center, 0f, -10f);
        return new FailPanel { panel = window, retryButton = window.Body.MainButton("Retry", "TRY AGAIN", Look.Reward, width: 640f).At(Dock.Bottom, 0f, 160f) };
    }
}
