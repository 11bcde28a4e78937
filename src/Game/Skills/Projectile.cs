namespace Korvane.Game.Skills;

/// <summary>
/// Something that a skill throws. It is never made anew: it waits unseen at its place until a cast launches it, even if its last
/// flight is not quite over.
/// </summary>
public class Projectile : Component
{
    /// <summary>What is seen of it. The object itself keeps its size, and so do its sparks.</summary>
    public required Transform model;
    public ParticleSystem? trail;

    /// <summary>Enemies that this flight has already hit.</summary>
    internal readonly HashSet<SceneObject> struck = new(32);

    private Vector3 _waitsAt, _fullSize;
    private float _size, _swell = 1f;

    /// <summary>From 0, unseen, to 1.</summary>
    public float Size
    {
        get => _size;
        set
        {
            _size = value;
            model.LocalScale = _fullSize * (_size * _swell);
            model.Object.SetActive(value > 0f);
        }
    }

    /// <summary>A factor on its size, for a blow.</summary>
    public float Swell
    {
        set
        {
            _swell = value;
            Size = _size;
        }
    }

    protected override void OnCreate()
    {
        (_waitsAt, _fullSize) = (Transform.LocalPosition, model.LocalScale);
        Size = 0f;
    }

    public void Launch(IEnumerator<Wait> flight)
    {
        Rest();
        StartRoutine(flight);
    }

    public virtual void Rest()
    {
        StopAllRoutines();
        Transform.LocalPosition = _waitsAt;
        Swell = 1f;
        Size = 0f;
        struck.Clear();
        trail?.Stop();
    }

    public IEnumerator<Wait> Grow(float rate)
    {
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * rate;
            Size = Math.Min(t, 1f);
            yield return default;
        }
    }

    public IEnumerator<Wait> Shrink(float rate, Curve? curve = null)
    {
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * rate;
            Size = Math.Max(0f, curve?.Evaluate(t) ?? 1f - t);
            yield return default;
        }
        Size = 0f;
    }
}
