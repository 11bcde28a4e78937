/*
 * Builds the upgrade part of the rooms page: the punching bag in the scene, the ticket button, the
 * star counter and the panel that lists an area's upgrades. Build puts them together in order,
 * because the handler for AreaChanged needs the bag, the panel and the open flag. When an area
 * opens or closes, that handler moves the visit in the room, shifts the camera and sends the sheet
 * away or back. BuildPanel hands BuildCard to the panel as its template, so cards are made by the
 * panel and not here. Most nodes carry two layouts, an upright one and a wide one.
 */
namespace Korvane.Game.Meta;

/// <summary>What can be improved on the page of the rooms: the punching bag that stands in each of them, and the ticket booth behind a button.</summary>
public static class AreaScreen
{
    /// <summary>
    /// Foot is the height of the panel's lower edge in an upright window. With Height it puts the
    /// upper edge at 311 + 1090 = 1401, a sum that LookUp uses too, so the panel and the camera
    /// shift change together.
    /// </summary>
    private const float Width = 1380f, Height = 1090f, WideWidth = 1000f, HeaderHeight = 316f, CardHeight = 234f, WideCard = 1.45f, Foot = 311f;

    /// <summary>Where the room's floor ends, from the middle of an upright window.</summary>
    private const float RoomFoot = -157f;

    // In each room, at the front where nothing else stands
    private static readonly Vector3 BagPlace = new(4.9f, 0f, -3f), Beside = new(-2.9f, 0f, 0f);

    // Where fists land
    private static readonly Vector3 Leather = new(-0.25f, 2.1f, 0f);

    public static void Build(UiNode page, UiNode sheet, RoomBehaviour rooms, VirtualCamera camera)
    {
        // The places in the table carry meaning: the first area is the bag, the second the ticket
        // booth. Reordering the table would swap their plans.
        var (bagPlan, boothPlan) = (Owned.Areas.Areas[0], Owned.Areas.Areas[1]);
        var counter = page.Counter("StarCounter", "star", width: 220f).At(Dock.TopRight, -132f, -316f).Wide(Dock.TopLeft, 480f, -300f);
        page.MainButton("TicketBooth", "TICKETS", Look.Neutral, icon: boothPlan.Icon, width: 560f, height: 160f).At(Dock.Bottom, 0f, 1068f)
            .Wide(Dock.BottomRight, RoomScreen.ColumnMiddle, Kit.Edge + 355f, 900f, 170f)
            .Object.Add(new UpgradeableAreaButton(boothPlan));
        var area = BuildBag(rooms, bagPlan);
        var sign = page.Group("PunchingBag", 90f, 90f);
        sign.BranchTakesPointer = false; // the bag itself takes the tap
        sign.Object.Add(new WorldAnchor { Target = area.Transform, Offset = new Vector3(0f, 1.9f, 0f) });
        sign.Icon("arrow-up", 110f, "Improve").Animated().SetBool("breath", true);

        var panel = BuildPanel(page);
        var isOpen = false;
        // LookUp depends on the canvas height, so it also runs when the page is shaped, not only
        // when an area opens. The shift is 1401 + 157 - half the height: 358 for a canvas 2400
        // high, and 0 from 3116 up, where the panel stays below the floor's end.
        page.Shaped(_ => LookUp());
        panel.AreaChanged += opened =>
        {
            // Only the bag has a spot to visit. The ticket booth opens the same panel but passes
            // null, as closing does.
            rooms.Visit(opened == area ? area.spot : null);
            // Must be set before LookUp, which reads it.
            isOpen = opened is not null;
            LookUp();
            sheet.Get<Animator>()!.SetTrigger(opened is null ? AnimatorHashHolder.ComeHash : AnimatorHashHolder.GoHash);
        };
        var flights = page.Group("FlyingStars").Filling();
        // The group fills the page and would otherwise take the taps meant for what lies under it.
        flights.BranchTakesPointer = false;
        page.Object.Add(new StarLevelManager { starCounterText = counter.Label, targetPosition = counter.Icon, animationParent = flights });

        // In a low window the panel would hide who works there.
        void LookUp() => camera.Upright = new Framing(new Vector2(0f, isOpen ? Math.Max(0f, Foot + Height - RoomFoot - UiSystem.CanvasSize.Y * 0.5f) : 0f), 1f);
    }

    private static UpgradeableAreaGO BuildBag(RoomBehaviour rooms, AreaTable.Area plan)
    {
        // Hung on the follower instead of on one room, so a single bag serves them all.
        var bag = new SceneObject("Bag", rooms.camFollower) { Layer = Layers.Dummy };
        bag.Transform.LocalPosition = BagPlace;
        bag.Add(new CapsuleCollider { Center = new Vector3(0f, 1.6f, 0f), Radius = 1.2f, Height = 4f });
        var body = bag.Part("Body");
        body.Transform.LocalScale = new Vector3(1.28f);
        body.Add(new Model { Mesh = RoomMeshNames.BagStand });
        // The animator sits on the body, so a jolt tilts only the model. The collider, the leather
        // point and the spot hang on the bag and keep still.
        var training = bag.Add(new TrainingBag { animator = body.Add(new Animator { Motions = new Motions(static _ => null, new JoltClip()) }) });
        var fighter = rooms.player.Object.Get<ThunderController>()!;
        // Gives the player's fighter the point to hit. It requires a ThunderController on the
        // player.
        fighter.targetRPos = bag.Part("Leather", Leather).Transform;
        return bag.Add(new UpgradeableAreaGO(plan) { bag = training, fighter = fighter, spot = bag.Part("Spot", Beside).Transform });
    }

    /// <summary>The stand gives way to a punch and springs back.</summary>
    private sealed class JoltClip() : Clip(AnimatorHashHolder.PopHash, 0.5f)
    {
        /// <summary>
        /// A damped swing around the upright position: 0 degrees at the start, about -4.8 after
        /// 0.07 seconds, then through zero to the other side. The last factor reaches 0 at Length,
        /// so the bag ends exactly upright; without it about 0.2 degrees would be left to snap
        /// away.
        /// </summary>
        public override void Sample(Animator animator, float time) =>
            animator.Transform.LocalRotation = Geometry.Euler(0f, 0f, -9f * MathF.Exp(-6f * time) * MathF.Sin(time * 18f) * (1f - time / Length));
    }

    private static UpgradePanelUI BuildPanel(UiNode page)
    {
        var body = page.Block("panel", Width, Height, "AreaPanel").At(Dock.Bottom, 0f, Foot + Height * 0.5f)
            .Wide(RoomScreen.InColumn(RoomScreen.ColumnHead + 108f)); // below the room's name
        // Taps on the panel must not reach the bag behind it.
        body.BlocksPointer = true;
        var header = Across(body.Group("Header", 0f, HeaderHeight), Dock.Top, -HeaderHeight * 0.5f, 0f);
        var icon = header.Medal("", 190f).At(Dock.Left, 140f, 36f).Inside<Picture>();
        var title = header.Text("", TextSize.Heading, most: 620f, name: "Area").At(Dock.TopLeft, 570f, -74f);
        title.Alignment = Label.Align.Left;
        var stars = header.Group("Stars", 620f, 90f).Row(10f).At(Dock.TopLeft, 570f, -160f);
        stars.Object.Get<LayoutGroup>()!.Alignment = new Vector2(0f, 0.5f);
        var bar = header.Bar("StarProgress", "gold", 0f, 56f);
        // 330 less than the header leaves 165 free on each side, where the From and To labels
        // stand.
        Across(bar.Node, Dock.Bottom, 50f, 330f);
        UpgradePanelUI panel = null!; // the tap below comes later
        body.IconButton("CloseArea", "close", look: Look.Alarm, tap: () => panel.ClosePanel(), size: 130f).At(Dock.TopRight, -34f, -34f);
        // Starts below the header and fills the rest, so a change of HeaderHeight moves both.
        var cards = body.Group("Cards").Between(HeaderHeight, 0f).Column(14f);
        cards.Object.Get<LayoutGroup>()!.Alignment = new Vector2(0.5f, 1f);
        return panel = body.Object.Add(new UpgradePanelUI
        {
            _panelAnimator = body.Animated(startsHidden: true), _headerRoot = header,
            _areaTitleText = title, _areaIconImage = icon, _starsParent = stars, _starProgressBar = bar,
            _progressStartLevelText = header.Text("", TextSize.Small, Kit.Soft, most: 130f, name: "From").At(Dock.BottomLeft, 96f, 50f),
            _progressEndLevelText = header.Text("", TextSize.Small, Kit.Soft, most: 130f, name: "To").At(Dock.BottomRight, -96f, 50f),
            _contentParent = cards, cardTemplate = BuildCard,
        });
    }

    /// <summary>As wide as its parent, less so much.</summary>
    private static UiNode Across(UiNode node, Vector2 edge, float y, float less)
    {
        (node.AnchorMin, node.AnchorMax) = (edge with { X = 0f }, edge with { X = 1f });
        (node.Position, node.Size) = (new Vector2(0f, y), node.Size with { X = -less });
        return node;
    }

    private static UpgradeCardUI BuildCard(UiNode parent)
    {
        // Upright 1320 by 234, wide 940 by about 339: the wide card is narrower and makes up for
        // it in height.
        var card = parent.Block("inset", Width - 60f, CardHeight, "Upgrade")
            .Shaped(static n => n.Size = n.IsWide ? new Vector2(WideWidth - 60f, CardHeight * WideCard) : new Vector2(Width - 60f, CardHeight));
        var icon = card.Icon("", 120f).At(Dock.Left, 96f, 28f).Wide(Dock.Left, 100f, 40f, zoom: 1.25f);
        var value = card.Block("pill", 150f, 58f, "Value").At(Dock.BottomLeft, 96f, 44f).Wide(Dock.BottomLeft, 100f, 62f)
            .Text("", TextSize.Small, Kit.Green, most: 130f);
        var buy = card.MainButton("Buy", "", Look.Go, width: 320f, height: 150f).At(Dock.Right, -180f, 4f).Wide(Dock.Right, -148f, 4f, zoom: 0.8f);
        // The lock and the buy button share one place in both layouts, so they have to be moved
        // together.
        return card.Object.Add(new UpgradeCardUI
        {
            _nameText = Line("Name", TextSize.Body, Kit.White, -46f), _levelText = Line("Level", TextSize.Small, Kit.Gold, -95f), _descriptionText = About(),
            _valueText = value, _iconImage = icon, _purchaseButton = buy, _lockedIcon = card.Icon("lock", 110f, "Locked").At(Dock.Right, -180f, 4f)
                .Wide(Dock.Right, -148f, 4f),
            _onPurchaseFXs = card.Burst(10), _onPurchaseAnimators = icon.Animated(),
        });

        Label Line(string name, float size, uint colour, float y)
        {
            // Across returns the node it was given, which is why the cast back to Label holds.
            var text = (Label)Across(card.Text("", size, colour, name: name), Dock.Top, y, 560f);
            // Between the icon and the button
            text.Shaped(n => (n.Position, n.Size) = (n.IsWide ? new Vector2(-54f, y * WideCard) : new Vector2(-85f, y),
                n.Size with { X = n.IsWide ? -478f : -560f }));
            // Upright the line runs from 195 to 955 on the card, between the icon, which ends at
            // 156, and the button, which starts at 980. Wide it runs from 185 to 647, between 175
            // and 664. Changing the icon or the button means working out these numbers again.
            text.Alignment = Label.Align.Left;
            return text;
        }

        Label About()
        {
            // The height set below lasts, because the shaping in Line replaces only the width.
            // Upright, 96 around -177 reaches down to -225, just inside the card's 234.
            var text = Line("About", TextSize.Small, Kit.Soft, -177f);
            (text.Wraps, text.FitsHeight, text.Size) = (true, true, text.Size with { Y = 96f });
            return text;
        }
    }
}
