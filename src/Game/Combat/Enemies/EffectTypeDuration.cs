namespace Korvane.Game.Combat;

/// <summary>A status effect to put on an enemy. A source damage of 0 stands for the player's damage at that moment.</summary>
public readonly record struct EffectTypeDuration(EffectType typeEffect, float duration, SkillType sourceSkillType, float sourceDamage)
{
    public EffectTypeDuration(EffectType typeEffect, float duration) : this(typeEffect, duration, SkillType.skill1_PunchMeteor, 0f) { }
}
