namespace Korvane.Desktop.Ui;

/// <summary>Draws the interface that the engine has laid out, usually in one call.</summary>
public sealed class UiRenderer
{
    /// <summary>Letters that grow beyond this height only pass by, and each size of them would take a good part of the texture.</summary>
    private const float LargestSwing = 250f;

    /// <summary>From this size in pixels on a letter may stand half a pixel off, which saves three more pictures of it.</summary>
    private const int LargeLetter = 48;

    /// <summary>The part of the texture that pictures for later may fill.</summary>
    private const float RoomToSpare = 0.6f;

    /// <summary>New letters that no frame feels; a page that opens for the first time has hundreds.</summary>
    private const int PaintedAtOnce = 30;

    /// <summary>Frames in a row for which the interface may stand still, so that it never stops for long.</summary>
    private const int MostStill = 2;

    private readonly Atlas _atlas;
    private readonly QuadBatch _batch = new();
    private readonly Vector2[] _points = new Vector2[12], _uvs = new Vector2[12], _clippedPoints = new Vector2[12], _clippedUvs = new Vector2[12];
    private UiRect? _clip;
    private Vector2 _toCard;
    private bool _isFull;
    private int _lookedAt, _stoodStill;

    public UiRenderer()
    {
        _atlas = new Atlas();
        Resize();
        UiSystem.LetterWidths = _atlas;
    }

    public int DrawCalls => _batch.DrawCalls;

    /// <summary>How often the texture was full and had to be painted anew.</summary>
    public int TimesFull { get; private set; }

    /// <summary>The part of the texture that is taken.</summary>
    public float TextureUse => _atlas.Use;

    /// <summary>Call it whenever the window has another size: everything is painted anew, so that nothing looks soft.</summary>
    public void Resize()
    {
        _atlas.Clear(UiSystem.Scale);
        _stoodStill = MostStill; // what the card has is for another window
    }

    /// <summary>Much that is new at once is painted beside the game; for this moment the interface stands still, and nothing else does.</summary>
    /// <param name="waits">Shows what is new in any case.</param>
    public void Draw(bool waits = false)
    {
        if (_atlas.IsPainting && !waits)
        {
            _batch.DrawAgain(_atlas.Texture);
            return;
        }
        _atlas.EndPainting();
        _toCard = new Vector2(2f) / UiSystem.FullSize;
        // When the atlas is full it forgets what is no longer shown, and the frame begins again.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            _isFull = false;
            _batch.Begin();
            var nodes = UiSystem.Drawn;
            for (var i = 0; i < nodes.Count && !_isFull; i++)
            {
                _clip = nodes[i].Clip;
                if (nodes[i] is Picture picture) Draw(picture);
                else if (nodes[i] is Label label) Draw(label);
            }
            if (!_isFull) break;
            TimesFull++;
            _stoodStill = Math.Max(_stoodStill, MostStill - 1); // the next pictures lie over those that the card still shows
            _atlas.Clear(UiSystem.Scale);
        }
        if (_stoodStill < MostStill && !waits && _batch.DrawCalls == 0 && _atlas.LettersToPaint > PaintedAtOnce)
        {
            _stoodStill++;
            _atlas.BeginPainting();
            _batch.DrawAgain(_atlas.Texture);
            return;
        }
        _stoodStill = 0;
        Flush();
        LookAhead();
    }

    /// <summary>
    /// Some pictures of closed pages are costly, and a page that opens would wait for all of them. So they are painted meanwhile,
    /// one after another, while the texture has room to spare.
    /// </summary>
    private void LookAhead()
    {
        if (!_atlas.HasTimeAhead() || _atlas.Use > RoomToSpare) return;
        var pictures = Scene.ComponentsOf<Picture>();
        for (var looked = 0; looked < 40 && pictures.Count > 0; looked++)
        {
            if (++_lookedAt >= pictures.Count) _lookedAt = 0;
            var picture = (Picture)pictures[_lookedAt];
            if (picture.IsDestroyed || picture.Object.ActiveInHierarchy || picture.Sprite.Length == 0 || picture.Size.X <= 0f || picture.Size.Y <= 0f) continue;
            var art = Sprites.Find(picture.Sprite);
            if (art.Corner > 0f) continue; // blocks are quick, and their height is not known before they are shown
            var (x, y) = (picture.Size.X / art.Size.X, picture.Size.Y / art.Size.Y);
            var scale = UiSystem.Scale * (picture.KeepsShape ? Math.Min(x, y) : Math.Max(x, y));
            if (_atlas.IsPainted(art, scale)) continue;
            _atlas.PaintAhead(art, scale);
            return;
        }
    }

    private void Flush()
    {
        _atlas.BeginPainting();
        _atlas.EndPainting();
        _batch.Flush(_atlas.Texture);
    }

    private static bool IsInWindow(UiNode node, float margin)
    {
        var half = UiSystem.FullSize * 0.5f + new Vector2(margin);
        var seen = new UiRect(-half, half);
        if (node.Clip is { } clip) seen = seen.Cut(new UiRect(clip.Min - new Vector2(margin), clip.Max + new Vector2(margin)));
        return seen.Overlaps(node.CanvasRect);
    }

    private static uint Tint(Colour c, float alpha, float glow = 0f)
    {
        alpha = Math.Clamp(alpha * c.A, 0f, 1f) * 255f;
        static uint Part(float value, float alpha) => (uint)(Math.Clamp(value, 0f, 1f) * alpha + 0.5f);
        return Part(c.R, alpha) | Part(c.G, alpha) << 8 | Part(c.B, alpha) << 16 | (uint)(alpha * (1f - glow) + 0.5f) << 24;
    }

    /// <summary>How much larger than its layout a node is drawn. Passing swings are ignored, lasting enlargements are not.</summary>
    private static float Enlarged(in Matrix3x2 m, float zoom)
    {
        var scale = MathF.Sqrt(MathF.Abs(m.GetDeterminant())) / zoom;
        return zoom * (scale < 1.35f ? 1f : MathF.Ceiling(scale * 2f) * 0.5f);
    }

    private static bool IsAsLaidOut(in Matrix3x2 m, float zoom) =>
        m is { M12: 0f, M21: 0f } && MathF.Abs(m.M11 - zoom) < 0.0005f && MathF.Abs(m.M22 - zoom) < 0.0005f;

    /// <summary>Puts the corner of an upright node on a whole pixel, which keeps edges and letters sharp.</summary>
    private static Matrix3x2 Snap(Matrix3x2 m, Vector2 corner, float zoom)
    {
        if (!IsAsLaidOut(m, zoom)) return m;
        var pixel = UiSystem.ToWindow(Vector2.Transform(corner, m));
        var off = new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) - pixel;
        m.Translation += new Vector2(off.X, -off.Y) / UiSystem.Scale;
        return m;
    }

    private void Draw(Picture picture)
    {
        if (picture.Sprite.Length == 0 || picture.Fill <= 0f) return;
        var art = Sprites.Find(picture.Sprite);
        if (!IsInWindow(picture, art.Margin * 2f)) return;
        var rect = picture.LocalRect;
        var size = rect.Size;
        if (picture.KeepsShape && art.Corner <= 0f)
        {
            var k = Math.Min(size.X / art.Size.X, size.Y / art.Size.Y);
            size = art.Size * k;
            rect = new UiRect(rect.Center - size * 0.5f, rect.Center + size * 0.5f);
        }
        if (size.X <= 0f || size.Y <= 0f) return;
        var tint = Tint(picture.Colour, picture.CanvasAlpha, picture.IsGlow ? 1f : 0f);
        Put(picture, art, rect, tint);
        if (picture.Shine > 0f) Put(picture, art, rect, Tint(picture.Colour, picture.CanvasAlpha * Math.Min(1f, picture.Shine), 1f));
    }

    private void Put(Picture picture, SpriteArt art, UiRect rect, uint tint)
    {
        var scale = UiSystem.Scale * Enlarged(picture.ToCanvas, picture.FullZoom);
        var found = art.Corner > 0f
            ? _atlas.FindBlock(art, scale, rect.Size.Y)
            : _atlas.Find(art, scale * Math.Max(rect.Size.X / art.Size.X, rect.Size.Y / art.Size.Y));
        if (found is not { } piece)
        {
            _isFull = true;
            return;
        }
        var place = Snap(picture.ToCanvas, new Vector2(rect.Min.X, rect.Max.Y), picture.FullZoom);
        if (art.Corner > 0f) Stretch(piece, art, Filled(picture, rect), place, tint);
        else if (picture.Fill >= 1f)
        {
            var margin = art.Margin * rect.Size / art.Size;
            Quad(rect.Min - margin, rect.Max + margin, piece.From, piece.To, place, tint);
        }
        else Cut(piece, art, picture, rect, place, tint);
    }

    /// <summary>A bar is never shorter than its rounded ends.</summary>
    private static UiRect Filled(Picture picture, UiRect rect)
    {
        if (picture.Fill >= 1f) return rect;
        var size = rect.Size;
        var shown = Vector2.Max(size * picture.Fill, new Vector2(Math.Min(size.X, size.Y)));
        return picture.FillOrigin switch
        {
            Picture.FillFrom.Right => rect with { Min = rect.Min with { X = rect.Max.X - shown.X } },
            Picture.FillFrom.Bottom => rect with { Max = rect.Max with { Y = rect.Min.Y + shown.Y } },
            Picture.FillFrom.Top => rect with { Min = rect.Min with { Y = rect.Max.Y - shown.Y } },
            _ => rect with { Max = rect.Max with { X = rect.Min.X + shown.X } },
        };
    }

    /// <summary>Nine parts: corners keep their size unless the box is narrower than two of them.</summary>
    private void Stretch(AtlasPiece piece, SpriteArt art, UiRect rect, in Matrix3x2 place, uint tint)
    {
        var size = rect.Size;
        var painted = piece.Height / piece.Scale - 2f * art.Margin;
        var isAsPainted = MathF.Abs(painted - size.Y) * piece.Scale < 2f; // both were rounded
        var wide = Math.Min(art.Corner, size.X * 0.5f) + art.Margin;
        var high = isAsPainted ? (size.Y + 2f * art.Margin) * 0.5f : art.Corner + art.Margin;
        var inTexture = new Vector2(wide, high) * piece.Scale / new Vector2(piece.Width, piece.Height) * (piece.To - piece.From);
        if (isAsPainted) inTexture.Y = (piece.To.Y - piece.From.Y) * 0.5f;
        Span<float> x = [rect.Min.X - art.Margin, rect.Min.X - art.Margin + wide, rect.Max.X + art.Margin - wide, rect.Max.X + art.Margin];
        Span<float> y = [rect.Max.Y + art.Margin, rect.Max.Y + art.Margin - high, rect.Min.Y - art.Margin + high, rect.Min.Y - art.Margin];
        Span<float> u = [piece.From.X, piece.From.X + inTexture.X, piece.To.X - inTexture.X, piece.To.X];
        Span<float> v = [piece.From.Y, piece.From.Y + inTexture.Y, piece.To.Y - inTexture.Y, piece.To.Y];
        for (var j = 0; j < 3; j++)
            for (var i = 0; i < 3; i++)
                if (x[i + 1] - x[i] > 0.001f && y[j] - y[j + 1] > 0.001f)
                    Quad(new Vector2(x[i], y[j + 1]), new Vector2(x[i + 1], y[j]), new Vector2(u[i], v[j]), new Vector2(u[i + 1], v[j + 1]), place, tint);
    }

    private void Cut(AtlasPiece piece, SpriteArt art, Picture picture, UiRect rect, in Matrix3x2 place, uint tint)
    {
        var margin = art.Margin * rect.Size / art.Size;
        Vector2 min = rect.Min - margin, max = rect.Max + margin, size = max - min;
        if (picture.FillOrigin == Picture.FillFrom.Radial)
        {
            Wedge(piece, min, max, picture.Fill, place, tint);
            return;
        }
        // Parts of the picture that stay, from its upper left corner
        var (left, top, right, bottom) = picture.FillOrigin switch
        {
            Picture.FillFrom.Right => (1f - picture.Fill, 0f, 1f, 1f),
            Picture.FillFrom.Bottom => (0f, 1f - picture.Fill, 1f, 1f),
            Picture.FillFrom.Top => (0f, 0f, 1f, picture.Fill),
            _ => (0f, 0f, picture.Fill, 1f),
        };
        var uv = piece.To - piece.From;
        Quad(new Vector2(min.X + size.X * left, max.Y - size.Y * bottom), new Vector2(min.X + size.X * right, max.Y - size.Y * top),
            piece.From + uv * new Vector2(left, top), piece.From + uv * new Vector2(right, bottom), place, tint);
    }

    /// <summary>Clockwise from the top, like a clock.</summary>
    private void Wedge(AtlasPiece piece, Vector2 min, Vector2 max, float fill, in Matrix3x2 place, uint tint)
    {
        const int steps = 8;
        for (var i = 0; i < steps && fill > (float)i / steps; i++)
        {
            _points[0] = new Vector2(0.5f);
            _points[1] = Rim((float)i / steps);
            _points[2] = Rim(Math.Min(fill, (i + 1f) / steps));
            for (var k = 0; k < 3; k++)
            {
                var part = _points[k];
                _uvs[k] = piece.From + (piece.To - piece.From) * part;
                _points[k] = Vector2.Transform(new Vector2(min.X + (max.X - min.X) * part.X, max.Y - (max.Y - min.Y) * part.Y), place);
            }
            Polygon(3, tint);
        }
    }

    /// <summary>Where a hand from the middle of a unit square meets its rim, counted from the upper left corner.</summary>
    private static Vector2 Rim(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(0.5f) + new Vector2(sin, -cos) * (0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
    }

    private void Draw(Label label)
    {
        if (label.Characters.IsEmpty || !IsInWindow(label, label.TextSize)) return;
        var text = label.Layout(label.LocalRect.Size);
        var middle = label.LocalRect.Center + new Vector2(label.TextOffset, 0f);
        var glyphs = text.Glyphs;
        if (glyphs.IsEmpty) return;
        var outline = Tint(label.Outline, label.CanvasAlpha * label.Colour.A);
        var fill = Tint(label.Colour, label.CanvasAlpha);
        // All outlines first, or each would cover the letter before it.
        for (var pass = 0; pass < 2 && !_isFull; pass++)
        {
            foreach (ref readonly var glyph in glyphs)
            {
                if (glyph.Letter is ' ' or '\u00a0' or '\u202f') continue;
                Put(glyph, middle, label.ToCanvas, label.FullZoom, text.Narrowing, pass == 0, pass == 0 ? outline : glyph.IsTinted
                    ? Tint(glyph.Tint, label.CanvasAlpha) : fill);
            }
        }
    }

    private void Put(in TextGlyph glyph, Vector2 middle, in Matrix3x2 place, float zoom, float narrowing, bool isOutline, uint tint)
    {
        var isSharp = narrowing == 1f && IsAsLaidOut(place, zoom);
        var shown = Math.Min(glyph.Size * Enlarged(place, zoom), Math.Max(glyph.Size * zoom, LargestSwing));
        var pixels = Math.Clamp((int)MathF.Round(shown * UiSystem.Scale), 6, 400);
        var start = middle + new Vector2(glyph.X, glyph.Y);
        var origin = Atlas.LetterOrigin(pixels, isOutline);
        var quarter = 0;
        var unit = glyph.Size / pixels;
        if (isSharp)
        {
            // Pixel for pixel: only the distance to the next letter has fractions, and those are painted.
            var at = UiSystem.ToWindow(Vector2.Transform(start, place));
            var quarters = pixels < LargeLetter ? (int)MathF.Floor(at.X * 4f + 0.5f) : (int)MathF.Floor(at.X + 0.5f) * 4;
            quarter = quarters & 3;
            start = UiSystem.ToCanvas(new Vector2(quarters >> 2, MathF.Round(at.Y)));
            unit = 1f / UiSystem.Scale;
        }
        if (_atlas.Letter(glyph.Letter, pixels, isOutline, quarter) is not { } piece)
        {
            _isFull = true;
            return;
        }
        var corner = start + new Vector2(-origin.X * narrowing, origin.Y) * unit;
        Quad(new Vector2(corner.X, corner.Y - piece.Height * unit), new Vector2(corner.X + piece.Width * unit * narrowing, corner.Y), piece.From, piece.To,
            isSharp ? Matrix3x2.Identity : place, tint);
    }

    /// <param name="min">Lower left corner in the node.</param>
    /// <param name="from">Upper left corner in the texture.</param>
    private void Quad(Vector2 min, Vector2 max, Vector2 from, Vector2 to, in Matrix3x2 place, uint tint)
    {
        _points[0] = Vector2.Transform(new Vector2(min.X, max.Y), place);
        _points[1] = Vector2.Transform(min, place);
        _points[2] = Vector2.Transform(new Vector2(max.X, min.Y), place);
        _points[3] = Vector2.Transform(max, place);
        _uvs[0] = from;
        _uvs[1] = new Vector2(from.X, to.Y);
        _uvs[2] = to;
        _uvs[3] = new Vector2(to.X, from.Y);
        Polygon(4, tint);
    }

    /// <summary>Cuts the polygon at the mask, when there is one, and queues what is left as quads.</summary>
    private void Polygon(int count, uint tint)
    {
        if (_clip is { } clip)
        {
            Vector2 low = _points[0], high = _points[0];
            for (var i = 1; i < count; i++) (low, high) = (Vector2.Min(low, _points[i]), Vector2.Max(high, _points[i]));
            if (low.X >= clip.Max.X || high.X <= clip.Min.X || low.Y >= clip.Max.Y || high.Y <= clip.Min.Y) return;
            if (low.X < clip.Min.X) count = CutAt(count, 1f, 0f, clip.Min.X);
            if (high.X > clip.Max.X) count = CutAt(count, -1f, 0f, -clip.Max.X);
            if (low.Y < clip.Min.Y) count = CutAt(count, 0f, 1f, clip.Min.Y);
            if (high.Y > clip.Max.Y) count = CutAt(count, 0f, -1f, -clip.Max.Y);
        }
        for (var i = 1; i + 1 < count; i += 2)
        {
            if (_batch.IsFull) Flush();
            var quad = _batch.Next();
            Corner(ref quad[0], 0, tint);
            Corner(ref quad[1], i, tint);
            Corner(ref quad[2], i + 1, tint);
            Corner(ref quad[3], Math.Min(i + 2, count - 1), tint);
        }
    }

    private void Corner(ref UiVertex vertex, int point, uint tint)
    {
        vertex.Position = _points[point] * _toCard;
        vertex.Uv = _uvs[point];
        vertex.Colour = tint;
    }

    /// <summary>Keeps the side where x * nx + y * ny is at least the limit.</summary>
    private int CutAt(int count, float nx, float ny, float limit)
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            Vector2 a = _points[i], b = _points[(i + 1) % count];
            float da = a.X * nx + a.Y * ny - limit, db = b.X * nx + b.Y * ny - limit;
            if (da >= 0f)
            {
                _clippedPoints[kept] = a;
                _clippedUvs[kept++] = _uvs[i];
            }
            if (da >= 0f == db >= 0f) continue;
            var t = da / (da - db);
            _clippedPoints[kept] = Vector2.Lerp(a, b, t);
            _clippedUvs[kept++] = Vector2.Lerp(_uvs[i], _uvs[(i + 1) % count], t);
        }
        for (var i = 0; i < kept; i++) (_points[i], _uvs[i]) = (_clippedPoints[i], _clippedUvs[i]);
        return kept;
    }
}
