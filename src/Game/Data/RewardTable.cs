namespace Korvane.Game.Data;

/// <summary>The kinds of rewards that offers give.</summary>
public static class RewardTable
{
    public static EnergyReward Energy => new() { rewardName = "Energy", icon = "energy" };
    public static KeyReward CommonKey => Key(ChestTypes.wood, "Common Key");
    public static KeyReward EpicKey => Key(ChestTypes.skull, "Epic Key");
    public static KeyReward CollectibleKey => Key(ChestTypes.collectible, "Collectible Key");

    /// <summary>Icons of currencies bear the name of the value.</summary>
    public static CurrencyReward Of(CurrencyTypes type) => new() { rewardName = type.ToString(), icon = type.ToString(), targetCurrency = type };

    /// <summary>All that remote values may name.</summary>
    public static List<RewardItem> All() =>
        [Energy, CommonKey, EpicKey, CollectibleKey, .. Enum.GetValues<CurrencyTypes>().Where(t => t != CurrencyTypes.Cubes).Select(Of)];

    private static KeyReward Key(ChestTypes type, string name) => new() { rewardName = name, icon = "key-" + type, chestType = type };
}
