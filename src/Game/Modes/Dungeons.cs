namespace Korvane.Game.Modes;

/// <summary>Knows the dungeons and which one is being played.</summary>
public class DungeonHandler : Component
{
    private static DungeonHandler? _instance;

    public static DungeonHandler? instance => Scene.Cached(ref _instance);

    public static bool IsActiveDungeonPlayerPunchDisabled() => false;
    public void RefreshDungeonsForSoftRestart() { }

    /// <summary>One that its chapter has opened and for which there is a ticket.</summary>
    public bool HasEnterableDungeon() => false;
}

/// <summary>The course of a dungeon run.</summary>
public class DungeonGameController : Component
{
    private static DungeonGameController? _instance;

    public static DungeonGameController? Instance => Scene.Cached(ref _instance);

    /// <summary>While upgrades are offered before the run.</summary>
    public bool ShouldBlockDungeonStart => false;

    public bool HandleDungeonFail() => false;
}
