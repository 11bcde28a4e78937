/*
 * Plays the chest screen in the real menu and checks the level tables behind it, from the rounding
 * of chances to what is paid and saved. Most tests call Open, which puts chapter and keys into the
 * save, restarts the world and shows the page; Tap then opens a chest and Take collects from the
 * panel that shows its content. Chances are often edited after Open to turn a random prize into a
 * certain one. Tests of an interrupted opening end with a shutdown or a kill and read the counters
 * from the save again.
 */
using static Korvane.Game.Loot.ChestLevelSettings;

namespace Korvane.Tests;

/// <summary>The chest screen in the real menu, its levels and what it pays.</summary>
public sealed class ChestTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// These shortcuts look their object up at each use, so a test that restarts the world does not
    /// hold on to one from before.
    /// </summary>
    private static ChestPanelHandler Chests => ChestPanelHandler.Instance!;
    private static ChestInfoPanel Info => Chests.chestInfoPanel!;
    private static ChestCollectibleEarnedPanel Earned => Chests.chestCollectibleEarnedPanel!;
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;
    private static int OwnedItems => Owned.Items.Items.Count;

    /// <summary>
    /// Chapters count from zero, so the default 5 lies past index 4, where collectible chests begin
    /// to open. The values are saved before Restart because the menu is built from the save;
    /// anything changed on the chest tables has to come after this call.
    /// </summary>
    private static void Open(int chapter = 5, params (ChestTypes Kind, int Count)[] keys)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        foreach (var (kind, count) in keys) SaveLoadManager.SetChestValue(kind, count);
        SavePrefs.Save();
        TestWorld.Restart();
        InGameUIMenuController.instance!.ActivateChest();
        Loop.Run(0.1f);
    }

    /// <summary>Chances such that a common chest pays items only.</summary>
    private static void PayItemsOnly()
    {
        // A key can come from the chance of the level or from the general drop chance, so both go
        // to 0. The loop edits the tables of the running panel, and only those of common chests.
        foreach (var level in Chests.commonChestLevels) level!.collectibleKeyChance = 0f;
        GameManager.Instance!.CollectibleChestKeyDropChance = 0f;
    }

    private static void Tap(ChestTypes kind)
    {
        // The click goes through the button as a player's would, and 0.4 seconds are enough for
        // the content to be on show. Tests that need an earlier moment click by themselves.
        Chests.GetChestItem(kind)!.Get<Button>()!.Click();
        Loop.Run(0.4f);
    }

    /// <summary>A first tap hurries the chest, a second one takes what it held.</summary>
    private static void Take(Button button)
    {
        button.Click();
        Loop.Run(0.1f);
        button.Click();
        Loop.Run(0.3f);
    }

    [Fact]
    public void No_chest_flies_over_the_next_screen()
    {
        Open(keys: (ChestTypes.wood, 1));
        PayItemsOnly();
        Tap(ChestTypes.wood);
        var take = Chests.chestInfoPanel!.equipButton!;
        take.Click();
        Loop.Run(0.1f);
        take.Click();
        // Single frames, at most a second of them, stop right when the opening ends. A coarser
        // step could run past the short flight home that the next line relies on.
        for (var i = 0; i < 60 && Chests.IsOpening; i++) Loop.Run(1f / 60f);
        Assert.True(Chests.chestUnlockAnim!.chest.Object.ActiveSelf); // on its way home
        InGameUIMenuController.instance!.CloseOverlay();
        Loop.Run(0.05f);
        Assert.False(Chests.chestUnlockAnim.chest.Object.ActiveSelf);
    }

    [Fact]
    public void Edited_chances_add_up_again()
    {
        // Chances are held to 0 to 100 and rounded to quarters, with ties going to the even
        // quarter: 12.125 is 48.5 quarters and becomes 48, or 12, while 12.375 is 49.5 and becomes
        // 50, or 12.5.
        Assert.Equal([12f, 12.5f, 0f, 100f, 33.25f], new[] { 12.125f, 12.375f, -3f, 150f, 33.3f }.Select(RoundChance));
        var common = ChestTable.CommonLevels()[1]!;
        NormalizeCommon(common);
        // 94 and 3 add up to 97; the other 3 belong to the collector key.
        Assert.Equal((94f, 3f), (common.commonChance, common.uncommonChance));
        var epic = ChestTable.EpicLevels()[19]!;
        NormalizeEpic(epic);
        Assert.Equal((1f, 22.5f, 51f, 20.5f), (epic.uncommonChance, epic.rareChance, epic.epicChance, epic.legendaryChance));
        var collectible = ChestTable.CollectibleLevels()[0]!;
        NormalizeCollectible(collectible);
        Assert.Equal((80f, 47f, 0.75f, 0.25f),
            (collectible.collectibleChance, collectible.commonChance, collectible.legendaryChance, collectible.mysticalChance));
        // A negative range of tokens is raised to 0 at both ends.
        var hero = ChestTable.HeroLevels()[0]!;
        (hero.minHeroCurrencyAmount, hero.maxHeroCurrencyAmount) = (-5, -10);
        NormalizeHero(hero);
        Assert.Equal((22.5f, 0.75f, 42.75f, 0, 0),
            (hero.srShardChance, hero.urFullHeroChance, hero.heroCurrencyChance, hero.minHeroCurrencyAmount, hero.maxHeroCurrencyAmount));
        // With no chance given for either rarity, the common one is filled up to 97, so the chest
        // can still pay.
        var blank = new CommonChestLevelDefinition { commonChance = 0f };
        NormalizeCommon(blank);
        Assert.Equal((97f, 0f), (blank.commonChance, blank.uncommonChance));
    }

    [Fact]
    public void Every_ladder_can_be_climbed()
    {
        Assert.Equal([20, 20, 10, 20],
            new[] { ChestTable.CommonLevels().Count, ChestTable.EpicLevels().Count, ChestTable.CollectibleLevels().Count, ChestTable.HeroLevels().Count });
        Assert.All(ChestTable.HeroLevels(), l => Assert.Equal(100f, ChestPanelHandler.GetHeroChestOdds(l).Sum(), 0.01f));
        // The keys written in the table must match the formula for the same index, since levels
        // are counted by one and could be shown by the other.
        Assert.All(ChestTable.CommonLevels().Select((l, i) => (l!.requiredKeysToLevelUp, GetRequiredKeysForLevelIndex(i))),
            p => Assert.Equal(p.Item2, p.requiredKeysToLevelUp));
    }

    /// <summary>
    /// Level 1 takes 10 chests and each further one 5 more, up to 105 at level 20. The first 19
    /// levels take 1045 together, so 1149 opened chests stand at 104 of 105.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 10)]
    [InlineData(9, 1, 9, 10)]
    [InlineData(10, 2, 0, 15)]
    [InlineData(1149, 20, 104, 105)]
    [InlineData(5000, 20, 105, 105)] // a full bar at the end of the ladder
    public void Opened_chests_raise_the_level(int opened, int level, int done, int required)
    {
        Open();
        SaveLoadManager.SetCommonChestOpenedCount(opened);
        Assert.Equal((level, done, required),
            (Chests.GetCommonChestLevelDisplay(), Chests.GetCommonChestLevelCurrentProgress(), Chests.GetCommonChestLevelRequiredProgress()));
        // The cast keeps the expected value a fraction; in whole numbers 9 / 10 would be 0.
        Assert.Equal((float)done / required, Chests.GetCommonChestLevelProgress01());
    }

    [Fact]
    public void Chances_fit_into_what_the_ones_before_leave()
    {
        Open();
        Assert.Equal([97f, 0f], Chests.GetCurrentCommonChestOdds());
        // The key takes its 10 of 100 first, then uncommon its full 60, and common gets the 30
        // that are left instead of its own 60.
        Assert.Equal([30f, 60f], ChestPanelHandler.GetCommonChestOdds(new() { commonChance = 60f, uncommonChance = 60f, collectibleKeyChance = 10f }));
        // A missing level falls back to fixed odds.
        Assert.Equal([90f, 10f, 0f, 0f], ChestPanelHandler.GetEpicChestOdds(null));
        var pieces = Chests.GetCurrentCollectibleChestOdds();
        // The rarities share the 80 percent that the level gives to collectibles, so they do not
        // add up to 100.
        Assert.Equal(80f, pieces.Sum(), 0.001f);
        // With the tables emptied, odds, level and progress still have to answer with usable
        // defaults.
        Chests.epicChestLevels.Clear();
        Chests.commonChestLevels.Clear();
        Assert.Equal([35f, 30f, 35f, 0f], Chests.GetNextEpicChestOdds());
        Assert.Equal([100f, 0f], Chests.GetNextCommonChestOdds());
        Assert.Equal((1, 0, 10), (Chests.GetEpicChestLevelDisplay(), Chests.GetEpicChestLevelCurrentProgress(), Chests.GetEpicChestLevelRequiredProgress()));
    }

    /// <summary>
    /// While no keys drop, the other chances are scaled up to fill 100. For level 2 that makes 94 /
    /// 97 = 96.9% and 3 / 97 = 3.1%.
    /// </summary>
    [Theory]
    [InlineData(1, "Common 100% > 96.9%, Uncommon 0% > 3.1%")] // collector keys do not drop yet
    [InlineData(5, "Common 97% > 94%, Uncommon 0% > 3%, Collector Key 3% > 3%")]
    public void The_shown_chances_are_all_that_a_chest_can_hold(int chapter, string expected)
    {
        Open(chapter);
        var panel = ChestProbabilityPanel.Instance!;
        // Hidden cards are left out and missing ones dropped by OfType, so the text is what the
        // player reads, in the panel's order.
        Assert.Equal(expected, string.Join(", ", panel.allCards.Append(panel.collectorKey).OfType<ChestProbabilityCard>().Where(static c => c.Visible)
            .Select(static c => $"{c.rarityNameText!.Text} {c.currentProbabilityText!.Text} > {c.nextProbabilityText!.Text}")));
    }

    [Fact]
    public void Items_come_as_rare_as_the_level_says()
    {
        Open();
        // Far past the end of the ladder, which selects the last level.
        SaveLoadManager.SetEpicChestOpenedCount(5000);
        var drawn = new int[5];
        for (var i = 0; i < 4000; i++) drawn[(int)Chests.GetRewardRarityForChest(ChestTypes.skull)]++;
        var odds = Chests.GetCurrentEpicChestOdds();
        Assert.Equal(0, drawn[0]);
        // The odds begin with uncommon, hence the shift by one. They are divided by their sum
        // because this draw picks among items only. Over 4000 draws the spread is below 0.008, so
        // a tolerance of 0.03 leaves room for chance.
        for (var i = 0; i < odds.Length; i++) Assert.Equal(odds[i] / odds.Sum(), drawn[i + 1] / 4000f, 0.03f);
        Rand.Source = new Top();
        Chests.epicChestLevels.Clear(); // uncommon and rare only
        // The highest roll has to end at the last rarity that has a chance, not run on into epic
        // or legendary, which have none here.
        Assert.Equal(ItemRarity.Rare, Chests.GetRewardRarityForChest(ChestTypes.skull));
    }

    private sealed class Top : Random
    {
        /// <summary>
        /// Random itself stays below 1.0, so this is the very edge that a real source does not
        /// reach.
        /// </summary>
        public override double NextDouble() => 1.0;
    }

    [Fact]
    public void One_tap_opens_all_common_chests_one_after_the_other()
    {
        Open(keys: (ChestTypes.wood, 3));
        PayItemsOnly();
        var item = Chests.GetChestItem(ChestTypes.wood)!;
        Assert.Equal("3/3", item.chestCount!.Text);
        var owned = OwnedItems;
        Tap(ChestTypes.wood);
        // The keys of the whole batch leave the counter with the first tap, although only one
        // chest is open yet.
        Assert.Equal((0, "0/3"), (SaveLoadManager.GetChestValue(ChestTypes.wood), item.chestCount.Text));
        Tap(ChestTypes.skull); // nothing else opens meanwhile
        for (var i = 1; i <= 3; i++)
        {
            Assert.True(Info.IsPanelActive);
            // The item is owned as soon as it is shown, before Take. IsClaimed stays false until
            // the last chest of the batch is collected.
            Assert.Equal(($"{i}/3", "Lv. 1", owned + i), (Info.chestCountertext!.Text, Info.levelText!.Text, OwnedItems));
            Assert.False(Chests.IsClaimed);
            Take(Info.equipButton!);
        }
        Assert.False(Info.IsPanelActive);
        Assert.True(Chests is { IsClaimed: true, IsChestUnlocking: false });
        Assert.Equal(3, SaveLoadManager.GetCommonChestOpenedCount());
        // After a restart the counts come from the save, which proves that items and spent keys
        // were both stored.
        TestWorld.Restart();
        Assert.Equal((owned + 3, 0), (OwnedItems, SaveLoadManager.GetChestValue(ChestTypes.wood)));
    }

    [Fact]
    public void A_held_finger_takes_one_prize_after_the_other()
    {
        Open(keys: (ChestTypes.wood, 6));
        var owned = OwnedItems;
        PayItemsOnly();
        Tap(ChestTypes.wood);
        Pointer.Press(new Vector2(0f, 300f));
        // Nothing clicks in here, so only the held pointer can move the batch on. The limit of 20
        // seconds keeps a stuck batch from hanging the test.
        for (var i = 0; i < 200 && Chests.IsOpening; i++) Loop.Run(0.1f);
        Pointer.Release();
        Assert.False(Chests.IsOpening);
        Assert.Equal(owned + 6, OwnedItems);
    }

    [Fact]
    public void Who_leaves_between_two_chests_keeps_the_other_keys()
    {
        Open(keys: (ChestTypes.wood, 5));
        PayItemsOnly();
        Tap(ChestTypes.wood);
        // Collecting the first prize opens the second chest, so two of the five keys are used when
        // the game closes.
        Take(Info.equipButton!);
        Loop.Shutdown();
        PlatformPrefs.Forget();
        TestWorld.Restart();
        Assert.Equal((2, 3), (OwnedItems, SaveLoadManager.GetChestValue(ChestTypes.wood)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_leaves_before_a_bought_chest_has_opened_finds_its_key(bool isKilled)
    {
        Open();
        // UpdateCurrency adds to the purse, so the difference to the present amount sets it to
        // exactly 100, the price of a common chest.
        Purse.UpdateCurrency(100f - Purse.GetAmount(CurrencyTypes.ShopGem), CurrencyTypes.ShopGem);
        Chests.GetChestItem(ChestTypes.wood)!.Get<Button>()!.Click();
        // Stops early on purpose: the gems are spent but the chest has not opened.
        Loop.Run(0.1f);
        if (!isKilled) Loop.Shutdown();
        TestWorld.KillAndLoadSave();
        // The purchase is stored as a key, so the gems are gone and the key is there, whether the
        // game was closed or killed.
        Assert.Equal((0f, 1), (SaveLoadManager.GetCurrency("ShopGem"), SaveLoadManager.GetChestValue(ChestTypes.wood)));
    }

    /// <summary>
    /// A common chest costs 100 shop gems and an epic one 300. One gem short, nothing is opened and
    /// nothing is taken.
    /// </summary>
    [Theory]
    [InlineData(ChestTypes.wood, 99, 99, 0)]
    [InlineData(ChestTypes.wood, 100, 0, 1)]
    [InlineData(ChestTypes.skull, 350, 50, 1)]
    public void Without_a_key_shop_gems_open_one(ChestTypes kind, int gems, int left, int items)
    {
        Open();
        PayItemsOnly();
        // PayItemsOnly covers common chests only, so the epic levels are silenced here.
        foreach (var level in Chests.epicChestLevels) level!.collectibleKeyChance = 0f;
        Purse.UpdateCurrency(gems - Purse.GetAmount(CurrencyTypes.ShopGem), CurrencyTypes.ShopGem);
        var item = Chests.GetChestItem(kind)!;
        Assert.True(item.shopBtn!.Object.ActiveInHierarchy && !item.keyBtn!.Visible);
        Tap(kind);
        Assert.Equal((left, items, 0), (Purse.GetAmount(CurrencyTypes.ShopGem), OwnedItems, SaveLoadManager.GetChestValue(kind)));
        Assert.Equal(items == 1, Info is { IsPanelActive: true, chestCountertext.Text: "1/1" });
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void Collectible_chests_come_with_the_fifth_chapter(int chapter, bool isOpen)
    {
        Open(chapter, (ChestTypes.collectible, 1), (ChestTypes.wood, 1));
        // The chance of 100 makes a key certain where keys may drop. Before that chapter the same
        // chest has to pay an item instead, and the stored key stays unusable.
        foreach (var level in Chests.commonChestLevels) level!.collectibleKeyChance = 100f;
        Assert.Equal(isOpen, Chests.HasActiveChestWithKey(ChestTypes.collectible));
        Tap(ChestTypes.wood);
        Assert.Equal((isOpen, isOpen ? 2 : 1), (Earned.IsPanelActive, SaveLoadManager.GetChestValue(ChestTypes.collectible)));
        if (isOpen) Assert.Equal("Collector Key", Earned.title!.Text);
        Assert.Equal(isOpen ? 0 : 1, OwnedItems);
    }

    [Fact]
    public void The_first_collectible_chest_activates_something_and_later_ones_may_pay_gems()
    {
        Open(keys: (ChestTypes.collectible, 3));
        Tap(ChestTypes.collectible);
        // Collectible chests open one to a tap, so two of the three keys remain.
        Assert.Equal(2, SaveLoadManager.GetChestValue(ChestTypes.collectible));
        // Five pieces are just what a common collectible needs to be activated.
        Assert.Equal("x5", Assert.Single(Earned.collectTypes.SelectMany(g => g.collects!), s => s.obje.Visible).value.Text);
        Take(Earned.closeButton!);

        // From here on a chest can pay only currency, which makes the next prize certain in kind,
        // though not in amount.
        foreach (var level in Chests.collectibleChestLevels) (level!.collectibleChance, level.currencyChance) = (0f, 100f);
        Tap(ChestTypes.collectible);
        Assert.Equal(0f, Purse.GetAmount(CurrencyTypes.CollectibleCurrency)); // still in the chest
        var shown = Assert.Single(Earned.collectTypes.SelectMany(g => g.collects!), s => s.obje.Visible).value.Text;
        Take(Earned.closeButton!);
        Loop.Run(4f);
        Assert.InRange(Purse.GetAmount(CurrencyTypes.CollectibleCurrency), 25f, 100f);
        Assert.Equal(2, ChestPanelHandler.GetCollectibleChestOpenedCount());
        Loop.Shutdown(); // pays whatever is still owed
        TestWorld.KillAndLoadSave();
        // The amount saved must be the one the panel promised, so the text read earlier is
        // compared with the stored currency.
        Assert.Equal(shown, "x" + SaveLoadManager.GetCurrency("CollectibleCurrency").ToUnitString());
    }

    [Fact]
    public void Hero_chests_pay_shards_heroes_and_tokens()
    {
        Open(keys: (ChestTypes.heroChest, 25));
        // A database with a single hero makes each draw certain.
        Chests.heroDatabase = new HeroDatabaseSO
        {
            heroes = [new HeroData { basicInfo = new() { heroID = "ann", heroIcon = "hero", heroRarity = new Rarity { rarityName = "s_sr" } },
                unlockConfiguration = new() { unlockShardRequirement = 30 } }],
        };
        var hero = Chests.GetRandomHeroReward(ChestHeroDrop.DropRarity.UR); // no such hero: any will do
        // The name s_sr still counts as SSR, so case and underscore do not matter.
        Assert.Equal(ChestHeroDrop.DropRarity.SSR, ChestPanelHandler.GetHeroDropRarity(hero));
        ChestPanelHandler.GrantHeroReward(hero, 1, isShard: false);
        // A hero already owned turns into the 30 shards of his unlock requirement; with the 2
        // granted next that makes 32.
        ChestPanelHandler.GrantHeroReward(hero, 1, isShard: false);
        ChestPanelHandler.GrantHeroReward(hero, 2, isShard: true);
        var progress = SaveLoadManager.GetHeroProgressData("ann")!;
        Assert.Equal((true, 32), (progress.isUnlocked, progress.currentShardAmount));

        var chest = Chests.GetChestItem(ChestTypes.skull)!;
        chest.typeChest = ChestTypes.heroChest; // the page of the heroes has one of its own
        // Only the saves of this opening may be counted below.
        _world.Log.Clear();
        Chests.ChestUnlocked(chest.Transform);
        Loop.Run(0.4f);
        Assert.Single(_world.Log, l => l.Contains("Game Saved", StringComparison.Ordinal)); // ten keys and what they paid, in one piece
        // One opening uses up to ten keys: 25 become 15.
        Assert.Equal((15, 10), (SaveLoadManager.GetChestValue(ChestTypes.heroChest), ChestPanelHandler.GetHeroChestOpenedCount()));
        Assert.Equal(10, Chests.chestHeroEarnedPanel!.rewardsHolder!.Transform.ChildCount);
        Take(Chests.chestHeroEarnedPanel.closeButton!);
        Assert.True(Chests.IsClaimed);
    }

    [Theory]
    [InlineData(0.1f, 3, 0)] // he still sees his chest
    [InlineData(0.3f, 0, 3)]
    [InlineData(2f, 0, 3)]
    public void A_hero_chest_that_is_cut_short_loses_and_doubles_nothing(float after, int keys, int opened)
    {
        Open(keys: (ChestTypes.heroChest, 3));
        // Each chest pays exactly 10 tokens and nothing else, so the tokens saved tell how many
        // chests were paid.
        foreach (var level in Chests.heroChestLevels)
        {
            (level!.srShardChance, level.ssrShardChance, level.urShardChance, level.srFullHeroChance, level.ssrFullHeroChance, level.urFullHeroChance) =
                (0f, 0f, 0f, 0f, 0f, 0f);
            (level.heroCurrencyChance, level.minHeroCurrencyAmount, level.maxHeroCurrencyAmount) = (100f, 10, 10);
        }
        var chest = Chests.GetChestItem(ChestTypes.skull)!;
        chest.typeChest = ChestTypes.heroChest;
        Chests.ChestUnlocked(chest.Transform);
        // A second call while the first is under way must not take or pay anything more.
        Chests.ChestUnlocked(chest.Transform);
        Loop.Run(after);
        SaveManager.Instance!.ForceSave(); // something else saves, and then the program dies
        TestWorld.KillAndLoadSave();
        Assert.Equal((keys, opened, opened * 10f), (SaveLoadManager.GetChestValue(ChestTypes.heroChest), ChestPanelHandler.GetHeroChestOpenedCount(),
            SaveLoadManager.GetCurrency(nameof(CurrencyTypes.HeroExpToken))));
    }

    /// <summary>
    /// One decimal, dropped when it is zero. 12.25 is an exact tie and goes to the even 12.2, while
    /// 12.35 as a float lies slightly above the tie and becomes 12.4. A tiny negative must not show
    /// as -0%.
    /// </summary>
    [Theory]
    [InlineData(12f, "12%")]
    [InlineData(12.25f, "12.2%")]
    [InlineData(12.35f, "12.4%")]
    [InlineData(0.04f, "0%")]
    [InlineData(-0.00001f, "0%")]
    public void Chances_are_shown_with_one_decimal(float chance, string text) => Assert.Equal(text, ChestProbabilityCard.FormatProbability(chance));

    /// <summary>
    /// The common chest lists Uncommon at level 1 although its chance is still 0, because the next
    /// level offers it.
    /// </summary>
    [Theory]
    [InlineData(ChestTypes.wood, new[] { "Common", "Uncommon", "Collector Key" })]
    [InlineData(ChestTypes.skull, new[] { "Uncommon", "Rare", "Epic", "Collector Key" })]
    [InlineData(ChestTypes.collectible, new[] { "Common", "Uncommon", "Rare", "Epic", "Legendary", "Mythical", "Collector Gems" })]
    [InlineData(ChestTypes.heroChest, new[] { "SR Shard", "SSR Shard", "UR Shard", "SR Hero", "SSR Hero", "UR Hero", "Hero EXP" })]
    public void The_table_lists_what_a_chest_can_hold_until_the_next_tap(ChestTypes kind, string[] rows)
    {
        Open();
        var table = Scene.Find<ChestRarityTable>()!;
        table.LoadChestRarityTable(ChestTypes.heroChest); // leaves rows behind
        table.LoadChestRarityTable(kind);
        var shown = new List<ChestProbabilityCard>();
        table.Object.GetAllInChildren(shown);
        Assert.Equal(rows, shown.Select(c => c.rarityNameText!.Text));
        Assert.Equal(("Level 1", "Level 2"), (table.currentLevel!.Text, table.nextLevel!.Text));
        Loop.Run(0.5f);
        Assert.Equal(1f, table.Get<UiNode>()!.CanvasAlpha);
        Pointer.Press(default);
        // The press is held for a moment so that the loop can see it before the release.
        Loop.Run(0.02f);
        Pointer.Release();
        Loop.Run(0.5f);
        Assert.Equal(0f, table.Get<UiNode>()!.CanvasAlpha);
    }

    [Fact]
    public void The_last_level_of_a_chest_promises_no_other()
    {
        Open();
        SaveLoadManager.SetCommonChestOpenedCount(5000);
        var chest = Chests.GetChestItem(ChestTypes.wood)!;
        // The count was changed behind the page, so the chest has to be told to redraw.
        chest.RefreshLevelVisuals();
        var table = Scene.Find<ChestRarityTable>()!;
        table.LoadChestRarityTable(ChestTypes.wood);
        Assert.Equal(("Level 20", "MAX", "MAX"), (table.currentLevel!.Text, table.nextLevel!.Text, chest.sliderPercentageText!.Text));
    }
}
