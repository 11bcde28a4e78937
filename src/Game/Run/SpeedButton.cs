namespace Korvane.Game.Run;

/// <summary>Writes the chosen speed on its button and paints it gold while it is fast.</summary>
public class SpeedButton : Component
{
    public required KitButton button;
    public required GameSpeedController speed;

    private float _shown;

    protected override void Update()
    {
        if (_shown == speed.GameplaySpeedMultiplier) return;
        _shown = speed.GameplaySpeedMultiplier;
        button.Text = _shown switch { >= 3f => "3x", > 1f => "2x", _ => "1x" };
        button.IsChosen = _shown > 1f;
    }
}
