namespace Korvane.Game.Loot;

/// <summary>Every item that can be owned.</summary>
public class ItemDB
{
    public class Item
    {
        public ItemSlot slot;
        public int id;
    }
}
