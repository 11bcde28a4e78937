/*
 * Builds the small world that the battle tests play in, with heroes and enemies whose numbers are
 * easy to reckon with. Hero puts the components together and then initializes them from Data,
 * Idler makes a hero who leaves the deciding to the test, and Enemy makes a target without a
 * brain. These helpers are static and take no ground, so a test creates one first and disposes of
 * it at the end.
 */
namespace Korvane.Tests;

/// <summary>An empty field for heroes who are told what to do, and enemies who only stand there.</summary>
public sealed class HeroBattleGround : IDisposable
{
    private readonly TestWorld _world = new();

    public static readonly HeroProjectileTemplate Bolt = new() { Mesh = "bolt" };
    public static readonly HeroProjectileConfig Straight = new() { Homing = false }, Homing = new();

    public List<string> Log => _world.Log;

    /// <summary>10 damage, 100 hit points, no chance of a critical hit. He faces +z and acts as soon as he decides.</summary>
    public static HeroCombatController Hero(HeroAbilityBase? regular = null, HeroAbilityBase? active = null, HeroAbilityBase? passive = null,
        float x = 0f, float z = 0f, float radius = 0f, float critChance = 0f, bool walks = false, Motions? motions = null)
    {
        var o = new SceneObject("Hero");
        o.Transform.Position = new Vector3(x, 0f, z);
        if (radius > 0f) o.Add(new CharacterCapsule { Radius = radius });
        o.Add<HeroTargetingController>();
        o.Add<HeroHealthController>();
        o.Add<HeroProjectileSpawner>();
        if (walks) o.Add<HeroMovementController>();
        if (motions is not null)
        {
            new SceneObject("Model", o.Transform).Add(new Animator { Motions = motions });
            // The empty trigger stands before the one that names the clip, so a lookup that took
            // the first entry would get no usable name.
            o.Add(new HeroAnimationController { animationTriggers = [new(HeroAnimationType.RegularAttack, ""),
                new(HeroAnimationType.RegularAttack, "Attack")] });
        }
        var hero = o.Add(new HeroCombatController { RegularAttack = regular, ActiveSkill = active, PassiveSkill = passive });
        if (motions is not null) o.Get<HeroAnimationController>()!.EnsureEventReceiver();
        // Comes last, when the components and abilities it may need are in place.
        hero.Initialize(Data(damage: 10f, health: 100f, critChance));
        return hero;
    }

    /// <summary>Decides nothing by himself; a test uses his abilities.</summary>
    public static HeroCombatController Idler(float x = 0f, float z = 0f, float radius = 0f, float critChance = 0f)
    {
        var hero = Hero(x: x, z: z, radius: radius, critChance: critChance);
        // The interval is set before the update of zero seconds, so a decision that is due at once
        // is spent while he has no abilities, and the next lies far beyond a test's few seconds.
        hero.combatDecisionInterval = 1000f;
        hero.UpdateCombatDecision(0f);
        return hero;
    }

    public static HeroData Data(float damage, float health, float critChance = 0f, float punchRate = 1f)
    {
        var data = new HeroData();
        data.baseStats!.GetStat(HeroStatIds.Damage)!.baseValue = damage;
        data.baseStats.GetStat(HeroStatIds.Health)!.baseValue = health;
        data.baseStats.GetStat(HeroStatIds.CritChance)!.baseValue = critChance;
        // A critical hit doubles the damage: 10 becomes 20.
        data.baseStats.GetStat(HeroStatIds.CritDamage)!.baseValue = 2f;
        data.baseStats.GetStat(HeroStatIds.PunchRate)!.baseValue = punchRate;
        return data;
    }

    public static EnemyHealthController Enemy(float x, float z, float health = 1000f, float radius = 0f)
    {
        var o = new SceneObject("Enemy");
        o.Transform.Position = new Vector3(x, 0f, z);
        // Without a radius there is no capsule, and distances run from centre to centre.
        if (radius > 0f) o.Add(new CharacterCapsule { Radius = radius });
        return o.Add(new EnemyHealthController { maxHealth = health });
    }

    /// <summary>
    /// Rounding to two decimals lets tests compare sums of hits without a tolerance.
    /// </summary>
    public static float Lost(ICombatUnit unit) => MathF.Round(unit.MaxHealth - unit.CurrentHealth, 2);

    public void Dispose() => _world.Dispose();
}
