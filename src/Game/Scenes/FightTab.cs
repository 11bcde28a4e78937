/*
 * Builds the tab in front of a run and wires it to two controllers that it finds in the scene.
 * GameEnergyController gets two alternatives, a plain call to start and a selector of energy, and
 * both are left in place here for it to choose from. IncrementalsController gets three upgrade
 * cards. Many nodes carry two placements, At for an upright window and Wide for a wide one, and
 * Shaped callbacks adjust what a placement can't express; a change to one layout usually needs a
 * look at the other.
 */
using static Korvane.Game.Meta.IncrementalDB;
using static Korvane.Game.Scenes.MenuScreen;

namespace Korvane.Game.Scenes;

/// <summary>What stands before a run: the call to start, or the choice of its energy, and the upgrades that coins buy.</summary>
public static class FightTab
{
    /// <summary>
    /// Three cards of 452 with two gaps of 16 take 1388 of the row's 1440.
    /// </summary>
    private const float CardWidth = 452f, CardHeight = 286f, CardsAt = 486f, StartAt = 750f;

    // In a wide window, one below the other beside the fighter; heights from the lower edge
    private const float LyingWidth = 1000f, LyingHeight = 200f, LyingPitch = 213f, LyingAt = 1067f, ChoiceAt = 648f, WideStartAt = 451f;

    public static void Build(UiNode tab, InGameUI screen)
    {
        // Inactive objects count too, but the controller itself has to exist: a missing one throws
        // at the next line.
        var selector = Scene.Find<GameEnergyController>(includeInactive: true)!;
        selector.regularStarterParent = BuildCall(tab, screen);
        // The assignment is evaluated first, so the selector already holds its parent while the
        // rest is built into it.
        BuildSelector(selector.energyMultiplierParent = tab.Group("EnergySelector").Filling(), selector);
        BuildUpgrades(tab, Scene.Find<IncrementalsController>(includeInactive: true)!);
    }

    private static UiNode BuildCall(UiNode tab, InGameUI screen)
    {
        var place = tab.Group("Starter").Filling();
        place.Transform.SetAsFirstSibling(); // the whole screen starts a run, but the buttons lie over it
        place.TapArea("StartArea", screen.StartLevel).Node.OnlyWide(false); // a wide one has its button, and the view turns with a drag
        var call = place.Text("TAP TO START", TextSize.Call, name: "Call").At(Dock.Bottom, 0f, StartAt + 20f).OnlyWide(false);
        call.Animated().SetBool("breath", true);
        place.MainButton("Start", "TAP TO START", Look.Go, screen.StartLevel).At(Dock.Bottom)
            .Wide(Dock.BottomRight, SideMiddle, WideStartAt, 667f, 140f, zoom: 1.5f).OnlyWide();
        return place;
    }

    private static void BuildSelector(UiNode place, GameEnergyController selector)
    {
        var start = selector.startEnergyBtn = place.MainButton("StartEnergy", "START", Look.Go, icon: "energy", width: 700f).At(Dock.Bottom, 0f, StartAt)
            .Wide(Dock.BottomRight, SideMiddle, WideStartAt, 667f, 140f, zoom: 1.5f);
        selector.startEnergy = start.Caption;
        // Lies exactly over the start button in both layouts, so the two are meant to take turns,
        // and a change to one placement belongs in the other as well.
        var need = selector.energyBtnDeactive = place.MainButton("NeedEnergy", "NEED", Look.Quiet, NoEnergyPanel.Open, icon: "energy", width: 700f)
            .At(Dock.Bottom, 0f, StartAt).Wide(Dock.BottomRight, SideMiddle, WideStartAt, 667f, 140f, zoom: 1.5f);
        selector.needEnergyForDeactifBtn = need.Caption;

        // A cell for each choice; the slider's value is the cell under the finger.
        const float cell = 164f, height = 146f;
        var width = cell * EnergyTable.Runs.Length;
        // The extra 302 leaves 143 on either side of the track. A round button takes 118 of that,
        // and 25 remain between it and the track.
        var choice = place.Group("Choice", width + 302f, height + 16f).At(Dock.Bottom, 0f, StartAt + 196f)
            .Wide(Dock.BottomRight, SideMiddle, ChoiceAt, zoom: 0.88f);
        var track = choice.Block("track", width + 16f, height + 16f, "Energy");
        var title = choice.Block("pill", 180f, 58f, "Title").At(Dock.Top, 0f, 8f);
        title.Text("LOOT", TextSize.Small, Kit.Soft, most: 160f);
        selector.energySlider = track.Object.Add(new Slider { Interactable = true });
        selector.decreaseButton = choice.IconButton("LessEnergy", "minus", size: 118f).At(Dock.Left, 59f, -4f);
        selector.increaseButton = choice.IconButton("MoreEnergy", "plus", size: 118f).At(Dock.Right, -59f, -4f);
        // The dot asks the condition whenever the event calls. A missing controller compares as
        // null, not true, and so counts as no.
        selector.increaseButton.Alert(AllertController.typeDot.energyMultipUpDot,
            static () => GameEnergyController.Instance?.CanIncreaseWithEnoughEnergy == true, EnergyChanged);
        for (var i = 0; i < EnergyTable.Runs.Length; i++)
        {
            var (energy, multiplier) = EnergyTable.Runs[i];
            // Centres the cells on the track whatever their number: four of them would stand at
            // -246, -82, 82 and 246.
            var stop = track.Group("Stop", cell, height).At(Dock.Center, (i - (EnergyTable.Runs.Length - 1) * 0.5f) * cell);
            var chosen = stop.Block("button-gold", cell + 8f, height + 14f, "Chosen").At(Dock.Center, 0f, 2f);
            stop.Icon("energy", 44f).At(Dock.Center, -32f, -48f);
            // Stops are added in the order of EnergyTable.Runs, from left to right, so that an
            // index means the same choice in the list, in the table and on the track.
            selector.sliderStops.Add(new GameEnergySliderStop
            {
                energyAmount = energy, minEnergyNeed = energy, multiplier = multiplier, activeObject = [chosen],
                multiplierText = stop.Text("", TextSize.Body, most: cell * 0.57f, name: "Multiplier").At(Dock.Center, 0f, 24f),
                energyText = stop.Text("", TextSize.Small, most: cell * 0.5f, name: "Cost").At(Dock.Center, 18f, -48f),
            });
        }
    }

    /// <summary>
    /// Subscribes and returns the way to unsubscribe. The event is static, so a call that isn't
    /// removed keeps its target alive beyond the scene.
    /// </summary>
    private static Action EnergyChanged(Action call)
    {
        GameEnergyController.IncreaseButtonInteractableChanged += call;
        return () => GameEnergyController.IncreaseButtonInteractableChanged -= call;
    }

    private static void BuildUpgrades(UiNode tab, IncrementalsController upgrades)
    {
        var row = tab.Group("Upgrades", 1440f, CardHeight + 20f).At(Dock.Bottom, 0f, CardsAt)
            .Wide(Dock.BottomRight, SideMiddle, LyingAt, LyingWidth, 3f * LyingPitch);
        row.BlocksPointer = true; // a tap between two cards is not a start
        var database = upgrades.incrementalDB!;
        // The last argument is the card's place: -1 is left in an upright window and on top in a
        // wide one, 1 is right or at the bottom.
        upgrades.slots =
        [
            Card(database.GetDefinition(IncrementalType.MaxHP)!.id, "Health", "maxhp", -1),
            Card(database.extraArmProgression!.id, "Arms", "extraArm", 0),
            Card(database.GetDefinition(IncrementalType.Income)!.id, "Income", "income", 1),
        ];
        // The effect hangs on the fighter, so he has to be built before this tab; without him the
        // field stays as it was.
        if (PlayerBehaviour.Instance is { } fighter)
        {
            upgrades.extraArmMergeParticle = ParticleRing.Build(fighter.Transform, "Arms merged", EffectTable.ArmsMerged);
            upgrades.extraArmMergeParticle.Transform.LocalPosition = new Vector3(0f, 1.2f, 0f);
        }

        IncrementalSlotUI Card(int id, string name, string icon, int place)
        {
            // Upright, the cards stand side by side at -468, 0 and 468. Wide, they are stacked at
            // 213, 0 and -213; the minus keeps the first on top.
            var face = row.Block("button-purple", CardWidth, CardHeight, "Buy" + name).At(Dock.Center, place * (CardWidth + 16f))
                .Wide(Dock.Center, 0f, -place * LyingPitch, LyingWidth, LyingHeight);
            var card = face.Object.Add(new UpgradeCard { Face = face });
            var mergeBack = face.Glow("Ready", CardWidth * 0.98f, CardHeight * 0.9f, Kit.Gold, 0.5f)
                .Wide(Dock.Center, 0f, 0f, LyingWidth * 0.98f, LyingHeight * 0.9f);
            var picture = face.Icon(icon, 112f).At(Dock.TopLeft, 82f, -82f).Wide(Dock.Left, 132f, 26f);
            var bar = face.Bar("Progress", "blue", CardWidth - 52f, 46f).At(Dock.Bottom, 0f, 132f).Wide(Dock.BottomLeft, 357f, 66f, 180f, 50f);
            var price = face.Block("inset", CardWidth - 52f, 84f, "Price").At(Dock.Bottom, 0f, 62f).Wide(Dock.Right, -130f, 6f, 210f, 116f);
            var canPay = price.Block("button-green", 0f, 0f, "CanPay").Filling(-4f);
            var sum = price.Group("Sum", 0f, 70f).Row(10f, fits: true);
            sum.Icon("Coins", 58f);
            var priceText = sum.Text("", TextSize.Body);
            priceText.FitsNode = true;
            // Coin 58, gap 10 and at most 130 for the number make 198, which fits the price field
            // of 210 in a wide window.
            priceText.Shaped(static n => ((Label)n).Widest = n.IsWide ? 130f : 0f);
            var level = face.Block("pill", 250f, 56f, "Level").At(Dock.TopLeft, 118f, 4f).Wide(Dock.BottomLeft, 134f, 42f, 236f, 56f)
                .Text("", TextSize.Small, Kit.Gold, most: 226f).At(Dock.Center, 0f, 1f);
            var title = face.Text("", TextSize.Body, most: 280f, name: "Title").At(Dock.TopLeft, 294f, -48f).Wide(Dock.TopLeft, 512f, -62f, 486f)
                .Shaped(static n => ((Label)n).Alignment = n.IsWide ? Label.Align.Left : Label.Align.Center);
            var value = face.Text("", TextSize.Small, Kit.Soft, most: 280f, name: "Value").At(Dock.TopLeft, 294f, -100f)
                .Wide(Dock.BottomLeft, 605f, 66f, 300f).Shaped(static n => ((Label)n).Alignment = n.IsWide ? Label.Align.Right : Label.Align.Center);
            // Large letters need a higher bar, for which all above it moves up.
            foreach (var part in (UiNode[])[picture, title, value]) part.Shaped(static n => n.Position += new Vector2(0f, NeedsHighBar(n) ? 6f : 0f));
            // Both cases assign a value, so the picture returns to full size when the condition no
            // longer holds.
            picture.Shaped(static n => n.Zoom = NeedsHighBar(n) ? 0.9f : 1f);
            // From 46 to 56 high and from 132 to 136 up, the bar's lower edge moves from 109 to
            // 108, still above the price field that ends at 104. The growth goes to the upper
            // edge, from 155 to 160. Otherwise place and size are written back unchanged.
            bar.Shaped(static n => (n.Position, n.Size) = NeedsHighBar(n) ? (new Vector2(0f, 136f), n.Size with { Y = 56f }) : (n.Position, n.Size));
            return new IncrementalSlotUI
            {
                id = id, button = card, icon = picture, mergeBG = mergeBack, glowImage = canPay, slider = bar,
                sliderFillColor = bar.FillPicture, progressText = bar.Label, levelText = level, priceText = priceText, titleText = title, valueText = value,
                particle = face.Burst(14, sprites: [icon, "star"]),
            };
        }

        // A wide window has its own, roomier placement, so large letters matter here in an upright
        // one alone.
        static bool NeedsHighBar(UiNode part) => !part.IsWide && Kit.HasLargeLetters;
    }
}
