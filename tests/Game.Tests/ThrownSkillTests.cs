/*
 * Casts skills at enemies that stand still and survive everything, then checks who was hit, how
 * often, when, and what is left afterwards. A typical test calls Take to start a run and fetch one
 * skill, Stand to place Targets, StartAbility or ActivatePunch to set the skill off, and Loop.Run
 * to let game time pass. The skill reports to the Targets through the enemy interface, and the
 * asserts read the lists they keep. xUnit builds a new instance for each case, so a TestWorld
 * serves one case and is disposed after it.
 */
namespace Korvane.Tests;

/// <summary>What each skill does to those who stand in the ring. Everybody here stands still and only counts.</summary>
public sealed class ThrownSkillTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// IsAlive stays true and Die does nothing, so one Target can be hit again and again. The two
    /// damage overloads with a crit flag feed the same list; the knockback overload and the
    /// effect-only one record nothing, so damage sent that way would not show up in Hits.
    /// </summary>
    private sealed class Target : Component, IEnemy, ISkillHitLimitProvider
    {
        /// <summary>
        /// Room is reserved up front: up to 100 hits are recorded without the list growing, which
        /// would otherwise count as garbage in the test that measures allocations.
        /// </summary>
        public readonly List<float> Hits = new(100);
        public readonly List<(Vector3 Way, float Force)> Pushes = new(400);
        /// <summary>
        /// The answer given for whichever skill asks how often one cast may hit this enemy: 1 for
        /// an ordinary enemy, int.MaxValue where a test wants a boss.
        /// </summary>
        public int mostBounces = 1;

        public void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect) => Hits.Add(damage);
        public void TakeDamage(float damage, bool isCrit, bool playregularhit) => Hits.Add(damage);
        public void AddForce(Vector3 direction, float force) => Pushes.Add((direction, force));
        public int GetMaxHitsPerCast(SkillType skillType) => mostBounces;
        public bool IsAlive() => true;
        public SceneObject GetSceneObject() => Object;
        public Transform GetTDPos() => Transform;
        public void AttackCompleted() { }
        public void TakeDamageOnlyEffect(EffectTypeDuration typeEffect) { }
        public void TakeDamage(Vector3 directionKnockback, float damage) { }
        public void VoidEffect() { }
        public void Die() { }
        public bool IsLifeStealActive(float value) => false;
        public void StartEnemy(float hp, float damage) { }
        public void StartEnemyForSkillTestScene(float hp, float damage, bool isMove) { }
        public void Freeze(bool slowStarted) { }
        public void StunActive() { }
        public bool IsElitEnemy() => false;
    }

    /// <summary>
    /// The position is on the floor and the capsule is 1.8 high with its centre at 0.9, so it
    /// reaches from the floor to 1.8. Its radius of 0.35 matters wherever a test places enemies
    /// close to the edge of a range.
    /// </summary>
    private static Target Stand(float x, float z, int mostBounces = 1)
    {
        var o = new SceneObject("Target") { Layer = Layers.Enemy };
        o.Transform.Position = new Vector3(x, 0f, z);
        o.Add(new CapsuleCollider { Radius = 0.35f, Height = 1.8f, Center = new Vector3(0f, 0.9f, 0f) });
        return o.Add(new Target { mostBounces = mostBounces });
    }

    /// <summary>The skill in a running fight, without a slot that would cast it.</summary>
    private static T Take<T>(SkillType type, float count) where T : SkillBehaviour
    {
        SkillTests.StartRun();
        // With the player component off, the test alone decides when something is cast or punched.
        PlayerBehaviour.Instance!.Enabled = false;
        PlayerStatController.instance!.AddStat(PlayerStatType.critchance, -100f);
        var stats = GameManager.Instance!.statDB.GetSkill(type)!.skillStats;
        // The entry is replaced before SkillSpawn, so the skill comes to life with the wanted
        // count. A skill without a skillCount stat makes FindIndex return -1, and the indexer then
        // throws.
        stats[stats.FindIndex(s => s.typeStat == SkillUpgradeType.skillCount)] = new StatDB.SkillStat(SkillUpgradeType.skillCount, count);
        SkillStarter.Instance!.SkillSpawn(type);
        return (T)SkillBehaviour.Find(type)!;
    }

    /// <summary>
    /// A projectile counts as seen while its size is above zero; those at rest remain children of
    /// the skill and are left out here.
    /// </summary>
    private static int CountSeen(SkillBehaviour skill) => Projectiles(skill).Count(p => p.Size > 0f);

    private static List<Projectile> Projectiles(SkillBehaviour skill)
    {
        var all = new List<Projectile>();
        // Inactive children are included, so a projectile that has been switched off is still
        // found and can be followed into its next throw.
        skill.Object.GetAllInChildren(all, includeInactive: true);
        return all;
    }

    [Theory]
    [InlineData(SkillType.skill1_PunchMeteor, 2)]
    [InlineData(SkillType.skill3_MissilePunches, 2)]
    [InlineData(SkillType.skill2_RocketPunch, 3)]
    [InlineData(SkillType.skill4_GranadePunch, 3)]
    [InlineData(SkillType.skill5_DeathbombPunch, 3)]
    [InlineData(SkillType.skill7_KnifeVolley, 3)]
    [InlineData(SkillType.skill12_GunPunch, 3 + 1)] // and the gun
    public void Two_and_a_half_projectiles_are_two_or_three(SkillType type, int expected)
    {
        // 2.5 comes out as 2 for the meteor and the missiles and as 3 for the others listed; the
        // gun is a projectile too and makes it 4.
        var skill = Take<SkillBehaviour>(type, 2.5f);
        skill.StartAbility();
        // Projectiles need not be in the air together, so distinct ones are gathered over 70
        // frames, about 1.2 seconds. One that is used twice still counts once.
        var seen = new HashSet<Projectile>();
        for (var i = 0; i < 70; i++)
        {
            Loop.Run(1f / 60f);
            foreach (var thing in Projectiles(skill))
                if (thing.Size > 0f) seen.Add(thing);
        }
        Assert.Equal(expected, seen.Count);
    }

    [Theory]
    [InlineData(SkillType.skill1_PunchMeteor, 0.2f)]
    [InlineData(SkillType.skill2_RocketPunch, 0.2f)]
    [InlineData(SkillType.skill3_MissilePunches, 0.6f)] // three launches and a moment
    [InlineData(SkillType.skill4_GranadePunch, 0.5f)]
    [InlineData(SkillType.skill5_DeathbombPunch, 0.25f)]
    [InlineData(SkillType.skill6_VoidPunch, 0.2f)]
    [InlineData(SkillType.skill7_KnifeVolley, 0.02f)]
    [InlineData(SkillType.skill12_GunPunch, 0.88f)]
    [InlineData(SkillType.skill14_FireZone, 4f)]
    public void The_cooldown_begins_when_the_skill_reports(SkillType type, float seconds)
    {
        // Here the slot does the casting, unlike in the tests that use Take: the run starts with
        // the skill in the first slot, and the wait below ends when the slot is no longer ready.
        SkillTests.StartRun(skills: type);
        PlayerBehaviour.Instance!.Enabled = false;
        Stand(0f, 3f);
        var slot = PlayerStatSkillUIControl.Instance!.allSkillUi[0];
        while (slot.IsReady) Loop.Run(1f / 60f);
        var passed = 0f;
        // Time is counted in frames from the cast until the slot shows time left. The limit of 6
        // seconds turns a skill that fails to report into a failed assert instead of an endless
        // loop.
        for (; slot.TimeLeft <= 0f && passed < 6f; passed += 1f / 60f) Loop.Run(1f / 60f);
        // The tolerance of 0.06 seconds is between three and four frames.
        Assert.Equal(seconds, passed, 0.06f);
    }

    [Fact]
    public void Meteors_choose_enemies_apart_from_each_other()
    {
        var skill = Take<PunchMeteor>(SkillType.skill1_PunchMeteor, 2f);
        // One unit separates the first two enemies. With a capsule radius of 0.35 the neighbour
        // begins 0.65 away from the first, outside a hit range of 0.5, so a hit on it could only
        // come from a meteor aimed its way.
        skill.rangePunchesHit = 0.5f;
        Target first = Stand(0f, 3f), beside = Stand(1f, 3f), apart = Stand(-3f, -1f);
        skill.StartAbility();
        Loop.Run(0.4f);
        Assert.Equal((1, 0, 0), (first.Hits.Count, beside.Hits.Count, apart.Hits.Count));
        // The second meteor lands between 0.4 and 0.7 seconds and must pass over the neighbour in
        // favour of the enemy on the other side.
        Loop.Run(0.3f);
        Assert.Equal((1, 0, 1), (first.Hits.Count, beside.Hits.Count, apart.Hits.Count));
        Assert.True(first.Pushes[0].Way.Z < 0f); // towards the middle
    }

    [Theory]
    [InlineData(1f / 60f)]
    [InlineData(0.1f)] // triple speed on a slow machine
    public void A_rocket_hits_everybody_on_its_way_once(float frame)
    {
        var skill = Take<RocketPunch>(SkillType.skill2_RocketPunch, 1f);
        skill.rangeSpawnArea = 6f;
        // Twelve enemies stand within 1.1 units, alternately at x 0 and 0.2. With frames of 0.1
        // seconds a rocket may pass several in one step; nobody may be skipped, and nobody hit
        // again while it is still inside them.
        var row = Enumerable.Range(0, 12).Select(i => Stand(i % 2 * 0.2f, i * 0.1f)).ToArray();
        skill.StartAbility();
        Loop.Run(3f, frame);
        Assert.All(row, t => Assert.Single(t.Hits));
    }

    [Theory]
    [InlineData(1f / 60f)]
    [InlineData(0.1f)]
    public void A_knife_cuts_everybody_on_its_way_once(float frame)
    {
        var skill = Take<KnifeVolley>(SkillType.skill7_KnifeVolley, 1f);
        skill.rangeSpawnArea = 0f;
        var ahead = PlayerBehaviour.Instance!.Transform.Forward;
        // Five enemies at distances 2 to 6 along the way the player faces, and one 3 units behind
        // who must stay unhurt.
        var row = Enumerable.Range(2, 5).Select(i => Stand(ahead.X * i, ahead.Z * i)).ToArray();
        var behind = Stand(ahead.X * -3f, ahead.Z * -3f);
        skill.StartAbility();
        Loop.Run(1f, frame);
        Assert.All(row, t => Assert.Single(t.Hits));
        Assert.Empty(behind.Hits);
    }

    [Fact]
    public void A_knife_thrown_again_starts_from_the_hand()
    {
        var skill = Take<KnifeVolley>(SkillType.skill7_KnifeVolley, 1f);
        skill.StartAbility();
        Loop.Run(0.5f); // at its end, where it rests for a while
        skill.StartAbility();
        Loop.Run(0.05f);
        var knife = Projectiles(skill)[0].Transform;
        // The same projectile is thrown again. Shortly after the second cast it must be within 5
        // units of the middle, not still where the first flight ended.
        Assert.InRange(knife.Position.Length(), 0f, 5f);
        Loop.Run(0.1f);
        Assert.True(Projectiles(skill)[0].Size > 0f);
    }

    [Fact]
    public void A_missile_finds_somebody_at_any_frame_rate()
    {
        var skill = Take<MissilePunches>(SkillType.skill3_MissilePunches, 10f);
        var enemies = Enumerable.Range(0, 6).Select(i => Stand(MathF.Cos(i) * 3f, MathF.Sin(i) * 3f)).ToArray();
        skill.StartAbility();
        Loop.Run(6f, 0.15f);
        // Ten missiles and six enemies: 10 hits mean one for each missile, 60 mean that each
        // missile caught everybody. Long frames of 0.15 seconds must not let a missile fly past
        // and find no one.
        Assert.InRange(enemies.Sum(e => e.Hits.Count), 10, 60);
        Assert.Equal(0, CountSeen(skill));
    }

    [Fact]
    public void A_grenade_lands_on_its_target_and_throws_people_away_from_it()
    {
        var skill = Take<GranadePunch>(SkillType.skill4_GranadePunch, 1f);
        // Measured from the middle they stand 4.5, 4.66 and 4.24 away, so the one called far is
        // the closest there; it is far from the target, about 8 units.
        Target target = Stand(0f, 4.5f), beside = Stand(1.2f, 4.5f), far = Stand(-3f, -3f);
        skill.StartAbility();
        Loop.Run(1.1f);
        Assert.Empty(target.Hits);
        Loop.Run(0.3f);
        Assert.Equal((1, 1, 0), (target.Hits.Count, beside.Hits.Count, far.Hits.Count));
        // The neighbour stands at x 1.2 and the target at x 0, so a push away from the landing
        // point has a positive X.
        Assert.True(beside.Pushes[0].Way.X > 0f);
    }

    [Theory]
    [InlineData(0.8f)] // in front of the muzzle
    [InlineData(3.2f)]
    public void A_bullet_hits_on_its_way_to_the_ground(float distance)
    {
        var skill = Take<GunPunch>(SkillType.skill12_GunPunch, 1f);
        skill.rangeSpawnArea = 0f;
        var target = Stand(0f, distance);
        skill.StartAbility();
        Loop.Run(1.4f);
        Assert.Single(target.Hits);
        // The first entry of knifes is the projectile checked here: after the flight it must lie
        // near the floor, neither sunk below it nor still at the height of the hand.
        Assert.InRange(skill.knifes[0].Transform.Position.Y, -0.01f, 0.6f);
    }

    [Fact]
    public void A_black_hole_grinds_by_the_second_and_pulls_in_between()
    {
        var skill = Take<VoidPunch>(SkillType.skill6_VoidPunch, 1f);
        Target middle = Stand(0f, 4.2f), edge = Stand(2f, 4.2f), far = Stand(0f, -4f);
        skill.StartAbility();
        Loop.Run(2.9f);
        // If a second passes between hits, three within 2.9 seconds require the first within 0.9
        // seconds of the cast. The enemy on the other side of the middle stays out of reach.
        Assert.Equal((3, 3, 0), (middle.Hits.Count, edge.Hits.Count, far.Hits.Count));
        Assert.Equal(skill.Damage / 10f, edge.Hits[0], 0.001f);
        Assert.Empty(middle.Pushes); // already there
        // 14 to 20 pushes in 2.9 seconds is one about every 0.15 to 0.2 seconds, far more often
        // than the damage.
        Assert.InRange(edge.Pushes.Count, 14, 20);
        // The edge enemy stands 2 units to the right of the hole, so a pull towards it points
        // almost straight along negative X.
        Assert.All(edge.Pushes, p => Assert.True(p.Way.X < -0.9f && p.Force is >= 1f and <= 2f));
        Loop.Run(3f);
        Assert.Equal(5, edge.Hits.Count); // closed after 4.5 seconds
    }

    [Theory]
    [InlineData(3f, 1, 0)] // only the one who was punched
    [InlineData(3f, int.MaxValue, 3)] // a boss
    [InlineData(2.9f, int.MaxValue, 2)]
    public void A_bouncing_fist_returns_only_to_a_boss(float count, int most, int expected)
    {
        // The smaller of the two limits decides, and a fraction is dropped: 2.9 on a boss gives 2
        // hits. An ordinary enemy gets 0, because the punch itself is not recorded; ActivatePunch
        // tells the skill merely that one landed.
        var skill = Take<BouncingPunches>(SkillType.skill11_BouncingPunch, count);
        var punched = Stand(0f, 3f, most);
        skill.StartAbility();
        skill.ActivatePunch(punched.Object, EffectType.none);
        Assert.False(skill.IsActive);
        Loop.Run(3f);
        Assert.Equal(expected, punched.Hits.Count);
        Assert.Equal(0, CountSeen(skill));
    }

    [Fact]
    public void Punches_ricochet_for_a_moment_and_never_hit_anyone_twice()
    {
        var skill = Take<PunchRicochet>(SkillType.skill13_RicochetPunch, 3f);
        var enemies = Enumerable.Range(0, 4).Select(i => Stand(MathF.Cos(i) * 3f, MathF.Sin(i) * 3f)).ToArray();
        skill.StartAbility();
        skill.ActivatePunch(enemies[0].Object, EffectType.none);
        Loop.Run(0.1f);
        Assert.True(skill.IsActive);
        // The second punch falls inside the short time in which the skill is active, so it sends
        // out fists of its own.
        skill.ActivatePunch(enemies[0].Object, EffectType.none);
        Loop.Run(0.2f);
        Assert.False(skill.IsActive);
        Loop.Run(1f);
        // Two punches with three fists each reach the three other enemies once per punch, hence 2
        // each. The punched enemy is left out and stays at 0.
        Assert.Equal([0, 2, 2, 2], enemies.Select(e => e.Hits.Count));
        Assert.Equal(0, CountSeen(skill));
    }

    [Theory]
    [InlineData(SkillType.skill1_PunchMeteor, 0.1f)]
    [InlineData(SkillType.skill2_RocketPunch, 0.1f)]
    [InlineData(SkillType.skill3_MissilePunches, 0.6f)]
    [InlineData(SkillType.skill4_GranadePunch, 0.8f)]
    [InlineData(SkillType.skill5_DeathbombPunch, 0.4f)]
    [InlineData(SkillType.skill6_VoidPunch, 0.5f)]
    [InlineData(SkillType.skill12_GunPunch, 0.5f)]
    public void Nothing_of_the_last_run_flies_on_in_the_next(SkillType type, float seconds)
    {
        var skill = Take<SkillBehaviour>(type, 2f);
        skill.StartAbility();
        Loop.Run(seconds);
        SkillBehaviour.ResetAllForNewRun();
        // The target arrives after the reset, so a hit on it can come solely from something left
        // over from the earlier cast.
        var target = Stand(0f, 3f);
        Loop.Run(0.5f);
        Assert.Equal(0, CountSeen(skill));
        Loop.Run(3f);
        Assert.Empty(target.Hits);
    }

    [Fact]
    public void Skills_in_the_air_make_no_garbage()
    {
        var hole = Take<VoidPunch>(SkillType.skill6_VoidPunch, 4f);
        SkillStarter.Instance!.SkillSpawn(SkillType.skill3_MissilePunches);
        SkillStarter.Instance.SkillSpawn(SkillType.skill4_GranadePunch);
        var others = new[] { SkillBehaviour.Find(SkillType.skill3_MissilePunches)!, SkillBehaviour.Find(SkillType.skill4_GranadePunch)! };
        for (var i = 0; i < 12; i++) Stand(MathF.Cos(i) * 4f, MathF.Sin(i) * 4f);
        Loop.Run(1f);
        // The cheapest of ten windows is the cost of the running loop without skills in the air,
        // with one-time allocations filtered out.
        var idle = Enumerable.Range(0, 10).Min(_ => Measure());
        var least = long.MaxValue;
        for (var cast = 0; cast < 3; cast++)
        {
            hole.StartAbility();
            foreach (var skill in others) skill.StartAbility();
            // Measuring starts 0.6 seconds into the cast and covers six windows of 0.1 seconds,
            // while the skills are at work.
            Loop.Run(0.6f);
            // Whatever lands in between shakes the camera, which may cost something.
            for (var i = 0; i < 6; i++) least = Math.Min(least, Measure());
            Loop.Run(2f);
        }
        // The cheapest of 18 windows, six in each of three casts, may cost no more than the
        // cheapest idle one.
        Assert.InRange(least, 0, idle);

        static long Measure()
        {
            // This counter covers the calling thread and only grows, so a collection in between
            // cannot falsify the difference.
            var before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Run(0.1f);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
