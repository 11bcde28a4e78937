/*
 * Paints the collectibles as vector drawings, laid out on a square of about 128 units. Album pairs
 * each name with a painter, and Keepsake registers that painter twice with Icon, once as it is and
 * once through a colour filter under a name with "-off". One painter serves both, so it must draw
 * the same each time and leave the canvas state as it found it. Within a painter later calls cover
 * earlier ones, so moving a line changes what lies in front.
 */
using Material.Icons;
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Desktop.Ui;

/// <summary>The collectibles, each a small thing with a character. A faded twin of each stands for one that is not activated.</summary>
public static partial class Sprites
{
    private const uint White = 0xFFFFFF, Cheek = 0xFF8FA8;

    /// <summary>Everything in shades of the panel's violet.</summary>
    private static readonly float[] Faded =
    [
        0.13f, 0.25f, 0.05f, 0f, 0.13f,
        0.11f, 0.22f, 0.04f, 0f, 0.09f,
        0.15f, 0.29f, 0.06f, 0f, 0.31f,
        0f, 0f, 0f, 1f, 0f,
    ];

    /// <summary>
    /// Each name turns into two icon names, "album-sock" and "album-sock-off", so renaming one here
    /// changes both.
    /// </summary>
    private static void Album()
    {
        Keepsake("sock", Sock);
        Keepsake("duck", Duck);
        Keepsake("bottle", Bottle);
        Keepsake("clock", Clock);
        Keepsake("cookie", Cookie);
        Keepsake("pickle", Pickle);
        Keepsake("popsicle", Popsicle);
        Keepsake("noodles", Noodles);
        // The content is passed as an action because Jar has to draw it between the body and the
        // glints on the glass. The lambda uses the canvas of the icon being painted.
        Keepsake("breeze", c => Jar(c, 0x46B4FF, 0x1D6BEA, 0xC9F6FF, 0x7FD0FF,
            () => Put(c, MaterialIconKind.WeatherWindy, new Tone(0xFFFFFF, 0xD6F4FF), 0.62f, 25f, 42f)));
        Keepsake("snowball", Snowball);
        Keepsake("ember", TameEmber);
        Keepsake("bolt", c => Jar(c, 0xFFC928, 0xF08A00, 0xB9A0FF, 0x6A3DE0, () => Put(c, MaterialIconKind.Flash, Bolt, 0.66f, 22f, 38f, 8f)));
        Keepsake("balloon", Balloon);
        Keepsake("goldfish", Goldfish);
        Keepsake("robot", Robot);
        Keepsake("candy", Candy);
        Keepsake("bell", RingBell);
        Keepsake("whistle", Whistle);
        Keepsake("tooth", Tooth);
        Keepsake("trophy", DentedTrophy);
        Keepsake("moon", Moon);
        Keepsake("comet", CometBottle);
        Keepsake("sun", Sun);
        Keepsake("universe", Universe);
    }

    private static void Keepsake(string name, Action<SKCanvas> paint)
    {
        Icon("album-" + name, paint);
        Icon($"album-{name}-off", c =>
        {
            // Each row of the matrix makes one channel out of red, green, blue, alpha and a
            // constant. White becomes 0.56, 0.46, 0.81 and black 0.13, 0.09, 0.31, so contrast
            // shrinks and everything turns violet; alpha passes unchanged.
            using var filter = SKColorFilter.CreateColorMatrix(Faded);
            using var layer = new SKPaint { ColorFilter = filter };
            // The painter draws into a layer, and the filter works once on the finished picture
            // when Restore merges it. A painter that left a Save open would make this Restore
            // close the wrong level.
            c.SaveLayer(layer);
            paint(c);
            c.Restore();
        });
    }

    private static void Sock(SKCanvas c)
    {
        Part(c, 0xFF7A80, 0xE0264B, 44, 8, 96, 8, 94, 84, 78, 112, 34, 116, 6, 104, 8, 80, 46, 66);
        // The cuff runs from 45 to 95, one unit inside the leg's 44 to 96, and so keeps off its
        // edge. Stripe and toe follow the same idea.
        Patch(c, White, 0xF0E4FF, 45, 9, 95, 9, 95, 30, 45, 30);
        Patch(c, 0xFFE25A, 0xFFA61A, 45, 42, 94, 42, 94, 54, 46, 54);
        Patch(c, White, 0xE4D8FF, 8, 82, 26, 75, 38, 92, 32, 114, 10, 104);
        Put(c, MaterialIconKind.Clover, Green, 0.4f, 48f, 58f);
    }

    private static void Duck(SKCanvas c)
    {
        Round(c, 64f, 98f, 46f, 25f, 0xFFF07A, 0xFFB300);
        // Painted after the body, whose upper part it covers: the head reaches down to 101, the
        // body begins at 73.
        Round(c, 64f, 64f, 40f, 37f, 0xFFF59B, 0xFFC21E);
        Eyes(c, 18f, 60f, 9f);
        Round(c, 64f, 79f, 19f, 10f, 0xFFB45A, 0xF0651A, 8f);
        // The cap comes after the head and reaches down to 34, over the top of the head at 27.
        Part(c, White, 0xDCE6FF, 28, 34, 24, 10, 46, 2, 82, 2, 104, 10, 100, 34);
        Patch(c, 0x3F7BF5, 0x1D4FC4, 28, 26, 100, 26, 100, 37, 28, 37);
        Disc(c, 64f, 17f, 8f, 0xFFB41E);
    }

    private static void Bottle(SKCanvas c)
    {
        Part(c, 0xD6F6FF, 0x9BE0FF, 50, 26, 78, 26, 94, 48, 96, 118, 32, 118, 34, 48);
        // The first four points are the wavy surface, from left to right; the last two close the
        // water along the bottom.
        Patch(c, 0x55C4FF, 0x1E78EA, 35, 76, 50, 72, 78, 80, 94, 74, 94, 116, 34, 116);
        // The cap ends at 28 and so covers the neck's upper edge at 26.
        Part(c, 0xFF8A5A, 0xE84A1F, 46, 8, 82, 8, 82, 28, 46, 28);
        Eyes(c, 14f, 66f, 9f);
        Brows(c, 15f, 53f, 11f);
        Frown(c, 64f, 89f, 10f);
    }

    private static void Clock(SKCanvas c)
    {
        // Feet and bells come before the case, which hides their inner ends. The body of the loop
        // has the same coordinates in each pass, so a difference between the sides can come only
        // from what Sides does to the canvas.
        foreach (var _ in Sides(c))
        {
            Part(c, 0xB9A8FF, 0x6A4BD6, 26, 108, 40, 96, 48, 112, 32, 124);
            Round(c, 32f, 24f, 20f, 17f, 0xFFE25A, 0xFF9A1A);
        }
        Round(c, 64f, 70f, 49f, 47f, 0x6BE3FF, 0x2B76F0);
        // The dial is 12 units smaller than the case in both directions, which leaves an even blue
        // ring.
        Oval(c, 64f, 70f, 37f, 35f, 0xFFFAF0);
        foreach (var x in (ReadOnlySpan<float>)[48f, 80f]) Smile(c, x, 66f, 8f); // asleep
        foreach (var _ in Sides(c)) Oval(c, 39f, 80f, 6f, 4f, Cheek);
        Oval(c, 64f, 86f, 6f, 7f, Outline);
        foreach (var (x, y) in ((float, float)[])[(64, 42), (64, 99)]) Disc(c, x, y, 3f, 0x6A4BD6);
    }

    private static void Cookie(SKCanvas c)
    {
        using var whole = new SKPath();
        whole.AddCircle(62f, 66f, 54f);
        using var bite = new SKPath();
        // The three circles overlap and run the same way round, so the path counts them as one
        // hole with a scalloped edge.
        foreach (var (x, y, r) in ((float, float, float)[])[(104, 14, 20), (122, 36, 18), (88, 6, 14)]) bite.AddCircle(x, y, r);
        using var rest = whole.Op(bite, SKPathOp.Difference);
        // Figure gets the shape after the cut, so outline and light follow the bite as well.
        Figure(c, rest, 0xFFD08A, 0xC97A35, 12f);
        // Nothing clips the chips, so a new one has to keep clear of the bite at the upper right.
        foreach (var (x, y, r) in ((float, float, float)[])[(34, 40, 8), (66, 28, 7), (96, 68, 8), (22, 74, 6), (40, 104, 8), (86, 100, 7)])
            Disc(c, x, y, r, 0x6E3420);
        Eyes(c, 18f, 66f, 10f);
        Smile(c, 62f, 84f, 13f);
        c.Save();
        // Turns about the middle of the plaster, near (44, 48), so it tilts in place. Save and
        // Restore keep the tilt from anything drawn later.
        c.RotateDegrees(-24f, 44f, 48f);
        Patch(c, 0xFFF4E6, 0xFFCFB0, 26, 42, 60, 42, 60, 54, 26, 54);
        c.Restore();
    }

    private static void Pickle(SKCanvas c)
    {
        c.Save();
        // The whole pickle leans about the middle of the square, so everything up to Restore is
        // written as if it stood upright.
        c.RotateDegrees(12f, 64f, 64f);
        Part(c, 0xB0EA6B, 0x3B9A3A, 42, 4, 84, 4, 98, 34, 98, 96, 82, 122, 44, 122, 30, 96, 30, 34);
        foreach (var (x, y) in ((float, float)[])[(42, 58), (88, 50), (40, 92), (88, 86), (54, 110), (78, 106)]) Oval(c, x, y, 5f, 7f, 0x2F8A35);
        // The band ends at 42, just above the highest bump, which begins at 43.
        Part(c, White, 0x9DB2E8, 28, 24, 100, 24, 100, 42, 28, 42);
        Eyes(c, 15f, 62f, 9f);
        Brows(c, 16f, 50f, 10f);
        Smile(c, 64f, 80f, 12f);
        c.Restore();
    }

    private static void Popsicle(SKCanvas c)
    {
        // The stick goes first: the ice reaches down to 100 and hides its upper ten units.
        Part(c, 0xFFE0B0, 0xD99A5B, 54, 90, 74, 90, 74, 126, 54, 126);
        Part(c, 0xC9F6FF, 0x55B8F5, 30, 30, 46, 2, 82, 2, 98, 30, 98, 100, 30, 100);
        // The upper edge zigzags between 50 and 62. The sides stay three units inside the ice, so
        // a blue rim remains.
        Patch(c, 0xFF9A4A, 0xE8261F, 33, 54, 50, 62, 64, 50, 80, 62, 95, 52, 95, 97, 33, 97);
        Eyes(c, 15f, 46f, 9f);
        Oval(c, 64f, 66f, 9f, 8f, Outline);
        // The tongue spans 66 to 74 and the mouth 58 to 74, so both meet at the lower edge.
        Oval(c, 64f, 70f, 6f, 4f, Cheek);
        Put(c, MaterialIconKind.Fire, Flame, 0.44f, 72f, 66f);
    }

    private static void Noodles(SKCanvas c)
    {
        // Sticks, noodles and bowl go from back to front. The bowl begins at 62 and hides the
        // lower part of the noodles and the feet of the sticks.
        Stick(c, 92, 52, 118, 2);
        Stick(c, 80, 52, 100, -2);
        Round(c, 64f, 60f, 52f, 22f, 0xFFE9A0, 0xFFB93A);
        using var strand = Stroke(0xE8902A, 4f);
        foreach (var x in (ReadOnlySpan<float>)[24f, 42f, 60f, 78f])
        {
            using var path = new SKPath();
            path.MoveTo(x, 58f);
            // With both handles at 42 the curve rises three quarters of the way, to 46. Each
            // strand is 22 wide and starts 18 after the last, so neighbours overlap by 4.
            path.CubicTo(x + 6f, 42f, x + 16f, 42f, x + 22f, 58f);
            c.DrawPath(path, strand);
        }
        Part(c, 0xFF7A80, 0xD92245, 8, 62, 120, 62, 106, 100, 86, 118, 42, 118, 22, 100);
        Put(c, MaterialIconKind.Flash, Bolt, 0.46f, 34f, 60f, 8f);
    }

    private static void Stick(SKCanvas c, float x, float y, float toX, float toY)
    {
        using var line = new SKPath();
        line.MoveTo(x, y);
        line.LineTo(toX, toY);
        // The wide dark line has to come first; the narrow one on top leaves 4 units of it on each
        // side.
        foreach (var (colour, width) in ((uint, float)[])[(Outline, 15f), (0xE8A05A, 7f)])
        {
            using var p = Stroke(colour, width);
            c.DrawPath(line, p);
        }
    }

    /// <summary>A jar with something caught in it.</summary>
    private static void Jar(SKCanvas c, uint lid, uint lidBottom, uint top, uint bottom, Action inside)
    {
        // Body, content, glints and lid follow from back to front, so the content seems to be
        // behind glass.
        Part(c, top, bottom, 32, 26, 96, 26, 112, 46, 112, 108, 98, 122, 30, 122, 16, 108, 16, 46);
        inside();
        using var glass = Stroke(White, 8f, 0.55f);
        c.DrawLine(28f, 54f, 28f, 84f, glass);
        // Only 2 units long, but the round ends of the 8 wide stroke make it a dot of 10 by 8
        // below the long glint.
        c.DrawLine(28f, 98f, 28f, 100f, glass);
        // The lid spans 24 to 104, past the shoulders at 32 and 96, and covers the jar's upper
        // edge at 26.
        using var cap = Soft([24, 4, 104, 4, 104, 28, 24, 28], 8f);
        Figure(c, cap, lid, lidBottom, 12f);
    }

    private static void Snowball(SKCanvas c)
    {
        Round(c, 64f, 60f, 52f, 50f, White, 0xB0DCFF);
        foreach (var _ in Sides(c)) Oval(c, 32f, 70f, 10f, 7f, 0xFFA6C4);
        Eyes(c, 17f, 58f, 9f, hasWhite: false);
        Smile(c, 64f, 73f, 7f);
        // The scarf comes after the face and lies across the ball nearly from side to side; its
        // loose end begins at 104, within the band, and is drawn over it.
        Part(c, 0xFF8A9B, 0xE0264B, 14, 86, 64, 100, 114, 86, 110, 106, 64, 118, 18, 106);
        Part(c, 0xFF8A9B, 0xD92245, 80, 104, 100, 100, 108, 124, 88, 126);
    }

    private static void TameEmber(SKCanvas c)
    {
        Part(c, 0xFFB04A, 0xE8301F, 62, 0, 88, 28, 102, 22, 116, 70, 104, 110, 64, 124, 24, 110, 12, 70, 28, 34, 42, 48);
        // The bright core stays inside the red flame on all sides, and eyes and mouth are placed
        // on it.
        Patch(c, 0xFFF59B, 0xFFB41E, 64, 46, 90, 74, 88, 108, 64, 116, 40, 108, 38, 74);
        Eyes(c, 15f, 82f, 10f);
        Smile(c, 64f, 98f, 8f);
    }

    private static void Balloon(SKCanvas c)
    {
        // Shared by all parts, so they look like one balloon.
        const uint light = 0xFFB0E0, dark = 0xE0409B;
        Round(c, 113f, 44f, 9f, 17f, light, dark);
        // The legs begin at 75 and the body reaches down to 92, so the body, drawn next, hides
        // their tops.
        foreach (var x in (ReadOnlySpan<float>)[58f, 98f]) Round(c, x, 99f, 13f, 24f, light, dark);
        Round(c, 80f, 74f, 31f, 18f, light, dark);
        Round(c, 44f, 58f, 12f, 20f, light, dark);
        Round(c, 56f, 20f, 10f, 19f, light, dark);
        Round(c, 34f, 34f, 25f, 19f, light, dark);
        Oval(c, 38f, 31f, 6f, 7f, Outline);
        Oval(c, 36f, 29f, 2f, 2.5f, White);
        Round(c, 10f, 37f, 7f, 7f, 0x7A5CF0, 0x45209B, 8f);
        foreach (var (x, y) in ((float, float)[])[(70, 66), (94, 90), (54, 90)]) Oval(c, x, y, 6f, 3.5f, 0xFFE3F5);
    }

    private static void Goldfish(SKCanvas c)
    {
        Round(c, 64f, 68f, 56f, 50f, 0xE4FAFF, 0x8CDDFF);
        using var bowl = new SKPath();
        // The same oval as the bowl above: middle (64, 68), radii 56 and 50. Both have to change
        // together, or the water no longer fits the glass.
        bowl.AddOval(new SKRect(8f, 18f, 120f, 118f));
        c.Save();
        // Water and sand are drawn wider than the bowl, from -10 to 140, and the clip gives them
        // its round edge. It ends before the fish and the rim.
        c.ClipPath(bowl, antialias: true);
        Patch(c, 0x5FD0FF, 0x1E78EA, -10, 46, 30, 40, 64, 48, 100, 40, 140, 48, 140, 140, -10, 140);
        Oval(c, 64f, 122f, 52f, 15f, 0xFFD98A);
        c.Restore();
        // The fin lies before the body, which covers the place where they join.
        Part(c, 0xFFC04A, 0xF0651A, 82, 74, 108, 54, 104, 76, 108, 98);
        Round(c, 58f, 76f, 32f, 22f, 0xFFC86B, 0xF0611A);
        // White, pupil and glint each sit 2 units further left, at 44, 42 and 40, so the fish
        // looks ahead.
        Oval(c, 44f, 71f, 10f, 11f, White);
        Oval(c, 42f, 72f, 6.5f, 8f, Outline);
        Oval(c, 40f, 69f, 2.5f, 3f, White);
        Oval(c, 31f, 82f, 4f, 5f, Outline);
        Oval(c, 68f, 82f, 9f, 5f, 0xE0501A);
        Part(c, White, 0xB9D6FF, 30, 12, 98, 12, 102, 24, 26, 24);
        using var shine = Stroke(White, 7f, 0.7f);
        // Angles run clockwise from the right, so 196 to 230 degrees is the upper left of the
        // glass.
        c.DrawArc(new SKRect(17f, 28f, 111f, 110f), 196f, 34f, useCenter: false, shine);
    }

    private static void Robot(SKCanvas c)
    {
        // The head begins at 22 and covers the foot of the aerial, which ends at 24.
        Part(c, 0xFFE25A, 0xF08A1A, 58, 0, 70, 0, 70, 24, 58, 24);
        Round(c, 64f, 6f, 9f, 8f, 0xFF8A9B, 0xE0264B);
        Part(c, 0xB0FFE8, 0x1FA89A, 26, 22, 102, 22, 104, 76, 24, 76);
        Patch(c, 0x2A1B63, 0x3B2A86, 34, 32, 94, 32, 94, 62, 34, 62);
        foreach (var x in (ReadOnlySpan<float>)[50f, 78f]) Disc(c, x, 47f, 9f, 0xFFF07A);
        Part(c, 0x8CF0DC, 0x17877F, 36, 80, 92, 80, 88, 118, 40, 118);
        Disc(c, 64f, 98f, 9f, 0xFFC928);
        // The gloves come last and reach from -2 to 38, over the edge of the body.
        foreach (var _ in Sides(c)) Round(c, 18f, 94f, 20f, 21f, 0xFF7A80, 0xD91F3F);
    }

    private static void Candy(SKCanvas c)
    {
        Part(c, 0xFFF4E6, 0xFFC98A, 46, 80, 82, 80, 68, 126, 60, 126);
        // The first pass draws outlined puffs, the second lays plain ovals over them. Those are 3
        // units smaller, or fill the middle, and hide the outlines where puffs cross, so one cloud
        // remains.
        foreach (var (x, y, r, colour)
            in ((float, float, float, uint)[])[(34, 62, 28, 0xFF8FCB), (94, 62, 28, 0x9BC4FF), (46, 32, 27, 0xFFA6D8), (84, 32, 27, 0xB9B0FF)])
            Round(c, x, y, r, r, 0xFFE0F5, colour);
        foreach (var (x, y, r, colour)
            in ((float, float, float, uint)[])[(34, 62, 25, 0xFFB0DC), (94, 62, 25, 0xB0CFFF), (46, 34, 24, 0xFFC2E6),
            (84, 34, 24, 0xCDC6FF), (64, 58, 34, 0xFFCFEC)])
            Oval(c, x, y, r, r, colour);
        Eyes(c, 17f, 54f, 9f);
        foreach (var _ in Sides(c)) Oval(c, 30f, 68f, 8f, 5f, Cheek);
        Smile(c, 64f, 68f, 9f);
    }

    private static void RingBell(SKCanvas c)
    {
        // The clapper goes first, so the rim, which ends at 104, leaves only its lower part in
        // view.
        Round(c, 64f, 112f, 13f, 11f, 0xFF8A9B, 0xD91F3F);
        Part(c, 0xFFF27A, 0xFF9A1A, 52, 12, 76, 12, 96, 38, 104, 88, 24, 88, 32, 38);
        Part(c, 0xFFE25A, 0xE87F0A, 12, 84, 116, 84, 112, 104, 16, 104);
        Round(c, 64f, 9f, 11f, 9f, 0xFFE25A, 0xF08A00);
        // Built here because Stroke sets round ends but not round joins, which the zigzag needs at
        // its bends.
        using var crack = new SKPaint
        {
            IsAntialias = true, Color = Colour(0x8C3A12), Style = SKPaintStyle.Stroke, StrokeWidth = 5f,
            StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
        };
        using var open = new SKPath();
        open.MoveTo(86f, 80f);
        foreach (var (x, y) in ((float, float)[])[(76, 68), (85, 60), (75, 46)]) open.LineTo(x, y);
        c.DrawPath(open, crack);
        Oval(c, 46f, 52f, 5f, 16f, 0xFFFBD0);
    }

    private static void Whistle(SKCanvas c)
    {
        using var cord = new SKPath();
        cord.MoveTo(20f, 52f);
        // A curve only leans towards its handles, so the middle of the cord stays inside the
        // square although they lie at -10 and -18.
        cord.CubicTo(-10f, 10f, 50f, -18f, 60f, 20f);
        foreach (var (colour, width) in ((uint, float)[])[(Outline, 18f), (0xFF4D5E, 8f)])
        {
            using var p = Stroke(colour, width);
            c.DrawPath(cord, p);
        }
        using var body = new SKPath();
        body.AddCircle(48f, 78f, 40f);
        using var mouth = Soft([44, 38, 122, 38, 122, 68, 60, 72], 6f);
        // Joined before painting, so the outline runs round barrel and mouthpiece without a seam
        // between them.
        using var all = body.Op(mouth, SKPathOp.Union);
        Figure(c, all, White, 0x8FA6E8, 12f);
        Part(c, 0x3B2A86, 0x2A1B63, 70, 40, 92, 40, 84, 54, 68, 54);
        Disc(c, 48f, 82f, 21f, 0x6A7FC9);
        // The ball has a radius of 16 in a hole of 21 and sits 2 units lower, near the bottom.
        Ball(c, 48f, 84f, 16f, 0xFFE25A, 0xFF9A1A);
    }

    private static void Tooth(SKCanvas c)
    {
        // The points run clockwise from the upper left; the one at (64, 88) is the notch between
        // the two roots.
        Part(c, 0xFFF59B, 0xF59A0A, 14, 34, 34, 10, 64, 22, 94, 10, 114, 34, 108, 74, 94, 122, 76, 118, 64, 88, 52, 118, 34, 122, 20, 74);
        Oval(c, 38f, 34f, 11f, 7f, 0xFFFDE0);
        Eyes(c, 17f, 56f, 9f);
        Smile(c, 64f, 72f, 12f);
        // Four points with an inner radius of 7 against 24 make thin rays, straight up, down and
        // to the sides.
        using var gleam = Star(106f, 20f, 24f, 7f, 4);
        Figure(c, gleam, White, 0xFFF3B0, 9f);
    }

    private static void DentedTrophy(SKCanvas c)
    {
        // The cup is painted later and covers the inner part of the handles, which reach to 46
        // while its rim begins at 26.
        foreach (var _ in Sides(c))
        {
            using var handle = new SKPath();
            handle.AddOval(new SKRect(6f, 16f, 46f, 60f));
            // The dark line shows 6 units on each side of the gold one. An oval has no ends, so no
            // cap is set.
            foreach (var (colour, width) in ((uint, float)[])[(Outline, 22f), (0xFFB41E, 10f)])
            {
                using var p = new SKPaint { IsAntialias = true, Color = Colour(colour), Style = SKPaintStyle.Stroke, StrokeWidth = width };
                c.DrawPath(handle, p);
            }
        }
        Part(c, 0xFFC928, 0xE87F0A, 54, 72, 74, 72, 78, 104, 50, 104);
        Part(c, 0x9B7BFF, 0x5A32C9, 32, 98, 96, 98, 102, 124, 26, 124);
        // The left side has met the floor
        Part(c, 0xFFF59B, 0xFF9A1A, 26, 6, 102, 6, 98, 52, 78, 82, 50, 82, 34, 60, 42, 44, 30, 34);
        using var star = Star(68f, 40f, 21f, 9f, 5);
        Figure(c, star, White, 0xFFF3B0, 6f);
    }

    private static void Moon(SKCanvas c)
    {
        using var whole = new SKPath();
        whole.AddCircle(62f, 68f, 54f);
        using var cut = new SKPath();
        // The second circle lies 36 to the right and 18 up, so the crescent opens towards the
        // upper right.
        cut.AddCircle(98f, 50f, 44f);
        using var crescent = whole.Op(cut, SKPathOp.Difference);
        Figure(c, crescent, 0xFFFBD0, 0xFFC95A, 12f);
        Smile(c, 38f, 72f, 9f);
        Oval(c, 30f, 88f, 8f, 5f, Cheek);
        Oval(c, 56f, 92f, 5f, 6f, Outline);
        // Cloth, brim and bobble overlap in this order; the brim hides the lower edge of the cap.
        Part(c, 0x9BB8FF, 0x4A55E0, 8, 50, 20, 12, 60, 2, 96, 22, 90, 32, 62, 26);
        Part(c, White, 0xD6DCFF, 4, 44, 62, 14, 70, 28, 12, 60);
        Round(c, 98f, 30f, 11f, 11f, White, 0xD6DCFF);
        foreach (var (x, y, size) in ((float, float, float)[])[(96, 72, 15), (112, 96, 10)])
        {
            using var star = Star(x, y, size, size * 0.45f, 5);
            Figure(c, star, 0xFFF27A, 0xFFB300, 7f);
        }
    }

    private static void CometBottle(SKCanvas c)
    {
        // The cork reaches down to 18 and the neck begins at 14, so the glass covers its end.
        Part(c, 0xE8B07A, 0xA8683A, 50, -2, 78, -2, 76, 18, 52, 18);
        using var flask = new SKPath();
        flask.AddCircle(64f, 78f, 46f);
        using var neck = Soft([48, 14, 80, 14, 80, 50, 48, 50], 6f);
        // Flask and neck overlap between 32 and 50; the union removes the line between them.
        using var glass = flask.Op(neck, SKPathOp.Union);
        Figure(c, glass, 0x7A5CF0, 0x2A1B80, 12f);
        foreach (var (x, y, r) in ((float, float, float)[])[(34, 62, 3), (92, 96, 4), (44, 104, 3), (64, 34, 3), (88, 56, 2.5f)]) Disc(c, x, y, r, White);
        Patch(c, 0x7FF0FF, 0x3F8BFF, 98, 50, 78, 90, 58, 104, 42, 92, 50, 74);
        // Drawn after the tail, whose broad end disappears under it. The turn of 0.3 is in
        // radians, about 17 degrees.
        using var head = Star(56f, 88f, 23f, 12f, 5, 0.3f);
        Figure(c, head, 0xFFFBD0, 0xFFC21E, 8f);
        using var shine = Stroke(White, 7f, 0.5f);
        c.DrawArc(new SKRect(28f, 42f, 100f, 114f), 170f, 46f, useCenter: false, shine);
    }

    private static void Sun(SKCanvas c)
    {
        // Twelve rays have 24 corners, 15 degrees apart. Their inner radius of 45 is just outside
        // the disc of 42, so a thin orange ring remains.
        using var rays = Star(64f, 64f, 66f, 45f, 12);
        Figure(c, rays, 0xFFB93A, 0xF0501A, 10f);
        Round(c, 64f, 64f, 42f, 42f, 0xFFFBA0, 0xFFC21E, 0f);
        Eyes(c, 16f, 58f, 9f);
        foreach (var _ in Sides(c)) Oval(c, 36f, 74f, 8f, 5f, 0xFF9A5A);
        using var laugh = new SKPath();
        laugh.MoveTo(50f, 73f);
        laugh.LineTo(78f, 73f);
        // The curve comes back to the first point and so closes the mouth. It sinks three quarters
        // of the way to its handles, to about 89.
        laugh.CubicTo(76f, 94f, 52f, 94f, 50f, 73f);
        using var dark = Plain(0x7A1F2E);
        c.DrawPath(laugh, dark);
        Oval(c, 64f, 85f, 7f, 4f, 0xFF6B80);
    }

    private static void Universe(SKCanvas c)
    {
        Part(c, 0xFFE25A, 0xE87F0A, 28, 100, 100, 100, 110, 126, 18, 126);
        Round(c, 64f, 58f, 54f, 54f, 0x6A3DE0, 0x160C4A);
        using var arm = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9f, StrokeCap = SKStrokeCap.Round };
        c.Save();
        c.RotateDegrees(-24f, 64f, 58f);
        // Drawing is first flattened and then tilted, because the later call acts nearer to the
        // shape. In the other order the galaxy would be skewed.
        c.Scale(1f, 0.62f, 64f, 58f);
        foreach (var (turn, colour) in ((float, uint)[])[(0, 0xFF8FE0), (180, 0x7FE6FF)])
        {
            c.Save();
            // The second arm is the first one turned half round. The inner Save and Restore keep
            // the turn from staying on for what follows.
            c.RotateDegrees(turn, 64f, 58f);
            arm.Color = Colour(colour, 0.95f);
            using var path = new SKPath();
            path.MoveTo(68f, 58f);
            path.CubicTo(92f, 40f, 104f, 70f, 78f, 92f);
            path.CubicTo(62f, 102f, 34f, 98f, 26f, 78f);
            c.DrawPath(path, arm);
            c.Restore();
        }
        // Still in the flattened space, so the glow becomes about 17 by 10.5; the white core after
        // Restore is round.
        Disc(c, 64f, 58f, 17f, 0xFFE9FF);
        c.Restore();
        Disc(c, 64f, 58f, 8f, White);
        foreach (var (x, y, r) in ((float, float, float)[])[(38, 24, 3.5f), (94, 38, 4), (86, 92, 3), (30, 52, 2.5f), (60, 16, 2.5f), (102, 66, 2.5f)])
            Disc(c, x, y, r, White);
        using var shine = Stroke(White, 7f, 0.6f);
        c.DrawArc(new SKRect(19f, 13f, 109f, 103f), 196f, 40f, useCenter: false, shine);
    }

    /// <summary>
    /// Draws a pair mirrored about x 64, the inner ends 7 units lower, which gives a stern look.
    /// With 15, 53 and 11 the left one runs from (57.8, 57) to (40.2, 50).
    /// </summary>
    private static void Brows(SKCanvas c, float apart, float y, float half)
    {
        using var line = Stroke(Outline, 6f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            c.DrawLine(64f + side * (apart - half * 0.8f), y + 4f, 64f + side * (apart + half * 0.8f), y - 3f, line);
    }

    private static void Frown(SKCanvas c, float x, float y, float half)
    {
        c.Save();
        // Mirrors the canvas about the height y, so the smile turns over and its place stays the
        // same.
        c.Scale(1f, -1f, x, y);
        Smile(c, x, y, half);
        c.Restore();
    }
}
