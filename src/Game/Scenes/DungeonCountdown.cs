namespace Korvane.Game.Scenes;

/// <summary>Three, two, one over the ring, one a second.</summary>
public static class DungeonCountdown
{
    private static readonly string[] Words = ["3", "2", "1", "FIGHT!"];

    private static readonly Motions Count = UiMotions.Panel(true, new UiClip(AnimatorHashHolder.PopHash, Words.Length, Beat)
    {
        HoldsEnd = true, Brings = true, Events = [.. Words.Select(static (word, i) => (i + 0.001f, word))],
    });

    public static Animator Build(UiNode hud)
    {
        var text = hud.Text("", 300f, Kit.Gold, most: 1300f, name: "Countdown").At(Dock.Center, 0f, 610f).Wide(Dock.Center, 0f, -480f);
        var animator = text.Object.Add(new Animator { Motions = Count });
        animator.EventRaised += word =>
        {
            text.Text = word;
            if (word == Words[^1]) AudioManager.Instance?.Play("bell");
            else AudioManager.Instance?.PlopPlay();
        };
        return animator;
    }

    /// <summary>Each word falls onto the screen and fades.</summary>
    private static UiMotion Beat(float t)
    {
        if (t >= 1f) return UiMotions.Away;
        var second = t * Words.Length % 1f;
        var fall = t * Words.Length < Words.Length - 1 ? 0.9f : 0.15f; // the last word is as wide as the window
        return UiMotion.Sized(1f + fall * MathF.Exp(-12f * second), Math.Min(1f, second * 12f) * Math.Clamp((0.85f - second) * 6f, 0f, 1f));
    }
}
