/*
 * Drives buttons that hold a card and move between Empty, Ready, Reloading and Inactive.
 * AssignCard fills or empties a button, StartCooldown begins the reloading, and Update counts the
 * time and brings the button back to Ready. Each change of state goes through SetState, which sets
 * picture, outline, timer and overlay together. TurretButtonHandler holds the array of buttons and
 * hands them out by index.
 */
using Korvane.Game.Loot.Cards;

namespace Korvane.Game.Loot.Forge;

/// <summary>A button that fires a card and then cools down.</summary>
public class TurretButtonControl : Component
{
    public enum ButtonState { Empty, Ready, Reloading, Inactive }

    public required Picture icon;

    /// <summary>Lies over the icon and shrinks while the button cools down.</summary>
    public required Picture reloadImage;
    public required UiNode yellowOutline;
    public string deactiveSprite = "lock", emptySprite = "plus";

    private float _cooldownTimer, _cooldownDuration;

    public Card? Card { get; private set; }
    public ButtonState State { get; private set; }
    public bool IsReady => State == ButtonState.Ready;

    protected override void Update()
    {
        if (State != ButtonState.Reloading) return;
        _cooldownTimer += Time.Delta;
        // With 1 of 4 seconds gone the overlay covers 1 - 1/4 = 0.75. A duration of 0 skips the
        // division, and the next line ends the cooldown in the same Update.
        reloadImage.Fill = _cooldownDuration > 0f ? Math.Clamp(1f - _cooldownTimer / _cooldownDuration, 0f, 1f) : 0f;
        if (_cooldownTimer >= _cooldownDuration) SetState(ButtonState.Ready);
    }

    public void AssignCard(Card? card)
    {
        Card = card;
        _cooldownDuration = card?.CoolDown ?? 0f;
        SetState(card is null ? ButtonState.Empty : ButtonState.Ready);
    }

    public void SetState(ButtonState state)
    {
        // Comes before State is written, so an undefined value throws and leaves the button
        // unchanged.
        icon.Sprite = state switch
        {
            ButtonState.Empty => emptySprite,
            ButtonState.Ready or ButtonState.Reloading => Card?.Icon ?? "",
            ButtonState.Inactive => deactiveSprite,
            _ => throw new ArgumentOutOfRangeException(nameof(state), state, null),
        };
        State = state;
        yellowOutline.Visible = IsReady;
        // Reset on every call, so setting Reloading again starts the cooldown from the beginning.
        _cooldownTimer = 0f;
        reloadImage.Fill = state == ButtonState.Reloading ? 1f : 0f;
    }

    public void StartCooldown()
    {
        // A cooldown that is already running is not restarted, and an empty button has nothing to
        // reload.
        if (State is ButtonState.Ready or ButtonState.Inactive) SetState(ButtonState.Reloading);
    }

    public void SetInactive()
    {
        if (State != ButtonState.Empty) SetState(ButtonState.Inactive);
    }

    public void ResetToReady()
    {
        if (State != ButtonState.Empty) SetState(ButtonState.Ready);
    }
}

public class TurretButtonHandler : Component
{
    private static TurretButtonHandler? _instance;

    public required TurretButtonControl[] turretButtons;

    public static TurretButtonHandler? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;

    public TurretButtonControl GetButton(int index) => turretButtons[index];

    /// <summary>Ready, whatever the flag says.</summary>
    public void SetButtonActive(int index, bool isActive) => turretButtons[index].SetState(TurretButtonControl.ButtonState.Ready);
}
