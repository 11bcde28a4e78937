namespace Korvane.Game.Skills;

public interface IAbility
{
    void StartAbility();
}

/// <summary>
/// Base of the sixteen punch skills: turns the player's stats and the skill's data into the numbers it fights with, and lands
/// the area hit that most of them end in. A skill refreshes its numbers once during each cast.
/// </summary>
public abstract class SkillBehaviour : Component, IAbility, IRunReset
{
    private static readonly List<SkillBehaviour> ActiveSkills = [];
    private static readonly Collider[] Cols = new Collider[15];

    public SkillType typeSkill;

    /// <summary>Taken from the skill's data.</summary>
    public EffectType typeEffect;
    public int maskEnemy = Physics.Mask(Layers.Enemy);

    public float _cachedCooldown, _cachedDamage, _cachedCritChance, _cachedCritDamage, _cachedKnockback, _cachedLifeSteal;

    /// <summary>Seconds that the skill goes on after its cast.</summary>
    protected float _duration;

    private readonly Dictionary<Collider, IEnemy> _enemyCache = new(128);

    public float Damage => _cachedDamage;
    public float CritChance => _cachedCritChance;
    public float CritDamage => _cachedCritDamage;
    public float Knockback => _cachedKnockback;
    public float Lifesteal => _cachedLifeSteal;
    public float GetSkillDuration() => _duration;

    /// <summary>Projectiles of a cast. Each skill rounds it in its own way.</summary>
    public float SkillCount => GameManager.Instance?.statDB.GetSkillStats(typeSkill, SkillUpgradeType.skillCount) ?? 0f;
    public float Cooldown => GameManager.Instance?.statDB.GetSkillCoolDown(typeSkill) ?? 0f;

    protected override void OnEnable() => ActiveSkills.Add(this);
    protected override void OnDisable() => ActiveSkills.Remove(this);

    /// <summary>Casts the skill.</summary>
    public virtual void StartAbility() => RefreshCachedStats();

    public virtual void ResetForNewRun()
    {
        CancelInvoke();
        StopAllRoutines();
        _enemyCache.Clear(); // the next chapter brings other people, and these must not stay in memory
    }

    /// <summary>The skill's object in the scene.</summary>
    public static SkillBehaviour? Find(SkillType type)
    {
        foreach (var skill in ActiveSkills)
            if (skill.typeSkill == type) return skill;
        return null;
    }

    protected static T? Find<T>() where T : SkillBehaviour
    {
        foreach (var skill in ActiveSkills)
            if (skill is T found) return found;
        return null;
    }

    public static void ResetAllForNewRun()
    {
        foreach (var skill in ActiveSkills.ToArray()) skill.ResetForNewRun();
    }

    public void RefreshCachedStats()
    {
        if (GameManager.Instance?.statDB is not { } skills || PlayerStatController.instance is not { } player) return;
        _cachedCooldown = skills.GetSkillCoolDown(typeSkill);
        typeEffect = skills.GetSkill(typeSkill)?.typeEffect ?? EffectType.none;
        _cachedDamage = GetFinalSkillDamage(skills.GetSkillStats(typeSkill, SkillUpgradeType.damage), typeEffect);
        _cachedCritChance = player.CritChance;
        _cachedCritDamage = player.CritDamage;
        _cachedKnockback = player.Knockback;
        _cachedLifeSteal = player.Lifesteal;
        _duration = skills.GetSkillDuration(typeSkill);
    }

    /// <summary>Hit points that a skill of so many punches takes, as the player is now.</summary>
    public static float GetFinalSkillDamage(float punches, EffectType element)
    {
        if (PlayerStatController.instance is not { } player) return punches;
        var damage = (punches * player.Damage + player.SkillDamage) * (player.TotalSkillDamageUpgrade / 100f + 1f);
        return element == EffectType.lightning && ItemsBonusInGame.Instance is { } items && items.GetLightningSkillsDamageBonus(out var bonus)
            ? damage + damage * bonus / 100f : damage;
    }

    /// <summary>Hits everyone around the point and pushes them towards the middle of the ring.</summary>
    public void AttackInRange(Transform point, float range) => Attack(point.Position, range, strongestPush: 4f, isThrowing: false);

    /// <summary>Hits everyone around the point and throws them away from it.</summary>
    public void AttackInRangeAndThrow(Transform point, float range) => Attack(point.Position, range, strongestPush: 5f, isThrowing: true);

    private void Attack(Vector3 point, float range, float strongestPush, bool isThrowing)
    {
        var count = Physics.OverlapSphere(point, range, Cols, maskEnemy);
        var isCrit = _cachedCritChance > Rand.Range(0f, 100f);
        var damage = DamageOf(isCrit);
        var force = Math.Clamp(_cachedKnockback, 1f, strongestPush);
        var effect = CreateEffect();
        for (var i = 0; i < count; i++)
        {
            var col = Cols[i];
            if (col.IsDestroyed || GetEnemy(col) is not { } enemy) continue;
            if (typeEffect != EffectType.none) enemy.TakeDamage(damage, isCrit, effect);
            else enemy.TakeDamage(damage, isCrit, playregularhit: false);
            var at = col.Transform.Position;
            // Whoever stood right under it goes anywhere.
            if (isThrowing && (at - point).Flat().LengthSquared() < 0.01f) at += Rand.OnSphere().Flat();
            enemy.AddForce(Direction(isThrowing ? at + Vector3.UnitY - point : -at), force);
        }
    }

    private static Vector3 Direction(Vector3 way) => way.LengthSquared() > 0.0001f ? Vector3.Normalize(way) : way;

    protected float DamageOf(bool isCrit) => isCrit ? _cachedDamage * _cachedCritDamage : _cachedDamage;

    /// <summary>The skill's element as an enemy receives it. It hurts by the damage before a critical hit.</summary>
    protected EffectTypeDuration CreateEffect() =>
        new(typeEffect, ActiveSkillUpgradeSystem.Instance?.GetSkillEffectDuration(typeSkill) ?? 0f, typeSkill, _cachedDamage);

    public IEnemy? GetEnemy(Collider col)
    {
        if (_enemyCache.TryGetValue(col, out var known)) return known;
        if (ResolveEnemy(col.Object) is not { } enemy) return null;
        return _enemyCache[col] = enemy;
    }

    public static IEnemy? ResolveEnemy(SceneObject? o) => ResolveComponent<IEnemy>(o);

    /// <summary>On the object or its parents, else in its children.</summary>
    public static T? ResolveComponent<T>(SceneObject? o) where T : class => o?.GetInParents<T>() ?? o?.GetInChildren<T>();
}
