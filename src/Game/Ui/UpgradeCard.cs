namespace Korvane.Game.Ui;

/// <summary>A quiet face whatever its state: the price on it says whether it can be bought.</summary>
public class UpgradeCard : KitButton
{
    protected override string FaceSprite(bool isDown) => isDown ? "button-purple-down" : "button-purple";
}
