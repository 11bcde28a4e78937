/*
 * Registers the pictures of the forge: each item slot in five metals, the anvil, the hammer and
 * the art of the cards. Forge passes a paint callback for each slot to Piece, which registers it
 * once per metal, and ends with CardArt, which does the same for single pictures through Art.
 * Piece and Art save and restore the canvas around the callback, so a callback may turn the canvas
 * freely. Within a callback the order of calls is the order of layers: what is drawn later covers
 * what came before.
 */
using Korvane.Game.Loot.Forge;
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;
using Kind = Material.Icons.MaterialIconKind;

namespace Korvane.Desktop.Ui;

/// <summary>The pieces of the forge, each in the metals of the five rarities, its anvil and hammer, and the pictures of the cards.</summary>
public static partial class Sprites
{
    /// <summary>Copper, jade, steel, amethyst and gold.</summary>
    private static readonly Tone[] Metals = [new(0xF2B48C, 0xA8603F), new(0xB8F5A0, 0x2C9C5A), new(0xB5E4FF, 0x3A78E0), new(0xEDB8FF, 0x8A3DF0),
        new(0xFFF09A, 0xF59A12)];

    private static void Forge()
    {
        // The two reds of the glove are fixed; only the coil and the cuff take the metal, which is
        // what tells the rarities apart.
        Piece(ForgeItemSlot.Weapon, static (c, m) =>
        {
            using (var coil = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 19f, StrokeCap = SKStrokeCap.Round,
                StrokeJoin = SKStrokeJoin.Round, Color = Colour(Outline) })
            using (var path = new SKPath())
            {
                path.MoveTo(10f, 118f);
                // Even steps swing right and down, odd ones left and up, which makes the zigzag of
                // a spring: from (10, 118) to (40, 114), (22, 81), (64, 96) and (46, 63). The last
                // point lies inside the second red part below, which hides the end of the coil.
                for (var i = 0; i < 4; i++) path.LineTo(24f + i * 12f + (i % 2 == 0 ? 16f : -14f), 100f - i * 9f + (i % 2 == 0 ? 14f : -10f));
                c.DrawPath(path, coil);
                (coil.StrokeWidth, coil.Color) = (9f, Colour(m.Top));
                // The same path again, 9 wide over 19, leaves a dark edge of 5 on either side. The
                // wide stroke has to come first.
                c.DrawPath(path, coil);
            }
            Part(c, 0xFF8A9B, 0xE0264B, 44, 20, 78, 2, 116, 12, 126, 48, 106, 82, 66, 88, 42, 62);
            Part(c, 0xFF7A8C, 0xC91A40, 34, 42, 54, 30, 70, 46, 62, 66, 40, 66);
            Part(c, m.Top, m.Bottom, 40, 66, 62, 60, 80, 90, 56, 108, 36, 86);
        });
        Piece(ForgeItemSlot.Armor, static (c, m) =>
        {
            Part(c, m.Top, m.Bottom, 14, 16, 40, 4, 50, 22, 78, 22, 88, 4, 114, 16, 108, 62, 112, 116, 64, 126, 16, 116, 20, 62);
            Patch(c, 0xFFFFFF, m.Top, 36, 40, 92, 40, 88, 68, 64, 78, 40, 68);
            foreach (var (x, y) in ((float, float)[])[(28, 28), (100, 28), (30, 102), (98, 102), (64, 110)]) Disc(c, x, y, 5f, Outline);
            Round(c, 64f, 56f, 15f, 15f, 0xFFF4E6, 0xCFC4FF, 8f);
            // Drawn after the dial, since the needle starts near its centre and would otherwise be
            // covered.
            using var needle = new SKPaint { IsAntialias = true, Color = Colour(0xF0264B), StrokeWidth = 5f, StrokeCap = SKStrokeCap.Round };
            c.DrawLine(64f, 58f, 72f, 48f, needle);
        });
        Piece(ForgeItemSlot.Engine, static (c, m) =>
        {
            Part(c, 0x8E79F2, 0x4A36AE, 88, 10, 108, 10, 108, 60, 88, 60);
            Oval(c, 96f, 4f, 12f, 9f, 0xE8E0FF);
            Oval(c, 112f, -2f, 9f, 7f, 0xE8E0FF);
            Part(c, m.Top, m.Bottom, 16, 44, 112, 44, 120, 74, 108, 112, 20, 112, 8, 74);
            Round(c, 64f, 76f, 24f, 24f, 0xFFF07A, 0xFF6A1A, 9f);
            Put(c, Kind.Fire, new Tone(0xFFFFC0, 0xFF4A1A), 0.24f, 49f, 60f);
            Part(c, Steel.Top, Steel.Bottom, 34, 24, 66, 24, 66, 44, 34, 44);
            foreach (var x in (float[])[22f, 106f]) Disc(c, x, 98f, 5f, Outline);
        });
        Piece(ForgeItemSlot.Wheel, static (c, m) =>
        {
            Round(c, 64f, 64f, 58f, 58f, 0x6B58D0, 0x2A1D6B);
            Round(c, 64f, 64f, 40f, 40f, m.Top, m.Bottom, 8f);
            for (var i = 0; i < 5; i++)
            {
                // Five bolts, 72 degrees apart, on a circle of radius 24. As y grows downwards,
                // the cosine is subtracted, so the first bolt sits at the top, at (64, 40), and
                // the others follow clockwise.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
                Disc(c, 64f + sin * 24f, 64f - cos * 24f, 8f, Outline);
            }
            Round(c, 64f, 64f, 11f, 11f, 0xFFFFFF, 0xB9A8FF, 7f);
        });
        Piece(ForgeItemSlot.Fuel, static (c, m) =>
        {
            Part(c, 0xFFFFFF, 0xC9BBFF, 50, 2, 78, 2, 78, 26, 50, 26);
            Part(c, 0xFF9A5A, 0xD92245, 44, 22, 84, 22, 102, 50, 102, 124, 26, 124, 26, 50);
            Patch(c, m.Top, m.Bottom, 28, 60, 100, 60, 100, 106, 28, 106);
            Put(c, Kind.ChiliHot, new Tone(0xFF7A6B, 0xC9102E), 0.36f, 41f, 60f);
        });
        Piece(ForgeItemSlot.Shield, static (c, m) =>
        {
            Round(c, 64f, 66f, 60f, 58f, m.Top, m.Bottom);
            // From the largest to the smallest, as each oval covers the middle of the one before.
            // What stays of the dark ones are rings 5 wide at the sides, from 46 to 41 and from 25
            // to 20.
            foreach (var (size, tone) in ((float, uint)[])[(46f, m.Bottom), (41f, m.Top), (25f, m.Bottom), (20f, m.Top)])
                Oval(c, 64f, 66f, size, size * 0.96f, tone);
            Part(c, 0xFFF4E6, 0xB9A8FF, 40, 58, 52, 48, 76, 48, 88, 58, 88, 74, 74, 74, 72, 64, 56, 64, 54, 74, 40, 74);
        });
        Piece(ForgeItemSlot.Repair, static (c, m) =>
        {
            Put(c, Kind.Wrench, m);
            Put(c, Kind.Clover, Green, 0.42f, 72f, 70f);
        });
        Piece(ForgeItemSlot.Gear, static (c, m) =>
        {
            Put(c, Kind.Cog, m, 0.86f);
            Put(c, Kind.Cog, Steel, 0.52f, 66f, 64f, 20f);
            Disc(c, 55f, 55f, 9f, Outline);
        });
        Piece(ForgeItemSlot.Axle, static (c, m) =>
        {
            // Turns all that follows about the middle of the picture, so the axle can be laid out
            // level. Piece undoes the turn before it adds the star.
            c.RotateDegrees(-32f, 64f, 64f);
            Part(c, Steel.Top, Steel.Bottom, 20, 54, 108, 54, 108, 74, 20, 74);
            // Five rings, at 38, 51, 64, 77 and 90, each 8 wide with a gap of 5. The next would
            // start at 103, past the limit.
            for (var x = 38f; x < 92f; x += 13f) Part(c, m.Top, m.Bottom, x, 46, x + 8f, 46, x + 8f, 82, x, 82);
            // Both wheels come after the shaft and cover its ends, at 20 and 108.
            foreach (var x in (float[])[10f, 118f]) Round(c, x, 64f, 15f, 31f, 0x6B58D0, 0x2A1D6B);
            foreach (var x in (float[])[10f, 118f]) Oval(c, x, 64f, 6f, 15f, m.Top);
        });
        Piece(ForgeItemSlot.Trailer, static (c, m) =>
        {
            Part(c, m.Top, m.Bottom, 10, 34, 104, 34, 104, 100, 10, 100);
            Part(c, 0xFFFFFF, 0xE8DEFF, 4, 18, 110, 18, 114, 44, 0, 44);
            // Three red stripes, at 16, 46 and 76, as wide as the white gaps between them. They
            // end at 43, just inside the lower edge of the awning at 44.
            for (var x = 16f; x < 104f; x += 30f) Patch(c, 0xFF5A66, 0xD92245, x, 18, x + 15f, 18, x + 15f, 43, x, 43);
            Patch(c, 0x3B2A86, 0x5A45BD, 24, 54, 70, 54, 70, 78, 24, 78);
            Put(c, Kind.FoodHotDog, Gold, 0.3f, 28f, 46f);
            Part(c, Steel.Top, Steel.Bottom, 104, 84, 128, 84, 128, 94, 104, 94);
            Round(c, 44f, 106f, 18f, 18f, 0x6B58D0, 0x2A1D6B);
            Disc(c, 44f, 106f, 7f, 0xFFFFFF);
        });
        Icon("forge-anvil", static c =>
        {
            // The foot comes first, so that the body, which reaches down to 94, overlaps its top
            // edge at 92.
            Part(c, 0xD9925A, 0x8A4A2A, 34, 92, 94, 92, 102, 128, 26, 128);
            Part(c, 0xB9C8F5, 0x5566B8, 4, 34, 124, 34, 108, 58, 82, 62, 80, 76, 96, 94, 32, 94, 48, 76, 46, 60, 20, 54);
            Patch(c, 0xFFF6B0, 0xFF8A2E, 34, 33, 112, 33, 106, 43, 40, 43);
        });
        Icon("forge-hammer", static c =>
        {
            c.RotateDegrees(-24f, 64f, 64f);
            Part(c, Wood.Top, Wood.Bottom, 56, 44, 72, 44, 74, 126, 54, 126);
            Part(c, Steel.Top, 0x6B7FD0, 22, 8, 106, 8, 106, 48, 22, 48);
            Patch(c, 0xFF7A8C, 0xD92245, 56, 10, 72, 10, 72, 47, 56, 47);
        });
        CardArt();
    }

    /// <summary>
    /// Registers one icon per metal, named after the slot and the index of the metal, such as
    /// "forge-Weapon-0" to "forge-Weapon-4". The slot's enum name is part of the key, so renaming a
    /// member changes the name under which its picture is found.
    /// </summary>
    private static void Piece(ForgeItemSlot slot, Action<SKCanvas, Tone> paint)
    {
        for (var rarity = 0; rarity < Metals.Length; rarity++)
        {
            // Taken out of the loop variable before the callback is made. A for loop has one
            // variable for all its rounds, so a callback that read rarity itself would find its
            // final value, past the end of Metals.
            var metal = Metals[rarity];
            var isFine = rarity == Metals.Length - 1;
            Icon($"forge-{slot}-{rarity}", c =>
            {
                // A callback may leave the canvas turned, as that of the axle does. Restoring it
                // keeps the star of the last metal upright and in its corner.
                c.Save();
                paint(c, metal);
                c.Restore();
                if (isFine) Put(c, Kind.StarFourPoints, Paper, 0.3f, 88f, -4f);
            });
        }
    }

    private static void CardArt()
    {
        Art("towel", static c =>
        {
            Part(c, 0xFFFFFF, 0xDCD4FF, 14, 22, 114, 22, 108, 112, 20, 112);
            foreach (var y in (float[])[78f, 94f]) Patch(c, 0xFF7A8C, 0xE0264B, 18, y, 110, y, 109, y + 8f, 19, y + 8f);
            // One paint serves the three waves. Each starts at the cloth and ends straight above,
            // at the same x, while its two control points pull it 14 to the left and then 14 to
            // the right.
            using var steam = Stroke(0xFF9A5A, 6f);
            foreach (var x in (float[])[42f, 64f, 86f])
            {
                using var wave = new SKPath();
                wave.MoveTo(x, 66f);
                wave.CubicTo(x - 14f, 54f, x + 14f, 46f, x, 34f);
                c.DrawPath(wave, steam);
            }
        });
        Art("chalk", static c =>
        {
            // The cloud of chalk is drawn before the bowl, whose rim starts at 52 and cuts off its
            // lower edge.
            foreach (var (x, y, r) in ((float, float, float)[])[(24, 44, 20), (102, 40, 22), (64, 22, 24), (46, 34, 18), (84, 30, 18)])
                Disc(c, x, y, r, 0xE4ECFF);
            Part(c, 0x6FA8FF, 0x2A5BD0, 18, 62, 110, 62, 100, 122, 28, 122);
            Part(c, 0x9BC8FF, 0x3F7BF5, 10, 52, 118, 52, 116, 74, 12, 74);
            Put(c, Kind.HandBackRight, Paper, 0.34f, 42f, 78f);
        });
        Art("tape", static c =>
        {
            Part(c, 0xFFF4E6, 0xE0C8A0, 62, 92, 126, 92, 122, 120, 62, 120);
            Round(c, 56f, 66f, 52f, 52f, 0xFFF4E6, 0xE0B880);
            Round(c, 56f, 66f, 27f, 27f, 0xB5743F, 0x7A4524, 8f);
            Oval(c, 56f, 66f, 16f, 16f, 0x3B2A86);
        });
        Art("rope", static c =>
        {
            using var path = new SKPath();
            path.MoveTo(22f, 40f);
            path.CubicTo(-14f, 150f, 142f, 150f, 106f, 40f);
            // The same two passes as for the coil of the glove: 20 wide in the outline colour,
            // then 10 wide in blue, which leaves 5 of dark on each side.
            using var line = Stroke(Outline, 20f);
            c.DrawPath(path, line);
            (line.StrokeWidth, line.Color) = (10f, Colour(0x6BE3FF));
            c.DrawPath(path, line);
            // The grips come last, because they hide both ends of the rope, at (22, 40) and (106,
            // 40).
            Part(c, 0xFF8A9B, 0xE0264B, 12, 4, 32, 4, 32, 52, 12, 52);
            Part(c, 0xFF8A9B, 0xE0264B, 96, 4, 116, 4, 116, 52, 96, 52);
        });
        Art("sandbag", static c =>
        {
            Part(c, Steel.Top, Steel.Bottom, 58, -4, 70, -4, 70, 20, 58, 20);
            Part(c, 0xFF9A5A, 0xC9402E, 32, 16, 96, 16, 102, 112, 88, 126, 40, 126, 26, 112);
            Patch(c, 0xFFE25A, 0xFFA61A, 29, 92, 99, 92, 100, 106, 28, 106);
            Eyes(c, 17f, 52f, 9f);
            Smile(c, 64f, 72f, 13f);
        });
        Art("steak", static c =>
        {
            Part(c, 0xFFE0D0, 0xF0A890, 20, 22, 78, 6, 120, 34, 116, 84, 70, 122, 22, 104, 6, 60);
            Part(c, 0xFF7A80, 0xC9203F, 30, 34, 76, 20, 108, 42, 104, 78, 68, 106, 32, 92, 20, 60);
            Round(c, 76f, 58f, 15f, 12f, 0xFFFFFF, 0xE8DEFF, 7f);
            Patch(c, 0xFFC2CC, 0xFF9AA8, 36, 56, 54, 74, 50, 80, 32, 62);
        });
        Art("guard", static c =>
        {
            Part(c, 0x8CF0FF, 0x1E8BE0, 4, 30, 40, 14, 88, 14, 124, 30, 114, 88, 92, 112, 78, 84, 50, 84, 36, 112, 14, 88);
            // Four teeth, 18 apart. Each is 15 wide at the top and 13 at the bottom, so the first
            // runs from 30 to 45 and the last from 84 to 99.
            for (var i = 0; i < 4; i++) Patch(c, 0xFFFFFF, 0xDCE6FF, 30 + i * 18, 36, 45 + i * 18, 36, 44 + i * 18, 66, 31 + i * 18, 66);
        });
        Art("sleeves", static c =>
        {
            c.RotateDegrees(-28f, 64f, 64f);
            Part(c, 0xFFD6A8, 0xF08A4B, -6, 54, 60, 54, 60, 80, -6, 80);
            // Five bands, each 14 wide, side by side from 6 to 76, white on even rounds and blue
            // on odd ones. The u suffix makes each choice a uint; two plain literals would give an
            // int, which does not convert to uint by itself.
            for (var i = 0; i < 5; i++) Part(c, i % 2 == 0 ? 0xFFFFFFu : 0x9BE8FF, i % 2 == 0 ? 0xCFC4FFu : 0x2F8BF5, 6 + i * 14, 46, 20 + i * 14, 46,
                20 + i * 14, 88, 6 + i * 14, 88);
            Round(c, 100f, 66f, 30f, 30f, 0xFF8A9B, 0xF0264B);
        });
        Art("drum", static c =>
        {
            Part(c, 0xE59BFF, 0x7A35E0, 12, 56, 116, 56, 108, 118, 20, 118);
            // Three slanted stripes, at 24, 52 and 80, each moved 12 to the right on its way down.
            // Their tops at 64 vanish under the drumhead, which is drawn next.
            for (var x = 24f; x < 104f; x += 28f) Patch(c, 0xFFE25A, 0xFF9A1A, x, 64, x + 9f, 64, x + 21f, 112, x + 12f, 112);
            Round(c, 64f, 54f, 56f, 21f, 0xFFFFFF, 0xE0D6FF);
            foreach (var _ in Sides(c)) Part(c, Wood.Top, Wood.Bottom, 14, 0, 22, -4, 54, 46, 46, 52);
        });
        Art("stool", static c =>
        {
            // The legs come first, so that the seat, which reaches down to 58, hides their tops at
            // 52.
            foreach (var _ in Sides(c)) Part(c, Steel.Top, Steel.Bottom, 28, 52, 42, 52, 28, 126, 12, 126);
            Part(c, Steel.Top, Steel.Bottom, 24, 86, 104, 86, 106, 96, 22, 96);
            Part(c, 0x6FE0C0, 0x1F9A8A, 10, 28, 118, 28, 122, 58, 6, 58);
            Put(c, Kind.Water, Blue, 0.26f, 20f, -2f, 12f);
            Put(c, Kind.Water, Blue, 0.2f, 84f, 2f, -12f);
        });
        Art("clover", static c =>
        {
            Part(c, 0x8CE06B, 0x1C7A4A, 60, 70, 70, 70, 84, 124, 72, 128);
            foreach (var (x, y) in ((float, float)[])[(42, 34), (86, 34), (42, 76), (86, 76)]) Round(c, x, y, 23f, 22f, 0xB4F58C, 0x2FB04B, 10f);
            Disc(c, 64f, 55f, 12f, 0x5BD05A);
        });
        Art("metronome", static c =>
        {
            Part(c, Wood.Top, 0xA84A1A, 46, 4, 82, 4, 112, 122, 16, 122);
            Patch(c, 0xFFF4E6, 0xE0C8A0, 52, 20, 76, 20, 90, 88, 38, 88);
            // Only the rod and its weight are tilted, as the body is already drawn. The centre of
            // the turn is the foot of the rod, at (64, 92), so it swings without leaving its
            // place.
            c.RotateDegrees(24f, 64f, 92f);
            Part(c, Steel.Top, Steel.Bottom, 61, 2, 67, 2, 67, 92, 61, 92);
            Part(c, 0xFF8A9B, 0xE0264B, 52, 26, 76, 26, 72, 46, 56, 46);
        });
        Art("chili", static c =>
        {
            Put(c, Kind.Fire, Flame, 0.8f, 40f, -12f, 12f);
            Part(c, 0xFF8A5A, 0xD9102E, 18, 52, 44, 40, 74, 60, 88, 92, 122, 112, 84, 122, 42, 108, 16, 80);
            Part(c, 0x8CE06B, 0x1C7A4A, 10, 34, 22, 22, 34, 42, 48, 44, 28, 60, 14, 58);
            Eyes(c, 0f, 78f, 8f);
        });
        Art("chin", static c =>
        {
            Part(c, Steel.Top, 0x5A6FC9, 10, 12, 118, 12, 118, 66, 94, 122, 34, 122, 10, 66);
            Patch(c, 0x3B2A86, 0x2A1D6B, 34, 38, 94, 38, 88, 60, 40, 60);
            // Four teeth, 10 wide and 12 apart, from 41 to 87, within the dark mouth drawn before
            // them.
            for (var i = 0; i < 4; i++) Patch(c, 0xFFFFFF, 0xDCE6FF, 41 + i * 12, 40, 51 + i * 12, 40, 51 + i * 12, 50, 41 + i * 12, 50);
            foreach (var x in (float[])[22f, 106f]) Disc(c, x, 26f, 5f, Outline);
            Patch(c, 0x8DA0E8, 0x5A6FC9, 56, 82, 72, 82, 70, 100, 58, 100);
        });
        Art("heart", static c =>
        {
            Put(c, Kind.Heart, new Tone(0xFF9AA8, 0xE0163F));
            Part(c, 0xFFE78A, 0xF08A00, 0, 58, 128, 58, 126, 84, 2, 84);
            Round(c, 64f, 71f, 25f, 23f, 0xFFF6B0, 0xFFA61A, 9f);
            Put(c, Kind.Star, Red, 0.26f, 47f, 54f);
        });
        Art("fist", static c =>
        {
            Put(c, Kind.BoxingGlove, new Tone(0xFFF6B0, 0xF59A12));
            Put(c, Kind.StarFourPoints, Paper, 0.34f, 84f, -6f);
            Put(c, Kind.StarFourPoints, Paper, 0.22f, 6f, 82f);
        });
    }

    /// <summary>
    /// Puts the common prefix before the name and keeps the canvas as it was. Icon splits names at
    /// spaces, so a second name given here would be registered without the prefix.
    /// </summary>
    private static void Art(string name, Action<SKCanvas> paint) => Icon("card-art-" + name, c =>
    {
        c.Save();
        paint(c);
        c.Restore();
    });
}
