/*
 * Gives a new player a one-time present of gems. Start begins the routine unless the save already
 * holds the tutorial's mark; the routine waits for a quiet fight menu with the talent menu
 * unlocked, then pays and shows a toast.
 */
namespace Korvane.Game.Ui;

/// <summary>Helps new players into what has just opened.</summary>
public class TutorialManager : Component
{
    private const string TalentMenuTutorialKey = "TalentMenuTutorial";
    private const long FirstTalentGems = 5;

    public float talentTutorialStartDelay = 0.75f;

    protected override void Start()
    {
        if (!SaveLoadManager.GetTutorial(TalentMenuTutorialKey)) StartRoutine(TalentMenuTutorial());
    }

    /// <summary>The first skill is a present, so that the second fight already offers one.</summary>
    private IEnumerator<Wait> TalentMenuTutorial()
    {
        yield return Wait.Until(static () => IsBaseFightMenuIdle() && SaveLoadManager.IsTalentMenuUnlocked());
        yield return Wait.Seconds(talentTutorialStartDelay);
        if (CurrenciesHandler.Instance is not { } wallet) yield break;
        // The mark is set only once a wallet is found: without one the routine ends unmarked, and
        // the next Start tries again.
        SaveLoadManager.SetTutorial(TalentMenuTutorialKey, 1);
        wallet.UpdateCurrency(FirstTalentGems, CurrencyTypes.Gem);
        ToastMessages.instance?.LoadToast($"{FirstTalentGems} gems for your first talent!", toastType.green);
    }

    private static bool IsBaseFightMenuIdle() =>
        InGameUI.instance is { levelStarted: false, levelFinished: false } && InGameUIMenuController.instance?.lastMenuID == InGameUIMenuController.FightMenuIndex;
}
