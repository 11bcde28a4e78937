/*
 * Holds what abilities with projectiles share. CanUse asks for a spawner, a template, a config and
 * a target before the cast; OnImpact then hands the template and config to the subclass's Launch,
 * which builds one or more requests and passes them to Spawn. GetDirection and Fan provide
 * directions for them.
 */
namespace Korvane.Game.Heroes;

/// <summary>An ability whose impact sends something flying.</summary>
public abstract class HeroProjectileAbility(HeroAnimationType animationType) : HeroAbilityBase(animationType)
{
    public HeroProjectileTemplate? ProjectileTemplate { get; init; }
    public HeroProjectileConfig? ProjectileConfig { get; init; }

    /// <summary>Whether its flight can follow a target.</summary>
    protected virtual bool AllowsHoming => false;

    /// <summary>
    /// A homing config is refused unless the subclass allows it. HasTarget comes last, so it runs
    /// only when the rest is in place.
    /// </summary>
    public override bool CanUse(HeroAbilityContext context) =>
        base.CanUse(context) && context.ProjectileSpawner is not null && ProjectileTemplate is not null
        && ProjectileConfig is { } config && (AllowsHoming || !config.Homing) && HasTarget(context);

    protected virtual bool HasTarget(HeroAbilityContext context) => context.FindValidTarget() is not null;

    /// <summary>
    /// The target is not checked again, so Launch has to cope with one that was lost since CanUse.
    /// </summary>
    public override void OnImpact(HeroAbilityContext context)
    {
        if (context.ProjectileSpawner is not null && ProjectileTemplate is not null && ProjectileConfig is not null)
            Launch(context, ProjectileTemplate, ProjectileConfig);
    }

    protected abstract void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config);

    /// <summary>
    /// Call it only from Launch: OnImpact has made sure by then that there is a spawner.
    /// </summary>
    protected static void Spawn(HeroAbilityContext context, in HeroProjectileSpawnRequest request) =>
        context.ProjectileSpawner!.Spawn(request, context.ProjectileSpawnPoint);

    protected static Vector3 GetDirection(HeroAbilityContext context) => context.GetDirectionFrom(context.ProjectileSpawnPoint.Position);

    /// <summary>The direction of one of several projectiles that leave as an even fan.</summary>
    protected static Vector3 Fan(Vector3 centre, int index, int count, float spreadAngle) =>
        count < 2 ? centre : Vector3.Transform(centre, Geometry.Yaw(spreadAngle / (count - 1) * index - spreadAngle * 0.5f));
}
