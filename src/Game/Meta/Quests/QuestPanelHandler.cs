/*
 * Decides when the quest button, the panel and the small rows of a run are shown, and carries a
 * claim from the payment to the next quest. Start fills the slots from the quest database, except
 * in a dungeon, where it hides everything. A claimed slot calls GetReward, which pays, and then
 * HandleQuestClaimed, which after a pause asks the database for a replacement. Whether the panel
 * is open is held in one flag, which the button, the taps and the change of tabs alter through
 * SetQuestPanelOpen.
 */
namespace Korvane.Game.Meta;

/// <summary>The panel of the active quests: it shows them on the fight tab, pays what is claimed, and finds the next one.</summary>
public class QuestPanelHandler : Component
{
    private const float KeyShownDelay = 0.4f;

    private static QuestPanelHandler? _instance;

    public required UiNode panel;

    /// <summary>Over all else of the fight tab while the panel is open.</summary>
    public UiNode? shade;

    /// <summary>The small quests of a run.</summary>
    public UiNode? miniFightScenePanel;

    public required Button questActivatorButton;
    public required Animator panelAnimator;
    public required QuestUISlot[] slots;

    /// <summary>Shows an earned chest key until the next tap.</summary>
    public Animator? animChestEarned;

    /// <summary>
    /// The panel node stays Visible while closed and is moved in and out by its animator, so this
    /// flag, not panel.Visible, tells whether it is open.
    /// </summary>
    private bool _isActivatedQuestpanel;

    public static QuestPanelHandler? Instance => Scene.Cached(ref _instance);

    /// <summary>
    /// Asks for the quest button, not for the panel: it can be true while the panel is closed.
    /// </summary>
    public bool IsQuestPanelVisible => questActivatorButton.Object.ActiveInHierarchy;
    public bool IsQuestPanelOpen => _isActivatedQuestpanel;
    public Transform QuestActivatorTransform => questActivatorButton.Transform;

    private static bool IsDungeon => CurrentRun.Instance is { Kind: RunKind.Dungeon };
    private static QuestDB? Quests => GameManager.Instance?.questDB;

    public static bool IsQuestUnlocked() => SaveLoadManager.GetPurchasedTalentType(TalentType.Quest) > 0;

    protected override void OnCreate()
    {
        _instance = this;
        questActivatorButton.Clicked += ShowQuestPanel;
    }

    protected override void Start()
    {
        panel.Visible = !IsDungeon;
        ShowMini(!IsDungeon && IsQuestUnlocked());
        questActivatorButton.Visible = !IsDungeon && IsQuestUnlocked();
        SetQuests();
    }

    private void ShowMini(bool isShown)
    {
        miniFightScenePanel?.Visible = isShown;
    }

    public void SetQuests()
    {
        if (IsDungeon || Quests?.GetQuests() is not { } quests) return;
        // Rows without a quest are switched off: with two slots and one quest, row 0 is filled and
        // row 1 hidden.
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].Object.SetActive(i < quests.Count);
            if (i < quests.Count) slots[i].SetQuest(quests[i]);
        }
    }

    /// <summary>Shows the present progress.</summary>
    public void ResetQuestUIs()
    {
        foreach (var slot in slots) slot.ReSetQuest();
    }

    /// <summary>The quests have just been unlocked.</summary>
    public void SetQuestPanelActive()
    {
        if (IsDungeon) return;
        // The unlock may come while another tab is open; then the button stays hidden until
        // SetMenuPanelVisible shows it.
        questActivatorButton.Visible = InGameUIMenuController.instance is { lastMenuID: InGameUIMenuController.FightMenuIndex } && IsQuestUnlocked();
        ShowMini(true);
        SetQuests();
    }

    public void SetMenuPanelVisible(bool isVisible)
    {
        var isShown = isVisible && !IsDungeon && IsQuestUnlocked();
        questActivatorButton.Visible = isShown;
        // Closed only if open, so that a closed panel is not sent out a second time.
        if (!isShown && _isActivatedQuestpanel) SetQuestPanelOpen(false);
        // It may have been left open by another tab.
        if (isShown && !_isActivatedQuestpanel) PiggyBankController.Instance?.RefreshAfterOverlayClosed();
    }

    public void SetQuestPanelOpen(bool isOpen)
    {
        _isActivatedQuestpanel = isOpen;
        shade?.Shade(isOpen);
        shade?.Transform.SetAsLastSibling(); // what others add to the tab comes later than this
        // Has to follow the shade: whichever moves last ends on top, and the other way round the
        // shade would cover the panel and take its taps.
        panel.Transform.SetAsLastSibling();
        // The opposite trigger is cleared first, so that one left over from a quick second tap
        // cannot play after this one.
        panelAnimator.ResetTrigger(isOpen ? AnimatorHashHolder.GoHash : AnimatorHashHolder.ComeHash);
        panelAnimator.SetTrigger(isOpen ? AnimatorHashHolder.ComeHash : AnimatorHashHolder.GoHash);
    }

    public void ShowQuestPanel()
    {
        SetQuestPanelOpen(!_isActivatedQuestpanel);
        // The flag has already been turned here, so true means that the panel was just opened.
        if (_isActivatedQuestpanel) PiggyBankController.Instance?.HidePanelForOverlay();
        else PiggyBankController.Instance?.RefreshAfterOverlayClosed();
    }

    /// <summary>
    /// The first in slot order, or null. A row under a hidden parent is passed over even if its
    /// quest is done, because ActiveInHierarchy asks the whole chain.
    /// </summary>
    public QuestUISlot? GetFirstClaimableSlot() => Array.Find(slots, static s => s.Object.ActiveInHierarchy && s.IsClaimable);

    /// <summary>For developers; also while the quests are locked.</summary>
    public bool CompleteActiveQuests()
    {
        if (Quests is not { } quests) return false;
        // FindAll makes a list of its own, so the loop does not depend on what CollectQuest does
        // to savedQuests.
        var active = quests.savedQuests.FindAll(static q => q.isActive);
        foreach (var quest in active) quests.CollectQuest(quest.questType, quest.needQuestTarget, isAdding: false, saveImmediately: true);
        if (active.Count == 0) return false;
        ResetQuestUIs();
        QuestCounterInGame.NotifyQuestProgressUpdated();
        return true;
    }

    /// <param name="position">On the canvas: where the icons of the reward start.</param>
    public void GetReward(Vector2 position, QuestDB.RewardQuest? reward)
    {
        if (reward is null) return;
        Log.Info($"Quest reward: {reward.rewardType} {reward.rewardAmouth}");
        var purse = CurrenciesHandler.GetInstance();
        var from = new Vector3(position, 0f);
        switch (reward.rewardType)
        {
            case RewardType.gold: purse?.Spawn2DCurrency(reward.rewardAmouth, CurrencyTypes.Coins, from, isUI: true); break;
            case RewardType.gem: purse?.Spawn2DCurrency(reward.rewardAmouth, CurrencyTypes.Gem, from, isUI: true); break;
            // With a purse the energy flies in as icons; without one the next case adds it
            // directly, so that it is not lost.
            case RewardType.energy when purse is not null: purse.Spawn2DEnergy(reward.rewardAmouth, from, isUI: true); break;
            case RewardType.energy: EnergyHandler.GetInstance()?.AddEnergy(reward.rewardAmouth); break;
            case RewardType.commonChest:
                // Stored before the key is shown, so the payment does not wait for the tap: 2
                // chests and a reward of 1 are saved as 3 at once.
                SaveLoadManager.SetChestValue(ChestTypes.wood, SaveLoadManager.GetChestValue(ChestTypes.wood) + reward.rewardAmouth);
                ChestEarned();
                break;
        }
    }

    public void ChestEarned()
    {
        animChestEarned?.SetTrigger(AnimatorHashHolder.PopHash);
        AudioManager.Instance?.PlayChestUnlock();
        StartRoutine(WaitForTap());
    }

    private IEnumerator<Wait> WaitForTap()
    {
        yield return Wait.Seconds(KeyShownDelay); // a second tap on the claim button is no answer
        yield return Wait.Until(static () => Pointer.WasPressed);
        animChestEarned?.SetTrigger(AnimatorHashHolder.DoneHash);
        yield return Wait.Seconds(0.15f);
        // This comes 0.4 + 0.15 = 0.55 seconds after the claim at the earliest, so normally after
        // Replace, which waits 0.5.
        SetQuests();
    }

    public void HandleQuestClaimed(QuestUISlot slot) => StartRoutine(Replace(slot));

    private IEnumerator<Wait> Replace(QuestUISlot slot)
    {
        // Longer than the 0.25 seconds after which the slot's Leave empties it. With a shorter
        // wait, Leave would wipe the quest that was just set here.
        yield return Wait.Seconds(0.5f);
        if (slot.Live() is null || Quests is not { } quests) yield break;
        // The rows that hold a quest, whether the panel is open or not.
        List<QuestType> others = [.. slots.Where(s => s != slot && s.Object.ActiveSelf && s.HasQuest).Select(static s => s.CurrentQuestType)];
        // The types of the other rows go along so that the choice can take them into account. Null
        // means that there is no further quest, and the row is switched off.
        var next = quests.GetReplacementQuest(others);
        slot.Object.SetActive(next is not null);
        if (next is not null) slot.SetQuest(next);
        ResetQuestUIs();
    }
}
