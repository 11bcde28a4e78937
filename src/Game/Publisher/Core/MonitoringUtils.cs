/*
 * Remembers the level being played, even over a restart, and gathers frame rates and memory use
 * for a monitoring record. LogFrame is meant to run each frame; about once a second it adds one
 * average rate and the current level to two lists. MoveTo hands these lists to the record and puts
 * empty ones in their place.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

/// <summary>The level that is played, and since when (UTC milliseconds).</summary>
public sealed class OrvantaLevel
{
    /// <summary>
    /// -1 stands for no level yet, as after a first start or an unreadable entry.
    /// </summary>
    public int level = -1;
    public string original_level = "";
    public long level_time;
}

/// <summary>Knows which level is played and, when the server asks for it, how smoothly.</summary>
public sealed class MonitoringUtils : Sole<MonitoringUtils>
{
    private const string CurrentLevelKey = "OrvantaSDK_CurrentLevel";
    private const int FramesKept = 60;

    private readonly float[] _frameRates = new float[FramesKept];
    /// <summary>
    /// LogFrame adds to this list and to _currentLevelLog together, so equal positions belong
    /// together. LogFps called on its own lengthens only this one.
    /// </summary>
    private List<double> _fpsSessionLog = [];
    private List<int> _currentLevelLog = [];
    private OrvantaLevel _currentLevel = ReadLevel();
    private int _memoryUsage, _memoryUsagePercentage, _nextFrame;
    private float _sessionStartBattery, _sessionEndBattery;
    private double _lastSample;

    public OrvantaLevel GetCurrentLevel() => _currentLevel;

    public void SetCurrentLevel(int currentLevel, string originalLevelId)
    {
        // A new object replaces the old one, so whoever still holds the earlier level keeps its
        // values. It is stored before the events are sent.
        _currentLevel = new OrvantaLevel { level = currentLevel, original_level = originalLevelId, level_time = Utils.Timestamp() };
        ServicePrefs.Set(CurrentLevelKey, JsonConvert.SerializeObject(_currentLevel));
        VeltroEventUtils.GetInstance().SendLevelEvents(currentLevel);
    }

    private static OrvantaLevel ReadLevel()
    {
        try
        {
            // Text that gives null and text that is not valid JSON both end in a fresh level;
            // exceptions other than JsonException pass through.
            return JsonConvert.DeserializeObject<OrvantaLevel>(ServicePrefs.GetString(CurrentLevelKey)) ?? new OrvantaLevel();
        }
        catch (JsonException)
        {
            return new OrvantaLevel();
        }
    }

    /// <summary>One value a second of the game goes into the log. The first ones are too low, since the buffer begins empty.</summary>
    internal void LogFrame(bool logsMemory)
    {
        if (logsMemory) ReadMemory();
        // A frame of zero length gives infinity, which spoils the average until 60 later frames
        // have overwritten it.
        _frameRates[_nextFrame] = 1f / Time.RealDelta;
        _nextFrame = (_nextFrame + 1) % FramesKept;
        if (Time.Now - _lastSample < 1.0) return;
        _lastSample = Time.Now;
        var fps = CalculateFps(_frameRates);
        // The second is already used up here, so an infinite average leaves a gap in the log and
        // is not tried again on the next frame.
        if (!float.IsFinite(fps)) return;
        LogFps(fps);
        _currentLevelLog.Add(_currentLevel.level);
    }

    public static float CalculateFps(ReadOnlySpan<float> samples)
    {
        var sum = 0f;
        foreach (var sample in samples) sum += sample;
        // Divides by all the slots, filled or not: 30 frames at 60 in a buffer of 60 give 30. An
        // empty span gives NaN.
        return MathF.Round(sum / samples.Length);
    }

    public void LogFps(double fps) => _fpsSessionLog.Add(Math.Round(fps, 1));

    /// <summary>A desktop tells no battery level.</summary>
    public void LogBatteryLevel(string key)
    {
        // -1 means unknown; before the call the value is 0, and other keys change nothing.
        if (key == "sessionStart") _sessionStartBattery = -1f;
        else if (key == "sessionEnd") _sessionEndBattery = -1f;
    }

    private void ReadMemory()
    {
        var used = Environment.WorkingSet >> 20;
        _memoryUsage = (int)used;
        // Both sides are in MiB: 512 used of 8192 gives 6, as the fraction is cut off. Max
        // prevents a division by zero.
        _memoryUsagePercentage = (int)(used * 100 / Math.Max(1, MachineMemory));
    }

    private static int MachineMemory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>The next record begins empty.</summary>
    internal void MoveTo(MonitoringData data)
    {
        (data.fpsLogs, _fpsSessionLog) = (_fpsSessionLog, []);
        (data.currentLevelLog, _currentLevelLog) = (_currentLevelLog, []);
        // The lists above change owner without being copied. Memory and battery values are copied
        // and stay, so the next record repeats them unless they are read again.
        data.systemMemory = MachineMemory;
        (data.memoryUsage, data.memoryUsagePercentage) = (_memoryUsage, _memoryUsagePercentage);
        (data.sessionStartBatteryLevel, data.sessionEndBatteryLevel) = (_sessionStartBattery, _sessionEndBattery);
    }
}
