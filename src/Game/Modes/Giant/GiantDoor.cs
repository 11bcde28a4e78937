namespace Korvane.Game.Modes;

/// <summary>Leads from the menu to the giant, with the day's entries on it.</summary>
public static class GiantDoor
{
    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.GiantBtn = menu.Doors.Door(DoorGroup.Modes, "Giant", "yeti", "Giant");
        menu.giantCounter = door.Face.Block("pill", 84f, 64f, "Entries").At(Dock.TopRight, -14f, -10f).Text("", TextSize.Small, Kit.Gold, most: 70f);
        return new MenuPage(door, null);
    }
}
