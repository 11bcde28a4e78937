/*
 * Shows one rung of the chain offer and passes its clicks on. Setup comes first: it stores the
 * step's data and callbacks, fills in the rewards and the price, and ends in SetState, which alone
 * decides what is visible. Later changes of state go through SetState or SetClaimed and leave the
 * reward views as they are. Click reads the state stored last, so what a tap does agrees with what
 * is drawn.
 */
namespace Korvane.Game.Shop;

/// <summary>One step of the chain offer.</summary>
public class ChainOfferSlot : Component
{
    /// <summary>
    /// Room and Gap repeat the 770 width and the row spacing of 8 that ChainOfferScreen.Step gives
    /// the rewards group; change them together. LeastForName is the narrowest view that still
    /// carries a name.
    /// </summary>
    private const float Room = 770f, Gap = 8f, LeastForName = 360f;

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

    /// <summary>
    /// Subscribed once, with lambdas that read the callback fields at the time of the click. A
    /// later Setup therefore replaces the callbacks without adding a second handler.
    /// </summary>
    protected override void OnCreate()
    {
        freeButton.Clicked += () => Click(onFreeClicked);
        dolarButton.Clicked += () => Click(onPaidClicked);
    }

    public void Setup(int index, ChainOfferReward reward, bool isClaimed, bool isUnlocked, Action<int> onFree, Action<int> onPaid)
    {
        (this.index, rewardData, onFreeClicked, onPaidClicked) = (index, reward, onFree, onPaid);
        // The node names count from 1, while the callbacks receive the index as it was given:
        // index 0 is named TakeOffer1.
        freeButton.Object.Name = $"TakeOffer{index + 1}";
        dolarButton.Object.Name = $"BuyOffer{index + 1}";
        // Locked collectible keys are left out of the views only; the reward itself keeps them.
        // The count after this filter sets the layout.
        var shown = reward.rewards.FindAll(static e => !OfferRewards.IsLockedCollectibleKey(e));
        // A wide window shows them below each other, and more than two in pairs.
        var cell = shown.Count switch { 1 => new Vector2(440f, 660f), 2 => new Vector2(440f, 326f), _ => new Vector2(216f, 326f) };
        // In a wide window, three or four rewards make two columns of 216 and two rows of 326.
        // With 8 between them that is 440 by 660, the size of the group.
        var layout = rewardParent.Object.Get<LayoutGroup>()!;
        (layout.CellSize, layout.Columns) = (cell, shown.Count > 2 ? 2 : 1);
        // The row's width is shared equally after the gaps are taken off. Two rewards get (770 -
        // 8) / 2 = 381 each and show a name; three get about 251, below 360, and show only icon
        // and amount. With no rewards the loop body, and so the division, does not run.
        foreach (var entry in shown) ShowReward(entry, (Room - Gap * (shown.Count - 1)) / shown.Count, cell);
        dolarButtonText.Text = !reward.IsFree && ShopManager.Instance is { } shop ? shop.GetLocalizedPrice(reward.shopProduct) : reward.GetPriceText();
        SetState(isClaimed, isUnlocked);
    }

    /// <summary>With its name beside it, as far as there is room.</summary>
    private void ShowReward(RewardEntry entry, float width, Vector2 cell)
    {
        var view = rewardParent.Block("inset", width, 214f, "Reward").Wide(Dock.Center, width: cell.X, height: cell.Y);
        var hasName = width >= LeastForName;
        view.Icon(entry.item?.icon ?? "", hasName ? 160f : 130f).At(hasName ? Dock.Left : Dock.Center, hasName ? 100f : 0f, hasName ? 0f : 24f)
            .Wide(Dock.Center, 0f, cell.Y * 0.17f, cell.Y * 0.5f, cell.Y * 0.5f);
        var amount = view.Text(OfferRewards.AmountText(entry.amount), hasName ? TextSize.Name : TextSize.Body,
            most: width - (hasName ? 200f : 16f), name: "Amount")
            .At(hasName ? Dock.Center : Dock.Bottom, hasName ? 88f : 0f, hasName ? -36f : 38f).Wide(Dock.Bottom, 0f, cell.Y * 0.08f + 18f, cell.X - 16f);
        if (!hasName) return;
        amount.Colour = Kit.Gold;
        view.Text(entry.item is { } item ? DailyRewardSlot.GetRewardTitle(item) : "", TextSize.Small, most: width - 200f, name: "What")
            .At(Dock.Center, 88f, 42f).Wide(Dock.Bottom, 0f, cell.Y * 0.2f + 47f, cell.X - 40f);
    }

    public void SetState(bool isClaimed, bool isUnlocked)
    {
        (currentIsClaimed, currentIsUnlocked) = (isClaimed, isUnlocked);
        // Before Setup has stored a reward, the step counts as free.
        var isFree = rewardData is null or { IsFree: true };
        plate.Sprite = isClaimed ? "inset" : isFree ? "button-purple" : "button-blue";
        checkButton.Visible = isClaimed;
        freeButton.Visible = isFree && !isClaimed;
        dolarButton.Visible = !isFree && !isClaimed;
        lockObje.Visible = !isClaimed && !isUnlocked;
        // A locked button only looks quiet. It is not disabled here, so that a tap still reaches
        // Click and gets the hint.
        freeButton.Look = isUnlocked ? Look.Go : Look.Quiet;
        dolarButton.Look = isUnlocked ? ShopManager.PriceLook : Look.Quiet;
        rewardParent.Alpha = isClaimed ? 0.5f : 1f;
        nextGlow?.Visible = !isClaimed && isUnlocked;
    }

    /// <summary>
    /// Implies unlocked either way: SetClaimed(false) makes this the step whose turn it is, with
    /// its glow and without its lock.
    /// </summary>
    public void SetClaimed(bool isClaimed) => SetState(isClaimed, true);
    public void SetArrowVisible(bool isVisible) => arrow.Visible = isVisible;

    private void Click(Action<int>? act)
    {
        // Claimed is tested first, so a taken step stays silent and does not ask for the one
        // above.
        if (currentIsClaimed) return;
        if (currentIsUnlocked) act?.Invoke(index);
        else ToastMessages.instance?.LoadToast("Claim the reward above first.", toastType.red, isLow: true);
    }

    public void PlayClaimFeedback()
    {
        anim.SetTrigger(AnimatorHashHolder.PopHash);
        confettie.Play();
        AudioManager.Instance?.Play("itemupgrade");
    }
}
