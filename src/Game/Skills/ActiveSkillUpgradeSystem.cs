namespace Korvane.Game.Skills;

/// <summary>The elemental upgrades of this run: what enemies' effects and the skills ask about.</summary>
public class ActiveSkillUpgradeSystem : Component, IRunReset
{
    private const int ShocksForCrit = 5, BurnsForHeal = 10, FrostsForRate = 10;
    private const float BuffTime = 3f;

    private static ActiveSkillUpgradeSystem? _instance;

    /// <summary>A scene for tests hands out its upgrades itself.</summary>
    public bool isTestScene;

    /// <summary>What is active in this run, in the order it was taken.</summary>
    public readonly List<StatDB.ActiveUpgrades> savedlist = [];

    private readonly bool[] _isActive = new bool[Enum.GetValues<ActiveUpgradesType>().Length];
    private readonly float[] _values = new float[Enum.GetValues<ActiveUpgradesType>().Length];

    // These keep their counts into the next run.
    private int _counterChargedFocus, _counterHearSiphon, _counterColdRush;

    public static ActiveSkillUpgradeSystem? Instance => Scene.Cached(ref _instance);

    protected override void Start()
    {
        if (!isTestScene) GetActiveUpgradesInLevel();
    }

    /// <summary>Takes over what the run owns. An upgrade taken twice counts with the sum of its steps.</summary>
    public void GetActiveUpgradesInLevel()
    {
        if (GameManager.Instance is not { } gm) return;
        savedlist.Clear();
        foreach (var upgrade in gm.statDB.ownedActiveUpgrades) AddTestActiveUpgrade(upgrade);
    }

    public void AddTestActiveUpgrade(StatDB.ActiveUpgrades upgrade)
    {
        ActiveUpgradeCardsVisualizer.Instance?.SetUpgradeUI(upgrade.typeUpgrade);
        if (!Enum.IsDefined(upgrade.typeUpgrade)) return;
        savedlist.Add(upgrade);
        _isActive[(int)upgrade.typeUpgrade] = true;
        _values[(int)upgrade.typeUpgrade] = upgrade.GetAllEarnedValues();
    }

    public void ResetForNewRun()
    {
        savedlist.Clear();
        Array.Clear(_isActive);
        Array.Clear(_values);
    }

    private float Get(ActiveUpgradesType type, out bool isActive)
    {
        isActive = _isActive[(int)type];
        return _values[(int)type];
    }

    // Switches: any step turns them fully on.
    public bool _burnExpoPunchIsActive => _isActive[(int)ActiveUpgradesType.burnExpoPunch];
    public bool _iceShardIsActive => _isActive[(int)ActiveUpgradesType.iceShard];
    public bool _electrocutedJumpIsActive => _isActive[(int)ActiveUpgradesType.electrocutedJump];

    // Each answers the summed value, 0 while the upgrade was not taken.
    public float GetBurnDuration(out bool isActive) => Get(ActiveUpgradesType.burnDuration, out isActive);
    public float GetLightningDuration(out bool isActive) => Get(ActiveUpgradesType.lightningDuration, out isActive);
    public float GetFreezeDuration(out bool isActive) => Get(ActiveUpgradesType.freezeDuration, out isActive);
    public float GetBurnExpoPunch(out bool isActive) => Get(ActiveUpgradesType.burnExpoPunch, out isActive);
    public float GetIceShard(out bool isActive) => Get(ActiveUpgradesType.iceShard, out isActive);
    public float GetElectrocutedJump(out bool isActive) => Get(ActiveUpgradesType.electrocutedJump, out isActive);
    public float GetLightningAllDamage(out bool isActive) => Get(ActiveUpgradesType.lightningAllDamage, out isActive);
    public float GetBurnAllDamage(out bool isActive) => Get(ActiveUpgradesType.burnAllDamage, out isActive);
    public float GetFreezeAllDamage(out bool isActive) => Get(ActiveUpgradesType.freezeAllDamage, out isActive);
    public float GetLightningCanBurn(out bool isActive) => Get(ActiveUpgradesType.lightningCanBurn, out isActive);
    public float GetFreezeCanBurn(out bool isActive) => Get(ActiveUpgradesType.freezeCanBurn, out isActive);
    public float GetLightning5EnemyIncCrit(out bool isActive) => Get(ActiveUpgradesType.lightning5EnemyIncCritChance, out isActive);
    public float GetBurn10EnemyHpReco(out bool isActive) => Get(ActiveUpgradesType.burn10EnemyIncHpRecovery, out isActive);
    public float GetFreeze10EnemyIncRate(out bool isActive) => Get(ActiveUpgradesType.freeze10EnemyIncRate, out isActive);
    public float GetBurnCanStack(out bool isActive) => Get(ActiveUpgradesType.burnCanstack, out isActive);

    /// <summary>Counts a lightning effect; every 5th raises the critical chance for a moment.</summary>
    public void ChargedFocusIncrease()
    {
        if (!CountsUp(ActiveUpgradesType.lightning5EnemyIncCritChance, ref _counterChargedFocus, ShocksForCrit, BuffTime, out var value)) return;
        PlayerStatController.instance?.IncraseCritChanceWTime(value, BuffTime);
    }

    /// <summary>Counts a fire effect; every 10th heals.</summary>
    public void HearSiphonIncrease()
    {
        if (!CountsUp(ActiveUpgradesType.burn10EnemyIncHpRecovery, ref _counterHearSiphon, BurnsForHeal, 1f, out var value)) return;
        PlayerBehaviour.Instance?.GetHP?.AddHpRecovery(value);
        FxManager.instance?.WriteLifeSteal((PlayerStatController.instance?.MaxHP ?? 0f) * value / 100f);
    }

    /// <summary>Counts an ice effect; every 10th speeds up the punches for a moment.</summary>
    public void ColdRushIncrease()
    {
        if (!CountsUp(ActiveUpgradesType.freeze10EnemyIncRate, ref _counterColdRush, FrostsForRate, BuffTime, out var value)) return;
        PlayerStatController.instance?.IncraseRateWTime(value, BuffTime);
    }

    private bool CountsUp(ActiveUpgradesType type, ref int counter, int needed, float shown, out float value)
    {
        value = Get(type, out var isActive);
        if (!isActive || ++counter < needed) return false;
        counter = 0;
        PlayerActiveUpgradeVisualizer.Instance?.ActivateEffect(type, shown);
        return true;
    }

    /// <summary>Seconds of the effect that a skill puts on an enemy. The enemy's effect holder lengthens it once more.</summary>
    public float GetSkillEffectDuration(SkillType skillType)
    {
        if (GameManager.Instance?.statDB.GetSkill(skillType) is not { } skill) return 0f;
        var longer = skill.typeEffect switch
        {
            EffectType.lightning => GetLightningDuration(out _),
            EffectType.ice => GetFreezeDuration(out _),
            EffectType.fire => GetBurnDuration(out _),
            _ => 0f,
        };
        return skill.skillEffectDuration * (1f + longer / 100f);
    }

    public static float GetSkillDuration(SkillType skillType) => GameManager.Instance?.statDB.GetSkillDuration(skillType) ?? 0f;

    /// <summary>The fighter's damage as an effect of this kind deals it.</summary>
    public float GetEffectDamages(EffectType effectType)
    {
        var more = effectType switch
        {
            EffectType.lightning => GetLightningAllDamage(out _),
            EffectType.ice => GetFreezeAllDamage(out _),
            EffectType.fire => GetBurnAllDamage(out _),
            _ => 0f,
        };
        return (PlayerStatController.instance?.Damage ?? 0f) * (1f + more / 100f);
    }
}
