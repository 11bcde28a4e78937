/*
 * Exercises the tab bar, the dots on the menu buttons and the power rating inside a running game.
 * A test first calls Start, which edits a save and restarts the game on it; then it changes the
 * purse, chests, items or stats through the game's singletons and lets time pass with Loop.Run.
 * What the player would see is read back from the scene: a dot's visibility, a label's text, the
 * rectangles drawn. The singletons belong to the restarted game, so Start has to come before
 * anything is fetched from them.
 */
using Korvane.Game.Loot.Forge;
using static Korvane.Game.Menu.AllertController;

namespace Korvane.Tests;

/// <summary>The tab bar, the dots on the buttons and the power rating.</summary>
public sealed class MenuSignsTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of this class for every test case, so no case inherits a world
    /// that another has changed.
    /// </summary>
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Looked up again at each use, so code that runs after a restart does not hold on to the menu
    /// from before it.
    /// </summary>
    private static BottomMenu Menu => BottomMenu.Instance!;
    private static PowerHandler Power => PowerHandler.Instance!;

    /// <summary>
    /// The order matters: the setters change the save that LoadSave put in place, Save writes it,
    /// and the restart then makes the menu start from it. The half second at the end gives the menu
    /// time to come up.
    /// </summary>
    private static void Start(int chapter = 4)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        SaveLoadManager.SetUnlocked(GameManager.UnlockPetKey);
        SaveLoadManager.SetTutorial("Firslogin", 1); // the very first run starts by itself
        Owned.Heroes.FindOrAdd("tuck")!.isUnlocked = true; // or he would wait behind his door, which has a dot for it
        SavePrefs.Save();
        TestWorld.Restart(0.5f);
    }

    /// <summary>
    /// First throws when the scene has no controller of this kind, so a missing dot fails the test
    /// instead of passing for a hidden one.
    /// </summary>
    private static AllertController Dot(typeDot kind) => Scene.ComponentsOf<AllertController>().Cast<AllertController>().First(d => d.dotType == kind);

    /// <summary>
    /// Selecting the current tab (2) or an index without a tab (9) is silent. SelectTab(0) raises
    /// both events, and ForceSelectTab(0) raises them again although tab 0 is already current. A
    /// clear with notify false says nothing, and the one after it still reports no tab and index -1
    /// although the selection is already empty.
    /// </summary>
    [Fact]
    public void Tabs_tell_of_every_change_once()
    {
        Start();
        List<string> heard = [];
        Menu.OnCurrentTabChanged += tab => heard.Add(tab is null ? "none" : tab.currentState.ToString());
        Menu.OnCurrentTabIndexChanged += index => heard.Add($"{index}");
        var pets = Menu.GetTab(0)!;
        Assert.Equal((2, BottomMenuTab.TabState.Normal), (Menu.CurrentTabIndex, pets.currentState));
        Menu.SelectTab(2);
        Menu.SelectTab(9);
        Assert.Empty(heard);
        Menu.SelectTab(0);
        Menu.ForceSelectTab(0);
        Menu.ClearSelection(notify: false);
        Menu.ClearSelection(notify: true);
        Assert.Equal(["Selected", "0", "Selected", "0", "none", "-1"], heard);
        Assert.Equal(BottomMenuTab.TabState.Normal, pets.currentState);
    }

    [Fact]
    public void A_dot_follows_the_purse_and_leaves_softly()
    {
        // Coming on and going out differ. The dot lights within the call that brings the sum from
        // 9.99 to 10, while after a loss it stays visible for a moment and is gone within 0.3
        // seconds. Money that returns during that moment has to cancel the leaving, or the dot
        // would vanish with 10 gems in the purse.
        Start();
        var dot = Dot(typeDot.petDot).dotObje!;
        var purse = CurrenciesHandler.Instance!;
        purse.UpdateCurrency(9.99f, CurrencyTypes.PetGem);
        Assert.False(dot.Visible);
        purse.UpdateCurrency(0.01f, CurrencyTypes.PetGem);
        Assert.True(dot.Visible);
        purse.UpdateCurrency(-5L, CurrencyTypes.PetGem);
        Assert.True(dot.Visible);
        purse.UpdateCurrency(5L, CurrencyTypes.PetGem); // back before it was gone
        Loop.Run(0.3f);
        Assert.True(dot.Visible);
        purse.UpdateCurrency(-5L, CurrencyTypes.PetGem);
        Loop.Run(0.3f);
        Assert.False(dot.Visible);
    }

    [Theory]
    [InlineData(ChestTypes.wood, typeDot.chest)]
    [InlineData(ChestTypes.heroChest, typeDot.heroDot)]
    public void Keys_of_any_reward_are_seen_on_the_door_at_once(ChestTypes kind, typeDot door)
    {
        Start(chapter: 30);
        Loop.Run(1f);
        Assert.False(Dot(door).dotObje!.Visible);
        // The reward is granted directly, without a page being opened, so the door has to learn of
        // the new key by itself within a tenth of a second.
        new KeyReward { chestType = kind }.Grant(1);
        Loop.Run(0.1f);
        Assert.True(Dot(door).dotObje!.Visible);
    }

    [Fact]
    public void The_album_has_a_dot_while_something_can_be_activated()
    {
        Start();
        var dot = Dot(typeDot.collectibleDot).dotObje!;
        Assert.False(dot.Visible);
        CollectiblesController.Instance!.AddCollectiblePieces("sock", 5);
        Assert.True(dot.Visible);
    }

    [Fact]
    public void The_menu_shows_three_dots_for_what_is_free_first()
    {
        Start();
        var purse = CurrenciesHandler.Instance!;
        // The pet dot is lit first, on its own, so that its absence from the later list shows that
        // it was pushed out by dots that come before it.
        purse.UpdateCurrency(100f, CurrencyTypes.PetGem);
        purse.UpdateCurrency(1000f, CurrencyTypes.Gem);
        Loop.Run(1f);
        Assert.True(Dot(typeDot.petDot).dotObje!.Visible);
        CollectiblesController.Instance!.AddCollectiblePieces("sock", 5);
        GameManager.Instance!.EarnChest(ChestTypes.wood, 1);
        Dot(typeDot.chainOfferDot).SetDotState(true); // by its owner
        Loop.Run(1f);
        Assert.Equal([typeDot.chest, typeDot.collectibleDot, typeDot.chainOfferDot], Shown());
        // The chest is still unopened, yet its dot goes because the button was pressed. The
        // dungeon dot moves up before the pet dot, although nobody has spent the pet gems.
        Dot(typeDot.chest).Get<Button>()!.Click(); // seen: the next one takes its place
        Loop.Run(1f);
        Assert.Equal([typeDot.dungeonDot, typeDot.collectibleDot, typeDot.chainOfferDot], Shown());

        // Sorted by the enum's value to make the comparison stable; the list says which dots are
        // lit, not which of them ranks first.
        static IEnumerable<typeDot> Shown() =>
            Scene.ComponentsOf<AllertController>().Cast<AllertController>().Where(static d => d.dotObje!.Visible).Select(static d => d.dotType).Order();
    }

    [Fact]
    public void A_visited_page_has_a_dot_again_only_for_something_new()
    {
        Start(chapter: 30);
        Find(ItemSlot.Gloves);
        CollectiblesController.Instance!.AddCollectiblePieces("sock", 5);
        GameManager.Instance!.EarnChest(ChestTypes.wood, 1);
        Dot(typeDot.chainOfferDot).SetDotState(true);
        Loop.Run(1f);
        Assert.False(HasDot); // three others come first
        // The bag is visited while its own dot is held back, and that visit has to count too.
        // Chest and album are visited as well so that their dots no longer stand before the bag's;
        // otherwise a missing dot would prove merely the limit of three.
        foreach (var kind in (typeDot[])[typeDot.inventory, typeDot.chest, typeDot.collectibleDot])
        {
            Dot(kind).Get<Button>()!.Click();
            Loop.Run(1f);
            Menu.ForceSelectTab(InGameUIMenuController.FightMenuIndex);
            Loop.Run(1f);
        }
        Assert.False(HasDot);
        // What was seen must outlast the session: the gloves are still in the bag after the
        // restart, but they are no news any more.
        SavePrefs.Save();
        TestWorld.Restart(2f);
        Assert.False(HasDot);

        // Equipping an item the player already owns, followed by the return to the fight page,
        // must not use up the signal for the shoes found next.
        ItemInfoPanel.Instance.EquipButton(Owned.Items.Items[0]);
        Menu.ForceSelectTab(InGameUIMenuController.FightMenuIndex);
        Loop.Run(1f);
        Find(ItemSlot.Shoes);
        Loop.Run(1f);
        Assert.True(HasDot);

        static void Find(ItemSlot slot) => Owned.Items.Add(new ItemDB.Reward(slot, 0, 1, ItemRarity.Common));
    }

    private static bool HasDot => Dot(typeDot.inventory).dotObje!.Visible;

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(1280f, 720f)]
    [InlineData(1280f, 800f)]
    [InlineData(800f, 600f)]
    public void The_change_of_power_lies_over_no_title(float width, float height)
    {
        Start(chapter: 30);
        UiSystem.Resize(width, height);
        // Each page is entered from the fight menu through its door, which is why the loop ends by
        // going back there; the next tap would not find its door otherwise.
        foreach (var page in (string[])[DoorNames.Album, "Forge", "Pets", "Items", "Ring"])
        {
            PlayedGame.Tap(page);
            Power.Show();
            if (page == "Forge") ForgePage.Instance!.ShowPowerText(45);
            Loop.Run(0.6f);
            var drawn = UiSystem.Drawn;
            var banners = drawn.Where(static n => n.Object.Name is "Banner" or "PowerChange").Select(static n => n.CanvasRect).ToList();
            // Without this count the overlap check below would also pass when no banner was drawn.
            // The forge shows its own change beside the general one, hence two.
            Assert.Equal(page == "Forge" ? 2 : 1, banners.Count);
            Assert.DoesNotContain(drawn, n => n.Object.Name is "Title" && banners.Exists(b => b.Overlaps(n.CanvasRect)));
            Menu.ForceSelectTab(InGameUIMenuController.FightMenuIndex);
            Loop.Run(0.5f);
        }
    }

    [Fact]
    public void A_locked_tab_has_no_dot()
    {
        Start(chapter: 0);
        // Enough gems that money is not what keeps the dot away; the check of the lock below makes
        // sure that the tab really is closed in this chapter.
        CurrenciesHandler.Instance!.UpdateCurrency(1000L, CurrencyTypes.Gem);
        Loop.Run(0.3f);
        Assert.True(Menu.GetTab(InGameUIMenuController.TalentMenuIndex)!.Button.IsLocked);
        Assert.False(Dot(typeDot.talentDot).dotObje!.Visible);
    }

    [Fact]
    public void Power_is_counted_up_after_a_change_and_never_below_nothing()
    {
        Start();
        var old = Power.Power;
        Assert.True(old > 0f);
        var heard = 0;
        Power.OnPowerChanged += () => heard++;
        // A refresh raises the event even when the power stays the same, so listeners cannot take
        // it as proof of a change.
        Power.RefreshTotalPowerWithChange();
        Assert.Equal((1, old), (heard, Power.Power));

        // Ten damage are worth 50 power. The new stat and the refresh raise two events together,
        // which takes the count from 1 to 3.
        GameManager.Instance!.playerDB.AddRoomStat(PlayerStatType.damage, 10f);
        Power.RefreshTotalPowerWithChange();
        Assert.Equal((3, old + 50f), (heard, Power.Power));
        // The value jumps at once but the label lags behind: it still shows the old number here
        // and reaches the new one within the 2.2 seconds below.
        Assert.Equal((old.ToUnitString(), "50"), (Power.powerTxt!.Text, Power.changeTxt!.Text));
        Assert.True(Power.upArrow!.Visible && !Power.downArrow!.Visible);
        Loop.Run(2.2f);
        Assert.Equal((old + 50f).ToUnitString(), Power.powerTxt.Text);

        // At five power per damage this would lead far below zero; the rating stops at 0 and the
        // arrow points down.
        GameManager.Instance.playerDB.allRoomStats = [new(PlayerStatType.damage, -100000f)];
        Power.RefreshTotalPowerWithChange();
        Assert.Equal(0f, Power.Power);
        Assert.True(Power.downArrow.Visible);
    }
}
