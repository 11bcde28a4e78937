/*
 * Builds one panel that serves as pause screen, mode exit and settings, and adapts it each time it
 * opens. The constructor lays out all rows and buttons hidden, Start loads the stored values and
 * only then listens for changes, and Open picks texts and visible parts from the run's state.
 * Changes to sound, music and shake are stored at once, so closing has nothing to save. InGameUI
 * owns the pause itself: it calls Open and Close alongside stopping and resuming time.
 */
namespace Korvane.Game.Run;

/// <summary>Pause and settings: in the menu all that can be set, in a run also the ways out of it.</summary>
public sealed class PausePanel : Component
{
    /// <summary>In front of rewards in flight.</summary>
    private const int Order = 600;

    /// <summary>Below it a slider counts as switched off.</summary>
    private const float SilentVolume = 0.05f;

    public readonly Toggle hapticToggle;

    private readonly UiNode _panel, _menuSettings;
    private readonly Picture _body, _dim;
    private readonly Animator _animator;
    private readonly Label _title, _warning;
    private readonly KitButton _resume, _restart, _restore;
    private readonly Slider _sound, _music;
    private readonly Picture _soundIcon, _musicIcon, _shakeIcon;

    /// <summary>A mode has no menu in its scene: it is always paused there, and left instead of restarted.</summary>
    private readonly bool _isMode;

    private PausePanel(InGameUI screen, Canvas canvas, Action? leave, string leaveNote)
    {
        // A leave action is what marks a mode; it also replaces RestartLevel as the tap of the
        // second button.
        _isMode = leave is not null;
        _panel = canvas.Group("PausePanel").Filling();
        _dim = _panel.Dim();
        var body = _body = _panel.Block("panel", 1100f, 1740f, "Body");
        _animator = body.Animated(startsHidden: true);
        _title = body.Ribbon("PAUSE").At(Dock.Top, 0f, -8f).Inside<Label>();

        var rows = body.Group("Settings", 1100f, 1180f).At(Dock.Top, 0f, -590f).Wide(Dock.TopLeft, 600f, -612f);
        _soundIcon = rows.Icon("sound", 110f).At(Dock.Top, -400f, -260f);
        _sound = rows.DragBar("Sound").At(Dock.Top, 90f, -260f);
        _musicIcon = rows.Icon("music", 110f).At(Dock.Top, -400f, -430f);
        _music = rows.DragBar("Music").At(Dock.Top, 90f, -430f);
        _shakeIcon = rows.Icon("vibration", 110f).At(Dock.Top, -400f, -600f);
        rows.Text("Screen shake", TextSize.Body, Kit.Soft, most: 420f).At(Dock.Top, -50f, -600f).Alignment = Label.Align.Left;
        hapticToggle = rows.Switch("Shake").At(Dock.Top, 340f, -600f);
        var (rate, rateText) = DisplayRow(rows, "FrameRate", "rate", -770f);
        canvas.Object.Add(new GameFPSSettings { sliderFps = rate, fpsText = rateText });
        var (quality, qualityText) = DisplayRow(rows, "Quality", "picture", -940f);
        canvas.Object.Add(new ResolutionQualitySetting { resolutionQualitySlider = quality, resolutionQualityText = qualityText });

        _menuSettings = rows.Group("View", 1000f, 120f).At(Dock.Top, 0f, -1110f);
        // The camera controller must already be in the scene when the panel is built, because its
        // zoom slider and rotate button are created here and handed to it.
        var cameras = Scene.Find<RingCameraController>()!;
        _menuSettings.Icon("search", 110f).At(Dock.Center, -400f);
        cameras.zoomSlider = _menuSettings.DragBar("Zoom", 520f).At(Dock.Center);
        cameras.activeButton = _menuSettings.IconButton("Circle", "refresh", tap: cameras.ToggleAutoRotate, size: 130f).At(Dock.Center, 375f);

        var buttons = body.Group("Buttons", 800f, 600f).At(Dock.Bottom, 0f, 370f).Wide(Dock.Right, -500f, -30f).Column(28f);
        buttons.Shaped(static n => n.Object.Get<LayoutGroup>()!.Alignment = new Vector2(0.5f, n.IsWide ? 0.5f : 0f));
        // The same button closes the settings as DONE. ResumeGame does nothing unless the game is
        // paused, so the panel has to be opened through PauseGame; after a bare Open this button
        // would not close it.
        _resume = buttons.MainButton("Resume", "RESUME", Look.Go, screen.ResumeGame, width: 720f);
        _restart = buttons.MainButton("Restart", _isMode ? "LEAVE" : "RESTART", Look.Neutral, leave ?? screen.RestartLevel, width: 720f);
        if (leaveNote.Length > 0) _restart.ShowPrice("", leaveNote, canPay: true);
        _warning = buttons.Text("A restart gives up this run's loot.", TextSize.Small, Kit.Soft, most: 1000f, name: "Warning");
        _warning.FitsNode = true;
        _restore = buttons.MainButton("Restore", "RESTORE PURCHASES", Look.Quiet, screen.RestorePurchase, width: 720f, height: 130f);
        // The size depends on the screen's shape as well as on the visible buttons, so FitBody is
        // hooked up here and also called from Open.
        _body.Shaped(_ => FitBody());
        _panel.Visible = false;
    }

    /// <summary>
    /// Stays true during the closing fade, since only Hide clears it. InGameUI relies on this to
    /// tell a panel that is just leaving from a closed one.
    /// </summary>
    public bool IsOpen => _panel.Visible;

    /// <param name="leave">What leads out of a mode's scene; none where the menu is.</param>
    /// <param name="leaveNote">What leaving costs.</param>
    public static void Build(InGameUI screen, Action? leave = null, string leaveNote = "")
    {
        var canvas = Kit.Screen("PauseCanvas", Order);
        screen.pausePanel = canvas.Object.Add(new PausePanel(screen, canvas, leave, leaveNote));
    }

    protected override void Start()
    {
        // Without notifying: showing the stored values must not store them again.
        _sound.SetWithoutNotify(SaveLoadManager.GetSoundVolume());
        _music.SetWithoutNotify(SaveLoadManager.GetMusicVolume());
        hapticToggle.SetWithoutNotify(SaveLoadManager.GetHapticState());
        _sound.Changed += HandleVolume;
        _music.Changed += HandleMusicVolume;
        hapticToggle.Changed += ToggleHaptic;
        ShowIcons();
    }

    /// <summary>
    /// There are three cases: a started run gets RESUME and RESTART, a mode gets RESUME and LEAVE
    /// even before its run starts, and the menu gets DONE with the view settings and the restore
    /// button.
    /// </summary>
    public void Open(CurrentRun run)
    {
        _dim.Shade(true);
        var isPause = run.IsStarted || _isMode;
        _panel.Visible = true;
        _restart.Node.Visible = isPause;
        // Only an undecided run outside a mode still has loot to lose by a restart.
        _warning.Visible = run is { IsStarted: true, Outcome: RunOutcome.Open } && !_isMode;
        _menuSettings.Visible = _restore.Node.Visible = !isPause;
        // Must follow the visibility changes above, because FitBody reads the restart button's
        // visibility to choose the height.
        FitBody();
        _resume.Text = isPause ? "RESUME" : "DONE";
        _title.Text = isPause ? "PAUSE" : "SETTINGS";
        _animator.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    /// <summary>A run has less to set than the menu.</summary>
    private void FitBody()
    {
        var isShort = _restart.Node.Visible;
        // Upright, a pause is 1600 high and the settings 1740; on a wide screen it is 1110 against
        // 1300, at twice the width.
        _body.Size = _body.IsWide ? new Vector2(2200f, isShort ? 1110f : 1300f) : new Vector2(1100f, isShort ? 1600f : 1740f);
        Kit.Fit(_body);
    }

    public void Close()
    {
        _animator.SetTrigger("off");
        // The panel is hidden only when the dim has faded, so that the closing animation can be
        // seen.
        _dim.Shade(false).WhenDone(Hide);
    }

    public void Hide() => _panel.Visible = false;

    private void ToggleHaptic(bool isOn)
    {
        // Stored before ShowIcons runs, which reads the shake state back from the save and not
        // from the switch.
        SaveLoadManager.SetHapticState(isOn ? 1 : 0);
        AudioManager.Instance?.Play("buttonClick");
        CamFollower.Instance?.ShakeCam(0.2f, 1f); // shows what it is
        ShowIcons();
    }

    private void HandleVolume(float volume)
    {
        // The value is saved first and ChangeVolume, which takes no argument, is called after it;
        // keep that order.
        SaveLoadManager.SetSoundVolume(volume);
        AudioManager.Instance?.ChangeVolume();
        ShowIcons();
    }

    private void HandleMusicVolume(float volume)
    {
        SaveLoadManager.SetMusicVolume(volume);
        AudioManager.Instance?.ChangeMusicVolume();
        ShowIcons();
    }

    private void ShowIcons()
    {
        // Only the picture changes below the threshold: at 0.04 the icon shows sound off, while
        // 0.04 is still what gets stored.
        _soundIcon.Sprite = _sound.Value < SilentVolume ? "sound-off" : "sound";
        _musicIcon.Sprite = _music.Value < SilentVolume ? "music-off" : "music";
        _shakeIcon.Sprite = SaveLoadManager.GetHapticState() ? "vibration" : "vibration-off";
    }

    private static (Slider, Label) DisplayRow(UiNode body, string name, string icon, float y)
    {
        body.Icon(icon, 110f).At(Dock.Top, -400f, y);
        var text = body.Text("", TextSize.Body, Kit.Soft, most: 290f, name: name + "Text").At(Dock.Top, 335f, y);
        return (body.DragBar(name, 400f).At(Dock.Top, -60f, y), text);
    }
}
