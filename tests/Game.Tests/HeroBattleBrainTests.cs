/*
 * Checks how heroes and enemies choose what to do in a fight, how their blows follow the events of
 * an animation clip, and how damage spreads and is counted. A test opens a battle ground, puts
 * units on it, then either calls the decision tick by hand or lets the game loop run for some
 * seconds. Trick counts the calls an ability gets, while Clips and Fighter supply timed events and
 * enemies that fight back. The ground has to be made before the units and lives until the test
 * ends.
 */
using static Korvane.Tests.HeroBattleGround;

namespace Korvane.Tests;

public class HeroBattleBrainTests
{
    /// <summary>
    /// Only OnExecute goes on to the base class. Impact and completion just count, so a Trick shows
    /// when a blow would land without hurting its target.
    /// </summary>
    private sealed class Trick(HeroAnimationType type) : HeroAbilityBase(type)
    {
        public int Started, Struck, Completed;
        public override void OnExecute(HeroAbilityContext context)
        {
            Started++;
            base.OnExecute(context);
        }
        public override void OnImpact(HeroAbilityContext context) => Struck++;
        public override void OnComplete(HeroAbilityContext context) => Completed++;
    }

    /// <summary>
    /// Event times are seconds into a clip of 0.5 s. Called without arguments, it gives a clip that
    /// plays but reports nothing.
    /// </summary>
    private static Motions Clips(params (float, string)[] events) =>
        new(static _ => null, new PoseClip("Attack", 0.5f, static (_, _) => { }) { Events = events });

    [Fact]
    public void Skills_go_first_and_reach_beyond_the_attack_range()
    {
        using var ground = new HeroBattleGround();
        // Cooldowns of 10 s let each skill go once in this test, so after both are spent only the
        // regular attack is left to choose.
        var (regular, active, passive) = (new Trick(HeroAnimationType.RegularAttack) { ExecutionMode = 0 },
            new Trick(HeroAnimationType.ActiveSkill) { ExecutionMode = 0, Cooldown = 10f },
                new Trick(HeroAnimationType.PassiveSkill) { ExecutionMode = 0, Cooldown = 10f });
        var hero = Hero(regular, active, passive);
        var enemy = Enemy(0f, 30f);
        (int, int, int) Used() => (active.Started, passive.Started, regular.Started);
        hero.RunCombatDecisionTick();
        Assert.Equal((1, 0, 0), Used());
        hero.RunCombatDecisionTick();
        hero.RunCombatDecisionTick();
        Assert.Equal((1, 1, 0), Used());
        enemy.Transform.Position = new Vector3(0f, 0f, 2f);
        // Blows fall at about 0, 1, 2 and 3 s, which makes four; stopping at 3.4 s keeps clear of
        // the fifth.
        Loop.Run(3.4f); // the regular attack comes once a second
        Assert.Equal((1, 1, 4), Used());
    }

    [Fact]
    public void A_blow_lands_when_its_clip_says_so()
    {
        using var ground = new HeroBattleGround();
        var blow = new Trick(HeroAnimationType.RegularAttack);
        // The checks at 0.2, 0.4 and 0.6 s lie before, between and after the two events, so each
        // count must rise in its own step.
        Hero(blow, motions: Clips((0.3f, AbilityEventReceiver.Impact), (0.5f, AbilityEventReceiver.Complete)));
        Enemy(0f, 1f);
        Loop.Run(0.2f);
        Assert.Equal((1, 0, 0), (blow.Started, blow.Struck, blow.Completed));
        Loop.Run(0.2f);
        Assert.Equal((1, 1, 0), (blow.Started, blow.Struck, blow.Completed));
        Loop.Run(0.2f);
        Assert.Equal((1, 1, 1), (blow.Started, blow.Struck, blow.Completed));
    }

    [Fact]
    public void A_clip_without_events_holds_the_hero_up_for_a_while_and_does_nothing()
    {
        using var ground = new HeroBattleGround();
        var blow = new Trick(HeroAnimationType.RegularAttack);
        var skill = new Trick(HeroAnimationType.ActiveSkill) { ExecutionMode = 0, Cooldown = 1f };
        var hero = Hero(blow, motions: Clips());
        Enemy(0f, 1f);
        Loop.Run(0.1f);
        // The skill is handed over once the blow has begun, because skills go first and it would
        // otherwise be used instead. The wait must still hold at 2.9 s and be over by 3.3 s; the
        // blow is then completed without having struck.
        hero.ActiveSkill = skill;
        Loop.Run(2.8f);
        Assert.Equal((1, 0), (blow.Started, skill.Started));
        Loop.Run(0.4f);
        Assert.Equal((0, 1, 1), (blow.Struck, blow.Completed, skill.Started));
    }

    [Theory]
    [InlineData(1.7f, false)] // lets his target drift a little
    [InlineData(1.8f, true)]
    public void A_hero_walks_up_to_his_preferred_distance(float distance, bool walks)
    {
        using var ground = new HeroBattleGround();
        var hero = Hero(radius: 0.5f, walks: true);
        // The added 0.9 is both radii, 0.5 + 0.4, so the gap between the bodies equals the
        // distance given. At 1.8 the centres are 2.7 apart and he closes in to 1.5; at 1.7 he
        // stays.
        var enemy = Enemy(0f, distance + 0.9f, radius: 0.4f);
        Loop.Run(1f);
        var gap = CombatDistanceUtility.GetEffectivePlanarDistance(hero.Transform, enemy);
        Assert.Equal(walks ? 1.5f : distance, gap, 0.08f);
    }

    [Fact]
    public void The_next_enemy_is_the_nearest_and_of_equals_the_first_that_came()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler();
        // Left and right are both 3 away, and left was made first. Death and being switched off
        // must each take an enemy out of the choice.
        var (far, left, right) = (Enemy(0f, 5f), Enemy(-3f, 0f), Enemy(3f, 0f));
        hero.RunCombatDecisionTick();
        Assert.Equal(left.Object, hero.CurrentTarget);
        left.Die();
        hero.RunCombatDecisionTick();
        Assert.Equal(right.Object, hero.CurrentTarget);
        right.Object.SetActive(false);
        hero.RunCombatDecisionTick();
        Assert.Equal(far.Object, hero.CurrentTarget);
    }

    [Fact]
    public void One_blast_kills_everyone_it_reaches()
    {
        using var ground = new HeroBattleGround();
        // With 5 health each, one hit of 10 kills any of them. They stand 0.1 apart, so the inner
        // blast of radius 0.05 at x = 0.4 finds only the fifth, which may fall before the outer
        // blast gets to it.
        var enemies = Enumerable.Range(0, 5).Select(i => Enemy(i * 0.1f, 1f, health: 5f)).ToArray();
        var hero = Idler();
        hero.SetTarget(enemies[0].Transform);
        // Whoever falls takes another one down: a blast inside the blast
        foreach (var enemy in enemies)
            enemy.Died += _ => { foreach (var other in HeroCombatRegistry.EnemiesWithin(new Vector3(0.4f, 0f, 1f), 0.05f))
                HeroDamageService.ApplyDamage(hero, other, 5f, 0); };
        hero.ActiveSkill = new AreaDamageAbility { ExecutionMode = 0 };
        Assert.True(hero.TryActiveSkill());
        Assert.All(enemies, e => Assert.False(e.IsAlive));
        Assert.Empty(HeroCombatRegistry.Enemies);
    }

    [Theory]
    [InlineData(0f, 10f)]
    [InlineData(100f, 20f)]
    public void Critical_hits_follow_the_chance(float chance, float damage)
    {
        using var ground = new HeroBattleGround();
        var (hero, enemy) = (Idler(critChance: chance), Enemy(0f, 1f));
        // A chance of 100 is certain and doubles the 10 damage to 20. ApplyDamage takes a finished
        // amount, so the enemy's 7 arrives as 7 in both cases.
        Assert.Equal(damage, HeroDamageService.ApplyHeroDamage(hero, enemy, 1f, 0).FinalDamage);
        Assert.Equal(7f, HeroDamageService.ApplyDamage(enemy, hero, 7f, 0).FinalDamage);
    }

    /// <summary>
    /// Unlike the ground's Enemy, this one can walk, shoot and decide. Its blows depend on the clip
    /// events passed in, which reach it through the receiver on the animated model.
    /// </summary>
    private static EnemyCombatController Fighter(float z, EnemyAttackType type = EnemyAttackType.Melee, float interval = 1.2f, params (float, string)[] events)
    {
        var o = new SceneObject("Enemy");
        o.Transform.Position = new Vector3(0f, 0f, z);
        o.Add(new CharacterCapsule { Radius = 0.4f });
        o.Add<EnemyMovementController>();
        o.Add<EnemyHealthController>();
        o.Add<HeroProjectileSpawner>();
        var model = new SceneObject("Model", o.Transform);
        model.Add(new Animator { Motions = Clips(events) });
        var brain = o.Add(new EnemyCombatController { attackType = type, attackInterval = interval, projectileTemplate = Bolt, projectileConfig = Straight,
            attackTrigger = "Attack" });
        model.Add(new EnemyAnimationEventReceiver());
        return brain;
    }

    [Theory]
    [InlineData(EnemyAttackType.Melee, true, 3)]
    [InlineData(EnemyAttackType.Ranged, true, 3)]
    [InlineData(EnemyAttackType.Melee, false, 0)] // no blow without its event
    public void Enemies_come_and_strike_at_their_interval(EnemyAttackType type, bool hasEvents, int blows)
    {
        using var ground = new HeroBattleGround();
        var hero = Idler(radius: 0.5f);
        // After the walk, attacks start about 0, 1 and 2 s into the remaining 2.9 s and land 0.2 s
        // later, so three blows of 10 cost the hero 30. Death must stop any further ones.
        var enemy = Fighter(5.2f, type, 1f, hasEvents ? [(0.2f, AbilityEventReceiver.Impact), (0.5f, AbilityEventReceiver.Complete)] : []);
        Loop.Run(1f + 2.9f); // a second to walk the three units
        Assert.Equal(blows * 10f, Lost(hero));
        enemy.healthController!.Die();
        Loop.Run(2f);
        Assert.Equal(blows * 10f, Lost(hero));
        Assert.False(enemy.IsAttacking);
    }

    [Fact]
    public void A_blow_misses_who_has_stepped_out_of_reach()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler(radius: 0.5f);
        var enemy = Fighter(2f, EnemyAttackType.Melee, 1f, (0.2f, AbilityEventReceiver.Impact), (0.5f, AbilityEventReceiver.Complete));
        Loop.Run(0.1f);
        Assert.True(enemy.IsAttacking);
        // He leaves after 0.1 s, when the attack has begun but its impact at 0.2 s is still to
        // come. Reach is therefore judged at the impact, not at the start.
        hero.Transform.Position = new Vector3(0f, 0f, -20f);
        Loop.Run(0.3f);
        Assert.Equal(0f, Lost(hero));
    }

    [Fact]
    public void Bodies_walk_round_each_other()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler(radius: 0.5f);
        var brains = Enumerable.Range(0, 6).Select(i => Fighter(5f + i)).ToArray(); // in one file
        Loop.Run(6f);
        foreach (var brain in brains) Assert.True(brain.IsInAttackRange(hero), $"{brain.Transform.Position} is kept out");
        // Two radii of 0.4 make 0.8, so 0.7 lets bodies press into each other slightly but not
        // stand in one place.
        foreach (var a in brains)
            foreach (var b in brains)
                if (a != b) Assert.True(Vector3.Distance(a.Transform.Position, b.Transform.Position) > 0.7f);
    }
}
