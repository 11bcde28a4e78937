/*
 * Holds the built-in tuning tables as constant texts, one for each table, for the other half of
 * this partial class. The texts are looser than strict JSON: many end their lists with a trailing
 * comma, and some have bare number keys or carry notes after slashes. Those notes stand inside the
 * raw string literals, so they are part of the text and reach whatever reads it. A reader
 * therefore has to allow trailing commas, comments and unquoted keys. Some tables depend on each
 * other by text, as the chain offers name products that the price table lists.
 */
namespace Korvane.Game.Core;

/// <summary>Built-in texts of the tables. A remote text replaces one as a whole.</summary>
public sealed partial class RemoteHelper
{
    /// <summary>
    /// The keys run from 0 to 20 without a gap, and each row has the same four fields. The field
    /// hpStage stays at 1.05 up to key 5 and then grows by 0.015 with each key, so key 10 has 1.05
    /// + 5 * 0.015 = 1.125 and key 20 has 1.275. The field hpChapter rises with every key but by
    /// uneven steps, so it can't be replaced by a simple formula. The field dmgChapter settles at
    /// 1.5 from key 3 on, and dmgStage is 1 throughout. The last row ends with a comma, which
    /// strict JSON forbids.
    /// </summary>
    private const string DefaultEnemyScalingJson =
        """
        {
          "0": { "hpChapter": 1, "hpStage": 1.05, "dmgChapter": 1, "dmgStage": 1 },
          "1": { "hpChapter": 3, "hpStage": 1.05, "dmgChapter": 2, "dmgStage": 1 },
          "2": { "hpChapter": 9, "hpStage": 1.05, "dmgChapter": 2, "dmgStage": 1 },
          "3": { "hpChapter": 14, "hpStage": 1.05, "dmgChapter": 1.5, "dmgStage": 1 },
          "4": { "hpChapter": 21, "hpStage": 1.05, "dmgChapter": 1.5, "dmgStage": 1 },
          "5": { "hpChapter": 30, "hpStage": 1.05, "dmgChapter": 1.5, "dmgStage": 1 },
          "6": { "hpChapter": 90, "hpStage": 1.065, "dmgChapter": 1.5, "dmgStage": 1 },
          "7": { "hpChapter": 150, "hpStage": 1.08, "dmgChapter": 1.5, "dmgStage": 1 },
          "8": { "hpChapter": 220, "hpStage": 1.095, "dmgChapter": 1.5, "dmgStage": 1 },
          "9": { "hpChapter": 300, "hpStage": 1.11, "dmgChapter": 1.5, "dmgStage": 1 },
          "10": { "hpChapter": 390, "hpStage": 1.125, "dmgChapter": 1.5, "dmgStage": 1 },
          "11": { "hpChapter": 480, "hpStage": 1.14, "dmgChapter": 1.5, "dmgStage": 1 },
          "12": { "hpChapter": 580, "hpStage": 1.155, "dmgChapter": 1.5, "dmgStage": 1 },
          "13": { "hpChapter": 690, "hpStage": 1.17, "dmgChapter": 1.5, "dmgStage": 1 },
          "14": { "hpChapter": 810, "hpStage": 1.185, "dmgChapter": 1.5, "dmgStage": 1 },
          "15": { "hpChapter": 940, "hpStage": 1.2, "dmgChapter": 1.5, "dmgStage": 1 },
          "16": { "hpChapter": 1080, "hpStage": 1.215, "dmgChapter": 1.5, "dmgStage": 1 },
          "17": { "hpChapter": 1230, "hpStage": 1.23, "dmgChapter": 1.5, "dmgStage": 1 },
          "18": { "hpChapter": 1390, "hpStage": 1.245, "dmgChapter": 1.5, "dmgStage": 1 },
          "19": { "hpChapter": 1600, "hpStage": 1.26, "dmgChapter": 1.5, "dmgStage": 1 },
          "20": { "hpChapter": 1800, "hpStage": 1.275, "dmgChapter": 1.5, "dmgStage": 1 },
        }
        """;

    /// <summary>
    /// Both the outer and the inner keys are bare numbers, so the place of a value is told by its
    /// key 0, 1 or 2 and not by a name. The shortest delay is a floor that the decrease runs into:
    /// the first row goes from 1.3 to 0.9 in 20 steps of 0.02, the last from 0.7 to 0.6 in 5. In
    /// the second row 0.25 / 0.02 is 12.5, so the thirteenth step would pass 0.75 and has to be cut
    /// off there.
    /// </summary>
    private const string DefaultEnemySpawnJson =
        """
        { // of each stage: first delay, decrease for each enemy, shortest delay
          0: { 0: 1.3, 1: 0.02, 2: 0.9 },
          1: { 0: 1, 1: 0.02, 2: 0.75 },
          2: { 0: 0.9, 1: 0.02, 2: 0.75 },
          3: { 0: 0.7, 1: 0.02, 2: 0.6 },
        }
        """;

    /// <summary>
    /// Inner key 0 is an amount of money and inner key 1 a percentage, so 20 means something
    /// different in each. With a rise of 20 percent the price after 20 is 24. Both upgrades start
    /// out with the same numbers, but each has its own row and can be tuned alone.
    /// </summary>
    private const string DefaultIncrementalPricesJson =
        """
        { // of each upgrade: first price, rise in percent
          0: { 0: 20, 1: 20 }, // hit points
          1: { 0: 20, 1: 20 },
        }
        """;

    /// <summary>
    /// One full price for each key from 0 to 19, not a price and a rise. From key 3 to key 14 each
    /// price is 40000 above the last, but key 15 is 80000 above key 14, so the list must be read
    /// entry by entry and not continued from a step. The price at key 0, 1000, is also what
    /// GetInrementalArmPrice returns.
    /// </summary>
    private const string DefaultArmPricesJson =
        """
        {
          0: 1000, 1: 5000, 2: 20000, 3: 40000, 4: 80000,
          5: 120000, 6: 160000, 7: 200000, 8: 240000, 9: 280000,
          10: 320000, 11: 360000, 12: 400000, 13: 440000, 14: 480000,
          15: 560000, 16: 600000, 17: 640000, 18: 680000, 19: 720000,
        }
        """;

    /// <summary>
    /// Strict JSON on one line, with one number for each of three stats; a stat without a key here
    /// has no built-in increase in this table.
    /// </summary>
    private const string DefaultRingIncreasesJson = """{ "hp": 10, "damage": 5, "shield": 10 }""";
    /// <summary>
    /// The two names are the same as the out parameters of GetTalentSlotPricing, so a start and a
    /// rise have to be changed as a pair. Both are 5 here.
    /// </summary>
    private const string DefaultTalentSlotPricingJson = """{ "priceStart": 5, "priceIncrease": 5 }""";

    /// <summary>
    /// The field limits has two types: the text nolimit or a whole number such as 20. A reader that
    /// expects a number there fails on the first three rows, so the type has to be checked before
    /// the value is used. Some chances, such as 1.5 and 3, are above 1, so they can't be read as
    /// fractions between 0 and 1.
    /// </summary>
    private const string DefaultChancesJson =
        """
        {
          "talentGemDropChance": { "chance": 1.5, "limits": "nolimit" },
          "inventoryGemDropChance": { "chance": 0.1, "limits": "nolimit" },
          "petGemDropChance": { "chance": 1, "limits": "nolimit" },
          "shopGemDropChance": { "chance": 0.1, "limits": 20 },
          "eventCurrencyDropChance": { "chance": 3, "limits": 200 },
          "ringGemDropChance": { "chance": 1, "limits": 20 },
          "commonChestKeyDropChance": { "chance": 0.3, "limits": 4 },
          "collectibleChestKeyDropChance": { "chance": 0.1, "limits": 3 },
        }
        """;

    /// <summary>
    /// Both lists hold seven entries, and an entry has no number of its own, so its position is all
    /// that tells it from the others: the first list gives Gem twice, as its second and its fifth
    /// entry. Entries come in two shapes. The first six have an id and an amount, while the seventh
    /// has neither and holds a nested list of two rewards instead. Code that walks a list must
    /// handle both, and moving an entry changes when its turn comes.
    /// </summary>
    private const string DefaultDailyRewardsJson =
        """
        {
          "lists": [
            { "name": "Week 1", "rewards": [
              { "id": "Energy", "amount": 15 },
              { "id": "Gem", "amount": 75 },
              { "id": "CommonKey", "amount": 5 },
              { "id": "EpicKey", "amount": 3 },
              { "id": "Gem", "amount": 100 },
              { "id": "Energy", "amount": 30 },
              { "rewards": [{ "id": "EpicKey", "amount": 5 }, { "id": "CommonKey", "amount": 15 }] },
            ] },
            { "name": "Week 2", "rewards": [
              { "id": "Gem", "amount": 50 },
              { "id": "CommonKey", "amount": 5 },
              { "id": "Energy", "amount": 40 },
              { "id": "EpicKey", "amount": 3 },
              { "id": "Gem", "amount": 100 },
              { "id": "CommonKey", "amount": 10 },
              { "rewards": [{ "id": "Energy", "amount": 50 }, { "id": "EpicKey", "amount": 5 }] },
            ] },
          ],
        }
        """;

    /// <summary>
    /// The chain has 32 links in a fixed order: two free ones, then a paid one, ten times over, and
    /// two free ones at the end. Paid links carry a shopProductId, and each of these must also be a
    /// key in DefaultShopProductPricesJson, spelled the same, or the link has no built-in price.
    /// Free links have no such field, so it must be treated as optional. Unlike the daily rewards,
    /// a single reward is still wrapped in a list, so there is one shape to read.
    /// </summary>
    private const string DefaultChainOfferRewardsJson =
        """
        {
          "rewards": [
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 5 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 20 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_1", "rewards": [{ "id": "EpicKey", "amount": 5 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "CommonKey", "amount": 3 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 30 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_2", "rewards": [{ "id": "EpicKey", "amount": 10 }, { "id": "Energy", "amount": 10 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 40 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 15 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_3", "rewards": [{ "id": "EpicKey", "amount": 10 }, { "id": "PetGem", "amount": 50 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "CommonKey", "amount": 5 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 15 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_4", "rewards": [{ "id": "EpicKey", "amount": 15 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 20 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 50 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_5", "rewards": [{ "id": "EpicKey", "amount": 15 }, { "id": "CommonKey", "amount": 20 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "CommonKey", "amount": 5 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "CommonKey", "amount": 5 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_6", "rewards": [{ "id": "EpicKey", "amount": 15 }, { "id": "Energy", "amount": 50 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 50 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 50 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_7", "rewards": [{ "id": "EpicKey", "amount": 15 }, { "id": "CommonKey", "amount": 20 }, { "id": "Energy", "amount": 50 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "EpicKey", "amount": 2 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 20 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_8", "rewards": [{ "id": "EpicKey", "amount": 20 }, { "id": "PetGem", "amount": 100 }, { "id": "Energy", "amount": 50 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 20 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "CommonKey", "amount": 10 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_9", "rewards": [{ "id": "EpicKey", "amount": 20 }, { "id": "CommonKey", "amount": 20 }, { "id": "PetGem", "amount": 150 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 25 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 60 }] },
            { "purchaseType": "Paid", "shopProductId": "korvane_chain_offer_10", "rewards": [{ "id": "EpicKey", "amount": 20 }, { "id": "Energy", "amount": 75 }, { "id": "CommonKey", "amount": 30 }, { "id": "PetGem", "amount": 150 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "Energy", "amount": 30 }] },
            { "purchaseType": "Free", "rewards": [{ "id": "PetGem", "amount": 70 }] },
          ],
        }
        """;

    /// <summary>
    /// Prices are found by product id under the one outer key products, and they are bare numbers
    /// with no currency. The ten chain offer ids are the ones that DefaultChainOfferRewardsJson
    /// names, so renaming one means changing both texts. Their prices go up by 5 with each offer,
    /// from 4.99 for the first to 49.99 for the tenth.
    /// </summary>
    private const string DefaultShopProductPricesJson =
        """
        {
          "products": {
            "korvane_no_ads_pack": 6.99,
            "korvane_weekly_boost_pack": 9.99,
            "korvane_piggybank_offer": 31.99,
            "korvane_eventpass_pack": 9.99,
            "korvane_energy_pack_5": 2.99,
            "korvane_energy_pack_15": 7.99,
            "korvane_energy_pack_40": 19.99,
            "korvane_energy_pack_100": 49.99,
            "korvane_energy_pack_250": 99.99,
            "korvane_energy_pack_500": 179.99,
            "korvane_shopgem_pack_1000": 2.99,
            "korvane_shopgem_pack_3300": 8.99,
            "korvane_shopgem_pack_10000": 24.99,
            "korvane_chain_offer_1": 4.99,
            "korvane_chain_offer_2": 9.99,
            "korvane_chain_offer_3": 14.99,
            "korvane_chain_offer_4": 19.99,
            "korvane_chain_offer_5": 24.99,
            "korvane_chain_offer_6": 29.99,
            "korvane_chain_offer_7": 34.99,
            "korvane_chain_offer_8": 39.99,
            "korvane_chain_offer_9": 44.99,
            "korvane_chain_offer_10": 49.99,
          },
        }
        """;
}
