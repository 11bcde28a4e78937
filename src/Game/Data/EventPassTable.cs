using static Korvane.Game.Data.RewardTable;

namespace Korvane.Game.Data;

/// <summary>The event pass of three days. A run brings some ten stars, so its end takes a few runs a day.</summary>
public static class EventPassTable
{
    public static EventPassSO Create() => new()
    {
        battlePassNames = ["GOLDEN GLOVES", "NEON NIGHTS", "RUBBER RUMBLE", "IRON FISTS"],
        rewards =
        [
            Step(5, Of(CurrencyTypes.Gem), 10),
            Step(12, CommonKey, 1), // collector keys wait until there are chests for them
            Step(20, Energy, 5),
            Step(30, Of(CurrencyTypes.PetGem), 10),
            Step(42, Of(CurrencyTypes.ShopGem), 25),
            Step(55, EpicKey, 1),
            Step(70, Of(CurrencyTypes.Gem), 30),
            Step(85, Energy, 10),
            Step(100, CollectibleKey, 3),
            Step(120, Of(CurrencyTypes.PetGem), 20),
            Step(140, Of(CurrencyTypes.ShopGem), 50),
            Step(165, EpicKey, 2),
            Step(190, Of(CurrencyTypes.Gem), 60),
            Step(215, Energy, 20),
            Step(240, Of(CurrencyTypes.ShopGem), 100),
            Step(270, EpicKey, 5),
        ],
    };

    private static EventPassRewardEntry Step(int target, RewardItem item, int amount) =>
        new() { targetCurrencyValue = target, reward = new RewardEntry { item = item, amount = amount } };
}
