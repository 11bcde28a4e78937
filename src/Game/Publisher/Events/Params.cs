/*
 * Gathers the parameters of one analytics event through chained calls. Each public Set picks a
 * list by the value's type and hands it to the private generic Set, which returns the same object
 * for the next call. ToString turns the lists and the custom text into one line.
 */
using System.Globalization;

namespace Korvane.Game.Publisher;

/// <summary>What an analytics event tells besides its level: up to eight texts, whole numbers and numbers each, in their order.</summary>
public sealed class Params
{
    private const int MaxParameterCount = 8;

    internal List<KeyValuePair<string, string>> StringVals { get; } = [];
    internal List<KeyValuePair<string, int>> IntVals { get; } = [];
    internal List<KeyValuePair<string, double>> DoubleVals { get; } = [];
    internal string? CustomData { get; private set; }

    public static Params New() => new();

    public Params Set(string key, string value) => Set(StringVals, key, value, "string");
    public Params Set(string key, int value) => Set(IntVals, key, value, "int");
    public Params Set(string key, double value) => Set(DoubleVals, key, value, "double");

    /// <summary>A text of any form, mostly JSON.</summary>
    public Params CustomString(string data)
    {
        CustomData = data;
        return this;
    }

    /// <summary>
    /// An existing key is replaced in its old place, even when the list is full; a ninth new key is
    /// dropped with an error and the chain goes on. Keys are compared within one list only, so "a"
    /// may hold an int and a double at once.
    /// </summary>
    private Params Set<T>(List<KeyValuePair<string, T>> entries, string key, T value, string kind)
    {
        var at = entries.FindIndex(e => e.Key == key);
        if (at >= 0) entries[at] = new(key, value);
        else if (entries.Count < MaxParameterCount) entries.Add(new(key, value));
        else Log.Error($"You cannot set more than {MaxParameterCount} {kind} values for event parameters.");
        return this;
    }

    public override string ToString()
    {
        var entries = StringVals.Select(static e => $"{e.Key}: {e.Value}")
            .Concat(IntVals.Select(static e => string.Create(CultureInfo.InvariantCulture, $"{e.Key}: {e.Value}")))
            .Concat(DoubleVals.Select(static e => string.Create(CultureInfo.InvariantCulture, $"{e.Key}: {e.Value}")));
        // Custom text stands outside the limit of eight, and null or empty text adds no entry.
        if (!string.IsNullOrEmpty(CustomData)) entries = entries.Append("customData: " + CustomData);
        return string.Join(", ", entries) is { Length: > 0 } text ? text : "no parameters";
    }
}
