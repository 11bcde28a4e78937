using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>The level of the run as a number in the star of the power bar.</summary>
public class LevelStar : Component
{
    public required PowerBarBehaviour powerBar;
    public required Label text;

    /// <summary>Of one digit, and of two: with their outline they would hide the star.</summary>
    private const float Large = 56f, Small = 42f;

    private int _shown;

    protected override void Update()
    {
        if (_shown == powerBar.GetLevel + 1) return;
        _shown = powerBar.GetLevel + 1;
        text.Text = _shown.ToString(CultureInfo.InvariantCulture);
        text.TextSize = _shown < 10 ? Large : Small;
    }
}
