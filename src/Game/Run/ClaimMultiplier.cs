/*
 * Finds reward rows by type and writes, counts up, tints, bounces or hides them, together with the
 * badges that show the run's multiplier. ResetCloseAll brings the block to rest with its rows
 * hidden; WritePrize then shows the rows that have a value, and AnimatePrize counts only a row
 * that is already visible. Callers pass in every value, and nothing here checks it against the
 * run. Tweens and the counting routine change the same labels and nodes, so methods that restart a
 * motion or clear the block first stop what may still be running.
 */
using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>One row of a reward block.</summary>
public sealed class RewardEndGame
{
    public required EndGameRewardType type;
    public required Label amount;

    /// <summary>The whole row.</summary>
    public required UiNode holder;
    public UiNode? holderMultiplier;
    public Label? bonusText;
}

/// <summary>
/// The block of reward rows on the panels at the end of a run. It shows what it is given and pays nothing.
/// All its motion is in real time: the fight stands still behind it.
/// </summary>
public class ClaimMultiplier : Component
{
    private const float CountingScale = 1.5f, BounceDuration = 0.35f, BounceOvershoot = 2f, GapDuration = 0.25f;
    private static readonly Colour DoubleLootAmountColor = new(178f / 255f, 241f / 255f, 31f / 255f);

    public UiNode? multiplierHolder;
    public Label? multiplierText;
    public List<RewardEndGame> rewardHolder = [];

    /// <summary>
    /// The colour each label had when first asked for, kept because tints overwrite the label's
    /// own.
    /// </summary>
    private readonly Dictionary<Label, Colour> _defaultColours = [];

    private RewardEndGame? Row(EndGameRewardType type) => rewardHolder.Find(r => r.type == type);

    private Colour DefaultColour(Label text)
    {
        // The first call for a label fixes its default, so it has to come before that label is
        // tinted.
        if (!_defaultColours.TryGetValue(text, out var colour)) _defaultColours[text] = colour = text.Colour;
        return colour;
    }

    public void ResetCloseAll()
    {
        // Counting stops first, or a running count would go on writing to rows that are being
        // reset.
        StopAllRoutines();
        Show(multiplierHolder, false);
        foreach (var row in rewardHolder)
        {
            row.holder.Visible = false;
            Show(row.holderMultiplier, false);
            // Killing a tween leaves its value wherever it had got to, so offset, colour and scale
            // are put back by hand.
            Tween.KillAll(row.holder);
            row.holder.Motion = UiMotion.None;
            Tween.KillAll(row.amount);
            row.amount.Colour = DefaultColour(row.amount);
            row.amount.Transform.LocalScale = Vector3.One;
        }
    }

    /// <summary>Writes and shows a row; 0 leaves it as it is.</summary>
    public void WritePrize(EndGameRewardType type, float value)
    {
        if (value == 0f || Row(type) is not { } row) return;
        row.amount.Text = FormatClaimValue(value);
        row.holder.Visible = true;
    }

    public void HidePrize(EndGameRewardType type)
    {
        if (Row(type) is not { } row) return;
        // The gap is closed while the row is still visible, since CloseGap needs to find it among
        // the shown rows to know who stands left and right of it.
        if (row.holder.Visible) CloseGap(row);
        row.holder.Visible = false;
        Show(row.holderMultiplier, false);
    }

    /// <summary>The layout moves the neighbours at once; they are seen gliding there.</summary>
    private void CloseGap(RewardEndGame leaving)
    {
        if (Get<LayoutGroup>() is not { } line) return;
        var shown = rewardHolder.FindAll(r => r.holder.Visible);
        if (line.Columns > 0 && shown.Count > line.Columns) return; // some change their line
        // In a centred line each neighbour shifts by half a cell and half a gap: with 200 wide
        // rows and 16 spacing that is 108. Rows after the leaving one start at +108, those before
        // it at -108, and both glide to 0.
        var half = (leaving.holder.Size.X + line.Spacing.X) * 0.5f;
        var at = shown.IndexOf(leaving);
        for (var i = 0; i < shown.Count; i++)
        {
            if (i == at) continue;
            var holder = shown[i].holder;
            Tween.Number(i > at ? half : -half, 0f, GapDuration, x => holder.Motion = UiMotion.Moved(x, 0f), holder).With(Ease.OutCubic).InRealTime();
        }
    }

    /// <summary>
    /// Changes the text alone; a hidden row stays hidden.
    /// </summary>
    public void SetPrizeAmount(EndGameRewardType type, float value)
    {
        if (Row(type) is { } row) row.amount.Text = FormatClaimValue(value);
    }

    public void BouncePrizeFrame(EndGameRewardType type, float punchScale)
    {
        if (Row(type) is not { } row) return;
        // An unfinished punch is completed first, so the new one starts from the resting scale and
        // quick repeats do not add up.
        Tween.KillAll(row.holder.Transform, complete: true);
        Tween.PunchScale(row.holder.Transform, punchScale, 0.14f).InRealTime();
    }

    public void BlinkPrizeAmount(EndGameRewardType type, float duration)
    {
        if (Row(type) is not { } row) return;
        // Looked up before the tint below, so that the tint can't be stored as the default.
        var colour = DefaultColour(row.amount);
        Tween.KillAll(row.amount);
        row.amount.Colour = DoubleLootAmountColor;
        Tween.Colour(row.amount, colour, Math.Max(0.01f, duration)).InRealTime();
    }

    /// <summary>Counts a shown row up. A row with nothing to show is hidden.</summary>
    public Routine? AnimatePrize(EndGameRewardType type, float from, float to, float duration, bool highlight)
    {
        if (Row(type) is not { } row) return null;
        if (from <= 0f && to <= 0f)
        {
            HidePrize(type);
            return null;
        }
        // Null also means that no count runs because the block is inactive or the row hidden; the
        // text is then left unchanged.
        return IsActiveAndEnabled && row.holder.Visible ? StartRoutine(CountUp(row.amount, from, to, Math.Max(0.01f, duration), highlight)) : null;
    }

    private IEnumerator<Wait> CountUp(Label text, float from, float to, float duration, bool highlight)
    {
        var colour = highlight ? DoubleLootAmountColor : DefaultColour(text);
        text.Transform.LocalScale = new Vector3(CountingScale);
        text.Colour = colour;
        for (var elapsed = 0f; elapsed < duration; elapsed += Time.RealDelta)
        {
            text.Text = FormatClaimValue(Geometry.Lerp(from, to, elapsed / duration));
            yield return default;
        }
        // The loop ends before it reaches the full duration, so the exact final value is written
        // here. A highlight colour stays on after the count.
        text.Text = FormatClaimValue(to);
        text.Transform.LocalScale = Vector3.One;
    }

    /// <summary>Writes the run's multiplier over the block and on its rows; up to 1 it stays hidden.</summary>
    public void WriteMultiplier(float multiplier, params ReadOnlySpan<EndGameRewardType> excluded)
    {
        var text = FormatMultiplierValue(multiplier);
        Show(multiplierHolder, multiplier > 1f);
        multiplierText?.Text = $"X{text} REWARD MULTIPLIER";
        foreach (var row in rewardHolder)
        {
            // Excluded rows keep their badge hidden, though its text is still written below.
            Show(row.holderMultiplier, multiplier > 1f && !excluded.Contains(row.type));
            if (row.bonusText is not { } bonus) continue;
            bonus.Text = $"x{text} Bonus";
            bonus.Brief = $"x{text}";
        }
    }

    private static void Show(UiNode? badge, bool isShown)
    {
        if (badge is null) return;
        // An earlier pop is stopped so that it can't go on scaling a badge that is now hidden or
        // starting again from zero.
        Tween.KillAll(badge.Transform);
        badge.Visible = isShown;
        badge.Transform.LocalScale = isShown ? Vector3.Zero : Vector3.One;
        if (isShown) Tween.Scale(badge.Transform, 1f, BounceDuration).With(Ease.OutBack, BounceOvershoot).InRealTime();
    }

    /// <summary>The row's icon, where rewards fly from and to.</summary>
    public UiNode? GetRewardIcon(EndGameRewardType type) =>
        Row(type) is not { } row ? Get<UiNode>() : row.holder.Object.FindChild("ItemIcon")?.Get<UiNode>() ?? row.holder;

    /// <summary>On the canvas.</summary>
    public Vector3 GetRewardPosition(EndGameRewardType type) => new(GetRewardIcon(type)?.CanvasPosition ?? default, 0f);

    /// <summary>
    /// Halves round to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    public static string FormatClaimValue(float value) => ((int)MathF.Round(value)).ToUnitString();

    /// <summary>
    /// Whole values lose the decimal: 2 gives "2", 1.5 gives "1.5", with a point in every language.
    /// </summary>
    public static string FormatMultiplierValue(float value) =>
        value.ToString(Geometry.Approximately(value, MathF.Round(value)) ? "0" : "0.0", CultureInfo.InvariantCulture);
}
