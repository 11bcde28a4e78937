using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Publisher;

// The bodies that go to the publisher's server besides the events. The members are the names in their JSON.

public sealed class SessionData : BaseData
{
    public long start_time, end_time;

    public static SessionData CreateSessionData()
    {
        var session = new SessionData { start_time = Utils.Timestamp() };
        session.FillBaseData(session.start_time);
        return session;
    }
}

public sealed class OpenData : BaseData
{
    public bool is_old_user, gdpr_supported;

    /// <summary>Of the answer kept here: the server may then say "no change".</summary>
    public string? hash;
    public string tc_string = "";
    public JObject? ios_age_range_data, android_age_range_data;

    public static OpenData CreateOpenData() => OrvantaCore.Filled(new OpenData());
}

public sealed class NewUserRequest : BaseData
{
    public string tc_string = "";
}

public sealed class MonitoringData : BaseData
{
    public List<double> fpsLogs = [];
    public List<int> currentLevelLog = [];
    public int systemMemory, memoryUsage, memoryUsagePercentage;
    public float sessionStartBatteryLevel, sessionEndBatteryLevel;

    public static MonitoringData CreateMonitoringData()
    {
        var data = OrvantaCore.Filled(new MonitoringData());
        MonitoringUtils.GetInstance().MoveTo(data);
        return data;
    }
}

public sealed class CcpaGdprStatusRequestData : BaseData
{
    public bool accepted;

    public static CcpaGdprStatusRequestData CreateCcpaGdprStatusRequestData(bool accepted) =>
        OrvantaCore.Filled(new CcpaGdprStatusRequestData { accepted = accepted });
}

/// <summary>Rides in the event that tells the versions.</summary>
public sealed class VersionData
{
    public string appVersion = BuildInfo.AppVersion, sdkVersion = BuildInfo.SdkVersion, osVersion = Environment.OSVersion.VersionString;
    public string mediationVersion = "", engineVersion = Environment.Version.ToString(), mediationName = "", tessarnVersion = BuildInfo.SdkVersion;
}

/// <summary>One request that waits for the server. It lies in the queue's file as it is.</summary>
public sealed class OrvantaRequest
{
    /// <summary>The path on the server.</summary>
    public string url = "";
    public string data = "";
    public int tryCount;

    /// <summary>UTC milliseconds.</summary>
    public long lastTryTS;
    public bool isOffline;

    /// <summary>Of the last failure.</summary>
    public int statusCode;

    /// <summary>Its own text in the queue's file, until it changes.</summary>
    internal string? Stored { get; set; }

    public static OrvantaRequest Create(string path, BaseData record) => new() { url = path, data = JsonConvert.SerializeObject(record) };
}

/// <summary>The envelope of every record.</summary>
public sealed class OrvantaData
{
    public string data = "";
    public long current_session_id;
    public bool is_offline, is_fail;
}

public sealed class QueueData
{
    public List<OrvantaRequest> queue = [];
}
