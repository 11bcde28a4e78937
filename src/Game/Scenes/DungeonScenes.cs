namespace Korvane.Game.Scenes;

/// <summary>The encounter of each dungeon. One without an encounter has no scene yet and cannot be entered.</summary>
public static class DungeonScenes
{
    public static void Define()
    {
        Add(DungeonTable.Car, DungeonCarSet.Build);
    }

    private static void Add(string dungeon, Action<DungeonArena> encounter) => Scene.Define(dungeon, () => DungeonArena.Build(encounter));
}
