namespace Korvane.Game.Combat;

/// <summary>Ends every chapter. It cannot be pushed, has four attacks, and falls as a heap of limbs.</summary>
public class BossEnemyBehaviour : EnemyBehaviour
{
    private const float StepTime = 0.55f;

    /// <summary>So long before his announcement a wide window already follows his walk.</summary>
    private const float SeenEarlier = 1.1f;

    public string[] bossAttackTriggers = ["Punch1", "Punch", "Punch2", "stomp"];

    /// <summary>One for each attack, played when it lands.</summary>
    public ParticleSystem?[] bossAttackParticles = [];

    /// <summary>Seconds from its start to its announcement; it walks meanwhile.</summary>
    public float introDelay = 4f;
    public float bossMoveSpeed = 1.5f;
    public float senseRangeOffset = 0.1f;
    public float frontBorderCheckDistance = 1.2f;

    /// <summary>Takes over from the animator at death.</summary>
    public Ragdoll? ragdoll;
    public float ragdollHorizontalVelocity = 3.5f, ragdollVerticalVelocity = 5.5f, ragdollTipVelocity = 1.6f;

    /// <summary>Stands on his bar.</summary>
    public string bossName = "";

    // A blow throws his trunk back, by its weight, and he swings upright again.
    private const float Recoil = 2.2f, CritRecoil = 5.5f, Stiffness = 190f, Damping = 13f, MostLean = 0.42f;
    private float _lean, _leanSpeed;

    private Vector3 bossDeathImpactDirection;
    private int bossPunchNumber;
    private readonly List<int> _attacksLeft = [];
    private Action<float>? _showHp;

    public override bool IsBossEnemy => true;
    protected virtual bool UseBossHpControl => true;
    private BossHPControl? Bar => UseBossHpControl ? BossHPControl.instance : null;

    protected override bool ShouldRunDefaultDeathDrops() => false;
    protected override float GetConfiguredStartSpeed() => bossMoveSpeed;
    protected override bool Loiters => false;
    protected override void CheckOutOfArenaFailSafe() { }

    public override void StartEnemy(float hp, float damage)
    {
        base.StartEnemy(hp, damage);
        Bar?.SetTotalHp(hp);
        Bar?.textName?.Text = bossName;
        if (!UseBossHpControl || EnemyHpControl is not { } control) return;
        _showHp ??= static left =>
        {
            if (BossHPControl.instance is { } bar) bar.TotalHp = left;
        };
        control.HpChanged -= _showHp;
        control.HpChanged += _showHp;
    }

    protected override void OnStartInternal() => StartRoutine(Approach());

    /// <summary>He is felt before he is seen. The time stands still with him: nobody is announced behind the cards of an offer.</summary>
    private IEnumerator<Wait> Approach()
    {
        var step = StepTime;
        for (var t = 0f; t < introDelay;)
        {
            yield return default;
            if (IsStopped) continue;
            var before = t;
            t += Time.Delta;
            if (before < introDelay - SeenEarlier && t >= introDelay - SeenEarlier) GameManagerRef?.ringCameraController?.ShowBossComing();
            if (t < step || t >= introDelay) continue;
            Thump(0.1f, 0.25f * t);
            step += StepTime;
        }
        BossCome();
    }

    private static void Thump(float seconds, float power)
    {
        CamFollower.Instance?.ShakeCam(seconds, power);
        AudioManager.Instance?.BodyFall();
    }

    protected override void Update()
    {
        base.Update();
        if (IsDead || anim is null || _lean == 0f && _leanSpeed == 0f) return;
        // Short steps keep the spring calm at triple speed.
        for (var left = Math.Min(Time.Delta, 0.1f); left > 0f; left -= 0.01f)
        {
            var step = Math.Min(left, 0.01f);
            _leanSpeed -= (_lean * Stiffness + _leanSpeed * Damping) * step;
            _lean = Math.Clamp(_lean + _leanSpeed * step, -MostLean, MostLean);
        }
        if (MathF.Abs(_lean) + MathF.Abs(_leanSpeed) < 0.001f) _lean = _leanSpeed = 0f;
        anim.Transform.LocalRotation = Geometry.Euler(-_lean * Geometry.ToDegrees, 0f, 0f);
    }

    private void Stagger(bool isCrit) => _leanSpeed += isCrit ? CritRecoil : Recoil;

    protected override void OnEnemyRespawned() => ragdoll?.Deactivate();

    /// <summary>Just inside the reach of the fighter.</summary>
    protected override float GetPreferredCombatDistance(float playerRangeValue) => Math.Clamp(playerRangeValue - senseRangeOffset, 1.5f, 6f);

    private void BossCome()
    {
        if (!IsAlive() || CurrentRun.Instance is { IsOver: true }) return;
        Sounds.Intensity = AudioManager.BossMusic;
        AudioManager.Instance?.Play("bell");
        AudioManager.Instance?.Play("bossRoar");
        BossHPControl.instance?.BossArrived();
        StageInducator.instance?.BossArrived();
        GameManagerRef?.SetBossLight(true);
        InGameUIRef?.BossDiePos(Transform);
    }

    protected override void CheckFrontRingBorder()
    {
        if (IsOutOfPlay || IsStopped || _jumpTriggered || !IsBorderAhead(frontBorderCheckDistance)) return;
        _jumpTriggered = true;
        StartRoutine(JumpSection());
    }

    protected override IEnumerator<Wait> JumpSection()
    {
        _isJumping = true; // he gathers himself on the spot
        anim?.SetTrigger("climbBoss");
        yield return Wait.Seconds(0.25f);
        yield return Wait.For(JumpAlong(3.5f, 0.75f, yPosCurve, shadowFrom: 1f));
        Thump(0.3f, 3f);
        GameManagerRef?.ringCameraController?.CloseInOnBoss();
        FxManager.instance?.RegularEnemyDieParticle(Transform.Position);
        yield return Wait.Seconds(1f);
        _jumpTriggered = false;
    }

    protected override void Attack()
    {
        OnBeforeAttack();
        if (bossAttackTriggers.Length > 0) bossPunchNumber = DrawAttack();
        anim?.SetTrigger(bossAttackTriggers.Length > 0 ? bossAttackTriggers[bossPunchNumber] : attackHash);
    }

    /// <summary>In any order, but each once before one comes again.</summary>
    private int DrawAttack()
    {
        if (_attacksLeft.Count == 0)
            for (var i = 0; i < bossAttackTriggers.Length; i++) _attacksLeft.Add(i);
        var pick = Rand.Range(0, _attacksLeft.Count);
        var attack = _attacksLeft[pick];
        _attacksLeft.RemoveAt(pick);
        return attack;
    }

    public override void AttackCompleted()
    {
        DealDamageToPlayer(GetDamageToPlayer());
        if (bossPunchNumber < bossAttackParticles.Length && bossAttackParticles[bossPunchNumber] is { } particles)
        {
            particles.Play();
            if (bossPunchNumber <= 2) AudioManager.Instance?.PlayBossPunch();
        }
        OnAfterAttackCompleted();
    }

    public override void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        if (IsDead || EnemyHpControl is not { } hp) return;
        hp.TakeDamage(WithItemBonus(damage), isCrit);
        if (IsDead)
        {
            RegisterElementQuestProgress(typeEffect.typeEffect);
            return;
        }
        Stagger(isCrit);
        EnemyEffectHolderRef?.AddEffect(typeEffect);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position, typeEffect.sourceSkillType);
        AudioManager.Instance?.BossAhhSound();
    }

    public override void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (IsDead || EnemyHpControl is not { } hp) return;
        hp.TakeDamage(WithItemBonus(damage), isCrit);
        if (IsDead) return;
        Stagger(isCrit);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position);
        AudioManager.Instance?.BossAhhSound();
    }

    private static float WithItemBonus(float damage) =>
        ItemsBonusInGame.Instance is { } items && items.GetDamageBossBonus(out var percent) ? damage * (1f + percent / 100f) : damage;

    /// <summary>Only tells where the boss will fall to.</summary>
    public override void TakeDamage(Vector3 directionKnockback, float damage)
    {
        var way = directionKnockback.Flat();
        bossDeathImpactDirection = way.LengthSquared() > 0.0001f ? Vector3.Normalize(way) : -Transform.Forward;
    }

    public override void AddForce(Vector3 direction, float force) { }

    public override void Die()
    {
        if (!IsOutOfPlay)
        {
            // From here on the run is won and paid, even if the fighter falls or the player leaves before the panel comes.
            if (CurrentRun.Instance?.TryDecide(RunOutcome.Won) == true)
            {
                if (TakeCarriedChestKey()) InGameUIRef?.OweBossChest(carriedChestType, 1);
                Count(QuestType.defeatBoss, 1f);
            }
            Bar?.BossDead(GetTDPos().Position);
        }
        base.Die();
    }

    protected override IEnumerator<Wait> DieSection()
    {
        CamFollower.Instance?.ShakeCam(0.3f, 8.5f);
        if (anim is not null) anim.Enabled = false;
        AudioManager.Instance?.BossAhhDieSound();
        Object.Layer = Layers.Empty;
        var away = bossDeathImpactDirection == Vector3.Zero ? -Transform.Forward : bossDeathImpactDirection;
        ragdoll?.Activate((away * ragdollHorizontalVelocity + Vector3.UnitY * ragdollVerticalVelocity) * DeathLaunchMultiplier,
            Vector3.Cross(Vector3.UnitY, away) * ragdollTipVelocity);
        // The picture all but stands still while he hangs in the air.
        yield return Wait.Seconds(0.22f);
        GameSpeedController.Instance?.PlayTimedSlowMotion(0.05f, 1.5f, 0.5f);
        yield return Wait.Until(static () => GameSpeedController.Instance is not { IsDeathSlowMotionActive: true });

        // One that burnt to death after the fighter fell pays nothing.
        if (InGameUIRef is not { Run.Outcome: not RunOutcome.Lost } ui) yield break;
        if (ragdoll?.Hips is { } hips) ui.BossDiePos(hips);
        ui.SpawnBossCompletionCoinsImmediately(Transform.Position);
        ui.SpawnBossCompletionChestImmediately(Transform.Position);
        ui.SpawnBossCompletionRewardsImmediately();
        BossHPControl.instance?.CloseBossBar();
        EnemyEffectHolderRef?.ResetAllEffects(); // the champion will stand over him
        StartRoutine(ui.LevelComplete());
        OnAfterDie();
    }
}
