namespace Korvane.Game.Skills;

public enum PetTraitTypes
{
    CritChance, CritDamage, PunchRange, BurnDamage, LightningDamage, FreezeDamage, BurnDuration, LightningDuration, FreezeDuration,
    SkillDamage, PunchInstantKill, Knockback, DamageToBoss, GoldGainEnemy, DMGReducerBelowHP20perc, ReviveWHP, GainDefenceAfter50kill,
    LevelUpRestore, ReflectDamage, DamageIncBelowHP30, BurnStack,
}

/// <summary>A talent that a pet may be given. No fight asks for it yet.</summary>
public sealed class PetTrait
{
    public string traitName = "", traitDescription = "", icon = "";
    public PetTraitTypes traitType;
    public float[] traitRarityPowers = [];
}
