namespace Korvane.Game.Profile;

/// <summary>The names are part of stored keys.</summary>
public enum CurrencyTypes
{
    Coins, Gem, Diamond, Cubes, RedGem, PetGem, ShopGem, RingCurrency, CollectibleCurrency, EventPassCurrency, HeroExpToken,
}
