namespace Korvane.Game.Combat;

/// <summary>A shard of ice that leaps from a burst enemy to another one.</summary>
public class FreezeShardControl : PoolControl
{
    public void JumpToEnemy(Transform target, float damage) { }
}
