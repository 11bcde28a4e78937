/*
 * Fills one stat row with its present and next value, and pulses the present value when a star is
 * gained. Set shows the row and, on its first call, remembers the label's resting colour.
 * PlayUpgradeFeedback brings the label back to that colour after its green blinks.
 */
namespace Korvane.Game.Meta;

/// <summary>A stat of the ring: what it gives now, and with the next star.</summary>
public sealed class RingStatUI
{
    private Colour? _usual;
    private Tween? _feedback;

    public required UiNode root;
    public required Label nameText, currentValueText, nextLevelValueText;
    public UiBurst? particle;

    public void Set(string statName, float currentValue, float nextLevelValue, string prefix, string suffix)
    {
        SetActive(true);
        _usual ??= currentValueText.Colour;
        nameText.Text = statName;
        currentValueText.Text = prefix + currentValue.ToUnitString() + suffix;
        nextLevelValueText.Text = prefix + nextLevelValue.ToUnitString() + suffix;
    }

    public void SetActive(bool isActive) => root.Visible = isActive;

    public void PlayUpgradeFeedback()
    {
        if (!root.Object.ActiveInHierarchy) return;
        // A pulse cut short would leave the label scaled or green, so both are put back before the
        // next begins.
        _feedback?.Kill();
        var (usual, text, transform) = (_usual ?? currentValueText.Colour, currentValueText, currentValueText.Transform);
        transform.LocalScale = Vector3.One;
        text.Colour = usual;
        particle?.Play();
        // Grow for 0.1, shrink for 0.12, then three blinks of 0.15 + 0.08: 0.91 real seconds in
        // all.
        _feedback = Tween.Sequence(
            () => Tween.Scale(transform, 2.5f, 0.1f).With(Ease.OutBack),
            () => Tween.Scale(transform, 1f, 0.12f).With(Ease.OutSine),
            Green, Back, Green, Back, Green, Back).InRealTime();

        Tween Green() => Tween.Colour(text, new Colour(0f, 1f, 0f), 0.15f);
        Tween Back() => Tween.Colour(text, usual, 0.08f);
    }
}
