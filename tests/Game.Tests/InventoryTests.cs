
/*
 * Checks the inventory itself: loading and recovering saved lists, wearing, merging and stacking.
 * Each test begins with a test world and a loaded save, adds items through Give, calls the
 * inventory's own methods, and compares the result as text through All. What must outlive a
 * session is written with SavePrefs.Save and read again through TestWorld.KillAndLoadSave. The
 * recovery tests look at the world's log as well, since the messages tell which of the two stored
 * lists was chosen.
 */
namespace Korvane.Tests;

/// <summary>The rules of the items, without a menu.</summary>
public sealed class InventoryTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the world exists by the time the
    /// save is loaded.
    /// </summary>
    private readonly TestWorld _world = new();

    public InventoryTests() => TestWorld.LoadSave();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Looked up at each use, so that after a reload the tests read the current inventory and not
    /// one from before.
    /// </summary>
    private static Inventory Items => Owned.Items;

    private static ItemDB.Item Give(ItemSlot slot, int id, ItemRarity rarity = ItemRarity.Common, int level = 0, bool isWorn = false) =>
        Items.Add(new ItemDB.Reward(slot, id, 1, rarity), level, isWorn)!;

    /// <summary>
    /// Keeps the inventory's own order, so comparing it also checks the sorting, for example
    /// "Gloves1 Legendary 0 worn".
    /// </summary>
    private static string[] All => [.. Items.Items.Select(i => $"{i.slot}{i.id} {i.itemRarity} {i.level}{(i.isUsing ? " worn" : "")}")];

    /// <summary>
    /// Of its five entries the null and the unknown id 77 are invalid, which leaves three. Two
    /// entries of one slot claim to be worn, so loading has to settle that too.
    /// </summary>
    private const string Three =
        """{"list":[{"slot":0,"id":1,"isUsing":true},{"slot":0,"id":2,"isUsing":true},null,{"slot":0,"id":77},{"slot":1,"id":0,"rarity":2}]}""";
    private const string Four = """{"list":[{"slot":0,"id":1,"itemRarity":1,"uIName":"?"},{"slot":0,"id":1},{"slot":0,"id":1},{"slot":0,"id":1}]}""";

    /// <summary>
    /// The older list wins only when it holds more valid items: 3 against 4 restores it, 4 against
    /// 3 keeps the newer one. Text that cannot be read counts as an empty list. The marker becomes
    /// 1 in the rows that have an older list and stays 0 without one.
    /// </summary>
    [Theory]
    [InlineData(Three, null, 3, 0, null)]
    [InlineData(null, Four, 4, 1, "Migrated legacy-only inventory: items=4, invalid=0.")]
    [InlineData(Three, Four, 4, 1, "warning: [InventoryRecovery] Restored legacy inventory: V2=3, legacy=4, invalid V2=2, invalid legacy=0.")]
    [InlineData(Four, Three, 4, 1, "Kept V2 inventory: V2=4, legacy=3, invalid V2=0, invalid legacy=2.")]
    [InlineData("{ cut off", Four, 4, 1, "Migrated")]
    [InlineData("{ cut off", null, 0, 0, null)]
    public void The_older_form_fills_in_where_it_holds_more(string? stored, string? legacy, int count, int marker, string? message)
    {
        if (stored is not null) SavePrefs.SetString(Inventory.SAVE_KEY_V2, stored);
        if (legacy is not null) SavePrefs.SetString(Inventory.SAVE_KEY_LEGACY, legacy);
        // The recovery runs while a save is loaded, so the strings have to be stored first and the
        // save loaded again.
        SavePrefs.Save();
        TestWorld.KillAndLoadSave();
        Assert.Equal(count, Items.Items.Count);
        Assert.Equal(marker, SavePrefs.GetInt(Inventory.InventoryRecoveryVersionKey));
        if (message is null) Assert.DoesNotContain(_world.Log, l => l.Contains("InventoryRecovery", StringComparison.Ordinal));
        else Assert.Contains(_world.Log, l => l.Contains(message, StringComparison.Ordinal));
        Assert.True(Items.Items.Count(i => i is { isUsing: true, slot: ItemSlot.Gloves }) <= 1);
    }

    [Fact]
    public void One_item_of_a_kind_is_worn_and_gives_its_stats_and_traits()
    {
        Give(ItemSlot.Gloves, 0, isWorn: true);
        Assert.Equal(3f, Items.Sum(PlayerStatType.damage));
        var told = 0;
        Items.Changed += () => told++;
        var gloves = Give(ItemSlot.Gloves, 1, ItemRarity.Legendary); // burns +15 % and +35 %
        Assert.Equal(0f, Items.Sum(ItemSpecialEffect.burnDamageBonus));
        Items.PutOn(gloves);
        // Rarer items come first, and putting on the new pair has taken off the old one.
        Assert.Equal(["Gloves1 Legendary 0 worn", "Gloves0 Common 0"], All);
        Assert.Equal((50f, gloves.GetStat(PlayerStatType.damage)!.statValues),
            (Items.Sum(ItemSpecialEffect.burnDamageBonus), Items.Sum(PlayerStatType.damage)));
        Items.TakeOff(gloves);
        // Changed was raised for adding, putting on and taking off. Swapping two pairs counted as
        // one change.
        Assert.Equal((0f, 0f, 3), (Items.Sum(ItemSpecialEffect.burnDamageBonus), Items.Sum(PlayerStatType.damage), told));
        // A rarity outside the enum must give no stats and no traits, and must not throw.
        Give(ItemSlot.Gloves, 1, (ItemRarity)9, isWorn: true); // an altered save
        Assert.Equal((0f, 0f), (Items.Sum(ItemSpecialEffect.burnDamageBonus), Items.Sum(PlayerStatType.damage)));
    }

    [Fact]
    public void Only_three_equal_owned_items_merge()
    {
        ItemDB.Item[] gloves = [Give(ItemSlot.Gloves, 2, level: 3), Give(ItemSlot.Gloves, 2, level: 7), Give(ItemSlot.Gloves, 2, level: 5, isWorn: true)];
        var other = Give(ItemSlot.Gloves, 3);
        Assert.Null(Items.Merge([gloves[0], gloves[1], other]));
        // The same item named twice does not make three.
        Assert.Null(Items.Merge([gloves[0], gloves[1], gloves[1]]));
        Assert.True(Items.CanMerge(gloves[0]));
        Assert.NotNull(Items.Merge(gloves));
        Assert.Null(Items.Merge(gloves)); // they are gone
        // The merged item has the next rarity and the highest of the three levels, and it is worn
        // because one of the three was.
        Assert.Equal(["Gloves2 Uncommon 7 worn", "Gloves3 Common 0"], All);
        SavePrefs.Save();
        TestWorld.KillAndLoadSave();
        Assert.Equal(["Gloves2 Uncommon 7 worn", "Gloves3 Common 0"], All);
        // Legendary is the highest rarity, so there is nothing to merge into.
        Assert.Null(Items.Merge([.. Enumerable.Range(0, 3).Select(_ => Give(ItemSlot.Shoes, 1, ItemRarity.Legendary))]));
    }

    [Fact]
    public void Stacked_copies_are_one_entry_and_pay_for_its_levels()
    {
        Items.IsStacked = true;
        var item = Give(ItemSlot.Gloves, 0);
        // The two new copies join the existing entry and make three. The first level costs two of
        // them, so one is left.
        Assert.Same(item, Items.Add(new ItemDB.Reward(ItemSlot.Gloves, 0, 2, ItemRarity.Common)));
        Items.RaiseLevel(item);
        Assert.Equal((1, 1, 1), (Items.Items.Count, item.count, item.level));
    }
}
