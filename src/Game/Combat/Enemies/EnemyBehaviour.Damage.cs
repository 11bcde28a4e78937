/*
 * Carries an enemy from a hit to its end. The TakeDamage overloads pass the damage to the hit
 * point control, then look at _isDead again, and only a survivor gets effects, clips and a push.
 * Freeze and stun set slowSettings and _stunLeft, which movement and the attack timer read. Die
 * closes the living state, tells owner and listeners, stops the running routines and starts
 * DieSection, which throws the body, pays and gives the object back.
 */
namespace Korvane.Game.Combat;

// Hits, status effects, death and what it pays.
public partial class EnemyBehaviour
{
    protected const float DeathLaunchMultiplier = 0.7f;

    protected virtual bool ShouldRunDefaultDeathDrops() => true;
    protected virtual float GetDeathRewardCoinMultiplier() => 1f;
    protected virtual void NotifyDeathToOwner() => EnemyCreator.instance?.EnemyDie(this);

    public virtual void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect)
    {
        // Without an effect holder this hit is dropped whole, damage included; the overload below
        // needs only the hit point control.
        if (_isDead || EnemyHpControl is not { } hp || EnemyEffectHolderRef is not { } effects) return;
        hp.TakeDamage(damage, isCrit);
        // The hit may have run Die by now, and a dead enemy must not get a new effect, clip or
        // push.
        if (_isDead)
        {
            RegisterElementQuestProgress(typeEffect.typeEffect);
            return;
        }
        effects.AddEffect(typeEffect);
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position, typeEffect.sourceSkillType);
        // Only fire throws the enemy back, against its own facing; other elements leave it on its
        // way.
        if (typeEffect.typeEffect != EffectType.fire) return;
        React(hitStartHash);
        AddForce(-Transform.Forward, PlayerStats?.Knockback ?? 0f);
    }

    public virtual void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (_isDead || EnemyHpControl is not { } hp) return;
        hp.TakeDamage(damage, isCrit);
        if (_isDead) return;
        FxManager.instance?.EnemyTDParticle(GetTDPos().Position);
        // With playregularhit false the knock-back clip starts, but not again while a push is
        // still under way.
        if (playregularhit) React(hitHash);
        else if (!_isKnockBackActive) React(hitStartHash);
    }

    private void React(string trigger)
    {
        // A hit in mid-jump still hurts, but the climbing clip plays on.
        if (!_isJumping) anim?.SetTrigger(trigger);
    }

    public void TakeDamageOnlyEffect(EffectTypeDuration typeEffect)
    {
        if (!_isDead) EnemyEffectHolderRef?.AddEffect(typeEffect);
    }

    public bool IsUnderBurnEffect() => EnemyEffectHolderRef?.IsUnderBurnEffect() ?? false;
    public bool IsUnderFreezEffect() => EnemyEffectHolderRef?.IsUnderFreezEffect() ?? false;
    public bool IsUnderLightningEffect() => EnemyEffectHolderRef?.IsUnderLightningEffect() ?? false;
    public void DeactivateEffect(EffectType type) => EnemyEffectHolderRef?.Deactivate(type);

    /// <summary>Slows movement, clips and the attack timer alike.</summary>
    public void Freeze(bool slowStarted)
    {
        freezeActive = slowStarted;
        // A slowdown of 30 percent leaves 0.7 of the pace; 100 or more leaves 0 and halts the
        // attack timer as well.
        slowSettings = slowStarted ? 1f - Math.Clamp(freezeSlowdownPercent / 100f, 0f, 1f) : 1f;
        UpdateAnimatorPlaybackSpeed();
    }

    public void StunActive()
    {
        // The flag is set when a stun runs out, not when it starts, so with the item a stun
        // renewed during the first one is long too. The new time replaces what was left.
        var isLong = !_isFirstStunDetected && ItemsBonusInGame.Instance is { } items && items.GetLightningStunDuration(out _);
        _stunLeft = isLong ? 2f : 0.5f;
        UpdateAnimatorPlaybackSpeed();
    }

    private void StepStun(float dt)
    {
        // Passes only in the frame in which a running stun reaches zero, so the clips get their
        // speed back once.
        if (_stunLeft <= 0f || (_stunLeft -= dt) > 0f) return;
        _isFirstStunDetected = true;
        UpdateAnimatorPlaybackSpeed();
    }

    /// <summary>The killing hit puts no effect on the enemy any more, but still counts for the quests.</summary>
    protected static void RegisterElementQuestProgress(EffectType type)
    {
        if (type == EffectType.fire) Count(QuestType.inflictburn, 1f);
        if (type == EffectType.lightning) Count(QuestType.inflictLightning, 1f);
    }

    protected static void Count(QuestType type, float value) => QuestCounterInGame.Instance?.QuestUpdate(type, value, true);

    public virtual void Die()
    {
        if (IsOutOfPlay) return;
        // The flags go up before the hooks and listeners below, so these already find the enemy
        // dead.
        _isDead = _isDespawningOrRemoved = true;
        HeroCombatRegistry.UnregisterEnemy(combatUnitAdapter);
        OnBeforeDie();
        NotifyDeathToOwner();
        AnyEnemyDied?.Invoke(this);
        if (ShouldRunDefaultDeathDrops()) DropDefaultDeathRewards();
        EnemyEffectHolderRef?.DieEffects();
        shadowTransform?.Object.SetActive(false);
        StopAllRoutines(); // a jump must not carry the body on
        // A stopped jump can no longer clear its own flag, so it is done here. Clearing the
        // knock-back flag also keeps the death throw from ending in the hit clip.
        _isJumping = _isKnockBackActive = false;
        _stunLeft = 0f;
        slowSettings = 1f;
        UpdateAnimatorPlaybackSpeed();
        // Must come after StopAllRoutines, which would end it too.
        StartRoutine(DieSection());
    }

    protected void DropDefaultDeathRewards()
    {
        DropCarriedChestKey();
        DropCarriedGem();
    }

    /// <summary>Thrown back, paid out, down, under the floor, back to the pool.</summary>
    protected virtual IEnumerator<Wait> DieSection()
    {
        // The throw below calls Push directly because AddForce refuses the dead. A last knock-back
        // of 4 gives 4 * 2 * 0.7 = 5.6; 2.5 or less gives the least, 3.5.
        SetWalking(false);
        // A lying body needs more room before the ropes than a standing one.
        Push(-Transform.Forward, Math.Max(_savedLastKnockbackForce * 2f, 5f) * DeathLaunchMultiplier, hop: 0.7f, roomToBorder: 1.5f);
        anim?.SetTrigger(deathHash);
        Object.Layer = Layers.Empty;
        PayDeathRewards();

        yield return Wait.Seconds(1.45f);
        var (lying, size) = (Transform.Position, Transform.LocalScale);
        for (var t = 0f; t < 1f;)
        {
            // Sinking 3.5 units takes about 1.3 seconds; the size reaches its floor of 0.1 after
            // about 0.75.
            t += Time.Delta * 0.75f;
            Transform.Position = lying - Vector3.UnitY * (3.5f * Math.Min(1f, t));
            Transform.LocalScale = size * Math.Max(0.1f, 1f - 1.6f * t); // else hands and feet would stick out of the floor
            yield return Wait.NextFrame;
        }
        // A pooled object is used again, so it must not keep the shrunken size.
        Transform.LocalScale = size;
        if (enemyPool is not null) enemyPool.Die();
        else Object.Destroy();
        Count(QuestType.defeatEnemies, 1f);
        OnAfterDie();
    }

    private void PayDeathRewards()
    {
        var remote = RemoteHelper.GetInstance();
        // With 10 coins per enemy and 2 per chapter, chapter 3 pays 16 before the multipliers. A
        // negative reward multiplier counts as 0.
        var coins = _multiplierItemGold * _multiplierTalentGold * Math.Max(0f, GetDeathRewardCoinMultiplier())
            * (remote.GoldAmountPerEnemy() + remote.EnemyGoldIncreaseAmountPerChapter() * SaveLoadManager.GetChapter());
        // Exp is a percentage: 25 turns one cube into 1.25.
        var cubes = _multiplierTalentExp * (1f + (PlayerStats?.Exp ?? 0f) / 100f);
        // The cubes fill the power bar when they arrive.
        CurrenciesHandler.Instance?.SpawnEnemyCurrency(cubes, CurrencyTypes.Cubes, Transform.Position, 1);
        PayCoins(coins, Transform.Position);
    }

    /// <summary>Coins join the run's earnings at once; those that fly are only for show.</summary>
    protected void SpawnCoins(float amount, Vector3 position) => PayCoins(amount, position + Vector3.UnitY * 0.5f);

    private static void PayCoins(float amount, Vector3 position)
    {
        // The amount is adjusted first, so that quest, earnings and flying coins all start from
        // the same figure.
        if (InGameUIRef is { } ui) amount = ui.GetCollectedRunRewardAmount(amount, CurrencyTypes.Coins);
        Count(QuestType.collectCoin, MathF.Round(amount));
        InGameUIRef?.RegisterRunCurrencyReward(CurrencyTypes.Coins, amount);
        CurrenciesHandler.Instance?.SpawnEnemyCurrency(amount, CurrencyTypes.Coins, position, 5, isFake: true);
    }
}
