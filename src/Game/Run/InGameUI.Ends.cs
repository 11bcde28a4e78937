namespace Korvane.Game.Run;

// The two ends of a run. Both run on this screen: the boss and the fighter that start them may be gone before they are over.
public partial class InGameUI
{
    public UiNode? levelCompletePanel, levelFailPanel;

    /// <summary>Its children are the sad pictures of a lost run; one is shown.</summary>
    public UiNode? sadEmojisHolder;

    /// <summary>Longest wait for pickups in flight, and how long none may fly before the panel opens.</summary>
    public float failPanelCurrencyWaitTimeout = 4f, failPanelCurrencySettleDuration = 0.15f;

    private Transform? _bossPos;
    private Vector3 _bossRewardWorldPos;

    /// <summary>All the gold that the counter showed becomes the panel's gold row, which then turns into energy.</summary>
    private int GoldAtCompletion => Run.Earned[CurrencyTypes.Coins] + Run.ChapterCoins;

    /// <summary>What still has to be seen coming out of the boss.</summary>
    private Dictionary<CurrencyTypes, int> _bossPays = [];
    private readonly List<(ChestTypes Type, int Amount, OwedReward Owed)> _bossChests = [];
    private Routine? _ending;

    /// <summary>Where the boss's rewards come from: its body, or its last place once that is gone.</summary>
    public void BossDiePos(Transform? posBoss)
    {
        _bossPos = posBoss;
        if (posBoss is not null) _bossRewardWorldPos = posBoss.Position;
    }

    /// <summary>Won from the blow on. Only the pictures wait until the boss lies.</summary>
    private void EarnVictory()
    {
        _bossPays = Victory.Earn(Run);
        if (GameManager.Instance?.TryGetBossChestReward(out var type, out var amount) == true) OweBossChest(type, amount);
        if (!IsBaseScene) return;
        SendLevelEvents(Orvanta.LevelCompleted);
        Victory.FinishChapter(Run);
        IncrementalsController.Instance?.RefreshAll();
        ItemPanelHandler.Instance?.SetStatValues();
    }

    /// <summary>It is won now and drops when the boss lies.</summary>
    public void OweBossChest(ChestTypes type, int amount) => _bossChests.Add((type, amount, FxManager.OweChest(type, amount)));

    public void SpawnBossCompletionCoinsImmediately(Vector3 worldPosition) => ShowBossPay(CurrencyTypes.Coins, Above(worldPosition));

    public void SpawnBossCompletionChestImmediately(Vector3 worldPosition)
    {
        if (FxManager.instance is not { } effects) return;
        foreach (var (type, amount, owed) in _bossChests)
        {
            owed.Cancel(); // from here on the falling chest owes it
            effects.ChestDropAtPosition(Above(worldPosition), type, amount, 1f, bypassChestUnlock: true, spawnIndividualDrops: true);
        }
        _bossChests.Clear();
    }

    public void SpawnBossCompletionRewardsImmediately()
    {
        var from = Above(_bossPos is { Object.IsDestroyed: false } ? _bossPos.Position : _bossRewardWorldPos);
        ShowBossPay(CurrencyTypes.Gem, from);
        ShowBossPay(CurrencyTypes.RingCurrency, from);
    }

    private void ShowBossPay(CurrencyTypes type, Vector3 from)
    {
        if (_bossPays.Remove(type, out var amount) && amount > 0)
            CurrenciesHandler.GetInstance()?.Spawn3DCurrencyBossDie(amount, type, from, isFake: true);
    }

    private static Vector3 Above(Vector3 point) => point + new Vector3(0f, 1.5f, 0f);

    /// <summary>The steps of a won run; the caller starts them.</summary>
    public IEnumerator<Wait> LevelComplete() => End(RunOutcome.Won);

    /// <summary>The steps of a lost run; the caller starts them.</summary>
    public IEnumerator<Wait> LevelFail() => End(RunOutcome.Lost);

    private IEnumerator<Wait> End(RunOutcome outcome)
    {
        Run.TryDecide(outcome);
        if (Run.Outcome != outcome || _ending is not null) yield break;
        // An upgrade is of no use any more, and the last pickups must still fly.
        StatSelector.instance?.ForceCloseAndClear();
        GameManager.Instance?.StartGame();
        yield return Wait.For(_ending = StartRoutine(outcome == RunOutcome.Won ? Complete() : Fail()));
    }

    private IEnumerator<Wait> Complete()
    {
        Sounds.Intensity = AudioManager.CalmMusic; // the band plays its bar to the end first, which the fanfare would not like
        GameSpeedController.Instance?.ForceNormalSpeed();
        yield return Wait.For(WaitForPendingWorldRewardCollections());
        CamFollower.Instance?.ShakeCam(0.4f, 1.25f);
        runPanel?.Visible = false;
        StageInducator.instance?.SetStageSliderVisible(false); // it is still there when the boss fell before his entrance
        AudioManager.Instance?.LevelUpFadeInComplete();
        if (PlayerBehaviour.Instance is { } player)
        {
            player.Complete();
            GameManager.Instance?.ringCameraController?.SwitchToEndRunCamera(); // he cheers into it
            FxManager.instance?.ConfettiPlay(player.Transform.Position);
        }
        Run.End();
        GameSpeedController.SetSceneTimeScale(0.5f);
        yield return Wait.Seconds(0.4f);
        GameSpeedController.SetSceneTimeScale(1f);
        yield return Wait.Seconds(0.2f);
        ChestPanelHandler.Instance?.RefreshChests();
        FillCompletePanel();
        StageInducator.instance?.RefreshCompleteUnlockedText(Run.WonChapter);
        Open(levelCompletePanel);
    }

    private IEnumerator<Wait> Fail()
    {
        GameSpeedController.Instance?.ForceNormalSpeed();
        FailBtnVisualizer();
        SendLevelEvents(Orvanta.LevelFailed);
        ShowSadPicture();
        Run.End();
        // The giant's last blow is slowed down, and the fighter with it: the result waits until he lies.
        yield return Wait.Seconds(Run.Kind == RunKind.Giant ? 1.1f : 0.2f);
        yield return Wait.For(WaitForPendingWorldRewardCollections());
        ChestPanelHandler.Instance?.RefreshChests();
        FillFailPanel();
        if (StageInducator.instance is { } bar && EnemyCreator.instance is { } waves) bar.PlayFailState(waves.DisplayDeadEnemyCount, waves.DisplayStage);
        GameManager.Instance?.StopGame();
        pauseButton?.Visible = false;
        AudioManager.Instance?.PlayUnfiltered("knockout");
        Open(levelFailPanel);
        StartFailRewardMultiplierSequence();
        PlayerStatSkillUIControl.Instance?.panelObje?.Visible = false;
    }

    private void ShowSadPicture()
    {
        if (sadEmojisHolder is null) return;
        var pictures = sadEmojisHolder.Transform;
        var chosen = Rand.Range(0, pictures.ChildCount);
        for (var i = 0; i < pictures.ChildCount; i++) pictures.Child(i).Object.SetActive(i == chosen);
    }

    private IEnumerator<Wait> WaitForPendingWorldRewardCollections()
    {
        float waited = 0f, settled = 0f;
        while (waited < failPanelCurrencyWaitTimeout && settled < failPanelCurrencySettleDuration)
        {
            yield return default;
            if (IsPaused) continue;
            waited += Time.RealDelta;
            var isFlying = CurrenciesHandler.GetInstance() is { HasPendingWorldCurrencyCollections: true }
                || FxManager.instance is { HasPendingChestCollections: true };
            settled = isFlying ? 0f : settled + Time.RealDelta;
        }
    }
}
