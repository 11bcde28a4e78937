/*
 * Holds the core of the panel: hotkeys, the amount field, game speed, combat and HP boosts, the
 * frame rate display and the deletion of the save. DeveloperPanel creates it with its nodes
 * already set; Start then hides the popups and restores the saved speed, and Update polls the
 * keys. The grant methods of the class read their amounts through GetInputAmount, and messages go
 * out through Tell. The combat boost lives in the static Developer state, while the HP boost is
 * remembered in this component.
 */
using System.Globalization;

namespace Korvane.Game.Cheats;

/// <summary>
/// The developer panel: everything that makes a state of the game quick to reach. One stands in every scene, and only with the
/// developer switch. The other files of the class hold what it gives, what it opens and what it completes.
/// </summary>
public partial class CheatBehaviour : Component
{
    public const float CombatCheatDamageMultiplier = Developer.BoostedDamage, CheatPlayerMaxHp = 2_000_000f, DefaultCheatTimeScale = 1f;
    public const string CheatTimeScaleKey = "Cheat_TimeScale";

    /// <summary>The slider counts in halves of the normal speed.</summary>
    private const float SpeedPerStep = 0.5f;
    /// <summary>
    /// The minimum starts at 1000 so that the first ordinary reading, such as 60, replaces it.
    /// </summary>
    private const int FramesPerReading = 10, NoReadingYet = 1000;

    /// <inheritdoc cref="Developer.IsBoosted"/>
    public static bool combatCheatActive
    {
        get => Developer.IsBoosted;
        set => Developer.IsBoosted = value;
    }

    private static CheatBehaviour? _instance;

    public required KitWindow panel;
    public required UiNode fpsPanel, deleteSaveConfirmationPopup;
    public required Label fpsText, sliderText;
    public required Slider slider;
    public required TextField currencyAmountInput;

    private bool playerHpCheatActive, isFpsCounterOpen, deleteSaveInProgress;
    private int minFps = NoReadingYet, maxFps, _frame;

    /// <summary>
    /// Goes through the scene cache, with the field that OnCreate fills.
    /// </summary>
    public static CheatBehaviour? Instance => Scene.Cached(ref _instance);
    public static bool IsCombatCheatActive => combatCheatActive;
    public static float PlayerDamageMultiplier => Developer.DamageFactor;

    protected override void OnCreate() => _instance = this;

    protected override void Start()
    {
        deleteSaveConfirmationPopup.Visible = fpsPanel.Visible = false;
        // Slider step 3 means speed 1.5. Only moves of the slider save; the restored speed below
        // is applied without writing it back.
        slider.Changed += value => SetCheatTimeScale(value * SpeedPerStep, save: true);
        SetCheatTimeScale(LoadSavedTimeScale(), save: false);
    }

    protected override void Update()
    {
        if (Developer.Pressed(Key.M)) OpenPanel();
        if (Developer.Pressed(Key.W)) CompleteRunAsBossKilled();
        if (Developer.Pressed(Key.X)) CompleteWave();
        if (Developer.Pressed(Key.R))
        {
            GameManager.Instance?.EarnChest(ChestTypes.collectible, 1);
            InGameUI.instance?.CollectedChestSave(ChestTypes.collectible, 1);
        }
        // The frame count advances only while the counter is open, and every tenth frame gives a
        // reading.
        if (isFpsCounterOpen && ++_frame % FramesPerReading == 0) ReadFps();
    }

    public void OpenPanel()
    {
        if (panel.IsOpen) panel.Close();
        else panel.Open();
    }

    /// <summary>What the amount field says; 0 when it is no number.</summary>
    public int GetInputAmount() => int.TryParse(currencyAmountInput.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount) ? amount : 0;

    // Speed

    /// <summary>Takes the place of the speed that the player chose; at 1 that counts again.</summary>
    public void SetCheatTimeScale(float timeScale, bool save)
    {
        // Negative speeds become 0, which stands still.
        timeScale = Math.Max(0f, timeScale);
        sliderText.Text = timeScale.ToString("0.00", CultureInfo.InvariantCulture);
        // Set without notifying, or the Changed handler would call this method again and save even
        // when save is false.
        slider.SetWithoutNotify(timeScale / SpeedPerStep);
        // Null hands control back to the player's chosen speed. Exactly 1 therefore means no
        // cheat, not a forced normal speed.
        GameSpeedController.Instance?.CheatTimeScale = timeScale == DefaultCheatTimeScale ? null : timeScale;
        if (save) SavePrefs.SetFloat(CheatTimeScaleKey, timeScale);
    }

    public static float LoadSavedTimeScale() => SavePrefs.GetFloat(CheatTimeScaleKey, DefaultCheatTimeScale);

    // The fighter

    public void ToggleCombatCheat()
    {
        combatCheatActive = !combatCheatActive;
        if (combatCheatActive) Tell($"Combat boost activated: immune to damage, {CombatCheatDamageMultiplier}x damage.", toastType.green);
        else Tell("Combat boost deactivated.", toastType.red);
        // The shown stats are read again because the damage factor has just changed.
        PlayerStatSkillUIControl.Instance?.RefreshAllStatValues();
    }

    public void TogglePlayerHpCheat()
    {
        // Both are required before the flag flips, so that it cannot say on or off without the HP
        // having been changed to match.
        if (HpBehaviour.Instance is not { } hp || PlayerStatController.instance is not { } stats) return;
        playerHpCheatActive = !playerHpCheatActive;
        // Switching on sets a fixed total; switching off works the maximum out again from the
        // stats, so no earlier value needs to be remembered.
        if (playerHpCheatActive) hp.SetTotalHp(CheatPlayerMaxHp);
        else stats.RefreshMaxHpFromStats();
        if (playerHpCheatActive) Tell("Player HP cheat activated: 2,000,000 HP.", toastType.green);
        else Tell("Player HP cheat deactivated.", toastType.red);
    }

    // The frame rate

    public void OpenFPSCounter()
    {
        // Opening and closing both start the lowest and highest readings afresh.
        fpsPanel.Visible = isFpsCounterOpen = !isFpsCounterOpen;
        (minFps, maxFps) = (NoReadingYet, 0);
    }

    private void ReadFps()
    {
        // A frame without elapsed time has no rate, and the division below needs a positive
        // number.
        if (Time.RealDelta <= 0f) return;
        // The fraction is cut off: 0.017 seconds gives 58.
        var fps = (int)(1f / Time.RealDelta);
        minFps = Math.Min(minFps, fps);
        maxFps = Math.Max(maxFps, fps);
        // 29 is red, 30 to 60 is yellow and 61 is green.
        var fpsColor = fps < 30 ? "red" : fps <= 60 ? "yellow" : "green";
        fpsText.Text = $"FPS: <color=\"red\">{minFps}</color> - <color=\"{fpsColor}\">{fps}</color> - <color=\"green\">{maxFps}</color>";
    }

    // The save

    public void OpenDeleteSaveConfirmation() => deleteSaveConfirmationPopup.Visible |= !deleteSaveInProgress;
    /// <summary>
    /// Hides the popup unless a deletion is under way, in which case its visibility stays as it is.
    /// </summary>
    public void CancelDeleteSave() => deleteSaveConfirmationPopup.Visible &= deleteSaveInProgress;

    public void ConfirmDeleteSaveAndQuit()
    {
        if (deleteSaveInProgress) return;
        if (SaveManager.Instance is not { } save)
        {
            Tell("Save manager is unavailable.", toastType.red);
            return;
        }
        // Set before the deletion, so a second confirmation returns at once and the popup cannot
        // be opened again before the game quits.
        deleteSaveInProgress = true;
        deleteSaveConfirmationPopup.Visible = false;
        save.DeleteSaveData();
        Loop.Quit();
    }

    private static void Tell(string text, toastType colour) => ToastMessages.instance?.LoadToast(text, colour);
}
