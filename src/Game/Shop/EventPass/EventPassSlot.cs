/*
 * Shows one step of the event pass and reports taps on its two cards. Setup stores the state and
 * the callbacks, then draws both cards through Show and fills the two track halves from the
 * balance. The click handlers are attached once in OnCreate and read the stored fields, so Setup
 * can run again for another step. The slot grants nothing itself: it passes the step's index to
 * the callbacks, and the feedback methods only play effects.
 */
namespace Korvane.Game.Shop;

/// <summary>A step of the event pass: the free reward, the one of the pass, and the track between them.</summary>
public class EventPassSlot : Component
{
    /// <summary>One of the two rewards. The whole card is its button.</summary>
    public sealed record Side(KitButton Button, Picture Plate, string BrightSprite, Picture Icon, Label Text, UiNode Check, UiNode Glow,
        Animator Anim, UiBurst Part);

    public required Side regular, pass;
    public required UiNode passLockObject;

    /// <summary>The halves of the track above and below the point.</summary>
    public required Slider startSlider, endSlider;
    public required UiNode pointYellow, pointGray;
    public required Label pointText;

    private int rewardIndex;
    /// <summary>
    /// Written by Setup and read at the moment of a tap. Before the first Setup the callbacks are
    /// null, so a tap does nothing.
    /// </summary>
    private bool isRegularReady, isPassReady, isPassClaimed, isPassActive;
    private Action<int>? onRegularClaimClicked, onPassClaimClicked;

    public KitButton regularBtn => regular.Button;
    public KitButton passBtn => pass.Button;

    protected override void OnCreate()
    {
        regularBtn.Clicked += () =>
        {
            if (isRegularReady) onRegularClaimClicked?.Invoke(rewardIndex);
        };
        passBtn.Clicked += () =>
        {
            // Without the pass an unclaimed card reports a tap even when it is not ready, so the
            // receiver must tell a claim from a wish to buy.
            if (!isPassClaimed && (isPassReady || !isPassActive)) onPassClaimClicked?.Invoke(rewardIndex);
        };
    }

    public void Setup(int step, EventPassSO so, int value, bool isRegularClaimed, bool isPassClaimed, bool isRegularReady, bool isPassReady, bool isPassActive,
        Action<int> onRegular, Action<int> onPass)
    {
        (rewardIndex, onRegularClaimClicked, onPassClaimClicked) = (step, onRegular, onPass);
        (this.isRegularReady, this.isPassReady, this.isPassClaimed, this.isPassActive) = (isRegularReady, isPassReady, isPassClaimed, isPassActive);
        // The step must be a valid index here, or this throws; only its neighbours may be missing.
        var entry = so.rewards[step];
        regularBtn.Object.Name = $"TakeFree{step + 1}";
        passBtn.Object.Name = $"TakePass{step + 1}";
        var isReached = value >= entry.targetCurrencyValue;
        Show(regular, entry, entry.Amount, isReached, isRegularClaimed, isRegularReady);
        Show(pass, entry, entry.GetPassRewardAmount(so.rewardPassMultiplier), isReached, isPassClaimed, isPassReady);
        regularBtn.Interactable = isRegularReady;
        passBtn.Interactable = isPassReady || !isPassActive && !isPassClaimed; // a tap without the pass offers it
        passLockObject.Visible = !isPassActive;

        // A neighbour outside the list counts as 0: the first step then fills from zero, and the
        // last gets an empty end half, which is hidden anyway.
        int Target(int i) => so.GetReward(i)?.targetCurrencyValue ?? 0;
        var start = GetStartProgress(value, Target(step - 1), Target(step));
        startSlider.SetWithoutNotify(start);
        endSlider.Visible = step + 1 < so.rewards.Count;
        endSlider.SetWithoutNotify(GetEndProgress(value, Target(step), Target(step + 1)));
        pointYellow.Visible = start >= 1f;
        pointGray.Visible = start < 1f;
        pointText.Text = entry.targetCurrencyValue > 0 ? entry.targetCurrencyValue.ToUnitString() : "";
    }

    /// <summary>
    /// Claimed goes before reached in the choice of plate. Reached depends on the balance alone,
    /// while glow and breathing follow isReady. Both outcomes are set each time, so nothing lingers
    /// from an earlier Setup.
    /// </summary>
    private static void Show(Side side, EventPassRewardEntry entry, int amount, bool isReached, bool isClaimed, bool isReady)
    {
        side.Plate.Sprite = isClaimed ? "inset" : isReached ? side.BrightSprite : "button-purple";
        side.Icon.Sprite = entry.reward?.item?.icon ?? "";
        side.Text.Text = OfferRewards.AmountText(amount);
        side.Icon.Alpha = side.Text.Alpha = isClaimed ? 0.5f : 1f;
        side.Check.Visible = isClaimed;
        side.Glow.Visible = isReady;
        side.Anim.SetBool("breath", isReady);
    }

    /// <summary>The upper half begins in the middle between this step and the one before.</summary>
    public static float GetStartProgress(int value, int previous, int target)
    {
        if (target <= 0) return 0f;
        var middle = previous > 0 ? Middle(previous, target) : 0;
        // With steps at 100 and 200 the middle is 150, so a balance of 175 gives 25 / 50 = 0.5. If
        // the targets do not rise, the middle is not below the target; the half is then empty or
        // full, which avoids dividing by zero.
        return middle >= target ? value < target ? 0f : 1f : Math.Clamp((value - middle) / (float)(target - middle), 0f, 1f);
    }

    public static float GetEndProgress(int value, int target, int next)
    {
        if (target <= 0 || target >= next) return 0f;
        var middle = Middle(target, next);
        // From 100 to 200, a balance of 125 gives 25 / 50 = 0.5. At 150 this half is full, just
        // where the next slot's start half begins.
        return target >= middle ? value < middle ? 0f : 1f : Math.Clamp((value - target) / (float)(middle - target), 0f, 1f);
    }

    /// <summary>
    /// MathF.Round takes halves to the even number: a gap of 3 adds 2, but a gap of 1 adds 0. The
    /// middle then equals the lower step, the case that GetEndProgress catches.
    /// </summary>
    private static int Middle(int from, int to) => from + (int)MathF.Round((to - from) * 0.5f);

    public void PlayRegularClaimFeedback() => Play(regular);
    public void PlayPassClaimFeedback() => Play(pass);

    private static void Play(Side side)
    {
        side.Anim.SetTrigger(AnimatorHashHolder.PopHash);
        side.Part.Play();
        AudioManager.Instance?.Play("itemupgrade");
    }
}
