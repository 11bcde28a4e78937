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

public class DungeonHPController : Component
{
    private static DungeonHPController? _instance;

    public static DungeonHPController? Instance => Scene.Cached(ref _instance);

    public void SetPlayerHp(float hp, float maxHp) { }
}

public class DungeonZombieHPController : Component
{
    private static DungeonZombieHPController? _instance;

    public static DungeonZombieHPController? Instance => Scene.Cached(ref _instance);

    public void SetPlayerHp(float hp, float maxHp) { }
}

public class DungeonEnemyPetHPController : Component
{
    private static DungeonEnemyPetHPController? _instance;

    public static DungeonEnemyPetHPController? Instance => Scene.Cached(ref _instance);

    public void SetPlayerHp(float hp, float maxHp) { }
}
