namespace Korvane.Game.Modes;

/// <summary>
/// The giant of the endless fight: a boss too large for the ring, who stands behind it and leans over the ropes. His life is the
/// controller's stack of bars; his own hit points only show the present one.
/// </summary>
public class EndlessGaintBehaviour : BossEnemyBehaviour
{
    public const string IsWalkingHash = "isWalking", OnRingHash = "onRing", HitEndHash = "hitEnd", HoldSwordHash = "holdSword";

    /// <summary>Seconds until he has come over the ring.</summary>
    public float endlessIntroDelay = 4f;
    public List<string> attackTriggersToReset = ["Punch", "Punch1", "Punch2", "stomp"];
    public ParticleSystem? healthBarBreakParticle;

    /// <summary>What fists aim at. It is out of reach until he has arrived.</summary>
    public SceneObject? face;

    private EndlessFightControl? endlessFightControl;
    private bool isLethalHitIdle, _hasArrived;

    /// <summary>His blow has come down, by its trigger.</summary>
    public event Action<string>? BlowLanded;

    protected override bool UseBossHpControl => false;

    // Behind the ropes he reaches everywhere and never has to walk.
    protected override bool CanUseDefaultMovement() => false;
    protected override void CheckFrontRingBorder() { }
    protected override float GetPreferredCombatDistance(float playerRangeValue) => 100f;
    protected override float GetAttackDistance(float playerRangeValue) => 14f;
    protected override bool ShouldAttackPlayer(float distanceToPlayer, float playerRangeValue) => _hasArrived;

    protected override void OnStartInternal() => anim?.SetFloat(HoldSwordHash, 2f);

    public void StartEndlessGaint(EndlessFightControl controller, float hpPerBar, float damage)
    {
        endlessFightControl = controller;
        isLethalHitIdle = _hasArrived = false;
        StartEnemy(hpPerBar, damage);
        face?.Layer = Layers.Empty;
        anim?.SetBool(OnRingHash, true);
        anim?.SetTrigger(GiantMotions.Arrive);
        CancelInvoke(nameof(NotifyEndlessGaintArrived));
        Invoke(nameof(NotifyEndlessGaintArrived), NotifyEndlessGaintArrived, endlessIntroDelay);
    }

    private void NotifyEndlessGaintArrived()
    {
        if (!IsAlive()) return;
        _hasArrived = true;
        face?.Layer = Layers.Enemy;
        endlessFightControl.Live()?.HandleGaintArrived(this);
    }

    protected override float GetDamageToPlayer() => base.GetDamageToPlayer() * (endlessFightControl.Live()?.CurrentGaintDamageMultiplier ?? 1f);

    public override void AttackCompleted()
    {
        var blow = anim?.Playing ?? "";
        base.AttackCompleted();
        BlowLanded?.Invoke(blow);
    }

    private static float GetEndlessGaintDamage(float damage)
    {
        if (ItemsBonusInGame.Instance is { } items && items.GetDamageBossBonus(out var percent)) damage += percent * damage / 100f;
        return Math.Max(0f, damage);
    }

    private EndlessFightDamageResult ApplyDamageToEndlessFight(float damage, bool isCrit)
    {
        damage = GetEndlessGaintDamage(damage);
        return endlessFightControl.Live()?.ApplyDamage(damage, isCrit: false, this) ?? new EndlessFightDamageResult(damage, false, true);
    }

    /// <summary>False when the hit has killed him.</summary>
    private bool TakeFromBars(float damage, bool isCrit)
    {
        if (EnemyHpControl is not { } display) return false;
        var result = ApplyDamageToEndlessFight(damage, isCrit);
        if (result.DidKillGaint)
        {
            display.TakeDamage(Math.Max(display.CurrentHp, result.AppliedDamage), isCrit);
            return false;
        }
        if (result.DidBreakHealthBar) ResetVisualHealthBar();
        else if (result.AppliedDamage > 0f) display.TakeDamage(result.AppliedDamage, isCrit);
        return true;
    }

    private void ResetVisualHealthBar()
    {
        if (endlessFightControl.Live() is { IsFightFinished: false } control) EnemyHpControl?.ResetHealthBar(control.GetCurrentHealthBarMaxHp());
    }

    public override void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        if (IsDead) return;
        if (!TakeFromBars(damage, isCrit))
        {
            RegisterElementQuestProgress(typeEffect.typeEffect);
            return;
        }
        EnemyEffectHolderRef?.AddEffect(typeEffect);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position, typeEffect.sourceSkillType);
        PlayEndlessGaintHitSound();
    }

    public override void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (IsDead || !TakeFromBars(damage, isCrit)) return;
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position);
        PlayEndlessGaintHitSound();
    }

    /// <summary>Burning and the like wear the bars down as well.</summary>
    internal void TakeDamageFromEffect(float damage)
    {
        if (!IsDead) TakeFromBars(damage, isCrit: false);
    }

    private static void PlayEndlessGaintHitSound() => AudioManager.Instance?.BossAhhSound();

    public override void Die()
    {
        var isFirst = !IsOutOfPlay;
        if (isFirst) endlessFightControl.Live()?.HandleGaintKilled(this);
        face?.Layer = Layers.Empty;
        base.Die();
        if (!isFirst || anim is null) return;
        // Nothing so large falls as a heap of limbs: he sits down, and the hall shakes.
        anim.Enabled = true;
        anim.SetTrigger(GiantMotions.Fall);
        anim.Figure?.Grey = 0f;
    }

    public void PlayHealthBarBreakParticle()
    {
        healthBarBreakParticle?.Stop(clear: true);
        healthBarBreakParticle?.Play();
    }

    /// <summary>Stands over the fighter it has just beaten, and keeps moving whatever else slows down.</summary>
    public void PlayLethalHitIdle()
    {
        if (anim is null) return;
        isLethalHitIdle = true;
        foreach (var trigger in attackTriggersToReset)
            if (trigger.Length > 0) anim.ResetTrigger(trigger);
        anim.SetBool(IsWalkingHash, false);
        anim.SetBool(OnRingHash, false);
        anim.SetFloat(HoldSwordHash, 2f);
        anim.SetTrigger(HitEndHash);
    }

    protected override void LateUpdate()
    {
        if (!isLethalHitIdle || anim is null) return;
        anim.Enabled = true;
        anim.Speed = 1f;
    }
}

/// <summary>Shows the present bar of the giant. What burns him burns the stack.</summary>
public class GaintHPControl : EnemyHPControl
{
    public override void TakeDamageFromEffect(float damage) => Object.GetInParents<EndlessGaintBehaviour>()?.TakeDamageFromEffect(damage);
}
