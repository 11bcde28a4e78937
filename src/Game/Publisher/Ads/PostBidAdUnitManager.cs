using System.Globalization;

namespace Korvane.Game.Publisher;

/// <summary>One unit of a chain.</summary>
public sealed class PostBidAdUnitState
{
    public const int Unlimited = -1;

    public required int Index { get; init; }
    public required string Id { get; init; }

    /// <summary>As the events call it, like "postbid_interstitial_adunit_b".</summary>
    public required string PostbidAdUnitName { get; init; }
    public required int MaxRetryCount { get; init; }
    public required int MaxConsecutiveFailCycles { get; init; }

    /// <summary>What its last film would have paid for a thousand showings; 0 before there was one.</summary>
    public double LastECPM { get; set; }
    public int RetryAttempts { get; set; }
    public int ConsecutiveFailCycles { get; set; }
    public double FloorMultiplier { get; set; }
    public double LastLoadFloorMultiplier { get; set; }

    /// <summary>The multiplier follows the market within its bounds. The first unit has no floor and so none to move.</summary>
    public bool DynamicMultiplierEnabled { get; init; }
    public double MinMultiplier { get; init; }
    public double MaxMultiplier { get; init; }
    public double StepUp { get; init; }
    public double StepDown { get; init; }

    internal double NormalMultiplier => FloorMultiplier > 0.0 ? PostBidAdUnitManager.Normalize(FloorMultiplier) : 0.0;
    internal bool IsAboveMinMultiplier => NormalMultiplier > PostBidAdUnitManager.Normalize(MinMultiplier);
}

/// <summary>
/// Up to three units of one kind that are asked one after another: the first for any price, each later one only for more than the
/// one before it has found. Later units come first when one is shown.
/// </summary>
public sealed class PostBidAdUnitManager
{
    private const string Tag = "POSTBID", FilePrefix = "postbid_dynamic_multiplier_";
    private static readonly string[] Slots = ["a", "b", "c"];

    private readonly AdConfig.PostbidAdunitsConfig _config;
    private int _cycleStartIndex;

    public List<PostBidAdUnitState> Units { get; } = [];

    /// <summary>Unit, key and price, before the unit is loaded.</summary>
    public Action<string, string, string>? OnApplyFloorPrice { get; set; }

    private PostBidAdUnitManager(AdConfig.PostbidAdunitsConfig config) => _config = config;

    /// <summary>Null when the section is missing, switched off, or has no unit that could be used.</summary>
    public static PostBidAdUnitManager? Create(AdConfig.PostbidAdunitsConfig? section, IReadOnlyList<string> ids, string chainKey)
    {
        if (section is not { enabled: true }) return null;
        var chain = new PostBidAdUnitManager(section);
        AdConfig.PostbidAdunitConfig?[] slots = [section.adunit_a, section.adunit_b, section.adunit_c];
        var used = slots.Select((slot, i) => (Slot: slot, Id: ids[i], Name: $"{chainKey}_adunit_{Slots[i]}"))
            .Where(static s => s.Slot is { enabled: true } && s.Id.Length > 0);
        foreach (var (slot, id, name) in used.OrderBy(static s => s.Slot!.order)) chain.Add(slot!, id, name);
        if (chain.Units.Count == 0) return null;
        OrvantaLog.Log(Tag, $"Floor units (persist_dynamic_multiplier={section.persist_dynamic_multiplier}, " +
            $"fail_apply_next_cycle={section.fail_apply_next_cycle}, mid_mult_retries={section.mid_mult_retries}): "
            + string.Join(", ", chain.Units.Select(static u => u.DynamicMultiplierEnabled
                ? FormattableString.Invariant($"[{u.Index}]{u.Id}(dynamic base={u.FloorMultiplier},min={u.MinMultiplier},max={u.MaxMultiplier},")
                    + FormattableString.Invariant($"stepUp={u.StepUp},stepDown={u.StepDown},")
                    + FormattableString.Invariant($"maxRetry={u.MaxRetryCount},maxConsecFail={u.MaxConsecutiveFailCycles})")
                : FormattableString.Invariant(
                    $"[{u.Index}]{u.Id}(mult={u.FloorMultiplier},maxRetry={u.MaxRetryCount},maxConsecFail={u.MaxConsecutiveFailCycles})"))));
        return chain;
    }

    private void Add(AdConfig.PostbidAdunitConfig slot, string id, string name)
    {
        var index = Units.Count;
        var isDynamic = index > 0 && slot is { max_multiplier: > 0.0, min_multiplier: > 0.0, step_up: > 0.0, step_down: > 0.0 }
            && slot.min_multiplier < slot.max_multiplier;
        var multiplier = Math.Max(0.0, slot.multiplier);
        if (isDynamic)
        {
            if (_config.persist_dynamic_multiplier && ReadMultiplier(name, slot.min_multiplier, slot.max_multiplier) is { } kept) multiplier = kept;
            multiplier = Clamp(multiplier, slot.min_multiplier, slot.max_multiplier);
        }
        Units.Add(new PostBidAdUnitState
        {
            Index = index, Id = id, PostbidAdUnitName = name, FloorMultiplier = multiplier,
            MaxRetryCount = slot.max_retry < 0 ? PostBidAdUnitState.Unlimited : Math.Max(1, slot.max_retry),
            MaxConsecutiveFailCycles = !_config.disable_unit_after_consecutive_fail_cycles ? 0 : index == 0 ? PostBidAdUnitState.Unlimited
                : slot.max_consecutive_fail_cycles,
            DynamicMultiplierEnabled = isDynamic, MinMultiplier = slot.min_multiplier, MaxMultiplier = slot.max_multiplier, StepUp = slot.step_up,
            StepDown = slot.step_down,
        });
    }

    // Which unit

    public PostBidAdUnitState? GetUnit(string? adUnitId) => Units.Find(u => u.Id == adUnitId);
    public PostBidAdUnitState? GetNextUnit(PostBidAdUnitState unit) => Units.ElementAtOrDefault(unit.Index + 1);
    public PostBidAdUnitState? GetPreviousUnit(PostBidAdUnitState unit) => unit.Index > 0 ? Units[unit.Index - 1] : null;

    /// <summary>Where a cycle of requests begins.</summary>
    public PostBidAdUnitState GetFirstUnit() => Units[_cycleStartIndex];

    /// <summary>The best film that is ready: first among those of the present cycle.</summary>
    public PostBidAdUnitState? GetReadyUnit(Func<string, bool> isReady) =>
        Units.FindLast(u => u.Index >= _cycleStartIndex && isReady(u.Id)) ?? Units.FindLast(u => isReady(u.Id));

    public PostBidAdUnitState? GetReadyUnitBefore(PostBidAdUnitState unit, Func<string, bool> isReady) =>
        Units.FindLast(u => u.Index < unit.Index && isReady(u.Id));
    public PostBidAdUnitState? GetMissingUnit(int from, Func<string, bool> isReady) => Units.Find(u => u.Index >= from && !isReady(u.Id));

    /// <summary>The next cycle begins at the unit that was shown last.</summary>
    public void SetCycleStartUnit(string adUnitId)
    {
        if (GetUnit(adUnitId) is not { } unit) return;
        _cycleStartIndex = unit.Index;
        OrvantaLog.Log(Tag, $"Next cycle will start from unit[{unit.Index}] {unit.Id}");
    }

    public void ResetCycle()
    {
        foreach (var unit in Units) unit.RetryAttempts = 0;
        OrvantaLog.Log(Tag, $"Cycle reset. Start index = {_cycleStartIndex}");
    }

    // Prices

    public void LoadWithEcpmFloor(string adUnitId, Action<string> loadAdFunc)
    {
        if (GetUnit(adUnitId) is { } unit && GetFloorPrice(unit) is { } price)
        {
            unit.LastLoadFloorMultiplier = unit.NormalMultiplier;
            OnApplyFloorPrice?.Invoke(unit.Id, RemoteConfig.GetInstance().Get("max_price_floor_extra_param_key", "jC7Fp"), price);
        }
        loadAdFunc(adUnitId);
    }

    private string? GetFloorPrice(PostBidAdUnitState unit)
    {
        var price = unit.NormalMultiplier * (GetPreviousUnit(unit)?.LastECPM ?? 0.0);
        return price > 0.0 ? price.ToString("0.00", CultureInfo.InvariantCulture) : null;
    }

    /// <summary>A later unit must have found more than the one before it.</summary>
    public bool IsEcpmValid(PostBidAdUnitState unit, double ecpm) => GetPreviousUnit(unit) is not { } previous
        || (previous.LastECPM > 0.0 && previous.LastECPM < ecpm);

    public void UpdateLastEcpm(PostBidAdUnitState unit, double ecpm)
    {
        if (ecpm <= 0.0 || !double.IsFinite(ecpm)) return;
        unit.LastECPM = ecpm;
        unit.RetryAttempts = unit.ConsecutiveFailCycles = 0;
        Step(unit, unit.StepUp);
        OrvantaLog.Log(Tag, FormattableString.Invariant($"Updated eCPM: unit[{unit.Index}] {unit.Id}: {ecpm:F4}"));
    }

    // Failures

    public bool IsUnitDisabledDueToConsecutiveFails(PostBidAdUnitState unit) => CountsFailCycles(unit)
        && unit.ConsecutiveFailCycles >= unit.MaxConsecutiveFailCycles;

    public void AddConsecutiveFailCycle(PostBidAdUnitState unit)
    {
        if (!CountsFailCycles(unit)) return;
        unit.ConsecutiveFailCycles++;
        OrvantaLog.Log(Tag, $"Unit[{unit.Index}] {unit.Id} consecutive fail cycles: {unit.ConsecutiveFailCycles}/{unit.MaxConsecutiveFailCycles}");
    }

    private bool CountsFailCycles(PostBidAdUnitState unit) => _config.disable_unit_after_consecutive_fail_cycles
        && unit is { Index: > 0, MaxConsecutiveFailCycles: >= 0 };

    /// <summary>Whether a unit that found nothing is asked once more; counts that attempt, and lowers the price of a unit that asks too much.</summary>
    public bool HasRetryAttemptsLeft(PostBidAdUnitState unit)
    {
        if (unit.Index == 0)
        {
            unit.RetryAttempts++;
            return true;
        }
        if (!unit.DynamicMultiplierEnabled || !unit.IsAboveMinMultiplier) return TakeRetry(unit);
        if (_config.mid_mult_retries && TakeRetry(unit)) return true;
        Step(unit, -unit.StepDown);
        if (_config.fail_apply_next_cycle) return false; // the lower price counts from the next cycle on
        unit.RetryAttempts = 0;
        return true;
    }

    private static bool TakeRetry(PostBidAdUnitState unit)
    {
        var isLeft = unit.MaxRetryCount == PostBidAdUnitState.Unlimited || unit.RetryAttempts < unit.MaxRetryCount;
        unit.RetryAttempts = isLeft ? unit.RetryAttempts + 1 : 0;
        return isLeft;
    }

    // Multipliers

    internal static double Normalize(double value) => value > 0.0 ? Math.Round(value, 4, MidpointRounding.AwayFromZero) : value;
    private static double Clamp(double value, double min, double max) => Math.Clamp(Normalize(value), Normalize(min), Normalize(max));

    private void Step(PostBidAdUnitState unit, double by)
    {
        if (!unit.DynamicMultiplierEnabled) return;
        unit.FloorMultiplier = Clamp(unit.FloorMultiplier + by, unit.MinMultiplier, unit.MaxMultiplier);
        if (_config.persist_dynamic_multiplier) Utils.SaveToFile(FileOf(unit.PostbidAdUnitName), unit.NormalMultiplier.ToString(CultureInfo.InvariantCulture));
    }

    private static string FileOf(string name) => FilePrefix + name["postbid_".Length..].Replace("_adunit_", "_", StringComparison.Ordinal);

    private static double? ReadMultiplier(string name, double min, double max)
    {
        var file = FileOf(name);
        if (!Utils.IsFileExists(file)) return null;
        if (double.TryParse(Utils.ReadFromFile(file), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && value > 0.0
            && value >= min && value <= max)
            return Normalize(value);
        Utils.SaveToFile(file, ""); // it was made for other bounds
        return null;
    }

    // Records

    /// <summary>What the record of a step tells of the unit.</summary>
    /// <param name="multiplier">Else the present one.</param>
    public void Describe(Ilrd ilrd, string adUnitId, double? multiplier = null, bool includesFloor = true)
    {
        if (GetUnit(adUnitId) is not { } unit) return;
        ilrd.adUnitName = unit.PostbidAdUnitName;
        if (!unit.DynamicMultiplierEnabled) return;
        var used = multiplier is { } given ? Normalize(given) : unit.NormalMultiplier;
        if (used <= 0.0) return;
        ilrd.floorMultiplier = used;
        if (!includesFloor || GetPreviousUnit(unit) is not { LastECPM: > 0.0 and var previous }) return;
        ilrd.previousEcpm = previous;
        ilrd.floorEcpm = previous * used;
    }

    /// <summary>Counts the failure that is just being reported.</summary>
    public void DescribeFailure(Ilrd ilrd, string adUnitId)
    {
        Describe(ilrd, adUnitId);
        if (GetUnit(adUnitId) is not { } unit) return;
        ilrd.consecutiveFailCycles = unit.ConsecutiveFailCycles + 1;
        ilrd.maxConsecutiveFailCycles = unit.MaxConsecutiveFailCycles;
    }

    /// <summary>The multiplier with which the film on the screen was loaded.</summary>
    public double? GetShownFloorMultiplier(string adUnitId) => GetUnit(adUnitId) is not { DynamicMultiplierEnabled: true } unit ? null
        : unit.LastLoadFloorMultiplier > 0.0 ? unit.LastLoadFloorMultiplier : unit.NormalMultiplier > 0.0 ? unit.NormalMultiplier : null;
}
