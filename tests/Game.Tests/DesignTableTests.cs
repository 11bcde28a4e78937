/*
 * Builds the balance tables in memory and checks them against the enums and against each other, so
 * that a missing, doubled or badly ordered entry fails here and not in play. Sorting a table's
 * kinds and comparing them with Enum.GetValues finds gaps and doubles at once. Other tests pin
 * down curves, such as damage from chapter to chapter, or compare a getter that remote values may
 * change with the number in its table. No test depends on another, as xunit makes a new instance,
 * and with it a new TestWorld, for each case.
 */
namespace Korvane.Tests;

/// <summary>The designer's sheets as a whole: what one names, another must know.</summary>
public sealed class DesignTableTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Enum.GetValues sorts by the underlying number, so comparisons with this array check the
    /// order of the rarities as well as their presence.
    /// </summary>
    private static readonly CardRarity[] Rarities = Enum.GetValues<CardRarity>();

    [Fact]
    public void Every_enemy_that_a_chapter_sends_is_known()
    {
        var waves = WaveTable.Create();
        var enemies = EnemyTable.Create();
        Assert.True(waves.GetEnemyDamage(int.MaxValue, 0, 0f, isBoss: false) > 0f); // as a damaged save has it; the fight must not hang
        for (var chapter = 0; chapter < 40; chapter++)
        {
            Assert.InRange(waves.GetEnemyStageCount(chapter), 5, 8);
            // The query is lazy and reads chapter only when the foreach below runs it, which is
            // still within the same round.
            var pools = Enumerable.Range(0, waves.GetEnemyStageCount(chapter)).SelectMany(stage => waves.ResolveStageConfig(chapter, stage).enemyPool);
            foreach (var kind in pools.Append(waves.ResolveBossConfig(chapter).bossType))
            {
                // The range compares enum numbers and includes both ends, so a kind numbered
                // between these two is refused as well.
                Assert.NotInRange(kind, enemyType.DeprecatedHammerEnemy, enemyType.DeprecatedTallStickEnemy);
                var entry = Assert.Single(enemies.allEnemy, e => e.type == kind);
                // Exactly these two stats, in whatever order: Order sorts them by enum number, and
                // a third or a doubled one makes the lists differ.
                Assert.Equal([PlayerStatType.damage, PlayerStatType.maxhp], entry.allStats.Select(s => s.typeStat).Order());
            }
        }
    }

    [Fact]
    public void No_chapter_is_a_wall()
    {
        var waves = WaveTable.Create();
        float Damage(int chapter) => waves.GetEnemyDamage(chapter, 3, 0f, isBoss: false);
        // From one chapter to the next, damage of 100 may become anything from 50 to 170. The loop
        // runs 50 chapters past TourLength, so a jump at its end would show. An overflow fails
        // too, since infinity over infinity is NaN, which compares as less than 0.5.
        for (var chapter = 10; chapter < WaveTable.TourLength + 50; chapter++) Assert.InRange(Damage(chapter + 1) / Damage(chapter), 0.5f, 1.7f);
        // The tour goes on as it began, although the growth that it tempers is beyond every float by then.
        Assert.InRange(Damage(900) / Damage(100), 10f, 300f);
    }

    [Fact]
    public void Neighbouring_chapters_play_differently()
    {
        var waves = WaveTable.Create();
        // Stages are joined by bars and kinds by commas, so the same enemies in another order, or
        // split differently over the stages, count as another plan.
        string Plan(int chapter) => string.Join("|", Enumerable.Range(0, waves.GetEnemyStageCount(chapter))
            .Select(stage => string.Join(",", waves.ResolveStageConfig(chapter, stage).enemyPool)));
        for (var chapter = 0; chapter < 20; chapter++)
        {
            Assert.NotEqual(Plan(chapter), Plan(chapter + 1));
            Assert.NotEqual(waves.ResolveBossConfig(chapter).bossType, waves.ResolveBossConfig(chapter + 1).bossType);
        }
    }

    [Fact]
    public void Every_card_that_can_be_drawn_has_its_values()
    {
        var offers = OfferTable.Create();
        Assert.Equal(Enum.GetValues<PlayerStatType>(), offers.allCharacterStats.Select(s => s.typeStat).Order());
        Assert.All(offers.allCharacterStats, s =>
        {
            // Not sorted first, unlike the stats above: the table itself must list the rarities
            // upwards, because the next check compares neighbours.
            Assert.Equal(Rarities, s.statValueByRarity.Select(v => v.rarity));
            // Zip with the list shifted by one gives the neighbours, four values making three
            // pairs; equal values fail as well as falling ones.
            Assert.True(s.statValueByRarity.Zip(s.statValueByRarity.Skip(1)).All(pair => pair.First.valueStat < pair.Second.valueStat),
                $"{s.typeStat} does not grow");
            Assert.NotNull(offers.GetStatInfo(s.typeStat));
        });

        Assert.Equal(Enum.GetValues<SkillType>(), offers.allSkills.Select(s => s.typeSkill).Order());
        Assert.All(offers.allSkills, s =>
        {
            Assert.True(s.GetCurrentCoolDown() > 1f && s.GetStatValueByLevel(SkillUpgradeType.damage) > 0f, s.nameSkill);
            Assert.InRange(s.GetStatValueByLevel(SkillUpgradeType.skillCount), 1, s.GetMaxSkillCount());
            Assert.True(s.typeEffect == EffectType.none || s.skillEffectDuration > 0f, $"{s.nameSkill} has an effect without duration");
            foreach (var rarity in Rarities) Assert.NotNull(s.FindUpgrade(SkillUpgradeType.damage)!.Find(rarity));
            // The last pattern takes in each skill numbered from skill14_FireZone on, so a skill
            // appended to the enum is expected to have a duration. The comparison below works both
            // ways: other skills must have none.
            var lasts = s.typeSkill is SkillType.skill8_FirePunch or SkillType.skill9_IcePunch or SkillType.skill10_LightningPunch
                or >= SkillType.skill14_FireZone;
            Assert.Equal(lasts, s.skillDuration > 0f);
        });

        Assert.Equal(Enum.GetValues<ActiveUpgradesType>(), offers.allActiveUpgrades.Select(u => u.typeUpgrade).Order());
        Assert.All(offers.allActiveUpgrades, u =>
        {
            Assert.Contains(u.upgradeAmounts.Length, new[] { 1, Rarities.Length });
            // Without a value there is nothing to say between the signs.
            Assert.Equal(u.canStack ? 2 : 0, u.description.Count(c => c == '$'));
        });
        Assert.True(offers.GetActiveUpgrade(ActiveUpgradesType.burnCanstack)!.upgradeAmounts[0].valueStat >= 2f, "one burn is there anyway");

        Assert.Equal(100, offers.allStatRatios.Sum(r => r.ratio));
        Assert.Equal(100, offers.tierChanceSkillsStatSelect.Sum(r => r.ratio));
        // Each table must reach 100 by itself, so whoever raises one chance has to lower another
        // in the same table.
        foreach (var table in new[] { offers.tierChanceStats, offers.tierChanceSkills, offers.tierChanceActiveUpgrade })
            Assert.Equal(100, table.Sum(r => r.rarityRatio));
    }

    [Fact]
    public void Quests_rooms_and_the_talent_ladder_are_complete()
    {
        var quests = QuestTable.Create().allQuests;
        Assert.Equal(quests.Count, quests.DistinctBy(q => q.questType).Count());
        Assert.All(quests, q =>
        {
            Assert.True(q.maxLevel >= 1 && q.needQuestTarget >= 1 && q.reward is not null, q.name);
            Assert.Equal(2, q.description.Count(c => c == '$'));
        });

        Assert.All(RoomTable.Create().allRooms, r => Assert.Equal(1f, r.prizes[^1].mileStone, 0.0001f));

        var ladder = TalentLadderTable.Create();
        Assert.Equal([3, 5, 10, 15, 20], ladder.allTalentReview.Take(5).Select(l => l.leaguePrizeMoneyAmount.Length));
        Assert.All(ladder.allTalentReview, l =>
        {
            // Amounts and milestone prizes are kept in separate lists, so their numbers must agree
            // or one would be left without its partner.
            Assert.Equal(l.prizeTalents.Count(p => p.type == PrizeTalentType.PellyTalentMileStonesType), l.leaguePrizeMoneyAmount.Length);
            Assert.All(l.leaguePrizeMoneyAmount, m => Assert.Equal(3, m.prizeIncrease.Length));
        });
        // Comes before the prizes are read, so that the check on gold sees the refreshed values.
        ladder.RefreshGoldPrizeValues();
        var prizes = ladder.allTalentReview.SelectMany(l => l.prizeTalents).ToList();
        Assert.All(prizes.Where(p => p.type == PrizeTalentType.gold), p => Assert.True(p.value >= 100f, "gold past the end of the prices"));
        Assert.DoesNotContain(prizes, p => TalentLadderTable.IsSkill(p.type)); // the talent tree sells them
        Assert.All(prizes, p => Assert.Contains(ladder.prizeTalentDescript, d => d.type == p.type));
    }

    [Fact]
    public void The_fighter_has_every_stat_and_room_to_grow()
    {
        var player = PlayerStatTable.Create();
        Assert.Equal(Enum.GetValues<PlayerStatType>(), player.allPlayers[0].playerStats.Select(s => s.statType).Order());
        Assert.True(player.GetRemainingPermanentRange() >= 1f);
        Assert.True(player.GetPlayerStats(PlayerTypes.player1, PlayerStatType.range) >= 3.5f, "head-butters stay out of reach");
        Assert.True(player.GetAllStatsPower() > 0f);
    }

    [Fact]
    public void Coins_and_energy_buy_no_step_back()
    {
        // The arms that a merge takes punched beside the two that every fighter has.
        var arms = IncrementalTable.Create().ExtraArmProgression!;
        // A merge leaves two arms to do the work of all. With four extra arms that is six against
        // two, so the multiplier must be at least 3.
        Assert.True(arms.GetMergeDamageMultiplier(1) >= (2f + arms.maxExtraArmCount) / 2f);
        // The minor steps are counted as a sum: ten steps at 1.05 make 1 + 10 · 0.05 = 1.5, and
        // the major multiplier must be above that.
        Assert.All(IncrementalTable.Create().incrementals, i =>
            Assert.True(i.majorIncreaseMultiplier > 1f + i.progressRequiredForMajor * (i.minorIncreaseMultiplier - 1f), $"{i.displayName} falls"));

        Assert.All(EnergyTable.Runs.Zip(EnergyTable.Runs.Skip(1)), pair =>
            Assert.True(pair.First.Energy < pair.Second.Energy && pair.First.Multiplier < pair.Second.Multiplier));
        Assert.True(EnergyTable.Runs[^1].Energy <= new EnergyBalance().UsualMax, "nobody can wait for it");
    }

    [Fact]
    public void Without_remote_values_the_game_plays_what_its_tables_say()
    {
        // Done before the tables are asked, so that the getters below have only their own numbers
        // to fall back on.
        RemoteConfig.Reset();
        var remote = RemoteHelper.GetInstance();
        var ring = RingTable.Create();
        Assert.All(ring.stats, stat => Assert.Equal(stat.increasePerLevel, ring.GetIncreasePerLevel(stat.typeStat)));
        var arms = IncrementalTable.Create().ExtraArmProgression!;
        Assert.Equal(arms.priceList, arms.priceList.Select((_, i) => arms.GetPrice(i)));
        var calendar = DailyRewardTable.Create();
        for (var week = 0; week < calendar.RewardLists.Count; week++)
            for (var day = 0; day < 7; day++)
            {
                var (said, played) = (calendar.GetRewardList(week)!.GetReward(day)!, calendar.GetReward(week, day)!);
                Assert.Equal((said.item!.rewardName, said.amount), (played.item!.rewardName, played.amount));
            }
        var giant = GiantTable.Create();
        remote.GetGiantScaling(giant.GiantHealthPerBar, 0f, giant.GiantDamage, 0f, out var health, out _, out var damage, out _);
        Assert.Equal((giant.GiantHealthPerBar, giant.GiantDamage), (health, damage));
        // Here the caller passes zeros, yet the price and rise of the talent tree must come out.
        remote.GetTalentSlotPricing(0, 0, out var price, out var rise);
        Assert.Equal((TalentTreeTable.FirstPrice, TalentTreeTable.PriceRise), (price, rise));
        var products = ShopTable.Create();
        // The prices are copied out first, because the call works on the products themselves and a
        // later look could no longer tell a change.
        var prices = products.ConvertAll(p => p.OriginalPriceUSD);
        remote.ApplyShopProductPrices(products);
        Assert.Equal(prices, products.Select(p => p.OriginalPriceUSD));
    }
}
