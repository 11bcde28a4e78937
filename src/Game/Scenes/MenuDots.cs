/*
 * Ties each menu button and tab to the kind of alert it shows. Buttons that are not there are
 * passed over, while the tabs are taken by index without a check.
 */
using static Korvane.Game.Ui.AllertController.typeDot;

namespace Korvane.Game.Scenes;

/// <summary>Which buttons of the menu say that something waits behind them.</summary>
public static class MenuDots
{
    public static void Build(InGameUIMenuController menu, KitTabs tabs)
    {
        menu.chestButton?.Alert(chest);
        menu.dungeonMenuButton?.Alert(dungeonDot);
        menu.collectibleButton?.Alert(collectibleDot);
        menu.QuestBtn?.Alert(questDot);
        menu.shopMenuBtn?.Alert(shopDot);
        menu.DailyBtn?.Alert(dailyDot);
        Scene.Find<GameEnergyController>(includeInactive: true)?.increaseButton?.Alert(energyMultipUpDot);
        // The bar must already hold a tab at each of these four indexes, or the lookup fails.
        tabs.Tabs[InGameUIMenuController.PetMenuIndex].Alert(petDot);
        tabs.Tabs[InGameUIMenuController.TalentMenuIndex].Alert(talentDot);
        tabs.Tabs[InGameUIMenuController.InventoryMenuIndex].Alert(inventory);
        tabs.Tabs[InGameUIMenuController.RingUpgradeMenuIndex].Alert(ringDot);
    }
}
