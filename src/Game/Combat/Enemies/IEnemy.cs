namespace Korvane.Game.Combat;

/// <summary>Everything that punches, skills and the hero battle do to an enemy of any kind.</summary>
public interface IEnemy
{
    /// <summary>The attack's clip has reached its hit.</summary>
    void AttackCompleted();
    void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect);
    void TakeDamageOnlyEffect(EffectTypeDuration typeEffect);
    void TakeDamage(float damage, bool isCrit, bool playregularhit);

    /// <summary>Holds the enemy for a moment while something pulls it.</summary>
    void TakeDamage(Vector3 directionKnockback, float damage);
    void AddForce(Vector3 direction, float force);

    /// <summary>Holds the enemy; call it again to keep hold.</summary>
    void VoidEffect();
    void Die();
    bool IsAlive();

    /// <summary>Whether a hit of this size would kill.</summary>
    bool IsLifeStealActive(float value);
    SceneObject GetSceneObject();
    void StartEnemy(float hp, float damage);
    void StartEnemyForSkillTestScene(float hp, float damage, bool isMove);

    /// <summary>Where hits show their sparks and numbers.</summary>
    Transform GetTDPos();
    void Freeze(bool slowStarted);
    void StunActive();
    bool IsElitEnemy();
}

public interface IStatusEffectTarget
{
    bool IsUnderBurnEffect();
    bool IsUnderFreezEffect();
    bool IsUnderLightningEffect();
    void DeactivateEffect(EffectType type);
}

public interface ISkillHitLimitProvider
{
    int GetMaxHitsPerCast(SkillType skillType);
}

public interface ISkillTargetPointProvider
{
    Transform GetSkillTargetPoint(SkillType skillType);
}

public interface IEnemyHealth
{
    int MaxHp { get; }
    float CurrentHp { get; }
    bool IsLastHit(float value);
    void TakeDamageFromEffect(float damage);
    void SetIceEffectActive(bool isActive);
}
