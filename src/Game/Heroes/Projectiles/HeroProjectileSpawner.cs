/*
 * Keeps a list of projectiles for each template and launches them from there. Spawn takes a
 * resting one or builds a new one, places and wakes it, then hands it the request through
 * Initialize. At the end of its flight the projectile raises DespawnRequested, and ReturnToPool
 * puts it to rest for the next shot.
 */
namespace Korvane.Game.Heroes;

/// <summary>Launches the projectiles of one shooter and uses them again, a pool for each look.</summary>
public class HeroProjectileSpawner : Component
{
    public Transform? defaultSpawnPoint, poolParent;

    /// <summary>Made ahead when a look is first needed.</summary>
    public int prewarmCount;

    /// <summary>
    /// Holds flying and resting projectiles alike; an inactive object is what marks one as free.
    /// </summary>
    private readonly Dictionary<HeroProjectileTemplate, List<HeroProjectile>> pooledProjectilesByTemplate = [];

    public Transform DefaultSpawnPoint => defaultSpawnPoint ?? Transform;

    protected override void OnCreate() => poolParent ??= Transform;

    public HeroProjectile? Spawn(in HeroProjectileSpawnRequest request) => Spawn(request, DefaultSpawnPoint);

    public HeroProjectile? Spawn(in HeroProjectileSpawnRequest request, Transform? spawnPoint)
    {
        spawnPoint ??= Transform;
        return Spawn(request, spawnPoint.Position, spawnPoint.Rotation);
    }

    public HeroProjectile? Spawn(in HeroProjectileSpawnRequest request, Vector3 position, Quaternion rotation)
    {
        if (request.ProjectileTemplate is not { } template || request.Config is null)
        {
            Log.Warning("[HeroProjectileSpawner] Missing projectile prefab or config.");
            return null;
        }
        var projectile = GetProjectile(template);
        // Loose from the shooter, so that it does not move along with him in flight.
        projectile.Transform.SetParent(null);
        projectile.Transform.Position = position;
        projectile.Transform.Rotation = rotation;
        // Waking comes before Initialize: an Initialize that ends the shot puts it back to sleep,
        // and waking it afterwards would undo that.
        projectile.Object.SetActive(true);
        projectile.Initialize(request, position);
        return projectile;
    }

    private HeroProjectile GetProjectile(HeroProjectileTemplate template)
    {
        if (!pooledProjectilesByTemplate.TryGetValue(template, out var pool))
        {
            pooledProjectilesByTemplate[template] = pool = new List<HeroProjectile>(Math.Max(1, prewarmCount));
            // At 0 or less nothing is made ahead, and the first shot builds its own.
            for (var i = 0; i < prewarmCount; i++) CreateProjectile(template, pool);
        }
        foreach (var projectile in pool)
            if (!projectile.IsDestroyed && !projectile.Object.ActiveInHierarchy) return projectile;
        return CreateProjectile(template, pool);
    }

    private HeroProjectile CreateProjectile(HeroProjectileTemplate template, List<HeroProjectile> pool)
    {
        var projectile = Scene.Build(() =>
        {
            var made = template.Create(poolParent!);
            made.Object.SetActive(false);
            return made;
        });
        // Subscribed once when it is built, not per shot, or one despawn would return it several
        // times.
        projectile.DespawnRequested += ReturnToPool;
        pool.Add(projectile);
        return projectile;
    }

    public void ReturnToPool(HeroProjectile projectile)
    {
        projectile.Transform.SetParent(poolParent);
        projectile.Despawn();
    }

    /// <summary>What is still in the air ends its flight first.</summary>
    protected override void OnDestroy()
    {
        foreach (var pool in pooledProjectilesByTemplate.Values)
            foreach (var projectile in pool)
            {
                projectile.DespawnRequested -= ReturnToPool;
                // With no subscriber left, RequestDespawn would merely deactivate the object and
                // leave it behind, so a flying one gets a handler that destroys it.
                if (projectile.Object.ActiveInHierarchy) projectile.DespawnRequested += static orphan => orphan.Object.Destroy();
                else projectile.Object.Destroy();
            }
    }
}
