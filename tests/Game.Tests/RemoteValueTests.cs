/*
 * Checks how RemoteHelper and its users read tables that come from the server and may be
 * incomplete, wrong or hostile to the game's balance. With puts a JSON text into the shared
 * RemoteConfig, and the test then asks RemoteHelper, GameManager or a chain offer for the result.
 * A value that cannot be used gives way to a default, a limit or the built-in table, depending on
 * the setting. The log in _world shows whether, and how often, a warning was given.
 */
namespace Korvane.Tests;

public sealed class RemoteValueTests : IDisposable
{
    private readonly TestWorld _world = new();

    /// <summary>
    /// The first questions of several tests expect no remote values at all, so none may be left
    /// from a test before.
    /// </summary>
    public RemoteValueTests() => RemoteConfig.Reset();

    public void Dispose()
    {
        RemoteConfig.Reset();
        _world.Dispose();
    }

    /// <summary>
    /// The helper is shared as well, so a reference fetched earlier answers from the new text too;
    /// some tests therefore ignore the result.
    /// </summary>
    private static RemoteHelper With(string json)
    {
        RemoteConfig.GetInstance().Override(json);
        return RemoteHelper.GetInstance();
    }

    [Fact]
    public void Numbers_keep_their_default_unless_the_text_can_be_read()
    {
        var remote = RemoteHelper.GetInstance();
        // With no remote text the built-in values answer: 10080 minutes are one week, and the 3 is
        // the default that the caller passes in.
        Assert.Equal((200f, 10080, 3f), (remote.GetCrystalValueForEndGameX2(), remote.GetWeeklyAdsDurationMinutes(), remote.BossHpMultiplierFromLastEnemy(3f)));
        With("""{ "EndGameMultiplierCrystallAmount": "1,5", "weeklyAdsDurationMinutes": 60.5, "bossHpMultiplierFromLastEnemy": 0.5, "bossHPStart": "many" }""");
        // The comma in "1,5" is skipped as a group separator, which gives 15. 60.5 is no whole
        // number, so the week stays, and a boss multiplier of 0.5 is raised to 1.
        Assert.Equal((15f, 10080, 1f), (remote.GetCrystalValueForEndGameX2(), remote.GetWeeklyAdsDurationMinutes(), remote.BossHpMultiplierFromLastEnemy(3f)));
        Assert.Equal(500f, remote.BossHPStart());
        With("""{ "EndGameMultiplierCrystallAmount": -5, "weeklyAdsDurationMinutes": 0, "bossHPStart": "NaN" }""");
        // Negative, zero and NaN can be parsed but make no sense here, so they count as missing.
        Assert.Equal((200f, 10080, 500f), (remote.GetCrystalValueForEndGameX2(), remote.GetWeeklyAdsDurationMinutes(), remote.BossHPStart()));
    }

    [Fact]
    public void Entries_past_the_end_of_a_table_are_like_its_last()
    {
        // Json.NET accepts keys without quotes, and these tables use them.
        var remote = With("""
            { "enemyScaling": { 0: { "hpChapter": 2 }, 1: { "hpChapter": 5 } }, "enemySpawnPerWave": { 0: { 0: 3 }, 1: { 0: 2, 1: 0.5 } },
              "incrementalPrices": { 0: { 0: 20, 1: 10 }, 1: { 0: 30, 1: 15 } }, "extraArmIncrementalPrices": { 0: 100, 1: 250 } }
            """);
        Assert.Equal((2f, 5f, 5f), (Health("0"), Health("1"), Health("25")));
        // Both directions are held at the end: stage 6 uses row 1, and order 9 in that row uses
        // its last entry, 0.5.
        Assert.Equal((3f, 2f, 0.5f), (Delay("0", 0), Delay("6", 0), Delay("6", 9)));
        Assert.Equal((20f, 30f), (remote.GetIncPriceWID(0, 0), remote.GetIncPriceWID(7, 0)));
        Assert.Equal((100, 250), (remote.GetInrementalArmPrice("0"), remote.GetInrementalArmPrice("25")));

        float Health(string chapter) => remote.GetEnemyHPMultiplier(chapter, "hpChapter");
        float Delay(string stage, int order) => remote.GetEnemySpawnWaveIndexandSpawnOrder(stage, order);
    }

    /// <summary>
    /// Four ways to break the table: text that is no JSON, a row that is no object, a value that is
    /// no number, and a table that lacks chapter 0.
    /// </summary>
    [Theory]
    [InlineData("not json")]
    [InlineData("""{ "0": 5 }""")]
    [InlineData("""{ "0": { "hpChapter": "big" } }""")]
    [InlineData("""{ "7": { "hpChapter": 2 } }""")]
    public void A_broken_enemy_table_gives_way_to_the_built_in_one(string table)
    {
        // The table is handed over as a string inside the JSON, which is the only way in which
        // "not json" can get this far.
        var remote = With(new Newtonsoft.Json.Linq.JObject { ["enemyScaling"] = table }.ToString());
        Assert.Equal(3f, remote.GetEnemyHPMultiplier("1", "hpChapter"));
        Assert.Equal(9f, remote.GetEnemyHPMultiplier("2", "hpChapter"));
        // Two questions were asked, but the broken table is reported once.
        Assert.Single(_world.Log);
    }

    /// <summary>A row without its numbers would leave the ring empty, or an upgrade without a price.</summary>
    [Theory]
    [InlineData("enemySpawnPerWave", "{ 0: {} }")]
    [InlineData("enemySpawnPerWave", "{ 0: { 0: 2, 1: 0.1, 2: 1 }, 1: { 0: 2, 2: 1 } }")]
    [InlineData("enemySpawnPerWave", "{ 0: { 0: 1e9 } }")]
    [InlineData("incrementalPrices", "{ 0: { 1: 10 } }")]
    [InlineData("incrementalPrices", "{ 0: { 0: -20, 1: 10 } }")]
    [InlineData("extraArmIncrementalPrices", "{ 1: 500 }")]
    [InlineData("extraArmIncrementalPrices", "{ 0: -500 }")]
    public void A_table_that_cannot_answer_everything_gives_way_to_the_built_in_one(string key, string table)
    {
        // Taken before the broken table is set, so the test compares with whatever the built-in
        // tables say and needs no numbers of its own.
        var builtIn = Answers(RemoteHelper.GetInstance());
        Assert.Equal(builtIn, Answers(With($$"""{ "{{key}}": {{table}} }""")));
        Assert.Single(_world.Log);

        // Collects 14 numbers: three orders for each of three stages, two prices for each of two
        // upgrades, and one arm price. For example, i = 5 asks for stage 1, order 2. One bad entry
        // must therefore bring back the whole table and not just its own place.
        static float[] Answers(RemoteHelper remote) =>
        [
            .. Enumerable.Range(0, 9).Select(i => remote.GetEnemySpawnWaveIndexandSpawnOrder($"{i / 3}", i % 3)),
            .. Enumerable.Range(0, 4).Select(i => remote.GetIncPriceWID(i / 2, i % 2)), remote.GetInrementalArmPrice("0"),
        ];
    }

    [Fact]
    public void Fight_tables_keep_their_first_text_and_prices_follow_new_ones()
    {
        var remote = With("""{ "enemyScaling": { "0": { "hpChapter": 4 } }, "talentSlotPricing": { "priceStart": -3 } }""");
        Assert.Equal(4f, remote.GetEnemyHPMultiplier("0", "hpChapter"));
        remote.GetTalentSlotPricing(7, 8, out var start, out var increase);
        // A start of -3 is raised to 0, and the missing increase takes the caller's 8.
        Assert.Equal((0, 8), (start, increase));
        With("""{ "enemyScaling": { "0": { "hpChapter": 5 } }, "talentSlotPricing": { "priceStart": 9, "priceIncrease": "a" } }""");
        // The 5 is ignored: the enemy table was read at the first question and is kept, while the
        // slot prices below are read again.
        Assert.Equal(4f, remote.GetEnemyHPMultiplier("0", "hpChapter"));
        remote.GetTalentSlotPricing(7, 8, out start, out increase);
        // An increase that is no number spoils the whole entry, so the start goes back to 7
        // although 9 could be read.
        Assert.Equal((7, 8), (start, increase));
        // Exactly one entry in the log, so raising the -3 to 0 gave no warning.
        Assert.StartsWith("warning: [RemoteHelper] Invalid talentSlotPricing remote JSON. ", Assert.Single(_world.Log));
    }

    [Fact]
    public void Drop_chances_come_with_their_limits_and_a_bad_limit_changes_none()
    {
        var game = new SceneObject("game").Add<GameManager>();
        Loop.Run(0.05f);
        Assert.Equal((1.5f, int.MaxValue, 200, 4),
            (game.TalentGemDropChance, game.MaxTalentGemDropsPerRun, game.MaxEventCurrencyDropsPerRun, game.MaxNonBossChestKeysPerRun));
        With("""{ "dropChances": { "shopGemDropChance": { "chance": 250, "limits": "NOLIMIT" }, "talentGemDropChance": 4 } }""");
        // 250 percent is held at 100, NOLIMIT becomes int.MaxValue, and a plain number in place of
        // an object is taken as the chance.
        Assert.Equal((100f, int.MaxValue, 4f), (game.ShopGemDropChance, game.MaxShopGemDropsPerRun, game.TalentGemDropChance));
        With("""{ "dropChances": { "petGemDropChance": { "chance": 2, "limits": 1 }, "shopGemDropChance": { "limits": "few" } } }""");
        // The pet chance of 2 is applied, but its limit of 1 is not: "few" in another entry makes
        // the limits of this text unusable together.
        Assert.Equal((2f, int.MaxValue, int.MaxValue), (game.PetGemDropChance, game.MaxPetGemDropsPerRun, game.MaxShopGemDropsPerRun));
    }

    [Fact]
    public void Incremental_settings_are_complete_or_ignored()
    {
        const string good = """
            { "mergeDamagePercentPerLevel": 5,
              "maxHp": { "baseValue": 1, "minorIncreaseMultiplier": 2, "majorIncreaseMultiplier": 3 },
              "income": { "baseValue": 4, "minorIncreaseMultiplier": 5, "majorIncreaseMultiplier": 6 } }
            """;
        Assert.False(RemoteHelper.GetInstance().TryGetIncrementalSettings(out _));
        Assert.True(With($$"""{ "incrementalSettings": {{good}} }""").TryGetIncrementalSettings(out var settings));
        Assert.Equal((true, 3f, 6f), (settings!.hasValue, settings.maxHpMajorIncreaseMultiplier, settings.incomeMajorIncreaseMultiplier));
        // Neither missing settings nor good ones may leave a warning; only the broken text below
        // does.
        Assert.Empty(_world.Log);
        // The replacement hits one place only, the baseValue of maxHp. A single negative number
        // makes all the settings count as absent.
        Assert.False(With($$"""{ "incrementalSettings": {{good.Replace(": 1,", ": -1,", StringComparison.Ordinal)}} }""").TryGetIncrementalSettings(out _));
        Assert.Equal("warning: [RemoteHelper] Invalid incrementalSettings remote JSON.", Assert.Single(_world.Log));
    }

    [Fact]
    public void A_ring_stat_may_go_by_either_name()
    {
        foreach (var name in (string[])["hp", "maxhp"])
            Assert.Equal(12f, With($$"""{ "ringUpgradeStatIncreasePerLevel": { "{{name}}": 12 } }""")
                .GetRingUpgradeStatIncreasePerLevel(PlayerStatType.maxhp, 3f));
        var remote = RemoteHelper.GetInstance();
        Assert.Equal(12f, remote.GetRingUpgradeStatIncreasePerLevel(PlayerStatType.maxhp, 3f));
        // damage is not in the remote text, so the caller's default of 3 is returned.
        Assert.Equal(3f, remote.GetRingUpgradeStatIncreasePerLevel(PlayerStatType.damage, 3f));
        remote = With("""{ "ringUpgradeStatIncreasePerLevel": { "hp": -50, "damage": 4 } }"""); // each star would take hit points
        // Each stat is judged alone: the negative hp falls back to 3, while damage keeps its 4.
        Assert.Equal((3f, 4f), (remote.GetRingUpgradeStatIncreasePerLevel(PlayerStatType.maxhp, 3f),
            remote.GetRingUpgradeStatIncreasePerLevel(PlayerStatType.damage, 3f)));
    }

    /// <summary>
    /// A list past the end falls back to the last one, but a day outside its list, above or below,
    /// gives nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "Energy 2")]
    [InlineData(5, 0, "Coins 3")] // past the last list: the last
    [InlineData(0, 2, "")]
    [InlineData(0, -1, "")]
    public void Daily_rewards_go_by_week_and_day(int list, int day, string expected)
    {
        With("""
            { "dailyRewards": { "lists": [
                { "rewards": [ { "id": "Gem", "amount": 1 }, { "id": "Energy", "amount": 2 } ] }, { "rewards": [ { "id": "Coins", "amount": 3 } ] } ] } }
            """);
        Assert.Equal(expected, Rewards(list, day));
    }

    [Fact]
    public void A_day_may_hold_bundles_and_drops_nameless_rewards()
    {
        With("""
            { "dailyRewards": { "lists": [ { "rewards": [
                [ { "id": "Gem", "amount": 10 }, { "rewards": [ { "id": "Energy", "amount": -4 }, { "id": " ", "amount": 1 } ] } ],
                { "amount": 3 } ] } ] } }
            """);
        // Nested arrays and bundles become one flat list in their order. The -4 is raised to 0 and
        // stays in the list, while the reward with a blank id is dropped.
        Assert.Equal("Gem 10, Energy 0", Rewards(0, 0));
        // The only reward of this day has no id, so the day counts as having none.
        Assert.Equal("", Rewards(0, 1));
    }

    private static string Rewards(int list, int day)
    {
        var found = RemoteHelper.GetInstance().TryGetDailyRewards(list, day, out var rewards);
        // The result must agree with the list, and the list is usable even when nothing was found.
        Assert.Equal(found, rewards.Count > 0);
        return string.Join(", ", rewards.Select(r => $"{r.id} {r.amount}"));
    }

    /// <summary>
    /// A small offer with the items and ten products that the remote and built-in ladders can refer
    /// to. The product numbers begin at 1, so index 2 holds korvane_chain_offer_3.
    /// </summary>
    private static ChainOfferSO Offer() => new()
    {
        currencyRewards = [new CurrencyReward { targetCurrency = CurrencyTypes.PetGem }, new EnergyReward(), new KeyReward(),
            new KeyReward { chestType = ChestTypes.skull }],
        rewards = [.. Enumerable.Range(1, 10)
            .Select(i => new ChainOfferReward { shopProduct = new ShopProductDataSO { ProductId = "korvane_chain_offer_" + i } })],
    };

    [Fact]
    public void The_built_in_chain_offer_finds_all_its_items_and_products()
    {
        var offer = Offer();
        var slots = offer.Rewards;
        Assert.Equal(32, slots.Count);
        // In the built-in ladder the tenth product belongs to index 29.
        Assert.Equal("korvane_chain_offer_10", slots[29].shopProduct!.ProductId);
        Assert.Equal([20, 75, 30, 150], slots[29].rewards.Select(r => r.amount));
        // The ladder is built once and kept while the remote text stays the same.
        Assert.Same(slots, offer.Rewards);
        Assert.Empty(_world.Log);
    }

    [Fact]
    public void A_chain_offer_leaves_out_what_it_cannot_pay_and_refuses_nonsense()
    {
        var offer = Offer();
        With("""
            { "chainOfferRewards": { "rewards": [
                { "purchaseType": "free", "rewards": [ { "id": "epic-KEY", "amount": 2 } ] },
                { "rewards": [ { "id": "Moon" } ] },
                { "purchaseType": 1, "shopProductId": "unknown", "rewards": [ { "id": "Energy", "amount": 1 } ] } ] } }
            """);
        // Purchase types and ids are read in any case, and 1 stands for a paid step. The step with
        // "Moon" has nothing left to give and is left out, so two remain.
        Assert.Equal([(true, 2), (false, 1)], offer.Rewards.Select(s => (s.IsFree, s.rewards[0].amount)));
        // The unknown product is replaced by the one at the step's place in the remote list, index
        // 2, and not at its place after the removal, index 1.
        Assert.Equal("korvane_chain_offer_3", offer.Rewards[1].shopProduct!.ProductId); // the offer's own step 2
        Assert.Equal(2, _world.Log.Count);
        With("""{ "chainOfferRewards": { "rewards": [ { "rewards": [ { "id": "Energy" } ] }, 5 ] } }""");
        // The 5 is no step at all, so the whole remote ladder is refused and the 32 built-in steps
        // return.
        Assert.Equal(32, offer.Rewards.Count);
    }

    [Fact]
    public void Store_prices_are_found_in_any_spelling()
    {
        ShopProductDataSO a = new() { ProductId = "Pack_A" }, b = new() { ProductId = "b" }, c = new() { ProductId = "korvane_no_ads_pack" };
        // A null in the list is passed over, and the products after it still get their prices.
        RemoteHelper.GetInstance().ApplyShopProductPrices([a, null, b, c]);
        Assert.Equal((0f, "$6.99"), (a.OriginalPriceUSD, c.FallbackPriceText));
        Assert.DoesNotContain(ShopTable.Create(), static p => p.FallbackPriceText == "$0.00"); // whatever a remote table leaves out
        With("""{ "shopProductPrices": { "productids": { "pack_a": "4.5", "b": { "usd": 2, "text": "two" }, "korvane_no_ads_pack": 0 } } }""")
            .ApplyShopProductPrices([a, b, c]);
        // A plain number sets the price and makes its text, 4.5 giving $4.50; an object may bring
        // its own text. A price of 0 is ignored, so the built-in 6.99 stays.
        Assert.Equal((4.5f, "$4.50", 2f, "two", 6.99f), (a.OriginalPriceUSD, a.FallbackPriceText, b.OriginalPriceUSD, b.FallbackPriceText, c.OriginalPriceUSD));
    }
}
