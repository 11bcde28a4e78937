/*
 * Works out price, level, progress and value of the chapter upgrades from three sources:
 * definitions in the database, growth settings, and counters in the save. OnCreate takes the
 * settings from the save or else from the database; Start, and any later arrival of remote config
 * while enabled, puts remote ones in their place if there are some. Getters take an id, and the id
 * of the extra arm follows separate rules. RefreshAll runs after changes in coins or settings and
 * when the lock on the extra arms ends.
 */
using static Korvane.Game.Meta.IncrementalDB;

namespace Korvane.Game.Meta;

/// <summary>
/// Coin upgrades that last for one chapter: hit points, income and extra arms. They help whoever is stuck in it.
/// The other files of the class hold the purchases, the extra arms and what the menu shows.
/// </summary>
public partial class IncrementalsController : Component
{
    private static IncrementalsController? _instance;

    public IncrementalDB? incrementalDB = IncrementalTable.Create();

    private IncrementalSettingsSaveData? incrementalSettings;
    private CurrenciesHandler? _currencies;
    /// <summary>
    /// Start does the first refresh, once the settings and the coin subscription are in place.
    /// Later enablings have no Start, so OnEnable refreshes then.
    /// </summary>
    private bool _isFirstEnable = true;
    private readonly SaveBurst _purchases;

    public IncrementalsController() => _purchases = new SaveBurst(this);

    public static IncrementalsController? Instance => Scene.Cached(ref _instance);

    /// <summary>Id, new value, change.</summary>
    public static event Action<int, float, float>? IncrementalBonusChanged;

    /// <summary>Number of extra arms, their power level.</summary>
    public static event Action<int, int>? ExtraArmStateChanged;

    protected override void OnCreate()
    {
        _instance = this;
        BindSlots();
        // Saved settings count only if hasValue is set; otherwise the designer's values are used.
        // The copy keeps this object apart from the one in the save.
        incrementalSettings = SaveManager.Instance?.Data.incrementalSettings is { hasValue: true } saved ? saved.Copy() : SettingsOfDatabase();
    }

    protected override void OnEnable()
    {
        OrvantaCore.onRemoteConfigLoaded += ApplyRemoteIncrementalSettings;
        if (!_isFirstEnable) RefreshAll();
        _isFirstEnable = false;
    }

    protected override void Start()
    {
        ApplyRemoteIncrementalSettings();
        // Kept in a field so that OnDestroy takes the handler off the same object. This
        // subscription lasts through disabling, unlike the one to remote config.
        if ((_currencies = CurrenciesHandler.GetInstance()) is { } currencies) currencies.AddCurrencyOnChangedAction(CurrencyTypes.Coins, RefreshAll);
        wasExtraArmInteractionLocked = IsExtraArmInteractionLocked();
        RefreshAll();
    }

    protected override void Update()
    {
        // Only the step from locked to unlocked refreshes; becoming locked does not.
        var isLocked = IsExtraArmInteractionLocked();
        if (wasExtraArmInteractionLocked && !isLocked) RefreshAll();
        wasExtraArmInteractionLocked = isLocked;
    }

    protected override void OnDisable()
    {
        OrvantaCore.onRemoteConfigLoaded -= ApplyRemoteIncrementalSettings;
        _purchases.End();
    }

    protected override void OnDestroy()
    {
        if (_currencies.Live() is { } currencies) currencies.RemoveCurrencyOnChangedAction(CurrencyTypes.Coins, RefreshAll);
    }

    // Settings: remote ones take the place of the designer's, and stay in the save for a start without a network.

    private IncrementalSettingsSaveData SettingsOfDatabase()
    {
        // A missing definition gives base 0 and multipliers 1, the neutral values; negative
        // numbers are raised to 0.
        var (hp, income) = (incrementalDB?.GetDefinition(IncrementalType.MaxHP), incrementalDB?.GetDefinition(IncrementalType.Income));
        return new IncrementalSettingsSaveData
        {
            mergeDamagePercentPerLevel = Math.Max(0f, ExtraArm?.mergeDamagePercentPerLevel ?? 0f),
            maxHpBaseValue = Math.Max(0f, hp?.baseValue ?? 0f),
            maxHpMinorIncreaseMultiplier = Math.Max(0f, hp?.minorIncreaseMultiplier ?? 1f),
            maxHpMajorIncreaseMultiplier = Math.Max(0f, hp?.majorIncreaseMultiplier ?? 1f),
            incomeBaseValue = Math.Max(0f, income?.baseValue ?? 0f),
            incomeMinorIncreaseMultiplier = Math.Max(0f, income?.minorIncreaseMultiplier ?? 1f),
            incomeMajorIncreaseMultiplier = Math.Max(0f, income?.majorIncreaseMultiplier ?? 1f),
        };
    }

    public void ApplyRemoteIncrementalSettings()
    {
        if (!RemoteHelper.GetInstance().TryGetIncrementalSettings(out var remote) || remote is null) return;
        // Read before the swap, since the bonus is worked out from incrementalSettings and the old
        // value could not be had afterwards.
        var before = GetMaxHpBonus();
        incrementalSettings = remote;
        if (SaveManager.Instance is { } saves)
        {
            saves.Data.incrementalSettings = remote.Copy();
            saves.RequestSaveAfterMutation();
        }
        var now = GetMaxHpBonus();
        // Rounding noise is not announced: the change must exceed a millionth of the larger value,
        // and in any case 0.000001. Near 5000 hit points that is 0.005.
        if (Math.Abs(now - before) > Math.Max(1e-6f * Math.Max(Math.Abs(now), Math.Abs(before)), 1e-6f))
            IncrementalBonusChanged?.Invoke(GetIncrementalId(IncrementalType.MaxHP), now, now - before);
        RefreshAll();
    }

    private readonly record struct Growth(float BaseValue, float Minor, float Major);

    /// <summary>
    /// The case without a definition must come first, because the last one relies on having one.
    /// Hit points and income prefer the settings; other types, or no settings at all, use the
    /// definition's own numbers.
    /// </summary>
    private Growth GetGrowth(IncrementalDefinition? definition) => (definition?.type, incrementalSettings) switch
    {
        (null, _) => new Growth(0f, 1f, 1f),
        (IncrementalType.MaxHP, { } s) => new Growth(s.maxHpBaseValue, s.maxHpMinorIncreaseMultiplier, s.maxHpMajorIncreaseMultiplier),
        (IncrementalType.Income, { } s) => new Growth(s.incomeBaseValue, s.incomeMinorIncreaseMultiplier, s.incomeMajorIncreaseMultiplier),
        _ => new Growth(definition!.baseValue, definition.minorIncreaseMultiplier, definition.majorIncreaseMultiplier),
    };

    // What others read. The id of the extra arm is answered by its own rules.

    private IncrementalDefinition? Find(int id) => incrementalDB?.GetDefinition(id);

    public int GetIncrementalId(IncrementalType type) => incrementalDB?.GetDefinition(type)?.id ?? -1;

    /// <summary>
    /// The price follows from the count of all purchases, not from the level. An unknown id gives
    /// 0, which does not mean free.
    /// </summary>
    public float GetCurrentPrice(int id) => IsExtraArm(id)
        ? ExtraArm!.GetPrice(GetTotalPurchaseCount(id))
        : Find(id)?.GetPrice(GetTotalPurchaseCount(id)) ?? 0f;

    public int GetTotalPurchaseCount(int id) =>
        Math.Max(0, IsExtraArm(id) ? SaveLoadManager.GetExtraArmTotalPurchaseCount() : SaveLoadManager.GetIncrementalTotalPurchaseCount(id));

    public int GetMajorLevel(int id) => Math.Max(0, IsExtraArm(id) ? GetExtraArmPowerLevel() : SaveLoadManager.GetIncrementalLevel(id));

    /// <summary>
    /// At least 1, so the clamps on progress have a valid range and the slider never divides by
    /// zero.
    /// </summary>
    public int GetRequiredProgress(int id) => Math.Max(1, IsExtraArm(id) ? ExtraArm!.maxExtraArmCount : Find(id)?.progressRequiredForMajor ?? 1);

    public int GetCurrentProgress(int id) => IsExtraArm(id) ? Math.Clamp(GetExtraArmBonus(), 0, GetRequiredProgress(id))
        : Find(id) is null ? 0 : Math.Clamp(SaveLoadManager.GetIncrementalProgress(id), 0, GetRequiredProgress(id));

    /// <summary>
    /// The cast keeps the fraction: 3 of 5 gives 0.6, where whole numbers would give 0.
    /// </summary>
    public float GetSliderValueNormalized(int id) => Math.Clamp((float)GetCurrentProgress(id) / GetRequiredProgress(id), 0f, 1f);

    /// <summary>
    /// Base and gain are kept apart, and only the gain is read from the save here. With base 10 and
    /// 25 gained the value is 35; a remote base of 15 makes it 40 and leaves the gain alone.
    /// </summary>
    public float GetCurrentValue(int id) =>
        IsExtraArm(id) ? GetExtraArmBonus() : GetGrowth(Find(id)).BaseValue + SaveLoadManager.GetIncrementalBonusValue(id);

    public float GetCurrentValue(IncrementalType type) => type == IncrementalType.ExtraArm ? GetExtraArmBonus()
        : incrementalDB?.GetDefinition(type) is { } definition ? GetCurrentValue(definition.id) : 0f;

    public float GetMaxHpBonus() => GetCurrentValue(IncrementalType.MaxHP);
    public float GetIncomeBonus() => GetCurrentValue(IncrementalType.Income);

    /// <summary>Coins only.</summary>
    public float ApplyIncomeMultiplierToReward(float amount, CurrencyTypes currencyType) =>
        currencyType == CurrencyTypes.Coins ? Math.Max(0f, GetIncomeBonus()) * Owned.IncomeFactor * amount : amount;
}
