using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>
/// The run screen: it starts a run, ends it, pays it and prepares the next one in place.
/// The other files of the class hold the ends of a run, its rewards, the panels and the way to the next run.
/// </summary>
public partial class InGameUI : Component
{
    private const string FirstLaunchFlag = "Firslogin", StartTryCountKey = "startTryCount";

    private static InGameUI? _instance;

    /// <summary>A chapter's run shares its scene with the menu; the others have their own.</summary>
    public RunKind kind { get => Run.Kind; init => Run = new CurrentRun(value); }
    public CurrentRun Run { get; private init; } = new(RunKind.Chapter);
    public bool isSceneDungeon => kind == RunKind.Dungeon;
    public bool isSceneGaint => kind == RunKind.Giant;

    public UiNode? tapToStartPanel, dungeontapToStartPanel, pauseButton, bottomMenues;

    /// <summary>What belongs to the fight alone: shown while a run is on.</summary>
    public UiNode? runPanel;

    /// <summary>What is there between runs on every tab.</summary>
    public UiNode? menuPanel;

    /// <summary>The player's balances: in the menu, and at the end of a run, where the rewards fly to them.</summary>
    public UiNode? balances;

    /// <summary>The best progress in the present chapter.</summary>
    public KitBar? bestBar;

    /// <summary>The energy counter.</summary>
    public UiNode? enemyMenuParent;

    public Label? stageText;
    public PausePanel? pausePanel;
    public Animator? animBackCounter;

    /// <summary>Energy of a run that is started without choosing a multiplier.</summary>
    public int energyPerLevel = 5;
    public InGameUIMenuController? menuController;

    public bool levelStarted => Run.IsStarted;
    public bool levelFinished => Run.IsOver;

    /// <summary>From the first step of a restart or a scene change until the screen is uncovered again.</summary>
    public bool isLoading { get; private set; }

    public static InGameUI? instance => Scene.Cached(ref _instance);

    /// <summary>The selected tab of the menu; 2 is the fight, 0 also stands for a scene without a menu.</summary>
    public int lastMenuID => menuController.Live()?.lastMenuID ?? 0;

    internal bool IsBaseScene => kind == RunKind.Chapter;

    /// <summary>A dungeon or the giant: nothing is sold there.</summary>
    public static bool IsModeScene => instance is { IsBaseScene: false } || GameManager.Instance is { isDungeonScene: true };

    /// <summary>From then on a run costs energy, and the shop is open.</summary>
    public static bool AreFreeRunsOver => SavePrefs.GetInt(StartTryCountKey) >= Unlocks.FreeRuns;
    private static bool IsEnergyUnlocked => SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey);

    private void HandleDecided(RunOutcome outcome)
    {
        if (Run.IsPaidByLevel) return;
        if (outcome == RunOutcome.Won) EarnVictory();
        OweRunRewards();
        SaveManager.Instance?.RequestSaveAtOnce();
    }

    protected override void OnCreate()
    {
        _instance = this;
        Run.Decided += HandleDecided;
        menuController ??= InGameUIMenuController.instance;
    }

    protected override void Start()
    {
        GameSpeedController.SetSceneTimeScale(1f);
        AudioManager.Instance?.ResetBackgroundLowPass(); // the last scene may have been left behind a muffled pause
        LoadingPanelHandler.Instance?.Cover(false);
        if (Transition.Instance is { IsClosed: true } transition) transition.PlayOff();
        if (Run.IsPaidByLevel) Invoke(nameof(StartDungeon), StartDungeon, 3.5f);
        else if (isSceneGaint)
        {
            Run.Start();
            GameManager.Instance?.LightsActivity(true);
            RefreshBackgroundMusicState(false);
            PlayerStatSkillUIControl.Instance?.LevelStartedForSkillUI();
        }
        else
        {
            StatSelector.RenewClaims(); // a dungeon used them up, or a run that the program did not outlive
            menuController?.Initialize(this);
            menuController?.InitializeDefaultState(InGameUIMenuController.FightMenuIndex);
            RefreshBackgroundMusicState(true);
            GameManager.Instance?.LightsActivity(false);
            if (!SaveLoadManager.GetTutorial(FirstLaunchFlag))
            {
                StartLevel();
                SaveLoadManager.SetTutorial(FirstLaunchFlag, 1);
            }
        }
        ShowEnergy();
        FailBtnVisualizer();
        StageWriter();
    }

    public void StartLevel() => StartLevel(energyPerLevel);

    /// <summary>Starts a run once. Energy is charged as soon as that feature is open; without enough of it nothing starts.</summary>
    public void StartLevel(int energyCost)
    {
        if (levelStarted || isLoading) return;
        // The giant has its own daily entries.
        if (!isSceneGaint)
        {
            if (!IsEnergyUnlocked) SavePrefs.SetInt(StartTryCountKey, SavePrefs.GetInt(StartTryCountKey) + 1);
            else if (EnergyHandler.GetInstance() is { } energy && !energy.UseEnergy(energyCost))
            {
                NoEnergyPanel.Open();
                return;
            }
        }
        if (IsBaseScene) GameManager.Instance?.statDB.ReadGuaranteedSkill();
        Run.Start(ResolveSelectedRunRewardMultiplier());
        _areRewardActionsLocked = _isBaseSceneRequested = false;
        OweRunRewards();
        AudioManager.Instance?.Play("bell");
        GameSpeedController.Instance?.ApplySpeedPreference();
        SendLevelEvents(Orvanta.LevelStarted);
        tapToStartPanel?.Visible = false;
        bottomMenues?.Visible = false;
        pauseButton?.Visible = true;
        PlayerStatSkillUIControl.Instance?.hideShowButton?.SetActive(true);
        QuestPanelHandler.Instance?.SetMenuPanelVisible(false);
        GameManager.Instance?.ringCameraController?.SwitchToGameplayCamera(-1f);
        GameManager.Instance?.LightsActivity(true);
        RefreshStageIndicatorVisibility();
        RefreshBackgroundMusicState(false);
        PlayerStatSkillUIControl.Instance?.LevelStartedForSkillUI();
    }

    public void StartDungeon()
    {
        if (levelStarted || DungeonGameController.Instance is { ShouldBlockDungeonStart: true }) return;
        Run.Start();
        GameSpeedController.Instance?.ApplySpeedPreference();
        dungeontapToStartPanel?.Visible = false;
    }

    /// <summary>Counts a dungeon in.</summary>
    public void DungeonAnimator() => animBackCounter?.SetTrigger(AnimatorHashHolder.PopHash);

    private static float ResolveSelectedRunRewardMultiplier() =>
        IsEnergyUnlocked && GameEnergyController.Instance is { } selector ? Math.Max(1f, selector.CurrentMultiplier) : 1f;

    private void SendLevelEvents(Action<int, string, Params?> send)
    {
        if (isSceneGaint) return;
        var level = SaveLoadManager.GetFakeChapter() + 1;
        send(level, level.ToString(CultureInfo.InvariantCulture), null);
    }

    private void ShowEnergy() => enemyMenuParent?.Visible = IsEnergyUnlocked;

    private void StageWriter()
    {
        var chapter = SaveLoadManager.GetChapter();
        stageText?.Text = string.Create(CultureInfo.InvariantCulture, $"Stage-{chapter + 1}");
        if (bestBar is null) return;
        var best = SaveLoadManager.GetChapterHighScore(chapter);
        bestBar.Visible = best >= 0.01f;
        bestBar.Value = best;
        bestBar.Text = string.Create(CultureInfo.InvariantCulture, $"Best {MathF.Floor(best * 100f)}%");
    }

    private static bool IsPaused => GameSpeedController.Instance is { IsPaused: true };

    private static void SetPaused(bool isPaused)
    {
        if (GameSpeedController.Instance is { } speed) speed.IsPaused = isPaused;
        else GameSpeedController.SetSceneTimeScale(isPaused ? 0f : 1f);
    }

    /// <summary>A level gained or a knockout just before the pause holds its breath on after it.</summary>
    private bool _wasMuffled;

    public void PauseGame()
    {
        if (isLoading || IsPaused) return;
        pausePanel?.Open(Run);
        AudioManager.Instance?.Play("buttonClick");
        _wasMuffled = AudioManager.Instance is { IsMuffled: true };
        AudioManager.Instance?.LevelUpFadeIn(true);
        SetPaused(true);
    }

    public void ResumeGame()
    {
        if (!IsPaused) return;
        pausePanel?.Close();
        SetPaused(false);
        if (!_wasMuffled) AudioManager.Instance?.LevelUpFadeOut();
        AudioManager.Instance?.Play("buttonClick");
    }

    public void RestorePurchase()
    {
        if (ShopManager.Instance is not { } shop)
        {
            Log.Error("[InGameUI] ShopManager.Instance is null! Cannot restore purchases.");
            return;
        }
        shop.RestorePurchases();
        ResumeGame();
    }

    public void RefreshTalentMenuUnlockState() => menuController?.RefreshTalentMenuUnlockState();
    public void SetMenuButtonsLocked(bool isLocked) => menuController?.SetMenuButtonsLocked(isLocked);
    public void OpenTalentMenu() => menuController?.OpenTalentMenu();

    private bool IsFightShown => levelStarted && (lastMenuID == InGameUIMenuController.FightMenuIndex || isSceneGaint);

    public void RefreshStageIndicatorVisibility()
    {
        runPanel?.Visible = IsFightShown;
        menuPanel?.Visible = !levelStarted;
        balances?.Visible = !levelStarted;
        StageInducator.instance?.SetStageSliderVisible(IsFightShown);
    }

    public void RefreshBackgroundMusicState(bool forceRestart)
    {
        if (IsFightShown) AudioManager.Instance?.PlayFightBackgroundMusic(forceRestart);
        else AudioManager.Instance?.PlayMenuBackgroundMusic(forceRestart);
    }

    protected override void Update()
    {
        if (Keys.WasPressed(Key.Escape) && TextField.Focused is null && !FilmScreen.IsOpen)
        {
            if (IsPaused) ResumeGame();
            else if (levelFinished) BackKey.Press(); // from a window over the result, which has its own way on
            else if (pausePanel is { IsOpen: true }) PauseGame(); // it was just leaving
            else if (!BackKey.Press() && !BackKey.TapIfFree("Pause") && !BackKey.TapIfFree("Settings")
                && StatSelector.instance is { IsOpen: true }) PauseGame(); // an offer covers the button
        }
        if (levelStarted && Developer.Pressed(Key.F)) PlayerBehaviour.Instance?.Dead(); // each kind of fight is lost in its own way
        if (!Developer.Pressed(Key.Space) || CurrenciesHandler.GetInstance() is not { } currencies) return;
        currencies.UpdateCurrency(1000L, CurrencyTypes.Coins);
        currencies.UpdateCurrency(1000L, CurrencyTypes.RingCurrency);
        currencies.UpdateCurrency(100L, CurrencyTypes.Gem);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused && levelStarted && Run.Outcome == RunOutcome.Open) PauseGame();
    }
}
