/*
 * Builds the interface over a hero battle and keeps it in step with that battle. Build makes three
 * screens, for the health bars, the HUD and the results, and fills them through its helpers. The
 * battle then drives them by events: PartyChanged fills plates and cards, Started shows the party
 * row, and Ended makes HeroBattleEnd write the results, while HeroStageTitle polls the wave. Taps
 * go the other way, into ToggleHero, Begin, Leave and Enter. Build has to run before the battle
 * raises its first PartyChanged, or plates and cards stay empty until the next one.
 */
using System.Globalization;

namespace Korvane.Game.Heroes;

/// <summary>What lies over a hero battle: the stage and its waves, the party, the choice before the fight and the result after it.</summary>
public static class HeroBattleHud
{
    private const int BarsOrder = -210, Order = -150, ResultOrder = -30;
    private const float PlateWidth = 440f, PlateHeight = 250f, CardSize = 176f;
    /// <summary>
    /// The grid and the height worked out in Fill share this number. Seven cards and six gaps take
    /// 7 * 176 + 6 * 10 = 1292 of the list's 1310, so an eighth column would not fit.
    /// </summary>
    private const int CardsInRow = 7;

    public static void Build(InGameUI screen, HeroBattle battle, CamFollower cameras)
    {
        Kit.Screen("Health bars", BarsOrder).Object.Add(new HeroUnitBars { battle = battle });
        var hud = Kit.Screen("Hero battle", Order).Group("Hud").Filling().Shaped(_ => Film(battle, cameras));
        hud.Object.Add(new HeroBattleShow { battle = battle,
            calls = hud.Group("Calls").Filling().Object.Add(new FloatingText { Life = 1.1f, Rise = 0.7f, Scatter = 0f }) });
        screen.pauseButton = hud.IconButton("Pause", "pause", tap: screen.PauseGame, size: 154f).At(Dock.TopLeft, 124f, -148f).Node;
        RunHud.BuildSpeedButton(hud);
        BuildStage(hud, battle);
        BuildPlates(hud, battle);
        BuildLineup(hud, battle);
        BuildResults(Kit.Screen("Hero results", ResultOrder), hud, battle);
    }

    /// <summary>An upright window looks along the causeway, a wide one across it, so that both are filled.</summary>
    private static void Film(HeroBattle battle, CamFollower cameras)
    {
        var field = cameras.Find(Cams.Cam1_RingCam)!;
        field.Wide = Framing.Middle;
        // Filming again reuses the follower that is already on the camera; adding one each time
        // would leave several to steer it.
        if (field.Get<HeroFieldCamera>() is not { } follower) follower = field.Object.Add(new HeroFieldCamera { battle = battle });
        // Heroes stand at z -2.6 to -3.9 and enemies come from positive z. The wide view therefore
        // looks from the side, from x 12.4, and the upright one from behind the heroes, from z
        // -18.4. In both cases Cam3 looks back from positive z into the heroes' faces.
        if (UiSystem.IsWide)
        {
            follower.Film(field, from: new(12.4f, 15f, -4.6f), to: new(-0.1f, 0f, 0f), 31f, lead: 1.3f, endShift: 0f);
            cameras.Film(Cams.Cam3_RingCam, new(0f, 2.9f, 6.4f), new(0f, 0.15f, -3f), 34f);
        }
        else
        {
            follower.Film(field, from: new(0f, 17.6f, -18.4f), to: new(0f, 0f, 1.2f), 33f, lead: 3.6f, endShift: -3.4f);
            cameras.Film(Cams.Cam3_RingCam, new(0f, 4.6f, 13f), new(0f, -1.2f, -3f), 36f);
        }
    }

    private static void BuildStage(UiNode hud, HeroBattle battle)
    {
        var panel = hud.Group("Stage", 900f, 190f).At(Dock.Top, 0f, -150f).Wide(Dock.TopLeft, 480f, -140f); // numbers rise in the middle
        FxManager.instance?.KeepFree(panel);
        var title = panel.Text("", TextSize.Heading, most: 860f, name: "Title").At(Dock.Center, 0f, 66f);
        var name = panel.Text("", TextSize.Body, Kit.Gold, most: 860f, name: "Name").At(Dock.Center, 0f, -10f);
        var waves = panel.Text("", TextSize.Small, Kit.Soft, most: 860f, name: "Waves").At(Dock.Center, 0f, -72f);
        hud.Object.Add(new HeroStageTitle { battle = battle, title = title, stageName = name, waves = waves });
    }

    private static void BuildPlates(UiNode hud, HeroBattle battle)
    {
        var row = hud.Group("Party", 1400f, PlateHeight).At(Dock.Bottom, 0f, 190f).Wide(Dock.Bottom, 0f, 160f).Row(20f);
        FxManager.instance?.KeepFree(row);
        var plates = Enumerable.Range(0, HeroParty.Most).Select(_ => Plate(row)).ToArray();
        battle.PartyChanged += () =>
        {
            // Each change of the party destroys the old heroes and builds new ones, so each plate
            // has to be given its hero again. With one hero chosen, the first plate shows him and
            // the others get null.
            for (var i = 0; i < plates.Length; i++) plates[i].Show(i < battle.Heroes.Count ? battle.Heroes[i] : null);
        };
        row.Visible = false;
        battle.Started += () => row.Visible = true;
    }

    private static HeroPlate Plate(UiNode row)
    {
        var plate = row.Block("panel", PlateWidth, PlateHeight, "Plate");
        var portrait = plate.Icon("", 190f, "Portrait").At(Dock.Left, 92f, 14f);
        var name = plate.Text("", 40f, most: 240f, name: "Name").At(Dock.TopRight, -132f, -42f);
        var health = plate.Bar("Health", "green", 236f, 48f).At(Dock.TopRight, -132f, -96f);
        return plate.Object.Add(new HeroPlate { health = health, portrait = portrait, title = name, active = Dial(plate, -190f), passive = Dial(plate, -76f) });
    }

    /// <summary>
    /// The place x counts from the plate's right edge, so negative values lie inside it.
    /// </summary>
    private static HeroPlate.Dial Dial(UiNode plate, float x)
    {
        var glow = plate.Icon("glow", 190f, "Used").At(Dock.BottomRight, x, 70f);
        glow.IsGlow = true;
        var face = plate.Icon("medal", 104f, "Skill").At(Dock.BottomRight, x, 70f);
        var icon = face.Icon("", 66f);
        var shade = face.Icon("disc", 86f, "Cooldown");
        shade.Colour = Colour.Hex(Kit.Outline, 0.6f);
        shade.FillOrigin = Picture.FillFrom.Radial;
        return new HeroPlate.Dial(icon, shade, glow);
    }

    /// <summary>
    /// The bench begins without height and the lineup with an empty list of cards; Fill completes
    /// both at the battle's first PartyChanged.
    /// </summary>
    private static void BuildLineup(UiNode hud, HeroBattle battle)
    {
        var panel = hud.Group("Lineup").Filling();
        var lineup = new HeroLineup { battle = battle, panel = panel, cards = [] };
        var bench = panel.Block("panel", 1380f, 0f, "Bench").At(Dock.Bottom, 0f, 290f).Wide(Dock.Bottom, -240f, 50f);
        // Bench and list stand on their lower edge, so that the height set in Fill grows upwards
        // and not off the screen.
        bench.Pivot = new Vector2(0.5f, 0f);
        bench.Text("CHOOSE UP TO THREE", TextSize.Body, Kit.Soft).At(Dock.Top, 0f, -56f);
        var list = bench.Group("Heroes", 1310f, 0f).At(Dock.Bottom, 0f, 34f);
        list.Pivot = new Vector2(0.5f, 0f);
        list.Object.Add(new LayoutGroup
        {
            Along = LayoutGroup.Direction.Grid, Columns = CardsInRow, CellSize = new Vector2(CardSize, CardSize + 34f),
            Spacing = new Vector2(10f), CentresLastRow = true,
        });
        panel.MainButton("Start", "FIGHT", Look.Go, battle.Begin, "fight", 720f, 200f).At(Dock.Bottom, 0f, 160f)
            .Wide(Dock.BottomRight, -390f, 180f, 560f, 200f);
        panel.Object.Add(lineup);
        // The party is known once the battle exists.
        battle.PartyChanged += Fill;

        // Runs once. PlaceHeroes raises PartyChanged after each toggle too, and without the first
        // line each tap would add the whole set of cards again.
        void Fill()
        {
            battle.PartyChanged -= Fill;
            foreach (var hero in battle.Party.Available) lineup.cards.Add(Card(list, battle, hero));
            // Rounds the rows up: 7 cards give (7 + 6) / 7 = 1 row, 8 give 14 / 7 = 2. A row is a
            // card of 210 and a gap of 10, so 8 cards need 2 * 220 = 440, and the bench, with room
            // for its heading, 580.
            var height = (lineup.cards.Count + CardsInRow - 1) / CardsInRow * (CardSize + 44f);
            list.Sized(1310f, height);
            bench.Sized(1380f, height + 140f);
            foreach (var card in lineup.cards) card.Show(battle.Party.Chosen.Contains(card.hero));
        }
    }

    private static HeroLineupCard Card(UiNode list, HeroBattle battle, HeroData hero)
    {
        var place = list.Group(hero.basicInfo!.heroID, CardSize, CardSize + 34f);
        var face = place.Icon(hero.basicInfo.heroIcon, CardSize, "Face").At(Dock.Top, 0f, CardSize * -0.5f);
        place.Text(HeroLineupCard.LevelOf(hero), TextSize.Small, Kit.White, most: CardSize).At(Dock.Bottom, 0f, 22f);
        place.Object.Add<Button>().Clicked += () =>
        {
            // ToggleHero gives no reason for a refusal, so the count supplies it: with two or more
            // chosen the party is taken for full, with one he is taken for the last, who may not
            // go home.
            if (!battle.ToggleHero(hero))
                ToastMessages.instance?.LoadToast(battle.Party.Chosen.Count > 1 ? "Three can go. Send one home first." : "Somebody has to go.", toastType.gray);
        };
        return place.Object.Add(new HeroLineupCard { hero = hero, face = face, check = place.Icon("check", 74f, "Chosen").At(Dock.TopRight, -26f, -26f) });
    }

    private static void BuildResults(UiNode canvas, UiNode hud, HeroBattle battle)
    {
        var won = canvas.Window("HeroesWon", "VICTORY!", 1240f, 980f);
        // Closing would leave the player before a battle that is decided and no longer moves, so
        // both results offer Again and Leave instead.
        won.CloseButton.Visible = false;
        won.BesideTheStage(hud);
        won.DimPicture.Colour = won.DimPicture.Colour with { A = 0f }; // the winners stand in the light
        var rewards = won.Body.Group("Rewards", 1100f, 330f).At(Dock.Center, 0f, 90f).Row(36f);
        var tokens = Reward(rewards, CurrencyTypes.HeroExpToken.ToString());
        var keys = Reward(rewards, "key-heroChest");
        var shards = Reward(rewards, "hero-shard");
        var newcomer = won.Body.Text("", TextSize.Name, Kit.Gold, most: 1100f, name: "Newcomer").At(Dock.Center, 0f, -140f);
        Buttons(won, battle, "NEXT STAGE", Look.Go);

        var lost = canvas.Window("HeroesLost", "NOT THIS TIME", 1240f, 980f);
        lost.CloseButton.Visible = false;
        lost.BesideTheStage(hud);
        lost.Body.Icon("dizzy", 230f).At(Dock.Top, 0f, -270f);
        var about = lost.Body.Text("", TextSize.Name, Kit.Soft, wrapAt: 1000f).At(Dock.Center, 0f, 20f);
        var comfort = lost.Body.Group("Comfort", 0f, 90f).At(Dock.Center, 0f, -150f).Row(18f, fits: true);
        comfort.Icon(nameof(CurrencyTypes.HeroExpToken), 84f);
        var learned = comfort.Text("", TextSize.Heading, Kit.Gold, name: "Learned");
        learned.FitsNode = true;
        var shardIcon = comfort.Icon("hero-shard", 84f);
        var practised = comfort.Text("", TextSize.Heading, Kit.Gold, name: "Practised");
        practised.FitsNode = true;
        Buttons(lost, battle, "TRY AGAIN", Look.Reward);

        canvas.Object.Add(new HeroBattleEnd
        {
            battle = battle, won = won, lost = lost, tokens = tokens, keys = keys, learned = learned,
            comfort = comfort, shards = shards, newcomer = newcomer, practised = practised, shardIcon = shardIcon, about = about,
        });
    }

    private static Label Reward(UiNode row, string icon)
    {
        var place = row.Block("inset", 330f, 330f, icon);
        place.Icon(icon, 190f).At(Dock.Center, 0f, 36f);
        return place.Text("", TextSize.Heading, Kit.Gold, most: 300f, name: "Amount").At(Dock.Bottom, 0f, 56f);
    }

    /// <summary>
    /// Again loads the scene anew, and the new battle reads its stage from the save. The battle has
    /// paid by then, so after a win of stage 4 the same button leads to stage 5, and after a loss
    /// to stage 4 with its enemies weakened by fatigue.
    /// </summary>
    private static void Buttons(KitWindow window, HeroBattle battle, string again, Look look)
    {
        window.Body.MainButton("Again", again, look, HeroBattle.Enter, width: 560f).At(Dock.Bottom, 300f, 150f);
        window.Body.MainButton("Leave", "LEAVE", Look.Quiet, battle.Leave, width: 480f).At(Dock.Bottom, -290f, 150f);
    }
}

/// <summary>Names the stage and counts its waves.</summary>
public class HeroStageTitle : Component
{
    public required HeroBattle battle;
    public required Label title, stageName, waves;

    /// <summary>
    /// No wave has this number, so the first Update writes the labels even at wave 0.
    /// </summary>
    private int _shown = -1;

    protected override void Update()
    {
        // The labels are written when the wave changes, not each frame. The stage is read here and
        // not in BuildStage, because the battle takes it from the save in OnCreate and may be
        // given another before it begins.
        if (_shown == battle.Wave) return;
        _shown = battle.Wave;
        var stage = battle.Stage;
        title.Text = string.Create(CultureInfo.InvariantCulture, $"Stage {stage.Number}");
        stageName.Text = stage.Name;
        waves.Text = _shown == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"Wave {_shown} of {stage.Waves.Length}");
    }
}

/// <summary>Shows how the battle ended, after a moment for the eyes.</summary>
public class HeroBattleEnd : Component
{
    public required HeroBattle battle;
    public required KitWindow won, lost;
    public required Label tokens, keys, learned;

    /// <summary>For each hero who fought.</summary>
    public required Label shards, practised;
    public required Label newcomer, about;
    public required UiNode shardIcon;

    /// <summary>What a defeat pays, unless it is nothing.</summary>
    public required UiNode comfort;

    protected override void OnEnable() => battle.Ended += OnEnded;
    protected override void OnDisable() => battle.Ended -= OnEnded;

    /// <summary>
    /// The battle raises Ended after it has paid, so the sums and the newcomer are final here. Both
    /// windows are written whatever the outcome, and isWon decides which one opens.
    /// </summary>
    private void OnEnded(bool isWon)
    {
        tokens.Text = battle.EarnedTokens.ToUnitString();
        learned.Text = "+" + tokens.Text;
        // Has to be set before the text of about, which reads it. The shard labels of a defeat
        // hang in this row as well, so they vanish with it.
        comfort.Visible = battle.EarnedTokens > 0;
        shards.Text = battle.EarnedShards.ToUnitString() + " each";
        about.Text = comfort.Visible ? "They are tired, too. Try again, or raise your heroes first." : "Nothing is lost. Raise your heroes, or send others.";
        practised.Text = $"+{battle.EarnedShards.ToUnitString()} each";
        shardIcon.Visible = practised.Visible = battle.EarnedShards > 0;
        newcomer.Text = battle.Newcomer?.basicInfo is { } friend ? $"{friend.heroName} joins you!" : "";
        keys.Text = battle.Stage.Keys.ToUnitString();
        Invoke("Show", () => (isWon ? won : lost).Open(), HeroVictory.ComesAfter);
    }
}
