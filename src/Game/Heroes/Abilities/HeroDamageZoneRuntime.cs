/*
 * Hurts enemies within a radius of a fixed point at regular ticks, by an amount settled before the
 * zone was set up. Update makes up the ticks that are due and destroys the whole scene object when
 * the time is over. The source is only handed on with the damage and never checked here.
 */
namespace Korvane.Game.Heroes;

/// <summary>A patch of ground that hurts enemies for a while, whatever becomes of its maker.</summary>
public class HeroDamageZoneRuntime : Component
{
    private ICombatUnit? source;
    private Vector3 position;
    private float snapshotDamage, duration, tickInterval, radius, elapsedTime, nextTickTime;
    private bool initialized;

    public void Initialize(ICombatUnit source, Vector3 position, float snapshotDamage, float duration, float tickInterval, float radius)
    {
        this.source = source;
        this.position = Transform.Position = position;
        this.snapshotDamage = Math.Max(0f, snapshotDamage);
        this.duration = Math.Max(0f, duration);
        // An interval of 0 would keep the loop in Update from ending.
        this.tickInterval = Math.Max(0.01f, tickInterval);
        this.radius = Math.Max(0f, radius);
        elapsedTime = nextTickTime = 0f;
        initialized = true;
    }

    protected override void OnDisable() => initialized = false;

    protected override void Update()
    {
        if (!initialized) return;
        elapsedTime += Time.Delta;
        // With 3 seconds and an interval of 0.5 there are 7 ticks, from 0 to 3.0. Enemies are
        // looked up anew for each, so latecomers are hurt too.
        for (; elapsedTime >= nextTickTime && nextTickTime <= duration; nextTickTime += tickInterval)
            foreach (var enemy in HeroCombatRegistry.EnemiesWithin(position, radius))
                HeroDamageService.ApplySnapshotDamage(source, enemy, snapshotDamage, HeroDamageType.ActiveSkill);
        if (elapsedTime >= duration) Object.Destroy();
    }
}
