namespace Korvane.Game.Ui;

/// <summary>The developer panel.</summary>
public class CheatBehaviour : Component
{
    /// <summary>The fighter hits twenty times as hard and takes no damage.</summary>
    public static bool combatCheatActive;

    public static float PlayerDamageMultiplier => combatCheatActive ? 20f : 1f;
}
