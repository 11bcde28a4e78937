/*
 * Keeps the point last given to MoveTowards, and each Update takes one UnitMovement step towards
 * it until Step reports arrival or the capsule is missing.
 */
namespace Korvane.Game.Heroes;

/// <summary>Walks a hero to the point that he was last told, frame by frame.</summary>
public class HeroMovementController() : UnitMovement("walking")
{
    public float moveSpeed = 4f, turnSpeed = 12f;
    public bool rotateTowardsMoveTarget = true;

    private Vector3 targetPosition;

    public bool IsMoving { get; private set; }
    public float MoveSpeed => moveSpeed;
    protected override float TurnRate => turnSpeed;

    public void MoveTowards(Vector3 point)
    {
        targetPosition = point;
        IsMoving = true;
    }

    public void Stop()
    {
        IsMoving = false;
        SetWalking(false);
    }

    protected override void Update()
    {
        // Step returns false on arrival only, so a frame of zero length does not end the walk.
        if (!IsMoving) SetWalking(false);
        else if (!HasCharacterController() || !Step(targetPosition, moveSpeed, rotateTowardsMoveTarget)) Stop();
    }
}
