namespace Korvane.Game.Run;

/// <summary>Pause and settings.</summary>
public static class PausePanel
{
    /// <summary>In front of rewards in flight.</summary>
    private const int Order = 600;

    public static void Build(InGameUI screen)
    {
        var canvas = Kit.Screen("PauseCanvas", Order);
        var panel = screen.pausePanel = canvas.Group("PausePanel").Filling();
        panel.Dim();
        var body = panel.Block("panel", 1100f, 1740f, "Body").Fitting().Broad(1320f, 2200f);
        screen.pausePanelAnim = body.Animated(startsHidden: true);
        screen.pauseTitle = body.Ribbon("PAUSE").At(Dock.Top, 0f, -8f).Inside<Label>();
        var rows = body.Group("Settings", 1100f, 1180f).At(Dock.Top, 0f, -590f).Wide(Dock.TopLeft, 600f, -612f);
        screen.soundIcon = rows.Icon("sound", 110f).At(Dock.Top, -400f, -260f);
        screen.volumeSlider = rows.DragBar("Sound").At(Dock.Top, 90f, -260f);
        screen.musicIcon = rows.Icon("music", 110f).At(Dock.Top, -400f, -430f);
        screen.volumeMusicSlider = rows.DragBar("Music").At(Dock.Top, 90f, -430f);
        screen.hapticIcon = rows.Icon("vibration", 110f).At(Dock.Top, -400f, -600f);
        rows.Text("Screen shake", TextSize.Body, Kit.Soft, most: 420f).At(Dock.Top, -50f, -600f).Alignment = Label.Align.Left;
        screen.hapticToggle = rows.Switch("Shake").At(Dock.Top, 340f, -600f);
        var (rate, rateText) = DisplayRow(rows, "FrameRate", "rate", -770f);
        canvas.Object.Add(new GameFPSSettings { sliderFps = rate, fpsText = rateText });
        var (quality, qualityText) = DisplayRow(rows, "Quality", "picture", -940f);
        canvas.Object.Add(new ResolutionQualitySetting { resolutionQualitySlider = quality, resolutionQualityText = qualityText });
        var view = screen.menuSettings = rows.Group("View", 1000f, 120f).At(Dock.Top, 0f, -1110f);
        var cameras = Scene.Find<RingCameraController>()!;
        view.Icon("search", 110f).At(Dock.Center, -400f);
        cameras.zoomSlider = view.DragBar("Zoom", 520f).At(Dock.Center);
        cameras.activeButton = view.IconButton("Circle", "refresh", tap: cameras.ToggleAutoRotate, size: 130f).At(Dock.Center, 375f);
        var buttons = body.Group("Buttons", 800f, 600f).At(Dock.Bottom, 0f, 370f).Wide(Dock.Right, -500f, -30f).Column(28f);
        buttons.Shaped(static n => n.Object.Get<LayoutGroup>()!.Alignment = new Vector2(0.5f, n.IsWide ? 0.5f : 0f));
        screen.resumeButton = buttons.MainButton("Resume", "RESUME", Look.Go, screen.ResumeGame, width: 720f);
        screen.restartButton = buttons.MainButton("Restart", "RESTART", Look.Neutral, screen.RestartLevel, width: 720f);
        screen.restartWarning = buttons.Text("A restart gives up this run's loot.", TextSize.Small, Kit.Soft, most: 1000f, name: "Warning");
        screen.restartWarning.FitsNode = true;
        buttons.MainButton("Restore", "RESTORE PURCHASES", Look.Quiet, screen.RestorePurchase, width: 720f, height: 130f);
        panel.Visible = false;
    }

    private static (Slider, Label) DisplayRow(UiNode body, string name, string icon, float y)
    {
        body.Icon(icon, 110f).At(Dock.Top, -400f, y);
        var text = body.Text("", TextSize.Body, Kit.Soft, most: 290f, name: name + "Text").At(Dock.Top, 335f, y);
        return (body.DragBar(name, 400f).At(Dock.Top, -60f, y), text);
    }
}
