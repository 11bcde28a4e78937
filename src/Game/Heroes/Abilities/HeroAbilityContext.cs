namespace Korvane.Game.Heroes;

/// <summary>Who uses an ability on whom: what it was at the start of the use, and what all abilities work out from that.</summary>
public class HeroAbilityContext
{
    private readonly Dictionary<HeroAbilityBase, string> _sourceKeys = [];

    public HeroAbilityContext(SceneObject owner, Transform ownerTransform, Transform? targetTransform, HeroCombatController combatController,
        HeroAnimationController? animationController, HeroTargetingController? targeting, HeroProjectileSpawner? projectileSpawner,
        Transform? projectileSpawnPoint, bool hasTargetPosition, Vector3 targetPosition)
    {
        Owner = owner;
        OwnerTransform = ownerTransform;
        CombatController = combatController;
        Set(targetTransform, animationController, targeting, projectileSpawner, projectileSpawnPoint, hasTargetPosition, targetPosition);
    }

    public SceneObject Owner { get; }
    public Transform OwnerTransform { get; }
    public SceneObject? CurrentTarget => TargetTransform?.Object;

    /// <summary>The target itself; it walks on.</summary>
    public Transform? TargetTransform { get; private set; }
    public HeroCombatController CombatController { get; }
    public HeroAnimationController? AnimationController { get; private set; }
    public HeroTargetingController? Targeting { get; private set; }
    public HeroProjectileSpawner? ProjectileSpawner { get; private set; }
    public Transform ProjectileSpawnPoint { get; private set; } = null!; // by Set

    /// <summary>Someone aimed at a point of the ground.</summary>
    public bool HasTargetPosition { get; private set; }
    public Vector3 TargetPosition { get; private set; }

    public bool HasCurrentTargetPosition { get; private set; }

    /// <summary>Where the target stood when the use began.</summary>
    public Vector3 CurrentTargetPosition { get; private set; }

    /// <summary>Begins another use by the same hero.</summary>
    internal void Set(Transform? targetTransform, HeroAnimationController? animationController, HeroTargetingController? targeting,
        HeroProjectileSpawner? projectileSpawner, Transform? projectileSpawnPoint, bool hasTargetPosition, Vector3 targetPosition)
    {
        TargetTransform = targetTransform;
        AnimationController = animationController;
        Targeting = targeting;
        ProjectileSpawner = projectileSpawner;
        ProjectileSpawnPoint = projectileSpawnPoint ?? OwnerTransform;
        HasTargetPosition = hasTargetPosition;
        TargetPosition = targetPosition;
        HasCurrentTargetPosition = targetTransform is not null;
        CurrentTargetPosition = targetTransform?.Position ?? default;
    }

    /// <summary>The hero's target while it can still be fought.</summary>
    public ICombatUnit? FindValidTarget()
    {
        if (TargetTransform is null || Targeting?.IsValidEnemyTarget(TargetTransform) == false) return null;
        var unit = TargetTransform.Object.GetInParents<ICombatUnit>();
        return HeroCombatRegistry.IsValidEnemy(unit) ? unit : null;
    }

    /// <summary>Whether the target stood near enough to the hero; a distance of 0 sets no limit.</summary>
    public bool IsTargetPositionWithin(float maxDistance) =>
        HasCurrentTargetPosition && (maxDistance <= 0f || CombatDistanceUtility.IsWithin(OwnerTransform.Position, CurrentTargetPosition, maxDistance));

    public Vector3 GetStrikePosition(bool atTarget) => atTarget && HasCurrentTargetPosition ? CurrentTargetPosition : OwnerTransform.Position;

    /// <summary>Along the ground, from a point to where the target stood.</summary>
    public Vector3 GetDirectionFrom(Vector3 start) => Aim(HasCurrentTargetPosition ? CurrentTargetPosition - start : default);

    /// <summary>Along the ground; who aims at his own feet strikes the way he faces.</summary>
    public Vector3 Aim(Vector3 way)
    {
        const float tooShort = 0.0001f;
        way = way.Flat();
        if (way.LengthSquared() <= tooShort) way = OwnerTransform.Forward.Flat();
        if (way.LengthSquared() <= tooShort) way = Vector3.UnitZ;
        return way.NormalizedOrZero();
    }

    /// <summary>The same hero using the same ability again renews its effects; another hero has effects of his own.</summary>
    public string GetSourceKey(HeroAbilityBase ability)
    {
        if (!_sourceKeys.TryGetValue(ability, out var key)) _sourceKeys[ability] = key = $"{ability.Id}:{Owner.Id}";
        return key;
    }
}
