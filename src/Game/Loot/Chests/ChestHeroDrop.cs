/*
 * Draws one reward card, which ChestHeroEarnedPanel spawns and fills. LoadHero clears the card,
 * then sets decorations, amount and picture; LoadCurrency takes the same path as a whole hero of
 * rarity SR. The static helpers accept missing parts, so a card may lack some of them.
 */
namespace Korvane.Game.Loot;

/// <summary>One card of a hero chest: a hero, a shard of one, or currency.</summary>
public class ChestHeroDrop : Component
{
    /// <summary>
    /// The order matters: ChestHeroEarnedPanel compares these values to find the best card and adds
    /// the number to a rarity.
    /// </summary>
    public enum DropRarity { SR, SSR, UR }

    public UiNode? iconBG, shardIconBG;
    public Picture? icon, shardicon;
    public UiNode[] srObjects = [], ssrObjects = [], urObjects = [];
    public Label? textAmount;

    public void LoadHero(string heroIcon, int amount, DropRarity rarity, bool isShard)
    {
        // Hero and shard use different pictures and backgrounds, so a card reused from one to the
        // other would show both without this.
        Clear();
        SetRarityObjects(rarity);
        SetAmount(amount);
        SetImage(isShard ? shardicon : icon, heroIcon);
        SetActive(isShard ? shardIconBG : iconBG, true);
    }

    public void LoadCurrency(string currencyIcon, int amount) => LoadHero(currencyIcon, amount, DropRarity.SR, isShard: false);

    public void Clear()
    {
        SetImage(icon, "");
        SetImage(shardicon, "");
        SetActive(iconBG, false);
        SetActive(shardIconBG, false);
        foreach (var decorations in (UiNode[][])[srObjects, ssrObjects, urObjects]) SetObjectsActive(decorations, false);
        textAmount?.Text = "";
    }

    public void SetRarityObjects(DropRarity rarity)
    {
        SetObjectsActive(srObjects, rarity == DropRarity.SR);
        SetObjectsActive(ssrObjects, rarity == DropRarity.SSR);
        SetObjectsActive(urObjects, rarity == DropRarity.UR);
    }

    public void SetAmount(int amount)
    {
        textAmount?.Text = $"x{Math.Max(0, amount)}";
    }

    public static void SetImage(Picture? image, string sprite)
    {
        if (image is null) return;
        image.Sprite = sprite;
        // An empty sprite name hides the picture.
        image.Visible = sprite.Length > 0;
    }

    public static void SetActive(UiNode? target, bool on)
    {
        target?.Visible = on;
    }

    public static void SetObjectsActive(UiNode[] targets, bool on)
    {
        foreach (var target in targets) SetActive(target, on);
    }
}
