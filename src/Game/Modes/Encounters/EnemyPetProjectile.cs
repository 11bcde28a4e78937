/*
 * Carries an enemy pet's damage to something with an HP control. Launch finds the effects before
 * it hands the flight to the base class, and TryHit then judges the colliders met: it stops the
 * flight, plays the hit, deals the damage and ends the shot.
 */
namespace Korvane.Game.Modes;

/// <summary>What an enemy pet throws at the fighter.</summary>
public class EnemyPetProjectile : PetShot
{
    private SceneObject? owner;

    public EnemyPetProjectile() => hitRadius = 0.25f;

    public void Launch(Vector3 spawnPosition, Vector3 direction, float projectileDamage, int mask, SceneObject? projectileOwner)
    {
        owner = projectileOwner;
        FindEffects();
        Fly(spawnPosition, direction, projectileDamage, mask);
    }

    private void FindEffects()
    {
        // Effects that are already assigned are kept; this one may be any particle system below
        // the shot.
        projectileEffect ??= Object.GetInChildren<ParticleSystem>(includeInactive: true);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.Child(i).Object is not { } part || part.Get<ParticleSystem>() is not { } effect) continue;
            // Only direct children are sorted by name, and the first match of each kind wins. A
            // name with both words counts as a flash.
            if (part.Name.Contains("flash", StringComparison.OrdinalIgnoreCase)) flashEffect ??= effect;
            else if (part.Name.Contains("hit", StringComparison.OrdinalIgnoreCase) || part.Name.Contains("impact", StringComparison.OrdinalIgnoreCase)
                || part.Name.Contains("explosion", StringComparison.OrdinalIgnoreCase)) hitEffect ??= effect;
        }
    }

    protected override bool TryHit(Collider collider, Vector3 point)
    {
        // A collider without an HP control above or below it is no hit, and the flight is left
        // running.
        if ((collider.Object.GetInParents<IHPControl>() ?? collider.Object.GetInChildren<IHPControl>(includeInactive: true)) is not { } health) return false;
        StopFlight();
        if (hitEffect is not null)
        {
            hitEffect.Transform.Position = point;
            hitEffect.Play();
        }
        AudioManager.Instance?.PetHit();
        health.SetHpValue(Damage, owner.Live());
        // Only the sparks of the hit stay.
        if (Object.GetInChildren<Model>(includeInactive: true) is { } model) model.Enabled = false;
        // With sparks to show, the object has to live on until they are over.
        if (hitEffect is null) Expire();
        else Invoke(nameof(Expire), Expire, SparksTime);
        return true;
    }

    protected override void Expire() => Object.Destroy();
}
