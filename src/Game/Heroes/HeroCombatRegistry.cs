namespace Korvane.Game.Heroes;

/// <summary>The live units of the battle in the order of their arrival, which decides every tie of a search.</summary>
public static class HeroCombatRegistry
{
    private static readonly List<ICombatUnit> enemies = new(64), allies = new(16);

    public static IReadOnlyList<ICombatUnit> Enemies => enemies;
    public static IReadOnlyList<ICombatUnit> Allies => allies;

    /// <summary>For passes that hurt: see <see cref="UnitSweep"/>.</summary>
    public static UnitSweep ValidEnemies => new(enemies, default, float.PositiveInfinity);

    /// <summary>Those whose middle lies within the radius of a point on the ground.</summary>
    public static UnitSweep EnemiesWithin(Vector3 point, float radius) => new(enemies, point, radius);

    public static void RegisterEnemy(ICombatUnit? unit) => Add(enemies, unit);
    public static void RegisterAlly(ICombatUnit? unit) => Add(allies, unit);
    public static void UnregisterEnemy(ICombatUnit? unit) => Remove(enemies, unit);
    public static void UnregisterAlly(ICombatUnit? unit) => Remove(allies, unit);

    public static bool IsValidEnemy(ICombatUnit? unit) => IsValid(unit);
    public static bool IsValidAlly(ICombatUnit? unit) => IsValid(unit);

    /// <summary>By the middles, without the bodies' radii.</summary>
    public static ICombatUnit? FindClosest(IReadOnlyList<ICombatUnit> units, Vector3 origin)
    {
        ICombatUnit? closest = null;
        var shortest = float.PositiveInfinity;
        for (var i = 0; i < units.Count; i++)
        {
            if (!IsValid(units[i])) continue;
            var distance = (units[i].Transform.Position - origin).Flat().LengthSquared();
            if (distance >= shortest) continue;
            (closest, shortest) = (units[i], distance);
        }
        return closest;
    }

    private static void Add(List<ICombatUnit> units, ICombatUnit? unit)
    {
        if (unit is not null && !units.Contains(unit)) units.Add(unit);
    }

    private static void Remove(List<ICombatUnit> units, ICombatUnit? unit)
    {
        if (unit is not null) units.Remove(unit);
    }

    internal static bool IsValid(ICombatUnit? unit) =>
        unit is Component { IsDestroyed: false } && unit.IsAlive && unit.SceneObject is { ActiveInHierarchy: true };
}
