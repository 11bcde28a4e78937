/*
 * Leads the player through the first daily reward and on into a run started with raised energy.
 * RunTutorial polls the start condition, then plays the steps. The steps open the panel
 * themselves, and RunTutorial lets no other tutorial start while it is open.
 */
namespace Korvane.Game.Menu;

// The first daily reward, and a run that its energy makes worth more.
public partial class TutorialManager
{
    private static bool IsDailyRewardPanelOpen() => DailyRewardController.Instance is { IsPanelOpen: true };

    private static bool CanStartDailyRewardEnergyTutorial() =>
        IsBaseFightMenuIdle() && DailyRewardController.Instance is { IsRewardUnlocked: true } && GameEnergyController.Instance is not null
        && GameEnergyController.IsEnergyUnlocked();

    /// <summary>The only tutorial that opens a window by itself.</summary>
    private IEnumerator<Wait> DailyRewardEnergyTutorial()
    {
        if (DailyRewardController.Instance is not { } daily || GameEnergyController.Instance is not { } energy) yield break;
        if (daily.GetClaimableSlot() is { } today)
        {
            daily.OpenPanel();
            yield return Show(today.TutorialTarget.Transform, () => daily.HasClaimedToday || !daily.IsPanelOpen);
        }
        yield return Show(daily.ClosePoint.Transform, () => !daily.IsPanelOpen);

        // From zero, the next hint stays until the player has raised energy above 1 or left the
        // idle menu.
        energy.SetEnergyValue(0);
        yield return Show(energy.IncreaseButtonTransform, () => energy.CurrentEnergyValue > 1 || !IsBaseFightMenuIdle());
        yield return Show(energy.StartEnergyButtonTransform, () => !energy.IsStartEnergyButtonActive || !IsBaseFightMenuIdle());
        // Leaving without a fight keeps the key open.
        if (IsRunActive()) Complete(DailyRewardEnergyTutorialKey);
    }
}
