/*
 * Shows one day of the calendar and reports taps on it. The owner calls Setup with the rewards,
 * the state and a callback; HandleClick hands the day index and the slot back through that
 * callback, and granting is left to the owner, who can then call PlayClaimFeedback. Breathing and
 * the claim pop scale the same Transform, so both go through Rest, which ends whatever scaled it
 * before.
 */
using System.Text;

namespace Korvane.Game.Shop;

public enum DailyRewardSlotState { Locked, Claimable, Claimed }

/// <summary>A day of the calendar.</summary>
public class DailyRewardSlot : Component
{
    /// <summary>One reward of the day.</summary>
    public sealed record RewardSlot(UiNode Root, Picture rewardIcon, Label rewardTitle, Label amountText);

    /// <summary>The second is for days that give two.</summary>
    public required RewardSlot[] rewardSlots;
    public required Label dayText;
    public required UiNode todayBG, todayFocus, cover;
    public required KitButton claimButton;
    public required UiBurst claimParticle;
    public float breathScale = 1.04f, breathDuration = 0.55f, claimPopScale = 1.18f, claimPopDuration = 0.12f;

    private int dayIndex;
    /// <summary>
    /// Lets Setup run repeatedly on a claimable day without starting the endless breathing anew.
    /// </summary>
    private bool isBreathing;
    private Action<int, DailyRewardSlot>? onClicked;

    public UiNode TutorialTarget => claimButton.Node;

    /// <summary>
    /// Any index but 1 gives the first icon, so a wrong index does not run out of the array.
    /// </summary>
    public UiNode GetRewardIcon(int rewardIndex) => rewardSlots[rewardIndex == 1 ? 1 : 0].rewardIcon;

    protected override void OnCreate() => claimButton.Clicked += HandleClick;

    /// <summary>
    /// With the flag cleared, the next Setup of a claimable day starts the breathing again instead
    /// of returning early in SetBreath.
    /// </summary>
    protected override void OnDisable() => isBreathing = false;

    public void Setup(int dayIndex, List<RewardEntry>? rewards, DailyRewardSlotState state, bool isToday, Action<int, DailyRewardSlot> onClicked)
    {
        (this.dayIndex, this.onClicked) = (dayIndex, onClicked);
        // A null or short list yields a null entry, which hides that part. Icons of claimed days
        // are dimmed to half, except today's.
        for (var i = 0; i < rewardSlots.Length; i++)
            Show(rewardSlots[i], rewards?.ElementAtOrDefault(i), state == DailyRewardSlotState.Claimed && !isToday ? 0.5f : 1f);
        dayText.Text = isToday ? "Today" : $"Day-{dayIndex + 1}";
        cover.Visible = state == DailyRewardSlotState.Claimed;
        todayBG.Visible = todayFocus.Visible = isToday;
        claimButton.Interactable = state == DailyRewardSlotState.Claimable;
        SetBreath(state == DailyRewardSlotState.Claimable);
    }

    private static void Show(RewardSlot slot, RewardEntry? entry, float alpha)
    {
        slot.Root.Visible = entry?.item is not null;
        if (entry?.item is not { } item) return;
        slot.rewardIcon.Sprite = item.icon;
        slot.rewardIcon.Alpha = alpha;
        slot.rewardTitle.Text = GetRewardTitle(item);
        slot.amountText.Text = OfferRewards.AmountText(entry.amount);
    }

    private void SetBreath(bool breathes)
    {
        if (breathes == isBreathing) return;
        isBreathing = breathes;
        Rest();
        if (breathes) Tween.Scale(Transform, breathScale, breathDuration).With(Ease.InOutSine).Repeat(-1, backAndForth: true).InRealTime();
    }

    private void Rest()
    {
        // The tweens must die before the scale is reset, or a running one would write its own
        // scale over it.
        Tween.KillAll(Transform);
        Transform.LocalScale = Vector3.One;
    }

    public void PlayClaimFeedback()
    {
        Rest();
        claimParticle.Play();
        AudioManager.Instance?.Play("itemupgrade");
        Tween.Sequence(
            () => Tween.Scale(Transform, claimPopScale, claimPopDuration).With(Ease.OutSine),
            () => Tween.Scale(Transform, 1f, claimPopDuration).With(Ease.OutBack)).InRealTime();
    }

    private void HandleClick()
    {
        // Breathing ends before the callback. If the callback grants the day and calls Setup as
        // Claimed, SetBreath finds the flag already false and returns, so Rest does not cut the
        // claim pop short.
        SetBreath(false);
        onClicked?.Invoke(dayIndex, this);
    }

    public static string GetRewardTitle(RewardItem item) => item switch
    {
        KeyReward { chestType: ChestTypes.wood } => "Common Key",
        KeyReward { chestType: ChestTypes.skull } => "Epic Key",
        KeyReward key => ToDisplayName(key.chestType.ToString()) + " Key",
        CurrencyReward { targetCurrency: CurrencyTypes.Coins } => "Gold",
        CurrencyReward currency => ToDisplayName(currency.targetCurrency.ToString()),
        EnergyReward => "Energy",
        _ => item.rewardName,
    };

    /// <summary>heroChest reads Hero Chest.</summary>
    public static string ToDisplayName(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return "";
        var name = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            // A capital gets a space before it unless whitespace is there already, so consecutive
            // capitals part too: XPBoost reads X P Boost.
            if (i > 0 && char.IsUpper(text[i]) && !char.IsWhiteSpace(text[i - 1])) name.Append(' ');
            name.Append(i == 0 ? char.ToUpperInvariant(text[i]) : text[i]);
        }
        return name.Replace('_', ' ').ToString();
    }
}
