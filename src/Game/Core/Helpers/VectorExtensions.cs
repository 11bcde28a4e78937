namespace Korvane.Game.Core;

/// <summary>Sums on the ground plane (x and z), tests whether a point lies in a shape, and ways between world, window and canvas.</summary>
public static class VectorExtensions
{
    public static Vector3 SetX(this Vector3 v, float x) => v with { X = x };
    public static Vector3 SetY(this Vector3 v, float y) => v with { Y = y };
    public static Vector3 SetZ(this Vector3 v, float z) => v with { Z = z };
    public static Vector2 SetX(this Vector2 v, float x) => v with { X = x };
    public static Vector2 SetY(this Vector2 v, float y) => v with { Y = y };

    public static Vector3 Vector3XZ(this Vector2 vector) => new(vector.X, 0f, vector.Y);
    public static Vector2 Vector2XZ(this Vector3 vector) => new(vector.X, vector.Z);
    public static Vector2 Difference2D(this Vector3 p1, Vector3 p2) => (p1 - p2).Vector2XZ();
    public static float Distance2D(this Vector3 a, Vector3 b) => a.Difference2D(b).Length();
    public static Vector2 GetPerpendicular(this Vector2 dir) => dir == Vector2.Zero ? dir : Vector2.Normalize(new Vector2(dir.Y, -dir.X));

    /// <summary>A curve from the first point to the second that is drawn towards the third.</summary>
    public static Vector3 GetBezierPoint(Vector3 p0, Vector3 p1, Vector3 bezier, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return Vector3.Lerp(Vector3.Lerp(p0, bezier, t), Vector3.Lerp(bezier, p1, t), t);
    }

    /// <summary>A point of the box between the two corners.</summary>
    public static Vector3 GetRandomBetween(Vector3 a, Vector3 b) =>
        new(Rand.Range(a.X, b.X), Rand.Range(a.Y, b.Y), Rand.Range(a.Z, b.Z));

    public static bool IsInRightSide(this Vector2 pos, Vector2 pointA, Vector2 pointB) =>
        (pos.Y - pointA.Y) * (pointB.X - pointA.X) - (pos.X - pointA.X) * (pointB.Y - pointA.Y) > 0f;

    public static bool IsInTriangle(this Vector2 pos, Vector2 a, Vector2 b, Vector2 c)
    {
        var side = pos.IsInRightSide(a, b);
        return side != pos.IsInRightSide(a, c) && side == pos.IsInRightSide(b, c);
    }

    /// <summary>The corners in their order round the shape.</summary>
    public static bool IsIArea(this Vector2 pos, Vector2 a, Vector2 b, Vector2 c, Vector2 d) => pos.IsInTriangle(a, b, c) || pos.IsInTriangle(a, c, d);

    /// <summary>The height does not matter.</summary>
    public static bool IsInArea(this Vector3 pos, Vector3 rightTop, Vector3 leftBottom) =>
        leftBottom.X <= pos.X && pos.X <= rightTop.X && leftBottom.Z <= pos.Z && pos.Z <= rightTop.Z;

    public static bool IsInBoundArea(this Vector3 localPos, Vector3 halfSize) => Vector3.Clamp(localPos, -halfSize, halfSize) == localPos;

    /// <summary>Whether a point is farther from the origin than the other.</summary>
    public static bool IsBigger(this Vector3 self, Vector3 origin, Vector3 comparedTo) =>
        Vector3.DistanceSquared(self, origin) > Vector3.DistanceSquared(comparedTo, origin);

    /// <summary>From a part of the window, counted from its lower left corner, to the canvas, counted from its middle.</summary>
    public static Vector2 ViewPortToCanvasPoint(this Vector2 viewPoint) => (viewPoint * 2f - Vector2.One) * UiSystem.FullSize * 0.5f;
    public static Vector2 CanvasToViewPort(this Vector2 canvasPoint) => (canvasPoint / (UiSystem.FullSize * 0.5f) + Vector2.One) * 0.5f;
    public static Vector2 ScreenToCanvasPoint(this Vector2 screenPos) => UiSystem.ToCanvas(screenPos);

    /// <summary>What lies behind the camera is taken to be in the middle.</summary>
    public static Vector2 WorldToCanvasPoint(this Vector3 worldPos) => UiSystem.WorldToCanvas(worldPos) ?? Vector2.Zero;

    /// <summary>On the line of sight, as far from the camera as the camera is from the depth.</summary>
    public static Vector3 CanvasToWorldPoint(this Vector2 canvasPos, float zDepth)
    {
        var (from, direction) = UiSystem.CanvasToRay(canvasPos);
        return from + direction * MathF.Abs(from.Z - zDepth);
    }
}
