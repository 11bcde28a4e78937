/*
 * Runs one coroutine, MatChange, through the fight: it waits for the run to start, spawns each
 * stage enemy by enemy, waits until few are left and ends with BossStage. Enemies are reported
 * back through EnemyDie or ResolveEnemyForStage, which take them out of _currentWaveEnemies and
 * raise the counts that ShouldCompleteCurrentStage and the progress bar read. GetCurrentWave is
 * the stage that spawns and DisplayStage the one the bar shows, which catches up as enemies fall.
 * ResetForNewRun stops the coroutine, empties the arena and starts over.
 */
namespace Korvane.Game.Combat;

/// <summary>Sends the chapter's stages into the arena one after another, then the boss.</summary>
public class EnemyCreator : Component, IRunReset
{
    /// <summary>A rectangle of the ground; x and z.</summary>
    public readonly record struct AreaPoses(Vector2 leftButtom, Vector2 rightTop)
    {
        public bool Contains(Vector3 point) =>
            point.X >= leftButtom.X && point.X <= rightTop.X && point.Z >= leftButtom.Y && point.Z <= rightTop.Y;
    }

    /// <summary>
    /// Enough is the number alive at which spawning keeps its full delay. Few and MoreForAnArm set
    /// how often ChooseStart looks for a nearer spot; ArmsForCoins and LeftForAnArm raise the
    /// number that may be left when a stage ends.
    /// </summary>
    private const int MostTries = 5000, Enough = 28, Few = 12, MoreForAnArm = 6, ArmsForCoins = 2, LeftForAnArm = 3;
    private static readonly Vector3 BossStart = new(0f, ArenaPlan.GroundLevel, -20f);

    private static EnemyCreator? _instance;

    public PoolingSystem? enemyPool;

    /// <summary>The next stage begins when at most so many of this one are left.</summary>
    public int nextWaveSpawnRemainingEnemyThreshold = 5;

    /// <summary>Only used when the remote value is missing.</summary>
    public float bossHpMultiplierFromLastEnemy = EnemyGrowthTable.BossHealth;

    /// <summary>For developers: the last enemies of a stage that may end turn yellow.</summary>
    public bool debugColorChange;

    // Where enemies may appear: on the ground around the ring, up to the stands, and mostly where the camera looks.
    public float randomRange = 13.8f;
    public AreaPoses ring = new(new(-7.6f, -7.6f), new(7.6f, 7.6f));
    public AreaPoses[] allAreas =
    [
        new(new(-8f, 7.6f), new(8f, 13.8f)), new(new(-8f, -13.8f), new(8f, -7.6f)),
        new(new(-9.6f, -6f), new(-7.6f, 6f)), new(new(7.6f, -6f), new(9.6f, 6f)),
    ];

    /// <summary>
    /// Those spawned but not yet reported. Leaving the set is what counts an enemy, so a second
    /// report of the same one changes nothing.
    /// </summary>
    private readonly HashSet<EnemyBehaviour> _currentWaveEnemies = [];
    private bool _stageCompleted, _forceCompleteCurrentWaveRequested;
    private int _resolvedEnemyCount, _onStageEnemyCount, _displayStageEnemyCount;
    private int _killingCounterForGetDefenceGain;

    /// <summary>Of the run that was played last; the pool holds its people.</summary>
    private int _chapter = SaveLoadManager.GetChapter();

    public static EnemyCreator? instance => Scene.Cached(ref _instance);

    /// <summary>The stage being spawned. The bar may still show an earlier one, whose enemies are not all beaten.</summary>
    public int GetCurrentWave { get; private set; }
    public int DisplayStage { get; private set; }
    public int DisplayDeadEnemyCount { get; private set; }

    private static WaveDB Waves => GameManager.Instance!.waveDB;
    private static bool CanSpawn() => GameManager.Instance is not { IsGameStopped: true } && CurrentRun.Instance is not { IsOver: true };

    protected override void OnCreate()
    {
        if (_instance.Live() is { } other && other != this) Object.Destroy();
        else _instance = this;
    }

    protected override void Start()
    {
        // A second copy has already asked for its own destruction in OnCreate and must not spawn
        // as well.
        if (instance == this) StartRoutine(MatChange());
    }

    private IEnumerator<Wait> MatChange()
    {
        RefreshProgress();
        yield return Wait.Until(static () => CurrentRun.Instance is { IsStarted: true });
        var chapter = _chapter = SaveLoadManager.GetChapter();
        EnemyHpDebugRunLogger.LogRunSummary(chapter);
        var stageCount = Waves.GetEnemyStageCount(chapter);
        var lastHp = Waves.GetEnemyHP(chapter, 0, 0f, false);
        _displayStageEnemyCount = GetDisplayEnemyCountForStage(chapter, 0, stageCount);

        for (var stage = 0; stage < stageCount; stage++)
        {
            // Leftovers of the stage before stay in the arena but drop out of the set, so their
            // deaths do not count towards this stage.
            _currentWaveEnemies.Clear();
            _forceCompleteCurrentWaveRequested = _stageCompleted = false;
            yield return Wait.Until(CanSpawn);
            GetCurrentWave = stage;
            Sounds.Intensity = stage == stageCount - 1 ? AudioManager.LastStageMusic : AudioManager.FightMusic;
            _resolvedEnemyCount = 0;
            var count = _onStageEnemyCount = (int)Waves.GetEnemySize(chapter, stage, false);
            // Only when the bar has already caught up; otherwise it still needs the size of the
            // stage it shows.
            if (DisplayStage == stage) _displayStageEnemyCount = Math.Max(1, count);
            RefreshProgress();
            if (stage > 0) yield return Wait.Seconds(1f);
            StageInducator.instance?.StageStartPop(stage);

            var hadGold = false;
            for (var i = 0; i < count; i++)
            {
                if (!CanSpawn()) yield return Wait.Until(CanSpawn);
                // CompleteCurrentWave has already counted those still to come, so spawning more
                // would count them twice.
                if (_forceCompleteCurrentWaveRequested) break;
                var type = Waves.GetEnemyType(chapter, stage, i, false);
                // At most one gold enemy per stage; a further one is replaced by a type drawn
                // without gold.
                if (type == enemyType.GoldEnemy && hadGold) type = Waves.GetEnemyTypeExcluding(chapter, stage, enemyType.GoldEnemy);
                hadGold |= type == enemyType.GoldEnemy;
                var ratio = (float)i / count;
                lastHp = Waves.GetEnemyHP(chapter, stage, ratio, false);
                Spawn(type, lastHp, Waves.GetEnemyDamage(chapter, stage, ratio, false), i);
                // A strong fighter empties the hall faster than it fills.
                var hurry = Math.Clamp((float)GetAliveRegularEnemyCount() / Enough, 0.2f, 1f);
                // With 14 alive the delay is halved, with 28 or more it stays whole, and with 5 or
                // fewer it is cut to a fifth.
                yield return Wait.Seconds(Waves.GetEnemySpawnDelay(chapter, stage, ratio) * hurry);
            }
            while (!_stageCompleted && !ShouldCompleteCurrentStage()) yield return Wait.Seconds(0.1f);
            RefreshProgress();
        }
        yield return Wait.For(BossStage(chapter, stageCount, lastHp));
    }

    private void Spawn(enemyType type, float hp, float damage, int order)
    {
        var position = ChooseStart() with { Y = ArenaPlan.GroundLevel };
        // If the pool cannot supply the type, a basic enemy steps in; only when that fails too is
        // the place skipped.
        if ((Take(type, position) ?? Take(enemyType.BasicEnemy, position)) is not { } enemy)
        {
            // A stage must be able to end without it.
            ResolveSkippedEnemyForStage();
            return;
        }
        _currentWaveEnemies.Add(enemy);
        if (debugColorChange && ShouldCompleteCurrentStage()) enemy.SetDebugColor(true);
        var entry = GameManager.Instance!.enemyDB.GetEnemyWithType(type);
        // The factor of the kind goes on top here, while lastHp in MatChange keeps the bare value.
        // With 100 and a factor of 1.5 this enemy starts with 150, but the boss is reckoned from
        // 100.
        var startHp = hp * (entry?.GetStatType(PlayerStatType.maxhp) ?? 1f);
        EnemyHpDebugRunLogger.LogStageEndpointSpawn(SaveLoadManager.GetChapter(), GetCurrentWave, order, _onStageEnemyCount, type, hp, startHp);
        enemy.StartEnemy(startHp, damage * (entry?.GetStatType(PlayerStatType.damage) ?? 1f));
    }

    private EnemyBehaviour? Take(enemyType type, Vector3 position)
    {
        try
        {
            return enemyPool?.Get(type, position, Geometry.Yaw(-90f)).Get<EnemyBehaviour>();
        }
        catch (ArgumentOutOfRangeException error)
        {
            Log.Error(Object.Name, error);
            return null;
        }
    }

    private IEnumerator<Wait> BossStage(int chapter, int stageCount, float lastHp)
    {
        // The bar jumps to the boss even if it still showed an earlier stage.
        GetCurrentWave = DisplayStage = stageCount;
        DisplayDeadEnemyCount = 0;
        _displayStageEnemyCount = 1;
        RefreshProgress();
        yield return Wait.Seconds(2f);
        yield return Wait.Until(CanSpawn); // the fighter may have fallen meanwhile
        ToastMessages.instance?.LoadToast("Final Round: Boss Fight!", toastType.red);

        var type = Waves.GetEnemyType(chapter, 0, 0, true);
        var enemies = GameManager.Instance!.enemyDB;
        if ((enemies.GetEnemyObjeWithType(type) ?? enemies.GetEnemyObjeWithType(enemyType.BossEnemy1)) is not { } template)
        {
            Log.Error($"There is no template of {type}.");
            yield break;
        }
        // Builds on the health of the last regular enemy; the floor of 1 keeps the boss from
        // starting without any.
        var hp = Math.Max(1f, RemoteHelper.GetInstance().BossHpMultiplierFromLastEnemy(bossHpMultiplierFromLastEnemy) * lastHp);
        var damage = Waves.GetEnemyDamage(chapter, 0, 1f, true) * (enemies.GetEnemyWithType(type)?.GetStatType(PlayerStatType.damage) ?? 1f);
        // Placed inside the factory, because StartEnemy expects an enemy that already stands in
        // its place.
        var boss = Scene.Build(() =>
        {
            var o = template();
            o.Transform.Position = BossStart;
            o.Transform.Rotation = Geometry.Yaw(-90f);
            return o.Get<EnemyBehaviour>()!;
        });
        (_onStageEnemyCount, _resolvedEnemyCount) = (1, 0);
        _currentWaveEnemies.Add(boss);
        boss.StartEnemy(hp, damage);
    }

    /// <summary>While hardly anybody is left, the next ones appear where they are soon in the fight.</summary>
    private Vector3 ChooseStart()
    {
        var best = GetRandomPointOutInRing();
        // Each further pick replaces the best one if its way is shorter. With 8 alive and one
        // extra arm there are 12 + 6 - 8 = 10 of them; with 12 alive and no extra arm the first
        // pick stands.
        for (var tries = Few + MoreForAnArm * EnemyCrowd.ExtraArms - GetAliveRegularEnemyCount(); tries > 0; tries--)
        {
            var point = GetRandomPointOutInRing();
            if (EnemyCrowd.GetWayLeft(point) < EnemyCrowd.GetWayLeft(best)) best = point;
        }
        return best;
    }

    /// <summary>On the ground around the ring; x and z.</summary>
    public Vector3 GetRandomPointOutInRing()
    {
        for (var tries = 0; ; tries++)
        {
            var random = Rand.InCircle() * randomRange;
            var point = new Vector3(random.X, 0f, random.Y);
            // After some 5000 misses any point is taken, even one in the ring, so areas that are
            // hard to hit cannot hang the game.
            if (tries > MostTries || (!ring.Contains(point) && IsPointInAreas(point))) return point;
        }
    }

    private bool IsPointInAreas(Vector3 point)
    {
        foreach (var area in allAreas)
            if (area.Contains(point)) return true;
        return false;
    }

    private bool ShouldCompleteCurrentStage()
    {
        // With more arms than coins buy, a dozen fall in the time that the next stage takes to arrive.
        var mostLeft = Math.Max(0, nextWaveSpawnRemainingEnemyThreshold) + LeftForAnArm * Math.Max(0, EnemyCrowd.ExtraArms - ArmsForCoins);
        // With threshold 5 and 4 extra arms, 5 + 3 * 2 = 11 may be left, so a stage of 30 is done
        // once 19 are resolved. Whether all have been spawned is not checked here; MatChange asks
        // only after its spawning loop.
        if (Math.Max(1, _onStageEnemyCount) - _resolvedEnemyCount > mostLeft) return false;
        if (debugColorChange)
            foreach (var enemy in _currentWaveEnemies) enemy.SetDebugColor(true);
        return true;
    }

    public void EnemyDie(EnemyBehaviour enemy)
    {
        if (ResolveEnemyForStage(enemy)) CountKill();
    }

    /// <summary>Counts an enemy as done with, also one that escaped. Those left over from earlier stages count for nothing.</summary>
    public bool ResolveEnemyForStage(EnemyBehaviour enemy)
    {
        if (!_currentWaveEnemies.Remove(enemy)) return false;
        ResolveOne();
        return true;
    }

    /// <summary>
    /// For a place that nobody filled: it counts as resolved and as a kill, so the stage still
    /// reaches its planned number.
    /// </summary>
    private void ResolveSkippedEnemyForStage()
    {
        ResolveOne();
        CountKill();
    }

    private void ResolveOne()
    {
        _resolvedEnemyCount++;
        AdvanceDisplayedStageProgress();
        RefreshProgress();
    }

    /// <summary>
    /// An enemy reported only through ResolveEnemyForStage moves the stage on without coming here,
    /// so it is no kill.
    /// </summary>
    private void CountKill()
    {
        StageInducator.instance?.IncrementTotalKills();
        TotalEnemyKillingCounter();
    }

    private void AdvanceDisplayedStageProgress()
    {
        DisplayDeadEnemyCount++;
        var chapter = SaveLoadManager.GetChapter();
        var total = Waves.GetEnemyStageCount(chapter);
        // Kills of a new stage first fill up the one shown: if stage 0 had 20 and 15 fell before
        // stage 1 began, the next 5 complete it and the bar moves to stage 1 at 0. It cannot run
        // ahead of the stage being spawned.
        while (DisplayStage < GetCurrentWave && DisplayDeadEnemyCount >= Math.Max(1, _displayStageEnemyCount))
        {
            DisplayDeadEnemyCount -= Math.Max(1, _displayStageEnemyCount);
            DisplayStage++;
            _displayStageEnemyCount = GetDisplayEnemyCountForStage(chapter, DisplayStage, total);
            if (DisplayStage >= total) DisplayDeadEnemyCount = 0;
        }
    }

    private static int GetDisplayEnemyCountForStage(int chapter, int stage, int total) =>
        stage >= total ? 1 : Math.Max(1, (int)MathF.Round(Waves.GetEnemySize(chapter, stage, false)));

    private void RefreshProgress() => StageInducator.instance?.StageInducatorHandler(DisplayDeadEnemyCount, DisplayStage);

    /// <summary>Two item traits feed on kills.</summary>
    private void TotalEnemyKillingCounter()
    {
        // The counter goes on past 50 while the trait is missing, so the first kill after gaining
        // it can trigger the bonus at once.
        if (++_killingCounterForGetDefenceGain >= 50 && ItemsBonusInGame.Instance is { } items && items.GetDefenceGainAfterKilling(out var defence))
        {
            _killingCounterForGetDefenceGain = 0;
            ToastMessages.instance?.LoadToastItemBonus(ItemSpecialEffect.gainDefenceAfterKillingEnemies, toastType.green);
            PlayerStatController.instance?.GainDefenceAfterKill50Enemies(defence);
        }
        if (HpBehaviour.Instance is { IsDecatingActive: true } hp) hp.DecatingEnemyCounter();
    }

    /// <summary>For developers and tests: kills what is out and skips what is still to come of this wave.</summary>
    public void CompleteCurrentWave()
    {
        if (CurrentRun.Instance is not { IsFightOn: true }) return;
        _forceCompleteCurrentWaveRequested = true;
        // Works on a copy, because a death can remove the enemy from the set during the loop.
        foreach (var enemy in _currentWaveEnemies.ToArray())
            if (enemy.IsAlive()) enemy.Die();
        while (_resolvedEnemyCount < _onStageEnemyCount) ResolveSkippedEnemyForStage();
        // Ends the wait in MatChange whatever the threshold. The loop above has closed the gap:
        // with 20 planned and 8 resolved it skips 12.
        _stageCompleted = true;
    }

    /// <summary>An estimate for whoever tunes the waves.</summary>
    public static float GetPlayerDPS()
    {
        if (PlayerStatController.instance is not { } stats) return 0f;
        // A lower rate means more punches: rate 0.5, damage 10 and a punch count of 2 give 2 * 10
        // * 4 * 0.5 = 40.
        var dps = 1f / stats.Rate * stats.Damage * (SaveLoadManager.GetPunchCount() + 2) * 0.5f;
        Log.Info(FormattableString.Invariant($"DPS == {dps}"));
        return dps;
    }

    public int GetAliveRegularEnemyCount()
    {
        var count = 0;
        foreach (var enemy in _currentWaveEnemies)
            if (enemy.IsAlive() && !enemy.IsBossEnemy) count++;
        return count;
    }

    /// <summary>Also takes away the boss and whoever lies dead.</summary>
    public void DespawnAllEnemies()
    {
        var enemies = new List<EnemyBehaviour>();
        Scene.FindAll(enemies);
        foreach (var enemy in enemies)
        {
            // Pooled enemies leave through their PoolControl; one without it is destroyed.
            if (enemy.Object.GetInChildren<PoolControl>(true) is { } pooled) pooled.Die();
            else enemy.Object.Destroy();
        }
    }

    public void ResetForNewRun()
    {
        // The coroutine stops first so that it cannot spawn into the cleared arena, and the set is
        // emptied before the enemies go, so that none of them counts for a stage.
        StopAllRoutines();
        _currentWaveEnemies.Clear();
        DespawnAllEnemies();
        // Compares with the chapter played last, which MatChange overwrites only once the new run
        // has started.
        if (_chapter != SaveLoadManager.GetChapter()) enemyPool?.Renew();
        GetCurrentWave = DisplayStage = DisplayDeadEnemyCount = 0;
        _resolvedEnemyCount = _onStageEnemyCount = _displayStageEnemyCount = 0;
        StartRoutine(MatChange());
    }
}
