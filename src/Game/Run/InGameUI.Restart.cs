namespace Korvane.Game.Run;

// The way to the next run. Menu and fight share a scene, so it is reset in place, behind the loading cover;
// other scenes are really loaded.
public partial class InGameUI
{
    public const string FightScene = "Fight Arena-1", GiantScene = "Giant Arena", TestScene = "Test Arena";

    private const float CoverTime = 0.5f;

    /// <summary>For a look at the new balances once the last reward has landed.</summary>
    private const float BalanceReadTime = 0.1f;

    public void RestartLevel()
    {
        if (!isLoading) StartRoutine(Restart());
    }

    public void LoadFightScene() => LoadCovered(FightScene);
    public void LoadSkillScene() => LoadCovered(TestScene);

    /// <summary>Takes one of the day's entries, if there is one left.</summary>
    public void LoadGiantScene()
    {
        if (isLoading || InGameUIMenuController.instance is not { } menu) return;
        if (!Scene.IsDefined(GiantScene)) ToastMessages.instance?.LoadToast("The giant is still on his way.", toastType.gray);
        else if (menu.TryConsumeGiantEntry()) LoadCovered(GiantScene);
    }

    /// <summary>The way into a dungeon.</summary>
    public void ChangeScene(string sceneName) => LoadCovered(sceneName);

    private void LoadCovered(string scene)
    {
        if (isLoading) return;
        if (Scene.IsDefined(scene)) StartRoutine(Load(scene));
        else Log.Error($"There is no scene \"{scene}\".");
    }

    private IEnumerator<Wait> Load(string scene)
    {
        CoverScreen();
        yield return Wait.RealSeconds(CoverTime);
        Scene.Load(scene);
    }

    private void CoverScreen()
    {
        isLoading = true;
        _panelSequence?.Stop(); // else its last icons would still fly over the menu
        SetPaused(false);
        GameSpeedController.SetSceneTimeScale(1f);
        AudioManager.Instance?.Play("buttonClick");
        ItemPanelHandler.Instance?.SaveOwnedItems();
        LoadingPanelHandler.Instance?.Cover(true);
    }

    private IEnumerator<Wait> NextRun()
    {
        if (_rewardsLandAt > Time.RealNow)
        {
            yield return Wait.Until(() => Time.RealNow > _rewardsLandAt
                || CurrenciesHandler.GetInstance() is not { HasPendingFloatingRewardSaveBatches: true });
            yield return Wait.RealSeconds(BalanceReadTime);
        }
        CoverScreen();
        yield return Wait.RealSeconds(CoverTime);
        AudioManager.Instance?.FadeOutBgMusic();
        // Only the fight's scene has a menu to go back to.
        if (IsBaseScene) yield return Wait.For(SoftRestart());
        else Scene.Load(FightScene);
    }

    private IEnumerator<Wait> Restart()
    {
        CoverScreen();
        // The pause panel is still there in the seconds between a kill and the panel it earns.
        _ending?.Stop();
        if (Run.Outcome == RunOutcome.Open) _owedRun?.Cancel();
        else _owedRun?.PayRest();
        yield return Wait.Seconds(1f);
        if (IsBaseScene) yield return Wait.For(SoftRestart());
        else Scene.Load(FightScene);
    }

    private IEnumerator<Wait> SoftRestart()
    {
        StatSelector.RenewClaims();
        yield return Wait.For(Wipe(closes: true));
        // One step a frame, in an order that matters: stats before hit points, the run's state last.
        foreach (var step in (Action[])[ResetScreen, ResetPickups, ResetBuild, ResetFighter, ResetWaves, ResetBars, ShowMenu, ResetView, ResetRewards, Finish])
        {
            Try(step);
            yield return default;
        }
        StageWriter();
        yield return Wait.For(Wipe(closes: false));
        isLoading = false;
    }

    private static IEnumerator<Wait> Wipe(bool closes)
    {
        if (Transition.Instance is not { } transition) yield break;
        var isDone = false;
        if (closes) transition.PlayOn(() => isDone = true);
        else transition.PlayOff(() => isDone = true);
        yield return Wait.Until(() => isDone);
    }

    /// <summary>A fault in one component must not leave the player before a covered screen.</summary>
    private static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(step.Method.Name, error);
        }
    }

    /// <summary>A part of the run was made ready for the next one. Whoever forgets one here carries its state along.</summary>
    public static event Action<IRunReset>? PartReset;

    private static void Reset(params ReadOnlySpan<IRunReset?> parts)
    {
        foreach (var part in parts)
        {
            if (part is null) continue;
            Try(part.ResetForNewRun);
            PartReset?.Invoke(part);
        }
    }

    private void ResetScreen()
    {
        OpenFeaturesOfFirstRuns();
        GameSpeedController.SetSceneTimeScale(1f);
        AudioManager.Instance?.ResetBackgroundLowPass();
        AudioManager.Instance?.ResetRunBackgroundMusicSelection();
        StatSelector.instance?.ForceCloseAndClear();
        Reset(StatSelector.instance);
        CancelInvoke();
        pausePanel?.Hide();
        levelFailPanel?.Visible = false;
        levelCompletePanel?.Visible = false;
        PlayerStatSkillUIControl.Instance?.hideShowButton?.SetActive(false);
        _ending?.Stop();
        _ending = null;
        Run.PutAway();
        _bossPos = null;
        _bossPays.Clear();
        foreach (var chest in _bossChests) chest.Owed.PayRest(); // the player did not wait for it to drop
        _bossChests.Clear();
        _bossRewardWorldPos = default;
    }

    private void OpenFeaturesOfFirstRuns()
    {
        if (!AreFreeRunsOver) return;
        if (!IsEnergyUnlocked)
        {
            SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
            AdManager.Instance?.EnergyUnlocked();
            ShowEnergy();
        }
        if (!SaveLoadManager.IsUnlocked(GameManager.ShopPanelUnlockKey)) SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
    }

    private static void ResetPickups() => CurrenciesHandler.GetInstance()?.ResetWorldCurrencyVisuals();

    private static void ResetBuild() =>
        Reset(ActiveSkillUpgradeSystem.Instance, ActiveUpgradeCardsVisualizer.Instance, PlayerStatController.instance);

    private static void ResetFighter()
    {
        Reset(HpBehaviour.Instance, PlayerBehaviour.Instance);
        SkillBehaviour.ResetAllForNewRun();
        Reset(SkillStarter.Instance, PlayerStatSkillUIControl.Instance, PetManager.Instance);
        PlayerStatSkillUIControl.Instance?.panelObje?.Visible = true;
    }

    private void ResetWaves()
    {
        Reset(Scene.Find<ComboCounter>(includeInactive: true), PowerBarBehaviour.Instance, EnemyCreator.instance);
        ResetPickups(); // the last enemies may have dropped some in the meantime
        FxManager.instance?.ClearNumbers();
        Run.Reopen();
    }

    private static void ResetBars()
    {
        Reset(StageInducator.instance, BossHPControl.instance);
        StageInducator.instance?.BossReset();
        QuestPanelHandler.Instance?.ResetQuestUIs();
        QuestPanelHandler.Instance?.SetMenuPanelVisible(false);
        ChestPanelHandler.Instance?.RefreshChests();
    }

    private void ShowMenu()
    {
        tapToStartPanel?.Visible = true;
        bottomMenues?.Visible = true;
        pauseButton?.Visible = true;
        menuController?.ForceMenuState(InGameUIMenuController.FightMenuIndex);
        ItemPanelHandler.Instance?.RefreshForSoftRestart();
        CollectiblesController.Instance?.RefreshCollectibleButtonUnlock();
        DungeonHandler.instance?.RefreshDungeonsForSoftRestart();
        Scene.Find<SceneEnvironmentControl>()?.SoftRestart();
        AllertController.RefreshAllForSoftRestart();
    }

    private static void ResetView()
    {
        if (GameManager.Instance is { } game)
        {
            game.LightsActivity(false);
            game.SetTalentMenuLight(false);
            game.SetBossLight(false);
        }
        if (CamFollower.Instance is { } cameras) cameras.SetCam(Cams.Cam2_RingCam, instantBlend: true);
        else GameManager.Instance?.ringCameraController?.ZoomIn(1);
        SkillHandler.Instance?.PanelButtonLocker();
        Reset(VignetteEffect.instance);
    }

    private void ResetRewards()
    {
        _owedRun?.Cancel();
        Run.ClearRewards();
        _areRewardActionsLocked = _isBaseSceneRequested = false;
        ResetPanels();
    }

    private void Finish()
    {
        GameSpeedController.Instance?.RefreshSpeedUpPanelState();
        GameEnergyController.Instance?.RefreshForSoftRestart();
        PiggyBankController.Instance?.RefreshForSoftRestart();
        Scene.Find<ChainOfferController>(includeInactive: true)?.RefreshChainOfferButtonState();
        menuController?.RefreshPiggyBankCounterState();
        RefreshStageIndicatorVisibility();
        RefreshBackgroundMusicState(false);
        SetMenuButtonsLocked(false);
        GameManager.Instance?.ResetRunStateForSoftRestart();
        LoadingPanelHandler.Instance?.Cover(false);
    }
}
