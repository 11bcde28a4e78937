/*
 * Runs hero abilities one at a time against the same five enemies and compares the health each
 * enemy has lost. Uses supplies a label, a configured ability and the expected losses; the test
 * builds the ground, assigns the ability to the hero, uses it once and lets time pass. The
 * unqualified names for enemies, hero and projectiles come from the static import of
 * HeroBattleGround. A new ability needs only another row in Uses.
 */
using static Korvane.Tests.HeroBattleGround;

namespace Korvane.Tests;

public class HeroBattleAbilityTests
{
    /// <summary>
    /// One use by a hero in the middle who deals 10. The enemies stand ahead of him at 1, 2 and 4, to the right at 2, and behind him at 2;
    /// the first is his target. What each has lost in the end tells one ability from another.
    /// </summary>
    public static TheoryData<string, HeroAbilityBase, float[]> Uses => new()
    {
        { "one blow", new MeleeSingleAttackAbility { ExecutionMode = 0 }, [10, 0, 0, 0, 0] },
        { "a swing to the front", new MeleeAreaAttackAbility { ExecutionMode = 0 }, [10, 10, 0, 0, 0] },
        { "a swing all round", new MeleeAreaAttackAbility { ExecutionMode = 0, Angle = 400f }, [10, 10, 0, 10, 10] },
        { "a mighty blow", new HeavyMeleeAbility { ExecutionMode = 0 }, [30, 0, 0, 0, 0] },
        { "a mighty blow too short", new HeavyMeleeAbility { ExecutionMode = 0, MaxRange = 0.9f }, [0, 0, 0, 0, 0] },
        { "a burst", new AreaDamageAbility { ExecutionMode = 0, Radius = 2f }, [10, 10, 0, 10, 10] },
        { "a burst at the target", new AreaDamageAbility { ExecutionMode = 0, Radius = 2f, UseTargetPosition = true }, [10, 10, 0, 0, 0] },
        { "a leap", new JumpSlamAbility { ExecutionMode = 0, ImpactRadius = 3f, UseTargetPosition = true, MaxTargetDistance = 0f }, [10, 10, 10, 10, 10] },
        { "a leap too far", new JumpSlamAbility { ExecutionMode = 0, UseTargetPosition = true, MaxTargetDistance = 0.5f }, [0, 0, 0, 0, 0] },
        { "a beam", new LineBeamAbility { ExecutionMode = 0, Range = 3f }, [10, 10, 0, 0, 0] },
        { "a rain on one spot", new AreaRainAbility { ExecutionMode = 0, RandomizePositions = false }, [80, 80, 0, 0, 0] },
        { "a breath", new ChannelledConeAbility { ExecutionMode = 0 }, [35, 35, 35, 0, 0] },
        { "a late strike", new DelayedAreaDamageAbility { ExecutionMode = 0, Radius = 1f }, [10, 10, 0, 0, 0] },
        { "a shot", new ProjectileAttackAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Homing }, [10, 0, 0, 0, 0] },
        { "a fan of shots", new SpreadProjectileAttackAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight }, [50, 0, 0, 0, 0] },
        { "a fan that cannot home", new SpreadProjectileAttackAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Homing },
            [0, 0, 0, 0, 0] },
        { "a volley through two", new PiercingVolleyAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight, ProjectileCount = 1,
            MaxPenetrations = 2 }, [10, 10, 0, 0, 0] },
        { "a wide slash", new PiercingSlashAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight, Width = 4f,
            MaxTravelDistance = 3f }, [10, 10, 10, 10, 10] },
        { "a boomerang", new BoomerangProjectileAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight, TravelDistance = 3f },
            [20, 20, 0, 0, 0] },
        { "a boomerang that spares on its way back",
            new BoomerangProjectileAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight, DamageOnReturn = false },
        [10, 10, 10, 0, 0] },
        { "a hopping bomb", new BouncingExplosiveAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight, ExplosionRadius = 1.1f },
            [10, 10, 10, 0, 0] },
        { "a chain", new ChainProjectileAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Homing, BounceCount = 3 },
            [10, 10, 10, 0, 0] },
        { "a chain on one", new ChainProjectileAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Homing, BounceCount = 3,
            AllowSameTarget = true }, [30, 0, 0, 0, 0] },
        { "a shell", new ExplosiveProjectileAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight, ExplosionRadius = 1f },
            [10, 10, 0, 0, 0] },
        { "a flask", new ProjectileImpactZoneAbility { ExecutionMode = 0, ProjectileTemplate = Bolt, ProjectileConfig = Straight, ExplosionRadius = 0.5f,
            ZoneRadius = 1.4f }, [27.5f, 17.5f, 0, 0, 0] },
    };

    /// <summary>
    /// Distances explain the rows. A burst of radius 2 around the target at (0, 1) reaches the
    /// enemies 0 and 1 away, but not those to the right, about 2.24 away, or 3 away ahead and
    /// behind. With the flask, the second enemy is outside the explosion of 0.5 but inside the zone
    /// of 1.4, so it loses 17.5 and the first 10 + 17.5 = 27.5.
    /// </summary>
    [Theory]
    [MemberData(nameof(Uses))]
    public void Each_ability_strikes_whom_it_should(string _, HeroAbilityBase ability, float[] lost)
    {
        using var ground = new HeroBattleGround();
        // The order must match the columns of the expected losses: ahead at 1, 2 and 4, right,
        // behind.
        EnemyHealthController[] enemies = [Enemy(0f, 1f), Enemy(0f, 2f), Enemy(0f, 4f), Enemy(2f, 0f), Enemy(0f, -2f)];
        var hero = Idler();
        hero.SetTarget(enemies[0].Transform);
        // The ability goes into the slot that fits its animation type before it is used.
        if (ability.AnimationType == HeroAnimationType.RegularAttack) hero.RegularAttack = ability;
        else hero.ActiveSkill = ability;
        // Rows of zeros are refused uses, such as a target out of range or a fan with homing
        // shots. The check relies on each accepted ability hurting the first enemy; a row where
        // one is accepted but spares him would fail here.
        Assert.Equal(lost[0] > 0f, hero.TryUseAbility(ability));
        // Long enough for late strikes, lasting zones and returning projectiles to finish before
        // the losses are read.
        Loop.Run(6f);
        // Compares exactly and in order, so an enemy hit once too often fails as surely as one
        // missed.
        Assert.Equal(lost, enemies.Select(Lost));
    }
}
