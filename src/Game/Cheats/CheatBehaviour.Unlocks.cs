/*
 * Opens features by writing their unlock state to the save and then refreshing the menus that show
 * it. The write comes first in nearly all of these methods, since the refreshed views are meant to
 * show the new state. Features tied to a stage go through WinStage, which raises the saved
 * chapter. Where a live controller can do the unlocking it is preferred, and the saved key is the
 * way for scenes without one.
 */
namespace Korvane.Game.Cheats;

// What the panel opens, each without the way that leads there.
public partial class CheatBehaviour
{
    public static void UnlockPets()
    {
        SaveLoadManager.SetUnlocked(GameManager.UnlockPetKey);
        RefreshMenu();
    }

    public static void UnlockShopPanel()
    {
        // The shop and the energy panel have separate keys, and both are set before the ads and
        // the menu are told.
        SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
        SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
        AdManager.Instance?.EnergyUnlocked();
        InGameUIMenuController.instance?.RefreshShopCoverUnlockState();
        RefreshMenu();
    }

    public static void UnlockDungeon()
    {
        SaveLoadManager.SetUnlocked(DungeonHandler.CheatUnlockSaveKey);
        SaveLoadManager.SetUnlocked(DungeonHandler.UnlockSaveKey);
        InGameUIMenuController.instance?.RefreshDungeonMenuLockState();
    }

    public static void UnlockChestFeature()
    {
        SaveLoadManager.UnlockChestFeature();
        RefreshMenu();
        ChestPanelHandler.Instance?.RefreshChests();
        InGameUIMenuController.instance?.ActivateChest();
    }

    public static void UnlockInventoryFeature()
    {
        // The chapter is raised before the tab is selected, so the menu has been refreshed by the
        // time it is shown.
        WinStage(Unlocks.Inventory);
        InGameUIMenuController.instance?.SelectMenu(InGameUIMenuController.InventoryMenuIndex);
    }

    public static void UnlockForge() => WinStage(Unlocks.Forge);
    public static void UnlockCoach() => WinStage(Unlocks.Coach);

    private static void WinStage(int stage)
    {
        // The chapter is only ever raised: with a stage of 5, chapter 2 becomes 5 and chapter 12
        // stays 12.
        SaveLoadManager.SetChapter(Math.Max(stage, SaveLoadManager.GetChapter()));
        RefreshMenu();
    }

    public static void UnlockTalentFeature()
    {
        if (StageInducator.instance is { } stages) stages.UnlockTalentMenuFromThreshold();
        else SaveLoadManager.SetTalentMenuUnlocked();
        InGameUI.instance?.RefreshTalentMenuUnlockState();
    }

    public static void UnlockQuestFeature()
    {
        // The quest talent is written only while quests are locked; the panel is refreshed either
        // way.
        if (!QuestPanelHandler.IsQuestUnlocked()) SaveLoadManager.SetPurchasedTalentType(TalentType.Quest);
        QuestPanelHandler.Instance?.SetQuestPanelActive();
        QuestPanelHandler.Instance?.ResetQuestUIs();
    }

    public static void UnlockSpeedUp()
    {
        if (GameSpeedController.Instance is { } speed)
        {
            speed.UnlockSpeedUpFeature();
            speed.RefreshSpeedUpPanelState();
        }
        else SaveLoadManager.SetUnlocked(GameSpeedController.SpeedUpUnlockSaveKey);
    }

    public static void UnlockAndActivateAllActiveSkills()
    {
        GameManager.Instance?.statDB.UnlockAllSkillsForCheat();
        Tell("All active skills unlocked for level-up selection.", toastType.green);
    }

    public static void ActivateSkill(SkillType skill)
    {
        // The skill joins at Common rarity with a damage upgrade, and the bar then reads the
        // selected skills again to show it.
        GameManager.Instance?.AddSkillToTheList(skill, CardRarity.Common, SkillUpgradeType.damage);
        PlayerStatSkillUIControl.Instance?.GetSelectedSkills();
    }

    public static void IncreaseSkillSlot() => SaveLoadManager.SetMaxSkillCount(SaveLoadManager.GetMaxSkillCount() + 1);

    /// <summary>Like <see cref="IncreaseSkillSlot"/>, with the punch that opens the slot.</summary>
    public static void TriggerSkillSlotUnlock()
    {
        var slot = SaveLoadManager.GetMaxSkillCount() + 1;
        // Without a bar, or with no entry at that index, nothing is animated or saved. With a
        // maximum of 3 the slot is 4, which needs at least five entries.
        if (PlayerStatSkillUIControl.Instance is not { } bar || slot >= bar.allSkillUi.Count) return;
        bar.StartRoutine(bar.PlayPendingSkillSlotUnlock(slot));
        SaveLoadManager.SetMaxSkillCount(slot);
    }

    private static void RefreshMenu()
    {
        // The tab is forced again only before a run has started and when one was chosen, since a
        // negative lastMenuID names none. The bottom menu is checked in every case.
        if (CurrentRun.Instance is { IsStarted: false } && InGameUIMenuController.instance is { lastMenuID: >= 0 and var tab } menu) menu.ForceMenuState(tab);
        BottomMenu.Instance?.CheckUnlockStates();
    }
}
