/*
 * Turns a fixed list of free and paid steps into JSON text. Free and Paid build each step as an
 * anonymous object, both with the help of Rewards, and BuiltInText serialises the whole list once,
 * when the class is initialised. Create does not carry the steps: its object holds only the
 * possible rewards, so the steps leave this class through the text alone.
 */
using Newtonsoft.Json;
using static Korvane.Game.Data.RewardTable;

namespace Korvane.Game.Data;

/// <summary>The ladder of the chain offer, a step a line.</summary>
public static class ChainOfferTable
{
    /// <summary>
    /// Must stay above Steps. Static fields are initialised in the order they are written, so
    /// further down it would still be null when the steps are built. BuiltInText has to follow
    /// Steps for the same reason.
    /// </summary>
    private static readonly CurrencyReward PetGem = Of(CurrencyTypes.PetGem);

    /// <summary>
    /// Two free steps stand before each paid one and two more close the ladder: 10 * 3 + 2 = 32
    /// steps. The products run from 1 to 10 without a gap.
    /// </summary>
    private static readonly object[] Steps =
    [
        Free(Energy, 5),
        Free(PetGem, 20),
        Paid(1, (EpicKey, 5)),
        Free(CommonKey, 3),
        Free(PetGem, 30),
        Paid(2, (EpicKey, 10), (Energy, 10)),
        Free(PetGem, 40),
        Free(Energy, 15),
        Paid(3, (EpicKey, 10), (PetGem, 50)),
        Free(CommonKey, 5),
        Free(Energy, 15),
        Paid(4, (EpicKey, 15)),
        Free(Energy, 20),
        Free(PetGem, 50),
        Paid(5, (EpicKey, 15), (CommonKey, 20)),
        Free(CommonKey, 5),
        Free(CommonKey, 5),
        Paid(6, (EpicKey, 15), (Energy, 50)),
        Free(PetGem, 50),
        Free(PetGem, 50),
        Paid(7, (EpicKey, 15), (CommonKey, 20), (Energy, 50)),
        Free(EpicKey, 2),
        Free(Energy, 20),
        Paid(8, (EpicKey, 20), (PetGem, 100), (Energy, 50)),
        Free(Energy, 20),
        Free(CommonKey, 10),
        Paid(9, (EpicKey, 20), (CommonKey, 20), (PetGem, 150)),
        Free(Energy, 25),
        Free(PetGem, 60),
        Paid(10, (EpicKey, 20), (Energy, 75), (CommonKey, 30), (PetGem, 150)),
        Free(Energy, 30),
        Free(PetGem, 70),
    ];

    /// <summary>The table in the form of the remote text that may replace it.</summary>
    public static readonly string BuiltInText = JsonConvert.SerializeObject(new { rewards = Steps });

    /// <summary>What its steps may give.</summary>
    public static ChainOfferSO Create() => new() { currencyRewards = All() };

    /// <summary>
    /// The property names of these anonymous objects become the JSON keys, so renaming one changes
    /// the text format. A free step has no shopProductId key at all, rather than an empty one.
    /// </summary>
    private static object Free(RewardItem item, int amount) => new { purchaseType = "Free", rewards = Rewards((item, amount)) };
    private static object Paid(int product, params (RewardItem, int)[] rewards) =>
        new { purchaseType = "Paid", shopProductId = ShopTable.ChainOfferId(product), rewards = Rewards(rewards) };
    /// <summary>
    /// Paid(1, (EpicKey, 5)) comes out with one entry here: the remote id of EpicKey and the amount
    /// 5. The order of the arguments is kept.
    /// </summary>
    private static object[] Rewards(params (RewardItem Item, int Amount)[] rewards) =>
        [.. rewards.Select(static r => new { id = ChainOfferSO.GetRewardRemoteId(r.Item), amount = r.Amount })];
}
