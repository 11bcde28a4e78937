/*
 * Checks the energy that runs cost: how it grows with the clock, survives a restart, obeys the
 * remote configuration, and feeds the selector and the piggy bank. Time comes from Clock.Source,
 * so a test moves it by changing _now, while Loop.Run lets the handler and the labels notice. The
 * constructor resets the configuration and sets the clock before it loads the save. The
 * configuration is shared between tests, so Dispose resets it again.
 */
namespace Korvane.Tests;

public sealed class EnergyTests : IDisposable
{
    private readonly TestWorld _world = new();
    private DateTimeOffset _now = new(2031, 5, 20, 12, 0, 0, TimeSpan.Zero);

    public EnergyTests()
    {
        RemoteConfig.Reset();
        // The lambda reads the field at each call, so a later change of _now takes effect at once.
        Clock.Source = () => _now;
        TestWorld.LoadSave();
    }

    public void Dispose()
    {
        _world.Dispose();
        RemoteConfig.Reset();
    }

    /// <summary>
    /// The frame with its labels comes before the handler. Shown finds the labels by the names
    /// given here.
    /// </summary>
    private static EnergyHandler AddHandler()
    {
        var group = new SceneObject("Frame").Add(new UiNode());
        group.Object.Add(new EnergyFrame { energyCanvasGroup = group, energyTxts = [group.Text("", name: "Balance")],
            timerTxts = [group.Text("", name: "Timer")] });
        return new SceneObject("Energy").Add<EnergyHandler>();
    }

    private static string Shown(string label)
    {
        Loop.Run(0.05f);
        return Scene.FindObject(label)!.Get<Label>()!.Text;
    }

    /// <summary>
    /// Energy grows by 3 every 60 s up to 25. After 185 s there are three whole intervals, 10 + 9 =
    /// 19, and of the fourth 5 s are gone, which leaves 00:55. An anchor in the future gives no
    /// energy and a full minute to wait.
    /// </summary>
    [Theory]
    // balance, seconds since the anchor, balance then, timer
    [InlineData(10, 59, 10, "00:01")]
    [InlineData(10, 185, 19, "00:55")]
    [InlineData(20, 600, 25, "Full")]
    [InlineData(30, 600, 30, "Full")] // above the cap after a reward
    [InlineData(0, 400_000_000, 25, "Full")]
    [InlineData(0, -90_000, 0, "01:00")] // the clock was set back
    public void Energy_grows_back_with_the_clock_also_while_the_game_is_closed(int before, int seconds, int after, string timer)
    {
        (Owned.Energy.Amount, Owned.Energy.LastGrowth) = (before, _now.AddSeconds(-seconds).UtcDateTime);
        // Saved and loaded again before a handler exists, so the growth must be worked out from
        // the stored anchor alone.
        SaveManager.Instance!.SaveGame();
        TestWorld.KillAndLoadSave();
        var energy = AddHandler();
        Assert.Equal(timer, Shown("Timer"));
        Assert.Equal(after, energy.Energy);
        Assert.Equal($"{after}/25", Shown("Balance"));
    }

    [Fact]
    public void A_slip_on_the_server_locks_nobody_out()
    {
        RemoteConfig.GetInstance().Override("""{ "max_energy": -7, "max_energy_weeklyFree": 4, "ad_energy_reward_per_ad": -50 }""");
        var energy = AddHandler();
        // Values out of range are not cut to the nearest limit but replaced by the defaults, 25
        // and 50.
        Assert.Equal((25, 50), (energy.MaxEnergy, energy.maxEnergyWeekly));
        foreach (var (amount, interval) in ((int, int)[])[(0, 0), (-3, 2_000_000_000)])
        {
            RemoteConfig.GetInstance().Override($$"""{ "max_energy": 2000000000, "regen_amount": {{amount}}, "regen_interval": {{interval}} }""");
            Assert.Equal((25, 3, 60f), (energy.Energy, energy.regenAmount, energy.regenInterval));
        }
        RemoteConfig.GetInstance().Override("""{ "max_energy": 5, "max_energy_weeklyFree": 1000, "regen_amount": 1, "regen_interval": 86400 }""");
        Assert.Equal((5, 1000, 1, 86400f), (energy.MaxEnergy, energy.maxEnergyWeekly, energy.regenAmount, energy.regenInterval)); // just allowed
        var ads = new SceneObject("Ads").Add(new AdManager());
        Loop.Run(0.05f);
        Assert.Equal(5, ads.EnergyRewardPerAd);
    }

    [Fact]
    public void A_new_player_starts_full_and_the_clock_runs_from_the_first_payment()
    {
        var energy = AddHandler();
        Assert.Equal(25, energy.Energy);
        var (changes, used) = (0, 0);
        energy.OnEnergyChange += () => changes++;
        energy.OnEnergyUsed += amount => used += amount;
        // Five hours at full energy must not be credited later: after the payment of 25 the
        // balance is 0, and growth begins from there.
        _now = _now.AddHours(5);
        Assert.True(energy.UseEnergy(25));
        Loop.Run(0.1f);
        Assert.Equal((0, 1, 25), (energy.Energy, changes, used));
        Assert.False(energy.UseEnergy(1));
        _now = _now.AddSeconds(61);
        Loop.Run(0.1f);
        // One interval brings 3. That is a change but not a use, so only the first counter rises.
        Assert.Equal((3, 2, 25), (energy.Energy, changes, used));
        energy.ChangeEnergy(-100);
        energy.ChangeEnergy(0);
        // The loss of 100 stops at zero and is reported once; the change by 0 is not reported.
        Assert.Equal((0, 3), (energy.Energy, changes));

        SaveManager.Instance!.SaveGame();
        TestWorld.KillAndLoadSave();
        // A saved balance of zero must not be taken for a new player, who would get 25.
        Assert.Equal(0, AddHandler().Energy);
    }

    /// <summary>
    /// Parts of a second are dropped, and hours appear only from 3600 s on.
    /// </summary>
    [Theory]
    [InlineData(3599.9f, "59:59")]
    [InlineData(3600f, "01:00:00")]
    [InlineData(725f, "12:05")]
    public void The_timer_reads(float seconds, string text) => Assert.Equal(text, EnergyHandler.FormatTime(seconds));

    /// <summary>
    /// Stop i needs 5 × (i + 1). With 15 the choice 3, which needs 20, goes down to 2. With 12 stop
    /// 2 is too dear as well, and the choice falls to 0 instead of trying stop 1.
    /// </summary>
    [Theory]
    [InlineData(25, 4, 4)]
    [InlineData(15, 3, 2)]
    [InlineData(12, 3, 0)] // one stop down at most
    [InlineData(3, 1, 0)]
    public void After_a_run_the_choice_is_one_that_can_be_paid(int balance, int chosen, int expected)
    {
        AddHandler().Energy = balance;
        var selector = new SceneObject("Selector").Add(new GameEnergyController
        {
            energySlider = new SceneObject("Slider").Add(new Slider()),
            sliderStops = [.. Enumerable.Range(1, 5).Select(i => new GameEnergySliderStop { energyAmount = 5 * i, minEnergyNeed = 5 * i, multiplier = i })],
        });
        selector.SetEnergyValue(chosen);
        selector.RefreshForSoftRestart();
        Assert.Equal(expected, selector.CurrentEnergyValue);
        // Past the last stop, so it is held at index 4.
        selector.SetEnergyValue(7);
        Assert.Equal((4, 5f, 25), (selector.CurrentEnergyValue, selector.CurrentMultiplier, selector.CurrentEnergyAmount));
    }

    /// <summary>
    /// With a target of 10, 8 + 5 is cut to 10. A target of 0 sets no limit: the bank reaches 13
    /// and still isn't full.
    /// </summary>
    [Theory]
    [InlineData(10, 8, 5, 10, true)]
    [InlineData(10, 2, 5, 7, false)]
    [InlineData(0, 8, 5, 13, false)] // never full
    public void Paid_energy_flies_into_the_piggy_bank(int target, int before, int paid, int after, bool isFull)
    {
        SaveLoadManager.SetUnlocked(PiggyBankController.PiggyBankUnlockSaveKey);
        SaveManager.Instance!.Data.piggyBankUsedEnergy = before;
        var energy = AddHandler();
        var canvas = Kit.Canvas("Bank");
        var info = canvas.Group("Info");
        var text = canvas.Text("");
        var bank = canvas.Object.Add(new PiggyBankController
        {
            piggyBankSO = new PiggyBankSO { needEnergyToActivateOffer = target }, piggyBankPanel = canvas.Group("Pig"),
            piggyBankInfoPanel = info, sliderText = text,
            flyingEnergyIconParent = canvas.Group("Flight"), flyingEnergyIconTemplate = static parent => parent.Icon("energy", 80f),
        });
        Loop.Run(0.1f);
        energy.UseEnergy(paid);
        // The payment is not counted until the icons have landed, which the 2 s below allow for.
        Assert.Equal(before, bank.UsedEnergy);
        Loop.Run(2f);
        Assert.Equal(after, bank.UsedEnergy);
        Assert.Equal(isFull ? "BANK FULL!" : $"{after}/{target}", text.Text);
        bank.RefreshForSoftRestart();
        // The soft restart opens the panel only for a full bank.
        Assert.Equal(isFull, info.Visible);
        SaveManager.Instance.SaveGame();
        Assert.Equal(after, SaveManager.Instance.Data.piggyBankUsedEnergy);
    }
}
