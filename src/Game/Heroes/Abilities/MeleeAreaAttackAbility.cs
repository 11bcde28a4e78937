/*
 * Strikes the enemies who are within Range and inside an opening around the hero's facing. CanUse
 * wants his target in attack range and at least one enemy, not necessarily that target, in the
 * opening. OnImpact searches again from where he then stands and faces, so whoever has left is
 * spared; both use IsInCone.
 */
namespace Korvane.Game.Heroes;

/// <summary>A swing that strikes everyone in front of the hero. Its range counts from middle to middle, unlike the hero's attack range.</summary>
public class MeleeAreaAttackAbility() : HeroAbilityBase(HeroAnimationType.RegularAttack)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float Range { get; init => field = Math.Max(0f, value); } = 2.5f;

    /// <summary>The whole opening, in degrees.</summary>
    public float Angle { get; init => field = Math.Clamp(value, 0f, 360f); } = 100f;

    public override bool CanUse(HeroAbilityContext context)
    {
        if (!base.CanUse(context) || context.Targeting is null || !context.CombatController.IsTargetInAttackRange()) return false;
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(context.OwnerTransform.Position, Range))
            if (IsInCone(context.OwnerTransform, enemy.Transform.Position)) return true;
        return false;
    }

    public override void OnImpact(HeroAbilityContext context)
    {
        if (context.Targeting is null) return;
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(context.OwnerTransform.Position, Range))
            if (IsInCone(context.OwnerTransform, enemy.Transform.Position))
                HeroDamageService.ApplyHeroDamage(context.CombatController, enemy, DamageMultiplier, HeroDamageType.RegularAttack);
    }

    private bool IsInCone(Transform owner, Vector3 place)
    {
        if (Angle >= 360f) return true;
        var (ahead, way) = (owner.Forward.Flat(), (place - owner.Position).Flat());
        // A hero who looks straight up or down has no facing on the ground, and nobody counts as
        // in front of him.
        if (ahead.LengthSquared() <= 0.0001f) return false;
        // An enemy on the same spot counts as in front. Otherwise half the opening lies on each
        // side: 100 degrees asks for at least cos 50, about 0.643, so 45 degrees aside (0.707) is
        // hit and 60 (0.5) is not.
        return way.LengthSquared() <= 0.0001f
            || Vector3.Dot(ahead.NormalizedOrZero(), way.NormalizedOrZero()) >= MathF.Cos(Angle * 0.5f * Geometry.ToRadians);
    }
}
