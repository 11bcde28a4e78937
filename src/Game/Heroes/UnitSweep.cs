namespace Korvane.Game.Heroes;

/// <summary>
/// Walks the units that were present at its start, each at most once, and skips those that are no longer valid when their turn comes.
/// A blow may so kill whom it meets, and a blow inside a blow has a walk of its own. Only for use in a foreach.
/// </summary>
public ref struct UnitSweep
{
    private static readonly Stack<List<ICombatUnit>> Spare = new();

    private readonly List<ICombatUnit> _units;
    private readonly Vector3 _point;
    private readonly float _radius;
    private int _next;

    internal UnitSweep(List<ICombatUnit> units, Vector3 point, float radius)
    {
        _units = Spare.Count > 0 ? Spare.Pop() : new List<ICombatUnit>(64);
        _units.AddRange(units);
        (_point, _radius) = (point, Math.Max(0f, radius));
    }

    public ICombatUnit Current { get; private set; } = null!; // by MoveNext

    public readonly UnitSweep GetEnumerator() => this;

    public bool MoveNext()
    {
        while (_next < _units.Count)
        {
            Current = _units[_next++];
            if (HeroCombatRegistry.IsValid(Current) && CombatDistanceUtility.IsWithin(_point, Current.Transform.Position, _radius)) return true;
        }
        return false;
    }

    public readonly void Dispose()
    {
        _units.Clear();
        Spare.Push(_units);
    }
}
