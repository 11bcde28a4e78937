namespace Korvane.Game.Skills;

// Which cards are worn.
public partial class SkillHandler
{
    private SkillCard? _pendingSkillCard;

    /// <summary>All places are taken: the player chooses which card makes room.</summary>
    public bool HasPendingSkillCard => _pendingSkillCard is not null;

    public void NotifyEquippedSkillsChanged() => OnEquippedSkillsChanged?.Invoke();

    public SkillSlot? GetEmptySkillSlot() => equipmentSlots.Find(s => s is { IsLocked: false, CurrentSkillCard: null });

    public void EquipSkill(SkillCard card)
    {
        if (GetEmptySkillSlot() is { } empty)
        {
            EquipToSkill(card, empty, refreshPower: true, playFeedback: true);
            return;
        }
        _pendingSkillCard = card;
        selectedCard.Initialize(card);
        ShowSelection(true);
        var delay = 0f;
        foreach (var slot in equipmentSlots)
        {
            slot.StopSelectionPulse();
            if (slot.IsLocked) continue;
            slot.StartSelectionPulse(delay);
            delay += 0.12f;
        }
    }

    public void EquipPendingToSlot(SkillSlot slot)
    {
        if (_pendingSkillCard is not { } card) return;
        if (slot.IsLocked)
        {
            ToastMessages.instance?.LoadToast("Skill slot is locked!", toastType.red);
            return;
        }
        _pendingSkillCard = null;
        EquipToSkill(card, slot, refreshPower: true, playFeedback: true);
        BackSelectionFrame();
    }

    public void BackSelectionFrame()
    {
        ClickFeedback();
        _pendingSkillCard = null;
        ShowSelection(false);
        foreach (var slot in equipmentSlots) slot.StopSelectionPulse();
    }

    private void ShowSelection(bool isChoosing)
    {
        cardSelectionFrame.Visible = isChoosing;
        skillsFrame.Visible = !isChoosing;
    }

    public void EquipToSkill(SkillCard card, SkillSlot slot, bool refreshPower, bool playFeedback)
    {
        if (FindSlot(card) is { } other && other != slot) other.Clear();
        slot.InitializeCard(card);
        SaveManager.Instance?.RequestSaveAfterMutation();
        if (playFeedback) Feedback(static audio => audio.PlayItemEquipt());
        AfterEquipping(refreshPower);
    }

    public void UnequipSkill(SkillCard card, bool refreshPower, bool playFeedback)
    {
        if (FindSlot(card) is not { } slot) return;
        slot.Clear();
        SaveManager.Instance?.SaveGame();
        if (playFeedback) Feedback(static audio => audio.PlayItemUnEquipt());
        AfterEquipping(refreshPower);
    }

    private SkillSlot? FindSlot(SkillCard card) => equipmentSlots.Find(s => s.CurrentSkillCard == card);

    private void AfterEquipping(bool refreshPower)
    {
        RefreshSkillCards();
        NotifyEquippedSkillsChanged();
        if (refreshPower) PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    /// <summary>The strongest cards, one for each open place. Null when they are worn already.</summary>
    private List<SkillCard>? FindBetterSet()
    {
        var open = equipmentSlots.FindAll(s => !s.IsLocked);
        var best = skillCards.Where(c => c.IsUnlocked).OrderByDescending(c => c.GetSkillPower()).Take(open.Count).ToList();
        return open.Count == 0 || best.ToHashSet().SetEquals(open.Select(s => s.CurrentSkillCard).OfType<SkillCard>()) ? null : best;
    }

    public bool NeedsQuickEquip() => FindBetterSet() is not null;

    public void QuickEquip()
    {
        if (FindBetterSet() is not { } best) return;
        foreach (var slot in equipmentSlots)
            if (!slot.IsLocked && slot.CurrentSkillCard is { } worn && !best.Contains(worn)) UnequipSkill(worn, refreshPower: false, playFeedback: false);
        foreach (var card in best)
            if (FindSlot(card) is not { IsLocked: false } && GetEmptySkillSlot() is { } empty) EquipToSkill(card, empty, refreshPower: false, playFeedback: false);
        Feedback(static audio => audio.PlayItemEquipt());
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    public List<SkillCard> GetUpgradeableSkills() => skillCards.FindAll(c => c.CanLevelUp);

    public void UpgradeAll()
    {
        var cards = GetUpgradeableSkills();
        if (cards.Count == 0) return;
        foreach (var card in cards)
            while (card.LevelUp()) { }
        UpgradeFeedback();
        RefreshSkillCards();
        SaveManager.Instance?.SaveGame();
        if (cards.Exists(c => c.IsEquipped)) PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    /// <summary>For developers: copies of every card.</summary>
    public void CollectAllSkillCards(int amountPerCard)
    {
        if (amountPerCard <= 0) return;
        foreach (var card in skillCards)
            for (var i = 0; i < amountPerCard; i++) card.CollectCard();
        RefreshSkillCards();
        RefreshDrawButtonsInteractable();
        SaveManager.Instance?.SaveGame();
    }

    internal static void ClickFeedback() => Feedback(static audio => audio.ClickPlay());

    internal static void UpgradeFeedback() => Feedback(static audio =>
    {
        audio.ClickPlay();
        audio.PlayItemUpgrade();
    });

    private static void Feedback(Action<AudioManager> sound)
    {
        if (AudioManager.Instance is { } audio) sound(audio);
        FxManager.instance?.PlaySoftHaptic();
    }
}
