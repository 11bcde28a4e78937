namespace Korvane.Game.Run;

/// <summary>Who lost a run hears which of his earnings makes him stronger now: what lasts comes before what a chapter takes.</summary>
internal static class RunAdvice
{
    /// <param name="payout">What leaving the panel pays of a currency.</param>
    public static string Get(Func<CurrencyTypes, int> payout)
    {
        if (CurrenciesHandler.GetInstance() is not { } wallet) return "";
        if (SaveLoadManager.IsTalentMenuUnlocked() && Has(CurrencyTypes.Gem, SloteHandler.GetCurrentPurchasePrice())) return "Your gems buy a talent, and talents stay.";
        if (RingUpgradeController.Instance is { } ring && ring.IsUnlocked() && Has(CurrencyTypes.RingCurrency, Owned.Ring.Price)) return "The ring can be made stronger.";
        if (SkillHandler.Instance is { SkillSettings: { } pets } && SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey) && Has(pets.drawSingleCurrency, pets.drawSingleCost))
            return "A pet waits to be drawn.";
        if (IncrementalsController.Instance is { } coins && (Has(CurrencyTypes.Coins, coins.GetCurrentPrice(0)) || Has(CurrencyTypes.Coins, coins.GetCurrentPrice(1))))
            return "Your coins buy health and arms for the next fight.";
        return "";

        bool Has(CurrencyTypes type, float price) => price > 0f && wallet.GetAmount(type) + payout(type) >= price;
    }
}
