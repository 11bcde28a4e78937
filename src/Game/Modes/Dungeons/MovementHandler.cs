/*
 * Moves a character over the ground from the direction of a joystick, turns it that way and tells
 * the animator whether it runs. Update calls Move once a frame or in steps of fixed length, and
 * each Move ends with Fall, which finds the ground under the new place.
 */
namespace Korvane.Game.Modes;

/// <summary>Walks a character by the stick on the screen. Missions point the way from where it stands.</summary>
public class MovementHandler : Component
{
    public enum UpdateType { Frame, PhysicsStep }

    private const float StepHeight = 0.5f, Near = 0.05f;

    private static readonly int Ground = Physics.Mask(Layers.Ground);

    public Animator? anim;
    public Joystick? joystick;
    public float speed = 5f, gravity = 20f, joyistickDeadZone = 0.1f;

    /// <summary>Below 0 it turns by that part of the way in each step, otherwise at once.</summary>
    public float rotationLerpRate = 1f;
    public UpdateType updateType;

    /// <summary>
    /// _fall is the downward speed gathered so far; _left is time that has not yet filled a physics
    /// step.
    /// </summary>
    private float _fall, _left;
    private bool _isRunning;

    /// <summary>The one made last.</summary>
    public static MovementHandler? instance { get => field.Live(); private set; }

    public Vector3 PlayerPosition => Transform.Position;
    public float GetRemainingDistanceToPos(Vector3 position) => (position - PlayerPosition).Flat().Length();
    public float GetRemainingDistanceToTarget(Transform target) => GetRemainingDistanceToPos(target.Position);

    protected override void OnCreate() => instance = this;

    protected override void Start()
    {
        anim ??= Object.GetInChildren<Animator>();
        // Parts that were assigned beforehand are kept; only missing ones are searched for.
        joystick ??= Scene.Find<Joystick>();
    }

    protected override void Update()
    {
        if (updateType == UpdateType.Frame)
        {
            Move(Time.Delta);
            return;
        }
        // With steps of 0.02 a frame of 0.05 moves twice and carries 0.01 over. A step of 0 would
        // never use up the time, so the loop then does not run.
        for (_left += Time.Delta; Time.FixedStep > 0f && _left >= Time.FixedStep; _left -= Time.FixedStep) Move(Time.FixedStep);
    }

    private void Move(float seconds)
    {
        if (seconds <= 0f) return;
        var stick = joystick.Live()?.Direction ?? default;
        var isRunning = stick.Length() > joyistickDeadZone;
        // Told only on a change. Without an animator the assignment inside the call is skipped
        // too, so one that arrives later still gets the state.
        if (isRunning != _isRunning) anim?.SetBool(FighterMotions.Running, _isRunning = isRunning);
        var way = new Vector3(stick.X, 0f, stick.Y);
        if (isRunning)
        {
            // The stick's length counts: pushed halfway, a speed of 5 gives 2.5 a second.
            Transform.Position += way * (speed * seconds);
            var facing = Geometry.LookRotation(way);
            // A rate of -0.2 covers a fifth of the remaining turn in each step; anything below -1
            // is held to the whole turn.
            Transform.Rotation = rotationLerpRate >= 0f ? facing : Quaternion.Slerp(Transform.Rotation, facing, Math.Min(1f, -rotationLerpRate));
        }
        Fall(seconds);
    }

    /// <summary>Steps up a little and drops to the ground below; without any it keeps falling.</summary>
    private void Fall(float seconds)
    {
        if (gravity <= 0f) return;
        _fall += gravity * seconds;
        var drop = _fall * seconds;
        var place = Transform.Position;
        // The ray starts 0.5 above the feet, so ground up to that height lifts the character. It
        // reaches at least 0.05 below them, which keeps contact on a slight descent.
        if (Physics.Raycast(place + Vector3.UnitY * StepHeight, -Vector3.UnitY, StepHeight + Math.Max(drop, Near), out var hit, Ground))
        {
            // Otherwise the speed would keep growing while standing, and the next ledge would
            // start with a plunge.
            _fall = 0f;
            Transform.Position = place with { Y = hit.Point.Y };
        }
        else Transform.Position = place - Vector3.UnitY * drop;
    }
}
