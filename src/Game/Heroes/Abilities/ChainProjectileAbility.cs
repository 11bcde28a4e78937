namespace Korvane.Game.Heroes;

/// <summary>Jumps from enemy to enemy.</summary>
public class ChainProjectileAbility() : HeroProjectileAbility(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;

    /// <summary>Hits in all, the first one included.</summary>
    public int BounceCount { get; init => field = Math.Max(1, value); } = 5;

    /// <summary>How far the next enemy may stand; 0 sets no limit.</summary>
    public float BounceSearchRadius { get; init => field = Math.Max(0f, value); } = 5f;

    /// <summary>0 takes the speed of the projectile.</summary>
    public float TravelSpeed { get; init => field = Math.Max(0f, value); } = 12f;
    public bool ReturnToOwner { get; init; } = true;
    public bool AllowSameTarget { get; init; }

    protected override bool AllowsHoming => true;

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config)
    {
        if (context.FindValidTarget() is { } target)
            Spawn(context, HeroProjectileSpawnRequest.ForChain(template, config, context.CombatController, target, DamageMultiplier,
                HeroDamageType.ActiveSkill, BounceCount, BounceSearchRadius, TravelSpeed, ReturnToOwner, AllowSameTarget));
    }
}
