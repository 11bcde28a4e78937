namespace Korvane.Game.Loot;

/// <summary>The album of the collectibles, over the tabs of the menu.</summary>
public static class AlbumScreen
{
    private const float Above = 560f, Foot = 320f, Gap = 26f;

    /// <summary>Three lines of up to ten cards: a wide window with room for them shows the whole collection at once.</summary>
    private const float OneViewWidth = 10f * (AlbumCards.Width + Gap) + ShelfGap, OneViewHeight = 1700f, ShelfGap = 60f,
        ShelfHeight = AlbumCards.Height + 90f, LeastZoom = 0.85f;
    private static bool IsOneView => UiSystem.IsWide && Kit.PageWidth >= OneViewWidth * LeastZoom;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.collectibleButton = menu.Doors.Door(DoorGroup.Collection, "Album", "cards", "Album");
        var catalogue = Owned.Album.Catalogue;
        var page = menu.Pages.Group("ALBUM").Filling();
        page.Visible = false;
        page.Dim(0.93f);
        var gems = page.Balance(CurrencyTypes.CollectibleCurrency, 300f).At(Dock.TopLeft, 222f, -290f).Wide(Dock.TopLeft, 500f, -98f);
        page.Ribbon("ALBUM", 640f).At(Dock.Top, 0f, -290f).Wide(Dock.TopLeft, 1040f, -106f);
        page.IconButton("Close", "close", look: Look.Alarm, tap: menu.CloseOverlay, size: 130f).At(Dock.TopRight, -122f, -290f)
            .Wide(Dock.TopRight, -116f, -268f);

        CollectiblesController album = null!; // the taps below come later
        var (owned, ownedList) = List(page, "Owned", 60f);
        var (sets, setList) = List(page, "Sets", 40f, new Vector2(AlbumCards.SetWidth, AlbumCards.SetHeight));
        var upgrades = Page(page, "Upgrades").WideArea(head: 350f, foot: 0f);
        sets.WideArea(head: 350f, foot: 0f);
        var upgradeList = upgrades.ScrollList("Cards", 1400f, 0f, columns: 4, cell: new Vector2(AlbumCards.Width, AlbumCards.Height), spacing: 26f).Filling();
        var nothing = upgrades.Text("Nothing is ready yet.\nChests bring pieces and collector gems.", TextSize.Body, Kit.Soft, wrapAt: 1000f, name: "Nothing")
            .At(Dock.Center, 0f, 120f);
        owned.WideBlock(OneViewWidth, OneViewHeight, head: 350f, least: LeastZoom);
        UiNode[] shelves =
        [
            .. Line(ownedList, CollectiblesRarity.Mythical, CollectiblesRarity.Legendary, CollectiblesRarity.Epic),
            .. Line(ownedList, CollectiblesRarity.Rare, CollectiblesRarity.Uncommon), .. Line(ownedList, CollectiblesRarity.Common),
        ];

        var popups = Kit.Canvas("AlbumPopups", MenuPages.PopupOrder);
        var above = Kit.Canvas("AlbumPaper", MenuPages.PopupOrder + 1);
        AlbumPopups.BuildInfo(popups, above);
        if (Developer.IsOn) page.IconButton("Tester", "settings", tap: AlbumPopups.BuildTester(popups, catalogue).Open, size: 100f)
            .At(Dock.TopRight, -260f, -290f).Wide(Dock.TopRight, -260f, -268f);
        album = new CollectiblesController
        {
            panel = page, collectibleBtn = door.Node, collectibleCounterCurrency = gems, populateOnStart = false,
            slotTemplate = AlbumCards.Slot, setSlotTemplate = AlbumCards.Set,
            targetMythical = shelves[0], targetLegendary = shelves[1], targetEpic = shelves[2], targetRare = shelves[3], targetUncommon = shelves[4],
            targetCommon = shelves[5], target = shelves[5],
            targetSet = setList, targetUpgradeable = upgradeList.Content, nothingToUpgrade = nothing,
            collectibleSlotHolder = owned, collectibleSetSlotHolder = sets, collectibleSlotHolderUpgradeable = upgrades,
            ownedBtn = Tab("Cards", "CARDS", -450f, () => album.LoadOwneds()), setBtn = Tab("SetsTab", "SETS", 0f, () => album.LoadSets()),
            upgradibleBtn = Tab("Ready", "READY", 450f, () => album.LoadUpgradeables()), confettieParticle = above.Confetti(),
        };
        album.upgradeableBtnAllert = album.upgradibleBtn.Face.Icon("dot", 60f, "Dot").At(Dock.TopRight, -14f, -14f);
        menu.Pages.Object.Add(album);
        return new MenuPage(door, new PlainPage(page, () => album.OpenPanel(false), album.ClosePanel), CollectiblesController.IsCollectibleUnlocked,
            album.HasCollectibleNotification, News.Of(CurrencyTypes.CollectibleCurrency), StarsRaised)
        {
            Kind = AllertController.typeDot.collectibleDot,
        };

        static Action StarsRaised(Action call)
        {
            void Hear(string id) => call();
            CollectibleInfoPanel.StarUpPurchased += Hear;
            return () => CollectibleInfoPanel.StarUpPurchased -= Hear;
        }

        KitButton Tab(string name, string text, float x, Action tap)
        {
            var tab = page.MainButton(name, text, Look.Quiet, tap, width: 430f, height: 130f).At(Dock.Top, x, -466f).Wide(Dock.TopLeft, 1000f + x, -268f);
            tab.Object.Add(new Animator { Motions = TabMotions, UsesRealTime = true });
            return tab;
        }
    }

    private static readonly Motions TabMotions = UiMotions.Panel(false, UiMotions.Pop(AnimatorHashHolder.ComeHash, 0.1f),
        new UiClip(AnimatorHashHolder.GoHash, 0f, static _ => UiMotion.None));

    /// <summary>What the head and the tab bar leave of the screen.</summary>
    private static UiNode Page(UiNode parent, string name) => parent.Group(name).Between(Above, Foot);

    private static (UiNode Page, UiNode Content) List(UiNode parent, string name, float spacing, Vector2 cell = default)
    {
        var page = Page(parent, name);
        return (page, page.ScrollList("List", 1400f, 0f, cell: cell, spacing: spacing).Filling().Content);
    }

    /// <summary>Shelves that stand side by side where there is room.</summary>
    private static IEnumerable<UiNode> Line(UiNode list, params CollectiblesRarity[] rarities)
    {
        var line = list.Group("Line").Column(ShelfGap, fits: true);
        var layout = line.Object.Get<LayoutGroup>()!;
        line.Shaped(n =>
        {
            layout.Along = IsOneView ? LayoutGroup.Direction.Row : LayoutGroup.Direction.Column;
            n.Size = IsOneView ? new Vector2(0f, ShelfHeight) : new Vector2(Kit.PageWidth, 0f);
        });
        return rarities.Select(r => Shelf(line, r));
    }

    /// <summary>The cards of a rarity below its name.</summary>
    private static UiNode Shelf(UiNode line, CollectiblesRarity rarity)
    {
        var count = Owned.Album.Catalogue.collectibles.Count(c => c.rarity == rarity);
        float Width() => IsOneView ? count * (AlbumCards.Width + Gap) - Gap : UiSystem.IsWide ? Kit.PageWidth : 1400f;
        var shelf = line.Group(rarity.ToString()).Column(14f, fits: true).Shaped(n => n.Size = n.Size with { X = Width() });
        shelf.Text(rarity.ToString().ToUpperInvariant(), TextSize.Name, Kit.White).Colour = Kit.RarityColour((int)rarity);
        var cards = shelf.Group("Cards").Shaped(n => n.Size = n.Size with { X = Width() });
        var grid = cards.Object.Add(new LayoutGroup
        {
            Along = LayoutGroup.Direction.Grid, CellSize = new Vector2(AlbumCards.Width, AlbumCards.Height), Spacing = new Vector2(Gap), FitsContent = true,
            Alignment = new Vector2(0.5f, 1f),
        });
        return cards.Shaped(n => grid.Columns = n.IsWide ? 0 : 4);
    }
}
