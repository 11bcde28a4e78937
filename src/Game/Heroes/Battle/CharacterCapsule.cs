namespace Korvane.Game.Heroes;

/// <summary>The body of a walking unit. Bodies do not walk through each other; who is in the way stays where he is.</summary>
public class CharacterCapsule : CapsuleCollider
{
    /// <summary>How much of a blocked step goes sideways, so that those behind find a way round.</summary>
    private const float Slip = 0.7f;

    private static readonly List<CharacterCapsule> Bodies = new(64);

    protected override void OnEnable()
    {
        base.OnEnable();
        Bodies.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Bodies.Remove(this);
    }

    /// <summary>A step along the ground.</summary>
    public void Move(Vector3 offset)
    {
        var place = Transform.Position + offset;
        foreach (var body in Bodies)
        {
            if (body == this) continue;
            var way = (place - body.Transform.Position).Flat();
            var apart = Radius + body.Radius;
            if (way.LengthSquared() >= apart * apart) continue;
            var outwards = way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) : Vector3.Transform(Vector3.UnitZ, Geometry.Yaw(Object.Id * 77f));
            place += outwards * (apart - way.Length());
            if (Vector3.Dot(outwards, offset) >= 0f) continue;
            var aside = new Vector3(outwards.Z, 0f, -outwards.X);
            var lean = Vector3.Dot(aside, offset);
            var side = MathF.Abs(lean) > offset.Length() * 0.1f ? MathF.Sign(lean) : Object.Id % 2 * 2 - 1;
            place += aside * (side * offset.Length() * Slip);
        }
        Transform.Position = place;
    }
}
