/*
 * Covers claiming a quest, buying the extra arm, buying health after a run and switching on double
 * speed. RunTutorial polls the CanStart methods and plays the steps. Two of those methods also
 * record state between polls, because what they wait for spans a run and the menu after or before
 * it. The quest steps share two fields with HandleQuestClaimed, which OnEnable subscribes to the
 * claim event.
 */
namespace Korvane.Game.Menu;

// What surrounds every fight: quests, upgrades for coins and the speed.
public partial class TutorialManager
{
    /// <summary>
    /// Set only while the claim hint waits, so claims at other times match no row.
    /// </summary>
    private QuestUISlot? _questTutorialTarget;
    private bool _isQuestTutorialClaimed, _hasRunEnded, _isSpeedUpKnown;

    private static bool CanStartFirstQuestClaimTutorial() =>
        IsBaseFightMenuIdle() && QuestPanelHandler.Instance is { IsQuestPanelVisible: true } quests && quests.GetFirstClaimableSlot() is not null
        && IsDone(TalentMenuTutorialKey);

    private IEnumerator<Wait> FirstQuestClaimTutorial()
    {
        if (QuestPanelHandler.Instance is not { } quests) yield break;
        yield return Show(quests.QuestActivatorTransform, () => quests.IsQuestPanelOpen || !IsBaseFightMenuIdle());
        yield return Wait.Seconds(0.25f);
        if (!quests.IsQuestPanelOpen || quests.GetFirstClaimableSlot() is not { } row) yield break;

        (_questTutorialTarget, _isQuestTutorialClaimed) = (row, false);
        // The method itself is passed, not its result, so the hand can ask again for the row's
        // current target while it points.
        yield return Show(row.GetActiveClaimTarget, () => _isQuestTutorialClaimed || !quests.IsQuestPanelOpen);
        _questTutorialTarget = null;
        if (_isQuestTutorialClaimed) Complete(FirstQuestClaimTutorialKey);
    }

    private void HandleQuestClaimed(QuestUISlot slot)
    {
        // A claim of another row does not count; the hint stays on the row it points at.
        if (slot == _questTutorialTarget) _isQuestTutorialClaimed = true;
    }

    /// <summary>
    /// The pattern binds arm only for an id of 0 or more, so a negative id ends the test before any
    /// purchase is looked up.
    /// </summary>
    private static bool CanStartFirstExtraArmTutorial() =>
        IsBaseFightMenuIdle() && IncrementalsController.Instance is { } upgrades && upgrades.GetExtraArmId() is >= 0 and var arm
        && upgrades.GetTotalPurchaseCount(arm) == 0 && upgrades.CanPurchase(arm) && upgrades.GetExtraArmPurchaseButtonTransform() is not null;

    private IEnumerator<Wait> FirstExtraArmTutorial()
    {
        if (IncrementalsController.Instance is not { } upgrades) yield break;
        var arm = upgrades.GetExtraArmId();
        yield return ShowPurchase(upgrades, arm, upgrades.GetExtraArmPurchaseButtonTransform());
        if (upgrades.GetTotalPurchaseCount(arm) > 0) Complete(FirstExtraArmTutorialKey);
    }

    private Wait ShowPurchase(IncrementalsController upgrades, int id, Transform? button)
    {
        // Counted before the hint shows, so one purchase is enough: from 3 it ends at 4. It also
        // ends when the upgrade can no longer be bought, as the hand would then point at a dead
        // button.
        var count = upgrades.GetTotalPurchaseCount(id);
        return Show(button, () => !IsBaseFightMenuIdle() || upgrades.GetTotalPurchaseCount(id) > count || !upgrades.CanPurchase(id));
    }

    /// <summary>After the first run whose coins pay for it. The first talent comes before it.</summary>
    private bool CanStartFirstFailHpUpgradeTutorial()
    {
        // A run that is over and an idle fight menu exclude each other, since IsBetweenRuns needs
        // IsOver to be false. The end of the run is therefore remembered here for a later poll.
        _hasRunEnded |= CurrentRun.Instance is { IsOver: true };
        return _hasRunEnded && IsBaseFightMenuIdle() && IncrementalsController.Instance is { } upgrades && HealthOf(upgrades) is var health
            && (upgrades.CanPurchase(health) || upgrades.GetTotalPurchaseCount(health) > 0) && (IsDone(TalentMenuTutorialKey) || !CanStartTalentMenuTutorial());
    }

    private static int HealthOf(IncrementalsController upgrades) => upgrades.GetIncrementalId(IncrementalDB.IncrementalType.MaxHP);

    /// <summary>Health as long as there are coins for it, then into the next fight.</summary>
    private IEnumerator<Wait> FirstFailHpUpgradeTutorial()
    {
        if (IncrementalsController.Instance is not { } upgrades) yield break;
        var health = HealthOf(upgrades);
        if (upgrades.CanPurchase(health))
        {
            yield return ShowPurchase(upgrades, health, upgrades.GetPurchaseButtonTransform(health));
            // One purchase a pass, without Complete. RunTutorial tries again after a short wait,
            // so coins for two upgrades give two passes at the health button, and the next one
            // points at the start button.
            yield break;
        }
        yield return Show(StartButton(), static () => !IsBaseFightMenuIdle());
        if (IsRunActive()) Complete(FirstFailHpUpgradeTutorialKey);
    }

    private static Transform? StartButton() =>
        GameEnergyController.Instance is { IsStartEnergyButtonActive: true } energy ? energy.StartEnergyButtonTransform
            : GameEnergyController.Instance?.regularStarterParent?.Object.GetInChildren<Label>()?.Transform;

    /// <summary>Who opens the speed in a run is shown it in the next one.</summary>
    private bool CanStartSpeedUpTutorial()
    {
        // Read only between runs. A speed unlocked in the middle of a run leaves this false until
        // the menu is back, and the hint comes in the run after that.
        if (IsBetweenRuns()) _isSpeedUpKnown = GameSpeedController.Instance is { IsSpeedUpUnlocked: true };
        return _isSpeedUpKnown && IsRunActive();
    }

    private IEnumerator<Wait> SpeedUpTutorial()
    {
        if (GameSpeedController.Instance is not { } speed) yield break;
        yield return Wait.Seconds(1.15f);
        yield return Show(speed.speedUpPanel?.Transform, () => speed.IsDoubleSpeedActive || !IsRunActive());
        // The wait also ends with the run, and then the key stays open.
        if (speed.IsDoubleSpeedActive) Complete(SpeedUpTutorialKey);
    }
}
