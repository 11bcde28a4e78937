namespace Korvane.Game.Meta;

/// <summary>
/// The talent tree: a chain of ranks, each a group of slots. It numbers the slots, links the ranks, shows the reached one with its
/// neighbours, and after every purchase sees to rank advances and to a further rank behind the last.
/// </summary>
public partial class TalentTreeCreator : Component, ISaveable, ITabPanel
{
    private const float ShownStateDelay = 1f;
    private const string LastPurchasedTalentSlotIdKey = "LastPurchasedTalentSlotId", LastFocusedTalentSlotIdKey = "LastFocusedTalentSlotId";

    private static TalentTreeCreator? _instance;
    private readonly SaveBurst _purchases;
    private bool _wasMenuActive;
    private int counterValueOrder;

    /// <summary>The page of the tab.</summary>
    public UiNode? tabPanelObject;

    /// <summary>Lies between the reached rank and the next.</summary>
    public Transform? treePlane;

    /// <summary>Length after which the pattern of the plane comes again: it moves on by whole ones, so that nobody sees it.</summary>
    public float treePlaneStep = 0.01f;

    /// <summary>Raised after every purchase, and once when the tree is up.</summary>
    public Action? purhcaseAction;

    /// <summary>The designed ranks, then the generated ones.</summary>
    public List<OtherTalentTrees> allRankTalentTrees = [];

    /// <summary>Numbered in this order: the designed slots by their place, then those of the generated ranks.</summary>
    public List<TalentSlot> allSloteInScene = [];

    /// <summary>For developers who buy many slots in a row: ranks are granted without a word.</summary>
    public bool silentRankPresentation;

    private int currentReachedRankIndex, configuredRankCount;

    public TalentTreeCreator() => _purchases = new SaveBurst(this);

    public static TalentTreeCreator? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;
    protected override void OnEnable() => SaveManager.Instance?.Register(this);

    protected override void OnDisable()
    {
        _purchases.End();
        SaveManager.Instance?.Unregister(this);
    }

    public void Show()
    {
        tabPanelObject?.Visible = true;
        RefreshReturnButtonVisibility();
    }

    public void Hide()
    {
        SloteHandler.Instance?.ClosePanel();
        tabPanelObject?.Visible = false;
    }

    protected override void Start()
    {
        allSloteInScene.Sort(AlignmentSlotes);
        var wasLegacyImported = SavePrefs.MigrateLegacyTalentSlotKeys(allSloteInScene.Count).imported > 0;
        EnsureCameraCurves();
        InitializeReturnButton();
        if (TryGetTalentsForScene() is not { } talents)
        {
            Enabled = false;
            return;
        }
        for (var i = 0; i < allSloteInScene.Count; i++) allSloteInScene[i].GiveThemID(i, talents[i]);
        configuredRankCount = allRankTalentTrees.Count;
        UpdateRankTreeState(playRankAnimation: false);
        ConfigureRankBoundaryPrerequisites();
        RebuildStaticTalentConnections();
        InitializeEndlessRanks();
        UpdateRankTreeState(playRankAnimation: false);
        RefreshShownSlots();
        ReconcileLegacyReachRankQuest();
        // Whoever left before an advance was shown still gets what the rank is worth.
        if (currentReachedRankIndex - SaveLoadManager.GetRankRewardCount() is > 0 and var owed) PlayerDB.RaiseRank(owed);
        SaveLoadManager.SetSlotTalentTypeSelected();
        RestoreInitialFocusedSlot();
        StartRoutine(FinishStart());
        if (wasLegacyImported) SaveManager.Instance?.SaveGame();
    }

    /// <summary>Neighbours of the scene may change what is shown until they have all started.</summary>
    private IEnumerator<Wait> FinishStart()
    {
        yield return Wait.Seconds(ShownStateDelay);
        UpdateRankTreeState(playRankAnimation: false);
        RefreshShownSlots();
        purhcaseAction?.Invoke();
    }

    /// <summary>Row by row, and in a row from the left.</summary>
    private static int AlignmentSlotes(TalentSlot a, TalentSlot b)
    {
        Vector3 from = a.Transform.Position, to = b.Transform.Position;
        if (MathF.Abs(from.Z - to.Z) > 0.25f) return from.Z.CompareTo(to.Z);
        return MathF.Abs(from.X - to.X) > 0.01f ? from.X.CompareTo(to.X) : 0;
    }

    private List<TalentDB.Talent>? TryGetTalentsForScene()
    {
        if (allSloteInScene.Count == 0) Log.Warning("TalentTreeCreator: no slots found in scene.");
        else if (GameManager.Instance is not { } game) Log.Warning("TalentTreeCreator: GameManager instance not found.");
        else if (BuildProgressiveTalentLayout(game.talentDB) is { Count: > 0 } talents) return talents;
        else Log.Warning("TalentTreeCreator: TalentDB returned no talents.");
        return null;
    }

    private void RefreshShownSlots()
    {
        foreach (var slot in allSloteInScene)
            if (slot.Object.ActiveInHierarchy) slot.RefreshSavedPresentationImmediately();
    }

    protected override void Update()
    {
        var isActive = InGameUIMenuController.instance?.lastMenuID == InGameUIMenuController.TalentMenuIndex;
        if (isActive)
        {
            if (!_wasMenuActive) SnapCameraToSavedFocusedSlot();
            if (Developer.Pressed(Key.Space)) SlotePurchased(null);
            PurchaseSystemInput();
            UpdateCameraMotion();
            RefreshReturnButtonVisibility();
        }
        else if (_wasMenuActive) HandleTalentMenuBecameInactive();
        _wasMenuActive = isActive;
    }

    // Ranks

    /// <summary>The first rank counts as reached from the start.</summary>
    private int GetReachedRankIndex()
    {
        for (var i = allRankTalentTrees.Count - 1; i > 0; i--)
            foreach (var slot in allRankTalentTrees[i].rankSlotsStartNode)
                if (slot.IsUnlocked()) return i;
        return 0;
    }

    public int GetCurrentReachedRankIndex() => GetReachedRankIndex();

    /// <summary>From 1.</summary>
    public int GetCurrentReachedRankQuestOrder() => GetReachedRankIndex() + 1;
    public string GetRankNameForQuestOrder(int order) => GetRankName(Math.Max(order, 1) - 1);

    public string GetRankName(int rankIndex) =>
        rankIndex >= 0 && rankIndex < allRankTalentTrees.Count && !string.IsNullOrWhiteSpace(allRankTalentTrees[rankIndex].nameRank)
            ? allRankTalentTrees[rankIndex].nameRank
            : $"Rank {rankIndex + 1}";

    private void UpdateRankTreeState(bool playRankAnimation)
    {
        var previous = currentReachedRankIndex;
        if (allRankTalentTrees.Count > 0)
        {
            currentReachedRankIndex = GetReachedRankIndex();
            UpdateTalentTreePlanePosition();
            for (var i = 0; i < allRankTalentTrees.Count; i++) ShowRank(allRankTalentTrees[i], i - currentReachedRankIndex);
        }
        RecalculateCameraBounds();
        ClampCameraToCurrentBounds();
        if (allRankTalentTrees.Count == 0) return;
        if (playRankAnimation && currentReachedRankIndex > 0 && currentReachedRankIndex != previous)
        {
            allRankTalentTrees[currentReachedRankIndex].animRankText?.SetTrigger(AnimatorHashHolder.PopHash);
            QueueRankLeaguePrize(previous, currentReachedRankIndex);
        }
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.reachRank, currentReachedRankIndex + 1, isAdding: false);
    }

    /// <param name="ahead">Ranks from the reached one on.</param>
    private static void ShowRank(OtherTalentTrees rank, int ahead)
    {
        var shown = ahead switch { -1 => rank.rankSlotsEnd, 0 => rank.rankSlotsAll, 1 or 2 => rank.rankSlotsVisibleFromtheStart, _ => null };
        rank.rankObject?.SetActive(shown is not null);
        foreach (var slot in rank.rankSlotsAll)
        {
            slot.IsFarAhead = ahead == 2; // only its shape is seen
            slot.Object.SetActive(shown?.Contains(slot) == true);
        }
    }

    /// <summary>One advance for each rank passed.</summary>
    private void QueueRankLeaguePrize(int previous, int next)
    {
        if (TalentEarnedPanelHandler.Instance is not { } panel) return;
        for (var i = previous; i < next; i++) panel.QueueRankLeagueJump(Shown(i), Shown(i + 1));

        string Shown(int rank) => TalentTreeTable.ShownName(GetRankName(rank));
    }

    private void UpdateTalentTreePlanePosition()
    {
        var next = currentReachedRankIndex + 1;
        if (treePlane?.Parent is not { } parent || next >= allRankTalentTrees.Count
            || allRankTalentTrees[next - 1].rankObject is not { } from || allRankTalentTrees[next].rankObject is not { } to) return;
        var middle = parent.ToLocal((from.Transform.Position + to.Transform.Position) * 0.5f);
        treePlane.LocalPosition = treePlane.LocalPosition with { Z = MathF.Round(middle.Z / treePlaneStep) * treePlaneStep };
    }

    /// <summary>The last slots of a rank open the start of the next.</summary>
    private void ConfigureRankBoundaryPrerequisites()
    {
        for (var i = 1; i < allRankTalentTrees.Count; i++)
        {
            OtherTalentTrees before = allRankTalentTrees[i - 1], rank = allRankTalentTrees[i];
            var last = before.rankSlotsAll.FindAll(static s => s.lastNode);
            var start = rank.rankSlotsAll.FindAll(static s => s.startNode);
            if (last.Count == 0) Log.Warning($"TalentTreeCreator: rank '{before.nameRank}' has no slots marked lastNode.");
            else if (start.Count == 1) start[0].SetPrerequisiteTalentSlots(last);
            else Log.Warning($"TalentTreeCreator: rank '{rank.nameRank}' has {start.Count} slots marked startNode; expected exactly one.");
        }
    }

    private void RebuildStaticTalentConnections()
    {
        HashSet<TalentSlot> known = [.. allSloteInScene];
        foreach (var slot in allSloteInScene) slot.ClearStaticPrerequisites();
        foreach (var slot in allSloteInScene)
        {
            foreach (var next in slot.GetNextTalentSlots()) Link(slot, next);
            foreach (var before in slot.GetPrerequisiteTalentSlots()) Link(before, slot);
        }
        foreach (var slot in allSloteInScene) slot.CheckConnections();

        void Link(TalentSlot before, TalentSlot after)
        {
            if (!known.Contains(before) || !known.Contains(after)) return;
            after.AddStaticPrerequisite(before);
            before.AddStaticDependent(after);
        }
    }

    private void ReconcileLegacyReachRankQuest()
    {
        if (GameManager.Instance?.questDB.ReconcileActiveReachRankQuestWithTalentTree(GetCurrentReachedRankQuestOrder()) != true) return;
        QuestPanelHandler.Instance?.ResetQuestUIs();
        QuestCounterInGame.NotifyQuestProgressUpdated();
    }

    // Purchases

    /// <summary>What follows a purchase; without a slot everything but the camera.</summary>
    public void SlotePurchased(TalentSlot? purchasedSlot)
    {
        var previous = currentReachedRankIndex;
        if (allRankTalentTrees.Count > 0 && GetReachedRankIndex() != previous)
        {
            UpdateRankTreeState(playRankAnimation: !silentRankPresentation);
            for (var i = previous; silentRankPresentation && i < currentReachedRankIndex; i++)
                TalentEarnedPanelHandler.Instance?.ApplyRankLeagueRewardSilently();
        }
        EnsureEndlessRankAvailable();
        purhcaseAction?.Invoke();
        if (!silentRankPresentation && purchasedSlot is not null && purchasedSlot.IsUnlocked()) RegisterPurchasedSlotFocus(purchasedSlot);
    }

    /// <summary>Holds the save back until the player has stopped buying for a second.</summary>
    public void BeginTalentPurchaseSaveBuffer() => _purchases.Extend();

    public TalentSlot? GetFirstPurchasableSlot()
    {
        foreach (var slot in allSloteInScene)
            if (slot.CanSlotePurchasable()) return slot;
        return null;
    }

    /// <summary>For developers: the next slot to buy up to a rank, some of whose last slots are left out.</summary>
    public TalentSlot? GetFirstPurchasableSlotThroughRank(string targetRankName, int excludedSlotsFromTargetRank)
    {
        var target = allRankTalentTrees.FindIndex(r => r.nameRank == targetRankName);
        if (target < 0 || targetRankName.Length == 0) return null;
        HashSet<TalentSlot> wanted = [];
        for (var i = 0; i <= target; i++)
        {
            var slots = allRankTalentTrees[i].rankSlotsAll;
            wanted.UnionWith(i < target ? slots : slots.SkipLast(excludedSlotsFromTargetRank));
        }
        foreach (var slot in allSloteInScene)
        {
            if (!wanted.Contains(slot)) continue;
            slot.CheckConnections();
            if (slot.CanSlotePurchasable()) return slot;
        }
        return null;
    }

    /// <summary>Turns the first quest slot that is still closed into something else.</summary>
    public void GetClotestNotPurchasedTalentSloteAndChangeItWithType(TalentType type)
    {
        if (allSloteInScene.Find(static s => !s.IsUnlocked() && s.typeTalent == TalentType.Quest && !s.IsTypeChanged()) is { } slot)
            slot.SetTalentTypeNewVersion(type, counterValueOrder++);
    }

    /// <summary>Works out anew what range beyond the ceiling turns into.</summary>
    public void RefreshPermanentRangeTalentConversions()
    {
        foreach (var slot in allSloteInScene) slot.RefreshPermanentRangeConversionVisuals();
        SloteHandler.Instance?.RefreshActiveTalentPanel();
    }

    /// <summary>Opens the fog that slots have held back while an advance was shown.</summary>
    public void RefreshTalentFogRevealers()
    {
        foreach (var slot in allSloteInScene) slot.RefreshFogRevealAfterAdvanceSequence();
    }
}
