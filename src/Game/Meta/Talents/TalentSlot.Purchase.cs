/*
 * Counts the purchases of a slot, decides whether one more is allowed and grants what it brings.
 * Stat talents are counted by slot and can have several levels; skills and quests are bought once.
 * PurchaseSlote is the centre: it checks the limit, opens the save buffer, records the purchase,
 * applies the reward, then tells the neighbours and the tree. It takes no money, so the caller has
 * to settle the price first. A static switch, shared by all slots, turns off the effects but keeps
 * the grants.
 */
namespace Korvane.Game.Meta;

// How often a slot can be bought, and what that grants.
public partial class TalentSlot
{
    private const float GlobalPowerRefreshDelayAfterPurchase = 1f;

    private static bool suppressCheatPurchaseEffects;

    /// <summary>For developers who buy many slots in a row: the grants stay, the show does not.</summary>
    public static void SetCheatPurchaseEffectsSuppressed(bool isSuppressed) => suppressCheatPurchaseEffects = isSuppressed;

    /// <summary>
    /// A stat slot with fewer distinct connections than the threshold can be bought up to the
    /// repeatable level; one at or above it just once.
    /// </summary>
    private int StatPurchaseLimit => GetDistinctConnectedNodeCount() < SinglePurchaseConnectionThreshold ? MaxRepeatableStatTalentLevel : 1;

    public bool IsRepeatableStatTalent() => TryGetPlayerStatType(GetEffectiveTalentType(), out _);
    public int GetMaxRepeatableStatTalentPurchaseCount() => IsRepeatableStatTalent() ? StatPurchaseLimit : 1;
    public int GetMaxTalentPurchaseCount() => GetMaxRepeatableStatTalentPurchaseCount();

    /// <summary>For a skill or the quests the purchases on any slot count.</summary>
    public int GetCurrentTalentPurchaseCount() =>
        IsRepeatableStatTalent() ? SaveLoadManager.GetSlotPurchaseLevel(_id) : SaveLoadManager.GetPurchasedTalentType(typeTalent);

    public bool IsTalentMaxed() => GetCurrentTalentPurchaseCount() >= GetMaxTalentPurchaseCount();

    /// <summary>Whether the state allows it; the price is another question.</summary>
    public bool CanSlotePurchasable()
    {
        if (!isReadyForPurchase) return false;
        var type = GetEffectiveTalentType();
        // A talent that is no stat has no levels: it can be bought until it is marked as bought.
        if (!TryGetPlayerStatType(type, out var stat)) return !isPurchased;
        // Range has a further limit in the player's stats: if the step does not fit, or the talent
        // has no entry, the slot is refused. Without a GameManager this test is skipped.
        if (stat == PlayerStatType.range && GameManager.Instance is { } game
            && (FindTalent(type) is not { } talent || !game.playerDB.CanAddRoomStat(stat, talent.effetValue))) return false;
        return SaveLoadManager.GetSlotPurchaseLevel(_id) < StatPurchaseLimit;
    }

    /// <summary>Records one purchase and grants it. The price has been paid.</summary>
    public void PurchaseSlote()
    {
        // Kept for the end, to tell the purchase that completes the slot from the earlier levels.
        var wasPurchased = isPurchased;
        // Read once, so that the limit, the record and the reward go by the same type.
        var type = GetEffectiveTalentType();
        var isStat = TryGetPlayerStatType(type, out _);
        if (isStat ? SaveLoadManager.GetSlotPurchaseLevel(_id) >= StatPurchaseLimit : isPurchased) return;

        var tree = TalentTreeCreator.Instance;
        // Opened before the first value is saved below.
        tree?.BeginTalentPurchaseSaveBuffer();
        if (!suppressCheatPurchaseEffects)
        {
            showBigEyeWithLerp();
            PlayPurchaseFeedback();
        }
        if (isStat) SaveLoadManager.IncreaseSlotPurchaseLevel(_id);
        // Reads the level just raised. With a limit of 3, the first two purchases leave
        // isPurchased false and the third sets it; a skill or quest sets it at once.
        if (!isStat || SaveLoadManager.GetSlotPurchaseLevel(_id) >= StatPurchaseLimit)
        {
            isPurchased = true;
            SaveLoadManager.SetSlotPurchased(_id);
        }
        // Counted under typeTalent, while the reward goes by the effective type.
        SaveLoadManager.SetPurchasedTalentType(typeTalent);
        ApplyPurchasedTalentRewards(type);
        if (!suppressCheatPurchaseEffects) QueueGlobalPowerRefresh();
        SavePrefs.SetInt("totalPurchasedTalentSloteforEvent", SavePrefs.GetInt("totalPurchasedTalentSloteforEvent") + 1);
        SaveLoadManager.SetCanActivateOnSceneTalentType(typeTalent);
        RefreshEyeVisuals();
        CheckConnections();
        if (!suppressCheatPurchaseEffects) ShowTalentEarnedRewardIfNeeded();
        // Runs for the purchase that completes the slot; the levels before it do not notify.
        if (isPurchased && !wasPurchased) NotifyNextTalentSlots();
        tree?.SlotePurchased(this);
        if (!suppressCheatPurchaseEffects && IsSkillTalent()) FxManager.instance?.ConfettiPlay(Transform.Position + Vector3.UnitY * 0.5f);
    }

    /// <summary>
    /// Tries skill, quest and stat in this order; a type that is none of them, or a stat without an
    /// entry, grants nothing. It needs no slot, so a reward can be given without one.
    /// </summary>
    public static void ApplyPurchasedTalentRewards(TalentType type)
    {
        if (TryGetSkillType(type, out var skill)) SaveLoadManager.SetSkillIsUnlocked(skill);
        else if (type == TalentType.Quest) QuestPanelHandler.Instance?.SetQuestPanelActive();
        else if (TryGetPlayerStatType(type, out var stat) && FindTalent(type) is { } talent) AddStat(stat, talent.effetValue);
    }

    private static void AddStat(PlayerStatType stat, float value)
    {
        GameManager.Instance?.playerDB.AddRoomStat(stat, value);
        if (!suppressCheatPurchaseEffects) PlayerStatWriter.Instance?.PlayStatFeedback(stat);
    }

    /// <summary>One refresh after the last purchase of a burst. It waits at the power itself: the slot may be hidden by then.</summary>
    public static void QueueGlobalPowerRefresh()
    {
        if (PowerHandler.Instance is not { } power) return;
        // The name serves as a key for cancelling, and the call itself is passed beside it.
        // Purchases at 0, 0.4 and 0.8 s give one refresh at 1.8 s.
        power.CancelInvoke(nameof(QueueGlobalPowerRefresh));
        power.Invoke(nameof(QueueGlobalPowerRefresh), power.RefreshTotalPowerWithChange, GlobalPowerRefreshDelayAfterPurchase);
    }

    public void ShowTalentEarnedRewardIfNeeded()
    {
        if (TryGetTalentEarnedPrizeType(typeTalent, out var prize))
            TalentEarnedPanelHandler.GetInstanceForPrize(prize)?.LoadOtherPrize(new PellowickTalentDB.PrizeTalent(prize, 1f));
    }

    /// <summary>
    /// Maps the quests and the skills to the prize shown on the panel. For other types it returns
    /// false, and prize then holds the milestone value, which here means no prize.
    /// </summary>
    public static bool TryGetTalentEarnedPrizeType(TalentType type, out PrizeTalentType prize)
    {
        prize = type switch
        {
            TalentType.Quest => PrizeTalentType.questUnlock,
            TalentType.skill_1 => PrizeTalentType.SkillType_skill1_PunchMeteor,
            TalentType.skill_2 => PrizeTalentType.SkillType_skill2_RocketPunch,
            TalentType.skill_3 => PrizeTalentType.SkillType_skill3_MissilePunches,
            TalentType.skill_4 => PrizeTalentType.SkillType_skill4_GranadePunch,
            TalentType.skill_5 => PrizeTalentType.SkillType_skill5_DeathbombPunch,
            TalentType.skill_6 => PrizeTalentType.SkillType_skill6_VoidPunch,
            TalentType.skill_7 => PrizeTalentType.SkillType_skill7_KnifeVolley,
            TalentType.skill_8 => PrizeTalentType.SkillType_skill8,
            TalentType.skill_9 => PrizeTalentType.SkillType_skill9_IcePunch,
            TalentType.skill_10 => PrizeTalentType.SkillType_skill10_LightningPunch,
            TalentType.skill_11 => PrizeTalentType.SkillType_skill11_Bouncing,
            TalentType.skill_12 => PrizeTalentType.SkillType_skill12_GunPunch,
            TalentType.skill_13 => PrizeTalentType.SkillType_skill13,
            TalentType.skill_14 => PrizeTalentType.SkillType_skill14_FireZone,
            TalentType.skill_15 => PrizeTalentType.SkillType_skill15_IceZone,
            TalentType.skill_16 => PrizeTalentType.SkillType_skill16_LightningZone,
            _ => PrizeTalentType.PellyTalentMileStonesType,
        };
        return prize != PrizeTalentType.PellyTalentMileStonesType;
    }
}
