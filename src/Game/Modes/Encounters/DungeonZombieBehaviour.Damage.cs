/*
 * Applies damage, pushes, freezing and stun to a zombie and takes it from death to removal. Damage
 * goes to the hit point control, and isDead is read again afterwards because the blow may have
 * ended in Die. Pushes and stuns merely set state here; Update in the other part of the class
 * advances them through StepPush and StepStun. Die tells the horde, stills the body and starts the
 * Despawn routine, which StartEnemy stops when the zombie is used again.
 */
namespace Korvane.Game.Modes;

// What is done to a zombie: blows, pushes, elements, and its end.
public partial class DungeonZombieBehaviour
{
    private const float VoidTime = 0.15f, StunTime = 0.5f, StrongestPull = 10f;

    /// <summary>Seconds of the fall, of lying there, and of sinking.</summary>
    public float destroyDelay = 0.25f, sinkStartDelay = 0.7f, sinkDuration = 1.35f;
    public float sinkDistance = 3.5f;
    public bool disableColliderOnDeath = true;

    private bool isKnockbackActive, isUnderVoidEffect;
    /// <summary>
    /// _pushed is the share of the way from _pushFrom to _pushTo already covered, from 0 to 1.
    /// </summary>
    private float knockbackFailSafeTimer, voidEffectTimer, _stunLeft, _pushed;
    private Vector3 _pushFrom, _pushTo;
    private Routine? _despawn;

    public float CurrentHp => zombieHpControl?.CurrentHp ?? 0f;
    public int MaxHp => zombieHpControl?.MaxHp ?? 0;
    public bool IsAlive() => !isDead;
    public bool IsLifeStealActive(float value) => zombieHpControl?.IsLastHit(value) ?? false;
    public SceneObject GetSceneObject() => Object;
    public Transform GetTDPos() => takeDamagePos ?? Transform;
    public bool IsElitEnemy() => false;
    public bool IsUnderBurnEffect() => enemyEffectHolder?.IsUnderBurnEffect() ?? false;
    public bool IsUnderFreezEffect() => enemyEffectHolder?.IsUnderFreezEffect() ?? false;
    public bool IsUnderLightningEffect() => enemyEffectHolder?.IsUnderLightningEffect() ?? false;
    public void DeactivateEffect(EffectType type) => enemyEffectHolder?.Deactivate(type);

    public void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        if (isDead || zombieHpControl is not { } hp) return;
        hp.TakeDamage(damage, isCrit);
        if (isDead)
        {
            // The killing hit puts no effect on it any more, but still counts.
            if (typeEffect.typeEffect == EffectType.fire) QuestCounterInGame.Instance?.QuestUpdate(QuestType.inflictburn, 1f, true);
            if (typeEffect.typeEffect == EffectType.lightning) QuestCounterInGame.Instance?.QuestUpdate(QuestType.inflictLightning, 1f, true);
            return;
        }
        enemyEffectHolder?.AddEffect(typeEffect);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position, typeEffect.sourceSkillType);
        Flinch();
    }

    public void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (isDead || zombieHpControl is not { } hp) return;
        hp.TakeDamage(damage, isCrit);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position);
        // Here a true playregularhit suppresses the flinch.
        if (!isDead && !playregularhit) Flinch();
    }

    private void Flinch()
    {
        if (!isKnockbackActive) animator?.SetTrigger(HitHash);
    }

    public void TakeDamageOnlyEffect(EffectTypeDuration typeEffect)
    {
        if (!isDead) enemyEffectHolder?.AddEffect(typeEffect);
    }

    /// <summary>
    /// Despite its name this costs no hit points: the damage becomes the length of a push, at most
    /// 10.
    /// </summary>
    public void TakeDamage(Vector3 directionKnockback, float damage)
    {
        if (!isDead) AddForce(directionKnockback, Math.Clamp(damage, 0f, StrongestPull));
    }

    /// <summary>Away from the place of the blow, and backwards when that is its own. Pulls give a direction, whose length is 1.</summary>
    public void AddForce(Vector3 direction, float force)
    {
        if (force <= 0f || isDead) return;
        // A running push is not redirected or lengthened. Its time limit is merely raised to half
        // the full one if less is left, 0.625 seconds by default.
        if (isKnockbackActive)
        {
            knockbackFailSafeTimer = Math.Max(knockbackFailSafeTimer, knockbackFailSafeDuration * 0.5f);
            return;
        }
        // A squared length within 0.001 of 1 is read as a direction, anything else as the place of
        // the blow.
        var isDirection = MathF.Abs(direction.LengthSquared() - 1f) < 0.001f;
        var way = isDirection ? direction.Flat() : (Transform.Position - direction).Flat();
        if (way.LengthSquared() <= 0.0001f) way = -Transform.Forward;
        isKnockbackActive = true;
        knockbackFailSafeTimer = knockbackFailSafeDuration;
        _pushFrom = Transform.Position;
        // The force is the distance: a force of 2 ends two units away.
        _pushTo = (_pushFrom + way.NormalizedOrZero() * force).Flat();
        _pushed = 0f;
    }

    private void StepPush(float dt)
    {
        if (!isKnockbackActive) return;
        // At pace 2.5 a push takes about 0.4 seconds, so the limit of 1.25 matters for slower
        // paces. The end is noticed one frame after the last move.
        if (_pushed >= 1f || (knockbackFailSafeTimer -= dt) <= 0f)
        {
            isKnockbackActive = false;
            if (!isDead) Object.Layer = Layers.Enemy;
            return;
        }
        _pushed += dt * knockbackMoveSpeed;
        Transform.Position = Vector3.Lerp(_pushFrom, _pushTo, Math.Min(1f, _pushed)).Flat();
    }

    public void VoidEffect()
    {
        isUnderVoidEffect = true;
        voidEffectTimer = VoidTime;
    }

    /// <summary>
    /// Both begins and ends the slowing, as the argument says.
    /// </summary>
    public void Freeze(bool slowStarted)
    {
        freezeActive = slowStarted;
        SetAnimatorPace();
    }

    public void StunActive()
    {
        _stunLeft = StunTime;
        SetAnimatorPace();
    }

    private void StepStun(float dt)
    {
        // The time runs down while it is positive, so the pace is restored once, in the frame that
        // crosses zero.
        if (_stunLeft > 0f && (_stunLeft -= dt) <= 0f) SetAnimatorPace();
    }

    public void Die()
    {
        if (isDead) return;
        // Set before anything else is told, so a call coming back into Die returns at once.
        isDead = true;
        DungeonZombieHordeCreator.TryHandleEnemyDie(this);
        Object.Layer = Layers.Empty;
        if (disableColliderOnDeath)
            foreach (var collider in cachedColliders) collider.Enabled = false;
        SetWalking(false);
        isKnockbackActive = false;
        // Stun and ice must be cleared before the pace is set; a stunned animator has speed 0 and
        // would not play the death clip.
        _stunLeft = 0f;
        freezeActive = false;
        SetAnimatorPace();
        animator?.SetTrigger(DeathHash);
        enemyEffectHolder?.DieEffects();
        _despawn?.Stop();
        _despawn = StartRoutine(Despawn());
    }

    /// <summary>
    /// With the default times the body is gone after about 2.3 seconds: 0.25 and 0.7 of waiting,
    /// then 1.35 of sinking.
    /// </summary>
    private IEnumerator<Wait> Despawn()
    {
        FxManager.instance?.PlayZombieExplosion(Transform.Position + Vector3.UnitY);
        if (destroyDelay > 0f) yield return Wait.Seconds(destroyDelay);
        if (sinkStartDelay > 0f) yield return Wait.Seconds(sinkStartDelay);
        var lying = Transform.Position;
        for (var t = 0f; t < 1f;)
        {
            // The lower bound keeps a sink time of zero from dividing by zero; the share stops at
            // exactly 1, so the body ends at the full sinkDistance.
            t = Math.Min(1f, t + Time.Delta / Math.Max(0.01f, sinkDuration));
            Transform.Position = lying - Vector3.UnitY * (sinkDistance * t);
            yield return default;
        }
        // A pooled zombie is handed back for another life instead of being destroyed.
        if (poolControl.Live() is { } pool) pool.Die();
        else Object.Destroy();
    }
}
