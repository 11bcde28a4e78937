namespace Korvane.Game.Menu;

/// <summary>What Escape does: it leaves the topmost thing that can be left, and never touches what lies behind it.</summary>
public static class BackKey
{
    /// <summary>False when nothing is open.</summary>
    public static bool Press()
    {
        if (UiSystem.Find("TAP TO CONTINUE") is { IsCovered: false })
        {
            Pointer.WasPressed = true; // as a tap anywhere does
            return true;
        }
        for (var i = UiSystem.Drawn.Count - 1; i >= 0; i--)
        {
            var node = UiSystem.Drawn[i];
            if (!Leaves(node) || node.Object.GetInParents<Button>() is not { IsUsable: true } button
                || UiSystem.PointOn(button.Node) is not { IsCovered: false }) continue;
            button.Click();
            return true;
        }
        return false;
    }

    /// <summary>By the sign on it, or an area that closes when it is tapped.</summary>
    private static bool Leaves(UiNode node) => node is Picture { Sprite: "close" or "back" } || node.Object.Name is "Close" or "Outside" or "Cancel";
}
