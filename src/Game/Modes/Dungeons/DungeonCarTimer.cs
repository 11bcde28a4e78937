/*
 * Counts down once the run has started and turns the result into one verdict for
 * DungeonGameController: a win when the creator reports its car destroyed, a loss when the time
 * ends with a car still active. It follows the creator's current car from frame to frame and
 * redraws the health bar on its OnHpChanged. The flag isOutcomeTriggered is shared by both ways to
 * a verdict, so the later one is ignored until StartCountdown clears it.
 */
using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>Ten seconds for the car: its bar, the time that is left, and the verdict.</summary>
public class DungeonCarTimer : Component
{
    public UiNode? panelObje;
    public Slider? carHPSlider, carHPSliderLate, timerSlider;
    public Label? carHPText, timerText;
    public float lateBarDelay = 0.15f, lateBarLerpSpeed = 8f;

    /// <summary>Seconds of game time.</summary>
    public float duration = 10f;

    private DungeonCarCreator? _creator;
    private DungeonCarBehaviour? boundCar;
    private LateBar _late;
    private float remainingTime, lastKnownCarMaxHp = 1f;
    private bool isTimerRunning, isOutcomeTriggered;
    private int _shownSecond = -1;

    protected override void OnEnable()
    {
        BindCreator();
        DungeonHandler.OnDungeonSuccess += HandleDungeonSuccess;
        DungeonHandler.OnDungeonFail += HandleDungeonEnd;
    }

    protected override void Start()
    {
        // A second try for the case that no creator was there in OnEnable.
        BindCreator();
        ShowTime(duration);
        StartRoutine(WaitForLevel());
    }

    protected override void OnDisable()
    {
        StopAllRoutines();
        _late.Stop();
        _creator?.OnCurrentCarDestroyed -= HandleCarDestroyed;
        _creator = null;
        BindCar(null);
        // These events are static and outlive the scene, so a handler left behind would still be
        // called.
        DungeonHandler.OnDungeonSuccess -= HandleDungeonSuccess;
        DungeonHandler.OnDungeonFail -= HandleDungeonEnd;
    }

    private void BindCreator()
    {
        // Detaching first keeps a repeated bind from subscribing twice, which would handle one
        // destruction twice.
        _creator?.OnCurrentCarDestroyed -= HandleCarDestroyed;
        if ((_creator = DungeonCarCreator.Instance) is null) return;
        _creator.OnCurrentCarDestroyed += HandleCarDestroyed;
        BindCar(_creator.CurrentCar);
        UpdateCarHpUI();
    }

    private void BindCar(DungeonCarBehaviour? car)
    {
        boundCar?.OnHpChanged -= UpdateCarHpUI;
        if ((boundCar = car) is not null) boundCar.OnHpChanged += UpdateCarHpUI;
    }

    private IEnumerator<Wait> WaitForLevel()
    {
        yield return Wait.Until(static () => CurrentRun.Instance is { IsStarted: true });
        StartCountdown();
    }

    public void StartCountdown()
    {
        isTimerRunning = true;
        isOutcomeTriggered = false;
        remainingTime = Math.Max(duration, 0f);
        BindCar(_creator?.CurrentCar);
        ShowTime(remainingTime);
        UpdateCarHpUI();
    }

    public void StopCountdown()
    {
        isTimerRunning = false;
        UpdateCarHpUI();
    }

    protected override void Update()
    {
        _late.Step(lateBarLerpSpeed);
        // A car that is spawned or replaced after binding is noticed here, also while the
        // countdown stands still.
        if (_creator.Live() is { } creator && creator.CurrentCar != boundCar)
        {
            BindCar(creator.CurrentCar);
            UpdateCarHpUI();
        }
        if (!isTimerRunning || isOutcomeTriggered) return;
        remainingTime = Math.Max(0f, remainingTime - Time.Delta);
        ShowTime(remainingTime);
        if (remainingTime > 0f) return;
        StopCountdown();
        // Time that runs out without an active car stops the clock but brings no verdict.
        if (_creator is not { HasActiveCar: true }) return;
        // Set before the failure is reported, so a car destroyed during or after that call cannot
        // also report a win.
        isOutcomeTriggered = true;
        DungeonGameController.Instance?.HandleDungeonFail();
        CurrentRun.Instance?.End();
    }

    private void ShowTime(float seconds)
    {
        // The tiny lower bound avoids dividing by zero when duration is 0.
        timerSlider?.Value = Math.Clamp(seconds / Math.Max(duration, 0.0001f), 0f, 1f);
        // Rounds up, so 9.2 seconds read "10s" and "0s" appears only when the time is over.
        var second = (int)MathF.Ceiling(Math.Max(seconds, 0f));
        if (second == _shownSecond || timerText is null) return;
        _shownSecond = second;
        timerText.Text = string.Create(CultureInfo.CurrentCulture, $"{second}s");
    }

    private void HandleCarDestroyed()
    {
        if (isOutcomeTriggered) return;
        StopCountdown();
        isOutcomeTriggered = true;
        DungeonGameController.Instance?.HandleDungeonSuccess();
    }

    private void HandleDungeonSuccess(DungeonInfo info, int level) => HandleDungeonEnd();

    private void HandleDungeonEnd()
    {
        StopCountdown();
        panelObje?.Visible = false;
    }

    public void UpdateCarHpUI()
    {
        if (_creator?.CurrentCar.Live() is { } car) UpdateCarHpUI(car.CurrentHp, Math.Max(car.MaxHp, 1f));
        else UpdateCarHpUI(0f, 0f);
    }

    /// <summary>Without a most it is the last one known.</summary>
    public void UpdateCarHpUI(float currentHp, float maxHp)
    {
        // The stored value stays at 1 or above, which keeps the division below valid.
        if (maxHp > 0f) lastKnownCarMaxHp = Math.Max(maxHp, 1f);
        _late.Show(carHPSlider, carHPSliderLate, currentHp / lastKnownCarMaxHp, lateBarDelay);
        carHPText?.Text = string.Create(CultureInfo.CurrentCulture, $"{MathF.Ceiling(Math.Max(currentHp, 0f)):0}/{MathF.Ceiling(lastKnownCarMaxHp):0}");
    }
}
