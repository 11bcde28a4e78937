using Korvane.Engine;

namespace Korvane.Bench;

/// <summary>What a day gives to a player who leaves nothing lying: presents, the dungeons' tickets, quests, the event pass, the album.</summary>
internal static class Daily
{
    private const float Frame = 1f / 30f, LongestFight = 240f;

    /// <summary>The level at which he was last beaten in a dungeon, and how strong he was. Nobody tries again before he has grown.</summary>
    private static readonly Dictionary<string, (int Level, float Power)> Walls = [];

    public static void Forget() => Walls.Clear();

    /// <summary>Once a day, before its first run.</summary>
    public static void Visit()
    {
        Loop.Run(2f, Frame); // the game sees that it is another day
        if (DailyRewardController.Instance is { } calendar)
        {
            if (calendar.GetClaimableSlot() is { } slot)
            {
                calendar.OpenPanel();
                Loop.Run(1f, Frame);
                slot.Object.GetInChildren<Button>(true)?.Click();
                Loop.Run(4f, Frame);
            }
            calendar.ClosePanel();
        }
        if (InGameUIMenuController.IsDungeonMenuUnlocked())
            foreach (var dungeon in Game.Data.DungeonTable.Create()) Spend(dungeon.dungeonName);
        Collect();
    }

    /// <summary>After each run.</summary>
    public static void Collect()
    {
        if (QuestPanelHandler.IsQuestUnlocked() && QuestPanelHandler.Instance is { } quests)
            foreach (var slot in quests.slots)
                if (slot.IsClaimable) slot.CompleteQuest();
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
            if (CollectiblesController.CanActivateCollectible(piece, Owned.Album.Star(piece), Owned.Album.Pieces(piece), Owned.Album.IsActivated(piece)))
                Owned.Album.Activate(piece);
            if (!CollectiblesController.CanUpgradeCollectible(piece, Owned.Album.Star(piece), Owned.Album.Pieces(piece),
                Owned.Album.IsActivated(piece))) continue;
            window.OpenPanel(piece, Owned.Album.Star(piece), Owned.Album.Pieces(piece));
            window.StarUpSelectedCollectible();
            window.ClosePanel();
        }
    }

    /// <summary>Takes the next level by power where he may, fights for it where he has a chance, and repeats the last one otherwise.</summary>
    private static void Spend(string name)
    {
        while (DungeonHandler.instance is { } menu && menu.Dungeons.First(d => d.dungeonInfo.dungeonName == name) is { IsUnlocked: true } card
            && card.CanEnter())
        {
            menu.CurrentDungeon = card;
            var (level, power) = (card.Level, DungeonInfoPopUp.GetPlayerGlobalPower());
            if (power >= card.dungeonInfo.GetRequiredSkipGlobalPower(level)) menu.SkipCurrentDungeonWithPower();
            else if (!Walls.TryGetValue(name, out var wall) || wall.Level < level || power > 1.1f * wall.Power)
            {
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
        for (var seconds = 0f; CurrentRun.Instance is { Outcome: RunOutcome.Open } && seconds < LongestFight; seconds += Frame)
        {
            if (Scene.Find<OfferCard>() is { } offer) offer.CompleteStat();
            Loop.Run(Frame, Frame);
        }
        Loop.Run(5f, Frame);
        DungeonHandler.NotifyExitDungeon();
        Scene.Load(InGameUI.FightScene);
        Loop.Run(3f, Frame);
    }
}
