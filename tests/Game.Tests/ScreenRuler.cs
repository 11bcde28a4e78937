/*
 * Measures the drawn nodes of the interface in canvas units and returns a sentence for each fault
 * found, so an empty list means the screen passed. Faults walks UiSystem.Drawn from the last cover
 * of the whole window onward, where a higher index lies further in front. Measure and Reach check
 * a label or a control alone, add faults to the shared list, and hand back what is visible as Seen
 * records. Those records are then compared in pairs, so a node dropped earlier takes no part in
 * overlaps. Nothing is kept between calls, and the layout must have settled before one.
 */
namespace Korvane.Tests;

/// <summary>Looks at the interface as it stands now, and names what a player could not read or reach.</summary>
public static class ScreenRuler
{
    /// <summary>Canvas units that neighbours may share: shadows and outlines do.</summary>
    private const float Touch = 14f;

    /// <summary>
    /// How many times the area of a node a cover must exceed to count as hiding it: a 100 by 50
    /// button needs one above 20000.
    /// </summary>
    private const float MuchLarger = 4f;

    /// <summary>Height of letters with their outline, as part of their own.</summary>
    private const float Outlined = 1.16f;

    /// <summary>
    /// Order is the index in UiSystem.Drawn, and Rect is only the part that the node's clip leaves
    /// visible.
    /// </summary>
    private sealed record Seen(UiNode Node, int Order, UiRect Rect);

    public static List<string> Faults()
    {
        var faults = new List<string>();
        var nodes = UiSystem.Drawn;
        var first = FirstInFront(nodes);
        // Canvas coordinates have their origin in the middle of the window, so it reaches half its
        // size to either side.
        var window = new UiRect(UiSystem.FullSize * -0.5f, UiSystem.FullSize * 0.5f);
        var (texts, controls) = (new List<Seen>(), new List<Seen>());
        for (var i = first; i < nodes.Count; i++)
        {
            var node = nodes[i];
            // Nodes still fading in or out are skipped, since they are not yet, or no longer, what
            // a player sees.
            if (node.CanvasAlpha < 0.3f || node.Motion.Alpha < 1f || IsPassing(node)) continue;
            if (node is Label { Characters.IsEmpty: false } label && Measure(label, i, nodes, window, faults) is { } text) texts.Add(text);
            if (node.Get<Control>() is { IsUsable: true } and not (ScrollView or OrbitArea) && node is Graphic) Reach(node, i, window, faults, controls);
        }
        for (var i = 0; i < texts.Count; i++)
            for (var j = i + 1; j < texts.Count; j++)
                if (Share(texts[i], texts[j])) faults.Add($"{Name(texts[i].Node)} and {Name(texts[j].Node)} are written over each other");
        for (var i = 0; i < controls.Count; i++)
        {
            for (var j = i + 1; j < controls.Count; j++)
                if (Share(controls[i], controls[j]) && !AreOne(controls[i].Node, controls[j].Node))
                    faults.Add($"{Name(controls[i].Node)} and {Name(controls[j].Node)} overlap");
            // Only text drawn before the control can be covered by it; a button's own caption is
            // exempt through AreOne.
            foreach (var text in texts)
                if (text.Order < controls[i].Order && Share(text, controls[i]) && !AreOne(text.Node, controls[i].Node))
                    faults.Add($"{Name(controls[i].Node)} lies over {Name(text.Node)}");
        }
        return faults;
    }

    /// <summary>What lies behind a cover of the whole window does not count.</summary>
    private static int FirstInFront(IReadOnlyList<UiNode> nodes)
    {
        for (var i = nodes.Count - 1; i >= 0; i--)
            if (nodes[i] is { BlocksPointer: true, CanvasAlpha: > 0.1f } cover && cover.CanvasRect.Size is var size && size.X >= UiSystem.FullSize.X - 1f
                && size.Y >= UiSystem.FullSize.Y - 1f) return i;
        return 0;
    }

    /// <summary>Numbers of a fight and toasts fly over everything and let each tap through; signs of the world go where it goes.</summary>
    private static bool IsPassing(UiNode node)
    {
        for (var at = node.Transform; at is not null; at = at.Parent)
        {
            if (at.Object.Get<WorldAnchor>() is not null) return true;
            if (at.Object.Get<Canvas>() is { } canvas) return !canvas.BranchTakesPointer;
        }
        return false;
    }

    /// <summary>
    /// Returns null for text with no glyphs, with under 4 units left in sight, or hidden; such text
    /// is neither judged nor compared.
    /// </summary>
    private static Seen? Measure(Label label, int order, IReadOnlyList<UiNode> nodes, in UiRect window, List<string> faults)
    {
        var text = label.Layout(label.LocalRect.Size);
        if (text.Glyphs.IsEmpty) return null;
        var middle = label.LocalRect.Center + new Vector2(label.TextOffset, 0f);
        // Capitals are lower than their line.
        var half = text.Size * new Vector2(0.5f, text.Lines > 1 ? 0.45f : 0.32f);
        var (low, high) = (Vector2.Transform(middle - half, label.ToCanvas), Vector2.Transform(middle + half, label.ToCanvas));
        var rect = new UiRect(Vector2.Min(low, high), Vector2.Max(low, high));
        var seen = label.Clip is { } clip ? rect.Cut(clip) : rect;
        if (seen.Size.X < 4f || seen.Size.Y < 4f || IsHidden(label, order, seen, nodes)) return null;
        var smallest = float.MaxValue;
        foreach (ref readonly var glyph in text.Glyphs) smallest = Math.Min(smallest, glyph.Size);
        // Both sides of the comparison below carry UiSystem.Scale, so it is made in pixels, with
        // 0.1 left for rounding.
        smallest *= label.FullZoom * UiSystem.Scale;
        for (var at = label.Transform; at is not null; at = at.Parent) smallest *= at.LocalScale.Y; // a motion passes, this stays
        if (smallest < UiSystem.LeastText * UiSystem.Scale - 0.1f) faults.Add($"{Name(label)} is {smallest:0.0} pixels high");
        if (!label.FitsNode && text.Size.X > label.LocalRect.Size.X + Touch)
            faults.Add($"{Name(label)} is {text.Size.X - label.LocalRect.Size.X:0} too wide for its place");
        if (label.Transform.Parent?.Object.Get<KitBar>() is { } bar && bar.Label == label && rect.Size.Y * Outlined > bar.Node.CanvasRect.Size.Y)
            faults.Add($"{Name(label)} is higher than its bar");
        // Text cut by its clip, as in a scrolled list, is not said to leave the window; uncut text
        // is.
        if (seen == rect && !Contains(window, rect)) faults.Add($"{Name(label)} leaves the window");
        return new Seen(label, order, seen);
    }

    /// <summary>
    /// Adds the control to the list only when a hit test finds it, so one that cannot be reached is
    /// not reported for overlaps as well.
    /// </summary>
    private static void Reach(UiNode node, int order, in UiRect window, List<string> faults, List<Seen> controls)
    {
        var rect = node.CanvasRect;
        var seen = node.Clip is { } clip ? rect.Cut(clip) : rect;
        if (seen.Size.X < 8f || seen.Size.Y < 8f || rect.Size.X >= window.Size.X - 1f) return;
        var isCut = seen != rect;
        if (!isCut && !Contains(window, rect)) faults.Add($"{Name(node)} leaves the window");
        if (IsHidden(node, order, seen, UiSystem.Drawn)) return;
        var control = node.Get<Control>();
        // Tries the middle first, then points to the left, right and at both ends of the height.
        // One that answers is enough, so a partly covered control still passes here.
        foreach (var part in (ReadOnlySpan<Vector2>)[new(0.5f), new(0.25f, 0.5f), new(0.75f, 0.5f), new(0.5f, 0.2f), new(0.5f, 0.8f)])
        {
            if (ControlAt(UiSystem.HitTest(seen.Min + seen.Size * part)) != control) continue;
            controls.Add(new Seen(node, order, seen));
            return;
        }
        if (!isCut) faults.Add($"{Name(node)} cannot be reached");
    }

    /// <summary>
    /// Climbs from the node that was hit to the nearest active control, because a hit may land on a
    /// picture or label inside a button. Scroll views and orbit areas are passed over.
    /// </summary>
    private static Control? ControlAt(UiNode? node)
    {
        for (var at = node?.Transform; at is not null; at = at.Parent)
            if (at.Object.Get<Control>() is { IsActiveAndEnabled: true } control and not (ScrollView or OrbitArea)) return control;
        return null;
    }

    /// <summary>Something solid and much larger lies over all of it, as a pop-up does; what is covered in part, or by its like, shall be told.</summary>
    private static bool IsHidden(UiNode node, int order, in UiRect seen, IReadOnlyList<UiNode> nodes)
    {
        // All three points along the middle line must be covered, though not necessarily by the
        // same node.
        foreach (var part in (ReadOnlySpan<float>)[0.1f, 0.5f, 0.9f])
            if (!IsHidden(node, order, seen.Min + seen.Size * new Vector2(part, 0.5f), nodes)) return false;
        return true;
    }

    /// <summary>
    /// Looks only at nodes in front of this one, and skips those inside it, since a node's own
    /// parts do not hide it.
    /// </summary>
    private static bool IsHidden(UiNode node, int order, Vector2 at, IReadOnlyList<UiNode> nodes)
    {
        for (var i = nodes.Count - 1; i > order; i--)
            if (nodes[i] is Picture { Sprite.Length: > 0, CanvasAlpha: > 0.6f } cover && (cover.BlocksPointer || cover.Get<Control>() is not null)
                && cover.CanvasRect.Contains(at)
                && (cover.Clip is not { } clip || clip.Contains(at)) && !IsIn(cover, node) && Area(cover) > MuchLarger * Area(node)) return true;
        return false;
    }

    private static float Area(UiNode node) => node.CanvasRect.Size.X * node.CanvasRect.Size.Y;

    /// <summary>
    /// The overlap must exceed Touch both ways: a strip 14 wide and 200 high is let through.
    /// </summary>
    private static bool Share(Seen a, Seen b)
    {
        var common = a.Rect.Cut(b.Rect).Size;
        return common.X > Touch && common.Y > Touch;
    }

    private static bool Contains(in UiRect window, in UiRect rect) =>
        rect.Min.X > window.Min.X - Touch && rect.Min.Y > window.Min.Y - Touch && rect.Max.X < window.Max.X + Touch && rect.Max.Y < window.Max.Y + Touch;

    private static bool AreOne(UiNode a, UiNode b) => IsIn(a, b) || IsIn(b, a);

    /// <summary>
    /// A node counts as inside itself, because the climb starts at its own transform.
    /// </summary>
    private static bool IsIn(UiNode inner, UiNode outer)
    {
        for (var at = inner.Transform; at is not null; at = at.Parent)
            if (at == outer.Transform) return true;
        return false;
    }

    private static string Name(UiNode node)
    {
        var owner = node.Transform.Parent?.Object.Name;
        return node is Label label ? $"\"{label.Text}\" ({owner})" : $"{node.Object.Name} ({owner})";
    }
}
