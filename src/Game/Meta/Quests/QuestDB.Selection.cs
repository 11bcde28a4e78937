/*
 * Picks up to two active quests and works out what quests pay. GetQuests and GetReplacementQuest
 * keep the quests already taken, fill free places from FindEarlyQuest and then FindRandomQuest,
 * and end in KeepOnlyActive, which aligns the flags, saves and hands out copies. Both finders
 * reject candidates through IsBlocked, which works with positions in savedQuests. The quest data
 * must be loaded before: with an empty list the choice is empty too, and that would be saved over
 * the stored quests.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

// The choice of the two active quests, and what a quest pays.
public partial class QuestDB
{
    /// <summary>The active quests, at most two. Free places go to the early quests first, then to chance.</summary>
    public List<Quest> GetQuests()
    {
        var taken = new List<Quest>(ActiveQuestCount);
        foreach (var quest in savedQuests)
        {
            if (!quest.isActive) continue;
            // A quest that can't be fulfilled gives up its place, which is filled again below.
            if (IsQuestBlockedByFeatureUnlock(quest)) quest.QuestActive(false);
            else taken.Add(quest);
            // Active quests beyond the second are switched off by KeepOnlyActive.
            if (taken.Count == ActiveQuestCount) break;
        }
        while (taken.Count < ActiveQuestCount && (FindEarlyQuest(taken) ?? FindRandomQuest(taken)) is { } next) taken.Add(Activate(next));
        return KeepOnlyActive(taken);
    }

    /// <summary>A new quest for the place of a claimed one, or null when none is free.</summary>
    public Quest? GetReplacementQuest(List<QuestType> keep)
    {
        // Active quests of types not in keep lose their place once a replacement is found. Without
        // one, nothing is changed or saved.
        var taken = savedQuests.FindAll(q => q.isActive && keep.Contains(q.questType));
        if ((FindEarlyQuest(taken) ?? FindRandomQuest(taken)) is not { } next) return null;
        taken.Add(Activate(next));
        // The new quest was added last, so its copy is the last one.
        return KeepOnlyActive(taken)[^1];
    }

    /// <summary>
    /// The flag is set at once, so that the next search in GetQuests rejects this quest as already
    /// active.
    /// </summary>
    private static Quest Activate(Quest quest)
    {
        PrepareQuestForActivation(quest);
        quest.QuestActive(true);
        return quest;
    }

    private List<Quest> KeepOnlyActive(List<Quest> taken)
    {
        foreach (var quest in savedQuests) quest.QuestActive(taken.Contains(quest));
        // Callers get snapshots with rewards of their own; changing them does not touch the saved
        // state, and later progress does not show in them.
        var copies = taken.ConvertAll(static q => q.Copy());
        SaveOwnedItems();
        return copies;
    }

    private Quest? FindEarlyQuest(List<Quest> taken)
    {
        // Starts at the stored position. A negative one counts as 0, and one past the end leaves
        // the choice to chance.
        for (var i = Math.Max(0, SaveLoadManager.GetEarlyQuestProgress()); i < EarlyQuestOrder.Length; i++)
            if (GetNextEarlyQuest(EarlyQuestOrder[i], taken) is { } quest) return quest;
        return null;
    }

    private Quest? GetNextEarlyQuest(QuestType type, List<Quest> taken)
    {
        // EarlyQuestOrder repeats types, and this test makes the repeats harmless: once
        // collectCoin has been claimed, its entries at 0, 5 and 10 are all passed over.
        if (FindSaved(type) is { level: > 0 } leveled)
        {
            Log.Info($"{QuestDebugPrefix} Early quest skipped: {GetQuestDebugLabel(leveled)}. Reason=already leveled ({leveled.level})");
            return null;
        }
        if (taken.Exists(q => q.questType == type))
        {
            Log.Info($"{QuestDebugPrefix} Early quest skipped: {type}. Reason=same type already selected in current result");
            return null;
        }
        // Goes by index because IsBlocked needs the position.
        for (var i = 0; i < savedQuests.Count; i++)
        {
            if (savedQuests[i].questType != type || IsBlocked(taken, i)) continue;
            Log.Info($"{QuestDebugPrefix} Early quest candidate accepted: {GetQuestDebugLabel(savedQuests[i])}");
            return savedQuests[i];
        }
        Log.Info($"{QuestDebugPrefix} No quest entry found for early type {type}");
        return null;
    }

    private Quest? FindRandomQuest(List<Quest> taken)
    {
        var pool = new List<Quest>();
        for (var i = 0; i < savedQuests.Count; i++)
        {
            if (IsBlocked(taken, i)) continue;
            Log.Info($"{QuestDebugPrefix} Random pool add: {GetQuestDebugLabel(savedQuests[i])}");
            pool.Add(savedQuests[i]);
        }
        // An empty pool returns before Range would be asked for a number from an empty span.
        return pool.Count == 0 ? null : pool[Rand.Range(0, pool.Count)];
    }

    private bool IsBlocked(List<Quest> taken, int position)
    {
        if (GetQuestSelectionBlockReason(taken, position) is not { } reason) return false;
        Log.Info($"{QuestDebugPrefix} Blocked quest: {GetQuestDebugLabel(savedQuests[position])}. Reason={reason}");
        return true;
    }

    /// <summary>
    /// Null means the quest may be chosen; otherwise the first reason that applies is returned for
    /// the log.
    /// </summary>
    public string? GetQuestSelectionBlockReason(List<Quest> taken, int position)
    {
        var quest = savedQuests[position];
        if (quest.isActive) return "already active";
        if (quest.IsReachecMax) return "reached max level";
        // Passing one unlock is not enough: with chests unlocked but the inventory still locked,
        // an unlockChest quest that pays a commonChest falls through to the last arm and stays
        // blocked.
        if (IsQuestBlockedByFeatureUnlock(quest)) return "blocked by feature unlock";
        // The list holds positions in savedQuests, not quest ids.
        if (lastCompleteds.Contains(position)) return "in lastCompleteds";
        // Level and active flag are stored by type, so two active quests of one type would share
        // them.
        return taken.Exists(q => q.questType == quest.questType) ? "same quest type already selected" : null;
    }

    /// <summary>A quest that the player has no means to fulfil yet.</summary>
    public static bool IsQuestBlockedByFeatureUnlock(Quest quest) => quest.questType switch
    {
        QuestType.unlockChest when !SaveLoadManager.IsChestUnlocked() => true,
        QuestType.inflictFreeze or QuestType.punchEnemyFreezeStatus when !IsAnyUnlocked(SkillType.skill9_IcePunch, SkillType.skill15_IceZone) => true,
        QuestType.inflictLightning or QuestType.punchEnemyLightningStatus
            when !IsAnyUnlocked(SkillType.skill10_LightningPunch, SkillType.skill16_LightningZone) => true,
        _ when SaveLoadManager.IsInventoryUnlocked() => false,
        QuestType.mergeItems or QuestType.levelUpItems => true,
        _ => quest.reward?.rewardType == RewardType.commonChest,
    };

    private static bool IsAnyUnlocked(SkillType one, SkillType other) => SaveLoadManager.GetSkillIsUnlocked(one) || SaveLoadManager.GetSkillIsUnlocked(other);

    /// <summary>
    /// Without a talent tree in the scene the order is derived from the number of talent upgrades.
    /// </summary>
    private static int GetCurrentReachRankQuestOrder() => TalentTreeCreator.Instance?.GetCurrentReachedRankQuestOrder()
        ?? TalentTitleUtility.GetCurrentTalentStageOrder(SaveLoadManager.GetTotalTalentUpgrade());

    /// <summary>
    /// Only a rank quest needs this: its target depends on the rank at the time of activation, and
    /// ranks already reached count as progress. The clamp keeps that progress between 0 and the new
    /// target.
    /// </summary>
    private static void PrepareQuestForActivation(Quest quest)
    {
        if (quest.questType != QuestType.reachRank) return;
        var rank = GetCurrentReachRankQuestOrder();
        quest.needQuestTarget = TalentTitleUtility.GetRankQuestTargetStageOrder(rank);
        quest.collectedQuestTarget = Math.Clamp(rank, 0, quest.needQuestTarget);
    }

    /// <summary>Once for each player: an open rank quest of older data gets its target from the talent tree.</summary>
    public bool ReconcileActiveReachRankQuestWithTalentTree(int currentRankOrder)
    {
        // A stored version at or above the current one means the work is done. The result then is
        // false, as it is when no quest needed a change.
        if (SavePrefs.GetInt(EndlessReachRankQuestMigrationKey) >= EndlessReachRankQuestMigrationVersion) return false;
        EnsureQuestDataLoaded();
        // A rank below 1 is treated as 1, for the target as well as for the progress.
        var rank = Math.Max(1, currentRankOrder);
        var target = TalentTitleUtility.GetRankQuestTargetStageOrder(rank);
        var isChanged = false;
        foreach (var quest in savedQuests)
        {
            // A quest already fulfilled keeps its numbers, so the player can still claim it.
            if (!quest.isActive || quest.questType != QuestType.reachRank || quest.collectedQuestTarget >= quest.needQuestTarget) continue;
            // Already in step with the tree: skipping it avoids a needless save.
            if (quest.needQuestTarget == target && Geometry.Approximately(quest.collectedQuestTarget, rank)) continue;
            (quest.collectedQuestTarget, quest.needQuestTarget) = (rank, target);
            isChanged = true;
        }
        if (isChanged) SaveOwnedItems();
        // Stored even when nothing changed, so the search does not run again.
        SavePrefs.SetInt(EndlessReachRankQuestMigrationKey, EndlessReachRankQuestMigrationVersion);
        return isChanged;
    }

    /// <summary>What the next quest with such a reward pays; it grows with every one claimed.</summary>
    public int GetRewardAmount(RewardType type)
    {
        var claimed = Math.Max(0, SaveLoadManager.GetQuestRewardIndex(type));
        // With the default tuning of 5 and 2, three claims give 5 + 3 * 2 = 11.
        if (type == RewardType.energy) return Math.Max(1, energyRewardStartAmount + claimed * energyRewardIncreasePerClaim);
        // A type without a rule pays 1, however often it was claimed.
        if (rewardProgressions.Find(p => p.rewardType == type) is not { } rule) return 1;
        // A multiplier above 1 grows the amount by powers, otherwise it grows by steps. Start 10
        // with 1.5 after two claims is 22.5, which Math.Round takes to the even 22; start 1 with
        // step 1 after four claims is 5. The minimum keeps large powers within int.
        var amount = rule.multiplierPerIndex > 1f
            ? Math.Min(int.MaxValue, Math.Round(rule.startAmount * Math.Pow(rule.multiplierPerIndex, claimed)))
            : rule.startAmount + rule.increasePerIndex * (double)claimed;
        // Tuning of 0 or below still pays 1.
        return Math.Max(1, (int)amount);
    }

    /// <summary>
    /// Amounts depend on the claims per reward type, so one claim changes what other quests with
    /// that reward pay. Needed after a claim, and after Rebuild on loading, since that brings back
    /// the amounts of the definitions.
    /// </summary>
    private void RefreshAllQuestRewards()
    {
        foreach (var quest in savedQuests)
            if (quest.reward is { } reward) reward.rewardAmouth = GetRewardAmount(reward.rewardType);
    }

    /// <summary>Quests no longer pay gold: what still says so pays energy.</summary>
    private static RewardQuest? CloneReward(RewardQuest? reward) => reward is null ? null : new RewardQuest
    {
        icon = reward.icon,
        rewardAmouth = reward.rewardAmouth,
        rewardType = reward.rewardType == RewardType.gold ? RewardType.energy : reward.rewardType,
    };

    private string GetQuestDebugLabel(Quest quest) => string.Create(CultureInfo.InvariantCulture,
        $"index={savedQuests.IndexOf(quest)}, id={quest.id}, type={quest.questType}, level={quest.level}, active={quest.isActive}, " +
            $"target={quest.collectedQuestTarget}/{quest.needQuestTarget}");
}
