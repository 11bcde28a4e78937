/*
 * Tests the rules of offers on a StatDB made by OfferTable, without opening the panel. What may be
 * dealt depends on two things: the build held in the StatDB, and the chapter, unlocked skills and
 * promises kept by SaveLoadManager. Tests therefore set the saved state first and draw afterwards.
 * Draws are random, so the rules are checked over many repetitions, and one about frequency is
 * given a range. xUnit creates the class anew for each test, which gives each its own world and
 * table.
 */
namespace Korvane.Tests;

public sealed class OfferTests : IDisposable
{
    /// <summary>
    /// Initialisers run in the order written, before the constructor body: the world exists first,
    /// then the table, and the save is loaded last.
    /// </summary>
    private readonly TestWorld _world = new();
    private readonly StatDB _offers = OfferTable.Create();

    public OfferTests() => TestWorld.LoadSave();
    public void Dispose() => _world.Dispose();

    private void Unlock(params SkillType[] skills)
    {
        foreach (var skill in skills) SaveLoadManager.SetSkillIsUnlocked(skill);
    }

    private static StatDB.SkillUpgradeStatSaver Upgrade(SkillUpgradeType kind, float value) =>
        new(kind, new StatDB.UpgradeRarityHolder(CardRarity.Common, value));

    [Fact]
    public void Skill_upgrades_add_up_within_their_limits()
    {
        var skill = new StatDB.Skill
        {
            maxSkillCount = 3,
            skillStats = [new(SkillUpgradeType.coolDown, 5f), new(SkillUpgradeType.damage, 100f), new(SkillUpgradeType.skillCount, 2f)],
            allSkillsUpgrades = [new(SkillUpgradeType.skillCount, [new(CardRarity.Common, 2f)])],
        };
        foreach (var upgrade in new[] { Upgrade(SkillUpgradeType.coolDown, 3f), Upgrade(SkillUpgradeType.coolDown, 3f), Upgrade(SkillUpgradeType.damage, 10f),
            Upgrade(SkillUpgradeType.damage, 10f) })
            skill.UpgradeLevel(upgrade);
        // Two reductions of 3 would take 5 down to -1; the cooldown stops at 1.
        Assert.Equal(1f, skill.GetCurrentCoolDown());
        // Each damage upgrade works on the value reached so far: 100 × 1.1 × 1.1 = 121, not 120.
        Assert.Equal(121f, skill.GetStatValueByLevel(SkillUpgradeType.damage), 0.001f);
        // A preview of 2 + 2 is cut to maxSkillCount, and the skill itself is not changed by
        // asking.
        Assert.Equal(3f, skill.GetStatEndValueByLevel(SkillUpgradeType.skillCount, Upgrade(SkillUpgradeType.skillCount, 2f)));
        skill.UpgradeLevel(CardRarity.Common, SkillUpgradeType.skillCount);
        skill.UpgradeLevel(CardRarity.Common, SkillUpgradeType.skillCount);
        // The first call fills the count from 2 to its limit of 3, which leaves the second nothing
        // to add; the level stands at 5 although six upgrades were asked for.
        Assert.Equal((5, 3f), (skill.level, skill.GetStatValueByLevel(SkillUpgradeType.skillCount)));
        // The count is the sole kind listed in allSkillsUpgrades and it is full, so no upgrade is
        // left to offer.
        Assert.False(skill.CanOfferAnyUpgrade());
    }

    [Fact]
    public void A_new_run_starts_without_the_build_of_the_last()
    {
        SaveLoadManager.SetChapter(9);
        _offers.AddSkillToOwned(SkillType.skill8_FirePunch, null);
        _offers.AddSkillToOwned(SkillType.skill8_FirePunch, CardRarity.Rare, SkillUpgradeType.damage);
        var burn = _offers.GetActiveUpgrade(ActiveUpgradesType.burnDuration)!;
        _offers.AddActiveUpgrade(burn, burn.upgradeAmounts[0]);
        _offers.AddActiveUpgrade(burn, burn.upgradeAmounts[2]);
        _offers.AddStat(PlayerStatType.damage);
        // Taking the same active upgrade twice raises its level to 2 but fills one slot, and the
        // earned value is the sum of both amounts.
        Assert.Equal((2, 2, 1, burn.upgradeAmounts[0].valueStat + burn.upgradeAmounts[2].valueStat),
            (_offers.ownedSkills[0].level, _offers.GetActiveUpgradeLevel(burn.typeUpgrade), _offers.GetUsedActiveUpgradeSlotCount(),
            burn.GetAllEarnedValues()));

        // Read through GetSkill, not from ownedSkills, after the upgrade was taken. Dropping the
        // build must leave this figure as it was.
        var damage = _offers.GetSkill(SkillType.skill8_FirePunch)!.GetStatValueByLevel(SkillUpgradeType.damage);
        _offers.ResetOwnedSkills();
        _offers.ResetOwnedActiveUpgrades();
        _offers.ResetPasiveStatLevel();
        Assert.Equal(damage, _offers.GetSkillStats(SkillType.skill8_FirePunch, SkillUpgradeType.damage));
        Assert.Equal((0, 0f), (_offers.GetActiveUpgradeLevel(burn.typeUpgrade), burn.GetAllEarnedValues()));
        Assert.All(_offers.allCharacterStats, s => Assert.Equal(0, s.lvl));
    }

    /// <summary>Many runs that take whatever is offered: no offer holds a card twice or one that could not be taken.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(6)]
    public void Every_offered_card_can_be_taken_and_changes_something(int chapter)
    {
        SaveLoadManager.SetChapter(chapter);
        Unlock(Enum.GetValues<SkillType>());
        for (var run = 0; run < 30; run++)
        {
            // Each run starts with no skills or active upgrades, then takes 25 cards, so later
            // offers are dealt against an ever fuller build.
            _offers.ResetOwnedSkills();
            _offers.ResetOwnedActiveUpgrades();
            for (var level = 0; level < 25; level++)
            {
                var offer = _offers.GetRandomStats(3, isReroll: false);
                Assert.Equal(3, offer.Count);
                // Equal counts before and after removing duplicates mean that no stat appears
                // twice in one offer.
                Assert.Equal(offer.Count(c => c.characterStats is not null),
                    offer.Where(c => c.characterStats is not null).DistinctBy(c => c.characterStats!.typeStat).Count());
                Assert.True(offer.Count(c => c.activeUpgrade is not null) <= 1);
                Take(offer[Rand.Range(0, 3)]);
            }
            Assert.True(_offers.ownedSkills.Count <= _offers.GetUnlockedSkillSlotCount());
        }
    }

    /// <summary>
    /// Takes a card as a player would and requires its level to rise by exactly one; a skill not
    /// yet owned counts as level 0. A card that could not be taken would leave the level unchanged
    /// and fail here. Stat cards pass through untouched.
    /// </summary>
    private void Take(StatDB.SelectionReturnValue card)
    {
        if (card.skill is { } skill)
        {
            var before = _offers.GetOwnedSkill(skill.typeSkill)?.level ?? 0;
            _offers.AddSkillToOwned(skill.typeSkill, skill.selectedUpgradeStat);
            Assert.Equal(before + 1, _offers.GetOwnedSkill(skill.typeSkill)?.level);
        }
        else if (card.activeUpgrade is { } upgrade)
        {
            var before = _offers.GetActiveUpgradeLevel(upgrade.typeUpgrade);
            _offers.AddActiveUpgrade(upgrade, upgrade.currentUpgrade!);
            Assert.Equal(before + 1, _offers.GetActiveUpgradeLevel(upgrade.typeUpgrade));
        }
    }

    [Fact]
    public void Without_an_unlocked_skill_only_stats_are_offered()
    {
        SaveLoadManager.SetChapter(6);
        // The chapter alone must not bring skills in: none has been unlocked, so all three cards
        // of each of the fifty offers have to be stats.
        for (var i = 0; i < 50; i++) Assert.All(_offers.GetRandomStats(3, isReroll: true), c => Assert.NotNull(c.characterStats));
    }

    [Fact]
    public void A_promised_skill_comes_first_and_once()
    {
        Unlock(SkillType.skill7_KnifeVolley, SkillType.skill1_PunchMeteor);
        SaveLoadManager.SetPendingGuaranteedSkillForNextFight(SkillType.skill7_KnifeVolley);
        // Resetting and reading twice without a draw stands for a fight that ended early. The
        // promise has to outlive it, because only an offer redeems it.
        for (var fight = 0; fight < 2; fight++) // the first ends before its offer
        {
            _offers.ResetOwnedSkills();
            _offers.ReadGuaranteedSkill();
        }
        Assert.Equal(SkillType.skill7_KnifeVolley, _offers.GetRandomStats(3, isReroll: false)[0].skill?.typeSkill);
        // One reroll in thirty that leads with something else is enough to show that the promised
        // skill no longer holds the first place.
        Assert.Contains(Enumerable.Range(0, 30), _ => _offers.GetRandomStats(3, isReroll: true)[0].skill?.typeSkill != SkillType.skill7_KnifeVolley);
        // The next fight reads the promise again and must find none, since the offer above
        // redeemed it.
        _offers.ResetOwnedSkills();
        _offers.ReadGuaranteedSkill();
        Assert.False(_offers._hasGuaranteedSkillSelectionForThisFight);
    }

    [Fact]
    public void A_card_from_the_field_never_asks_for_a_place_that_is_taken()
    {
        Unlock(_offers.allSkills.ConvertAll(s => s.typeSkill).ToArray());
        SaveLoadManager.SetMaxSkillCount(1);
        Assert.DoesNotContain(Draw(), s => _offers.GetOwnedSkill(s!.typeSkill) is not null);
        _offers.AddSkillToOwned(SkillType.skill1_PunchMeteor, null);
        _offers.AddSkillToOwned(SkillType.skill7_KnifeVolley, null);
        // Once the owned skills fill the places, a card for another skill could not be taken, so
        // each draw has to be one of those two.
        Assert.DoesNotContain(Draw(), s => _offers.GetOwnedSkill(s!.typeSkill) is null);

        // The sequence is lazy: the forty draws happen while an assertion reads it, and so use the
        // build of that moment. A null draw would fail on the dereference.
        IEnumerable<StatDB.Skill?> Draw() => Enumerable.Range(0, 40).Select(_ => _offers.GetRandomSkillFromCard(CardRarity.Common));
    }

    [Fact]
    public void Upgrades_of_an_owned_element_come_more_often()
    {
        SaveLoadManager.SetChapter(6);
        foreach (var skill in new[] { SkillType.skill8_FirePunch, SkillType.skill14_FireZone, SkillType.skill1_PunchMeteor })
            _offers.AddSkillToOwned(skill, null);
        // Makes 6000 cards. Those without an active upgrade are gathered under the null key, which
        // a lookup allows, and do not disturb the two elements compared.
        var elements = Enumerable.Range(0, 2000).SelectMany(_ => _offers.GetRandomStats(3, isReroll: true))
            .Select(c => c.activeUpgrade?.effectType).ToLookup(e => e);
        // The wide range around 4 leaves room for chance.
        Assert.InRange(elements[EffectType.fire].Count() / (double)elements[EffectType.ice].Count(), 3.0, 5.0); // weight 4 against 1
    }
}
