/*
 * Checks the designed heroes of HeroTable against rules that the fight relies on, without running
 * a fight. All pairs each hero of the database with his kit at star 0, and the tests walk through
 * these pairs. Most assertions carry the hero's id as message, so a failure names the hero to
 * correct. A new hero or ability class is covered without a change here.
 */
namespace Korvane.Tests;

/// <summary>The heroes as they are designed.</summary>
public sealed class HeroTableTests : IDisposable
{
    /// <summary>
    /// Must stay above _heroes: fields are initialised in this order, and the log has to be there
    /// when the table is created, or a duplicate id would go unseen.
    /// </summary>
    private readonly TestWorld _world = new();
    private readonly HeroDatabaseSO _heroes = HeroTable.Create();

    public void Dispose() => _world.Dispose();

    private IEnumerable<(HeroData Hero, HeroKit Kit)> All => _heroes.heroes.Select(h => (h!, HeroTable.KitOf(h!.basicInfo!.heroID, 0)));

    [Fact]
    public void Each_rarity_has_heroes_and_each_ability_is_somebodys()
    {
        Assert.DoesNotContain(_world.Log, l => l.Contains("Duplicate", StringComparison.Ordinal));
        Assert.All(["SR", "SSR", "UR"], r => Assert.True(_heroes.heroes.Count(h => h!.basicInfo!.heroRarity!.rarityName == r) >= 3));
        var used = All.SelectMany(h => new[] { h.Kit.Regular, h.Kit.Active, h.Kit.Passive }).Select(a => a.GetType()).ToHashSet();
        // Found by reflection, so a new ability class fails the test until some hero uses it.
        var all = typeof(HeroAbilityBase).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(HeroAbilityBase)) && !t.IsAbstract);
        Assert.Empty(all.Except(used));
        // Two heroes may share single abilities, but not the same three.
        Assert.Equal(All.Count(), All.Select(h => (h.Kit.Regular.GetType(), h.Kit.Active.GetType(), h.Kit.Passive.GetType())).Distinct().Count());
    }

    [Fact]
    public void No_hero_is_designed_to_stand_idle()
    {
        const float bodies = 0.9f; // both radii together
        foreach (var (hero, kit) in All)
        {
            var (id, place, rate) = (hero.basicInfo!.heroID, hero.combatPositioning!, hero.baseStats!.GetStat(HeroStatIds.PunchRate)!.baseValue);
            // Where he stops walking he must be able to strike.
            Assert.True(place.attackRange >= place.preferredDistance + 0.25f, id);
            // Melee ranges must also span both bodies: a preferred distance of 1 needs an
            // attackRange of 1.25 but an area Range of 2.15.
            var reach = place.preferredDistance + 0.25f + bodies;
            if (kit.Regular is MeleeAreaAttackAbility area) Assert.True(area.Range >= reach, id);
            if (kit.Active is HeavyMeleeAbility heavy) Assert.True(heavy.MaxRange >= reach, id);
            // A skill without a cooldown would leave no time for anything else.
            Assert.True(kit.Active.Cooldown > 0f && kit.Passive.Cooldown > 0f && hero.unlockConfiguration!.unlockShardRequirement > 0, id);
            // A projectile ability needs a template and a config, and homing is accepted for two
            // ability types alone.
            Assert.All(new[] { kit.Regular, kit.Active }.OfType<HeroProjectileAbility>(), a =>
                Assert.True(a.ProjectileTemplate is not null && a.ProjectileConfig is { } c
                && (!c.Homing || a is ProjectileAttackAbility or ChainProjectileAbility), id));

            var motions = HeroMotions.Of(HeroTable.MeshOf(id));
            foreach (var name in (string[])[HeroMotions.Attack, HeroMotions.Active, HeroMotions.Passive])
            {
                var clip = motions.Triggered(name)!;
                // Exactly these two events in this order: the strike lands first, then the ability
                // ends, at the latest with the clip.
                Assert.Equal([AbilityEventReceiver.Impact, AbilityEventReceiver.Complete], clip.Events.Select(e => e.Name));
                Assert.True(clip.Events[0].Time < clip.Events[1].Time && clip.Events[1].Time <= clip.Length, id);
            }
            // The attack motion has to be over before the next strike is due.
            Assert.True(motions.Triggered(HeroMotions.Attack)!.Length < rate, id);
        }
    }

    [Fact]
    public void What_a_star_promises_the_skill_keeps()
    {
        // At star 3 two of the three promises below are in force, +10% damage and one more
        // projectile; +20% damage is not yet, so the factor is 1.1.
        var plain = HeroTable.KitOf("zuri", 0);
        var raised = HeroTable.KitOf("zuri", 3);
        var (before, after) = ((SpreadProjectileAttackAbility)plain.Regular, (SpreadProjectileAttackAbility)raised.Regular);
        Assert.Equal((before.ProjectileCount + 1, before.DamageMultiplier * 1.1f), (after.ProjectileCount, after.DamageMultiplier));
        Assert.Equal(plain.Active.Cooldown * 0.9f, raised.Active.Cooldown, 0.001f);
        Assert.Equal(["+10% damage", "One more of them", "+20% damage"], _heroes.GetHero("zuri")!.autoAttack!.starUpgrades.Select(u => u!.description));
    }
}
