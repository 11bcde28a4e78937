/*
 * Keeps the records in memory and writes the whole list under one key after each addition or use.
 * GetJson has to run first, since a save before it would replace the stored list with what is in
 * memory.
 */
namespace Korvane.Game.Loot;

/// <summary>The scrolls of an older kind, stored as whole records.</summary>
public class ScrollDB
{
    private const string SaveKey = "ownedScrolls";

    public List<Scroll> scrolls = [];

    /// <summary>
    /// Inside ScrollDB this name hides the counter class Scroll of the same namespace.
    /// </summary>
    public class Scroll
    {
        public string icon = "", uIName = "", description = "";
        public ItemSlot slot;
        public int count;

        public Scroll() { }
        public Scroll(Scroll other) => (icon, uIName, description, slot, count) = (other.icon, other.uIName, other.description, other.slot, other.count);
        public int GetCount() => count;
    }

    public readonly record struct Reward(ItemSlot slot, int count);

    public Scroll? FindScroll(ItemSlot slot) => scrolls.Find(s => s.slot == slot);
    public int GetCount(ItemSlot slot) => FindScroll(slot)?.count ?? 0;

    public void AddScroll(Scroll scroll)
    {
        scrolls.Add(scroll);
        SaveScrolls();
    }

    public void UseScroll(ItemSlot slot, int amount)
    {
        if (FindScroll(slot) is not { } scroll) return;
        // Using 5 of 3 leaves 0; the emptied record stays in the list.
        scroll.count = Math.Max(0, scroll.count - amount);
        SaveScrolls();
    }

    public void SaveScrolls() => SaveJson();
    public void SaveJson() => new SerializedList<Scroll>(scrolls).Save(SaveKey);
    public void GetJson() => scrolls = SerializedList<Scroll>.LoadOrEmpty(SaveKey);
}
