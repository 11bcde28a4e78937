using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>
/// The offer of a full power bar: three upgrades, of which the player takes one while the fight stands still. It also sells
/// all three at once, and two new draws a run.
/// </summary>
public class StatSelector : Component, IRunReset
{
    private const int RewardedRerollsPerRun = 2;

    private static StatSelector? _instance;

    public required Animator animPanel;
    public required UiNode coverObje;
    public required StatsSelection[] statSelections;
    public required SkillsSelection[] skillSelections;
    public required PunchSelection[] punchSelections;
    public required ActiveUpgradeSelection[] activeUpgradeSelections;
    public required UiNode rewardObje;

    /// <summary>Beside the claim-all block in a wide window, and in the middle when that is not there.</summary>
    public required UiNode rerollPlace;
    public required KitButton RewardedBtn, WeeklyRewardedBtn, rewardedRerollButton, weeklyRerollButton;
    public required Label rewardedCounter, rerollLimitCounter, weeklyRerollLimitCounter;

    /// <summary>Turns behind the cards, in the colour of the rarest.</summary>
    public required Picture rays;

    private readonly List<OfferCard> _shown = [];
    private List<StatDB.SelectionReturnValue> retValue = [];
    private int rewardedRerollsRemaining = RewardedRerollsPerRun;
    private bool rewardedRerollInProgress, _isOpen;
    private Routine? _extras;

    /// <summary>Grows with each offer, so that the late answer of an advertisement finds out that its offer has gone.</summary>
    private int _offer;

    /// <summary>An offer has come, and nothing of it was taken yet.</summary>
    public bool IsOpen => _isOpen;

    /// <summary>The next offer comes as soon as this one is taken: the panel stays, or the fight would flash up between them.</summary>
    public bool IsFollowed { get; set; }
    public bool HidesFight => _isOpen || IsFollowed;

    /// <summary>What the cards hold, and the cards in the same order.</summary>
    public IReadOnlyList<StatDB.SelectionReturnValue> Offers => retValue;
    public IReadOnlyList<OfferCard> Cards => _shown;
    private OfferCard[] AllCards => [.. statSelections, .. skillSelections, .. punchSelections, .. activeUpgradeSelections];
    public event Action? Opened;

    public static StatSelector? instance => Scene.Cached(ref _instance, includeInactive: true);

    protected override void OnCreate()
    {
        if (_instance.Live() is { } older && older != this) older.Object.Destroy();
        _instance = this;
        rewardObje.Visible = coverObje.Visible = false;
        HideAllSelectionsImmediately();
        RefreshRewardedRerollUI(false);
    }

    protected override void Update()
    {
        if (_isOpen)
        {
            rays.Transform.LocalRotation *= Geometry.Euler(0f, 0f, 8f * Time.RealDelta);
            rerollPlace.Motion = UiSystem.IsWide && !rewardObje.Visible ? UiMotion.Moved(OfferPanel.WideExtraX, 0f) : UiMotion.None;
        }
        if (Developer.Pressed(Key.S)) LoadingPanel(false);
    }

    /// <summary>Stops the fight and shows a fresh draw of three.</summary>
    public void LoadingPanel(bool isReroll)
    {
        if (GameManager.Instance is not { } game) return;
        game.StopGame();
        Clear();
        foreach (var card in statSelections) card.GainAtOnce();
        retValue = game.statDB.GetRandomStats(3, isReroll);
        for (var i = 0; i < retValue.Count; i++) Show(retValue[i], i);
        Come();
        SetRewardedBtn();
        RefreshRewardedRerollUI(true);
    }

    /// <summary>Offers one upgrade of a skill that was found on the field. Extras are not sold for a single card.</summary>
    public void LoadRaritySkillUpgrade(StatDB.Skill skill, CardRarity rarity)
    {
        if (GameManager.Instance is not { } game) return;
        AudioManager.Instance?.CardSound();
        game.StopGame();
        Clear();
        retValue = [StatDB.GetRandomSkillByRarity(skill, rarity)];
        Show(retValue[0], 1); // a single card stands in the middle
        Come();
        rewardObje.Visible = false;
        RefreshRewardedRerollUI(false);
    }

    private void Come()
    {
        _isOpen = true;
        rewardedRerollInProgress = false;
        _offer++;
        var rarest = 0;
        foreach (var card in _shown) rarest = Math.Max(rarest, card.card.Rarity);
        rays.Colour = Kit.RarityColour(rarest) with { A = 0.42f };
        // After a reroll, or over an offer that is just leaving, it is there already.
        animPanel.SetTrigger(animPanel.Get<UiNode>() is { Motion.Alpha: > 0f } ? "reset" : AnimatorHashHolder.ComeHash);
        Opened?.Invoke();
    }

    private void Clear()
    {
        CancelInvoke();
        coverObje.Visible = false;
        foreach (var card in AllCards)
        {
            if (card.IsLeaving) card.Hide(); // after two fast rerolls none would be free
            else if (card.Object.ActiveSelf) card.Leave();
        }
        _shown.Clear();
    }

    private void Show(StatDB.SelectionReturnValue offer, int order)
    {
        switch (offer.typesSelection)
        {
            case StatDB.typesSelections.statSelection:
                Take(statSelections)?.SetStat(offer.characterStats!, offer.charStatSettings!, order);
                break;
            case StatDB.typesSelections.skillSelection:
                Take(skillSelections)?.SetStat(offer.skill!, order);
                break;
            case StatDB.typesSelections.punchSelection:
                Take(punchSelections)?.SetStat(order);
                break;
            case StatDB.typesSelections.activeUpgrades:
                Take(activeUpgradeSelections)?.SetStat(offer.activeUpgrade!, offer.activeUpgrade!.currentUpgrade!, order);
                break;
        }
    }

    /// <summary>The next free card of a kind.</summary>
    private T? Take<T>(T[] cards) where T : OfferCard
    {
        var card = Array.Find(cards, static c => !c.Object.ActiveSelf);
        if (card is null) return null;
        _shown.Add(card);
        card.Object.SetActive(true);
        card.anim.SetTrigger("shown");
        return card;
    }

    /// <summary>One pick an offer: the first accepted tap locks the other cards and the extras.</summary>
    public bool TryPick()
    {
        if (!_isOpen) return false;
        _isOpen = false;
        return true;
    }

    /// <summary>The other cards leave.</summary>
    public void SetPanelUnloaded(SceneObject selectedObje)
    {
        foreach (var card in _shown)
            if (card.Object != selectedObje) card.Leave();
        rewardObje.Visible = false;
        RefreshRewardedRerollUI(false);
    }

    public void UnLoadPanel(bool isExtraPunch)
    {
        if (isExtraPunch) Invoke(nameof(DelayClosePanelPunch), DelayClosePanelPunch, 0.25f);
        else Invoke(nameof(DelayClosePanel), DelayClosePanel, 0.25f);
    }

    private void DelayClosePanel()
    {
        Cover();
        Go();
        GameManager.Instance?.StartGame();
    }

    /// <summary>The show of the new arm starts the fight again when it ends.</summary>
    private void DelayClosePanelPunch()
    {
        Cover();
        Go();
        GameManager.Instance?.ringCameraController?.ZoomOut();
    }

    private void Go()
    {
        if (!IsFollowed) animPanel.SetTrigger(AnimatorHashHolder.GoHash);
    }

    private void Cover()
    {
        coverObje.Visible = true;
        Invoke(nameof(CloseCover), CloseCover, 0.5f);
    }

    private void CloseCover() => coverObje.Visible = false;

    public void CloseAtOnce()
    {
        coverObje.Visible = false;
        Go();
        GameManager.Instance?.StartGame();
    }

    private void SetRewardedBtn()
    {
        if (!SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey)) return;
        var left = GameManager.Instance!.GetRewardedLeft(RewardedType.claimAllSelectables);
        rewardObje.Visible = left > 0 && !NeedsMoreSlotsThanFree();
        if (!rewardObje.Visible) return;
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        RewardedBtn.Node.Visible = !isWeekly;
        WeeklyRewardedBtn.Node.Visible = isWeekly;
        RewardedBtn.Interactable = WeeklyRewardedBtn.Interactable = true;
        rewardedCounter.Text = left.ToString(CultureInfo.InvariantCulture);
        _extras?.Stop(); // after a fast reroll they would come twice
        _extras = StartRoutine(OrderDelayReward());
    }

    /// <summary>Whether the new skills of the offer would not fit into the skill bar.</summary>
    private bool NeedsMoreSlotsThanFree()
    {
        var stats = GameManager.Instance!.statDB;
        var free = Math.Max(0, stats.GetUnlockedSkillSlotCount() - stats.ownedSkills.Count);
        return retValue.Count(o => o.skill is { } skill && stats.GetOwnedSkill(skill.typeSkill) is null) > free;
    }

    /// <summary>The block of extras follows the last card.</summary>
    private IEnumerator<Wait> OrderDelayReward()
    {
        rewardObje.Motion = UiMotion.Moved(0f, -OfferCard.FlightHeight);
        yield return Wait.Seconds(3f * OfferCard.OrderDelaySeconds);
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + 2f * Time.Delta);
            rewardObje.Motion = UiMotion.Moved(0f, -OfferCard.FlightHeight * (1f - t));
            yield return Wait.NextFrame;
        }
        AudioManager.Instance?.CardSound();
    }

    public void PlayRewarded()
    {
        if (!_isOpen || rewardedRerollInProgress || AdManager.Instance is not { } ads) return;
        RewardedBtn.Interactable = false;
        var offer = _offer;
        ads.ShowRewardedForSkillStatPanelAllClaim(isPaid =>
        {
            if (offer != _offer || IsDestroyed) return;
            if (isPaid && TryPick()) ClaimAllFromRewarded();
            else RewardedBtn.Interactable = true;
        });
    }

    public void WeeklyFreeReward()
    {
        if (!_isOpen) return;
        if (!ShopManager.TrySpareFilm(RewardedType.claimAllSelectables))
        {
            SetRewardedBtn();
            return;
        }
        TryPick();
        ClaimAllFromRewarded();
    }

    private void ClaimAllFromRewarded()
    {
        DelayClosePanel();
        foreach (var card in (OfferCard[])[.. _shown.OrderBy(c => c.ClaimOrder)])
        {
            card.CompleteStatFromRewarded();
            card.Leave();
        }
        rewardObje.Visible = false;
        RefreshRewardedRerollUI(false);
    }

    /// <summary>Their number is for each run, not for the day.</summary>
    public static void RenewClaims() => SaveLoadManager.SetCalimedRewardedDaily(RewardedType.claimAllSelectables, 0);

    private static bool CanUseRewardedReroll =>
        SaveLoadManager.IsUnlocked(GameManager.ShopPanelUnlockKey) && SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey);

    private static bool IsWeeklyRerollActive => ShopManager.Instance is { IsWeeklyAddActive: true };

    private bool CanReroll => _isOpen && !rewardedRerollInProgress && rewardedRerollsRemaining > 0 && retValue.Count > 0 && CanUseRewardedReroll;

    private void RefreshRewardedRerollUI(bool isSelectorOpen)
    {
        var isVisible = isSelectorOpen && rewardedRerollsRemaining > 0 && CanUseRewardedReroll;
        var isWeekly = isVisible && IsWeeklyRerollActive;
        rewardedRerollButton.Node.Visible = isVisible && !isWeekly;
        rewardedRerollButton.Interactable = !rewardedRerollInProgress;
        weeklyRerollButton.Node.Visible = weeklyRerollButton.Interactable = isWeekly;
        rerollLimitCounter.Visible = weeklyRerollLimitCounter.Visible = isVisible;
        rerollLimitCounter.Text = weeklyRerollLimitCounter.Text = rewardedRerollsRemaining.ToString(CultureInfo.InvariantCulture);
    }

    public void PlayRerollRewarded()
    {
        if (!CanReroll || AdManager.Instance is not { } ads) return;
        rewardedRerollInProgress = true;
        RefreshRewardedRerollUI(true);
        var offer = _offer;
        ads.ShowRewardedForStatSelectorReroll(isPaid =>
        {
            if (offer != _offer || !_isOpen || IsDestroyed) return;
            rewardedRerollInProgress = false;
            if (isPaid) Reroll();
            else RefreshRewardedRerollUI(true);
        });
    }

    public void PlayRerollWeekly()
    {
        if (!CanReroll) return;
        if (IsWeeklyRerollActive) Reroll();
        else RefreshRewardedRerollUI(true);
    }

    private void Reroll()
    {
        rewardedRerollsRemaining--;
        LoadingPanel(isReroll: true);
    }

    /// <summary>Closes without a pick. Whoever calls it decides how the fight goes on.</summary>
    public void ForceCloseAndClear()
    {
        CancelInvoke();
        StopAllRoutines();
        coverObje.Visible = rewardObje.Visible = false;
        animPanel.SetTrigger(AnimatorHashHolder.GoHash);
        HideAllSelectionsImmediately();
        rewardedRerollInProgress = _isOpen = IsFollowed = false;
        _offer++;
        RefreshRewardedRerollUI(false);
    }

    private void HideAllSelectionsImmediately()
    {
        foreach (var card in AllCards)
        {
            card.CancelInvoke();
            card.Hide();
        }
        _shown.Clear();
        retValue = [];
    }

    public void ResetForNewRun()
    {
        rewardedRerollsRemaining = RewardedRerollsPerRun;
        rewardedRerollInProgress = false;
        RefreshRewardedRerollUI(false);
    }
}
