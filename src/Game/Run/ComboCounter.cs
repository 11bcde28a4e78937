namespace Korvane.Game.Run;

/// <summary>The combo meter, which is switched off: it stays hidden and its multiplier is always 0.</summary>
public class ComboCounter : Component
{
    public static ComboCounter? Instance => null;

    public int GetCurrentComboMultiplier() => 0;
    public void RemovePrizeInList(SceneObject prize) { }
    public void ResetForNewRun() { }
}
