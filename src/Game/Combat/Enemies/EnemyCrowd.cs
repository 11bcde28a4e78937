namespace Korvane.Game.Combat;

/// <summary>
/// What enemies know of each other. The rule of the waiting crowd: a few fight, the next ones stand ready at the ropes, and the others
/// take their time. Without it a stage would overrun the fighter in its first half minute and leave him alone for the rest. Nobody
/// climbs in behind the fighter, where his body would hide the fight from the player, and nobody stands in another: they give way
/// sideways, around the middle of the ring, so that nobody is moved out of its fighting distance.
/// </summary>
internal static class EnemyCrowd
{
    private const float Cell = 1.15f, Pace = 1.3f;
    private const int Side = 64, InRing = 5, MoreForAnArm = 3, MostInRing = 14, AtRopes = 9;

    /// <summary>Units around the ring on which one walks that has to get to another side of it: outside its corners.</summary>
    private const float WayRound = 6.9f;

    /// <summary>Half the sector behind the fighter, as the camera sees him: its tangent.</summary>
    private const float Shadow = 1.2f;

    private static readonly List<EnemyBehaviour> Members = [];
    private static readonly int[] First = new int[Side * Side];
    private static int[] _next = new int[256];
    private static Vector3[] _places = new Vector3[256];
    private static double _readAt = -1;
    private static int _inRing;

    /// <summary>How many may fight at a time: whoever has more arms has more to do.</summary>
    private static int _mayFight;

    /// <summary>How far outside the ring the next ones are, in order.</summary>
    private static readonly float[] Nearest = new float[MostInRing + AtRopes];

    /// <summary>Whether it is this one's turn to fight.</summary>
    public static bool IsCalled(EnemyBehaviour enemy) => IsAmongNext(enemy, _mayFight - _inRing);

    /// <summary>The fighter has hardly anybody left: whoever is called runs.</summary>
    public static float Hurry
    {
        get
        {
            if (_readAt != Time.RealNow) Read();
            return _inRing < 2 ? 1.6f : 1f;
        }
    }

    /// <summary>Whether this one fights soon.</summary>
    public static bool IsReady(EnemyBehaviour enemy) => IsAmongNext(enemy, _mayFight - _inRing + AtRopes);

    private static bool IsAmongNext(EnemyBehaviour enemy, int places)
    {
        if (_readAt != Time.RealNow) Read();
        return places > 0 && DistanceToRing(enemy.Transform.Position) <= Nearest[Math.Min(places, Nearest.Length) - 1];
    }

    /// <summary>Whether the fighter stands between this place and the camera.</summary>
    public static bool IsBehindFighter(Vector3 place) => place.Z > 0f && MathF.Abs(place.X) < place.Z * Shadow;

    /// <summary>To the middle of the ring, or first round it to a side where one is seen.</summary>
    public static Vector3 GetWayIn(EnemyBehaviour enemy)
    {
        var place = enemy.Transform.Position.Flat();
        if (!IsBehindFighter(place)) return -place;
        var side = MathF.Abs(place.X) > 0.3f ? MathF.Sign(place.X) : enemy.Object.Id % 2 == 0 ? 1 : -1;
        var distance = place.Length();
        return new Vector3(side * place.Z, 0f, -side * place.X) / distance - place / distance * Math.Clamp((distance - WayRound) * 0.5f, -0.6f, 0.9f);
    }

    /// <summary>About how far one has to walk from here before he can climb in.</summary>
    public static float GetWayLeft(Vector3 place) => DistanceToRing(place) + (IsBehindFighter(place) ? place.Z * Shadow - MathF.Abs(place.X) : 0f);

    public static float DistanceToRing(Vector3 place) => MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) - ArenaPlan.RingHalf;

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
        // Out of the fighter's shadow
        if (IsBehindFighter(place) && DistanceToRing(place) < 0f) push += place.X >= 0f ? 0.5f : -0.5f;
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
        _mayFight = Math.Min(MostInRing, InRing + MoreForAnArm * (PlayerBehaviour.Instance?.GetExtraArmCount ?? 0));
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
