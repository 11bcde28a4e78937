/*
 * Adds light effects to a node: plain glows, flashes, confetti and bursts. Flash builds on Glow
 * and gives it an animator with the shared FlashMotions, while confetti and bursts each get a
 * component on a group of their own.
 */
namespace Korvane.Game.Ui;

// Light, paper and stars for what deserves them.
public static partial class Kit
{
    public static Picture Glow(this UiNode parent, string name, float width, float height, uint colour = White, float strength = 1f) =>
        parent.Child(name, new Picture { Sprite = "glow", IsGlow = true, Colour = colour, Alpha = strength, Size = new Vector2(width, height) });

    /// <summary>A flash that its animator plays with "pop".</summary>
    public static Picture Flash(this UiNode parent, float size)
    {
        var light = parent.Glow("Flash", size, size);
        // Stays away until "pop" is triggered, and the clip ends in the same state.
        light.Motion = UiMotions.Away;
        light.Object.Add(new Animator { Motions = FlashMotions, UsesRealTime = true });
        return light;
    }

    /// <summary>
    /// Grows fast, then slowly, while the second value falls from 1 to 0: halfway the size is 0.4 +
    /// 0.9 * 0.875 = 1.19 and that value 0.75.
    /// </summary>
    private static readonly Motions FlashMotions = UiMotions.Panel(true,
        new UiClip("pop", 0.45f, static t => t >= 1f ? UiMotions.Away : UiMotion.Sized(0.4f + 0.9f * Eases.At(Ease.OutCubic, t), 1f - t * t))
            { Brings = true, HoldsEnd = true });

    public static UiConfetti Confetti(this UiNode parent, int count = 70) => parent.Group("Confetti", 0f, 0f).Object.Add(new UiConfetti { count = count });

    /// <summary>Small pictures that burst from the middle, over everything added before.</summary>
    public static UiBurst Burst(this UiNode parent, int count, float speed = 900f, params string[] sprites)
    {
        var place = parent.Group("Burst").Filling();
        // The group fills its parent, so it must not catch the pointer meant for what lies below.
        place.BranchTakesPointer = false;
        return place.Object.Add(new UiBurst { sprites = sprites.Length > 0 ? sprites : ["star"], count = count, speed = speed });
    }
}
