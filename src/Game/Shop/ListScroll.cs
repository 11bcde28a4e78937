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
        var view = list.LocalRect.Size.Y;
        var range = list.Content.Size.Y - view;
        // The entries hang from the upper edge of the content.
        var target = range <= 0f ? 1f : 1f - Math.Clamp(-entry.Position.Y - view * 0.5f, 0f, range) / range;
        var from = list.Scroll.NormalizedY;
        for (var t = 0f; t < 1f && seconds > 0f; t += Time.RealDelta / seconds)
        {
            list.Scroll.NormalizedY = from + (target - from) * t * t * (3f - 2f * t);
            yield return Wait.NextFrame;
        }
        list.Scroll.NormalizedY = target;
    }
}
