namespace Korvane.Game.Run;

/// <summary>Brings the parts of a panel one after another. While its animator stands still, so does the panel.</summary>
public sealed class PartsClip(string name, float length, params (UiNode Part, float At)[] parts) : Clip(name, length)
{
    private const float Coming = 0.28f;

    public override void Sample(Animator animator, float time)
    {
        foreach (var (part, at) in parts)
            part.Motion = time < at ? UiMotions.Away : Appear(Math.Min(1f, (time - at) / Coming));
    }

    private static UiMotion Appear(float t) => t >= 1f ? UiMotion.None : UiMotion.Sized(0.6f + 0.4f * Eases.OutBack(t, 2f), Math.Min(1f, t * 3f));
}
