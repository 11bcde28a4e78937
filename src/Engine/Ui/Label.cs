using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// Text with the tags b, color and size: "&lt;color=#FFC928&gt;5&lt;/color&gt;", "&lt;color=green&gt;", "&lt;size=120%&gt;" (also "%120").
/// </summary>
public class Label : Graphic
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
    public Colour Outline { get; set; } = 0x1E1440;
    public Align Alignment { get; set; } = Align.Center;

    /// <summary>Breaks lines at the node's width; otherwise a long line is made smaller to fit it.</summary>
    public bool Wraps { get; set; }

    /// <summary>The node takes the width, or when the text wraps the height, that the text needs.</summary>
    public bool FitsNode { get; set; }

    /// <summary>Up to which <see cref="FitsNode"/> widens the node; a longer text becomes smaller. 0 is no limit.</summary>
    public float Widest { get; set; }

    /// <summary>A wrapped text becomes smaller until it fits the node's height too.</summary>
    public bool FitsHeight { get; set; }

    /// <summary>What it says where the whole text, in the smallest letters one can read, has no room in the node.</summary>
    public string Brief { get; set; } = "";

    private readonly TextLayout _layout = new();
    private (int Version, float Size, Vector2 Room, Align Align, bool Wraps, bool FitsNode, bool FitsHeight, float Least, string Brief,
        ILetterWidths? Widths) _made;

    /// <summary>The letters in a room of this size, in canvas units around its middle.</summary>
    public TextLayout Layout(Vector2 room)
    {
        var height = room.Y;
        if (FitsNode && !Wraps) room.X = Widest;
        if (!Wraps || FitsNode || !FitsHeight) room.Y = 0f;
        var least = UiSystem.LeastText / FullZoom;
        var wanted = (Version, TextSize, room, Alignment, Wraps, FitsNode, FitsHeight, least, Brief, UiSystem.LetterWidths);
        if (wanted == _made) return _layout;
        _made = wanted;
        var align = Alignment switch { Align.Left => 0f, Align.Center => 0.5f, _ => 1f };
        _layout.Make(Characters, TextSize, least, room.X, room.Y, Wraps, align);
        if (Brief.Length > 0 && _layout.Size.Y > height) _layout.Make(Brief, TextSize, least, room.X, 0f, false, align);
        return _layout;
    }

    /// <summary>From the middle of the node to that of its text.</summary>
    public float TextOffset => Alignment switch
    {
        Align.Left => (_layout.Size.X - LocalRect.Size.X) * 0.5f,
        Align.Right => (LocalRect.Size.X - _layout.Size.X) * 0.5f,
        _ => 0f,
    };

    internal void Fit()
    {
        if (!FitsNode) return;
        if (Wraps)
        {
            var width = AnchorMin.X == AnchorMax.X ? Size.X : LocalRect.Size.X;
            var height = Layout(new Vector2(width, 0f)).Size.Y;
            if (Size.Y != height) Size = Size with { Y = height };
        }
        else
        {
            var width = Layout(Vector2.Zero).Size.X;
            if (Size.X != width) Size = Size with { X = width };
        }
    }
}
