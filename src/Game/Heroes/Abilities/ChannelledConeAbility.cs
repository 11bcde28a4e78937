namespace Korvane.Game.Heroes;

/// <summary>Breathes at everyone in a cone. The cone stays where it was cast, as long as the hero lives.</summary>
public class ChannelledConeAbility() : HeroAbilityBase(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplierPerTick { get; init => field = Math.Max(0f, value); } = 0.5f;
    public float Duration { get; init => field = Math.Max(0f, value); } = 3f;
    public float TickInterval { get; init => field = Math.Max(0.01f, value); } = 0.5f;
    public float Range { get; init => field = Math.Max(0f, value); } = 5f;

    /// <summary>The whole opening, in degrees.</summary>
    public float Angle { get; init => field = Math.Clamp(value, 0f, 360f); } = 60f;

    public override bool CanUse(HeroAbilityContext context) => base.CanUse(context) && context.FindValidTarget() is not null;

    public override void OnImpact(HeroAbilityContext context)
    {
        var origin = context.OwnerTransform.Position;
        context.Owner.Add(new HeroChannelledConeRuntime()).Initialize(context.CombatController, origin, context.GetDirectionFrom(origin),
            DamageMultiplierPerTick, Duration, TickInterval, Range, Angle);
    }
}
