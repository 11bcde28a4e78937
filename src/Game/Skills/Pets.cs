namespace Korvane.Game.Skills;

public enum PlayerBonusStatTypes { Damage, HP, Range, Rate, CritChance, CritDamage, Defence }

/// <summary>What the equipped pets add to the fighter's stats.</summary>
public class PetIngameStatController : Component
{
    private static PetIngameStatController? _instance;

    public static PetIngameStatController? Instance => Scene.Cached(ref _instance);

    public float GetStatFromPet(PlayerBonusStatTypes type) => 0f;
}

/// <summary>The pets that fight beside their owner.</summary>
public class PetManager : Component
{
    private static PetManager? _instance;

    public static PetManager? Instance => Scene.Cached(ref _instance);

    public void HandleOwnerDeath() { }
    public void ResetForNewRun() { }
}
