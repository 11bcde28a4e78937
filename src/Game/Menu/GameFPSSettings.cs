/*
 * Turns the slider into a frame rate with three steps: a moved value is snapped, saved and
 * applied. Enabling the component applies the saved step, or the default when none is saved.
 */
using System.Globalization;

namespace Korvane.Game.Menu;

/// <summary>The player chooses 30, 45 or 60 pictures a second: the left, the middle and the right of a slider.</summary>
public class GameFPSSettings : Component
{
    private const string SliderValueSaveKey = "GameFPSSettings.SliderValue";

    public required Slider sliderFps;
    public required Label fpsText;
    public float defaultSliderValue = 1f;

    protected override void OnEnable()
    {
        sliderFps.Changed += OnSliderValueChanged;
        ApplyFrameRateForSliderValue(SnapSliderValue(SavePrefs.GetFloat(SliderValueSaveKey, defaultSliderValue)));
    }

    protected override void OnDisable() => sliderFps.Changed -= OnSliderValueChanged;

    public static float SnapSliderValue(float value) => value switch { <= 0.25f => 0f, >= 0.75f => 1f, _ => 0.5f };

    private void OnSliderValueChanged(float value)
    {
        value = SnapSliderValue(value);
        SavePrefs.SetFloat(SliderValueSaveKey, value);
        ApplyFrameRateForSliderValue(value);
    }

    private void ApplyFrameRateForSliderValue(float snapped)
    {
        // Moves the handle onto its step without raising Changed, which would lead back into this
        // method.
        sliderFps.SetWithoutNotify(snapped);
        // The middle step, 0.5, gives 30 + 15 = 45.
        Graphics.TargetFrameRate = 30 + (int)(snapped * 30f);
        fpsText.Text = string.Create(CultureInfo.InvariantCulture, $"FPS: {Graphics.TargetFrameRate}");
    }
}
