namespace Korvane.Game.Shop;

/// <summary>Brings an entry of a list to the middle of its view, as near as the ends of the list allow.</summary>
public static class ListScroll
{
    /// <summary>A routine. The list may have been built in this frame: its entries have their places in the next.</summary>
    public static IEnumerator<Wait> To(KitList list, UiNode entry, float seconds)
    {
        yield return Wait.NextFrame;
        list.LayoutNow();
        if (entry.IsDestroyed) yield break;
        var (view, content) = (list.LocalRect.Size, list.Content.LocalRect.Size);
        // The entries hang from the upper left corner of the content.
        var target = new Vector2(Part(entry.Position.X, view.X, content.X), 1f - Part(-entry.Position.Y, view.Y, content.Y));
        var from = list.Scroll.Normalized;
        for (var t = 0f; t < 1f && seconds > 0f; t += Time.RealDelta / seconds)
        {
            list.Scroll.Normalized = from + (target - from) * t * t * (3f - 2f * t);
            yield return Wait.NextFrame;
        }
        list.Scroll.Normalized = target;

        static float Part(float middle, float view, float content) => content <= view ? 0f
            : Math.Clamp(middle - view * 0.5f, 0f, content - view) / (content - view);
    }
}
