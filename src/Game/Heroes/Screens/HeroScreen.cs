/*
 * Builds the heroes' page in code, with roster, conquest and welcome as three groups under one
 * node, and wires them so that one gives way to another. Build makes the roster first because the
 * conquest panel takes it, and the welcome after the conquest because it ends by opening that.
 * Come decides what is seen when the page is entered. The builders keep their nodes in local
 * functions, which run again through Refreshed, SelectionChanged or the menu's change event.
 * Places are given twice, At for an upright window and Wide for a wide one.
 */
namespace Korvane.Game.Heroes;

/// <summary>The page of the heroes: the conquest, behind it the roster, and in that what one can know about a hero.</summary>
public static class HeroScreen
{
    /// <summary>Height of what stands above the tabs of an upright window.</summary>
    private const float SheetHeight = 1250f, SheetWidth = 1410f;
    /// <summary>
    /// Upright places near the foot are counted from this height, so a change moves the fight
    /// button, the rewards, the doors and the party together.
    /// </summary>
    private const float TabBar = 285f;

    // In a wide window
    private const float RailAndEdge = Kit.RailWidth, SideRoom = Kit.SideWidth + Kit.Edge, FigureWidth = 880f;

    /// <summary>Without a figure the list stands below the balances.</summary>
    private static float ListHead => Kit.HasFigure ? 150f : 310f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var database = HeroTable.Create();
        var camera = ChestStage.FindCamera();
        var door = menu.Doors.Door(DoorGroup.Modes, "Heroes", "heroes", "Heroes");
        var page = menu.Pages.Group("HEROES").Filling();
        page.Visible = false;
        ChestPanelHandler.Instance?.chestUnlockAnim?.pages.Add(page);

        // Declared early because the chest callback below captures it, and assigned last because
        // it needs the entry. The callback reads the variable only when the chest is tapped, so
        // Build must have finished by then.
        HeroHome? home = null;
        var roster = BuildRoster(page, database, camera, out var closeRoster);
        var conquest = BuildConquest(page, menu, camera, database, roster, chest => home!.OpenChest(chest));
        // Attached here and not in BuildRoster, since the conquest does not exist yet when the
        // roster is built.
        closeRoster.Clicked += () =>
        {
            roster.Close();
            conquest.Open();
        };
        conquest.heroCollectionButtonClicked += conquest.Close;
        var welcome = BuildWelcome(page, camera, conquest.Open, out var greeting);
        var entry = new MenuPage(door, new PlainPage(page, Come), static () => Unlocks.IsWon(Unlocks.Heroes),
            static () => ChestPanelHandler.HasChestKey(ChestTypes.heroChest) || FirstHero.IsWaiting, News.Keys, News.Of(CurrencyTypes.HeroExpToken))
            { Kind = AllertController.typeDot.heroDot };
        // HeroHome gets Greet so that it can have heroes welcomed without the page being entered
        // through Come.
        home = new SceneObject("Heroes").Add(new HeroHome { database = database, openPage = () => menu.Open(entry), greet = Greet });
        return entry;

        void Come()
        {
            RingCameraController.SwitchToRingCamera(Cams.ChestCam, 0f); // on a flight the heroes would drop in from above
            // Each visit starts without the roster, even if the page was left with it open.
            roster.Close();
            if (greeting.Visible) return; // he still waits for an answer
            // FirstHero.Join goes first; TakeNewcomers is called only when it returns nobody. The
            // conquest opens at once only if there is no one to greet. Otherwise the welcome opens
            // it when the last hero has been greeted.
            if (FirstHero.Join(database) is { } hero) welcome([hero]);
            else if (home!.TakeNewcomers() is { Count: > 0 } newcomers) welcome(newcomers);
            else conquest.Open();
        }

        void Greet(List<HeroData> newcomers)
        {
            // The conquest makes room for the welcome, which opens it again through whenGreeted.
            conquest.Close();
            welcome(newcomers);
        }
    }

    /// <summary>New heroes step into the light, one after another. The page opens when the player has greeted them.</summary>
    private static Action<List<HeroData>> BuildWelcome(UiNode page, VirtualCamera camera, Action whenGreeted, out UiNode greeting)
    {
        // Shared by the returned action, which fills it, and by ShowNext, which takes one hero for
        // each step.
        var waiting = new Queue<HeroData>();
        // The local functions below need the node, and C# does not let them capture an out
        // parameter, hence the second variable.
        var root = greeting = page.Group("Welcome").Filling();
        root.Visible = false;
        var name = root.Ribbon("", 900f).At(Dock.Top, 0f, -420f).Wide(Dock.Top, RailAndEdge * 0.5f, -330f).Inside<Label>();
        root.Text("joins you!", TextSize.Heading, Kit.Gold).At(Dock.Top, 0f, -570f).Wide(Dock.Top, RailAndEdge * 0.5f, -475f);
        var stand = root.Group("Hero", 1100f, 1250f).At(Dock.Center, 0f, -40f).Wide(Dock.Center, RailAndEdge * 0.5f, -85f, 1100f, 1050f)
            .Object.Add(new HeroStand { camera = camera });
        var confetti = root.Confetti();
        root.MainButton("Close", "WELCOME!", Look.Go, Close, width: 700f).At(Dock.Bottom, 0f, TabBar + 180f).Wide(Dock.Bottom, RailAndEdge * 0.5f, 160f);
        // The list must hold at least one hero, because ShowNext dequeues without asking and an
        // empty queue throws.
        return heroes =>
        {
            foreach (var hero in heroes) waiting.Enqueue(hero);
            root.Visible = true;
            // Must be set before ShowNext, which cheers at once when the page is fully opaque. At
            // 0 it leaves the first cheer to the end of the fade, so the first hero is not cheered
            // twice.
            root.Alpha = 0f;
            ShowNext();
            Tween.Fade(root, 1f, 0.2f).WhenDone(Cheer);
        };

        void ShowNext()
        {
            var hero = waiting.Dequeue();
            // A hero greeted here must have basicInfo and a rarity; both are used without a check.
            name.Text = hero.basicInfo!.heroName.ToUpperInvariant();
            stand.Show(hero.basicInfo.heroID, hero.basicInfo.heroRarity!.rarityColor);
            // True for the second hero and those after him, as the page has faded in by then. It
            // counts on the fade ending at exactly 1.
            if (root.Alpha == 1f) Cheer();
        }

        void Cheer()
        {
            stand.Animator?.SetTrigger(HeroMotions.Active);
            confetti.Play();
            AudioManager.Instance?.PlayLevelUp();
        }

        void Close()
        {
            // With two heroes, the first tap shows the second one and the second tap finds the
            // queue empty, hides the welcome and calls whenGreeted.
            if (waiting.Count > 0)
            {
                ShowNext();
                return;
            }
            root.Visible = false;
            whenGreeted();
        }
    }

    // The conquest

    private static HeroConquestPanel BuildConquest(UiNode page, InGameUIMenuController menu, VirtualCamera camera, HeroDatabaseSO database,
        HeroCardsHolder roster, Action<Transform> openChest)
    {
        var root = page.Group("Conquest").Filling();
        root.Visible = false;
        root.Ribbon("CONQUEST").At(Dock.Top, 0f, -290f).Wide(Dock.TopRight, -SideRoom * 0.5f - 24f, -260f);
        root.IconButton("Close", "close", look: Look.Alarm, tap: menu.CloseOverlay, size: 130f).At(Dock.TopRight, -122f, -290f)
            .Wide(Dock.TopLeft, RailAndEdge + 110f, -112f);

        root.Balance(CurrencyTypes.HeroExpToken, 230f).At(Dock.TopLeft, 190f, -290f).Wide(Dock.TopLeft, RailAndEdge + 340f, -112f);

        // The party, the first of them in front
        var stage = root.Group("Party").Shaped(static n => Between(n, TabBar + 760f, 770f));
        // The places below are taken by index, so there must be one for each of HeroParty.Most.
        var stands = new HeroStand[HeroParty.Most];
        (float X, float Width, float Foot, float Height)[] places = [(0.5f, 0.4f, 0f, 1f), (0.19f, 0.34f, 0.1f, 0.82f), (0.81f, 0.34f, 0.1f, 0.82f)];
        for (var i = 0; i < stands.Length; i++)
        {
            var (x, width, foot, height) = places[i];
            // The anchors alone give the size, as shares of the stage. X is the middle: 0.5 with
            // width 0.4 reaches from 0.3 to 0.7, and 0.19 with 0.34 from 0.02 to 0.36, so the
            // neighbours stand partly behind the first.
            var place = stage.Group("Hero", 0f, 0f);
            (place.AnchorMin, place.AnchorMax) = (new Vector2(x - width * 0.5f, foot), new Vector2(x + width * 0.5f, foot + height));
            stands[i] = place.Object.Add(new HeroStand { camera = camera, offset = i * 2.1f });
        }

        var head = root.Group("Stage", 1300f, 330f).At(Dock.Top, 0f, -545f).Wide(Dock.TopRight, -SideRoom * 0.5f - 24f, -520f, zoom: 0.78f);
        var number = head.Text("", TextSize.Title, Kit.Gold, most: 700f, name: "Number").At(Dock.Top, 0f, -60f);
        var name = head.Text("", TextSize.Body, Kit.Soft, most: 900f, name: "Name").At(Dock.Top, 0f, -152f).Wide(Dock.Top, 0f, -166f);
        var strip = head.Group("Strip", 1300f, 150f).At(Dock.Bottom, 0f, 48f).Row(28f);
        // The interval comes from the stage table, so that the crowns on the strip keep to the
        // table's own special stages.
        var progress = strip.Object.Add(new HeroStageProgress
        {
            nodeContainer = strip, nodeTemplate = Node, useRecurringSpecialStage = true,
            recurringSpecialStageInterval = HeroStageTable.SpecialInterval,
        });

        var doors = root.Group("Doors", 1360f, 320f).At(Dock.Bottom, 0f, TabBar + 450f).Wide(Dock.BottomRight, -SideRoom * 0.5f - 24f, 800f, 1000f, 760f);
        var chest = HeroChestCard.Build(doors, camera).At(Dock.Left, 335f).Wide(Dock.Top, 0f, -186f, zoom: 1.14f);
        var heroes = doors.MainButton("Heroes", "", Look.Neutral, width: 660f, height: 320f).At(Dock.Right, -335f)
            .Wide(Dock.Bottom, 0f, 186f, 877f, 320f, zoom: 1.14f);
        heroes.Face.Text("HEROES", TextSize.Name, most: 340f).At(Dock.TopLeft, 200f, -62f);
        var owned = heroes.Face.Text("", TextSize.Body, Kit.Soft, most: 200f, name: "Owned").At(Dock.TopRight, -110f, -62f);
        // Range(-1, 3) yields -1, 0 and 1, which puts the faces at -196, 0 and 196. Refresh fills
        // them in the loop over the stands, so there must be at least as many faces as stands.
        Picture[] faces = [.. Enumerable.Range(-1, 3).Select(i => heroes.Face.Icon("", 184f, "Face").At(Dock.Bottom, i * 196f, 112f))];
        var reward = root.Group("Reward", 0f, 90f).At(Dock.Bottom, 0f, TabBar + 245f).Wide(Dock.BottomRight, -SideRoom * 0.5f - 24f, 350f).Row(18f, fits: true);
        Label Prize(string icon)
        {
            reward.Icon(icon, 84f);
            var text = reward.Text("", TextSize.Body);
            text.FitsNode = true;
            return text;
        }
        reward.Text("WIN", TextSize.Body, Kit.Soft).FitsNode = true;
        // The calls run from left to right, so the row receives "WIN", then the keys, then the
        // tokens. The labels stay empty until Refresh writes the amounts of the stage.
        var (keys, tokens) = (Prize("key-heroChest"), Prize(nameof(CurrencyTypes.HeroExpToken)));
        var fight = root.MainButton("StartBattle", "FIGHT", Look.Go, width: 900f, height: 190f).At(Dock.Bottom, 0f, TabBar + 110f)
            .Wide(Dock.BottomRight, -SideRoom * 0.5f - 24f, 180f, 1000f, 210f);

        var panel = new HeroConquestPanel
        {
            panelObject = root, heroStageProgress = progress, currentStageText = number, heroCardsHolder = roster, fightButton = fight,
            heroCollectionButton = heroes, chestButton = chest.Get<Button>(),
        };
        panel.fightButtonClicked += HeroBattle.Enter;
        panel.chestButtonClicked += () => openChest(chest.Transform);
        panel.Refreshed += Refresh;
        menu.menuChangedAction += Refresh; // also when a chest has paid
        root.Object.Add(panel);
        return panel;

        void Refresh()
        {
            // The menu's event also calls this while the conquest is closed, and can do so after
            // the page is destroyed. IsDestroyed is asked first, so that the object of a destroyed
            // node is not touched.
            if (root.IsDestroyed || !root.Object.ActiveInHierarchy) return;
            var battle = HeroStageTable.Get(panel.CurrentHeroStage);
            name.Text = battle.Name;
            keys.Text = $"+{battle.Keys}";
            tokens.Text = "+" + battle.Tokens.ToUnitString();
            // Made anew each time, so that it reflects the database as it is now. The stands show
            // the chosen heroes, the faces on the button the available ones.
            var party = new HeroParty(database);
            for (var i = 0; i < stands.Length; i++)
            {
                // A place without a hero is still refreshed, with a null id and the locked colour;
                // otherwise the hero of an earlier party would remain there.
                var hero = i < party.Chosen.Count ? party.Chosen[i].basicInfo : null;
                stands[i].Show(hero?.heroID, hero?.heroRarity?.rarityColor ?? Kit.Locked);
                faces[i].Sprite = i < party.Available.Count ? party.Available[i].basicInfo!.heroIcon : "";
            }
            owned.Text = $"{party.Available.Count}/{database.heroes.Count}";
            chest.RefreshVisuals();
            chest.ShopButtonConfig();
        }
    }

    /// <summary>All of the width, from one height to another; in a wide window what rail and side leave.</summary>
    private static void Between(UiNode n, float below, float above)
    {
        (n.AnchorMin, n.AnchorMax) = (Vector2.Zero, Vector2.One);
        // Anchored to all of the parent, a negative size is what is left free. Upright, the party
        // passes 1045 below and 770 above: the height shrinks by 1815 and the middle rises by
        // 137.5. A wide window ignores both numbers, takes 560 off the height, and moves sideways
        // by half the difference between rail and side.
        if (n.IsWide) (n.Size, n.Position) = (new Vector2(-RailAndEdge - SideRoom, -560f), new Vector2((RailAndEdge - SideRoom) * 0.5f, 0f));
        else (n.Size, n.Position) = (new Vector2(0f, -below - above), new Vector2(0f, (below - above) * 0.5f));
    }

    private static HeroStageNode Node(UiNode strip)
    {
        var place = strip.Group("Node", 158f, 150f);
        var face = place.Icon("disc", 132f, "Face");
        var ring = place.Icon("marker", 150f, "Current");
        // Made after the disc but moved before it, so that the disc of 132 lies over the ring of
        // 150 and leaves a rim of 9 all round.
        ring.Transform.SetAsFirstSibling();
        // The check and the lock share one corner, which works because HeroStageNode.Refresh shows
        // at most one of them.
        return place.Object.Add(new HeroStageNode
        {
            backgroundImage = face, stageNumberText = place.Text("", TextSize.Name, most: 110f, name: "Number"),
            completedIndicator = place.Icon("check", 56f, "Won").At(Dock.BottomRight, -26f, 24f), currentIndicator = ring,
            lockedIndicator = place.Icon("lock", 50f, "Locked").At(Dock.BottomRight, -26f, 24f),
            specialIndicator = place.Icon("crown", 72f, "Special").At(Dock.Top, 0f, 6f),
            completedColor = 0x3FA85A, currentColor = 0x2F8BF5, lockedColor = 0x4A3A9E, specialColor = 0xE8842A,
        });
    }

    // The roster

    private static HeroCardsHolder BuildRoster(UiNode page, HeroDatabaseSO database, VirtualCamera camera, out KitButton close)
    {
        var root = page.Group("Roster").Filling();
        root.Visible = false;
        // It has no tap of its own; Build attaches one through the out parameter.
        close = root.IconButton("Close", "back", tap: null, size: 130f).Shaped(static n => AboveList(n, Dock.TopLeft, 122f));
        root.Balance(CurrencyTypes.HeroExpToken, 260f).Shaped(static n => AboveList(n, n.IsWide ? Dock.TopLeft : Dock.TopRight, n.IsWide ? 350f : -166f));

        // The chosen hero in person, unless the cards need the room
        var person = root.Group("Person").Filling()
            .Shaped(static n => n.Visible = !n.IsWide || Kit.RoomOf(Zone.List).Min.X > RailAndEdge + FigureWidth * 0.9f - UiSystem.CanvasSize.X * 0.5f);
        // Wide, this is a column of fixed width beside the rail. Upright, it fills the page but
        // for the sheet and the head: a height of -2065 and a shift of 567.5 leave 1600 free below
        // and 465 above.
        var figure = person.Group("Figure").Shaped(static n =>
        {
            if (n.IsWide) (n.AnchorMin, n.AnchorMax, n.Position, n.Size) =
                (Vector2.Zero, new Vector2(0f, 1f), new Vector2(RailAndEdge + FigureWidth * 0.5f, -130f), new Vector2(FigureWidth, -760f));
            else (n.AnchorMin, n.AnchorMax, n.Position, n.Size) =
                (Vector2.Zero, Vector2.One, new Vector2(0f, (TabBar + SheetHeight - 400f) * 0.5f), new Vector2(0f, -TabBar - SheetHeight - 530f));
        });
        var stand = figure.Object.Add(new HeroStand { camera = camera });
        var name = person.Ribbon("", 700f).At(Dock.Top, -20f, -290f).Wide(Dock.TopLeft, RailAndEdge + FigureWidth * 0.5f, -150f);
        var about = person.Text("", TextSize.Small, Kit.Soft, wrapAt: 800f, name: "About").At(Dock.Top, 0f, -412f)
            .Wide(Dock.TopLeft, RailAndEdge + FigureWidth * 0.5f, -280f);
        about.Shaped(static n => n.Size = new Vector2(n.IsWide ? 660f : 800f, 100f));
        var rarity = RarityTags(figure.Group("Rarity", 200f, 90f).At(Dock.Bottom, 0f, -24f), 190f);

        var list = Lower(root, Zone.List).ScrollList("Cards", 1400f, 0f, columns: 0, cell: HeroCards.Size, spacing: 18f).Filling();
        // Wide, the list begins ListHead below the top of its zone and runs Kit.Edge past its
        // foot. Upright, it leaves 24 free at the foot. ListHead is read at each shaping because
        // it depends on whether there is a figure.
        list.Shaped(static n => (n.Size, n.Position) = n.IsWide ? (new Vector2(0f, Kit.Edge - ListHead), new Vector2(0f, (ListHead + Kit.Edge) * -0.5f))
            : (new Vector2(0f, -24f), new Vector2(0f, 12f)));
        var grid = list.Content.Object.Get<LayoutGroup>()!;
        grid.Padding = new Vector4(0f, 44f, 0f, 44f);
        (list.Content.AnchorMin, list.Content.AnchorMax, list.Content.Size) = (new Vector2(0f, 1f), Vector2.One, Vector2.Zero);

        // Built before the holder, which takes it. Name, description and rarity stand beside the
        // figure and not on the sheet, so they are handed over afterwards.
        var info = HeroInfoSheet.Build(Lower(root, Zone.Details, wideHead: 70f), database);
        (info.heroNameText, info.shortDescriptionText, info.decoration) = (name.Inside<Label>(), about, rarity);
        info.SelectionChanged += Present;

        var holder = new HeroCardsHolder
        {
            panelObject = root, heroDatabase = database, sortMode = HeroCardsSortMode.UnlockedFirst,
            heroCardTemplate = HeroCards.Build, cardsContainer = list.Content, heroInfoPanel = info,
        };
        // The cards are read anew before the motion starts, so the trigger goes to the figure as
        // it stands after the raise.
        info.Raised += () =>
        {
            holder.Refresh();
            stand.Animator?.SetTrigger(HeroMotions.Passive);
        };
        root.Object.Add(holder);
        // info.Present selects a hero, while the local Present only draws the selected one. The
        // local one also runs when there are no cards, and then passes a null id and the locked
        // colour.
        holder.Refreshed += () =>
        {
            // Somebody always stands there.
            if (info.SelectedHero is null && holder.Cards.Count > 0) info.Present(holder.Cards[0].HeroData, holder.Cards[0].ProgressData);
            else Present();
        };
        return holder;

        void Present()
        {
            var hero = info.SelectedHero?.basicInfo;
            // A hero without progress counts as not unlocked and sleeps too. Show comes before the
            // trigger below, which is meant for the hero now standing there.
            stand.Show(hero?.heroID, hero?.heroRarity?.rarityColor ?? Kit.Locked, isAsleep: info.SelectedProgress is not { isUnlocked: true });
            // Whose skill one reads shows it.
            var clip = info.SelectedTab switch
            {
                HeroInfoTab.AutoAttack => HeroMotions.Attack,
                HeroInfoTab.ActiveSkill => HeroMotions.Active,
                HeroInfoTab.PassiveSkill => HeroMotions.Passive,
                _ => "",
            };
            // The other tabs give an empty name and start no motion.
            if (clip.Length > 0) stand.Animator?.SetTrigger(clip);
        }
    }

    /// <summary>Beside the name of an upright page, and at the head of a wide one's list.</summary>
    private static void AboveList(UiNode n, Vector2 corner, float x)
    {
        if (!n.IsWide)
        {
            n.At(corner, x, -290f);
            return;
        }
        var room = Kit.RoomOf(Zone.List);
        // Counted from the middle of the window: x is added to the left or right edge of the
        // list's zone, so it must be negative at the right. The height is 85 above the top of the
        // list, whatever ListHead is.
        n.At(Dock.Center, (corner.X == 0f ? room.Min.X : room.Max.X) + x, room.Max.Y - ListHead + 85f);
    }

    /// <summary>The foot of a zone in an upright window, all of it in a wide one.</summary>
    private static UiNode Lower(UiNode root, Zone zone, float wideHead = 0f) => root.Zone(zone).Group("Place", SheetWidth, SheetHeight)
        .At(Dock.Bottom, 0f, SheetHeight * 0.5f + 8f)
        .Wide(new UiPlace(Vector2.Zero, Vector2.One, new Vector2(0.5f), new Vector2(0f, wideHead * -0.5f), new Vector2(0f, -wideHead)));

    /// <summary>The rarity in its colour.</summary>
    internal static HeroRarityDecoration RarityTags(UiNode place, float width)
    {
        // All three tags lie on the same spot, and HeroRarityDecoration.Show leaves at most one
        // visible. Height and text follow the width: 190 gives 87.4 and 57.
        UiNode[] Tag(string name, string face)
        {
            var tag = place.Block(face, width, width * 0.46f, name);
            tag.Text(name, width * 0.3f, most: width - 20f).At(Dock.Center, 0f, 3f);
            return [tag];
        }
        // The order must be that of the record's parameters. All three are arrays of nodes, so a
        // swap would compile and show the wrong tag.
        return new(Tag("SR", "button-blue"), Tag("SSR", "button-purple"), Tag("UR", "button-gold"));
    }
}
