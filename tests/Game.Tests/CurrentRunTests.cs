/*
 * Takes a CurrentRun through its life (Start, earning, TryDecide, End, TryPay, then PutAway and
 * Reopen for the next) and checks which calls still take effect and what the payouts are.
 * GetPayout and GetEnergyPayout only answer a question, so a test can ask for the plain and the
 * doubled sum of the same run. Play supplies a decided run with known earnings; the tests about
 * order and granted rewards build their own.
 */
namespace Korvane.Tests;

/// <summary>A run without a scene: what counts, and what it pays.</summary>
public class CurrentRunTests
{
    /// <summary>
    /// Earns 10 of each run currency and 10 energy, so that an expected payout shows directly which
    /// factors applied. The run is decided but neither ended nor paid, and the chapter is set only
    /// for a win.
    /// </summary>
    private static CurrentRun Play(RunKind kind, RunOutcome outcome, float multiplier = 1f, int chapter = 5)
    {
        var run = new CurrentRun(kind);
        run.Start(multiplier);
        foreach (var type in RunRewards.Currencies) run.Earned.Add(type, 10f);
        run.Earned.AddEnergy(10);
        run.TryDecide(outcome);
        if (outcome == RunOutcome.Won) run.WonChapter = chapter;
        return run;
    }

    [Fact]
    public void Only_the_first_outcome_and_the_first_payment_count()
    {
        var heard = new List<RunOutcome>();
        var run = new CurrentRun(RunKind.Chapter);
        run.Decided += heard.Add;
        run.Start();
        // A repeated Won is refused just like a contradicting Lost, and the listener hears the
        // first decision alone.
        Assert.True(run.TryDecide(RunOutcome.Won) && !run.TryDecide(RunOutcome.Lost) && !run.TryDecide(RunOutcome.Won));
        Assert.True(run.IsFightOn); // decided, but the boss is still falling
        run.End();
        Assert.True(run is { IsFightOn: false, IsStarted: true } && run.TryPay() && !run.TryPay());
        Assert.Equal([RunOutcome.Won], heard);
    }

    [Fact]
    public void The_next_run_knows_nothing_of_the_last()
    {
        // Multiplier, chapter, payment and doubling are all moved away from their defaults, so
        // that each check below would notice a value left over.
        var run = Play(RunKind.Chapter, RunOutcome.Won, multiplier: 3f, Unlocks.Ring);
        run.IsDoubled = run.TryPay();
        run.PutAway();
        Assert.True(run is { IsStarted: false, IsOver: true }); // what is left of the last fight holds still
        run.Reopen();
        // Without this the old earnings would still be paid: it is what brings the payouts at the
        // end to 0, even doubled.
        run.ClearRewards();
        run.Start();
        Assert.True(run is { IsFightOn: true, Outcome: RunOutcome.Open, WonChapter: 0, OpensRing: false, IsPaid: false, IsDoubled: false, Multiplier: 1f });
        Assert.All(RunRewards.Currencies, type => Assert.Equal(0, run.GetPayout(type, x2: true)));
    }

    /// <summary>
    /// Each row starts from 10 earned and a multiplier of 3, hence 30 and, doubled, 60. A Giant
    /// run's coins stay at 30 when doubled, and ring currency in the unlocking chapter skips the
    /// multiplier: 10 and 20.
    /// </summary>
    [Theory]
    [InlineData(RunKind.Chapter, RunOutcome.Won, CurrencyTypes.Coins, 0, 0)] // they have turned into energy
    [InlineData(RunKind.Giant, RunOutcome.Won, CurrencyTypes.Coins, 30, 30)]
    [InlineData(RunKind.Chapter, RunOutcome.Lost, CurrencyTypes.Coins, 30, 60)]
    [InlineData(RunKind.Chapter, RunOutcome.Won, CurrencyTypes.Gem, 30, 60)]
    [InlineData(RunKind.Chapter, RunOutcome.Lost, CurrencyTypes.ShopGem, 30, 30)] // never doubled
    [InlineData(RunKind.Chapter, RunOutcome.Won, CurrencyTypes.RingCurrency, 30, 60)]
    [InlineData(RunKind.Chapter, RunOutcome.Won, CurrencyTypes.RingCurrency, 10, 20, Unlocks.Ring)] // the same for everybody
    public void Pays_what_the_panel_says(RunKind kind, RunOutcome outcome, CurrencyTypes type, int plain, int doubled, int chapter = 5)
    {
        var run = Play(kind, outcome, multiplier: 3f, chapter);
        Assert.Equal((plain, doubled), (run.GetPayout(type, x2: false), run.GetPayout(type, x2: true)));
        // Energy ignores the multiplier of 3 in all rows but does double.
        Assert.Equal((10, 20), (run.GetEnergyPayout(x2: false), run.GetEnergyPayout(x2: true)));
    }

    [Fact]
    public void What_was_granted_on_the_way_is_not_paid_again()
    {
        var run = new CurrentRun(RunKind.Giant);
        run.Start();
        run.Earned.Add(CurrencyTypes.Gem, 10f, isGranted: true);
        run.Earned.Add(CurrencyTypes.Gem, 4f);
        run.Earned.AddEnergy(6, isGranted: true);
        run.TryDecide(RunOutcome.Lost);
        // Doubling covers the whole 14 and then takes off what was already given: 2 x 14 - 10 =
        // 18. Energy likewise: 2 x 6 - 6 = 6, and nothing without doubling.
        Assert.Equal((4, 18), (run.GetPayout(CurrencyTypes.Gem, x2: false), run.GetPayout(CurrencyTypes.Gem, x2: true)));
        Assert.Equal((0, 6), (run.GetEnergyPayout(x2: false), run.GetEnergyPayout(x2: true)));
    }

    /// <summary>Upgrades and remote values may multiply an enemy's coins by anything.</summary>
    [Fact]
    public void The_sum_of_a_run_never_turns_into_nothing()
    {
        var run = new CurrentRun(RunKind.Chapter);
        run.Start(multiplier: 5f);
        var (paid, all) = (0, true);
        // The first value alone passes the int limit of about 2.1 billion: 300 million x 5 x 2 = 3
        // billion. The payout may stop at a ceiling, but it must not wrap round to a negative or
        // smaller sum.
        foreach (var coins in (float[])[300e6f, 300e6f, 5e9f, 1f, 2e9f])
        {
            run.Earned.Add(CurrencyTypes.Coins, run.Earned.TakeWhole(CurrencyTypes.Coins, coins));
            run.Earned.AddEnergy((int)coins);
            all &= run.GetPayout(CurrencyTypes.Coins, x2: true) >= paid && run.GetEnergyPayout(x2: true) > 0;
            paid = run.GetPayout(CurrencyTypes.Coins, x2: true);
        }
        Assert.True(all && paid >= 1e9f);
    }
}
