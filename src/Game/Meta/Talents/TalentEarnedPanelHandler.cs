namespace Korvane.Game.Meta;

/// <summary>
/// Shows, and partly grants, what the talent screens pay: rank advances one after the other, the prizes of the ladder and of
/// bought talents, and the next tier of the ring. Each panel waits for a tap. Of several in a scene, the one that can show the opened quests is preferred.
/// </summary>
public partial class TalentEarnedPanelHandler : Component
{
    private static TalentEarnedPanelHandler? _instance;
    private static readonly List<TalentEarnedPanelHandler> Found = [];

    private readonly Queue<RankLeaguePrizeRequest> pendingRankLeaguePrizes = new();
    private Routine? rankLeaguePrizeRoutine, ringUpRoutine, otherPrizeRoutine;
    private bool activeOtherPrizeIsSkill;

    public TalenLeagueCompletePrize? leaguePrize;
    public TalentEarnedReward? otherPrize;
    public TraitRing? ringUp;
    public TotalPower? powerEarned;

    /// <summary>Keeps taps from what lies behind from the moment a prize is due, also while its panel has not come yet.</summary>
    public UiNode? shield;

    /// <summary>Holds all panels. It sleeps while there is nothing to show, so that a fight does not carry them along.</summary>
    public UiNode? stage;

    /// <summary>The longest that a panel needs to go.</summary>
    private const float Leaving = 1.2f;

    /// <summary>Between a closed rank panel and the change of the power rating.</summary>
    public float rankPowerRefreshDelayAfterPanelClose = 0.5f;

    private float _holdedPower;

    private sealed record RankLeaguePrizeRequest(string PreviousRankName, string NextRankName);

    public static TalentEarnedPanelHandler? Instance => GetInstanceForPrize(PrizeTalentType.questUnlock);

    public static TalentEarnedPanelHandler? GetInstanceForPrize(PrizeTalentType prizeType) =>
        _instance.Live() is { } known && known.CanDisplayPrize(prizeType) ? known : _instance = FindBestInstance(prizeType);

    public static TalentEarnedPanelHandler? FindBestInstance() => FindBestInstance(PrizeTalentType.questUnlock);

    public static TalentEarnedPanelHandler? FindBestInstance(PrizeTalentType prizeType)
    {
        Found.Clear();
        Scene.FindAll(Found, includeInactive: true);
        return Found.Find(h => h.CanDisplayPrize(prizeType)) ?? Found.FirstOrDefault();
    }

    public bool CanDisplayPrize(PrizeTalentType prizeType) => FindSlot(prizeType)?.talentPrizeObje is not null;

    /// <summary>While one runs, newly reachable talents stay in the fog.</summary>
    public static bool IsAdvanceSequenceActive => Instance is { } handler
        && (handler._isPrizeLeague || handler._isOtherPrizeActive || handler.rankLeaguePrizeRoutine is not null || handler.pendingRankLeaguePrizes.Count > 0);

    public bool isLeaguePrizeActive => _isPrizeLeague;

    private bool _isPrizeLeague
    {
        get;
        set
        {
            field = value;
            ShowShield();
        }
    }

    private bool _isOtherPrizeActive
    {
        get;
        set
        {
            field = value;
            ShowShield();
        }
    }

    private void ShowShield()
    {
        var isShowing = _isPrizeLeague || _isOtherPrizeActive || rankLeaguePrizeRoutine is not null;
        if (shield.Live() is { } node) node.Visible = isShowing;
        if (isShowing) WakeStage();
        else if (stage.Live() is { Visible: true } panels && !IsInvoking(nameof(stage))) Invoke(nameof(stage), () => panels.Visible = false, Leaving);
    }

    private void WakeStage()
    {
        CancelInvoke(nameof(stage));
        if (stage.Live() is { } panels) panels.Visible = true;
    }

    private static TalentTreeCreator? Tree => TalentTreeCreator.Instance;

    protected override void OnCreate()
    {
        if (_instance.Live() is not { } other || !other.CanDisplayPrize(PrizeTalentType.questUnlock) && CanDisplayPrize(PrizeTalentType.questUnlock))
            _instance = this;
    }

    protected override void OnEnable()
    {
        ShowShield();
        StartQueue();
    }

    /// <summary>The sequences end with the object: nothing may stay locked, and waiting advances are shown when it is back.</summary>
    protected override void OnDisable()
    {
        if (activeOtherPrizeIsSkill) SetTreeLocked(false);
        rankLeaguePrizeRoutine = ringUpRoutine = otherPrizeRoutine = null;
        activeOtherPrizeIsSkill = _isPrizeLeague = _isOtherPrizeActive = false;
    }

    // Rank advances of the talent tree

    public void QueueRankLeagueJump(string previousRankName, string nextRankName)
    {
        pendingRankLeaguePrizes.Enqueue(new RankLeaguePrizeRequest(previousRankName, nextRankName));
        StartQueue();
    }

    private void StartQueue()
    {
        if (rankLeaguePrizeRoutine is not null || pendingRankLeaguePrizes.Count == 0 || !IsActiveAndEnabled) return;
        var routine = StartRoutine(ShowQueue());
        if (routine.IsRunning) rankLeaguePrizeRoutine = routine;
        ShowShield();
    }

    private IEnumerator<Wait> ShowQueue()
    {
        while (pendingRankLeaguePrizes.Count > 0)
        {
            yield return Wait.Until(() => !_isPrizeLeague && !_isOtherPrizeActive);
            yield return Wait.For(AdvanceRank(pendingRankLeaguePrizes.Dequeue()));
        }
        rankLeaguePrizeRoutine = null;
        ShowShield();
        Tree?.RefreshTalentFogRevealers();
    }

    private IEnumerator<Wait> AdvanceRank(RankLeaguePrizeRequest request)
    {
        if (PlayerStatController.instance is not { } stats || GameManager.Instance is not { } game) yield break;
        var (damage, hp, defence) = (stats.Damage, stats.MaxHP, stats.Shield);
        var count = SaveLoadManager.GetRankRewardCount();
        var damageReward = game.playerDB.GetRankRewardStepValue(PlayerStatType.damage, count);
        var hpReward = game.playerDB.GetRankRewardStepValue(PlayerStatType.maxhp, count);
        var defenceReward = game.playerDB.GetRankRewardStepValue(PlayerStatType.shield, count);
        PlayerDB.RaiseRank();
        RefreshRankLeagueRewardUi(damage, damage + damageReward, hp, hp + hpReward, defence, defence + defenceReward, damageReward, hpReward, defenceReward);
        leaguePrize?.ShowNames(OrDash(request.PreviousRankName), OrDash(request.NextRankName));
        TalentUpgradeSystem.Instance?.SetStats();
        yield return Wait.For(WaitClickToComplete());
        yield return Wait.Seconds(rankPowerRefreshDelayAfterPanelClose);
        PowerHandler.Instance?.RefreshTotalPowerWithChange();

        static string OrDash(string name) => string.IsNullOrWhiteSpace(name) ? "-" : name;
    }

    /// <summary>Grants an advance without a panel, for many at once.</summary>
    public bool ApplyRankLeagueRewardSilently()
    {
        if (PlayerStatController.instance is null || GameManager.Instance is null) return false;
        PlayerDB.RaiseRank();
        RefreshRankRewardDependentSystems();
        return true;
    }

    public void RefreshRankRewardDependentSystems()
    {
        TalentUpgradeSystem.Instance?.SetStats();
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    /// <summary>The rows show the old value and what it grows to; the new one is their sum, whatever else has changed the stat meanwhile.</summary>
    public void RefreshRankLeagueRewardUi(float previousDamage, float nextDamage, float previousHp, float nextHp, float previousDefence, float nextDefence,
        float damageReward, float hpReward, float defenceReward)
    {
        if (leaguePrize is not { } panel) return;
        panel.ShowDamage(previousDamage, previousDamage + damageReward, damageReward);
        panel.ShowHp(previousHp, previousHp + hpReward, hpReward);
        panel.ShowDefence(previousDefence, previousDefence + defenceReward, defenceReward);
    }

    public static string FormatLeagueRewardStatValue(float value) => value.ToUnitStringDoubleNumber();

    private IEnumerator<Wait> WaitClickToComplete()
    {
        _isPrizeLeague = true;
        yield return Wait.Seconds(1f);
        Pop(leaguePrize?.animPanel);
        leaguePrize?.confettie?.Play();
        AudioManager.Instance?.LevelUpFadeInComplete();
        yield return Wait.Seconds(2.2f);
        yield return Tap(leaguePrize?.animPanel);
        leaguePrize?.animPanel?.SetTrigger(AnimatorHashHolder.DoneHash);
        _isPrizeLeague = false;
    }

    /// <summary>Brings a panel. It asks for a tap only when one is taken.</summary>
    private static void Pop(Animator? panel)
    {
        CallForTap(panel, false);
        panel?.SetTrigger(AnimatorHashHolder.PopHash);
    }

    private static Wait Tap(Animator? panel)
    {
        CallForTap(panel, true);
        return Wait.Until(static () => Pointer.WasPressed);
    }

    private static void CallForTap(Animator? panel, bool isShown) => panel?.Object.FindChild("TapToContinue")?.SetActive(isShown);

    // Steps of the league on the ladder of upgrades

    /// <param name="leagueValue">Step of the league, from 0.</param>
    public void LoadLeagueJump(PellowickTalentDB.PellyTalent talent, PellowickTalentDB.PrizeTalent prizeTalent, int leagueValue)
    {
        GiveTutorialChestIfNeeded(talent, leagueValue);
        if (PlayerStatController.instance is { } stats && GameManager.Instance is { } game)
        {
            var (hpReward, damageReward, defenceReward) = game.pellyTalentDB.GetAllReward(talent, leagueValue);
            leaguePrize?.ShowNames(PellowickTalentDB.GetPreviousLeague(talent.typeMileStone, leagueValue),
                PellowickTalentDB.FormatLeagueLabel(talent.typeMileStone, leagueValue));
            leaguePrize?.ShowDamage(Math.Max(0f, stats.Damage - damageReward), stats.Damage, damageReward);
            leaguePrize?.ShowHp(Math.Max(0f, stats.MaxHP - hpReward), stats.MaxHP, hpReward);
            leaguePrize?.ShowDefence(Math.Max(0f, stats.Shield - defenceReward), stats.Shield, defenceReward);
        }
        StartRoutine(WaitClickToComplete());
        var rank = Tree?.GetCurrentReachedRankQuestOrder() ?? TalentTitleUtility.GetCurrentTalentStageOrder(SaveLoadManager.GetTotalTalentUpgrade());
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.reachRank, rank, isAdding: false);
    }

    /// <summary>The first step of the second league brings a key, so that everybody opens a chest once.</summary>
    public static void GiveTutorialChestIfNeeded(PellowickTalentDB.PellyTalent talent, int leagueValue)
    {
        if (leagueValue != 0 || talent.typeMileStone != TalentLeaguesType.Amateur) return;
        SaveLoadManager.SetChestValue(ChestTypes.wood, SaveLoadManager.GetChestValue(ChestTypes.wood) + 1);
        ChestPanelHandler.Instance?.RefreshChests();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
    }

    // The ring

    public void LoadRingUp()
    {
        if (ringUp is null)
        {
            Log.Warning("TalentEarnedPanelHandler: ringUp UI is not assigned.");
            return;
        }
        ringUpRoutine?.Stop();
        var routine = StartRoutine(ShowRingUp(ringUp));
        if (routine.IsRunning) ringUpRoutine = routine;
    }

    private IEnumerator<Wait> ShowRingUp(TraitRing panel)
    {
        DismissOtherPrizePresentation();
        _isOtherPrizeActive = true;
        panel.ringPrizeObje?.SetActive(true);
        yield return Wait.Seconds(0.5f);
        Pop(panel.animPanel);
        panel.confettie?.Play();
        yield return Wait.Seconds(0.9f);
        yield return Tap(panel.animPanel);
        panel.animPanel?.SetTrigger(AnimatorHashHolder.DoneHash);
        ringUpRoutine = null;
        _isOtherPrizeActive = false;
        yield return Wait.Seconds(0.9f);
        panel.ringPrizeObje?.SetActive(false);
    }

    // Power

    /// <summary>Counts from the power last shown to the present one.</summary>
    public void LoadEarnedPower()
    {
        if (powerEarned is { } panel && GameManager.Instance is { } game)
            StartRoutine(CountPower(panel, Owned.Items.GetPower(game.playerDB) + game.playerDB.GetAllStatsPower()));
    }

    private IEnumerator<Wait> CountPower(TotalPower panel, float target)
    {
        WakeStage();
        panel.animPanel?.SetTrigger(AnimatorHashHolder.ComeHash);
        yield return Wait.Seconds(0.5f);
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta;
            var shown = _holdedPower + (target - _holdedPower) * Math.Clamp(panel.curveSpeed.Evaluate(t), 0f, 1f);
            panel.textPower?.Text = shown.ToUnitString();
            yield return default;
        }
        _holdedPower = target;
        panel.animPower?.SetTrigger(AnimatorHashHolder.PopHash);
        yield return Wait.Seconds(0.5f);
        panel.animPanel?.SetTrigger(AnimatorHashHolder.GoHash);
        ShowShield();
    }
}
