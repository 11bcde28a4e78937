/*
 * Builds the event pass interface in code and hands its parts to one EventPassController. Build
 * lays out the main window, then calls Sale and Popup for two further panels, because the
 * controller needs the parts of all three when it is created. Step is passed on as the template
 * for a row: it joins two Track halves and two Side cards into an EventPassSlot, whose Setup fills
 * in the state later. Many nodes have two layouts, At for a tall window and Wide for a broad one,
 * so a change of size or place usually has to be made in both.
 */
namespace Korvane.Game.Shop;

/// <summary>
/// The event pass: free rewards at the left, those of the pass at the right, and the track between them. In a wide window they lie above
/// and below it.
/// </summary>
public static class EventPassScreen
{
    /// <summary>
    /// In a tall window each card is centred (1200 - 490) / 2 = 355 from the middle of its row.
    /// </summary>
    private const float Width = 1200f, SideWidth = 490f, RowHeight = 236f;
    /// <summary>
    /// In a broad window a step takes WidePitch across in place of RowHeight down, and its cards
    /// are centred (940 - 340) / 2 = 300 above and below the track.
    /// </summary>
    private const float WidePitch = 390f, WideHeight = 940f, WideSide = 340f;
    private const int CurrencyOrder = 25;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var windows = menu.Windows;
        var button = menu.Doors.Door(DoorGroup.Modes, "EventPass", "eventPass", "Event");
        var window = windows.Window("EventPass", "EVENT PASS", 1330f, 2290f).Broad(1640f);
        var body = window.Body;
        var title = body.Text("", TextSize.Name, Kit.Gold, most: 620f, name: "Title").At(Dock.Top, -270f, -200f).Wide(Dock.TopLeft, 430f, -200f);
        title.Alignment = Label.Align.Left;
        var timer = body.Block("pill", 400f, 92f, "Timer").At(Dock.Top, 400f, -200f).Wide(Dock.TopRight, -310f, -200f);
        timer.Icon("timer", 64f).At(Dock.Left, 60f);
        var bar = body.Bar("Progress", "gold", 1000f, 78f).At(Dock.Top, 60f, -318f).Wide(Dock.Top, 40f, -220f, 760f);
        bar.Node.Icon(nameof(CurrencyTypes.EventPassCurrency), 130f).At(Dock.Left, -20f, 2f);
        // The chain ends at the label inside the marker, so goal is the step number and not the
        // icon; PassBar writes to it.
        var goal = bar.Node.Icon("marker", 112f, "Goal").At(Dock.Right, 0f, 2f).Text("", TextSize.Body, most: 70f, name: "Step").At(Dock.Center, 0f, 3f);

        Head("FREE", -1, Kit.White, "gift");
        Head("PASS", 1, Kit.Gold, "eventPass");
        var buy = body.MainButton("GetPass", "GET THE PASS", Look.Reward, icon: "eventPass", width: 800f, height: 160f).At(Dock.Bottom, 0f, 138f)
            .Wide(Dock.Bottom, 0f, 126f);
        // In a tall window this has the same place as the button, so the two would overlap if both
        // were visible.
        var active = body.Text("THE PASS IS YOURS", TextSize.Name, Kit.Green, name: "Active").At(Dock.Bottom, 0f, 138f);
        // The spacing has to stay 0, or the track would break between one row and the next.
        var list = body.ScrollList("Steps", Width + 40f, 1560f, spacing: 0f).At(Dock.Top, 0f, -1262f)
            .WideAcross(-870f, WideHeight + 40f, 300f, 60f).SidewaysWhenWide();
        var sale = Sale(windows, out var saleTime);
        var popup = Popup(out var target, out var popupBar, out var popupTitle);
        var controller = new EventPassController
        {
            eventPassSO = EventPassTable.Create(), eventPassButton = button, window = window, list = list, slotTemplate = Step,
            mainBar = new PassBar(bar, bar.Label, goal), textBattlePassTitle = title,
            timerText = timer.Text("", TextSize.Body, most: 280f).At(Dock.Center, 34f),
            iapButton = buy, textActivated = active, iapPanel = sale, iapTimerText = saleTime,
            panelCurrnecy = popup, panelCurrnecyAnim = popup.Get<Animator>()!, targetCurrnecy = target, currencyBar = popupBar, titleText = popupTitle,
        };
        window.Closed += controller.ClosePanel;
        button.Clicked += controller.OpenPanel;
        windows.Object.Add(controller);
        return new MenuPage(button, null, null, controller.HasClaimableReward, Reached) { Kind = AllertController.typeDot.eventDot };

        // Subscribes the call and returns the action that takes the same delegate off again. The
        // event is static, so it keeps hold of a call until that action runs.
        static Action Reached(Action call)
        {
            EventPassController.ClaimableRewardStateChanged += call;
            return () => EventPassController.ClaimableRewardStateChanged -= call;
        }

        // A side of -1 is the free rewards and 1 is the pass. Tall, x becomes -355 or 355. Broad,
        // y becomes -870 + 300 = -570 or -870 - 300 = -1170, level with the cards, since the list
        // is given the same -870.
        void Head(string text, int side, uint colour, string icon)
        {
            var head = body.Group(text, 300f, 80f).At(Dock.Top, side * (Width - SideWidth) * 0.5f, -432f).Row(14f)
                .Wide(Dock.TopLeft, 170f, -870f - side * (WideHeight - WideSide) * 0.5f);
            head.Icon(icon, 68f);
            head.Text(text, TextSize.Body, colour).FitsNode = true;
        }
    }

    private static EventPassSlot Step(UiNode parent)
    {
        var row = parent.Group("Step", Width, RowHeight).Wide(Dock.Center, width: WidePitch, height: WideHeight);
        var upper = Track(row, "Before", -1);
        var lower = Track(row, "After", 1);
        var point = row.Group("Point", 116f, 116f);
        var grey = point.Icon("marker", 116f, "Ahead");
        grey.Colour = 0xB3A6E0;
        var reached = point.Icon("slot-none", 122f, "Reached");
        var free = Side(row, "TakeFree", -1, "button-blue");
        var pass = Side(row, "TakePass", 1, "button-gold");
        // The lock is a child of the pass card's face, so it goes where the card goes. Setup hides
        // it once the pass is active.
        var locked = pass.Button.Face.Icon("lock", 76f, "Lock").At(Dock.TopRight, -22f, -20f);
        return row.Object.Add(new EventPassSlot
        {
            regular = free, pass = pass, passLockObject = locked, startSlider = upper, endSlider = lower, pointYellow = reached, pointGray = grey,
            pointText = point.Text("", TextSize.Small, most: 92f, name: "Target").At(Dock.Center, 0f, 3f),
        });
    }

    /// <summary>
    /// A side of -1 is the half before the point, 1 the half after it. Tall, each is 236 / 2 + 1 =
    /// 119 long and centred 59 from the point; the extra unit lets neighbouring halves overlap a
    /// little instead of leaving a seam.
    /// </summary>
    private static Slider Track(UiNode row, string name, int side)
    {
        var track = row.Child(name, new Picture { Colour = 0x1B1145, Size = new Vector2(34f, RowHeight * 0.5f + 1f) })
            .At(Dock.Center, 0f, side * RowHeight * -0.25f).Wide(Dock.Center, side * WidePitch * 0.25f, 0f, WidePitch * 0.5f + 1f, 34f);
        var fill = track.Child("Fill", new Picture { Colour = 0xFFB52E, Size = new Vector2(18f, RowHeight * 0.5f + 1f), FillOrigin = Picture.FillFrom.Top })
            .At(Dock.Center).Wide(Dock.Center, 0f, 0f, WidePitch * 0.5f + 1f, 18f);
        // Progress runs downwards in a tall window and to the right in a broad one, so the fill
        // must change its origin whenever the shape does.
        fill.Shaped(n => fill.FillOrigin = n.IsWide ? Picture.FillFrom.Left : Picture.FillFrom.Top);
        return track.Object.Add(new Slider { FillPicture = fill });
    }

    /// <summary>
    /// The factor -0.5 turns the sign round for the broad layout: side -1 lies at the left when
    /// tall (x = -355) and above the track when broad (y = 300). Cards are 30 lower or 40 narrower
    /// than their step, which leaves the gaps between them.
    /// </summary>
    private static EventPassSlot.Side Side(UiNode row, string name, int side, string brightSprite)
    {
        var place = row.Group("Side", SideWidth, RowHeight - 30f).At(Dock.Center, side * (Width - SideWidth) * 0.5f)
            .Wide(Dock.Center, 0f, side * (WideHeight - WideSide) * -0.5f, WidePitch - 40f, WideSide);
        var glow = place.Glow("Ready", SideWidth * 1.2f, RowHeight * 1.4f, Kit.Gold, 0.5f).Wide(Dock.Center, width: WidePitch * 1.2f, height: WideSide * 1.4f);
        var face = place.Block("", 0f, 0f, name).Filling();
        var button = face.Object.Add(new CardButton { Face = face });
        // EventPassSlot.Show swaps the sprite of this plate with the state, so the record carries
        // brightSprite along to restore it.
        var plate = face.Block(brightSprite, 0f, 0f, "Plate").Filling();
        var icon = face.Icon("", 142f).At(Dock.Center, -96f, 6f).Wide(Dock.Center, 0f, 52f, 180f, 180f);
        var text = face.Text("", TextSize.Name, most: 210f, name: "Amount").At(Dock.Center, 94f, 6f).Wide(Dock.Center, 0f, -90f);
        var check = face.Icon("check", 116f, "Taken").At(Dock.Center, 0f, 4f);
        return new EventPassSlot.Side(button, plate, brightSprite, icon, text, check, glow, place.Animated(), place.Burst(14, 1100f));
    }

    private static KitWindow Sale(UiNode windows, out Label timeLeft)
    {
        var window = windows.Window("EventPassSale", "EVENT PASS", 1100f, 1180f);
        window.Body.Rays(820f).At(Dock.Top, 0f, -390f);
        window.Body.Icon("eventPass", 330f).At(Dock.Top, 0f, -390f);
        // "Doubled" is fixed text that agrees with the default rewardPassMultiplier of 2; a change
        // to the multiplier does not reach it.
        window.Body.Text("Every reward again, and doubled.\nAlso those you have already reached.", TextSize.Body, Kit.Soft, wrapAt: 940f, name: "What")
            .At(Dock.Top, 0f, -690f);
        timeLeft = window.Body.Text("", TextSize.Body, Kit.Gold, most: 940f, name: "TimeLeft").At(Dock.Bottom, 0f, 330f);
        var buy = window.Body.MainButton("BuyPass", "", Look.Go, width: 640f).At(Dock.Bottom, 0f, 190f);
        // The product is looked up once, while the window is built; without a ShopManager.Instance
        // at that moment it is null. The button's own caption serves as the price text.
        buy.Object.Add(new ShopButton
        {
            Product = ShopManager.Instance?.GetProductByType(ShopProductType.EventPassPack), button = buy,
            _priceText = buy.Caption,
        });
        return window;
    }

    private static UiNode Popup(out UiNode target, out PassBar bar, out Label title)
    {
        var panel = Kit.Canvas("EventCurrency", CurrencyOrder).Block("panel", 900f, 210f, "EventCurrencyPanel").At(Dock.Top, 0f, -300f);
        // Lets taps through to whatever lies beneath the popup.
        panel.BranchTakesPointer = false;
        target = panel.Icon(nameof(CurrencyTypes.EventPassCurrency), 150f, "Star").At(Dock.Left, 104f);
        title = panel.Text("", TextSize.Body, Kit.Gold, most: 560f, name: "Title").At(Dock.Center, 60f, 46f);
        var slider = panel.Bar("Progress", "gold", 560f, 66f).At(Dock.Center, 50f, -32f);
        bar = new PassBar(slider, slider.Label, panel.Icon("marker", 96f, "Goal").At(Dock.Right, -92f, -32f).Text("", TextSize.Small, most: 60f, name: "Step")
            .At(Dock.Center, 0f, 2f));
        // Build fetches this Animator from the panel and does not expect null, so it has to be
        // added before the panel is returned.
        panel.Animated(startsHidden: true);
        panel.Visible = false;
        return panel;
    }
}
