/*
 * Keeps a table with the sum of each trait, so that the getters read one array entry instead of
 * asking the sources again. While the component is enabled, a change of strength or of PlayerDB
 * leads to RefreshFighter, which refills the table and then has the stat, arm and display
 * components renew themselves. Start schedules the first filling; until the table is filled, the
 * getters report their traits as inactive. A change in a source does not show in the getters
 * before GetAllBonuses has run.
 */
namespace Korvane.Game.Loot;

/// <summary>
/// The traits that count in a run, summed over worn items, the ring and the collectibles. Each is read through its own getter: whether it
/// is active, and its value. They change only with <see cref="GetAllBonuses"/>, since many are read at every hit.
/// </summary>
public class ItemsBonusInGame : Component
{
    private static ItemsBonusInGame? _instance;
    /// <summary>
    /// Fetched once, because Enum.GetValues builds a new array at each call; its length also sizes
    /// both tables.
    /// </summary>
    private static readonly ItemSpecialEffect[] allSpecialEffects = Enum.GetValues<ItemSpecialEffect>();

    /// <summary>
    /// Indexed by the number of the effect. Entries are 0 until GetAllBonuses runs, which Read
    /// reports as inactive.
    /// </summary>
    private readonly float[] _values = new float[allSpecialEffects.Length];

    /// <summary>What the developer panel adds, by effect.</summary>
    public readonly float[] specialEffectFromTestScene = new float[allSpecialEffects.Length];

    public static ItemsBonusInGame? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;

    /// <summary>
    /// Must mirror OnDisable. The handlers are static, so one left behind would go on being called
    /// after disabling, and would run twice per change after enabling again.
    /// </summary>
    protected override void OnEnable()
    {
        Owned.StrengthChanged += HandleStrengthChanged;
        PlayerDB.Changed += RefreshFighter; // the power is counted when its panel has gone
    }

    protected override void OnDisable()
    {
        Owned.StrengthChanged -= HandleStrengthChanged;
        PlayerDB.Changed -= RefreshFighter;
    }

    /// <summary>
    /// The first filling comes 0.05 after Start, unless RefreshFighter or AddSpecialEffectForTest
    /// fills the table sooner.
    /// </summary>
    protected override void Start() => Invoke(nameof(GetAllBonuses), GetAllBonuses, 0.05f);

    private static void HandleStrengthChanged()
    {
        // Comes before the power, so that the power is refreshed when table and stats are already
        // renewed.
        RefreshFighter();
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    /// <summary>The fighter takes over what the player owns, and then whatever shows his stats.</summary>
    public static void RefreshFighter()
    {
        // The table has to be first: whoever reads a getter further down would otherwise get the
        // old sums. Components that are missing are skipped, which lets menu and run share this
        // method.
        Instance?.GetAllBonuses();
        PlayerStatController.instance?.GetItemBonuses();
        PlayerBehaviour.Instance?.RefreshItemArms();
        PlayerStatController.instance?.RefreshMaxHpFromStats();
        PlayerStatWriter.Instance?.RefreshAllStats();
        PlayerStatSkillUIControl.Instance?.RefreshAllStatValues();
        TalentTreeCreator.Instance?.RefreshPermanentRangeTalentConversions();
        IncrementalsController.Instance?.RefreshAll();
        ItemPanelHandler.Instance?.SetStatValues();
    }

    public void GetAllBonuses()
    {
        // Overwrites each entry instead of adding to it, so a trait whose source is gone falls
        // back to 0 and repeated calls do not pile up.
        foreach (var effect in allSpecialEffects) _values[(int)effect] = GetAllActiveBonus(effect);
    }

    /// <summary>
    /// Sums the sources afresh without touching the table, so it can differ from the getter until
    /// the next GetAllBonuses. With 0.1 from worn items, 0.05 from the ring and nothing else the
    /// result is 0.15.
    /// </summary>
    public float GetAllActiveBonus(ItemSpecialEffect effect) =>
        Owned.Items.Sum(effect) + specialEffectFromTestScene[(int)effect] + GetRingUpgradeBonus(effect) + GetCollectibleBonus(effect);

    /// <summary>
    /// One source alone, asked directly and not taken from the table; no instance of this component
    /// is needed.
    /// </summary>
    public static float GetRingUpgradeBonus(ItemSpecialEffect effect) => Owned.Ring.TraitValue(effect);
    public static float GetCollectibleBonus(ItemSpecialEffect effect) => Owned.Album.Sum(effect);

    /// <summary>For developers.</summary>
    public void AddSpecialEffectForTest(ItemSpecialEffect effect, float amount)
    {
        // Adds to earlier amounts: 5 and then -2 leave 3. The table must be refilled before the
        // controller fetches its bonuses, or the new amount would be missed.
        specialEffectFromTestScene[(int)effect] += amount;
        GetAllBonuses();
        PlayerStatController.instance?.GetItemBonuses();
        // Three traits have a stat that is redrawn here. For the others this is null and the
        // display is left alone, though the amount counts all the same.
        PlayerStatType? shown = effect switch
        {
            ItemSpecialEffect.punchRange => PlayerStatType.range,
            ItemSpecialEffect.critDamageIncrease => PlayerStatType.critDamage,
            ItemSpecialEffect.critChanceIncrease => PlayerStatType.critchance,
            _ => null,
        };
        if (shown is { } stat) PlayerStatSkillUIControl.Instance?.SetStatValue(stat);
    }

    /// <summary>
    /// Sets the value in either case and returns whether it is above zero: 0.2 gives true, 0 gives
    /// false, and a negative sum gives false although value still carries it.
    /// </summary>
    private bool Read(ItemSpecialEffect effect, out float value) => (value = _values[(int)effect]) > 0f;

    public bool GetPunchRange(out float value) => Read(ItemSpecialEffect.punchRange, out value);
    public bool GetSkillDamage(out float value) => Read(ItemSpecialEffect.skillDamageBonus, out value);
    public bool GetCritDamage(out float value) => Read(ItemSpecialEffect.critDamageIncrease, out value);
    public bool GetCritChance(out float value) => Read(ItemSpecialEffect.critChanceIncrease, out value);
    public bool GetKnockBack(out float value) => Read(ItemSpecialEffect.knockbackIncrase, out value);
    public bool GetShield(out float value) => Read(ItemSpecialEffect.shieldIncrease, out value);
    public bool GetDefenceGainAfterKilling(out float value) => Read(ItemSpecialEffect.gainDefenceAfterKillingEnemies, out value);
    public bool GetMassivetShield(out float value) => Read(ItemSpecialEffect.massiveShieldHealDrop, out value);
    public bool GetDamageIncreaaseBelowHP(out float value) => Read(ItemSpecialEffect.damageIncreaseBelowHP, out value);
    public bool GetBurnDamageBonus(out float value) => Read(ItemSpecialEffect.burnDamageBonus, out value);
    public bool GetBurnDurationBonus(out float value) => Read(ItemSpecialEffect.burnDurationBonus, out value);
    public bool GetBurnStackLimitBonus(out float value) => Read(ItemSpecialEffect.burnStackLimitIncrease, out value);
    public bool GetFreezeDamageBonus(out float value) => Read(ItemSpecialEffect.freezeDamageBonus, out value);
    public bool GetFreezeDurationBonus(out float value) => Read(ItemSpecialEffect.freezeDurationBonus, out value);
    public bool GetLightningDamageBonus(out float value) => Read(ItemSpecialEffect.lightningDamageBonus, out value);
    public bool GetLightningDurationBonus(out float value) => Read(ItemSpecialEffect.lightningDurationBonus, out value);
    public bool GetLightningSkillsDamageBonus(out float value) => Read(ItemSpecialEffect.lightningSkillsDamageBonus, out value);
    public bool GetLightningStunDuration(out float value) => Read(ItemSpecialEffect.lightningStunDurationFirstTime, out value);
    public bool GetDamageBossBonus(out float value) => Read(ItemSpecialEffect.damageBossBonus, out value);
    public bool GetExtraArm(out float value) => Read(ItemSpecialEffect.extraArm, out value);
    public bool GetExtraArmIncreasePunchDamage(out float value) => Read(ItemSpecialEffect.eachExtraArmIncreasePunchDamage, out value);
    public bool GetExtraArmIncreaseDefence(out float value) => Read(ItemSpecialEffect.eachExtraArmIncreaseDefence, out value);
    public bool GetExtraArmIncreaseCritDamage(out float value) => Read(ItemSpecialEffect.eachExtraArmIncreaseCritDamage, out value);
    public bool GetExtraArmIncreaseSkillDamage(out float value) => Read(ItemSpecialEffect.eachExtraArmIncreaseSkillDamages, out value);
    public bool GetGoldGainFromEnemies(out float value) => Read(ItemSpecialEffect.goldGainFromEnemies, out value);
    /// <summary>
    /// Not the same trait as comboMeterDrainSlower, which has its own entry and getter below; the
    /// two are not added together.
    /// </summary>
    public bool GetComboMetersDrainRate(out float value) => Read(ItemSpecialEffect.comboMetersDrainRate, out value);
    public bool GetExtraDamageComboMeters(out float value) => Read(ItemSpecialEffect.extraDamageComboMeters, out value);
    public bool GetPunchRateIncreaseComboMeterx5s(out float value) => Read(ItemSpecialEffect.punchRateIncreaseComboMeterx5s, out value);
    public bool GetGainShieldComboReachedx3(out float value) => Read(ItemSpecialEffect.gainShieldComboReachedx3, out value);
    public bool GetComboMeterDrainSlower(out float value) => Read(ItemSpecialEffect.comboMeterDrainSlower, out value);
    /// <summary>
    /// Separate from receivedDamageReducer, read by GetReceivedDamageReducer. A caller that wants
    /// both has to ask twice.
    /// </summary>
    public bool GetReceivedDamageReduceBelowHP(out float value) => Read(ItemSpecialEffect.receivedDamageReduceBelowHP, out value);
    public bool GetFreezingEnemiesRestoreHP(out float value) => Read(ItemSpecialEffect.freezingEnemiesRestoreHP, out value);
    public bool GetReviveWithHpAfterDeath(out float value) => Read(ItemSpecialEffect.reviveWithHpAfterDeath, out value);
    public bool GetReceivedDamageReducer(out float value) => Read(ItemSpecialEffect.receivedDamageReducer, out value);
    public bool GetLevelUpsRestore(out float value) => Read(ItemSpecialEffect.levelUpsRestore, out value);
    public bool GetPunchCountDecreasedSkillActivation(out float value) => Read(ItemSpecialEffect.punchCountDecreasedSkillActivation, out value);
    public bool GetInstantKillNonElitEnemies(out float value) => Read(ItemSpecialEffect.instantKillNonElitEnemies, out value);
    public bool GetReflectReceivedDamageToAttacker(out float value) => Read(ItemSpecialEffect.reflectReceivedDamageToAttacker, out value);
    public bool GetDecatingHealthInsteadofDying(out float value) => Read(ItemSpecialEffect.decatingHealthInsteadofDying, out value);
}
