using System.Collections;
using System.Reflection;
using Korvane.Engine;
using Newtonsoft.Json.Linq;

namespace Korvane.Bench;

/// <summary>All that a career is worth at one moment, by name: what lies in the save, and what is on its way there.</summary>
internal sealed class Worth
{
    private static readonly string[] Files = ["game.save", "game.save.bak", "game.save.tmp", "game.save.sketch"];

    /// <summary>Lists whose entries have a name of their own, which a new order must not change.</summary>
    private static readonly string[] Names = ["key", "currencyName", "dungeonName", "skillName", "collectibleId", "heroID"];

    /// <summary>Times and marks that every start writes anew; empty places between pets close. The record
    /// has the energy with what is on its way, and the coach forgets his prices. Each run has claims of its own.</summary>
    private static readonly string[] Passing = ["lastSaveDate", "saveNumber", "integrity", "LastClosedTime", "menuSeen_", "rewarded_ad_breadcrumb",
        "Forge._sourceGiveTimer", "Forge._hasBegun", "GetPunchCount", "activeDungeon",
        "hasActiveDungeon", "isFinishedDungeon", "DailyRewardedCounterclaimAllSelectables", "_tutorial", "is_object_unlocked_", "Pets._worn",
        "Energy._amount", "Stats.stats[0].<Lessons>", "Stats.stats[1].<Lessons>", "Stats.stats[2].<Lessons>"];

    private readonly Dictionary<string, string> _values = [];

    /// <summary>As the game would save it now.</summary>
    public static Worth Saved()
    {
        SaveManager.Instance!.SaveGame();
        return new Worth(SaveFile.Read(DataFolder.Read(Files[0])));
    }

    /// <summary>The same, with the files left as they were. Only for a program that ends next.</summary>
    public static Worth AtTheEnd()
    {
        var before = Files.Select(static f => DataFolder.Exists(f) ? File.ReadAllBytes(DataFolder.PathOf(f)) : null).ToList();
        var worth = Saved();
        foreach (var (file, bytes) in Files.Zip(before))
        {
            if (bytes is not null) File.WriteAllBytes(DataFolder.PathOf(file), bytes);
            else File.Delete(DataFolder.PathOf(file));
        }
        return worth;
    }

    public static Worth Now() => new(SaveManager.Instance!.Data);

    private Worth(SaveData data)
    {
        Read(JObject.FromObject(data), "");
        // The models say it once more: what they never wrote down would be missing in the record before and after.
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        foreach (var model in typeof(Owned).GetProperties()) Read(model.GetValue(null), model.Name, seen);
    }

    /// <summary>Everything that is not the same, as "name: before -> after".</summary>
    public IEnumerable<(string Name, string Change)> ChangesTo(Worth after) =>
        from name in _values.Keys.Union(after._values.Keys)
        let values = (Before: _values.GetValueOrDefault(name, "none"), After: after._values.GetValueOrDefault(name, "none"))
        where values.Before != values.After && !Passing.Any(name.StartsWith)
        orderby name
        select (name, $"{values.Before} -> {values.After}");

    private void Read(JToken token, string path)
    {
        if (token is JObject o)
        {
            if (o["key"] is { } key) _values[(string)key!] = (string)o["value"]!;
            else
                foreach (var part in o.Properties()) Read(part.Value, path.Length > 0 ? $"{path}.{part.Name}" : part.Name);
        }
        else if (token is JArray list)
            for (var i = 0; i < list.Count; i++)
            {
                if (IsUntouched(list[i])) continue;
                var name = list[i] is JObject entry ? Names.Select(n => (string?)entry[n]).FirstOrDefault(n => n is not null) : null;
                Read(list[i], $"{path}[{name ?? i.ToString(System.Globalization.CultureInfo.InvariantCulture)}]");
            }
        else _values[path] = token.ToString();
    }

    /// <summary>A look at a hero's page writes his row, whether he is owned or not.</summary>
    private static bool IsUntouched(JToken row) => (string?)(row as JObject)?["heroID"] is { } hero
        && JToken.DeepEquals(row, JObject.FromObject(new HeroProgressData(hero)));

    private void Read(object? value, string path, HashSet<object> seen)
    {
        if (value is null or Delegate or Component or SceneObject or SaveData) return;
        if (value is Skill pet) value = pet.skillName; // what follows is the designer's
        var type = value.GetType();
        if (value is string || type.IsPrimitive || type.IsEnum) _values[path] = Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture)!;
        else if (!type.IsValueType && !seen.Add(value)) return;
        else if (value is IDictionary entries)
            foreach (DictionaryEntry entry in entries) Read(entry.Value, $"{path}[{entry.Key}]", seen);
        else if (value is IEnumerable list)
        {
            var i = 0;
            foreach (var entry in list) Read(entry, $"{path}[{i++}]", seen);
        }
        else if (type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true)
            for (; type is not null && type != typeof(object); type = type.BaseType!)
                foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    Read(field.GetValue(value), $"{path}.{field.Name}", seen);
    }
}
