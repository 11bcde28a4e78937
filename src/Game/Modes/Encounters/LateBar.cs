/*
 * Lets a second slider trail a falling bar: Show sets both or records a goal and a wait, and Step
 * counts the wait down and then closes the gap.
 */
namespace Korvane.Game.Modes;

/// <summary>Rises with its bar and falls behind it.</summary>
internal struct LateBar
{
    private const float Near = 0.0001f;

    private Slider? _late;
    private float _goal, _wait;

    /// <param name="delay">Below 0 the late bar goes along at once.</param>
    public void Show(Slider? bar, Slider? late, float ratio, float delay)
    {
        ratio = Math.Clamp(ratio, 0f, 1f);
        bar?.Value = ratio;
        Stop();
        if (late is null) return;
        if (delay < 0f || ratio >= late.Value) late.Value = ratio;
        else (_late, _goal, _wait) = (late, ratio, delay);
    }

    public void Step(float speed)
    {
        if (_late is null || (_wait -= Time.Delta) > 0f) return;
        // Takes a share of the gap left, 0.4 of it at speed 8 and 0.05 s, and so slows down; the
        // snap below ends it.
        _late.Value += (_goal - _late.Value) * Math.Clamp(Time.Delta * speed, 0f, 1f);
        if (_late.Value - _goal > Near) return;
        _late.Value = _goal;
        _late = null;
    }

    public void Stop() => _late = null;
}
