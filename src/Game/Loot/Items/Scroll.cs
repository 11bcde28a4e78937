/*
 * Reads and changes the count directly in SavePrefs under a key made from the slot; label and
 * badge follow only when SetText is called.
 */
namespace Korvane.Game.Loot;

/// <summary>The counter of upgrade scrolls for one kind of item, with its badge.</summary>
public sealed class Scroll(ItemSlot slot)
{
    public ItemSlot slot = slot;
    public UiNode? badge;
    public Label? countText;

    /// <summary>
    /// The Gloves slot gives Gloves_SCROLL, so renaming a slot loses its count.
    /// </summary>
    public string GetName() => slot + "_SCROLL";
    public int GetScrollCount() => SavePrefs.GetInt(GetName());
    public void SaveScroll(int count) => SavePrefs.SetInt(GetName(), count);
    public void AddScroll(int count) => SaveScroll(GetScrollCount() + count);
    public void UseScroll(int count) => SaveScroll(GetScrollCount() - count);

    public void SetText()
    {
        var count = GetScrollCount();
        countText?.Text = $"x{count}";
        badge?.Visible = count > 0;
    }
}
