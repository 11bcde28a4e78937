/*
 * Plays the quest panel inside the running menu, from unlocking it to claiming and replacing
 * quests. The constructor writes a save that skips the first fight and restarts from it; Unlock
 * then buys the quest talent, without which the panel stays hidden. Tests report progress through
 * QuestCounterInGame and let the loop run before they read the rows, since the panel follows with
 * a delay. Several leave out that run on purpose, to see what holds when the player acts at once.
 */
namespace Korvane.Tests;

/// <summary>The quests of the fight tab in the real menu.</summary>
public sealed class QuestPanelTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Asked for at each use, so that a restart does not leave the tests with the panel of the
    /// former menu.
    /// </summary>
    private static QuestPanelHandler Panel => QuestPanelHandler.Instance!;
    /// <summary>
    /// Throws unless exactly one row shows the quest, so it also checks that a quest is neither
    /// missing nor doubled.
    /// </summary>
    private static QuestUISlot Row(QuestType type) => Panel.slots.Single(s => s.CurrentQuestType == type);
    private static float Gems => CurrenciesHandler.Instance!.GetAmount(CurrencyTypes.Gem);
    private static void Report(QuestType type, float amount) => QuestCounterInGame.Instance!.QuestUpdate(type, amount, isAdding: true);

    public QuestPanelTests()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetTutorial("Firslogin", 1); // the very first run starts by itself
        // The tutorial step must be in the save before Restart, which loads it again.
        SavePrefs.Save();
        TestWorld.Restart();
    }

    /// <summary>
    /// Setting the talent alone does not show the panel in these tests; it is told to look again.
    /// </summary>
    private static void Unlock()
    {
        SaveLoadManager.SetPurchasedTalentType(TalentType.Quest);
        Panel.SetQuestPanelActive();
    }

    [Fact]
    public void Quests_show_on_the_fight_tab_once_their_talent_is_bought()
    {
        Assert.False(Panel.IsQuestPanelVisible);
        Unlock();
        Assert.True(Panel.IsQuestPanelVisible);
        Panel.ShowQuestPanel();
        Assert.True(Panel.IsQuestPanelOpen);
        BottomMenu.Instance!.SelectTab(InGameUIMenuController.TalentMenuIndex);
        Assert.Equal((false, false), (Panel.IsQuestPanelVisible, Panel.IsQuestPanelOpen));
        BottomMenu.Instance.SelectTab(InGameUIMenuController.FightMenuIndex);
        // Coming back to the tab shows the panel again, but it does not reopen by itself.
        Assert.Equal((true, false), (Panel.IsQuestPanelVisible, Panel.IsQuestPanelOpen));
    }

    [Theory]
    [InlineData(720, 1560)]
    [InlineData(400, 700)]
    public void A_fight_shows_the_quests_beside_the_fighters_health(int width, int height)
    {
        Unlock();
        InGameUI.instance!.StartLevel();
        UiSystem.Resize(width, height);
        Loop.Run(4f);
        var health = PlayerBehaviour.Instance!.Object.GetInChildren<HpBehaviour>()!.barPanel!.CanvasRect;
        var quests = Panel.slots.Select(static s => s.miniQuest!).Where(static q => q.Object.ActiveInHierarchy).ToList();
        // Assert.All passes on an empty list, so without this line a fight that shows no quests
        // would count as a success.
        Assert.NotEmpty(quests);
        Assert.All(quests, q => Assert.False(q.CanvasRect.Overlaps(health), $"{q.CanvasRect} {health}"));
    }

    [Fact]
    public void A_claimed_quest_pays_once_and_makes_room_for_another()
    {
        Unlock();
        var row = Row(QuestType.defeatEnemies);
        // Must do nothing: afterwards the same row still has the quest and can fill it up to
        // 100/100.
        row.CompleteQuest(); // not done yet
        Report(QuestType.defeatEnemies, 500f);
        Loop.Run(0.2f);
        Assert.Equal(("100/100", row), (row.sliderText.Text, Panel.GetFirstClaimableSlot()));
        // The reward is read before the claim, because each claim moves the next reward on to a
        // higher amount.
        var (before, pays) = (Gems, GameManager.Instance!.questDB.GetRewardAmount(RewardType.gem));
        row.CompleteQuest();
        Report(QuestType.collectCoin, 1f);
        Loop.Run(0.2f); // every row is refreshed
        // The claimed row is pressed again after a refresh but before the replacement has settled;
        // the gems below must have grown by one reward only.
        row.CompleteQuest();
        Loop.Run(4f);
        Assert.Equal(before + pays, Gems);
        // The claimed quest has left, the other one has stayed, and a new one fills the free row.
        Assert.Equal([QuestType.collectCoin, QuestType.increasePunchRange], Panel.slots.Select(s => s.CurrentQuestType));
        Assert.Null(Panel.GetFirstClaimableSlot());
        Assert.Equal(1, SaveLoadManager.GetQuestLevel(QuestType.defeatEnemies));
    }

    [Fact]
    public void A_quest_claimed_as_the_last_thing_of_an_evening_begins_anew()
    {
        Unlock();
        Report(QuestType.defeatEnemies, 500f);
        Loop.Run(2.1f); // its progress is in the save
        Row(QuestType.defeatEnemies).CompleteQuest();
        // Saved directly after the claim with no run of the loop between, so the reset of the
        // progress must not wait for a later frame.
        SavePrefs.Save();
        TestWorld.Restart();
        Assert.Equal(0f, GameManager.Instance!.questDB.FindSaved(QuestType.defeatEnemies)!.collectedQuestTarget);
    }

    [Fact]
    public void Who_claims_and_leaves_at_once_keeps_the_other_quest()
    {
        Unlock();
        Report(QuestType.defeatEnemies, 500f);
        Row(QuestType.defeatEnemies).CompleteQuest();
        // Leaves the tab while the claim is still being shown. The quest in the other row must go
        // on counting, which the 10 coins below prove.
        BottomMenu.Instance!.SelectTab(InGameUIMenuController.TalentMenuIndex);
        Loop.Run(1f);
        Report(QuestType.collectCoin, 10f);
        Loop.Run(0.2f);
        Assert.Equal("10/5K", Row(QuestType.collectCoin).sliderText.Text);
    }

    [Fact]
    public void A_chest_key_is_there_at_once()
    {
        Panel.GetReward(default, new QuestDB.RewardQuest { rewardType = RewardType.commonChest, rewardAmouth = 2 });
        // No loop has run, so the keys are counted in the call itself and not at the end of some
        // effect.
        Assert.Equal(2, SaveLoadManager.GetChestValue(ChestTypes.wood));
    }

    /// <summary>
    /// A rank counts as reached from the target upwards: with target 5, rank 4 is not enough, while
    /// 5 and 9 are.
    /// </summary>
    [Theory]
    [InlineData(5, 3f, false)]
    [InlineData(5, 4f, false)]
    [InlineData(5, 5f, true)]
    [InlineData(5, 9f, true)]
    [InlineData(2, 1f, false)]
    public void A_rank_is_reached_or_not(int target, float rank, bool isDone) =>
        Assert.Equal(isDone, QuestUISlot.IsQuestCompleted(new() { questType = QuestType.reachRank, needQuestTarget = target, collectedQuestTarget = rank }));

    [Fact]
    public void Every_quest_leads_somewhere_and_names_its_target()
    {
        foreach (var quest in GameManager.Instance!.questDB.savedQuests)
        {
            // One row is filled with each saved quest in turn, so quests that are not offered at
            // the moment are checked as well.
            Panel.slots[0].SetQuest(quest);
            // A "$" left in the text would be a placeholder that was not replaced by the target.
            Assert.DoesNotContain("$", Panel.slots[0].description.Text);
            Assert.Contains("size=120%", Panel.slots[0].description.Text);
            Assert.True(Panel.slots[0].GetActionTargetForQuest(quest.questType)!.Visible);
        }
    }
}
