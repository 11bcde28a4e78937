/*
 * Edits a text with the frame's keyboard state while it is the focused field. A release inside
 * takes the focus, which is one static reference shared by the fields. Update then adds typed
 * characters, handles Backspace, Enter and Escape, and lets the caret blink. Show rebuilds the
 * label from text, focus and caret, so it has to run after a change to one of these.
 */
namespace Korvane.Engine;

/// <summary>Text typed by the player. A tap gives it the keyboard, one elsewhere takes it away.</summary>
public class TextField : Control
{
    private string _text = "";
    private bool _showsCaret;

    public string Text
    {
        get => _text;
        set
        {
            if (_text == value) return;
            SetWithoutNotify(value);
            Changed?.Invoke(_text);
        }
    }

    public string Placeholder { get; set; } = "";
    public int MostCharacters { get; set; } = 64;
    public bool DigitsOnly { get; set; }
    public Label? Label { get; set; }
    public Colour TextColour { get; set; } = Colour.White;
    public Colour PlaceholderColour { get; set; } = 0xCFC4FF;

    /// <summary>At most one field has the keyboard.</summary>
    public static TextField? Focused { get; private set; }
    public bool HasFocus => Focused == this;
    public event Action<string>? Changed;

    /// <summary>Enter was pressed.</summary>
    public event Action<string>? Submitted;

    public void SetWithoutNotify(string text)
    {
        _text = text.Length > MostCharacters ? text[..MostCharacters] : text;
        Show();
    }

    public void Focus(bool focus)
    {
        // Giving up a focus it does not have ends here, so disabling one field leaves the keyboard
        // with another.
        if (focus == HasFocus) return;
        var before = Focused;
        Focused = focus ? this : null;
        before?.Show();
        Show();
    }

    protected internal override void OnEnable() => Show();
    protected internal override void OnDisable() => Focus(false);

    protected internal override void OnHover(bool isOver) => LightUp(isOver);

    protected internal override void OnRelease(bool isInside)
    {
        if (isInside) Focus(true);
    }

    protected internal override void Update()
    {
        if (!HasFocus) return;
        if (!Interactable)
        {
            Focus(false);
            return;
        }
        if (Keys.Typed.Length > 0)
        {
            // Gathered first, so that several characters in one frame raise Changed once. With
            // DigitsOnly, "-5-" typed into an empty field gives "-5".
            var text = _text;
            foreach (var c in Keys.Typed)
                if (!char.IsControl(c) && (!DigitsOnly || char.IsAsciiDigit(c) || (c == '-' && text.Length == 0))) text += c;
            Text = text;
        }
        if (Keys.WasPressed(Key.Backspace) && _text.Length > 0) Text = _text[..^1];
        if (Keys.WasPressed(Key.Enter))
        {
            // Comes before the event, so that a handler may focus this field again and keep it so.
            Focus(false);
            Submitted?.Invoke(_text);
        }
        else if (Keys.Take(Key.Escape)) Focus(false);
        // Redraws only when the blink has turned, which happens every half second.
        if (_showsCaret != CaretIsOn) Show();
    }

    private static bool CaretIsOn => Time.RealNow % 1.0 < 0.5;

    private void Show()
    {
        if (Label is null) return;
        _showsCaret = CaretIsOn;
        var isEmpty = _text.Length == 0 && !HasFocus;
        Label.Text = isEmpty ? Placeholder : HasFocus && _showsCaret ? _text + "|" : _text;
        Label.Colour = isEmpty ? PlaceholderColour : TextColour;
    }
}
