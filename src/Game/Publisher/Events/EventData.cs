using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

/// <summary>One analytics event. The members are the names in its JSON.</summary>
public sealed class EventData : BaseData
{
    private const int Places = 8;

    public string type = "";
    public int level;
    public string? level_id;

    /// <summary>Milliseconds that the level took.</summary>
    public long level_time;

    /// <summary>What advertisements have earned with this player.</summary>
    public float ltv;

    /// <summary>"key_string1", "value_string1" and so on: eight places of each kind, whether they are used or not.</summary>
    [JsonExtensionData]
    public Dictionary<string, object?> Parameters { get; } = [];

    public string? custom_data;
    public string user_state = "";

    public static EventData CreateEventData() => OrvantaCore.Filled(new EventData());

    internal void Take(Params? bag)
    {
        bag ??= Params.New();
        Place(bag.StringVals, "string", null);
        Place(bag.IntVals, "int", 0);
        Place(bag.DoubleVals, "double", 0.0);
        custom_data = bag.CustomData;
    }

    private void Place<T>(List<KeyValuePair<string, T>> entries, string kind, object? empty)
    {
        for (var i = 0; i < Places; i++)
        {
            var isUsed = i < entries.Count;
            Parameters[$"key_{kind}{i + 1}"] = isUsed ? entries[i].Key : null;
            Parameters[$"value_{kind}{i + 1}"] = isUsed ? entries[i].Value : empty;
        }
    }
}

/// <summary>Rides in each event: how far the player is.</summary>
public sealed class UserState
{
    public int level = MetaDataUtils.GetInstance().GetCurrentLevel();
    public int level_complete_count = MetaDataUtils.GetInstance().GetLevelCompleteCount();
    public int session_count = MetaDataUtils.GetInstance().GetTotalSessionCount();
}
