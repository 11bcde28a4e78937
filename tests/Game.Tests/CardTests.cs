
/*
 * Exercises the player's cards through Owned.Cards: buying packs, raising the purchase level,
 * enhancing, equipping and reading stored lists. Each test owns a TestWorld that Dispose tears
 * down, and begins with Start or, where a fighter is needed, with a Ring. A second Start within a
 * test stands for a restart of the program, so whatever is still there afterwards was read from
 * the save; values written by hand need SavePrefs.Save before it.
 */
namespace Korvane.Tests;

/// <summary>Packs, levels and slots of the cards, without their page.</summary>
public sealed class CardTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static void Start()
    {
        TestWorld.KillAndLoadSave();
        new SceneObject("Purse").Add<CurrenciesHandler>();
    }

    [Fact]
    public void A_paid_pack_is_in_the_save_before_it_is_shown()
    {
        Start();
        Assert.Null(Owned.Cards.Purchase(0));
        CurrenciesHandler.Instance!.UpdateCurrency(20L, CurrencyTypes.Diamond);
        var pack = Owned.Cards.Purchase(0)!;
        // A first pack holds five cards and begins at 0 of the 50 that the next purchase level
        // needs.
        Assert.Equal((5, 0, 50), (pack.Cards.Length, pack.CounterBefore, pack.Needed));
        SavePrefs.Save();
        Start();
        // 20 diamonds less a price of 5 leave 15, and all five cards count towards the purchase
        // level.
        Assert.Equal((15f, 5), (CurrenciesHandler.Instance!.GetAmount(CurrencyTypes.Diamond), Owned.Cards.BoughtCardCounter));
        // A pack may hold the same card twice, so copies are compared per ID.
        foreach (var drawn in pack.Cards.GroupBy(c => c.ID)) Assert.Equal(drawn.Count(), Owned.Cards.GetCard(drawn.Key)!.CardCount);
    }

    [Fact]
    public void Many_cards_raise_the_purchase_level_once_a_pack()
    {
        Start();
        Owned.Cards.BuyCards(48);
        var pack = Owned.Cards.BuyCards(5);
        // 48 + 5 = 53 cards pass the 50 needed, so level 0 becomes 1, 3 cards carry over and the
        // next level asks for 100.
        Assert.Equal((0, 1, 3, 100), (pack.LevelBefore, pack.LevelAfter, Owned.Cards.BoughtCardCounter, Owned.Cards.GetNeededCardCount()));
    }

    [Fact]
    public void The_purchase_level_moves_the_draw_along_the_list()
    {
        // Two passes, level 0 and level 11. The curve with the single key (0, 0) takes chance out
        // of the draw, so the index follows the level alone: first card, then last card.
        for (var level = 0; level <= 11; level += 11)
        {
            Start();
            SaveLoadManager.SetCardCounter("CornerBoughtCards", 0, level);
            SavePrefs.Save();
            Start();
            (Owned.Cards.randomCurve, Owned.Cards.maxBoughtCardPosition) = (new Curve(new CurveKey(0f, 0f)), 1f);
            Assert.Equal((level > 0 ? Owned.Cards.Cards.CardCount - 1 : 0, level > 0),
                (Owned.Cards.GetRandomCardIndex(), Owned.Cards.IsBoughtCardLevelMaxedOut));
        }
    }

    [Fact]
    public void Every_card_can_be_drawn_from_the_second_purchase_level_on()
    {
        Start();
        var seen = new HashSet<int>();
        for (var i = 0; i < 200; i++) seen.UnionWith(Owned.Cards.BuyCards(20).Cards.Select(c => c.ID));
        Assert.Equal(Owned.Cards.Cards.CardCount, seen.Count);
    }

    [Fact]
    public void Copies_raise_a_card_and_a_slot_makes_it_count()
    {
        using var ring = new Ring();
        var cards = Owned.Cards;
        var fighter = PlayerStatController.instance!;
        var damage = fighter.Damage;
        var (chalk, sandbag) = (cards.GetCard(1)!, cards.GetCard(4)!);
        Assert.False(cards.EquipCard(chalk, 0)); // not found yet
        // The first copy finds the card. Both copies of chalk count as stock, which the first
        // Enhance spends down to 0, so the second one is refused.
        cards.AddCard(chalk, chalk, sandbag);
        Assert.Equal(damage, fighter.Damage);
        Assert.False(cards.EquipCard(chalk, 1)); // locked
        Assert.True(cards.EquipCard(chalk, 0));
        Assert.Equal(damage * 1.01f, fighter.Damage, 0.001f);
        Assert.True(cards.Enhance(chalk));
        Assert.False(cards.Enhance(chalk));
        Assert.Equal((1, 0), (chalk.Level, chalk.CardCount));
        Assert.Equal(damage * 1.011f, fighter.Damage, 0.001f);
        Assert.True(cards.EquipCard(sandbag, 0));
        Assert.Equal((false, true), (chalk.IsEquipped, sandbag.IsEquipped));
        cards.UnquipItem(sandbag);
        Assert.Equal(damage, fighter.Damage);
    }

    [Fact]
    public void A_card_that_moves_to_another_slot_counts_once()
    {
        Start();
        // Ten runs open slot 1, which is refused as locked in the test above.
        for (var run = 0; run < 10; run++) SaveLoadManager.IncreaseFakeLevel();
        var chalk = Owned.Cards.GetCard(1)!;
        Owned.Cards.AddCard(chalk);
        for (var slot = 0; slot < 2; slot++) Assert.True(Owned.Cards.EquipCard(chalk, slot));
        // Single throws if the card were left in both slots, and a bonus of 1 shows it is not
        // added twice.
        Assert.Equal((chalk, 1f), (Owned.Cards.GetEquippedCards().Single(static c => c is not null), Owned.Cards.Bonus(PlayerStatType.damage)));
    }

    [Fact]
    public void A_card_stops_at_its_last_level()
    {
        Start();
        var card = Owned.Cards.GetCard(0)!;
        for (var i = 0; i < 2500; i++) card.AddCard(1);
        var levels = 0;
        while (Owned.Cards.Enhance(card)) levels++;
        // Fourteen levels use up 2449 of the 2500 copies; the 51 left over cannot buy another
        // level.
        Assert.Equal((14, 51, false), (levels, card.CardCount, Owned.Cards.IsReadyToUpgrade(card)));
    }

    /// <summary>
    /// In the first row card 0 is listed twice and 99 has no stored level, so one worn card
    /// remains. Text that is not valid JSON must read as an empty list instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("""{"list":[{"id":0,"count":3,"level":1}]}""", """{"list":[0,0,99]}""", 1)]
    [InlineData("""{"list":[]}""", """{"list":[]}""", 0)]
    [InlineData("nonsense", "[", 0)]
    public void Old_and_broken_lists_are_read_as_far_as_they_go(string levels, string equipped, int worn)
    {
        Start();
        SavePrefs.SetString("CornerCardLevels", levels);
        SavePrefs.SetString("CornerEquippedCards", equipped);
        SavePrefs.Save();
        Start();
        Assert.Equal(worn, Owned.Cards.GetEquippedCards().Count(static c => c is not null));
    }
}
