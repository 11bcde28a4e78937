/*
 * Sells levels of the stats in Owned.Stats for one currency. Each StatUnit ties a Stat to its
 * StatUI row; OnCreate sets the units up, and OnEnable subscribes to the currency, so that a
 * change in it redraws all rows. A click runs from StatUI through StatUnit.Buy to
 * CurrenciesHandler, whose callback raises the price and the level.
 */
using System.Globalization;

namespace Zelk.Stats;

/// <summary>Sells the coach's lessons, a row for each stat.</summary>
public class StatsHandler : Component
{
    private static StatsHandler? _instance;
    private CurrenciesHandler? _purse;

    public required StatUnit[] stats;
    /// <summary>
    /// Has to stay the same while the component is enabled, because OnDisable unsubscribes under
    /// the value it finds then.
    /// </summary>
    public CurrencyTypes BuyCurrencyType { get; set; } = CurrencyTypes.Gem;

    public static StatsHandler? Instance => Scene.Cached(ref _instance, includeInactive: true);

    protected override void OnCreate()
    {
        _instance = this;
        // Has to be done before the first UpdateUI or CanBuy, which read the stat and the owner
        // set here.
        foreach (var unit in stats) unit.Init(this);
    }

    protected override void OnEnable()
    {
        (_purse = CurrenciesHandler.Instance)?.AddCurrencyOnChangedAction(BuyCurrencyType, UpdatePurchaseUI);
        UpdatePurchaseUI();
    }

    protected override void OnDisable() => _purse.Live()?.RemoveCurrencyOnChangedAction(BuyCurrencyType, UpdatePurchaseUI);

    public void UpdatePurchaseUI()
    {
        foreach (var unit in stats) unit.UpdateUI();
    }

    /// <summary>A row's settings. Its price begins anew with every start of the game.</summary>
    public sealed class StatUnit(StatTypes statType, StatUI statUI)
    {
        private StatsHandler _owner = null!;
        private Stat _stat = null!;

        public string prefix = "";

        /// <summary>Of the effect, where it is shown.</summary>
        public float UITextMultiplier = 1f;

        /// <summary>Added to the shown values, and to the price with every purchase.</summary>
        public float offset;
        public bool isUsingUnitText;
        public float price;

        private bool IsFull => statType == StatTypes.Defence && PlayerStatController.IsDefenceFull;

        /// <summary>
        /// Without a CurrenciesHandler the comparison with true gives false, so nothing can be
        /// bought.
        /// </summary>
        public bool CanBuy => !_stat.IsMaxedOut && !IsFull && CurrenciesHandler.Instance?.CanBuy(price, _owner.BuyCurrencyType) == true;

        internal void Init(StatsHandler owner)
        {
            _owner = owner;
            _stat = Owned.Stats.GetStat(statType) ?? throw new InvalidOperationException($"Nobody teaches {statType}.");
            // With a price of 10, an offset of 5 and 2 lessons it comes to 20, just what two
            // purchases would have left. It adds to price, so Init may run only once for a unit.
            price += offset * _stat.Lessons; // this scene is not the first of the session
            statUI.Init(_stat);
            statUI.onPurchased += Buy;
        }

        public void UpdateUI()
        {
            _stat.GetEffectValues(out var from, out var to);
            statUI.SetFromToTexts(prefix + TextOf(from), prefix + TextOf(to));
            statUI.UpdateUI(price, _owner.BuyCurrencyType, CanBuy, IsFull);
        }

        /// <summary>
        /// With offset 0 and multiplier 1, an effect of 12.34 is shown as 12.3, with the decimal
        /// sign of the player's culture.
        /// </summary>
        private string TextOf(float effect)
        {
            var shown = offset + UITextMultiplier * effect;
            return isUsingUnitText ? shown.ToUnitString() : shown.ToString("F1", CultureInfo.CurrentCulture);
        }

        public void Buy()
        {
            // Asked again here, since the row may have been drawn before the balance or the level
            // changed.
            if (!CanBuy) return;
            CurrenciesHandler.Instance!.Buy((long)price, _owner.BuyCurrencyType, () =>
            {
                // Raised before Upgrade, which fires OnStatChanged: its listeners already find the
                // new price.
                price += offset;
                Owned.Stats.Upgrade(_stat);
            });
            statUI.OnPurchasedSucceeded();
        }
    }
}
