/*
 * Plays the tutorials as a new player would: the glove points somewhere, the test taps there, and
 * the asserts check where that leads and which tutorials are saved as done. Start writes a save in
 * which the chosen tutorials are still open and restarts the game from it, so it comes first, and
 * whatever must already be in the save has to be written before it. Follow then waits for the
 * glove and taps its position, once for each step of a lesson. Coins, gems and pieces are mostly
 * handed out after Start, because several lessons wait until something can be paid or used.
 */
using static Korvane.Game.Menu.TutorialManager;

namespace Korvane.Tests;

/// <summary>How new players are led, and how they are left alone.</summary>
public sealed class TutorialTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Looked up at each use, so that a test does not hold on to an instance from before the
    /// restart in Start.
    /// </summary>
    private static TutorialHand Hand => TutorialManager.Instance!.hand;
    private static InGameUIMenuController Menu => InGameUIMenuController.instance!;

    /// <summary>A menu in which only these tutorials are still to come.</summary>
    private static void Start(int chapter, params string[] open) => Start(chapter, [], open);

    /// <summary>
    /// Tutorials in the list below are marked as done unless they are named in open. A key missing
    /// from that list is left as the save has it, so a new tutorial must be added there or it may
    /// push itself into these tests.
    /// </summary>
    private static void Start(int chapter, string[] unlocked, params string[] open)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        if (chapter > 0) SaveLoadManager.SetTalentMenuUnlocked();
        foreach (var key in unlocked) SaveLoadManager.SetUnlocked(key);
        SaveLoadManager.SetTutorial("Firslogin", 1); // the very first run starts by itself
        foreach (var key in (string[])[ChestTutorialKey, CollectibleChestTutorialKey, InventoryEquipTutorialKey, FirstQuestClaimTutorialKey,
            FirstExtraArmTutorialKey, FirstFailHpUpgradeTutorialKey,
            SpeedUpTutorialKey, PetTutorialKey, DungeonTutorialKey, RingTutorialKey, GiantTutorialKey, CollectibleActivationTutorialKey,
                DailyRewardEnergyTutorialKey, TalentMenuTutorialKey])
            if (!open.Contains(key)) SaveLoadManager.SetTutorial(key, 1);
        // Saved before the restart, so that the game coming up reads these flags.
        SavePrefs.Save();
        TestWorld.Restart(0.5f);
    }

    /// <summary>Taps where the glove points.</summary>
    private static void Follow()
    {
        // The glove gets 40 steps of 0.1 seconds, 4 seconds in all, to appear; after that the test
        // fails.
        for (var tries = 0; !Hand.IsSeen && tries < 40; tries++) Loop.Run(0.1f);
        Assert.True(Hand.IsSeen);
        Pointer.Press(Hand.hand.Position);
        // Press and release need frames between them for the interface to see a tap.
        Loop.Run(0.05f);
        Pointer.Release();
        Loop.Run(0.2f);
    }

    [Fact]
    public void The_glove_leads_to_the_first_talent_and_pays_it()
    {
        Start(1, TalentMenuTutorialKey);
        Follow();
        Assert.Equal(InGameUIMenuController.TalentMenuIndex, Menu.lastMenuID);
        // The gems for the talent are given on the way, after the first tap, and are spent again
        // by the end.
        Assert.Equal(5f, CurrenciesHandler.Instance!.GetAmount(CurrencyTypes.Gem));
        Follow();
        Assert.True(SloteHandler.Instance!.IsActive);
        // The lesson is saved as done before the last tap, with the purchase still to come.
        Assert.True(SaveLoadManager.GetTutorial(TalentMenuTutorialKey));
        Follow();
        Loop.Run(1f);
        Assert.Equal(0f, CurrenciesHandler.Instance.GetAmount(CurrencyTypes.Gem));
        Assert.False(TutorialManager.Instance!.IsBlockingChainOfferPanel);
    }

    [Fact]
    public void The_glove_leads_through_a_chest_to_the_item_in_it_and_puts_it_on()
    {
        // Must run before Start, which begins by loading the save and would not know of a chest
        // handed out later.
        SaveChestKey();
        Start(6, ChestTutorialKey, InventoryEquipTutorialKey);
        // The chests, the chest, the prize, the items; a quick tap on the prize only hurries it.
        for (var taps = 0; taps < 5 && Menu.lastMenuID != InGameUIMenuController.InventoryMenuIndex; taps++) Follow();
        Assert.True(SaveLoadManager.GetTutorial(ChestTutorialKey));
        Assert.Equal(InGameUIMenuController.InventoryMenuIndex, Menu.lastMenuID);
        while (!SaveLoadManager.GetTutorial(InventoryEquipTutorialKey)) Follow();
        Assert.Contains(Owned.Items.Items, i => i.isUsing);

        static void SaveChestKey()
        {
            TestWorld.LoadSave();
            SaveLoadManager.SetChestValue(ChestTypes.wood, 1);
            SavePrefs.Save();
            // The chest is already stored at this point; the running state is dropped so that
            // Start begins anew from the save.
            Loop.Reset();
            PlatformPrefs.Forget();
        }
    }

    /// <summary>
    /// Width, height, chapter, number of steps and tutorial, in the order of the test's parameters.
    /// Two screens, upright and wide, with five lessons each make ten cases.
    /// </summary>
    public static TheoryData<float, float, int, int, string> Lessons
    {
        get
        {
            TheoryData<float, float, int, int, string> all = [];
            foreach (var (width, height) in (ReadOnlySpan<(float, float)>)[(720f, 1560f), (1280f, 720f)])
            {
                all.Add(width, height, 0, 1, FirstExtraArmTutorialKey);
                all.Add(width, height, 1, 1, TalentMenuTutorialKey);
                all.Add(width, height, 4, 4, DailyRewardEnergyTutorialKey);
                all.Add(width, height, 6, 2, DungeonTutorialKey);
                all.Add(width, height, 8, 3, CollectibleActivationTutorialKey);
            }
            return all;
        }
    }

    [Theory]
    [MemberData(nameof(Lessons))]
    public void The_glove_comes_from_where_it_hides_no_words(float width, float height, int chapter, int steps, string tutorial)
    {
        // The daily reward lesson leads through the shop and energy panels, so these are unlocked
        // for it alone.
        Start(chapter, tutorial == DailyRewardEnergyTutorialKey ? [GameManager.ShopPanelUnlockKey, GameManager.EnergyPanelUnlockKey] : [], tutorial);
        UiSystem.Resize(width, height);
        // Every case gets coins and pieces, though not every lesson needs them; the extra arm, for
        // one, is not shown until it can be paid.
        CurrenciesHandler.Instance!.UpdateCurrency(5000L, CurrencyTypes.Coins);
        CollectiblesController.Instance!.AddCollectiblePieces("sock", 5);
        for (var step = 0; step < steps; step++)
        {
            // The first step is judged without a tap, so a lesson of 4 steps takes 3 taps.
            if (step > 0) Follow();
            for (var tries = 0; !Hand.IsSeen && tries < 40; tries++) Loop.Run(0.1f);
            Assert.True(Hand.IsSeen);
            // Gives the glove time to settle, since it is judged by where it stays.
            Loop.Run(1.2f);
            // The step is part of both tuples, so that a failure names it together with the words
            // that are hidden.
            Assert.Equal((step, ""), (step, string.Join(", ", HiddenWords())));
        }

        static IEnumerable<string> HiddenWords()
        {
            var drawn = UiSystem.Drawn.ToList();
            // Label positions are brought into the glove's own space, where a turned glove is a
            // plain rectangle again. A glove scaled to nothing has no inverse and fails here.
            Assert.True(Matrix3x2.Invert(Hand.glove.ToCanvas, out var toGlove));
            // A label is hidden if its position lies inside the glove, unless something that takes
            // hits was drawn over it later, for then it could not be read anyway. Without a hit,
            // or with one drawn earlier, the label counts.
            return drawn.OfType<Label>().Where(label => !label.Characters.IsEmpty
                && Hand.glove.LocalRect.Contains(Vector2.Transform(label.CanvasPosition, toGlove))
                && (UiSystem.HitTest(label.CanvasPosition) is not { } hit || drawn.IndexOf(hit) < drawn.IndexOf(label))).Select(static l => l.Text);
        }
    }

    [Fact]
    public void A_player_who_does_something_else_is_left_alone_and_led_again_later()
    {
        Start(1, TalentMenuTutorialKey);
        Loop.Run(1f);
        Assert.True(Hand.IsSeen);
        InGameUI.instance!.StartLevel();
        Loop.Run(1.5f);
        Assert.False(Hand.IsPointing);
        Assert.False(TutorialManager.Instance!.IsBlockingChainOfferPanel);
        // Walking away does not mark the lesson as done, which is what allows the glove to come
        // back after the restart.
        Assert.False(SaveLoadManager.GetTutorial(TalentMenuTutorialKey));

        InGameUI.instance.RestartLevel();
        Loop.Run(4f);
        Assert.True(Hand.IsSeen);
        Assert.Equal(5f, CurrenciesHandler.Instance!.GetAmount(CurrencyTypes.Gem)); // a present is given once
    }

    [Fact]
    public void The_glove_does_not_stay_behind_when_what_it_shows_has_gone()
    {
        Start(0, FirstExtraArmTutorialKey);
        CurrenciesHandler.Instance!.UpdateCurrency(5000L, CurrencyTypes.Coins);
        for (var tries = 0; !Hand.IsSeen && tries < 40; tries++) Loop.Run(0.1f);
        Loop.Run(0.5f);
        // The glove must be fully shown first, or its absence below would prove nothing.
        Assert.Equal(1f, Hand.hand.Alpha);
        InGameUI.instance!.StartLevel();
        // Two or three frames are all it gets to disappear, too few for a slow fade.
        Loop.Run(0.04f);
        Assert.False(Hand.hand.Visible);
    }

    [Fact]
    public void Five_seconds_of_looking_end_a_lesson_but_not_while_something_lies_over_it()
    {
        Start(1, TalentMenuTutorialKey);
        Loop.Run(1f);
        Assert.True(Hand.IsSeen);
        InGameUI.instance!.PauseGame();
        // Eight seconds are more than the five that end a lesson, so the time under the pause
        // window must not be counted.
        Loop.Run(8f);
        Assert.False(Hand.IsSeen);
        Assert.False(SaveLoadManager.GetTutorial(TalentMenuTutorialKey));
        InGameUI.instance.ResumeGame();
        Loop.Run(5.5f);
        Assert.True(SaveLoadManager.GetTutorial(TalentMenuTutorialKey));
        Assert.False(Hand.IsPointing);
        Loop.Run(0.7f);
        Assert.False(TutorialManager.Instance!.IsBlockingChainOfferPanel);
    }

    [Fact]
    public void Health_is_shown_until_the_coins_are_spent_and_then_the_next_fight()
    {
        Start(0, FirstFailHpUpgradeTutorialKey);
        // Two upgrades cost 42 of the 45 coins. That is why two taps buy health, and the third,
        // with 3 coins left, starts the fight.
        CurrenciesHandler.Instance!.UpdateCurrency(45L, CurrencyTypes.Coins); // 20 and 22
        Loop.Run(2f);
        Assert.False(Hand.IsPointing); // nothing was lost yet
        InGameUI.instance!.StartLevel();
        // The lesson needs a run that has ended before it shows itself in the menu.
        CurrentRun.Instance!.End();
        Loop.Run(0.5f);
        InGameUI.instance.RestartLevel();
        Loop.Run(3f);
        Follow();
        Follow();
        Assert.False(CurrentRun.Instance.IsStarted);
        Follow();
        Assert.True(CurrentRun.Instance.IsStarted);
        Loop.Run(0.3f);
        Assert.True(SaveLoadManager.GetTutorial(FirstFailHpUpgradeTutorialKey));
    }

    [Fact]
    public void The_first_extra_arm_is_shown_when_it_can_be_paid()
    {
        Start(0, FirstExtraArmTutorialKey);
        Loop.Run(2f);
        Assert.False(Hand.IsPointing);
        CurrenciesHandler.Instance!.UpdateCurrency(5000L, CurrencyTypes.Coins);
        Follow();
        Assert.True(SaveLoadManager.GetTutorial(FirstExtraArmTutorialKey));
    }

    [Fact]
    public void The_glove_leads_from_the_first_pet_gems_to_a_pet_in_the_team()
    {
        Start(3, [GameManager.UnlockPetKey], PetTutorialKey);
        CurrenciesHandler.Instance!.UpdateCurrency(10L, CurrencyTypes.PetGem);
        // Ends as soon as the lesson is saved as done, with five taps as the limit, so the test
        // does not depend on the exact number.
        for (var taps = 0; taps < 5 && !SaveLoadManager.GetTutorial(PetTutorialKey); taps++)
        {
            Follow();
            Loop.Run(0.4f);
        }
        Assert.NotNull(SkillHandler.Instance!.GetSkillSlots[0].CurrentSkillCard);
        Assert.True(SaveLoadManager.GetTutorial(PetTutorialKey));
    }

    [Fact]
    public void The_glove_leads_from_the_daily_reward_to_a_run_that_pays_more()
    {
        Start(4, [GameManager.ShopPanelUnlockKey, GameManager.EnergyPanelUnlockKey], DailyRewardEnergyTutorialKey);
        // A started run ends the loop, because the last tap of this lesson is the one that starts
        // it.
        for (var taps = 0; taps < 6 && !CurrentRun.Instance!.IsStarted; taps++)
        {
            Follow();
            Loop.Run(0.4f);
        }
        Assert.True(DailyRewardController.Instance!.HasClaimedToday);
        Assert.Equal(2, GameEnergyController.Instance!.CurrentEnergyValue);
        Assert.True(SaveLoadManager.GetTutorial(DailyRewardEnergyTutorialKey));
    }

    [Fact]
    public void The_glove_leads_to_the_first_claim_and_the_first_piece_of_the_album()
    {
        // Both lessons are open, but the pieces make the album possible first; there is no quest
        // to claim until the talent is bought further down.
        Start(4, FirstQuestClaimTutorialKey, CollectibleActivationTutorialKey);
        CollectiblesController.Instance!.AddCollectiblePieces("sock", 5);
        for (var taps = 0; taps < 5 && !SaveLoadManager.GetTutorial(CollectibleActivationTutorialKey); taps++) Follow();
        Assert.True(SaveManager.Instance!.IsCollectibleActivated("sock"));
        // The album lies over the menu and has to go before the glove can lead to the quests.
        Menu.CloseOverlay();

        SaveLoadManager.SetPurchasedTalentType(TalentType.Quest);
        QuestPanelHandler.Instance!.SetQuestPanelActive();
        // Finished quests are what the lesson waits for, and the panel must be active before they
        // can be completed.
        QuestPanelHandler.Instance.CompleteActiveQuests();
        Follow();
        Follow();
        Loop.Run(0.3f);
        Assert.True(SaveLoadManager.GetTutorial(FirstQuestClaimTutorialKey));
    }
}
