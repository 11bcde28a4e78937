/*
 * Plays the heroes page as a player would: taps go through UiSystem and Pointer, and Loop runs the
 * frames in which the page answers. The constructor prepares a save in which the page is unlocked
 * and then starts the menu from it. Tests change hero progress in memory, open the page and
 * compare what cards and panels show. Restart drops whatever was not saved, so a value that is
 * still there afterwards was written by the game or by an explicit save in the test.
 */
namespace Korvane.Tests;

/// <summary>The page of the heroes in the real menu.</summary>
public sealed class HeroScreenTests : IDisposable
{
    private readonly TestWorld _world = new();

    public HeroScreenTests()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(Unlocks.Heroes);
        SaveLoadManager.SetTutorial("Firslogin", 1);
        // Has to come before Restart, which would otherwise load a save without the chapter and
        // the finished tutorial.
        SavePrefs.Save();
        Restart();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>Also a kill: nothing is saved on the way.</summary>
    private static void Restart()
    {
        TestWorld.Restart(0f);
        UiSystem.Resize(720f, 1560f);
        Loop.Run(2.5f); // until the curtain is up
    }

    /// <summary>
    /// Inactive objects are included because the roster and the panel are looked up while they are
    /// hidden, too.
    /// </summary>
    private static HeroCardsHolder Roster => Scene.Find<HeroCardsHolder>(includeInactive: true)!;
    private static HeroInfoPanel Info => Scene.Find<HeroInfoPanel>(includeInactive: true)!;
    /// <summary>
    /// Without the immediate save a lookup writes nothing, so a test decides itself what a kill
    /// leaves behind.
    /// </summary>
    private static HeroProgressData Progress(string id) => SaveLoadManager.GetOrCreateHeroProgressData(id, saveImmediately: false)!;
    /// <summary>
    /// Finds the card that holds the hero at this moment. Refresh may hand cards to other heroes,
    /// so a card kept from before can belong to someone else.
    /// </summary>
    private static HeroCard Card(string id) => Roster.Cards.Single(c => c.HeroData!.basicInfo!.heroID == id);
    private static bool IsShown(string text) => UiSystem.Find(text) is not null;

    /// <summary>
    /// Fails when the target is missing or covered, which a direct Click() would not notice. One
    /// frame runs between press and release so that the press is seen, and the wait gives the page
    /// time to answer.
    /// </summary>
    private static void Tap(string what, float wait = 0.5f)
    {
        var found = UiSystem.Find(what);
        Assert.True(found is { IsCovered: false }, $"\"{what}\" cannot be tapped");
        Pointer.Press(found.Value.Point);
        Loop.Run(1f / 60f);
        Pointer.Release();
        Loop.Run(wait);
    }

    /// <summary>
    /// "Heroes" opens the page and "HEROES" the roster on it. On a first visit a welcome lies in
    /// between and brings tuck, so he has joined in the tests that come through here.
    /// </summary>
    private static void OpenRoster()
    {
        Tap("Heroes");
        if (IsShown("WELCOME!")) Tap("WELCOME!");
        Tap("HEROES");
    }

    [Fact]
    public void The_first_visit_brings_a_hero_once()
    {
        var door = Scene.ComponentsOf<AllertController>().Cast<AllertController>().Single(static d => d.dotType == AllertController.typeDot.heroDot);
        Assert.True(door.dotObje!.Visible); // he waits behind it
        Tap("Heroes");
        Assert.True(IsShown("WELCOME!"));
        // The welcome was never tapped away, yet it must not come back: the hero has to be saved
        // when he is brought, not when the player confirms.
        Restart(); // killed while he still steps into the light
        Tap("Heroes");
        Assert.False(IsShown("WELCOME!"));
        Assert.True(IsShown("Stage 1"));
        Assert.Equal("tuck", Assert.Single(Owned.Heroes.Heroes, h => h.isUnlocked).heroID);
    }

    [Fact]
    public void Enough_shards_wake_a_hero_and_one_tap_is_enough()
    {
        Progress("kaida").currentShardAmount = 23;
        OpenRoster();
        var card = Card("kaida");
        Assert.True(card.activateObject!.Visible && !card.lockedObject!.Visible && !card.starHolder!.Visible);
        Assert.Equal("23/20", card.shardProgressText!.Text);
        card.clickButton!.Click();
        Loop.Run(0.3f);
        // A second click while the card still wakes the hero. It must neither open the panel early
        // nor start another waking; the panel comes by itself within the next second.
        card.clickButton.Click();
        Assert.False(Info.Object.ActiveInHierarchy);
        Loop.Run(1f);
        Assert.Equal(("Kaida", "LVL-1"), (Info.heroNameText!.Text, Info.levelUpView!.currentLevelText!.Text));
        Assert.True(Info.Object.ActiveInHierarchy);
        // The test saves nothing here, so the waking itself must have written that the hero is
        // unlocked.
        Restart();
        Assert.Equal((true, 0), (Progress("kaida").isUnlocked, Progress("kaida").currentShardAmount));
    }

    [Fact]
    public void A_card_that_is_given_to_another_hero_meanwhile_presents_nobody()
    {
        (Progress("astra").currentShardAmount, Progress("tuck").isUnlocked) = (30, true);
        OpenRoster();
        var card = Card("astra");
        card.clickButton!.Click();
        Loop.Run(0.3f);
        // Sorts the roster anew in the middle of the waking, so the clicked card now holds another
        // hero. The end of the waking must notice this, open no panel and still leave the card
        // clickable and astra unlocked.
        Roster.Refresh(); // another hero was raised: whoever has joined moves forward
        Assert.NotEqual(card, Card("astra"));
        Loop.Run(1.2f);
        Assert.False(Info.Object.ActiveInHierarchy);
        Assert.True(card.clickButton.Interactable && Progress("astra").isUnlocked);
    }

    [Fact]
    public void A_raise_that_cannot_be_paid_says_what_is_missing()
    {
        OpenRoster();
        Card("tuck").clickButton!.Click();
        Loop.Run(0.5f);
        Tap("WhyNot"); // the button that is off
        Assert.True(IsShown("100 hero tokens are missing"));
        // Level 1 costs 100 tokens, so 130 leave 30. The raise lifts the hit points by 4%, from
        // 270 to 280.8.
        CurrenciesHandler.Instance!.UpdateCurrency(130L, CurrencyTypes.HeroExpToken);
        Assert.True(Card("tuck").levelUpDot!.Visible);
        Tap("LEVEL UP");
        Assert.Equal(("LVL-2", "280.8", 30f),
            (Info.levelUpView!.currentLevelText!.Text, Info.levelUpView.rows.maxHpRow!.currentValueText!.Text,
            CurrenciesHandler.Instance.GetAmount(CurrencyTypes.HeroExpToken)));
        Tap("Stars");
        Tap("ASCEND");
        Assert.True(IsShown("5 shards of this hero are missing"));
    }

    [Fact]
    public void What_was_paid_meanwhile_can_be_spent()
    {
        UiSystem.Resize(1280f, 720f); // the sheet is always open there
        Loop.Run(0.1f);
        OpenRoster();
        Assert.False(Info.levelUpView!.levelUpButton!.Interactable);
        Tap("Close"); // to the chest
        // The tokens arrive while the roster is closed, so opening it again has to reread the
        // purse. In this wide layout no tap on a card would refresh the sheet.
        CurrenciesHandler.Instance!.UpdateCurrency(100L, CurrencyTypes.HeroExpToken);
        Tap("HEROES");
        Assert.True(Info.levelUpView.levelUpButton.Interactable);
    }

    [Fact]
    public void A_hero_stands_at_his_place_from_the_first_frame_on_and_alone()
    {
        Tap("Heroes");
        Tap("WELCOME!");
        Scene.Find<HeroConquestPanel>()!.heroCollectionButton!.Click();
        // The first look comes right after the click, before any time for settling has passed; 0.3
        // s later the place must be the same.
        var first = SeeHero();
        Loop.Run(0.3f);
        Assert.Equal(first, SeeHero());
        Card("kaida").clickButton!.Click();
        // In the very next frame the former hero must be gone already, because SeeHero accepts
        // exactly one active figure on the stand.
        Assert.Equal(first, SeeHero());

        // Between the step and the end of a frame it is drawn.
        static (Vector3, Vector3) SeeHero()
        {
            // Step and Finish are called apart, so the figure is read after its update but before
            // the frame ends. Finish must follow, or the next Step would begin in an open frame.
            Loop.Step(1f / 60f);
            var hero = Assert.Single(Scene.ComponentsOf<Figure>(), static f => f.Object.ActiveInHierarchy && f.Transform.Parent?.Object.Name == "HeroStand");
            var place = hero.Transform.Parent!;
            Loop.Finish();
            return (place.LocalPosition, place.LocalScale);
        }
    }

    [Fact]
    public void A_hero_of_the_last_chest_introduces_himself_also_after_a_kill()
    {
        (Progress("tuck").isUnlocked, Progress("kaida").isUnlocked) = (true, true);
        Owned.Heroes.FindOrAdd("pip")!.isUnlocked = false;
        SaveLoadManager.SetChestValue(ChestTypes.heroChest, 1);
        // Saved before the chest is opened, so that the kill below leaves a save in which tuck and
        // kaida had joined earlier and pip came from the chest.
        SaveManager.Instance!.SaveGame();
        Tap("Heroes");
        Scene.Find<HeroHome>()!.OpenChest(Scene.FindObject("HeroChest")!.Transform);
        Progress("pip").isUnlocked = true; // whom the chest holds
        SaveManager.Instance.SaveGame();
        Restart();
        Tap("Heroes");
        Assert.True(IsShown("PIP") && IsShown("WELCOME!"));
        while (IsShown("WELCOME!")) Tap("WELCOME!");
        // Now the introduction has been seen, and that has to be remembered without a save by the
        // test.
        Restart();
        Tap("Heroes");
        Assert.False(IsShown("WELCOME!"));
    }

    [Fact]
    public void A_raised_hero_reads_what_his_skills_do_now()
    {
        (Progress("tuck").isUnlocked, Progress("tuck").currentLevel, Progress("tuck").currentStar) = (true, 40, 2);
        OpenRoster();
        Card("tuck").clickButton!.Click();
        Loop.Run(0.5f);
        Tap("Skill");
        // The kit is taken at star 2 like the progress above. Expected texts are computed from the
        // kit and the hero's damage, so new design values do not break the test.
        var skill = (HeavyMeleeAbility)HeroTable.KitOf("tuck", 2).Active;
        var damage = HeroProgressionMath.GetStatValue(Roster.heroDatabase, Card("tuck").HeroData, HeroStatIds.Damage, Progress("tuck"));
        Assert.Equal($"{skill.Cooldown:0.##}s", Info.activeSkillView!.cooldownText!.Text);
        Assert.Equal($"{MathF.Round(damage * skill.DamageMultiplier):0}", Info.activeSkillView.valueText!.Text);
    }

    [Fact]
    public void Hidden_and_shown_at_once_the_panel_stays()
    {
        OpenRoster();
        Card("tuck").clickButton!.Click();
        Info.Hide();
        Loop.Run(0.1f);
        // The hiding is 0.1 s old here; what is left of it must not switch the panel off after it
        // was shown again.
        Info.Show();
        Loop.Run(0.5f);
        Assert.True(Info.Object.ActiveInHierarchy);
    }

    /// <summary>
    /// tuck has level 1, rivet level 4 and star 2, astra level 9. Equal heroes keep the database
    /// order: by star, maribel comes before astra although she has not joined.
    /// </summary>
    [Theory]
    [InlineData(HeroCardsSortMode.DatabaseOrder, "tuck maribel grumm")]
    [InlineData(HeroCardsSortMode.UnlockedFirst, "tuck rivet astra")]
    [InlineData(HeroCardsSortMode.Rarity, "ember astra voltan")]
    [InlineData(HeroCardsSortMode.Level, "astra rivet tuck")]
    [InlineData(HeroCardsSortMode.Star, "rivet tuck maribel")]
    public void The_roster_is_sorted(HeroCardsSortMode mode, string first)
    {
        OpenRoster();
        (Progress("rivet").isUnlocked, Progress("rivet").currentLevel, Progress("rivet").currentStar) = (true, 4, 2);
        (Progress("astra").isUnlocked, Progress("astra").currentLevel) = (true, 9);
        Roster.sortMode = mode;
        // The roster was filled before the progress and the mode changed, so it has to be sorted
        // again.
        Roster.Refresh();
        Assert.Equal(first, string.Join(' ', Roster.Cards.OrderBy(c => c.Transform.SiblingIndex).Take(3).Select(c => c.HeroData!.basicInfo!.heroID)));
    }

    /// <summary>
    /// Up to three stages are shown on either side of the current one, and none below 1: stage 4
    /// gives 1 to 7. The signs mean completed (+), current (!) and special (*).
    /// </summary>
    [Theory]
    [InlineData(1, "1! 2 3 4")]
    [InlineData(10, "7+ 8+ 9+ 10!* 11 12 13")]
    [InlineData(4, "1+ 2+ 3+ 4! 5* 6 7")]
    public void The_strip_shows_the_way(int stage, string expected)
    {
        SaveLoadManager.SetHeroStage(stage, saveImmediately: false);
        Tap("Heroes");
        Tap("WELCOME!");
        Assert.Equal(expected, string.Join(' ', Scene.Find<HeroStageProgress>()!.Nodes.Where(n => n.Object.ActiveSelf).OrderBy(n => n.Transform.SiblingIndex)
            .Select(n => n.stageNumberText!.Text + n.State switch { HeroStageNodeState.Completed => "+", HeroStageNodeState.Current => "!", _ => "" }
            + (n.IsSpecial ? "*" : ""))));
    }
}
