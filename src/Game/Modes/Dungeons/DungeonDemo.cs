/*
 * Listens to the events of DungeonHandler and has GameManager load the chosen dungeon's scene on
 * entering and the fight scene on leaving; success and failure are only logged here. It also
 * offers Success and Fail, to scene controls and to developer keys, as ways to force a result.
 */
namespace Korvane.Game.Modes;

/// <summary>Turns entering and leaving a dungeon into scenes. One stands in the menu's scene, one in that of each dungeon.</summary>
public class DungeonDemo : Component
{
    /// <summary>
    /// Kept from Start so that OnDestroy detaches from the same handler; null where a scene has
    /// none, while the static events work regardless.
    /// </summary>
    private DungeonHandler? _handler;

    protected override void Start()
    {
        _handler = DungeonHandler.GetInstance();
        _handler?.OnDungeonEnter += HandleDungeonEnter;
        DungeonHandler.OnDungeonSuccess += HandleDungeonSuccess;
        DungeonHandler.OnDungeonFail += HandleDungeonFail;
        DungeonHandler.OnDungeonExit += HandleDungeonExit;
    }

    protected override void OnDestroy()
    {
        _handler?.OnDungeonEnter -= HandleDungeonEnter;
        DungeonHandler.OnDungeonSuccess -= HandleDungeonSuccess;
        DungeonHandler.OnDungeonFail -= HandleDungeonFail;
        DungeonHandler.OnDungeonExit -= HandleDungeonExit;
    }

    private void HandleDungeonEnter() => GameManager.Instance?.LoadDungeon(_handler?.CurrentDungeon?.dungeonInfo.dungeonName);
    private void HandleDungeonExit() => GameManager.Instance?.LoadDungeon(InGameUI.FightScene);
    private void HandleDungeonSuccess(DungeonInfo info, int level) => Log.Info($"Completed {info.dungeonName} at level {level}!");
    private void HandleDungeonFail() => Log.Info("Dungeon Failed!");

    protected override void Update()
    {
        if (!DungeonHandler.HasActiveDungeon()) return;
        if (Developer.Pressed(Key.W)) Success();
        if (Developer.Pressed(Key.L)) Fail();
    }

    /// <summary>For controls of the scene.</summary>
    public void Success()
    {
        // A controller plays its outcome flow and notifies after a delay, ignoring a second
        // verdict; without one the handler is notified at once.
        if (DungeonGameController.Instance is { } run) run.StartOutcomeFlow(true);
        else DungeonHandler.NotifySuccess();
    }

    public void Fail()
    {
        if (DungeonGameController.Instance is { } run) run.StartOutcomeFlow(false);
        else DungeonHandler.NotifyFail();
    }
}
