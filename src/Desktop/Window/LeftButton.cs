using Raylib_cs;

namespace Korvane.Desktop.Window;

/// <summary>
/// The left mouse button, however short the tap: touchpads and touch screens send both its ends at once. The window library only compares
/// one frame with the next, but it notes the button twice, as a mouse's and as a finger's. Two notes that contradict each other stay so
/// until the button moves.
/// </summary>
internal sealed class LeftButton
{
    // Numbers of the window library's input events
    private const uint MouseUp = 5, TouchDown = 15;

    /// <summary>Part of the window by which the pointer may slip during a tap.</summary>
    private const float Slip = 0.01f;

    private bool _isHeld, _isCutShort, _wasFocused;

    /// <summary>Presses and releases that the game has yet to hear of.</summary>
    private int _untold;

    /// <summary>The window must be open: it forgets all notes when it opens.</summary>
    public LeftButton() => Contradict();

    /// <summary>Tells the game one movement a frame: a tap within a frame is pressed in this one and released in the next.</summary>
    public void Read()
    {
        bool isDown = Raylib.IsMouseButtonDown(MouseButton.Left), isUp = Raylib.IsMouseButtonUp(MouseButton.Left);
        bool isFocused = Raylib.IsWindowFocused();
        if (isDown != isUp)
        {
            // Both ends at once are a tap, unless the pointer went some way between them. A release may also come alone, and must not click:
            // after a double click on the title bar Windows sends it to the game, which has grown under the pointer, and a window that is left
            // while the button is held gets its release at once, and another when the finger goes.
            var isTap = isDown || !_isCutShort && Raylib.GetGestureDragVector().Length() < Slip;
            if (isDown != _isHeld) _untold++;
            else if (isTap && _untold < 2) _untold += 2; // who taps faster than the game draws must not tap on afterwards
            _isCutShort = !isDown && _wasFocused && !isFocused; // some windows are tapped and never get the focus
            _isHeld = isDown;
            Contradict();
        }
        _wasFocused = isFocused;
        var changes = _untold > 0;
        if (changes) _untold--;
        Pointer.IsDown ^= changes;
        Pointer.WasPressed = changes && Pointer.IsDown;
        Pointer.WasReleased = changes && !Pointer.IsDown;
    }

    private static void Contradict()
    {
        Note(MouseUp);
        Note(TouchDown);
    }

    private static unsafe void Note(uint type)
    {
        var e = new AutomationEvent { Type = type };
        e.Params[0] = (int)MouseButton.Left;
        Raylib.PlayAutomationEvent(e);
    }
}
