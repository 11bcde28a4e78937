namespace Korvane.Game.Scenes;

/// <summary>The encounter of each dungeon. One without an encounter has no scene yet and cannot be entered.</summary>
public static class DungeonScenes
{
    public static void Define()
    {
        Add(DungeonTable.Car, DungeonCarSet.Build);
        Add(DungeonTable.Duel, EncounterSets.BuildDuel);
        Add(DungeonTable.Zombies, EncounterSets.BuildHorde);
        Add(DungeonTable.Pets, EncounterSets.BuildPets);
    }

    private static void Add(string dungeon, Action<DungeonArena> encounter) => Scene.Define(dungeon, () => DungeonArena.Build(encounter));
}
