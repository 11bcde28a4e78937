namespace Korvane.Engine;

/// <summary>
/// Text with the tags b, color and size: "&lt;color=#FFC928&gt;5&lt;/color&gt;", "&lt;color=green&gt;", "&lt;size=120%&gt;" (also "%120").
/// </summary>
public class Label : UiNode
{
    public enum Align { Left, Center, Right }

    private char[] _characters = [];
    private int _length;
    private string? _text = "";

    public string Text
    {
        get => _text ??= new string(_characters, 0, _length);
        set
        {
            value ??= "";
            if (_text == value) return;
            SetText(value);
            _text = value;
        }
    }

    /// <summary>For numbers that change often: no text object is made.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(Characters)) return;
        if (_characters.Length < text.Length) _characters = new char[Math.Max(16, text.Length * 3 / 2)];
        text.CopyTo(_characters);
        _length = text.Length;
        _text = null;
        Version++;
    }

    public ReadOnlySpan<char> Characters => _characters.AsSpan(0, _length);
    internal int Version { get; private set; }

    public float TextSize { get; set; } = 48f;
    public Colour Colour { get; set; } = Colour.White;
    public Colour Outline { get; set; } = 0x1E1440;
    public Align Alignment { get; set; } = Align.Center;

    /// <summary>Breaks lines at the node's width; otherwise a long line is made smaller to fit it.</summary>
    public bool Wraps { get; set; }

    /// <summary>The node takes the width, or when the text wraps the height, that the text needs.</summary>
    public bool FitsNode { get; set; }
}
