namespace Korvane.Game.Shop;

/// <summary>A full window in the place of the store. It keeps every tap from what lies behind.</summary>
public static class StandIn
{
    private const float ButtonPitch = 210f, Head = 760f, FadeDuration = 0.3f;
    private static Canvas? _canvas;

    public static void Show(string icon, string title, string text, params ReadOnlySpan<(string Text, Look Look, Action Then)> choices)
    {
        _canvas.Live()?.Object.Destroy();
        var canvas = _canvas = Kit.Canvas("Stand-in", order: 900);
        canvas.Object.IsKept = true;
        var dim = canvas.Dim(0.94f);
        var height = Head + choices.Length * ButtonPitch + 30f;
        var body = canvas.Block("panel", 1140f, height, "Body");
        body.Ribbon(title, 940f).At(Dock.Top, 0f, -8f);
        body.Rays(640f).At(Dock.Top, 0f, -330f);
        body.Icon(icon, 270f).At(Dock.Top, 0f, -330f);
        body.Text(text, TextSize.Body, Kit.Soft, wrapAt: 980f, name: "What").At(Dock.Top, 0f, -590f);
        var y = -Head - 70f;
        foreach (var (caption, look, then) in choices)
        {
            body.MainButton(caption, caption, look, () =>
            {
                _canvas = null;
                body.Visible = false;
                // Still in the way of a second tap, which would meet whatever lies behind.
                Tween.Fade(dim, 0f, FadeDuration).InRealTime().WhenDone(canvas.Object.Destroy);
                then();
            }, width: 800f, height: 170f).At(Dock.Top, 0f, y);
            y -= ButtonPitch;
        }
        body.Animated().SetTrigger("come");
    }
}
