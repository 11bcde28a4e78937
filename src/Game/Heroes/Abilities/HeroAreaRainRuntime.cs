/*
 * Deals a set number of area strikes spread evenly over a duration, at one centre or at random
 * points around it. Initialize stores the limited settings and calls Begin last; from then on the
 * Update of HeroBoundRuntime advances ElapsedTime and asks GoOn each frame, until it returns
 * false. GoOn compares the elapsed time with the strikes already made, and Strike carries out one.
 */
namespace Korvane.Game.Heroes;

/// <summary>The strikes of one rain. It sits on the hero who called it.</summary>
public class HeroAreaRainRuntime : HeroBoundRuntime
{
    private Vector3 center;
    private float damageMultiplier, areaRadius, strikeRadius, duration, strikeInterval;
    private int strikeCount, completedStrikes;
    private bool randomizePositions;
    private HeroEffectTemplate? impactVfxTemplate;

    public void Initialize(ICombatUnit source, Vector3 center, float damageMultiplier, float areaRadius, float strikeRadius, int strikeCount,
        float duration, bool randomizePositions, HeroEffectTemplate? impactVfxTemplate)
    {
        (this.center, this.randomizePositions, this.impactVfxTemplate) = (center, randomizePositions, impactVfxTemplate);
        this.damageMultiplier = Math.Max(0f, damageMultiplier);
        this.areaRadius = Math.Max(0f, areaRadius);
        this.strikeRadius = Math.Max(0f, strikeRadius);
        this.strikeCount = Math.Max(1, strikeCount);
        this.duration = Math.Max(0f, duration);
        // The first strike falls at 0 and the last at the full duration, so 5 strikes over 2
        // seconds are 0.5 apart. A count below 2 leaves no gap to divide by.
        strikeInterval = strikeCount < 2 ? 0f : this.duration / (strikeCount - 1);
        completedStrikes = 0;
        Begin(source);
    }

    /// <summary>
    /// A long frame makes up for the strikes it passed over, so the number of strikes does not
    /// depend on the frame rate.
    /// </summary>
    protected override bool GoOn()
    {
        while (completedStrikes < strikeCount && ElapsedTime >= strikeInterval * completedStrikes) Strike();
        return completedStrikes < strikeCount;
    }

    private void Strike()
    {
        completedStrikes++;
        var point = center;
        if (randomizePositions && areaRadius > 0f) point += Rand.InCircle().Vector3XZ() * areaRadius;
        impactVfxTemplate?.Create(point);
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(point, strikeRadius))
            HeroDamageService.ApplyHeroDamage(Source, enemy, damageMultiplier, HeroDamageType.ActiveSkill);
    }
}
