/*
 * Keeps a stat modifier on the allies within a radius of a fixed point until the duration is over.
 * Update adds a short modifier to those inside on each frame and takes it from those who have
 * left, while affectedAllies remembers the holders by the id of their scene object. Destroying the
 * object leads to OnDisable, which takes it from the holders that are still listed. Adding and
 * removing must use the same stat, type and source key.
 */
namespace Korvane.Game.Heroes;

/// <summary>A patch of ground that raises a stat of the allies on it, whatever becomes of its maker.</summary>
public class HeroBuffZoneRuntime : Component
{
    /// <summary>Lapses by itself for an ally that is no longer among the living.</summary>
    private const float RenewedFor = 0.25f;

    private readonly HashSet<int> affectedAllies = [];
    private Vector3 position;
    private float radius, duration, value, elapsedTime;
    private string statID = "", sourceKey = "";
    private HeroStatModifierType modifierType;
    private SceneObject? zoneVfx;
    private bool initialized;

    public void Initialize(Vector3 position, float radius, float duration, string statID, float value, HeroStatModifierType modifierType,
        string sourceKey, HeroEffectTemplate? zoneVfxTemplate)
    {
        this.position = Transform.Position = position;
        this.radius = Math.Max(0f, radius);
        this.duration = Math.Max(0f, duration);
        (this.statID, this.value, this.modifierType, this.sourceKey) = (statID, value, modifierType, sourceKey);
        elapsedTime = 0f;
        zoneVfx = zoneVfxTemplate?.Create(position, Transform);
        initialized = true;
    }

    protected override void Update()
    {
        // Until Initialize has run the duration is 0, and the object would be destroyed on its
        // first update.
        if (!initialized) return;
        elapsedTime += Time.Delta;
        var allies = HeroCombatRegistry.Allies;
        for (var i = 0; i < allies.Count; i++)
        {
            var ally = allies[i];
            if (HeroCombatRegistry.IsValidAlly(ally) && CombatDistanceUtility.IsWithin(position, ally.Transform.Position, radius))
            {
                affectedAllies.Add(ally.SceneObject.Id);
                ally.GetOrAdd<HeroStatModifierController>().AddModifier(statID, value, modifierType, RenewedFor, sourceKey);
            }
            else if (affectedAllies.Remove(ally.SceneObject.Id))
            {
                // Remove is true only for one who was inside on an earlier frame, so nobody else
                // is touched. A listed ally who is no longer valid also ends up here.
                TakeFrom(ally);
            }
        }
        // Comes after the loop, so even a duration of 0 gives one pass over the allies.
        if (elapsedTime >= duration) Object.Destroy();
    }

    protected override void OnDisable()
    {
        foreach (var ally in HeroCombatRegistry.Allies)
            if (affectedAllies.Contains(ally.SceneObject.Id)) TakeFrom(ally);
        affectedAllies.Clear();
        zoneVfx?.Destroy();
        initialized = false;
    }

    /// <summary>
    /// Uses Get and not GetOrAdd, so that no controller is made just to take something from it.
    /// </summary>
    private void TakeFrom(ICombatUnit ally) => ally.SceneObject.Get<HeroStatModifierController>()?.RemoveModifier(statID, modifierType, sourceKey);
}
