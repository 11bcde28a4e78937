using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>The four ways to pay for one kind of draw. One of them shows at a time.</summary>
public sealed class DrawButtons
{
    public required KitButton drawButton, buyShopGemButton, buyShopGemButtonRew, weeklyFreeButton;

    /// <summary>Free draws left today.</summary>
    public required Label rewardedCounter, rewardedCounterWeekly;

    public void Refresh(bool canBuy, RewardedType type)
    {
        var game = GameManager.Instance;
        var isFree = !canBuy && game is not null && game.CanRewardedActive(type);
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        drawButton.Visible = canBuy;
        buyShopGemButton.Visible = !canBuy && !isFree;
        buyShopGemButtonRew.Visible = isFree && !isWeekly;
        weeklyFreeButton.Visible = isFree && isWeekly;
        buyShopGemButtonRew.Interactable = weeklyFreeButton.Interactable = true;
        if (!isFree) return;
        var left = game!.GetRewardedMaxValues(type) - SaveLoadManager.GetCalimedRewardedDaily(type);
        rewardedCounter.Text = rewardedCounterWeekly.Text = left.ToString(CultureInfo.CurrentCulture);
    }
}
