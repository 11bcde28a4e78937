namespace Korvane.Game.Run;

/// <summary>The cover between scenes and runs. It covers the start too, until the first screen is ready.</summary>
public static class LoadingCover
{
    private const int Order = 800, TransitionOrder = 810;

    private static readonly UiClip
        Cover = new("cover", 0.3f, static t => UiMotion.Sized(1f, t)) { HoldsEnd = true, Brings = true },
        Reveal = new("reveal", 0.35f, static t => t >= 1f ? UiMotions.Away : UiMotion.Sized(1f, 1f - t)) { HoldsEnd = true },
        Gone = new("gone", 0f, static _ => UiMotions.Away) { HoldsEnd = true };

    public static void Build()
    {
        BuildCover();
        Scene.Build(static () =>
        {
            var canvas = Kit.Screen("Transition", TransitionOrder);
            var spotlight = canvas.Child("Spotlight", new Picture { Sprite = "white", Colour = 0x160C3A, BlocksPointer = true });
            var iris = spotlight.Child("Iris", new Picture { Sprite = "spotlight", Colour = 0x160C3A });
            spotlight.Visible = false;
            return canvas.Object.Add(new Transition { spotlight = spotlight, iris = iris });
        });
    }

    private static void BuildCover() => Scene.Build(static () =>
    {
        var canvas = Kit.Canvas("Loading", Order);
        canvas.Object.IsKept = true;
        var cover = canvas.Group("Cover").Filling();
        cover.Dim(1f);
        cover.Icon("fight", 420f).Animated().SetBool("breath", true);
        cover.Text("KORVANE", TextSize.Title).At(Dock.Center, 0f, -330f);
        var animator = cover.Object.Add(new Animator { Motions = new Motions(MotionOf), UsesRealTime = true });
        animator.SetBool(LoadingPanelHandler.IsOnHash, true);
        return canvas.Object.Add(new LoadingPanelHandler { loadingPanelAnim = animator });

        // Behind the closed spotlight it goes at once, or it would still be fading over the fighter whom the light finds.
        static Clip MotionOf(Animator animator) =>
            animator.GetBool(LoadingPanelHandler.IsOnHash) ? Cover : Transition.Instance is { IsClosed: true } ? Gone : Reveal;
    });
}
