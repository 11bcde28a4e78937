/*
 * Draws the glove that points at things, at full size and as an icon, and the ring of the ping.
 * Hand registers all three, and PaintGlove serves both gloves: the icon moves and scales the
 * canvas first. The glove is joined into a single path before it is painted, so the outline runs
 * round the whole hand and not round each finger.
 */
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Desktop.Ui;

// The glove that shows new players what to tap. Its finger tip is at (78, 0).
public static partial class Sprites
{
    private const float GloveWidth = 200f, GloveHeight = 272f;

    private static void Hand()
    {
        Add("pointing-hand", GloveWidth, GloveHeight, 18f, PaintGlove);
        Icon("hand", static c =>
        {
            c.Translate(21f, 2f);
            // Fits the height of 272 into 124, a factor of about 0.46. The width of 200 becomes
            // about 91, which the move by 21 brings roughly to the middle.
            c.Scale(124f / GloveHeight);
            PaintGlove(c);
        });
        Soft("ping", 256, 256, static c =>
        {
            using var light = new SKPaint
            {
                IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 20f,
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Solid, 5f),
            };
            c.DrawCircle(128f, 128f, 108f, light);
        }, finest: 1f);
    }

    private static void PaintGlove(SKCanvas c)
    {
        using var cuff = Capsule(46, 200, 170, 270, 24);
        Figure(c, cuff, 0xFF5A66, 0xD92245, 17f);
        using (var trim = Plain(0xFFC928)) c.DrawRoundRect(56, 240, 104, 12, 6, 6, trim);

        using var hand = Capsule(42, 104, 174, 218, 44);
        using var thumb = Capsule(-22, -23, 84, 23, 23);
        // Turned first and moved afterwards. The origin lies near the centre of one round end, so
        // the thumb swings about its root.
        thumb.Transform(SKMatrix.CreateRotationDegrees(48f).PostConcat(SKMatrix.CreateTranslation(22f, 126f)));
        foreach (var part in (SKPath[])[Capsule(52, 0, 104, 170, 26), Capsule(98, 82, 130, 150, 16), Capsule(124, 88, 154, 150, 15),
            Capsule(147, 98, 176, 160, 14.5f), thumb])
        {
            hand.Op(part, SKPathOp.Union, hand);
            // The thumb has its own using; the others are made in the list and must be released
            // here.
            if (part != thumb) part.Dispose();
        }
        Figure(c, hand, 0xFFFFFF, 0xD9CFFF, 17f);

        using var crease = Stroke(Outline, 7f, 0.85f);
        foreach (var (x, top, bottom) in ((float, float, float)[])[(101, 112, 154), (127, 108, 152), (151, 116, 150)]) c.DrawLine(x, top, x, bottom, crease);
        using var fold = new SKPath();
        fold.MoveTo(54, 142);
        fold.QuadTo(76, 160, 74, 186);
        c.DrawPath(fold, crease);
    }
}
