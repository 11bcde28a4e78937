namespace Korvane.Game.Skills;

/// <summary>Opens black holes on the canvas. They grind whoever comes near and keep pulling him in.</summary>
public class VoidPunch : ThrowingSkill
{
    /// <summary>Of one hole in a frame; the others wait for their next turn.</summary>
    private const int MaxPullForcesPerTick = 16;
    private const float PullInterval = 0.15f;

    public float rangePunchesHit = 2.4f;

    /// <summary>Seconds that the holes stay open.</summary>
    public float duration = 4.5f;
    public float pullForce = 0.04f;

    /// <summary>Seconds between two hits on the same enemy.</summary>
    public float dotFrequancy = 1f;
    public required VoidModel[] allBlackHoles;

    private static readonly Collider[] Cols = new Collider[64];

    private float _left;

    private readonly record struct DamagedEnemyModel(IEnemy? Enemy, float TempTimer, float PullTimer);

    public class VoidModel : Component
    {
        public required ParticleSystem particleBlackHole;

        private readonly Dictionary<SceneObject, DamagedEnemyModel> _damaged = new(128);

        public bool IsStarted { get; private set; }

        public void StartModel(Vector3 position)
        {
            Transform.Position = position;
            _damaged.Clear();
            IsStarted = true;
            particleBlackHole.Play();
        }

        public void StopModel()
        {
            IsStarted = false;
            particleBlackHole.Stop();
            _damaged.Clear();
        }

        internal void HitNewcomers(VoidPunch skill, float damage, bool isCrit)
        {
            var effect = skill.CreateEffect();
            var count = Physics.OverlapSphere(Transform.Position, skill.rangePunchesHit, Cols, skill.maskEnemy);
            for (var i = 0; i < count; i++)
            {
                if (_damaged.ContainsKey(Cols[i].Object)) continue;
                var enemy = skill.GetEnemy(Cols[i]);
                _damaged.Add(Cols[i].Object, new DamagedEnemyModel(enemy, skill.dotFrequancy, PullInterval));
                enemy?.TakeDamage(damage, isCrit, effect);
            }
        }

        /// <summary>Who was hit is pulled until he can be hit again, also when he got away.</summary>
        internal void PullKnown(float force)
        {
            var pulls = 0;
            foreach (var (o, known) in _damaged)
            {
                if (known.TempTimer <= 0f || o is not { IsDestroyed: false, ActiveInHierarchy: true })
                {
                    _damaged.Remove(o);
                    continue;
                }
                var wait = known.PullTimer - Time.Delta;
                if (wait <= 0f)
                {
                    wait = PullInterval;
                    var way = Transform.Position - o.Transform.Position;
                    if (known.Enemy is { } enemy && pulls < MaxPullForcesPerTick && way.LengthSquared() > 0.0001f)
                    {
                        // No farther than the middle, or a strong pull would throw him out on the other side.
                        enemy.AddForce(Vector3.Normalize(way), Math.Min(force, way.Length()));
                        pulls++;
                    }
                }
                _damaged[o] = known with { TempTimer = known.TempTimer - Time.Delta, PullTimer = wait };
            }
        }
    }

    public static VoidPunch? Instance => Find<VoidPunch>();
    public VoidPunch() => typeSkill = SkillType.skill6_VoidPunch;

    public override void StartAbility()
    {
        RefreshCachedStats();
        _left = duration;
        var count = SkillCount;
        for (var i = 0; i < allBlackHoles.Length && i < count; i++)
        {
            var free = GetSpawnPoint(2f);
            allBlackHoles[i].StartModel(TryFindNearTarget(i) ? targets[i].Flat() : free);
        }
        ReportAfter(0.2f);
    }

    protected override void Update()
    {
        if (_left <= 0f) return;
        _left -= Time.Delta;
        if (_left <= 0f)
        {
            Close();
            return;
        }
        // One roll a frame: all who are hit together are hit alike.
        var isCrit = _cachedCritChance > Rand.Range(0f, 100f);
        var damage = DamageOf(isCrit);
        var pull = Math.Clamp(damage * pullForce * 0.25f, 1f, 5f);
        foreach (var hole in allBlackHoles)
        {
            if (!hole.IsStarted) continue;
            hole.HitNewcomers(this, damage / 10f, isCrit);
            hole.PullKnown(pull);
        }
    }

    private void Close()
    {
        _left = 0f;
        foreach (var hole in allBlackHoles) hole.StopModel();
    }

    public override void ResetForNewRun()
    {
        base.ResetForNewRun();
        Close();
    }
}
