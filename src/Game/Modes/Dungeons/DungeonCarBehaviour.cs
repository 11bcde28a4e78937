/*
 * Runs a destructible car through one life, from StartEnemy to Despawn, behind the same interface
 * as the enemies. Blows go to carHpControl, which holds the hit points, and listeners hear of the
 * new values through OnHpChanged. Die marks the car as dead, takes it off the enemy layer and
 * throws the wreck, and DespawnLater removes it once the effects have run out. After isDead is
 * set, further blows and further calls of Die do nothing until StartEnemy clears it.
 */
namespace Korvane.Game.Modes;

/// <summary>A car that can be punched to pieces. It neither moves nor fights back, and no effect stays on it.</summary>
public class DungeonCarBehaviour : Component, IEnemy
{
    public CarHPControl? carHpControl;

    /// <summary>Where hits show.</summary>
    public Transform? takeDamagePos;
    public SceneObject? visualsRoot;

    /// <summary>Flies off when the car is destroyed.</summary>
    public Body? rigidbodyRef;
    public float destroyDelay = 0.15f, explosionForwardForce = 12f;
    public ParticleSystem? explosionParticle, smokeParticle;
    public Model? paint;

    /// <summary>
    /// Collected once in OnCreate, inactive ones included; a collider added later would miss the
    /// changes of layer.
    /// </summary>
    private readonly List<Collider> cachedColliders = [];
    private PoolControl? poolControl;
    private Routine? _despawn;
    private bool isDead;

    /// <summary>Present and most hit points.</summary>
    public event Action<float, float>? OnHpChanged;

    public float CurrentHp => carHpControl?.CurrentHp ?? 0f;
    public float MaxHp => carHpControl?.MaxHp ?? 0f;

    protected override void OnCreate()
    {
        // Parts that were assigned beforehand are kept, and only the empty ones are looked up.
        carHpControl ??= Object.GetInChildren<CarHPControl>(includeInactive: true);
        takeDamagePos ??= Transform;
        visualsRoot ??= Object;
        rigidbodyRef ??= Get<Body>();
        Object.GetAllInChildren(cachedColliders, includeInactive: true);
        poolControl = Object.GetInChildren<PoolControl>(includeInactive: true);
    }

    public void StartEnemy(float hp, float damage)
    {
        // A removal still waiting from the last life would otherwise take away the car that has
        // just been started.
        _despawn?.Stop();
        isDead = false;
        // Takes back the Empty layer that Die has set.
        SetLayer(Layers.Enemy);
        foreach (var collider in cachedColliders) collider.Enabled = true;
        explosionParticle?.Stop(clear: true);
        smokeParticle?.Stop(clear: true);
        visualsRoot?.SetActive(true);
        // Comes before TellHp, so that listeners get the new hit points and not those of the last
        // life.
        carHpControl?.CreateEnemy(hp);
        TellHp();
    }

    public void StartEnemyForSkillTestScene(float hp, float damage, bool isMove) => StartEnemy(hp, damage);

    /// <summary>
    /// The maximum is told as at least 1, so a bar can divide by it: without a health part the pair
    /// is 0 and 1.
    /// </summary>
    private void TellHp() => OnHpChanged?.Invoke(CurrentHp, Math.Max(MaxHp, 1f));

    private void SetLayer(int layer)
    {
        Object.Layer = layer;
        foreach (var collider in cachedColliders) collider.Object.Layer = layer;
    }

    public void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        if (isDead || carHpControl is not { } health) return;
        // The blow can kill the car within this call, which is why isDead is asked again below.
        health.TakeDamage(damage, isCrit);
        // The blow that wrecks it counts like the one that fells an enemy.
        if (isDead && typeEffect.typeEffect is EffectType.lightning or EffectType.fire)
            QuestCounterInGame.Instance?.QuestUpdate(typeEffect.typeEffect == EffectType.fire ? QuestType.inflictburn : QuestType.inflictLightning, 1f, true);
        TellHp();
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position, typeEffect.sourceSkillType);
    }

    public void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (isDead || carHpControl is not { } health) return;
        health.TakeDamage(damage, isCrit);
        TellHp();
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position);
    }

    public void Die()
    {
        if (isDead) return;
        // Set before anything else is told, so a call that comes back to Die from there ends at
        // the guard.
        isDead = true;
        DungeonCarCreator.TryHandleCarDie(this);
        SetLayer(Layers.Empty);
        if (rigidbodyRef is { } wreck)
        {
            // Physics moves a kinematic body by no force, so this has to come before the push and
            // the spin.
            wreck.IsKinematic = false;
            // With the default force of 12 the throw is mainly upwards, 300 against 12 forward.
            wreck.AddForce(Transform.Forward * explosionForwardForce + Vector3.UnitY * 300f);
            wreck.AddTorque((Transform.Right + Transform.Forward * 0.4f) * 130f);
        }
        if (paint is not null) (paint.Tint, paint.Grey) = (0x4A3A72, 0.2f); // burnt
        explosionParticle?.Play();
        smokeParticle?.Play();
        AudioManager.Instance?.BigExplosion();
        CamFollower.Instance?.ShakeCam(0.5f, 2.5f);
        _despawn?.Stop();
        _despawn = StartRoutine(DespawnLater());
    }

    private IEnumerator<Wait> DespawnLater()
    {
        // Waits for the longest of the three: with a delay of 0.15, an explosion of 1.5 and smoke
        // of 3.5 seconds, the car goes after 3.5.
        yield return Wait.Seconds(Math.Max(destroyDelay, Math.Max(Duration(explosionParticle), Duration(smokeParticle))));
        Despawn();
    }

    /// <summary>
    /// A particle born at the very end of the emission still lives its full span, so the longest
    /// life is added. A missing effect takes no time.
    /// </summary>
    private static float Duration(ParticleSystem? effect) => effect is null ? 0f : effect.Spec.Duration + effect.Spec.Life.Max;

    public void Despawn()
    {
        // A car with a live pool control is handed to that, and only one without it is destroyed.
        if (poolControl.Live() is { } pooled) pooled.Die();
        else Object.Destroy();
    }

    public bool IsAlive() => !isDead;
    /// <summary>
    /// Without a health part no blow counts as the last.
    /// </summary>
    public bool IsLifeStealActive(float value) => carHpControl?.IsLastHit(value) ?? false;
    public SceneObject GetSceneObject() => Object;
    public Transform GetTDPos() => takeDamagePos ?? Transform;
    public bool IsElitEnemy() => false;

    // It only stands there.
    public void AttackCompleted() { }
    public void TakeDamageOnlyEffect(EffectTypeDuration typeEffect) { }
    public void TakeDamage(Vector3 directionKnockback, float damage) { }
    public void AddForce(Vector3 direction, float force) { }
    public void VoidEffect() { }
    public void Freeze(bool slowStarted) { }
    public void StunActive() { }
}

/// <summary>Dents and darkens like an enemy, but no item fells it at one blow.</summary>
public class CarHPControl : EnemyHPControl
{
    protected override bool IsKilledInstantly() => false;
}
