namespace Korvane.Game.Data;

/// <summary>What the fighter wears, by the place and the number of the item. The card of an item bears the same name.</summary>
public static class WornMeshNames
{
    /// <summary>The fighter with flat hair and no headband, for under a helmet.</summary>
    public const string FighterCapped = "fighter-capped";

    /// <summary>What he wears without an item.</summary>
    public const string OwnShorts = "worn-shorts-own", OwnShoes = "worn-shoes-own";

    private static readonly string[] Places = ["glove", "shorts", "helmet", "shoes"];

    /// <summary>Gloves are rigid, the right one here; everything else lies on the fighter's skeleton.</summary>
    public static string Of(ItemSlot slot, int id) => $"worn-{Places[(int)slot]}-{id}";
    public static string LeftGlove(int id) => Of(ItemSlot.Gloves, id) + "-left";
}
