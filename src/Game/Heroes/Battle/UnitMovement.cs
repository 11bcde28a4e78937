namespace Korvane.Game.Heroes;

/// <summary>Steps and turns of a walking unit. It needs a <see cref="CharacterCapsule"/> on its object.</summary>
public abstract class UnitMovement(string walkingParameter) : Component
{
    private const float Arrived = 0.0001f; // squared

    public CharacterCapsule? characterController;
    public Animator? animator;

    private bool missingControllerLogged, isWalking;

    /// <summary>Part of the way to the wanted direction that a second's turning covers.</summary>
    protected abstract float TurnRate { get; }

    protected override void OnCreate()
    {
        characterController ??= Get<CharacterCapsule>();
        animator ??= Object.GetInChildren<Animator>(true);
    }

    protected override void OnDisable() => SetWalking(false);

    public bool HasCharacterController()
    {
        if (characterController.Live() is not null) return true;
        if (!missingControllerLogged) Log.Error($"{GetType().Name} on {Object.Name} requires a character controller reference for movement.");
        missingControllerLogged = true;
        return false;
    }

    public void SetWalking(bool value)
    {
        if (isWalking == value) return;
        isWalking = value;
        animator.Live()?.SetBool(walkingParameter, value);
    }

    /// <summary>One frame's turn.</summary>
    public void FaceTowards(Vector3 point)
    {
        var way = (point - Transform.Position).Flat();
        if (way.LengthSquared() > Arrived)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Geometry.LookRotation(way), Math.Clamp(Time.Delta * TurnRate, 0f, 1f));
    }

    /// <summary>One frame's step; false when there is no way left.</summary>
    protected bool Step(Vector3 point, float speed, bool turns)
    {
        var way = (point - Transform.Position).Flat();
        var isThere = way.LengthSquared() <= Arrived;
        var step = speed * Time.Delta;
        SetWalking(!isThere && step > 0f);
        if (!isWalking) return !isThere;
        characterController!.Move(Vector3.Normalize(way) * step);
        if (turns) FaceTowards(point);
        return true;
    }
}
