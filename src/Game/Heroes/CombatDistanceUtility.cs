namespace Korvane.Game.Heroes;

/// <summary>Distances on the ground plane; heights never count.</summary>
public static class CombatDistanceUtility
{
    public static float GetPlanarDistance(Vector3 from, Vector3 to) => (to - from).Flat().Length();

    /// <summary>Someone exactly on the rim is within.</summary>
    public static bool IsWithin(Vector3 from, Vector3 to, float distance) => (to - from).Flat().LengthSquared() <= distance * distance;

    /// <summary>Between the surfaces of the two units' capsules. A measuring unit without one measures to the target's middle.</summary>
    public static float GetEffectivePlanarDistance(Transform? self, Transform? target)
    {
        if (self is null || target is null) return float.PositiveInfinity;
        var distance = GetPlanarDistance(self.Position, target.Position);
        if (self.Object.Get<CapsuleCollider>() is not { } own) return distance;
        return Math.Max(0f, distance - own.Radius - (target.Object.Get<CapsuleCollider>()?.Radius ?? 0f));
    }

    public static float GetEffectivePlanarDistance(Transform? self, ICombatUnit? target) =>
        GetEffectivePlanarDistance(self, target?.Transform);
}
