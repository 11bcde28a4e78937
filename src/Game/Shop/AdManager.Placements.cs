/*
 * Each button's method here names its item and amount and passes them to ShowRewardedVideo, most
 * of them through Show. A reward is paid in one of two ways: by a confirming action as soon as the
 * film has earned it, or by the caller's callback when the film is over. Energy and shop gems have
 * confirming actions of their own, which add the amount, count the film and save. Show does the
 * same for callers that pass an earned action.
 */
using static Korvane.Game.Publisher.VeltroRewardedAd;

namespace Korvane.Game.Shop;

// The buttons that ask for a film. Each kind counts against its cap of the day.
public partial class AdManager
{
    public void ShowRewardedForSkillStatPanelAllClaim(Action<bool> callback) => Show("skill_allSelection", 1, callback, RewardedType.claimAllSelectables);
    /// <summary>
    /// Passes no type to count, so a reroll never reaches GameManager.RewardedClaimed.
    /// </summary>
    public void ShowRewardedForStatSelectorReroll(Action<bool> callback) => Show("stat_selector_reroll", 1, callback, null);
    public void ShowRewardedForEndGameX2Claim(Action<bool> callback, Action? earned = null) =>
        Show("endGame_x2Claim", 1, callback, RewardedType.claimx2Fail, earned);
    public void ShowRewardedForPetGemRewardBtn1(Action<bool> callback, Action? earned = null) =>
        Show("petGem_rewardBtn1", _petGemRewardPerAdBtn1, callback, RewardedType.claimPetGemButton1, earned);
    public void ShowRewardedForPetGemRewardBtn2(Action<bool> callback, Action? earned = null) =>
        Show("petGem_rewardBtn2", _petGemRewardPerAdBtn2, callback, RewardedType.claimPetGemButton2, earned);
    /// <summary>
    /// The caller chooses the type, so that different dungeons can count apart under one item name.
    /// </summary>
    public void ShowRewardedForDungeon(Action<bool> callback, RewardedType rewardedType, Action? earned = null) =>
        Show("dungeon_Reward", 1, callback, rewardedType, earned);

    /// <summary>The energy is paid at once; its icons are only shown.</summary>
    public void ShowRewardedForEnergy(Action<bool> callback)
    {
        // Kept in a local, so that the amount reported, paid and shown stays the same if the
        // remote values change while the film runs.
        var amount = _energyRewardPerAd;
        ShowRewardedVideo(RewardedAdCategory.Booster, RewardedAdSource.Shop, "energy_refill", amount, isPaid =>
        {
            if (isPaid) CurrenciesHandler.GetInstance()?.Spawn2DEnergy(amount, Vector3.One, isFake: true);
            callback(isPaid);
        }, () => ConfirmEnergyReward(amount));
    }

    /// <summary>The gems are paid at once; whoever asked shows their icons.</summary>
    public void ShowRewardedForShopGemReward(Action<bool> callback)
    {
        var amount = _shopGemRewardPerAd;
        ShowRewardedVideo(RewardedAdCategory.Booster, RewardedAdSource.Shop, "shopGem_Reward", amount, callback, () => ConfirmShopGemReward(amount));
    }

    /// <param name="earned">
    /// Gives what outlives the program, as soon as the film was seen; the callback, after its last picture, then only shows it. Without it
    /// the callback gives.
    /// </param>
    private void Show(string item, int amount, Action<bool> callback, RewardedType? counted, Action? earned = null)
    {
        // The amount goes only to the reports; what is really given is up to the callback or to
        // earned.
        ShowRewardedVideo(RewardedAdCategory.Booster, RewardedAdSource.Shop, item, amount, isPaid =>
        {
            // With an earned action the film was already counted when the reward came, and
            // counting here again would use up two.
            if (isPaid && earned is null) Count();
            callback(isPaid);
        }, earned is null ? null : () =>
        {
            // Count, gift and save belong together: the save comes last so that it holds both the
            // used film and what it gave.
            Count();
            earned();
            SavePrefs.Save();
        });

        void Count()
        {
            if (counted is { } type) GameManager.Instance?.RewardedClaimed(type);
        }
    }

    private void ConfirmEnergyReward(int amount)
    {
        // Without the handler nothing is paid, and the film is not counted either.
        if (EnergyHandler.GetInstance() is not { } energy)
        {
            Log.Error("[AdManager] EnergyHandler is null! Cannot grant energy reward.");
            return;
        }
        energy.AddEnergy(amount);
        GameManager.Instance?.RewardedClaimed(RewardedType.claimNoEnergyReward);
        // Saved at once, because the film's last picture is still to come and the game may be
        // closed on it.
        SavePrefs.Save();
        Note($"Confirmed {amount} energy from rewarded video.");
    }

    private void ConfirmShopGemReward(int amount)
    {
        // The same rule as for energy: no handler, no gems and no counted film.
        if (CurrenciesHandler.GetInstance() is not { } currencies)
        {
            Log.Error("[AdManager] CurrenciesHandler is null! Cannot grant shop gem reward.");
            return;
        }
        currencies.UpdateCurrency((long)amount, CurrencyTypes.ShopGem);
        GameManager.Instance?.RewardedClaimed(RewardedType.claimFreeShopGem);
        SavePrefs.Save();
        Note($"Confirmed {amount} shop gems from rewarded video.");
    }
}
