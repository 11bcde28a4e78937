/*
 * Defines the rewards of the daily calendar and offers them in two forms. Weeks is the one source:
 * BuiltInText serialises all the rewards of each day to JSON, while Create builds an object that
 * holds one reward a day. Day makes the entries for both.
 */
using Newtonsoft.Json;
using static Korvane.Game.Data.RewardTable;

namespace Korvane.Game.Data;

/// <summary>The calendar's weeks, a day a line. The last week repeats.</summary>
public static class DailyRewardTable
{
    /// <summary>
    /// Indexed by week, then day, then reward. It must stay above BuiltInText, which reads it
    /// during static initialisation.
    /// </summary>
    private static readonly RewardEntry[][][] Weeks =
    [
        [
            Day((Energy, 15)),
            Day((Of(CurrencyTypes.Gem), 75)),
            Day((CommonKey, 5)),
            Day((EpicKey, 3)),
            Day((Of(CurrencyTypes.Gem), 100)),
            Day((Energy, 30)),
            Day((EpicKey, 5), (CommonKey, 15)),
        ],
        [
            Day((Of(CurrencyTypes.Gem), 50)),
            Day((CommonKey, 5)),
            Day((Energy, 40)),
            Day((EpicKey, 3)),
            Day((Of(CurrencyTypes.Gem), 100)),
            Day((CommonKey, 10)),
            Day((Energy, 50), (EpicKey, 5)),
        ],
    ];

    /// <summary>The table in the form of the remote text that may replace it.</summary>
    public static readonly string BuiltInText = JsonConvert.SerializeObject(new
    {
        lists = Weeks.Select(week => new { rewards = week.Select(day =>
            new { rewards = day.Select(static r => new { id = DailyRewardSO.GetRewardRemoteId(r.item), r.amount }) }) }),
    });

    /// <summary>
    /// Takes only the first reward of a day, so the order within Day matters: the seventh day of
    /// the first week gives 5 epic keys here, and the 15 common keys appear in the text alone. A
    /// day without rewards would throw at day[0].
    /// </summary>
    public static DailyRewardSO Create() => new()
    {
        remoteRewardItems = All(),
        rewardLists = [.. Weeks.Select(static (week, i) =>
            new DailyRewardList { listName = $"Week {i + 1}", rewards = [.. week.Select(static day => day[0])] })],
    };

    /// <summary>
    /// Takes one or more rewards; most days have a single one.
    /// </summary>
    private static RewardEntry[] Day(params (RewardItem Item, int Amount)[] rewards) =>
        [.. rewards.Select(static r => new RewardEntry { item = r.Item, amount = r.Amount })];
}
