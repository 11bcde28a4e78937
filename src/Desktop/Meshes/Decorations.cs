/*
 * Sculpts five free-standing props, each from a method without arguments that returns a new
 * Sculpture of coloured pieces. A piece has one colour, so shapes are grouped by colour and not by
 * where they sit. Neighbouring shapes are made to overlap, which closes the seams between pieces.
 * Pole supplies the shaft for both the pennant and the torch.
 */
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>What stands before the seats, another thing in each chapter. Their foot is the origin, and they are three units high.</summary>
public static class Decorations
{
    private const float Fine = 0.05f;

    /// <summary>
    /// Both cloths begin at x 0.06 (0.54 - 0.48 and 0.42 - 0.36), inside the pole's radius of about
    /// 0.07, so they hang on it without a gap.
    /// </summary>
    public static Sculpture Pennant() => new(
        Pole(Palette.Gold, 3f),
        new Piece(0x17B7D9, Fine, 0.03f, [Slab(0, new(0.54f, 2.62f, 0f), new(0.48f, 0.18f, 0.02f), 0.05f)], 0.2f),
        new Piece(Palette.Gold, Fine, 0.03f, [Slab(0, new(0.42f, 2.28f, 0f), new(0.36f, 0.16f, 0.02f), 0.05f)], 0.2f));

    public static Sculpture Buoy() => new(
        new Piece(Palette.Red, 0.07f, 0.08f,
        [Ball(0, new(0f, 0.45f, 0f), new(0.62f, 0.5f, 0.62f)), Limb(0, new(0f, 0.8f, 0f), new(0f, 1.5f, 0f), 0.34f, 0.22f)], 0.5f),
        new Piece(Palette.White, 0.06f, 0.02f, [Ring(0, new(0f, 0.5f, 0f), 0.6f, 0.6f, 0.11f), Ring(0, new(0f, 1.25f, 0f), 0.24f, 0.24f, 0.09f)], 0.4f),
        new Piece(0xFFE68A, Fine, 0.02f, [Sphere(0, new(0f, 1.85f, 0f), 0.24f)], 0f, false, 1.3f));

    public static Sculpture Lantern() => new(
        new Piece(Palette.Hair, Fine, 0.05f,
        [Limb(0, default, new(0f, 2.9f, 0f), 0.09f, 0.07f), Limb(0, new(0f, 2.85f, 0f), new(0.62f, 2.85f, 0f), 0.06f, 0.05f)], 0.2f),
        new Piece(0xFF8A5C, Fine, 0.03f, [Ball(0, new(0.6f, 2.2f, 0f), new(0.42f, 0.46f, 0.42f))], 0f, false, 0.9f),
        new Piece(Palette.Gold, Fine, 0.02f, [Ring(0, new(0.6f, 2.62f, 0f), 0.16f, 0.16f, 0.07f), Ring(0, new(0.6f, 1.78f, 0f), 0.16f, 0.16f, 0.07f)], 0.6f));

    public static Sculpture Palm()
    {
        var leaves = new List<Shape>();
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7f);
            // Offsets from the crown: a leaf first rises by 0.2 and then drops to 0.35 below it,
            // so from 2.55 to 2.75 and down to 2.2.
            Vector3 out1 = new(cos * 0.62f, 0.2f, sin * 0.62f), out2 = new(cos * 1.15f, -0.35f, sin * 1.15f), crown = new(0.2f, 2.55f, 0f);
            leaves.Add(Limb(0, crown, crown + out1, 0.13f, 0.17f));
            // Starts at the point and radius (0.17) where the first half ended, so the leaf bends
            // without a step.
            leaves.Add(Limb(0, crown + out1, crown + out2, 0.17f, 0.04f));
        }
        return new Sculpture(
            new Piece(0xB8763F, 0.06f, 0.08f,
            [Limb(0, default, new(0.02f, 1.3f, 0f), 0.24f, 0.17f), Limb(0, new(0.02f, 1.3f, 0f), new(0.2f, 2.5f, 0f), 0.17f, 0.13f)], 0.1f),
            new Piece(Palette.Green, 0.06f, 0.06f, [.. leaves], 0.3f),
            new Piece(Palette.Orange, Fine, 0.02f, [Sphere(0, new(0.38f, 2.36f, 0.12f), 0.14f), Sphere(0, new(0.08f, 2.34f, -0.16f), 0.14f)], 0.4f));
    }

    /// <summary>
    /// The light inner flame reaches z -0.38 (-0.14 - 0.24), past the orange one's -0.32, and so
    /// shows on that side.
    /// </summary>
    public static Sculpture Torch() => new(
        Pole(0x5B3F7A, 1.9f),
        new Piece(0x5B3F7A, Fine, 0.04f, [Ball(0, new(0f, 2.0f, 0f), new(0.42f, 0.22f, 0.42f))], 0.6f),
        new Piece(Palette.Orange, Fine, 0.08f,
            [Ball(0, new(0f, 2.32f, 0f), new(0.32f, 0.34f, 0.32f)), Limb(0, new(0f, 2.4f, 0f), new(0.05f, 2.95f, 0f), 0.2f, 0.03f)], 0f, false, 1.1f),
        new Piece(Palette.GoldLight, Fine, 0.05f, [Ball(0, new(0f, 2.26f, -0.14f), new(0.2f, 0.26f, 0.24f))], 0f, false, 1.6f));

    /// <summary>
    /// The knob rises 0.13 above the given height. The torch asks for 1.9, which hides its knob in
    /// the bowl at 2.0.
    /// </summary>
    private static Piece Pole(uint colour, float height) =>
        new(colour, Fine, 0.05f, [Limb(0, default, new(0f, height, 0f), 0.085f, 0.07f), Sphere(0, new(0f, 0.02f, 0f), 0.22f),
        Sphere(0, new(0f, height, 0f), 0.13f)], 0.6f);
}
