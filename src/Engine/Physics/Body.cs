using System.Numerics;

namespace Korvane.Engine;

/// <summary>A thing that really falls and tumbles: a thrown card, a wreck, a limb of a beaten boss.</summary>
public class Body : Component
{
    public Vector3 Velocity { get; set; }

    /// <summary>Radians a second about the world's axes.</summary>
    public Vector3 Spin { get; set; }
    public float Mass { get; set; } = 1f;
    public bool HasGravity { get; set; } = true;

    /// <summary>Half the thickness with which it lands on the floor; 0 falls through it.</summary>
    public float Radius { get; set; }

    /// <summary>Moved by the game alone; keeps its place in the scene.</summary>
    public bool IsKinematic { get; set; }

    public void AddForce(Vector3 impulse) => Velocity += impulse / Mass;
    public void AddTorque(Vector3 impulse) => Spin += impulse / Mass;

    /// <summary>Pushes away from a point, weaker towards the edge of the radius.</summary>
    public void AddExplosionForce(float force, Vector3 from, float radius, float upwards = 0f)
    {
        var way = Transform.Position - (from - Vector3.UnitY * upwards);
        var strength = radius <= 0f ? 1f : Math.Clamp(1f - way.Length() / radius, 0f, 1f);
        AddForce(way.NormalizedOrZero() * force * strength);
    }
}

/// <summary>Moves the bodies by game time, in every frame, and never further at once than in a physics step.</summary>
public static class Bodies
{
    private const float Bounce = 0.4f, Grip = 0.35f;

    public static Vector3 Gravity { get; set; } = new(0f, -9.81f, 0f);

    /// <summary>Height of the floor on which bodies with a radius land.</summary>
    public static float Floor { get; set; }

    internal static void Step()
    {
        if (Time.FixedStep <= 0f || Time.Scale <= 0f) return;
        for (var left = Time.Delta; left > 0f; left -= Time.FixedStep)
        {
            var seconds = Math.Min(left, Time.FixedStep);
            var bodies = Scene.ComponentsOf<Body>();
            for (var i = 0; i < bodies.Count; i++)
                if (bodies[i] is Body { IsActiveAndEnabled: true, IsKinematic: false } body) Move(body, seconds);
        }
    }

    private static void Move(Body body, float seconds)
    {
        if (body.HasGravity) body.Velocity += Gravity * seconds;
        body.Transform.Position += body.Velocity * seconds;
        if (body.Radius > 0f) Land(body);
        var angle = body.Spin.Length();
        if (angle > 1e-5f)
            body.Transform.Rotation = Quaternion.CreateFromAxisAngle(body.Spin / angle, angle * seconds) * body.Transform.Rotation;
    }

    private static void Land(Body body)
    {
        var place = body.Transform.Position;
        var lowest = Floor + body.Radius;
        if (place.Y > lowest) return;
        body.Transform.Position = place with { Y = lowest };
        if (body.Velocity.Y >= 0f) return;
        // The floor takes some of the speed along it and gives it back as a roll.
        var v = body.Velocity;
        body.Velocity = new Vector3(v.X * (1f - Grip), -v.Y * Bounce, v.Z * (1f - Grip));
        body.Spin = Vector3.Lerp(body.Spin, new Vector3(v.Z, 0f, -v.X) / body.Radius, Grip);
    }

    internal static void Reset() => Floor = 0f;
}
