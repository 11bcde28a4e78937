/*
 * Holds two lists of timed modifiers, one for damage taken off and one for damage thrown back,
 * with entries known by their sourceKey. Update counts the times down and removes what has run
 * out. HeroDamageService first asks ModifyIncomingDamage what remains of a hit and then takes
 * GetReflectDamage of that remainder, so strong protection also lessens what is thrown back.
 */
namespace Korvane.Game.Heroes;

/// <summary>What protects a unit for a time: parts taken off its hits, and parts thrown back at the attacker.</summary>
public class HeroCombatStatusController : Component
{
    private const float MostReduced = 0.9f;

    private record struct TimedStatusModifier(float value, float remainingDuration, string sourceKey);

    private readonly List<TimedStatusModifier> damageReductions = new(4), damageReflects = new(2);

    /// <summary>A fraction from 0 to 1.</summary>
    public void AddDamageReduction(float value, float duration, string sourceKey) =>
        AddOrRefresh(damageReductions, Math.Clamp(value, 0f, 1f), duration, sourceKey);

    /// <summary>A fraction without an upper end.</summary>
    public void AddDamageReflect(float value, float duration, string sourceKey) => AddOrRefresh(damageReflects, Math.Max(0f, value), duration, sourceKey);

    /// <summary>However many reductions meet, a tenth of the hit remains.</summary>
    public float ModifyIncomingDamage(float incomingDamage) => Math.Max(0f, incomingDamage) * (1f - Math.Clamp(Sum(damageReductions), 0f, MostReduced));

    /// <summary>
    /// Reductions of 0.6 and 0.5 add up to 1.1, are held at 0.9 and leave 10 of a hit of 100; a
    /// reflect of 0.5 then throws back 5.
    /// </summary>
    public float GetReflectDamage(float receivedDamage) => Math.Max(0f, receivedDamage) * Math.Max(0f, Sum(damageReflects));

    public bool IsProtected => damageReductions.Count > 0;
    public bool IsReflecting => damageReflects.Count > 0;

    protected override void Update()
    {
        if (Time.Delta <= 0f) return;
        TickModifiers(damageReductions, Time.Delta);
        TickModifiers(damageReflects, Time.Delta);
    }

    private static float Sum(List<TimedStatusModifier> list)
    {
        var sum = 0f;
        foreach (var modifier in list)
            if (modifier.remainingDuration > 0f) sum += modifier.value;
        return sum;
    }

    private static void AddOrRefresh(List<TimedStatusModifier> list, float value, float duration, string sourceKey)
    {
        // A duration of 0 is ignored, so it cannot be used to end a running entry.
        if (duration <= 0f || sourceKey == "") return;
        var known = list.FindIndex(m => m.sourceKey == sourceKey);
        // The same source replaces its entry, even with a weaker or shorter one; different sources
        // add up.
        if (known >= 0) list[known] = new TimedStatusModifier(value, duration, sourceKey);
        else list.Add(new TimedStatusModifier(value, duration, sourceKey));
    }

    private static void TickModifiers(List<TimedStatusModifier> list, float deltaTime)
    {
        // Backwards, because RemoveAt moves the later entries down and a forward loop would skip
        // one.
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var left = list[i].remainingDuration - deltaTime;
            if (left <= 0f) list.RemoveAt(i);
            else list[i] = list[i] with { remainingDuration = left };
        }
    }
}
