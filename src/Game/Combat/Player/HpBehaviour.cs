namespace Korvane.Game.Combat;

/// <summary>The fighter's hit points and shield pool.</summary>
public class HpBehaviour : Component, IHPControl
{
    private static HpBehaviour? _instance;
    public static HpBehaviour? Instance => Scene.Cached(ref _instance);

    public event Action<bool>? PoisonStateChanged;

    public float TotalHp { get; set; }
    public float TotalShield { get; set; }
    public float GetMaxHpValue => 0f;
    public float GetHPRatio => 0f;
    public bool IsPoisoned => false;
    public bool IsDecatingActive => false;

    public void SetHpValue(float damage, SceneObject? attacker) => PoisonStateChanged?.Invoke(false);
    public void SetTotalHp(float hp) { }
    public Transform GetTarget() => Transform;
    public void AddMaxHP(float amount) { }
    public void AddHpRecovery(float percentage) { }
    public void AddHpRegen(float percentage) { }
    public void AddFreezingHpRegen(float percentage) { }
    public void AddHpRevive(float value) { }
    public void LifeStealAdd(float lsValue) { }
    public void ApplyPoisonDamageOverTime(float damagePerTick, float duration, float tickInterval) { }
    public void DecatingHpReviveStarted() { }
    public void DecatingEnemyCounter() { }
    public void ResetForNewRun() { }
}
