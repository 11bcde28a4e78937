namespace Korvane.Game.Heroes;

/// <summary>The body of a walking unit. Bodies do not walk through each other: one who is blocked looks for a way round, and waits if there is none.</summary>
public class CharacterCapsule : CapsuleCollider
{
    private static readonly List<CharacterCapsule> Bodies = new(64);

    /// <summary>Turns off the straight way, in the order in which they are tried.</summary>
    private static readonly Quaternion[] Detours =
        [Quaternion.Identity, .. new[] { 30f, 60f, 90f, 120f, 150f, -30f, -60f, -90f, -120f, -150f }.Select(Geometry.Yaw)];

    /// <summary>Nobody steps farther aside from the middle of the field.</summary>
    public static float FieldHalfWidth { get; set; } = float.PositiveInfinity;

    private bool _prefersLeft;

    protected override void OnEnable()
    {
        base.OnEnable();
        Bodies.Add(this);
        _prefersLeft = Object.Id % 2 == 0;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Bodies.Remove(this);
    }

    /// <summary>A step along the ground.</summary>
    public void Move(Vector3 offset)
    {
        var from = Transform.Position;
        for (var i = 0; i < Detours.Length; i++)
        {
            var to = from + Vector3.Transform(offset, _prefersLeft ? Quaternion.Conjugate(Detours[i]) : Detours[i]);
            if (!IsFree(from, to)) continue;
            Transform.Position = to;
            // Having turned round once, he stays with it: else he would sway before a gap for ever.
            if (i > Detours.Length / 2) _prefersLeft = !_prefersLeft;
            return;
        }
    }

    /// <summary>Two who overlap already may part.</summary>
    private bool IsFree(Vector3 from, Vector3 to)
    {
        if (MathF.Abs(to.X) > FieldHalfWidth && MathF.Abs(to.X) > MathF.Abs(from.X)) return false;
        foreach (var body in Bodies)
        {
            if (body == this) continue;
            var place = body.Transform.Position;
            var apart = Radius + body.Radius;
            var distance = (to - place).Flat().LengthSquared();
            if (distance < apart * apart && distance < (from - place).Flat().LengthSquared()) return false;
        }
        return true;
    }
}
