namespace Korvane.Game.Combat;

/// <summary>Shows the worn items on a figure of the player, and its grey look.</summary>
public class PlayerCostumeController : Component
{
    public void OpenItem(ItemSlot slot, int id, bool isStart) { }
    public void CloseItem(ItemSlot slot, int id) { }
    public void SetMaterialsGray() { }
    public void SetMaterialsRegular() { }
}
