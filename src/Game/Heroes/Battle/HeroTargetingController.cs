/*
 * Turns a HeroTargetType into the transforms of units listed in HeroCombatRegistry. ResolveTargets
 * clears and refills one list: group types go through AddAll, which filters by validity and ground
 * distance, and the others through FindOne, which gives one transform or none. Distances start at
 * the context's owner, or at this object without one, unless the caller passes an origin.
 * ResolveSingleTarget refills the same list, so a caller must be done with an earlier result
 * before asking again.
 */
namespace Korvane.Game.Heroes;

/// <summary>Whom an action is meant for.</summary>
public enum HeroTargetType
{
    Self, CurrentEnemy, ClosestEnemy, RandomEnemy, LowestHealthEnemy, AllEnemies, NearbyEnemies, AllAllies, NearbyAllies,

    /// <summary>No unit, but a place on the ground.</summary>
    TargetPosition,
}

/// <summary>Finds the units that a hero's action is meant for. Distances are from middle to middle.</summary>
public class HeroTargetingController : Component
{
    private static readonly List<Transform> EmptyTargets = [];

    private readonly List<Transform> resolvedTargets = new(32);
    private HeroCombatController? combatController;

    protected override void OnCreate() => combatController ??= Get<HeroCombatController>();

    /// <summary>The list is used again by the next call. The range counts for nearby units only.</summary>
    public IReadOnlyList<Transform> ResolveTargets(HeroTargetType targetType, HeroAbilityContext? context, float range) =>
        ResolveTargets(targetType, context, range, GetOrigin(context));

    public IReadOnlyList<Transform> ResolveTargets(HeroTargetType targetType, HeroAbilityContext? context, float range, Vector3 origin)
    {
        resolvedTargets.Clear();
        switch (targetType)
        {
            // An infinite range stays infinite when IsWithin squares it, so distance shuts out no
            // unit and validity alone decides.
            case HeroTargetType.AllEnemies: AddAll(HeroCombatRegistry.Enemies, origin, float.PositiveInfinity); break;
            case HeroTargetType.NearbyEnemies: AddAll(HeroCombatRegistry.Enemies, origin, range); break;
            case HeroTargetType.AllAllies: AddAll(HeroCombatRegistry.Allies, origin, float.PositiveInfinity); break;
            case HeroTargetType.NearbyAllies: AddAll(HeroCombatRegistry.Allies, origin, range); break;
            // Gives an empty list, as there is no unit to hit; the place itself is read through
            // TryResolveTargetPosition.
            case HeroTargetType.TargetPosition: return EmptyTargets;
            default:
                if (FindOne(targetType, context, origin) is { } target) resolvedTargets.Add(target);
                break;
        }
        return resolvedTargets;
    }

    /// <summary>Of a group it is the first one; nearby ones must stand on the origin.</summary>
    public Transform? ResolveSingleTarget(HeroTargetType targetType, HeroAbilityContext? context) =>
        ResolveTargets(targetType, context, 0f) is [var first, ..] ? first : null;

    public Transform? FindClosestEnemy() => FindClosestEnemy(Transform.Position);
    public Transform? FindClosestEnemy(Vector3 origin) => HeroCombatRegistry.FindClosest(HeroCombatRegistry.Enemies, origin)?.Transform;

    /// <summary>
    /// The target may be a child of the unit, such as a part of its body, so the unit is looked up
    /// through the parents. A null or inactive target fails before the registry is asked.
    /// </summary>
    public bool IsValidEnemyTarget(Transform? target) =>
        target is { Object.ActiveInHierarchy: true } && HeroCombatRegistry.IsValidEnemy(target.Object.GetInParents<ICombatUnit>());

    public Vector3 GetOrigin(HeroAbilityContext? context) => (context?.OwnerTransform ?? Transform).Position;

    /// <summary>The ground point that someone aimed at.</summary>
    public static bool TryResolveTargetPosition(HeroAbilityContext? context, out Vector3 point)
    {
        point = context is { HasTargetPosition: true } ? context.TargetPosition : default;
        return context is { HasTargetPosition: true };
    }

    private Transform? FindOne(HeroTargetType targetType, HeroAbilityContext? context, Vector3 origin) => targetType switch
    {
        HeroTargetType.Self => context?.OwnerTransform ?? Transform,
        HeroTargetType.CurrentEnemy => GetValidCurrentEnemy(context),
        HeroTargetType.ClosestEnemy => FindClosestEnemy(origin),
        HeroTargetType.RandomEnemy => GetRandomEnemy(),
        HeroTargetType.LowestHealthEnemy => GetLowestHealthEnemy(),
        _ => null,
    };

    private Transform? GetValidCurrentEnemy(HeroAbilityContext? context)
    {
        // The context's controller goes before the hero's own. If both are missing the target is
        // null, which the check below turns down.
        var target = (context?.CombatController ?? combatController)?.CurrentTargetTransform;
        return IsValidEnemyTarget(target) ? target : null;
    }

    private static Transform? GetRandomEnemy()
    {
        var enemies = HeroCombatRegistry.Enemies;
        var count = 0;
        for (var i = 0; i < enemies.Count; i++)
            if (HeroCombatRegistry.IsValidEnemy(enemies[i])) count++;
        if (count == 0) return null;
        // Draws a place among the valid enemies and walks the list again to find it, which needs
        // no second list. With A valid, B invalid and C valid the count is 2; a draw of 1 passes
        // A, skips B without counting it and returns C.
        var left = Rand.Range(0, count);
        for (var i = 0; i < enemies.Count; i++)
            if (HeroCombatRegistry.IsValidEnemy(enemies[i]) && left-- == 0) return enemies[i].Transform;
        return null;
    }

    private static Transform? GetLowestHealthEnemy()
    {
        var enemies = HeroCombatRegistry.Enemies;
        ICombatUnit? lowest = null;
        // Compares ratios, not hit points: 50 of 200 is lower than 30 of 60. On a tie the earlier
        // enemy in the list stays.
        for (var i = 0; i < enemies.Count; i++)
            if (HeroCombatRegistry.IsValidEnemy(enemies[i]) && (lowest is null || enemies[i].HealthRatio < lowest.HealthRatio)) lowest = enemies[i];
        return lowest?.Transform;
    }

    private void AddAll(IReadOnlyList<ICombatUnit> units, Vector3 origin, float range)
    {
        // IsWithin squares the range, so a negative one would count as its positive: -3 would
        // reach as far as 3. At zero, only units exactly on the origin are within.
        range = Math.Max(0f, range);
        for (var i = 0; i < units.Count; i++)
            if (HeroCombatRegistry.IsValid(units[i]) && CombatDistanceUtility.IsWithin(origin, units[i].Transform.Position, range))
                resolvedTargets.Add(units[i].Transform);
    }
}
