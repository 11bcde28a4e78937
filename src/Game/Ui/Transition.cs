namespace Korvane.Game.Ui;

/// <summary>A spotlight that closes on the picture and opens on the next one, in real time. It outlives scenes.</summary>
public class Transition : PersistentSingleton<Transition>
{
    /// <summary>The hole takes this part of the picture's width.</summary>
    private const float Hole = 0.1f, Duration = 0.4f;

    /// <summary>A dark square with a hole in its middle, and a smaller one that closes this hole: the large one has to cover the window.</summary>
    public required Picture spotlight, iris;

    private Routine? _running;

    public bool IsClosed { get; private set; }

    /// <summary>Closes, then calls back. A wipe that is still running gives way, and its callback is never called.</summary>
    public void PlayOn(Action? done = null) => Play(closes: true, done);

    /// <summary>Opens, then calls back.</summary>
    public void PlayOff(Action? done = null) => Play(closes: false, done);

    private void Play(bool closes, Action? done)
    {
        _running?.Stop();
        _running = StartRoutine(Wipe(closes, done));
    }

    private IEnumerator<Wait> Wipe(bool closes, Action? done)
    {
        spotlight.Visible = true;
        for (var t = 0f; t < 1f; t += Time.RealDelta / Duration)
        {
            Show(closes ? 1f - t : t);
            yield return default;
        }
        Show(closes ? 0f : 1f);
        IsClosed = closes;
        spotlight.Visible = closes;
        done?.Invoke();
    }

    /// <summary>At 0 nothing is seen, at 1 the hole is as large as the window.</summary>
    private void Show(float open)
    {
        var window = UiSystem.FullSize;
        var least = MathF.Max(window.X, window.Y) * 1.2f;
        // Slow while it is small: the eye finds the place first.
        var size = Geometry.Lerp(least * Hole * 1.3f, window.Length() * 1.3f / Hole, open * open * open);
        spotlight.Size = new Vector2(MathF.Max(least, size));
        spotlight.Sprite = open > 0f ? "spotlight" : "white";
        iris.Size = new Vector2(size);
        iris.Visible = open > 0f && size < least;
    }

    protected override void Update()
    {
        if (Developer.Pressed(Key.T)) PlayOn();
        if (Developer.Pressed(Key.Y)) PlayOff();
    }
}
