/*
 * Plays the league in a started game: the tests click upgrades, run the loop for the animations
 * and read totals, prizes and titles. Ten upgrades complete a point and pay a prize; thirty
 * complete a stage, clear the three buttons and raise the title. Several tests break off in the
 * middle of an animation, because progress and prizes must not depend on its end. The constructor
 * starts the game twice, with a save in between.
 */
namespace Korvane.Tests;

/// <summary>The ladder of the league, its prizes and the panels that show them, in the real menu.</summary>
public sealed class LeagueTests : IDisposable
{
    private readonly TestWorld _world = new();

    public LeagueTests()
    {
        Start();
        // The first start is saved before everything is reset, so that the second one finds a save
        // and is not a first start again.
        SaveManager.Instance!.SaveGame();
        Loop.Reset();
        PlatformPrefs.Forget();
        Start(); // the very first start leads straight into a fight
        CurrenciesHandler.Instance!.UpdateCurrency(100_000L, CurrencyTypes.Gem);
    }

    private static void Start()
    {
        Game.GameBoot.Start();
        Loop.Run(1.5f);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// These are properties and not fields because a test may start the game anew; each use then
    /// finds the current instance.
    /// </summary>
    private static TalentUpgradeSystem Ladder => TalentUpgradeSystem.Instance!;
    private static TalentEarnedPanelHandler Panels => TalentEarnedPanelHandler.Instance!;
    private static PellowickTalentDB Prizes => GameManager.Instance!.pellyTalentDB;

    private static void Open()
    {
        Scene.ComponentsOf<KitWindow>().Cast<KitWindow>().First(w => w.Object.Name == "LeagueWindow").Open();
        Loop.Run(0.1f);
    }

    private static void Upgrade(int times)
    {
        for (var i = 0; i < times; i++)
        {
            // The clicks go round the three buttons, so nine upgrades raise each by 3. Do not ask
            // for more than the tenth in one call: the buttons are locked while a point is
            // completed.
            Ladder.incrementalButtons[i % 3].button.Click();
            Loop.Run(0.15f);
        }
    }

    private static void TapUntil(Func<bool> isDone)
    {
        // Asks before each tap, so nothing is pressed once the goal is reached. After 60 taps,
        // about 25 s of game time, it gives up and the assertion fails instead of the test
        // hanging.
        for (var i = 0; i < 60 && !isDone(); i++)
        {
            Pointer.Press(default);
            Loop.Run(0.02f);
            Pointer.Release();
            Loop.Run(0.4f);
        }
        Assert.True(isDone());
    }

    [Fact]
    public void A_kill_never_keeps_the_tenth_upgrade_without_its_prize()
    {
        Open();
        Upgrade(9);
        Loop.Run(2f);
        Ladder.incrementalButtons[0].button.Click();
        Loop.Run(0.03f); // the bar is still filling
        // Reset and Forget without SaveGame stand for a killed program. The tenth upgrade and its
        // prize must both have been stored by the click itself, not by the end of the animation.
        Loop.Reset();
        PlatformPrefs.Forget();
        Start();
        Assert.Equal((10, 1), (SaveLoadManager.GetTotalTalentUpgrade(), Prizes.collectedTalentReview.Count));
    }

    /// <summary>
    /// A stage takes 30 upgrades: 89 / 30 + 1 = 3 and 90 / 30 + 1 = 4, rounded down. The result is
    /// held between 1 and 78, which covers -5 and 999999. The number in the title counts from the
    /// first stage of its league: Champion begins at stage 54, so stage 77 is Champion-24.
    /// </summary>
    [Theory]
    [InlineData(-5, 1, "Rookie-1")]
    [InlineData(89, 3, "Rookie-3")]
    [InlineData(90, 4, "Amateur-1")]
    [InlineData(240, 9, "Prospect-1")]
    [InlineData(540, 19, "Contender-1")]
    [InlineData(2309, 77, "Champion-24")]
    [InlineData(999999, 78, "Champion-25")]
    public void Upgrades_make_a_title(int upgrades, int stage, string title)
    {
        Assert.Equal(stage, TalentTitleUtility.GetCurrentTalentStageOrder(upgrades));
        Assert.Equal(title, TalentTitleUtility.GetGeneralTalentTitle(upgrades));
    }

    [Fact]
    public void Ten_upgrades_pay_a_prize_and_thirty_begin_anew()
    {
        Open();
        var (health, power) = (PlayerStatController.instance!.MaxHP, PlayerStatController.instance.Damage);
        Upgrade(9);
        // Nine upgrades already raise health and damage, but the prize waits for the tenth.
        Assert.Empty(Prizes.collectedTalentReview);
        Assert.True(PlayerStatController.instance.MaxHP > health && PlayerStatController.instance.Damage > power);

        Upgrade(1);
        Assert.False(Ladder.incrementalButtons[0].button.Interactable); // while the point is completed
        // The prize is collected while the point is still being completed, and it is the first one
        // in the table.
        Assert.Equal(Prizes.allTalentReview[0].prizeTalents[0].type, Assert.Single(Prizes.collectedTalentReview).type);
        Loop.Run(2f);
        // A completed point moves the ladder by one PointDistance, here within a tolerance of half
        // a unit.
        Assert.Equal(-TalentUpgradeSystem.PointDistance, Ladder.holderUiobje.Position.Y, 0.5f);
        Assert.True(Ladder.incrementalButtons[0].button.Interactable);

        TapUntil(() => !TalentEarnedPanelHandler.IsAdvanceSequenceActive);
        for (var i = 0; i < 20; i++)
        {
            // Takes the first button that accepts a click, so the test does not depend on how the
            // upgrades are spread. The passes 9 and 19 are the 20th and 30th upgrade and get 2.5
            // s, because they complete a point.
            Ladder.incrementalButtons.First(b => b.button.Interactable).button.Click();
            Loop.Run(i % 10 == 9 ? 2.5f : 0.15f);
        }
        Assert.Equal(30, SaveLoadManager.GetTotalTalentUpgrade());
        // The buttons go back to 0 while the total stays at 30, and the title comes from the
        // total: 30 / 30 + 1 = 2.
        Assert.All(Ladder.incrementalButtons, b => Assert.Equal(0, SaveLoadManager.GetTalentIncrmeental(b.id)));
        Assert.Equal("Rookie-2", Ladder.generalTalentTitle!.Text);
    }

    [Fact]
    public void Upgrades_at_their_best_begin_anew_when_the_program_was_cut_off_before()
    {
        // Builds the state between the thirtieth upgrade and the clearing of the buttons: a total
        // of 30 with all three still at 10. Opening the window has to finish that step, or no
        // button could be clicked any more.
        SaveLoadManager.SetTotalTalentUpgrade(30);
        for (var id = 0; id < 3; id++) SaveLoadManager.SetTalentIncrmeental(id, 10);
        Open();
        Assert.All(Ladder.incrementalButtons, static b => Assert.True(b.button.Interactable));
    }

    [Fact]
    public void A_window_closed_at_once_still_pays_the_prize()
    {
        Open();
        Upgrade(9);
        Ladder.incrementalButtons[0].button.Click();
        // No frame runs between the click and this line, so the prize cannot come from the
        // animation.
        Ladder.Object.SetActive(false);
        Assert.Single(Prizes.collectedTalentReview);
    }

    [Fact]
    public void Perks_act_from_the_next_fight_on()
    {
        var perks = TalentUpgradeInGame.Instance!;
        Assert.All(Enum.GetValues<PrizeTalentType>(), t => Assert.False(perks.IsTypeEarned(t, out _)));
        Prizes.collectedTalentReview.AddRange([new(PrizeTalentType.prospector, 5f), new(PrizeTalentType.prospector, 3f), new(PrizeTalentType.skillSlot, 0.5f),
            new(PrizeTalentType.adventurer, 1f)]);
        // The perks see new prizes only after this call. Prizes of one type add up, 5 + 3 = 8,
        // while half a skill slot counts as not earned and gives 0.
        perks.UpdateTalents();
        Assert.True(perks.IsTypeEarned(PrizeTalentType.prospector, out var percent));
        Assert.Equal(8f, percent);
        Assert.False(perks.IsTypeEarned(PrizeTalentType.skillSlot, out var slots));
        Assert.Equal(0f, slots);
        Assert.True(perks.IsTypeEarned(PrizeTalentType.adventurer, out _));
        Prizes.collectedTalentReview.Add(new(PrizeTalentType.comboHunter, 3f)); // from a ladder that still held it
        // The comboHunter prize of 3 is counted as prospector, which rises from 8 to 11.
        perks.UpdateTalents();
        Assert.True(perks.IsTypeEarned(PrizeTalentType.prospector, out percent));
        Assert.Equal(11f, percent);
    }

    [Fact]
    public void Ranks_reached_at_once_are_shown_one_by_one()
    {
        var hp = PlayerStatController.instance!.MaxHP;
        var before = SaveLoadManager.GetRankRewardCount();
        Panels.QueueRankLeagueJump("Rookie-1", "Rookie-2");
        Panels.QueueRankLeagueJump("  ", "Rookie-3");
        // Without a tap the second jump stays in the queue however long the loop runs, so just one
        // reward has been counted.
        Loop.Run(4f);
        Assert.Equal(before + 1, SaveLoadManager.GetRankRewardCount());
        Assert.Equal(("Rookie-1", "Rookie-2"), (Panels.leaguePrize!.leagueName1!.Text, Panels.leaguePrize.leagueName2!.Text));
        TapUntil(() => SaveLoadManager.GetRankRewardCount() == before + 2);
        // The second jump was queued with a blank old title, which the panel shows as a dash.
        Assert.Equal("-", Panels.leaguePrize.leagueName1.Text);
        TapUntil(() => !TalentEarnedPanelHandler.IsAdvanceSequenceActive);
        Assert.True(PlayerStatController.instance.MaxHP > hp);
        // The reward must also reach the player who is already standing in the scene, not only the
        // computed maximum.
        Assert.Equal(PlayerStatController.instance.MaxHP, PlayerBehaviour.Instance!.GetHP!.TotalHp);
    }

    [Fact]
    public void The_ring_s_next_tier_takes_over_from_a_prize()
    {
        Panels.LoadOtherPrize(new PellowickTalentDB.PrizeTalent(PrizeTalentType.SkillType_skill10_LightningPunch, 1f));
        // The skill is unlocked by the call itself, before the panel has played a single frame.
        Assert.True(SaveLoadManager.GetSkillIsUnlocked(SkillType.skill10_LightningPunch));
        Loop.Run(1f);
        Assert.True(TalentTreeCreator.Instance!.inputLocked);
        Panels.LoadRingUp();
        // The tier takes the place of the prize panel and must release the lock that the panel
        // held on the tree, while the sequence as a whole goes on.
        Assert.False(TalentTreeCreator.Instance.inputLocked);
        Assert.True(TalentEarnedPanelHandler.IsAdvanceSequenceActive);
        TapUntil(() => !TalentEarnedPanelHandler.IsAdvanceSequenceActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gold_is_paid_once_even_if_its_panel_is_cut_short(bool isCutShort)
    {
        var before = CurrenciesHandler.Instance!.GetAmount(CurrencyTypes.Coins);
        Panels.LoadOtherPrize(new PellowickTalentDB.PrizeTalent(PrizeTalentType.gold, 1234.7f));
        Assert.Equal("1.23K", Panels.otherPrize!.allTalentPrizes!.Single(s => s.type == PrizeTalentType.gold).talentText!.Text);
        if (isCutShort) Panels.DismissOtherPrizePresentation(); // before a coin has flown
        else Loop.Run(5f);
        // The fraction is dropped, so 1234.7 pays 1234. Both ways must end at the same sum:
        // cutting the panel short loses no coin, and playing it to the end pays none twice.
        Assert.Equal(before + 1234f, CurrenciesHandler.Instance.GetAmount(CurrencyTypes.Coins));
    }
}
