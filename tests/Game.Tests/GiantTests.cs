/*
 * Tests the giant fight at two levels. GiantBarTests builds an EndlessFightControl by itself, with
 * fifty bars and prizes that log their amounts, and checks the arithmetic of damage, marks and
 * rewards. GiantTests plays the whole game: Enter goes from the menu into the giant's scene, and
 * the tests then strike through the fight control or the giant and follow health display, loot,
 * panels, save and the way back. Tests that need exact numbers switch the player off first, so
 * that his own blows don't disturb them.
 */
namespace Korvane.Tests;

public sealed class GiantBarTests : IDisposable
{
    private readonly TestWorld _world = new();

    public GiantBarTests()
    {
        TestWorld.LoadSave();
        RemoteConfig.Reset();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>Notes what was granted.</summary>
    private sealed class Prize(List<int> log) : RewardItem
    {
        public override void Grant(int amount) => log.Add(amount);
    }

    /// <summary>
    /// Each bar's reward amount is its own index, so the list paid tells which bars paid and in
    /// what order. Bars without a given mark pay at 0.5, and with growth 0 each bar holds 100
    /// health.
    /// </summary>
    private static EndlessFightControl Fight(List<int> paid, float growth = 0f, params float[] marks)
    {
        var so = new EndlessFightSO { giantHealthPerBrokenBarMultiplier = growth };
        for (var i = 0; i < 50; i++)
            so.healthBarRewards!.Add(new() { rewardClaimNormalized = i < marks.Length ? marks[i] : 0.5f,
                reward = new() { item = new Prize(paid), amount = i } });
        var fight = new SceneObject("Fight").Add(new EndlessFightControl { endlessFightSO = so, spawnOnStart = false });
        fight.StartFight();
        return fight;
    }

    [Fact]
    public void One_hit_goes_through_several_bars_and_earns_what_it_passes()
    {
        List<int> paid = [];
        var fight = Fight(paid);
        // 250 damage breaks two bars of 100 and leaves 50 in the third. That is exactly its mark
        // of 0.5, so bar 2 pays as well, and two broken bars raise the multiplier to 1.1 * 1.1 =
        // 1.21.
        Assert.Equal(new EndlessFightDamageResult(250f, true, false), fight.ApplyDamage(250f, false, null));
        Assert.Equal((48, 50f), (fight.RemainingHealthBars, fight.CurrentHealthBarHp));
        Assert.Equal([0, 1, 2], paid);
        Assert.Equal(1.21f, fight.CurrentGaintDamageMultiplier, 0.001f);
        // Zero, negative and NaN damage must change nothing and return the default result.
        foreach (var nothing in (float[])[0f, -5f, float.NaN]) Assert.Equal(default, fight.ApplyDamage(nothing, false, null));
    }

    /// <summary>
    /// A mark is the share of health left, not of damage done, and is held between 0.2 and 0.8. A
    /// mark of 0.1 therefore pays at 80 damage, when 20 of 100 are left, and 0.95 pays at 20
    /// damage.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 40f, 0)]
    [InlineData(0.5f, 50f, 1)] // exactly on the mark
    [InlineData(0.1f, 79f, 0)] // no mark lies outside 0.2 to 0.8
    [InlineData(0.1f, 80f, 1)]
    [InlineData(0.95f, 20f, 1)]
    public void A_bar_pays_once_at_its_mark(float mark, float damage, int times)
    {
        List<int> paid = [];
        var fight = Fight(paid, 0f, mark);
        fight.ApplyDamage(damage, false, null);
        Assert.Equal(times, paid.Count);
        // Brings the total to 99, past any mark but one short of breaking the bar, so a second
        // payment could come only from the same bar.
        fight.ApplyDamage(99f - damage, false, null);
        Assert.Single(paid);
    }

    [Fact]
    public void The_last_bar_ends_the_fight()
    {
        List<int> paid = [];
        var fight = Fight(paid, growth: 0.1f);
        // Each broken bar makes the next 10% larger. The count stops at the last bar, index 49, so
        // asking for 60 gives 100 * 1.1^49.
        Assert.Equal(100f * MathF.Pow(1.1f, 49f), fight.endlessFightSO!.GetGiantHealthForBrokenBarCount(60), 0.1f);
        var result = fight.ApplyDamage(1e9f, false, null);
        Assert.Equal((true, true, 50), (result.DidBreakHealthBar, result.DidKillGaint, paid.Count));
        // The result reports the health really taken, about 116,391 over all fifty bars, and not
        // the 1e9 asked for. The wide tolerance allows for rounding in the float sums.
        Assert.Equal(fight.endlessFightSO.GiantTotalHealth, result.AppliedDamage, 10f);
        Assert.Equal(default, fight.ApplyDamage(5f, false, null));
        fight.StartFight();
        Assert.Equal((50, false), (fight.RemainingHealthBars, fight.IsFightFinished));
    }

    [Fact]
    public void Every_bar_of_the_real_giant_pays_something()
    {
        var so = GiantTable.Create();
        Assert.Equal(50, so.HealthBarRewards!.Count);
        Assert.All(so.HealthBarRewards, static bar => Assert.True(bar.reward is { amount: > 0, item.icon.Length: > 0 }));
    }
}

public class GiantTests
{
    /// <summary>
    /// Returns the game five seconds into the giant's scene; the caller disposes it. Chapter 6 is
    /// set before the start, and later tests expect it unchanged, since this fight must not advance
    /// the chapter.
    /// </summary>
    private static PlayedGame Enter()
    {
        var game = new PlayedGame(static () => SaveLoadManager.SetChapter(6));
        PlayedGame.Tap("Giant");
        game.RunUntil(static () => Scene.Name == InGameUI.GiantScene, 5f);
        Loop.Run(5f);
        return game;
    }

    /// <summary>
    /// Both properties search the current scene at each use, so they are valid only while the
    /// giant's scene is loaded.
    /// </summary>
    private static EndlessFightControl Fight => Scene.Find<EndlessFightControl>()!;
    private static EndlessGaintBehaviour Giant => Scene.Find<EndlessGaintBehaviour>()!;

    [Fact]
    public void A_menu_that_stays_open_past_midnight_shows_the_new_entries()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(5));
        GiantEntries.Add(1); // for today alone
        // Uses up today's entries, the extra one included, so that the count disappears. After
        // midnight the open menu must show 2 without being reopened, and the extra entry is not
        // carried over.
        while (GiantEntries.TryTake()) { }
        var menu = InGameUIMenuController.instance!;
        menu.ForceMenuState(InGameUIMenuController.FightMenuIndex);
        Loop.Run(0.1f);
        Assert.Null(UiSystem.Find("DoorCount"));
        var tomorrow = Clock.LocalNow.Date.AddDays(1);
        Clock.Source = () => new DateTimeOffset(tomorrow, TimeSpan.Zero);
        Loop.Run(0.1f);
        Assert.Equal("2", UiSystem.Find("DoorCount")?.Node.Transform.Child(0).Object.Get<Label>()?.Text);
    }

    [Fact]
    public void The_fighter_and_the_giant_reach_each_other()
    {
        using var game = Enter();
        Assert.Equal(1, InGameUIMenuController.GetRemainingGiantEntries());
        var (health, bar) = (HpBehaviour.Instance!.TotalHp, Fight.CurrentHealthBarHp);
        Loop.Run(8f);
        Assert.True(HpBehaviour.Instance.TotalHp < health);
        // Health in the current bar alone proves nothing, as a newly begun bar may hold more than
        // the old one did; a broken bar counts as a hit too.
        Assert.True(Fight.CurrentHealthBarHp < bar || Fight.BrokenHealthBars > 0);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_hit_that_breaks_a_bar_shows_the_next_one_full_and_fire_cannot_burn_through_all()
    {
        using var game = Enter();
        PlayerBehaviour.Instance!.Enabled = false;
        var display = Giant.EnemyHpControl!;
        // The hit exceeds the bar by 30, yet the display must stand full at the next bar's health,
        // cut to a whole number.
        Giant.TakeDamage(Fight.CurrentHealthBarHp + 30f, isCrit: false, playregularhit: false);
        Assert.Equal(display.MaxHp, display.CurrentHp);
        Assert.Equal((int)Fight.HealthPerBar, display.MaxHp);
        var left = Fight.RemainingHealthBars;
        // Damage from an effect reaches the giant through his health display. One point more than
        // the bar holds must cost one bar and not kill him.
        display.TakeDamageFromEffect(Fight.CurrentHealthBarHp + 1f);
        Assert.Equal((left - 1, true), (Fight.RemainingHealthBars, Giant.IsAlive()));
    }

    [Fact]
    public void A_bar_promises_as_many_coins_as_it_pays()
    {
        using var game = Enter();
        PlayerBehaviour.Instance!.Enabled = false;
        var promised = Fight.rewardAmount!.Text;
        // Stops one point short of breaking the bar: the mark is passed and the reward paid, but
        // the next bar has not yet begun to pay. The promised text is read before the hit for the
        // same reason.
        Fight.ApplyDamage(Fight.CurrentHealthBarHp - 1f, false, Giant);
        var paid = game.Screen.Run.Earned[CurrencyTypes.Coins];
        Assert.True(paid > 0);
        Assert.Equal("x" + paid.ToUnitString(), promised);
    }

    [Fact]
    public void A_lost_fight_keeps_what_the_bars_paid_and_leads_back_to_the_menu()
    {
        using var game = Enter();
        PlayerBehaviour.Instance!.Enabled = false;
        // Sums the health of the first twelve bars, so that one hit passes all their rewards.
        Fight.ApplyDamage(Enumerable.Range(0, 12).Sum(Fight.endlessFightSO!.GetGiantHealthForBrokenBarCount), false, Giant); // coins, gems, energy and a chest
        var energy = EnergyHandler.GetInstance()!.Energy;
        Loop.Run(4f);
        var gems = PlayedGame.Balance(CurrencyTypes.Gem);
        Assert.True(gems > 0f);
        HpBehaviour.Instance!.SetHpValue(1e6f, Giant.Object);
        Loop.Run(2f);
        Assert.False(game.Screen.levelFailPanel!.Visible); // he falls in slow motion
        game.RunUntil(() => game.Screen.levelFailPanel!.Visible, 20f);
        game.BackToMenu();
        Assert.Equal(InGameUI.FightScene, Scene.Name);
        // Neither the defeat nor the return to the menu may take back gems or energy won from the
        // bars.
        Assert.Equal((gems, energy), (PlayedGame.Balance(CurrencyTypes.Gem), EnergyHandler.GetInstance()!.Energy));
        Assert.Equal(6, SaveLoadManager.GetChapter());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Five_kinds_of_doubled_loot_stay_inside_their_panel()
    {
        using var game = Enter();
        UiSystem.Resize(1280f, 720f);
        CurrencyTypes[] loot = [CurrencyTypes.Coins, CurrencyTypes.Gem, CurrencyTypes.RedGem, CurrencyTypes.PetGem, CurrencyTypes.RingCurrency];
        foreach (var type in loot) game.Screen.Run.Earned.Add(type, 1234);
        // Runs the fail sequence directly, without a defeat, since only the layout of five loot
        // kinds in a 1280 by 720 window matters. The offer must keep more than 30 units from both
        // sides of the panel.
        game.Screen.StartRoutine(game.Screen.LevelFail());
        Loop.Run(8f);
        var panel = game.Screen.levelFailPanel!.Object.FindChild("Column")!.Get<UiNode>()!.CanvasRect;
        var offer = game.Screen.failX2Offer!.CanvasRect;
        Assert.True(offer.Min.X > panel.Min.X + 30f && offer.Max.X < panel.Max.X - 30f, $"{offer} in {panel}");
    }

    [Fact]
    public void The_beaten_giant_pays_also_when_the_game_closes_on_the_panel_and_costs_no_coins()
    {
        using var game = Enter();
        var coins = PlayedGame.Balance(CurrencyTypes.Coins);
        Giant.TakeDamage(1e9f, isCrit: false, playregularhit: false);
        Assert.False(Giant.IsAlive());
        game.RunUntil(() => game.Screen.levelCompletePanel!.Visible, 30f);
        Assert.False(game.Screen.levelCompletePanel!.Object.FindChild("Note")!.ActiveSelf); // it says that coins are lost
        var earned = game.Screen.Run.Earned[CurrencyTypes.Coins];
        // Closes the game while the panel is still open, with no button tapped. The coins must
        // already be in the save by then, so the earned amount is read before the shutdown.
        Loop.Shutdown();
        TestWorld.KillAndLoadSave();
        Assert.Equal(coins + earned, SaveLoadManager.GetCurrency(nameof(CurrencyTypes.Coins)), 0.5f);
        Assert.Equal(6, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void Leaving_by_the_pause_leads_to_the_menu()
    {
        using var game = Enter();
        PlayedGame.Tap("Pause");
        PlayedGame.Tap("LEAVE");
        game.RunUntil(static () => Scene.Name == InGameUI.FightScene, 5f);
        game.WaitForMenu();
        Assert.Equal(Sounds.Unfiltered, Sounds.LowPass);
        PlayedGame.Tap("Giant");
        game.RunUntil(static () => Scene.Name == InGameUI.GiantScene, 5f);
        // The second visit uses the last of the two daily entries; leaving early gives none back.
        Assert.Equal(0, InGameUIMenuController.GetRemainingGiantEntries());
    }
}
