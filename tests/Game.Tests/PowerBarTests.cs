/*
 * Checks how experience turns into levels and how each level stops the fight for its offer. AddBar
 * puts a bar into the scene that needs 10 points at first, and it works with the game and the run
 * that the Ring has set up, so the Ring must come first. AddExp gives one level at most and keeps
 * the rest, which is why the tests call it with 0 to claim the next level. Offers follow one
 * another as time passes in Loop.Run.
 */
namespace Korvane.Tests;

public sealed class PowerBarTests
{
    private static PowerBarBehaviour AddBar() =>
        new SceneObject("Bar").Add(new PowerBarBehaviour { startExpLevel = 10f, increaseExpPerLevel = 5f,
        sliderLevel = new SceneObject("Slider").Add(new Slider()) });

    [Fact]
    public void Each_level_needs_more_and_a_gain_gives_one_at_most()
    {
        using var ring = new Ring();
        var bar = AddBar();
        var needs = new List<float> { bar.ExpValueCalculator };
        bar.AddExp(200f);
        for (; bar.GetLevel < 4; bar.AddExp(0f)) needs.Add(bar.ExpValueCalculator);
        // The need grows by 5, then 6, 7 and 8. The 200 points cover the 74 for four levels, and
        // each call takes one.
        Assert.Equal([10f, 15f, 21f, 28f], needs);
        Assert.Equal(36f, bar.ExpValueCalculator);
    }

    [Fact]
    public void Only_whole_points_are_written()
    {
        using var ring = new Ring();
        var bar = AddBar();
        var text = bar.textExpValue = new SceneObject("Text").Add(new Label());
        bar.AddExp(9.63f);
        Assert.Equal("9/10", text.Text);
        // 9.63 + 0.4 = 10.03 fills the bar, and the 0.03 left over is written as 0.
        bar.AddExp(0.4f); // the parts count
        Assert.Equal("0/15", text.Text);
    }

    [Fact]
    public void A_level_stops_the_fight_and_every_level_has_its_own_offer()
    {
        using var ring = new Ring();
        var stops = 0;
        // Counts a stop only if the game already says it is stopped when the action is raised.
        ring.Game.stopAction += () => stops += ring.Game.IsGameStopped ? 1 : 0;
        var bar = AddBar();
        // 30 points pay 10 for the first level and leave 20, from which the next call takes 15 for
        // the second.
        bar.AddExp(30f);
        bar.AddExp(0f);
        Assert.Equal(2, bar.GetLevel);
        Assert.True(ring.Game.IsGameStopped);
        Loop.Run(1f);
        ring.Game.StartGame(); // a card was picked
        Loop.Run(1f);
        // The second offer has waited until the first was answered. After it no level is open, so
        // the count stays at 2.
        Assert.Equal(2, stops);
        ring.Game.StartGame();
        Loop.Run(1f);
        Assert.Equal(2, stops);
    }

    [Fact]
    public void A_decided_run_offers_nothing_more()
    {
        using var ring = new Ring();
        var bar = AddBar();
        bar.AddExp(10f);
        CurrentRun.Instance!.TryDecide(RunOutcome.Won); // by a skill that was in the air
        Loop.Run(1f);
        // The level was gained before the run was decided, yet its offer must not hold the fight
        // any more.
        Assert.False(ring.Game.IsGameStopped);
        bar.AddExp(100f);
        Assert.Equal(1, bar.GetLevel);
    }
}
