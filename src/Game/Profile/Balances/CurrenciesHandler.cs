namespace Korvane.Game.Profile;

/// <summary>
/// Owns all balances and flies rewards to them. There is one for the whole session.
/// Whatever has a price is bought through <see cref="Buy"/>.
/// </summary>
public partial class CurrenciesHandler : Component
{
    private static CurrenciesHandler? _instance;

    public Currency[] currencies = CurrencyTable.Create();

    private int _openSaveBatches;

    /// <summary>Raised after every change of any currency, also by 0.</summary>
    public event Action? OnCurrencyChanged;

    public static CurrenciesHandler? Instance => Scene.Cached(ref _instance);
    public static CurrenciesHandler? GetInstance() => Instance;

    /// <summary>Real rewards still fly; their amounts are not all in the save yet.</summary>
    public bool HasPendingCurrencySaveBatches => _openSaveBatches > 0;
    public bool HasPendingFloatingRewardSaveBatches => HasPendingCurrencySaveBatches;

    /// <summary>One currency: its balance and how it looks on the way to the player.</summary>
    public sealed class Currency
    {
        private const string OldRedGemName = "GreenGem";

        public required CurrencyTypes type;
        public string name = "";
        public string icon = "";

        /// <summary>Builds the thing that lies in the ring. Without one the currency never drops there.</summary>
        public Func<Transform, DroppedPickup>? pickupTemplate;

        internal Pool<DroppedPickup>? spawnedObjs;
        private string _lastDisplayedAmount = "";

        /// <summary>Single precision: whole amounts are exact up to 16,777,216.</summary>
        public float amount { get; private set; }

        public event Action? OnChanged;

        internal void Load() => amount = ReadSaved(type);

        /// <summary>Red gems were once stored as green ones; the old entry goes with the first change, or it would come back after spending all.</summary>
        internal static float ReadSaved(CurrencyTypes type)
        {
            var saved = SaveLoadManager.GetCurrency(type.ToString());
            return type == CurrencyTypes.RedGem && saved <= 0f ? SaveLoadManager.GetCurrency(OldRedGemName) : saved;
        }

        private void Save()
        {
            SaveLoadManager.SetCurrency(type.ToString(), amount);
            if (type == CurrencyTypes.RedGem && SavePrefs.HasKey("Currency_" + OldRedGemName)) SavePrefs.DeleteKey("Currency_" + OldRedGemName);
        }

        /// <summary>Nobody hears of it yet.</summary>
        internal void Add(float change)
        {
            amount += change;
            Save();
        }

        internal void Tell(bool playAnim, bool isNew = true)
        {
            if (isNew) RefreshAmountTexts();
            OnChanged?.Invoke();
            if (playAnim) CurrencyCounter.Pop(type);
        }

        internal void Update(float change, bool playAnim, bool fromStart)
        {
            if (fromStart) amount += change;
            else if (change != 0f) Add(change); // before anybody hears of it: a listener's fault must not cost the player the money
            Tell(playAnim, isNew: change != 0f || fromStart); // 0 comes with every pickup
        }

        private void RefreshAmountTexts()
        {
            var text = amount.ToUnitStringWzeros();
            if (text == _lastDisplayedAmount) return;
            _lastDisplayedAmount = text;
            CurrencyCounter.Write(type, text);
        }
    }

    protected override void OnCreate()
    {
        if (_instance.Live() is { } other && other != this)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        Object.IsKept = true;
        BuildIconLayer();
        var pickups = new SceneObject("World Currency Pool", Transform).Transform;
        foreach (var currency in currencies)
        {
            if (currency.pickupTemplate is { } build) currency.spawnedObjs = new Pool<DroppedPickup>(() => build(pickups));
            currency.Load();
            UpdateCurrency(0f, currency.type, fromStart: true, playAnim: false);
        }
    }

    protected override void OnDestroy()
    {
        if (_instance != this) return;
        _instance = null;
        for (; _openSaveBatches > 0; _openSaveBatches--) SaveManager.Instance?.EndMutationSaveBatch();
    }

    private Currency Find(CurrencyTypes type)
    {
        foreach (var currency in currencies)
            if (currency.type == type) return currency;
        throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such currency.");
    }

    /// <summary>
    /// Takes the price, gives the thing, and only then tells of the new balance: whoever hears of it finds the thing granted. False, and
    /// nothing happens, when there is too little. A thing that could not be given costs nothing.
    /// </summary>
    public bool Buy(float price, CurrencyTypes type, Action grant, bool playAnim = false)
    {
        var currency = Find(type);
        if (!(price >= 0f && currency.amount >= price)) return false;
        currency.Add(-price);
        try
        {
            grant();
        }
        catch
        {
            currency.Add(price);
            throw;
        }
        currency.Tell(playAnim);
        OnCurrencyChanged?.Invoke();
        return true;
    }

    /// <summary>For what is earned. A price is paid through <see cref="Buy"/>.</summary>
    public void UpdateCurrency(long amount, CurrencyTypes type, bool fromStart = false, bool playAnim = false) =>
        UpdateCurrency((float)amount, type, fromStart, playAnim);

    public void UpdateCurrency(float amount, CurrencyTypes type, bool fromStart = false, bool playAnim = false)
    {
        Find(type).Update(amount, playAnim, fromStart);
        OnCurrencyChanged?.Invoke();
    }

    public float GetAmount(CurrencyTypes type) => Find(type).amount;
    public bool CanBuy(float amount, CurrencyTypes type) => GetAmount(type) >= amount;
    public string GetCurrencyIcon(CurrencyTypes type) => Find(type).icon;
    public string GetCurrencyName(CurrencyTypes type) => Find(type).name;
    public void AddCurrencyOnChangedAction(CurrencyTypes type, Action handler) => Find(type).OnChanged += handler;
    public void RemoveCurrencyOnChangedAction(CurrencyTypes type, Action handler) => Find(type).OnChanged -= handler;

    /// <summary>Joins the saves of a reward that is paid in pieces into one. Each piece calls its returned action when it has arrived.</summary>
    public Action? BeginCurrencySaveBatchOperation(bool shouldBatch)
    {
        if (!shouldBatch || SaveManager.Instance is not { } saveManager) return null;
        _openSaveBatches++;
        saveManager.BeginMutationSaveBatch();
        var isOpen = true;
        return () =>
        {
            if (!isOpen) return;
            isOpen = false;
            _openSaveBatches = Math.Max(0, _openSaveBatches - 1);
            SaveManager.Instance?.EndMutationSaveBatch();
        };
    }
}
