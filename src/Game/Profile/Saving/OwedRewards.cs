namespace Korvane.Game.Profile;

/// <summary>
/// Real amounts on their way to the player: an icon in flight, a chest falling, a panel not yet closed.
/// Whatever is still owed when the game closes is paid before the last save.
/// </summary>
public static class OwedRewards
{
    private static readonly List<OwedReward> All = [];

    /// <summary>The credit action may run while the game closes, so it must not need the flight's own objects.</summary>
    /// <param name="foresee">
    /// Writes the amount into the save only. It runs whenever the file is written meanwhile, and is taken back in memory: a program that
    /// is killed pays nothing afterwards.
    /// </param>
    public static OwedReward Add(float amount, Action<float> credit, Action<float>? foresee = null)
    {
        var owed = new OwedReward(amount, credit, foresee);
        if (amount <= 0f) return owed;
        All.Add(owed);
        // What it is paid for may be in the file already.
        if (foresee is not null) SaveManager.Instance?.RequestSaveAfterMutation();
        return owed;
    }

    /// <summary>An amount of a currency.</summary>
    public static OwedReward Add(float amount, CurrencyTypes type) =>
        Add(amount, part => CurrenciesHandler.Instance?.UpdateCurrency(part, type), part => Foresee(part, type));

    // For actions that foresee.
    public static void Foresee(float amount, CurrencyTypes type) =>
        SaveLoadManager.SetCurrency(type.ToString(), CurrenciesHandler.Currency.ReadSaved(type) + amount);

    public static void ForeseeEnergy(float amount)
    {
        SaveManager.Instance?.Data.energy += (int)amount;
    }

    internal static void ForeseeAll()
    {
        foreach (var owed in All)
        {
            try
            {
                owed.Foresee();
            }
            catch (Exception error)
            {
                Log.Error("a reward on its way into the save", error);
            }
        }
    }

    internal static void Settled(OwedReward owed) => All.Remove(owed);

    /// <summary>The last first: a film that doubles a run's loot counts before the run.</summary>
    internal static void PayAll()
    {
        while (All.Count > 0)
        {
            try
            {
                All[^1].PayRest();
            }
            catch (Exception error)
            {
                Log.Error("a reward that was owed", error);
            }
        }
    }

    internal static void Clear() => All.Clear();
}

/// <summary>One amount that is owed. It is paid once, whoever comes first.</summary>
public sealed class OwedReward
{
    private readonly Action<float> _credit;
    private readonly Action<float>? _foresee;

    internal OwedReward(float amount, Action<float> credit, Action<float>? foresee)
    {
        Left = Math.Max(0f, amount);
        (_credit, _foresee) = (credit, foresee);
    }

    public float Left { get; private set; }

    public void PayRest()
    {
        var amount = Left;
        Cancel();
        if (amount > 0f) _credit(amount);
    }

    internal void Foresee() => _foresee?.Invoke(Left);

    /// <summary>Nothing is owed any more, as when a run was reset.</summary>
    public void Cancel()
    {
        Left = 0f;
        OwedRewards.Settled(this);
    }
}
