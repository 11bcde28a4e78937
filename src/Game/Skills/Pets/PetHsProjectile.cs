namespace Korvane.Game.Skills;

/// <summary>The shot of a pet at the fighter's side. It returns to its pool.</summary>
public class PetHsProjectile : PetShot
{
    /// <summary>What is seen of it; the sparks of a hit outlast it.</summary>
    public Model? model;
    public PetProjectilePool? pool;

    public void Launch(Vector3 from, Vector3 direction, float damage, int mask)
    {
        model?.Enabled = true;
        Fly(from, direction, damage, mask);
    }

    protected override bool TryHit(Collider collider, Vector3 point)
    {
        if (collider.Object.GetInParents<IEnemy>() is not { } enemy || !enemy.IsAlive()) return false;
        if (hitEffect is not null)
        {
            hitEffect.Transform.Position = point;
            hitEffect.Transform.Rotation = Quaternion.Identity;
            hitEffect.Play();
        }
        AudioManager.Instance?.PetHit();
        StopFlight();
        model?.Enabled = false;
        Invoke(nameof(Expire), Expire, SparksTime);
        enemy.TakeDamage(Damage, isCrit: false, playregularhit: true);
        return true;
    }

    protected override void Expire()
    {
        if (pool.Live() is { } home) home.ReturnToPool(this);
        else Object.SetActive(false);
    }
}
