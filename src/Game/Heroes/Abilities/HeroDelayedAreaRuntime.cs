/*
 * Waits for a delay, then strikes the enemies within a radius once and destroys its scene object.
 * Initialize settles the place and the damage and shows the warning, if there is one; Update
 * counts the time. Who is hit is decided only when the blow lands, so enemies can still walk out
 * of the marked place or into it.
 */
namespace Korvane.Game.Heroes;

/// <summary>A strike that is on its way to a marked place, whatever becomes of its maker.</summary>
public class HeroDelayedAreaRuntime : Component
{
    private ICombatUnit? source;
    private Vector3 position;
    private float snapshotDamage, delay, radius, elapsedTime;
    private SceneObject? warningVfx;
    private HeroEffectTemplate? impactVfxTemplate;
    private bool initialized;

    public void Initialize(ICombatUnit source, Vector3 position, float snapshotDamage, float delay, float radius,
        HeroEffectTemplate? warningVfxTemplate, HeroEffectTemplate? impactVfxTemplate)
    {
        (this.source, this.impactVfxTemplate) = (source, impactVfxTemplate);
        this.position = Transform.Position = position;
        this.snapshotDamage = Math.Max(0f, snapshotDamage);
        this.delay = Math.Max(0f, delay);
        this.radius = Math.Max(0f, radius);
        elapsedTime = 0f;
        warningVfx = warningVfxTemplate?.Create(position, Transform);
        initialized = true;
    }

    /// <summary>
    /// Disabling calls the strike off for good, since only Initialize sets the flag again.
    /// </summary>
    protected override void OnDisable() => initialized = false;

    protected override void Update()
    {
        if (!initialized) return;
        elapsedTime += Time.Delta;
        // With a delay of 0 the strike comes on the first update, not within Initialize.
        if (elapsedTime < delay) return;
        initialized = false; // it strikes once, also when a blow below ends the battle
        warningVfx?.Destroy();
        impactVfxTemplate?.Create(position);
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(position, radius))
            HeroDamageService.ApplySnapshotDamage(source, enemy, snapshotDamage, HeroDamageType.ActiveSkill);
        Object.Destroy();
    }
}
