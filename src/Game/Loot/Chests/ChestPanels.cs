/*
 * Builds the three reward panels of the chest screen under one canvas and hands them back with a
 * cover that blocks the pointer. Each of them starts from Panel, which makes a hidden page with a
 * button over its whole area, and Details, which adds a part that starts hidden and holds the take
 * button. The builders then add the prize, fill the fields of the panel's component and attach it
 * last. Nodes are created in a deliberate order and many share a position, so moving a line can
 * change what lies above what. Build runs the builders before it collects the buttons, since it
 * searches the finished tree.
 */
using static Korvane.Game.Loot.ChestCollectibleEarnedPanel;

namespace Korvane.Game.Loot;

/// <summary>What came out of a chest. The prize lies above, the open chest below, and any tap goes on.</summary>
public static class ChestPanels
{
    /// <summary>
    /// StatRows sizes three arrays that share one index; TraitRows sets both the number of trait
    /// lines and the number of their colours.
    /// </summary>
    private const int StatRows = 4, TraitRows = 4;
    /// <summary>
    /// Indexed by the number of a rarity, so the order must follow the rarity enums, and a seventh
    /// rarity would need a seventh face.
    /// </summary>
    private static readonly string[] Faces = ["card-common", "card-uncommon", "card-rare", "card-epic", "card-legendary", "card-mythical"];

    public sealed record All(UiNode Cover, ChestInfoPanel Items, ChestCollectibleEarnedPanel Collectibles, ChestHeroEarnedPanel Heroes);

    public static All Build(UiNode canvas)
    {
        var cover = canvas.Group("Cover").Filling();
        (cover.CoversWindow, cover.BlocksPointer, cover.Visible) = (true, true, false);
        var all = new All(cover, BuildItems(canvas), BuildCollectibles(canvas), BuildHeroes(canvas));
        var buttons = new List<Button>();
        // The panels are hidden at this point, so inactive children must be included for their
        // buttons to be found.
        canvas.Object.GetAllInChildren(buttons, includeInactive: true);
        canvas.Object.Add(new HeldFinger { buttons = buttons });
        return all;
    }

    /// <summary>
    /// Returns the page hidden and gives out the button that fills it. The builders pass that
    /// button on as the second one beside the take button, which is how a tap outside the take
    /// button reaches the panel.
    /// </summary>
    private static UiNode Panel(UiNode canvas, string name, out Button area)
    {
        var panel = canvas.Group(name).Filling();
        panel.Visible = false;
        area = panel.Group("GoOn").Filling().Object.Add<Button>();
        area.Node.CoversWindow = true;
        return panel;
    }

    /// <summary>Unfolds when the prize has landed.</summary>
    private static UiNode Details(UiNode panel, out Button take)
    {
        var details = panel.Group("Details").Filling();
        // Hidden on its own, apart from the panel, so the prize can be seen before the text and
        // the take button.
        details.Animated(startsHidden: true);
        take = details.MainButton("Close", "TAKE IT", Look.Go, width: 620f).At(Dock.Bottom, 0f, 190f).Wide(new Vector2(MenuPages.WideAbout.X, 0f), 0f, 200f);
        return details;
    }

    /// <summary>The card of a rarity in its light.</summary>
    private static UiNode Frame(UiNode parent, int rarity, float width, float height, bool hasRays = false)
    {
        // Face, halo and rays hang under one node, so a caller can show or hide a rarity as a
        // whole. The rarity must be a valid index into both Faces and the lights.
        var all = parent.Group(Faces[rarity]).Filling();
        // Rays are made before the face so that they come first among the children. Only the alpha
        // of the light is replaced; its colour stays.
        if (hasRays) all.Rays(width * 3f).Colour = ChestShow.Lights[rarity] with { A = 0.7f };
        var frame = all.Block(Faces[rarity], width, height, "Face");
        // Slightly wider than the face: 440 for a card of 400, so the glow reaches past its edges.
        frame.Child("Halo", new Picture { Sprite = "glow", Size = new Vector2(width * 1.1f), IsGlow = true, Colour = Kit.RarityColour(rarity), Alpha = 0.55f });
        return all;
    }

    private static ChestInfoPanel BuildItems(UiNode canvas)
    {
        const float width = 1240f;
        var panel = Panel(canvas, "ChestItem", out var area);
        var details = Details(panel, out var take);
        // The height of 0 is only a start; the column grows to fit its content.
        var plate = details.Block("panel", width, 0f, "Plate").At(Dock.Center, 0f, 636f).Column(26f, fits: true);
        // The pivot sits on the top edge, so the plate grows downwards and its head stays in place
        // however many rows are filled.
        plate.Pivot = new Vector2(0.5f, 1f);
        plate.Wide(MenuPages.WideAbout, 0f, 760f).LargeWhenWide(width);
        plate.Object.Get<LayoutGroup>()!.Padding = new Vector4(0f, 0f, 0f, 44f);
        var head = plate.Group("Head", width, 336f);

        var prize = panel.Group("Prize", 400f, 400f).At(Dock.Center, 0f, 790f).Wide(MenuPages.WidePrize, 0f, 330f, zoom: 1.4f);
        // The initialisers run from top to bottom, so the frames are added to the prize before the
        // icon, and the icon comes after them among its children. Keep rarityObjects ahead of
        // icon.
        var info = new ChestInfoPanel
        {
            panel = panel, panelAnim = panel.Animated(), prize = prize, details = details, equipButton = take, equipButton2 = area,
            collectibleKeyIcon = "key-collectible",
            rarityObjects = [.. Enum.GetValues<ItemRarity>().Select(r =>
            {
                // The words of all rarities are placed on the same spot, each stored with its
                // rarity and its frame, so they are meant to be switched as a pair.
                var word = head.Text(r.ToString().ToUpperInvariant(), TextSize.Body, most: 360f, name: r.ToString()).At(Dock.Top, 0f, -196f);
                word.Colour = Kit.RarityColour((int)r);
                return new ItemInfoPanel.RarityObjects(r, [Frame(prize, (int)r, 400f, 400f, hasRays: true), word]);
            })],
            icon = prize.Icon("", 270f, "Icon"),
            nameText = head.Text("", TextSize.Heading, most: width - 100f, name: "Name").At(Dock.Top, 0f, -114f),
            levelText = head.Text("", TextSize.Body, Kit.Soft, most: 280f, name: "Level").At(Dock.TopLeft, 200f, -196f),
            descriptionText = head.Text("", TextSize.Small, Kit.Soft, wrapAt: width - 140f, name: "Description").At(Dock.Top, 0f, -284f),
        };
        info.descriptionText.Size = new Vector2(width - 140f, 96f);
        // The box is fixed at 96 high, and the text adapts to it instead of pushing into the rows
        // below.
        info.descriptionText.FitsHeight = true;
        var power = head.Group("Power", 280f, 80f).At(Dock.TopRight, -200f, -196f);
        power.Icon("fight", 70f).At(Dock.Left, 60f);
        info.totalPower = power.Text("", TextSize.Body, Kit.Gold, most: 170f, name: "PowerText").At(Dock.Center, 40f);
        // Holds the whole power group, so icon and number are switched together.
        info.miniIcons = [power];

        var grid = plate.Group("Stats", 1170f, 0f);
        // Two cells of 572 and a gap of 24 make 1168, which just fits the 1170 of the group; a
        // wider cell would need a wider grid.
        grid.Object.Add(new LayoutGroup
        {
            Along = LayoutGroup.Direction.Grid, Columns = 2, CellSize = new Vector2(572f, 104f),
            Spacing = new Vector2(24f, 14f), FitsContent = true,
        });
        // Row i of the grid is described by entry i of all four arrays, so they must be filled in
        // step.
        var stats = new UiNode[StatRows];
        var (values, names, icons) = (new Label[StatRows], new Label[StatRows], new Picture[StatRows]);
        for (var i = 0; i < StatRows; i++)
        {
            var row = stats[i] = grid.Block("inset", 572f, 104f, "Stat");
            icons[i] = row.Icon("", 78f).At(Dock.Left, 62f);
            names[i] = row.Text("", TextSize.Small, Kit.Soft, most: 270f, name: "StatName").At(Dock.Left, 250f);
            names[i].Alignment = Label.Align.Left;
            values[i] = row.Text("", TextSize.Body, most: 150f, name: "StatValue").At(Dock.Right, -98f);
            values[i].Alignment = Label.Align.Right;
        }
        (info.basicStatParent, info.statTexts, info.statNameTexts, info.statIcons) = (stats, values, names, icons);

        // Its height also starts at 0 and follows its rows, which lets the plate around it fit
        // them in turn.
        var traits = plate.Group("Traits", width - 60f, 0f).Column(10f, fits: true);
        for (var i = 0; i < TraitRows; i++)
        {
            var row = traits.Group("Trait", width - 80f, 84f);
            var text = row.Text("", TextSize.Small, most: width - 220f, name: "TraitText").At(Dock.Center, 44f);
            text.Alignment = Label.Align.Left;
            // The rows climb one rarity at a time from Uncommon. Lock and check mark lie on the
            // same spot, so just one of them should be visible at a time.
            info.bonusesWRarity.Add(new(ItemRarity.Uncommon + i, row, text, row.Icon("lock", 60f, "Lock").At(Dock.Left, 50f),
                row.Icon("check", 60f, "Open").At(Dock.Left, 50f)));
        }
        // Yields the colours of rarities 1 to 4, one for each trait row and in the same order.
        info.rarityrTextColors = [.. Enumerable.Range(1, TraitRows).Select(Kit.RarityColour)];

        info.holdHint = details.Text("Hold to take one after the other", TextSize.Small, Kit.Soft, name: "HoldHint").At(Dock.Bottom, 0f, 68f)
            .Wide(new Vector2(MenuPages.WideAbout.X, 0f), 0f, 78f);
        var counter = panel.Block("pill", 210f, 96f, "Counter").At(Dock.Center, 470f, 850f).Wide(MenuPages.WidePrize, 470f, 700f);
        info.chestCountertext = counter.Text("", TextSize.Body, most: 180f);
        // The number gets its own animator, apart from the pill behind it, so it can move alone.
        info.chestCounterAnimator = info.chestCountertext.Animated();
        info.particleChestCounter = counter.Flash(260f).Get<Animator>();
        // Attached once its fields are filled, so the component never sits on the panel half
        // wired.
        return panel.Object.Add(info);
    }

    private static ChestCollectibleEarnedPanel BuildCollectibles(UiNode canvas)
    {
        // Two rows of three slots give room for six rewards. Three slots of 440 with two gaps of
        // 30 take 1380 of the 1400 in a row.
        const int groups = 2, slots = 3;
        var panel = Panel(canvas, "ChestCollectibles", out var area);
        panel.Balance(CurrencyTypes.CollectibleCurrency, 280f).At(Dock.TopRight, -190f, -240f); // below those of the menu
        var details = Details(panel, out var take);
        var plate = details.Block("panel", 1160f, 330f, "Plate").At(Dock.Center, 0f, 60f).Wide(MenuPages.WideAbout, 0f, 60f).LargeWhenWide(1160f);
        // The column fits its content, so its height depends on the rows it holds.
        var prize = panel.Group("Prize", 1300f, 0f).At(Dock.Center, 0f, 560f).Column(30f, fits: true).Wide(MenuPages.WidePrize, 0f, 330f, zoom: 0.9f);
        var earned = new ChestCollectibleEarnedPanel
        {
            panel = panel, panelAnim = panel.Animated(), prize = prize, details = details, closeButton = take, closeButton2 = area,
            title = plate.Text("", TextSize.Heading, Kit.Gold, most: 1060f, name: "Title").At(Dock.Top, 0f, -100f),
            description = plate.Text("", TextSize.Body, Kit.Soft, wrapAt: 1040f, name: "Description").At(Dock.Center, 0f, -50f),
            confettie = panel.Confetti().At(Dock.Center, 0f, 300f),
        };
        earned.description.Size = new Vector2(1040f, 140f);
        earned.description.FitsHeight = true;
        for (var i = 0; i < groups; i++)
        {
            var holder = prize.Group("Slots", 1400f, 470f).Row(30f);
            // Each row is kept with its own slots, so a row can be handled apart from the other.
            earned.collectTypes.Add(new CollectTypeAndValue(holder, [.. Enumerable.Range(0, slots).Select(_ => Slot(holder))]));
        }
        return panel.Object.Add(earned);

        // Builds one slot with a frame for every collectible rarity, since the rarity is known
        // only when a reward is shown. Frames come first, then the icon, then the amount, which
        // keeps the latter two after the frames among the children.
        static Collects Slot(UiNode holder)
        {
            var slot = holder.Group("Slot", 440f, 470f);
            RarityObjs[] frames = [.. Enum.GetValues<CollectiblesRarity>().Select(r => new RarityObjs(r, [Frame(slot, (int)r, 440f, 470f, hasRays: true)]))];
            var icon = slot.Icon("", 300f, "Icon").At(Dock.Center, 0f, 36f);
            return new Collects(slot, slot.Text("", TextSize.Name, most: 340f, name: "Value").At(Dock.Bottom, 0f, 70f), icon, frames);
        }
    }

    private static ChestHeroEarnedPanel BuildHeroes(UiNode canvas)
    {
        var panel = Panel(canvas, "ChestHeroes", out var area);
        var details = Details(panel, out var take);
        var prize = panel.Group("Prize", 1340f, 0f).At(Dock.Center, 0f, 460f).Wide(MenuPages.WideAbout, 0f, 120f).LargeWhenWide(1340f);
        // Five cells of 250 with four gaps of 18 take 1322 of the 1340. Ten drops make two rows,
        // 618 high.
        prize.Object.Add(new LayoutGroup
        {
            Along = LayoutGroup.Direction.Grid, Columns = 5, CellSize = new Vector2(250f, 300f),
            Spacing = new Vector2(18f), FitsContent = true,
        });
        // The grid serves as both prize and rewardsHolder, so the cards added to it are laid out
        // and move with the prize. Drop is passed as a method, so no card exists until the panel
        // asks for one.
        return panel.Object.Add(new ChestHeroEarnedPanel
        {
            panel = panel, panelAnim = panel.Animated(), prize = prize, rewardsHolder = prize, details = details, closeButton = take, closeButton2 = area,
            dropTemplate = Drop, confettie = panel.Confetti().At(Dock.Center, 0f, 300f),
        });
    }

    /// <summary>
    /// Builds one card with the parts for a whole hero and for shards together; they overlap, so
    /// the filler of the card has to choose between them.
    /// </summary>
    private static ChestHeroDrop Drop(UiNode parent)
    {
        var card = parent.Group("Drop", 250f, 300f);
        UiNode[] Rarity(int rarity) => [Frame(card, rarity, 250f, 300f)];
        // The indices 2, 3 and 4 pick the rare, epic and legendary faces. Each call makes its own
        // frame, and these go without rays.
        var drop = new ChestHeroDrop { srObjects = Rarity(2), ssrObjects = Rarity(3), urObjects = Rarity(4) };
        drop.iconBG = card.Glow("Whole", 240f, 240f, strength: 0.6f).At(Dock.Center, 0f, 30f);
        drop.icon = card.Icon("", 200f, "Icon").At(Dock.Center, 0f, 30f);
        drop.shardIconBG = card.Icon("medal", 190f, "Shard").At(Dock.Center, 0f, 26f);
        // A child of the shard medal, so it is shown and hidden with it.
        drop.shardIconBG.Icon("hero-shard", 84f, "Piece").At(Dock.TopRight, -14f, -20f);
        drop.shardicon = card.Icon("", 120f, "ShardIcon").At(Dock.Center, 0f, 26f);
        drop.textAmount = card.Text("", TextSize.Body, most: 200f, name: "Amount").At(Dock.Bottom, 0f, 46f);
        return card.Object.Add(drop);
    }
}
