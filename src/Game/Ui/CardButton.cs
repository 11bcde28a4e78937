namespace Korvane.Game.Ui;

/// <summary>A card that answers presses but keeps its own face.</summary>
public class CardButton : KitButton
{
    protected override float HoverSize => 1.04f;
    protected override string FaceSprite(bool isDown) => "";
}
