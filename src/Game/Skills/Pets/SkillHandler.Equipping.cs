/*
 * Puts pets on and takes them off through the slots, while the pet collection keeps what is worn.
 * EquipSkill fills an empty slot at once or, with none left, holds the card in _pendingSkillCard
 * until EquipPendingToSlot or BackSelectionFrame ends the choice. Single changes and QuickEquip
 * meet in EquipToSkill and UnequipSkill, which request the save and can leave sound and power to
 * the caller.
 */
namespace Korvane.Game.Skills;

// Which cards are worn.
public partial class SkillHandler
{
    private SkillCard? _pendingSkillCard;

    /// <summary>All places are taken: the player chooses which card makes room.</summary>
    public bool HasPendingSkillCard => _pendingSkillCard is not null;

    public void NotifyEquippedSkillsChanged() => Owned.Pets.NotifyChanged();

    /// <summary>
    /// Takes the first match in list order, so earlier slots fill first; null means that no open
    /// slot is free.
    /// </summary>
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
            // Only open slots add to the delay, so three of them start at 0, 0.12 and 0.24 even
            // with a locked one in between.
            delay += 0.12f;
        }
    }

    public void EquipPendingToSlot(SkillSlot slot)
    {
        if (_pendingSkillCard is not { } card) return;
        // A locked slot leaves the card pending, so the player can still pick another.
        if (slot.IsLocked)
        {
            ToastMessages.instance?.LoadToast("Skill slot is locked!", toastType.red);
            return;
        }
        // Cleared before the card is put on, so whatever reacts to the change no longer finds a
        // choice under way.
        _pendingSkillCard = null;
        EquipToSkill(card, slot, refreshPower: true, playFeedback: true);
        BackSelectionFrame();
    }

    /// <summary>
    /// Ends the choice both after a pick and on a cancel; Hide calls it too. On a cancel the
    /// waiting card is simply dropped and the slots keep their pets.
    /// </summary>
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
        slot.InitializeCard(card);
        SaveManager.Instance?.RequestSaveAfterMutation();
        if (playFeedback) Feedback(static audio => audio.PlayItemEquipt());
        if (refreshPower) PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    public void UnequipSkill(SkillCard card, bool refreshPower, bool playFeedback)
    {
        // A card that is not worn causes no save, sound or power refresh.
        if (FindSlot(card) is not { } slot) return;
        slot.Clear();
        SaveManager.Instance?.RequestSaveAfterMutation();
        if (playFeedback) Feedback(static audio => audio.PlayItemUnEquipt());
        if (refreshPower) PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    private SkillSlot? FindSlot(SkillCard card) => equipmentSlots.Find(s => s.CurrentSkillCard == card);

    public bool NeedsQuickEquip() => Owned.Pets.FindBetterSet() is not null;

    public void QuickEquip()
    {
        if (Owned.Pets.FindBetterSet() is not { } best) return;
        // Pets outside the better set go first, because the next loop only fills empty slots. With
        // pets 1, 2 and 3 worn and 1, 3 and 4 best, 2 comes off and 4 takes its slot, while 1 and
        // 3 stay put.
        foreach (var slot in equipmentSlots)
            if (!slot.IsLocked && slot.CurrentSkillCard is { } worn && !best.Contains(worn.Pet)) UnequipSkill(worn, refreshPower: false, playFeedback: false);
        foreach (var pet in best)
            if (CardOf(pet) is { } card && FindSlot(card) is not { IsLocked: false } && GetEmptySkillSlot() is { } empty)
                EquipToSkill(card, empty, refreshPower: false, playFeedback: false);
        // One sound and one power refresh cover the whole exchange, which is why the calls above
        // switch both off.
        Feedback(static audio => audio.PlayItemEquipt());
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    public List<SkillCard> GetUpgradeableSkills() => skillCards.FindAll(c => c.CanLevelUp);

    public void UpgradeAll()
    {
        // The list is taken before levelling, since CanLevelUp no longer picks out these cards
        // afterwards and the power check below still needs them.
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
        // The haptic plays even when there is no audio manager.
        if (AudioManager.Instance is { } audio) sound(audio);
        FxManager.instance?.PlaySoftHaptic();
    }
}
