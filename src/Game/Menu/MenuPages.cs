using System.Globalization;

namespace Korvane.Game.Menu;

/// <summary>What the pages of the menu have in common.</summary>
public static class MenuPages
{
    /// <summary>Canvas order of what opens over a page: over the menu with its balances.</summary>
    public const int PopupOrder = -24;

    /// <summary>Height of a prize over the middle of the screen.</summary>
    public const float PrizeMiddle = 120f;

    /// <summary>Leads from a page back to the menu, below the balances at the right.</summary>
    public static KitButton CloseButton(this UiNode page, InGameUIMenuController menu) =>
        page.IconButton("Close", "close", look: Look.Alarm, tap: menu.CloseOverlay, size: 130f).At(Dock.TopRight, -122f, -290f)
            .Wide(Dock.TopRight, -116f, -268f);

    /// <summary>Lies over a page until a stage is won.</summary>
    public static UiNode LockCover(UiNode page, int stage)
    {
        var cover = page.Dim(0.9f);
        cover.Icon("lock", 240f).At(Dock.Center, 0f, 120f);
        cover.Text(string.Create(CultureInfo.InvariantCulture, $"WIN STAGE {stage} TO OPEN THIS"), TextSize.Name, Kit.Soft).At(Dock.Center, 0f, -100f);
        return cover;
    }

    /// <summary>In a wide window the prize stands at the left, and what is said about it at the right.</summary>
    public static readonly Vector2 WidePrize = new(0.26f, 0.5f), WideAbout = new(0.73f, 0.5f);

    /// <summary>What is said about a prize grows with its side of a wide window.</summary>
    public static UiNode LargeWhenWide(this UiNode about, float width) =>
        about.Shaped(n => n.Zoom = n.IsWide ? Math.Min(1.35f, (UiSystem.CanvasSize.X * (1f - WideAbout.X) - 30f) * 2f / width) : 1f);

    /// <summary>A panel that celebrates something. It waits hidden for "pop", and goes with "done".</summary>
    /// <param name="isAlone">Nothing is said about the prize: it stands in the middle of a wide window, too.</param>
    public static (UiNode Panel, Animator Animator) Prize(UiNode canvas, string name, uint rays, bool isAlone = false)
    {
        var panel = canvas.Group(name).Filling();
        panel.Dim(0.88f);
        panel.Rays(2600f, rays).At(Dock.Center, 0f, PrizeMiddle).Wide(isAlone ? Dock.Center : WidePrize, 0f, isAlone ? PrizeMiddle : 0f);
        panel.Motion = UiMotions.Away;
        var motions = UiMotions.Panel(startsHidden: true, new UiClip(AnimatorHashHolder.PopHash, 0.25f, static t => UiMotion.Sized(1f, t)) { Brings = true },
            UiMotions.Go(AnimatorHashHolder.DoneHash, 0.2f));
        panel.Text("TAP TO CONTINUE", TextSize.Body, Kit.Soft, name: "TapToContinue").At(Dock.Bottom, 0f, 330f).Wide(Dock.Bottom, 0f, 120f).Animated()
            .SetBool("breath", true);
        return (panel, panel.Object.Add(new Animator { Motions = motions, UsesRealTime = true }));
    }
}
