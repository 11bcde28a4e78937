namespace Korvane.Game.Run;

/// <summary>
/// What a fallen boss pays, and what a won chapter takes, opens and begins. It counts from the blow on, all in one frame, so that one save
/// holds it. <see cref="InGameUI"/> shows it when he lies.
/// </summary>
public static class Victory
{
    private const string RingPreviewFlag = "RingUpgradePreviewCurrencyGrant";

    /// <summary>All that the boss pays but his chests, which <see cref="GameManager"/> knows.</summary>
    /// <returns>What is yet to be seen coming out of him.</returns>
    public static Dictionary<CurrencyTypes, int> Earn(CurrentRun run)
    {
        var pays = new Dictionary<CurrencyTypes, int>();
        run.WonChapter = SaveLoadManager.GetChapter() + 1;
        var remote = RemoteHelper.GetInstance();
        var coins = PerChapter(remote.GoldAmountBossComplete(), remote.GoldAmountBossCompletePerChapter());
        Pay(CurrencyTypes.Coins, run.Collect(CurrencyTypes.Coins, coins));
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.collectCoin, pays[CurrencyTypes.Coins], isAdding: true);
        var gems = PerChapter(remote.GemAmountBossComplete(), remote.GemAmountBossCompletePerChapter());
        Pay(CurrencyTypes.Gem, run.Collect(CurrencyTypes.Gem, gems));
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.gatherGem, (int)gems, isAdding: true);
        if (run.WonChapter == Unlocks.Ring && !SaveLoadManager.GetTutorial(RingPreviewFlag))
        {
            SaveLoadManager.SetTutorial(RingPreviewFlag, 1);
            Pay(CurrencyTypes.RingCurrency, DropTable.FirstRingGems);
        }
        if (EnergyHandler.GetInstance() is not null) run.Earned.AddEnergy(Rand.Range(DropTable.BossEnergy, DropTable.MostBossEnergy + 1));
        return pays;

        void Pay(CurrencyTypes type, int amount)
        {
            run.Earned.Add(type, amount);
            pays[type] = amount;
        }
    }

    /// <summary>The first chapter pays one step less than the basic amount.</summary>
    private static float PerChapter(float amount, float increase)
    {
        var prospector = 0f;
        TalentUpgradeInGame.Instance?.IsTypeEarned(PrizeTalentType.prospector, out prospector);
        return (1f + prospector / 100f) * (amount + increase * (SaveLoadManager.GetChapter() - 1));
    }

    /// <summary>The coins and upgrades of the chapter go, and the next one begins with all that it opens.</summary>
    public static void FinishChapter(CurrentRun run)
    {
        TakeCoins(run);
        SaveLoadManager.ResetAllIncrementals();

        var (won, next) = (run.WonChapter, run.WonChapter + 1);
        var slotsBefore = SaveLoadManager.GetUnlockedSkillSlotCountForChapter(won);
        SaveLoadManager.SetChapter(won);
        SaveLoadManager.SetFakeChapter(SaveLoadManager.GetFakeChapter() + 1);
        SaveLoadManager.IncreaseFakeLevel();
        SaveLoadManager.SetChapterHighScore(won, 0f);

        SaveLoadManager.SyncSkillSlotCountWithChapter();
        var slots = SaveLoadManager.GetUnlockedSkillSlotCountForChapter(next);
        if (slots > slotsBefore) SaveLoadManager.SetPendingUnlockedSkillSlotIndex(slots - 1);
        for (var card = 0; card < Unlocks.UpgradeCards.Length; card++)
            if (Unlocks.UpgradeCards[card] == next) SaveLoadManager.SetPendingUnlockedActiveUpgradeCardIndex(card);
        if (won >= StageInducator.GetConfiguredPetUnlockStage()) SaveLoadManager.SetUnlocked(GameManager.UnlockPetKey);
        StageInducator.instance?.OpenFeaturesOf(won);
    }

    private static void TakeCoins(CurrentRun run)
    {
        if (CurrenciesHandler.GetInstance() is not { } currencies) return;
        var balance = currencies.GetAmount(CurrencyTypes.Coins);
        run.ChapterCoins = RunRewards.ToWhole(balance);
        if (balance != 0f) currencies.UpdateCurrency(-balance, CurrencyTypes.Coins);
    }
}
