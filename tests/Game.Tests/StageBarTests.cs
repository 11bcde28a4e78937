/*
 * Checks the stage bar: which features a chapter opens, when an unlock is saved and when it is
 * shown, and how the best mark is kept. The constructor loads a save and then creates the
 * GameManager, whose wave data Stages needs, the bar and the end panels. Tests set the chapter
 * through SaveLoadManager, drive the bar directly and run Loop, because the presentations take
 * time.
 */
namespace Korvane.Tests;

public class StageBarTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly StageInducator _bar;
    private readonly InGameUI _screen = new();

    public StageBarTests()
    {
        TestWorld.LoadSave();
        new SceneObject("Game").Add<GameManager>();
        _bar = new SceneObject("Bar").Add(new StageInducator { stageSlider = new SceneObject("Slider").Add<Slider>() });
        EndPanels.Build(_screen);
        Loop.Run(0.1f);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Read anew on each use for the chapter that is set at that moment, so a test must set its
    /// chapter first.
    /// </summary>
    private static int Stages => GameManager.Instance!.waveDB.GetEnemyStageCount(SaveLoadManager.GetChapter());

    [Theory]
    [InlineData(1, "Inventory Unlocked!\nSpeed Up Unlocked!\nTalent Panel Unlocked!\nDungeon Unlocked!")]
    [InlineData(2, "Pet Unlocked!\nSpeed Up Unlocked!\nTalent Panel Unlocked!\nDungeon Unlocked!\nPiggy Bank Unlocked!\nChain Offer Unlocked!")]
    [InlineData(3, "Ring Unlocked!\nSpeed Up Unlocked!\nEvent Pass Unlocked!\nHeroes Unlocked!")]
    [InlineData(4, "Collectibles Unlocked!\nSpeed Up Unlocked!\nGiant Unlocked!\nUnlocked Pet Slot!")]
    public void A_won_chapter_lists_what_it_opens(int chapter, string expected)
    {
        // The boss still belongs to the old value: for the first case the saved chapter is 0
        // during the fight and 1 once it is won.
        SaveLoadManager.SetChapter(chapter - 1);
        _bar.StageInducatorHandler(0, Stages); // the boss
        SaveLoadManager.SetChapter(chapter);
        _bar.OpenFeaturesOf(chapter);
        _bar.RefreshCompleteUnlockedText(chapter);
        _screen.levelCompletePanel!.Visible = true;
        // Each emblem has its name, and where letters must be too large for that the names are listed.
        UiSystem.Resize(720f, 1560f);
        // The emblems carry bare names: "Pet Unlocked!" is expected as "Pet", and "Unlocked Pet
        // Slot!" as "Pet Slot".
        Assert.Equal(expected.Split('\n').Select(static line => line.Replace("Unlocked", "", StringComparison.Ordinal).Trim(' ', '!')), Unlocked("Name"));
        UiSystem.Resize(400f, 700f);
        Assert.Equal([expected], Unlocked("UnlockedText"));
        // A chapter so far on opens nothing, and then the text must not be drawn at all.
        _bar.RefreshCompleteUnlockedText(chapter + 10);
        Assert.Empty(Unlocked("UnlockedText"));

        static string[] Unlocked(string name)
        {
            Loop.Run(3f);
            return [.. UiSystem.Drawn.OfType<Label>().Where(l => l.Object.Name == name).Select(static l => l.Text)];
        }
    }

    [Fact]
    public void The_counter_shows_the_kill_that_was_just_made()
    {
        _bar.enemyCountText = new SceneObject("Kills").Add<Label>();
        _bar.IncrementTotalKills();
        Assert.Equal("1", _bar.enemyCountText.Text);
    }

    [Fact]
    public void A_lost_run_opens_what_it_reached_and_keeps_the_best_mark()
    {
        SaveLoadManager.SetChapter(2);
        // Just past two fifths of the chapter: with 20 stages it would be 20 * 2 / 5 + 1 = 9, and
        // the mark 0.45.
        var reached = Stages * 2 / 5 + 1;
        _bar.PlayFailState(0, reached);
        Assert.True(SaveLoadManager.IsUnlockedRaw("eventPassUnlockKey"));
        Assert.False(SaveLoadManager.IsUnlockedRaw("piggyBankUnlockKey")); // belongs to another chapter
        var best = SaveLoadManager.GetChapterHighScore(2);
        Assert.Equal((float)reached / Stages, best, 0.001f);
        // A worse run afterwards must not lower the mark.
        _bar.PlayFailState(0, 0);
        Assert.Equal(best, SaveLoadManager.GetChapterHighScore(2));
    }

    [Fact]
    public void A_long_frame_opens_nothing_that_was_not_reached()
    {
        SaveLoadManager.SetChapter(2);
        _bar.highScoreMarker = new SceneObject("Best").Add<UiNode>();
        _bar.PlayFailState(1, 0);
        Loop.Run(1.1f);
        // A single step of 20 seconds goes far beyond what is left of the animation. The marker
        // must still stop at the best score, and the event pass must stay locked because the run
        // reached nothing.
        Loop.Step(20f);
        Loop.Finish();
        Loop.Run(2f);
        Assert.Equal(SaveLoadManager.GetChapterHighScore(2), _bar.highScoreMarker.Anchor.X, 0.0001f);
        Assert.False(SaveLoadManager.IsUnlockedRaw("eventPassUnlockKey"));
    }

    [Fact]
    public void An_unlock_whose_presentation_was_cut_off_comes_after_the_next_run()
    {
        _bar.PlayFailState(0, Stages);
        // Two seconds are too short to present everything, and the reset cuts the rest off. The
        // unlock is saved by then, but still pending.
        Loop.Run(2f);
        _bar.ResetForNewRun();
        var speedUp = _bar.features[(int)Feature.SpeedUp];
        Assert.True(speedUp.IsPending && speedUp.IsSaved);
        // This run reaches nothing itself, so what is presented now is left over from the run
        // before.
        _bar.PlayFailState(0, 0);
        Loop.Run(15f);
        Assert.DoesNotContain(_bar.features, f => f.IsPending);
    }

    /// <summary>
    /// Halves go to the even neighbour, 2.5 to 2 and 3.5 to 4. A negative or infinite setting falls
    /// back to 1.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    [InlineData(-1f, 1)]
    [InlineData(float.PositiveInfinity, 1)]
    public void Stages_between_two_chapters_count_as_the_even_one(float configured, int expected) =>
        Assert.Equal(expected, new FeatureUnlock(Feature.Giant, configured, 0f, "", "").Stage);

    [Fact]
    public void A_passed_chapter_opens_its_features_whenever_somebody_asks()
    {
        SaveLoadManager.SetChapter(1);
        Assert.False(SaveLoadManager.IsTalentMenuUnlocked());
        // No run is played here: the chapter number alone has to be enough for these features to
        // count as unlocked.
        SaveLoadManager.SetChapter(5);
        Assert.True(SaveLoadManager.IsTalentMenuUnlocked() && SaveLoadManager.IsUnlocked("lockDungeon") && SaveLoadManager.IsUnlocked("giantUnlockKey"));
        Assert.True(StageInducator.IsPetEquipmentSlotUnlocked(2) && StageInducator.IsPetEquipmentSlotUnlocked(3));
        Assert.False(SaveLoadManager.IsUnlocked("SpeedUpUnlocked")); // a feature of the first chapter needs a run
    }
}
