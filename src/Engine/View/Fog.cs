using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// A bank of clouds that lies over a stretch of ground and opens around every active <see cref="FogRevealer"/>.
/// It covers x and z around its object; the clouds drift in the world, so the bank may be moved without a trace.
/// </summary>
public class FogBank : Component
{
    public Vector2 Size { get; set; } = new(40f, 60f);

    /// <summary>Where the lowest and the highest layer lie above the object.</summary>
    public (float Low, float High) Height { get; set; } = (0.6f, 1.8f);
    public Colour Light { get; set; } = Colour.White;
    public Colour Shade { get; set; } = new(0.5f, 0.5f, 0.7f);
}

/// <summary>Holds the fog off its place.</summary>
public class FogRevealer : Component
{
    /// <summary>Wholly clear up to here.</summary>
    public float ViewRadius { get; set; }

    /// <summary>Beyond the radius the fog grows over this distance.</summary>
    public float SoftenDistance { get; set; }

    /// <summary>How much of the fog goes at its place.</summary>
    public float Strength { get; set; } = 1f;

    /// <summary>0 in the fog, 1 in the clear.</summary>
    public float ClearAt(Vector3 place)
    {
        var distance = (place - Transform.Position).Flat().Length();
        if (distance <= ViewRadius) return Strength;
        var t = SoftenDistance > 0f ? Math.Min(1f, (distance - ViewRadius) / SoftenDistance) : 1f;
        return Strength * (1f - t * t * (3f - 2f * t));
    }
}
