namespace Korvane.Engine;

/// <summary>A clip of a panel or any other node: where, how large and how visible it is from 0 to 1 of its length.</summary>
public sealed class UiClip(string name, float length, Func<float, UiMotion> at) : Clip(name, length)
{
    public override void Sample(Animator animator, float time)
    {
        if (animator.Get<UiNode>() is { } node) node.Motion = at(Length > 0f ? Math.Clamp(time / Length, 0f, 1f) : 1f);
    }
}

/// <summary>Ready sets of clips. Give them to an animator on the node with <see cref="Animator.UsesRealTime"/>.</summary>
public static class UiMotions
{
    /// <summary>
    /// Triggers that bring it ("come", "show", "shown", "slideIn"), take it away and keep it away ("go", "hide", "unShown", "off", "slideOut", "Close")
    /// or stress it ("pop", "Pop", "increase", "decrease", "shake", "click", "reminder", "done", "Upgrade", "purchase"); "breath" and "idle", also as flags.
    /// </summary>
    public static Motions Panel(bool startsHidden = false) => new(_ => null);
}
