namespace Korvane.Game.Run;

/// <summary>The combo meter, which is switched off: it stays hidden and its multiplier is always 0.</summary>
public class ComboCounter : Component, IRunReset
{
    /// <summary>Prizes lying in the arena.</summary>
    public readonly List<SceneObject> createdComboPoses = [];

    /// <summary>None, so that combat counts no combo.</summary>
    public static ComboCounter? Instance => null;

    protected override void Start() => Object.SetActive(false);

    public int GetCurrentComboMultiplier() => 0;
    public void RemovePrizeInList(SceneObject prize) => createdComboPoses.Remove(prize);

    public void ResetForNewRun()
    {
        foreach (var prize in createdComboPoses) prize.Live()?.Destroy();
        createdComboPoses.Clear();
        Object.SetActive(false);
    }
}
