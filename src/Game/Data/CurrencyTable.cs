/*
 * Lists the currencies with their display names, and gives each an icon name and a function that
 * makes its pickup in the world. Create builds new entries on each call by way of Of.
 */
namespace Korvane.Game.Data;

/// <summary>Names, icons and pickups of all currencies. Icons bear the name of the value.</summary>
public static class CurrencyTable
{
    /// <summary>
    /// Nine of the eleven share the gem mesh or the coin mesh with another entry and differ in the
    /// tint alone or in name and tint.
    /// </summary>
    public static CurrenciesHandler.Currency[] Create() =>
    [
        Of(CurrencyTypes.Coins, "Coins", MeshNames.Coin, 0xFFC928),
        Of(CurrencyTypes.Gem, "Talent Gems", MeshNames.Gem, 0x3FD8FF),
        Of(CurrencyTypes.Diamond, "Diamonds", MeshNames.Gem, 0xE8F6FF),
        Of(CurrencyTypes.Cubes, "Ember", MeshNames.Cube, 0x59E1FF),
        Of(CurrencyTypes.RedGem, "Item Gems", MeshNames.Gem, 0xFF4D5E),
        Of(CurrencyTypes.PetGem, "Pet Gems", MeshNames.Gem, 0xFF9A2E),
        Of(CurrencyTypes.ShopGem, "Crystals", MeshNames.Gem, 0xB45CFF),
        Of(CurrencyTypes.RingCurrency, "Ring Gems", MeshNames.Gem, 0x3D7BFF),
        Of(CurrencyTypes.CollectibleCurrency, "Collector Gems", MeshNames.Gem, 0x4FE08A),
        Of(CurrencyTypes.EventPassCurrency, "Event Stars", MeshNames.Gem, 0xFF6BC1),
        Of(CurrencyTypes.HeroExpToken, "Hero Tokens", MeshNames.Coin, 0xC9B7FF),
    ];

    /// <summary>
    /// The icon is the name of the enum member, so renaming a member also changes the picture that
    /// is looked up. No pickup is made here: the function keeps mesh and tint and creates one each
    /// time it is called with a parent.
    /// </summary>
    private static CurrenciesHandler.Currency Of(CurrencyTypes type, string name, string mesh, uint tint) => new()
    {
        type = type, name = name, icon = type.ToString(),
        pickupTemplate = parent => DroppedPickup.Create(parent, mesh, tint),
    };
}
