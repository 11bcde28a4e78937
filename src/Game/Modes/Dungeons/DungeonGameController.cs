using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>
/// The course of a dungeon: perhaps some upgrades first, then a countdown, the fight, and a slow moment on the winner before the result.
/// An encounter reports its verdict here; the first one counts.
/// </summary>
public class DungeonGameController : Component
{
    private const int OutcomePriority = 20;
    private const float CountdownTime = 3f;

    private static DungeonGameController? _instance;

    /// <summary>Shown at the end: the fighter after a win, the enemy after a loss.</summary>
    public VirtualCamera? playerCam, enemyCam;
    public float outcomeTimeScale = 0.2f;

    /// <summary>Real seconds.</summary>
    public float failNotifyDelay = 1f, successNotifyDelay = 2f;

    /// <summary>Offers upgrades before the fight, as many as the count.</summary>
    public bool select5SkillStat;
    public int preDungeonSelectionCount = 5;
    public Label? preDungeonSelectionText;

    /// <summary>Counts in as soon as the scene starts.</summary>
    public bool startBackCounter;

    private Routine? outcomeRoutine, preDungeonSelectionRoutine;
    private bool _isDecided, isPreparingDungeonStart;

    /// <summary>A win counts also when the game is closed or killed during its slow moment.</summary>
    private OwedReward? _owedWin;

    public static DungeonGameController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>While upgrades are being picked.</summary>
    public bool ShouldBlockDungeonStart => select5SkillStat && isPreparingDungeonStart;

    protected override void OnCreate()
    {
        if (Instance is { } other && other != this)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        isPreparingDungeonStart = select5SkillStat;
    }

    protected override void Start()
    {
        RestoreNormalTimeScale();
        if (select5SkillStat) preDungeonSelectionRoutine = StartRoutine(PrepareDungeon());
        if (startBackCounter) InGameUI.instance?.DungeonAnimator();
    }

    protected override void OnDisable()
    {
        outcomeRoutine?.Stop();
        preDungeonSelectionRoutine?.Stop();
        outcomeRoutine = preDungeonSelectionRoutine = null;
        _owedWin?.Cancel();
        _isDecided = isPreparingDungeonStart = false;
        RestoreNormalTimeScale();
        if (_instance == this) _instance = null;
    }

    private IEnumerator<Wait> PrepareDungeon()
    {
        yield return default;
        if (select5SkillStat)
        {
            var count = Math.Max(preDungeonSelectionCount, 0);
            for (var i = 0; i < count; i++)
            {
                yield return Wait.Until(static () => StatSelector.instance is not null && GameManager.Instance is not null);
                ShowSelection(string.Create(CultureInfo.InvariantCulture, $"{i + 1}/{count}"));
                StatSelector.instance!.IsFollowed = i + 1 < count;
                StatSelector.instance.LoadingPanel(false);
                yield return Wait.Until(static () => GameManager.Instance is not { IsGameStopped: true });
                yield return default;
            }
            ShowSelection("");
            isPreparingDungeonStart = false;
            InGameUI.instance?.CancelInvoke(nameof(InGameUI.StartDungeon)); // it would cut the countdown of quick fingers short
            InGameUI.instance?.DungeonAnimator();
            yield return Wait.Seconds(CountdownTime);
            InGameUI.instance?.StartDungeon();
        }
        isPreparingDungeonStart = false;
        preDungeonSelectionRoutine = null;
    }

    private void ShowSelection(string text)
    {
        preDungeonSelectionText?.Text = text;
    }

    public bool HandleDungeonSuccess() => StartOutcomeFlow(true);
    public bool HandleDungeonFail() => StartOutcomeFlow(false);

    /// <summary>False when the outcome is decided already.</summary>
    public bool StartOutcomeFlow(bool isSuccess)
    {
        if (_isDecided) return false;
        _isDecided = true;
        if (InGameUI.instance is { } screen)
        {
            screen.Run.TryDecide(isSuccess ? RunOutcome.Won : RunOutcome.Lost); // the winner cannot fall any more
            screen.Run.End();
            screen.pauseButton?.Visible = false; // there is nothing left to leave
        }
        if (isSuccess)
        {
            _owedWin = OwedRewards.Add(1f, static _ => DungeonHandler.NotifySuccess(), static _ => DungeonHandler.ForeseeSuccess());
            SaveManager.Instance?.RequestSaveAtOnce();
        }
        outcomeRoutine = StartRoutine(Resolve(isSuccess));
        return true;
    }

    private IEnumerator<Wait> Resolve(bool isSuccess)
    {
        if (isSuccess)
        {
            SwitchToPlayerCamera();
            PlayerBehaviour.Instance?.Complete();
            AudioManager.Instance?.Play("victory");
        }
        else SwitchToEnemyCamera();
        ApplyOutcomeSlowMotion();
        var delay = isSuccess ? successNotifyDelay : failNotifyDelay;
        if (delay > 0f) yield return Wait.RealSeconds(delay);
        RestoreNormalTimeScale();
        Log.Info("isSuccess=" + isSuccess);
        if (isSuccess)
        {
            if (PlayerBehaviour.Instance is { } winner) FxManager.instance?.ConfettiPlay(winner.Transform.Position + Vector3.UnitY);
            _owedWin?.PayRest();
        }
        else DungeonHandler.NotifyFail();
        outcomeRoutine = null;
    }

    public void SwitchToPlayerCamera() => SwitchCamera(playerCam);
    public void SwitchToEnemyCamera() => SwitchCamera(enemyCam);

    public static void SwitchCamera(VirtualCamera? camera)
    {
        if (camera.Live() is null) return;
        foreach (var view in CamFollower.Instance?.camSetter ?? []) view.SetPriority(0); // those of the ring would win
        camera!.Priority = OutcomePriority;
    }

    public void ApplyOutcomeSlowMotion() => GameSpeedController.SetSceneTimeScale(Math.Clamp(outcomeTimeScale, 0.01f, 1f));
    public static void RestoreNormalTimeScale() => GameSpeedController.SetSceneTimeScale(1f);
}
