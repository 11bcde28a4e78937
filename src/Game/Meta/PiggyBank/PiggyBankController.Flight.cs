/*
 * Turns spent energy into icons that fly to the bank, and adds one point as each lands.
 * PlayEnergyFlySequence opens a save batch and starts a flight, or adds everything at once if the
 * parts for a flight are not set. Flights may overlap: activeEnergyFlySequenceCount counts them,
 * and the last to finish closes the batch and, after a pause, hides the panel.
 * StopEnergyFlyRoutine breaks all of it off.
 */
namespace Korvane.Game.Meta;

// The energy that flies into the bank, in game time. One save holds a whole flight.
public partial class PiggyBankController
{
    public float energyFlyDuration = 0.45f, energyFlyDelayBetweenIcons = 0.06f, hideAfterEnergyArriveDelay = 1f;

    /// <summary>Builds an icon below the given node. Without it energy is added at once.</summary>
    public Func<UiNode, UiNode>? flyingEnergyIconTemplate;

    /// <summary>Fills the canvas.</summary>
    public UiNode? flyingEnergyIconParent;
    public UiNode? energyFlyStartPoint, energyFlyTargetPoint;

    private readonly List<UiNode> flyingEnergyIcons = [];
    private readonly List<Routine> energyFlyRoutines = [];
    private int activeEnergyFlySequenceCount;
    /// <summary>
    /// Lets overlapping flights share one batch: while it is set, another Begin does nothing, and
    /// once cleared, so does another End.
    /// </summary>
    private bool piggyBankProgressSaveBatchActive;

    private void EnergyUsed(int amount)
    {
        if (amount > 0 && IsPiggyBankUnlockedBySaveOrChapter() && !IsPiggyBankBlockedByScene()) PlayEnergyFlySequence(amount);
    }

    private void PlayEnergyFlySequence(int energyAmount)
    {
        BeginPiggyBankProgressSaveBatch();
        if (flyingEnergyIconTemplate is not null && piggyBankPanel is not null && flyingEnergyIconParent is not null)
        {
            energyFlyRoutines.Add(StartRoutine(EnergyFlySequence(energyAmount)));
            return;
        }
        AddEnergyToPiggyBankProgress(energyAmount);
        // Flights still in the air need the batch, so the last of them closes it instead.
        if (activeEnergyFlySequenceCount == 0) EndPiggyBankProgressSaveBatch(flushImmediately: false);
    }

    private IEnumerator<Wait> EnergyFlySequence(int energyAmount)
    {
        activeEnergyFlySequenceCount++;
        var from = (energyFlyStartPoint ?? IconActive ?? piggyBankPanel!).CanvasPosition;
        var to = (energyFlyTargetPoint ?? piggyBankPanel!).CanvasPosition;
        var landed = 0;
        for (var i = 0; i < energyAmount; i++)
        {
            var icon = flyingEnergyIconTemplate!(flyingEnergyIconParent!);
            icon.Position = from;
            flyingEnergyIcons.Add(icon);
            // Each icon starts a little after the one before: for 5 energy the last leaves after 4
            // x 0.06 = 0.24 seconds and lands at 0.69.
            Tween.Move(icon, to, energyFlyDuration).With(Ease.InOutSine).After(energyFlyDelayBetweenIcons * i).WhenDone(() =>
            {
                landed++;
                flyingEnergyIcons.Remove(icon);
                icon.Object.Destroy();
                AddEnergyToPiggyBankProgress(1);
                piggyBankPanelAnimator?.SetTrigger(AnimatorHashHolder.PopHash);
            });
        }
        yield return Wait.Until(() => landed == energyAmount);

        activeEnergyFlySequenceCount = Math.Max(0, activeEnergyFlySequenceCount - 1);
        if (activeEnergyFlySequenceCount > 0) yield break;
        EndPiggyBankProgressSaveBatch(flushImmediately: false);
        yield return Wait.Seconds(hideAfterEnergyArriveDelay);
        // Asked again, because new energy may have been spent during the pause, and the panel must
        // stay for it.
        if (activeEnergyFlySequenceCount > 0) yield break;
        Trigger(piggyBankPanelAnimator, "show", "hide");
        energyFlyRoutines.Clear();
    }

    /// <summary>What has not landed is lost to the bank.</summary>
    private void StopEnergyFlyRoutine()
    {
        foreach (var routine in energyFlyRoutines) routine.Stop();
        energyFlyRoutines.Clear();
        // Stopped routines never reach their own countdown, so it is set to 0 here; otherwise
        // later flights would wait for ones that are gone, and neither close the batch nor hide
        // the panel.
        activeEnergyFlySequenceCount = 0;
        foreach (var icon in flyingEnergyIcons)
        {
            Tween.KillAll(icon);
            icon.Object.Destroy();
        }
        flyingEnergyIcons.Clear();
        EndPiggyBankProgressSaveBatch(flushImmediately: true);
    }

    private void BeginPiggyBankProgressSaveBatch()
    {
        if (piggyBankProgressSaveBatchActive || SaveManager.Instance is not { } saves) return;
        piggyBankProgressSaveBatchActive = true;
        saves.BeginMutationSaveBatch();
    }

    private void EndPiggyBankProgressSaveBatch(bool flushImmediately)
    {
        if (!piggyBankProgressSaveBatchActive) return;
        piggyBankProgressSaveBatchActive = false;
        if (SaveManager.Instance is not { } saves) return;
        saves.EndMutationSaveBatch();
        // Writes at once if a change is still waiting; a normal landing leaves the moment to the
        // save manager.
        if (flushImmediately && saves.HasPendingMutationSave) saves.SaveGame();
    }
}
