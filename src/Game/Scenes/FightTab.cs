using static Korvane.Game.Meta.IncrementalDB;

namespace Korvane.Game.Scenes;

/// <summary>What stands before a run: the call to start, or the choice of its energy, and the upgrades that coins buy.</summary>
public static class FightTab
{
    private const float CardWidth = 452f, CardHeight = 286f, CardsAt = 486f, StartAt = 750f;

    /// <summary>Energy, and what it multiplies the rewards by.</summary>
    private static readonly (int Energy, float Multiplier)[] Stops = [(5, 1f), (10, 1.5f), (15, 2f), (20, 2.5f), (25, 3f)];

    public static void Build(UiNode tab, InGameUI screen)
    {
        var selector = Scene.Find<GameEnergyController>(includeInactive: true)!;
        selector.regularStarterParent = BuildCall(tab, screen);
        BuildSelector(selector.energyMultiplierParent = tab.Group("EnergySelector").Filling(), selector);
        BuildUpgrades(tab, Scene.Find<IncrementalsController>(includeInactive: true)!);
    }

    private static UiNode BuildCall(UiNode tab, InGameUI screen)
    {
        var place = tab.Group("Starter").Filling();
        place.Transform.SetAsFirstSibling(); // the whole screen starts a run, but the buttons lie over it
        place.TapArea("StartArea", screen.StartLevel);
        var call = place.Text("TAP TO START", TextSize.Call, name: "Call").At(Dock.Bottom, 0f, StartAt + 20f);
        call.Animated().SetBool("breath", true);
        return place;
    }

    private static void BuildSelector(UiNode place, GameEnergyController selector)
    {
        var start = selector.startEnergyBtn = place.MainButton("StartEnergy", "START", Look.Go, icon: "energy", width: 700f).At(Dock.Bottom, 0f, StartAt);
        selector.startEnergy = start.Caption;
        var need = selector.energyBtnDeactive = place.MainButton("NeedEnergy", "NEED", Look.Quiet, NoEnergyPanel.Open, icon: "energy", width: 700f).At(Dock.Bottom, 0f, StartAt);
        selector.needEnergyForDeactifBtn = need.Caption;

        // A cell for each choice; the slider's value is the cell under the finger.
        const float cell = 164f, height = 112f;
        var width = cell * Stops.Length;
        var track = place.Block("track", width + 16f, height + 16f, "Energy").At(Dock.Bottom, 0f, StartAt + 176f);
        selector.energySlider = track.Object.Add(new Slider { Interactable = true });
        selector.decreaseButton = place.IconButton("LessEnergy", "minus", size: 118f).At(Dock.Bottom, -width * 0.5f - 92f, StartAt + 172f);
        selector.increaseButton = place.IconButton("MoreEnergy", "plus", size: 118f).At(Dock.Bottom, width * 0.5f + 92f, StartAt + 172f);
        for (var i = 0; i < Stops.Length; i++)
        {
            var (energy, multiplier) = Stops[i];
            var stop = track.Group("Stop", cell, height).At(Dock.Center, (i - (Stops.Length - 1) * 0.5f) * cell);
            var chosen = stop.Block("button-gold", cell + 8f, height + 14f, "Chosen").At(Dock.Center, 0f, 2f);
            selector.sliderStops.Add(new GameEnergySliderStop
            {
                energyAmount = energy, minEnergyNeed = energy, multiplier = multiplier, activeObject = [chosen],
                multiplierText = stop.Text("", TextSize.Body, most: cell * 0.57f, name: "Multiplier").At(Dock.Center, 0f, 4f),
            });
        }
    }

    private static void BuildUpgrades(UiNode tab, IncrementalsController upgrades)
    {
        var row = tab.Group("Upgrades", 1440f, CardHeight + 20f).At(Dock.Bottom, 0f, CardsAt);
        row.BlocksPointer = true; // a tap between two cards is not a start
        var database = upgrades.incrementalDB!;
        upgrades.slots =
        [
            Card(database.GetDefinition(IncrementalType.MaxHP)!.id, "Health", "maxhp", -1),
            Card(database.extraArmProgression!.id, "Arms", "extraArm", 0),
            Card(database.GetDefinition(IncrementalType.Income)!.id, "Income", "income", 1),
        ];
        if (PlayerBehaviour.Instance is { } fighter)
        {
            upgrades.extraArmMergeParticle = ParticleRing.Build(fighter.Transform, "Arms merged", EffectTable.ArmsMerged);
            upgrades.extraArmMergeParticle.Transform.LocalPosition = new Vector3(0f, 1.2f, 0f);
        }

        IncrementalSlotUI Card(int id, string name, string icon, int place)
        {
            var face = row.Block("button-purple", CardWidth, CardHeight, "Buy" + name).At(Dock.Center, place * (CardWidth + 16f));
            var card = face.Object.Add(new UpgradeCard { Face = face });
            var mergeBack = face.Glow("Ready", CardWidth * 0.98f, CardHeight * 0.9f, Kit.Gold, 0.5f);
            var picture = face.Icon(icon, 112f).At(Dock.TopLeft, 82f, -82f);
            var bar = face.Bar("Progress", "blue", CardWidth - 52f, 46f).At(Dock.Bottom, 0f, 132f);
            var price = face.Block("inset", CardWidth - 52f, 84f, "Price").At(Dock.Bottom, 0f, 62f);
            var canPay = price.Block("button-green", 0f, 0f, "CanPay").Filling(-4f);
            var sum = price.Group("Sum", 0f, 70f).Row(10f, fits: true);
            sum.Icon("Coins", 58f);
            var priceText = sum.Text("", TextSize.Body);
            priceText.FitsNode = true;
            var level = face.Block("pill", 216f, 56f, "Level").At(Dock.TopLeft, 104f, 4f).Text("", TextSize.Small, Kit.Gold, most: 190f).At(Dock.Center, 0f, 1f);
            return new IncrementalSlotUI
            {
                id = id, button = card, icon = picture, mergeBG = mergeBack, glowImage = canPay, slider = bar, sliderFillColor = bar.FillPicture, progressText = bar.Label, levelText = level, priceText = priceText,
                titleText = face.Text("", TextSize.Body, most: 280f, name: "Title").At(Dock.TopLeft, 294f, -48f),
                valueText = face.Text("", TextSize.Small, Kit.Soft, most: 280f, name: "Value").At(Dock.TopLeft, 294f, -100f),
                particle = face.Burst(14, sprites: [icon, "star"]),
            };
        }
    }
}
