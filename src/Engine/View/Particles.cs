using System.Numerics;

namespace Korvane.Engine;

/// <summary>How the sparks of an effect are born, move and fade. The window knows the sprites by name.</summary>
public sealed record ParticleSpec
{
    public string Sprite { get; init; } = "glow";

    /// <summary>Born at once when the effect plays.</summary>
    public int Burst { get; init; }

    /// <summary>Born each second while it goes on.</summary>
    public float Rate { get; init; }
    public float Duration { get; init; } = 1f;
    public bool Loops { get; init; }
    public (float Min, float Max) Life { get; init; } = (0.3f, 0.6f);
    public (float Min, float Max) Speed { get; init; } = (1f, 3f);
    public (float Min, float Max) Size { get; init; } = (0.2f, 0.4f);

    /// <summary>Part of its first size that a particle has at its end.</summary>
    public float EndSize { get; init; }

    /// <summary>Half angle in degrees about the object's up axis; 180 flies everywhere.</summary>
    public float Spread { get; init; } = 180f;
    public float Radius { get; init; }

    /// <summary>Born on a lying disc instead of in a ball.</summary>
    public bool IsFlat { get; init; }

    /// <summary>Part of the disc's radius that stays free in its middle.</summary>
    public float Hollow { get; init; }

    /// <summary>Flies straight away from the middle, or into it with a negative speed, whatever the spread.</summary>
    public bool IsRadial { get; init; }
    public float Gravity { get; init; }
    public float Drag { get; init; }
    public float Spin { get; init; }

    /// <summary>How far it may lean at its birth, in degrees; flames stand nearly upright.</summary>
    public float Tilt { get; init; } = 180f;
    public Colour Start { get; init; } = Colour.White;
    public Colour End { get; init; } = Colour.Clear;
    public bool IsGlow { get; init; } = true;

    /// <summary>Lies on the ground instead of facing the camera: marks and waves on the canvas.</summary>
    public bool LiesFlat { get; init; }
    public int Most { get; init; } = 64;
}

public struct Particle
{
    public Vector3 Position, Velocity;
    public float Age, Life, Size, Angle;
}

/// <summary>An effect of many small sprites that turn to the camera. A particle lives in the world, not below its object.</summary>
public class ParticleSystem : Component
{
    private Particle[] _particles = [];
    private float _age, _owed;
    private bool _isEmitting;

    /// <summary>Where the last frame left the object: what a fast one sheds lies evenly on its way.</summary>
    private Vector3 _cameFrom;

    public required ParticleSpec Spec { get; set; }
    public bool PlaysOnEnable { get; set; }

    /// <summary>Multiplies all its colours.</summary>
    public Colour Tint { get; set; } = Colour.White;
    public int Count { get; private set; }
    public ReadOnlySpan<Particle> Particles => _particles.AsSpan(0, Count);
    public bool IsPlaying => _isEmitting || Count > 0;

    /// <summary>Plays this effect and those below it.</summary>
    public void Play()
    {
        Begin();
        for (var i = 0; i < Transform.ChildCount; i++) Transform.Child(i).Object.Get<ParticleSystem>()?.Play();
    }

    /// <summary>Stops the birth of particles; the living ones end by themselves.</summary>
    public void Stop(bool clear = false)
    {
        _isEmitting = false;
        if (clear) Count = 0;
        for (var i = 0; i < Transform.ChildCount; i++) Transform.Child(i).Object.Get<ParticleSystem>()?.Stop(clear);
    }

    protected internal override void OnEnable()
    {
        if (PlaysOnEnable) Begin();
    }

    protected internal override void OnDisable()
    {
        _isEmitting = false;
        Count = 0;
    }

    private void Begin()
    {
        _age = _owed = 0f;
        _cameFrom = Transform.Position;
        _isEmitting = Spec.Rate > 0f;
        Emit(Spec.Burst);
    }

    public void Emit(int count) => Emit(count, Transform.Position);

    private void Emit(int count, Vector3 cameFrom)
    {
        if (_particles.Length < Spec.Most) Array.Resize(ref _particles, Spec.Most);
        var scale = Transform.WorldScale.X;
        var at = Transform.Position;
        for (; count > 0 && Count < Spec.Most; count--)
        {
            // A random turn away from up, so that a half angle of 180 covers the whole ball.
            var cos = Rand.Range(MathF.Cos(Spec.Spread * Geometry.ToRadians), 1f);
            var sin = MathF.Sqrt(Math.Max(0f, 1f - cos * cos));
            var (y, x) = MathF.SinCos(Rand.Value * MathF.Tau);
            var way = Vector3.Transform(new Vector3(x * sin, cos, y * sin), Transform.Rotation);
            var aside = Spec.IsFlat ? Vector3.Transform(OnDisc(Spec.Hollow), Transform.Rotation) : Rand.InSphere();
            if (Spec.IsRadial) way = aside.NormalizedOrZero();
            _particles[Count++] = new Particle
            {
                Position = (cameFrom == at ? at : Vector3.Lerp(cameFrom, at, Rand.Value)) + aside * (Spec.Radius * scale),
                Velocity = way * Rand.Range(Spec.Speed.Min, Spec.Speed.Max) * scale,
                Life = Rand.Range(Spec.Life.Min, Spec.Life.Max),
                Size = Rand.Range(Spec.Size.Min, Spec.Size.Max) * scale,
                Angle = Rand.Range(-Spec.Tilt, Spec.Tilt),
            };
        }
    }

    private static Vector3 OnDisc(float hollow)
    {
        var place = Rand.InCircle();
        if (hollow > 0f) place *= MathF.Sqrt(1f - hollow * hollow + hollow * hollow / Math.Max(1e-6f, place.LengthSquared()));
        return new Vector3(place.X, 0f, place.Y);
    }

    protected internal override void Update()
    {
        if (!IsPlaying) return;
        var seconds = Time.Delta;
        if (_isEmitting)
        {
            _age += seconds;
            _owed += Spec.Rate * seconds;
            var whole = (int)_owed;
            _owed -= whole;
            Emit(whole, _cameFrom);
            _cameFrom = Transform.Position;
            if (!Spec.Loops && _age >= Spec.Duration) _isEmitting = false;
        }
        var slowing = MathF.Exp(-Spec.Drag * seconds);
        for (var i = 0; i < Count; i++)
        {
            ref var p = ref _particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                p = _particles[--Count];
                i--;
                continue;
            }
            p.Velocity *= slowing;
            p.Velocity.Y -= Spec.Gravity * seconds;
            p.Position += p.Velocity * seconds;
            p.Angle += Spec.Spin * seconds;
        }
    }
}
