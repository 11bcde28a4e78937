/*
 * Checks the rules of QuestDB without the menu: progress, claims, growing targets and rewards, and
 * which quests are offered. QuestTable.Create gives the table and GetAllQuestData joins it with
 * the save, so a second QuestDB made by Restart shows what has really been stored. The last test
 * adds the counter and the loop, to measure how much progress a killed program loses.
 */
namespace Korvane.Tests;

public sealed class QuestTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly QuestDB _quests = QuestTable.Create();

    public QuestTests()
    {
        TestWorld.LoadSave();
        // Needs the loaded save, so it follows LoadSave.
        _quests.GetAllQuestData();
    }

    public void Dispose() => _world.Dispose();

    private QuestDB.Quest Saved(QuestType type) => _quests.savedQuests.Single(q => q.questType == type);

    /// <summary>
    /// Does not load the save data again; it only builds a new table over it. What the new table
    /// knows, the old one must have written there.
    /// </summary>
    private static QuestDB Restart()
    {
        var quests = QuestTable.Create();
        quests.GetAllQuestData();
        return quests;
    }

    [Fact]
    public void Progress_and_claims_survive_a_restart()
    {
        Assert.Equal([QuestType.collectCoin, QuestType.defeatEnemies], _quests.GetQuests().Select(q => q.questType));
        // gatherGem is not one of the two quests on offer, so the report is turned down.
        Assert.False(_quests.CollectQuest(QuestType.gatherGem, 1f, isAdding: true, saveImmediately: true));
        Assert.True(_quests.CollectQuest(QuestType.defeatEnemies, 60f, isAdding: true, saveImmediately: true));
        var later = Restart();
        later.CollectQuest(QuestType.defeatEnemies, 60f, isAdding: true, saveImmediately: true);
        // 60 before the restart and 60 after it make 120, which is held at the target of 100.
        Assert.Equal(100f, later.GetQuests()[1].collectedQuestTarget);

        Assert.Equal((RewardType.gem, 10), later.ClaimQuest(QuestType.defeatEnemies) is { } r ? (r.rewardType, r.rewardAmouth) : default);
        // collectCoin is passed as already shown, so the next quest has to be another one.
        Assert.Equal(QuestType.increasePunchRange, later.GetReplacementQuest([QuestType.collectCoin])!.questType);
        var claimed = Restart().savedQuests.Single(q => q.questType == QuestType.defeatEnemies);
        // One claim raises the level to 1 and the target from 100 to 150, empties the progress,
        // takes the quest off the offer and sets the next reward to 12.
        Assert.Equal((1, 150, 0f, false, 12),
            (claimed.level, claimed.needQuestTarget, claimed.collectedQuestTarget, claimed.isActive, claimed.reward!.rewardAmouth));
    }

    [Fact]
    public void Targets_grow_by_half_until_the_last_level()
    {
        var quests = new QuestDB { allQuests = [new() { questType = QuestType.defeatBoss, maxLevel = 4 }] };
        quests.GetAllQuestData();
        // Each step claims once and reads the new target. Half more than 15 is 22.5, kept as 22,
        // and then comes 33; the fourth claim reaches maxLevel 4 and leaves the target as it is.
        Assert.Equal([15, 22, 33, 33], Enumerable.Range(0, 4).Select(_ =>
        {
            quests.ClaimQuest(QuestType.defeatBoss);
            return quests.savedQuests[0].needQuestTarget;
        }));
        Assert.Empty(quests.GetQuests());
    }

    /// <summary>
    /// The first row adds 5 for each claim, the second multiplies by 1.5. 22.5 becomes 22 and 33.75
    /// becomes 34, so the amount is rounded from the exact product: going on from the rounded 22
    /// would give 33.
    /// </summary>
    [Theory]
    [InlineData(1f, 5, 10, 15, 20)]
    [InlineData(1.5f, 0, 10, 15, 22, 34)] // 22.5 and 33.75
    public void Rewards_grow_with_each_claimed(float multiplier, int increase, params int[] expected)
    {
        var quests = new QuestDB { rewardProgressions = [new() { rewardType = RewardType.gem, startAmount = 10, increasePerIndex = increase,
            multiplierPerIndex = multiplier }] };
        for (var i = 0; i < expected.Length; i++)
        {
            // The index is set directly in place of that many claims.
            SaveLoadManager.SetQuestRewardIndex(RewardType.gem, i);
            Assert.Equal(expected[i], quests.GetRewardAmount(RewardType.gem));
        }
    }

    [Fact]
    public void The_best_try_counts_where_only_the_best_matters()
    {
        SaveLoadManager.SetChapter(5);
        SaveLoadManager.SetEarlyQuestProgress(21);
        Assert.Contains(QuestType.reachRank, _quests.GetQuests().Select(q => q.questType));
        Assert.Equal((2, 1f), (Saved(QuestType.reachRank).needQuestTarget, Saved(QuestType.reachRank).collectedQuestTarget));
        _quests.CollectQuest(QuestType.reachRank, 2f, isAdding: false, saveImmediately: false);
        // The lower rank comes second and must not pull the progress down; with adding it would
        // have become more than 2.
        _quests.CollectQuest(QuestType.reachRank, 1f, isAdding: false, saveImmediately: false);
        Assert.Equal(2f, Saved(QuestType.reachRank).collectedQuestTarget);
    }

    [Fact]
    public void What_the_player_cannot_do_yet_is_not_asked()
    {
        var blocked = new[] { QuestType.unlockChest, QuestType.inflictFreeze, QuestType.mergeItems, QuestType.defeatBoss };
        Assert.All(blocked, type => Assert.True(QuestDB.IsQuestBlockedByFeatureUnlock(Saved(type)), type.ToString()));
        SaveLoadManager.SetChapter(5);
        SaveLoadManager.SetSkillIsUnlocked(SkillType.skill15_IceZone);
        // The same four quests open up once the chapter and the freezing skill are there, so it
        // was the missing progress that blocked them.
        Assert.All(blocked, type => Assert.False(QuestDB.IsQuestBlockedByFeatureUnlock(Saved(type)), type.ToString()));
    }

    [Fact]
    public void A_killed_program_costs_at_most_the_last_second_of_reports()
    {
        new SceneObject("GameManager").Add<GameManager>().questDB.GetQuests();
        var counter = new SceneObject("Quests").Add<QuestCounterInGame>();
        // Must not count. Together with the 80 reports below it would make 81, which is outside
        // the range at the end.
        counter.QuestUpdate(QuestType.defeatEnemies, 1f, isAdding: true); // not bought yet
        SaveLoadManager.SetPurchasedTalentType(TalentType.Quest);
        Loop.Run(1f);
        var saves = Saves();
        // 80 reports at four a second are 20 seconds of fight without a pause.
        for (var i = 0; i < 80; i++)
        {
            counter.QuestUpdate(QuestType.defeatEnemies, 1f, isAdding: true);
            Loop.Run(0.25f);
        }
        Assert.Equal(saves, Saves()); // in a fight they never pause
        TestWorld.KillAndLoadSave();
        // A second holds four reports, so about 76 must have been stored; 75 leaves room for one
        // more at the edge.
        Assert.InRange(Restart().savedQuests.Single(q => q.questType == QuestType.defeatEnemies).collectedQuestTarget, 75f, 80f);

        int Saves() => _world.Log.Count(l => l.Contains("Game Saved:", StringComparison.Ordinal));
    }
}
