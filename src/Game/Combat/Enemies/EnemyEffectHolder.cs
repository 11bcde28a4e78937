namespace Korvane.Game.Combat;

/// <summary>The elements an enemy suffers from: what they deal, how long they last, and what shows them.</summary>
public class EnemyEffectHolder : Component
{
    private const float EffectTickInterval = 0.1f, PulseInterval = 0.5f, DamagePerPulse = 0.25f;

    private struct EffectHolder
    {
        public EffectType Type;
        public float Left, SincePulse, Damage;
    }

    public ParticleSystem? fireEffectParticle, IceEffectParticle, lightningEffectParticle;

    private readonly List<EffectHolder> allEffects = [];
    private readonly int[] _held = new int[4];
    private IEnemy? _ienemy;
    private IEnemyHealth? _enemyHP;
    private float effectTickTimer;

    /// <summary>How many effects of an element the enemy suffers from at once.</summary>
    public int EffectCounter(EffectType type) => _held[(int)type];
    public bool IsUnderBurnEffect() => EffectCounter(EffectType.fire) > 0;
    public bool IsUnderFreezEffect() => EffectCounter(EffectType.ice) > 0;
    public bool IsUnderLightningEffect() => EffectCounter(EffectType.lightning) > 0;

    private bool EnsureReferences()
    {
        _ienemy ??= Object.GetInParents<IEnemy>();
        _enemyHP ??= Object.GetInChildren<IEnemyHealth>(true);
        return _ienemy is not null && _enemyHP is not null;
    }

    public void AddEffect(EffectTypeDuration effect)
    {
        if (effect.typeEffect == EffectType.none || !EnsureReferences() || !_ienemy!.IsAlive() || PlayerStatController.instance is not { } stats) return;
        var type = effect.typeEffect;
        var damage = effect.sourceDamage > 0f ? effect.sourceDamage : stats.Damage;
        var strength = damage * ItemFactor(type, isDuration: false) * UpgradeFactor(type, isDuration: false);
        var lasts = effect.duration * (ItemFactor(type, isDuration: true) + UpgradeFactor(type, isDuration: true) - 1f);
        // Also counts what is refused below.
        CountTowardsUpgrade(type);
        if (type == EffectType.ice && ItemsBonusInGame.Instance is { } items && items.GetFreezingEnemiesRestoreHP(out var heal))
            HpBehaviour.Instance?.AddFreezingHpRegen(heal);

        if (EffectCounter(type) > 0)
        {
            if (type != EffectType.fire || EffectCounter(type) >= BurnStackLimit) return;
            Flash(ActiveUpgradesType.burnCanstack);
        }
        Hold(type, lasts, strength);

        switch (type)
        {
            case EffectType.fire:
                Count(QuestType.inflictburn);
                break;
            case EffectType.ice:
                Count(QuestType.inflictFreeze);
                AudioManager.Instance?.PlayFreezeEffectSound();
                _enemyHP!.SetIceEffectActive(true);
                _ienemy.Freeze(true);
                AddBurnOnTop(type, damage, effect.duration);
                break;
            case EffectType.lightning:
                Count(QuestType.inflictLightning);
                _ienemy.StunActive();
                AddBurnOnTop(type, damage, effect.duration);
                break;
        }
    }

    /// <summary>Ice and lightning can set fire too, by an upgrade.</summary>
    private void AddBurnOnTop(EffectType by, float damage, float duration)
    {
        if (ActiveSkillUpgradeSystem.Instance is not { } upgrades) return;
        var isIce = by == EffectType.ice;
        var chance = isIce ? upgrades.GetFreezeCanBurn(out var isActive) : upgrades.GetLightningCanBurn(out isActive);
        if (!isActive || Rand.Value * 100f > chance) return;
        if (IsUnderBurnEffect() && BurnStackLimit <= 0) return;
        // Fire lit by ice burns by the fire bonuses, fire lit by lightning by those of lightning.
        var source = isIce ? EffectType.fire : EffectType.lightning;
        Flash(isIce ? ActiveUpgradesType.freezeCanBurn : ActiveUpgradesType.lightningCanBurn);
        Hold(EffectType.fire, duration * (ItemFactor(EffectType.fire, isDuration: true) + UpgradeFactor(EffectType.fire, isDuration: true) - 1f),
            damage * ItemFactor(source, isDuration: false) * UpgradeFactor(source, isDuration: false));
    }

    /// <summary>How many burns an enemy can suffer from at once; 0 when they do not stack.</summary>
    private static int BurnStackLimit
    {
        get
        {
            var limit = (int)(ActiveSkillUpgradeSystem.Instance?.GetBurnCanStack(out _) ?? 0f);
            return ItemsBonusInGame.Instance is { } items && items.GetBurnStackLimitBonus(out var bonus) ? limit + (int)bonus : limit;
        }
    }

    private void Hold(EffectType type, float duration, float damage)
    {
        allEffects.Add(new EffectHolder { Type = type, Left = duration, Damage = damage });
        if (_held[(int)type]++ == 0) ParticlesOf(type)?.Play();
        ShowSign(type);
    }

    private void ShowSign(EffectType type) =>
        StatusIcons.Instance?.Show(this, type, EffectCounter(type), (Object.Get<CapsuleCollider>()?.Height ?? 2f) + 0.25f);

    private static void Count(QuestType type) => QuestCounterInGame.Instance?.QuestUpdate(type, 1f, true);

    private static void Flash(ActiveUpgradesType type) => PlayerActiveUpgradeVisualizer.Instance?.ActivateEffect(type, 1f);

    private static void CountTowardsUpgrade(EffectType type)
    {
        if (ActiveSkillUpgradeSystem.Instance is not { } upgrades) return;
        if (type == EffectType.fire) upgrades.HearSiphonIncrease();
        else if (type == EffectType.ice) upgrades.ColdRushIncrease();
        else upgrades.ChargedFocusIncrease();
    }

    private static float ItemFactor(EffectType type, bool isDuration)
    {
        if (ItemsBonusInGame.Instance is not { } items) return 1f;
        var percent = 0f;
        var isActive = (type, isDuration) switch
        {
            (EffectType.fire, false) => items.GetBurnDamageBonus(out percent),
            (EffectType.fire, true) => items.GetBurnDurationBonus(out percent),
            (EffectType.ice, false) => items.GetFreezeDamageBonus(out percent),
            (EffectType.ice, true) => items.GetFreezeDurationBonus(out percent),
            (_, false) => items.GetLightningDamageBonus(out percent),
            _ => items.GetLightningDurationBonus(out percent),
        };
        return isActive ? 1f + percent / 100f : 1f;
    }

    private static float UpgradeFactor(EffectType type, bool isDuration)
    {
        if (ActiveSkillUpgradeSystem.Instance is not { } upgrades) return 1f;
        bool isActive;
        var (percent, card) = (type, isDuration) switch
        {
            (EffectType.fire, false) => (upgrades.GetBurnAllDamage(out isActive), ActiveUpgradesType.burnAllDamage),
            (EffectType.fire, true) => (upgrades.GetBurnDuration(out isActive), ActiveUpgradesType.burnDuration),
            (EffectType.ice, false) => (upgrades.GetFreezeAllDamage(out isActive), ActiveUpgradesType.freezeAllDamage),
            (EffectType.ice, true) => (upgrades.GetFreezeDuration(out isActive), ActiveUpgradesType.freezeDuration),
            (_, false) => (upgrades.GetLightningAllDamage(out isActive), ActiveUpgradesType.lightningAllDamage),
            _ => (upgrades.GetLightningDuration(out isActive), ActiveUpgradesType.lightningDuration),
        };
        if (!isActive) return 1f;
        Flash(card);
        return 1f + percent / 100f;
    }

    protected override void Update()
    {
        // Nothing burns while the player reads the cards.
        if (allEffects.Count == 0 || GameManager.Instance is { IsGameStopped: true }) return;
        effectTickTimer -= Time.Delta;
        if (effectTickTimer > 0f) return;
        effectTickTimer += EffectTickInterval;
        ControlAllEffects(EffectTickInterval);
    }

    private void ControlAllEffects(float tick)
    {
        // Ticks of a tenth do not add up exactly.
        const float almost = 0.001f;
        for (var i = 0; i < allEffects.Count; i++)
        {
            var effect = allEffects[i];
            var isOver = effect.Left <= almost; // it hurts once more as it goes out
            effect.Left -= tick;
            effect.SincePulse += tick;
            var isPulse = effect.SincePulse >= PulseInterval - almost;
            if (isPulse) effect.SincePulse = 0f;
            allEffects[i] = effect;
            if (isOver) RemoveAt(i--);
            if (!isPulse) continue;
            _enemyHP!.TakeDamageFromEffect(effect.Damage * DamagePerPulse);
            if (!_ienemy!.IsAlive()) return; // and with it all effects are gone
        }
    }

    /// <summary>Takes one effect of the element away.</summary>
    public void Deactivate(EffectType type)
    {
        for (var i = 0; i < allEffects.Count; i++)
        {
            if (allEffects[i].Type != type) continue;
            RemoveAt(i);
            return;
        }
    }

    private void RemoveAt(int index)
    {
        var type = allEffects[index].Type;
        allEffects.RemoveAt(index);
        _held[(int)type]--;
        ShowSign(type);
        if (_held[(int)type] > 0) return;
        ParticlesOf(type)?.Stop();
        if (type != EffectType.ice) return;
        _enemyHP?.SetIceEffectActive(false);
        _ienemy?.Freeze(false);
    }

    private ParticleSystem? ParticlesOf(EffectType type) => type switch
    {
        EffectType.fire => fireEffectParticle,
        EffectType.ice => IceEffectParticle,
        EffectType.lightning => lightningEffectParticle,
        _ => null,
    };

    public void ResetAllEffects()
    {
        DieEffects();
        fireEffectParticle?.Stop(clear: true);
        IceEffectParticle?.Stop(clear: true);
        lightningEffectParticle?.Stop(clear: true);
    }

    /// <summary>The sparks go on with the falling body.</summary>
    public void DieEffects()
    {
        allEffects.Clear();
        for (var type = EffectType.fire; type <= EffectType.lightning; type++)
        {
            if (_held[(int)type] == 0) continue;
            _held[(int)type] = 0;
            ShowSign(type);
        }
        effectTickTimer = EffectTickInterval;
    }

    protected override void OnDisable() => DieEffects();
}
