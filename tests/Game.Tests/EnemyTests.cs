/*
 * Sets enemies around the fighter, alone or in crowds, and checks how they climb into the ring,
 * strike, suffer damage and effects, die and return from the pool. Spawn builds an enemy from its
 * template and starts it with known hit points and damage; Loop.Run then moves the game on, and
 * the tests compare positions, hit points and counters. Damage to the fighter is read through
 * Lost, from 200 hit points. Some tests also read static registries and events, which outlive a
 * single enemy, so deaths have to clear them and handlers have to be taken off again.
 */
namespace Korvane.Tests;

public sealed class EnemyTests : IDisposable
{
    private readonly Ring _ring = new();

    public EnemyTests()
    {
        _ring.Player.Enabled = false; // nobody punches unless a test does
        ArenaColliders.Build();
    }

    public void Dispose() => _ring.Dispose();

    /// <summary>
    /// Builds, places and starts one enemy. Outside the ring it stands on the ground and has to
    /// jump in; inside it begins on the ring's floor and can attack sooner. Hit points and damage
    /// go to StartEnemy only after the object is complete.
    /// </summary>
    private static EnemyBehaviour Spawn(enemyType type, float x, float z, float hp = 100f, float damage = 10f)
    {
        var enemy = Scene.Build(() =>
        {
            var o = EnemyTemplates.Create(type);
            // The ring is square, so the larger of the two coordinates decides and not the
            // distance from the centre.
            var isInRing = Math.Max(MathF.Abs(x), MathF.Abs(z)) < ArenaPlan.RingHalf;
            o.Transform.Position = new Vector3(x, isInRing ? ArenaPlan.RingFloor : ArenaPlan.GroundLevel, z);
            // Each enemy begins as an ordinary one; a test that needs a powerful one sets the flag
            // after Spawn.
            o.Get<EnemyItemController>()!.IsPowerfullEnemy = false;
            return o.Get<EnemyBehaviour>()!;
        });
        enemy.StartEnemy(hp, damage);
        return enemy;
    }

    private float Lost => 200f - _ring.Hp.TotalHp;

    [Theory]
    [InlineData(enemyType.BasicEnemy, 3.2f)]
    [InlineData(enemyType.FastEnemy, 3.2f)]
    [InlineData(enemyType.RangedHeadbuttEnemy, 3.6f)] // 0.9 of the range of 4
    [InlineData(enemyType.LaserEnemy, 2.5f)]
    [InlineData(enemyType.DamageBufferEnemy, 3f)]
    [InlineData(enemyType.BossEnemy3, 3.9f)]
    public void An_enemy_jumps_the_ropes_and_stops_at_its_distance(enemyType type, float distance)
    {
        var enemy = Spawn(type, 9f, -3f);
        Loop.Run(10f);
        var place = enemy.Transform.Position;
        Assert.Equal(0f, place.Y, 0.01f);
        // The fighter stands at the origin, so the length is the distance to him. The lower limit
        // catches an enemy that walks right into him.
        Assert.InRange(place.Length(), 1f, distance);
    }

    [Fact]
    public void Whatever_flies_moves_in_every_frame_of_the_slow_motion()
    {
        var boss = Spawn(enemyType.BossEnemy1, 0f, 2f).Object.GetInChildren<Ragdoll>()!;
        boss.Activate(Vector3.UnitY * 5f, default);
        var thrown = new SceneObject("thrown").Add(new Body { Velocity = Vector3.UnitY * 5f });
        Loop.Run(0.2f);
        // At this scale a frame of 1/60 s advances the game by only 1/1200 s. Bodies moved solely
        // in whole fixed steps would stand still in many of these frames, and the check on each
        // frame would fail.
        GameSpeedController.SetSceneTimeScale(0.05f);
        for (var frame = 0; frame < 30; frame++)
        {
            var before = (boss.Hips!.Position, thrown.Transform.Position);
            Loop.Run(1f / 60f);
            Assert.True(before.Item1 != boss.Hips.Position && before.Item2 != thrown.Transform.Position);
        }
    }

    [Fact]
    public void Those_who_wait_fill_up_the_ring_a_few_at_a_time()
    {
        // Three rows outside the ring. With a million hit points and no damage neither side can
        // fall, so only the rule for entering decides how many are inside.
        for (var i = 0; i < 20; i++) Spawn(enemyType.BasicEnemy, i - 10f, 8f + i % 3, hp: 1e6f, damage: 0f);
        Loop.Run(6f);
        var all = new List<EnemyBehaviour>();
        Scene.FindAll(all);
        // The exact comparison leaves out those still in the air. Of the twenty, four to nine may
        // stand in the ring after 6 s.
        Assert.InRange(all.Count(e => e.Transform.Position.Y == ArenaPlan.RingFloor), 4, 9);
    }

    [Fact]
    public void Nobody_fights_behind_the_fighters_back()
    {
        // All eight start on the +Z side, behind him, so those who enter must go round to find a
        // place.
        for (var i = 0; i < 8; i++) Spawn(enemyType.BasicEnemy, i - 3.5f, 9f, hp: 1e6f, damage: 0f);
        Loop.Run(9f);
        var all = new List<EnemyBehaviour>();
        Scene.FindAll(all);
        all.RemoveAll(static e => e.Transform.Position.Y != ArenaPlan.RingFloor);
        Assert.InRange(all.Count, 4, 8);
        // The forbidden area is a wedge that opens towards +Z, about 39 degrees to either side. A
        // place at (1, 2) lies in it, since 1 < 1.6; one at (2, 2) does not.
        Assert.DoesNotContain(all, static e => e.Transform.Position is var at && at.Z > 0f && MathF.Abs(at.X) < 0.8f * at.Z);
    }

    [Fact]
    public void More_coins_from_enemies_reach_the_player_to_the_last_percent()
    {
        var enemy = Spawn(enemyType.BasicEnemy, 3f, 0f);
        enemy.Die();
        Loop.Run(0.1f);
        int Coins() => CurrentRun.Instance!.Earned[CurrencyTypes.Coins];
        var before = Coins();
        _ring.Give(ItemSpecialEffect.goldGainFromEnemies, 15f); // bought while the enemy waits in its pool
        for (var i = 0; i < 20; i++)
        {
            enemy.StartEnemy(100f, 10f);
            enemy.Die();
            Loop.Run(0.1f);
        }
        // A death pays 2 coins, or 2.3 with the 15 percent. Twenty deaths give 46; rounding each
        // one down would give 40, so the fractions have to be carried from one death to the next.
        Assert.Equal((2, 46), (before, Coins() - before));
    }

    [Fact]
    public void Nobody_is_announced_behind_the_cards()
    {
        var bar = Scene.Build(() => new SceneObject("Bar").Add(new BossHPControl { bossBarRoot = new SceneObject("Panel") }));
        Spawn(enemyType.BossEnemy1, 0f, -20f);
        Loop.Run(1f);
        // One second has passed before the stop, and the 6 s of standstill must not count. The bar
        // is still hidden after 2.2 s of running time and shown after 2.8 s.
        _ring.Game.StopGame();
        Loop.Run(6f);
        _ring.Game.StartGame();
        Loop.Run(1.2f);
        Assert.False(bar.bossBarRoot!.ActiveSelf);
        Loop.Run(0.6f);
        Assert.True(bar.bossBarRoot.ActiveSelf);
    }

    [Fact]
    public void A_blow_lands_when_its_clip_says_so()
    {
        // At 1.6 he is already within reach and needs no walk. The clip plays at 0.2 s without
        // damage, and the blow has landed by 0.4 s.
        var enemy = Spawn(enemyType.BasicEnemy, 1.6f, 0f);
        Loop.Run(0.2f);
        Assert.Equal("Punch", enemy.anim!.Playing);
        Assert.Equal(0f, Lost);
        Loop.Run(0.2f);
        Assert.Equal(10f, Lost);
        _ring.Game.StopGame();
        Loop.Run(3f);
        Assert.Equal(10f, Lost);
        _ring.Game.StartGame();
        // The stun comes right after the game goes on, so that no blow lands in the next 0.45 s.
        enemy.StunActive();
        Loop.Run(0.45f);
        Assert.Equal(10f, Lost);
    }

    [Theory]
    [InlineData(60f)]
    [InlineData(20f)]
    public void Enemies_strike_as_often_on_a_slow_computer(float framesASecond)
    {
        var enemy = Spawn(enemyType.BasicEnemy, 1.6f, 0f, hp: 1e6f, damage: 1f);
        // 30.6 / 0.61 gives 50 blows of 1. At 20 frames a second a timer set back to zero at each
        // blow would round the interval up to 0.65 s and reach only 47, so the time left over has
        // to be kept.
        enemy.attackFrequance = 0.61f;
        Loop.Run(30.6f, 1f / framesASecond);
        Assert.InRange(Lost, 49f, 51f);
    }

    [Fact]
    public void A_push_stops_at_the_ropes_and_only_who_can_be_pushed_moves()
    {
        var enemy = Spawn(enemyType.BasicEnemy, 7f, 0f);
        Loop.Run(4f);
        // The 4 s before were for the jump into the ring. From x = 2 a push of 9 would end at 11,
        // far outside; it has to stop short of 3.86.
        enemy.Transform.Position = new Vector3(2f, 0f, 0f);
        enemy.AddForce(Vector3.UnitX, 9f);
        enemy.AddForce(Vector3.UnitZ, 9f); // one push at a time
        Loop.Run(0.45f);
        Assert.InRange(enemy.Transform.Position.X, 3.4f, 3.86f);
        Assert.Equal(0f, enemy.Transform.Position.Z, 0.2f);
        Assert.Equal(0f, enemy.Transform.Position.Y, 0.01f);
        // Ice makes him immovable for pushes, so this one must not even begin.
        enemy.Freeze(true);
        enemy.AddForce(-Vector3.UnitX, 3f);
        Assert.False(enemy.IsKnockbackActive);
    }

    [Fact]
    public void Who_dies_over_the_ropes_falls_to_the_ground()
    {
        var enemy = Spawn(enemyType.BasicEnemy, 5.9f, 0f);
        while (enemy.Transform.Position.Y < 1f) Loop.Run(1f / 60f);
        // He is in the middle of the jump here, more than 1 above the ring's floor, and a push
        // must not take over from it.
        enemy.AddForce(Vector3.UnitX, 5f);
        Assert.False(enemy.IsKnockbackActive);
        enemy.Die();
        Loop.Run(0.5f);
        // Either height is accepted, as the fall may end on both sides of the ropes. What must not
        // happen is that he stays in the air.
        Assert.Contains(MathF.Round(enemy.Transform.Position.Y, 3), new[] { ArenaPlan.GroundLevel, ArenaPlan.RingFloor });
    }

    [Fact]
    public void A_pooled_enemy_keeps_nothing_of_its_last_life()
    {
        _ring.Game.enemyDB = EnemyTable.Create();
        // The table is set before the pool is created, and the pool holds a single enemy. That is
        // why the second Get must return the same object.
        var pool = new SceneObject("Pool").Add(new PoolingSystem { initialSize = 1 });
        var enemy = pool.Get(enemyType.BasicEnemy, new Vector3(1.6f, 0f, 0f), Quaternion.Identity).Get<EnemyBehaviour>()!;
        enemy.Get<EnemyItemController>()!.IsPowerfullEnemy = false;
        enemy.StartEnemy(100f, 10f);
        // Started twice on purpose: he must still be in the registry once only, or his death would
        // leave an entry behind.
        enemy.StartEnemy(100f, 10f);
        // The ice lasts 9 s and he returns after 5, so it would still slow him in the new life if
        // the effects were not cleared.
        enemy.TakeDamage(1f, false, new EffectTypeDuration(EffectType.ice, 9f, SkillType.skill1_PunchMeteor, 1f));
        enemy.TakeDamage(1e6f, false, true);
        Loop.Run(5f);
        Assert.False(enemy.Object.ActiveInHierarchy);
        Assert.Empty(HeroCombatRegistry.Enemies);

        Assert.Same(enemy, pool.Get(enemyType.BasicEnemy, new Vector3(1.6f, 0f, 0f), Quaternion.Identity).Get<EnemyBehaviour>());
        enemy.StartEnemy(50f, 10f);
        // Taken anew, since he may already have struck in his first life.
        var lost = Lost;
        Loop.Run(1f);
        Assert.Equal(lost, Lost); // the first attack waits for a whole interval
        Loop.Run(1f);
        Assert.Equal(lost + 10f, Lost);
        var figure = enemy.anim!.Figure!;
        // Values that the ice, the death or the pool could have left changed: hit points, layer,
        // grey tint, speed of the animation and scale.
        Assert.Equal((50f, Layers.Enemy, 0f, 1f, Vector3.One),
            (enemy.EnemyHpControl!.CurrentHp, enemy.Object.Layer, figure.Grey, enemy.anim.Speed, enemy.Transform.LocalScale));
        Assert.False(enemy.IsUnderFreezEffect());
        Assert.Single(HeroCombatRegistry.Enemies);
    }

    [Fact]
    public void Burns_pulse_hold_with_the_game_and_stack_only_when_allowed()
    {
        var enemy = Spawn(enemyType.BasicEnemy, 3f, 3f, hp: 1000f);
        var burn = new EffectTypeDuration(EffectType.fire, 1f, SkillType.skill1_PunchMeteor, 100f);
        enemy.TakeDamageOnlyEffect(burn);
        enemy.TakeDamageOnlyEffect(burn);
        Loop.Run(0.65f);
        // A burn of 100 takes 25 with each pulse, half a second apart. The second burn, given
        // while the first one lasts, adds nothing, so 0.65 s cost 25 and the full second 50.
        Assert.Equal(975f, enemy.EnemyHpControl!.CurrentHp);
        _ring.Game.StopGame();
        Loop.Run(2f);
        Assert.Equal(975f, enemy.EnemyHpControl.CurrentHp);
        _ring.Game.StartGame();
        Loop.Run(2f);
        Assert.Equal(950f, enemy.EnemyHpControl.CurrentHp);
        Assert.False(enemy.IsUnderBurnEffect());

        enemy.TakeDamageOnlyEffect(burn with { duration = 2.4f }); // it hurts once more as it goes out
        Loop.Run(3f);
        // Pulses at 0.5, 1, 1.5 and 2 s and the last at 2.4 s make 5 × 25 = 125, from 950 to 825.
        Assert.Equal(825f, enemy.EnemyHpControl.CurrentHp);

        _ring.Give(ItemSpecialEffect.burnStackLimitIncrease, 2f);
        for (var i = 0; i < 4; i++) enemy.TakeDamageOnlyEffect(burn);
        Loop.Run(2f);
        // A single burn costs 50. The fall of 100 shows that two of the four were allowed to burn
        // together.
        Assert.Equal(725f, enemy.EnemyHpControl.CurrentHp);
    }

    [Fact]
    public void Ice_slows_until_it_is_over_and_is_not_renewed()
    {
        var enemy = Spawn(enemyType.BasicEnemy, 3f, 3f, hp: 1000f);
        var speed = enemy.CurrentMoveSpeed;
        enemy.TakeDamageOnlyEffect(new EffectTypeDuration(EffectType.ice, 1f, SkillType.skill1_PunchMeteor, 4f));
        Assert.Equal(0.3f * speed, enemy.CurrentMoveSpeed, 0.01f);
        Loop.Run(0.8f);
        enemy.TakeDamageOnlyEffect(new EffectTypeDuration(EffectType.ice, 1f, SkillType.skill1_PunchMeteor, 4f));
        // 1.3 s after the first ice. Had the second one renewed it at 0.8 s, he would stay slow
        // until 1.8 s.
        Loop.Run(0.5f);
        Assert.Equal(1f, enemy.anim!.Speed);
    }

    [Fact]
    public void Frost_on_a_frozen_enemy_still_counts()
    {
        _ring.Give(ItemSpecialEffect.freezingEnemiesRestoreHP, 5f);
        // Lowered so that the healing at the end has room to show.
        _ring.Hp.SetHpValue(100f, null);
        var rush = _ring.Game.statDB.GetActiveUpgrade(ActiveUpgradesType.freeze10EnemyIncRate)!;
        rush.earnedRarities.Add(rush.upgradeAmounts[0]);
        ActiveSkillUpgradeSystem.Instance!.AddTestActiveUpgrade(rush);
        var enemy = Spawn(enemyType.BasicEnemy, 3f, 3f, hp: 1000f);
        var rate = _ring.Stats.Rate;
        // Nine times on one enemy who is frozen from the first time on. Each application has to
        // count towards the ten, though the enemy holds the effect only once.
        for (var i = 0; i < 9; i++) enemy.TakeDamageOnlyEffect(new EffectTypeDuration(EffectType.ice, 5f));
        Assert.Equal(rate, _ring.Stats.Rate);
        enemy.TakeDamageOnlyEffect(new EffectTypeDuration(EffectType.ice, 5f));
        Assert.True(_ring.Stats.Rate < rate);
        Assert.Equal(1, enemy.EnemyEffectHolderRef!.EffectCounter(EffectType.ice));
        for (var i = 0; i < 10; i++) enemy.TakeDamageOnlyEffect(new EffectTypeDuration(EffectType.ice, 5f));
        // Twenty applications by now. The gain of 10 is 5 percent of 200.
        Assert.Equal(110f, _ring.Hp.TotalHp, 0.001f); // from the twentieth on
    }

    /// <summary>
    /// Fractions are dropped, so 99.9 becomes 99. The first change of colour comes at exactly 80 of
    /// 100, not at 81. Damage beyond the rest is kept as a negative value, here 100 - 150 = -50.
    /// </summary>
    [Theory]
    [InlineData(99.9f, 0f, 99, EnemyHPControl.EnemyVisualState.Regular)]
    [InlineData(100f, 19f, 81, EnemyHPControl.EnemyVisualState.Regular)]
    [InlineData(100f, 20f, 80, EnemyHPControl.EnemyVisualState.RegularHalfHp1)]
    [InlineData(100f, 60f, 40, EnemyHPControl.EnemyVisualState.RegularHalfHp2)]
    [InlineData(100f, 150f, -50, EnemyHPControl.EnemyVisualState.Gray)]
    public void Hit_points_are_whole_and_show_in_the_colour(float hp, float damage, float left, EnemyHPControl.EnemyVisualState state)
    {
        var enemy = Spawn(enemyType.BasicEnemy, 4f, 4f, hp);
        if (damage > 0f) enemy.TakeDamage(damage, false, true);
        Loop.Run(0.3f);
        Assert.Equal((left, state), (enemy.EnemyHpControl!.CurrentHp, enemy.EnemyHpControl.VisualState));
    }

    [Fact]
    public void The_instant_kill_spares_powerful_enemies_and_bosses()
    {
        // At 100 percent chance does not enter into it. The blows of 1 below cannot kill an enemy
        // with 100 hit points by themselves.
        _ring.Give(ItemSpecialEffect.instantKillNonElitEnemies, 100f);
        EnemyBehaviour plain = Spawn(enemyType.BasicEnemy, 3f, 3f), powerful = Spawn(enemyType.BasicEnemy, -3f, 3f),
            boss = Spawn(enemyType.BossEnemy1, 3f, -3f);
        powerful.EnemyItems!.IsPowerfullEnemy = true;
        foreach (var enemy in (EnemyBehaviour[])[plain, powerful, boss]) enemy.TakeDamage(1f, false, true);
        Assert.Equal((true, false, false), (plain.IsDead, powerful.IsDead, boss.IsDead));
    }

    [Fact]
    public void A_hit_cuts_the_laser_short()
    {
        var enemy = Spawn(enemyType.LaserEnemy, 2.4f, 0f);
        Loop.Run(1.15f); // one tick of four
        enemy.TakeDamage(1f, isCrit: false, playregularhit: true);
        Loop.Run(1.5f);
        // A tick costs 2.25, so the whole beam would have cost 9. The 1.5 s after the hit leave
        // time for the other three ticks, and none of them comes.
        Assert.Equal(2.25f, Lost, 0.001f);
    }

    [Fact]
    public void A_bomb_takes_a_quarter_of_each_neighbour_once_and_never_kills()
    {
        var bomb = Spawn(enemyType.ExplosiveEnemy, 3f, 0f);
        // Neither can hurt the fighter, so a loss at the end could only come from the bomb or the
        // mushroom. The near one stands 1.5 from the bomb, the far one 6.
        EnemyBehaviour near = Spawn(enemyType.BasicEnemy, 3f, 1.5f, damage: 0f), far = Spawn(enemyType.BasicEnemy, -3f, 0f, damage: 0f);
        var second = Spawn(enemyType.PoisonMushroomEnemy, 3f, -1.5f);
        bomb.TakeDamage(1e6f, false, true);
        Assert.Equal((75f, 75f, 100f), (near.EnemyHpControl!.CurrentHp, second.EnemyHpControl!.CurrentHp, far.EnemyHpControl!.CurrentHp));
        second.TakeDamage(1e6f, false, true);
        Loop.Run(1f);
        Assert.False(_ring.Hp.IsPoisoned); // the poison comes with its own attack only
        Assert.Equal(0f, Lost);
    }

    [Fact]
    public void Drummers_multiply_but_do_not_strengthen_themselves()
    {
        DamageBufferEnemyBehaviour a = (DamageBufferEnemyBehaviour)Spawn(enemyType.DamageBufferEnemy, 3f, 3f),
            b = (DamageBufferEnemyBehaviour)Spawn(enemyType.DamageBufferEnemy, -3f, 3f);
        var enemy = Spawn(enemyType.BasicEnemy, 1.6f, 0f);
        // Two drummers give 1.5 × 1.5 = 2.25. Each of them gets only the 1.5 of the other, and a
        // drummer stops counting when he dies as well as when his object is switched off.
        Assert.Equal(2.25f, EnemyDamageModifierUtility.GetOutgoingDamageMultiplier(enemy));
        Assert.Equal(1.5f, EnemyDamageModifierUtility.GetOutgoingDamageMultiplier(a));
        b.Die();
        Assert.Equal(1.5f, EnemyDamageModifierUtility.GetOutgoingDamageMultiplier(enemy));
        a.Object.SetActive(false);
        Assert.Equal(1f, EnemyDamageModifierUtility.GetOutgoingDamageMultiplier(enemy));
    }

    [Fact]
    public void A_gold_runner_crosses_the_ring_and_gets_away_unpaid()
    {
        var died = 0;
        void Count(EnemyBehaviour enemy) => died++;
        // The event is static and would keep the handler beyond this test. It is taken off before
        // the first assertion, so that a failure doesn't leave it behind.
        EnemyBehaviour.AnyEnemyDied += Count;
        var runner = Spawn(enemyType.GoldEnemy, 9f, 0f);
        var wasInRing = false;
        for (var t = 0f; t < 25f && runner.Object.ActiveInHierarchy; t += 0.25f)
        {
            Loop.Run(0.25f);
            // Looked at every quarter of a second. Only a place on the ring's floor within 4 of
            // the centre counts, so running round the outside is not enough.
            wasInRing |= runner.Transform.Position is { Y: 0f } place && place.Length() < 4f;
        }
        EnemyBehaviour.AnyEnemyDied -= Count;
        Assert.True(wasInRing);
        Assert.False(runner.Object.ActiveInHierarchy);
        // He vanishes without dying: no death is reported, and so nothing is paid for one.
        Assert.Equal((0, false), (died, runner.IsDead));
    }

    [Fact]
    public void A_carried_gem_is_lost_when_the_run_has_no_more_to_give()
    {
        new SceneObject("Purse").Add<CurrenciesHandler>();
        _ring.Game.ShopGemDropChance = 100f;
        // Allows a single gem for the run. Chance and limit are both set before the enemies are
        // spawned, as these get their reward when they start.
        _ring.Game.ApplyRunDropLimits(0, 0, 0, 0, 0, 1, 0, 0);
        EnemyBehaviour first = Spawn(enemyType.BasicEnemy, 3f, 3f), second = Spawn(enemyType.BasicEnemy, -3f, 3f), boss = Spawn(enemyType.BossEnemy1, 3f, -3f);
        // The second one carries a gem as well, though only one can be paid. The limit is used up
        // by a death and not by carrying, so the gem has to be withdrawn when the first one dies.
        Assert.Equal(EnemyBehaviour.CarriedRewardType.ShopGem, second.carriedRewardType);
        first.Die();
        Loop.Run(0.3f);
        Assert.Equal(EnemyBehaviour.CarriedRewardType.None, second.carriedRewardType);
        Assert.Equal(EnemyBehaviour.CarriedRewardType.ChestKey, boss.carriedRewardType);
        Loop.Run(3f);
        Assert.Equal((1, 0f), (InGameUI.instance!.Run.Earned[CurrencyTypes.ShopGem], PlayedGame.Balance(CurrencyTypes.ShopGem))); // the run pays it
    }

    [Fact]
    public void The_hero_battle_reaches_enemies_of_the_ring()
    {
        var enemy = Spawn(enemyType.BasicEnemy, 3f, 3f);
        var unit = Assert.Single(HeroCombatRegistry.Enemies);
        ((IDamageable)unit).ReceiveDamage(new DamageContext(null, unit, 10f, 15f, false, HeroDamageType.RegularAttack, false));
        ((IDamageable)unit).Heal(50f);
        // The second number of the context, 15, is what is taken, and not the 10 before it. Heal
        // leaves an enemy of the ring as he is: 100 - 15 = 85.
        Assert.Equal((85f, 0.85f), (unit.CurrentHealth, unit.HealthRatio));
        enemy.Die();
        Assert.Empty(HeroCombatRegistry.Enemies);
        Assert.False(HeroCombatRegistry.IsValidEnemy(unit));
    }

    [Fact]
    public void Who_left_the_arena_dies_wherever_he_is()
    {
        EnemyBehaviour far = Spawn(enemyType.BasicEnemy, 8f, 0f), lost = Spawn(enemyType.BasicEnemy, 0f, 8f);
        far.Transform.Position = new Vector3(36f, -1.4f, 0f);
        // Comparisons with NaN are false, so a plain check for too great a distance would not
        // notice him.
        lost.Transform.Position = new Vector3(float.NaN, 0f, 0f);
        Loop.Run(0.5f);
        Assert.True(far.IsDead && lost.IsDead);
        Assert.True(float.IsFinite(lost.Transform.Position.X));
    }

    [Fact]
    public void A_crowd_that_fights_allocates_nothing()
    {
        // Two kinds in turn, spread by an angle of i radians at distances from 6 to 10. Nobody can
        // die, so the crowd stays the same while the garbage is measured.
        for (var i = 0; i < 60; i++)
        {
            var (sin, cos) = MathF.SinCos(i);
            Spawn(i % 2 == 0 ? enemyType.BasicEnemy : enemyType.KickerEnemy, sin * (6f + i % 5), cos * (6f + i % 5), hp: 1e6f, damage: 0f);
        }
        Loop.Run(20f); // whoever may fight has jumped
        Assert.Equal(0, TestWorld.LeastGarbage(5f));
    }
}
