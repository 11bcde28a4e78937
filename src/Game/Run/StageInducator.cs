using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>The stage bar of a run: how far the player has come in the chapter, the best mark, and what opens on the way.</summary>
public partial class StageInducator : Component, IRunReset
{
    public const string FailComeHash = "failCome", FailGoHash = "failGo", BossArrivedHash = "bossArrived", BossResetHash = "bossReset";

    private static StageInducator? _instance;

    public SceneObject? rootPanel;
    public Slider? stageSlider;
    public Label? waveText, enemyCountText;
    public Animator? waveAnimator, highScoreAnimator, anim;

    /// <summary>Marks the best progress of the chapter; a child of the bar.</summary>
    public UiNode? highScoreMarker;
    public Canvas? parentCanvas;

    /// <summary>Above the panel of a lost run, below the one of a won run.</summary>
    public int defaultSortingOrder = -140, failSortingOrder = -40;
    public float failHighScoreMarkerDuration = 0.7f;

    private int _totalKilledInRun;
    private int _shownChapter = -1, _shownKills = -1;
    private Routine? _sliderRoutine, _highScoreMarkerRoutine;

    public static StageInducator? instance => Scene.Cached(ref _instance);

    private static int ChapterNumber => Math.Max(1, SaveLoadManager.GetChapter() + 1);
    private static WaveDB? Waves => GameManager.Instance?.waveDB;

    protected override void OnCreate()
    {
        if (instance is { } other && other != this) Object.Destroy();
        else _instance = this;
        parentCanvas ??= Object.GetInParents<Canvas>();
    }

    protected override void Start() => ResetForNewRun();

    /// <summary>Shows a kill or a new stage. The values trail behind the waves that are really out.</summary>
    public void StageInducatorHandler(int deadEnemyCount, int currentStage)
    {
        // The chapter is already the next one when the last enemies of a won run fall.
        if (Waves is not { } waves || CurrentRun.Instance is { Outcome: RunOutcome.Won }) return;
        var total = waves.GetEnemyStageCount(SaveLoadManager.GetChapter());
        var isBoss = currentStage >= total;
        WriteTexts();
        var progress = GetRunProgress(deadEnemyCount, currentStage);
        MoveSlider(total, progress * total);
        if (isBoss != _areMarkersForBoss) RefreshMarkers(isBoss);
        QueueReached(progress);
        SaveManager.Instance?.RequestSketch();
    }

    /// <summary>From 0 to 1; a running boss fight is 1.</summary>
    public float GetRunProgress(int deadEnemyCount, int currentStage)
    {
        if (Waves is not { } waves) return 0f;
        var chapter = SaveLoadManager.GetChapter();
        var total = Math.Max(1, waves.GetEnemyStageCount(chapter));
        if (currentStage >= total) return 1f;
        var killed = Math.Clamp((float)deadEnemyCount / GetDisplayedEnemyCount(waves, chapter, currentStage, isBoss: false), 0f, 1f);
        return Math.Clamp((killed + currentStage) / total, 0f, 1f);
    }

    public static int GetDisplayedEnemyCount(WaveDB waves, int chapter, int stage, bool isBoss) =>
        isBoss ? 3 : Math.Max(1, (int)MathF.Round(waves.GetEnemySize(chapter, stage, false)));

    public void IncrementTotalKills()
    {
        _totalKilledInRun++;
        WriteKills();
    }

    public void StageStartPop(int stageValue) => waveAnimator?.SetTrigger(AnimatorHashHolder.PopHash);
    public void BossArrived() => anim?.SetTrigger(BossArrivedHash);
    public void BossReset() => anim?.SetTrigger(BossResetHash);
    public void SetStageSliderVisible(bool isVisible) => (rootPanel ?? stageSlider?.Object)?.SetActive(isVisible);

    private void MoveSlider(int total, float target)
    {
        if (stageSlider is null) return;
        stageSlider.Max = total;
        if (MathF.Abs(stageSlider.Value - target) <= 0.001f) return;
        _sliderRoutine?.Stop();
        _sliderRoutine = StartRoutine(Fill(target));
    }

    private IEnumerator<Wait> Fill(float target)
    {
        var start = stageSlider!.Value;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 2f;
            stageSlider.Value = Geometry.Lerp(start, target, t);
            yield return default;
        }
        stageSlider.Value = target;
    }

    private void WriteTexts()
    {
        if (waveText is not null && _shownChapter != ChapterNumber)
            waveText.Text = string.Create(CultureInfo.InvariantCulture, $"Stage-{_shownChapter = ChapterNumber}");
        WriteKills();
    }

    private void WriteKills()
    {
        if (enemyCountText is null || _shownKills == _totalKilledInRun) return;
        Span<char> digits = stackalloc char[12];
        (_shownKills = _totalKilledInRun).TryFormat(digits, out var length, provider: CultureInfo.InvariantCulture);
        enemyCountText.SetText(digits[..length]);
    }

    /// <summary>Keeps the better of the stored and the given progress of this chapter, and returns it.</summary>
    public static float UpdateSavedHighScore(float progress)
    {
        var chapter = SaveLoadManager.GetChapter();
        var best = SaveLoadManager.GetChapterHighScore(chapter);
        if (progress <= best) return best;
        SaveLoadManager.SetChapterHighScore(chapter, progress);
        return progress;
    }

    /// <summary>Into the save alone, for a run that will see no panel. What it opened is presented after the next one.</summary>
    public void KeepReached()
    {
        if (EnemyCreator.instance is { } waves) UpdateSavedHighScore(GetRunProgress(waves.DisplayDeadEnemyCount, waves.DisplayStage));
        foreach (var unlock in features)
            if (unlock.IsPending && !unlock.IsSaved) unlock.Save();
    }

    private void PlaceHighScoreMarker(float at)
    {
        highScoreMarker?.Anchor = highScoreMarker.Anchor with { X = at };
    }

    /// <summary>The bar on the panel of a lost run: keeps the best mark, and saves and presents what the run has opened.</summary>
    public void PlayFailState(int deadEnemyCount, int currentStage)
    {
        SetStageSliderVisible(true);
        parentCanvas?.Order = failSortingOrder;
        var reached = GetRunProgress(deadEnemyCount, currentStage);
        var before = SaveLoadManager.GetChapterHighScore(SaveLoadManager.GetChapter());
        var best = UpdateSavedHighScore(reached);
        anim?.SetTrigger(FailComeHash);
        QueueReached(reached);
        CommitDeferredUnlocks();
        StartUnlockPresentationSequence();
        if (before >= best) PlaceHighScoreMarker(best);
        else if (best > 0f && highScoreMarker is not null)
        {
            _highScoreMarkerRoutine?.Stop();
            _highScoreMarkerRoutine = StartRoutine(MoveHighScoreMarker(before, best));
        }
    }

    private IEnumerator<Wait> MoveHighScoreMarker(float from, float to)
    {
        yield return Wait.Seconds(1f);
        highScoreMarker!.Visible = true;
        PlaceHighScoreMarker(from);
        if (to - from <= 0.0001f) yield break;
        for (var t = 0f; t < 1f;)
        {
            // A frame may be long; the marker never passes what was reached.
            t = Math.Min(1f, t + Time.RealDelta / Math.Max(0.01f, failHighScoreMarkerDuration));
            PlaceHighScoreMarker(Geometry.Lerp(from, to, t));
            yield return default;
        }
        highScoreAnimator?.SetTrigger(AnimatorHashHolder.PopHash);
    }

    public void ResetForNewRun()
    {
        parentCanvas?.Order = defaultSortingOrder;
        anim?.SetTrigger(FailGoHash);
        _sliderRoutine?.Stop();
        _highScoreMarkerRoutine?.Stop();
        StopUnlockPresentationRoutines();
        _totalKilledInRun = 0;
        stageSlider?.Value = 0f;
        WriteTexts();
        EnsureSpeedUpUnlockedByChapter();
        EnsureTalentUnlockedByChapter();
        EnsureDungeonUnlockedByChapter();
        EnsureGiantUnlockedByChapter();
        var best = SaveLoadManager.GetChapterHighScore(SaveLoadManager.GetChapter());
        highScoreMarker?.Visible = best > 0f;
        PlaceHighScoreMarker(best);
        RefreshMarkers(isBoss: false);
        HideUnlockMessage();
    }
}
