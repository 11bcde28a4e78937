namespace Korvane.Game.Heroes;

/// <summary>The strikes of one rain. It sits on the hero who called it.</summary>
public class HeroAreaRainRuntime : Component
{
    private ICombatUnit? source;
    private Vector3 center;
    private float damageMultiplier, areaRadius, strikeRadius, duration, elapsedTime, strikeInterval;
    private int strikeCount, completedStrikes;
    private bool randomizePositions, initialized;
    private HeroEffectTemplate? impactVfxTemplate;

    public void Initialize(ICombatUnit source, Vector3 center, float damageMultiplier, float areaRadius, float strikeRadius, int strikeCount,
        float duration, bool randomizePositions, HeroEffectTemplate? impactVfxTemplate)
    {
        (this.source, this.center, this.randomizePositions, this.impactVfxTemplate) = (source, center, randomizePositions, impactVfxTemplate);
        this.damageMultiplier = Math.Max(0f, damageMultiplier);
        this.areaRadius = Math.Max(0f, areaRadius);
        this.strikeRadius = Math.Max(0f, strikeRadius);
        this.strikeCount = Math.Max(1, strikeCount);
        this.duration = Math.Max(0f, duration);
        strikeInterval = strikeCount < 2 ? 0f : this.duration / (strikeCount - 1);
        elapsedTime = completedStrikes = 0;
        initialized = true;
    }

    protected override void OnDisable() => End();

    protected override void Update()
    {
        if (!initialized) return;
        if (!HeroCombatRegistry.IsValidAlly(source))
        {
            End();
            return;
        }
        elapsedTime += Time.Delta;
        while (completedStrikes < strikeCount && elapsedTime >= strikeInterval * completedStrikes) Strike();
        if (completedStrikes >= strikeCount) End();
    }

    private void Strike()
    {
        completedStrikes++;
        var point = center;
        if (randomizePositions && areaRadius > 0f) point += Rand.InCircle().Vector3XZ() * areaRadius;
        impactVfxTemplate?.Create(point);
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(point, strikeRadius))
            HeroDamageService.ApplyHeroDamage(source, enemy, damageMultiplier, HeroDamageType.ActiveSkill);
    }

    private void End()
    {
        if (!initialized) return;
        initialized = false;
        DestroyComponent();
    }
}
