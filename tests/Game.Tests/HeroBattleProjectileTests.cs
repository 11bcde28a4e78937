/*
 * Checks the flight of projectiles: hits at long frames, the choice among several enemies, the
 * loss of a target, reuse, and a missing config. A test builds a spawn request, fires it through
 * the hero's spawner and runs the loop, then reads the health lost or whether the shot's object is
 * still active. The heroes are idlers, so the only shots are those a test fires.
 */
using static Korvane.Tests.HeroBattleGround;

namespace Korvane.Tests;

public class HeroBattleProjectileTests
{
    /// <summary>
    /// Spawn may return null, as it does without a config; this is for requests that must give a
    /// shot.
    /// </summary>
    private static HeroProjectile Shoot(HeroCombatController hero, HeroProjectileSpawnRequest request) => hero.ProjectileSpawner!.Spawn(request)!;

    /// <summary>At double speed on a slow machine a frame's step is three times as long as the hit window is wide.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_slow_machine_does_not_let_shots_miss(bool homing)
    {
        using var ground = new HeroBattleGround();
        var (hero, enemy) = (Idler(), Enemy(0f, 5.5f));
        var config = new HeroProjectileConfig { Homing = homing };
        Shoot(hero, HeroProjectileSpawnRequest.ForTarget(Bolt, config, hero, enemy, 1f, 0));
        Loop.Run(1f, frame: 0.1f);
        // Exactly 10 means one hit: a miss would leave 0, and being struck again on a later frame
        // 20.
        Assert.Equal(10f, Lost(enemy));
    }

    [Fact]
    public void A_boomerang_is_caught_on_a_slow_machine_too()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler();
        var shot = Shoot(hero, HeroProjectileSpawnRequest.ForBoomerang(Bolt, Straight, hero, Vector3.UnitZ, 1f, 0, 2.5f, 1f, true));
        // Nine long steps must be enough for it to fly out, come back and be switched off in the
        // hero's hand.
        Loop.Run(0.9f, frame: 0.1f);
        Assert.False(shot.Object.ActiveSelf);
    }

    [Fact]
    public void Of_two_on_its_way_a_straight_shot_takes_the_nearer()
    {
        using var ground = new HeroBattleGround();
        // At speed 100 and 0.1 s a frame, one step covers 10 units and passes both enemies. The
        // far one is made first, so going by order of arrival would pick the wrong one.
        var (hero, far, near) = (Idler(), Enemy(0f, 2f), Enemy(0f, 1f));
        Shoot(hero, HeroProjectileSpawnRequest.ForStraightDirection(Bolt, new HeroProjectileConfig { Speed = 100f, Homing = false },
            hero, Vector3.UnitZ, 1f, 0));
        Loop.Run(0.5f, frame: 0.1f);
        Assert.Equal((0f, 10f), (Lost(far), Lost(near)));
    }

    [Fact]
    public void A_shot_ends_with_its_target_but_a_chain_looks_for_another()
    {
        using var ground = new HeroBattleGround();
        var (hero, first, second) = (Idler(), Enemy(0f, 4f), Enemy(1f, 4f));
        var shot = Shoot(hero, HeroProjectileSpawnRequest.ForTarget(Bolt, Homing, hero, first, 1f, 0));
        var chain = Shoot(hero, HeroProjectileSpawnRequest.ForChain(Bolt, Homing, hero, first, 1f, 0, 1, 5f, 0f, false, false));
        // Both shots are still on their way when their target dies. Only the chain flies on, so
        // the second enemy loses 10 and not 20.
        Loop.Run(0.1f);
        first.Die();
        Loop.Run(0.05f);
        Assert.Equal((false, true), (shot.Object.ActiveSelf, chain.Object.ActiveSelf));
        Loop.Run(1f);
        Assert.Equal(10f, Lost(second));
    }

    [Fact]
    public void Shots_are_used_again_and_outlive_their_shooter()
    {
        using var ground = new HeroBattleGround();
        var (hero, enemy) = (Idler(), Enemy(0f, 3f));
        // The multiplier is 0, so the damage comes from BaseDamage alone: three shots of 4 make
        // the 12 at the end.
        var request = HeroProjectileSpawnRequest.ForTarget(Bolt, Homing, hero, enemy, 0f, 0) with { BaseDamage = 4f, UseBaseDamage = true };
        var first = Shoot(hero, request);
        Assert.NotSame(first, Shoot(hero, request));
        Loop.Run(0.5f);
        // Two shots in the air at once must be different objects; after 0.5 s both are done and
        // the first is handed out again. Once its shooter is gone, it finishes its flight and is
        // then destroyed.
        Assert.Same(first, Shoot(hero, request));
        hero.Object.Destroy();
        Loop.Run(0.02f);
        Assert.True(first.Object.ActiveSelf);
        Loop.Run(0.5f);
        Assert.True(first.IsDestroyed);
        Assert.Equal(12f, Lost(enemy));
    }

    [Fact]
    public void Without_a_config_nothing_flies()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler();
        Assert.Null(hero.ProjectileSpawner!.Spawn(HeroProjectileSpawnRequest.ForDirection(Bolt, null, hero, Vector3.UnitZ, 1f, 0)));
        Assert.Contains(ground.Log, line => line.Contains("[HeroProjectileSpawner] Missing projectile prefab or config."));
    }
}
