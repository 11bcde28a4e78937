namespace Korvane.Game.Heroes;

/// <summary>Makers of what abilities show on the ground. The radius is that of the ability.</summary>
public static class HeroEffects
{
    /// <summary>Something falls from the sky and bursts.</summary>
    public static HeroEffectTemplate Strike(uint tint, float radius) => new(
        new ParticleSpec
        {
            Sprite = SparkNames.Ring, Burst = 1, Life = (0.3f, 0.3f), Speed = (0f, 0f), Size = (radius * 0.5f, radius * 0.5f), EndSize = 4f,
            Start = tint, End = Colour.Hex(tint, 0f), IsGlow = false, LiesFlat = true, Most = 2,
        });

    /// <summary>Marks a place that will be struck.</summary>
    public static HeroEffectTemplate Warning(uint tint, float radius, float seconds) => new(
        new ParticleSpec
        {
            Sprite = SparkNames.Ring, Burst = 1, Life = (seconds, seconds), Speed = (0f, 0f), Size = (radius * 2f, radius * 2f), EndSize = 0.3f,
            Start = tint, End = tint, IsGlow = false, LiesFlat = true, Most = 2,
        });

    /// <summary>Lies on the ground as long as the zone does.</summary>
    public static HeroEffectTemplate Zone(uint tint, float radius) => new(
        new ParticleSpec
        {
            Sprite = SparkNames.Plus, Rate = 12f, Loops = true, Life = (0.6f, 1f), Speed = (0.6f, 1.2f), Size = (0.25f, 0.4f), Spread = 5f, Radius = radius, IsFlat = true,
            Start = tint, End = Colour.Hex(tint, 0f), IsGlow = false, Most = 16,
        });
}
