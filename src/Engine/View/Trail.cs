using System.Numerics;

namespace Korvane.Engine;

/// <summary>A ribbon of light behind a moving object. It starts anew whenever it is enabled.</summary>
public class Trail : ChainModel
{
    private const int Points = 10;
    private readonly Vector3[] _points = new Vector3[Points];
    private readonly float[] _radii = new float[Points];
    private float _age;

    public Trail() : base(Points)
    {
        Mesh = "trail";
        CastsShadow = false;
    }

    /// <summary>How long a place stays lit, in game seconds.</summary>
    public float Seconds { get; set; } = 0.25f;
    public float Radius { get; set; } = 0.15f;

    protected internal override void OnEnable()
    {
        Array.Fill(_points, Transform.Position);
        _age = 0f;
        LateUpdate();
    }

    protected internal override void LateUpdate()
    {
        var step = Seconds / (Points - 1);
        _age += Time.Delta;
        var steps = step > 0f ? Math.Min((int)(_age / step), Points - 1) : 0;
        if (steps > 0)
        {
            _age -= steps * step;
            // The object moved on a straight line since the last frame, so the places between lie on it.
            var (from, to) = (_points[1], Transform.Position);
            Array.Copy(_points, 1, _points, 1 + steps, Points - 1 - steps);
            for (var i = 1; i <= steps; i++) _points[i] = Vector3.Lerp(to, from, (float)i / (steps + 1));
        }
        _points[0] = Transform.Position;
        for (var i = 0; i < Points; i++) _radii[i] = Radius * (1f - (float)i / (Points - 1));
        Lay(_points, _radii);
    }
}
