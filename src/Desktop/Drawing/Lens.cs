namespace Korvane.Desktop.Drawing;

/// <summary>The left-handed view as the graphics card wants it, and a test of what it sees.</summary>
public readonly struct Lens
{
    /// <summary>Closest and farthest distance that is drawn.</summary>
    private const float Near = 0.7f, Far = 130f;

    /// <summary>Depth from 0..1, as System.Numerics has it, to -1..1.</summary>
    private static readonly Matrix4x4 ToCardDepth = new(1f, 0f, 0f, 0f, 0f, 1f, 0f, 0f, 0f, 0f, 2f, 0f, 0f, 0f, -1f, 1f);

    private readonly Matrix4x4 _view;
    private readonly float _tanX, _tanY, _wideX, _wideY;

    /// <summary>How far the picture is shifted, as parts of its half size.</summary>
    private readonly Vector2 _shift;

    public Lens(in View view, float aspect)
    {
        Eye = view.Position;
        _view = ViewMatrix(view.Position, view.Rotation);
        var angle = Math.Clamp(view.FieldOfView, 1f, 170f) * Geometry.ToRadians;
        _tanY = MathF.Tan(angle / 2f);
        _tanX = _tanY * aspect;
        _shift = view.Focus / (UiSystem.FullSize * 0.5f);
        var (farX, farY) = (_tanX * (1f + MathF.Abs(_shift.X)), _tanY * (1f + MathF.Abs(_shift.Y)));
        _wideX = MathF.Sqrt(1f + farX * farX);
        _wideY = MathF.Sqrt(1f + farY * farY);
        Matrix = _view * Matrix4x4.CreatePerspectiveFieldOfView(angle, aspect, Near, Far) * ToCardDepth * Matrix4x4.CreateTranslation(_shift.X, _shift.Y, 0f);
    }

    public Vector3 Eye { get; }
    public Matrix4x4 Matrix { get; }
    public Vector3 Right => new(_view.M11, _view.M21, _view.M31);
    public Vector3 Up => new(_view.M12, _view.M22, _view.M32);

    public float DepthOf(Vector3 p) => -Vector3.Transform(p, _view).Z;

    /// <summary>Whether a ball may be in the picture.</summary>
    public bool Sees(Vector3 centre, float radius)
    {
        var p = Vector3.Transform(centre, _view);
        var (x, y) = (p.X - p.Z * _tanX * _shift.X, p.Y - p.Z * _tanY * _shift.Y);
        return p.Z < radius && MathF.Abs(x) < -p.Z * _tanX + radius * _wideX && MathF.Abs(y) < -p.Z * _tanY + radius * _wideY;
    }

    /// <summary>Part of the picture's height that a length covers at a place.</summary>
    public float SizeOf(Vector3 place, float length) => length / (MathF.Max(DepthOf(place), Near) * _tanY * 2f);

    /// <summary>
    /// The view of a lamp far away, fitted to what this lens sees of the ground within a radius about a place,
    /// so that every bit of the shadow texture serves the picture.
    /// </summary>
    public Matrix4x4 Lamp(Vector3 towardsLamp, Vector3 about, float ground, float reach)
    {
        var back = new Vector3(_view.M13, _view.M23, _view.M33);
        // Turned with the camera, the fitted frame stays small.
        var view = ViewMatrix(about + towardsLamp * 40f, Geometry.LookRotation(-towardsLamp, MathF.Abs(back.Y) > 0.99f ? Up : -back.Flat()));
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (var corner = 0; corner < 4; corner++)
        {
            var ray = -back + Right * (((corner % 2 == 0 ? -1f : 1f) - _shift.X) * _tanX) + Up * (((corner < 2 ? -1f : 1f) - _shift.Y) * _tanY);
            var way = ray.Y < -1e-3f ? MathF.Min((ground - Eye.Y) / ray.Y, 80f) : 80f;
            var place = Eye + ray * way;
            var flat = place.Flat() - about.Flat();
            if (flat.Length() > reach) place = about + flat * (reach / flat.Length());
            // Figures rise above the ground they stand on.
            for (var height = ground; height < ground + 5f; height += 4f)
            {
                var p = Vector3.Transform(place with { Y = height }, view);
                min = Vector2.Min(min, new Vector2(p.X, p.Y));
                max = Vector2.Max(max, new Vector2(p.X, p.Y));
            }
        }
        // Whole steps keep the shadows' edges still while the camera shakes.
        min = new Vector2(MathF.Floor(min.X), MathF.Floor(min.Y)) - Vector2.One;
        max = new Vector2(MathF.Ceiling(max.X), MathF.Ceiling(max.Y)) + Vector2.One;
        return view * Matrix4x4.CreateOrthographicOffCenter(min.X, max.X, min.Y, max.Y, 1f, 80f) * ToCardDepth;
    }

    /// <summary>The card looks along -z, the game along +z.</summary>
    private static Matrix4x4 ViewMatrix(Vector3 eye, Quaternion rotation)
    {
        Vector3 x = Vector3.Transform(Vector3.UnitX, rotation), y = Vector3.Transform(Vector3.UnitY, rotation), z = -Vector3.Transform(Vector3.UnitZ, rotation);
        return new Matrix4x4(x.X, y.X, z.X, 0f, x.Y, y.Y, z.Y, 0f, x.Z, y.Z, z.Z, 0f, -Vector3.Dot(x, eye), -Vector3.Dot(y, eye), -Vector3.Dot(z, eye), 1f);
    }
}
