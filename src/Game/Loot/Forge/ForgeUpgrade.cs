/*
 * Runs one timed level-up of the forge, with its end time in SavePrefs as the only progress that
 * is stored. State is worked out from that time and the clock at each read: Idle without a
 * readable time, Upgrading before it, ReadyToComplete from then on. AttemptUpgrade pays and sets
 * the time; CompleteUpgrade deletes it and raises the level.
 */
using System.Globalization;

namespace Korvane.Game.Loot.Forge;

/// <summary>The next level of the forge: bought, worked at for some hours, also while the game is closed, and then fetched.</summary>
public sealed class ForgeUpgrade(ForgeHandler forge)
{
    public enum UpgradeState { Idle, Upgrading, ReadyToComplete }

    private const string EndKey = "ForgeUpgradeEndTime";

    public int upgradeCost = ForgeTable.LevelPrice;
    public float upgradeDurationInSeconds = 3600f;
    public CurrencyTypes upgradeCurrency = CurrencyTypes.Coins;

    public int Price => upgradeCost * (forge.CurrentLevel + 1);
    /// <summary>
    /// At level 2 with 3600 seconds this is 3 * 3600 = 10800.
    /// </summary>
    private long Duration => (forge.CurrentLevel + 1L) * (long)upgradeDurationInSeconds;

    /// <summary>Seconds since 1970, or null while nothing is bought.</summary>
    private long? End
    {
        get
        {
            if (!long.TryParse(SavePrefs.GetString(EndKey), NumberStyles.Integer, CultureInfo.InvariantCulture, out var end)) return null;
            var latest = ForgeHandler.UnixNow + Duration;
            // An end further off than one full Duration is cut down and stored, so no wait can
            // outlast that.
            if (end > latest) SetEnd(end = latest); // bought while the clock was ahead
            return end;
        }
    }

    private static void SetEnd(long end) => SavePrefs.SetString(EndKey, end.ToString(CultureInfo.InvariantCulture));

    public UpgradeState State => End is not { } end ? UpgradeState.Idle : ForgeHandler.UnixNow < end ? UpgradeState.Upgrading : UpgradeState.ReadyToComplete;

    public long SecondsLeft => Math.Max(0, (End ?? 0) - ForgeHandler.UnixNow);
    /// <summary>
    /// Idle gives 1 as well, because SecondsLeft is 0 then; State tells the two apart.
    /// </summary>
    public float Progress => Math.Clamp(1f - (float)SecondsLeft / Math.Max(1, Duration), 0f, 1f);
    public bool CanPay => CurrenciesHandler.Instance?.CanBuy(Price, upgradeCurrency) == true;

    public bool AttemptUpgrade()
    {
        if (State != UpgradeState.Idle || forge.IsAtItsBest) return false;
        if (!CanPay)
        {
            Log.Info("Yükseltme için yeterli para yok!");
            return false;
        }
        // The end is set only in the callback, so a purchase that does not run it leaves the forge
        // Idle.
        return CurrenciesHandler.Instance!.Buy(Price, upgradeCurrency, () => SetEnd(ForgeHandler.UnixNow + Duration));
    }

    public bool CompleteUpgrade()
    {
        if (State != UpgradeState.ReadyToComplete) return false;
        // Deleted before LevelUp, so whatever that call sets off already finds State at Idle.
        SavePrefs.DeleteKey(EndKey);
        forge.LevelUp();
        return true;
    }
}
