namespace Korvane.Game.Run;

/// <summary>The stage bar of a run, and the rules that open features as chapters advance.</summary>
public class StageInducator : Component
{
    private static StageInducator? _instance;

    public static StageInducator? instance => Scene.Cached(ref _instance);

    public void StageInducatorHandler(int deadEnemyCount, int currentStage) { }
    public void IncrementTotalKills() { }
    public void StageStartPop(int stageValue) { }
    public void BossArrived() { }
    public void BossReset() { }
    public void ResetForNewRun() { }

    // Chapter numbers at which features open; they answer also in a scene without a bar.
    public static int GetConfiguredItemUnlockStage() => 1;
    public static int GetConfiguredPetUnlockStage() => 2;
    public static int GetConfiguredSpeedUpUnlockStage() => 1;
    public static int GetConfiguredTalentUnlockStage() => 2;
    public static int GetConfiguredDungeonUnlockStage() => 2;
    public static int GetConfiguredGiantUnlockStage() => int.MaxValue;
    public static int GetConfiguredEventPassUnlockStage() => 3;
    public static int GetConfiguredPiggyUnlockStage() => 2;
    public static int GetConfiguredPetEquipmentSlotUnlockStage(int slotIndex) => slotIndex == 2 ? 4 : 5;
    public static string GetPetEquipmentSlotUnlockKeyStatic(int slotIndex) => slotIndex == 2 ? "petEquipmentSlot2UnlockKey" : "petEquipmentSlot3UnlockKey";

    // Whether a feature is open, after a passed chapter may have opened it
    public static bool IsPetEquipmentSlotUnlocked(int slotIndex) => false;
    public static bool EnsureSpeedUpUnlockedByChapter() => false;
    public static bool EnsureTalentUnlockedByChapter() => false;
    public static bool EnsureDungeonUnlockedByChapter() => false;
    public static bool EnsureGiantUnlockedByChapter() => false;
}
