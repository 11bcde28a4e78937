namespace Korvane.Game.Ui;

/// <summary>The dot on a menu button that says that something waits there.</summary>
public class AllertController : Component
{
    public static void RefreshAllForSoftRestart() { }
}
