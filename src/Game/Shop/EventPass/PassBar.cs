namespace Korvane.Game.Shop;

/// <summary>A bar that leads to the next step of the event pass.</summary>
public sealed record PassBar(Slider Bar, Label ValueText, Label StepText)
{
    /// <summary>The next step's number from 1, and how far it is: from the last step, or from nothing.</summary>
    public static (int Step, int Value, int Target) Of(EventPassSO? pass, int value, bool isWithinStep)
    {
        var steps = pass?.rewards.Count ?? 0;
        for (var i = 0; i < steps; i++)
        {
            var target = pass!.rewards[i].targetCurrencyValue;
            if (target <= value) continue;
            var from = isWithinStep && i > 0 ? pass.rewards[i - 1].targetCurrencyValue : 0;
            return (i + 1, Math.Clamp(value - from, 0, target - from), target - from);
        }
        var last = steps > 0 ? pass!.rewards[^1].targetCurrencyValue : 0;
        return (steps, last, last);
    }

    public void Show(EventPassSO? pass, int value, bool isWithinStep)
    {
        var (step, part, target) = Of(pass, value, isWithinStep);
        Bar.SetWithoutNotify(target > 0 ? (float)part / target : 1f);
        ValueText.Text = $"{part.ToUnitString()}/{target.ToUnitString()}";
        StepText.Text = step.ToUnitString();
    }
}
