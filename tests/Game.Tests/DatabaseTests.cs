/*
 * Pins down how the game's tables answer: player stats, quests, stages and waves, the talent
 * ladder and rooms. Each test builds a small table with numbers that can be followed by hand and
 * asks it directly, without running the loop. Where a table keeps something, the test compares the
 * exact text in SavePrefs or reads it back through a new or emptied table, so a change to the
 * stored format shows up here.
 */
namespace Korvane.Tests;

public sealed class DatabaseTests : IDisposable
{
    private readonly TestWorld _world = new();

    /// <summary>
    /// Field initialisers run before the constructor body, so the world already stands when the
    /// save is loaded into it.
    /// </summary>
    public DatabaseTests() => TestWorld.LoadSave();
    public void Dispose() => _world.Dispose();

    /// <summary>
    /// One fighter with rate 2 and damage 10; only the range differs between tests, because its
    /// ceiling depends on the starting value.
    /// </summary>
    private static PlayerDB Player(float range) => new()
    {
        rankUpDamageRewardMultiplier = 1.5f,
        allPlayers =
        [
            new PlayerDB.Player
            {
                playerStats =
                [
                    new() { statType = PlayerStatType.range, statStartValue = range },
                    new() { statType = PlayerStatType.rate, statStartValue = 2f },
                    new() { statType = PlayerStatType.damage, statStartValue = 10f },
                ],
            },
        ],
    };

    [Fact]
    public void Permanent_range_stops_at_its_ceiling_and_survives_a_restart()
    {
        var player = Player(range: 4f);
        // The ceiling is a total range of 6, so a fighter starting at 4 can collect 2. 1.5 fits,
        // the next 2 is cut to 0.5, and the last 1 adds nothing.
        player.AddRoomStat(PlayerStatType.range, 1.5f);
        player.AddRoomStat(PlayerStatType.range, 2f);
        player.AddRoomStat(PlayerStatType.range, 1f);
        player.AddRoomStat(PlayerStatType.damage, -5f);
        // Additions to a stat are summed in one entry, and the negative damage leaves none.
        Assert.Equal("{\"list\":[{\"statType\":1,\"statAmount\":2.0}]}", SavePrefs.GetString("ownedRoomItems"));
        Assert.False(player.CanAddRoomStat(PlayerStatType.range, 1f));

        // A later version whose fighter reaches further cuts what was stored.
        var longArmed = Player(range: 5f);
        longArmed.GetSavedStats();
        // Starting at 5 leaves room for 1 only, so the stored 2 is cut to 1 when the list is read.
        Assert.Equal(6f, longArmed.GetPlayerStats(PlayerTypes.player1, PlayerStatType.range));
        Assert.Equal(1f, Assert.Single(longArmed.GetSavedItems()).statAmount);
    }

    [Fact]
    public void Collected_rate_is_a_percentage_off_and_rank_ups_grow()
    {
        var player = Player(range: 4f);
        player.AddRoomStat(PlayerStatType.rate, 50f);
        // A lower rate is the better one: 50 percent off the starting 2 gives 1.
        Assert.Equal(1f, player.GetPlayerStats(PlayerTypes.player1, PlayerStatType.rate));
        Assert.Equal(100f, player.GetRatePower(PlayerTypes.player1, 1f));
        SaveLoadManager.IncreaseRankRewardCount(3);
        // The starting 10 plus three steps. The steps grow evenly by 5; multiplying by 1.5 each
        // time would make the third 22.5. Step numbers count from zero, so number 3 below is the
        // fourth step, 25.
        Assert.Equal(10f + 10f + 15f + 20f, player.GetPlayerStats(PlayerTypes.player1, PlayerStatType.damage));
        Assert.Equal(25f, player.GetRankRewardStepValue(PlayerStatType.damage, 3));
    }

    /// <summary>
    /// Broken text is only one case: "[1]" is valid JSON of the wrong shape, and the last one
    /// parses but leaves the list null.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no json")]
    [InlineData("[1]")]
    [InlineData("{\"list\":null}")]
    public void Unreadable_lists_are_empty(string stored)
    {
        foreach (var key in new[] { "ownedRoomItems", "ownedCollectedPrizes", "allQuestData", "allQuestLastCompleted" }) SavePrefs.SetString(key, stored);
        Assert.Empty(new PlayerDB().GetSavedItems());
        Assert.Empty(new PellowickTalentDB().GetSavedItems());
        var quests = QuestTable.Create();
        quests.GetAllQuestData();
        // Quests do not stay empty: the table fills in one saved entry for each quest it knows.
        Assert.Equal(quests.allQuests.Count, quests.savedQuests.Count);
    }

    /// <summary>
    /// A rule applies from its minChapter on, so chapter 4 still has the 3 stages of the first
    /// rule. A negative chapter falls back to that one as well.
    /// </summary>
    [Theory]
    [InlineData(4, 3)]
    [InlineData(7, 6)]  // of two rules for the same chapter the later one
    [InlineData(-1, 3)]
    public void Stage_count_follows_the_latest_rule(int chapter, int expected) => Assert.Equal(expected, new WaveDB
    {
        stageCountRules = [new() { stageCount = 3 }, new() { minChapter = 5, stageCount = 4 }, new() { minChapter = 5, stageCount = 6 }],
    }.GetEnemyStageCount(chapter));

    [Fact]
    public void A_stage_is_its_template_changed_by_the_latest_variant()
    {
        var waves = new WaveDB
        {
            generatedStageTemplates =
            [
                new() { enemyPool = [enemyType.FatEnemy] },
                new()
                {
                    enemyPool = [enemyType.FastEnemy], difficulty = 2, hpMultiplier = 2f,
                    chapterVariants = [new() { minChapter = 3, hpMultiplier = -1f },
                        new() { minChapter = 2, enemyPool = [enemyType.KickerEnemy], difficultyOverride = 0 }],
                },
            ],
        };
        Assert.Equal(enemyType.FatEnemy, waves.ResolveStageConfig(0, 2).enemyPool[0]); // the templates repeat
        // Chapter 2 reaches only the second variant. Its difficulty of 0 counts as a real
        // override, while the health multiplier, which it leaves alone, stays at the template's 2.
        var second = waves.ResolveStageConfig(2, 1);
        Assert.Equal((enemyType.KickerEnemy, 0, 2f), (second.enemyPool[0], second.difficulty, second.hpMultiplier));
        // Both variants qualify here; the one with the higher minChapter wins whatever its place
        // in the list, and they do not stack, so pool and difficulty are the template's again. Its
        // multiplier of -1 is raised to 0.01: 2 x 0.01 = 0.02.
        var third = waves.ResolveStageConfig(7, 1);
        Assert.Equal((enemyType.FastEnemy, 2, 0.02f), (third.enemyPool[0], third.difficulty, third.hpMultiplier));
        // The pool holds nothing but the excluded type, so the basic enemy steps in, as it does
        // for a table without templates.
        Assert.Equal(enemyType.BasicEnemy, waves.GetEnemyTypeExcluding(0, 0, enemyType.FatEnemy));
        Assert.Equal(enemyType.BasicEnemy, new WaveDB().ResolveStageConfig(0, 0).enemyPool[0]);
    }

    [Fact]
    public void Waves_grow_by_the_remote_scaling()
    {
        var waves = new WaveDB { allDifficultySettings = [new()] };
        Assert.Equal(94.5f, waves.GetEnemyHP(2, 1, 0f, isBoss: false), 0.001f); // 10 x 9 x 1.05
        Assert.Equal(4f, waves.GetEnemyDamage(2, 1, 0f, isBoss: false));        // 1 x 2 x 2
        // The delay shrinks evenly by 0.02 over a wave; rounding removes float noise before the
        // exact comparison.
        Assert.Equal([1.3f, 1.29f, 1.28f], new[] { 0f, 0.5f, 1f }.Select(ratio => MathF.Round(waves.GetEnemySpawnDelay(0, 0, ratio), 3)));
        Assert.EndsWith("finalBase=94.5 | waveRatio=0 (hp formula does not use waveRatio)", waves.GetEnemyHpDebugBreakdown(2, 1, 0f));
    }

    [Fact]
    public void The_talent_ladder_prices_and_pays_by_its_milestones()
    {
        PellowickTalentDB.PrizeTalent Prize(PrizeTalentType type, float value = 0f) => new(type, value);
        var ladder = new PellowickTalentDB
        {
            allTalentReview =
            [
                new()
                {
                    prizeTalents = [Prize(PrizeTalentType.gold), Prize(PrizeTalentType.PellyTalentMileStonesType),
                        Prize(PrizeTalentType.PellyTalentMileStonesType)],
                    leaguePrizeMoneyAmount = [new(5, [1, 2, 3]), new(7, [4, 5, 6])], goldRewardMultiplier = 1.5f,
                },
                new() { prizeTalents = [Prize(PrizeTalentType.PellyTalentMileStonesType)], leaguePrizeMoneyAmount = [new(9, [7, 8, 9])] },
            ],
        };
        // Levels run on across leagues, and a league's last milestone holds until the next league:
        // level 10 costs 7 like level 1, and level 20 is already in the second league. Increases
        // count in a longer stride: level 30 is still in the first league and 60 in the second.
        Assert.Equal([5, 7, 7, 9, 9], new[] { 0, 1, 10, 20, 21 }.Select(ladder.GetPriceValue));
        Assert.Equal([3, 6, 9, 9], new[] { 0, 30, 60, 61 }.Select(level => ladder.GetIncreaseValue(level, 2)));

        var league = ladder.allTalentReview[0];
        // The prize carries no value of its own; it is worked out on collecting, as the price 5 x
        // 1.5 = 7.5.
        ladder.CollectTalent(league, league.prizeTalents[0]);
        Assert.Equal("{\"list\":[{\"type\":1,\"value\":8.0}]}", SavePrefs.GetString("ownedCollectedPrizes")); // 7.5 goes to the even neighbour
        // Emptied so that the 8 below has to come from the stored text.
        ladder.collectedTalentReview.Clear();
        ladder.GetSavedPrizes();
        Assert.Equal(8f, ladder.GetAllEarnedWType(PrizeTalentType.gold));
    }

    /// <summary>
    /// Orders count from zero and names from one, so the step before order 3 is "Amateur-3". Order
    /// 0 goes to the last step of the league below, which is 3 for Rookie and 20 for Challenger.
    /// The very first step has none before it and answers with itself.
    /// </summary>
    [Theory]
    [InlineData(TalentLeaguesType.Rookie, 0, "Rookie-1")]
    [InlineData(TalentLeaguesType.Amateur, 0, "Rookie-3")]
    [InlineData(TalentLeaguesType.Amateur, 3, "Amateur-3")]
    [InlineData(TalentLeaguesType.Champion, 0, "Challenger-20")]
    public void The_step_before_may_lie_in_the_league_before(TalentLeaguesType league, int order, string expected) =>
        Assert.Equal(expected, PellowickTalentDB.GetPreviousLeague(league, order));

    /// <summary>
    /// Index 4 among three rooms wraps round to 4 % 3 = 1, the second one.
    /// </summary>
    [Fact]
    public void Rooms_repeat() =>
        Assert.Equal("b", new RoomPurchaseDB { allRooms = [new() { name = "a" }, new() { name = "b" }, new() { name = "c" }] }.GetRoomFromDB(4).name);
}
