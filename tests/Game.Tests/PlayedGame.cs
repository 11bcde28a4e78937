using Korvane.Game;

namespace Korvane.Tests;

/// <summary>The whole game without a window, from its start on, with enemies that fall at a touch.</summary>
public sealed class PlayedGame : IDisposable
{
    private const string Easy = """
        {"enemyCountStart":"2","enemyCountStageMultiplier":"0","enemyHPStart":"1","enemyDamageStart":"0.01",
         "bossHPStart":"1","bossDamageStart":"0.01","bossHpMultiplierFromLastEnemy":"1"}
        """;

    private readonly TestWorld _world = new();

    public PlayedGame(Action? prepare = null)
    {
        RemoteConfig.Reset();
        RemoteConfig.GetInstance().Override(Easy);
        GameBoot.Start();
        prepare?.Invoke();
        // The very first start goes straight into a run; most tests begin in the menu.
        SaveLoadManager.SetTutorial("Firslogin", 1);
        Loop.Run(1f);
        if (DailyRewardController.Instance is not { IsPanelOpen: true } greeting) return;
        greeting.ClosePanel();
        Loop.Run(0.3f);
    }

    /// <summary>The test store of the developers. For the preparation: the shop looks for it in its first frame.</summary>
    public static void OpenStore() => ShopManager.Instance!.store = new LocalStore { IsOpen = true };

    public InGameUI Screen => InGameUI.instance!;
    public List<string> Errors => _world.Log.FindAll(l => l.StartsWith("error", StringComparison.Ordinal));
    public static float Balance(CurrencyTypes type) => CurrenciesHandler.GetInstance()!.GetAmount(type);

    public static void Tap(string name)
    {
        Loop.Run(0.1f);
        var found = UiSystem.Find(name);
        Assert.True(found is { IsCovered: false }, $"{name} cannot be tapped.");
        found.Value.Node.Object.GetInParents<Button>()!.Click();
    }

    public void RunUntil(Func<bool> condition, float atMost = 240f)
    {
        for (var t = 0f; t < atMost && !condition(); t += 0.5f)
        {
            Scene.Find<OfferCard>()?.CompleteStat(); // takes what is offered
            Loop.Run(0.5f, 1f / 30f);
        }
        Assert.True(condition(), "It took too long.");
    }

    public void Win()
    {
        if (!Screen.levelStarted) Screen.StartLevel();
        RunUntil(() => Screen.levelCompletePanel!.Visible);
    }

    public void Lose()
    {
        if (!Screen.levelStarted) Screen.StartLevel();
        Loop.Run(3f);
        RunUntil(static () => !GameManager.Instance!.IsGameStopped);
        RunUntil(() =>
        {
            HpBehaviour.Instance!.SetHpValue(1e6f, null); // a shield swallows the first blow
            return Screen.Run.Outcome == RunOutcome.Lost;
        });
        RunUntil(() => Screen.levelFailPanel!.Visible);
    }

    public void BackToMenu()
    {
        if (Screen.Run.Outcome == RunOutcome.Lost) Screen.LoadBaseSceneAfterFailInterstitial();
        else Screen.SkipDoubleLoot();
        WaitForMenu();
    }

    public void WaitForMenu()
    {
        RunUntil(() => !Screen.levelStarted && !Screen.isLoading);
        Loop.Run(1f); // the cover opens
    }

    public void Dispose()
    {
        _world.Dispose();
        RemoteConfig.Reset();
    }
}
