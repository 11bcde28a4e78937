/*
 * Checks the album of collectibles, from the rules for pieces, stars and sets up to the cards on
 * the page and the strength they give the fighter. Rules are tested on bare data objects; the
 * other tests load a save, and those that need the page go through Open. Progress is often written
 * straight through SaveManager, which the page does not follow by itself, so such tests call
 * RefreshCurrentView or open the window again before reading it. Pieces added through the album
 * show up at once.
 */
using System.Globalization;
using static Korvane.Game.Loot.CollectiblesSO;

namespace Korvane.Tests;

/// <summary>The album in the real menu, and what it gives the fighter.</summary>
public sealed class CollectibleTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static CollectiblesController Album => CollectiblesController.Instance!;
    private static CollectibleInfoPanel Info => CollectibleInfoPanel.Instance!;
    private static SaveManager Save => SaveManager.Instance!;

    /// <summary>
    /// Chapter 4 counts from zero and is the fifth, the first in which the album opens; with a
    /// lower one OpenPanel leaves it closed. The gems are paid after Restart, into the purse of the
    /// new world.
    /// </summary>
    private static void Open(int chapter = 4, long gems = 0)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        SavePrefs.Save();
        TestWorld.Restart();
        CurrenciesHandler.Instance!.UpdateCurrency(gems, CurrencyTypes.CollectibleCurrency);
        Album.OpenPanel(updateMenuState: true);
        Loop.Run(0.1f);
    }

    /// <summary>
    /// Takes only cards that are on show, and throws if there is none with that id. Call it again
    /// after changing pages.
    /// </summary>
    private static CollectibleSlot Card(string id) =>
        Scene.ComponentsOf<CollectibleSlot>().Cast<CollectibleSlot>().First(s => s.Object.ActiveInHierarchy && s.CollectibleData?.collectibleId == id);

    [Theory]
    [InlineData(1574f, 885f, 1.5f)]
    [InlineData(720f, 1560f, 2f)]
    public void A_name_of_two_lines_ends_above_the_pieces(float width, float height, float dots)
    {
        TestWorld.LoadSave();
        UiSystem.Resize(width, height, dots);
        var page = Kit.Screen("page").Group("cards");
        // The zoom differs between wide and tall layouts, so both rows are needed to cover the two
        // sizes of text.
        page.Zoom = UiSystem.IsWide ? 0.82f : 1f;
        var card = AlbumCards.Slot(page);
        card.title.Text = "Pocket Universe";
        Loop.Run(0.1f);
        var text = card.title.Layout(card.title.LocalRect.Size);
        // If the name fitted on one line, the check below would prove nothing.
        Assert.Equal(2, text.Lines);
        // Y grows upwards: the middle of the title less half the zoomed text height is the lower
        // edge of the text, which may touch the top of the slider but not cross it.
        Assert.True(card.title.CanvasRect.Center.Y - text.Size.Y * 0.5f * card.title.FullZoom >= card.piecesSlider.Node.CanvasRect.Max.Y);
    }

    /// <summary>
    /// From level 3 on the need grows by the same step, so level 10 takes eight times as many as
    /// level 3, such as 8 * 10 = 80. A rarity outside the enum is treated as common.
    /// </summary>
    [Theory]
    [InlineData(CollectiblesRarity.Common, 5, 10, 80)]
    [InlineData(CollectiblesRarity.Uncommon, 10, 15, 120)]
    [InlineData(CollectiblesRarity.Rare, 20, 20, 160)]
    [InlineData(CollectiblesRarity.Epic, 30, 30, 240)]
    [InlineData(CollectiblesRarity.Legendary, 40, 50, 400)]
    [InlineData(CollectiblesRarity.Mythical, 50, 75, 600)]
    [InlineData((CollectiblesRarity)9, 5, 10, 80)]
    public void Rarer_ones_need_more_pieces(CollectiblesRarity rarity, int activation, int third, int tenth)
    {
        var thing = new CollectibleData { rarity = rarity };
        Assert.Equal([activation, 15, third, tenth], new[] { 1, 2, 3, 10 }.Select(thing.GetRequiredPiecesForLevel));
        // The next level is the present one plus 1, so 0 asks for the activation pieces, and at 10
        // there is nothing left to ask for.
        Assert.Equal([activation, third, tenth, 0], new[] { 0, 2, 9, 10 }.Select(thing.GetRequiredPiecesForNextLevel));
        // Outside the stars 0 to 9 there is no price, and the price stops rising at 1000.
        Assert.Equal([0, 100, 1000, 1000, 0], new[] { -1, 0, 3, 9, 10 }.Select(thing.GetGoldRequiredForStarUp));
    }

    /// <summary>
    /// Star bonuses follow the best member, while SetComplete needs all four. A member with stars
    /// counts as activated; one with none counts only if the activations say so, as in the second
    /// row. Three members open nothing, even at ten stars.
    /// </summary>
    [Theory]
    [InlineData("1 1 1 3", "SetComplete ThreeStar", "SetComplete ThreeStar")]
    [InlineData("0 0 0 6", "ThreeStar SixStar", "SetComplete ThreeStar SixStar")]
    [InlineData("10 10 10", "", "")]
    public void Sets_open_their_bonuses_by_their_best_member(string stars, string byStars, string withActivations)
    {
        var levels = stars.Split(' ').Select((s, i) => (Id: $"{i}", Star: int.Parse(s, CultureInfo.InvariantCulture))).ToDictionary(p => p.Id, p => p.Star);
        var set = new CollectibleSetData { collectibleIds = [.. levels.Keys] };
        var catalogue = new CollectiblesSO { collectibleSets = [set] }.Normalize();
        // Normalize brings the set of three up to four entries, so the missing member keeps it
        // incomplete.
        Assert.Equal(4, set.collectibleIds.Count);
        Assert.Equal(byStars, Names(catalogue.GetUnlockedSetBonuses("", levels)));
        Assert.Equal(withActivations, Names(catalogue.GetUnlockedSetBonuses("", levels, levels.Keys.ToDictionary(id => id, _ => true))));

        static string Names(List<CollectibleSetBonus> bonuses) => string.Join(' ', bonuses.Select(b => b.requirement));
    }

    [Fact]
    public void The_catalogue_is_whole()
    {
        var catalogue = CollectibleTable.Create();
        Assert.Equal(catalogue.collectibles.Count, catalogue.collectibles.Select(c => c.collectibleId).Distinct().Count());
        Assert.All(Enum.GetValues<CollectiblesRarity>(), r => Assert.NotEmpty(catalogue.GetCollectiblesByRarity(r)));
        // Single fails both for a collectible without a set and for one that is in two.
        Assert.All(catalogue.collectibles, c => Assert.Single(catalogue.collectibleSets, s => s.collectibleIds.Contains(c.collectibleId)));
        Assert.All(catalogue.collectibleSets, s => Assert.Equal(4, catalogue.GetSetCollectibles(s).Count));
        Assert.All(catalogue.collectibles,
            c => Assert.True(c.activatedStatValue > 0f && c.value > c.activatedStatValue && c.increasePerLevel > 0f && c.specialEffects.Count > 0));
        Assert.Empty(catalogue.collectibles.SelectMany(c => c.specialEffects).Select(e => e.specialEffect).Intersect(ItemTests.Idle));
    }

    [Fact]
    public void Totals_count_activated_ones_and_the_highest_bonus_of_whole_sets()
    {
        TestWorld.LoadSave();
        CollectibleData Thing(string id) => new()
        {
            collectibleId = id, statType = PlayerStatType.damage, activatedStatValue = 1f, value = 10f, increasePerLevel = 2f,
            specialEffects = [new() { specialEffect = ItemSpecialEffect.punchRange, requiredStarLevel = 0, value = 3f },
                new() { specialEffect = ItemSpecialEffect.none, value = 9f }],
        };
        var set = new CollectibleSetData { collectibleIds = ["a", "b", "c", "d"] };
        var catalogue = new CollectiblesSO { collectibles = [Thing("a"), Thing("b"), Thing("c"), Thing("d")], collectibleSets = [set] }.Normalize();
        set.basicEffects.Add(new CollectibleSetBonus { statType = PlayerStatType.damage, value = 100f, isPercentage = false });
        Save.SetCollectibleProgress("a", 10, 0, false);
        Save.SetCollectibleProgress("b", 6, 0, false);
        // Activated without a star, so c gives only its activatedStatValue of 1. The stars of a
        // and b are enough to make those two count.
        Save.SetCollectibleActivated("c", true, false);
        (float, float, float, float) Totals()
        {
            var album = Owned.Album;
            album.Catalogue = catalogue;
            return (album.Sum(PlayerStatType.damage), album.SumOfSets(PlayerStatType.maxhp), album.Sum(ItemSpecialEffect.punchRange),
                album.Sum(ItemSpecialEffect.none));
        }
        // From the first star on, a member gives 10 plus 2 for each further star: 10 + 2 * 9 = 28
        // for a and 10 + 2 * 5 = 20 for b. The punch range is 3 from each of these two, c adds
        // none, and the effect none is left out. The set gives nothing while d is missing.
        Assert.Equal((28f + 20f + 1f, 0f, 6f, 0f), Totals());
        Save.SetCollectibleActivated("d", true, false);
        // The fourth member adds 1 and completes the set, whose flat bonus adds 100: 28 + 20 + 1 +
        // 1 + 100 = 150.
        Assert.Equal((150f, 10f, 6f, 0f), Totals());
    }

    [Fact]
    public void The_album_opens_with_the_fifth_chapter()
    {
        Open(chapter: 3);
        Assert.False(Album.IsPanelOpen);
        Assert.False(Album.collectibleBtn!.Visible);
        // The new chapter has to take effect on the next OpenPanel, without a restart.
        SaveLoadManager.SetChapter(4);
        Album.OpenPanel(updateMenuState: true);
        Loop.Run(0.1f);
        Assert.True(Album.IsPanelOpen && Album.collectibleBtn.Visible);
        Assert.True(InGameUIMenuController.instance!.IsCollectibleActive);
        InGameUIMenuController.instance.CloseOverlay();
        Assert.False(Album.IsPanelOpen);
    }

    [Fact]
    public void A_full_card_is_activated_by_a_tap_and_makes_the_fighter_stronger()
    {
        Open();
        Album.AddCollectiblePieces("cookie", 4);
        // Four of five pieces are too few to activate, but any piece at all lifts the cover; the
        // sock has none and keeps it.
        Assert.False(Card("cookie").CanActivate || Card("cookie").deactiveCover.Visible);
        Assert.True(Card("sock").deactiveCover.Visible);
        Album.AddCollectiblePieces("cookie", 8);
        var card = Card("cookie");
        Assert.Equal("12/5", card.pieceCounter.Text);
        Assert.True(card.activateBanner.Visible && card.notificationDot.Visible && Album.upgradeableBtnAllert!.Visible);
        var damage = PlayerStatController.instance!.Damage;
        var heard = 0;
        void Hear(CollectibleSlot slot) => heard++;
        // The event belongs to the type and outlives this card, so the handler is a named function
        // that can be removed again.
        CollectibleSlot.CollectibleActivated += Hear;
        card.button.Click();
        CollectibleSlot.CollectibleActivated -= Hear;
        // Activation empties the stock, including the 7 pieces beyond the 5 needed.
        Assert.Equal((1, true, 0), (heard, Save.IsCollectibleActivated("cookie"), Save.GetCollectiblePieces("cookie")));
        Assert.Equal(damage + 1f, PlayerStatController.instance.Damage, 0.001f);
        Assert.False(Info.isOpen || Album.HasActivatableCollectible());
        // The same button activates a ready card and opens the window of an active one.
        card.button.Click();
        Assert.True(Info.isOpen);
    }

    [Fact]
    public void Stars_cost_gems_and_from_the_third_on_pieces()
    {
        Open(gems: 90);
        Save.SetCollectibleActivated("ember", true, false);
        Album.RefreshCurrentView();
        Card("ember").OpenInfoPanel();
        // The amount owned is coloured while it does not cover the price.
        Assert.Equal("<color=#FF3B30>90</color>/100", Info.starUpPriceText.Text);
        Info.StarUpSelectedCollectible();
        Assert.Equal(0, Save.GetCollectibleLevelStar("ember"));

        CurrenciesHandler.Instance!.UpdateCurrency(2000L, CurrencyTypes.CollectibleCurrency);
        Info.StarUpSelectedCollectible();
        Info.StarUpSelectedCollectible();
        Info.StarUpSelectedCollectible(); // no pieces yet
        // The first two stars cost 100 and 250, so 2090 gems become 1740. The third call is
        // refused for want of pieces and must not take gems.
        Assert.Equal((2, 1740f), (Info.selectedCurrentLevel, CurrenciesHandler.Instance.GetAmount(CurrencyTypes.CollectibleCurrency)));
        Album.AddCollectiblePieces("ember", 25); // while the window is open
        Info.StarUpSelectedCollectible();
        // The third star uses 20 of the 25 pieces.
        Assert.Equal((3, 5), (Save.GetCollectibleLevelStar("ember"), Save.GetCollectiblePieces("ember")));
        Assert.Equal(("Lv. 3/10", "5/40"), (Info.levelText.Text, Info.pieceCounterText.Text));
        Assert.True(Info.specialEffectWriters[0].dotObje.Visible && Info.specialEffectWriters[1].lockObje.Visible);
        Assert.True(ItemsBonusInGame.Instance!.GetBurnDamageBonus(out var burn));
        Assert.Equal(8f, burn);
        Assert.Equal(3, Card("ember").currentLevelStar);

        // Star 10 is the last, so the window shows MAX and hides the button.
        Save.SetCollectibleProgress("ember", 10, 0, false);
        Info.OpenPanel(Album.Data!.GetCollectible("ember"), 10, 0);
        Assert.Equal(("MAX", false), (Info.pieceCounterText.Text, Info.BtnStar.Visible));
    }

    [Fact]
    public void Pages_show_sets_and_what_is_ready()
    {
        Open(gems: 100);
        Album.LoadUpgradeables();
        // Gems alone make nothing ready, since no collectible is active yet.
        Assert.True(Album.nothingToUpgrade!.Visible);
        Album.AddCollectiblePieces("sock", 5);
        Assert.False(Album.nothingToUpgrade.Visible);
        Assert.Single(Scene.ComponentsOf<CollectibleSlot>(), s => s.Object.ActiveInHierarchy);
        Album.LoadSets();
        var set = Scene.ComponentsOf<CollectibleSetSlot>().Cast<CollectibleSetSlot>().First(s => s.setId == "gymbag");
        Assert.Equal("0/10 Star", set.starProgressText.Text);
        Assert.True(set.basicEffects[0].lockedObject.Visible);
        // All members are activated and one is raised to 7 stars. The set shows its best member,
        // not a sum, so 7 of 10 opens the first three bonuses and leaves the last one locked.
        foreach (var id in set.GetSetData()!.collectibleIds) Save.SetCollectibleActivated(id, true, false);
        Save.SetCollectibleProgress("duck", 7, 0, false);
        Album.RefreshCurrentView();
        Assert.Equal("7/10 Star", set.starProgressText.Text);
        Assert.Equal([true, true, true, false], set.basicEffects.Select(b => b.unlockedObject.Visible));
    }
}
