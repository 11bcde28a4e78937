/*
 * Shows a logo page over the loading cover at startup and fades it out once that cover is switched
 * off. Build creates the page, OnEnable dresses it from the JSON settings, and Update polls the
 * cover's animator flag until it may leave. Settings that are missing or cannot be parsed fall
 * back to the model's defaults, so the page does not depend on them.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Run;

/// <summary>How the start looks, as the designers store it.</summary>
public sealed class LogoEditorSettingsModel
{
    public sealed record Paint(float R, float G, float B, float A = 1f);

    /// <summary>
    /// A key absent from the JSON leaves its field at the initial value here, so these double as
    /// the defaults.
    /// </summary>
    public bool isVeltroLogoEnabled = true;

    /// <summary>Of a start without the publisher's logo.</summary>
    public Paint backgroundColor = new(0.18824f, 0.09412f, 0.40392f);
}

/// <summary>The logos of the first moment. They lie over the loading cover and go with it: nobody ever waits for them.</summary>
public sealed class OrvantaStudioLogoHelper : Component
{
    private const string LogTag = nameof(OrvantaStudioLogoHelper), LogoEditorSettingsResourcePath = "OrvantaResources/LogoEditorSettings";
    private const float AnchoredYVeltroLogo = -60f, AnchoredYCustomLogo = 0f, FadeTime = 0.35f;
    /// <summary>
    /// Between the orders in LoadingCover: above the cover at 800, below the transition at 810.
    /// </summary>
    private const int OverLoadingCover = 805;

    public required UiNode page;
    public required Picture background;
    public Picture? logoImage;

    /// <summary>What belongs to the publisher's own logo.</summary>
    public List<UiNode> veltroLogo = [];

    private bool _isLeaving;

    public static void Build() => Scene.Build(static () =>
    {
        // Emblem and name stand where the loading cover has them, so that one turns into the other.
        var canvas = Kit.Canvas("Studio logo", OverLoadingCover);
        canvas.Object.IsKept = true;
        var page = canvas.Group("Page").Filling();
        var background = page.Dim(1f);
        // The group is raised by 60 and OnEnable puts the emblem at -60 within it, which cancels
        // out to the centre, where the loading cover has its own. Without the publisher's logo the
        // emblem's offset is 0 and it stands 60 higher.
        var logo = page.Group("Emblem", 0f, 0f).At(Dock.Center, 0f, -AnchoredYVeltroLogo).Icon("fight", 420f, "StudioLogo").At(Dock.Center);
        page.Text("KORVANE", TextSize.Title, name: "Game").At(Dock.Center, 0f, -330f);
        var publisher = page.Text("VELTRO", TextSize.Heading, Kit.Soft, name: "Publisher").At(Dock.Center, 0f, 420f);
        return canvas.Object.Add(new OrvantaStudioLogoHelper { page = page, background = background, logoImage = logo, veltroLogo = [publisher] });
    });

    protected override void OnEnable()
    {
        var settings = LoadLogoEditorSettings();
        // The stored colour counts only when the publisher's logo is off; otherwise the model's
        // default is used, whatever the settings say.
        var paint = settings.isVeltroLogoEnabled ? new LogoEditorSettingsModel().backgroundColor : settings.backgroundColor;
        background.Colour = new Colour(paint.R, paint.G, paint.B, paint.A);
        logoImage?.Position = new Vector2(logoImage.Position.X, settings.isVeltroLogoEnabled ? AnchoredYVeltroLogo : AnchoredYCustomLogo);
        foreach (var part in veltroLogo) part.Visible = settings.isVeltroLogoEnabled;
    }

    private static LogoEditorSettingsModel LoadLogoEditorSettings()
    {
        var text = BuildResources.Read(LogoEditorSettingsResourcePath);
        if (string.IsNullOrWhiteSpace(text))
        {
            OrvantaLog.Log(LogTag, "LogoEditorSettings TextAsset missing or empty. Using defaults.");
            return new LogoEditorSettingsModel();
        }
        try
        {
            // JSON that holds just null deserializes to null, hence the second fallback.
            return JsonConvert.DeserializeObject<LogoEditorSettingsModel>(text) ?? new LogoEditorSettingsModel();
        }
        catch (JsonException error)
        {
            OrvantaLog.LogError(LogTag, "Failed to parse LogoEditorSettings: " + error.Message, false);
            return new LogoEditorSettingsModel();
        }
    }

    protected override void Update()
    {
        // Comparing with true lets a missing handler or animator count as uncovered, so the page
        // leaves then too.
        if (_isLeaving || LoadingPanelHandler.Instance?.loadingPanelAnim?.GetBool(LoadingPanelHandler.IsOnHash) == true) return;
        // Set before the fade, so that later frames do not start another one.
        _isLeaving = true;
        Tween.Fade(page, 0f, FadeTime).InRealTime().WhenDone(Object.Destroy);
    }
}
