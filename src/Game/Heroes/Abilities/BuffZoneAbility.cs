namespace Korvane.Game.Heroes;

/// <summary>Leaves a zone that raises a stat of every ally inside it.</summary>
public class BuffZoneAbility() : HeroAbilityBase(HeroAnimationType.PassiveSkill)
{
    public float Radius { get; init => field = Math.Max(0f, value); } = 3f;
    public float Duration { get; init => field = Math.Max(0f, value); } = 5f;
    public string StatID { get; init; } = HeroStatIds.Damage;
    public float Value { get; init; } = 0.2f;
    public bool IsPercentage { get; init; } = true;
    public HeroEffectTemplate? ZoneVfxTemplate { get; init; }

    public override bool CanUse(HeroAbilityContext context) => base.CanUse(context) && StatID != "" && Duration > 0f;

    /// <summary>Each zone has a key of its own, so that overlapping ones add up.</summary>
    public override void OnImpact(HeroAbilityContext context) =>
        new SceneObject("Hero Buff Zone Runtime").Add<HeroBuffZoneRuntime>().Initialize(context.OwnerTransform.Position, Radius, Duration, StatID, Value,
            IsPercentage ? HeroStatModifierType.Percentage : HeroStatModifierType.Additive, $"{context.GetSourceKey(this)}:{Time.Frame}", ZoneVfxTemplate);
}
