/*
 * Turns a text with tags for size, colour and line breaks into placed letters. Make runs Read,
 * which drops the tags, breaks the lines and leaves each X measured from the left end of its line
 * at full size. When the result does not fit, Make picks a scale and a narrowing and often reads
 * again, since another limit breaks the lines elsewhere. Place comes last and once: it rewrites
 * the letters in place, so a second run would shift and shrink them again. Plain goes by the same
 * tag reader.
 */
using System.Globalization;
using System.Numerics;

namespace Korvane.Engine;

/// <summary>Widths of letters, as parts of the text size. The window supplies those of its typeface.</summary>
public interface ILetterWidths
{
    /// <summary>
    /// The bare width: Read adds the spacing between letters itself and multiplies both by the size
    /// of the letter.
    /// </summary>
    float Of(char letter);
}

/// <summary>The widths of the game's typeface as a table, so that a layout without a window comes out the same.</summary>
public sealed class TabledWidths : ILetterWidths
{
    private static readonly short[] Thousandths =
    [
        232, 325, 392, 650, 655, 859, 674, 209, 409, 409, 565, 680, 303, 469, 298, 390, 688, 489, 630, 659, 678, 645, 660, 595,
        661, 660, 298, 303, 680, 680, 680, 562, 1031, 748, 661, 752, 727, 613, 585, 761, 746, 281, 570, 690, 567, 915, 735, 782,
        648, 783, 656, 655, 668, 729, 748, 1036, 714, 724, 667, 409, 390, 409, 488, 477, 497, 580, 635, 587, 635, 598, 386, 633,
        624, 272, 272, 582, 272, 912, 622, 614, 632, 632, 409, 562, 388, 622, 586, 850, 574, 586, 572, 409, 374, 409, 680,
    ];

    /// <summary>
    /// The table runs from space to ~ without a gap, so the distance from space is the index: A is
    /// 33 places on, finds 748 and takes 29.92 units at size 40. Other letters count as 0.64.
    /// </summary>
    public float Of(char letter) => letter is >= ' ' and <= '~' ? Thousandths[letter - ' '] * 0.001f : 0.64f;
}

/// <summary>One letter in its place: from the middle of the text, +y up to its baseline.</summary>
public struct TextGlyph
{
    public char Letter;

    /// <summary>A tag gave it its own colour.</summary>
    public bool IsTinted;
    /// <summary>
    /// Until Place has run, X counts from the left end of the letter's own line and Y is 0.
    /// </summary>
    public float X, Y, Size;
    public Colour Tint;
}

/// <summary>The letters of a label in their lines. Kept by the label and made again only when something changed.</summary>
public sealed class TextLayout
{
    /// <summary>The outlines make letters look closer than the typeface meant them.</summary>
    private const float LetterSpacing = 0.012f;

    /// <summary>Half the height of a capital: lines are centred by it.</summary>
    private const float HalfCapital = 0.364f;
    private const float LineHeight = 1.24f;
    private const int MostNested = 8;

    /// <summary>Letters that may not become smaller become narrower, down to this part of their width.</summary>
    private const float Narrowest = 0.68f;

    /// <summary>
    /// Kept from Make for the size tags in Read and for the last scaling in Place.
    /// </summary>
    private float _least;
    private bool _breaksWords;
    private TextGlyph[] _glyphs = [];
    /// <summary>
    /// End is the index after the last letter of the line. Width leaves out the space at which the
    /// line broke, and Size gives the line its height.
    /// </summary>
    private readonly List<(int End, float Width, float Size)> _lines = [];

    public int Count { get; private set; }
    /// <summary>
    /// A view of a buffer that the next Make writes over, so it must not be kept.
    /// </summary>
    public ReadOnlySpan<TextGlyph> Glyphs => _glyphs.AsSpan(0, Count);
    public int Lines => _lines.Count;
    public Vector2 Size { get; private set; }

    /// <summary>Part of their usual width that the letters have.</summary>
    public float Narrowing { get; private set; }

    /// <param name="width">Lines break there when <paramref name="wraps"/>, else the whole text shrinks to it. 0 is no limit.</param>
    /// <param name="height">A wrapped text shrinks until it fits. 0 is no limit.</param>
    /// <param name="least">No letter becomes smaller, even if the text has no room then.</param>
    internal void Make(ReadOnlySpan<char> text, float size, float least, float width, float height, bool wraps, float align)
    {
        var widths = UiSystem.LetterWidths;
        var scale = 1f;
        size = Math.Max(size, least);
        _least = least;
        Read(text, size, wraps && width > 0f ? width : float.MaxValue, widths);
        Narrowing = 1f;
        while (_breaksWords && Narrowing > Narrowest)
        {
            // A wider limit stands for narrower letters: at 0.94 a width of 300 holds 319 units of
            // full letters. The steps end when no word is broken any more, or at the narrowest.
            Narrowing = Math.Max(Narrowing - 0.06f, Narrowest);
            Read(text, size, width / Narrowing, widths);
        }
        if (!wraps && width > 0f && Size.X > width)
        {
            // The least size wins over the width. With width 300, a text of 600, size 40 and least
            // 30, the scale is 0.75 instead of 0.5. Narrowing would then have to be 300 / 450,
            // stops at 0.68 and leaves 306 units, so a text with a space is read again in lines.
            scale = Math.Max(width / Size.X, least / size);
            Narrowing = Math.Clamp(width / (Size.X * scale), Narrowest, 1f);
            if (Size.X * scale * Narrowing > width + 1f && text.Contains(' '))
            {
                // Still too long: it takes a second line.
                scale = 1f;
                // The lines are broken as if the letters had their narrowest form; the next step
                // takes back what the longest line does not need of it.
                Read(text, least, width / Narrowest, widths);
                Narrowing = Math.Clamp(width / Size.X, Narrowest, 1f);
            }
        }
        else if (wraps && height > 0f)
        {
            var smallest = Math.Max(0.5f, least / size);
            // Scaling alone would leave the breaks as they were, but smaller letters fit more to a
            // line, so each step reads again. Read measures at full size, hence the divided limit:
            // at scale 0.5 a width of 300 becomes 600.
            while (Size.Y * scale > height && scale > smallest)
            {
                scale = Math.Max(scale * 0.94f, smallest);
                Read(text, size, width / (scale * Narrowing), widths);
            }
            // Narrowing follows only when the scale has reached its bottom. A text that is too
            // high even then stays so.
            while (Size.Y * scale > height && Narrowing > Narrowest)
            {
                Narrowing = Math.Max(Narrowing - 0.06f, Narrowest);
                Read(text, size, width / (scale * Narrowing), widths);
            }
        }
        Place(align, scale);
    }

    private void Read(ReadOnlySpan<char> text, float size, float width, ILetterWidths widths)
    {
        // A character gives at most one glyph, so the length of the text is enough. The buffer
        // only grows, and what lies behind Count is left from earlier texts.
        if (_glyphs.Length < text.Length) _glyphs = new TextGlyph[text.Length + 8];
        Count = 0;
        _breaksWords = false;
        _lines.Clear();
        Span<float> sizes = stackalloc float[MostNested];
        Span<Colour> tints = stackalloc Colour[MostNested];
        int sizeDepth = 0, tintDepth = 0;
        float now = size, x = 0f, highest = 0f, highestAtSpace = 0f, xAtSpace = 0f;
        int start = 0, space = -1;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (c == '<' && Tag.Read(text[i..], out var tag))
            {
                i += tag.Length - 1;
                // A tag that no case takes, such as a closing one with nothing open, changes
                // nothing and still leaves no letter.
                switch (tag.What)
                {
                    case Tag.Kind.Size when sizeDepth < MostNested:
                        sizes[sizeDepth++] = now;
                        // A percentage refers to the size of the whole text, not to the enclosing
                        // tag: 50% inside 200% at size 40 gives 20.
                        now = Math.Max(_least, tag.IsPart ? size * tag.Value : tag.Value);
                        break;
                    case Tag.Kind.EndSize when sizeDepth > 0:
                        now = sizes[--sizeDepth];
                        break;
                    case Tag.Kind.Colour when tintDepth < MostNested:
                        tints[tintDepth++] = tag.Colour;
                        break;
                    case Tag.Kind.EndColour when tintDepth > 0:
                        tintDepth--;
                        break;
                }
                if (tag.What != Tag.Kind.NewLine) continue;
                c = '\n';
            }
            if (c == '\r') continue;
            if (c == '\n')
            {
                // A line without letters takes its height from the present size, so that an empty
                // line keeps its room.
                _lines.Add((Count, x, highest > 0f ? highest : now));
                (x, highest, start, space) = (0f, 0f, Count, -1);
                continue;
            }
            // Width and height before the space are kept, because the line ends here if the next
            // word proves too long.
            if (c == ' ') (space, xAtSpace, highestAtSpace) = (Count, x, highest);
            _glyphs[Count++] = new TextGlyph { Letter = c, X = x, Size = now, IsTinted = tintDepth > 0, Tint = tintDepth > 0 ? tints[tintDepth - 1] : default };
            x += (widths.Of(c) + LetterSpacing) * now;
            highest = Math.Max(highest, now);
            // A space never causes a break; it may hang over the edge.
            if (x <= width || c == ' ') continue;
            // A space that opens the line does not count, as a break there would leave a line
            // without a word.
            if (space > start)
            {
                _lines.Add((space + 1, xAtSpace, highestAtSpace));
                start = space + 1;
            }
            else if (Count - 1 > start)
            {
                // The break falls before the letter that went over. A single letter wider than the
                // line is left on it.
                _breaksWords = true;
                _lines.Add((Count - 1, _glyphs[Count - 1].X, highest)); // a word longer than the line
                start = Count - 1;
            }
            else continue;
            var back = start < Count ? _glyphs[start].X : x;
            // What was already placed behind the break moves to the start of the new line: a word
            // from 62 to 104 then runs from 0 to 42.
            for (var g = start; g < Count; g++) _glyphs[g].X -= back;
            x -= back;
            highest = now;
            space = -1;
        }
        // An empty text ends here too, as one line with a height and no width.
        _lines.Add((Count, x, highest > 0f ? highest : now));
        var extent = Vector2.Zero;
        foreach (var line in _lines) extent = new Vector2(Math.Max(extent.X, line.Width), extent.Y + line.Size * LineHeight);
        Size = extent;
    }

    private void Place(float align, float scale)
    {
        var top = Size.Y * 0.5f;
        var glyph = 0;
        foreach (var line in _lines)
        {
            // The middle of a line lies 0.62 of its size below its top, the baseline half a
            // capital lower. One line of size 100 is 124 high, so the baseline is at 62 - 98.4 =
            // -36.4 and capitals reach up to +36.4.
            var baseline = top - line.Size * (LineHeight * 0.5f + HalfCapital);
            // An align of 0 is left, 0.5 the middle, 1 right. A line of 120 in a text of 200
            // starts at 40 - 100 = -60 when centred.
            var left = (Size.X - line.Width) * align - Size.X * 0.5f;
            for (; glyph < line.End; glyph++)
            {
                ref var g = ref _glyphs[glyph];
                // Narrowing goes into the places only; the size of the letter does not carry it,
                // so drawing needs the property as well.
                g.X = (g.X + left) * scale * Narrowing;
                g.Y = baseline * scale;
                // The scale may not push a letter below the least size: with least 30 and scale
                // 0.75, a letter of 30 stays 30 instead of 22.5.
                g.Size = Math.Max(g.Size * scale, Math.Min(g.Size, _least));
            }
            top -= line.Size * LineHeight;
        }
        Size *= new Vector2(scale * Narrowing, scale);
    }

    /// <summary>What is left of a text without its tags.</summary>
    public static string Plain(ReadOnlySpan<char> text)
    {
        var plain = new System.Text.StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            // The same reader as in the layout, so both agree on what is a tag and what is text.
            if (text[i] == '<' && Tag.Read(text[i..], out var tag))
            {
                i += tag.Length - 1;
                if (tag.What == Tag.Kind.NewLine) plain.Append('\n');
            }
            else plain.Append(text[i]);
        }
        return plain.ToString();
    }

    /// <summary>
    /// Length includes both brackets. Value is a factor of the text's size when IsPart is set, else
    /// the size itself.
    /// </summary>
    private readonly record struct Tag(Tag.Kind What, int Length, float Value = 0f, bool IsPart = false, Colour Colour = default)
    {
        public enum Kind { Style, Size, EndSize, Colour, EndColour, NewLine }

        private static readonly (string Name, uint Colour)[] Names =
        [
            ("white", 0xFFFFFF), ("green", 0x8CF06B), ("red", 0xFF6B75), ("yellow", 0xFFE25A), ("orange", 0xFFA63A), ("blue", 0x7FD0FF),
            ("purple", 0xE7A6FF), ("grey", 0xCFC4FF), ("gray", 0xCFC4FF), ("black", 0x1E1440), ("cyan", 0x8CEBFF), ("magenta", 0xFF8AD0),
        ];

        /// <summary>False for anything that is not a known tag, such as a smaller-than sign.</summary>
        public static bool Read(ReadOnlySpan<char> text, out Tag tag)
        {
            tag = default;
            // A tag has to close within 32 characters and hold something, else its bracket stays a
            // letter.
            var end = text[..Math.Min(text.Length, 32)].IndexOf('>');
            if (end < 2) return false;
            var inside = text[1..end].Trim();
            var equals = inside.IndexOf('=');
            var name = equals < 0 ? inside : inside[..equals].TrimEnd();
            var value = equals < 0 ? default : inside[(equals + 1)..].Trim().Trim('"');
            var length = end + 1;
            if (name is "b" or "/b" or "i" or "/i" or "u" or "/u") tag = new Tag(Kind.Style, length); // the typeface is always bold
            else if (name is "br" or "br/") tag = new Tag(Kind.NewLine, length);
            else if (name is "/size") tag = new Tag(Kind.EndSize, length);
            else if (name is "/color") tag = new Tag(Kind.EndColour, length);
            else if (name is "color") tag = new Tag(Kind.Colour, length, Colour: ReadColour(value));
            else if (name is "size") tag = ReadSize(value, length);
            else return false;
            return true;
        }

        private static Tag ReadSize(ReadOnlySpan<char> value, int length)
        {
            // "50%" becomes 0.5 as a part, "30" a size of 30. What cannot be read or is not above
            // zero counts as 100%, and remains an opening tag so that its closing one has
            // something to undo.
            var isPart = value.Contains('%');
            if (!float.TryParse(value.Trim('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var size) || size <= 0f)
                return new Tag(Kind.Size, length, 1f, true);
            return new Tag(Kind.Size, length, isPart ? size / 100f : size, isPart);
        }

        private static Colour ReadColour(ReadOnlySpan<char> value)
        {
            // Nine characters carry two more digits at the end: #FF000080 splits into FF0000 and
            // 128 / 255, about 0.5. What does not parse is looked up as a name and ends as white.
            if (value.StartsWith("#") && value.Length is 7 or 9 && uint.TryParse(value[1..], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var hex))
                return value.Length == 9 ? Engine.Colour.Hex(hex >> 8, (hex & 255) / 255f) : Engine.Colour.Hex(hex);
            foreach (var (name, colour) in Names)
                if (value.Equals(name, StringComparison.OrdinalIgnoreCase)) return colour;
            return Engine.Colour.White;
        }
    }
}
