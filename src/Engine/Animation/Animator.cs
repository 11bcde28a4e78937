namespace Korvane.Engine;

/// <summary>A named motion of fixed length with events at certain seconds of it.</summary>
public abstract class Clip(string name, float length)
{
    public string Name { get; } = name;
    public float Length { get; } = length;
    public bool Loops { get; init; }

    /// <summary>Keeps its last picture when it is over, instead of giving way to the standing state.</summary>
    public bool HoldsEnd { get; init; }
    public (float Time, string Name)[] Events { get; init; } = [];

    /// <summary>The animator's number that sets its pace, such as the speed of a walk.</summary>
    public string? PacedBy { get; init; }

    public abstract void Sample(Animator animator, float time);
}

/// <summary>A clip of a figure: a function that fills the cleared pose for a time in seconds.</summary>
public sealed class PoseClip(string name, float length, Action<Pose, float> fill) : Clip(name, length)
{
    public override void Sample(Animator animator, float time)
    {
        if (animator.Figure is not { } figure) return;
        figure.Pose.Clear();
        fill(figure.Pose, time);
    }
}

/// <summary>Which clip each trigger starts, and which one runs while none does.</summary>
public sealed class Motions(Func<Animator, Clip?> standing, params Clip[] triggered)
{
    private readonly Dictionary<string, Clip> _byTrigger = triggered.ToDictionary(c => c.Name);

    /// <summary>Chosen anew each frame from the animator's flags and numbers.</summary>
    public Func<Animator, Clip?> Standing { get; } = standing;

    /// <summary>Puts things back as they were before any clip.</summary>
    public Action<Animator>? Rest { get; init; }
    public Clip? Triggered(string trigger) => _byTrigger.GetValueOrDefault(trigger);
}

/// <summary>
/// Plays the clips of a figure or a panel. Names that its motions do not know are ignored.
/// Clip events are game logic: a hit lands when its clip says so.
/// </summary>
public class Animator : Component
{
    private readonly Dictionary<string, float> _values = [];
    private readonly Pose _from = new();
    private string? _trigger;
    private Clip? _triggered, _standing;
    private double _time, _standingTime;
    private float _fadeLeft;

    /// <summary>Before its first clip a figure has no pose to leave slowly.</summary>
    private bool _isPosed;

    public Motions? Motions { get; set; }

    /// <summary>The posed figure, or null for an animator of a panel.</summary>
    public Figure? Figure { get; set; }
    public float Speed { get; set; } = 1f;
    public bool UsesRealTime { get; set; }
    public float FadeTime { get; set; } = 0.1f;
    public event Action<string>? EventRaised;

    /// <summary>Name of the running clip; empty when there is none.</summary>
    public string Playing => (_triggered ?? _standing)?.Name ?? "";

    /// <summary>The last trigger of a frame wins and starts in its animation pass.</summary>
    public void SetTrigger(string name)
    {
        if (Motions?.Triggered(name) is not null) _trigger = name;
    }

    public void ResetTrigger(string name)
    {
        if (_trigger == name) _trigger = null;
    }

    public void SetBool(string name, bool value) => _values[name] = value ? 1f : 0f;
    public bool GetBool(string name) => GetFloat(name) != 0f;
    public void SetFloat(string name, float value) => _values[name] = value;
    public float GetFloat(string name) => _values.GetValueOrDefault(name);

    /// <summary>Starts a clip at a part of its length, from 0 to 1.</summary>
    public void Play(string name, float at = 0f)
    {
        if (Motions?.Triggered(name) is not { } clip) return;
        _trigger = null;
        Begin(clip);
        _time = clip.Length * at;
    }

    /// <summary>Forgets flags, triggers and the running clip.</summary>
    public void Rebind()
    {
        _values.Clear();
        _trigger = null;
        _triggered = _standing = null;
        _fadeLeft = 0f;
        _isPosed = false;
        _standingTime = 0;
        Motions?.Rest?.Invoke(this);
    }

    /// <summary>A panel that is switched on again starts as it was built, not in the last picture of its closing.</summary>
    protected internal override void OnEnable()
    {
        if (Motions?.Rest is null) return;
        _triggered = _standing = null;
        Motions.Rest(this);
    }

    private void Begin(Clip? clip)
    {
        if (Figure is not null && _isPosed)
        {
            _from.CopyFrom(Figure.Pose);
            _fadeLeft = FadeTime;
        }
        _triggered = clip;
        _time = 0;
    }

    internal void Step()
    {
        if (Motions is null) return;
        var seconds = (UsesRealTime ? Time.RealDelta : Time.Delta) * Speed;
        if (_trigger is not null)
        {
            Begin(Motions.Triggered(_trigger));
            _trigger = null;
        }
        if (_triggered is { } clip)
        {
            var before = (float)_time;
            _time += seconds;
            Show(clip, before, ref _time);
            // An event may have started the next clip.
            if (_triggered == clip && !clip.Loops && !clip.HoldsEnd && _time >= clip.Length) Begin(null);
        }
        else if (Motions.Standing(this) is { } standing)
        {
            if (standing != _standing)
            {
                if (_standing is not null) Begin(null);
                _standing = standing;
                _standingTime = 0;
            }
            var before = (float)_standingTime;
            _standingTime += standing.PacedBy is null ? seconds : seconds * GetFloat(standing.PacedBy);
            Show(standing, before, ref _standingTime);
        }
        if (_fadeLeft > 0f && Figure is not null)
        {
            Figure.Pose.Blend(_from, Math.Clamp(_fadeLeft / FadeTime, 0f, 1f));
            _fadeLeft -= UsesRealTime ? Time.RealDelta : Time.Delta;
        }
    }

    private void Show(Clip clip, float before, ref double time)
    {
        _isPosed = true;
        var now = (float)time;
        if (clip.Loops && clip.Length > 0f && now >= clip.Length)
        {
            time %= clip.Length;
            clip.Sample(this, (float)time);
            Raise(clip, before, clip.Length);
            Raise(clip, -1f, (float)time);
            return;
        }
        clip.Sample(this, Math.Min(now, clip.Length));
        if (now > before) Raise(clip, before == 0f ? -1f : before, now);
    }

    private void Raise(Clip clip, float after, float upTo)
    {
        foreach (var (at, name) in clip.Events)
            if (at > after && at <= upTo) EventRaised?.Invoke(name);
    }
}
