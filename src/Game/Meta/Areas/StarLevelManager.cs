/*
 * Keeps a running total of stars in SavePrefs and shows it in a label. AwardStars adds the whole
 * amount to the stored total first and then sends out one icon per star; each icon that lands
 * refreshes the label from that total and pops the counter icon. The label therefore lags behind
 * the stored total until a star lands, and the total does not depend on an animation finishing.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>Counts the stars of all areas. Each new one flies to the counter; in the save it is from the start.</summary>
public class StarLevelManager : Component
{
    private const string STARS_PREFS_KEY = "TotalPlayerStars";
    private const float BetweenStars = 0.1f, Rest = 0.5f;

    private static StarLevelManager? _instance;

    public required Label starCounterText;

    /// <summary>The icon of the counter.</summary>
    public required UiNode targetPosition;

    /// <summary>Flying stars lie in it; it fills the canvas.</summary>
    public required UiNode animationParent;
    public float moveDuration = 1.2f, arcHeight = 150f;
    public float targetPopScale = 1.2f, popDuration = 0.1f, startPopScale = 1.5f, startPopDuration = 0.2f;

    private Vector3 _originalTargetScale;

    public static StarLevelManager? Instance => Scene.Cached(ref _instance, includeInactive: true);
    public static int TotalStars => Math.Max(0, SavePrefs.GetInt(STARS_PREFS_KEY));

    protected override void OnCreate() => _instance = this;

    protected override void Start()
    {
        _originalTargetScale = targetPosition.Transform.LocalScale;
        UpdateStarCounterUI();
    }

    public void UpdateStarCounterUI() => starCounterText.Text = TotalStars.ToString(CultureInfo.InvariantCulture);

    public void AddStar(int amount, bool updateUI)
    {
        SavePrefs.SetInt(STARS_PREFS_KEY, TotalStars + amount);
        if (updateUI) UpdateStarCounterUI();
    }

    /// <param name="from">On the canvas.</param>
    public void AwardStars(Vector2 from, int amount)
    {
        AddStar(amount, updateUI: false);
        // Three stars start at 0, 0.1 and 0.2 seconds. Each lands 1.9 seconds after its own start
        // with the default values: 0.2 for the pop, 0.5 of rest, 1.2 of flight.
        for (var i = 0; i < amount; i++) Fly(from, BetweenStars * i);
    }

    private void Fly(Vector2 from, float delay)
    {
        var star = animationParent.Icon("star", 120f, "FlyingStar");
        star.CanvasPosition = from;
        var (size, half) = (star.Transform.LocalScale, startPopDuration * 0.5f);
        Tween.Sequence(
            () => Tween.Scale(star.Transform, size * startPopScale, half).After(delay),
            () => Tween.Scale(star.Transform, size, half),
            () => Tween.Number(0f, 1f, moveDuration, t => star.CanvasPosition = OnTheWay(from, targetPosition.CanvasPosition, t), star).With(Ease.InQuad)
                .After(Rest)).WhenDone(() =>
            {
                star.Object.Destroy();
                // Reads the full total, so the first star to land already shows the final number
                // and later ones write it again.
                UpdateStarCounterUI();
                AudioManager.Instance?.PlopPlay();
                // Stars can land 0.1 seconds apart while a pop lasts 0.2. The running pop is
                // ended, and both steps scale from the stored size, so overlapping pops cannot
                // make the icon grow.
                Tween.KillAll(targetPosition.Transform);
                Tween.Sequence(
                    () => Tween.Scale(targetPosition.Transform, _originalTargetScale * targetPopScale, popDuration),
                    () => Tween.Scale(targetPosition.Transform, _originalTargetScale, popDuration));
            });
    }

    /// <summary>A smooth curve through a point above the middle of the way.</summary>
    private Vector2 OnTheWay(Vector2 from, Vector2 to, float t)
    {
        var middle = (from + to) * 0.5f + new Vector2(0f, arcHeight);
        // Two spline pieces meet in the middle point at t = 0.5; the missing outer neighbour is
        // the end point itself. From (0, 0) to (200, 0) with a height of 150 the curve passes
        // (100, 150).
        return t < 0.5f ? Through(from, from, middle, to, t * 2f) : Through(from, middle, to, to, t * 2f - 1f);

        static Vector2 Through(Vector2 before, Vector2 a, Vector2 b, Vector2 after, float t) =>
            0.5f * (2f * a + (b - before) * t + (2f * before - 5f * a + 4f * b - after) * (t * t) + (3f * a - before - 3f * b + after) * (t * t * t));
    }
}
