/*
 * Lets enemies arrive in stages and checks when the next stage begins, when the boss comes and
 * what a new run clears away. Start fills a WaveDB with one rule and one template and hands it to
 * the game before it creates the EnemyCreator, which then sends enemies by itself as the loop
 * runs. The tests wait with RunUntil, count through Alive and kill by calling Die. The Ring and
 * the WaveDB are made anew for each test, so rules do not pile up.
 */
namespace Korvane.Tests;

public sealed class WaveTests : IDisposable
{
    private readonly Ring _ring = new();
    private readonly WaveDB _waves = new();

    public void Dispose()
    {
        // Remote values are static and would otherwise reach into the next test.
        RemoteConfig.Reset();
        _ring.Dispose();
    }

    /// <summary>Stages of so many enemies each, of the given kinds.</summary>
    private EnemyCreator Start(int stages, int size, params enemyType[] kinds)
    {
        _ring.Player.Enabled = false;
        // Base and maximum are equal, so scaling cannot change the size of a stage.
        _waves.enemyScaling.baseEnemyCount = _waves.enemyScaling.maxEnemyCount = size;
        _waves.stageCountRules.Add(new WaveDB.StageCountRule { stageCount = stages });
        _waves.generatedStageTemplates.Add(new WaveDB.StageTemplate { enemyPool = kinds });
        _ring.Game.waveDB = _waves;
        _ring.Game.enemyDB = EnemyTable.Create();
        ArenaColliders.Build();
        var o = new SceneObject("Waves");
        // The pool starts empty, so Alive finds no enemies that were made in advance.
        return o.Add(new EnemyCreator { enemyPool = o.Add(new PoolingSystem { initialSize = 0 }), bossHpMultiplierFromLastEnemy = 20f });
    }

    private static List<EnemyBehaviour> Alive()
    {
        var all = new List<EnemyBehaviour>();
        Scene.FindAll(all);
        all.RemoveAll(e => !e.IsAlive());
        return all;
    }

    private static void RunUntil(Func<bool> condition)
    {
        // Waits up to 600 steps of 0.1 seconds, a minute of game time. The condition runs before
        // each step and once more in the assert, so a condition that acts, like SkipWave, acts
        // each time.
        for (var t = 0; t < 600 && !condition(); t++) Loop.Run(0.1f);
        Assert.True(condition());
    }

    [Fact]
    public void The_next_stage_comes_when_all_are_out_and_five_are_left()
    {
        var waves = Start(stages: 2, size: 10, enemyType.BasicEnemy);
        RunUntil(() => Alive().Count == 10);
        // With all ten alive the stage must hold, however long it has been complete.
        Loop.Run(3f);
        Assert.Equal(0, waves.GetCurrentWave);
        var first = Alive();
        for (var i = 0; i < 5; i++) first[i].Die();
        RunUntil(() => waves.GetCurrentWave == 1);
        // The wave has moved on while the display still shows the first stage and its five dead.
        Assert.Equal((0, 5), (waves.DisplayStage, waves.DisplayDeadEnemyCount));
        // Those left over count for nothing any more.
        for (var i = 5; i < 10; i++) first[i].Die();
        Assert.Equal((0, 5), (waves.DisplayStage, waves.DisplayDeadEnemyCount));
    }

    [Fact]
    public void A_stopped_game_sends_nobody()
    {
        Start(stages: 1, size: 10, enemyType.BasicEnemy);
        RunUntil(() => Alive().Count == 3);
        _ring.Game.StopGame();
        Loop.Run(5f);
        Assert.Equal(3, Alive().Count);
        _ring.Game.StartGame();
        RunUntil(() => Alive().Count == 10);
    }

    [Fact]
    public void A_stage_has_one_gold_runner_and_no_kind_can_stop_the_run()
    {
        Start(stages: 1, size: 8, enemyType.GoldEnemy, enemyType.GoldEnemy, enemyType.DeprecatedHammerEnemy);
        RunUntil(() => Alive().Count == 8);
        Assert.True(Alive().Count(e => e is GoldEnemyBehaviour) <= 1);
        RunUntil(() => Alive().Exists(e => e is BossEnemyBehaviour) || SkipWave());

        // Called when no boss is there yet: it ends the current wave and returns false, so the
        // waiting goes on until the boss itself appears.
        static bool SkipWave()
        {
            EnemyCreator.instance!.CompleteCurrentWave();
            return false;
        }
    }

    [Fact]
    public void The_boss_has_twenty_times_the_last_enemy_and_a_new_run_leaves_nothing_of_it()
    {
        var waves = Start(stages: 1, size: 3, enemyType.BasicEnemy);
        var bar = Scene.Build(() => new SceneObject("Bar")
            .Add(new BossHPControl { hpSlinder = new SceneObject("Slider").Add<Slider>(), bossBarRoot = new SceneObject("Panel") }));
        RunUntil(() => Alive().Exists(e => e.IsBossEnemy));
        var boss = Alive().Find(e => e.IsBossEnemy)!;
        // The last enemy had 10, times the multiplier of 20.
        Assert.Equal(200f, boss.EnemyHpControl!.CurrentHp);
        boss.TakeDamageOnlyEffect(new EffectTypeDuration(EffectType.fire, 1f, SkillType.skill1_PunchMeteor, 100f));
        Loop.Run(2f);
        // The burn has taken 50 of 200, which leaves 150, or 0.75 of the bar.
        Assert.Equal((150f, 0.75f), (bar.TotalHp, bar.hpSlinder!.Part)); // burns count too

        waves.ResetForNewRun();
        Loop.Run(1f / 60f);
        Assert.True(boss.IsDestroyed);
        Assert.Equal((0, 0, 0), (waves.GetCurrentWave, waves.DisplayStage, waves.DisplayDeadEnemyCount));
        // The new run may already have sent its first enemy, hence one at most. The registry must
        // agree with the scene, or the old boss would still be listed.
        Assert.True(Alive().Count <= 1);
        Assert.Equal(Alive().Count, HeroCombatRegistry.Enemies.Count);
    }

    [Fact]
    public void A_boss_that_falls_after_the_fighter_wins_nothing()
    {
        Start(stages: 1, size: 1, enemyType.BasicEnemy);
        RunUntil(() => Alive().Exists(e => e.IsBossEnemy));
        // The first decision stands: the boss's death comes second and changes neither the outcome
        // nor the chapter.
        Assert.True(CurrentRun.Instance!.TryDecide(RunOutcome.Lost));
        Alive().Find(e => e.IsBossEnemy)!.Die();
        Loop.Run(4f);
        Assert.Equal((RunOutcome.Lost, 0), (CurrentRun.Instance.Outcome, SaveLoadManager.GetChapter()));
    }

    [Fact]
    public void Enemies_start_around_the_ring()
    {
        var waves = Start(stages: 1, size: 1, enemyType.BasicEnemy);
        for (var i = 0; i < 300; i++)
        {
            var point = waves.GetRandomPointOutInRing();
            // The larger of the two distances describes a square. A point at (7, 7) is 9.9 from
            // the middle but counts as 7 and would be too close; (8, 3) counts as 8 and is fine.
            Assert.InRange(Math.Max(MathF.Abs(point.X), MathF.Abs(point.Z)), 7.6f, 13.8f);
        }
    }
}
