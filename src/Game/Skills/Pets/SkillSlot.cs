/*
 * Shows one place for a worn pet and handles taps on it. It stores no card: CurrentSkillCard looks
 * up the pet that the collection holds at this slot's index in the handler's list, so the order of
 * that list decides which pet appears where. InitializeCard and Clear change the collection, and
 * ShowFace paints what it then holds. CheckLock sets IsLocked and must run before that value means
 * anything.
 */
namespace Korvane.Game.Skills;

/// <summary>A place for a card whose pet joins the fights.</summary>
public class SkillSlot : Component
{
    /// <summary>
    /// Must match the parameter name in the empty card's animator.
    /// </summary>
    private const string BreathParameter = "breath";

    /// <summary>Chapter shown on the lock.</summary>
    public int unlockLevel;
    public required UiNode lockedCard, emptyCard;
    public required Label unlockLevelTxt;
    public required Animator emptyCardAnimator;
    public required PreviewSkillCard previewSkillCard;
    public float pulseScale = 1.06f, pulseDuration = 0.7f;

    private SkillHandler? _handler;
    private Tween? _pulse;
    private Vector3 _baseScale = Vector3.One;

    /// <summary>
    /// Null when the slot is not in the handler's list, when no pet is worn here or when no handler
    /// exists.
    /// </summary>
    public SkillCard? CurrentSkillCard => SlotIndex is >= 0 and var place && Owned.Pets.Worn[place] is { } pet ? SkillHandler.Instance?.CardOf(pet) : null;
    public bool IsLocked { get; private set; }
    public int SlotIndex => SkillHandler.Instance?.GetSkillSlots.IndexOf(this) ?? -1;

    protected override void OnCreate() => _baseScale = Transform.LocalScale;

    protected override void OnEnable()
    {
        // The handler is kept so that OnDisable unsubscribes from the same one.
        if ((_handler = SkillHandler.Instance) is { } handler) handler.OnLevelUp += CheckLock;
    }

    protected override void OnDisable()
    {
        if (_handler.Live() is { } handler) handler.OnLevelUp -= CheckLock;
        StopSelectionPulse();
    }

    public void CheckLock()
    {
        // The collection decides by index whether the slot is open; unlockLevel only feeds the
        // texts, so keep the two in step.
        IsLocked = !PetCollection.IsOpen(SlotIndex);
        unlockLevelTxt.Text = $"Unlock at Stage-{unlockLevel}";
        ShowFace();
    }

    /// <summary>Shows the pet that is worn here.</summary>
    public void ShowFace()
    {
        var card = CurrentSkillCard;
        // Exactly one of the three faces is visible: lock, empty card or pet. A locked slot shows
        // the lock even if a pet is stored there.
        var isEmpty = !IsLocked && card is null;
        lockedCard.Visible = IsLocked;
        emptyCard.Visible = isEmpty;
        emptyCardAnimator.SetBool(BreathParameter, isEmpty);
        previewSkillCard.Object.SetActive(!IsLocked && !isEmpty);
        if (card is not null) previewSkillCard.Initialize(card);
    }

    /// <summary>Puts a card here in the place of another, or paints the present one anew.</summary>
    public void InitializeCard(SkillCard card)
    {
        // Must come before PutOn, after which CurrentSkillCard no longer gives the old card.
        if (CurrentSkillCard is { } old && old != card) old.PopAnim();
        if (CurrentSkillCard != card) Owned.Pets.PutOn(card.Pet, SlotIndex);
        else ShowFace();
    }

    public void Clear()
    {
        // The card is held in a local, since the slot can't find it any more once the pet is off.
        if (CurrentSkillCard is not { } card) return;
        Owned.Pets.TakeOff(card.Pet);
        card.PopAnim();
    }

    public void OnClick()
    {
        // The order matters: a lock beats everything, and during a choice a tap on a worn pet
        // replaces it instead of opening its details.
        if (IsLocked) ToastMessages.instance?.LoadToast($"Skill slot is locked! Unlock at Stage {unlockLevel}", toastType.red);
        else if (SkillHandler.Instance is { HasPendingSkillCard: true } handler) handler.EquipPendingToSlot(this);
        else if (CurrentSkillCard is { } card) SkillHandler.Instance?.SkillInfoPopup.ShowInfo(card);
        else ToastMessages.instance?.LoadToast("Skill slot is empty! Please equip a skill.", toastType.yellow);
    }

    /// <summary>Draws the eye while a card waits for its place.</summary>
    public void StartSelectionPulse(float delay)
    {
        // Ends an earlier pulse first, so two never pull at the same scale.
        StopSelectionPulse();
        _pulse = Tween.Scale(Transform, _baseScale * pulseScale, pulseDuration).With(Ease.InOutSine).Repeat(-1, backAndForth: true).After(delay).InRealTime();
    }

    public void StopSelectionPulse()
    {
        _pulse?.Kill();
        // Killing the tween can leave the slot partly enlarged, so the scale is set back by hand.
        // Without a pulse this changes nothing.
        Transform.LocalScale = _baseScale;
    }
}
