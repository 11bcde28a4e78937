namespace Korvane.Game.Heroes;

/// <summary>How projectiles of one kind fly.</summary>
public class HeroProjectileConfig
{
    public float Speed { get; init => field = Math.Max(0.01f, value); } = 10f;
    public float Lifetime { get; init => field = Math.Max(0.01f, value); } = 5f;

    /// <summary>For hits, for arriving at a point, and for being caught.</summary>
    public float HitRadius { get; init => field = Math.Max(0.01f, value); } = 0.35f;
    public bool RotateTowardsDirection { get; init; } = true;

    /// <summary>Follows its target, and is nothing without one. Only plain shots and chains can be fired with it.</summary>
    public bool Homing { get; init; } = true;
    public bool DespawnOnHit { get; init; } = true;

    /// <summary>Degrees by which the model is turned besides.</summary>
    public Vector3 RotationOffset { get; init; }
}
