/*
 * Wins chapters in a complete game and checks what is saved, what is unlocked and whether the
 * player can get back to the menu. PlayedGame takes an action that prepares the save before the
 * game comes up, then plays, wins and taps; most tests end by checking that it collected no
 * errors. A win is decided through TryDecide on the run, either directly or by game.Win.
 */
namespace Korvane.Tests;

/// <summary>What a won chapter changes at once, whichever way the player leaves it.</summary>
public sealed class WonChapterTests
{
    [Fact]
    public void A_won_run_counts_from_the_blow_on()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(6)); // an older version had counted none
        Assert.Equal(7, SaveLoadManager.GetFakeLevel());
        Assert.True(Owned.Cards.EquipSlots[1].IsLocked);
        // Chapter 6 counts as level 7 at first, so one win must make it 8 and unlock the second
        // card slot.
        game.Screen.StartLevel();
        // Coins fly, which holds up a save, and the last sketch was made just now.
        SaveManager.Instance!.BeginMutationSaveBatch();
        Loop.Run(2f);
        SavePrefs.SetInt("coins", 1);
        Loop.Run(1f / 60f);
        game.Screen.Run.TryDecide(RunOutcome.Won);
        Loop.Run(1f / 60f);
        // What was not yet written is lost here, so the asserts below see just what the win itself
        // had stored, one frame after the blow.
        TestWorld.KillAndLoadSave();
        Assert.Equal(8, SaveLoadManager.GetFakeLevel());
        Assert.False(Owned.Cards.EquipSlots[1].IsLocked);
    }

    [Fact]
    public void New_places_for_skills_and_elements_open_before_the_players_eyes()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(1));
        var slots = PlayerStatSkillUIControl.Instance!;
        game.Win();
        game.BackToMenu();
        var slot = SaveLoadManager.GetPendingUnlockedSkillSlotIndex();
        Assert.Equal((2, 2), (slot, SaveLoadManager.GetPendingUnlockedActiveUpgradeCardIndexes().Count));
        game.Screen.StartLevel();
        Loop.Run(0.3f);
        // The lock must still be seen when the next run starts, although the place is already won;
        // it opens during the run, and the pending entries are cleared with it.
        Assert.True(slots.allSkillUi[slot].lockObje.Visible);
        game.RunUntil(static () => SaveLoadManager.GetPendingUnlockedSkillSlotIndex() < 0
            && SaveLoadManager.GetPendingUnlockedActiveUpgradeCardIndexes().Count == 0, 20f);
        Assert.False(slots.allSkillUi[slot].lockObje.Visible);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(640f, 360f)]
    [InlineData(800f, 400f)]
    [InlineData(1024f, 768f)]
    [InlineData(400f, 700f)]
    public void The_panel_can_be_left_in_the_smallest_window(float width, float height)
    {
        using var game = new PlayedGame();
        UiSystem.Resize(width, height);
        game.Screen.StartLevel();
        game.Screen.Run.TryDecide(RunOutcome.Won);
        game.Screen.StartRoutine(game.Screen.LevelComplete());
        Loop.Run(12f);
        // A zoom below 0.5 would make the rewards too small to use, one above 2 too large for the
        // window.
        Assert.InRange(game.Screen.comleteRewards!.Get<UiNode>()!.FullZoom, 0.5f, 2f);
        PlayedGame.Tap("Leave");
        game.WaitForMenu();
        Assert.Empty(game.Errors);
    }
}
