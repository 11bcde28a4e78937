/*
 * Holds the quest definitions in allQuests and the player's states in savedQuests, matched by
 * questType. GetAllQuestData reads the stored states, lets Rebuild merge them with the
 * definitions, takes level and active flag from SaveLoadManager and then prices the rewards.
 * CollectQuest and ClaimQuest change the states afterwards, and SaveOwnedItems writes them. Code
 * that may run early calls EnsureQuestDataLoaded first.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Meta;

/// <summary>Stored by name and by number: neither ever changes.</summary>
public enum RewardType { gold, gem, commonChest, energy }

/// <summary>The quests, how far the player is with each, and the choice of the two active ones.</summary>
public partial class QuestDB
{
    public List<Quest> allQuests = [];

    /// <summary>The player's states, one for each definition, in their order.</summary>
    public List<Quest> savedQuests = [];
    /// <summary>
    /// Positions in savedQuests that the selection leaves out.
    /// </summary>
    public List<int> lastCompleteds = [];
    public bool questDataLoaded;
    public int energyRewardStartAmount = 5, energyRewardIncreasePerClaim = 2;
    public List<RewardProgression> rewardProgressions = [];

    /// <summary>
    /// Fields are stored under their own names, so renaming one loses its value in existing saves.
    /// </summary>
    [JsonObject(MemberSerialization.Fields)]
    public class Quest
    {
        public const float NeedTargetMultiplierPerLevel = 1.5f;

        public string name = "";
        public int id, idGroup;

        /// <summary>Holds one "$...$" segment for the target.</summary>
        public string description = "";
        public QuestType questType;
        public RewardQuest? reward;
        public int needQuestTarget = 10;
        public bool preventDifficultyIncrease;
        public float collectedQuestTarget;
        public int level, maxLevel;
        public bool isActive;

        /// <summary>
        /// With maxLevel left at 0 a quest counts as finished from the start and is not chosen.
        /// </summary>
        public bool IsReachecMax => level >= maxLevel;

        public Quest Copy()
        {
            // The clone shares the reward object, so that is copied as well; otherwise a new price
            // on one would show on the other.
            var copy = (Quest)MemberwiseClone();
            copy.reward = CloneReward(reward);
            return copy;
        }

        /// <summary>
        /// Also stored by type, because GetQuestData reads the flag from there on the next load.
        /// Setting only the field would be forgotten.
        /// </summary>
        public void QuestActive(bool flag)
        {
            isActive = flag;
            SaveLoadManager.SetQuestActive(questType, flag ? 1 : 0);
        }

        /// <summary>
        /// Overrides the level and flag from the stored list; SaveLoadManager has the last word on
        /// both.
        /// </summary>
        public void GetQuestData()
        {
            level = SaveLoadManager.GetQuestLevel(questType);
            isActive = SaveLoadManager.GetQuestActive(questType);
        }

        /// <summary>
        /// Adding stops at the target: 8 + 5 towards 10 gives 10. Otherwise the value replaces the
        /// progress as it is, without a limit.
        /// </summary>
        public void AddCollect(float value, bool isAdding) =>
            collectedQuestTarget = isAdding ? Math.Clamp(collectedQuestTarget + value, 0f, needQuestTarget) : value;

        /// <summary>One level up: progress begins anew towards a higher target.</summary>
        public void LevelUp()
        {
            collectedQuestTarget = 0f;
            level++;
            SaveLoadManager.SetQuestLevel(questType, level);
            // The target rises by half, rounded to the even number at a tie: 10, 15, 22, 33. On
            // reaching the last level it stays, as no further round follows.
            if (level < maxLevel && !preventDifficultyIncrease)
                needQuestTarget = Math.Max(1, (int)MathF.Round(needQuestTarget * NeedTargetMultiplierPerLevel));
        }
    }

    /// <summary>
    /// Stored inside its quest by field name, so the same rule for renaming applies.
    /// </summary>
    [JsonObject(MemberSerialization.Fields)]
    public class RewardQuest
    {
        public string icon = "";
        public int rewardAmouth;
        public RewardType rewardType;
    }

    public class RewardProgression
    {
        public RewardType rewardType;
        public int startAmount = 1, increasePerIndex = 1;
        /// <summary>
        /// Used only above 1; otherwise the amount grows by increasePerIndex.
        /// </summary>
        public float multiplierPerIndex;
    }

    private const string QuestDebugPrefix = "[QuestSelection]";
    private const string QuestsKey = "allQuestData", LastCompletedKey = "allQuestLastCompleted";
    private const string EndlessReachRankQuestMigrationKey = "EndlessReachRankQuestMigrationVersion";
    /// <summary>
    /// Raising it makes ReconcileActiveReachRankQuestWithTalentTree run once more for players with
    /// a lower stored version.
    /// </summary>
    private const int EndlessReachRankQuestMigrationVersion = 2;
    private const int ActiveQuestCount = 2;

    /// <summary>A new player gets these first, each once.</summary>
    private static readonly QuestType[] EarlyQuestOrder =
    [
        QuestType.collectCoin, QuestType.defeatEnemies, QuestType.increasePunchRange, QuestType.gainLevelinFight, QuestType.gatherGem,
        QuestType.collectCoin, QuestType.defeatEnemies, QuestType.increasePunchRange, QuestType.gainLevelinFight, QuestType.gatherGem,
        QuestType.collectCoin, QuestType.defeatEnemies, QuestType.increasePunchRange, QuestType.gainLevelinFight,
        QuestType.growArminFight, QuestType.inflictburn, QuestType.inflictFreeze, QuestType.inflictLightning,
        QuestType.dealCriticalDamage, QuestType.defeatBoss, QuestType.punchEnemyBurnStatus, QuestType.reachRank, QuestType.mergeItems,
    ];

    public void EnsureQuestDataLoaded()
    {
        if (!questDataLoaded) GetAllQuestData();
    }

    public void GetAllQuestData()
    {
        savedQuests = SerializedList<Quest>.LoadOrEmpty(QuestsKey);
        lastCompleteds = SerializedList<int>.LoadOrEmpty(LastCompletedKey);
        // The next two steps work on the rebuilt objects, so this comes first. Prices come last,
        // because Rebuild restores the amounts of the definitions.
        Rebuild();
        foreach (var quest in savedQuests) quest.GetQuestData();
        RefreshAllQuestRewards();
        questDataLoaded = true;
    }

    public void SaveOwnedItems() => new SerializedList<Quest>(savedQuests).Save(QuestsKey);

    /// <summary>One state for each definition: texts and limits from the definition, progress from the player.</summary>
    private void Rebuild()
    {
        var rebuilt = new List<Quest>(allQuests.Count);
        foreach (var definition in allQuests)
        {
            // Without a stored state the definition serves as the start. The copy keeps the
            // player's progress from being written into the definition.
            var quest = (FindSaved(definition.questType) ?? definition).Copy();
            (quest.name, quest.description) = (definition.name, definition.description);
            (quest.id, quest.idGroup) = (definition.id, definition.idGroup);
            (quest.maxLevel, quest.preventDifficultyIncrease) = (definition.maxLevel, definition.preventDifficultyIncrease);
            // The definition decides the reward, whatever the stored state says.
            quest.reward = CloneReward(definition.reward);
            quest.needQuestTarget = Math.Max(1, quest.needQuestTarget);
            // Stored progress above the target is cut to it; the line before ensures an upper
            // limit of at least 1.
            quest.collectedQuestTarget = Math.Clamp(quest.collectedQuestTarget, 0f, quest.needQuestTarget);
            rebuilt.Add(quest);
        }
        // Replaced only after the loop, because FindSaved still searches the old list in it.
        savedQuests = rebuilt;
    }

    /// <summary>Every punch may ask.</summary>
    public Quest? FindSaved(QuestType type)
    {
        foreach (var quest in savedQuests)
            if (quest.questType == type) return quest;
        // Null for a type without a state; with several states of one type the first is returned.
        return null;
    }

    /// <summary>The very first launch: every quest as it was designed. Stored levels stay.</summary>
    public void ResetAllCollectedQuestTargets()
    {
        // Puts the states in the order of allQuests, which lets the loop below pair both lists by
        // index.
        Rebuild();
        for (var i = 0; i < savedQuests.Count; i++)
        {
            var quest = savedQuests[i];
            quest.collectedQuestTarget = 0f;
            quest.needQuestTarget = allQuests[i].needQuestTarget;
            // Only the fields are reset here; SaveLoadManager keeps its values, and
            // GetAllQuestData reads them again.
            quest.level = 0;
            quest.isActive = false;
        }
        SaveOwnedItems();
    }

    /// <summary>Reports progress; true when an active quest of the type took it.</summary>
    public bool CollectQuest(QuestType type, float value, bool isAdding, bool saveImmediately)
    {
        if (FindSaved(type) is not { isActive: true } quest) return false;
        // The best of several tries counts.
        if (!isAdding && type is QuestType.reachComboMultiplier or QuestType.reachRank)
            value = Math.Max(quest.collectedQuestTarget, value);
        quest.AddCollect(value, isAdding);
        // Frequent callers pass false and save later, since this writes the whole list.
        if (saveImmediately) SaveOwnedItems();
        return true;
    }

    /// <summary>Ends a quest and raises its level. The reward is the caller's to pay; null when there is no such quest.</summary>
    public RewardQuest? ClaimQuest(QuestType type)
    {
        if (FindSaved(type) is not { } quest) return null;
        // Copied before the claim is counted, so the caller pays the amount valid until now and
        // not the higher one of the next claim.
        var reward = CloneReward(quest.reward);
        if (reward is not null) SaveLoadManager.SetQuestRewardIndex(reward.rewardType, SaveLoadManager.GetQuestRewardIndex(reward.rewardType) + 1);
        quest.LevelUp();
        quest.QuestActive(false);
        // Must follow the raised reward index, from which the new amounts are worked out.
        RefreshAllQuestRewards();
        SaveOwnedItems();
        // Only after LevelUp does this quest count as claimed, so the stored position can move
        // past it.
        SaveLoadManager.SetEarlyQuestProgress(GetCurrentEarlyQuestProgress());
        return reward;
    }

    /// <summary>The first early quest that was never claimed.</summary>
    public int GetCurrentEarlyQuestProgress()
    {
        // Types without a state are passed over. With collectCoin claimed and defeatEnemies not,
        // the result is 1.
        for (var i = 0; i < EarlyQuestOrder.Length; i++)
            if (FindSaved(EarlyQuestOrder[i]) is { level: <= 0 }) return i;
        // One past the end: FindEarlyQuest then finds nothing, and chance fills the places.
        return EarlyQuestOrder.Length;
    }
}
