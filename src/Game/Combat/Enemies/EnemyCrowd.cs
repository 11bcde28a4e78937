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
    private const int Side = 64, InRing = 5, MostInRing = 14, AtRopes = 9;

    /// <summary>Units around the ring on which one walks that has to get to another side of it: outside its corners.</summary>
    private const float WayRound = 6.9f;

    /// <summary>Half the sector behind the fighter, as the camera sees him: its tangent.</summary>
    private const float Shadow = 1.2f;

    /// <summary>So far from the ropes one looks round only in every so many frames, and walks on by what it saw.</summary>
    private const float FarFromRopes = 1f;
    private const int SeldomLooks = 3;

    private readonly record struct Neighbour(Vector3 Place, int Id);

    /// <summary>Everybody, cell after cell and row after row: three cells side by side are one stretch.</summary>
    private static Neighbour[] _sorted = new Neighbour[256];
    private static Neighbour[] _found = new Neighbour[256];

    /// <summary>Where each cell begins in the order; the last one ends the last cell.</summary>
    private static readonly int[] Begins = new int[Side * Side + 1];
    private static double _readAt = -1;
    private static int _frame;
    private static int _inRing;

    /// <summary>How many may fight at a time: whoever has more arms has more to do.</summary>
    private static int _mayFight;

    /// <summary>How far outside the ring the next ones are, in order.</summary>
    private static readonly float[] Nearest = new float[MostInRing + AtRopes];

    /// <summary>Whether it is this one's turn to fight.</summary>
    public static bool IsCalled(EnemyBehaviour enemy) => IsAmongNext(enemy, _mayFight - _inRing);

    /// <summary>The fighter has hardly anybody left for his arms: whoever is called runs.</summary>
    public static float Hurry
    {
        get
        {
            if (_readAt != Time.RealNow) Read();
            return _inRing < 2 + ExtraArms ? 1.6f + 0.2f * Math.Min(ExtraArms, 4) : 1f;
        }
    }

    public static int ExtraArms => PlayerBehaviour.Instance?.GetExtraArmCount ?? 0;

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

    /// <param name="push">What the enemy remembers of its neighbours from frame to frame.</param>
    public static Vector3 GetSidestep(EnemyBehaviour enemy, float dt, ref float push)
    {
        if (_readAt != Time.RealNow) Read();
        var place = enemy.Transform.Position;
        var side = new Vector3(place.Z, 0f, -place.X).NormalizedOrZero();
        if (side == Vector3.Zero) return side;
        var id = enemy.Object.Id;
        if (DistanceToRing(place) < FarFromRopes || (_frame + id) % SeldomLooks == 0) push = GetPush(place, side, id);
        return side * (push * Pace * dt);
    }

    /// <summary>-1 to 1: where to, and how urgently.</summary>
    private static float GetPush(Vector3 place, Vector3 side, int id)
    {
        var push = 0f;
        var (column, row) = CellOf(place);
        var (left, right) = (Math.Max(0, column - 1), Math.Min(Side - 1, column + 1));
        for (var z = Math.Max(0, row - 1); z <= Math.Min(Side - 1, row + 1); z++)
            foreach (ref readonly var other in _sorted.AsSpan(Begins[z * Side + left]..Begins[z * Side + right + 1]))
            {
                var away = place - other.Place;
                var squared = away.X * away.X + away.Z * away.Z;
                if (squared >= Cell * Cell || other.Id == id || MathF.Abs(away.Y) > Cell) continue;
                var aside = Vector3.Dot(away, side);
                // Two on one line would never part: the older one goes left.
                if (MathF.Abs(aside) < 0.02f) aside = id < other.Id ? -0.02f : 0.02f;
                push += MathF.Sign(aside) * (1f - MathF.Sqrt(squared) / Cell);
            }
        // Out of the fighter's shadow
        if (IsBehindFighter(place) && DistanceToRing(place) < 0f) push += place.X >= 0f ? 0.5f : -0.5f;
        return Math.Clamp(push * 2f, -1f, 1f);
    }

    private static int CellNumber(Vector3 place)
    {
        var (column, row) = CellOf(place);
        return row * Side + column;
    }

    private static (int Column, int Row) CellOf(Vector3 place) =>
        (Math.Clamp((int)(place.X / Cell) + Side / 2, 0, Side - 1), Math.Clamp((int)(place.Z / Cell) + Side / 2, 0, Side - 1));

    /// <summary>Once a frame.</summary>
    private static void Read()
    {
        _readAt = Time.RealNow;
        _frame++;
        _inRing = 0;
        _mayFight = Math.Min(MostInRing, InRing + ExtraArms);
        Array.Fill(Nearest, float.MaxValue);
        Array.Clear(Begins);
        var all = Scene.ComponentsOf<EnemyBehaviour>();
        if (_found.Length < all.Count) (_found, _sorted) = (new Neighbour[all.Count * 2], new Neighbour[all.Count * 2]);
        var count = 0;
        for (var i = 0; i < all.Count; i++)
        {
            if (all[i] is not EnemyBehaviour { IsActiveAndEnabled: true, IsDead: false } enemy) continue;
            var place = enemy.Transform.Position;
            _found[count++] = new Neighbour(place, enemy.Object.Id);
            Begins[CellNumber(place)]++;
            var distance = DistanceToRing(place);
            if (distance < 0f) _inRing++;
            else if (distance < Nearest[^1]) Queue(distance);
        }
        // Each cell's end first; filling it from there leaves its begin.
        for (var cell = 1; cell < Begins.Length; cell++) Begins[cell] += Begins[cell - 1];
        for (var i = 0; i < count; i++) _sorted[--Begins[CellNumber(_found[i].Place)]] = _found[i];
    }

    private static void Queue(float distance)
    {
        var place = Nearest.Length - 1;
        for (; place > 0 && Nearest[place - 1] > distance; place--) Nearest[place] = Nearest[place - 1];
        Nearest[place] = distance;
    }
}
