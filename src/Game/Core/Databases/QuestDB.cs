using Newtonsoft.Json;

namespace Korvane.Game.Core;

/// <summary>Stored by name and by number: neither ever changes.</summary>
public enum RewardType { gold, gem, commonChest, energy }

/// <summary>The quests, how far the player is with each, and the choice of the two active ones.</summary>
public class QuestDB
{
    public List<Quest> allQuests = [];

    /// <summary>The player's states, one for each definition, in their order.</summary>
    public List<Quest> savedQuests = [];
    public List<int> lastCompleteds = [];
    public bool questDataLoaded;
    public int energyRewardStartAmount = 5, energyRewardIncreasePerClaim = 2;
    public List<RewardProgression> rewardProgressions = [];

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

        public bool IsReachecMax => level >= maxLevel;
    }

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
        public float multiplierPerIndex;
    }

    public void GetAllQuestData() { }
    public void EnsureQuestDataLoaded() { }
    public void SaveOwnedItems() { }
    public void ResetAllCollectedQuestTargets() { }

    /// <summary>Reports progress; true when an active quest of the type took it.</summary>
    public bool CollectQuest(QuestType type, float value, bool isAdding, bool saveImmediately) => false;

    /// <summary>The reward to pay, or null when there is no such quest.</summary>
    public RewardQuest? ClaimQuest(QuestType type) => null;

    /// <summary>The active quests, at most two.</summary>
    public List<Quest> GetQuests() => [];
    public Quest? GetReplacementQuest(List<QuestType> keep) => null;
    public bool ReconcileActiveReachRankQuestWithTalentTree(int currentRankOrder) => false;
    public int GetRewardAmount(RewardType type) => 1;
}
