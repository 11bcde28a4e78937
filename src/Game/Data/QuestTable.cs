/*
 * Lists the twenty quests and how the amounts of two kinds of reward grow. Create builds a new
 * QuestDB at each call and passes each row through Quest, which fills in the id, the icon and the
 * limits. The bare names in the rows are members of QuestType, brought in by the static using.
 */
using static Korvane.Game.Meta.QuestType;

namespace Korvane.Game.Data;

/// <summary>One quest for each thing that can be counted. Its target grows by half with every claim.</summary>
public static class QuestTable
{
    /// <summary>
    /// Rows give only the kind of a reward. Amounts for gems and common chests stand apart in
    /// rewardProgressions, so changing one there changes it for each quest with that reward: gems
    /// start at 10 and rise by 2 per index, chests stay at 1.
    /// </summary>
    public static QuestDB Create() => new()
    {
        allQuests =
        [
            Quest(collectCoin, "Pocket Money", "Collect $0$ coins", 5000, RewardType.energy),
            Quest(defeatEnemies, "Crowd Control", "Knock out $0$ enemies", 100, RewardType.gem),
            Quest(increasePunchRange, "Long Arms", "Gain $0$ ft of range in fights", 1, RewardType.energy),
            Quest(gainLevelinFight, "Quick Study", "Gain $0$ levels in fights", 8, RewardType.energy),
            Quest(gatherGem, "Sparkle", "Gather $0$ gems", 3, RewardType.energy),
            Quest(growArminFight, "One More Arm", "Arms to grow or merge: $0$", 1, RewardType.gem),
            Quest(inflictburn, "Playing with Fire", "Set $0$ enemies on fire", 30, RewardType.gem),
            Quest(inflictFreeze, "Cold Shoulder", "Freeze $0$ enemies", 30, RewardType.gem),
            Quest(inflictLightning, "Live Wire", "Shock $0$ enemies", 30, RewardType.gem),
            Quest(dealCriticalDamage, "Where It Hurts", "Land $0$ critical hits", 40, RewardType.energy),
            Quest(defeatBoss, "Main Event", "Beat $0$ bosses", 2, RewardType.commonChest, mostLevels: 6),
            Quest(punchEnemyBurnStatus, "Strike While Hot", "Punch burning enemies $0$ times", 25, RewardType.energy),
            Quest(punchEnemyFreezeStatus, "Ice Breaker", "Punch frozen enemies $0$ times", 25, RewardType.energy),
            Quest(punchEnemyLightningStatus, "Conductor", "Punch shocked enemies $0$ times", 25, RewardType.energy),
            Quest(regainHpInFight, "Patched Up", "Regain $0$ health in fights", 300, RewardType.energy),
            Quest(reachRank, "Up the Ladder", "Reach the rank $0$", 2, RewardType.commonChest,
                mostLevels: TalentTitleUtility.MaxTalentStageOrder, isSteady: true),
            Quest(mergeItems, "Two Become One", "Merge items $0$ times", 2, RewardType.gem),
            Quest(levelUpItems, "Sharp Gear", "Improve items $0$ times", 3, RewardType.gem),
            Quest(unlockChest, "What Is Inside?", "Open $0$ chests", 2, RewardType.gem),
            Quest(buildPiecesHouse, "Home Improvement", "Furnish $0$ things", 2, RewardType.commonChest),
        ],
        rewardProgressions =
        [
            new() { rewardType = RewardType.gem, startAmount = 10, increasePerIndex = 2 },
            new() { rewardType = RewardType.commonChest, startAmount = 1, increasePerIndex = 0 },
        ],
    };

    /// <summary>
    /// The id is the number of the quest's type, so two rows of one type would share an id, and
    /// reordering the enum would renumber the quests. The icon is the name of the reward's enum
    /// member, so renaming that member also changes which icon is asked for. A row that says
    /// nothing gets 12 levels and a target that may grow; reachRank is the one that turns the
    /// growth off, and takes its number of levels from the talent titles.
    /// </summary>
    private static QuestDB.Quest Quest(QuestType type, string name, string description, int target, RewardType reward, int mostLevels = 12,
        bool isSteady = false) =>
        new()
        {
            id = (int)type, questType = type, name = name, description = description,
            needQuestTarget = target, maxLevel = mostLevels, preventDifficultyIncrease = isSteady,
            reward = new QuestDB.RewardQuest { rewardType = reward, icon = reward.ToString() },
        };
}
