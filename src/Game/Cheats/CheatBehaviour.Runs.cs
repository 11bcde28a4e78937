/*
 * Finishes waves, quests, the current fight and a stretch of the talent tree. The two long jobs,
 * winning a run and buying talents, are routines spread over frames, each guarded by a flag that
 * its finally block clears. The run is decided before its rewards are spawned, and talents are
 * bought one at a time until no slot is left or a stop reason is found.
 */
namespace Korvane.Game.Cheats;

// What the panel completes at once.
public partial class CheatBehaviour
{
    private const string LastRankToBuy = "Prospect-10";
    private const int SlotsLeftOut = 3, MostPurchases = 10_000, PurchasesPerFrame = 25;

    /// <summary>
    /// Each flag keeps a second tap from starting a routine that is still at work.
    /// </summary>
    private bool isCheatCompleteRunning, talentPurchaseCheatRunning;

    public static void CompleteWave() => EnemyCreator.instance?.CompleteCurrentWave();

    public static void CompleteQuest()
    {
        // The panel gets the first try. Only when it is absent or reports no success are the saved
        // quests filled directly, and then the lines below have to save and refresh by themselves.
        if (QuestPanelHandler.Instance?.CompleteActiveQuests() == true || GameManager.Instance?.questDB is not { } quests) return;
        foreach (var quest in quests.savedQuests)
            if (quest.isActive) quest.AddCollect(quest.needQuestTarget, isAdding: false);
        quests.SaveOwnedItems();
        SaveManager.Instance?.SaveGame();
        QuestPanelHandler.Instance?.ResetQuestUIs();
        QuestCounterInGame.NotifyQuestProgressUpdated();
    }

    public static void SkillSceneLoad() => InGameUI.instance?.LoadSkillScene();
    public static void StatSelectorLoadingPanel() => StatSelector.instance?.LoadingPanel(isReroll: false);
    public void CompleteChapter() => CompleteRunAsBossKilled();

    /// <summary>Wins the fight that is on, with everything that its boss pays.</summary>
    public void CompleteRunAsBossKilled()
    {
        // Goes on only while a fight is on and its outcome is still open, so a run that is already
        // won or lost is not paid again.
        if (isCheatCompleteRunning || InGameUI.instance is not { Run: { IsFightOn: true, Outcome: RunOutcome.Open } } screen) return;
        // Runs paid by level have an outcome flow of their own, so the boss rewards below are
        // passed over and the flag stays unset.
        if (screen.Run.IsPaidByLevel)
        {
            DungeonGameController.Instance?.StartOutcomeFlow(true);
            return;
        }
        isCheatCompleteRunning = true;
        // The rewards appear where the player stands, or at the screen itself when there is no
        // player.
        var place = PlayerBehaviour.Instance?.Transform ?? screen.Transform;
        PlayerBehaviour.Instance?.Complete();
        screen.Run.TryDecide(RunOutcome.Won);
        screen.BossDiePos(place);
        StartRoutine(Complete(screen, place.Position));
    }

    private IEnumerator<Wait> Complete(InGameUI screen, Vector3 place)
    {
        try
        {
            screen.SpawnBossCompletionCoinsImmediately(place);
            screen.SpawnBossCompletionChestImmediately(place);
            screen.SpawnBossCompletionRewardsImmediately();
            BossHPControl.instance?.CloseBossBar();
            QuestCounterInGame.Instance?.QuestUpdate(QuestType.defeatBoss, 1f, isAdding: true);
            // Waiting here keeps the flag set until the level completion has ended, not just until
            // the rewards have spawned.
            yield return Wait.For(screen.StartRoutine(screen.LevelComplete()));
        }
        finally
        {
            isCheatCompleteRunning = false;
        }
    }

    /// <summary>Buys the talent tree up to a rank, by the rules and prices of the game.</summary>
    public void PurchaseAllTalentSlotsThroughProspect10()
    {
        if (!talentPurchaseCheatRunning) StartRoutine(PurchaseTalents());
    }

    private IEnumerator<Wait> PurchaseTalents()
    {
        // Checked before the flag and the silent mode are set, so this early exit has nothing to
        // undo.
        if (TalentTreeCreator.Instance is not { } tree || SloteHandler.Instance is not { } panel || CurrenciesHandler.GetInstance() is not { } wallet)
        {
            Log.Warning("[Cheat] Cannot purchase talents: talent tree or currency systems are unavailable.");
            Tell("Talent purchase systems are unavailable.", toastType.red);
            yield break;
        }
        talentPurchaseCheatRunning = true;
        var gemsAtStart = Gems(wallet);
        var purchases = 0;
        var reason = "Target completed or no eligible slot remains.";
        SetSilent(tree, true);
        try
        {
            // The tree is asked again after every purchase, because each one can change which slot
            // is next.
            while (tree.GetFirstPurchasableSlotThroughRank(LastRankToBuy, SlotsLeftOut) is { } slot)
            {
                var price = SloteHandler.GetCurrentPurchasePrice();
                // The limit is tested first, then the price, and only then is a purchase tried. A
                // success goes back to the loop by continue; each of the other three cases sets
                // its reason and falls through to the break.
                if (purchases == MostPurchases) reason = "Safety purchase limit reached.";
                else if (Gems(wallet) < price) reason = $"Not enough Gems for the next purchase ({price} required, {Gems(wallet)} available).";
                else if (!panel.TryPurchaseTalentSlot(slot, playFeedback: false))
                    reason = "The next talent could not be purchased by the normal purchase rules.";
                else
                {
                    // Gives the frame back after every 25th purchase, so 60 purchases pause after
                    // the 25th and the 50th.
                    if (++purchases % PurchasesPerFrame == 0) yield return Wait.NextFrame;
                    continue;
                }
                break;
            }
        }
        finally
        {
            if (tree.Live() is not null) SetSilent(tree, false);
            // One save and one power refresh follow the whole batch, also when it stopped early.
            SaveManager.Instance?.SaveGame();
            PowerHandler.Instance?.RefreshTotalPowerWithChange();
            talentPurchaseCheatRunning = false;
        }
        Log.Info($"[Cheat] Talent purchases complete. Purchases={purchases}, GemsSpent={gemsAtStart - Gems(wallet)}, RemainingGems={Gems(wallet)}. " +
            $"StopReason={reason}");
        Tell($"Talent cheat: {purchases} purchased, {Gems(wallet)} Gems left.", purchases > 0 ? toastType.green : toastType.yellow);
    }

    /// <summary>
    /// Rounded down, so 99.9 Gems count as 99 and do not meet a price of 100.
    /// </summary>
    private static long Gems(CurrenciesHandler wallet) => (long)MathF.Floor(wallet.GetAmount(CurrencyTypes.Gem));

    /// <summary>
    /// Both switches must change together: one belongs to this tree, the other is static and shared
    /// by the talent slots.
    /// </summary>
    private static void SetSilent(TalentTreeCreator tree, bool isSilent)
    {
        tree.silentRankPresentation = isSilent;
        TalentSlot.SetCheatPurchaseEffectsSuppressed(isSilent);
    }
}
