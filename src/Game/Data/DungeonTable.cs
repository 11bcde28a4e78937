/*
 * Describes the four dungeons: what each pays, when it opens and how much power it takes to skip
 * it. Create lists them through Of, which fills in what they share, and Reward makes the entries
 * for coins and gems.
 */
namespace Korvane.Game.Data;

/// <summary>The dungeons, in the order of their cards. The name is also that of the scene and of the save entry.</summary>
public static class DungeonTable
{
    /// <summary>
    /// Create uses these constants as the dungeon names, so changing one also changes the key under
    /// which progress is saved.
    /// </summary>
    public const string Car = "Scrap Yard", Duel = "Rubber Duel", Zombies = "Zombie Night", Pets = "Beast Pit";

    /// <summary>All that the dungeons pay.</summary>
    public static readonly CurrencyTypes[] Currencies =
        [CurrencyTypes.Coins, CurrencyTypes.RedGem, CurrencyTypes.Gem, CurrencyTypes.RingCurrency, CurrencyTypes.PetGem];

    /// <summary>
    /// Each dungeon has a gem and a claim type of its own. A new one with another gem also needs
    /// that gem in Currencies, which is a separate list.
    /// </summary>
    public static List<DungeonInfo> Create() =>
    [
        Of(Car, "dungeon-car", RewardedType.claimDungeon1, chapter: 1, CurrencyTypes.RedGem, "Item Gems", 10, power: 600f, more: 60f),
        Of(Duel, "dungeon-duel", RewardedType.claimDungeon2, chapter: 2, CurrencyTypes.Gem, "Talent Gems", 10, power: 700f, more: 70f),
        Of(Zombies, "dungeon-zombies", RewardedType.claimDungeon3, chapter: 4, CurrencyTypes.RingCurrency, "Ring Gems", 25, power: 900f, more: 80f),
        Of(Pets, "dungeon-pets", RewardedType.claimDungeon4, chapter: 5, CurrencyTypes.PetGem, "Pet Gems", 15, power: 1000f, more: 90f),
    ];

    /// <summary>
    /// Every dungeon pays 900 coins besides its own gem, and gets the same rewardAddPerLevel of 1.
    /// Scrap Yard, for example, has 10 Item Gems as its unique reward, a base skip power of 600 and
    /// 60 more for each level.
    /// </summary>
    private static DungeonInfo Of(string name, string icon, RewardedType ticket, int chapter, CurrencyTypes gem, string gemName, int gems,
        float power, float more) => new()
    {
        dungeonName = name, dungeonIcon = icon, rewardedType = ticket, unlockChapterCount = chapter, rewardAddPerLevel = 1,
        uniqueReward = Reward(gem, gemName, gems), rewards = [Reward(CurrencyTypes.Coins, "Coins", 900)],
        baseSkipGlobalPower = power, skipGlobalPowerIncreasePerLevel = more,
    };

    /// <summary>
    /// The icon comes from the enum member and not from the display name, so the text can change
    /// freely.
    /// </summary>
    private static RewardEntry Reward(CurrencyTypes type, string name, int amount) =>
        new() { item = new CurrencyReward { rewardName = name, icon = type.ToString(), targetCurrency = type }, amount = amount };
}
