namespace Korvane.Game.Skills;

/// <summary>
/// Base of the skills that throw things at the crowd: where they start, whom they aim at, and whom they hit on their way. Each
/// cast uses the same things again.
/// </summary>
public abstract class ThrowingSkill : SkillBehaviour
{
    /// <summary>Around the ring's middle, for skills that do not look at the fighter's own range.</summary>
    protected const float RingReach = 10f;
    private const int MostThings = 10;

    private static readonly RayHit[] Passed = new RayHit[64];

    /// <summary>Radius of the circle in which the skill appears.</summary>
    public float rangeSpawnArea = 3.6f;

    /// <summary>Where each thing was last sent, by skills that spread over the crowd.</summary>
    protected readonly Vector3[] targets = new Vector3[MostThings];

    private readonly List<Projectile> _things = [];

    protected override void OnCreate()
    {
        Object.GetAllInChildren(_things, includeInactive: true);
        RefreshCachedStats();
    }

    public override void ResetForNewRun()
    {
        base.ResetForNewRun();
        foreach (var thing in _things) thing.Rest();
    }

    /// <summary>The slot's cooldown begins.</summary>
    protected void Report() => PlayerStatSkillUIControl.Instance?.SkillUsed(typeSkill);
    protected void ReportAfter(float seconds) => Invoke(nameof(Report), Report, seconds);

    /// <summary>Anywhere in the spawn circle but in a square around the fighter.</summary>
    protected Vector3 GetSpawnPoint(float halfOfSquare)
    {
        for (var tries = 0; tries < 30; tries++)
        {
            var place = Rand.InCircle() * rangeSpawnArea;
            if (MathF.Abs(place.X) > halfOfSquare || MathF.Abs(place.Y) > halfOfSquare) return new Vector3(place.X, 0f, place.Y);
        }
        var (sin, cos) = MathF.SinCos(Rand.Value * MathF.Tau);
        return new Vector3(cos, 0f, sin) * rangeSpawnArea;
    }

    protected static Vector3? GetRandomEnemy(float range = RingReach)
    {
        if (GameManager.Instance?.GetEnemiesInRing(range, out var count) is not { } enemies || count == 0) return null;
        return enemies[Rand.Range(0, count)].Transform.Position;
    }

    /// <summary>
    /// The first enemy that stands far enough from the targets of all things up to this one. Its own entry still holds its last
    /// target, so that the same thing does not fall on the same spot twice.
    /// </summary>
    protected bool TryFindTarget(int index, float range, float apart)
    {
        if (GameManager.Instance?.GetEnemiesInRing(range, out var count) is not { } enemies) return false;
        for (var i = 0; i < count; i++)
        {
            var place = enemies[i].Transform.Position;
            if (!IsApart(place, targets.AsSpan(0, index + 1), apart)) continue;
            targets[index] = place;
            return true;
        }
        return false;
    }

    /// <summary>The same among those whom the fighter nearly reaches; farther ones count only while nobody is so near.</summary>
    protected bool TryFindNearTarget(int index)
    {
        const float farthest = 8f, apart = 4f;
        var near = Math.Min((PlayerStatController.instance?.Range ?? 0f) * 1.25f, farthest);
        var isSomeoneNear = GameManager.Instance is { } gm && gm.GetEnemiesInRing(near, out var count) is not null && count > 0;
        return TryFindTarget(index, isSomeoneNear ? near : farthest, apart);
    }

    private static bool IsApart(Vector3 place, ReadOnlySpan<Vector3> others, float apart)
    {
        foreach (var other in others)
            if (Vector3.DistanceSquared(place, other) < apart * apart) return false;
        return true;
    }

    /// <summary>Hits whoever the thing touched on its way of this frame, each enemy once in a flight.</summary>
    protected void HitPassed(Projectile thing, Vector3 from, float radius)
    {
        var way = thing.Transform.Position - from;
        var count = Physics.SphereCastAll(from, radius, way, way.Length(), Passed, maskEnemy);
        if (count == 0) return;
        var isCrit = RollCrit();
        for (var i = 0; i < count; i++)
            if (thing.struck.Add(Passed[i].Collider.Object)) Strike(Passed[i].Collider, isCrit);
    }

    /// <summary>The nearest enemy on the way that this flight has not hit yet; also tells whether it touched anyone at all.</summary>
    protected RayHit? FindNext(Projectile thing, Vector3 from, Vector3 way, float radius, out bool touches)
    {
        var count = Physics.SphereCastAll(from, radius, way, way.Length(), Passed, maskEnemy);
        touches = count > 0;
        RayHit? next = null;
        for (var i = 0; i < count; i++)
            if (!thing.struck.Contains(Passed[i].Collider.Object) && !(next?.Distance <= Passed[i].Distance)) next = Passed[i];
        return next;
    }

    /// <summary>Rolled like a punch, in whole percent.</summary>
    protected bool RollCrit() => _cachedCritChance > Rand.Range(0, 100);

    /// <summary>Straight flights push towards the middle of the ring, whatever their direction.</summary>
    protected void Strike(Collider collider, bool isCrit)
    {
        if (GetEnemy(collider) is not { } enemy) return;
        enemy.TakeDamage(DamageOf(isCrit), isCrit, CreateEffect());
        enemy.AddForce(-collider.Transform.Position, _cachedKnockback);
    }
}
