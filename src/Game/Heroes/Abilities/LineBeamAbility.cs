/*
 * Strikes at once every valid enemy in a flat rectangle that begins at the hero. CanUse asks for a
 * valid target but not for one within Range, and OnImpact takes the direction and the enemies as
 * they are when the blow lands.
 */
namespace Korvane.Game.Heroes;

/// <summary>Strikes everyone in a straight band from the hero towards his target.</summary>
public class LineBeamAbility() : HeroAbilityBase(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float Range { get; init => field = Math.Max(0f, value); } = 10f;

    /// <summary>Of the whole band.</summary>
    public float Width { get; init => field = Math.Max(0f, value); } = 1.5f;

    public override bool CanUse(HeroAbilityContext context) => base.CanUse(context) && context.FindValidTarget() is not null;

    public override void OnImpact(HeroAbilityContext context)
    {
        var origin = context.OwnerTransform.Position;
        var direction = context.GetDirectionFrom(origin);
        foreach (var enemy in HeroCombatRegistry.ValidEnemies)
        {
            var way = (enemy.Transform.Position - origin).Flat();
            // Splits the way into a part along the beam and a rest to the side, which needs a
            // direction of length 1. An enemy 6 ahead and 0.5 aside is hit at a width of 1.5,
            // since 0.5 is within 0.75; one 1 aside is not.
            var along = Vector3.Dot(direction, way);
            if (along >= 0f && along <= Range && (way - direction * along).Length() <= Width * 0.5f)
                HeroDamageService.ApplyHeroDamage(context.CombatController, enemy, DamageMultiplier, HeroDamageType.ActiveSkill);
        }
    }
}
