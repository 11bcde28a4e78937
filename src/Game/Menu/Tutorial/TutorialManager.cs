namespace Korvane.Game.Menu;

/// <summary>
/// Leads a new player into what has just opened. Each tutorial waits until its feature can be used, then a hand points at one control
/// after another. It only shows: nothing is locked, and a player who does something else is left alone.
/// The other files of the class hold what each tutorial shows.
/// </summary>
public partial class TutorialManager : Component
{
    /// <summary>Who has looked at a hint for so long has understood it, or does not want it.</summary>
    public const float TutorialTargetTimeoutSeconds = 5f;

    // Stored with the progress, so they stay as they are spelt.
    public const string ChestTutorialKey = "ChestTutorial", CollectibleChestTutorialKey = "CollectibleChestTutorial",
    InventoryEquipTutorialKey = "InventoryEquiptTutorial",
        FirstQuestClaimTutorialKey = "FirstQuestClaimTutorial", FirstExtraArmTutorialKey = "FirstExtraArmTutorial",
        FirstFailHpUpgradeTutorialKey = "FirstFailHpUpgradeTutorial",
        SpeedUpTutorialKey = "SpeedUpTutorialKey", PetTutorialKey = "PetTutorialKey",
        DungeonTutorialKey = "DungeonTutorialKey", RingTutorialKey = "RingTutorialKeyKey",
        GiantTutorialKey = "GiantTutorialKey", CollectibleActivationTutorialKey = "CollectibleActivationTutorial",
        DailyRewardEnergyTutorialKey = "DailyRewardEnergyTutorial",
        TalentMenuTutorialKey = "TalentMenuTutorial";

    /// <summary>Seconds between two looks at what has opened.</summary>
    private const float LookInterval = 0.2f;

    /// <summary>The menu settles first.</summary>
    private const float StartDelay = 0.75f;

    private static TutorialManager? _instance;

    public required TutorialHand hand;

    private readonly Dictionary<string, Routine> _tutorialRoutines = [];

    /// <summary>The one tutorial that may show hints now.</summary>
    private string? _activeTutorialKey;
    private float _shownSeconds;
    private double _breakEnd;

    public static TutorialManager? Instance => Scene.Cached(ref _instance);

    /// <summary>Offers that open by themselves wait, also in the short break before the next tutorial.</summary>
    public bool IsBlockingChainOfferPanel => _activeTutorialKey is not null || IsDailyRewardPanelOpen() || Time.RealNow < _breakEnd;

    protected override void OnEnable()
    {
        QuestUISlot.QuestClaimed += HandleQuestClaimed;
        CollectibleSlot.CollectibleActivated += HandleCollectibleActivated;
        InGameUIMenuController.GiantEntryConsumed += HandleGiantEntryConsumed;
    }

    protected override void OnDisable()
    {
        QuestUISlot.QuestClaimed -= HandleQuestClaimed;
        CollectibleSlot.CollectibleActivated -= HandleCollectibleActivated;
        InGameUIMenuController.GiantEntryConsumed -= HandleGiantEntryConsumed;
    }

    protected override void Start()
    {
        _breakEnd = Time.RealNow + 2f * StartDelay;
        StartTutorial(TalentMenuTutorialKey, CanStartTalentMenuTutorial, TalentMenuTutorial, triesAgain: true);
        StartTutorial(ChestTutorialKey, CanStartChestTutorial, ChestUnlock);
        StartTutorial(CollectibleChestTutorialKey, CanStartCollectibleChestTutorial, CollectibleChestTutorial, triesAgain: true);
        StartTutorial(InventoryEquipTutorialKey, CanStartInventoryEquipTutorial, InventoryEquipTutorial, triesAgain: true);
        StartTutorial(FirstQuestClaimTutorialKey, CanStartFirstQuestClaimTutorial, FirstQuestClaimTutorial);
        StartTutorial(FirstExtraArmTutorialKey, CanStartFirstExtraArmTutorial, FirstExtraArmTutorial, triesAgain: true);
        StartTutorial(SpeedUpTutorialKey, CanStartSpeedUpTutorial, SpeedUpTutorial);
        if (!TryCompletePetTutorialIfPetAcquired()) StartTutorial(PetTutorialKey, CanStartPetTutorial, PetTutorial);
        StartTutorial(DungeonTutorialKey, CanStartDungeonTutorial, DungeonTutorial, triesAgain: true);
        StartTutorial(RingTutorialKey, CanStartRingTutorial, RingTutorial, triesAgain: true);
        StartTutorial(DailyRewardEnergyTutorialKey, CanStartDailyRewardEnergyTutorial, DailyRewardEnergyTutorial);
        StartTutorial(GiantTutorialKey, CanStartGiantTutorial, GiantTutorial, triesAgain: true);
        StartTutorial(CollectibleActivationTutorialKey, CanStartCollectibleActivationTutorial, CollectibleActivationTutorial);
        // The last one: it ends by sending the player into the next fight.
        StartTutorial(FirstFailHpUpgradeTutorialKey, CanStartFirstFailHpUpgradeTutorial, FirstFailHpUpgradeTutorial, triesAgain: true);
    }

    private void StartTutorial(string key, Func<bool> canStart, Func<IEnumerator<Wait>> steps, bool triesAgain = false)
    {
        if (!IsDone(key)) _tutorialRoutines[key] = StartRoutine(RunTutorial(key, canStart, steps, triesAgain));
    }

    /// <param name="triesAgain">After an interruption it waits for the next chance, else for the next start of the game.</param>
    private IEnumerator<Wait> RunTutorial(string key, Func<bool> canStart, Func<IEnumerator<Wait>> steps, bool triesAgain)
    {
        yield return Wait.Seconds(StartDelay);
        do
        {
            while (_activeTutorialKey is not null || !canStart() || IsDailyRewardPanelOpen() && key != DailyRewardEnergyTutorialKey)
                yield return Wait.RealSeconds(LookInterval);
            _activeTutorialKey = key;
            try
            {
                yield return Wait.For(steps());
            }
            finally
            {
                HideTutorialTarget();
                _activeTutorialKey = null;
                _breakEnd = Time.RealNow + 3f * LookInterval;
            }
            yield return Wait.RealSeconds(LookInterval);
        } while (triesAgain && !IsDone(key));
    }

    private static bool IsDone(string key) => SaveLoadManager.GetTutorial(key);
    private static void Complete(string key) => SaveLoadManager.SetTutorial(key, 1);

    /// <summary>Points until the player has done it, or something else.</summary>
    private Wait Show(Func<Transform?> target, Func<bool> isOver)
    {
        return Wait.For(Steps());

        IEnumerator<Wait> Steps()
        {
            ShowTutorialTarget(target);
            while (!isOver()) yield return default;
            HideTutorialTarget();
        }
    }

    private Wait Show(Transform? target, Func<bool> isOver) => Show(() => target, isOver);

    public void ShowTutorialTarget(Func<Transform?> target)
    {
        _shownSeconds = 0f;
        hand.PointAt(target);
    }

    public void HideTutorialTarget() => hand.Hide();

    protected override void Update()
    {
        // Real time, so neither the speed of the game nor a pause stretches it; a covered hint does not count.
        if (_activeTutorialKey is not { } key || !hand.IsSeen) return;
        _shownSeconds += Time.RealDelta;
        if (_shownSeconds < TutorialTargetTimeoutSeconds) return;
        Complete(key);
        if (_tutorialRoutines.Remove(key, out var routine)) routine.Stop();
    }

    // What the player is doing

    private static bool IsRunActive() => CurrentRun.Instance is { IsFightOn: true };
    private static bool IsBaseFightMenuIdle() => IsBetweenRuns() && IsTabShown(InGameUIMenuController.FightMenuIndex);
    private static bool IsBetweenRuns() => CurrentRun.Instance is { IsStarted: false, IsOver: false };
    private static bool IsTabShown(int index) => InGameUIMenuController.instance?.lastMenuID == index;

    private static Button? Door(string name) => InGameUIMenuController.instance?.Find(name)?.Button;
    private static Transform? TabButton(int index) => BottomMenu.Instance?.GetButton(index)?.Transform;
    private static bool IsTabOpen(int index) => BottomMenu.Instance?.GetTab(index) is { IsUnlocked: true };

    /// <summary>From the fight tab to another one. The steps that follow look whether the player went there.</summary>
    private Wait ShowTab(int index) => Show(TabButton(index), static () => !IsBaseFightMenuIdle());
}
