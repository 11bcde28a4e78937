/*
 * Runs the duel's opponent on top of EnemyBehaviour, with the inherited movement, pushes and drops
 * switched off. Attack picks the next arm and starts its punch, LateUpdate steps that punch until
 * it is over, and the arm calls Land through a stored delegate to deal the damage. _striking marks
 * the one arm in flight and blocks another attack until EndStrike or a cancel clears it. On death,
 * NotifyDeathToOwner must run before OnAfterDie, since it sets the flag that lets the latter
 * report the win.
 */
namespace Korvane.Game.Modes;

/// <summary>
/// The opponent of the duel. He stays where he stands and strikes with rubber arms of the fighter's own kind, one after the other;
/// each fist is drawn back in plain sight before it flies. Nothing pushes him, and his death wins the dungeon.
/// </summary>
public class DungeonLongArmEnemyBehaviour : EnemyBehaviour
{
    private const string AttackTrigger = "Attack", AttackSpeed = "attackSpeed", IsLeft = "isLeft";
    private const float StrikeSpeed = 3f, AimHeight = 1.5f;

    public bool facePlayerWhileIdle = true;
    public float idleTurnSpeed = 10f;

    /// <summary>Seconds from his last hit point to his fall.</summary>
    public float deathAnimationDelay = 0.05f;

    /// <summary>Used in turn.</summary>
    public List<AttackArmConf> allAttackArmConfs = [];

    /// <summary>Seconds of the wind-up at speed 1; he strikes three times as fast.</summary>
    public float punchAnimDelay = 1.8f;
    public Curve? targetMoveCurve = Curve.Linear;
    public float bodyScale = 1f;

    private readonly Action<AttackArmConf> _land;
    /// <summary>
    /// Kept in a field because unsubscribing needs the same delegate that was subscribed.
    /// </summary>
    private readonly Action<float> _showHp;
    private AttackArmConf? _striking;
    private bool notifyDungeonSuccessOnAfterDie;
    /// <summary>
    /// The first picks the side of the blow by being even or odd, the second picks the arm; they
    /// advance at different moments of a strike.
    /// </summary>
    private int _handCounter, _attackCounter;

    public DungeonLongArmEnemyBehaviour()
    {
        _land = _ => Land();
        _showHp = _ => SyncDungeonEnemyHp();
    }

    public int BoneCount => allAttackArmConfs is [{ } first, ..] ? first.arm.armBones.Length : 0;

    /// <summary>No lucky item may end the duel with one blow.</summary>
    public override bool IsBossEnemy => true;

    protected override float GetSpawnScaleMultiplier() => bodyScale;
    protected override bool CanUseDefaultMovement() => false;
    protected override bool CanUseDefaultAttack() => false;
    protected override float GetPreRingMoveSpeedScale(float playerRangeValue) => 0f;
    protected override float GetApproachMoveSpeedScale(float distanceToPlayer, float playerRangeValue) => 0f;
    protected override float GetCombatMoveSpeedScale(float playerRangeValue) => 0f;
    protected override bool ShouldRunDefaultDeathDrops() => false;
    protected override void CheckFrontRingBorder() { }
    public override void AddForce(Vector3 direction, float force) { }
    /// <summary>
    /// Empty because the damage comes from the fist's landing, not from the animation clip.
    /// </summary>
    public override void AttackCompleted() { }

    protected override void OnStartInternal()
    {
        foreach (var conf in allAttackArmConfs)
        {
            conf.arm.Init();
            conf.arm.OnUpgraded();
        }
    }

    protected override void OnEnemyStarted(float hp, float damage, bool isSkillTestScene)
    {
        StepAppearing(1f); // he waits in the ring, he does not come up out of it
        if (EnemyHpControl is { } health)
        {
            // Removing it first keeps a second start from subscribing the handler twice.
            health.HpChanged -= _showHp;
            health.HpChanged += _showHp; // burns hurt without a blow
        }
        SyncDungeonEnemyHp();
    }

    protected override void Update()
    {
        if (CurrentRun.Instance is not { IsFightOn: true } || IsDead) return;
        base.Update();
        // Read after base.Update, so that the turn obeys whatever state this frame's update has
        // left.
        if (!facePlayerWhileIdle || IsDead || IsStopped || IsKnockbackActive) return;
        var look = GetLookDirection();
        // A look of almost no length gives no direction to turn to. At 60 frames a second and
        // speed 10, he covers about a sixth of the remaining angle each frame.
        if (look.LengthSquared() > 0.001f)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Geometry.LookRotation(look), Math.Min(1f, Time.Delta * idleTurnSpeed));
    }

    protected override void LateUpdate()
    {
        if (_striking is { } striking && targetMoveCurve is { } curve)
        {
            // The side changes when Step returns true, which may be before the strike is over; the
            // arm index waits for EndStrike. An even counter gives side 1, an odd one -1.
            if (striking.Step(curve, AimHeight, _handCounter % 2 == 0 ? 1f : -1f)) _handCounter = Next(_handCounter);
            if (!striking.isAttackActive) EndStrike();
        }
        // Idle arms are laid each frame too, after the striking one has been stepped.
        foreach (var conf in allAttackArmConfs) conf.Lay();
    }

    /// <summary>
    /// Wraps around the list: with two arms 0 goes to 1 and 1 back to 0. The lower bound of 1
    /// avoids a remainder by zero when the list is empty.
    /// </summary>
    private int Next(int index) => (index + 1) % Math.Max(1, allAttackArmConfs.Count);

    public bool IsAttackArmReady(AttackArmConf? conf) =>
        conf is { arm: { IsDestroyed: false, armBone: not null, forearmBone: not null, handBone: not null, armBones.Length: > 0 } } && anim is not null
        && targetMoveCurve is not null;

    protected override void Attack()
    {
        // The last test covers an empty list and one that has become shorter than the counter.
        if (_striking is not null || PlayerTransform is not { } player || _attackCounter >= allAttackArmConfs.Count) return;
        var conf = allAttackArmConfs[_attackCounter];
        if (!IsAttackArmReady(conf)) return;
        OnBeforeAttack();
        // The animator's side and the punch's height come from the same counter, so clip and arm
        // agree.
        anim!.SetBool(IsLeft, _handCounter % 2 == 0);
        anim.SetFloat(AttackSpeed, StrikeSpeed);
        anim.SetTrigger(AttackTrigger);
        _striking = conf;
        conf.StartPunch(player, StrikeSpeed, punchAnimDelay, isHigh: _handCounter % 2 == 0, _land);
    }

    /// <summary>
    /// Called by the arm through _land. The damage goes straight to the player without a test of
    /// distance here, and the animator returns to normal speed after the blow.
    /// </summary>
    private void Land()
    {
        DealDamageToPlayer(GetDamageToPlayer());
        AudioManager.Instance?.PlayBossPunch();
        CamFollower.Instance?.ShakeCam(0.12f, 0.8f);
        anim?.SetFloat(AttackSpeed, 1f);
    }

    private void EndStrike()
    {
        // Cleared before the inherited hook runs, so an attack begun from there is not turned
        // away.
        _striking = null;
        _attackCounter = Next(_attackCounter);
        OnAfterAttackCompleted();
    }

    /// <summary>
    /// Breaks off a strike without its hook and without advancing the arm index, so the next attack
    /// takes the same arm again.
    /// </summary>
    public void CancelActiveArmAttacks()
    {
        _striking = null;
        foreach (var conf in allAttackArmConfs)
            if (conf.isAttackActive) conf.Release();
    }

    protected override void OnDisable()
    {
        CancelActiveArmAttacks();
        base.OnDisable();
    }

    public override void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        if (IsDead || EnemyHpControl is not { } hp) return;
        hp.TakeDamage(damage, isCrit);
        // The blow may have killed him, so death is tested again: a fatal one still counts for the
        // element quest but adds no effect or particles.
        if (IsDead)
        {
            RegisterElementQuestProgress(typeEffect.typeEffect);
            return;
        }
        EnemyEffectHolderRef?.AddEffect(typeEffect);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position, typeEffect.sourceSkillType);
    }

    public override void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (IsDead || EnemyHpControl is not { } hp) return;
        hp.TakeDamage(damage, isCrit);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position);
    }

    public void SyncDungeonEnemyHp(bool forceZero = false)
    {
        if (CurrentRun.Instance is { Kind: RunKind.Dungeon } && EnemyHpControl is { } hp)
            DungeonHPController.Instance?.SetEnemyHp(forceZero ? 0f : hp.CurrentHp, hp.MaxHp);
    }

    public override void Die()
    {
        if (IsOutOfPlay) return;
        // The arms are released and waiting triggers cleared first, so that no punch or flinch
        // plays into the death. The bar is set to zero before base.Die takes over.
        CancelActiveArmAttacks();
        anim?.ResetTrigger(AttackTrigger);
        anim?.ResetTrigger(hitHash);
        SyncDungeonEnemyHp(forceZero: true);
        PaleArms();
        base.Die();
    }

    /// <summary>With the body, whose hit points see to it.</summary>
    private void PaleArms()
    {
        var parts = new List<Model>();
        foreach (var conf in allAttackArmConfs) conf.visual.GetAllInChildren(parts);
        foreach (var part in parts) part.Grey = 0.75f;
    }

    /// <summary>
    /// If the creator does not know him as its current enemy, the inherited notice goes out instead
    /// and OnAfterDie reports nothing.
    /// </summary>
    protected override void NotifyDeathToOwner()
    {
        notifyDungeonSuccessOnAfterDie = DungeonEnemyCreator.TryHandleEnemyDie(this);
        if (!notifyDungeonSuccessOnAfterDie) base.NotifyDeathToOwner();
    }

    protected override IEnumerator<Wait> DieSection()
    {
        Object.Layer = Layers.Empty;
        if (deathAnimationDelay > 0f) yield return Wait.Seconds(deathAnimationDelay);
        anim?.SetTrigger(Rand.Range(0, 2) == 0 ? AnimatorHashHolder.Dead1Hash : AnimatorHashHolder.Dead3Hash);
        // Follows the trigger at once; the win does not wait for the death clip to finish.
        OnAfterDie();
    }

    protected override void OnAfterDie()
    {
        if (!notifyDungeonSuccessOnAfterDie) return;
        // Cleared before reporting, so a repeated call cannot report the win twice.
        notifyDungeonSuccessOnAfterDie = false;
        if (DungeonGameController.Instance is { } run) run.HandleDungeonSuccess();
        else DungeonHandler.NotifySuccess();
    }
}
