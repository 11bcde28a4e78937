namespace Korvane.Game.Heroes;

/// <summary>When a fighter of the hero battle thinks again. At most once a frame: what is left of the time is not carried over.</summary>
internal struct DecisionClock
{
    public const float ShortestInterval = 0.01f;

    private float _left;

    public bool IsDue(float deltaTime, float interval)
    {
        _left -= deltaTime;
        if (_left > 0f) return false;
        _left = Math.Max(ShortestInterval, interval);
        return true;
    }
}
