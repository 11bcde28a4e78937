/*
 * Builds the whole place behind the forge's door: the page with its two tabs, their windows, and
 * the sign that tells of new ember during a run. Build is the way in; it makes the popups first,
 * since both pages hang windows there, then the pages and tabs, and returns the MenuPage for the
 * menu. BuildForge lays out the anvil, the slots and the bars and joins them in one ForgePage,
 * which does the work from then on. Many nodes get up to three places: the plain one, one for a
 * wide screen (Wide) and one for the staged layout (Staged), so a node that is moved must be
 * checked in each.
 */
using Korvane.Game.Loot.Cards;

namespace Korvane.Game.Loot.Forge;

/// <summary>Behind the forge's door lie two pages: the forge, whose pieces sell for Diamonds, and the cards, which Diamonds buy.</summary>
public static class ForgeScreen
{
    /// <summary>
    /// Above and Foot are the space kept free by Page at the top and the bottom. Tile and
    /// TileHeight size a slot, BarWidth a stat bar.
    /// </summary>
    private const float Above = 560f, Foot = 320f, Tile = 238f, TileHeight = 270f, BarWidth = 626f;
    private const int EmberOrder = -70;

    /// <summary>
    /// Also asked by EmberGiver, which begins the forge only once this is true.
    /// </summary>
    public static bool IsOpen() => Unlocks.IsWon(Unlocks.Forge);

    /// <summary>
    /// Call it once: it adds a door to the menu and makes new canvases, among them the ember sign,
    /// which lives apart from the page.
    /// </summary>
    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.Doors.Door(DoorGroup.Collection, "Forge", "forge", "Forge");
        door.Node.LeadsTo(CurrencyTypes.Diamond);
        var page = menu.Pages.Group("FORGE").Filling();
        page.Visible = false;
        page.FramingStage(235f, 1.12f);
        // In the dusk around the anvil its heat is seen.
        var dusk = page.Block("shade", 0f, 0f, "Dusk").OnlyStaged().Shaped(static n =>
        {
            // Recomputed from the canvas whenever the node is shaped, so it follows a change of
            // the window's size.
            var size = new Vector2(UiSystem.CanvasSize.X - Kit.RailWidth, Kit.RoomOf(Zone.Stage).Size.Y * 0.62f); // also below the sheet, or one sees its end
            // The place is that of the centre, so half the size is added: with a canvas of 2400
            // and a rail of 200 it is 2200 wide around x 1300 and begins right at the rail.
            n.At(Dock.BottomLeft, Kit.RailWidth + size.X * 0.5f, size.Y * 0.5f).Size = size;
        });
        dusk.Colour = Colour.Hex(0x160C3A, 0.9f);
        page.Ground(0.97f);
        var ember = page.Counter("EmberCounter", "ember", width: 280f).At(Dock.TopLeft, 216f, -290f).Wide(Dock.TopLeft, 500f, -98f)
            .Staged(Zone.Stage, Dock.TopLeft, 193f, -98f);
        ember.Object.Add(new CurrencyCounter { type = Owned.Forge.forgeCurrency, amountText = ember.Label, anim = ember.Animator, iconTarget = ember.Icon });
        page.Balance(CurrencyTypes.Diamond, 280f).At(Dock.TopLeft, 546f, -290f).Wide(Dock.TopLeft, 830f, -98f)
            .Staged(Zone.Stage, Dock.TopLeft, 525f, -98f);
        page.CloseButton(menu).Staged(Zone.Sheet, Dock.TopRight, -90f, -92f);

        // The windows get a canvas of their own and are not children of the page, so both tabs can
        // share them and hiding a tab does not hide them.
        var popups = Kit.Canvas("ForgePopups", MenuPages.PopupOrder);
        // Comes before the help button and BuildForge, as both take the finished window.
        var tutorial = BuildTutorial(popups);
        page.IconButton("ForgeHelp", "info", look: Look.Neutral, tap: tutorial.Open, size: 130f).At(Dock.TopRight, -272f, -290f)
            .Wide(Dock.TopRight, -266f, -268f).Staged(Zone.Sheet, Dock.TopRight, -238f, -92f);
        // Pages and tabs belong together by index: 0 is the forge, 1 the cards. A new page needs
        // its tab at the same place in the other array.
        UiNode[] pages = [BuildForge(Page(page, "ForgePlace"), popups, tutorial), CardsScreen.Build(Page(page, "CardsPlace"), popups)];
        KitButton[] tabs = [Tab("ForgeTab", "FORGE", -330f), Tab("CardsTab", "CARDS", 330f)];
        for (var i = 0; i < tabs.Length; i++)
        {
            // The loop has a single i for all its rounds. Without this copy both taps would call
            // Show(2), which is beyond the arrays.
            var index = i;
            tabs[i].Clicked += () => Show(index);
        }
        // Only now are both arrays filled, and Show reads both. It also hides the cards, so the
        // two pages never start on top of each other.
        Show(0);
        BuildEmberSign();
        // Come runs as the page's own callback, while IsOpen and HasSomething are handed to the
        // menu as questions. The two currencies are those on which HasSomething can change: ember
        // for forging, the other for an upgrade.
        return new MenuPage(door, new PlainPage(page, Come), IsOpen, HasSomething, News.Of(Owned.Forge.forgeCurrency),
            News.Of(Owned.Forge.Upgrade.upgradeCurrency)) { ShowsFighter = true };

        // The x of -330 or 330 is used in all three layouts: 1000 + x gives 670 and 1330 on a wide
        // screen, 688 + x gives 358 and 1018 when staged.
        KitButton Tab(string name, string text, float x) =>
            page.MainButton(name, text, Look.Quiet, width: 620f, height: 130f).At(Dock.Top, x, -456f).Wide(Dock.TopLeft, 1000f + x, -268f)
                .Staged(Zone.Sheet, Dock.TopLeft, 688f + x, -92f);

        // Shows one page and hides the rest. Looking at a tab takes its dot away, and the dusk is
        // kept for the forge, as the cards have no anvil to darken.
        void Show(int chosen)
        {
            for (var i = 0; i < pages.Length; i++) (pages[i].Visible, tabs[i].IsChosen) = (i == chosen, i == chosen);
            tabs[chosen].HasDot = false;
            dusk.Alpha = chosen == 0 ? 1f : 0f;
        }

        // The door may have been marked for what lies behind the other tab.
        void Come() => tabs[1].HasDot = !pages[1].Visible && (Owned.Cards.HasUpgrade || Owned.Cards.IsRemindable);
    }

    /// <summary>A handful of ember, a level to fetch or to buy, or a card that can rise.</summary>
    private static bool HasSomething() => Owned.Forge.Offer is not null || CurrenciesHandler.Instance?.CanBuy(10f, Owned.Forge.forgeCurrency) == true
        || Owned.Forge.CanRise || Owned.Cards.HasUpgrade;

    /// <summary>What the head and the tab bar leave of the screen.</summary>
    private static UiNode Page(UiNode parent, string name) => parent.Group(name).Between(Above, Foot).WideArea(head: 350f).StagedWhole();

    /// <summary>
    /// Makes the nodes, then the windows, then the ForgePage that needs them all. The tutorial
    /// comes from outside because the help button on the shared page opens it too.
    /// </summary>
    private static UiNode BuildForge(UiNode page, UiNode popups, KitWindow tutorial)
    {
        // Wide: the anvil and its buttons at the left, the pieces and what they give at the right.
        var stage = page.Group("Anvil", 1300f, 560f).At(new Vector2(0.5f, 0.82f)).Wide(new Vector2(0.2f, 1f), 0f, -420f, zoom: 1.15f);
        // A tall window leaves it room.
        stage.Shaped(static n => n.Zoom = n.IsWide ? n.Zoom : Math.Clamp((UiSystem.CanvasSize.Y - 1950f) / 640f, 1f, 1.35f));
        stage.Staged(Zone.Stage, Dock.Bottom, 0f, 638f, zoom: 1.3f);
        stage.Glow("Heat", 1250f, 720f, 0xFF8A2E, 0.55f).At(Dock.Center, 0f, -60f);
        stage.Icon("forge-anvil", 350f, "Anvil").At(Dock.Center, 0f, -24f);
        // Its value is set by ForgePage when the page is enabled; the text stays as it is here.
        var slider = stage.Bar("NextEmber", "gold", 560f, 66f).At(Dock.Bottom, 0f, 34f);
        slider.Text = "Fights bring ember";
        // Piece and shine hang on one holder, so ForgePage shows and hides both with a single
        // switch.
        var holder = stage.Group("Forged", 300f, 300f).At(Dock.Center, 0f, 165f);
        var shine = holder.Glow("Shine", 620f, 620f, strength: 0.9f);
        var icon = holder.Icon("", 230f, "Piece");
        var hammer = stage.Icon("forge-hammer", 260f, "Hammer").At(Dock.Center, 236f, 145f);
        var sparks = stage.Group("Sparks", 10f, 10f).At(Dock.Center, 0f, 95f)
            .Object.Add(new UiBurst { sprites = ["ember", "star"], count = 18, speed = 1100f, size = 56f });

        var places = page.Group("Pieces", 1290f, 560f).At(new Vector2(0.5f, 0.42f)).Wide(new Vector2(0.7f, 1f)).Shaped(n => Enlarge(n, 330f))
            .Staged(Zone.Sheet, Dock.Top, 0f, -630f, zoom: 1.31f);
        // Two rows of five: i % 5 - 2 runs from -2 to 2, so slot 0 lies at x -516 in the upper row
        // and slot 7 at x 0 in the lower. From an eleventh kind on, slots would fall on those of
        // the lower row.
        ForgeSlotView[] slots = [.. Enum.GetValues<ForgeItemSlot>()
            .Select((kind, i) => Slot(places, kind).At(Dock.Center, (i % 5 - 2) * 258f, i < 5 ? 145f : -145f)
            .Staged(Dock.Center, (i % 5 - 2) * 258f, i < 5 ? 176f : -176f, height: 330f))];
        // Uses the same Enlarge as the pieces, only with a larger distance from the top, so that
        // on a wide page both scale and move together.
        var gains = page.Group("Gains", 1290f, 200f).At(Dock.Bottom, 0f, 330f).Wide(new Vector2(0.7f, 1f)).Shaped(n => Enlarge(n, 750f))
            .Staged(Zone.Sheet, Dock.Bottom, 0f, 390f, zoom: 1.31f);
        // The last two numbers of a bar are its column and row, each -1 or 1: Damage is at the
        // upper left, Range at the lower right.
        var bars = gains.Object.Add(new Skill
        {
            statBars =
            [
                Bar(StatType.Damage, "Damage", "gold", -1, 1), Bar(StatType.HP, "Health", "green", 1, 1),
                Bar(StatType.Rate, "Speed", "blue", -1, -1), Bar(StatType.Range, "Range", "purple", 1, -1),
            ],
        });
        var forge = page.MainButton("ForgePiece", "FORGE", Look.Go, width: 700f, height: 200f).At(Dock.Bottom, -290f, 110f)
            .Wide(new Vector2(0.2f, 0f), 0f, 350f, 780f, 200f).Staged(Zone.Stage, Dock.Bottom, 0f, 157f, 900f, 210f);
        var upgrade = page.MainButton("ForgeLevel", "", Look.Neutral, icon: "forge", width: 560f, height: 180f).At(Dock.Bottom, 360f, 110f)
            .Wide(new Vector2(0.2f, 0f), 0f, 130f, 780f, 180f).Staged(Zone.Sheet, Dock.Bottom, 0f, 138f, 1690f, 180f);

        var info = ForgePopups.BuildInfo(popups);
        var chances = ForgePopups.BuildChances(popups);
        // Also over the choice between two pieces, which stays open
        var front = Kit.Screen("ForgePower", MenuPages.PopupOrder);
        // This screen lies over the windows, so it must let taps through or the buttons below it
        // could not be reached.
        front.BranchTakesPointer = false;
        var power = front.Block("pill", 640f, 124f, "PowerChange").At(Dock.Top, 0f, -640f).Wide(Dock.TopLeft, 670f, -98f)
            .Staged(Zone.Stage, Dock.Top, 0f, -228f);
        // Starts out of sight. The pop that ForgePage.ShowPowerText triggers brings it in, and
        // PassingMotions ends in the same Away.
        power.Motion = UiMotions.Away;
        page.Object.Add(new ForgePage
        {
            forgeButton = forge, upgradeButton = upgrade, forgedIconHolder = holder, forgedIcon = icon, forgeRarityShine = shine, forgeParticle = sparks,
            hammer = hammer.Object.Add(new Animator { Motions = HammerMotions }), emberSlider = slider, forgeSlots = slots, skillBars = bars, infoPanel = info,
            upgradePanel = chances, powerText = power.Text("", TextSize.Name, most: 590f), tutorialPanel = tutorial,
            powerTextPanel = power.Object.Add(new Animator { Motions = PassingMotions, UsesRealTime = true }),
        });
        return page;

        // As large as the right part of a wide page allows.
        static void Enlarge(UiNode part, float fromTop)
        {
            // A page can turn from wide to narrow while it is open, so the zoom of the wide layout
            // has to be taken back here.
            if (!part.IsWide)
            {
                part.Zoom = 1f;
                return;
            }
            // The part is 1290 wide and may take 58 % of the page: a page of 2000 gives 1160 /
            // 1290, about 0.9, and one of 3200 would give 1.44 and is held at 1.35.
            part.Zoom = Math.Min(1.35f, Kit.PageWidth * 0.58f / 1290f);
            // Both parts together stand in the middle of the page's height.
            const float height = 850f;
            // Half of the height left over. With a canvas of 1600 and a zoom of 1 that is (1600 -
            // 390 - 850) / 2 = 180; on a low screen it stops at 0, so the parts are not pushed up
            // past their place.
            var above = Math.Max(0f, (UiSystem.CanvasSize.Y - 390f - height * part.Zoom) * 0.5f);
            // With those numbers the pieces (330) come to -460 and the gains (750) to -880. The
            // distance between them is 420 times the zoom, so they keep their spacing at any size.
            part.Position = new Vector2(0f, (50f - fromTop) * part.Zoom - above);
        }

        Skill.StatBar Bar(StatType type, string prefix, string colour, int column, int row)
        {
            // The columns lie 646 / 2 = 323 to either side, which leaves 20 between bars of 626;
            // the rows lie 50 up and down, which leaves 18 between bars of 82.
            var bar = gains.Bar(type.ToString(), colour, BarWidth, 82f).At(Dock.Center, column * (BarWidth + 20f) * 0.5f, row * 50f);
            bar.Label.TextSize = 46f;
            return new(type, prefix, "%", bar.Label, bar, bar.Node.Animated());
        }
    }

    /// <summary>Three blows on the anvil.</summary>
    private static readonly Motions HammerMotions =
        UiMotions.Panel(false, new UiClip("strike", 1f, static t => UiMotion.Turned(62f * MathF.Pow(MathF.Abs(MathF.Sin(t * MathF.PI * 3f)), 0.6f))));

    /// <summary>Comes, can be read, and is gone.</summary>
    private static readonly Motions PassingMotions = UiMotions.Panel(true, new UiClip(AnimatorHashHolder.PopHash, 1.8f, static t =>
        t >= 1f ? UiMotions.Away : UiMotion.Sized(0.6f + 0.4f * Eases.OutBack(Math.Min(1f, t * 6f), 2f), Math.Min(1f, (1f - t) * 5f))) { Brings =
        true, HoldsEnd = true });

    /// <summary>
    /// The button sits on the outer node and gets the face to work on, while the animator sits on
    /// the icon. So the pop of a new piece moves only the icon and not the whole tile.
    /// </summary>
    private static ForgeSlotView Slot(UiNode parent, ForgeItemSlot kind)
    {
        var place = parent.Group(kind.ToString(), Tile, TileHeight);
        var face = place.Block("", 0f, 0f, "Face").Filling();
        var ground = face.Block("card-plain", 0f, 0f, "Ground").Filling();
        var icon = ground.Icon("", 164f, "Piece").At(Dock.Center, 0f, 26f);
        ground.Text(kind.ToString(), TextSize.Small, most: Tile - 24f, name: "Kind").At(Dock.Bottom, 0f, 42f);
        return place.Object.Add(new ForgeSlotView
        {
            itemSlot = kind, ground = ground, icon = icon, slotAnimator = icon.Animated(),
            button = place.Object.Add(new CardButton { Face = face }),
        });
    }

    /// <summary>
    /// Only builds the window. It is opened by the help button or by ForgePage.ActivateTutPanel.
    /// </summary>
    private static KitWindow BuildTutorial(UiNode popups)
    {
        var window = popups.Window("ForgeTutorial", "HOW IT WORKS", 1160f, 1180f);
        (string Icon, string Text)[] steps =
        [
            ("ember", "Fights bring ember, and so does the time between them."),
            ("forge-anvil", "Each ember becomes a piece. Wear it to grow stronger, or sell it."),
            ("Diamond", "Every sold piece is worth a Diamond."), ("cards", "Diamonds buy cards. Equip the best of them."),
        ];
        for (var i = 0; i < steps.Length; i++)
        {
            // Steps of 238 leave 22 between rows of 216. The fourth is centred at -960 and ends at
            // -1068, within the window's 1180, so a fifth step needs a taller window.
            var row = window.Body.Block("inset", 1040f, 216f, "Step").At(Dock.Top, 0f, -246f - i * 238f);
            row.Icon(steps[i].Icon, 150f).At(Dock.Left, 116f);
            var text = row.Text(steps[i].Text, TextSize.Body, wrapAt: 760f).At(Dock.Right, -410f).Sized(760f, 190f);
            text.Alignment = Label.Align.Left;
        }
        return window;
    }

    /// <summary>
    /// Has its own screen outside the page, since ember comes in during a run, when the forge page
    /// need not be open.
    /// </summary>
    private static void BuildEmberSign()
    {
        var canvas = Kit.Screen("Ember", EmberOrder);
        canvas.BranchTakesPointer = false;
        var sign = canvas.Group("NewEmber", 230f, 100f);
        // The anchor moves the outer node and the animator works on the pill inside it, so
        // following the fighter and popping do not overwrite each other.
        var place = sign.Object.Add(new WorldAnchor { Offset = new Vector3(0f, 0.9f, 0f), CanvasOffset = new Vector2(0f, 190f) });
        var pill = sign.Block("pill", 230f, 96f, "Pill");
        // Hidden until EmberGiver has a first amount to show.
        pill.Motion = UiMotions.Away;
        pill.Icon("ember", 100f).At(Dock.Left, 44f);
        // Sits on the canvas and not on the sign, so what happens to the sign or its pill does not
        // stop the giving of ember.
        canvas.Object.Add(new EmberGiver
        {
            newEmberText = pill.Text("", TextSize.Name, Kit.Gold, most: 130f).At(Dock.Center, 34f, 2f),
            emberAnimator = pill.Object.Add(new Animator { Motions = PassingMotions, UsesRealTime = true }), place = place,
        });
    }
}
