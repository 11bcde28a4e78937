namespace Korvane.Game.Profile;

/// <summary>How a thing drops in the ring: an arc aside, a bounce, a rest, a step away from the player, and then fast into him.</summary>
public sealed class WorldDropTuning
{
    public Curve resourceDropTrajectory = new(new(0f, 0f, 0f, 4f), new(0.5f, 1f), new(1f, 0f, -4f));
    public float resourceDropFlightDuration = 0.3f, resourceDropDistance = 1.2f, resourceDropHeight = 0.9f;
    public float resourceDropForceMultiplierMin = 0.7f, resourceDropForceMultiplierMax = 1.3f;
    public float resourceDropBounceDuration = 0.16f, resourceDropPullDelay = 0.1f;
    public float resourceDropAwayDistance = 1.2f, resourceDropAwayDuration = 0.3f;
    public Curve inSine = AsyncEffector.InSine;
}

/// <summary>One thing on its way, in game time. A value, so that a shower of coins makes no garbage.</summary>
public struct WorldDrop
{
    private const float GroundHeight = 0.01f;

    private readonly WorldDropTuning _tuning;
    private readonly Vector3 _start, _landing;
    private readonly float _arcHeight;
    private Vector3 _awayTarget;
    private bool _isPulled;
    private float _time;

    public WorldDrop(WorldDropTuning tuning, Vector3 start)
    {
        _tuning = tuning;
        _start = start;
        var force = Rand.Range(tuning.resourceDropForceMultiplierMin, tuning.resourceDropForceMultiplierMax);
        var way = Rand.InCircle();
        way = way.LengthSquared() < 0.001f ? Vector2.UnitY : Vector2.Normalize(way);
        way *= force * tuning.resourceDropDistance * Rand.Range(0.35f, 1f);
        _landing = new Vector3(start.X + way.X, GroundHeight, start.Z + way.Y);
        _arcHeight = force * tuning.resourceDropHeight;
    }

    private readonly float LandedAt => _tuning.resourceDropFlightDuration + _tuning.resourceDropBounceDuration;

    /// <summary>Whether it lies still on the ground or is past that.</summary>
    public readonly bool HasLanded => _time >= LandedAt;

    /// <summary>Moves on, following a target that moves too. True when it has arrived.</summary>
    public bool Step(Transform visual, Vector3 target, float seconds)
    {
        _time += seconds;
        var pulledAt = LandedAt + _tuning.resourceDropPullDelay;
        var awayTime = (_time - pulledAt) / Math.Max(_tuning.resourceDropAwayDuration, 0.01f);
        if (awayTime < 0f)
        {
            visual.Position = Falling();
            return false;
        }
        if (!_isPulled)
        {
            _isPulled = true;
            var away = (_landing - target).Flat();
            away = away.LengthSquared() < 0.001f ? Vector3.UnitZ : Vector3.Normalize(away);
            _awayTarget = _landing + away * _tuning.resourceDropAwayDistance;
        }
        if (awayTime < 1f)
        {
            visual.Position = Vector3.Lerp(_landing, _awayTarget, EaseOut(awayTime));
            return false;
        }
        var pull = (awayTime - 1f) * 2f;
        visual.Position = Vector3.Lerp(_awayTarget, target with { Y = GroundHeight }, Math.Clamp(_tuning.inSine.Evaluate(pull), 0f, 1f));
        return pull >= 1f;
    }

    private readonly Vector3 Falling()
    {
        var t = _time / Math.Max(_tuning.resourceDropFlightDuration, 0.01f);
        if (t < 1f) return Vector3.Lerp(_start, _landing, EaseOut(t)) + Vector3.UnitY * (_tuning.resourceDropTrajectory.Evaluate(t) * _arcHeight);
        var bounce = Math.Clamp((_time - _tuning.resourceDropFlightDuration) / Math.Max(_tuning.resourceDropBounceDuration, 0.01f), 0f, 1f);
        return _landing + Vector3.UnitY * (MathF.Sin(bounce * MathF.PI) * _arcHeight / 3f);
    }

    private static float EaseOut(float t) => 1f - MathF.Pow(1f - Math.Clamp(t, 0f, 1f), 3f);
}
