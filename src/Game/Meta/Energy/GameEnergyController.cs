/*
 * Lets the player pick one of the stops for the next run and starts the run at that stop's cost.
 * The slider and the two step buttons lead to SetEnergyValue, which clamps the index, brings
 * slider, buttons and stops in line with it and then redraws the start area. Which start button
 * shows depends on the balance of EnergyHandler, so a change of energy redraws it too. OnCreate
 * hooks up the widgets, OnEnable the energy event, and Start takes over the position the slider
 * already has.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>Once energy counts, it takes the place of the plain call to start: more energy for a run means more rewards from it.</summary>
public class GameEnergyController : Singleton<GameEnergyController>
{
    /// <summary>
    /// Indexes into sliderStops, not amounts of energy; what a stop costs stands in the stop
    /// itself. An index without an entry in the list yields no stop, and then neither start button
    /// is shown.
    /// </summary>
    public const int MinEnergyValue = 0, MaxEnergyValue = 4;

    /// <summary><see cref="CanIncreaseWithEnoughEnergy"/> has changed.</summary>
    public static event Action? IncreaseButtonInteractableChanged;

    public UiNode? regularStarterParent, energyMultiplierParent;
    public Slider? energySlider;
    public KitButton? decreaseButton, increaseButton;

    /// <summary>The second one stands in the place of the first while the energy does not suffice.</summary>
    public KitButton? startEnergyBtn, energyBtnDeactive;
    public Label? startEnergy, needEnergyForDeactifBtn;

    /// <summary>Five, in the order of the slider.</summary>
    public List<GameEnergySliderStop> sliderStops = [];

    /// <summary>
    /// The state last announced, against which the next one is compared so that listeners hear of
    /// changes only, unless the call is forced.
    /// </summary>
    private bool lastCanIncreaseWithEnoughEnergy;
    /// <summary>
    /// The handler that OnEnable subscribed to, kept so that OnDisable unsubscribes from that same
    /// one.
    /// </summary>
    private EnergyHandler? _energy;

    public int CurrentEnergyValue { get; set; }

    public GameEnergySliderStop? CurrentStop => GetStop(CurrentEnergyValue);
    public GameEnergySliderStop? GetCurrentStop() => CurrentStop;
    /// <summary>
    /// With no stop at the current index this is 0, not 1.
    /// </summary>
    public float CurrentMultiplier => CurrentStop?.multiplier ?? 0f;
    public int CurrentEnergyAmount => CurrentStop?.energyAmount ?? 0;

    public Transform? IncreaseButtonTransform => increaseButton?.Transform;
    public Transform? StartEnergyButtonTransform => startEnergyBtn?.Transform;
    public bool IsStartEnergyButtonActive => startEnergyBtn is { Object.ActiveInHierarchy: true };
    public bool IsIncreaseButtonInteractable => increaseButton is { Interactable: true, Object.ActiveInHierarchy: true };
    /// <summary>
    /// At the highest stop the button is not interactable, and an index past the list has no stop,
    /// so both ends give false. Otherwise the balance must reach minEnergyNeed of the next stop,
    /// not of the current one.
    /// </summary>
    public bool CanIncreaseWithEnoughEnergy => IsIncreaseButtonInteractable && CanStartWithSliderValue(CurrentEnergyValue + 1);

    private GameEnergySliderStop? GetStop(int index) => index >= 0 && index < sliderStops.Count ? sliderStops[index] : null;

    public static int GetCurrentEnergy() => EnergyHandler.GetInstance()?.Energy ?? 0;
    public static bool IsEnergyUnlocked() => GameManager.Instance is not null && SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey);
    public int GetSliderValue() => energySlider is null ? 0 : ToStop(energySlider.Value);
    public bool CanStartWithSliderValue(int index) => GetStop(index) is { } stop && GetCurrentEnergy() >= stop.minEnergyNeed;

    /// <summary>
    /// Halves go to the even number: 2.4 and 2.5 both give 2, while 3.5 gives 4. What lies outside
    /// the range is clamped, so 7 gives 4.
    /// </summary>
    private static int ToStop(float value) => Math.Clamp((int)MathF.Round(value), MinEnergyValue, MaxEnergyValue);

    protected override void OnCreate()
    {
        base.OnCreate();
        if (energySlider is not null)
        {
            (energySlider.Min, energySlider.Max, energySlider.WholeNumbers) = (MinEnergyValue, MaxEnergyValue, true);
            // Subscribed after the range is set, so that a value moved by the new limits does not
            // count as a choice of the player.
            energySlider.Changed += OnSliderValueChanged;
        }
        decreaseButton?.Clicked += DecreaseEnergyValue;
        increaseButton?.Clicked += IncreaseEnergyValue;
        startEnergyBtn?.Clicked += StartLevelWithSelectedEnergy;
    }

    protected override void OnEnable()
    {
        if ((_energy = EnergyHandler.GetInstance()) is { } energy) energy.OnEnergyChange += RefreshStartState;
        RefreshStartState();
        // Forced, because listeners may have missed what happened while this was disabled.
        NotifyIncreaseButtonInteractableChangedIfNeeded(force: true);
    }

    protected override void Start()
    {
        SetEnergyValue(GetSliderValue());
        RefreshStarterGroups();
    }

    /// <summary>For developers: U opens what a player has after six chapters; a restart shows all of it.</summary>
    protected override void Update()
    {
        if (!Developer.Pressed(Key.U)) return;
        foreach (var key in (string[])[GameManager.EnergyPanelUnlockKey, GameManager.ShopPanelUnlockKey, PiggyBankController.PiggyBankUnlockSaveKey])
            SaveLoadManager.SetUnlocked(key);
        // A player already past chapter 6 keeps the higher chapter.
        SaveLoadManager.SetChapter(Math.Max(6, SaveLoadManager.GetChapter()));
        RefreshStartState();
    }

    protected override void OnDisable()
    {
        if (_energy.Live() is { } energy) energy.OnEnergyChange -= RefreshStartState;
    }

    protected override void OnDestroy()
    {
        energySlider?.Changed -= OnSliderValueChanged;
        decreaseButton?.Clicked -= DecreaseEnergyValue;
        increaseButton?.Clicked -= IncreaseEnergyValue;
        startEnergyBtn?.Clicked -= StartLevelWithSelectedEnergy;
    }

    public void OnSliderValueChanged(float value) => SetEnergyValue(ToStop(value));
    public void IncreaseEnergyValue() => SetEnergyValue(CurrentEnergyValue + 1);
    public void DecreaseEnergyValue() => SetEnergyValue(CurrentEnergyValue - 1);

    public void SetEnergyValue(int index)
    {
        CurrentEnergyValue = Math.Clamp(index, MinEnergyValue, MaxEnergyValue);
        // Set without notice, or the slider would call back into this method. A slider that
        // already rounds to this stop is left alone.
        if (energySlider is not null && ToStop(energySlider.Value) != CurrentEnergyValue) energySlider.SetWithoutNotify(CurrentEnergyValue);
        decreaseButton?.Interactable = CurrentEnergyValue > MinEnergyValue;
        increaseButton?.Interactable = CurrentEnergyValue < MaxEnergyValue;
        // Must follow the two lines above, since the check reads whether the increase button is
        // interactable.
        NotifyIncreaseButtonInteractableChangedIfNeeded(force: false);
        for (var i = 0; i < sliderStops.Count; i++)
        {
            sliderStops[i].SetSelected(i == CurrentEnergyValue);
            sliderStops[i].RefreshText();
        }
        RefreshStartState();
    }

    private void RefreshStarterGroups()
    {
        var isUnlocked = IsEnergyUnlocked();
        energyMultiplierParent?.Visible = isUnlocked;
        regularStarterParent?.Visible = !isUnlocked;
        // Checked again here because showing or hiding a group can change whether the increase
        // button is active in the hierarchy.
        NotifyIncreaseButtonInteractableChangedIfNeeded(force: false);
    }

    private void RefreshStartState()
    {
        RefreshStarterGroups();
        var stop = CurrentStop;
        // The offer depends on minEnergyNeed, while the cost is energyAmount; a stop that costs 2
        // and needs 5 is not offered at a balance of 4.
        var canStart = stop is not null && GetCurrentEnergy() >= stop.minEnergyNeed;
        startEnergyBtn?.Visible = canStart;
        energyBtnDeactive?.Visible = stop is not null && !canStart;
        if (stop is null) return;
        startEnergy?.Text = string.Create(CultureInfo.InvariantCulture, $"START - {stop.energyAmount}");
        if (needEnergyForDeactifBtn is not null)
            needEnergyForDeactifBtn.Text = string.Create(CultureInfo.InvariantCulture, $"NEED - {Math.Max(0, stop.minEnergyNeed)}");
    }

    private void NotifyIncreaseButtonInteractableChangedIfNeeded(bool force)
    {
        var canIncrease = CanIncreaseWithEnoughEnergy;
        if (!force && canIncrease == lastCanIncreaseWithEnoughEnergy) return;
        // Stored before the event goes out, so a listener that leads back here finds the state
        // already known and sets off no second round.
        lastCanIncreaseWithEnoughEnergy = canIncrease;
        IncreaseButtonInteractableChanged?.Invoke();
    }

    /// <summary>Begins a run as the button of the fight tab does.</summary>
    public static void StartRun()
    {
        if (IsEnergyUnlocked() && Instance is { } choice) choice.StartLevelWithSelectedEnergy();
        else InGameUI.instance?.StartLevel();
    }

    public void StartLevelWithSelectedEnergy()
    {
        if (CurrentStop is not { } stop) return;
        // Compares with the cost, not with minEnergyNeed. A balance below the cost starts nothing
        // and only redraws the buttons.
        if (GetCurrentEnergy() < stop.energyAmount) RefreshStartState();
        else InGameUI.instance?.StartLevel(stop.energyAmount);
    }

    /// <summary>The last run may have cost what the next one needs.</summary>
    public void RefreshForSoftRestart()
    {
        // From stop 3 the choice stays at 3 if the balance suffices, else falls to 2, else to 0.
        // From stop 1 it falls straight to 0, which is taken without a check.
        SetEnergyValue(GetAffordableSoftRestartSliderValue(GetSliderValue()));
        RefreshStartState();
    }

    /// <summary>One stop down at most, else the lowest.</summary>
    public int GetAffordableSoftRestartSliderValue(int index) =>
        CanStartWithSliderValue(index) ? index : index > 1 && CanStartWithSliderValue(index - 1) ? index - 1 : 0;
}
