/*
 * Checks how the fighter loses, keeps and regains hit points: reductions, shield, second chances,
 * poison and healing. Each test builds a Ring, gives it item effects, strikes with SetHpValue and
 * lets time pass with Loop.Run. The state of the game matters as much as the blow: a stopped fight
 * halts poison and borrowed time, and a decided run takes no more damage. Several effects work
 * once in a run, so the order of the blows decides which of them answers.
 */
namespace Korvane.Tests;

/// <summary>
/// The fighter begins with 200 hit points. SetHpValue takes the size of a blow, not the new value:
/// 10 leaves 190.
/// </summary>
public sealed class PlayerHitPointTests
{
    [Fact]
    public void A_hit_passes_items_and_rating()
    {
        using var ring = new Ring();
        ring.Stats.AddStat(PlayerStatType.shield, 0f);
        ring.Give(ItemSpecialEffect.receivedDamageReducer, 30f);
        ring.Give(ItemSpecialEffect.receivedDamageReduceBelowHP, 50f);
        ring.Give(ItemSpecialEffect.eachExtraArmIncreaseDefence, 100f); // a rating of 100 takes a quarter
        ring.Give(ItemSpecialEffect.reflectReceivedDamageToAttacker, 20f);
        // 30 of 200 is low enough for the reduction that works only below a share of the hit
        // points.
        ring.Hp.TotalHp = 30f;
        var attacker = Ring.Put(0f, 9f);
        ring.Hp.SetHpValue(100f, attacker.Object);
        // The reductions multiply: 100 × 0.7 × 0.5 × 0.75 = 26.25. The attacker gets 20 % of the
        // full 100 back, not of what was left of it.
        Assert.Equal(30f - 26.25f, ring.Hp.TotalHp, 0.001f);
        Assert.Equal(20f, Assert.Single(attacker.Hits).Damage);
    }

    [Fact]
    public void The_massive_shield_comes_once_and_swallows_a_whole_hit()
    {
        using var ring = new Ring();
        ring.Give(ItemSpecialEffect.massiveShieldHealDrop, 25f);
        ring.Hp.SetHpValue(10f, null);
        // The first blow brings the shield, 25 % of 200, but is not softened by it. The next one
        // breaks it, and what exceeds the 50 is lost instead of reaching the hit points.
        Assert.Equal((190f, 50f), (ring.Hp.TotalHp, ring.Hp.TotalShield));
        ring.Hp.SetHpValue(1000f, null);
        Assert.Equal((190f, 0f), (ring.Hp.TotalHp, ring.Hp.TotalShield));
        ring.Hp.SetHpValue(10f, null);
        Assert.Equal((180f, 0f), (ring.Hp.TotalHp, ring.Hp.TotalShield));
    }

    [Fact]
    public void Two_second_chances_and_one_death()
    {
        using var ring = new Ring();
        ring.Give(ItemSpecialEffect.reviveWithHpAfterDeath, 50f);
        ring.Give(ItemSpecialEffect.decatingHealthInsteadofDying, 1f);
        ring.Hp.SetHpValue(1000f, null);
        Assert.True(ring.Game.IsGameStopped);
        Loop.Run(2.3f);
        // The revival answers first, with 50 % of 200, and the fight stands still until it is
        // done.
        Assert.Equal((100f, false, false), (ring.Hp.TotalHp, ring.Game.IsGameStopped, ring.Player.IsDead));

        ring.Hp.SetHpValue(1000f, null);
        Loop.Run(2.5f);
        // The second deadly blow finds the revival used up and starts the borrowed time, in which
        // the real hit points are 0 and the fighter still lives.
        Assert.Equal((0f, true, false), (ring.Hp.TotalHp, ring.Hp.IsDecatingActive, ring.Player.IsDead));
        ring.Game.StopGame(); // the cards of a level-up are open
        // Far longer than the borrowed time lasts, but it does not run while the fight is stopped.
        Loop.Run(20f);
        Assert.False(ring.Player.IsDead);
        ring.Game.StartGame();
        ring.Hp.LifeStealAdd(10f);
        ring.Hp.SetHpValue(1000f, null); // real hit points go first, then the grey ones carry on
        Assert.False(ring.Player.IsDead);
        ring.Hp.SetHpValue(1000f, null);
        Loop.Run(0.1f);
        Assert.Equal((true, false, RunOutcome.Lost), (ring.Player.IsDead, ring.Hp.IsDecatingActive, CurrentRun.Instance!.Outcome));
        // Healing does not bring back the dead.
        ring.Hp.LifeStealAdd(50f);
        Assert.Equal(0f, ring.Hp.TotalHp);
    }

    [Fact]
    public void What_helps_once_a_run_helps_in_the_next_one_again()
    {
        using var ring = new Ring();
        ring.Give(ItemSpecialEffect.massiveShieldHealDrop, 25f);
        ring.Give(ItemSpecialEffect.reviveWithHpAfterDeath, 50f);
        ring.Give(ItemSpecialEffect.decatingHealthInsteadofDying, 1f);
        for (var run = 0; run < 2; run++)
        {
            ring.Hp.SetHpValue(10f, null);
            Assert.Equal(50f, ring.Hp.TotalShield);
            ring.Hp.SetHpValue(1000f, null); // the shield swallows it
            ring.Hp.SetHpValue(1000f, null);
            Loop.Run(2.3f);
            Assert.Equal(100f, ring.Hp.TotalHp);
            ring.Hp.SetHpValue(1000f, null);
            Loop.Run(2.5f);
            Assert.True(ring.Hp.IsDecatingActive);
            // Has to end the borrowed time and give back all three effects, or the second round
            // fails.
            ring.Hp.ResetForNewRun();
        }
    }

    [Fact]
    public void Who_was_healed_outlives_his_borrowed_time()
    {
        using var ring = new Ring();
        ring.Give(ItemSpecialEffect.decatingHealthInsteadofDying, 1f);
        ring.Hp.SetHpValue(1000f, null);
        Loop.Run(2.5f);
        ring.Hp.LifeStealAdd(100f);
        // At 18 % a second the borrowed time is over in less than six seconds, so this span
        // outlasts it.
        Loop.Run(8f);
        Assert.Equal((false, false, 100f), (ring.Player.IsDead, ring.Hp.IsDecatingActive, ring.Hp.TotalHp));
    }

    [Fact]
    public void Ten_kills_turn_borrowed_time_into_hit_points()
    {
        using var ring = new Ring();
        ring.Give(ItemSpecialEffect.decatingHealthInsteadofDying, 1f);
        ring.Hp.SetHpValue(1000f, null);
        while (!ring.Hp.IsDecatingActive) Loop.Run(1f / 60f);
        ring.Game.StartGame();
        // The small step keeps the loss close to 2 × 18 % = 36 %, which leaves 64 % of 200, or
        // 128.
        Loop.Run(2f, 0.01f);
        for (var kill = 0; kill < 10; kill++) ring.Hp.DecatingEnemyCounter();
        Assert.Equal(128f, ring.Hp.TotalHp, 2f); // 18 % a second are gone
        Assert.False(ring.Hp.IsDecatingActive);
    }

    [Fact]
    public void Poison_ticks_at_once_rests_with_the_fight_and_is_reported_once()
    {
        using var ring = new Ring();
        var reports = new List<bool>();
        ring.Hp.PoisonStateChanged += reports.Add;
        ring.Hp.ApplyPoisonDamageOverTime(50f, 1f, 1f);
        ring.Hp.ApplyPoisonDamageOverTime(10f, 1.2f, 0.5f); // three ticks
        // Each poison strikes as it is applied: 200 - 50 - 10. The second takes the place of the
        // first, so just two ticks of 10 are still to come.
        Assert.Equal(140f, ring.Hp.TotalHp);
        ring.Game.StopGame();
        ring.Hp.SetHpValue(50f, null); // a blow that was on its way
        Loop.Run(3f);
        Assert.Equal(140f, ring.Hp.TotalHp);
        ring.Game.StartGame();
        Loop.Run(3f);
        Assert.Equal(120f, ring.Hp.TotalHp);
        Assert.Equal([true, false], reports);

        ring.Hp.ApplyPoisonDamageOverTime(500f, 5f, 1f);
        // The first tick already kills, and the poison must end with the fighter.
        Assert.True(ring.Player.IsDead);
        Assert.False(ring.Hp.IsPoisoned);
    }

    [Fact]
    public void A_won_run_cannot_be_lost()
    {
        using var ring = new Ring();
        Assert.True(CurrentRun.Instance!.TryDecide(RunOutcome.Won));
        ring.Hp.SetHpValue(1000f, null);
        // Even a direct call has no effect once the run is decided.
        ring.Player.Dead();
        Assert.Equal((200f, false), (ring.Hp.TotalHp, ring.Player.IsDead));
    }

    [Fact]
    public void Freezes_heal_from_the_twentieth_on()
    {
        using var ring = new Ring();
        ring.Hp.SetHpValue(100f, null);
        for (var i = 0; i < 19; i++) ring.Hp.AddFreezingHpRegen(5f);
        Assert.Equal(100f, ring.Hp.TotalHp);
        ring.Hp.AddFreezingHpRegen(5f);
        ring.Hp.AddFreezingHpRegen(5f);
        // The twentieth and the twenty-first each heal 5 % of 200, which is 10.
        Assert.Equal(120f, ring.Hp.TotalHp, 0.001f);
    }
}
