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
        var left = GameManager.Instance?.GetRewardedLeft(type) ?? 0;
        var isFree = !canBuy && left > 0;
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        drawButton.Visible = canBuy;
        buyShopGemButton.Visible = !canBuy && !isFree;
        buyShopGemButtonRew.Visible = isFree && !isWeekly;
        weeklyFreeButton.Visible = isFree && isWeekly;
        buyShopGemButtonRew.Interactable = weeklyFreeButton.Interactable = true;
        if (isFree) rewardedCounter.Text = rewardedCounterWeekly.Text = left.ToString(CultureInfo.CurrentCulture);
    }
}
