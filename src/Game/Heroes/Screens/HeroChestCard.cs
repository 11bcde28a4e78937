/*
 * Lays out the hero chest's card and wires its nodes into a ChestItemBehaviour. The card is flat
 * interface, while the chest is a model built under the camera; a ChestStand on the card holds the
 * two together. The behaviour is created early, because the nodes refer to it, and joins the scene
 * last, when its fields are filled.
 */
namespace Korvane.Game.Heroes;

/// <summary>The hero chest on the page of the conquest: its keys or its price, its level, and what it can hold.</summary>
public static class HeroChestCard
{
    public static ChestItemBehaviour Build(UiNode parent, VirtualCamera camera)
    {
        var face = parent.Block("", 660f, 320f, "HeroChest");
        var button = face.Object.Add(new CardButton { Face = face });
        face.Block("panel", 400f, 320f, "Plate").At(Dock.Right, -200f); // the chest itself stands behind the interface
        // Must exist before the info button, whose tap is a method of this very object.
        var item = new ChestItemBehaviour { typeChest = ChestTypes.heroChest };
        var stand = item.ChestPlace = face.Group("Stand", 250f, 230f).At(Dock.Left, 150f, 16f);
        face.Text("HERO CHEST", TextSize.Body, Kit.Gold, most: 300f).At(Dock.Top, 130f, -48f);
        face.IconButton("Odds", "info", look: Look.Neutral, tap: item.LoadChestRarityTable, size: 116f).At(Dock.TopLeft, 58f, -54f);

        var level = item.commonChestLevelPanel = face.Group("Level", 330f, 80f).At(Dock.Center, 130f, 30f);
        item.commonChestLevelText = level.Text("", TextSize.Small, Kit.Soft, most: 120f, name: "LevelText").At(Dock.Left, 50f);
        var bar = level.Bar("LevelBar", "purple", 210f, 50f).At(Dock.Right, -105f);
        (item.commonChestProgressFill, item.sliderPercentageText) = (bar, bar.Label);

        var open = item.keyBtn = face.Block("button-green", 340f, 112f, "Open").At(Dock.Bottom, 130f, 78f);
        open.Icon("key-heroChest", 92f).At(Dock.Left, 66f, 6f);
        item.chestCount = open.Text("", TextSize.Body, most: 210f, name: "Keys").At(Dock.Center, 46f, 6f);
        // Has the same place and size as the button Open, so the two cover each other if both are
        // visible.
        var shop = face.Group("Shop", 340f, 112f).At(Dock.Bottom, 130f, 78f);
        // A tap here is passed to the click of the whole card, so buying and opening take the same
        // way in.
        var buy = shop.MainButton("Buy", "0", Look.Reward, button.Click, nameof(CurrencyTypes.ShopGem), 340f, 112f);
        (item.shopBtn, item.shopBtnText) = (buy, buy.Caption);

        var chest = ChestModel.Build(camera.Transform, camera, ChestTypes.heroChest).Object;
        // Starts switched off; the stand gets the model together with the question whether there
        // is a key for it.
        chest.SetActive(false);
        // The function is handed over rather than its result, so each call asks for the key anew.
        stand.Object.Add(new ChestStand { chests = chest, isReady = static () => ChestPanelHandler.HasChestKey(ChestTypes.heroChest) });
        return face.Object.Add(item);
    }
}
