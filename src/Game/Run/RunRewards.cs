namespace Korvane.Game.Run;

/// <summary>What a run has earned. Nothing here is paid before the player leaves the panel at its end, except what is marked as granted.</summary>
public sealed class RunRewards
{
    /// <summary>In the order in which they are paid. Other currencies are not counted.</summary>
    public static readonly CurrencyTypes[] Currencies =
    [
        CurrencyTypes.Coins, CurrencyTypes.Gem, CurrencyTypes.RedGem, CurrencyTypes.PetGem, CurrencyTypes.ShopGem,
        CurrencyTypes.RingCurrency, CurrencyTypes.EventPassCurrency,
    ];

    /// <summary>Of one kind in one run: what upgrades and remote values multiply grows without end, and twice as much must still be a number.</summary>
    private const int Most = 1_000_000_000;

    private readonly int[] _earned = new int[Enum.GetValues<CurrencyTypes>().Length];
    private readonly int[] _granted = new int[Enum.GetValues<CurrencyTypes>().Length];
    private readonly float[] _fractions = new float[Enum.GetValues<CurrencyTypes>().Length];

    public int Energy { get; private set; }

    /// <summary>Paid while the run went on.</summary>
    public int GrantedEnergy { get; private set; }
    public int CommonChests { get; private set; }
    public int EpicChests { get; private set; }
    public int CollectibleChests { get; private set; }

    public int this[CurrencyTypes type] => _earned[(int)type];
    public int Granted(CurrencyTypes type) => _granted[(int)type];

    public void Add(CurrencyTypes type, float amount, bool isGranted = false)
    {
        var whole = ToWhole(amount);
        if (whole <= 0 || !Currencies.Contains(type)) return;
        _earned[(int)type] = Sum(_earned[(int)type], whole);
        if (isGranted) _granted[(int)type] = Sum(_granted[(int)type], whole);
    }

    public void AddEnergy(int amount, bool isGranted = false)
    {
        Energy = Sum(Energy, Math.Max(0, amount));
        if (isGranted) GrantedEnergy = Sum(GrantedEnergy, Math.Max(0, amount));
    }

    private static int Sum(int earned, int more) => (int)Math.Min(Most, (long)earned + more);

    public void AddChests(ChestTypes type, int amount)
    {
        amount = Math.Max(1, amount);
        if (type == ChestTypes.skull) EpicChests += amount;
        else if (type == ChestTypes.collectible) CollectibleChests += amount;
        else CommonChests += amount;
    }

    public void Clear()
    {
        Array.Clear(_earned);
        Array.Clear(_granted);
        Array.Clear(_fractions);
        Energy = GrantedEnergy = CommonChests = EpicChests = CollectibleChests = 0;
    }

    /// <summary>
    /// What a pickup pays. Its fraction goes over to the next one, or a few percent more coins would be lost in the rounding of each enemy.
    /// </summary>
    public int TakeWhole(CurrencyTypes type, float amount)
    {
        if (!(amount > 0f && float.IsFinite(amount))) return 0;
        amount += _fractions[(int)type];
        var whole = ToWhole(amount);
        _fractions[(int)type] = whole < Most ? amount - whole : 0f;
        return whole;
    }

    /// <summary>Halves go to the even neighbour; a negative or impossible amount is 0.</summary>
    public static int ToWhole(float amount) => amount > 0f && float.IsFinite(amount) ? (int)Math.Min(Most, MathF.Round(amount)) : 0;
}
