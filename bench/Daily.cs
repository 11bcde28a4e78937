/*
 * Plays out a day's extras on the running game, according to the habits in Evening.Player. Career
 * calls Forget before each career, Visit in the morning before the shops, and Collect after each
 * run; Visit ends with Collect too, unless the free runs are not yet over. Spend uses up a
 * dungeon's tickets and remembers in Walls where a fight was tried, so that hopeless ones are not
 * repeated. Waiting is done by stepping the game's loop, which lets panels, scenes and rewards
 * catch up between two presses.
 */
using Korvane.Engine;

namespace Korvane.Bench;

/// <summary>
/// What a day gives. Who does "all" leaves none of this lying: presents, the dungeons' tickets, quests, the event pass, the album. The rest
/// is for those who have the habit.
/// </summary>
internal static class Daily
{
    private const float Frame = Evening.Frame, LongestFight = 240f;

    /// <summary>The level at which he was last beaten in a dungeon, and how strong he was. Nobody tries again before he has grown.</summary>
    private static readonly Dictionary<string, (int Level, float Power)> Walls = [];

    /// <summary>
    /// Walls is static and would otherwise carry one player's defeats into the next career.
    /// </summary>
    public static void Forget() => Walls.Clear();

    /// <summary>Once a day, before its first run.</summary>
    public static void Visit()
    {
        Loop.Run(2f, Frame); // the game sees that it is another day
        if (Evening.Player.Shops == "all")
        {
            Calendar();
            if (InGameUIMenuController.IsDungeonMenuUnlocked())
                foreach (var dungeon in Game.Data.DungeonTable.Create()) Spend(dungeon);
        }
        if (!InGameUI.AreFreeRunsOver) return;
        if (Evening.Player.Has(Habit.Presents)) Gems();
        // Ends only when the entries are used up, so each visit to the giant must cost one.
        if (Evening.Player.Has(Habit.Giant))
            while (SaveLoadManager.IsUnlocked(InGameUIMenuController.GiantUnlockSaveKey) && GiantEntries.Left > 0) Giant();
        Collect();
    }

    private static void Calendar()
    {
        if (DailyRewardController.Instance is { } calendar)
        {
            // The panel has to be open, and a second old, before its button is pressed.
            if (calendar.GetClaimableSlot() is { } slot)
            {
                calendar.OpenPanel();
                Loop.Run(1f, Frame);
                slot.Object.GetInChildren<Button>(true)?.Click();
                Loop.Run(4f, Frame);
            }
            calendar.ClosePanel();
        }
    }

    /// <summary>The free ones, and those for films.</summary>
    private static void Gems()
    {
        while (Evening.SeeFilm(RewardedType.claimFreeShopGem))
            CurrenciesHandler.GetInstance()!.UpdateCurrency((long)Game.Data.FilmTable.ShopGems, CurrencyTypes.ShopGem);
    }

    /// <summary>
    /// The larger draws come first, then the single cards. The pets are put on last, so that new
    /// ones are considered.
    /// </summary>
    private static void Pets()
    {
        if (SkillHandler.Instance is not { } pets || !SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey) || !InGameUI.AreFreeRunsOver) return;
        for (; Evening.SeeFilm(RewardedType.claimPetGemButton2); Loop.Run(3f, Frame)) pets.SkillDrawPopup.DrawCards(Game.Data.FilmTable.PetCards);
        for (; Evening.SeeFilm(RewardedType.claimPetGemButton1); Loop.Run(3f, Frame)) pets.SkillDrawPopup.DrawCards(1);
        Shopping.WearBestPets(pets);
    }

    private static void Giant()
    {
        var screen = InGameUI.instance!;
        screen.LoadGiantScene();
        Evening.Until(static () => Scene.Name == InGameUI.GiantScene && InGameUI.instance is { Run.IsStarted: true }, 10f);
        // The new scene has its own screen; the one fetched before belongs to the scene just left.
        screen = InGameUI.instance!;
        Evening.Until(() => screen.levelCompletePanel!.Visible || screen.levelFailPanel!.Visible, 2f * LongestFight);
        Loop.Run(4f, Frame);
        Evening.LeaveRun(screen);
        Evening.Until(static () => Scene.Name == InGameUI.FightScene && InGameUI.instance is { isLoading: false }, 60f);
        Loop.Run(2f, Frame);
    }

    /// <summary>After each run.</summary>
    public static void Collect()
    {
        if (Evening.Player.Has(Habit.Presents)) Pets();
        if (Evening.Player.Shops != "all") return;
        if (QuestPanelHandler.IsQuestUnlocked() && QuestPanelHandler.Instance is { } quests)
            foreach (var slot in quests.slots)
                if (slot.IsClaimable) slot.CompleteQuest();
        // Goes through the steps from the first and stops as soon as nothing is left to claim.
        // Without a pass object the comparison with null is false, and nothing happens.
        if (EventPassController.Instance is { } pass && EventPassController.IsEventPassUnlocked())
            for (var step = 0; step < pass.eventPassSO?.rewards.Count && pass.HasClaimableReward(); step++) pass.ClaimRegularReward(step);
        if (CollectiblesController.IsCollectibleUnlocked()) Album();
        Loop.Run(3f, Frame);
    }

    private static void Album()
    {
        if (CollectibleInfoPanel.Instance is not { } window) return;
        foreach (var piece in Owned.Album.Catalogue.collectibles)
        {
            // Activated first, because the check below asks for it: a piece can be activated and
            // improved in the same pass, by one star at most.
            if (CollectiblesController.CanActivateCollectible(piece, Owned.Album.Star(piece), Owned.Album.Pieces(piece), Owned.Album.IsActivated(piece)))
                Owned.Album.Activate(piece);
            if (!CollectiblesController.CanUpgradeCollectible(piece, Owned.Album.Star(piece), Owned.Album.Pieces(piece),
                Owned.Album.IsActivated(piece))) continue;
            // Opening the panel selects the piece that the next call improves.
            window.OpenPanel(piece, Owned.Album.Star(piece), Owned.Album.Pieces(piece));
            window.StarUpSelectedCollectible();
            window.ClosePanel();
        }
    }

    /// <summary>Takes the next level by power where he may, fights for it where he has a chance, and repeats the last one otherwise.</summary>
    private static void Spend(DungeonInfo dungeon)
    {
        var name = dungeon.dungeonName;
        while (DungeonHandler.instance is { } menu && menu.Dungeons.First(d => d.dungeonInfo.dungeonName == name) is { IsUnlocked: true } card)
        {
            if (!card.CanEnter())
            {
                if (!Evening.Player.Has(Habit.Tickets) || !InGameUI.AreFreeRunsOver || !Evening.SeeFilm(dungeon.rewardedType)) return;
                card.AddTickets();
            }
            // Skipping, sweeping and entering work on the menu's current dungeon, so it is set
            // before any of them.
            menu.CurrentDungeon = card;
            var (level, power) = (card.Level, DungeonInfoPopUp.GetPlayerGlobalPower());
            // Enough power skips the level. Otherwise he fights if the level is new to him or his
            // power has grown by more than a tenth: after a try at 100, only above 110. Failing
            // that he repeats the level below, and at level 1 he keeps his tickets.
            if (power >= card.dungeonInfo.GetRequiredSkipGlobalPower(level)) menu.SkipCurrentDungeonWithPower();
            else if (!Walls.TryGetValue(name, out var wall) || wall.Level < level || power > 1.1f * wall.Power)
            {
                // Noted before the outcome is known. A win raises the level, and then this entry
                // no longer holds him back.
                Walls[name] = (level, power);
                Fight(menu);
            }
            else if (level > 1) menu.Sweep(level - 1);
            else return;
            menu.sweepRewardPanel?.Claim();
            Loop.Run(2f, Frame);
        }
    }

    private static void Fight(DungeonHandler menu)
    {
        menu.Enter();
        Loop.Run(1f, Frame);
        // Also ends when there is no run any more, not only when it is decided.
        Evening.Until(static () => CurrentRun.Instance is not { Outcome: RunOutcome.Open }, LongestFight);
        Loop.Run(5f, Frame);
        DungeonHandler.NotifyExitDungeon();
        // Back to the usual scene, where Spend looks for the dungeon menu again.
        Scene.Load(InGameUI.FightScene);
        Loop.Run(3f, Frame);
    }
}
