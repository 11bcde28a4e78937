namespace Korvane.Game.Skills;

/// <summary>An area around the fighter that hurts whoever enters it, and again after a while whoever stays.</summary>
public abstract class ElementZone : SkillBehaviour
{
    /// <summary>The particles are made for a zone of this radius.</summary>
    private const float ParticleRadius = 3f;

    public ParticleSystem? particleBlackHole;

    /// <summary>Seconds between two hits on the same enemy.</summary>
    public float dotFrequancy = 1f;

    private readonly Collider[] _cols = new Collider[64];

    /// <summary>Seconds until each enemy can be hit again, also when it has left the zone.</summary>
    private readonly Dictionary<SceneObject, float> _damaged = new(128);
    private float _left, _radius;

    protected abstract string Sound { get; }

    protected override void OnCreate() => RefreshCachedStats();

    public override void StartAbility()
    {
        RefreshCachedStats();
        _left = _duration;
        _radius = PlayerStatController.instance?.Range ?? 0f;
        _damaged.Clear();
        if (particleBlackHole is not null)
        {
            particleBlackHole.Transform.LocalScale = new Vector3(_radius / ParticleRadius);
            particleBlackHole.Play();
        }
        AudioManager.Instance?.Play(Sound);
        PlayerStatSkillUIControl.Instance?.StartReverseFill(typeSkill, _duration);
    }

    protected override void Update()
    {
        if (_left <= 0f) return;
        _left -= Time.Delta;
        if (_left <= 0f)
        {
            Close();
            PlayerStatSkillUIControl.Instance?.SkillUsed(typeSkill);
            return;
        }
        HitNewcomers();
        CountDown();
    }

    private void HitNewcomers()
    {
        // One roll a frame: all who are hit together are hit alike.
        var isCrit = _cachedCritChance > Rand.Range(0f, 100f);
        var damage = DamageOf(isCrit) / 10f;
        var effect = CreateEffect();
        var count = Physics.OverlapSphere(Transform.Position, _radius, _cols, maskEnemy);
        for (var i = 0; i < count; i++)
        {
            if (_damaged.TryAdd(_cols[i].Object, dotFrequancy)) GetEnemy(_cols[i])?.TakeDamage(damage, isCrit, effect);
        }
    }

    private void CountDown()
    {
        foreach (var (o, left) in _damaged)
        {
            if (left > 0f && o is { IsDestroyed: false, ActiveInHierarchy: true }) _damaged[o] = left - Time.Delta;
            else _damaged.Remove(o);
        }
    }

    private void Close()
    {
        _left = 0f;
        particleBlackHole?.Stop(clear: true);
        _damaged.Clear();
    }

    public override void ResetForNewRun()
    {
        base.ResetForNewRun();
        Close();
    }
}

public class FireZone : ElementZone
{
    public static FireZone? Instance => Find<FireZone>();
    public FireZone() => typeSkill = SkillType.skill14_FireZone;
    protected override string Sound => "fireZone";
}

public class IceZone : ElementZone
{
    public static IceZone? Instance => Find<IceZone>();
    public IceZone() => typeSkill = SkillType.skill15_IceZone;
    protected override string Sound => "iceZone";
}

public class LightningZone : ElementZone
{
    public static LightningZone? Instance => Find<LightningZone>();
    public LightningZone() => typeSkill = SkillType.skill16_LightningZone;
    protected override string Sound => "lightningZone";
}
