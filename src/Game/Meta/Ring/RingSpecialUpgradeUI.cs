using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>What the completion of a tier brings: a row in the list of the ring tab.</summary>
public class RingSpecialUpgradeUI : Component
{
    /// <summary>Bears the name of the effect.</summary>
    public required Picture icon;
    public required Label valueText, descriptionText, ringTierText;
    public Colour lockColor = Kit.Soft, unlockColor = Colour.White;
    public required UiNode unlockObject, lockObject;
    public Animator? animator;

    public void Set(RingUpgradeSO.RingSpecialUpgrade specialUpgrade, int specialLevel, bool isUnlocked)
    {
        icon.Sprite = specialUpgrade.specialEffect.ToString();
        valueText.Text = specialUpgrade.ValueText;
        descriptionText.Text = specialUpgrade.specialDescription;
        descriptionText.Colour = isUnlocked ? unlockColor : lockColor;
        ringTierText.Text = string.Create(CultureInfo.InvariantCulture, $"T{Math.Max(specialLevel, 1)}");
        unlockObject.Visible = isUnlocked;
        lockObject.Visible = !isUnlocked;
    }

    public void PlayPop() => (animator ?? Get<Animator>())?.SetTrigger(AnimatorHashHolder.PopHash);
}
