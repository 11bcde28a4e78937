namespace Korvane.Game.Loot;

/// <summary>
/// What the activated collectibles and their complete sets add to the fighter. The totals stand until the next <see cref="Refresh"/>:
/// every query of a stat reads them.
/// </summary>
public class CollectiblesInGameEffects : Component
{
    private static CollectiblesInGameEffects? _instance;

    public CollectiblesSO? collectiblesSO;
    public bool refreshOnEnable = true;

    private readonly Dictionary<PlayerStatType, float> _statValues = [], _setPercentValues = [];
    private readonly Dictionary<ItemSpecialEffect, float> _specialEffectValues = [];
    private readonly Dictionary<string, int> _collectibleStarLevels = [];
    private readonly Dictionary<string, bool> _collectibleActivationStates = [];

    /// <summary>Never null. One that is made here survives the scene.</summary>
    public static CollectiblesInGameEffects Instance
    {
        get
        {
            if (Scene.Cached(ref _instance, includeInactive: true) is { } known) return known;
            return _instance = new SceneObject("CollectiblesInGameEffects") { IsKept = true }.Add<CollectiblesInGameEffects>();
        }
    }

    public IReadOnlyDictionary<string, int> CollectibleStarLevels => _collectibleStarLevels;

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        _instance = this;
        if (refreshOnEnable) Refresh();
    }

    public void SetCollectiblesSO(CollectiblesSO? value, bool refreshImmediately)
    {
        collectiblesSO = value ?? collectiblesSO;
        if (refreshImmediately) Refresh();
    }

    public float GetStatValue(PlayerStatType statType) => _statValues.GetValueOrDefault(statType);

    /// <summary>Percent from complete sets.</summary>
    public float GetSetPercentValue(PlayerStatType statType) => _setPercentValues.GetValueOrDefault(statType);
    public float GetSpecialEffectValue(ItemSpecialEffect specialEffect) => _specialEffectValues.GetValueOrDefault(specialEffect);
    public bool HasSpecialEffect(ItemSpecialEffect specialEffect, out float value) => (value = GetSpecialEffectValue(specialEffect)) > 0f;

    public void Refresh()
    {
        _statValues.Clear();
        _setPercentValues.Clear();
        _specialEffectValues.Clear();
        _collectibleStarLevels.Clear();
        _collectibleActivationStates.Clear();
        if ((collectiblesSO ?? CollectiblesController.FindCollectiblesSO()) is not { collectibles: not null } catalogue) return;

        CollectibleProgress.Read(catalogue.collectibles, _collectibleStarLevels, _collectibleActivationStates);
        foreach (var collectible in catalogue.collectibles)
        {
            if (!_collectibleActivationStates.GetValueOrDefault(collectible.collectibleId)) continue;
            var star = _collectibleStarLevels[collectible.collectibleId];
            Add(_statValues, collectible.statType, collectible.GetStatValue(star, isActivated: true));
            if (collectible.specialEffects is null) continue;
            foreach (var effect in collectible.specialEffects)
                if (effect.specialEffect != ItemSpecialEffect.none && effect.IsUnlocked(star)) Add(_specialEffectValues, effect.specialEffect, effect.GetValue(star));
        }
        foreach (var set in catalogue.collectibleSets ?? [])
        {
            if (!set.IsCompleted(_collectibleActivationStates)) continue;
            foreach (var bonus in CollectiblesSO.CollectibleSetData.KeepHighest(set.GetUnlockedBonuses(_collectibleStarLevels, _collectibleActivationStates)))
                Add(bonus.isPercentage ? _setPercentValues : _statValues, bonus.statType, bonus.value);
        }
    }

    private static void Add<T>(Dictionary<T, float> totals, T key, float value) where T : notnull => totals[key] = totals.GetValueOrDefault(key) + value;

    /// <summary>Their part of the power rating.</summary>
    public float GetTotalPower()
    {
        if (GameManager.Instance?.playerDB is not { } players) return 0f;
        Refresh();
        var sum = 0f;
        foreach (var (stat, value) in _statValues) sum += players.GetStatPower(stat, value);
        foreach (var (stat, percent) in _setPercentValues) sum += players.GetStatPower(stat, percent * players.GetPlayerStats(PlayerTypes.player1, stat) / 100f);
        foreach (var (effect, value) in _specialEffectValues) sum += value * players.GetStatPower(effect);
        return sum;
    }

    /// <summary>Lets everything that shows or uses the fighter's strength know that a collectible has changed it.</summary>
    public static void RefreshCollectiblePowerState()
    {
        Instance.Refresh();
        ItemsBonusInGame.RefreshFighter();
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }
}

/// <summary>What the save knows of collectibles; without one, what the designer wrote down.</summary>
internal static class CollectibleProgress
{
    public static int Star(CollectiblesSO.CollectibleData c) => SaveManager.Instance is { } save ? Math.Max(0, save.GetCollectibleLevelStar(c.collectibleId)) : c.levelStar;
    public static int Pieces(CollectiblesSO.CollectibleData c) => SaveManager.Instance?.GetCollectiblePieces(c.collectibleId) ?? 0;
    public static bool IsActivated(CollectiblesSO.CollectibleData c) => SaveManager.Instance?.IsCollectibleActivated(c.collectibleId) ?? c.levelStar > 0;

    public static void Read(IEnumerable<CollectiblesSO.CollectibleData> collectibles, Dictionary<string, int> stars, Dictionary<string, bool> activations)
    {
        stars.Clear();
        activations.Clear();
        foreach (var collectible in collectibles)
        {
            if (string.IsNullOrEmpty(collectible.collectibleId)) continue;
            stars[collectible.collectibleId] = Star(collectible);
            activations[collectible.collectibleId] = IsActivated(collectible);
        }
    }
}
