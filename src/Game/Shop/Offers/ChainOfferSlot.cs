namespace Korvane.Game.Shop;

/// <summary>One step of the chain offer.</summary>
public class ChainOfferSlot : Component
{
    /// <summary>The rewards stand here, one beside the other.</summary>
    public required UiNode rewardParent;
    public required Picture plate;
    public required UiNode checkButton, lockObje, arrow;
    public required KitButton freeButton, dolarButton;
    public required Label dolarButtonText;
    public required Animator anim;
    public required UiBurst confettie;

    /// <summary>Shown on the step whose turn it is.</summary>
    public UiNode? nextGlow;

    private int index;
    private ChainOfferReward? rewardData;
    private bool currentIsClaimed, currentIsUnlocked;
    private Action<int>? onFreeClicked, onPaidClicked;

    protected override void OnCreate()
    {
        freeButton.Clicked += () => Click(onFreeClicked);
        dolarButton.Clicked += () => Click(onPaidClicked);
    }

    public void Setup(int index, ChainOfferReward reward, bool isClaimed, bool isUnlocked, Action<int> onFree, Action<int> onPaid)
    {
        (this.index, rewardData, onFreeClicked, onPaidClicked) = (index, reward, onFree, onPaid);
        freeButton.Object.Name = $"TakeOffer{index + 1}";
        dolarButton.Object.Name = $"BuyOffer{index + 1}";
        foreach (var entry in reward.rewards)
            if (!OfferRewards.IsLockedCollectibleKey(entry)) ShowReward(entry);
        dolarButtonText.Text = !reward.IsFree && ShopManager.Instance is { } shop ? shop.GetLocalizedPrice(reward.shopProduct) : reward.GetPriceText();
        SetState(isClaimed, isUnlocked);
    }

    private void ShowReward(RewardEntry entry)
    {
        var view = rewardParent.Block("inset", 186f, 214f, "Reward");
        view.Icon(entry.item?.icon ?? "", 130f).At(Dock.Center, 0f, 24f);
        view.Text(OfferRewards.AmountText(entry.amount), TextSize.Body, most: 170f, name: "Amount").At(Dock.Bottom, 0f, 38f);
    }

    public void SetState(bool isClaimed, bool isUnlocked)
    {
        (currentIsClaimed, currentIsUnlocked) = (isClaimed, isUnlocked);
        var isFree = rewardData is null or { IsFree: true };
        plate.Sprite = isClaimed ? "inset" : isFree ? "button-purple" : "button-blue";
        checkButton.Visible = isClaimed;
        freeButton.Visible = isFree && !isClaimed;
        dolarButton.Visible = !isFree && !isClaimed;
        lockObje.Visible = !isClaimed && !isUnlocked;
        freeButton.Look = dolarButton.Look = isUnlocked ? isFree ? Look.Go : Look.Reward : Look.Quiet;
        rewardParent.Alpha = isClaimed ? 0.5f : 1f;
        nextGlow?.Visible = !isClaimed && isUnlocked;
    }

    public void SetClaimed(bool isClaimed) => SetState(isClaimed, true);
    public void SetArrowVisible(bool isVisible) => arrow.Visible = isVisible;

    private void Click(Action<int>? act)
    {
        if (currentIsClaimed) return;
        if (currentIsUnlocked) act?.Invoke(index);
        else ToastMessages.instance?.LoadToast("Claim the reward above first.", toastType.red);
    }

    public void PlayClaimFeedback()
    {
        anim.SetTrigger(AnimatorHashHolder.PopHash);
        confettie.Play();
        AudioManager.Instance?.Play("itemupgrade");
    }
}
