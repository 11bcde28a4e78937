/*
 * Turns a transform by an angle that follows a horizontal drag and decays to zero on release,
 * applied each frame on top of the rotation found at Start.
 */
namespace Korvane.Game.Run;

/// <summary>On the inventory tab the player turns the fighter by dragging; released, it turns back.</summary>
public class InventoryCamController : Component
{
    public float rotationSpeed = 0.2f, maxYRotation = 45f, returnSpeed = 8f;
    public required Transform turnObje;

    private Quaternion _startRotation;
    private float _angle, _lastX;
    private bool _isDragging;

    protected override void Start() => _startRotation = turnObje.LocalRotation;

    protected override void Update()
    {
        // Off the tab the update goes on until the angle is exactly zero, so a turned fighter
        // still gets back.
        if (InGameUI.instance is not { levelStarted: false, lastMenuID: InGameUIMenuController.InventoryMenuIndex } && _angle == 0f) return;
        if (Pointer.WasPressed) _isDragging = !Pointer.IsOverUi;
        if (!Pointer.IsDown) _isDragging = false;
        if (_isDragging) _angle = Math.Clamp(_angle + (Pointer.Position.X - _lastX) * rotationSpeed, -maxYRotation, maxYRotation);
        else
        {
            // The clamp lets a long frame land on zero instead of swinging past it.
            _angle -= _angle * Math.Clamp(Time.Delta * returnSpeed, 0f, 1f);
            // The decay only approaches zero; without this snap the early return above would wait
            // on.
            if (MathF.Abs(_angle) < 0.01f) _angle = 0f;
        }
        _lastX = Pointer.Position.X;
        turnObje.LocalRotation = _startRotation * Geometry.Yaw(-_angle);
    }
}
