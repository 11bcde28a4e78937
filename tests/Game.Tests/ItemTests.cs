/*
 * Checks items through the menu's own handlers, from a reward to the card, the details panel, the
 * merge table and the fighter's stats. Start restarts the game, Give adds a card through
 * DBManager, and Wear presses the details panel's equip button, after which a test reads the
 * cards, the purse or the fighter. A test that needs a certain progress loads the save, changes it
 * and calls SavePrefs.Save before Start, because Start reads the stored state. The panels are
 * reached through static instances, which are looked up at each use so that they stay right after
 * a second Start.
 */
namespace Korvane.Tests;

/// <summary>What the player owns and wears, in the real menu.</summary>
public sealed class ItemTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static ItemPanelHandler Items => ItemPanelHandler.Instance!;
    private static MergePanelHandler Table => Items.mergePanelHandler!;
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;

    private static void Start()
    {
        TestWorld.Restart(0.3f);
    }

    /// <summary>
    /// Goes through the same call that hands out rewards, so the card is created and the inventory
    /// saved as in play. The reward has to name an existing item, since otherwise there is no card
    /// to return.
    /// </summary>
    private static ItemCard Give(ItemSlot slot, int id, ItemRarity rarity = ItemRarity.Common, int level = 0) =>
        DBManager.Instance.AddItem(new ItemDB.Reward(slot, id, 1, rarity), level)!;

    private static void Wear(ItemCard card) => ItemInfoPanel.Instance.EquipButton(card.itemData!);
    /// <summary>
    /// Lists the cards in the order the panel holds them, with rarer ones first, so a comparison
    /// covers the order as well.
    /// </summary>
    private static string[] Owned => [.. Items.cards.Select(c => $"{c.itemData!.slot}{c.itemData.id} {c.itemData.itemRarity} " +
        $"{c.itemData.level}{(c.itemData.isUsing ? " worn" : "")}")];

    /// <summary>
    /// The band gives 5 % of the base value for each level up to 10. At level 4 that is 10 + 4 *
    /// 0.5 = 12, and at level 20 only ten levels count, which gives 15.
    /// </summary>
    [Theory]
    [InlineData(0, 10f)]
    [InlineData(4, 12f)]
    [InlineData(20, 15f)]
    public void A_stat_grows_inside_its_bands(int level, float expected)
    {
        var rules = new ItemDB.UpgradePercentages { upgradeItem = [new(0, 0, 10, 5f)], statUpgradePercentages = [new(PlayerStatType.range, [])] };
        Assert.Equal(expected, rules.CalculateUpgradeStat(10f, PlayerStatType.damage, level), 0.001f);
        Assert.Equal(10f, rules.CalculateUpgradeStat(10f, PlayerStatType.range, level)); // own bands without an entry
        Assert.Equal(10.5f, ItemDB.UpgradePercentages.CalculateUpgradeStat(10f, [new(0, 7, 3, 5f)], 30), 0.001f); // a band the wrong way round is one level
        Assert.Equal(35f, ItemDB.UpgradePercentages.CalculateUpgradeStat(10f, [new(0, 0, 99, 5f)], 80), 0.001f); // nothing above 50
    }

    /// <summary>The combo is switched off, and nothing reads the plain shield.</summary>
    internal static readonly ItemSpecialEffect[] Idle =
    [
        ItemSpecialEffect.none, ItemSpecialEffect.shieldIncrease, ItemSpecialEffect.comboMetersDrainRate, ItemSpecialEffect.comboMeterDrainSlower,
        ItemSpecialEffect.extraDamageComboMeters, ItemSpecialEffect.punchRateIncreaseComboMeterx5s,
    ];

    [Fact]
    public void Every_item_is_complete_and_does_what_it_says()
    {
        // Reads the real item table, so a new or changed item is checked here without its own
        // test.
        var catalogue = ItemTable.Create();
        Assert.Equal(20, catalogue.items.Select(i => (i.slot, i.id)).Distinct().Count());
        Assert.Equal(20, catalogue.items.Select(i => i.uIName).Distinct().Count());
        Assert.All(catalogue.items, item =>
        {
            Assert.InRange(item.id, 0, 4); // chests draw these
            // Every rarity has to be present once and in rising order, because the steps below
            // pair each tier with the one after it.
            Assert.Equal(Enum.GetValues<ItemRarity>(), item.statsWRarity.Select(t => t.itemRarity));
            Assert.Equal(ItemDB.MaxLevel, item.itemCountsForStackUpgrade.Length);
            // Stats are paired by their position, so the tiers have to list them in the same
            // order. Each value must be strictly higher than in the tier before.
            foreach (var (tier, next) in item.statsWRarity.Zip(item.statsWRarity.Skip(1)))
                Assert.All(tier.stats.Zip(next.stats), s => Assert.True(s.Second.statValues > s.First.statValues));
            // The first rarity is left out, as it carries no trait.
            Assert.All(item.statsWRarity.Skip(1), t => Assert.True(t.valueSpecialEffect > 0f && t.specialDescription.Length > 0));
        });
        // Works in both directions: an effect that no item gives fails, and so does an item with
        // one of the idle effects.
        Assert.Equal(Enum.GetValues<ItemSpecialEffect>().Except(Idle), catalogue.items.SelectMany(i => i.statsWRarity.Skip(1))
            .Select(t => t.specialEffect).Distinct().Order());
    }

    [Fact]
    public void What_is_owned_and_worn_outlives_a_restart()
    {
        Start();
        Wear(Give(ItemSlot.Gloves, 1, ItemRarity.Rare, level: 3));
        Wear(Give(ItemSlot.Gloves, 4));
        Give(ItemSlot.Shoes, 2, ItemRarity.Epic);
        // Gloves4 went on last and took Gloves1 off. The list is ordered by rarity, so the worn
        // item still comes last.
        string[] owned = ["Shoes2 Epic 0", "Gloves1 Rare 3", "Gloves4 Common 0 worn"];
        Assert.Equal(owned, Owned);
        // Pins the names, order and numbers of the stored fields. Changing them would keep saves
        // that players already have from being read in the same way.
        Assert.StartsWith("""{"list":[{"slot":3,"id":2,"rarity":3,"level":0,"count":1,"isUsing":false}""", SavePrefs.GetString(Inventory.SAVE_KEY_V2));
        SavePrefs.Save();
        Start();
        Assert.Equal(owned, Owned);
        Assert.Equal(4, Items.GetSloteHolded(ItemSlot.Gloves)!.id);
    }

    [Fact]
    public void Worn_items_reach_the_fighter_with_the_traits_of_all_rarities_so_far()
    {
        // The order matters: the save is loaded, the tutorial step set and stored, and only then
        // is the game started with it.
        TestWorld.LoadSave();
        SaveLoadManager.SetTutorial("Firslogin", 1); // the first launch of all begins with a fight
        SavePrefs.Save();
        Start();
        var before = PlayerStatController.instance!.Damage;
        var gloves = Give(ItemSlot.Gloves, 1, ItemRarity.Legendary); // burns +15 % and +35 %
        // Owning the gloves is not enough. The bonus appears only once they are worn.
        Assert.False(ItemsBonusInGame.Instance!.GetBurnDamageBonus(out _));
        Wear(gloves);
        Assert.True(ItemsBonusInGame.Instance.GetBurnDamageBonus(out var burn));
        // A legendary item keeps the traits of the lower rarities, so 15 and 35 add up to 50.
        Assert.Equal(50f, burn);
        Assert.Equal(before + gloves.itemData!.GetStat(PlayerStatType.damage)!.statValues, PlayerStatController.instance.Damage, 0.01f);
        var arms = PlayerBehaviour.Instance!.ArmCount;
        Wear(Give(ItemSlot.Gloves, 4, ItemRarity.Legendary));
        Assert.Equal(arms + 1, PlayerBehaviour.Instance.ArmCount);
        ItemInfoPanel.Instance.UnEquipButton(Items.GetSloteHolded(ItemSlot.Gloves)!);
        // Taking the gloves off must bring both values back to exactly what they were, with
        // nothing left over from either pair.
        Assert.Equal((arms, before), (PlayerBehaviour.Instance.ArmCount, PlayerStatController.instance.Damage));
    }

    [Fact]
    public void What_was_just_earned_counts_at_once()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetTutorial("Firslogin", 1);
        SavePrefs.Save();
        Start();
        // Taken before anything is earned, so each later check counts its arms from the same
        // start.
        var (arms, power) = (PlayerBehaviour.Instance!.ArmCount, PowerHandler.Instance!.Power);
        Wear(Give(ItemSlot.Gloves, 4, ItemRarity.Epic));
        for (var i = 0; i < 2; i++) Give(ItemSlot.Gloves, 4, ItemRarity.Epic);
        Items.OpenMergePanel();
        // Choosing one card fills the other two places with its equals, so the merge can follow at
        // once.
        Items.CardButton(Items.cards[0]);
        Table.Merge();
        Assert.Equal(arms + 1, PlayerBehaviour.Instance.ArmCount);
        Assert.True(PowerHandler.Instance.Power > power);
        // The album and the ring below are changed directly, without opening their pages. The
        // fighter has to notice by itself, with no frame in between.
        Game.Profile.Owned.Album.SetProgress("universe", star: 10, pieces: 0);
        Assert.Equal(arms + 2, PlayerBehaviour.Instance.ArmCount);
        // Measured after the merge and the album, so that the differences checked below come from
        // the ring alone.
        var (crits, health) = (PlayerStatController.instance!.CritChance, HpBehaviour.Instance!.GetMaxHpValue);
        Game.Profile.Owned.Ring.Steps = 1000; // the fourth tier has an arm, the fifth critical hits
        Assert.Equal((arms + 3, crits + 8f), (PlayerBehaviour.Instance.ArmCount, PlayerStatController.instance.CritChance));
        Assert.True(HpBehaviour.Instance.GetMaxHpValue > health);
        // The sheet shows what the fighter has.
        Assert.Equal(PlayerStatController.instance.Damage.ToUnitString(), Items.statInfos[0].statText[0].Text.Trim());
    }

    [Fact]
    public void On_the_page_the_fighter_turns_with_the_finger()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetTutorial("Firslogin", 1);
        // The inventory page opens only from a certain stage on, so the save is moved there before
        // the game starts.
        SaveLoadManager.SetChapter(StageInducator.GetConfiguredItemUnlockStage());
        SavePrefs.Save();
        Start();
        BottomMenu.Instance!.SelectTab(InGameUIMenuController.InventoryMenuIndex);
        Loop.Run(0.2f);
        var model = PlayerBehaviour.Instance!.playerModel!;
        var forward = model.Forward;
        Pointer.Press(new Vector2(0f, 600f));
        Loop.Run(0.02f);
        Pointer.Position = new Vector2(150f, 600f);
        Loop.Run(0.02f);
        // 150 units of dragging turn the model by 30 degrees, or 0.2 degrees for each unit. The
        // angle comes from the dot product and so says nothing about the direction of the turn.
        Assert.Equal(30f, MathF.Acos(Vector3.Dot(forward, model.Forward)) / Geometry.ToRadians, 0.5f);
        Pointer.Release();
        Loop.Run(2f);
        // After release the model turns back by itself. A dot product of 1 means that it faces
        // exactly as before.
        Assert.Equal(1f, Vector3.Dot(forward, model.Forward), 0.001f);
    }

    [Theory]
    [InlineData(true, false)] // they lay beside the grid
    [InlineData(false, true)] // the player had opened them over it
    public void Details_cover_a_narrow_page_only_when_they_were_opened_there(bool startsWide, bool isCovered)
    {
        Start();
        var card = Give(ItemSlot.Gloves, 1);
        Shape(isWide: startsWide);
        Items.Show();
        // On a narrow page the details open only through a card, while a wide page shows them as
        // soon as it is opened.
        if (!startsWide) Items.CardButton(card);
        Shape(isWide: true);
        Assert.True(ItemInfoPanel.Instance.panel!.IsOpen);
        Shape(isWide: false);
        // Back on the narrow page, details that were merely lying beside the grid must close, and
        // those the player opened must stay.
        Assert.Equal(isCovered, ItemInfoPanel.Instance.panel.IsOpen);
        // Whether the panel was closed or still open, a card has to lead to open details.
        Items.CardButton(card);
        Loop.Run(0.2f);
        Assert.True(ItemInfoPanel.Instance.panel.IsOpen);

        static void Shape(bool isWide)
        {
            UiSystem.Resize(isWide ? 1280f : 720f, isWide ? 720f : 1560f);
            // The panels respond to the new form while the loop runs, so time has to pass before
            // the test reads them.
            Loop.Run(0.2f);
        }
    }

    [Fact]
    public void Items_add_range_only_up_to_its_ceiling()
    {
        Start();
        var shoes = Give(ItemSlot.Shoes, 0);
        // A range of 3.5 is more than items may add together, so that the ceiling of 2.4 shows in
        // the total.
        shoes.itemData!.statsWRarity = [new ItemDB.StatsByRarity { stats = [new(PlayerStatType.range, 3.5f)] }];
        Wear(shoes);
        Assert.Equal(2.4f, Items.GetItemStatTotalValue(PlayerStatType.range), 0.001f);
        Purse.UpdateCurrency(100L, CurrencyTypes.RedGem);
        ItemInfoPanel.Instance.UpgradeButton(shoes);
        // The upgrade is refused before paying: both the level and all 100 gems stay as they were.
        Assert.Equal((0, 100f), (shoes.itemData.level, Purse.GetAmount(CurrencyTypes.RedGem))); // it would buy nothing
        var info = ItemInfoPanel.Instance;
        // The note takes the place of the upgrade, both ways of paying are switched off, and the
        // page no longer announces an available upgrade.
        Assert.Equal((true, false, false, false),
            (info.rangeNote!.Visible, info.upgradeButton!.Interactable, info.levelUpButtonWShopgem!.Interactable, Items.CheckIsThereAvaliableUpgradeItem()));
    }

    [Fact]
    public void Upgrades_are_paid_in_item_gems_or_crystals_up_to_the_last_level()
    {
        Start();
        var card = Give(ItemSlot.Helmet, 0, ItemRarity.Rare, level: 2);
        Purse.UpdateCurrency(50L, CurrencyTypes.Gem);
        ItemInfoPanel.Instance.UpgradeButton(card);
        Assert.Equal(2, card.level); // talent gems do not count
        Purse.UpdateCurrency(10L, CurrencyTypes.RedGem);
        ItemInfoPanel.Instance.UpgradeButton(card);
        Assert.Equal((3, 4f), (card.level, Purse.GetAmount(CurrencyTypes.RedGem))); // 1 + 2 levels + 3 for its rarity
        // The next level would cost 1 + 3 + 3 = 7 and only 4 gems are left, so nothing happens.
        ItemInfoPanel.Instance.UpgradeButton(card);
        Assert.Equal(3, card.level);

        Purse.UpdateCurrency(100L, CurrencyTypes.ShopGem);
        ItemInfoPanel.Instance.UpgradeButtonWShopGem(card);
        ItemInfoPanel.Instance.UpgradeButtonWShopGem(card);
        Assert.Equal((5, 55f), (card.level, Purse.GetAmount(CurrencyTypes.ShopGem))); // 20, then 25
        // With plenty of gems in the purse, only the last level can be what stops the upgrades
        // below.
        Purse.UpdateCurrency(1000L, CurrencyTypes.RedGem);
        // One step below the last level. The first press reaches 49, and the two after it must
        // neither raise it nor take crystals.
        card.itemData!.level = 48;
        ItemInfoPanel.Instance.UpgradeButton(card);
        ItemInfoPanel.Instance.UpgradeButton(card);
        ItemInfoPanel.Instance.UpgradeButtonWShopGem(card);
        Assert.Equal((49, 55f, "MAX"), (card.level, Purse.GetAmount(CurrencyTypes.ShopGem), ItemInfoPanel.Instance.levelText!.Text));
    }

    [Fact]
    public void Three_equal_items_become_a_rarer_one_with_the_best_level()
    {
        Start();
        Give(ItemSlot.Gloves, 2, level: 3);
        Give(ItemSlot.Gloves, 2, level: 7);
        var other = Give(ItemSlot.Gloves, 3);
        Items.OpenMergePanel();
        Items.CardButton(Items.cards[0]);
        // Only two equal gloves are owned so far, so this call must change nothing.
        Table.Merge(); // the third is missing
        Assert.False(Table.mergeButton.Interactable);
        Items.CardButton(Items.cards[0]); // the same again cancels
        Assert.Equal([null, null, null], Table.selectedItems);
        Table.CloseMergePanel();

        Wear(Give(ItemSlot.Gloves, 2, level: 5));
        Items.OpenMergePanel();
        // The card with the lowest level is chosen on purpose, to show that the result takes the
        // level 7 from another of the three.
        Items.CardButton(Items.cards.Find(c => c.itemData is { id: 2, level: 3 })!);
        Assert.True(Table.mergeButton.Interactable);
        Table.Merge();
        Table.CloseMergePanel();
        Assert.Equal(["Gloves2 Uncommon 7 worn", "Gloves3 Common 0"], Owned);
        // The slot has to show the merged card itself and not one of the three that were used up.
        Assert.Equal(Items.FindSlot(ItemSlot.Gloves)!.GetCard(), Items.cards[0]);
        // The gloves that took no part must still be on the same card that Give returned.
        Assert.Equal(other, Items.cards[1]);
    }

    [Fact]
    public void A_quick_merge_takes_each_complete_triple_once()
    {
        Start();
        for (var i = 0; i < 9; i++) Give(ItemSlot.Short, 0);
        for (var i = 0; i < 4; i++) Give(ItemSlot.Helmet, 1, ItemRarity.Epic);
        for (var i = 0; i < 3; i++) Give(ItemSlot.Shoes, 1, ItemRarity.Legendary);
        Items.OpenMergePanel();
        Table.QuickMerge();
        // Nine common items make three uncommon ones. Four epic helmets make one legendary and
        // leave one over, and with the three legendary shoes that gives four.
        Assert.Equal((4, 3), (Items.cards.Count(c => c.itemData!.itemRarity == ItemRarity.Legendary),
            Items.cards.Count(c => c.itemData!.itemRarity == ItemRarity.Uncommon)));
        // The three new uncommon items form a triple of their own, but a pass merges only what was
        // there when it began. The button therefore stays for a second pass.
        Assert.True(Table.quickMergeButton.Visible);
        Table.QuickMerge();
        Assert.False(Table.quickMergeButton.Visible);
        // Each stored item holds the word "slot" once, so the number of pieces less one is the
        // number of items saved.
        Assert.Equal(6, SavePrefs.GetString(Inventory.SAVE_KEY_V2).Split("slot").Length - 1);
        Assert.Equal(["Helmet1 Legendary 0", "Shoes1 Legendary 0", "Shoes1 Legendary 0", "Shoes1 Legendary 0", "Helmet1 Epic 0", "Short0 Rare 0"], Owned);
    }

    [Fact]
    public void A_reward_that_names_no_item_gives_nothing()
    {
        Start();
        // An unknown id and a missing reward both give null and leave no card behind.
        Assert.Null(DBManager.Instance.AddItem(new ItemDB.Reward(ItemSlot.Gloves, 99, 1, ItemRarity.Common)));
        Assert.Null(DBManager.Instance.AddItem(null));
        DBManager.Instance.AddAllItems();
        // Twenty items in each of five rarities.
        Assert.Equal(100, Items.cards.Count);
        // The rarity is drawn at random, so it is tried many times. With a second argument of 0
        // only the lowest may come, and with 25 nothing above 2.
        for (var i = 0; i < 50; i++)
        {
            Assert.Equal(0, DBManager.Instance.GetRandomItemRarity(ItemSlot.Short, 0));
            Assert.InRange(DBManager.Instance.GetRandomItemRarity(ItemSlot.Short, 25), 0, 2);
        }
    }
}
