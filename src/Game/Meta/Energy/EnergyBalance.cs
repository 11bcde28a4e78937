using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>The energy that runs cost. It grows back with the time of the clock on the wall, also while the game is closed.</summary>
public sealed class EnergyBalance
{
    private const int BuiltInMax = 25, BuiltInGrowth = 3, BuiltInSeconds = 60;

    /// <summary>Of remote values: a new player keeps what he starts with for good, and a step that takes more than a day never comes.</summary>
    private const int MostMax = 1000, MostSeconds = 24 * 60 * 60;

    /// <summary>Unknown until a new player's first moment: he starts full, by the values of that moment.</summary>
    private int? _amount;

    public int Amount
    {
        get => _amount ??= Max;
        set => _amount = Math.Max(0, value);
    }

    /// <summary>UTC; the next step comes one interval later.</summary>
    public DateTime LastGrowth { get; set; } = Clock.UtcNow;

    /// <summary>Where growing back ends. Rewards may lift the balance above it.</summary>
    public int Max => ShopManager.Instance is { IsWeeklyAddActive: true } ? MaxWithBoost : UsualMax;
    public int UsualMax => Cap("max_energy", BuiltInMax);
    public int MaxWithBoost => Cap("max_energy_weeklyFree", 2 * UsualMax);

    public int Growth => RemoteConfig.GetInstance().GetInt("regen_amount", BuiltInGrowth, 1, MostMax);

    /// <summary>Seconds.</summary>
    public int Interval => RemoteConfig.GetInstance().GetInt("regen_interval", BuiltInSeconds, 1, MostSeconds);

    /// <summary>Until the next step.</summary>
    public TimeSpan UntilGrowth => LastGrowth.AddSeconds(Interval) - Clock.UtcNow;

    public event Action? Changed;

    /// <summary>Energy was paid for a run; tells how much.</summary>
    public event Action<int>? Used;

    /// <summary>Below the price of a run nobody could ever play again.</summary>
    private static int Cap(string key, int otherwise) =>
        RemoteConfig.GetInstance().GetInt(key, otherwise, EnergyTable.Runs[0].Energy, MostMax);

    internal void Load(SaveData data)
    {
        if (!data.isEnergySetted) return;
        Amount = data.energy;
        if (DateTime.TryParse(data.lastRegenDate, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var saved))
            LastGrowth = saved.ToUniversalTime();
    }

    internal void Save(SaveData data)
    {
        if (_amount is not { } amount) return;
        data.energy = amount;
        data.lastRegenDate = LastGrowth.ToString("o", CultureInfo.InvariantCulture);
        data.isEnergySetted = true;
    }

    /// <summary>Adds what has grown since the last time.</summary>
    public void Grow()
    {
        var (amount, most) = (Amount, Max);
        if (amount >= most) return;
        var elapsed = (Clock.UtcNow - LastGrowth).TotalSeconds;
        // The clock was set back: waiting for the old date could take years.
        if (elapsed < 0.0) LastGrowth = Clock.UtcNow;
        var interval = Interval;
        if (elapsed < interval) return;
        var steps = Math.Floor(elapsed / interval);
        var gain = (int)Math.Min(most - amount, Growth * steps);
        if (gain < 1) return;
        if (amount + gain < most) LastGrowth += TimeSpan.FromSeconds(interval * steps);
        Set(amount + gain);
    }

    public void Add(int amount)
    {
        var (old, most) = (Amount, Max);
        var now = (int)Math.Clamp((long)old + amount, 0L, int.MaxValue);
        if (now == old) return;
        if (old >= most && now < most) LastGrowth = Clock.UtcNow;
        Set(now);
    }

    /// <summary>Pays for a run. False when there is not enough.</summary>
    public bool TryUse(int amount)
    {
        if (Amount < amount) return false;
        Add(-amount);
        Used?.Invoke(amount);
        return true;
    }

    private void Set(int amount)
    {
        _amount = amount;
        SaveManager.Instance?.RequestSaveAfterMutation();
        Changed?.Invoke();
    }
}
