using static Korvane.Game.Data.RewardTable;

namespace Korvane.Game.Data;

/// <summary>The calendar's weeks, for when no remote values replace their days. The last one repeats.</summary>
public static class DailyRewardTable
{
    public static DailyRewardSO Create() => new()
    {
        remoteRewardItems = All(),
        rewardLists =
        [
            Week("Week 1", (Energy, 15), (Of(CurrencyTypes.Gem), 75), (CommonKey, 5), (EpicKey, 3), (Of(CurrencyTypes.Gem), 100), (Energy, 30), (EpicKey, 5)),
            Week("Week 2", (Of(CurrencyTypes.Gem), 50), (CommonKey, 5), (Energy, 40), (EpicKey, 3), (Of(CurrencyTypes.Gem), 100), (CommonKey, 10), (Energy, 50)),
        ],
    };

    private static DailyRewardList Week(string name, params (RewardItem Item, int Amount)[] days) =>
        new() { listName = name, rewards = [.. days.Select(d => new RewardEntry { item = d.Item, amount = d.Amount })] };
}
