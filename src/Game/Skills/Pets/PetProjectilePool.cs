/*
 * Lends out shots for the pets and keeps a separate list for each template, so a shot is only used
 * again for the template that built it. PetBehaviour calls Get and then launches the shot; when it
 * expires, PetHsProjectile brings itself back through ReturnToPool.
 */
namespace Korvane.Game.Skills;

/// <summary>Shots of the pets wait here for their next flight.</summary>
public class PetProjectilePool : Component
{
    public Transform? poolParent;

    private readonly Dictionary<ProjectileTemplate, List<PetHsProjectile>> _pooled = [];

    private Transform Home => poolParent ?? Transform;

    /// <summary>An active shot at a place of the world, or none without a template.</summary>
    public PetHsProjectile? Get(ProjectileTemplate? template, Vector3 position, Quaternion rotation)
    {
        if (template is null)
        {
            Log.Error($"{Object.Name} was asked for a shot without a template.");
            return null;
        }
        if (!_pooled.TryGetValue(template, out var shots)) _pooled[template] = shots = [];
        // Shots stay in the list while they fly, and an inactive object is what marks one as free.
        // A new one is built only when all are in use.
        var shot = shots.Find(static s => !s.Object.ActiveInHierarchy) ?? Create(template, shots);
        if (shot is null) return null;
        shot.Transform.SetParent(null);
        shot.Transform.Position = position;
        shot.Transform.Rotation = rotation;
        // Activated only once it is in place, so it does not appear where its last flight ended.
        shot.Object.SetActive(true);
        return shot;
    }

    private PetHsProjectile? Create(ProjectileTemplate template, List<PetHsProjectile> shots)
    {
        var o = Scene.Build(() => template.Build(Home));
        if (o.Get<PetHsProjectile>() is not { } shot)
        {
            Log.Error($"The template {template.Name} is no shot of a pet.");
            // An object of the wrong kind is destroyed, or each further attempt would leave
            // another one under the pool.
            o.Destroy();
            return null;
        }
        o.SetActive(false);
        // Without this, Expire would only switch the shot off and not bring it back under the
        // pool.
        shot.pool = this;
        shots.Add(shot);
        return shot;
    }

    public void ReturnToPool(PetHsProjectile shot)
    {
        shot.Transform.SetParent(Home, keepWorldPlace: false);
        shot.Object.SetActive(false);
    }
}
