namespace Korvane.Game.Run;

/// <summary>The run screen: starts, ends and pays a run, and prepares the next one in place.</summary>
public class InGameUI : Component
{
    private static InGameUI? _instance;

    public bool isSceneDungeon, isSceneGaint;
    public bool levelStarted, levelFinished;

    /// <summary>Decided by the boss's or the fighter's death, long before <see cref="levelFinished"/>; open again with the next run.</summary>
    public RunOutcome Outcome { get; private set; }
    public InGameUIMenuController? menuController;

    public static InGameUI? instance => Scene.Cached(ref _instance);

    /// <summary>The selected tab of the menu; 2 is the fight, 0 also stands for a scene without a menu.</summary>
    public int lastMenuID => menuController.Live()?.lastMenuID ?? 0;

    /// <summary>Only the first outcome of a run counts: false for every later one, which then must do nothing.</summary>
    public bool TryDecide(RunOutcome outcome)
    {
        if (Outcome != RunOutcome.Open) return false;
        Outcome = outcome;
        return true;
    }

    public void StartLevel() { }
    public void StartLevel(int energyCost) { }
    public void StartDungeon() { }
    public void DungeonAnimator() { }

    // What the arena reports
    public int GetCollectedRunRewardAmount(float baseAmount, CurrencyTypes currencyType) => (int)MathF.Round(Math.Max(0f, baseAmount));
    public void RegisterRunCurrencyReward(CurrencyTypes type, float amount) { }
    public void RegisterImmediatelyGrantedRunCurrencyReward(CurrencyTypes type, float amount) { }
    public void RegisterRunEnergyReward(int baseAmount, int amount) { }
    public void CollectedChestSave(ChestTypes chestType, int amount) { }
    public void BossDiePos(Transform? posBoss) { }
    public void SpawnBossCompletionCoinsImmediately(Vector3 worldPosition) { }
    public void SpawnBossCompletionChestImmediately(Vector3 worldPosition) { }
    public void SpawnBossCompletionRewardsImmediately() { }

    /// <summary>The steps of a won run; the caller starts them.</summary>
    public IEnumerator<Wait> LevelComplete() { yield break; }

    /// <summary>The steps of a lost run; the caller starts them.</summary>
    public IEnumerator<Wait> LevelFail() { yield break; }
    public void OnCompletePanelBeforeDoubleLoot() { }

    public void ChangeScene(string sceneName) { }
    public void RefreshTalentMenuUnlockState() { }
    public void SetMenuButtonsLocked(bool isLocked) { }
    public void RefreshStageIndicatorVisibility() { }
    public void RefreshBackgroundMusicState(bool forceRestart) { }
}
