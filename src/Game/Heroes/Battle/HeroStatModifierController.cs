/*
 * Keeps timed changes to a unit's stats and applies them to a base value on request. AddModifier
 * stores or renews an entry, GetModifiedValue sums the entries of one stat without storing the
 * result, and Update runs the times down and drops what has expired. Stat, kind and source key
 * together identify an entry, while RemoveModifiersBySource goes by the source key alone.
 */
namespace Korvane.Game.Heroes;

/// <summary>A percentage is a fraction: 0.2 adds a fifth.</summary>
public enum HeroStatModifierType { Additive, Percentage }

public class HeroRuntimeStatModifier(string statID, float value, HeroStatModifierType modifierType, float duration, string sourceKey)
{
    public readonly string statID = statID, sourceKey = sourceKey;
    public readonly HeroStatModifierType modifierType = modifierType;
    public float value = value, remainingDuration = duration;

    public bool IsExpired => remainingDuration <= 0f;

    public bool Matches(string statID, HeroStatModifierType modifierType, string sourceKey) =>
        this.modifierType == modifierType && this.statID == statID && this.sourceKey == sourceKey;
}

/// <summary>What changes the stats of a unit for a time.</summary>
public class HeroStatModifierController : Component
{
    private readonly List<HeroRuntimeStatModifier> modifiers = new(8);

    /// <summary>One source has one modifier of a kind; giving it again renews it.</summary>
    public void AddModifier(string statID, float value, HeroStatModifierType modifierType, float duration, string sourceKey)
    {
        // A duration of zero or less is ignored and does not end a known modifier; that takes
        // RemoveModifier.
        if (duration <= 0f || statID == "" || sourceKey == "") return;
        // Renewing replaces both value and time instead of adding to them: 0.2 with 1 second left,
        // given again as 0.1 for 5, becomes 0.1 for 5.
        if (Find(statID, modifierType, sourceKey) is { } known) (known.value, known.remainingDuration) = (value, duration);
        else modifiers.Add(new HeroRuntimeStatModifier(statID, value, modifierType, duration, sourceKey));
    }

    public void RemoveModifier(string statID, HeroStatModifierType modifierType, string sourceKey)
    {
        if (statID == "" || sourceKey == "") return;
        for (var i = modifiers.Count - 1; i >= 0; i--)
            if (modifiers[i].Matches(statID, modifierType, sourceKey)) modifiers.RemoveAt(i);
    }

    public void RemoveModifiersBySource(string sourceKey)
    {
        if (sourceKey == "") return;
        for (var i = modifiers.Count - 1; i >= 0; i--)
            if (modifiers[i].sourceKey == sourceKey) modifiers.RemoveAt(i);
    }

    public bool HasActiveModifier(string statID, HeroStatModifierType modifierType, string sourceKey) =>
        statID != "" && sourceKey != "" && Find(statID, modifierType, sourceKey) is { IsExpired: false };

    /// <summary>
    /// Additive values come first, then the summed percentages: a base of 10 with +5, 0.2 and 0.1
    /// gives (10 + 5) * 1.3 = 19.5. Strong reductions stop at zero.
    /// </summary>
    public float GetModifiedValue(string statID, float baseValue)
    {
        if (statID == "" || modifiers.Count == 0) return baseValue;
        var (added, share) = (0f, 0f);
        foreach (var modifier in modifiers)
        {
            if (modifier.IsExpired || modifier.statID != statID) continue;
            if (modifier.modifierType == HeroStatModifierType.Additive) added += modifier.value;
            else share += modifier.value;
        }
        return Math.Max(0f, (baseValue + added) * (1f + share));
    }

    protected override void Update()
    {
        if (Time.Delta <= 0f) return;
        // Runs backwards so that RemoveAt shifts only entries already visited.
        for (var i = modifiers.Count - 1; i >= 0; i--)
        {
            modifiers[i].remainingDuration -= Time.Delta;
            if (modifiers[i].IsExpired) modifiers.RemoveAt(i);
        }
    }

    private HeroRuntimeStatModifier? Find(string statID, HeroStatModifierType modifierType, string sourceKey)
    {
        foreach (var modifier in modifiers)
            if (modifier.Matches(statID, modifierType, sourceKey)) return modifier;
        return null;
    }
}
