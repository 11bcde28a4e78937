namespace Korvane.Game.Modes;

internal static class DungeonAds
{
    /// <summary>Counts for the day only when the film was seen to its end.</summary>
    public static void ShowRewardedForDungeon(this AdManager ads, Action<bool> callback, RewardedType dungeon) => ads.ShowRewardedForStatSelectorReroll(isPaid =>
    {
        if (isPaid) GameManager.Instance?.RewardedClaimed(dungeon);
        callback(isPaid);
    });
}
