namespace Korvane.Game.Heroes;

/// <summary>Walks an enemy one step each time it is told to.</summary>
public class EnemyMovementController() : UnitMovement("Walking")
{
    public float moveSpeed = 3f, rotationSpeed = 12f;

    protected override float TurnRate => rotationSpeed;

    public void MoveTowards(Vector3 point)
    {
        if (HasCharacterController()) Step(point, moveSpeed, turns: true);
        else SetWalking(false);
    }

    public void Stop() => SetWalking(false);
}
