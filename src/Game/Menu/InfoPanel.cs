/*
 * Announces a level-up in one window that is built once and refilled for each showing. Build lays
 * out the nodes, keeps the panel hidden, and hands the labels and the infos to a component on the
 * canvas object. Callers then reach it through GetInstance, and ShowPanel fills the texts before
 * it shows the panel and starts its animation. A tap or the start of a tutorial only hides the
 * panel, so it can be shown again.
 */
using System.Globalization;

namespace Korvane.Game.Menu;

/// <summary>Tells that something of the player's has reached its next level, and what that brings.</summary>
public class InfoPanel : Component
{
    public sealed record Info(string label, string description);

    private const int Order = 45;

    private static InfoPanel? _instance;

    /// <summary>
    /// ShowPanel picks from these by position, so the order of Build's arguments is what gives each
    /// index its meaning.
    /// </summary>
    public required Info[] infos;
    public required UiNode panel;
    public required Label labelText, descriptionText, levelFromText, levelToText;

    public static InfoPanel? GetInstance() => Scene.Cached(ref _instance, includeInactive: true);

    /// <param name="i">Which of the infos.</param>
    public void ShowPanel(int i, int from, int to)
    {
        (labelText.Text, descriptionText.Text) = (infos[i].label, infos[i].description);
        levelFromText.Text = Level(from);
        levelToText.Text = Level(to);
        panel.Visible = true;
        // Child 1 is the body, because Build adds the dim first and the body second. Another node
        // before the body would make this miss its animator, and the null check would hide that.
        panel.Transform.Child(1).Object.Get<Animator>()?.SetTrigger(AnimatorHashHolder.ComeHash);

        static string Level(int level) => string.Create(CultureInfo.InvariantCulture, $"Level {level}");
    }

    public void Close() => panel.Visible = false;

    /// <summary>A tutorial points at what lies below.</summary>
    public void OnTutorialStarted() => Close();

    /// <summary>A tap anywhere closes it.</summary>
    public static InfoPanel Build(params Info[] infos) => Scene.Build(() =>
    {
        var canvas = Kit.Canvas("LevelInfo", Order);
        var panel = canvas.Group("Panel").Filling();
        panel.Dim();
        var body = panel.Block("panel", 1040f, 760f, "Body");
        body.Animated();
        var label = body.Ribbon("", 860f).At(Dock.Top, 0f, -8f).Inside<Label>();
        var from = body.Text("", TextSize.Heading, Kit.Soft, most: 380f, name: "From").At(Dock.Center, -260f, 90f);
        body.Text(">", TextSize.Title, most: 110f, name: "Arrow").At(Dock.Center, 0f, 90f);
        var to = body.Text("", TextSize.Heading, Kit.Gold, most: 380f, name: "To").At(Dock.Center, 260f, 90f);
        var description = body.Text("", TextSize.Body, wrapAt: 900f, name: "Description").At(Dock.Center, 0f, -90f);
        body.Text("TAP TO CONTINUE", TextSize.Small, Kit.Soft, name: "TapToContinue").At(Dock.Bottom, 0f, 70f);
        panel.Visible = false;
        var info = canvas.Object.Add(new InfoPanel
        {
            infos = infos, panel = panel, labelText = label, descriptionText = description, levelFromText = from, levelToText = to,
        });
        // Added after the body, so that the body keeps the index ShowPanel relies on.
        panel.TapArea("CloseLevelInfo", info.Close);
        return info;
    });
}
