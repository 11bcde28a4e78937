/*
 * Fills the panels of a won or lost run with what Run has earned, then raises the numbers step by
 * step. The fill methods write the amounts before the multiplier; the won panel's clip then calls
 * OnCompletePanelBeforeDoubleLoot, while a lost run goes through
 * StartFailRewardMultiplierSequence. Both sequences halt the panel's animator while the rows
 * count. They share _panelSequence, so a new one replaces the one before, and one stopped halfway
 * needs Open or ResetPanels to set the animator going again.
 */
namespace Korvane.Game.Run;

// What the panels at the end of a run show. Paying is another matter: the player may leave at any moment.
public partial class InGameUI
{
    private const int ConversionIcons = 75;

    /// <summary>The icons stay on the two rows, so that what the panel says can be read meanwhile.</summary>
    private const float ConversionScatter = 60f;
    private const float ConversionDuration = 2f, CompleteMultiplierDelay = 0.75f, FailMultiplierDelay = 1.5f, CountDuration = 0.45f;

    private static readonly EndGameRewardType[] NeverMultiplied =
        [EndGameRewardType.Energy, EndGameRewardType.ChestKeyCommon, EndGameRewardType.ChestKeyEpic, EndGameRewardType.ChestKeyCollectible];

    /// <summary>
    /// In pairs of single and doubled rows: the first two for a won run, the last two for any other
    /// outcome, although the name endGameRewardsX2 does not say so.
    /// </summary>
    public ClaimMultiplier? comleteRewards, comleteRewardsX2, failRewards, endGameRewardsX2;

    /// <summary>The doubled rewards with their buttons; hidden when there is nothing to double.</summary>
    public UiNode? completeX2Offer, failX2Offer;

    /// <summary>What the earnings of a lost run are good for.</summary>
    public Label? failAdvice;

    /// <summary>What one can choose; it goes once the run is paid.</summary>
    public Animator? completeActions, failActions;

    /// <summary>
    /// Lets the clip start the conversion once per filling; FillCompletePanel clears it, so the
    /// panel must be filled again before the conversion can play a second time.
    /// </summary>
    private bool _isConversionStarted;
    private Routine? _panelSequence;

    private ClaimMultiplier? ShownPanel(bool x2) =>
        Run.Outcome == RunOutcome.Won ? x2 ? comleteRewardsX2 : comleteRewards : x2 ? endGameRewardsX2 : failRewards;

    private void Open(UiNode? panel)
    {
        if (panel is null) return;
        runPanel?.Visible = false;
        balances?.Visible = true;
        panel.Visible = true;
        panel.Alpha = 0f; // the dark and the column come gently, what lies on them one after the other
        Tween.Fade(panel, 1f, 0.2f).InRealTime();
        if (panel.Get<Animator>() is not { } animator) return;
        // A sequence that was stopped may have left the speed at 0, and the trigger below would
        // then move nothing.
        animator.Speed = 1f;
        animator.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    private static void SetPanelSpeed(UiNode? panel, float speed)
    {
        if (panel?.Get<Animator>() is { } animator) animator.Speed = speed;
    }

    private void FillCompletePanel()
    {
        FillRows(comleteRewards, GoldAtCompletion);
        // Counts up while the gold pours into it.
        comleteRewards?.SetPrizeAmount(EndGameRewardType.Energy, 0f);
        FillDoubledRows(comleteRewardsX2, completeX2Offer);
        FailBtnVisualizer();
        _isConversionStarted = false;
    }

    private void FillFailPanel()
    {
        FillRows(failRewards, Run.Earned[CurrencyTypes.Coins]);
        FillDoubledRows(endGameRewardsX2, failX2Offer);
        if (failAdvice is null) return;
        failAdvice.Text = IsBaseScene ? RunAdvice.Get(type => Run.GetPayout(type, x2: false)) : "";
        failAdvice.Visible = failAdvice.Text.Length > 0;
    }

    private void FillRows(ClaimMultiplier? panel, int gold)
    {
        if (panel is null) return;
        panel.ResetCloseAll();
        foreach (var type in RunRewards.Currencies) panel.WritePrize(RowOf(type), type == CurrencyTypes.Coins ? gold : Run.Earned[type]);
        panel.WritePrize(EndGameRewardType.Energy, Run.Earned.Energy);
        if (!isSceneGaint && !SaveLoadManager.IsChestUnlocked()) return;
        panel.WritePrize(EndGameRewardType.ChestKeyCommon, Run.Earned.CommonChests);
        panel.WritePrize(EndGameRewardType.ChestKeyEpic, Run.Earned.EpicChests);
        panel.WritePrize(EndGameRewardType.ChestKeyCollectible, Run.Earned.CollectibleChests);
    }

    private void FillDoubledRows(ClaimMultiplier? panel, UiNode? offer)
    {
        // Set even when the panel is missing. One positive amount that can be doubled is enough; a
        // run with no energy and only currencies that CanDouble refuses hides the offer.
        offer?.Visible = Run.Earned.Energy > 0 || Array.Exists(RunRewards.Currencies, t => Run.CanDouble(t) && Run.Earned[t] > 0);
        if (panel is null) return;
        panel.ResetCloseAll();
        // Twice the amount before the multiplier: 40 earned shows 80 here, and CountDoubledRowsUp
        // later counts on from there.
        foreach (var type in RunRewards.Currencies)
            if (Run.CanDouble(type)) panel.WritePrize(RowOf(type), 2 * Run.Earned[type]);
        panel.WritePrize(EndGameRewardType.Energy, 2 * Run.Earned.Energy);
    }

    /// <summary>The panel's clip calls this before it brings the offer to double.</summary>
    public void OnCompletePanelBeforeDoubleLoot()
    {
        if (_isConversionStarted) return;
        _isConversionStarted = true;
        // The clip stands still until the sequence sets the speed back to 1 at its end, so the
        // offer cannot come in while the rows still change.
        SetPanelSpeed(levelCompletePanel, 0f);
        StartPanelSequence(CompletePanelConversionAndRewards());
    }

    private void StartPanelSequence(IEnumerator<Wait> steps)
    {
        // Two sequences at once would write the same rows. Stopping one does not restore an
        // animator speed it has set to 0.
        _panelSequence?.Stop();
        _panelSequence = StartRoutine(steps);
    }

    private IEnumerator<Wait> CompletePanelConversionAndRewards()
    {
        yield return Wait.RealSeconds(0.5f);
        if (comleteRewards is { } panel)
        {
            yield return Wait.For(PlayCompleteCoinToEnergyConversion(panel));
            if (Run.Multiplier > 1f)
            {
                yield return Wait.RealSeconds(CompleteMultiplierDelay + 0.5f);
                ReadOnlySpan<EndGameRewardType> ring = Run.OpensRing ? [EndGameRewardType.RingCurrency] : [];
                ReadOnlySpan<EndGameRewardType> gold = IsBaseScene ? [EndGameRewardType.Gold] : [];
                // Gold is left out in the base scene, where it has gone into the energy, and the
                // ring currency when the run opens the ring. The countsGold argument below has to
                // agree with this list about the gold.
                panel.WriteMultiplier(Run.Multiplier, [.. gold, .. ring, .. NeverMultiplied]);
                CountRowsUp(panel, countsGold: !IsBaseScene);
            }
        }
        CountDoubledRowsUp(comleteRewardsX2);
        yield return Wait.RealSeconds(CountDuration);
        if (Run.Multiplier > 1f) yield return Wait.RealSeconds(0.5f);
        SetPanelSpeed(levelCompletePanel, 1f);
    }

    /// <summary>The gold of the chapter pours into the energy row. Elsewhere the gold is paid and stays.</summary>
    private IEnumerator<Wait> PlayCompleteCoinToEnergyConversion(ClaimMultiplier panel)
    {
        var (energy, gold) = (Run.Earned.Energy, GoldAtCompletion);
        // With nothing to convert, or nothing to draw the icons with, the energy that was filled
        // in as 0 must still get its amount.
        if (CurrenciesHandler.GetInstance() is not { } currencies || gold <= 0 || !IsBaseScene)
        {
            panel.SetPrizeAmount(EndGameRewardType.Energy, energy);
            yield break;
        }
        int arrived = 0, shown = 0;
        var stream = StartRoutine(currencies.SpawnPooled2DCurrencyVisualStream(ConversionIcons, CurrencyTypes.Coins,
            panel.GetRewardPosition(EndGameRewardType.Gold), panel.GetRewardIcon(EndGameRewardType.Energy), ConversionDuration, isUI: true,
            onIconArrived: Arrive, scatterDuration: 0.25f, scatterRadius: ConversionScatter, scatterPause: 0f,
            onIconEmitted: () => AudioManager.Instance?.CoincPlay()));
        try
        {
            // The gold drains evenly while the icons fly in their own routine: half a second into
            // the two, 100 gold reads 75.
            for (var elapsed = 0f; elapsed < ConversionDuration; elapsed += Time.RealDelta)
            {
                panel.SetPrizeAmount(EndGameRewardType.Gold, gold * (1f - elapsed / ConversionDuration));
                yield return default;
            }
            panel.SetPrizeAmount(EndGameRewardType.Gold, 0f);
            yield return Wait.For(stream);
        }
        finally
        {
            // Runs also when this iterator is disposed halfway, so that the stream does not go on
            // without it.
            stream.Stop();
        }
        panel.HidePrize(EndGameRewardType.Gold);
        panel.SetPrizeAmount(EndGameRewardType.Energy, energy);

        void Arrive()
        {
            AudioManager.Instance?.PlopPlay();
            // Rounds the share that has landed: with 10 energy the third icon gives 0.4 and
            // changes nothing, the fourth gives 0.53 and shows 1. The cap holds should more icons
            // arrive than were counted on.
            var now = Math.Min(energy, (int)MathF.Round(++arrived * energy / (float)ConversionIcons));
            if (now <= shown) return;
            shown = now;
            panel.SetPrizeAmount(EndGameRewardType.Energy, now);
            panel.BouncePrizeFrame(EndGameRewardType.Energy, 0.375f);
            panel.BlinkPrizeAmount(EndGameRewardType.Energy, 0.2f);
        }
    }

    private void StartFailRewardMultiplierSequence()
    {
        if (Run.Multiplier <= 1f) CountDoubledRowsUp(endGameRewardsX2);
        else StartPanelSequence(FailRewardMultiplierSequence());
    }

    private IEnumerator<Wait> FailRewardMultiplierSequence()
    {
        yield return Wait.RealSeconds(FailMultiplierDelay);
        // A fixed wait, not a call from the clip, decides when to halt here, so
        // FailMultiplierDelay has to suit the clip.
        SetPanelSpeed(levelFailPanel, 0f);
        yield return Wait.RealSeconds(0.5f);
        if (failRewards is { } panel)
        {
            panel.WriteMultiplier(Run.Multiplier, NeverMultiplied);
            CountRowsUp(panel, countsGold: true);
        }
        CountDoubledRowsUp(endGameRewardsX2);
        yield return Wait.RealSeconds(CountDuration + 0.5f);
        SetPanelSpeed(levelFailPanel, 1f);
    }

    private void CountRowsUp(ClaimMultiplier panel, bool countsGold)
    {
        foreach (var type in RunRewards.Currencies)
            if (countsGold || type != CurrencyTypes.Coins)
                panel.AnimatePrize(RowOf(type), Run.Earned[type], Run.Multiplied(type), CountDuration, highlight: false);
    }

    /// <param name="isTaken">The rows are the run's own, which have shown the single amounts so far. Else they are those of the offer.</param>
    private void CountDoubledRowsUp(ClaimMultiplier? panel, bool isTaken = false)
    {
        if (panel is null) return;
        foreach (var type in RunRewards.Currencies)
        {
            if (!Run.CanDouble(type)) continue;
            // With 40 earned that the multiplier makes 60, the offer counts from 80 to 120, and
            // the run's own rows, once doubled, from 60 to 120.
            var from = isTaken ? Run.Multiplied(type) : 2 * Run.Earned[type];
            panel.AnimatePrize(RowOf(type), from, 2 * Run.Multiplied(type), CountDuration, highlight: true);
        }
        var energy = Run.Earned.Energy;
        // The multiplier leaves energy alone: 5 goes to 10 in the run's own rows, while the offer
        // stays at 10 and is only highlighted.
        panel.AnimatePrize(EndGameRewardType.Energy, isTaken ? energy : 2 * energy, 2 * energy, CountDuration, highlight: true);
    }

    /// <summary>A panel left in the middle of its sequence would open frozen the next time.</summary>
    private void ResetPanels()
    {
        // Must come first: a sequence still running could set a speed to 0 again after the lines
        // below.
        _panelSequence?.Stop();
        SetPanelSpeed(levelCompletePanel, 1f);
        SetPanelSpeed(levelFailPanel, 1f);
        // Takes back the trigger that ClaimPendingRunRewards sent, or the choices would still be
        // gone at the end of the next run.
        completeActions?.Rebind();
        failActions?.Rebind();
        comleteRewards?.ResetCloseAll();
        comleteRewardsX2?.ResetCloseAll();
        failRewards?.ResetCloseAll();
        endGameRewardsX2?.ResetCloseAll();
    }
}
