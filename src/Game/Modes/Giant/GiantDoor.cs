namespace Korvane.Game.Modes;

/// <summary>Leads from the menu to the giant, with the day's entries on it.</summary>
public static class GiantDoor
{
    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.Doors.Door(DoorGroup.Modes, DoorNames.Giant, "yeti", "Giant");
        door.Clicked += static () => InGameUI.instance?.LoadGiantScene();
        return new MenuPage(door, null, static () => SaveLoadManager.IsUnlocked(InGameUIMenuController.GiantUnlockSaveKey))
        {
            Count = static () => GiantEntries.Left,
        };
    }
}
