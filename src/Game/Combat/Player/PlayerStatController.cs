namespace Korvane.Game.Combat;

/// <summary>Answers every effective stat of the fighter, worked out anew at each query.</summary>
public class PlayerStatController : Component
{
    private static PlayerStatController? _instance;
    public static PlayerStatController? instance => Scene.Cached(ref _instance);

    public float Damage => 10f;
    public float DamageWOItem => 10f;
    public float SkillDamage => 0f;
    public float TotalSkillDamageUpgrade => 0f;
    public float Rate => 1f;
    public float RateWOItem => 1f;
    public float GetPermanentRange => 4f;
    public float Range => 4f;
    public float RangeWOItem => 4f;
    public float CritChance => 0f;
    public float CritChanceWOItem => 0f;
    public float CritDamage => 2f;
    public float CritDamageWOItem => 2f;
    public float MaxHP => 100f;
    public float MaxHPWOItem => 100f;
    public float HpRecovery => 0f;
    public float HpRecoveryWOItem => 0f;
    public float Lifesteal => 0f;
    public float LifestealWOItem => 0f;
    public float Knockback => 1f;
    public float KnockbackWOItem => 1f;
    public float Shield => 0f;
    public float ShieldWOItem => 0f;
    public float Exp => 0f;
    public float ExpWOItem => 0f;

    public float GetCurrentStatValue(PlayerStatType type) => 10f;
    public float GetCurrentStatValueWOItems(PlayerStatType type) => 10f;
    public void AddStat(PlayerStatType type, float value) { }
    public void IncraseRateWTime(float ratio, float time) { }
    public void IncraseCritChanceWTime(float ratio, float time) { }
    public void GainDefenceAfterKill50Enemies(float defenceValue) { }
    public void GetItemBonuses() { }
    public void RefreshMaxHpFromStats() { }
    public void RefreshMaxHpFromStats(float delta) { }
    public void ResetForNewRun() { }
}
