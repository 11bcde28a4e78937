namespace Korvane.Game.Heroes;

/// <summary>One hero of the party at the edge of the battle: his face, his health, and when his skills are ready.</summary>
public class HeroPlate : Component
{
    public required KitBar health;
    public required Picture portrait;
    public required Label title;
    public required Dial active, passive;

    private HeroCombatController? _hero;
    private int _shown = -1;

    /// <summary>The icon of a skill under a shade that goes round while it cools down.</summary>
    public sealed record Dial(Picture Icon, Picture Shade, Picture Glow);

    public void Show(HeroCombatController? hero)
    {
        _hero = hero;
        _shown = -1;
        Object.SetActive(hero is not null);
        if (hero?.HeroData is not { } data) return;
        portrait.Sprite = data.basicInfo!.heroIcon;
        portrait.Alpha = 1f;
        title.Text = data.basicInfo.heroName;
        active.Icon.Sprite = data.activeSkill!.icon;
        passive.Icon.Sprite = data.passiveSkill!.icon;
        active.Glow.Colour = hero.ActiveSkill!.Tint;
        passive.Glow.Colour = hero.PassiveSkill!.Tint;
    }

    protected override void Update()
    {
        if (_hero.Live() is not { } hero) return;
        health.Value = hero.HealthRatio;
        health.FillPicture!.Sprite = hero.HealthRatio < HeroUnitBars.Danger ? "fill-red" : "fill-green";
        portrait.Shine = hero.IsAlive && hero.HealthRatio < HeroUnitBars.Danger ? 0.15f + 0.15f * MathF.Sin((float)(Time.Now * 8.0 % Math.Tau)) : 0f;
        var points = (int)MathF.Ceiling(hero.CurrentHealth);
        if (points != _shown)
        {
            _shown = points;
            health.Text = points > 0 ? points.ToUnitString() : "BEATEN";
            portrait.Alpha = points > 0 ? 1f : 0.4f;
        }
        Turn(active, hero, hero.ActiveSkill!);
        Turn(passive, hero, hero.PassiveSkill!);
    }

    private static void Turn(Dial dial, HeroCombatController hero, HeroAbilityBase skill)
    {
        var left = hero.IsAlive ? Math.Clamp(hero.GetRemainingCooldown(skill) / Math.Max(0.1f, skill.Cooldown), 0f, 1f) : 1f;
        dial.Shade.Fill = left;
        // Lights up when it is used.
        dial.Glow.Alpha = hero.IsAlive && left > 0.86f ? 1f : 0f;
    }
}
