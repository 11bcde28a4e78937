namespace Korvane.Game.Run;

/// <summary>The reward rows of the panels at the end of a run.</summary>
public enum EndGameRewardType
{
    Gold, Gem, RedGem, PetGem, ShopGem, ChestKeyCommon, ChestKeyEpic, Energy, ChestKeyCollectible, EventCurrency, RingCurrency,
}
