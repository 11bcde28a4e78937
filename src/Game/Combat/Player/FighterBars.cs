namespace Korvane.Game.Combat;

/// <summary>
/// The bars over the fighter's head: hit points with what a hit has just taken, borrowed time, and the shield above them. Numbers stand
/// beside the fillings, not on them.
/// </summary>
public static class FighterBars
{
    private const float Width = 300f, Height = 54f, Inset = Height * 0.13f;

    public static void Build(UiNode run, HpBehaviour health)
    {
        var panel = run.Group("Health", Width, Height);
        panel.Object.Add(new WorldAnchor { Target = health.Transform, Offset = new Vector3(0f, 0.9f, 0f) });
        health.barPanel = panel;

        var bar = panel.Bar("HitPoints", "green", Width, Height);
        health.hpSlinder = bar;
        health.textMeshHP = bar.Label.At(Dock.Center, 0f, Height * 0.5f + 22f);
        health.textMeshHP.TextSize = 40f;
        health.lateHpSlider = Fill(bar, "fill-red", "Late", order: 0);
        health.grayDecatingHPSlider = Fill(bar, "fill-purple", "BorrowedTime", order: 2);
        health.grayDecatingHPSlider.Value = 0f;
        health.grayDecatingAnimator = bar.Node.Animated();

        var shield = panel.Bar("Shield", "blue", Width * 0.8f, Height * 0.8f).At(Dock.Center, 0f, Height * 0.5f + 66f);
        health.shieldSlider = shield;
        health.textShieldHP = shield.Label;
        health.shieldAnimator = shield.Node.Animated(startsHidden: true);
    }

    /// <summary>A second filling of the same bar, behind its own (0) or before it (2).</summary>
    public static Slider Fill(KitBar bar, string sprite, string name, int order)
    {
        var fill = bar.Node.Block(sprite, 0f, 0f, name).Filling(Inset);
        fill.Transform.SiblingIndex = order;
        return fill.Object.Add(new Slider { FillPicture = fill });
    }
}
