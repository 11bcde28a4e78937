/*
 * Sells the three upgrades and moves the ladder along with the saved total. UpgradeIncrementals
 * buys through a button, pays a point if the total has reached one, and then starts FillSlider,
 * which runs on into ScrollBack when the bar is full. The saved total decides the place on the
 * ladder and the saved levels decide when a cycle ends, so Place can rebuild the screen from them
 * at any time. Saving and paying are done before the animation, which can therefore be cut off
 * without losing a prize.
 */
namespace Korvane.Game.Meta;

/// <summary>
/// The ladder of the league: three upgrades for gems, a prize or a step up in the league after every ten of them,
/// and new prices and steps after every thirty.
/// </summary>
public class TalentUpgradeSystem : Component
{
    /// <summary>Canvas units between two points of the ladder, and upgrades between them.</summary>
    public const float PointDistance = 1000f;
    /// <summary>
    /// A whole number on purpose: dividing the total by it gives the points passed, and the
    /// remainder gives the upgrades towards the next.
    /// </summary>
    public const int UpgradesPerPoint = 10;

    private const float FillSpeed = 10f, ScrollSpeed = 1.65f;

    private static TalentUpgradeSystem? _instance;

    public List<IncrementalButtons> incrementalButtons = [];
    public Label? generalTalentTitle, textTotalTalentValue;
    public Slider? slider;
    public required UiNode holderUiobje;
    public required Func<UiNode, TalentUiPreviewPoint> pointTemplate;
    public List<TalentUiPreviewPoint> allTalentUi = [];
    public Label? damageStat, hpStat, defenceStat;

    /// <summary>Stands in place of the bar when no point is left to fill.</summary>
    public Label? endText;

    /// <summary>
    /// Set for as long as a fill or the scroll after it is unfinished. OnDisable takes a value here
    /// as the sign that it interrupted one.
    /// </summary>
    private Routine? _sliderRoutine;

    /// <summary>False while a point is being completed.</summary>
    private bool _isDeactiveButtons = true;

    public static TalentUpgradeSystem? Instance => Scene.Cached(ref _instance, includeInactive: true);

    private static PellowickTalentDB? Ladder => GameManager.Instance?.pellyTalentDB;
    private static int Total => SaveLoadManager.GetTotalTalentUpgrade();

    /// <summary>Also before the screen was opened for the first time.</summary>
    public bool IsPurchaseActive => Ladder is { } ladder && CurrenciesHandler.Instance?.CanBuy(ladder.GetPriceValue(Total), CurrencyTypes.Gem) == true;

    protected override void OnEnable() => SetStats();

    protected override void Start()
    {
        CurrenciesHandler.Instance?.AddCurrencyOnChangedAction(CurrencyTypes.Gem, CheckUpgradeInteract);
        if (Ladder is { } ladder) TalentUiPreviewPoint.BuildLadder(ladder, holderUiobje, pointTemplate, allTalentUi);
        // Point 0 lies one distance up, at 1000, because the ladder starts at 0 upgrades and the
        // first point needs ten.
        for (var i = 0; i < allTalentUi.Count; i++) allTalentUi[i].Node.At(Dock.Center, 0f, (i + 1) * PointDistance);
        // Loads prices and amounts for the present cycle; the next call loads them again only if
        // that cycle turns out to be full.
        foreach (var button in incrementalButtons) button.LoadButtonValues();
        StartNextCycleIfFull(); // the program may have ended before it could
        Place();
        SetTitle(TalentTitleUtility.GetGeneralTalentTitle(Total));
    }

    /// <summary>
    /// Removes the very handler that Start added, so that gem changes no longer reach a destroyed
    /// screen.
    /// </summary>
    protected override void OnDestroy() => CurrenciesHandler.Instance?.RemoveCurrencyOnChangedAction(CurrencyTypes.Gem, CheckUpgradeInteract);

    /// <summary>A screen closed in the middle of a completion shows its end when it is opened again.</summary>
    protected override void OnDisable()
    {
        // With no animation under way the screen already shows its final state.
        if (_sliderRoutine is null) return;
        _sliderRoutine = null;
        StartNextCycleIfFull();
        Place();
    }

    /// <summary>
    /// Sets at once what the animation would end with. A total of 37 puts the holder at -3000, as
    /// 37 / 10 drops the fraction, and the slider at 0.7.
    /// </summary>
    private void Place()
    {
        _isDeactiveButtons = true;
        holderUiobje.Position = holderUiobje.Position with { Y = -(Total / UpgradesPerPoint) * PointDistance };
        slider?.Value = Total % UpgradesPerPoint / (float)UpgradesPerPoint;
        textTotalTalentValue?.Text = Total.ToUnitString();
        ShowNearPoints();
        CheckUpgradeInteract();
    }

    /// <summary>The ladder has hundreds of points, and three of them are in sight.</summary>
    private void ShowNearPoints()
    {
        // Index of the point now being filled. At 37 upgrades it is 3, so the points 1 to 5 are
        // switched on.
        var next = Total / UpgradesPerPoint;
        for (var i = 0; i < allTalentUi.Count; i++) allTalentUi[i].Node.Visible = Math.Abs(i - next) <= 2;
        // With 40 points the end comes at 400 upgrades, when next is 40. An empty ladder does not
        // count as finished.
        var isAtTheEnd = allTalentUi.Count > 0 && next >= allTalentUi.Count;
        endText?.Visible = isAtTheEnd;
        slider?.Object.SetActive(!isAtTheEnd);
    }

    public void SetTitle(string title)
    {
        generalTalentTitle?.Text = title;
    }

    public void SetStats()
    {
        if (PlayerStatController.instance is not { } stats) return;
        damageStat?.Text = stats.Damage.ToUnitString();
        hpStat?.Text = stats.MaxHP.ToUnitString();
        defenceStat?.Text = stats.Shield.ToUnitString();
    }

    public void CheckUpgradeInteract()
    {
        // The flag goes in as isEnabled, so true lets the buttons work, against what its name
        // suggests.
        foreach (var button in incrementalButtons) button.SetIncButton(_isDeactiveButtons);
    }

    public void UpgradeIncrementals(int buttonIndex)
    {
        // A refused purchase changes nothing, so nothing below may run: CompleteCheck would
        // otherwise call on a point again while the total still stands on its mark.
        if (!incrementalButtons[buttonIndex].UpgradeInc()) return;
        CompleteCheck(); // the tenth upgrade reaches the file together with its point
        // A quick second purchase replaces the running fill, and the new one goes on from wherever
        // the slider stands.
        _sliderRoutine?.Stop();
        var routine = StartRoutine(FillSlider());
        // A routine that is not running on return is not kept, or OnDisable would take it for an
        // interrupted one.
        _sliderRoutine = routine.IsRunning ? routine : null;
        SetStats();
        SetTitle(TalentTitleUtility.GetGeneralTalentTitle(Total));
    }

    private IEnumerator<Wait> FillSlider()
    {
        var total = Total;
        textTotalTalentValue?.Text = total.ToUnitString();
        var from = slider?.Value ?? 0f;
        var part = total % UpgradesPerPoint;
        // A remainder of 0 means a filled point, except at a total of 0. So 20 fills the bar to 1,
        // while 23 fills it to 0.3.
        var isFull = total > 0 && part == 0;
        var to = isFull ? 1f : part / (float)UpgradesPerPoint;
        if (isFull)
        {
            // Holds back further purchases while the full bar is shown and before the ladder
            // starts to move.
            _isDeactiveButtons = false;
            CheckUpgradeInteract();
        }
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * FillSpeed;
            // The last frame can carry t past 1; the clamp makes the slider stop exactly at its
            // target.
            slider?.Value = from + (to - from) * Math.Clamp(t, 0f, 1f);
            yield return default;
        }
        if (!isFull)
        {
            _sliderRoutine = null;
            yield break;
        }
        // The field is cleared only after the scroll, so closing the screen during it still leads
        // to Place.
        yield return Wait.For(ScrollBack());
        _sliderRoutine = null;
    }

    /// <summary>Pays the point that the last ten upgrades have filled.</summary>
    public void CompleteCheck()
    {
        // A total of 30 gives index 2, the third point, and a total of 0 gives -1, which is turned
        // away like an index past the last point. No record of payment is kept here, so call it
        // once after each purchase.
        var index = Total / UpgradesPerPoint - 1;
        if (Total % UpgradesPerPoint == 0 && index >= 0 && index < allTalentUi.Count) allTalentUi[index].CompletedPrize();
    }

    private IEnumerator<Wait> ScrollBack()
    {
        yield return Wait.Seconds(0.5f);
        _isDeactiveButtons = true;
        // The total has already passed the point, so this brings in the next ones before they
        // scroll into sight, or swaps the bar for the end text.
        ShowNearPoints();
        var from = holderUiobje.Position;
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta * ScrollSpeed);
            // Measured from the fixed start rather than added up frame by frame. As t is capped at
            // 1, the holder ends exactly one distance lower while the slider empties in step.
            holderUiobje.Position = from - new Vector2(0f, PointDistance * t);
            slider?.Value = 1f - t;
            yield return default;
        }
        StartNextCycleIfFull();
        yield return Wait.Seconds(0.25f);
        CheckUpgradeInteract();
    }

    private void StartNextCycleIfFull()
    {
        var sum = incrementalButtons.Sum(static b => b.Level);
        Log.Info($"valueTalentup = {sum}");
        // No level goes above 10 here, so three buttons reach 30 only when all are full. Without
        // the test for an empty list, 0 < 0 would be false and an empty cycle would count as full.
        if (incrementalButtons.Count == 0 || sum < incrementalButtons.Count * IncrementalButtons.MaxLevel) return;
        foreach (var button in incrementalButtons) button.ResetButton();
        foreach (var button in incrementalButtons) button.LoadButtonValues();
    }

    /// <summary>One of the three upgrades.</summary>
    public sealed class IncrementalButtons
    {
        public const int MaxLevel = 10;

        public required int id;
        public required KitButton button;
        public Picture? glowImage;
        public Animator? anim;
        public UiConfetti? particle;
        public Label? priceText, levelText, statValueText;
        public UiNode? priceIcon;

        /// <summary>What the next upgrade adds.</summary>
        public Label? increaseText;

        /// <summary>
        /// Fixed by LoadButtonValues and kept until it is called again, so a price stays the same
        /// through a cycle although the total grows.
        /// </summary>
        private int _price, _increaseAmounth;

        public int GetPrice => _price;
        internal int Level => SaveLoadManager.GetTalentIncrmeental(id);

        public void LoadButtonValues()
        {
            // The total chooses the price and amount, so the levels may be reset without bringing
            // old prices back. Without a ladder both fall back to 1.
            _price = Ladder?.GetPriceValue(Total) ?? 1;
            _increaseAmounth = Ladder?.GetIncreaseValue(Total, id) ?? 1;
            increaseText?.Text = $"+{_increaseAmounth.ToUnitString()}";
            SetIncButton(true);
        }

        /// <summary>Green can be bought now, the quiet face not, and gold is at its best.</summary>
        public void SetIncButton(bool isEnabled)
        {
            var level = Level;
            var canPay = CurrenciesHandler.Instance?.CanBuy(_price, CurrencyTypes.Gem) == true;
            var isMax = level >= MaxLevel;
            // The caller's permission is only one of three conditions; a button too dear or at its
            // best stays off regardless.
            button.Interactable = isEnabled && canPay && !isMax;
            glowImage?.Visible = button.Interactable;
            button.IsChosen = isMax;
            levelText?.Text = $"Lv.{level}";
            // What this cycle has added so far: level 4 with an amount of 5 shows +20.
            statValueText?.Text = $"+{(level * _increaseAmounth).ToUnitString()}";
            priceIcon?.Visible = !isMax;
            // Only the price label is handled below, so anything that must work without one
            // belongs above.
            if (priceText is null) return;
            priceText.Text = isMax ? "MAX LVL" : _price.ToUnitString();
            priceText.Colour = isMax || canPay ? Yellow : Red;
        }

        private static readonly Colour Yellow = new(1f, 235f / 255f, 4f / 255f), Red = new(1f, 0f, 0f);

        /// <summary>False when it cannot be paid or is at its best.</summary>
        public bool UpgradeInc()
        {
            // The level is tested first so that no gems are spent at the maximum. RaiseLevel is
            // handed to Buy as the action of the purchase, and a missing handler counts as a
            // refusal.
            if (Level >= MaxLevel || CurrenciesHandler.Instance?.Buy((long)_price, CurrencyTypes.Gem, RaiseLevel) != true) return false;
            AudioManager.Instance?.ClickPlay();
            AudioManager.Instance?.TalenPurchaseSound();
            FxManager.instance?.PlaySoftHaptic();
            particle?.Play();
            SetIncButton(true);
            PowerHandler.Instance?.RefreshTotalPowerWithChange();
            return true;
        }

        /// <summary>
        /// Total and level both go up by one. The total runs on over all cycles, while the level
        /// counts only within the present one.
        /// </summary>
        private void RaiseLevel()
        {
            GameManager.Instance?.playerDB.AddRoomStat(PlayerDB.GetTalentIncrementStatType(id), _increaseAmounth);
            SaveLoadManager.SetTotalTalentUpgrade(Total + 1);
            SaveLoadManager.SetTalentIncrmeental(id, Level + 1);
        }

        public void ResetButton()
        {
            anim?.SetTrigger(AnimatorHashHolder.PopHash);
            // Clears the level alone; the stat already added and the total stay as they are.
            SaveLoadManager.SetTalentIncrmeental(id, 0);
        }
    }
}
