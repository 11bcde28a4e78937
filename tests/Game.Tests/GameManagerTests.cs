/*
 * Checks GameManager on a freshly loaded save: drop quotas of a run, boss chests by stage, daily
 * caps on rewarded advertisements, stopping and resuming, and the single instance. The constructor
 * loads the save before it adds the manager to a scene object, and the tests then call that
 * manager directly. xUnit builds a new instance of the class for each test, so the world, save and
 * manager start anew and Dispose ends them.
 */
namespace Korvane.Tests;

public sealed class GameManagerTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly GameManager _manager;

    public GameManagerTests()
    {
        TestWorld.LoadSave();
        _manager = new SceneObject("GameManager").Add<GameManager>();
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_quota_of_a_run_ends_and_the_next_run_has_its_own()
    {
        // The limit of 4 allows four grants and refuses the fifth. Limits are applied once here,
        // so the grant after the soft restart shows that a restart clears the count but keeps the
        // limits.
        _manager.ApplyRunDropLimits(4, 3, -5, 1, 1, 1, 1, 1);
        Assert.Equal([true, true, true, true, false], Enumerable.Range(0, 5).Select(_ => _manager.TryConsumeNonBossChestKeyDropQuota()));
        Assert.False(_manager.CanDropTalentGemThisRun());
        _manager.ResetRunStateForSoftRestart();
        Assert.True(_manager.TryConsumeNonBossChestKeyDropQuota());

        SaveLoadManager.SetChapter(3);
        // A refusal below chapter 4 must not use up quota: chapter 4 still grants the full three.
        Assert.False(_manager.TryConsumeCollectibleChestKeyDropQuota());
        SaveLoadManager.SetChapter(4);
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => _manager.TryConsumeCollectibleChestKeyDropQuota()));
    }

    [Theory]
    [InlineData(1, true, ChestTypes.skull, 1)]
    [InlineData(4, true, ChestTypes.collectible, 3)]
    [InlineData(-7, true, ChestTypes.skull, 1)]
    [InlineData(5, false, ChestTypes.gem, 2)]
    [InlineData(6, false, ChestTypes.wood, 0)]
    public void A_boss_leaves_the_chests_of_its_chapter(int stage, bool pays, ChestTypes type, int amount)
    {
        // Stages without an entry, such as 1 and -7, fall back to one skull chest. An amount of 0
        // at stage 4 still pays three, whereas a disabled entry or a negative amount pays nothing;
        // the out values are filled even then, with -1 raised to 0.
        _manager.bossChestRewardsByStage =
        [
            new() { stage = 4, amount = 0 },
            new() { stage = 5, chestType = ChestTypes.gem, amount = 2, isEnabled = false },
            new() { stage = 6, chestType = ChestTypes.wood, amount = -1 },
        ];
        Assert.Equal(pays, _manager.TryGetBossChestReward(stage, out var gotType, out var gotAmount));
        Assert.Equal((type, amount), (gotType, gotAmount));
    }

    [Fact]
    public void Each_advertisement_has_its_cap_until_the_next_day()
    {
        var resets = 0;
        void Count() => resets++;
        // The event is static and would keep the handler beyond this test, so it is removed below.
        GameManager.OnDailyReset += Count;
        foreach (var type in Enum.GetValues<RewardedType>())
        {
            for (var i = 0; i < _manager.GetRewardedMaxValues(type); i++)
            {
                Assert.True(_manager.CanRewardedActive(type));
                _manager.RewardedClaimed(type);
            }
            Assert.False(_manager.CanRewardedActive(type));
        }
        Assert.False(_manager.CanRewardedActive((RewardedType)99));
        Assert.Equal(1, _manager.GetRewardedMaxValues((RewardedType)99));
        _manager.ResetAllRewardsPerDay();
        GameManager.OnDailyReset -= Count;
        Assert.All(Enum.GetValues<RewardedType>(), type => Assert.True(_manager.CanRewardedActive(type)));
        Assert.Equal(1, resets);
    }

    [Fact]
    public void The_fight_stops_and_goes_on_once_each()
    {
        List<bool> heard = [];
        _manager.stopAction += () => heard.Add(_manager.IsGameStopped);
        _manager.StartGame();
        _manager.StopGame();
        _manager.StopGame();
        _manager.StartGame();
        Assert.Equal([true, false], heard);
        // This stop is the third call heard; the restart then resumes the fight without raising
        // stopAction.
        _manager.StopGame();
        _manager.ResetRunStateForSoftRestart();
        Assert.False(_manager.IsGameStopped);
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void A_second_manager_goes_and_a_chest_is_never_earned_in_vain()
    {
        var second = new SceneObject("second").Add<GameManager>();
        Assert.Same(_manager, GameManager.Instance);
        Loop.Run(0.1f);
        Assert.True(second.IsDestroyed);
        // An amount of 0 counts as one chest, hence 1 + 2 = 3.
        _manager.EarnChest(ChestTypes.gem, 0);
        _manager.EarnChest(ChestTypes.gem, 2);
        Assert.Equal(3, SaveLoadManager.GetChestValue(ChestTypes.gem));
    }
}
