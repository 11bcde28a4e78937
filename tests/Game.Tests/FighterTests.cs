/*
 * Puts the fighter into a bare Ring with targets that record the hits they take, and checks whom
 * he punches, when, with what effect and with how many arms. A test creates a Ring, places enemies
 * around the fighter with Ring.Put, lets Loop.Run play some seconds and counts the hits. The Ring
 * must exist before the first target and is disposed at the end of the test by its using. Upgrades
 * go in through ring.Stats and pauses through ring.Game.
 */
namespace Korvane.Tests;

public sealed class FighterTests
{
    [Fact]
    public void Sides_take_turns_and_each_arm_has_its_own_target()
    {
        using var ring = new Ring(extraArms: 1); // two right arms, one left
        Target near = Ring.Put(0f, 2f), far = Ring.Put(2.6f, 0f);
        // There is time for one volley here and for one more in each further second. The single
        // left arm takes the near target, the two right arms take one target each, and then the
        // left side is due again: near 1, 2, 3 and far 0, 1, 1.
        Loop.Run(0.7f);
        Assert.Equal((1, 0), (near.Hits.Count, far.Hits.Count)); // left
        Loop.Run(1f);
        Assert.Equal((2, 1), (near.Hits.Count, far.Hits.Count)); // right
        Loop.Run(1f);
        Assert.Equal((3, 1), (near.Hits.Count, far.Hits.Count));
        Assert.Equal(1f, far.Pushed);
    }

    [Fact]
    public void A_volley_waits_for_the_first_enemy_in_range_and_stops_with_the_game()
    {
        using var ring = new Ring();
        // Two seconds without an enemy must not use up the volley: it stays ready, so the
        // latecomer is hit within 0.3 s instead of after a full interval.
        Loop.Run(2f);
        var late = Ring.Put(0f, 3f);
        Loop.Run(0.3f);
        Assert.Single(late.Hits);
        ring.Game.StopGame();
        Loop.Run(3f);
        Assert.Single(late.Hits);
        ring.Game.StartGame();
        Loop.Run(1.2f);
        Assert.Equal(2, late.Hits.Count);
    }

    /// <summary>
    /// The rate is the time in seconds between punches, and each pick takes its percentage off what
    /// is left: 0.6 * 0.6 = 0.36, 0.5 * 0.5 * 0.8 = 0.2, and 0.5 * 0.5 * 0.5 * 0.8 = 0.1.
    /// </summary>
    [Theory]
    [InlineData(0.36f, 40f, 40f)]
    [InlineData(0.2f, 50f, 50f, 20f)]
    [InlineData(0.1f, 50f, 50f, 50f, 20f)]
    public void Neither_speed_nor_frame_rate_costs_a_punch(float rate, params float[] picks)
    {
        foreach (var frame in (float[])[1f / 60f, 2f / 60f, 3f / 60f, 2f / 30f, 3f / 30f])
        {
            using var ring = new Ring();
            foreach (var pick in picks) ring.Stats.AddStat(PlayerStatType.rate, pick);
            Assert.Equal(rate, ring.Stats.Rate, 0.001f);
            var target = Ring.Put(0f, 2f);
            Loop.Run(60f, frame);
            // A rate of 0.1 must give 594 to 606 punches in 60 s, even with frames of 0.1 s. Time
            // left over at the end of a frame has to count towards the next punch, or slow frames
            // would lose some.
            Assert.InRange(target.Hits.Count, 0.99f * 60f / rate, 1.01f * 60f / rate);
        }
    }

    [Fact]
    public void A_target_that_vanishes_frees_the_arm()
    {
        using var ring = new Ring();
        var gone = Ring.Put(0f, 2f);
        // Long enough for an arm to be under way, too short for it to land, as the empty list of
        // hits confirms at the end.
        Loop.Run(0.12f);
        Assert.Contains(ring.Player.allAttackArmConfs, a => a.isAttackActive);
        gone.Object.Destroy();
        Loop.Run(0.05f);
        Assert.DoesNotContain(ring.Player.allAttackArmConfs, a => a.isAttackActive);
        Assert.Empty(gone.Hits);
    }

    /// <summary>
    /// Each enemy is written as distance and strength. In the first row the one at 3.3 is the
    /// weakest and is still passed over, so "about as near" ends less than 0.3 behind the nearest.
    /// </summary>
    [Theory]
    [InlineData("3 50, 3.2 20, 3.3 10", null, 1)]      // the weakest of those about as near
    [InlineData("3 50, 3.2 50.00001, 3.1 50", null, 0)] // equally strong: the nearest
    [InlineData("1 1, 3.5 500", 1, 1)]                 // who hurt the fighter comes first, however strong and far
    public void The_fighter_chooses_whom_to_punch(string enemies, int? attacker, int expected)
    {
        using var ring = new Ring();
        // The index serves as an angle in radians, which spreads the enemies around the fighter
        // and keeps their distances as given.
        var targets = enemies.Split(", ").Select(e => e.Split(' ').Select(n => float.Parse(n, System.Globalization.CultureInfo.InvariantCulture)).ToArray())
            .Select((e, i) => Ring.Put(MathF.Sin(i) * e[0], MathF.Cos(i) * e[0], e[1])).ToArray();
        if (attacker is { } index) ring.Hp.SetHpValue(1f, targets[index].Object);
        Loop.Run(0.05f);
        Assert.Same(targets[expected].Transform, ring.Player.CheckClotestEnemy());
        if (attacker is null) return;
        // The grudge against the attacker runs out within these 5.3 s, after which the nearest
        // enemy counts again.
        Loop.Run(5.3f);
        Assert.Same(targets[0].Transform, ring.Player.CheckClotestEnemy());
    }

    [Fact]
    public void Life_is_stolen_by_the_finishing_punch_only()
    {
        using var ring = new Ring();
        ring.Stats.AddStat(PlayerStatType.lifesteal, 50f);
        ring.Stats.AddStat(PlayerStatType.critchance, 100f);
        // A certain critical punch deals 20 and leaves this enemy alive with 21, so nothing is
        // stolen yet.
        var enemy = Ring.Put(0f, 2f, hp: 21f);
        ring.Hp.SetHpValue(100f, null);
        Loop.Run(0.4f);
        Assert.Equal((20f, true, EffectType.none), enemy.Hits[0]);
        Assert.Equal(100f, ring.Hp.TotalHp);
        // Now the same punch is exactly enough to finish it, and 50 percent of 20 brings the
        // fighter from 100 to 110.
        enemy.CurrentHp = 20f;
        Loop.Run(1f);
        Assert.Equal(110f, ring.Hp.TotalHp);
    }

    [Fact]
    public void A_punch_sets_off_what_burns_and_crackles()
    {
        using var ring = new Ring();
        foreach (var type in (ActiveUpgradesType[])[ActiveUpgradesType.burnExpoPunch, ActiveUpgradesType.electrocutedJump])
            ActiveSkillUpgradeSystem.Instance!.AddTestActiveUpgrade(new StatDB.ActiveUpgrades { typeUpgrade = type });
        Target struck = Ring.Put(0f, 2f, hp: 1f), beside = Ring.Put(1f, 2.5f), away = Ring.Put(0f, -3f);
        struck.Effects.UnionWith([EffectType.fire, EffectType.lightning]);
        Loop.Run(0.4f);
        // The punch deals 10 and what it sets off another 5. The neighbour, about 1.1 away, gets
        // only the 5 and catches the lightning but not the fire; the one behind the fighter is out
        // of reach.
        Assert.Equal([10f, 5f], struck.Hits.Select(h => h.Damage));
        Assert.Equal(5f, Assert.Single(beside.Hits).Damage);
        Assert.Empty(away.Hits);
        Assert.Empty(struck.Effects);
        Assert.Equal([EffectType.lightning], beside.Effects);
    }

    [Fact]
    public void Arms_come_from_the_save_and_from_items_and_a_reset_brings_them_back()
    {
        using var ring = new Ring(extraArms: 3, extraArmsFromItems: 1f);
        Assert.Equal(4, ring.Player.GetExtraArmCount);
        Assert.Equal(4, SaveLoadManager.GetPunchCount());
        Assert.True(ring.Player.isReachedMaxArm);
        ring.Game.StopGame();
        ring.Player.AddArm();
        Assert.False(ring.Game.IsGameStopped); // a pick that gives nothing must not leave the fight stopped

        // With the saved arms gone, the one from items remains: two arms of his own and one extra
        // make three visible out of six.
        SaveLoadManager.SetExtraArmCount(0);
        Ring.Put(0f, 2f);
        // Gives a punch time to start, so that the reset has a busy arm to free.
        Loop.Run(0.1f);
        ring.Player.ResetForNewRun();
        Assert.Equal(1, ring.Player.GetExtraArmCount);
        Assert.Equal([true, true, true, false, false, false], ring.Player.allAttackArmConfs.Select(a => a.visual.ActiveSelf));
        Assert.DoesNotContain(ring.Player.allAttackArmConfs, a => a.isAttackActive);
    }

    [Fact]
    public void A_picked_arm_shows_itself_and_lets_the_fight_go_on()
    {
        using var ring = new Ring();
        ring.Game.StopGame();
        ring.Player.AddArm();
        Assert.Equal(1, ring.Player.GetExtraArmCount);
        // The arm counts at once, but the fight stays stopped for more than a second while it is
        // shown and goes on before two are over.
        Loop.Run(1f);
        Assert.True(ring.Game.IsGameStopped);
        Loop.Run(1f);
        Assert.False(ring.Game.IsGameStopped);
    }

    [Fact]
    public void The_knuckles_reach_the_face_and_the_arm_comes_home()
    {
        using var ring = new Ring();
        var enemy = Ring.Put(0.5f, 3.4f);
        var arm = ring.Player.allAttackArmConfs[1].arm;
        while (enemy.Hits.Count == 0) Loop.Run(1f / 60f);
        // The fist can only be measured in the frame of the hit, hence the single frames above.
        // The knuckles lie one glove length ahead of the fist's origin, along its own z axis.
        var knuckles = arm.fist!.ToWorld(new Vector3(0f, 0f, arm.gloveLength));
        Assert.InRange(Vector3.Distance(knuckles, enemy.Transform.Position + new Vector3(0f, 1.3f, 0f)), 0.1f, 0.4f);
        Loop.Run(0.8f);
        Assert.InRange(Vector3.Distance(arm.fist!.Position, arm.handBone.Position), 0f, 0.35f);
        Assert.Equal(1f, arm.fist!.LocalScale.X, 0.02f);
    }

    [Fact]
    public void Worn_items_show_and_one_that_no_longer_exists_does_not()
    {
        using var ring = new Ring();
        var costume = ring.Player.Get<PlayerCostumeController>()!;
        var (gloves, helmet) = (costume.ItemInfos[0].Parts[0].Model, costume.ItemInfos[2].Parts[0].Model);
        var plain = gloves.Mesh;
        // An unknown number must leave the bare look alone. Gloves change the mesh of a model that
        // is there anyway, while the helmet is switched on and off.
        costume.OpenItem(ItemSlot.Gloves, 999, isStart: true);
        Assert.Equal(plain, gloves.Mesh);
        costume.OpenItem(ItemSlot.Gloves, 1, isStart: true);
        costume.OpenItem(ItemSlot.Helmet, 1, isStart: true);
        Assert.NotEqual(plain, gloves.Mesh);
        Assert.True(helmet.Enabled);
        costume.CloseItem(ItemSlot.Gloves, 1);
        costume.CloseItem(ItemSlot.Helmet, 1);
        Assert.Equal((plain, false), (gloves.Mesh, helmet.Enabled));
    }

    [Fact]
    public void Punching_makes_no_garbage()
    {
        using var ring = new Ring(extraArms: 4);
        // Room for 100 hits keeps the targets' own lists from growing during the measurement, and
        // the 4 s before it let first-time allocations pass.
        for (var i = 0; i < 12; i++) Ring.Put(MathF.Sin(i) * 3f, MathF.Cos(i) * 3f).Hits.Capacity = 100;
        Loop.Run(4f);
        Assert.Equal(0, TestWorld.LeastGarbage(4f));
    }
}
