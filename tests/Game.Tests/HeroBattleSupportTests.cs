/*
 * Checks abilities that help, protect or weaken, and the stat modifiers beneath them. Heroes are
 * idlers with 10 damage and 100 health, so the results can be reckoned by hand. A test casts
 * through Use, which tells whether the ability went off, and then reads the damage, the health
 * lost or the hits reported. Effects wear off with game time, so the loop is run just past their
 * end.
 */
using static Korvane.Tests.HeroBattleGround;

namespace Korvane.Tests;

public class HeroBattleSupportTests
{
    private static bool Use(HeroCombatController hero, HeroAbilityBase ability)
    {
        // The ability is put in the passive slot first, so that the hero owns what he is told to
        // use.
        hero.PassiveSkill = ability;
        return hero.TryUseAbility(ability);
    }

    private static float Damage(HeroCombatController hero) => HeroDamageService.ResolveHeroBaseDamage(hero);

    /// <summary>
    /// In the first case 100 + 20 = 120, times 1 + 0.5 - 0.25 = 1.25, gives 150. In the second, 100
    /// times -0.5 would be -50 and stops at 0. In the third, a value without modifiers passes
    /// unchanged, even below zero.
    /// </summary>
    [Theory]
    [InlineData(100f, new[] { 20f }, new[] { 0.5f, -0.25f }, 150f)]
    [InlineData(100f, new float[0], new[] { -1.5f }, 0f)]
    [InlineData(-5f, new float[0], new float[0], -5f)]
    public void Modifiers_add_first_and_multiply_then(float value, float[] added, float[] shares, float expected)
    {
        using var ground = new HeroBattleGround();
        var modifiers = new SceneObject("Unit").Add<HeroStatModifierController>();
        for (var i = 0; i < added.Length; i++) modifiers.AddModifier("damage", added[i], HeroStatModifierType.Additive, 1f, $"a{i}");
        for (var i = 0; i < shares.Length; i++) modifiers.AddModifier("damage", shares[i], HeroStatModifierType.Percentage, 1f, $"p{i}");
        modifiers.AddModifier("health", 1000f, HeroStatModifierType.Additive, 1f, "other");
        // Leaves the unit with no modifiers at all in the third case; in the others the one for
        // health must not touch damage.
        if (added.Length + shares.Length == 0) modifiers.RemoveModifiersBySource("other");
        Assert.Equal(expected, modifiers.GetModifiedValue("damage", value));
    }

    [Fact]
    public void A_buff_is_cast_again_only_when_someone_lacks_it()
    {
        using var ground = new HeroBattleGround();
        var (one, other) = (Idler(), Idler(x: 50f));
        var cry = new StatBuffAbility { ExecutionMode = 0, Value = 0.5f, Duration = 2f };
        Assert.True(Use(one, cry));
        Assert.False(Use(one, cry));
        Assert.True(Use(other, cry)); // a second hero's cry adds to it
        // Each caster's cry counts once: 10 times (1 + 0.5 + 0.5) is 20 for both, though they
        // stand 50 apart.
        Assert.Equal((20f, 20f), (Damage(one), Damage(other)));
        var newcomer = Idler();
        // The newcomer lacks the buff, so the cast goes through. He has only this one and hits for
        // 15.
        Assert.True(Use(one, cry));
        Assert.Equal(15f, Damage(newcomer));
        Loop.Run(2.1f);
        Assert.Equal(10f, Damage(one));
    }

    [Fact]
    public void One_wounded_is_enough_for_a_heal_that_reaches_all()
    {
        using var ground = new HeroBattleGround();
        var (healer, friend) = (Idler(), Idler(x: 50f));
        var heal = new HealAbility { ExecutionMode = 0, HealValue = 0.2f };
        Assert.False(Use(healer, heal));
        friend.healthController!.currentHealth = 10f;
        Assert.True(Use(healer, heal));
        // The heal is a fifth of the 100 maximum, so 10 becomes 30, while the unhurt healer stays
        // at 100.
        Assert.Equal((100f, 30f), (healer.CurrentHealth, friend.CurrentHealth));
        friend.healthController.currentHealth = 0f;
        Assert.False(Use(healer, heal)); // nobody comes back
    }

    [Fact]
    public void Protections_add_up_but_a_tenth_of_a_hit_remains()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler();
        var enemy = Enemy(0f, 1f);
        Assert.True(Use(hero, new DamageReductionAbility { ExecutionMode = 0, ReductionValue = 0.6f }));
        HeroDamageService.ApplyDamage(enemy, hero, 50f, HeroDamageType.RegularAttack);
        // 0.6 of the 50 is held off and 20 gets through.
        Assert.Equal(20f, Lost(hero), 0.01f);
        Assert.True(Use(hero, new DamageReductionAbility { ExecutionMode = 0, ReductionValue = 1.5f }));
        HeroDamageService.ApplyDamage(enemy, hero, 50f, HeroDamageType.RegularAttack);
        // Another 1.5 goes far beyond the limit of 0.9, so 5 of the 50 still lands: 20 + 5 = 25.
        // Later both have run out and the full 50 makes it 75.
        Assert.Equal(25f, Lost(hero), 0.01f);
        Loop.Run(3.1f);
        HeroDamageService.ApplyDamage(enemy, hero, 50f, HeroDamageType.RegularAttack);
        Assert.Equal(75f, Lost(hero), 0.01f);
    }

    [Fact]
    public void A_reflected_hit_is_thrown_back_once_even_by_the_dying()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler();
        var enemy = Enemy(0f, 1f);
        enemy.GetOrAdd<HeroCombatStatusController>().AddDamageReflect(1f, 9f, "thorns");
        enemy.GetOrAdd<HeroCombatStatusController>().AddDamageReduction(0.5f, 9f, "hide");
        Assert.True(Use(hero, new DamageReflectAbility { ExecutionMode = 0, ReflectPercentage = 0.6f }));
        var hits = new List<DamageContext>();
        // The event is static and outlives the test, so the listener is taken off again below.
        HeroDamageService.DamageDealt += hits.Add;
        HeroDamageService.ApplyDamage(enemy, hero, 200f, HeroDamageType.RegularAttack);
        HeroDamageService.DamageDealt -= hits.Add;
        Assert.False(hero.IsAlive);
        // 0.6 is taken of the whole hit of 200, not of the 100 health the hero had left.
        Assert.Equal(60f, Lost(enemy), 0.01f); // 120 thrown back, half of it taken, and no more of it comes back
        Assert.Equal([(false, HeroDamageType.RegularAttack), (true, HeroDamageType.PassiveSkill)], hits.Select(h => (h.IsReflected, h.DamageType)));
    }

    [Fact]
    public void A_zone_strengthens_only_who_stands_in_it()
    {
        using var ground = new HeroBattleGround();
        var (hero, guest) = (Idler(), Idler(x: 9f));
        var banner = new BuffZoneAbility { ExecutionMode = 0, Radius = 2f, Duration = 3f, Value = 0.5f };
        Use(hero, banner);
        Loop.Run(0.1f);
        Assert.Equal((15f, 10f), (Damage(hero), Damage(guest)));
        // Cast at 0.1 s, so this zone ends at about 3.1 s and the first at 3 s. The check at about
        // 3.07 s falls between the two.
        Use(hero, banner); // a second one adds to the first
        guest.Transform.Position = default;
        Loop.Run(0.1f);
        Assert.Equal((20f, 20f), (Damage(hero), Damage(guest)));
        guest.Transform.Position = new Vector3(9f, 0f, 0f);
        // The bonus is gone a moment after he steps out; it does not last for the rest of the
        // zone's time.
        Loop.Run(0.02f);
        Assert.Equal(10f, Damage(guest));
        Loop.Run(2.85f);
        Assert.Equal(15f, Damage(hero)); // the first is over
        Loop.Run(0.3f);
        Assert.Equal(10f, Damage(hero));
    }

    [Fact]
    public void Only_enemies_nearby_are_weakened()
    {
        using var ground = new HeroBattleGround();
        var hero = Idler();
        var (near, far) = (Enemy(0f, 2f), Enemy(0f, 9f));
        Use(hero, new StatDebuffAbility { ExecutionMode = 0, TargetType = HeroTargetType.NearbyEnemies, Value = -0.5f });
        Assert.Equal(5f, near.Get<HeroStatModifierController>()!.GetModifiedValue("damage", 10f));
        // The modifier component is added only to units that are hit, so its absence shows that
        // the far enemy was left alone.
        Assert.Null(far.Get<HeroStatModifierController>());
    }
}
