/*
 * Turns a component's size and transform into world-space shapes that Physics can ask about. A
 * collider is in the list of Physics while it is enabled. A query first tests the cheap ball from
 * Bounds, then asks ClosestPoint or Raycast about the shape itself, so a Bounds smaller than its
 * shape would lose hits. World values are worked out anew at each read, and a cast with a ball
 * becomes a ray against a shape grown by the ball's radius.
 */
using System.Numerics;

namespace Korvane.Engine;

/// <summary>A shape that queries can find. It never pushes anything: the game's rules place the figures.</summary>
public abstract class Collider : Component
{
    public Vector3 Center { get; set; }

    /// <summary>
    /// A subclass that overrides these two must call the base, or queries miss it, or still find it
    /// once it is disabled.
    /// </summary>
    protected internal override void OnEnable() => Physics.Add(this);
    protected internal override void OnDisable() => Physics.Remove(this);

    protected Vector3 WorldCenter => Transform.ToWorld(Center);

    public abstract Vector3 ClosestPoint(Vector3 point);

    /// <summary>Centre and radius of a ball around the whole shape.</summary>
    internal abstract (Vector3 Center, float Radius) Bounds { get; }

    /// <summary>Distance along the ray to the surface, or null. A ray that starts inside hits at 0.</summary>
    internal abstract float? Raycast(Vector3 origin, Vector3 direction, float radius);
}

public class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    private float WorldRadius => Radius * MathF.Abs(Transform.WorldScale.X);
    internal override (Vector3, float) Bounds => (WorldCenter, WorldRadius);

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var center = WorldCenter;
        var way = point - center;
        var length = way.Length();
        // A point inside comes back unchanged, so its distance is 0 and overlap tests count it.
        return length <= WorldRadius ? point : center + way / length * WorldRadius;
    }

    internal override float? Raycast(Vector3 origin, Vector3 direction, float radius) =>
        Rays.Sphere(origin, direction, WorldCenter, WorldRadius + radius);
}

/// <summary>An upright capsule; its height includes both caps.</summary>
public class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;
    public float Height { get; set; } = 2f;

    private (Vector3 Low, Vector3 High, float Radius) World
    {
        get
        {
            var scale = Transform.WorldScale;
            var radius = Radius * MathF.Abs(scale.X);
            // Half the core segment, without the caps. Radius 0.5 and height 2 at scale 1 give 1 -
            // 0.5 = 0.5; a height below twice the radius gives 0, which leaves a ball.
            var reach = Transform.Up * MathF.Max(0f, Height * MathF.Abs(scale.Y) * 0.5f - radius);
            var center = WorldCenter;
            return (center - reach, center + reach, radius);
        }
    }

    internal override (Vector3, float) Bounds
    {
        get
        {
            var (low, high, radius) = World;
            return ((low + high) * 0.5f, Vector3.Distance(low, high) * 0.5f + radius);
        }
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var (low, high, radius) = World;
        var core = Rays.ClosestOnSegment(point, low, high);
        var way = point - core;
        var length = way.Length();
        return length <= radius ? point : core + way / length * radius;
    }

    internal override float? Raycast(Vector3 origin, Vector3 direction, float radius)
    {
        var (low, high, own) = World;
        return Rays.Capsule(origin, direction, low, high, own + radius);
    }
}

public class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    private Vector3 Half => Vector3.Abs(Size * Transform.WorldScale) * 0.5f;
    internal override (Vector3, float) Bounds => (WorldCenter, Half.Length());

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var rotation = Transform.Rotation;
        // The conjugate undoes the rotation, so the clamp works along the box's own axes; the
        // result is turned back.
        var local = Vector3.Transform(point - WorldCenter, Quaternion.Conjugate(rotation));
        return WorldCenter + Vector3.Transform(Vector3.Clamp(local, -Half, Half), rotation);
    }

    internal override float? Raycast(Vector3 origin, Vector3 direction, float radius)
    {
        var back = Quaternion.Conjugate(Transform.Rotation);
        // Rays.Box knows no rotation, so the ray is turned instead. The corners of the grown box
        // stay square.
        return Rays.Box(Vector3.Transform(origin - WorldCenter, back), Vector3.Transform(direction, back), Half + new Vector3(radius));
    }
}
