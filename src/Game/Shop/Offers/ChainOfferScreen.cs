/*
 * Builds the chain offer's store button, its window with a timer and a scrolling list of steps,
 * and the controller that drives them. Build wires these nodes into a ChainOfferController and
 * lets a click on the button open the panel. Step makes the nodes of one rung and hands them to a
 * ChainOfferSlot; Build passes it on as slotTemplate without calling it. Most placements are given
 * twice: At for the tall window, Wide for the broad one.
 */
namespace Korvane.Game.Shop;

/// <summary>The chain offer: a ladder of plates, an arrow from each to the next. A wide window shows it as a row.</summary>
public static class ChainOfferScreen
{
    private const float Width = 1180f, Height = 290f, Gap = 74f;
    private const float WideWidth = 500f, WideHeight = 950f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var windows = menu.Windows;
        var button = menu.Doors.Door(DoorGroup.Store, "Offers", "chainOffer", "Offers");
        button.Icon!.Icon(nameof(CurrencyTypes.ShopGem), 62f, "Gem").At(Dock.BottomRight, -6f, 18f); // tells it from the daily gift
        var window = windows.Window("ChainOffer", "CHAIN OFFER", 1330f, 2200f).Broad(1400f);
        var timer = window.Body.Block("pill", 480f, 96f, "Timer").At(Dock.Top, 0f, -198f).Wide(Dock.Top, 0f, -180f);
        timer.Icon("timer", 68f).At(Dock.Left, 66f);
        var list = window.Body.ScrollList("Steps", Width + 60f, 1810f, spacing: Gap).At(Dock.Top, 0f, -1175f)
            .WideAcross(-800f, 1080f, 60f, 60f).SidewaysWhenWide();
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
        var card = parent.Group("Step", Width, Height).Wide(Dock.Center, width: WideWidth, height: WideHeight);
        var glow = card.Glow("Next", Width * 1.16f, Height * 1.7f, Kit.Gold, 0.4f).Wide(Dock.Center, width: WideWidth * 1.5f, height: WideHeight * 1.3f);
        var plate = card.Block("button-purple", 0f, 0f, "Plate").Filling();
        var rewards = card.Group("Rewards", 770f, 214f).At(Dock.Left, 425f, 5f).Row(8f).Wide(Dock.Top, 0f, -375f, WideWidth - 60f, 660f);
        var layout = rewards.Object.Get<LayoutGroup>()!;
        layout.CentresLastRow = true;
        // A wide window gets a grid and a tall one a row from the left. The cell size and column
        // count of that grid are set per step in ChainOfferSlot.Setup.
        rewards.Shaped(n => (layout.Along, layout.Alignment) = n.IsWide ? (LayoutGroup.Direction.Grid, Dock.Center) : (LayoutGroup.Direction.Row, Dock.Left));
        var free = card.MainButton("TakeFree", "FREE", Look.Go, width: 312f, height: 150f).At(Dock.Right, -190f, 8f).Wide(Dock.Bottom, 0f, 130f, 410f);
        // Shares its place with the free button and the check mark. ChainOfferSlot.SetState shows
        // exactly one of the three, so they do not cover each other.
        var buy = card.MainButton("BuyStep", "", Look.Reward, width: 312f, height: 150f).At(Dock.Right, -190f, 8f).Wide(Dock.Bottom, 0f, 130f, 410f);
        var cover = card.Icon("lock", 96f, "Lock").At(Dock.TopRight, -34f, -30f);
        cover.BranchTakesPointer = false;
        // Offset by half of Gap, 37 of 74, to stand in the space that the list leaves between two
        // steps. The list and the arrow both use Gap, so they move together when it changes.
        var arrow = card.Group("Arrow", 108f, 108f).At(Dock.Bottom, 0f, -Gap * 0.5f).Wide(Dock.Right, Gap * 0.5f);
        arrow.Icon("down", 108f).OnlyWide(false);
        arrow.Icon("right", 108f).OnlyWide();
        return card.Object.Add(new ChainOfferSlot
        {
            rewardParent = rewards, plate = plate, freeButton = free, dolarButton = buy, dolarButtonText = buy.Caption!,
            checkButton = card.Icon("check", 160f, "Taken").At(Dock.Right, -190f, 4f).Wide(Dock.Bottom, 0f, 130f),
            lockObje = cover, arrow = arrow, nextGlow = glow, anim = card.Animated(), confettie = card.Burst(16, 1200f),
        });
    }
}
