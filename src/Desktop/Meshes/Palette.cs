/*
 * Names the colours that the mesh builders share, as 0xRRGGBB numbers which shapes and boxes take
 * as they are. Rgb is the way out for code that must blend two of them.
 */
namespace Korvane.Desktop.Meshes;

/// <summary>The paints of the world.</summary>
public static class Palette
{
    public const uint White = 0xFFFFFF, Ink = 0x2A1E4A, Deep = 0x1E1440, Skin = 0xF6B98C, Hair = 0x5A2E22, Cream = 0xFFF4E6, Lips = 0x8C3A36;
    public const uint Red = 0xF7263F, Gold = 0xFFBE1E, GoldLight = 0xFFE07A, Blue = 0x2F63F0, Sky = 0x46B4FF, Ice = 0x8FE9FF, Steel = 0xDDE4FF;
    public const uint Green = 0x2FCB6B, Orange = 0xFF8A1F, Violet = 0x9B4DFF, Teal = 0x17B7D9, Pink = 0xF04A8A, Trousers = 0x3A3163, Shorts = 0xFFC21E;
    public const uint Canvas = 0xA9D8FF, CanvasStripe = 0x98CCFF, CanvasLine = 0x4C8DFF, Apron = 0x2F63F0, ApronDark = 0x2347C9;
    public const uint Floor = 0x5B49C4, FloorDark = 0x4A3AAE, FloorLine = 0x8E79F2, Carpet = 0x4326A8, Stand = 0x3D2F99, StandLight = 0x5A45BD;
    public const uint RopeRed = 0xFF4D5E, RopeBlue = 0x2F7BFF;

    /// <summary>
    /// Gives the colour as a vector, so that callers such as the floor patches can run Vector3.Lerp
    /// between two paints.
    /// </summary>
    public static Vector3 Rgb(uint hex) => Colour.Hex(hex).Rgb;
}
