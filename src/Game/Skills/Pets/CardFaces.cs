/*
 * Fills the picture of a skill card from its data: DrawSkillCard sets icon, name and rarity
 * colours, and PreviewSkillCard adds level, copies and the upgrade arrow. Initialize copies the
 * values once, so it has to be called again after the card changes.
 */
using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>The picture of a card in the colours of its rarity, as a draw shows it.</summary>
public class DrawSkillCard : Component
{
    public required Picture icon, background, topGradient, bottomGradient;
    public required Label nameTxt;

    /// <summary>Light behind the card.</summary>
    public Picture? halo;

    public virtual void Initialize(SkillCard card)
    {
        icon.Sprite = card.Skill.skillIcon;
        nameTxt.Text = card.Skill.skillName;
        var colour = card.Skill.rarity.rarityColor;
        background.Colour = colour;
        // The halo is optional, and without one the assignment is skipped.
        halo?.Colour = colour;
        topGradient.Colour = Colour.Lerp(colour, Colour.White, 0.35f);
        bottomGradient.Colour = Colour.Lerp(colour, Black, 0.5f);
    }

    internal static readonly Colour Black = new(0f, 0f, 0f);
}

/// <summary>A card with its level and the copies towards the next one.</summary>
public class PreviewSkillCard : DrawSkillCard
{
    public required Label levelTxt, cardCountTxt;
    public required Slider cardCountSlider;
    public required UiNode upgradeArrow;
    public string defaultSpriteFill = "fill-blue", filledSpriteFill = "fill-green";

    public override void Initialize(SkillCard card)
    {
        base.Initialize(card);
        var (count, need) = (card.CardCount, card.GetNeedCardCount());
        // At the highest level the bar counts as full whatever the copies.
        var isFull = card.IsMaxLevel || count >= need;
        levelTxt.Text = card.IsMaxLevel ? "MAX" : card.Level.ToString(CultureInfo.CurrentCulture);
        cardCountTxt.Text = card.IsMaxLevel ? "MAX" : $"{count}/{need}";
        // Dividing only when not full keeps a need of zero out of the division. With 3 of 10
        // copies the bar stands at 0.3; with 12 of 10 it stops at 1 while the text still reads
        // 12/10.
        cardCountSlider.Value = isFull ? 1f : (float)count / need;
        cardCountSlider.FillPicture!.Sprite = isFull ? filledSpriteFill : defaultSpriteFill;
        upgradeArrow.Visible = isFull && !card.IsMaxLevel;
    }
}
