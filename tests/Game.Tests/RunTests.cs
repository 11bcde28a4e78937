/*
 * Plays whole runs through the real screen and checks how they end, what they pay, how the panels,
 * cameras, sound and speed behave around them, and that the next run starts afresh. PlayedGame
 * takes an action that prepares the save; after that a test starts a run, lets the loop pass time
 * and wins, loses or leaves. The first decision of a run is final, and the payout depends on it.
 * Where something has to last, KillAndLoadSave reads the save back, so the check sees what was
 * written and not what was in memory.
 */
namespace Korvane.Tests;

public class RunTests
{
    [Fact]
    public void Nothing_of_a_run_reaches_the_next()
    {
        using var game = new PlayedGame(static () =>
        {
            RemoteConfig.GetInstance().Override("""{"enemyCountStart":"60"}"""); // no run may end by itself
            // Nothing is left to open or to beat, so that only traces of a run can differ.
            SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
            SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
            SaveLoadManager.SetChapter(6);
            SaveLoadManager.SetChapterHighScore(6, 1f);
        });
        CurrenciesHandler.GetInstance()!.UpdateCurrency(100000L, CurrencyTypes.Coins); // what can be bought changes the menu
        EnergyHandler.GetInstance()!.AddEnergy(1000);
        game.Screen.StartLevel();
        // One run is begun and left before the reference is taken, so that what the first run
        // alone leaves behind already belongs to it.
        game.Screen.RestartLevel();
        game.WaitForMenu();
        var fresh = Describe(game);
        // Ten runs vary the speed from 1 to 3, the length from 2 to 11 seconds and the way out.
        // Runs 0, 3, 6 and 9 leave from the pause panel; the others go on, are lost and return
        // from the result.
        for (var run = 0; run < 10; run++)
        {
            game.Screen.StartLevel();
            GameSpeedController.Instance!.SetGameplaySpeedMultiplier(1 + run % 3);
            Loop.Run(2f + run);
            game.Screen.PauseGame();
            Loop.Run(0.5f);
            if (run % 3 == 0) game.Screen.RestartLevel();
            else game.Screen.ResumeGame();
            if (run % 3 != 0) game.Lose();
            if (run % 3 != 0) game.BackToMenu();
            else game.WaitForMenu();
            Assert.Equal(fresh, Describe(game));
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_run_ends_once()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        Loop.Run(2f);
        // The value is the strength of the blow, not the new amount of hit points, so a million is
        // deadly.
        HpBehaviour.Instance!.SetHpValue(1e6f, null);
        // A skill in flight beats the boss while the fighter is falling.
        Assert.False(game.Screen.Run.TryDecide(RunOutcome.Won));
        // The win arrives after the loss was decided. It must neither raise the chapter nor show
        // its panel, although the routine really runs.
        game.Screen.StartRoutine(game.Screen.LevelComplete());
        game.RunUntil(() => game.Screen.levelFailPanel!.Visible);
        Assert.Equal(0, SaveLoadManager.GetChapter());
        Assert.False(game.Screen.levelCompletePanel!.Visible);
    }

    [Fact]
    public void A_chapter_is_won_once()
    {
        using var game = new PlayedGame();
        game.Win();
        // A second completion of the same run would raise the chapter to 2 if the first did not
        // close the matter.
        game.Screen.StartRoutine(game.Screen.LevelComplete());
        Loop.Run(10f);
        Assert.Equal(1, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void Enemies_that_outlive_the_boss_open_nothing_of_the_next_chapter()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(2));
        game.Screen.StartLevel();
        // The chapter is raised before the panel appears. In this gap the late report of a stage
        // is sent, and the icons must still be those of the chapter just won.
        game.RunUntil(() => SaveLoadManager.GetChapter() == 3);
        StageInducator.instance!.StageInducatorHandler(0, 99);
        game.RunUntil(() => game.Screen.levelCompletePanel!.Visible);
        Assert.True(IsShown(Feature.Ring) && !IsShown(Feature.Giant));

        static bool IsShown(Feature feature) => StageInducator.instance!.completeUnlockedIcons!.Object.FindChild(feature.ToString())!.ActiveSelf;
    }

    [Fact]
    public void Closing_the_window_on_the_panel_pays_the_run()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Coins, 40f);
        game.Screen.RegisterRunCurrencyReward(CurrencyTypes.RedGem, 3f);
        HpBehaviour.Instance!.SetHpValue(1e6f, null);
        Loop.Run(1f); // long before the panel opens
        Loop.Shutdown();
        TestWorld.KillAndLoadSave();
        // The amounts are exactly those registered, so the payout was written at the shutdown
        // although no panel had opened yet.
        Assert.Equal((40f, 3f), (SaveLoadManager.GetCurrency("Coins"), SaveLoadManager.GetCurrency("RedGem")));
    }

    [Theory]
    [InlineData(Exit.Restart, false)] // the pause panel says so
    [InlineData(Exit.CloseWindow, true)]
    [InlineData(Exit.Kill, true)]
    public void A_run_that_the_programs_end_cuts_short_pays_like_a_lost_one(Exit exit, bool pays)
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        Loop.Run(1f);
        StageInducator.instance!.StageInducatorHandler(0, 3);
        game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Coins, 40f);
        // A kill gives no chance to write anything, so whatever it pays has to be in the save
        // before this time is over.
        Loop.Run(1.1f);
        // Read before the exit, because the fight may have added coins to the 40. It is the upper
        // limit for what the save may hold.
        var loot = game.Screen.Run.GetPayout(CurrencyTypes.Coins, x2: false);
        if (exit == Exit.CloseWindow) Loop.Shutdown();
        else if (exit == Exit.Restart)
        {
            game.Screen.RestartLevel();
            game.WaitForMenu();
            Loop.Run(1.1f);
        }
        TestWorld.KillAndLoadSave();
        // Without pay the range shrinks to exactly 0. With pay the 40 must be there, while coins
        // from the last moment before a kill may be missing.
        Assert.InRange(SaveLoadManager.GetCurrency("Coins"), pays ? 40f : 0f, pays ? loot : 0f);
        Assert.Equal(pays, SaveLoadManager.IsTalentMenuUnlockedRaw());
    }

    /// <summary>
    /// Ways for a run to be left. Kill needs no code of its own in the tests, since KillAndLoadSave
    /// follows in each case; Wait plays on through the result panel.
    /// </summary>
    public enum Exit { Restart, CloseWindow, Kill, Wait }

    /// <summary>The third boss pays most: the first ring currency comes from him.</summary>
    [Theory]
    [InlineData(Exit.Restart)]
    [InlineData(Exit.Restart, 0.5f)] // the boss hangs in the air, and his chests have not dropped
    [InlineData(Exit.CloseWindow)]
    [InlineData(Exit.Kill)]
    [InlineData(Exit.Wait)]
    public void A_win_pays_whole_from_the_blow_that_decides_it(Exit exit, float after = 0f)
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(2));
        var energy = SaveManager.Instance!.Data.energy;
        game.Screen.StartLevel();
        // Goes on frame by frame, so that the loop stops in the frame in which the win is decided.
        // Cards on offer are taken on the way, or the run would wait for a choice.
        while (game.Screen.Run.Outcome != RunOutcome.Won)
        {
            Scene.Find<OfferCard>()?.CompleteStat();
            Loop.Run(1f / 30f, 1f / 30f);
        }
        Loop.Run(after);
        switch (exit)
        {
            case Exit.Restart:
                game.Screen.PauseGame();
                game.Screen.RestartLevel();
                game.WaitForMenu();
                // Checked while the game is still running, before the save is read back, to show
                // that the chests are there as soon as the menu is.
                Assert.Equal(2, SaveLoadManager.GetChestValue(ChestTypes.skull)); // not only after the next start
                break;
            case Exit.CloseWindow:
                Loop.Shutdown();
                break;
            case Exit.Wait:
                // The run is already won, so this plays the rest of it up to the panel. After the
                // way back to the menu the rewards must not have been paid a second time.
                game.Win();
                game.BackToMenu();
                Loop.Run(5f);
                break;
        }
        TestWorld.KillAndLoadSave();
        Assert.Equal(3, SaveLoadManager.GetChapter());
        // All exits must end with the same balance: a won chapter leaves no coins, and the third
        // boss brings 500 ring currency.
        Assert.Equal((0f, 500f), (SaveLoadManager.GetCurrency("Coins"), SaveLoadManager.GetCurrency("RingCurrency")));
        Assert.True(SaveLoadManager.GetCurrency("Gem") > 0f);
        Assert.InRange(SaveManager.Instance!.Data.energy - energy, 10, 15);
        Assert.Equal(2, SaveLoadManager.GetChestValue(ChestTypes.skull)); // his own and the one that he carried
        Assert.True(SaveLoadManager.IsUnlockedRaw("eventPassUnlockKey"));
    }

    [Fact]
    public void A_lost_run_tells_what_its_earnings_buy()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Coins, 30f);
        game.Lose();
        Assert.Contains("coins", game.Screen.failAdvice!.Text);
        // Dungeons are still locked, so the advice must not mention them.
        Assert.DoesNotContain("dungeon", game.Screen.failAdvice.Text);
        game.BackToMenu();
        SaveLoadManager.SetUnlocked(DungeonHandler.UnlockSaveKey);
        SaveLoadManager.SetChapter(1);
        // The unlock and the chapter were written straight to the save, so the handler has to be
        // told to look again.
        DungeonHandler.instance!.RefreshDungeonsForSoftRestart();
        var heard = "";
        for (var run = 0; run < 6; run++) // what lasts is named in turn
        {
            game.Lose();
            heard += game.Screen.failAdvice.Text;
            game.BackToMenu();
        }
        Assert.Contains("A dungeon ticket waits.", heard);
    }

    /// <summary>
    /// The advice follows what the coins can pay for. With one arm, 2,000 are not enough for the
    /// next, and health is named; with two, 15,000 still lead to health, while 25,000 reach the
    /// merging of arms.
    /// </summary>
    [Theory]
    // extra arms, coins before the run, what they buy
    [InlineData(0, 1_500, "buy an arm")]
    [InlineData(1, 2_000, "buy health")]
    [InlineData(2, 15_000, "buy health")]
    [InlineData(2, 25_000, "merge your arms")]
    public void A_lost_run_advises_arms_before_health(int arms, int coins, string advice)
    {
        using var game = new PlayedGame();
        SaveLoadManager.SetExtraArmCount(arms);
        // The arms owned and the arms bought are kept as separate numbers, so both are set, as
        // real purchases would leave them.
        for (var i = 0; i < arms; i++) SaveLoadManager.IncreaseExtraArmTotalPurchaseCount();
        CurrenciesHandler.Instance!.UpdateCurrency(coins, CurrencyTypes.Coins);
        game.Lose();
        Assert.Contains(advice, game.Screen.failAdvice!.Text);
    }

    [Fact]
    public void No_page_of_the_menu_opens_behind_the_result_of_a_run()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey));
        game.Lose();
        PlayedGame.Tap("EnergyCounter");
        Loop.Run(0.5f);
        // The button exists while the energy window is open, so finding none means that the tap
        // had no effect behind the result.
        Assert.Null(UiSystem.Find("GoToDungeon"));
        for (var i = 0; i < 2; i++) TestWorld.Press(Key.Escape, 0.5f); // leaves the window, but not the result
        Assert.True(!NoEnergyPanel.Instance!.IsOpen && game.Screen.levelFailPanel!.Visible && !game.Screen.isLoading);
        // The same tap in the menu opens the window. This shows that the search above came back
        // empty because of the result panel and not because of a wrong name.
        game.BackToMenu();
        PlayedGame.Tap("EnergyCounter");
        Loop.Run(0.5f);
        Assert.NotNull(UiSystem.Find("GoToDungeon"));
    }

    [Fact]
    public void The_way_to_double_is_the_one_that_is_open_now()
    {
        using var game = new PlayedGame();
        // Uses up the day's free doublings, so the panel has to offer the way that costs gems.
        SaveLoadManager.SetCalimedRewardedDaily(RewardedType.claimx2Fail, GameManager.Instance!.MaxRewardedClaimX2Fail);
        game.Win();
        Assert.Equal((false, true), (game.Screen.rewardedX2ClaimComplete!.Visible, game.Screen.returnFailButton100GemComplete!.Visible));
        // The panel is open and is not opened again, so the buttons must change in answer to the
        // reset itself.
        GameManager.Instance.ResetAllRewardsPerDay(); // midnight, while he looks at the panel
        Assert.Equal((true, false), (game.Screen.rewardedX2ClaimComplete.Visible, game.Screen.returnFailButton100GemComplete.Visible));
    }

    /// <summary>
    /// In these rows the earnings are multiplied, rounded, doubled if asked, and then reduced by
    /// what was paid before. Rounding comes before doubling: 7 × 1.5 = 10.5 becomes 10 and then 20,
    /// not 21. With 2 of 7 gems already paid, the double gives 14 - 2 = 12.
    /// </summary>
    [Theory]
    // earned, paid before, multiplier, doubled, payout
    [InlineData(CurrencyTypes.Gem, 7, 0, 1.5f, false, 10)] // 10.5 goes to the even neighbour
    [InlineData(CurrencyTypes.Gem, 7, 0, 1.5f, true, 20)]
    [InlineData(CurrencyTypes.Gem, 7, 7, 1f, false, 0)]
    [InlineData(CurrencyTypes.Gem, 7, 7, 1f, true, 7)] // the player paid for the double and gets the difference
    [InlineData(CurrencyTypes.Gem, 7, 2, 1f, true, 12)]
    [InlineData(CurrencyTypes.Coins, 5, 0, 2f, true, 20)]
    [InlineData(CurrencyTypes.ShopGem, 5, 0, 2f, true, 10)] // never doubled
    public void A_lost_run_pays(CurrencyTypes type, int earned, int granted, float multiplier, bool x2, int expected)
    {
        using var world = new TestWorld();
        TestWorld.LoadSave();
        SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
        // The single stop of the slider makes the multiplier of the row the one in force.
        new SceneObject("Energy").Add(new GameEnergyController { sliderStops = [new() { multiplier = multiplier }] });
        var screen = new SceneObject("Screen").Add<InGameUI>();
        screen.StartLevel();
        // Splits the earnings into a part still owed and a part already given, which together make
        // the earned amount. With 7 and 2, for example, 5 are owed.
        screen.RegisterRunCurrencyReward(type, earned - granted);
        screen.RegisterImmediatelyGrantedRunCurrencyReward(type, granted);
        // The outcome has to be settled before the payout is asked for, since a lost and a won run
        // pay by different rules.
        screen.Run.TryDecide(RunOutcome.Lost);
        Assert.Equal(expected, screen.Run.GetPayout(type, x2));
    }

    [Fact]
    public void Leaving_pays_what_the_panel_shows()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Gem, 9f);
        game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Coins, 30f);
        game.Lose();
        // Fighting may have brought coins on top of the 30, so the expected double is taken from
        // what the run really counted.
        var coins = game.Screen.Run.Earned[CurrencyTypes.Coins];
        game.Screen.CompleteX2RewardClaim();
        FilmTaps.SeeToTheEnd();
        Loop.Run(0.6f);
        Assert.Equal("18", game.Screen.failRewards!.rewardHolder.Find(static r => r.type == EndGameRewardType.Gem)!.amount.Text);
        // Leaves before the count on the panel needs to be over. The balance must match the full
        // double of 9 gems and of the coins, and the claim must be counted once.
        game.Screen.LoadBaseScene(); // impatient
        game.WaitForMenu();
        Assert.Equal((18f, 2f * coins), (PlayedGame.Balance(CurrencyTypes.Gem), PlayedGame.Balance(CurrencyTypes.Coins)));
        Assert.Equal(1, SaveLoadManager.GetCalimedRewardedDaily(RewardedType.claimx2Fail));
    }

    [Fact]
    public void Who_clicks_twice_doubles_a_lost_run_once()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Gem, 9f);
        game.Lose();
        CurrenciesHandler.GetInstance()!.UpdateCurrency(1000L, CurrencyTypes.ShopGem);
        for (var click = 0; click < 2; click++) game.Screen.CompleteX2RewardWShopGem();
        game.WaitForMenu();
        // One doubling costs 200 of the 1000 shop gems. The second click comes before the first
        // has finished and must neither cost another 200 nor raise the 18 gems.
        Assert.Equal((800f, 18f), (PlayedGame.Balance(CurrencyTypes.ShopGem), PlayedGame.Balance(CurrencyTypes.Gem)));
    }

    [Fact]
    public void The_menu_is_seen_from_a_camera_that_sways_before_the_fighter()
    {
        using var game = new PlayedGame();
        var brain = Scene.Find<CameraBrain>()!;
        var (left, right) = (0f, 0f);
        // Watches for 12 seconds in half-second steps, so that both ends of the sway are met. The
        // camera stays in front at a z from -15 to -13 and must pass 3 on both sides.
        for (var t = 0f; t < 12f; t += 0.5f)
        {
            Loop.Run(0.5f);
            Assert.InRange(brain.View.Position.Z, -15f, -13f);
            (left, right) = (Math.Min(left, brain.View.Position.X), Math.Max(right, brain.View.Position.X));
        }
        Assert.True(left < -3f && right > 3f);
        var before = brain.View.Position.Length();
        game.Screen.PauseGame();
        // The slider sits in the pause panel, so the camera has to follow it while the game is
        // stopped. At 0.8 it comes more than 2 units nearer.
        Scene.Find<RingCameraController>()!.zoomSlider!.Value = 0.8f;
        Loop.Run(0.1f);
        Assert.True(brain.View.Position.Length() < before - 2f);
    }

    [Fact]
    public void The_player_walks_round_the_fighter_and_the_run_begins_at_the_front()
    {
        using var game = new PlayedGame();
        var (cameras, brain) = (Scene.Find<RingCameraController>()!, Scene.Find<CameraBrain>()!);
        Pointer.Press(new Vector2(300f, 100f));
        Loop.Run(0.05f);
        // Drags from 300 to -650 in steps of 50, slowly enough for the camera to follow each. A
        // single jump would not resemble a finger on the screen.
        for (var x = 300f; x > -700f; x -= 50f)
        {
            Pointer.Position = new Vector2(x, 100f);
            Loop.Run(0.02f);
        }
        Pointer.Release();
        Loop.Run(0.05f);
        Assert.False(game.Screen.levelStarted); // that was no tap
        // A positive z is behind the fighter, as the usual view lies between -15 and -13. Left
        // alone for 12 seconds, the camera comes back to the front.
        Assert.True(brain.View.Position.Z > 5f);
        Loop.Run(12f);
        Assert.InRange(brain.View.Position.Z, -15f, -13f);

        cameras.ToggleAutoRotate();
        Loop.Run(12f);
        Assert.True(brain.View.Position.Z > 5f);
        game.Screen.StartLevel();
        Loop.Run(2f);
        // The automatic turn had carried the camera behind the fighter. The start of a run must
        // bring both the view and the light back to exactly 0.
        Assert.Equal((0f, 0f), (cameras.freeLook!.Turn, Scene.Find<Lighting>()!.Turn));
    }

    [Fact]
    public void A_won_run_shows_the_gold_that_the_fight_counted()
    {
        using var game = new PlayedGame();
        CurrenciesHandler.GetInstance()!.UpdateCurrency(70L, CurrencyTypes.Coins);
        game.Win();
        var gold = game.Screen.comleteRewards!.rewardHolder.First(static r => r.type == EndGameRewardType.Gold).amount.Text;
        // The panel shows the balance at hand plus the coins of the run, here 70 and whatever was
        // earned. These coins do not stay: back in the menu the balance is 0.
        Assert.Equal(ClaimMultiplier.FormatClaimValue(70 + game.Screen.Run.Earned[CurrencyTypes.Coins]), gold);
        game.BackToMenu();
        Assert.Equal(0f, PlayedGame.Balance(CurrencyTypes.Coins));
    }

    [Fact]
    public void What_a_lost_run_multiplied_can_be_read_in_every_window()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey));
        // Energy put on the run raises its multiplier above 1, without which the rows would have
        // no badges to measure.
        PlayedGame.Tap("MoreEnergy");
        PlayedGame.Tap("MoreEnergy");
        PlayedGame.Tap("StartEnergy");
        foreach (var type in RunRewards.Currencies) game.Screen.Run.Earned.Add(type, 1234); // two rows
        // Starts the result directly, without a fight, so that the amounts are the 1234 given to
        // each currency. Long numbers and many rows make the layout as tight as the test needs.
        game.Screen.StartRoutine(game.Screen.LevelFail());
        Loop.Run(8f);
        var panel = game.Screen.failRewards!;
        // From wide to narrow and upright, each size gets a second to settle. A badge must keep
        // its text on one line and touch neither the multiplier nor another visible row.
        foreach (var (width, height) in ((float, float)[])[(1280f, 720f), (1920f, 1080f), (2560f, 1080f), (800f, 480f), (400f, 700f), (720f, 1560f)])
        {
            UiSystem.Resize(width, height);
            Loop.Run(1f);
            var badges = panel.rewardHolder.FindAll(static r => r.holderMultiplier is { Visible: true });
            // Without enough badges the checks in the loop below would pass on an almost empty
            // panel.
            Assert.True(badges.Count > 5);
            foreach (var row in badges)
            {
                var (badge, text) = (row.holderMultiplier!.CanvasRect, row.bonusText!);
                Assert.Equal(1, text.Layout(text.LocalRect.Size).Lines);
                Assert.False(badge.Overlaps(panel.multiplierHolder!.CanvasRect), $"{width} x {height}: the multiplier covers {row.type}.");
                Assert.DoesNotContain(panel.rewardHolder, other => other.holder.Visible && other != row && other.holder.CanvasRect.Overlaps(badge));
            }
        }
    }

    [Fact]
    public void An_upright_result_leaves_the_fighter_in_sight()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey));
        var fighter = PlayerBehaviour.Instance!.Transform;
        PlayedGame.Tap("MoreEnergy");
        PlayedGame.Tap("StartEnergy");
        game.Win();
        Loop.Run(8f);
        // He is 2.3 high, and cheers on tiptoe.
        Assert.True(HeightOf(2.6f) < game.Screen.comleteRewards!.multiplierHolder!.CanvasRect.Min.Y, "The multiplier lies on his head.");
        game.BackToMenu();
        PlayedGame.Tap("StartEnergy");
        game.Lose();
        Loop.Run(3f);
        // After a loss the fighter lies stretched along the z axis. Points 1.1 to either side of
        // him must both fall between the top of the rewards and the bottom of the multiplier, so
        // that the panel covers neither end of him.
        foreach (var height in (float[])[1560f, 1260f, 1080f])
        {
            UiSystem.Resize(720f, height);
            Loop.Run(1f);
            var (head, rewards) = (game.Screen.failRewards!.multiplierHolder!.CanvasRect, game.Screen.failRewards.Get<UiNode>()!.CanvasRect);
            Assert.InRange(HeightOf(0.2f, away: 1.1f), rewards.Max.Y, head.Min.Y); // his feet
            Assert.InRange(HeightOf(0.2f, away: -1.1f), rewards.Max.Y, head.Min.Y);
        }

        // Gives the height on the canvas, growing upwards, of a point above the fighter's
        // position. Both distances are in his own measure and grow with his scale.
        float HeightOf(float part, float away = 0f) =>
            UiSystem.WorldToCanvas(fighter.Position + new Vector3(0f, part, away) * fighter.LocalScale.Y)!.Value.Y;
    }

    [Fact]
    public void Nothing_can_be_started_before_the_menu_is_seen()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        game.Screen.RestartLevel();
        // The curtain has to be closed first, so that the attempts below fall into the time when
        // the menu is loaded but not yet seen.
        game.RunUntil(static () => Transition.Instance!.IsClosed);
        for (var t = 0f; t < 5f && game.Screen.isLoading; t += 0.05f)
        {
            game.Screen.StartLevel();
            // The flag of the run just left may still be set during loading, so a started run
            // counts as wrong once loading is over. The tap is tried again every 0.05 seconds
            // until then.
            Assert.False(game.Screen.levelStarted && !game.Screen.isLoading);
            Loop.Run(0.05f);
        }
        Assert.Equal((false, false), (game.Screen.isLoading, Transition.Instance!.IsClosed));
        Assert.True(UiSystem.Find("TAP TO START") is { IsCovered: false });
    }

    [Fact]
    public void The_boss_of_a_fight_is_not_heard_in_the_menu()
    {
        using var game = new PlayedGame();
        game.Lose();
        // Set after the loss, as if a late boss had turned the music up again; the way to the menu
        // has to bring it down to 0.
        Sounds.Intensity = AudioManager.BossMusic;
        game.Screen.LoadBaseSceneAfterFailInterstitial();
        Loop.Run(5f);
        Assert.Equal(0, Sounds.Intensity);
    }

    [Fact]
    public void The_music_of_a_fight_only_gets_quieter_on_the_way_to_the_menu()
    {
        using var game = new PlayedGame();
        game.Lose();
        var audio = AudioManager.Instance!;
        var track = Array.Find(audio.sounds, s => s.name == audio.currentBackground)!;
        var last = track.source.Volume;
        Assert.True(last > 0f);
        game.Screen.LoadBaseSceneAfterFailInterstitial();
        for (var t = 0f; t < 10f; t += 0.05f)
        {
            Loop.Run(0.05f);
            // The comparison holds for one track. As soon as the menu's music takes over, the loop
            // stops, and the last check makes sure that this happened within the 10 seconds.
            if (audio.currentBackground != track.name) break;
            // The small allowance covers rounding; any real rise between two looks would be heard
            // as the fight coming back.
            Assert.True(track.source.Volume <= last + 0.001f);
            last = track.source.Volume;
        }
        Assert.NotEqual(track.name, audio.currentBackground);
    }

    [Fact]
    public void Without_vibration_the_picture_stands_still()
    {
        using var game = new PlayedGame();
        // The same switch governs the vibration and the shaking of the picture, so a shake asked
        // for while it is off must leave the noise of each camera at 0.
        game.Screen.pausePanel!.hapticToggle.Set(false);
        CamFollower.Instance!.ShakeCam(1f, 2f);
        Assert.All(CamFollower.Instance.camSetter, static c => Assert.Equal(0f, (c.camvirtual ?? c.freeLook)!.NoiseAmplitude));
        // No second shake is asked for: switching on must by itself make the picture move, so that
        // the player notices the effect of his choice.
        game.Screen.pausePanel!.hapticToggle.Set(true);
        Assert.Contains(CamFollower.Instance.camSetter, static c => (c.camvirtual ?? c.freeLook)!.NoiseAmplitude > 0f);
    }

    [Fact]
    public void A_failed_advertisement_leaves_the_panel_usable()
    {
        using var game = new PlayedGame();
        game.Lose();
        // The next advertisement fails before it starts. The doubling must then release its button
        // again, and the way to the menu must stay open.
        FilmTaps.Network.NextFate = FilmNetwork.Fate.FailsToStart;
        game.Screen.CompleteX2RewardClaim();
        Assert.True(game.Screen.rewardedX2Claim!.Interactable);
        game.BackToMenu();
    }

    [Fact]
    public void A_pause_leaves_the_muffle_as_it_was()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        // The second round enters the pause with the sound already muffled, as during a level-up.
        // A pause that simply cleared the filter at its end would pass the first round and fail
        // this one.
        foreach (var isMuffled in (bool[])[false, true])
        {
            if (isMuffled) AudioManager.Instance!.LevelUpFadeIn();
            game.Screen.PauseGame();
            Loop.Run(1f);
            Assert.True(Sounds.LowPass < Sounds.Unfiltered);
            game.Screen.ResumeGame();
            Loop.Run(2f);
            Assert.Equal(isMuffled, Sounds.LowPass < Sounds.Unfiltered);
        }
    }

    [Fact]
    public void What_came_in_the_menu_is_counted_from_the_first_moment_of_a_run()
    {
        using var game = new PlayedGame();
        // A first run lets the counters take their values. The 5 gems come between the runs, and a
        // single frame of the second must be enough to show them instead of the old number.
        game.Screen.StartLevel();
        Loop.Run(0.5f);
        game.BackToMenu();
        CurrenciesHandler.GetInstance()!.UpdateCurrency(5L, CurrencyTypes.Gem);
        game.Screen.StartLevel();
        Loop.Run(1f / 30f);
        Assert.Equal("5", Scene.ComponentsOf<RunBalance>().Cast<RunBalance>().First(c => c.type == CurrencyTypes.Gem).counter.Text);
    }

    [Fact]
    public void Nothing_runs_behind_the_pause_panel()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        GameSpeedController.Instance!.PlayTimedSlowMotion(0.05f, 1.5f, 0.5f);
        Loop.Run(0.5f);
        game.Screen.PauseGame();
        var now = Time.Now;
        Loop.Run(10f);
        // Setting the base speed during a pause must be kept for later and not start the clock
        // behind the panel.
        GameSpeedController.Instance.SetBaseTimeScale(1f);
        Loop.Run(1f);
        Assert.Equal(now, Time.Now);
        // A slow motion asked for during the pause begins with the resume. One second later it
        // still holds at 0.05, and after 2.5 seconds in all the speed is back at 1.
        GameSpeedController.Instance.PlayTimedSlowMotion(0.05f, 1.5f, 0.5f);
        game.Screen.ResumeGame();
        Loop.Run(1f);
        Assert.Equal(0.05f, Time.Scale, 0.001f);
        Loop.Run(1.5f);
        Assert.Equal(1f, Time.Scale);
    }

    [Fact]
    public void The_chosen_speed_counts_only_while_a_run_is_played()
    {
        using var game = new PlayedGame();
        var speed = GameSpeedController.Instance!;
        SaveLoadManager.SetSpeedUpMultiplier(3f);
        game.Screen.StartLevel();
        Assert.Equal(2f, Time.Scale); // triple speed belongs to the weekly boost
        WeeklyShopManager.Instance!.ActivateFromPurchase();
        // The fixed step grows with the speed, 3 × 0.02 = 0.06, so a faster run does not need more
        // physics steps for each real second.
        Assert.Equal((3f, 0.06f), (Time.Scale, Time.FixedStep));
        speed.ToggleDoubleSpeed();
        Assert.Equal(1f, Time.Scale);
        speed.ToggleDoubleSpeed();
        game.Lose();
        // The result is shown at normal speed whatever was chosen. The next run takes the choice
        // up again, and after the two toggles that is 2 and no longer 3.
        Assert.Equal(1f, Time.Scale);
        game.BackToMenu();
        game.Screen.StartLevel();
        Assert.Equal(2f, Time.Scale);
    }

    [Fact]
    public void Energy_and_shop_open_after_the_fifth_free_run()
    {
        using var game = new PlayedGame();
        for (var run = 1; run <= 5; run++)
        {
            // Checked before each of the five runs, so both locks have to hold until the fifth is
            // over. If the second tap counted as a run, they would open after the third, and the
            // fourth round would fail here.
            Assert.False(SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey));
            game.Screen.StartLevel();
            game.Screen.StartLevel(); // a second tap
            game.Screen.RestartLevel();
            game.WaitForMenu();
        }
        Assert.True(SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey) && SaveLoadManager.IsUnlocked(GameManager.ShopPanelUnlockKey));
    }

    /// <summary>
    /// Writes down what a run could leave behind, one subject to a line, so that a failed
    /// comparison points to the part that differs. It reads the state and changes nothing. A new
    /// kind of run state has to be added here to be covered by the comparison.
    /// </summary>
    private static string Describe(PlayedGame game)
    {
        var db = GameManager.Instance!.statDB;
        // The last line lists the names of what is visible on the screen, sorted and without
        // repeats, so that neither the drawing order nor the number of equal nodes counts as a
        // difference.
        return string.Join('\n',
            $"outcome {game.Screen.Run.Outcome}, finished {game.Screen.levelFinished}, stopped {GameManager.Instance.IsGameStopped}",
            $"time {Time.Scale}, step {Time.FixedStep}, speed {GameSpeedController.Instance!.GameplaySpeedMultiplier}",
            $"hit points {HpBehaviour.Instance!.TotalHp}, dead {PlayerBehaviour.Instance!.IsDead}, arms {PlayerBehaviour.Instance.ArmCount}, level " +
                $"{PowerBarBehaviour.Instance.GetLevel}",
            string.Join(' ', Enum.GetValues<PlayerStatType>().Select(t => $"{t} {PlayerStatController.instance!.GetCurrentStatValue(t)}")),
            $"skills {db.ownedSkills.Count}, upgrades {db.ownedActiveUpgrades.Count}",
            $"enemies {EnemyCreator.instance!.GetAliveRegularEnemyCount()}, stage {EnemyCreator.instance.DisplayStage}, bar " +
                $"{StageInducator.instance!.stageSlider!.Value}",
            $"earned {string.Join(' ', RunRewards.Currencies.Select(t => game.Screen.Run.Earned[t]))}, energy {game.Screen.Run.Earned.Energy}",
            $"view {Scene.Find<CameraBrain>()!.Live!.Object.Name}, muffled {Sounds.LowPass < Sounds.Unfiltered}",
            "shown " + string.Join(' ', UiSystem.Drawn.Where(n => n.CanvasAlpha > 0f).Select(n => n.Object.Name).Distinct().Order()));
    }
}
