namespace Korvane.Game.Meta;

/// <summary>
/// A node of the talent tree: what it carries, which nodes open it, and what a purchase grants. All it remembers lies in the save
/// under its number, so a hidden slot knows as much as a visible one.
/// </summary>
public partial class TalentSlot : Component
{
    private const CurrencyTypes PurchaseCurrencyType = CurrencyTypes.Gem;
    private const int MaxRepeatableStatTalentLevel = 3;

    /// <summary>With so many nodes behind it a stat slot is a crossing and bought once.</summary>
    private const int SinglePurchaseConnectionThreshold = 3;
    private const string RangeConversionKeyPrefix = "PermanentRangeTalentConversion_";

    /// <summary>The last nodes of a rank open the start node of the next.</summary>
    public bool lastNode, startNode;

    /// <summary>The designer's links.</summary>
    public List<TalentSlot> nextTalentSlots = [];

    /// <summary>The ends of the rank before, for a start node.</summary>
    public List<TalentSlot> prerequisiteTalentSlots = [];

    // Worked out by the tree from the links of all slots
    private readonly List<TalentSlot> previousTalentSlots = [], dependentTalentSlots = [];

    private int _id;
    private bool _isSubscribedToCurrencyAction;

    /// <summary>What the slot carries; see <see cref="GetEffectiveTalentType"/> for what it gives.</summary>
    public TalentType typeTalent { get; private set; }
    public bool isPurchased { get; private set; }

    /// <summary>All that lead here are bought.</summary>
    public bool isReadyForPurchase { get; private set; }

    public int GetID() => _id;
    public bool IsStarterSlot() => _id == 0;
    public TalentType GetTalentType() => typeTalent;
    public TalentRarity GetCurrentTalentRarity() => FindTalent(typeTalent)?.rare ?? TalentRarity.Common;
    public bool IsSkillTalent() => TryGetSkillType(typeTalent, out _);
    public bool IsTypeChanged() => SaveLoadManager.GetTalentIDTypeChanged(_id);
    public bool IsUnlocked() => SaveLoadManager.GetSlotPurchased(_id);
    public IReadOnlyList<TalentSlot> GetPrerequisiteTalentSlots() => prerequisiteTalentSlots;
    public IReadOnlyList<TalentSlot> GetNextTalentSlots() => nextTalentSlots;

    private static TalentDB.Talent? FindTalent(TalentType type) => GameManager.Instance?.talentDB.GetTalentOwn(type);

    /// <summary>0 for a stat, 1 for the quests, 2 for a skill: shapes and backgrounds are listed so.</summary>
    public static int GetVisualRarityIndex(TalentType type) => type == TalentType.Quest ? 1 : type < TalentType.Quest ? 0 : 2;

    public static bool TryGetPlayerStatType(TalentType type, out PlayerStatType stat)
    {
        (var isStat, stat) = type switch
        {
            TalentType.Damage => (true, PlayerStatType.damage),
            TalentType.Rate => (true, PlayerStatType.rate),
            TalentType.Range => (true, PlayerStatType.range),
            TalentType.KnockBack => (true, PlayerStatType.knockback),
            TalentType.MaxHP => (true, PlayerStatType.maxhp),
            TalentType.ExpGain => (true, PlayerStatType.expGain),
            TalentType.CritChance => (true, PlayerStatType.critchance),
            TalentType.CritDamage => (true, PlayerStatType.critDamage),
            _ => (false, default),
        };
        return isStat;
    }

    public static bool TryGetSkillType(TalentType type, out SkillType skill)
    {
        skill = (SkillType)(type - TalentType.skill_1);
        return type is >= TalentType.skill_1 and <= TalentType.skill_16;
    }

    protected override void Start() => RefreshEyeVisuals();

    protected override void OnEnable()
    {
        ResetSelectionVisualImmediate();
        if (!_isSubscribedToCurrencyAction && CurrenciesHandler.Instance is { } wallet)
        {
            wallet.AddCurrencyOnChangedAction(PurchaseCurrencyType, CheckConnections);
            _isSubscribedToCurrencyAction = true;
        }
        RefreshEyeVisuals();
        if (_id > 0) CheckConnections();
    }

    protected override void OnDisable()
    {
        ResetSelectionVisualImmediate();
        if (_isSubscribedToCurrencyAction) CurrenciesHandler.Instance?.RemoveCurrencyOnChangedAction(PurchaseCurrencyType, CheckConnections);
        _isSubscribedToCurrencyAction = false;
    }

    // What the slot carries

    /// <summary>Numbers a designed slot. The talent counts only at the first start of a save; afterwards the slot keeps its own.</summary>
    public void GiveThemID(int id, TalentDB.Talent? talent)
    {
        _id = id;
        HideShapes();
        if (!SaveLoadManager.GetSlotTalentTypeSelected()) SaveLoadManager.SetTalentAndID(id, (int)(talent?.typeOfTalent ?? TalentType.none));
        typeTalent = GetTalent(SaveLoadManager.GetTalentAndID(id));
        SetIconObje();
    }

    /// <summary>Generated ranks only know these two.</summary>
    public void InitializeGeneratedSlot(int id, TalentType generatedType, bool refreshConnections)
    {
        _id = id;
        typeTalent = generatedType == TalentType.CritDamage ? TalentType.CritDamage : TalentType.Damage;
        SaveLoadManager.SetTalentAndID(id, (int)typeTalent);
        RefreshSelectedShape(typeTalent);
        SetIconObje();
        RefreshEyeVisuals();
        if (refreshConnections) CheckConnections();
    }

    /// <summary>Replaces the talent for good. The eye opens after a wait that grows with the order.</summary>
    public void SetTalentTypeNewVersion(TalentType type, int purchaseOrder)
    {
        if (type == TalentType.none) return;
        SaveLoadManager.SetTalentIDTypeChanged(_id);
        SaveLoadManager.SetTalentAndID(_id, (int)type);
        typeTalent = GetTalent(SaveLoadManager.GetTalentAndID(_id));
        Log.Info("New talent changed");
        SetIconObje();
        CheckConnections();
        showEyeWithLerp(purchaseOrder);
    }

    public TalentType GetTalent(int talentId)
    {
        var type = TalentDB.GetTalentWID(talentId);
        RefreshSelectedShape(type);
        SetEyeActive(type >= TalentType.Quest);
        return type;
    }

    /// <summary>
    /// What rules, rewards and screens go by. A range talent turns into power or critical damage, by chance and for good, once the reach
    /// has its ceiling; one that is bought to the end stays what it was.
    /// </summary>
    public TalentType GetEffectiveTalentType()
    {
        if (typeTalent != TalentType.Range || !IsPermanentRangeCapped()) return typeTalent;
        var key = RangeConversionKeyPrefix + _id.ToString(System.Globalization.CultureInfo.InvariantCulture);
        var stored = (TalentType)SavePrefs.GetInt(key, -1);
        if (stored is TalentType.Damage or TalentType.CritDamage) return stored;
        if (SaveLoadManager.GetSlotPurchaseLevel(_id) >= StatPurchaseLimit) return TalentType.Range;
        var drawn = Rand.Value < 0.5f ? TalentType.Damage : TalentType.CritDamage;
        SavePrefs.SetInt(key, (int)drawn);
        return drawn;
    }

    public static bool IsPermanentRangeCapped() => PlayerStatController.instance is { IsPermanentRangeCapped: true };

    // Connections

    public void ClearStaticPrerequisites()
    {
        previousTalentSlots.Clear();
        dependentTalentSlots.Clear();
    }

    public void AddStaticPrerequisite(TalentSlot? slot) => AddOther(previousTalentSlots, slot);
    public void AddStaticDependent(TalentSlot? slot) => AddOther(dependentTalentSlots, slot);

    private void AddOther(List<TalentSlot> slots, TalentSlot? slot)
    {
        if (slot is not null && slot != this && !slots.Contains(slot)) slots.Add(slot);
    }

    public void SetPrerequisiteTalentSlots(IEnumerable<TalentSlot> slots) => prerequisiteTalentSlots = [.. slots.Distinct()];

    public int GetDistinctConnectedNodeCount()
    {
        var count = 0;
        for (var i = 0; i < nextTalentSlots.Count; i++)
            if (nextTalentSlots.IndexOf(nextTalentSlots[i]) == i) count++;
        return count;
    }

    public bool AreStaticPrerequisitesPurchased()
    {
        foreach (var slot in previousTalentSlots)
            if (!slot.IsUnlocked()) return false;
        return true;
    }

    public void NotifyNextTalentSlots()
    {
        foreach (var slot in dependentTalentSlots)
        {
            slot.CheckConnections();
            foreach (var after in slot.dependentTalentSlots) after.UpdateFogRevealVisuals(applyImmediately: false);
        }
    }

    /// <summary>Reads the state anew and shows it.</summary>
    public void CheckConnections()
    {
        isPurchased = IsUnlocked();
        isReadyForPurchase = AreStaticPrerequisitesPurchased();
        ShowState();
    }

    public void RefreshSavedPresentationImmediately()
    {
        CheckConnections();
        UpdateFogRevealVisuals(applyImmediately: true);
    }

    /// <summary>A tap on the slot.</summary>
    public void OpenSloteDatas()
    {
        if (!isReadyForPurchase && !elitItemShowActive) return;
        SelectSlote(true);
        FxManager.instance?.PlaySoftHaptic();
        AudioManager.Instance?.ClickPlay();
        SloteHandler.Instance?.ShowPanel(this);
    }
}
