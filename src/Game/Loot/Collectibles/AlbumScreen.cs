/*
 * Puts together the album page of the menu: its door, three tabs with their lists, the popups, and
 * the controller that fills them. Build creates the nodes first, then the CollectiblesController
 * that refers to them, and last the callbacks that need the finished controller. The returned
 * MenuPage opens and closes the page through Show and learns of raised stars through StarsRaised.
 * Page and Shelf build the areas and the groups by rarity. Most nodes carry several places, for
 * tall, wide and staged screens, and these have to be changed together.
 */
namespace Korvane.Game.Loot;

/// <summary>The album of the collectibles, over the tabs of the menu.</summary>
public static class AlbumScreen
{
    private const float Above = 560f, Foot = 320f, Gap = 26f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.Doors.Door(DoorGroup.Collection, DoorNames.Album, "cards", "Album");
        var catalogue = Owned.Album.Catalogue;
        var page = menu.Pages.Group("ALBUM").Filling();
        // Hidden until the menu opens it through Show.
        page.Visible = false;
        page.FramingStage(30f, 1.3f).Ground(0.93f);
        var gems = page.Balance(CurrencyTypes.CollectibleCurrency, 300f).At(Dock.TopLeft, 222f, -290f).Wide(Dock.TopLeft, 500f, -98f)
            .Staged(Zone.Stage, Dock.TopLeft, 190f, -98f);
        // Below the banner of the player's power, or not at all.
        page.Ribbon("ALBUM", 640f).At(Dock.Top, 0f, -290f).Staged(Zone.Stage, Dock.Top, 0f, -292f).Shaped(static n => n.Visible = !n.IsWide || Kit.HasStage);
        page.CloseButton(menu).Staged(Zone.Sheet, Dock.TopRight, -90f, -92f);

        CollectiblesController album = null!; // the taps below come later
        var (cell, setCell) = (new Vector2(AlbumCards.Width, AlbumCards.Height), new Vector2(AlbumCards.SetWidth, AlbumCards.SetHeight));
        var (owned, sets, upgrades) = (Page(page, "Owned"), Page(page, "Sets"), Page(page, "Upgrades"));
        // The owned cards have two homes: shelves by rarity without a stage, and one common grid
        // on a stage. ShelveOwneds is called when the page takes a new shape.
        var ownedList = owned.ScrollList("Shelves", 1400f, 0f, spacing: 60f).Filling().OnlyStaged(false).Content;
        var together = owned.ScrollList("Together", 0f, 0f, cell: cell, spacing: 35f).OnlyStaged().Staged(Zone.Sheet, Dock.Top, 0f, -908f, 2082f, 1850f, 0.82f);
        var setList = sets.ScrollList("List", 1400f, 0f, cell: setCell, spacing: 40f).Filling().Staged(Zone.Sheet, Dock.Bottom, 0f, 775f, 1720f, 1530f).Content;
        // The panels of the sets change size with the stage, so the grid's cells, gaps and margins
        // must change with them.
        setList.Shaped(n =>
        {
            var layout = n.Object.Get<LayoutGroup>()!;
            var (size, gap, margin) = Kit.HasStage ? (AlbumCards.StripSize, 24f, 8f) : (setCell, 40f, 40f);
            (layout.CellSize, layout.Spacing, layout.Padding) = (size, new Vector2(gap), new Vector4(0f, margin, 0f, margin));
        });
        var upgradeList = upgrades.ScrollList("Cards", 1400f, 0f, columns: 4, cell: cell, spacing: Gap).Filling()
            .Staged(Zone.Sheet, Dock.Bottom, 0f, 775f, 1340f, 1214f, zoom: 1.26f);
        var nothing = upgrades.Text("Nothing is ready yet.\nChests bring pieces and collector gems.", TextSize.Body, Kit.Soft, wrapAt: 1000f, name: "Nothing")
            .At(Dock.Center, 0f, 120f).Staged(Zone.Sheet, Dock.Center);
        // Enum.GetValues sorts by number, so reversed the highest rarity comes first. The
        // controller below picks shelves by index, from 0 for mythical to 5 for common; a new
        // rarity would shift them.
        UiNode[] shelves = [.. Enum.GetValues<CollectiblesRarity>().Reverse().Select(r => Shelf(ownedList, r))];

        var popups = Kit.Canvas("AlbumPopups", MenuPages.PopupOrder);
        // One order higher than the popups, so the celebrations fall in front of the window.
        var above = Kit.Canvas("AlbumPaper", MenuPages.PopupOrder + 1);
        AlbumPopups.BuildInfo(popups, above);
        if (Developer.IsOn) page.IconButton("Tester", "settings", tap: AlbumPopups.BuildTester(popups, catalogue).Open, size: 100f)
            .At(Dock.TopRight, -260f, -290f).Wide(Dock.TopRight, -260f, -268f).Staged(Zone.Sheet, Dock.TopRight, -220f, -92f);
        album = new CollectiblesController
        {
            panel = page, collectibleBtn = door.Node, collectibleCounterCurrency = gems,
            populateOnStart = false, slotTemplate = AlbumCards.Slot, setSlotTemplate = AlbumCards.Set,
            targetMythical = shelves[0], targetLegendary = shelves[1], targetEpic = shelves[2], targetRare = shelves[3], targetUncommon = shelves[4],
            targetCommon = shelves[5], target = shelves[5], targetTogether = together.Content,
            targetSet = setList, targetUpgradeable = upgradeList.Content, nothingToUpgrade = nothing,
            collectibleSlotHolder = owned, collectibleSetSlotHolder = sets, collectibleSlotHolderUpgradeable = upgrades,
            ownedBtn = Tab("Cards", "CARDS", -450f, () => album.LoadOwneds()), setBtn = Tab("SetsTab", "SETS", 0f, () => album.LoadSets()),
            upgradibleBtn = Tab("Ready", "READY", 450f, () => album.LoadUpgradeables()), confettieParticle = above.Confetti(),
        };
        // Set after the initializer, because the dot sits on a button that the initializer
        // creates.
        album.upgradeableBtnAllert = album.upgradibleBtn.Face.Icon("dot", 60f, "Dot").At(Dock.TopRight, -14f, -14f);
        // Attached to the common parent of the pages, not to this page, which is invisible while
        // closed.
        menu.Pages.Object.Add(album);
        // Registered only now, since the callback uses album and must not run before it is
        // assigned.
        page.Shaped(_ => album.ShelveOwneds());
        return new MenuPage(door, new PlainPage(page, () => Show(true), () => Show(false)), CollectiblesController.IsCollectibleUnlocked,
            album.HasCollectibleNotification, News.Of(CurrencyTypes.CollectibleCurrency), StarsRaised)
        {
            Kind = AllertController.typeDot.collectibleDot, ShowsFighter = true,
        };

        void Show(bool isOpen)
        {
            above.Visible = isOpen; // no paper falls over the next page
            // False keeps OpenPanel from calling ActivateCollectible on the menu controller.
            if (isOpen) album.OpenPanel(false);
            else album.ClosePanel();
        }

        // Adapts the event, which passes an id, to a call without arguments, and returns the
        // action that unsubscribes. The event is static, so without that action it would keep the
        // listener alive.
        static Action StarsRaised(Action call)
        {
            void Hear(string id) => call();
            CollectibleInfoPanel.StarUpPurchased += Hear;
            return () => CollectibleInfoPanel.StarUpPurchased -= Hear;
        }

        // The tabs stand 450 apart and are 430 wide, which leaves 20 between them. On a wide
        // screen x = -450 becomes 550 from the left edge, on a stage 259.
        KitButton Tab(string name, string text, float x, Action tap)
        {
            var tab = page.MainButton(name, text, Look.Quiet, tap, width: 430f, height: 130f).At(Dock.Top, x, -466f).Wide(Dock.TopLeft, 1000f + x, -268f)
                .Staged(Zone.Sheet, Dock.TopLeft, 709f + x, -92f);
            tab.Object.Add(new Animator { Motions = TabMotions, UsesRealTime = true });
            return tab;
        }
    }

    /// <summary>
    /// Shared by all three tabs. The clip for going has no length and no motion, so only coming is
    /// animated.
    /// </summary>
    private static readonly Motions TabMotions =
        UiMotions.Panel(false, UiMotions.Pop(AnimatorHashHolder.ComeHash, 0.1f), new UiClip(AnimatorHashHolder.GoHash, 0f, static _ => UiMotion.None));

    /// <summary>What the head and the tab bar leave of the screen.</summary>
    private static UiNode Page(UiNode parent, string name) => 
        parent.Group(name).Between(Above, Foot).WideArea(head: 350f, foot: 0f).StagedWhole();

    /// <summary>The cards of a rarity below its name.</summary>
    private static UiNode Shelf(UiNode list, CollectiblesRarity rarity)
    {
        static float Width(UiNode n) => n.IsWide ? Kit.PageWidth : 1400f;
        var shelf = list.Group(rarity.ToString()).Column(14f, fits: true).Shaped(static n => n.Size = n.Size with { X = Width(n) });
        shelf.Text(rarity.ToString().ToUpperInvariant(), TextSize.Name, Kit.White).Colour = Kit.RarityColour((int)rarity);
        var cards = shelf.Group("Cards").Shaped(static n => n.Size = n.Size with { X = Width(n) });
        var grid = cards.Object.Add(new LayoutGroup
        {
            Along = LayoutGroup.Direction.Grid, CellSize = new Vector2(AlbumCards.Width, AlbumCards.Height), Spacing = new Vector2(Gap), FitsContent = true,
            Alignment = new Vector2(0.5f, 1f),
        });
        // Four cards take 4 × 312 + 3 × 26 = 1326 of the 1400 units. On a wide screen 0 fixes no
        // number, so the grid goes by the width set above.
        return cards.Shaped(n => grid.Columns = n.IsWide ? 0 : 4);
    }
}
