namespace Korvane.Game.Data;

/// <summary>
/// What opens when: the number of a stage, which counts from 1. Everything that asks, opens or tells the player about it reads it here.
/// Most features open on the way through their stage, at the part given below, and at the latest when it is won.
/// </summary>
public static class Unlocks
{
    public const int
        Inventory = 1, SpeedUp = 1, Chests = 1,
        Pets = 2, Talents = 2, Dungeons = 2, PiggyBank = 2, ChainOffer = 2,
        Ring = 3, EventPass = 3, Heroes = 3,
        Collectibles = 4, Giant = 4, PetSlot2 = 4,
        PetSlot3 = 5, Forge = 5, Coach = 6;

    /// <summary>Energy and the shop wait until so many runs were played.</summary>
    public const int FreeRuns = 5;

    /// <summary>The stage in which each place for a skill and for an elemental upgrade opens.</summary>
    public static readonly int[] SkillSlots = [1, 2, 3, 4], UpgradeCards = [3, 3, 5, 5];

    public static bool IsWon(int stage) => SaveLoadManager.GetChapter() >= stage;

    /// <summary>In the order of <see cref="Feature"/>.</summary>
    public static FeatureUnlock[] Create() =>
    [
        new(Feature.Inventory, Inventory, 0.3f, "Inventory Unlocked!", "inventory") { IsMarkerOnly = true, StaysForBoss = true },
        new(Feature.Pet, Pets, 0.3f, "Pet Unlocked!", "pets") { IsMarkerOnly = true, StaysForBoss = true, SaveKey = GameManager.UnlockPetKey },
        new(Feature.Ring, Ring, 1f, "Ring Unlocked!", "ring") { IsMarkerOnly = true },
        new(Feature.Collectibles, Collectibles, 1f, "Collectibles Unlocked!", "cards") { IsMarkerOnly = true },
        new(Feature.SpeedUp, SpeedUp, 0.3f, "Speed Up Unlocked!", "lightning")
        {
            SaveKey = GameSpeedController.SpeedUpUnlockSaveKey, InAnyChapter = true, StaysForBoss = true,
        },
        new(Feature.Talents, Talents, 0.3f, "Talent Panel Unlocked!", "talents") { InAnyChapter = true, StaysForBoss = true },
        new(Feature.Dungeon, Dungeons, 0.3f, "Dungeon Unlocked!", "dungeon")
        {
            SaveKey = DungeonHandler.UnlockSaveKey, InAnyChapter = true, StaysForBoss = true,
        },
        new(Feature.PiggyBank, PiggyBank, 0.3f, "Piggy Bank Unlocked!", "piggy") { SaveKey = PiggyBankController.PiggyBankUnlockSaveKey },
        new(Feature.EventPass, EventPass, 0.3f, "Event Pass Unlocked!", "crown") { SaveKey = EventPassController.EventPassUnlockSaveKey },
        new(Feature.ChainOffer, ChainOffer, 0.3f, "Chain Offer Unlocked!", "daily") { SaveKey = ChainOfferController.ChainOfferUnlockSaveKey },
        new(Feature.Giant, Giant, 0.3f, "Giant Unlocked!", "yeti") { SaveKey = InGameUIMenuController.GiantUnlockSaveKey },
        new(Feature.PetSlot2, PetSlot2, 0.3f, "Unlocked Pet Slot!", "pets") { SaveKey = "petEquipmentSlot2UnlockKey" },
        new(Feature.PetSlot3, PetSlot3, 0.3f, "Unlocked Pet Slot!", "pets") { SaveKey = "petEquipmentSlot3UnlockKey" },
        new(Feature.Forge, Forge, 1f, "Forge Unlocked!", "forge") { IsMarkerOnly = true },
        new(Feature.Heroes, Heroes, 1f, "Heroes Unlocked!", "heroes") { IsMarkerOnly = true },
        new(Feature.Coach, Coach, 1f, "Coach Unlocked!", "coach") { IsMarkerOnly = true },
    ];
}
