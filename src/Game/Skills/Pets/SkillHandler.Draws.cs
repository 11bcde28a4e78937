/*
 * Holds every way to draw cards: for currency, for shop gems, for a rewarded film and for the
 * spared weekly one. Each public method only picks the price, the source and the number, and a
 * private one carries it out. Cards come only from the callback of a payment or a film, or after
 * TrySpareFilm agrees. All but the film go through Draw, which deals, shows and refreshes the
 * buttons in one step.
 */
namespace Korvane.Game.Skills;

// Ways to draw cards.
public partial class SkillHandler
{
    /// <summary>
    /// Without a currencies handler the comparison with true gives false, so the menu offers no
    /// draw.
    /// </summary>
    public bool CanPayDraw => CurrenciesHandler.Instance?.CanBuy(skillSettings.drawSingleCost, skillSettings.drawSingleCurrency) == true;

    public void DrawSingle() => Buy(skillSettings.drawSingleCost, skillSettings.drawSingleCurrency, 1);
    public void DrawMultiple() => Buy(skillSettings.drawMultipleCost, skillSettings.drawMultipleCurrency, skillSettings.drawMultipleCount);

    // "petx10" is what the reports have always called it, whatever the number of cards.
    public void DrawSingleForShopGem() => BuyForShopGems(PetTable.DrawShopGems, "petx1", 1);
    public void DrawMultipleForShopGem() => BuyForShopGems(PetTable.DrawManyShopGems, "petx10", skillSettings.drawMultipleCount);

    public void ClaimRewardSingle() => ClaimReward(drawSingle, static (ads, answer, earned) => ads.ShowRewardedForPetGemRewardBtn1(answer, earned), 1);
    public void ClaimRewardMultiple() => ClaimReward(drawMultiple,
        static (ads, answer, earned) => ads.ShowRewardedForPetGemRewardBtn2(answer, earned), FilmTable.PetCards);
    public void ClaimRewardWeeklySingle() => ClaimWeekly(RewardedType.claimPetGemButton1, 1);
    public void ClaimRewardWeeklyMultiple() => ClaimWeekly(RewardedType.claimPetGemButton2, FilmTable.PetCards);

    private void Buy(int cost, CurrencyTypes currency, int count)
    {
        ClickFeedback();
        // The draw is handed over as a callback, so it belongs to the purchase. A refused purchase
        // and a missing handler both end in the message.
        if (CurrenciesHandler.Instance?.Buy(cost, currency, () => Draw(count)) != true)
            ToastMessages.instance?.LoadToast("Not enough resources!", toastType.red);
    }

    private void BuyForShopGems(int cost, string source, int count)
    {
        ClickFeedback();
        NoCrystalPanel.Buy(cost, source, () => Draw(count));
    }

    private void ClaimReward(DrawButtons buttons, Action<AdManager, Action<bool>, Action> show, int count)
    {
        ClickFeedback();
        // Leaves before the button is switched off, since without ads no answer would come to
        // switch it on again.
        if (AdManager.Instance is not { } ads) return;
        buttons.buyShopGemButtonRew.Interactable = false;
        // Two callbacks share the work: the second books the cards as soon as the film has earned
        // them, the first shows them and refreshes the buttons. Show replays the last draw, so the
        // cards must be booked before the answer comes.
        show(ads, isPaid =>
        {
            if (isPaid) Instance?.SkillDrawPopup.Show();
            Instance?.RefreshDrawButtonsInteractable();
        }, () => Instance?.SkillDrawPopup.Draw(count)); // a new scene may have come meanwhile: its page pays
    }

    private void ClaimWeekly(RewardedType type, int count)
    {
        ClickFeedback();
        // The draw happens only if the film could be spared. Otherwise the buttons are refreshed
        // to match the present state.
        if (ShopManager.TrySpareFilm(type)) Draw(count);
        else RefreshDrawButtonsInteractable();
    }

    private void Draw(int count)
    {
        SkillDrawPopup.DrawCards(count);
        // Comes after the draw, when the payment may have changed what the player can still
        // afford.
        RefreshDrawButtonsInteractable();
    }
}
