/*
 * Checks the rules of the forge against the save and a clock set by hand: ember over time, the
 * chances of rarity, the one piece on offer, the paid levels and the bonus for the fighter. Start
 * drops the running state and loads the save again, so a test has to call SavePrefs.Save first for
 * whatever should survive. Later moves the clock, on which ember and the wait for a level depend.
 * The offer is the hinge between forging, wearing and selling: while it is filled, nothing new can
 * be forged.
 */
using Korvane.Game.Loot.Forge;

namespace Korvane.Tests;

/// <summary>Ember, pieces and the level of the forge, without its page.</summary>
public sealed class ForgeTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;
    private static float Ember => Purse.GetAmount(CurrencyTypes.Cubes);

    /// <summary>
    /// The purse is made anew after the save is loaded, because Purse reads it from the static
    /// instance.
    /// </summary>
    private static void Start()
    {
        TestWorld.KillAndLoadSave();
        new SceneObject("Purse").Add<CurrenciesHandler>();
    }

    private static void Later(long seconds)
    {
        // The time is worked out before the source is replaced. A source that asked Clock.UtcNow
        // itself would call itself without end. The clock then stands still until the next call,
        // and negative seconds turn it back.
        var now = Clock.UtcNow.AddSeconds(seconds);
        Clock.Source = () => now;
    }

    [Fact]
    public void Ember_comes_as_a_gift_then_with_time_and_in_runs()
    {
        Start();
        Owned.Forge.Begin();
        Assert.Equal(70f, Ember);
        // Time away brings one ember per 40 s: 39 s bring none, 400 s bring 10, and a clock turned
        // back neither gives nor takes. It fills only up to 150, however long the absence. The
        // 4000 s before the save are not time away and must add nothing.
        foreach (var (away, expected) in ((long, float)[])[(39, 70f), (400, 80f), (-5000, 80f), (1_000_000, 150f), (4000, 150f)])
        {
            Later(4000); // of play, until the program is killed
            SavePrefs.Save();
            Start();
            Later(away);
            Owned.Forge.Begin();
            Assert.Equal(expected, Ember);
        }
        var got = 0;
        // 81 ticks of half a second make 40.5 s, just enough for one payment, whose size is random
        // within 1 to 3.
        for (var i = 0; i < 81; i++) got += Owned.Forge.Tick(0.5f); // the frame after 40 seconds
        Assert.InRange(got, 1, 3);
        Assert.Equal(150f + got, Ember); // a run fills over the brim
    }

    /// <summary>
    /// The percentages stand in order of rarity and add up to 100 in each row, for example 40 + 30
    /// + 20 + 10 at level 10. Levels outside the range, such as -3 and 99, still have to give a
    /// full set of chances.
    /// </summary>
    [Theory]
    [InlineData(-3, 95f, 5f, 0f, 0f, 0f)]
    [InlineData(2, 88.89f, 7.78f, 2.22f, 1.11f, 0f)]
    [InlineData(10, 40f, 30f, 20f, 10f, 0f)]
    [InlineData(15, 25f, 25f, 25f, 20f, 5f)]
    [InlineData(25, 6f, 15f, 24f, 30f, 25f)]
    [InlineData(99, 2f, 10f, 18f, 30f, 40f)]
    public void A_higher_forge_makes_rarer_pieces(int level, params float[] percents)
    {
        var chances = ForgeHandler.CalculateRarityChances(level);
        for (var i = 0; i < 5; i++) Assert.Equal(percents[i], ForgeHandler.GetRarityPercentage(chances, i), 0.01f);
    }

    [Fact]
    public void A_piece_is_never_lost_and_never_paid_twice()
    {
        Start();
        Assert.Null(Owned.Forge.Forge()); // without ember
        Assert.Equal(0f, Ember);
        Purse.UpdateCurrency(500L, CurrencyTypes.Cubes);
        var first = Owned.Forge.Forge()!;
        Assert.Null(Owned.Forge.Forge()); // it must be decided about first
        SavePrefs.Save();

        Start(); // killed before the decision
        // The ember spent and the piece gained come back together: 500 - 1 = 499, with the same
        // piece still waiting.
        Assert.Equal((499f, first.UIName, first.GetPower()), (Ember, Owned.Forge.Offer?.UIName, Owned.Forge.Offer?.GetPower()));
        Assert.False(Owned.Forge.TakeOffer()); // the first of its kind has to be worn
        // EquipOffer returns the change in power, which for an empty slot is the whole power of
        // the piece.
        Assert.Equal(first.GetPower(), Owned.Forge.EquipOffer());
        Assert.Null(Owned.Forge.Offer);

        // Each piece goes to the slot of its own kind, which is left to chance, so this repeats
        // until no slot is empty. Whatever is forged next then has a worn piece to replace.
        do Owned.Forge.SetSlot(Owned.Forge.CreateNewForgedItem(ForgeHandler.ItemRarity.Rare, false));
        while (!Array.TrueForAll(Owned.Forge.ForgeSlots, static s => s.HasItem));
        Owned.Forge.selectedRarity = 4;
        var better = Owned.Forge.Forge()!;
        var worn = Owned.Forge.GetSlot(better.Slot).Item!;
        Assert.Equal(better.GetPower() - worn.GetPower(), Owned.Forge.EquipOffer());
        Assert.Same(worn, Owned.Forge.Offer); // now the old one is for sale
        Assert.True(Owned.Forge.TakeOffer());
        // The offer is gone after the first sale: a second one is refused, and wearing nothing
        // changes the power by 0.
        Assert.False(Owned.Forge.TakeOffer());
        Assert.Equal(0, Owned.Forge.EquipOffer());
        SavePrefs.Save();

        Start();
        Assert.Null(Owned.Forge.Offer);
        Assert.Equal((better.UIName, better.GetPower(), $"forge-{better.Slot}-4"), Owned.Forge.GetSlot(better.Slot).Item is { } kept
            ? (kept.UIName, kept.GetPower(), kept.Icon) : default);
    }

    [Fact]
    public void Unreadable_pieces_leave_their_place_empty_and_stay_in_the_save()
    {
        Start();
        // Broken in different ways: cut off, not an object, a rarity out of range, a missing stat
        // and a value that is not a number. Loading must survive them all and leave the stored
        // text as it was.
        var texts = (string[])["{", "[]", """{"slot":2,"itemRarity":9}""", """{"slot":0,"slotStats":[null]}""",
            """{"slot":4,"slotStats":[{"statType":0,"statValue":"NaN"}]}"""];
        for (var i = 0; i < texts.Length; i++)
        {
            SavePrefs.SetInt($"slot_{i}_has_item", 1);
            SavePrefs.SetString($"slot_{i}_data", texts[i]);
        }
        SavePrefs.Save();
        Start();
        Assert.All(Owned.Forge.ForgeSlots, static s => Assert.False(s.HasItem));
        Assert.Equal(texts[0], SavePrefs.GetString("slot_0_data"));
    }

    [Fact]
    public void The_next_level_is_paid_waited_for_and_fetched_once()
    {
        Start();
        var upgrade = Owned.Forge.Upgrade;
        // Refused for lack of coins, and below it there is no level under way to fetch.
        Assert.False(upgrade.AttemptUpgrade());
        Assert.False(upgrade.CompleteUpgrade());
        Purse.UpdateCurrency(1000L, CurrencyTypes.Coins);
        Assert.True(upgrade.AttemptUpgrade());
        Assert.False(upgrade.AttemptUpgrade());
        Later(1800);
        // The first level costs 250 of the 1000 coins and takes 3600 s, so after 1800 s half is
        // done. The restart below must keep that half, and the next price is 500.
        Assert.Equal((0.5f, 1800L, 750f), (upgrade.Progress, upgrade.SecondsLeft, Purse.GetAmount(CurrencyTypes.Coins)));
        Assert.False(upgrade.CompleteUpgrade());
        SavePrefs.Save();
        Start();
        Later(1800);
        Assert.True(Owned.Forge.Upgrade.CompleteUpgrade());
        Assert.False(Owned.Forge.Upgrade.CompleteUpgrade());
        Assert.Equal((1, 500), (Owned.Forge.CurrentLevel, Owned.Forge.Upgrade.Price));
    }

    [Fact]
    public void A_level_bought_while_the_clock_was_years_ahead_takes_no_years()
    {
        Start();
        Purse.UpdateCurrency(1000L, CurrencyTypes.Coins);
        Later(100_000_000);
        Assert.True(Owned.Forge.Upgrade.AttemptUpgrade());
        Later(-100_000_000);
        // The start now lies far in the future. The wait is held to its full length of 3600 s
        // instead of growing by the 100,000,000 s the clock was ahead.
        Assert.Equal(3600L, Owned.Forge.Upgrade.SecondsLeft);
        Later(3600);
        Assert.True(Owned.Forge.Upgrade.CompleteUpgrade());
    }

    [Fact]
    public void A_forge_that_can_give_no_more_takes_no_coins()
    {
        Start();
        Purse.UpdateCurrency(1_000_000L, CurrencyTypes.Coins);
        while (Owned.Forge.CurrentLevel < 29) Owned.Forge.LevelUp();
        // One level is still to be had at 29. After it the purchase must be refused before any
        // coins are taken.
        Assert.False(Owned.Forge.IsAtItsBest);
        Assert.True(Owned.Forge.Upgrade.AttemptUpgrade());
        Later(1_000_000);
        Assert.True(Owned.Forge.Upgrade.CompleteUpgrade());
        var coins = Purse.GetAmount(CurrencyTypes.Coins);
        Assert.False(Owned.Forge.Upgrade.AttemptUpgrade());
        Assert.Equal(coins, Purse.GetAmount(CurrencyTypes.Coins));
    }

    [Fact]
    public void Worn_pieces_make_the_fighter_stronger_up_to_their_ceiling()
    {
        using var ring = new Ring();
        var fighter = PlayerStatController.instance!;
        var (damage, health, rate) = (fighter.Damage, fighter.MaxHP, fighter.Rate);
        var (first, last) = (Forged(), Forged());
        // IsChoice tells whether a stat still matters. At first some stat of the piece does; after
        // the 3000 pieces below none does, since the bonuses have reached their ceiling.
        Assert.Contains(first.SlotStats, s => Owned.Forge.IsChoice(s.StatType, first, first));
        for (var i = 0; i < 3000; i++) Owned.Forge.SetSlot(last = Forged());
        Assert.DoesNotContain(last.SlotStats, s => Owned.Forge.IsChoice(s.StatType, last, last));
        // The ceiling is a quarter more damage and health and 8 percent less time between punches.
        // The four levels that follow add another 0.01 of the starting damage and health on top.
        Assert.Equal((damage * 1.25f, health * 1.25f, rate * 0.92f), (fighter.Damage, fighter.MaxHP, fighter.Rate));
        for (var i = 0; i < 4; i++) Owned.Forge.LevelUp();
        Assert.Equal((damage * 1.26f, health * 1.26f), (fighter.Damage, fighter.MaxHP)); // each level counts, also above the ceiling

        static SlotItem Forged() => Owned.Forge.CreateNewForgedItem(ForgeHandler.ItemRarity.Legendary, isDoubled: true);
    }
}
