namespace Korvane.Desktop.Window;

/// <summary>
/// How finely the 3D picture is drawn: as finely as the machine can without falling behind the screen. It chooses before
/// the first picture and from then on only gives way, so that the picture does not swing between two looks.
/// </summary>
internal sealed class PicturePace
{
    /// <summary>Pixels drawn for one of the window, along each axis.</summary>
    public static readonly float[] Steps = [1.5f, 1f, 0.75f];

    /// <summary>Seconds after which it judges, and the part of the time that a coarser picture must leave to be worth it.</summary>
    private const float Watched = 2f, Worthwhile = 0.8f;

    /// <summary>Nobody misses more frames than these, even if the screen could show them.</summary>
    private const float Smooth = 1f / 60f;

    /// <summary>What the 3D picture may take of such a frame; fights are fuller than the first moment.</summary>
    private const float Affordable = 0.009f;

    private int _step, _frames, _lateFrames;
    private float _time, _before;
    private bool _isSettled;

    public float Quality => Steps[_step];

    /// <summary>Tries ever finer pictures until one takes too long. A weak card has then never drawn a fine one.</summary>
    /// <param name="measure">Draws a picture and tells how many seconds it took.</param>
    public void Begin(Func<float, float> measure)
    {
        var finest = Steps.Length;
        while (finest > 0 && measure(Steps[finest - 1]) < Affordable) finest--;
        _step = Math.Min(finest, Steps.Length - 1);
    }

    /// <param name="seconds">Length of the last frame.</param>
    public void Count(float seconds)
    {
        if (_isSettled || seconds > Watched) return; // the window was minimised, or the machine slept
        _frames++;
        _time += seconds;
        if (seconds > Smooth * 1.25f) _lateFrames++;
        if (_time < Watched) return;
        // Most of them, so that a jolt while something loads does not count.
        var isLate = _lateFrames * 2 > _frames;
        var mean = _time / _frames;
        (_time, _frames, _lateFrames) = (0f, 0, 0);
        if (!isLate)
        {
            _before = 0f;
            return;
        }
        // When something else holds it up, the picture shall at least be good.
        var didHelp = _before == 0f || mean < _before * Worthwhile;
        _isSettled = !didHelp || _step == Steps.Length - 1;
        if (!didHelp) _step--;
        else if (!_isSettled) _step++;
        _before = mean;
    }
}
