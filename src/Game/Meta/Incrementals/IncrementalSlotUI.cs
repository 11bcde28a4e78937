namespace Korvane.Game.Meta;

/// <summary>One upgrade as the menu shows it.</summary>
public class IncrementalSlotUI
{
    public required int id;
    public required KitButton button;
    public Picture? glowImage, sliderFillColor, icon;
    public Slider? slider;
    public Label? titleText, priceText, levelText, valueText, mergeDamageText, progressText;
    public UiBurst? particle;

    /// <summary>Shown while the next purchase is a great one.</summary>
    public UiNode? mergeBG;

    /// <summary>Sprites of the filled part.</summary>
    public string regularSliderColor = "fill-blue", mergeSliderColor = "fill-gold";
}
