/*
 * Computes the time scale from a base, which slow motions and the run set, and a multiplier, which
 * the player picks with the speed button. Each setter changes one factor and ends in
 * ApplyTimeScale, which multiplies them, lets a pause win and sets the physics step to match. The
 * saved choice is separate from the active one: resets drop the multiplier to 1, and
 * ApplySpeedPreference brings the choice back. The weekly shop decides whether triple speed is
 * allowed, and its status event applies the limit again.
 */
namespace Korvane.Game.Run;

/// <summary>
/// The only writer of the time scale: what the run asks for, times the speed the player chose, and 0 while the game is paused.
/// </summary>
public class GameSpeedController : Component
{
    /// <summary>
    /// Physics step at scale 1. It grows with the scale, so the steps per real second stay the
    /// same: at scale 2 it is 0.04, still 50 a second.
    /// </summary>
    public const float DefaultFixedDeltaTime = 0.02f;
    public const string SpeedUpUnlockSaveKey = "SpeedUpUnlocked";

    public float doubleSpeedMultiplier = 2f, tripleSpeedMultiplier = 3f;
    public float deathSlowMotionScale = 0.35f, deathSlowMotionHoldDuration = 0.2f, deathSlowMotionRestoreDuration = 0.3f;

    /// <summary>The speed button; shown once the feature is open.</summary>
    public SceneObject? speedUpPanel;

    /// <summary>Shown on the button at double and at triple speed.</summary>
    public SceneObject? speedUpModel, speedUpTripleModel;

    private static GameSpeedController? _instance;
    private float _baseTimeScale = 1f;
    private bool _isPaused;
    private Routine? _slowMotion;
    /// <summary>
    /// The shop whose event is subscribed, kept so that OnDisable leaves the same one.
    /// </summary>
    private WeeklyShopManager? _weeklyShop;

    public static GameSpeedController? Instance => Scene.Cached(ref _instance);

    /// <summary>The player's choice, at least 1. It counts only while a run is being played.</summary>
    public float GameplaySpeedMultiplier { get; private set; } = 1f;
    public bool IsDoubleSpeedActive => GameplaySpeedMultiplier > 1f && GameplaySpeedMultiplier < 3f;
    public bool IsTripleSpeedActive => GameplaySpeedMultiplier > 2f;
    /// <summary>
    /// True for timed slow motions too, since both kinds share one routine.
    /// </summary>
    public bool IsDeathSlowMotionActive => _slowMotion is { IsRunning: true };
    public bool CanUseTripleSpeed => FastestAllowed >= tripleSpeedMultiplier;

    /// <summary>For developers: counts everywhere, and in place of the player's choice.</summary>
    public float? CheatTimeScale
    {
        get;
        // Null hands control back to the player's choice. The base still counts: base 0.5 with a
        // cheat of 4 gives 2.
        set
        {
            field = value;
            ApplyTimeScale();
        }
    }

    private float FastestAllowed => ShopManager.Instance is { IsWeeklyAddActive: true } ? tripleSpeedMultiplier : doubleSpeedMultiplier;
    private static bool IsRunPlayed => CurrentRun.Instance is { IsFightOn: true };

    /// <summary>Wins over everything else, so that no effect can restart the game behind the pause panel.</summary>
    public bool IsPaused
    {
        get => _isPaused;
        // Base and multiplier are kept during a pause, so ending it restores the speed at once.
        set
        {
            _isPaused = value;
            ApplyTimeScale();
        }
    }

    public bool IsSpeedUpUnlocked
    {
        get
        {
            // Runs before the read, so that an unlock stored by this check counts in the same
            // call.
            StageInducator.EnsureSpeedUpUnlockedByChapter();
            return SaveLoadManager.IsUnlocked(SpeedUpUnlockSaveKey);
        }
    }

    protected override void OnCreate()
    {
        if (Instance is { } other && other != this) Object.Destroy();
        else _instance = this;
    }

    /// <summary>
    /// The shop may not exist yet at this point, so Start tries again.
    /// </summary>
    protected override void OnEnable() => ListenToWeeklyShop();

    protected override void Start()
    {
        ListenToWeeklyShop();
        ResetTimeScale();
        RefreshSpeedUpPanelState();
    }

    protected override void OnDisable()
    {
        if (_weeklyShop.Live() is { } shop) shop.OnWeeklyAdsStatusChanged -= OnWeeklyAdsStatusChanged;
        _weeklyShop = null;
    }

    private void ListenToWeeklyShop()
    {
        // A second subscription would run the handler twice for each change.
        if (_weeklyShop is not null || WeeklyShopManager.Instance is not { } shop) return;
        _weeklyShop = shop;
        shop.OnWeeklyAdsStatusChanged += OnWeeklyAdsStatusChanged;
    }

    /// <summary>
    /// The argument is not used; the limit is read from ShopManager. A saved 3 runs as 2 while
    /// triple speed is not allowed, but stays saved and returns with it.
    /// </summary>
    private void OnWeeklyAdsStatusChanged(bool isActive)
    {
        ApplySpeedPreference();
        RefreshSpeedUpPanelState();
    }

    public void ApplyTimeScale()
    {
        // In a run with base 0.35 and choice 2 the scale is 0.7 and the step 0.014. Outside a run
        // the choice counts as 1.
        var scale = _isPaused ? 0f : _baseTimeScale * (CheatTimeScale ?? (IsRunPlayed ? GameplaySpeedMultiplier : 1f));
        Time.Scale = scale;
        Time.FixedStep = scale * DefaultFixedDeltaTime;
    }

    public void SetBaseTimeScale(float baseTimeScale)
    {
        _baseTimeScale = Math.Max(0f, baseTimeScale);
        ApplyTimeScale();
    }

    /// <summary>Also where a scene has no controller.</summary>
    public static void SetSceneTimeScale(float scale)
    {
        if (Instance is { } speed) speed.SetBaseTimeScale(scale);
        else (Time.Scale, Time.FixedStep) = (scale, scale * DefaultFixedDeltaTime);
    }

    /// <summary>Also ends a pause and a slow motion.</summary>
    public void ResetTimeScale()
    {
        // Stopped first, or its next step would overwrite the base set below.
        _slowMotion?.Stop();
        _slowMotion = null;
        _isPaused = false;
        _baseTimeScale = 1f;
        SetGameplaySpeedMultiplier(1f);
    }

    /// <summary>Ends the player's speed-up without forgetting the choice.</summary>
    public void ForceNormalSpeed()
    {
        GameplaySpeedMultiplier = 1f;
        ApplyTimeScale();
    }

    public void ApplySpeedPreference() => SetGameplaySpeedMultiplier(Allowed(SaveLoadManager.GetSpeedUpMultiplier()));

    /// <summary>The speed button.</summary>
    public void ToggleDoubleSpeed() => SetAndSave(GetNextGameplaySpeedMultiplier());

    public void SetGameplaySpeedMultiplier(float multiplier)
    {
        // Only the lower bound is kept here; the upper one comes from Allowed, which callers apply
        // beforehand.
        GameplaySpeedMultiplier = Math.Max(1f, multiplier);
        ApplyTimeScale();
        RefreshMarkers();
    }

    private void SetAndSave(float multiplier)
    {
        var allowed = Allowed(multiplier);
        SaveLoadManager.SetSpeedUpMultiplier(allowed);
        SetGameplaySpeedMultiplier(allowed);
    }

    /// <summary>
    /// The inner maximum keeps the upper bound from falling below 1, where Math.Clamp would throw.
    /// </summary>
    private float Allowed(float multiplier) => Math.Clamp(multiplier, 1f, Math.Max(1f, FastestAllowed));

    /// <summary>
    /// Goes 1, 2, 3 and back to 1 when triple speed is allowed, else 1, 2, 1. Any other value also
    /// returns to 1.
    /// </summary>
    private float GetNextGameplaySpeedMultiplier()
    {
        if (Geometry.Approximately(GameplaySpeedMultiplier, 1f)) return doubleSpeedMultiplier;
        return CanUseTripleSpeed && Geometry.Approximately(GameplaySpeedMultiplier, doubleSpeedMultiplier) ? tripleSpeedMultiplier : 1f;
    }

    public void UnlockSpeedUpFeature() => SaveLoadManager.SetUnlocked(SpeedUpUnlockSaveKey);

    public void RefreshSpeedUpPanelState()
    {
        speedUpPanel?.SetActive(IsSpeedUpUnlocked);
        RefreshMarkers();
    }

    private void RefreshMarkers()
    {
        // Without an assigned panel the markers count as shown.
        var isShown = speedUpPanel is null or { ActiveSelf: true };
        speedUpModel?.SetActive(isShown && IsDoubleSpeedActive);
        speedUpTripleModel?.SetActive(isShown && IsTripleSpeedActive);
    }

    public void PlayDeathSlowMotion() =>
        StartSlowMotion(deathSlowMotionScale, deathSlowMotionHoldDuration, deathSlowMotionRestoreDuration, muffles: true);

    /// <summary>Holds and ramps in real time.</summary>
    public void PlayTimedSlowMotion(float timeScale, float holdDuration, float restoreDuration) =>
        StartSlowMotion(timeScale, holdDuration, restoreDuration, muffles: false);

    /// <summary>
    /// Replaces a running slow motion, since two would fight over the base. A scale of 0 is raised
    /// to 0.01.
    /// </summary>
    private void StartSlowMotion(float scale, float hold, float restore, bool muffles)
    {
        _slowMotion?.Stop();
        _slowMotion = StartRoutine(SlowMotion(Math.Clamp(scale, 0.01f, 1f), Math.Max(0f, hold), Math.Max(0f, restore), muffles));
    }

    private IEnumerator<Wait> SlowMotion(float scale, float hold, float restore, bool muffles)
    {
        if (muffles) AudioManager.Instance?.LevelUpFadeIn(true);
        SetBaseTimeScale(scale);
        // Counted by hand: a pause stops the clock of the effect too.
        for (var held = 0f; held < hold; held += RealStep) yield return default;
        // A restore time of 0 skips the ramp and with it the division. From 0.35, half of the ramp
        // gives 0.675.
        for (var t = 0f; restore > 0f && t < 1f;)
        {
            yield return default;
            t += RealStep / restore;
            SetBaseTimeScale(Geometry.Lerp(scale, 1f, t));
        }
        // The last step may pass t = 1, so the base is set to exactly 1 here.
        SetBaseTimeScale(1f);
    }

    /// <summary>
    /// Zero while paused, so hold and ramp wait where they are and go on afterwards.
    /// </summary>
    private float RealStep => _isPaused ? 0f : Time.RealDelta;
}
