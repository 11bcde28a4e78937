/*
 * Leads the pointer to the controls, using the drawing order and matrices of the last layout.
 * Update finds the frontmost node that takes the pointer, climbs to its control, and then handles
 * hover, wheel, press, hold and release in that order. One control can be pressed while another,
 * such as a list around it, waits to take over as a drag. Find and PointOn use the same hit test
 * to choose a point where a node can be tapped.
 */
using System.Numerics;

namespace Korvane.Engine;

public static partial class UiSystem
{
    /// <summary>Canvas units that a finger may slip and still tap.</summary>
    private const float DragStart = 26f;

    /// <summary>Real seconds from a click to the press of the second one, where somebody clicks twice.</summary>
    private const double DoubleClick = 0.3;

    private static Control? _hovered, _pressed, _dragged, _clicked;
    /// <summary>
    /// Infinitely long ago, so the first press of all is never taken for the second half of a
    /// double click.
    /// </summary>
    private static double _clickedAt = double.NegativeInfinity;
    private static Vector2 _pressedAt, _lastAt, _drag, _clickedPlace;
    private static bool _isDragging;

    /// <summary>Where to tap a node, and whether something in front of it would take the tap.</summary>
    public readonly record struct Found(UiNode Node, Vector2 Point, bool IsCovered);

    /// <summary>The node that a press at this point of the canvas meets.</summary>
    public static UiNode? HitTest(Vector2 canvasPoint)
    {
        for (var i = Order.Count - 1; i >= 0; i--)
            if (Takes(Order[i]) && Shows(Order[i], canvasPoint)) return Order[i];
        return null;
    }

    private static bool Takes(UiNode node) =>
        node.TakesPointer && !node.IsDestroyed && (node.BlocksPointer || node.Control is { IsActiveAndEnabled: true, TakesPress: true });

    /// <summary>
    /// The point is taken back into the node's own space, so turned and scaled nodes are met in
    /// their true shape. One flattened to nothing has no inverse and is never met.
    /// </summary>
    private static bool Shows(UiNode node, Vector2 canvasPoint) =>
        (node.Clip is not { } clip || clip.Contains(canvasPoint))
        && Matrix3x2.Invert(node.ToCanvas, out var back) && node.LocalRect.Contains(Vector2.Transform(canvasPoint, back));

    /// <summary>
    /// Climbs from the node, so a press on a label within a button reaches the button. A control
    /// that is not usable still ends the climb; Press then refuses it.
    /// </summary>
    private static Control? ControlAt(UiNode? node)
    {
        for (var at = node?.Transform; at is not null; at = at.Parent)
            if (at.Object.Get<Control>() is { IsActiveAndEnabled: true, TakesPress: true } control) return control;
        return null;
    }

    private static Control? DraggedWith(Control? control)
    {
        for (var at = control?.Transform; at is not null; at = at.Parent)
            if (at.Object.Get<Control>() is { IsUsable: true, TakesDrag: true } found) return found;
        return null;
    }

    internal static void Update()
    {
        var at = Pointer.Position;
        var hit = HitTest(at);
        Pointer.IsOverUi = hit is not null;
        var under = ControlAt(hit);
        if (_hovered != under)
        {
            Hover(_hovered, false);
            Hover(_hovered = under, true);
        }
        if (Pointer.Wheel != 0f) Turn(under, Pointer.Wheel);
        // Press comes before Release, so a tap that begins and ends between two updates is still a
        // whole click. Testing IsDown as well ends a press whose release was not reported.
        if (Pointer.WasPressed) Press(under, at);
        if (Pointer.IsDown) Hold(at);
        if (Pointer.WasReleased || !Pointer.IsDown) Release(at);
        _lastAt = at;
    }

    private static void Hover(Control? control, bool isOver)
    {
        if (control.Live() is not { } found) return;
        found.IsHovered = isOver;
        if (isOver) Guard(found, static (c, _) => c.OnHover(true), default);
        else Guard(found, static (c, _) => c.OnHover(false), default);
    }

    private static void Press(Control? control, Vector2 at)
    {
        // Ends whatever is still held, so there is never more than one pressed control.
        Release(at);
        _pressedAt = _lastAt = at;
        if (TextField.Focused is { } field && field != control) Guard(field, static (c, _) => ((TextField)c).Focus(false), at);
        // Set before the checks below, so a list can be dragged even by a button in it that is not
        // usable.
        _dragged = DraggedWith(control);
        // After a click on one button at 10.0 s, a press on another at 10.2 s and less than 26
        // units away is dropped; the same button would take it.
        if (control is not { IsUsable: true } || IsForAnother(control, at)) return;
        _pressed = control;
        control.IsHeld = true;
        Guard(control, static (c, p) => c.OnPress(p), at);
        if (_dragged is not null && _dragged != control) Guard(_dragged, static (c, p) => c.OnPress(p), at);
    }

    /// <summary>The second half of a double click is not meant for a button that the first one has brought there.</summary>
    private static bool IsForAnother(Control control, Vector2 at) =>
        control != _clicked && Time.RealNow - _clickedAt < DoubleClick && Vector2.Distance(at, _clickedPlace) < DragStart;

    private static void Hold(Vector2 at)
    {
        if (!_isDragging && _dragged.Live() is { } taker && Vector2.Distance(at, _pressedAt) > DragStart)
        {
            _isDragging = true;
            _lastAt = at; // the slip before the start does not count, or the content would jump
            // The drag takes the press away from the other control, which is released without a
            // click. A control that takes its own drag stays held.
            if (_pressed is { } given && given != taker) LetGo(given, isInside: false);
        }
        if (_isDragging && _dragged.Live() is { IsUsable: true } dragged)
        {
            // Passed on in a field because the static lambda captures nothing and its one point is
            // already the pointer's place.
            _drag = at - _lastAt;
            Guard(dragged, static (c, p) => c.OnDrag(p, _drag), at);
        }
        if (_pressed is { } held)
        {
            if (held is { IsDestroyed: false, IsUsable: true }) Guard(held, static (c, _) => c.OnHold(), at);
            else LetGo(held, isInside: false);
        }
    }

    private static void Release(Vector2 at)
    {
        // Kept because LetGo clears the field, and the line after next must not release the same
        // control twice.
        var pressed = _pressed;
        if (pressed is not null) LetGo(pressed, pressed.IsUsable && ControlAt(HitTest(at)) == pressed);
        if (_isDragging && _dragged.Live() is { } dragged && dragged != pressed) Guard(dragged, static (c, _) => c.OnRelease(false), at);
        _dragged = null;
        _isDragging = false;
    }

    private static void LetGo(Control control, bool isInside)
    {
        // Cleared before any callback, so a control that is told of its release no longer counts
        // as held; a destroyed one is let go in silence.
        _pressed = null;
        control.IsHeld = false;
        if (control.IsDestroyed) return;
        if (isInside)
        {
            (_clicked, _clickedAt, _clickedPlace) = (control, Time.RealNow, _pressedAt);
            Guard(control, static (c, _) => c.OnRelease(true), default);
        }
        else Guard(control, static (c, _) => c.OnRelease(false), default);
    }

    private static void Turn(Control? control, float steps)
    {
        for (var at = control?.Transform; at is not null; at = at.Parent)
        {
            if (at.Object.Get<Control>() is not { IsUsable: true } found) continue;
            try
            {
                // The wheel climbs until a control says that it used it, so an inner list can pass
                // it to an outer one. One that throws is logged and passed over.
                if (found.OnWheel(steps)) return;
            }
            catch (Exception error)
            {
                Log.Error(found.Object.Name, error);
            }
        }
    }

    private static void Guard(Control control, Action<Control, Vector2> call, Vector2 at)
    {
        try
        {
            call(control, at);
        }
        catch (Exception error)
        {
            Log.Error(control.Object.Name, error);
        }
    }

    /// <summary>
    /// A visible node by its text (without tags) or by its object's name. One that can be tapped goes before a covered one, the frontmost
    /// first.
    /// </summary>
    public static Found? Find(string textOrName)
    {
        Found? best = null;
        for (var i = Order.Count - 1; i >= 0; i--)
        {
            var node = Order[i];
            if (node.IsDestroyed || !IsCalled(node, textOrName)) continue;
            var found = PointOn(node);
            if (found is { IsCovered: false }) return found;
            // Only the frontmost covered match is kept, as the answer if none further back can be
            // tapped.
            best ??= found;
        }
        return best;
    }

    private static bool IsCalled(UiNode node, string textOrName) =>
        node.Object.Name == textOrName
        || node is Label label && string.Equals(TextLayout.Plain(label.Characters).Trim(), textOrName, StringComparison.OrdinalIgnoreCase);

    /// <summary>Null when no part of the node is in the window.</summary>
    public static Found? PointOn(UiNode node)
    {
        var seen = node.CanvasRect.Cut(new UiRect(FullSize * -0.5f, FullSize * 0.5f));
        if (node.Clip is { } clip) seen = seen.Cut(clip);
        if (seen.Size.X < 1f || seen.Size.Y < 1f) return null;
        // With a control, the tap must reach that same control, through whichever node. Without
        // one, it is enough that nothing in front takes it.
        var wanted = ControlAt(node);
        // The middle first, then around it: a badge or a neighbour may lie over the middle.
        foreach (var part in Tries)
        {
            // For a visible part of 200 by 80 from (0, 0), the try (0.5, 0.25) gives (100, 20).
            var point = seen.Min + seen.Size * part;
            if (!Shows(node, point)) continue;
            var hit = HitTest(point);
            if (wanted is null ? !IsBehind(node, hit) : ControlAt(hit) == wanted) return new Found(node, point, false);
        }
        return new Found(node, seen.Center, true);
    }

    private static readonly Vector2[] Tries =
        [new(0.5f), new(0.5f, 0.25f), new(0.5f, 0.75f), new(0.25f, 0.5f), new(0.75f, 0.5f), new(0.1f), new(0.9f), new(0.1f, 0.9f), new(0.9f, 0.1f)];

    /// <summary>
    /// A higher index lies further in front. The node itself, or no hit at all, does not count as
    /// covering.
    /// </summary>
    private static bool IsBehind(UiNode node, UiNode? hit) => hit is not null && Order.IndexOf(hit) > Order.IndexOf(node);
}
