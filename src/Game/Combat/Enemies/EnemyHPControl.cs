namespace Korvane.Game.Combat;

/// <summary>The hit points of an enemy, and the colours that show them.</summary>
public class EnemyHPControl : Component, IEnemyHealth, ICombatHealthSource
{
    public int MaxHp => 0;
    public float CurrentHp => 0f;
    public float CurrentHealth => CurrentHp;
    public float MaxHealth => MaxHp;
    public float HealthRatio => 0f;
    public bool IsAlive => true;

    public bool IsLastHit(float value) => value >= CurrentHp;
    public void CreateEnemy(float hpValue) { }
    public void ResetHealthBar(float hpValue) { }
    public void TakeDamage(float damage, bool isCrit) { }
    public void TakeDamageFromEffect(float damage) { }
    public void SetIceEffectActive(bool isActive) { }
    public void SetDebugYellow(bool isYellow) { }
}
