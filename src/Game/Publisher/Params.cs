/*
 * Collects an event's parameters in three lists, one for each type of value. The public Set
 * methods share one generic Set and return the object itself, so calls can be chained, and
 * ToString writes the lists as one text.
 */
using System.Globalization;

namespace Korvane.Game.Publisher;

/// <summary>What an analytics event tells besides its level: up to eight texts, whole numbers and numbers each, in their order.</summary>
public sealed class Params
{
    private const int Most = 8;
    private readonly List<KeyValuePair<string, string>> _strings = [];
    private readonly List<KeyValuePair<string, int>> _ints = [];
    private readonly List<KeyValuePair<string, double>> _doubles = [];

    public static Params New() => new();

    public Params Set(string key, string value) => Set(_strings, key, value, "string");
    public Params Set(string key, int value) => Set(_ints, key, value, "int");
    public Params Set(string key, double value) => Set(_doubles, key, value, "double");

    /// <summary>
    /// Setting a known key again overwrites its value and keeps its position, so it works in a full
    /// list too. A new key beyond the eighth is logged as an error and left out.
    /// </summary>
    private Params Set<T>(List<KeyValuePair<string, T>> entries, string key, T value, string kind)
    {
        var at = entries.FindIndex(e => e.Key == key);
        if (at >= 0) entries[at] = new(key, value);
        else if (entries.Count < Most) entries.Add(new(key, value));
        else Log.Error($"You cannot set more than {Most} {kind} values for event parameters.");
        return this;
    }

    public override string ToString()
    {
        // Texts come first, then ints, then doubles. The invariant culture keeps 1.5 from becoming
        // "1,5" on some machines.
        var entries = _strings.Select(e => $"{e.Key}: {e.Value}")
            .Concat(_ints.Select(e => string.Create(CultureInfo.InvariantCulture, $"{e.Key}: {e.Value}")))
            .Concat(_doubles.Select(e => string.Create(CultureInfo.InvariantCulture, $"{e.Key}: {e.Value}")));
        return string.Join(", ", entries) is { Length: > 0 } text ? text : "no parameters";
    }
}
