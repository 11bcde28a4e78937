/*
 * Keeps the slider, the render scale and its label in agreement through ApplyStep, which runs once
 * with the saved step on creation and again at each move of the slider, after which the step is
 * saved.
 */
using System.Globalization;

namespace Korvane.Game.Menu;

/// <summary>How finely the world is drawn, in steps from a fifth to the whole.</summary>
public class ResolutionQualitySetting : Component
{
    private const string StepKey = "ResolutionQualityStep";
    private const int MaxStep = 20;
    private const float MinScale = 0.2f, MaxScale = 1f;

    public required Slider resolutionQualitySlider;
    public required Label resolutionQualityText;

    protected override void OnCreate()
    {
        (resolutionQualitySlider.Max, resolutionQualitySlider.WholeNumbers) = (MaxStep, true);
        // With nothing saved, the highest step gives the full scale.
        ApplyStep(SavePrefs.GetInt(StepKey, MaxStep));
    }

    protected override void OnEnable() => resolutionQualitySlider.Changed += OnSliderValueChanged;
    protected override void OnDisable() => resolutionQualitySlider.Changed -= OnSliderValueChanged;

    private void OnSliderValueChanged(float value)
    {
        ApplyStep((int)value);
        SavePrefs.SetInt(StepKey, (int)value);
    }

    private void ApplyStep(int step)
    {
        // Set first, because the scale is read from the slider's Part, and without notice, so that
        // loading does not save again. Part 0.5 gives 0.6 and 0.55 gives 0.64, and both read 0.6.
        resolutionQualitySlider.SetWithoutNotify(step);
        Graphics.RenderScale = Geometry.Lerp(MinScale, MaxScale, resolutionQualitySlider.Part);
        resolutionQualityText.Text = string.Create(CultureInfo.InvariantCulture, $"Quality: {Graphics.RenderScale:0.#}");
    }
}
