namespace Korvane.Game.Combat;

/// <summary>One pool of enemies for each kind of the enemy table.</summary>
public class PoolingSystem : Component
{
    public int initialSize = 20;
    public Transform? poolParent;

    public PoolControl Get(enemyType type, Vector3 position, Quaternion rotation) => throw new NotImplementedException();
    public void ReturnToPool(PoolControl? enemy) { }
}
