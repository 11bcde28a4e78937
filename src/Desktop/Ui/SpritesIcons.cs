/*
 * Registers the general icons, all on a square of 128 units with a margin of 12 around it. Most
 * are a single glyph filled from a top to a bottom colour; the coin and the gem are built from
 * layered shapes in fixed coordinates of that square. Both Icon helpers end in one call of Add, so
 * a change to size or margin there reaches the dungeon pictures as well.
 */
using Material.Icons;
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Desktop.Ui;

public static partial class Sprites
{
    private const float IconSize = 128f, IconMargin = 12f;

    private static void Icon(string name, Action<SKCanvas> paint) => Add(name, IconSize, IconSize, IconMargin, 0f, paint);

    /// <summary>
    /// The path is made and disposed within each painting, so no native memory is held between
    /// paintings.
    /// </summary>
    private static void Icon(string name, MaterialIconKind kind, uint top, uint bottom) => Icon(name, c =>
    {
        using var path = Glyph(kind);
        Figure(c, path, top, bottom);
    });

    private static void Icons()
    {
        Icon("unknown", MaterialIconKind.Help, 0xFFFFFF, 0xDCD4FF);
        Icon("pause", MaterialIconKind.Pause, 0xFFFFFF, 0xDCD4FF);
        Icon("settings", MaterialIconKind.Cog, 0xFFFFFF, 0xDCD4FF);
        Icon("energy", MaterialIconKind.LightningBolt, 0xFFF27A, 0xFFB300);
        Icon("pets", MaterialIconKind.Paw, 0xFFD6A8, 0xF08A4B);
        Icon("talents", MaterialIconKind.ArmFlex, 0xFFD9B8, 0xF29A6B);
        Icon("fight", MaterialIconKind.BoxingGlove, 0xFF7A80, 0xE81F43);
        Icon("inventory", MaterialIconKind.BagPersonal, 0x9BE8FF, 0x2F8BF5);
        Icon("ring", MaterialIconKind.Ring, 0xFFF0A0, 0xFFA61A);
        Icon("chest", MaterialIconKind.TreasureChest, 0xFFD46B, 0xD9701F);
        Icon("dungeon", MaterialIconKind.Castle, 0xD9CCFF, 0x9B7BF5);
        Icon("giant", MaterialIconKind.Skull, 0xFFFFFF, 0xC9F0D0);
        Icon("shop", MaterialIconKind.Store, 0xFF9BB0, 0xF0355F);
        Icon("daily", MaterialIconKind.Gift, 0xFFB0E0, 0xE0409B);
        Icon("piggy", MaterialIconKind.PiggyBank, 0xFFC2D6, 0xFF7AA8);
        Icon("cards", MaterialIconKind.CardsPlaying, 0xB0FFD0, 0x2FC47B);
        Icon("fire", MaterialIconKind.Fire, 0xFFF07A, 0xFF6A1A);
        Icon("ice", MaterialIconKind.Snowflake, 0xFFFFFF, 0xA8F0FF);
        Icon("lightning", MaterialIconKind.Flash, 0xFFFFC0, 0xFFD21E);
        Icon("lock", MaterialIconKind.Lock, 0xD9CCFF, 0x9B8AD9);
        Icon("star", MaterialIconKind.Star, 0xFFF07A, 0xFFB300);
        // The same glyph as the lit star, so that one can replace the other without a shift.
        Icon("star-off", MaterialIconKind.Star, 0x3A2A78, 0x2A1B63);
        Icon("heart", MaterialIconKind.Heart, 0xFF8A9B, 0xF0264B);
        Icon("crown", MaterialIconKind.Crown, 0xFFF07A, 0xFFA61A);
        Icon("refresh", MaterialIconKind.Refresh, 0xFFFFFF, 0xE0FFE0);
        Icon("close", MaterialIconKind.CloseThick, 0xFFFFFF, 0xFFE0E4);
        Icon("Coins", c => Coin(c, 0xFFE25A, 0xFF9A1A, 0xE87F0A, 0xFFF6B8));
        Icon("Gem", c => Gem(c, 0xC9FFFF, 0x6BF0FA, 0x43D6F2, 0x2BC8F0, 0x1FB8E8));
    }

    /// <summary>
    /// Painted from back to front, so the order matters. The outline sits 2 lower than the face and
    /// is 8 larger, which leaves a rim of 6 above and 10 below. The inner face sits 3 lower than
    /// the groove, so 5 of the groove show above it and none below.
    /// </summary>
    private static void Coin(SKCanvas c, uint top, uint bottom, uint groove, uint emblem)
    {
        Disc(c, 64, 66, 66, Outline);
        Ball(c, 64, 64, 58, top, bottom);
        Disc(c, 64, 64, 44, groove);
        Ball(c, 64, 67, 42, top, bottom, 0f);
        // Stroke and fill together widen the star by 3.5 on each side, and the round joins blunt
        // its tips.
        using var p = new SKPaint { IsAntialias = true, Color = Colour(emblem), StrokeJoin = SKStrokeJoin.Round, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 7 };
        using var star = Star(64, 67, 25, 12, 5);
        c.DrawPath(star, p);
    }

    /// <summary>Colours from the light top to the dark edge.</summary>
    private static void Gem(SKCanvas c, uint table, uint left, uint right, uint lowLeft, uint lowRight)
    {
        using var rim = Poly(30, 16, 98, 16, 124, 50, 64, 118, 4, 50);
        // Half of the stroke lies outside the shape, so the outline adds 8 all round: the sides
        // reach from -4 to 132, which needs the icon's margin.
        using var line = new SKPaint { IsAntialias = true, Color = Colour(Outline), Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 16, StrokeJoin = SKStrokeJoin.Round };
        c.DrawPath(rim, line);
        void Facet(uint colour, params float[] xy)
        {
            using var facet = Poly(xy);
            using var p = Plain(colour);
            c.DrawPath(facet, p);
        }
        // Fills the whole gem first, so that no outline shows through the seams between facets.
        // The later ones cover all of it but the lower right triangle, which keeps this colour.
        Facet(lowRight, 30, 16, 98, 16, 124, 50, 64, 118, 4, 50);
        Facet(table, 30, 16, 98, 16, 84, 50, 44, 50);
        Facet(left, 30, 16, 44, 50, 4, 50);
        Facet(right, 98, 16, 124, 50, 84, 50);
        Facet(right, 44, 50, 84, 50, 64, 118);
        Facet(lowLeft, 4, 50, 44, 50, 64, 118);
    }
}
