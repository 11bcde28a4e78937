namespace Korvane.Game.Combat;

/// <summary>Runs up with a burning fuse and bursts. Beaten on the way it bursts too, and takes a quarter of what its neighbours have left.</summary>
public class ExplosiveEnemyBehaviour : EnemyBehaviour
{
    public float explodeDistance = 1.6f, explosionRadius = 2f, explosionHealthDamageRatio = 0.25f;
    public float explosionShakeDuration = 0.3f, explosionShakePower = 2f;

    /// <summary>The burning fuse.</summary>
    public ParticleSystem? torchParticle;
    public Figure? model;

    /// <summary>Its head swells again and again, as if about to burst: seconds between two swellings and of one, and how far.</summary>
    public float neckBounceInterval = 1f, neckBounceDuration = 0.4f, neckBounceScaleMultiplier = 1.14f;

    private float neckBounceTimer;

    private static readonly Collider[] explosionEnemyHits = new Collider[24];

    protected override float GetPreferredCombatDistance(float playerRangeValue) => explodeDistance;
    protected override bool CanUseDefaultAttack() => false;
    protected override bool Loiters => false;

    protected override void Update()
    {
        base.Update();
        if (model is null) return;
        neckBounceTimer = IsDead || IsStopped ? 0f : (neckBounceTimer + Time.Delta) % neckBounceInterval;
        var swell = MathF.Sin(MathF.PI * Math.Min(1f, neckBounceTimer / neckBounceDuration));
        model.HeadSize = 1f + swell * (neckBounceScaleMultiplier - 1f);
    }

    protected override void OnEnemyRespawned()
    {
        base.OnEnemyRespawned();
        neckBounceTimer = 0f;
        model?.Enabled = true;
        torchParticle?.Play();
    }

    protected override void OnBeforeDie()
    {
        torchParticle?.Stop(clear: true);
        base.OnBeforeDie();
    }

    protected override void Attack()
    {
        OnBeforeAttack();
        Explode();
    }

    protected virtual void Explode() => Die();

    protected virtual void PlayDeathExplosionFx() => FxManager.instance?.ExplosiveEnemy(GetTDPos());

    protected override IEnumerator<Wait> DieSection()
    {
        PlayDeathExplosionFx();
        AudioManager.Instance?.At(Transform.Position).BigExplosion();
        CamFollower.Instance?.ShakeCam(explosionShakeDuration, explosionShakePower);
        HurtPlayer();
        HurtNeighbours();
        model?.Enabled = false;
        OnAfterAttackCompleted();
        return base.DieSection();
    }

    private void HurtPlayer()
    {
        var count = Physics.OverlapSphere(Transform.Position, explosionRadius, explosionEnemyHits, MaskPlayer);
        for (var i = 0; i < count; i++)
        {
            if (explosionEnemyHits[i].Object.GetInChildren<HpBehaviour>(true) is not { } hp) continue;
            hp.SetHpValue(GetDamageToPlayer(), Object);
            return;
        }
    }

    private void HurtNeighbours()
    {
        var count = Physics.OverlapSphere(Transform.Position, explosionRadius, explosionEnemyHits, MaskEnemy);
        // A list of its own: a neighbour may die of the hit, burst as well and ask the same buffer.
        var struck = new List<(IEnemy Enemy, float Damage)>(count);
        for (var i = 0; i < count; i++)
        {
            if (explosionEnemyHits[i].Object.GetInParents<IEnemy>() is not { } enemy || enemy == this || struck.Exists(s => s.Enemy == enemy)) continue;
            if (enemy.GetSceneObject().GetInChildren<IEnemyHealth>(true) is { } health) struck.Add((enemy, health.CurrentHp * explosionHealthDamageRatio));
        }
        foreach (var (enemy, damage) in struck) enemy.TakeDamage(damage, isCrit: false, playregularhit: true);
    }
}

/// <summary>Bursts in a poisonous cloud; the poison comes only with its own attack.</summary>
public class PoisonMushroomEnemyBehaviour : ExplosiveEnemyBehaviour
{
    public float poisonTickDamageMultiplier = 0.2f, poisonDuration = 3f, poisonTickInterval = 0.75f;

    protected override void Explode()
    {
        FxManager.instance?.PlayPoisonParticle(Transform.Position + Vector3.UnitY);
        Die();
        HpBehaviour.Instance?.ApplyPoisonDamageOverTime(poisonTickDamageMultiplier * DamageValue, poisonDuration, poisonTickInterval);
    }

    protected override void PlayDeathExplosionFx() => FxManager.instance?.PoisonEnemyDieParticle(Transform.Position + Vector3.UnitY);
}
