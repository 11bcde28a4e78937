namespace Korvane.Game.Combat;

/// <summary>Sits on every object that is used again instead of made anew, and knows where it goes back to.</summary>
public class PoolControl : Component
{
    private PoolingSystem? pool;

    public void SetPool(PoolingSystem pool) => this.pool = pool;

    /// <summary>Takes the object out of play. One that no pool made is destroyed.</summary>
    public void Die()
    {
        if (pool.Live() is { } owner) owner.ReturnToPool(this);
        else Object.Destroy();
    }

    public virtual void OnSpawned() { }
    public virtual void OnDespawned() { }
}
