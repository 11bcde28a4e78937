namespace Korvane.Game.Data;

/// <summary>The dungeons, in the order of their cards. The name is also that of the scene and of the save entry.</summary>
public static class DungeonTable
{
    public const string Car = "Scrap Yard", Duel = "Rubber Duel", Zombies = "Zombie Night", Pets = "Beast Pit";

    public static List<DungeonInfo> Create() =>
    [
        new()
        {
            dungeonName = Car, dungeonIcon = "dungeon-car", rewardedType = RewardedType.claimDungeon1, unlockChapterCount = 1,
            uniqueReward = Of(CurrencyTypes.RedGem, "Item Gems", 30), rewards = [Of(CurrencyTypes.Coins, "Coins", 400)],
            rewardMultiplierPerLevel = 1.1f, baseSkipGlobalPower = 600f, skipGlobalPowerIncreasePerLevel = 150f,
        },
        new()
        {
            dungeonName = Duel, dungeonIcon = "dungeon-duel", rewardedType = RewardedType.claimDungeon2, unlockChapterCount = 2,
            uniqueReward = Of(CurrencyTypes.Gem, "Talent Gems", 30), rewards = [Of(CurrencyTypes.Coins, "Coins", 400)],
            rewardMultiplierPerLevel = 1.1f, baseSkipGlobalPower = 900f, skipGlobalPowerIncreasePerLevel = 200f,
        },
        new()
        {
            dungeonName = Zombies, dungeonIcon = "dungeon-zombies", rewardedType = RewardedType.claimDungeon3, unlockChapterCount = 4,
            uniqueReward = Of(CurrencyTypes.RingCurrency, "Ring Gems", 30), rewards = [Of(CurrencyTypes.Coins, "Coins", 400)],
            rewardMultiplierPerLevel = 1.1f, baseSkipGlobalPower = 1200f, skipGlobalPowerIncreasePerLevel = 250f,
        },
        new()
        {
            dungeonName = Pets, dungeonIcon = "dungeon-pets", rewardedType = RewardedType.claimDungeon4, unlockChapterCount = 5,
            uniqueReward = Of(CurrencyTypes.PetGem, "Pet Gems", 30), rewards = [Of(CurrencyTypes.Coins, "Coins", 400)],
            rewardMultiplierPerLevel = 1.1f, baseSkipGlobalPower = 1500f, skipGlobalPowerIncreasePerLevel = 300f,
        },
    ];

    private static RewardEntry Of(CurrencyTypes type, string name, int amount) =>
        new() { item = new CurrencyReward { rewardName = name, icon = type.ToString(), targetCurrency = type }, amount = amount };
}
