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
        if (SloteHandler.Instance is { IsActive: true } talent)
        {
            talent.ClosePanel(); // a tap beside its card does it, too
            return true;
        }
        // Every page leads back to the fight.
        return BottomMenu.Instance is { CurrentTabIndex: not InGameUIMenuController.FightMenuIndex } tabs
            && tabs.GetButton(InGameUIMenuController.FightMenuIndex) is { IsUsable: true } fight && TapIfFree(fight.Node);
    }

    /// <summary>A key does what the button does that the player could tap now, and nothing behind an open window.</summary>
    public static bool TapIfFree(string name) => UiSystem.Find(name) is { } found && TapIfFree(found.Node);

    private static bool TapIfFree(UiNode node)
    {
        if (UiSystem.PointOn(node) is not { IsCovered: false }) return false;
        node.Object.GetInParents<Button>()?.Click();
        return true;
    }

    /// <summary>By the sign on it, or an area that closes when it is tapped.</summary>
    private static bool Leaves(UiNode node) =>
        node is Picture { Sprite: "close" or "back" } || node.Object.Name is "Close" or "Outside" or "Cancel" or "TakeCards";
}
