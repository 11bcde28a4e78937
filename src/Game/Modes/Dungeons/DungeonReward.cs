/*
 * Displays a single reward. Setup fills in the icon and either writes the amount at once or starts
 * CountTo, which raises the number from frame to frame.
 */
using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>Shows one reward: its icon and the amount, which can count up.</summary>
public class DungeonReward : Component
{
    public required Picture rewardIcon;
    public required Label rewardTxt;
    public Picture? background;
    public float countDuration = 0.5f;

    /// <summary>Knows "click".</summary>
    public Animator? animator;

    private Routine? _counting;

    public RewardEntry? RewardEntry { get; set; }

    public void Setup(RewardEntry entry, int amount, bool animateCount)
    {
        RewardEntry = entry;
        rewardIcon.Sprite = entry.item?.icon ?? "";
        // An old count still running would write its own numbers over the new amount.
        _counting?.Stop();
        if (animateCount) _counting = StartRoutine(CountTo(amount));
        else Write(amount);
    }

    private IEnumerator<Wait> CountTo(int target)
    {
        if (countDuration > 0f && target != 0)
        {
            for (var elapsed = 0f; elapsed < countDuration;)
            {
                elapsed += Time.Delta;
                // The share is clamped to 1, so a long last frame cannot overshoot: 0.25 of 0.5
                // seconds shows 100 of 200, and 0.6 seconds shows 200. Multiplying as double keeps
                // large amounts exact.
                Write((int)Math.Round(Math.Clamp(elapsed / countDuration, 0f, 1f) * (double)target));
                yield return default;
            }
            animator?.SetTrigger("click");
        }
        // Also reached directly for an amount of 0 or a duration of 0 or less, without the count
        // and its "click".
        Write(target);
    }

    private void Write(int amount) => rewardTxt.Text = amount < 10_000 ? amount.ToString(CultureInfo.CurrentCulture) : amount.ToUnitString();
}
