/*
 * Changes single channels of colours and tints graphics, models and particles. The Colour methods
 * return a changed copy and leave their argument alone, while the others read the property, alter
 * a copy and assign it back. For models, ChangeColor is a ColorLerp with a time of 1.
 */
namespace Korvane.Game.Core;

public static class ColorExtensions
{
    public static Colour SetR(this Colour c, float r) => c with { R = r };
    public static Colour SetG(this Colour c, float g) => c with { G = g };
    public static Colour SetB(this Colour c, float b) => c with { B = b };
    public static Colour SetA(this Colour c, float a) => c with { A = a };
    public static Colour ChangeColorExceptA(this Colour c, Colour refColor) => refColor with { A = c.A };
}

public static partial class UIExtensions
{
    public static void SetColorR(this Graphic m, float r) => m.Colour = m.Colour with { R = r };
    public static void SetColorG(this Graphic m, float g) => m.Colour = m.Colour with { G = g };
    public static void SetColorB(this Graphic m, float b) => m.Colour = m.Colour with { B = b };
    public static void SetColorA(this Graphic m, float a) => m.Colour = m.Colour with { A = a };
}

/// <summary>Colours one of the parts of a figure, or with the index -1 all of them.</summary>
public static class MaterialExtensions
{
    public static void ChangeColor(this IReadOnlyList<Model> materials, Colour c, int index = -1) => materials.ColorLerp(c, 1f, index: index);

    /// <summary>Starts from the present colour unless another one is given.</summary>
    public static void ColorLerp(this IReadOnlyList<Model> materials, Colour endColor, float t, Colour? fromColor = null, int index = -1)
    {
        // Without fromColor the blend starts at the model's present tint, so repeated calls close
        // in on the end: with t at 0.5 a channel going from 0 to 1 reads 0.5, then 0.75. An index
        // past the end changes nothing.
        for (var i = 0; i < materials.Count; i++)
            if (index == -1 || index == i) materials[i].Tint = Colour.Lerp(fromColor ?? materials[i].Tint, endColor, Math.Clamp(t, 0f, 1f));
    }
}

public static class ParticleExtensions
{
    public static void ChangeColor(this ParticleSystem ps, Colour c) => ps.Spec = ps.Spec with { Start = c };
}
