namespace Korvane.Game.Run;

/// <summary>Who lost a run hears which of his earnings makes him stronger now: for the next fight, and for good.</summary>
internal static class RunAdvice
{
    /// <summary>Of what lasts, each that can be had is named in turn, so that he hears of all.</summary>
    private static int _next;

    /// <param name="payout">What leaving the panel pays of a currency.</param>
    public static string Get(Func<CurrencyTypes, int> payout)
    {
        if (CurrenciesHandler.GetInstance() is not { } wallet) return "";
        string[] lasting =
        [
            SaveLoadManager.IsTalentMenuUnlocked() && Has(CurrencyTypes.Gem, SloteHandler.GetCurrentPurchasePrice())
            ? "Your gems buy a talent, and talents stay." : "",
            SaveLoadManager.IsChestUnlocked() && ChestPanelHandler.Instance is { } chests && chests.HasAnyActiveChestWithKeys()
                ? "You have the key to a chest." : "",
            RingUpgradeController.Instance is { } ring && ring.IsUnlocked() && Has(CurrencyTypes.RingCurrency, Owned.Ring.Price)
                ? "The ring can be made stronger." : "",
            SkillHandler.Instance is { SkillSettings: { } pets } && SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey)
                && Has(pets.drawSingleCurrency, pets.drawSingleCost) ? "A pet waits to be drawn." : "",
            InGameUIMenuController.IsDungeonMenuUnlocked() && DungeonHandler.instance?.HasEnterableDungeon() == true ? "A dungeon ticket waits." : "",
        ];
        var chosen = "";
        for (var i = 0; i < lasting.Length && chosen.Length == 0; i++) chosen = lasting[_next++ % lasting.Length];
        return string.Join('\n', new[] { ForNextFight(), chosen }.Where(static s => s.Length > 0));

        string ForNextFight()
        {
            if (IncrementalsController.Instance is not { } coins) return "";
            var arm = coins.GetExtraArmId();
            if (Has(CurrencyTypes.Coins, coins.GetCurrentPrice(arm)))
            {
                return coins.GetCurrentProgress(arm) < coins.GetRequiredProgress(arm)
                    ? "Your coins buy an arm for the next fight." : "Your coins merge your arms to hit harder.";
            }
            var health = coins.GetIncrementalId(IncrementalDB.IncrementalType.MaxHP);
            return Has(CurrencyTypes.Coins, coins.GetCurrentPrice(health)) ? "Your coins buy health for the next fight." : "";
        }

        bool Has(CurrencyTypes type, float price) => price > 0f && wallet.GetAmount(type) + payout(type) >= price;
    }
}
