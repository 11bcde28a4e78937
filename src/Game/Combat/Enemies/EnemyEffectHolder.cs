namespace Korvane.Game.Combat;

/// <summary>The elements an enemy suffers from.</summary>
public class EnemyEffectHolder : Component
{
    public void AddEffect(EffectTypeDuration effect) { }
    public void ResetAllEffects() { }
    public void DieEffects() { }
    public bool IsUnderBurnEffect() => false;
    public bool IsUnderFreezEffect() => false;
    public bool IsUnderLightningEffect() => false;
}
