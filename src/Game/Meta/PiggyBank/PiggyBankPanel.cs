using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>The piggy bank beside the fighter, and the panel that sells it.</summary>
public static class PiggyBankPanel
{
    private const int Order = -99, InfoOrder = 11;

    /// <summary>On a canvas of its own: the energy of a run flies into it when the menu is gone.</summary>
    public static void Build(InGameUIMenuController menu)
    {
        const float size = 158f;
        var canvas = Kit.Screen("PiggyBank", Order);
        var holder = menu.piggyBankCounter = canvas.Group("PiggyPlace", size, size);
        // In an upright window the cards of upgrades come there later.
        var placeInFight = canvas.Group("PlaceInFight", size, size).At(Dock.TopRight, -130f, -360f).Wide(Dock.BottomLeft, 150f, 440f);
        var door = menu.Doors.Place(DoorGroup.Rewards, "Piggy bank", () => holder.Visible);
        canvas.Object.Add(new Stand { guest = holder, door = door, placeInFight = placeInFight });
        var panel = holder.Group("PiggyPanel", size, size);
        PiggyBankController bank = null!; // the taps below come later
        var button = panel.IconButton("Piggy", "piggy", tap: () => bank.Open(), size: size);
        var bar = panel.Bar("Content", "blue", size + 26f, 56f).At(Dock.Bottom, 0f, 4f);
        bar.Label.Size = bar.Label.Size with { X = size }; // "BANK FULL!" needs the whole bar
        bank = new PiggyBankController
        {
            piggyBankSO = new PiggyBankSO { needEnergyToActivateOffer = EnergyTable.ToFillPiggyBank },
            piggyBankPanel = panel, piggyBankPanelAnimator = panel.Animated(), iconDeactive = button.Icon,
            IconActive = button.Face.Icon("piggy-full", size * 0.66f).At(Dock.Center, 0f, 8f),
            slider = bar, sliderImage = bar.FillPicture, sliderText = bar.Label,
            flyingEnergyIconParent = canvas.Group("Flight").Filling(), flyingEnergyIconTemplate = static parent => parent.Icon("energy", 84f),
            // From where the run was started, clear of the counters at the left
            energyFlyStartPoint = canvas.Group("Source").At(Dock.Bottom, 0f, 720f).Wide(Dock.BottomRight, -520f, 460f), energyFlyTargetPoint = placeInFight,
        };
        BuildInfo(bank);
        canvas.Object.Add(bank);
    }

    /// <summary>In the menu it stands among the doors. In a fight it comes for a moment to where nothing else is.</summary>
    private sealed class Stand : Component
    {
        public required UiNode guest, door, placeInFight;

        protected override void LateUpdate()
        {
            var place = CurrentRun.Instance is { IsStarted: true } ? placeInFight : door;
            if (!place.Object.ActiveInHierarchy) return;
            guest.BranchTakesPointer = place == door; // its offer would open over the running fight
            guest.Zoom = place.Size.X / guest.Size.X;
            if (guest.CanvasPosition != place.CanvasPosition) guest.CanvasPosition = place.CanvasPosition;
        }
    }

    private static void BuildInfo(PiggyBankController bank)
    {
        var panel = bank.piggyBankInfoPanel = Kit.Screen("PiggyBankInfo", InfoOrder).Group("Info").Filling();
        bank.infoShade = panel.Dim();
        var body = panel.Block("panel", 1140f, 1420f, "Body").Fitting();
        body.BlocksPointer = true;
        bank.infoPanelAnimator = body.Animated();
        bank.infoIconActive = body.Group("Full").At(Dock.Top, 0f, -400f);
        bank.infoIconActive.Rays(900f);
        bank.infoIconActive.Icon("piggy-full", 430f);
        bank.infoIconActive.Text("BANK FULL!", TextSize.Title, Kit.Gold, name: "IsFull").At(Dock.Center, 0f, -350f);
        bank.infoIconDeactive = body.Icon("piggy", 400f, "Filling").At(Dock.Top, 0f, -400f);
        body.Ribbon("PIGGY BANK", 912f).At(Dock.Top, 0f, -8f);
        body.IconButton("Close", "close", look: Look.Alarm, tap: bank.Close, size: 130f).At(Dock.TopRight, -34f, -34f);

        var bar = bank.sliderInfoPanel = body.Bar("Content", "blue", 860f).At(Dock.Top, 0f, -690f);
        ((KitBar)bar).Node.Icon("energy", 110f).At(Dock.Left, 0f, 4f);
        bank.offerDescriptionObje = body.Text("The energy you spend on runs\nfills the pig. Then it can be yours!", TextSize.Body, Kit.Soft, wrapAt: 960f,
            name: "How").At(Dock.Top, 0f, -810f);

        var offer = bank.offerObje = body.Block("inset", 980f, 440f, "Offer").At(Dock.Bottom, 0f, 286f);
        var sum = offer.Group("Sum", 0f, 150f).At(Dock.Top, 0f, -104f).Row(18f, fits: true);
        sum.Icon("energy", 140f);
        var product = ShopManager.Instance?.GetProductById(ShopTable.PiggyBankId);
        sum.Text(product?.RewardAmount.ToString(CultureInfo.InvariantCulture) ?? "", TextSize.Title, Kit.Gold).FitsNode = true;
        var buy = offer.MainButton("BuyPiggy", "BUY", Look.Go, width: 640f).At(Dock.Bottom, 0f, 130f);
        bank.shopBtn = buy.Object.Add(new ShopButton { button = buy, Product = product });
        bank.confettie = body.Confetti().At(Dock.Top, 0f, -400f);
        panel.Visible = false;
    }
}
