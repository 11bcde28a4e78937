using System.Globalization;
using Newtonsoft.Json;

namespace Korvane.Engine;

/// <summary>Texts and numbers by name in one JSON file of the data folder. A write that fails half way leaves the old file.</summary>
public sealed class ValueFile(string fileName)
{
    /// <summary>Real seconds. Another program holds a file for moments, a full disk lasts.</summary>
    private const double RetryDelay = 3.0;

    private Dictionary<string, string>? _values;
    private double _retryAt;

    /// <summary>The file could not be read yet, which says nothing about what is in it.</summary>
    private bool _isHeld;

    private Dictionary<string, string> Values => _values ??= Load();

    public bool IsChanged { get; private set; }

    public bool Has(string key) => Values.ContainsKey(key);
    public string? Get(string key) => Values.GetValueOrDefault(key);

    public int GetInt(string key, int otherwise = 0) =>
        int.TryParse(Get(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0f) =>
        float.TryParse(Get(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : otherwise;

    public void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value) return;
        Values[key] = value;
        IsChanged = true;
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));
    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key) => IsChanged |= Values.Remove(key);

    /// <summary>Nothing is written when nothing changed. Where the file cannot be written now, later frames try again.</summary>
    public void Save()
    {
        if (!IsChanged) return;
        Loop.FrameEnded -= SaveWhenDue;
        IsChanged = !TryWrite();
        if (!IsChanged) return;
        _retryAt = Time.RealNow + RetryDelay;
        Loop.FrameEnded += SaveWhenDue;
    }

    private void SaveWhenDue()
    {
        if (Time.RealNow >= _retryAt) Save();
    }

    private bool TryWrite()
    {
        if (_isHeld)
        {
            foreach (var (key, value) in Load()) Values.TryAdd(key, value);
            if (_isHeld) return false;
        }
        try
        {
            DataFolder.Write(fileName + ".new", JsonConvert.SerializeObject(Values, Formatting.Indented));
            DataFolder.Move(fileName + ".new", fileName);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} could not be written: {error.Message}");
            return false;
        }
    }

    /// <summary>Reads the file again at the next use, for another data folder.</summary>
    public void Forget()
    {
        _values = null;
        IsChanged = false;
    }

    private Dictionary<string, string> Load()
    {
        _isHeld = false;
        try
        {
            if (DataFolder.Exists(fileName))
                return JsonConvert.DeserializeObject<Dictionary<string, string>>(DataFolder.Read(fileName)) ?? [];
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            _isHeld = error is not JsonException;
            Log.Warning($"{fileName} could not be read and starts empty: {error.Message}");
        }
        return [];
    }
}
