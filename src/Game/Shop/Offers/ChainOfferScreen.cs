namespace Korvane.Game.Shop;

/// <summary>The chain offer: a ladder of plates, an arrow from each to the next.</summary>
public static class ChainOfferScreen
{
    private const float Width = 1180f, Height = 290f, Gap = 74f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var windows = menu.Windows;
        var button = menu.Doors.Door(DoorGroup.Store, "Offers", "chainOffer", "Offers");
        button.Icon!.Icon(nameof(CurrencyTypes.ShopGem), 62f, "Gem").At(Dock.BottomRight, -6f, 18f); // tells it from the daily gift
        var window = windows.Window("ChainOffer", "CHAIN OFFER", 1330f, 2200f);
        var timer = window.Body.Block("pill", 480f, 96f, "Timer").At(Dock.Top, 0f, -198f);
        timer.Icon("timer", 68f).At(Dock.Left, 66f);
        var list = window.Body.ScrollList("Steps", Width + 60f, 1810f, spacing: Gap).At(Dock.Top, 0f, -1175f);
        var controller = windows.Object.Add(new ChainOfferController
        {
            chainOfferSO = ChainOfferTable.Create(), chainOfferButton = button, chainOfferButtonAlert = button.Alert(AllertController.typeDot.chainOfferDot),
            window = window, list = list, slotTemplate = Step, timerText = timer.Text("", TextSize.Body, most: 340f).At(Dock.Center, 36f),
        });
        button.Clicked += controller.OpenPanel;
        return new MenuPage(button, null);
    }

    private static ChainOfferSlot Step(UiNode parent)
    {
        var card = parent.Group("Step", Width, Height);
        var glow = card.Glow("Next", Width * 1.16f, Height * 1.7f, Kit.Gold, 0.4f);
        var plate = card.Block("button-purple", 0f, 0f, "Plate").Filling();
        var rewards = card.Group("Rewards", 770f, 214f).At(Dock.Left, 425f, 5f).Row(8f);
        rewards.Object.Get<LayoutGroup>()!.Alignment = new Vector2(0f, 0.5f);
        var free = card.MainButton("TakeFree", "FREE", Look.Go, width: 312f, height: 150f).At(Dock.Right, -190f, 8f);
        var buy = card.MainButton("BuyStep", "", Look.Reward, width: 312f, height: 150f).At(Dock.Right, -190f, 8f);
        var cover = card.Icon("lock", 96f, "Lock").At(Dock.TopRight, -34f, -30f);
        cover.BranchTakesPointer = false;
        var arrow = card.Icon("down", 108f, "Arrow").At(Dock.Bottom, 0f, -Gap * 0.5f);
        return card.Object.Add(new ChainOfferSlot
        {
            rewardParent = rewards, plate = plate, freeButton = free, dolarButton = buy, dolarButtonText = buy.Caption!, checkButton = card.Icon("check", 160f, "Taken").At(Dock.Right, -190f, 4f),
            lockObje = cover, arrow = arrow, nextGlow = glow, anim = card.Animated(), confettie = card.Burst(16, 1200f),
        });
    }
}
