namespace Korvane.Game.Shop;

/// <summary>A full window in the place of an advertisement or the store. It keeps every tap from what lies behind.</summary>
public static class StandIn
{
    private static Canvas? _canvas;

    public static bool IsOpen => _canvas.Live() is not null;

    public static void Show(string title, string text, params ReadOnlySpan<(string Text, Look Look, Action Then)> choices)
    {
        _canvas.Live()?.Object.Destroy();
        var canvas = _canvas = Kit.Canvas("Stand-in", order: 900);
        canvas.Object.IsKept = true;
        canvas.Dim(0.96f);
        canvas.Text(title, TextSize.Title).At(Dock.Center, 0f, 620f);
        canvas.Text(text, TextSize.Body, Kit.Soft, wrapAt: 1000f).At(Dock.Center, 0f, 380f);
        var y = 60f;
        foreach (var (caption, look, then) in choices)
        {
            canvas.MainButton(caption, caption, look, () =>
            {
                _canvas = null;
                canvas.Object.Destroy();
                then();
            }, width: 800f).At(Dock.Center, 0f, y);
            y -= 230f;
        }
    }
}
