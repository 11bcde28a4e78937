namespace Korvane.Game.Cheats;

/// <summary>For films of the game: a large hand in place of the mouse pointer, which presses when the button does and leans into its way.</summary>
public class HandController : Component
{
    public const string IsHolding = "isHolding";

    public required Animator _animator;
    public required UiNode hand;
    public bool _hideMouse = true, _swayActive = true;

    /// <summary>Degrees for each canvas unit of a frame, and how quickly it gives in to them.</summary>
    public float intensity = 0.6f, smooth = 10f;

    private bool _isHolding;
    private float _lean;
    private Vector2 _last;

    protected override void OnEnable()
    {
        if (_hideMouse) Pointer.IsHidden = true;
        _last = Pointer.Position;
    }

    protected override void OnDisable() => Pointer.IsHidden = false;

    protected override void LateUpdate()
    {
        hand.Position = Pointer.Position;
        if (Pointer.WasPressed) _isHolding = true;
        else if (Pointer.WasReleased) _isHolding = false;
        _animator.SetBool(IsHolding, _isHolding);
        if (_swayActive) Sway(Pointer.Position - _last);
        _last = Pointer.Position;
    }

    /// <summary>It only tilts in the plane of the screen.</summary>
    private void Sway(Vector2 moved)
    {
        var target = Math.Clamp(-intensity * moved.X, -35f, 35f);
        _lean = Geometry.Lerp(_lean, target, Math.Clamp(Time.RealDelta * smooth, 0f, 1f));
        hand.Motion = UiMotion.Turned(_lean);
    }
}
