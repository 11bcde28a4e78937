/*
 * Runs one film over the window and reports its course through the callbacks in Steps. Play makes
 * the canvas, adds the component and calls Build, which lays out the page once. From then on
 * Update advances a real-time clock, steps the stage, and begins or finishes the film by that
 * clock. Refresh derives what is visible from _time, _askedAt, _hasBegun and _isOver, so the other
 * methods only change those fields. A film ends through GoOn or Fail, and both call Close before
 * their callback.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>
/// Shows a film over the whole window. Whoever leaves before its end is asked once more when a reward is at stake; at the end any tap
/// and Escape go on.
/// </summary>
public sealed class FilmScreen : Component
{
    /// <summary>In this order; a film that failed has none of the others.</summary>
    public sealed record Steps(Action Begun, Action Seen, Action Left, Action Failed);

    /// <summary>
    /// In real seconds. FilmStage.Film divides by it too, so camera flights stretch with it.
    /// </summary>
    public const float Length = 5f;

    /// <summary>For so long a developer can let the film fail before it counts as begun.</summary>
    private const float TrialTime = 1f;
    private const float QuestionTime = 2.5f;

    /// <summary>
    /// Close clears it before the last callback runs, so that callback already finds IsOpen false.
    /// </summary>
    private static FilmScreen? _open;
    private static int _shown;

    private readonly FilmStage _stage = new();
    private readonly bool _pays;
    private readonly Steps _steps;
    /// <summary>
    /// With _askedAt at -2.5 the question counts as run out at time 0: it starts hidden, and the
    /// first try to leave asks.
    /// </summary>
    private float _time, _askedAt = -QuestionTime;
    /// <summary>
    /// Starts at 0, so the first Refresh sees 5 as a change and writes the countdown.
    /// </summary>
    private int _secondsLeft;
    private bool _hasBegun, _isOver;

    private Label _countdown = null!;
    private Picture _progress = null!;
    private KitButton _leave = null!, _goOn = null!;
    private KitButton? _fails;
    private UiNode _page = null!, _question = null!;

    private FilmScreen(bool pays, Steps steps) => (_pays, _steps) = (pays, steps);

    public static bool IsOpen => _open.Live() is not null;

    /// <summary>
    /// Begun is called only after Build, when the page is complete. With Developer on it waits for
    /// TrialTime, so that Fail can still come first.
    /// </summary>
    public static void Play(bool pays, Steps steps)
    {
        var canvas = Kit.Screen("Film", order: 900);
        canvas.HidesOthers = true;
        canvas.Object.IsKept = true;
        _open = canvas.Object.Add(new FilmScreen(pays, steps));
        _open.Build(canvas, _shown++);
        if (!Developer.IsOn) _open.Begin();
    }

    private void Build(Canvas canvas, int number)
    {
        var page = _page = canvas.Group("Page").Filling();
        var frame = page.Group("Frame").Filling();
        var (title, line) = Film.Play(number, _stage, frame);
        Shade(page, isTop: true, 420f);
        Shade(page, isTop: false, 1000f);

        page.Text(title, TextSize.Title, Kit.Gold, most: 1340f, name: "Title").At(Dock.Bottom, 0f, 560f).Wide(Dock.Bottom, 0f, 410f, width: 2400f);
        page.Text(line, TextSize.Body, Kit.White, wrapAt: 1340f, name: "Line").At(Dock.Bottom, 0f, 425f).Wide(Dock.Bottom, 0f, 300f, width: 2200f);
        _progress = page.Block("white", 0f, 14f, "Progress").At(Dock.BottomLeft);
        _progress.Pivot = Vector2.Zero;
        _progress.Colour = Kit.Gold;

        var corner = page.Group("Corner", 560f, 130f).At(Dock.TopRight, -320f, -120f);
        _leave = corner.IconButton("Leave", "close", look: Look.Quiet, tap: Leave, size: 120f).At(Dock.Right, -60f);
        _countdown = corner.Text("", TextSize.Body, most: 420f, name: "Countdown").At(Dock.Center, -80f);
        _question = page.Block("panel", 900f, 190f, "Question").At(Dock.Top, 0f, -330f);
        _question.Text("Leave without the reward?", TextSize.Body, most: 840f).At(Dock.Center);

        _goOn = page.MainButton("GoOn", _pays ? "TAKE THE REWARD" : "GO ON", Look.Go, GoOn, width: 860f).At(Dock.Bottom, 0f, 200f).Wide(Dock.Bottom, 0f, 150f);
        if (Developer.IsOn) _fails = page.MainButton("Fails", "IT FAILS", Look.Quiet, Fail, width: 500f).At(Dock.TopLeft, 310f, -120f);
        Refresh();
    }

    /// <summary>Darkens an edge of the window, so that letters can be read on any picture.</summary>
    private static void Shade(UiNode page, bool isTop, float height)
    {
        var shade = page.Block("shade", 0f, height, "Shade");
        shade.Colour = Kit.Outline;
        shade.Alpha = 0.85f;
        // Its own ends are soft, too.
        shade.AnchorMin = new Vector2(-0.1f, isTop ? 1f : 0f);
        // A tenth of the width sticks out on either side, which keeps the soft ends out of the
        // window.
        shade.AnchorMax = new Vector2(1.1f, isTop ? 1f : 0f);
        shade.Position = new Vector2(0f, height * (isTop ? -0.5f : 0.5f));
        if (isTop) shade.Transform.LocalRotation = Geometry.Euler(0f, 0f, 180f);
    }

    protected override void Update()
    {
        // Real time, so the game's time scale neither stretches nor halts the film.
        _time += Time.RealDelta;
        _stage.Step(_time);
        // Checked before the end: if one long frame jumps from 0.9 to 5.2, Begun is still reported
        // before Seen.
        if (!_hasBegun && _time >= TrialTime) Begin();
        if (!_isOver && _time >= Length) Finish();
        else if (Keys.Take(Key.Escape))
        {
            if (_isOver) GoOn();
            else Leave();
        }
        Refresh();
    }

    private void Refresh()
    {
        // Rounded up: 4.2 seconds left show as 5, and 1 stays until the film is over.
        var left = _isOver ? 0 : (int)MathF.Ceiling(Length - _time);
        if (left != _secondsLeft)
        {
            _secondsLeft = left;
            _countdown.Text = left == 0 ? "" : (_pays ? "Reward in " : "") + left.ToString(CultureInfo.InvariantCulture);
        }
        // The clock runs on after the end, so the share is capped at 1. The width is read each
        // frame and follows the window.
        _progress.Size = new Vector2(UiSystem.FullSize.X * Math.Min(1f, _time / Length), 14f);
        _leave.Node.Visible = !_isOver;
        _goOn.Node.Visible = _isOver;
        _question.Visible = !_isOver && _time - _askedAt < QuestionTime;
        // Hidden from Begin on, so the button cannot report Failed after Begun.
        _fails?.Node.Visible = !_hasBegun;
    }

    private void Begin()
    {
        _hasBegun = true;
        _steps.Begun();
    }

    private void Finish()
    {
        _isOver = true;
        // The whole window goes on, the button only says so.
        _page.TapArea("Anywhere", GoOn).Transform.SiblingIndex = 0;
        _steps.Seen();
    }

    /// <summary>
    /// With a reward at stake, a try at second 1 only asks. Another at 3 leaves, but one at 4 asks
    /// anew, as the 2.5 seconds have passed.
    /// </summary>
    private void Leave()
    {
        if (_pays && _time - _askedAt >= QuestionTime) _askedAt = _time;
        else GoOn();
    }

    /// <summary>
    /// Leaving before TrialTime still reports Begun first, so Left never comes without it.
    /// </summary>
    private void GoOn()
    {
        if (!_hasBegun) Begin();
        Close();
        _steps.Left();
    }

    private void Fail()
    {
        Close();
        _steps.Failed();
    }

    private void Close()
    {
        _open = null;
        _stage.Clear();
        Object.SetActive(false); // it must not set the pace of this frame any more
        Object.Destroy();
    }
}
