/*
 * Checks the rooms that the player furnishes for coins: the price of each thing, the prizes at
 * certain counts, the change to the next room and what a restart restores. Open writes a room and
 * a number of things to the save and restarts the world on it. Purchase pays and respects the
 * waiting times, while PurchaseCompleted puts up the next thing without payment, which the tests
 * use for presents.
 */
namespace Korvane.Tests;

/// <summary>The fighter's rooms in the real menu.</summary>
public sealed class RoomTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static RoomPanelControl Panel => RoomPanelControl.Instance!;
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;
    private static (int Room, int Things) Built => (SaveLoadManager.GetRoomLevel(), SaveLoadManager.GetRoomItemLevel());
    private static float Collected(PlayerStatType stat) => GameManager.Instance!.playerDB.GetRoomStat(stat);
    private static int Standing(int room) => Panel.roomBehaviour.allRooms[room].allRoomObjects.Count(static o => o.ActiveSelf);

    /// <summary>
    /// Room and things must be in the save before the restart, since the panel builds itself from
    /// them. The coins go to the purse of the new world.
    /// </summary>
    private static void Open(int room, int things, int coins)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetTutorial("Firslogin", 1); // the very first run starts by itself
        SaveLoadManager.SetRoomLevel(room);
        SaveLoadManager.SetRoomItelLevel(things);
        SavePrefs.Save();
        TestWorld.Restart();
        Purse.UpdateCurrency((long)coins, CurrencyTypes.Coins);
    }

    [Fact]
    public void Each_thing_costs_more_and_some_bring_a_stat()
    {
        Open(room: 0, things: 0, coins: 1449);
        Assert.Equal((8, 2), (GameManager.Instance!.roomDB.GetRoomFromDB(0).maxPurhcaseableCount, Panel.allMileStonePrizes[0].lineValue));
        Panel.Purchase();
        // The first thing costs 600, and 1449 - 600 leaves 849, one coin short of the 850 for the
        // second. That one reaches the count of 2, where the first prize adds 20 hit points.
        Assert.Equal(((0, 1), 849f, 0f), (Built, Purse.GetAmount(CurrencyTypes.Coins), Collected(PlayerStatType.maxhp)));
        Panel.Purchase(); // the second one costs 850
        Assert.Equal((0, 1), Built);
        Purse.UpdateCurrency(1L, CurrencyTypes.Coins);
        Panel.Purchase();
        Assert.Equal(((0, 2), 0f, 20f), (Built, Purse.GetAmount(CurrencyTypes.Coins), Collected(PlayerStatType.maxhp)));
        Loop.Run(0.1f);
        TestWorld.Restart();
        Assert.Equal(((0, 2), 2, 20f), (Built, Standing(0), Collected(PlayerStatType.maxhp)));
        Panel.PurchaseCompleted();
        Assert.Equal(((0, 3), 20f), (Built, Collected(PlayerStatType.maxhp))); // the same prize does not come again
    }

    [Fact]
    public void Quick_taps_do_not_run_past_a_prize()
    {
        Open(room: 0, things: 1, coins: 9999);
        Panel.Purchase();
        Panel.Purchase();
        // The second thing brings a prize, so the next purchase is refused until its window has
        // been completed.
        Assert.Equal((0, 2), Built);
        Loop.Run(1f);
        Panel.earnedUIPanel.Complete();
        Panel.Purchase();
        Assert.Equal((0, 3), Built);
    }

    [Fact]
    public void A_finished_room_makes_way_for_the_next()
    {
        Open(room: 0, things: 7, coins: 9999);
        Panel.Purchase();
        Assert.Equal(((0, 8), false), (Built, Panel.IsPurchaseActive));
        // A change of the balance must not make the purchase usable again while the finished room
        // is still being shown.
        Purse.UpdateCurrency(1L, CurrencyTypes.Coins);
        Panel.Purchase();
        Assert.Equal((0, 8), Built);
        Loop.Run(3.4f);
        // The next room starts empty, and the finished one keeps its 8 things.
        Assert.Equal(((1, 0), true, 8, 0), (Built, Panel.IsPurchaseActive, Standing(0), Standing(1)));
    }

    [Fact]
    public void A_present_during_the_applause_stands_in_the_next_room()
    {
        Open(room: 0, things: 7, coins: 0);
        Panel.PurchaseCompleted();
        Panel.PurchaseCompleted();
        Loop.Run(4f);
        // Both presents come before the change. The first fills the room, and the second is kept
        // and becomes the first thing of room 1.
        Assert.Equal(((1, 1), 1), (Built, Standing(1)));
    }

    [Theory]
    [InlineData(0, 8, 1)] // ended before the next room came
    [InlineData(5, 14, 6)]
    public void A_start_finds_an_unfinished_room(int room, int things, int expected)
    {
        Open(room, things, coins: 0);
        Assert.Equal((expected, 0), Built);
        // There are six layouts and they repeat: room 6 uses layout 0 again, which has to be empty
        // although the player once filled it.
        Assert.Equal(0, Standing(expected % 6));
        Panel.PurchaseCompleted();
        Assert.Equal((expected, 1), Built);
    }

    [Fact]
    public void Every_thing_of_every_room_has_its_place() =>
        Assert.Equal(RoomTable.Create().allRooms.Select(r => r.maxPurhcaseableCount), RoomLayout.Create().Select(r => r.Things.Length));

    /// <summary>
    /// The prize for the rate is a percentage that shortens the time: 1.20 less 10 percent is 1.08.
    /// The others are added: 3 + 1 = 4, and 990 + 20 = 1010, shown as 1.01K.
    /// </summary>
    [Theory]
    [InlineData(PlayerStatType.rate, 1.2f, 10f, "1.20 sn", "1.08 sn")]
    [InlineData(PlayerStatType.lifesteal, 3f, 1f, "%3", "%4")]
    [InlineData(PlayerStatType.maxhp, 990f, 20f, "990", "1.01K")]
    public void A_prize_is_shown_beside_the_present_value(PlayerStatType stat, float current, float prize, string now, string next)
    {
        // Cuts at the first '>' alone, so a further one stays in the second half, where the new
        // value may have other text around it.
        var parts = RoomEarnedUIPanel.Compare(stat, current, prize).Split('>', 2);
        Assert.StartsWith(now, parts[0]);
        Assert.Contains(next, parts[1]);
    }
}
