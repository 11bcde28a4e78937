/*
 * Builds the node tree of the card page, its pack window and the card panel, and hands the nodes
 * to the components that drive them. Build lays out slots, counter, grid and purchase buttons,
 * then adds a CardsPage that receives them all. Card is passed on as a template, so the same
 * layout serves the collection and the bought packs. Most places are given several times, for the
 * tall, the wide and the staged screen, and sizes that depend on the shape are set again in Shaped
 * callbacks. Texts and pictures that depend on a card start empty and are filled by the
 * components.
 */
namespace Korvane.Game.Loot.Cards;

/// <summary>How the page of the cards and its windows look.</summary>
public static class CardsScreen
{
    private const float Width = 312f, SlotWidth = 300f, SlotHeight = 330f;

    public static UiNode Build(UiNode page, UiNode popups)
    {
        // Wide: what counts and what can be bought at the left, the collection at the right.
        page.Block("panel", 1160f, 340f, "SlotsGround").Staged(Zone.Stage, Dock.Bottom, 0f, 218f).OnlyStaged();
        var places = page.Group("Slots", 1290f, SlotHeight).At(Dock.Top, 0f, -SlotHeight * 0.5f).Wide(new Vector2(0.18f, 1f), 0f, -374f, 640f, 700f)
            .Staged(Zone.Stage, Dock.Bottom, 0f, 218f, 1290f, SlotHeight, zoom: 0.84f);
        // Four cells with their gaps take 4 * 300 + 3 * 26 = 1278 of the 1290 in a row. The wide
        // place holds two by two: 626 of 640 across and 686 of 700 down.
        var row = places.Object.Add(new LayoutGroup
        {
            Along = LayoutGroup.Direction.Grid, CellSize = new Vector2(SlotWidth, SlotHeight), Spacing = new Vector2(26f),
        });
        places.Shaped(n => row.Columns = n.IsWide && !Kit.HasStage ? 2 : 4);
        // One view for each slot of the model and in the same order, because CardsPage pairs them
        // by index.
        var slots = Owned.Cards.EquipSlots.Select((_, i) => Slot(places, i)).ToArray();

        var bar = page.Bar("Bought", "blue", 860f, 76f).At(Dock.Top, 170f, -410f).Wide(new Vector2(0.18f, 1f), 0f, -908f, 700f, 76f)
            .Staged(Zone.Sheet, Dock.Bottom, -568f, 112f, 480f, 76f);
        var level = page.Text("", TextSize.Name, Kit.Gold, most: 360f, name: "PackLevel").At(Dock.Top, -460f, -410f).Wide(new Vector2(0.18f, 1f), 0f, -812f)
            .Staged(Zone.Sheet, Dock.Bottom, -568f, 196f);
        var grid = page.Group("Collection").Filling();
        (grid.Size, grid.Position) = (new Vector2(0f, -700f), new Vector2(0f, -110f));
        grid.Wide(new UiPlace(new Vector2(0.36f, 0f), Vector2.One, Dock.Center, new Vector2(0f, -20f), new Vector2(0f, 40f))); // to the edge of the window
        grid.StagedWhole();
        var list = grid.ScrollList("Cards", 1400f, 0f, columns: 4, cell: new Vector2(Width, Height), spacing: 24f).Filling()
            .Staged(Zone.Sheet, Dock.Top, 0f, -777f, 2010f, 1494f, zoom: 0.84f);
        // Height changes with the shape of the screen, so the cell has to be set again; the size
        // given when the list was made would stay.
        list.Content.Shaped(static n => n.Object.Get<LayoutGroup>()!.CellSize = new Vector2(Width, Height));

        var equipping = page.Group("PickSlot", 1000f, 760f).At(Dock.Center, 0f, -60f).Wide(new Vector2(0.68f, 0.5f))
            .Staged(Zone.Sheet, Dock.Center, 0f, 60f);
        equipping.Rays(1100f).At(Dock.Center, 0f, 120f);
        var floating = equipping.Icon("", 380f, "Card").At(Dock.Center, 0f, 120f);
        floating.Animated().SetBool("breath", true);
        equipping.Text("Tap the slot for this card", TextSize.Name, most: 960f, name: "Hint").At(Dock.Center, 0f, -150f);
        var interrupt = equipping.MainButton("Cancel", "CANCEL", Look.Quiet, width: 480f, height: 150f).At(Dock.Center, 0f, -290f);

        // The place in this array is the offer that CardsPage buys, so it must match the index
        // given to Pack, which sets the caption.
        KitButton[] packs = [Pack(0, -330f, 340f, -5f), Pack(1, 330f, 120f, 565f)];
        var bought = popups.Window("BoughtCards", "NEW CARDS", 1360f);
        // The way out is the TakeCards button, which the page hides until the last card has been
        // dealt.
        bought.CloseButton.Visible = false;
        var boughtLevel = bought.Body.Text("", TextSize.Name, Kit.Gold, most: 340f, name: "PackLevel").At(Dock.Top, -450f, -200f);
        var boughtBar = bought.Body.Bar("Bought", "blue", 820f, 80f).At(Dock.Top, 180f, -200f);
        var drawn = bought.Body.ScrollList("Drawn", 1290f, 0f, columns: 4, cell: new Vector2(Width - 10f, Height - 20f), spacing: 16f);
        // Remembers the size of the last pack, so that a change of shape while it is open can lay
        // it out again. It is 0 until the first purchase.
        var count = 0;
        bought.Body.Shaped(_ => MakeRoom(count));
        BuildPanel(popups);
        page.Object.Add(new CardsPage
        {
            cardGrid = list.Content, cardTemplate = Card, boughtCardHolder = drawn.Content, equipSlots = slots, purchaseButtons = packs, levelText = level,
            boughtCardCounterSlider = bar, boughtCardPanel = bought, makeRoomFor = MakeRoom,
            boughtCardButton = bought.Body.MainButton("TakeCards", "GREAT!", Look.Go, width: 640f, height: 180f).At(Dock.Bottom, 0f, 140f),
            boughtCardPanelSlider = boughtBar, boughtCardLevelText = boughtLevel, boughtCardPanelLevelUpFx = boughtBar.Node.Group("LevelUp", 10f, 10f)
                .Object.Add(new UiBurst { count = 16 }),
            equippingCardHolder = equipping, equippingCardImage = floating, interruptButton = interrupt,
            levelInfo = InfoPanel.Build(new InfoPanel.Info("CARD PACKS", "Packs hold rarer cards now.")),
        });
        return page;

        // The whole pack is to be seen.
        void MakeRoom(int cards)
        {
            count = cards;
            drawn.Content.Object.Get<LayoutGroup>()!.CellSize = new Vector2(Width - 10f, Height - 20f);
            // A wide screen takes as many columns as there are cards, from 4 to 7: 3 cards still
            // get 4 columns and 10 cards get 7.
            var columns = UiSystem.IsWide ? Math.Clamp(cards, 4, 7) : 4;
            // A cell and its gap of 16 come to Width + 6 by Height - 4, and the integer division
            // rounds the rows up. Ten cards on a wide screen make 7 columns and (10 + 6) / 7 = 2
            // rows, so 7 * 318 + 42 = 2268 by 2 * 436 + 16 = 888.
            var size = new Vector2(columns * (Width + 6f) + 42f, (cards + columns - 1) / columns * (Height - 4f) + 16f);
            // Half the height goes into the offset so that the list grows downwards and its top
            // stays 270 below the top of the window body.
            drawn.Sized(size.X, size.Y).At(Dock.Top, 0f, -270f - size.Y * 0.5f);
            // Of the 540 extra, 270 lie above the list for the counter and 270 below it for the
            // button.
            bought.Body.Size = size + new Vector2(70f, 540f);
        }

        KitButton Pack(int index, float x, float wideY, float stagedX)
        {
            var pack = page.MainButton("Pack" + index, $"{Owned.Cards.offers[index].Amount} CARDS", index == 0 ? Look.Go : Look.Reward,
                width: 620f, height: 190f);
            return pack.At(Dock.Bottom, x, 110f).Wide(new Vector2(0.18f, 0f), 0f, wideY, 700f, 190f)
                .Staged(Zone.Sheet, Dock.Bottom, stagedX, 138f, 540f, 180f);
        }
    }

    /// <summary>
    /// Not a constant, as the screen can change its shape. Whatever uses it for a lasting size
    /// needs a Shaped callback to follow.
    /// </summary>
    private static float Height => UiSystem.IsWide ? 440f : 400f;

    private static CardsPage.SlotView Slot(UiNode parent, int index)
    {
        var place = parent.Group("CardSlot" + index, SlotWidth, SlotHeight);
        var face = place.Block("", 0f, 0f, "Face").Filling();
        var ground = face.Block("card-plain", 0f, 0f, "Ground").Filling();
        // Nothing switches the plus off when a card moves in; the page shows just the picture and
        // the level over it.
        ground.Icon("plus", 90f, "Empty").Alpha = 0.35f;
        var icon = ground.Icon("", 210f, "Picture").At(Dock.Center, 0f, 26f);
        var level = ground.Text("", TextSize.Small, most: SlotWidth - 40f, name: "Level").At(Dock.Bottom, 0f, 46f);
        // Added after the picture and the level so that it lies over them; the page shows it for
        // as long as the slot is locked.
        var cover = ground.Block("card-plain", 0f, 0f, "Locked").Filling();
        cover.Colour = 0x2A1D6B;
        cover.Icon("lock", 120f, "Lock").At(Dock.Center, 0f, 56f);
        var text = cover.Text("", TextSize.Small, Kit.Soft, wrapAt: SlotWidth - 30f, name: "Unlocks").At(Dock.Bottom, 0f, 80f).Sized(SlotWidth - 30f, 100f);
        // The animator sits on the ground and the button on the outer place with the face between
        // them, so each works on a node of its own.
        return new(ground, icon, level, text, cover, ground.Animated(), place.Object.Add(new CardButton { Face = face }));
    }

    public static CardBehaviour Card(UiNode parent)
    {
        var place = parent.Group("Card", Width, Height).Shaped(static n => n.Size = new Vector2(Width, Height));
        var face = place.Block("", 0f, 0f, "Face").Filling();
        var ground = face.Block("card-plain", 0f, 0f, "Ground").Filling();
        ground.Block("shade-top", 0f, 0f, "Light").Filling().Alpha = 0.22f;
        // With large letters the name below moves up from 112 to 152, so the picture moves up too
        // and shrinks a little.
        var icon = ground.Icon("", 196f, "Picture").At(Dock.Center)
            .Shaped(static n => (n.Position, n.Zoom) = Kit.HasLargeLetters ? (new Vector2(0f, 68f), 0.92f) : (new Vector2(0f, 52f), n.IsWide ? 1.2f : 1f));
        var name = ground.Text("", 40f, most: Width - 30f, name: "Name").At(Dock.Bottom)
            .Shaped(static n => n.Position = new Vector2(0f, Kit.HasLargeLetters ? 152f : 112f));
        var level = ground.Text("", TextSize.Body, Kit.Gold, most: 90f, name: "Level").At(Dock.TopLeft, 46f, -44f);
        var bar = ground.Bar("Copies", "blue", Width - 60f, 54f).At(Dock.Bottom, 0f, 52f);
        // The lock and the bar of copies share the bottom edge. That works because UpdateUI shows
        // the lock for a locked card and the bar for a found one.
        return place.Object.Add(new CardBehaviour
        {
            ground = ground, icon = icon, nameText = name, levelText = level, upgradeHolder = bar.Node, upgradeSlider = bar, upgradeText = bar.Label,
            lockCover = ground.Icon("lock", 62f, "Locked").At(Dock.Bottom, 0f, 50f), equippedCover = ground.Icon("check", 76f, "Equipped")
                .At(Dock.TopRight, -42f, -42f),
            readyToUpgrade = ground.Icon("upgrade", 80f, "CanRise").At(Dock.BottomRight, -34f, 56f), button = place.Object.Add(new CardButton { Face = face }),
        });
    }

    private static void BuildPanel(UiNode popups)
    {
        var window = popups.Window("CardInfo", "", 1080f, 1350f);
        var body = window.Body;
        var ground = body.Block("card-plain", 900f, 430f, "Ground").At(Dock.Top, 0f, -370f);
        ground.Glow("Halo", 560f, 560f, strength: 0.5f);
        var icon = ground.Icon("", 330f, "Picture");
        var badge = ground.Block("pill", 130f, 96f, "LevelBadge").At(Dock.TopLeft, 70f, -50f);
        var text = body.Text("", TextSize.Body, Kit.Soft, wrapAt: 900f, name: "Description").At(Dock.Top, 0f, -660f).Sized(900f, 130f);
        var rows = body.Group("Stats", 900f, 110f).At(Dock.Top, 0f, -800f).Column(12f);
        var copies = body.Group("Copies", 900f, 170f).At(Dock.Top, 0f, -970f);
        var bar = copies.Bar("Progress", "blue", 430f, 84f).At(Dock.Left, 215f);
        var enhance = copies.MainButton("EnhanceCard", "LEVEL UP", Look.Reward, width: 420f, height: 150f).At(Dock.Right, -210f);
        // Both buttons made with it stand in the same spot; CardPanel shows one or the other,
        // depending on whether the card is equipped.
        KitButton Foot(string name, string caption, Look look) => body.MainButton(name, caption, look, width: 620f, height: 180f).At(Dock.Bottom, 0f, 140f);

        window.Object.Add(new CardPanel
        {
            frame = window, ground = ground, icon = icon, descriptionText = text,
            levelText = badge.Text("", TextSize.Name, Kit.Gold, most: 110f), upgradeHolder = copies, upgradeCardSlider = bar,
            upgradeCardCountText = bar.Label, enhanceButton = enhance, equipButton = Foot("EquipCard", "EQUIP", Look.Go),
            unequipButton = Foot("UnequipCard", "TAKE OUT", Look.Neutral),
            upgradeFX = ground.Group("Rises", 10f, 10f).Object.Add(new UiBurst { count = 16 }),
            stats = [Row(CardStatType.damage, "Damage %"), Row(CardStatType.defence, "Defence %"), Row(CardStatType.effect, "Effect %")],
        });

        // The name is the lasting title for damage and defence. For an effect, Show replaces it
        // with the stat that the card raises.
        CardPanel.Stat Row(CardStatType type, string name)
        {
            var row = rows.Block("inset", 900f, 100f, type.ToString());
            var title = row.Text(name, TextSize.Body, Kit.Soft, most: 420f, name: "Stat").At(Dock.Left, 250f);
            title.Alignment = Label.Align.Left;
            return new(type, title, row.Text("", TextSize.Name, Kit.Green, most: 240f, name: "Value").At(Dock.Right, -150f), row);
        }
    }
}
