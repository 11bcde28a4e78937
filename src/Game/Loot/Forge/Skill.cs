/*
 * Shows the summed stats of the forge on a set of bars. SetValues asks Owned.Forge for the total
 * of each bar, moves the bar there through AddValue, which fires the animation, and then writes
 * label and slider against MostNow. The numbers shown can be read back by stat type.
 */
namespace Korvane.Game.Loot.Forge;

/// <summary>The bars that show what all worn pieces give together.</summary>
public class Skill : Component
{
    public sealed record StatBar(StatType EffectType, string prefix, string suffix, Label valueText, Slider? slider, Animator? barAnimator)
    {
        public float Value { get; private set; }

        public void SetValue(float value)
        {
            Value = Math.Max(0f, value);
            SetText();
        }

        public void SetText() => valueText.Text = $"{prefix} {Value.ToUnitString()} {suffix}";

        /// <summary>
        /// Changes only the label and the slider; Value stays as it is.
        /// </summary>
        public void SetText(float value, float most)
        {
            value = Math.Max(0f, value);
            valueText.Text = $"{prefix} {value.ToUnitString()}/{most.ToUnitString()} {suffix}";
            slider?.Value = value / most;
        }

        public void AddValue(float amount)
        {
            Value = Math.Max(0f, Value + amount);
            if (amount != 0f) barAnimator?.SetTrigger(amount > 0f ? AnimatorHashHolder.IncreaseHash : "decrease");
        }
    }

    public required StatBar[] statBars;

    /// <summary>A bar pops when its value has changed.</summary>
    public void SetValues()
    {
        foreach (var bar in statBars)
        {
            // The difference tells AddValue the direction: from 5 to 8 it is 3 and fires the
            // increase, while an equal value gives 0 and no animation.
            bar.AddValue(Owned.Forge.GetStatValue(bar.EffectType) - bar.Value);
            bar.SetText(bar.Value, Owned.Forge.MostNow(bar.EffectType));
        }
    }

    public StatBar? GetStatBar(StatType type) => Array.Find(statBars, b => b.EffectType == type);
    public float GetValue(StatType type) => GetStatBar(type)?.Value ?? 0f;
}
