using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>The level of the run as a number in the star of the power bar.</summary>
public class LevelStar : Component
{
    public required PowerBarBehaviour powerBar;
    public required Label text;

    private int _shown;

    protected override void Update()
    {
        if (_shown == powerBar.GetLevel + 1) return;
        text.Text = (_shown = powerBar.GetLevel + 1).ToString(CultureInfo.InvariantCulture);
    }
}
