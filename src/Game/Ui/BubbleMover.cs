namespace Korvane.Game.Ui;

/// <summary>A bubble with something in it. It bursts once.</summary>
public class BubbleControl : Component
{
    private const float RestsFor = 5f;

    public required UiNode icon;
    public required UiBurst explosionParticle;

    public void Explode()
    {
        icon.Visible = false;
        explosionParticle.Play();
        Invoke(nameof(Leave), Leave, RestsFor);
    }

    private void Leave() => Object.Destroy();
}

/// <summary>Flies bubbles on a bow from one place to another. Either may be a thing in the world or in the interface.</summary>
public class BubbleMover : Component
{
    public required Func<UiNode, BubbleControl> bubbleTemplate;
    public required UiNode bubbleParent;

    // Canvas units that the middle of the way lies aside, and by how much that varies.
    public float parabolaHeight = 200f, parabolaWidth = 200f, randomOffset = 100f;

    /// <summary>Flights a second.</summary>
    public float bubbleMoveSpeed = 1.5f;

    /// <summary>A flight for the caller to run; it ends with the burst.</summary>
    public IEnumerator<Wait> MoveBubble(Transform overrideSpawn, Transform target)
    {
        var bubble = bubbleTemplate(bubbleParent);
        var node = bubble.Get<UiNode>()!;
        var start = PlaceOf(overrideSpawn);
        var end = PlaceOf(target);
        var mid = GetMidPoint(start, end);
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta * bubbleMoveSpeed);
            node.Position = Vector2.Lerp(Vector2.Lerp(start, mid, t), Vector2.Lerp(mid, end, t), t);
            yield return Wait.NextFrame;
        }
        node.Position = end;
        bubble.Explode();
    }

    private static Vector2 PlaceOf(Transform thing) => thing.Object.Get<UiNode>()?.CanvasPosition ?? thing.Position.WorldToCanvasPoint();

    /// <summary>Out of the straight way, towards the side and the height of the end.</summary>
    public Vector2 GetMidPoint(Vector2 start, Vector2 end)
    {
        var aside = new Vector2(end.X >= start.X ? parabolaWidth : -parabolaWidth, end.Y >= start.Y ? parabolaHeight : -parabolaHeight);
        var (ry, rx) = (Rand.Range(-randomOffset, randomOffset), Rand.Range(-randomOffset, randomOffset));
        return (start + end) * 0.5f + aside + new Vector2(rx, ry);
    }
}
