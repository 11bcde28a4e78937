using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// The lamps of a picture. Colours are strengths of light, not of paint: they may exceed 1.
/// </summary>
/// <param name="Key">The one lamp that throws shadows.</param>
/// <param name="Fill">A soft light from the right.</param>
/// <param name="Sky">What comes from above everywhere; also the rim light of figures.</param>
/// <param name="Ground">What the floor throws back.</param>
/// <param name="HouseLight">0 to 1: how much of the key reaches the hall outside the ring.</param>
/// <param name="TowardsKey">From the ring to the key lamp, in the world; any length.</param>
public readonly record struct LightMood(Colour Key, Colour Fill, Colour Sky, Colour Ground, float HouseLight, Vector3 TowardsKey)
{
    public static LightMood Lerp(in LightMood a, in LightMood b, float t) => new(
        Colour.Lerp(a.Key, b.Key, t), Colour.Lerp(a.Fill, b.Fill, t), Colour.Lerp(a.Sky, b.Sky, t), Colour.Lerp(a.Ground, b.Ground, t),
        a.HouseLight + (b.HouseLight - a.HouseLight) * t, Vector3.Lerp(a.TowardsKey, b.TowardsKey, t));
}

/// <summary>The hall around the ring. The last four colours multiply the paint of its floor, stands, spectators and ring skirt.</summary>
public readonly record struct Surroundings(Colour BackTop, Colour BackBottom, float FogStart, float FogEnd,
    Colour Floor, Colour Stands, Colour Crowd, Colour Apron)
{
    public static Surroundings Lerp(in Surroundings a, in Surroundings b, float t) => new(
        Colour.Lerp(a.BackTop, b.BackTop, t), Colour.Lerp(a.BackBottom, b.BackBottom, t),
        a.FogStart + (b.FogStart - a.FogStart) * t, a.FogEnd + (b.FogEnd - a.FogEnd) * t,
        Colour.Lerp(a.Floor, b.Floor, t), Colour.Lerp(a.Stands, b.Stands, t), Colour.Lerp(a.Crowd, b.Crowd, t), Colour.Lerp(a.Apron, b.Apron, t));
}

/// <summary>Light and air of the scene. The window draws with the first active one; fades run in real time.</summary>
public class Lighting : Component
{
    private LightMood _mood, _moodFrom, _moodTo;
    private Surroundings _hallFrom, _hallTo;
    private float _moodTime = 1f, _moodAge = 1f, _hallTime = 1f, _hallAge = 1f;

    /// <summary>The lamps hang in the hall: degrees by which it is turned about the ring.</summary>
    public float Turn { get; set; }

    public LightMood Mood => Turn == 0f ? _mood : _mood with { TowardsKey = Vector3.Transform(_mood.TowardsKey, Geometry.Yaw(Turn)) };
    public Surroundings Surroundings { get; private set; }

    /// <summary>The pool of light and the shadows lie around it: the ring, unless a scene plays elsewhere.</summary>
    public Vector3 Middle { get; set; }

    /// <summary>How much wider than the ring's the pool is.</summary>
    public float Spread { get; set; } = 1f;

    /// <summary>0 seconds sets it at once.</summary>
    public void FadeTo(in LightMood mood, float seconds = 0.5f)
    {
        (_moodFrom, _moodTo, _moodTime, _moodAge) = (_mood, mood, seconds, 0f);
        if (seconds <= 0f) (_mood, _moodAge) = (mood, _moodTime);
    }

    /// <summary>0 seconds sets it at once.</summary>
    public void FadeTo(in Surroundings surroundings, float seconds = 0.5f)
    {
        (_hallFrom, _hallTo, _hallTime, _hallAge) = (Surroundings, surroundings, seconds, 0f);
        if (seconds <= 0f) (Surroundings, _hallAge) = (surroundings, _hallTime);
    }

    protected internal override void Update()
    {
        if (_moodAge < _moodTime)
        {
            _moodAge = Math.Min(_moodAge + Time.RealDelta, _moodTime);
            _mood = LightMood.Lerp(_moodFrom, _moodTo, _moodAge / _moodTime);
        }
        if (_hallAge < _hallTime)
        {
            _hallAge = Math.Min(_hallAge + Time.RealDelta, _hallTime);
            Surroundings = Surroundings.Lerp(_hallFrom, _hallTo, _hallAge / _hallTime);
        }
    }
}
