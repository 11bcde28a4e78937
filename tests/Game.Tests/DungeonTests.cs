/*
 * Plays dungeons the way a player does: Open writes a save, restarts the game and shows the list,
 * Enter clicks a card and its play button, and Leave clicks the button of the result panel and
 * expects the menu's scene again. Between these steps Loop.Run advances the game, since scenes,
 * countdowns and rewards need time. Tests compare tickets and level through State, in several
 * cases after Restart, which shows that a result was saved and not just held in memory. A fresh
 * save has two tickets and level 1 for the car.
 */
namespace Korvane.Tests;

/// <summary>Dungeons from the menu's list to the result and back, in the real scenes.</summary>
public sealed class DungeonTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose()
    {
        // The flag is static and would carry over into the next test, so it is cleared here, where
        // a failed test passes too.
        CheatBehaviour.combatCheatActive = false;
        _world.Dispose();
    }

    /// <summary>
    /// These look the instance up at each use, because a restart or a change of scene puts other
    /// objects in its place.
    /// </summary>
    private static DungeonHandler Dungeons => DungeonHandler.instance!;
    private static Dungeon Car => Dungeons.Dungeons[0];
    private static DungeonInfoPopUp PopUp => Dungeons.infoPopUp!;
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;

    private static void Start()
    {
        Game.GameBoot.Start();
        Loop.Run(0.1f);
    }

    /// <summary>
    /// Chapter 5 is far enough for the pets' test to enter each dungeon; at chapter 3 the fourth is
    /// still shut.
    /// </summary>
    private static void Open(int chapter = 5)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        SaveLoadManager.SetTutorial("Firslogin", 1); // or the first run would start by itself
        // Has to come before Restart, which forgets the prefs in memory and starts from the stored
        // ones.
        SavePrefs.Save();
        Restart();
        InGameUIMenuController.instance!.ActivateDungeon();
        Loop.Run(0.1f);
    }

    private static void Restart()
    {
        Loop.Reset();
        PlatformPrefs.Forget();
        Start();
    }

    private static void Enter(Dungeon card)
    {
        card.button.Click();
        PopUp.playButton.Click();
        Loop.Run(1f);
        Assert.Equal(card.dungeonInfo.dungeonName, Scene.Name);
    }

    /// <summary>Waits for a panel and leaves through its button.</summary>
    private static void Leave(string button)
    {
        Loop.Run(1f);
        UiSystem.Find(button)!.Value.Node.Object.GetInParents<Button>()!.Click();
        Loop.Run(1.5f);
        Assert.Equal(InGameUI.FightScene, Scene.Name);
    }

    private static (int Tickets, int Level) State(Dungeon card) => (card.TicketCount, card.Level);

    /// <summary>
    /// Without a fixed step the amount grows by a factor of 1.5 for each level after the first:
    /// level 3 pays 100 · 1.5 · 1.5 = 225, and 5 · 2.25 = 11.25 becomes 11. With a step of 5, level
    /// 4 pays 10 + 3 · 5 = 25. What would outgrow an int stops at int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 0, 100)] // level 0 pays like level 1
    [InlineData(0, 100, 3, 225)]
    [InlineData(0, 3, 2, 4)]     // 4.5 and 7.5 go to their even neighbours
    [InlineData(0, 5, 2, 8)]
    [InlineData(0, 5, 3, 11)]
    [InlineData(5, 10, 4, 25)]   // a fixed step replaces the multiplier
    [InlineData(0, 100, 5000, int.MaxValue)]
    public void A_dungeon_pays_by_the_level_played(int add, int amount, int level, int expected) =>
        Assert.Equal(expected, new DungeonInfo { rewardAddPerLevel = add }.GetRewardAmount(amount, level));

    [Fact]
    public void A_wrecked_car_costs_a_ticket_and_pays_the_level_that_was_played()
    {
        Open();
        Enter(Car);
        Loop.Run(3.5f);
        Assert.True(CurrentRun.Instance!.IsStarted);
        var car = DungeonCarCreator.Instance!.CurrentCar!;
        CheatBehaviour.combatCheatActive = true;
        Loop.Run(3f);
        Assert.False(car.IsAlive());
        Assert.False(DungeonGameController.Instance!.HandleDungeonFail()); // the first verdict counts
        Loop.Run(4f); // the rewards land before the player goes on
        var coins = Purse.GetAmount(CurrencyTypes.Coins);
        Assert.Equal(DungeonTable.Create()[0].rewards[0].amount, coins);

        Leave("CLAIM");
        Assert.Equal((1, 2), State(Car));
        Assert.True(PopUp.window.IsOpen && Dungeons.IsDungeonActivated);
        // The restart proves that the spent ticket and the new level were saved, and that the
        // pop-up does not open again without a dungeon to come back from.
        Restart();
        Assert.Equal((1, 2), State(Car));
        Assert.False(PopUp.window.IsOpen);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1560)]
    public void The_first_look_into_a_dungeon_shows_the_fighter_below_its_bars(int width, int height)
    {
        Open();
        UiSystem.Resize(width, height);
        Enter(Car);
        var fighter = PlayerBehaviour.Instance!.Transform;
        var forehead = UiSystem.WorldToCanvas(fighter.Position + Vector3.UnitY * (2.1f * fighter.LocalScale.Y))!.Value;
        var bars = Scene.Find<DungeonCarTimer>()!.timerSlider!.Get<UiNode>()!.CanvasRect;
        // Canvas Y grows upwards, so the top of the head, 2.1 units above the feet at scale 1,
        // must have the smaller value.
        Assert.True(forehead.Y < bars.Min.Y, $"{forehead} {bars}");
    }

    [Fact]
    public void The_fighter_brings_all_he_owns()
    {
        Open();
        // Each source of damage is added on top of the last and the result noted, so the chain of
        // comparisons shows that each one counts.
        var bare = PlayerStatController.instance!.Damage;
        DBManager.Instance.AddItem(new ItemDB.Reward(ItemSlot.Gloves, 0, 1, ItemRarity.Legendary), isUsing: true);
        var item = PlayerStatController.instance.Damage;
        RingUpgradeController.Instance!.PurchaseCount = 400;
        var ring = PlayerStatController.instance.Damage;
        foreach (var card in SkillHandler.Instance!.skillCards) card.CollectCard();
        SkillHandler.Instance.QuickEquip();
        var pets = PlayerStatController.instance.Damage;
        Assert.True(bare < item && item < ring && ring < pets, $"{bare} {item} {ring} {pets}");
        Enter(Car);
        Assert.Equal(pets, PlayerStatController.instance!.Damage, 0.01f);
        // With the menu's handlers gone, the equal damage can only come from what was saved or
        // kept outside them.
        Assert.True(ItemPanelHandler.Instance is null && SkillHandler.Instance is null && RingUpgradeController.Instance is null); // without a page of the menu
    }

    [Fact]
    public void Pets_fight_in_every_dungeon()
    {
        Open();
        foreach (var card in SkillHandler.Instance!.skillCards) card.CollectCard();
        SkillHandler.Instance.QuickEquip();
        for (var i = 0; i < Dungeons.Dungeons.Count; i++)
        {
            Enter(Dungeons.Dungeons[i]);
            // With the fighter switched off, he cannot clear the field before a pet has hit.
            PlayerBehaviour.Instance!.Enabled = false;
            var hits = 0;
            for (var t = 0f; t < 20f && hits == 0; t += 0.1f)
            {
                // Open offers hold up the start of the fight, so one is completed in each round.
                Scene.Find<OfferCard>()?.CompleteStat();
                Loop.Run(0.1f);
                // A projectile whose model is hidden is counted as a hit; the loop looks every 0.1
                // s and gives up after 20 s.
                hits = Scene.ComponentsOf<PetHsProjectile>().Cast<PetHsProjectile>().Count(static shot => shot.model is { Enabled: false });
            }
            Assert.True(hits > 0, Scene.Name);
            DungeonHandler.NotifyExitDungeon();
            Loop.Run(1.5f);
        }
    }

    [Fact]
    public void Quick_fingers_at_the_upgrades_still_see_the_whole_countdown()
    {
        Open();
        Enter(Dungeons.Dungeons[1]);
        while (DungeonGameController.Instance!.ShouldBlockDungeonStart)
        {
            if (UiSystem.Find("OfferCard") is { IsCovered: false } card) card.Node.Object.GetInParents<Button>()!.Click();
            Loop.Run(1f / 60f);
        }
        // The three seconds count from the moment the last offer is gone: at 2.9 s the run must
        // still wait, at 3.1 s it must have begun.
        Loop.Run(2.9f);
        Assert.False(CurrentRun.Instance!.IsStarted);
        Loop.Run(0.2f);
        Assert.True(CurrentRun.Instance.IsStarted);
    }

    [Fact]
    public void A_lost_dungeon_costs_nothing()
    {
        Open();
        Enter(Car);
        // A million health keeps the car whole until its time runs out, which happens within the
        // 15 s below.
        DungeonCarCreator.Instance!.CurrentCar!.carHpControl!.CreateEnemy(1e6f);
        Loop.Run(15f);
        Leave("TRY AGAIN");
        Assert.Equal((2, 1), State(Car));
        Assert.True(PopUp.window.IsOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_was_closed_inside_a_dungeon_starts_in_the_menu(bool isKilled)
    {
        Open();
        Enter(Car);
        // Leaves without a verdict. The ticket is spent with the win and not at the entrance, so
        // both are still there.
        Restart();
        Assert.Equal((2, 1), State(Car));
        Assert.False(DungeonHandler.HasActiveDungeon() || PopUp.window.IsOpen);

        // Not so a win, from its first moment on.
        InGameUIMenuController.instance!.ActivateDungeon();
        Loop.Run(0.1f);
        Enter(Car);
        DungeonGameController.Instance!.HandleDungeonSuccess();
        // Killed, the game gets a single frame and no shutdown; otherwise it is shut down at once
        // without a frame. Both ways the win has to be in the save.
        if (isKilled) Loop.Run(1f / 60f);
        else Loop.Shutdown();
        Restart();
        Assert.Equal((1, 2), State(Car));
        Assert.Equal(DungeonTable.Create()[0].rewards[0].amount, Purse.GetAmount(CurrencyTypes.Coins));
    }

    [Fact]
    public void Who_wins_after_midnight_has_come_with_a_ticket_of_the_old_day()
    {
        Open();
        Enter(Car);
        Clock.Source = static () => new DateTimeOffset(2031, 5, 21, 0, 0, 1, TimeSpan.Zero);
        // Lets the game notice the new day and refill the tickets. The win then takes none of
        // them, so two remain while the level still rises.
        Loop.Run(0.1f);
        DungeonGameController.Instance!.HandleDungeonSuccess();
        Loop.Run(4f);
        Leave("CLAIM");
        Assert.Equal((2, 2), State(Car));
    }

    [Fact]
    public void A_sweep_pays_the_last_level_won_and_a_skip_the_present_one()
    {
        Open();
        Car.IncreaseLevel();
        Car.IncreaseLevel();
        Car.button.Click();
        PopUp.PreviousLevel();
        // From level 3 the first step back shows 2 and the second changes nothing, as only the
        // last level won can be swept.
        PopUp.PreviousLevel();
        Assert.Equal(2, PopUp.DisplayedLevel);
        PopUp.SkipWithPower(); // only the present level
        PopUp.sweepButton.Click();
        Assert.Equal((1, 3), State(Car));
        AssertShown(level: 2);

        // Asks for exactly the power the player has, with no rise per level, so the skip is just
        // allowed. It spends the last ticket and raises the level to 4, but pays for level 3.
        Car.dungeonInfo.baseSkipGlobalPower = DungeonInfoPopUp.GetPlayerGlobalPower();
        Car.dungeonInfo.skipGlobalPowerIncreasePerLevel = 0f;
        Car.button.Click();
        PopUp.skipButton.Click();
        Assert.Equal((0, 4), State(Car));
        AssertShown(level: 3);
    }

    private static void AssertShown(int level)
    {
        var info = Car.dungeonInfo;
        Loop.Run(1f);
        Assert.Equal(info.GetRewardAmount(info.uniqueReward.amount, level),
            int.Parse(Dungeons.sweepRewardPanel!.Shown[0].rewardTxt.Text, System.Globalization.CultureInfo.InvariantCulture));
    }

    [Fact]
    public void Without_tickets_a_film_pays_one_until_the_day_has_none_left()
    {
        Open();
        for (var i = 0; i < Car.dungeonInfo.maximumTicketCount; i++) Car.SpendTicket();
        Car.button.Click();
        for (var claimed = 0; claimed < FilmTable.TicketsPerDay; claimed++)
        {
            Assert.True(PopUp.rewardedDungeonPlay.Visible && !PopUp.playButton.Visible);
            GameManager.Instance!.RewardedClaimed(Car.dungeonInfo.rewardedType);
            Car.AddTickets();
            // The film's ticket is spent at once, so that the pop-up, opened again to refresh its
            // buttons, is back at none and offers the next film.
            Car.SpendTicket();
            PopUp.OpenPopUp(Car);
        }
        Assert.True(!PopUp.rewardedDungeonPlay.Visible && PopUp.playButton is { Visible: true, Look: Look.Quiet });
        PopUp.Play();
        Assert.True(PopUp.window.IsOpen);

        // Midnight: the open pop-up shows the new tickets.
        Clock.Source = static () => new DateTimeOffset(2031, 5, 21, 12, 0, 1, TimeSpan.Zero);
        Loop.Run(0.1f);
        Assert.Equal(("2/2", Look.Go), (PopUp.chancesTxt.Text, PopUp.playButton.Look));
        Assert.Equal(0, SaveLoadManager.GetCalimedRewardedDaily(Car.dungeonInfo.rewardedType));

        // So does a start on the next day.
        GameManager.Instance!.RewardedClaimed(Car.dungeonInfo.rewardedType);
        Car.SpendTicket();
        Clock.Source = static () => new DateTimeOffset(2031, 5, 22, 12, 0, 1, TimeSpan.Zero);
        Restart();
        Assert.Equal((2, 0), (Car.TicketCount, SaveLoadManager.GetCalimedRewardedDaily(Car.dungeonInfo.rewardedType)));

        // A clock that is set back gives nothing, now or at the next start.
        Car.SpendTicket();
        Loop.Run(0.1f);
        Clock.Source = static () => new DateTimeOffset(2031, 5, 19, 12, 0, 0, TimeSpan.Zero);
        Restart();
        // Two tickets less the one spent; a refill would show 2.
        Assert.Equal(1, Car.TicketCount);
    }

    [Fact]
    public void Chapters_open_the_dungeons_one_by_one()
    {
        Open(chapter: 0);
        Assert.Equal([true, false, false, false], Dungeons.Dungeons.Select(d => d.button.Interactable));
        SaveLoadManager.SetChapter(3);
        Dungeons.RefreshDungeonsForSoftRestart();
        Assert.Equal([true, true, true, false], Dungeons.Dungeons.Select(d => d.button.Interactable));
    }

    [Fact]
    public void The_stick_walks_a_character_off_an_edge_and_down()
    {
        ArenaColliders.Build();
        var stick = Kit.Canvas("Stick").Group("Joystick", 200f, 200f);
        var joystick = stick.Object.Add(new Joystick { knob = stick.Group("Knob") });
        var walker = new SceneObject("Walker").Add(new MovementHandler { joystick = joystick });
        walker.Transform.Position = new Vector3(3f, 0f, 0f);
        Loop.Run(0.1f);
        Pointer.Press(new Vector2(4f, 0f)); // within the dead zone
        Loop.Run(0.5f);
        Assert.Equal(new Vector3(3f, 0f, 0f), walker.PlayerPosition);
        Pointer.Position = new Vector2(500f, 0f); // beyond the rim is as far as the rim
        // Going from 3 to 8 in this second makes 5 units per second; a stick pulled past its rim
        // must not go faster.
        Loop.Run(1f);
        Assert.Equal(8f, walker.PlayerPosition.X, 0.1f);
        Assert.Equal(ArenaPlan.GroundLevel, walker.PlayerPosition.Y, 0.01f);
        Assert.Equal(90f, Geometry.YawOf(walker.Transform.Forward), 0.1f);
        Pointer.Release();
        Loop.Run(0.5f);
        Assert.Equal(8f, walker.PlayerPosition.X, 0.2f);
    }
}
