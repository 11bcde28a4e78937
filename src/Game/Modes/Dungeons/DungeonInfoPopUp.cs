/*
 * Shows one dungeon card at its present level or the one before, and turns taps into entering,
 * sweeping, skipping or getting a ticket. OpenPopUp stores the card and the level, and the other
 * methods work from these two fields. UpdateUI writes the texts, arrows, action buttons and
 * rewards from them. CheckRewardedButton has to run after UpdateUI, which makes the action buttons
 * visible again, while an offered ticket must hide them. Play, Sweep and SkipWithPower ask for a
 * ticket first, then leave the work to DungeonHandler.
 */
using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>Opens on a card: what the present level and the one before pay, and every way to get it.</summary>
public class DungeonInfoPopUp : Component
{
    private const string NoTickets = "Not Enough Tickets!";

    public required KitWindow window;
    public required Label nameTxt, levelTxt, chancesTxt;
    public required Picture dungeonIcon, ticketIcon;
    public required KitButton nextButton, previousButton, playButton, skipButton, sweepButton, sweepPrevButton;

    /// <summary>Take the place of the others when the tickets are gone.</summary>
    public required KitButton rewardedDungeonPlay, rewardedDungeonPlayWeekly;
    public required Label skipButtonText, rewardedCounter;
    public Picture? rewardedCounterIcon, weeklyRewardedCounterIcon;
    public required UiNode rewardsContainer;
    public required Func<UiNode, DungeonReward> rewardTemplate;

    /// <summary>
    /// DungeonRewards.Fill destroys the displays in this list and clears it before it adds new
    /// ones, so nothing else should keep a reference to them.
    /// </summary>
    private readonly List<DungeonReward> rewards = [];
    private Dungeon? currentDungeon;

    /// <summary>The card's level or the one before it.</summary>
    private int displayedLevel;

    public int DisplayedLevel => displayedLevel;

    /// <summary>
    /// False while there is no card, as null equals no number. Code behind a true value may
    /// therefore use currentDungeon without a check of its own.
    /// </summary>
    private bool IsCurrent => currentDungeon?.Level == displayedLevel;
    private bool HasEarlier => currentDungeon is { Level: > 1 };

    protected override void OnCreate()
    {
        nextButton.Clicked += NextLevel;
        previousButton.Clicked += PreviousLevel;
        playButton.Clicked += Play;
        skipButton.Clicked += SkipWithPower;
        sweepButton.Clicked += Sweep;
        sweepPrevButton.Clicked += Sweep;
        rewardedDungeonPlay.Clicked += RewardedPlay;
        rewardedDungeonPlayWeekly.Clicked += RewardedPlayWeekly;
    }

    protected override void OnEnable()
    {
        // The event is static and would go on calling a disabled pop-up, so OnDisable takes the
        // handler off again.
        GameManager.OnDailyReset += RefreshForDailyReset;
        CheckRewardedButton();
    }

    protected override void OnDisable() => GameManager.OnDailyReset -= RefreshForDailyReset;

    private void RefreshForDailyReset()
    {
        // The reset can come before any card was opened.
        if (currentDungeon is not null) Refresh();
    }

    private void Refresh()
    {
        UpdateUI();
        CheckRewardedButton();
    }

    public void OpenPopUp(Dungeon card)
    {
        (currentDungeon, displayedLevel) = (card, card.Level);
        UpdateUI();
        window.Open();
        CheckRewardedButton();
    }

    public void ClosePopUp() => window.Close();

    public void NextLevel() => ShowLevel(displayedLevel + 1);
    public void PreviousLevel() => ShowLevel(displayedLevel - 1);

    private void ShowLevel(int level)
    {
        // With a card at level 5 only 4 and 5 pass; at level 1 only 1 does, because the lower
        // bound never falls below 1. Other levels leave the display as it is.
        if (currentDungeon is not { } card || level > card.Level || level < Math.Max(card.Level - 1, 1)) return;
        displayedLevel = level;
        Refresh();
    }

    public void UpdateUI()
    {
        // Does nothing without a card or its info, which also protects SpawnRewards further down.
        if (currentDungeon is not { dungeonInfo: { } info } card) return;
        nameTxt.Text = info.dungeonName;
        dungeonIcon.Sprite = info.dungeonIcon;
        ticketIcon.Sprite = info.ticketIcon;
        levelTxt.Text = displayedLevel.ToString(CultureInfo.CurrentCulture);
        chancesTxt.Text = string.Create(CultureInfo.CurrentCulture, $"{card.TicketCount}/{info.maximumTicketCount}");
        // For a card at level 5, level 5 offers only the way back and level 4 only the way
        // forward. At level 1 neither arrow shows.
        nextButton.Visible = !IsCurrent;
        previousButton.Visible = IsCurrent && HasEarlier;
        ShowActions();
        SpawnRewards();
    }

    /// <summary>
    /// Works out every action button anew from the card, since an earlier offer of a ticket may
    /// have hidden them all.
    /// </summary>
    private void ShowActions()
    {
        playButton.Visible = IsCurrent;
        sweepButton.Visible = !IsCurrent;
        // Seen only at the card's own level, so the level on its label is the one that Sweep
        // takes: 4 for a card at 5. At level 1 there is nothing to sweep.
        sweepPrevButton.Visible = IsCurrent && HasEarlier;
        // The rewards above it are those of the next level.
        sweepPrevButton.Text = string.Create(CultureInfo.CurrentCulture, $"SWEEP LV. {displayedLevel - 1}");
        // Without a ticket they take taps only to say so.
        var canEnter = currentDungeon?.CanEnter() == true;
        playButton.Look = canEnter ? Look.Go : Look.Quiet;
        sweepButton.Look = sweepPrevButton.Look = canEnter ? Look.Reward : Look.Quiet;
        chancesTxt.Colour = canEnter ? Kit.White : Kit.Red;
        RefreshSkipButton();
    }

    /// <summary>Without tickets only one more is offered, as long as the day has some. After that the buttons are back, and refuse.</summary>
    public void CheckRewardedButton()
    {
        if (currentDungeon is not { dungeonInfo: { } info } card) return;
        var isOffered = false;
        if (!card.CanEnter())
        {
            // Without a GameManager none are left, so nothing is offered and the usual buttons
            // stay.
            var left = GameManager.Instance?.GetRewardedLeft(info.rewardedType) ?? 0;
            isOffered = left > 0;
            Log.Info($"Dungeon Rewarded {info.rewardedType}  -  {isOffered}");
            rewardedCounter.Text = string.Create(CultureInfo.CurrentCulture, $"+{left}");
        }
        // The weekly boost only decides which of the two ticket buttons appears; they are never
        // visible together.
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        rewardedDungeonPlay.Visible = isOffered && !isWeekly;
        rewardedDungeonPlayWeekly.Visible = isOffered && isWeekly;
        rewardedCounterIcon?.Sprite = info.ticketIcon;
        weeklyRewardedCounterIcon?.Sprite = info.ticketIcon;
        if (isOffered) playButton.Visible = skipButton.Visible = sweepButton.Visible = sweepPrevButton.Visible = false;
        else ShowActions();
    }

    /// <summary>
    /// Needs a card with its info, which UpdateUI has checked before it calls this.
    /// </summary>
    public void SpawnRewards() =>
        DungeonRewards.Fill(rewards, rewardsContainer, rewardTemplate, currentDungeon!.dungeonInfo, displayedLevel, animateCount: false);

    public void RefreshSkipButton()
    {
        // IsCurrent comes first, so a missing card ends the test before its info is read.
        skipButton.Visible = IsCurrent && currentDungeon!.dungeonInfo.HasSkipGlobalPowerRequirement();
        if (!skipButton.Visible) return;
        var power = GetPlayerGlobalPower();
        var required = currentDungeon!.dungeonInfo.GetRequiredSkipGlobalPower(displayedLevel);
        // Both are needed: enough power without a ticket leaves the button disabled, and so does a
        // ticket without the power.
        skipButton.Interactable = power >= required && currentDungeon.CanEnter();
        skipButtonText.Text = $"{power.ToUnitString()}/{required.ToUnitString()} GP";
    }

    public static float GetPlayerGlobalPower()
    {
        if (PowerHandler.Instance is not { } power) return 0f;
        // The total is synced before it is read, so the figure on the button and the check at the
        // tap both use a fresh value.
        power.SyncTotalPower();
        return power.Power;
    }

    /// <summary>Says so when there is no ticket.</summary>
    private bool HasTicket()
    {
        // Also false without a card, so callers may use currentDungeon once this has returned
        // true.
        if (currentDungeon?.CanEnter() == true) return true;
        Refuse(NoTickets);
        return false;
    }

    private static void Refuse(string why) => ToastMessages.instance?.LoadToast(why, toastType.red);

    public void Play()
    {
        if (!HasTicket()) return;
        DungeonHandler.instance?.Enter();
        ClosePopUp();
    }

    /// <summary>Always the level that was won last, whichever is shown.</summary>
    public void Sweep()
    {
        if (!HasTicket()) return;
        DungeonHandler.instance?.Sweep(currentDungeon!.Level - 1);
        ClosePopUp();
    }

    public void SkipWithPower()
    {
        if (currentDungeon is not { dungeonInfo: { } info } || !HasTicket()) return;
        // A refusal leaves the window open so that the player can choose something else. It closes
        // only when the handler reports that the skip took place.
        if (!IsCurrent) Refuse("Can only skip current dungeon level!");
        else if (!info.HasSkipGlobalPowerRequirement()) return;
        else if (GetPlayerGlobalPower() < info.GetRequiredSkipGlobalPower(displayedLevel)) Refuse("Not Enough Power!");
        else if (DungeonHandler.instance?.SkipCurrentDungeonWithPower() == true) ClosePopUp();
    }

    public void RewardedPlay()
    {
        if (currentDungeon is not { } card) return;
        // The callback keeps the card of the tap, so the ticket goes to that dungeon even if
        // another card is opened before it is earned.
        AdManager.Instance?.ShowRewardedForDungeon(static _ => { }, card.dungeonInfo.rewardedType,
            earned: () => DungeonHandler.instance?.AddTicket(card.dungeonInfo));
    }

    /// <summary>Free with the boost of the week, within the same cap.</summary>
    public void RewardedPlayWeekly()
    {
        if (currentDungeon is not { } card) return;
        // When no free ticket is granted, the buttons are worked out again, as the offer on the
        // screen may no longer hold.
        if (ShopManager.TrySpareFilm(card.dungeonInfo.rewardedType)) DungeonHandler.instance?.AddTicket(card.dungeonInfo);
        else CheckRewardedButton();
    }
}
