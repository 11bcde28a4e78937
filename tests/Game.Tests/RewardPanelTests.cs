/*
 * Checks the panel that lists the prizes at the end of a run, built here from bare labels without
 * a screen or a run. The constructor gives it a gold and an energy row, in that order, and then
 * calls ResetCloseAll, so that each case starts from the same state. The tests write to the panel
 * and read back the text and visibility of its labels.
 */
namespace Korvane.Tests;

public class RewardPanelTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the world exists before the labels of the
    /// panel are made.
    /// </summary>
    private readonly TestWorld _world = new();
    private readonly ClaimMultiplier _panel = new() { multiplierHolder = Node("Header"), multiplierText = Node("HeaderText") };

    public RewardPanelTests()
    {
        foreach (var type in (EndGameRewardType[])[EndGameRewardType.Gold, EndGameRewardType.Energy])
            _panel.rewardHolder.Add(new RewardEndGame { type = type, holder = Node("Row"), amount = Node("Amount"), holderMultiplier = Node("Badge"),
                bonusText = Node("Bonus") });
        new SceneObject("Panel").Add(_panel);
        _panel.ResetCloseAll();
    }

    public void Dispose() => _world.Dispose();

    private static Label Node(string name) => new SceneObject(name).Add<Label>();

    [Theory]
    [InlineData(1f, "X1 REWARD MULTIPLIER", "x1 Bonus", false)]
    [InlineData(1.5f, "X1.5 REWARD MULTIPLIER", "x1.5 Bonus", true)]
    [InlineData(2f, "X2 REWARD MULTIPLIER", "x2 Bonus", true)]
    public void The_multiplier_is_shown_above_one(float multiplier, string header, string badge, bool isShown)
    {
        // The type passed in is the one left out: row 0, gold, gets its badge above 1, while row
        // 1, energy, stays without.
        _panel.WriteMultiplier(multiplier, EndGameRewardType.Energy);
        Assert.Equal((header, badge), (_panel.multiplierText!.Text, _panel.rewardHolder[0].bonusText!.Text));
        Assert.Equal((isShown, isShown, false),
            (_panel.multiplierHolder!.Visible, _panel.rewardHolder[0].holderMultiplier!.Visible, _panel.rewardHolder[1].holderMultiplier!.Visible));
    }

    [Fact]
    public void Rows_appear_with_an_amount_and_count_up_in_real_time()
    {
        // Scaled time stands still here, so the count can advance by real time alone.
        Time.Scale = 0f;
        var gold = _panel.rewardHolder[0];
        _panel.WritePrize(EndGameRewardType.Gold, 0f);
        Assert.False(gold.holder.Visible);
        Assert.Null(_panel.AnimatePrize(EndGameRewardType.Gold, 1f, 2f, 0.4f, false));
        _panel.WritePrize(EndGameRewardType.Gold, 2.5f);
        Assert.Equal((true, "2"), (gold.holder.Visible, gold.amount.Text));
        _panel.AnimatePrize(EndGameRewardType.Gold, 10f, 20f, 0.4f, true);
        Loop.Run(0.2f);
        // Half of the 0.4 seconds leads from 10 to about 15; the margin leaves room for the length
        // of a frame.
        Assert.InRange(int.Parse(gold.amount.Text, System.Globalization.CultureInfo.InvariantCulture), 13, 17);
        Loop.Run(0.3f);
        Assert.Equal("20", gold.amount.Text);
        _panel.AnimatePrize(EndGameRewardType.Gold, 0f, 0f, 0.4f, false);
        Assert.False(gold.holder.Visible);
    }
}
