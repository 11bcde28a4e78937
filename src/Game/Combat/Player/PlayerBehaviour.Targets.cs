/*
 * Picks the targets of a volley and keeps them in fields that the turning and punching code reads.
 * A refresh empties those fields, collects enemy and dummy colliders within the punch range, rates
 * each enemy as a candidate, then fills the places one by one through FindBest and, for dummies,
 * TakeNearest. The first pick is also the one the fighter faces. Unforced calls reuse the result
 * until the interval has passed, while a volley forces a new search. ReportHostileAction feeds the
 * memory of attackers that the rating consults.
 */
namespace Korvane.Game.Combat;

/// <summary>
/// Whom the fighter punches. Enemies that hurt it in the last seconds come first, the weakest of them; else the weakest of those
/// about as near as the nearest. Prizes are punched only where no enemy fills a place.
/// </summary>
public partial class PlayerBehaviour
{
    private const float TargetRefreshInterval = 0.2f, HostileMemoryDuration = 5f;

    /// <summary>How much farther than the nearest a weaker enemy may stand.</summary>
    private const float NearMargin = 0.25f;

    private struct Candidate
    {
        public float Hp, Distance;
        /// <summary>
        /// IsFree is false for a collider without enemy health and for one already picked in this
        /// refresh.
        /// </summary>
        public bool IsFree, IsHostile;
    }

    private readonly Collider[] _enemyQueryBuffer = new Collider[128], _dummyQueryBuffer = new Collider[64];
    /// <summary>
    /// Runs parallel to _enemyQueryBuffer: index i here describes the collider at index i there, so
    /// the two must keep the same length.
    /// </summary>
    private readonly Candidate[] _candidates = new Candidate[128];
    private readonly List<Transform> _targetEnemiesBuffer = new(16);
    private readonly Dictionary<SceneObject, double> _hostileEnemies = [];

    /// <summary>
    /// Starts below zero so that the first unforced refresh runs even at time 0.
    /// </summary>
    private double _lastTargetRefreshTime = -1;
    private bool _combatHasAnyTarget;
    private Transform? _combatClosestTarget;

    /// <summary>Whom the fighter turns to.</summary>
    public Transform? CheckClotestEnemy()
    {
        RefreshCombatTargetCacheIfNeeded(force: false);
        // The target may be destroyed between two refreshes, so the cached one is checked again at
        // each call.
        return _combatClosestTarget is { Object.IsDestroyed: false } closest ? closest : null;
    }

    /// <summary>
    /// A repeated report overwrites the time, so the memory runs anew from the latest one.
    /// </summary>
    public void ReportHostileAction(SceneObject? enemy)
    {
        if (enemy is not null) _hostileEnemies[enemy] = Time.Now;
    }

    /// <summary>
    /// Drops an entry found to be expired, so it must not be called while looping over
    /// _hostileEnemies.
    /// </summary>
    public bool IsEnemyHostile(SceneObject enemy)
    {
        if (!_hostileEnemies.TryGetValue(enemy, out var since)) return false;
        if (Time.Now - since <= HostileMemoryDuration) return true;
        _hostileEnemies.Remove(enemy);
        return false;
    }

    private void RefreshCombatTargetCacheIfNeeded(bool force)
    {
        if (!force && Time.Now < _lastTargetRefreshTime + TargetRefreshInterval) return;
        // Clearing comes before the check for stats, so without them no old target stays behind.
        ClearTargets();
        _lastTargetRefreshTime = Time.Now;
        if (Stats is not { } stats) return;

        var (center, range) = (Transform.Position, stats.Range);
        var enemies = Physics.OverlapSphere(center, range, _enemyQueryBuffer, maskEnemy);
        var dummies = Physics.OverlapSphere(center, range, _dummyQueryBuffer, maskDummy);
        _combatHasAnyTarget = enemies + dummies > 0;
        for (var i = 0; i < enemies; i++) _candidates[i] = Look(_enemyQueryBuffer[i], center);

        // As many as the right side has arms
        var places = (_armCount + 2) / 2;
        // Arms are numbered from 0 to _armCount and one side has every second one: with _armCount
        // 5 that is 0, 2 and 4, and (5 + 2) / 2 gives 3 places.
        while (_targetEnemiesBuffer.Count < places && FindBest(enemies) is >= 0 and var best)
        {
            _candidates[best].IsFree = false;
            _targetEnemiesBuffer.Add(_enemyQueryBuffer[best].Transform);
        }
        while (_targetEnemiesBuffer.Count < places && TakeNearest(_dummyQueryBuffer.AsSpan(0, dummies), center) is { } dummy)
            _targetEnemiesBuffer.Add(dummy.Transform);
        if (_targetEnemiesBuffer.Count > 0) _combatClosestTarget = _targetEnemiesBuffer[0];
    }

    private Candidate Look(Collider collider, Vector3 from)
    {
        var health = collider.Object.GetInChildren<IEnemyHealth>();
        return new Candidate
        {
            IsFree = health is not null,
            Hp = health?.CurrentHp ?? 0f,
            Distance = Vector3.Distance(collider.Transform.Position, from),
            IsHostile = _hostileEnemies.Count > 0 && IsEnemyHostile(collider.Object),
        };
    }

    /// <summary>
    /// Returns an index into _candidates, or -1 when none is free. A hostile one wins at whatever
    /// distance within range.
    /// </summary>
    private int FindBest(int count)
    {
        int hostile = -1, nearest = -1;
        for (var i = 0; i < count; i++)
        {
            ref readonly var candidate = ref _candidates[i];
            if (!candidate.IsFree) continue;
            if (candidate.IsHostile && (hostile < 0 || IsWeaker(candidate, _candidates[hostile]))) hostile = i;
            if (nearest < 0 || candidate.Distance < _candidates[nearest].Distance) nearest = i;
        }
        if (hostile >= 0 || nearest < 0) return hostile;

        var best = nearest;
        // The limit stays tied to the nearest. With enemies at 2.0, 2.2 and 2.4 it is 2.25, so the
        // third is left out even if it is the weakest.
        var limit = _candidates[nearest].Distance + NearMargin;
        for (var i = 0; i < count; i++)
            if (_candidates[i].IsFree && _candidates[i].Distance <= limit && IsWeaker(_candidates[i], _candidates[best])) best = i;
        return best;
    }

    /// <summary>
    /// Equal hit points are decided by distance, so a group of unhurt enemies is taken from the
    /// nearest outwards.
    /// </summary>
    private static bool IsWeaker(in Candidate a, in Candidate b) =>
        Geometry.Approximately(a.Hp, b.Hp) ? a.Distance < b.Distance : a.Hp < b.Hp;

    /// <summary>Takes the nearest out of the span.</summary>
    private static Collider? TakeNearest(Span<Collider> colliders, Vector3 from)
    {
        var best = -1;
        var distance = float.PositiveInfinity;
        for (var i = 0; i < colliders.Length; i++)
        {
            if (colliders[i] is null) continue;
            var d = Vector3.DistanceSquared(colliders[i].Transform.Position, from);
            if (d < distance) (best, distance) = (i, d);
        }
        if (best < 0) return null;
        var found = colliders[best];
        // The span lies over the query buffer, so the emptied entry makes the next call skip this
        // dummy.
        colliders[best] = null!;
        return found;
    }

    private void ClearTargets()
    {
        _combatHasAnyTarget = false;
        _combatClosestTarget = null;
        _targetEnemiesBuffer.Clear();
    }
}
