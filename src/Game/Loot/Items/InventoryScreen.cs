/*
 * Builds the inventory tab and connects its parts to one ItemPanelHandler. Build splits the page
 * into a band for the fighter and one for the grid, adds popups, stats and merge table, then fills
 * the handler and returns the MenuPage that the menu uses. The handler is made late because it
 * needs the finished nodes, while the buttons made earlier reach it through a captured variable.
 * BuildPlaces and the merge table follow, and the handler joins the scene object last.
 */
namespace Korvane.Game.Loot;

/// <summary>The tab of the items: the fighter between what he wears above, everything owned below.</summary>
public static class InventoryScreen
{
    /// <summary>Part of the window's height that belongs to the grid; the camera shows the fighter above it.</summary>
    private const float GridPart = 0.53f;

    private const float TabBar = 298f, Header = 180f;

    public static MenuPage Build(KitTab tab, UiNode pages)
    {
        var page = pages.Group("ITEMS").Filling().Framing(Zone.Figure, 190f);
        page.Visible = false;
        var above = Part(page, "Fighter", GridPart, 1f).Wide(Zone.Figure);
        var below = Part(page, "Owned", 0f, GridPart).Wide(Zone.List);

        var gems = above.Balance(CurrencyTypes.RedGem, 280f).At(Dock.TopLeft, 210f, -122f).Wide(Dock.TopLeft, 216f, -98f);
        above.Balance(CurrencyTypes.ShopGem, 280f).At(Dock.TopLeft, 530f, -122f).Wide(Dock.TopLeft, 540f, -98f);
        var power = above.Block("pill", 440f, 100f, "PowerPill").At(Dock.Bottom, 0f, 76f).Wide(Dock.Bottom, 0f, 98f);
        power.Text("POWER", TextSize.Small, Kit.Soft, most: 160f).At(Dock.Left, 106f);

        var sheet = below.Block("panel", 0f, 0f, "Sheet").Filling();
        // Size is the difference from the parent here, since the sheet is stretched over it. Being
        // 288 lower and moved up by 149, it leaves 293 free at the bottom for the tab bar and
        // rises 5 above its band.
        sheet.Size = new Vector2(-30f, 10f - TabBar);
        sheet.Position = new Vector2(0f, TabBar * 0.5f);
        sheet.Wide(new UiPlace(Vector2.Zero, Vector2.One, Dock.Center, Vector2.Zero, Vector2.Zero));
        sheet.BlocksPointer = true;
        // Five cards of 256, four gaps of 16 and the paddings of 18 on both sides make exactly
        // 1380.
        var list = sheet.ScrollList("Items", 1380f, 0f, columns: 5, cell: new Vector2(InventoryCards.Width, InventoryCards.Height), spacing: 16f).Filling();
        // Lowers the top edge by 185 to clear the two buttons and lifts the bottom edge by 29.
        // FillWidth subtracts the same 30 and Header + 34, so change both together.
        list.Size = new Vector2(-30f, -Header - 34f);
        list.Position = new Vector2(0f, 12f - Header * 0.5f);
        var grid = list.Content.Object.Get<LayoutGroup>()!;
        grid.Padding = new Vector4(18f, 16f, 18f, 16f);
        grid.Alignment = Dock.TopLeft;
        // The wide place is centred and not stretched, because FillWidth sets a full size and not
        // a difference.
        list.Wide(new UiPlace(Dock.Center, Dock.Center, Dock.Center, list.Position, list.Size)).Shaped(n => FillWidth(n, grid));
        var hint = sheet.Group("Hint", 1000f, 640f).At(Dock.Center, 0f, -50f);
        hint.Icon("chest-wood", 360f).At(Dock.Top, 0f, -180f);
        hint.Text("Open chests to find gloves, helmets and more!", TextSize.Name, Kit.Soft, wrapAt: 960f).At(Dock.Bottom, 0f, 110f);

        // The variable holds the inner group. The outer band follows Kit.HasFigure and the inner
        // one is left to the handler as emptyDetails, so neither switch overwrites the other.
        var nothing = Part(page, "Nothing", GridPart, 1f).Wide(Zone.Details).Shaped(static n => n.Visible = Kit.HasFigure).Group("Ground").Filling();
        nothing.Block("panel", 0f, 0f).Filling();
        var shape = nothing.Icon(nameof(ItemSlot.Gloves), 360f, "Shape").At(Dock.Center, 0f, 170f);
        (shape.Alpha, shape.Colour) = (0.4f, Kit.Soft);
        nothing.Text("Whatever you find is shown here: what it gives, and what it can become.", TextSize.Body, Kit.Soft, wrapAt: 760f, name: "Promise")
            .At(Dock.Center, 0f, -150f);

        // Beside the page, not on it: its cards are there whatever the menu shows.
        var home = new SceneObject("Inventory");
        home.Add<DBManager>();
        var popups = Kit.Canvas("InventoryPopups", MenuPages.PopupOrder);
        InventoryPopups.BuildInfo(popups);

        ItemPanelHandler inventory = null!; // the taps below come later
        var merge = sheet.MainButton("OpenMerge", "MERGE", Look.Reward, () => inventory.OpenMergePanel(), "forge", 640f, 140f).At(Dock.Top, -335f, -100f)
            .Wide(Dock.Top, -257f, -100f, zoom: 0.76f);
        sheet.MainButton("OpenStats", "STATS", Look.Neutral, () => inventory.LoadStatPanel(), "info", 640f, 140f).At(Dock.Top, 335f, -100f)
            .Wide(Dock.Top, 257f, -100f, zoom: 0.76f);
        // Made after the list and the buttons, so that the stats panel lies over them when it
        // opens.
        var rows = InventoryPopups.BuildStats(sheet, () => inventory.CloseStatPanel(), out var stats, out var capNotice);
        inventory = new ItemPanelHandler
        {
            tabPanelObject = page, itemHolder = list.Content, emptyHint = hint, emptyDetails = nothing,
            itemCardTemplate = InventoryCards.Build, rankColors = InventoryCards.RankColours,
            greenGemCounterObject = gems, globalPowerText = power.Text("0", TextSize.Name, Kit.Gold, most: 200f, name: "Power").At(Dock.Center, 84f, 2f),
            statInfos = rows, animPanel = stats, maxPermanentRangeUpgradeText = capNotice,
        };
        // Needs the handler, because it writes the holders and badges into the handler's own slots
        // and scrolls.
        BuildPlaces(above, inventory);
        inventory.mergePanelHandler = InventoryPopups.BuildMerge(Part(page, "Merging", GridPart, 1f).Wide(Zone.Details), popups);
        inventory.coverLock = MenuPages.LockCover(page, StageInducator.StageOf(Feature.Inventory));
        inventory.itemAddedAction += () => merge.HasDot = inventory.CheckIsThereMergeableItemReturnBool();
        page.Shaped(_ =>
        {
            if (page.Visible) inventory.ShowDetails();
        });
        // Added only now, so that the handler enters the scene with its places, merge table and
        // lock already set.
        home.Add(inventory);
        return new MenuPage(tab, inventory, SaveLoadManager.IsInventoryUnlocked,
            () => inventory.CheckIsThereMergeableItemReturnBool() || inventory.CheckIsThereAvaliableItem()
                || inventory.CheckIsThereAvaliableUpgradeItem(), ItemsChanged)
        {
            Kind = AllertController.typeDot.inventory,
        };

        // Subscribes a listener and returns the action that removes the same one again, so the
        // caller must keep it to unsubscribe.
        Action ItemsChanged(Action call)
        {
            inventory.itemAddedAction += call;
            return () => inventory.itemAddedAction -= call;
        }
    }

    /// <summary>In a wide window the cards grow or shrink a little, so that whole columns take all of the width.</summary>
    private static void FillWidth(UiNode list, LayoutGroup grid)
    {
        if (!list.IsWide) return;
        var room = Kit.RoomOf(Zone.List).Size - new Vector2(30f, Header + 34f);
        var pitch = grid.CellSize.X + grid.Spacing.X;
        var margins = grid.Padding.X + grid.Padding.Z - grid.Spacing.X;
        // Rounds to the nearest number of columns, and the zoom makes up the rest. With a pitch of
        // 272, margins of 20 and a room of 1000, 980 / 272 is 3.6, so 4 columns; they need 1108
        // and the zoom becomes about 0.9. The room must be wide enough for at least one column.
        grid.Columns = (int)MathF.Round((room.X - margins) / pitch);
        list.Zoom = room.X / (grid.Columns * pitch + margins);
        // Size is measured before the zoom, so dividing by it makes the list cover the room
        // exactly.
        list.Size = room / list.Zoom;
    }

    /// <summary>A band of the page between two parts of its height.</summary>
    private static UiNode Part(UiNode page, string name, float from, float to)
    {
        // A size of zero between the anchors means the part is exactly as large as its band.
        var part = page.Group(name, 0f, 0f);
        (part.AnchorMin, part.AnchorMax) = (new Vector2(0f, from), new Vector2(1f, to));
        return part;
    }

    /// <summary>Two places on each side of the fighter, or all below him.</summary>
    private static void BuildPlaces(UiNode above, ItemPanelHandler inventory)
    {
        (ItemSlot Slot, float X, float Y)[] places =
            [(ItemSlot.Helmet, -545f, 110f), (ItemSlot.Gloves, -545f, -250f), (ItemSlot.Short, 545f, 110f), (ItemSlot.Shoes, 545f, -250f)];
        var count = 0;
        foreach (var (kind, x, y) in places)
        {
            // In a wide window the four stand in a row at -321, -107, 107 and 321. At a zoom of
            // 0.7 a frame is 203 wide, which leaves 11 between them. The slot's name is also its
            // icon's name, so renaming a slot changes the picture looked up.
            var frame = above.Block("inset", 290f, 334f, kind.ToString()).At(Dock.Center, x, y).Wide(Dock.Bottom, (count++ - 1.5f) * 214f, 298f, zoom: 0.7f);
            var shape = frame.Icon(kind.ToString(), 170f, "Shape");
            (shape.Alpha, shape.Colour) = (0.4f, Kit.Soft);
            // The handler must already have a slot and a scroll for each of the four kinds; a
            // missing one would fail here while the page is built.
            var slot = inventory.FindSlot(kind)!;
            slot.holder = frame.Group("Holder", InventoryCards.Width, InventoryCards.Height);
            slot.animator = slot.holder.Animated();
            var scroll = inventory.FindScroll(kind)!;
            scroll.badge = frame.Icon("scroll", 76f, "Scrolls").At(Dock.BottomLeft, 30f, 24f);
            scroll.countText = scroll.badge.Text("", TextSize.Small, most: 90f).At(Dock.Bottom, 10f, 6f);
        }
    }
}
