using System.Numerics;

namespace Korvane.Engine;

/// <summary>A clip of a panel or any other node: where, how large and how visible it is from 0 to 1 of its length.</summary>
public sealed class UiClip(string name, float length, Func<float, UiMotion> at) : Clip(name, length)
{
    /// <summary>Wakes a node that a clip took away. Every other clip leaves such a node hidden.</summary>
    public bool Brings { get; init; }

    public override void Sample(Animator animator, float time)
    {
        if (animator.Object.Node is not { } node) return;
        if (!Brings && UiMotions.IsAway(node)) return;
        node.Motion = at(Length > 0f ? Math.Clamp(time / Length, 0f, 1f) : 1f);
    }
}

/// <summary>Ready clips in the game's manner of moving. Give a set to an animator on the node, with <see cref="Animator.UsesRealTime"/>.</summary>
public static class UiMotions
{
    public static UiMotion Away => new(Vector2.Zero, Vector2.One, 0f, 0f) { IsLeaving = true };
    internal static bool IsAway(UiNode node) => node.Motion is { IsLeaving: true, Alpha: <= 0f };

    private static readonly Motions Shown = Make(startsHidden: false), Hidden = Make(startsHidden: true);

    /// <summary>
    /// Triggers that bring it ("come", "show", "shown", "slideIn", "open"), take it away and keep it away ("go", "hide", "unShown", "off",
    /// "slideOut", "Close"),
    /// stress it ("pop", "Pop", "increase", "decrease", "shake", "click", "reminder", "done", "Upgrade", "purchase", "Select"), let it breathe
    /// ("breath", "breathe", also as the flags "breath" and "isBreathing") or stand still ("idle", "reset", "Deselect").
    /// </summary>
    public static Motions Panel(bool startsHidden = false) => startsHidden ? Hidden : Shown;

    /// <summary>The same with clips of one's own, which replace ready ones of their name.</summary>
    public static Motions Panel(bool startsHidden, params Clip[] more) => Make(startsHidden, more);

    public static UiClip Come(string name, float length = 0.28f) => new(name, length,
        static t => UiMotion.Sized(0.6f + 0.4f * Eases.OutBack(t, 2f), Math.Min(1f, t * 3f))) { Brings = true };

    public static UiClip Go(string name, float length = 0.14f) => new(name, length,
        static t => t >= 1f ? Away : UiMotion.Sized(1f - 0.2f * t, 1f - t) with { IsLeaving = true }) { HoldsEnd = true };

    /// <summary>From beyond an edge: the offset is where it starts.</summary>
    public static UiClip SlideIn(string name, float x, float y, float length = 0.32f) => new(name, length, t =>
    {
        var left = 1f - Eases.OutBack(t, 1.2f);
        return UiMotion.Moved(x * left, y * left, Math.Min(1f, t * 4f));
    }) { Brings = true };

    public static UiClip SlideOut(string name, float x, float y, float length = 0.18f) => new(name, length,
        t => t >= 1f ? Away : UiMotion.Moved(x * t * t, y * t * t) with { IsLeaving = true }) { HoldsEnd = true };

    public static UiClip Pop(string name, float by = 0.18f, float length = 0.2f) => new(name, length,
        t => UiMotion.Sized(1f + by * MathF.Sin(t * MathF.PI) * (1f + 0.4f * (1f - t)) * 0.85f));

    public static UiClip Shake(string name, float degrees = 6f, float length = 0.45f) => new(name, length,
        t => UiMotion.Turned(degrees * MathF.Sin(t * MathF.PI * 6f) * (1f - t), 1f + 0.06f * MathF.Sin(t * MathF.PI)));

    public static UiClip Breathe(string name, float by = 0.04f, float length = 1.5f) => new(name, length,
        t => UiMotion.Sized(1f + by * MathF.Sin(t * MathF.Tau))) { Loops = true };

    private static Motions Make(bool startsHidden, params Clip[] more)
    {
        var idle = new UiClip("idle", 0f, static _ => UiMotion.None);
        var breathe = Breathe("breath");
        var clips = new Dictionary<string, Clip>();
        Clip[] ready =
        [
            Come("come"), Come("show"), Come("shown"), Come("open"), SlideIn("slideIn", 900f, 0f),
            Go("go"), Go("hide"), Go("unShown"), Go("off"), Go("Close"), SlideOut("slideOut", 900f, 0f),
            Pop("pop"), Pop("Pop"), Pop("increase", 0.14f), Pop("decrease", -0.12f), Pop("click", -0.08f, 0.16f), Pop("done", 0.22f, 0.26f),
            Pop("Upgrade", 0.22f, 0.26f), Pop("purchase", 0.22f, 0.26f), Pop("Select", 0.1f), Shake("shake"), Shake("reminder", 9f, 0.7f),
            breathe, Breathe("breathe"), idle, new UiClip("reset", 0f, static _ => UiMotion.None), new UiClip("Deselect", 0f, static _ => UiMotion.None),
        ];
        foreach (var clip in ready) clips[clip.Name] = clip;
        foreach (var clip in more) clips[clip.Name] = clip;
        return new Motions(a => a.GetBool("breath") || a.GetBool("isBreathing") ? breathe : idle, [.. clips.Values])
        {
            Rest = a =>
            {
                if (a.Object.Node is { } node) node.Motion = startsHidden ? Away : UiMotion.None;
            },
        };
    }
}
