namespace Korvane.Game.Combat;

/// <summary>
/// What enemies know of each other: those who wait nearest to an emptying ring fill it up, and nobody stands in another.
/// They give way sideways only, around the middle of the ring, so that nobody is moved out of its fighting distance.
/// </summary>
internal static class EnemyCrowd
{
    private const float Cell = 1f, Pace = 1.1f;
    private const int Side = 64, FewInRing = 8;

    private static readonly List<EnemyBehaviour> Members = [];
    private static readonly int[] First = new int[Side * Side];
    private static int[] _next = new int[256];
    private static Vector3[] _places = new Vector3[256];
    private static double _readAt = -1;
    private static int _inRing;

    /// <summary>How far outside the ring the next ones are, in order.</summary>
    private static readonly float[] Nearest = new float[FewInRing];

    /// <summary>Whether it is this one's turn to come, because the fighter has hardly anyone left to fight.</summary>
    public static bool IsCalled(EnemyBehaviour enemy)
    {
        if (_readAt != Time.RealNow) Read();
        return _inRing < FewInRing && DistanceToRing(enemy.Transform.Position) <= Nearest[FewInRing - 1 - _inRing];
    }

    private static float DistanceToRing(Vector3 place) => MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) - ArenaPlan.RingHalf;

    public static Vector3 GetSidestep(EnemyBehaviour enemy, float dt)
    {
        if (_readAt != Time.RealNow) Read();
        var place = enemy.Transform.Position;
        var side = new Vector3(place.Z, 0f, -place.X).NormalizedOrZero();
        if (side == Vector3.Zero) return side;
        var push = 0f;
        var (column, row) = CellOf(place);
        for (var z = Math.Max(0, row - 1); z <= Math.Min(Side - 1, row + 1); z++)
            for (var x = Math.Max(0, column - 1); x <= Math.Min(Side - 1, column + 1); x++)
                for (var i = First[z * Side + x] - 1; i >= 0; i = _next[i] - 1)
                {
                    var other = Members[i];
                    if (other == enemy) continue;
                    var away = place - _places[i];
                    var distance = away.Flat().Length();
                    if (distance >= Cell || MathF.Abs(away.Y) > Cell) continue;
                    var aside = Vector3.Dot(away, side);
                    // Two on one line would never part: the older one goes left.
                    if (MathF.Abs(aside) < 0.02f) aside = enemy.Object.Id < other.Object.Id ? -0.02f : 0.02f;
                    push += MathF.Sign(aside) * (1f - distance / Cell);
                }
        return side * (Math.Clamp(push * 2f, -1f, 1f) * Pace * dt);
    }

    private static (int Column, int Row) CellOf(Vector3 place) =>
        (Math.Clamp((int)(place.X / Cell) + Side / 2, 0, Side - 1), Math.Clamp((int)(place.Z / Cell) + Side / 2, 0, Side - 1));

    /// <summary>Once a frame.</summary>
    private static void Read()
    {
        _readAt = Time.RealNow;
        Array.Clear(First);
        Members.Clear();
        _inRing = 0;
        Array.Fill(Nearest, float.MaxValue);
        var all = Scene.ComponentsOf<EnemyBehaviour>();
        for (var i = 0; i < all.Count; i++)
            if (all[i] is EnemyBehaviour { IsActiveAndEnabled: true, IsDead: false } enemy) Members.Add(enemy);
        if (_next.Length < Members.Count)
        {
            _next = new int[Members.Count * 2];
            _places = new Vector3[Members.Count * 2];
        }
        for (var i = 0; i < Members.Count; i++)
        {
            var place = _places[i] = Members[i].Transform.Position;
            var distance = DistanceToRing(place);
            if (distance < 0f) _inRing++;
            for (var n = 0; n < Nearest.Length && distance >= 0f; n++)
                if (distance < Nearest[n]) (Nearest[n], distance) = (distance, Nearest[n]);
            var (column, row) = CellOf(place);
            ref var first = ref First[row * Side + column];
            _next[i] = first;
            first = i + 1;
        }
    }
}
