/*
 * Draws the present health bar of the endless fight and the reward tied to it. RefreshUI copies
 * the fight's state into sliders, texts and reward widgets, and changes nothing in the fight. When
 * health drops, the late slider stays behind and Update lets it catch up after a pause.
 * PlayHealthBarBreakFeedback starts a bounce of the health slider, which the same Update carries
 * on until StopHealthBarBounce restores the scale. Widgets may be null and are then passed over.
 */
using System.Globalization;

namespace Korvane.Game.Modes;

// The bars over the arena: what is left of the present one, how many there are, and the reward that waits on it.
public partial class EndlessFightControl
{
    public const float HealthBarBreakScale = 1.3f, HealthBarBreakBounceDuration = 0.3f;

    public Slider? hpSlider;

    /// <summary>Stays behind for a moment, so that one sees what a hit took.</summary>
    public Slider? lateHpSlider;
    public Label? hpText, barText, rewardAmount;

    /// <summary>Its handle stands where the bar pays.</summary>
    public Slider? rewardSlider;

    /// <summary>Shown once the bar has paid.</summary>
    public UiNode? rewardClaimedDisableObject, rewardTick;

    /// <summary>Where rewards fly from; from the giant without one.</summary>
    public UiNode? rewardSpawnPoint;
    public Picture? rewardIcon;

    public float lateHpDelay = 0.15f;

    /// <summary>Parts of the bar in a second.</summary>
    public float lateHpFillSpeed = 8f;

    /// <summary>
    /// The first is what is left of the pause before the late bar moves; the second is the time
    /// since the bounce began, below 0 when there is none.
    /// </summary>
    private float _lateIn, _bounced = -1f;
    private Vector3 healthBarBaseScale = Vector3.One;
    private bool healthBarBaseScaleCached;

    /// <summary>
    /// The maximum counts as at least 1, so a bar without points gives 0 instead of dividing by
    /// zero.
    /// </summary>
    private float Fill => Math.Clamp(currentHealthBarHp / Math.Max(1f, GetCurrentHealthBarMaxHp()), 0f, 1f);

    private void RefreshUI(bool animateLateHp)
    {
        hpSlider?.SetWithoutNotify(Fill);
        RefreshLateHpSlider(Fill, animateLateHp);
        hpText?.Text = $"{CurrentHealthBarHp.ToUnitString()}/{GetCurrentHealthBarMaxHp().ToUnitString()}";
        barText?.Text = string.Create(CultureInfo.InvariantCulture, $"x{RemainingHealthBars}");
        RefreshRewardUI();
    }

    private void RefreshLateHpSlider(float targetFill, bool animate)
    {
        if (lateHpSlider is null) return;
        // Each hit that leaves the bar below the late one starts the pause anew, so quick hits add
        // up to one visible gap. A refilled bar, or a refresh without animation, takes the late
        // bar along at once.
        if (animate && targetFill < lateHpSlider.Value) _lateIn = lateHpDelay;
        else lateHpSlider.SetWithoutNotify(targetFill);
    }

    private void RefreshRewardUI()
    {
        var reward = endlessFightSO?.GetHealthBarReward(currentRewardIndex);
        // Without a reward the handle stands in the middle.
        rewardSlider?.SetWithoutNotify(reward?.RewardClaimNormalized ?? 0.5f);
        rewardClaimedDisableObject?.Visible = currentRewardClaimed;
        rewardTick?.Visible = currentRewardClaimed;
        RefreshRewardInfo(reward);
    }

    private void RefreshRewardInfo(EndlessFightHealthBarReward? bar)
    {
        if (rewardIcon is not null)
        {
            rewardIcon.Sprite = bar?.reward?.item?.icon ?? "";
            // No reward, item or icon all end in an empty name, which hides the picture.
            rewardIcon.Visible = rewardIcon.Sprite.Length > 0;
        }
        var amount = GetPaidAmount(bar?.reward);
        rewardAmount?.Text = amount < 1f ? "" : "x" + amount.ToUnitString();
    }

    /// <summary>The income multiplies coins, so the player is promised what he will get.</summary>
    private static float GetPaidAmount(RewardEntry? reward)
    {
        var amount = Math.Max(0, reward?.amount ?? 0);
        // Only currency is multiplied; other items, or a missing controller, leave the plain
        // amount.
        return reward?.item is CurrencyReward { targetCurrency: var type }
            ? IncrementalsController.Instance?.ApplyIncomeMultiplierToReward(amount, type) ?? amount : amount;
    }

    /// <summary>
    /// Both branches give a place on the canvas: the spawn point has one already, while the
    /// giant's, or this object's without a giant, is converted from the world.
    /// </summary>
    private Vector3 GetRewardSpawnPosition(EndlessGaintBehaviour? source) => rewardSpawnPoint.Live() is { } point
        ? new Vector3(point.CanvasPosition, 0f)
        : new Vector3((source?.GetTDPos() ?? Transform).Position.WorldToCanvasPoint(), 0f);

    private void PlayHealthBarBreakFeedback(EndlessGaintBehaviour? source)
    {
        source?.PlayHealthBarBreakParticle();
        if (hpSlider is null) return;
        // Read only once: a second break during a bounce would otherwise take the swollen scale
        // for the normal one.
        if (!healthBarBaseScaleCached) healthBarBaseScale = hpSlider.Transform.LocalScale;
        healthBarBaseScaleCached = true;
        _bounced = 0f;
    }

    protected override void Update()
    {
        // The order of the tests matters: the pause runs down only while the late bar is ahead.
        // After it the bar moves evenly, and at 8 a second a full bar would empty in 0.125 s.
        if (lateHpSlider is not null && lateHpSlider.Value > Fill && (_lateIn -= Time.Delta) <= 0f)
            lateHpSlider.SetWithoutNotify(Geometry.MoveTowards(lateHpSlider.Value, Fill, lateHpFillSpeed * Time.Delta));
        if (_bounced < 0f) return;
        // Real time, so the bounce keeps its length when game time is slowed.
        _bounced += Time.RealDelta;
        // Half a sine wave over 0.3 s: at 0.15 s the scale peaks at 1.3 times the base.
        if (_bounced >= HealthBarBreakBounceDuration) StopHealthBarBounce();
        else hpSlider!.Transform.LocalScale = healthBarBaseScale
            * (1f + (HealthBarBreakScale - 1f) * MathF.Sin(MathF.PI * _bounced / HealthBarBreakBounceDuration));
    }

    private void StopHealthBarBounce()
    {
        _bounced = -1f;
        if (hpSlider is not null && healthBarBaseScaleCached) hpSlider.Transform.LocalScale = healthBarBaseScale;
    }

    /// <summary>
    /// Update does not run while this is disabled, so both movements are brought to their end here;
    /// otherwise the slider could stay swollen and the late bar behind.
    /// </summary>
    protected override void OnDisable()
    {
        lateHpSlider?.SetWithoutNotify(Fill);
        StopHealthBarBounce();
    }
}
