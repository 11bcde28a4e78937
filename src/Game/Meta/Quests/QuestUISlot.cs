/*
 * Shows one quest in a full row and in its small copy, and takes the tap that claims it. SetQuest
 * gives the row a quest, and ReSetQuest redraws it from the saved state and starts or stops the
 * pulsing of the claim button. CompleteQuest marks the row as claimed, has the database settle the
 * quest, passes the reward and itself to QuestPanelHandler and lets the row leave. The row then
 * waits until the handler sets the next quest or switches it off.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Korvane.Game.Meta;

/// <summary>One quest of the panel, with a small copy of it in the fight.</summary>
public partial class QuestUISlot : Component
{
    private const float ClaimPopInterval = 2f;

    public required Animator anim;

    /// <summary>Of the claim button.</summary>
    public Animator? claimAnim;
    public UiBurst? particle;

    /// <summary>One for each kind of reward, in their order.</summary>
    public UiNode[] icons = [];
    public required Slider slider;
    public required Label sliderText, description, rewardText;
    public Slider? miniQuestSlider;
    public Label? minisliderText, miniDescriptionText;

    /// <summary>The mini copy as a whole.</summary>
    public UiNode? miniQuest;
    public Button[] claims = [];
    public UiNode? tickCompleted;

    /// <summary>They lead to where the quest is fulfilled.</summary>
    public Button? goFight, goChest, goTalent, goInventory;

    /// <summary>
    /// isAnimCome is true from the entrance until Leave, so a new SetQuest on a row already in
    /// place does not play the entrance again.
    /// </summary>
    private bool isAnimCome, _isClaimed;
    private Routine? claimPopRoutine;
    private QuestDB.Quest? _quest;

    /// <summary>
    /// Raised after the payment, while the slot still holds the claimed quest.
    /// </summary>
    public static event Action<QuestUISlot>? QuestClaimed;

    public bool HasQuest => _quest is not null;
    public QuestType CurrentQuestType => _quest?.questType ?? QuestType.none;
    public bool IsClaimable => !_isClaimed && IsQuestCompleted(_quest);

    protected override void OnCreate()
    {
        foreach (var claim in claims) claim.Clicked += CompleteQuest;
    }

    protected override void OnEnable() => UpdateClaimPop();
    protected override void OnDisable() => StopClaimPop();

    public void SetQuest(QuestDB.Quest quest)
    {
        _quest = quest;
        var icon = IconOf(quest.reward?.rewardType ?? default);
        foreach (var other in icons) other.Visible = other == icon;
        description.Text = TargetMark().Replace(quest.description, $"<size=120%>{TargetText(quest)}</size>");
        miniDescriptionText?.Text = TargetMark().Replace(quest.description, TargetText(quest));
        // The quest before may have used another GO button, and ReSetQuest touches only that of
        // the present type, so all are hidden first.
        foreach (var type in Enum.GetValues<QuestType>())
            if (GetActionTargetForQuest(type) is { } go) go.Visible = false;
        if (GetActionTargetForQuest(quest.questType) is { } own) own.Visible = true;
        // Must come before ReSetQuest, which returns at once for a claimed row that holds a quest.
        _isClaimed = false;
        ReSetQuest();
        if (isAnimCome) return;
        isAnimCome = true;
        anim.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    /// <summary>
    /// The shortest match, so that each pair of dollar signs is a mark of its own. A greedy pattern
    /// would swallow the words between two marks.
    /// </summary>
    [GeneratedRegex(@"\$(.*?)\$")]
    private static partial Regex TargetMark();

    /// <summary>
    /// The target of a rank quest is an order number, so the name of the rank is shown instead. The
    /// general title steps in where the talent tree is missing or gives no name.
    /// </summary>
    private static string TargetText(QuestDB.Quest quest) => quest.questType != QuestType.reachRank ? quest.needQuestTarget.ToUnitString()
        : TalentTreeTable.ShownName(TalentTreeCreator.Instance?.GetRankNameForQuestOrder(quest.needQuestTarget)
            ?? TalentTitleUtility.GetGeneralTalentTitleFromStageOrder(quest.needQuestTarget));

    /// <summary>
    /// Falls back to the first icon when the type has none; null only without any icons.
    /// </summary>
    private UiNode? IconOf(RewardType type) => icons.ElementAtOrDefault((int)type) ?? icons.FirstOrDefault();

    public Button? GetActionTargetForQuest(QuestType type) => type switch
    {
        QuestType.reachRank or QuestType.buildPiecesHouse => goTalent,
        QuestType.mergeItems or QuestType.levelUpItems => goInventory,
        QuestType.unlockChest => goChest,
        _ => goFight,
    };

    /// <summary>
    /// Tries the animated face of the claim button, then the first claim button in sight, then the
    /// row itself, so the caller always gets a target.
    /// </summary>
    public Transform GetActiveClaimTarget() =>
        claimAnim is { Object.ActiveInHierarchy: true } ? claimAnim.Transform : Array.Find(claims, static c => c.Object.ActiveInHierarchy)
        ?.Transform ?? Transform;

    /// <summary>Shows the present state of the quest.</summary>
    public void ReSetQuest()
    {
        if (_isClaimed && _quest is not null) return; // the row is on its way out, and its quest has begun anew
        if (_quest is not null)
        {
            _quest = GameManager.Instance?.questDB.FindSaved(_quest.questType) ?? _quest; // it may be a copy
            var (progress, text) = Progress(_quest);
            slider.Value = progress;
            sliderText.Text = text;
            miniQuestSlider?.Value = progress;
            minisliderText?.Text = text;
            rewardText.Text = (_quest.reward?.rewardAmouth ?? 0).ToUnitString();
        }
        var isCompleted = IsQuestCompleted(_quest);
        foreach (var claim in claims)
        {
            claim.Visible = isCompleted;
            claim.Interactable = IsClaimable;
        }
        // An empty row counts as type none, which leads to goFight, and that is hidden.
        if (GetActionTargetForQuest(CurrentQuestType) is { } go) go.Visible = _quest is not null && !isCompleted;
        tickCompleted?.Visible = isCompleted;
        miniQuest?.Visible = _quest is not null;
        UpdateClaimPop();
    }

    private static (float Part, string Text) Progress(QuestDB.Quest quest)
    {
        if (quest.questType == QuestType.reachRank)
        {
            var steps = RankSteps(quest);
            return (steps, string.Create(CultureInfo.InvariantCulture, $"{steps}/1"));
        }
        // A target of 0 gives an empty bar instead of a division by zero.
        return (quest.needQuestTarget > 0 ? quest.collectedQuestTarget / quest.needQuestTarget : 0f,
            quest.collectedQuestTarget.ToUnitStringDoubleNumber() + "/" + quest.needQuestTarget.ToUnitString());
    }

    /// <summary>A rank is reached or not: all ranks before it count for nothing.</summary>
    private static int RankSteps(QuestDB.Quest quest)
    {
        var before = Math.Max(quest.needQuestTarget - 1, 1);
        var reached = (int)MathF.Round(quest.collectedQuestTarget);
        // For target 5, before is 4: rank 4 gives 4 - 4 = 0, rank 5 gives 1, and rank 7 is cut to
        // 5 and gives 1 as well.
        return reached < before ? 0 : Math.Clamp(Math.Min(reached, quest.needQuestTarget) - before, 0, 1);
    }

    /// <summary>
    /// Without the test for a target above 0, a quest with 0 of 0 would count as done.
    /// </summary>
    public static bool IsQuestCompleted(QuestDB.Quest? quest) => quest is not null && (quest.questType == QuestType.reachRank
        ? RankSteps(quest) == 1
        : quest.needQuestTarget > 0 && quest.collectedQuestTarget >= quest.needQuestTarget);

    /// <summary>A tap on the claim button.</summary>
    public void CompleteQuest()
    {
        if (!IsClaimable || QuestPanelHandler.Instance is not { } panel) return;
        // Set before the claim, so that neither a second tap nor a redraw on the way can act on
        // the quest while it is settled.
        _isClaimed = true;
        StopClaimPop();
        foreach (var claim in claims) claim.Interactable = false;
        anim.SetTrigger(AnimatorHashHolder.PopHash);
        particle?.Play();
        var type = _quest!.reward?.rewardType ?? default;
        var reward = GameManager.Instance?.questDB.ClaimQuest(_quest.questType);
        panel.GetReward((IconOf(reward?.rewardType ?? type) ?? Get<UiNode>()!).CanvasPosition, reward);
        panel.HandleQuestClaimed(this);
        QuestClaimed?.Invoke(this);
        // A hidden row skips its way out and keeps the claimed quest until the next SetQuest
        // overwrites it.
        if (Object.ActiveInHierarchy) StartRoutine(Leave());
        AudioManager.Instance?.TalenPurchaseSound();
        FxManager.instance?.PlaySoftHaptic();
    }

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.Seconds(0.25f);
        anim.SetTrigger(AnimatorHashHolder.GoHash);
        _quest = null;
        // Lets the next SetQuest play the entrance.
        isAnimCome = false;
    }

    private void UpdateClaimPop()
    {
        // A running pulse is left alone, or each redraw would start its interval anew.
        if (!IsClaimable) StopClaimPop();
        else if (claimPopRoutine is not { IsRunning: true } && claimAnim is not null && IsActiveAndEnabled) claimPopRoutine = StartRoutine(PopClaim());
    }

    private void StopClaimPop() => claimPopRoutine?.Stop();

    private IEnumerator<Wait> PopClaim()
    {
        // Asked again after each pause, so the pulse also ends by itself once the quest is
        // claimed.
        while (IsClaimable)
        {
            claimAnim!.SetTrigger(AnimatorHashHolder.PopHash);
            yield return Wait.Seconds(ClaimPopInterval);
        }
    }
}
