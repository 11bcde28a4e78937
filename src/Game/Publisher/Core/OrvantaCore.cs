using System.Globalization;

namespace Korvane.Game.Publisher;

/// <summary>
/// The publisher's services in the game: the start with the server, the sessions, the requests on their way, and whatever a
/// build brings along to reach other services. Without a configured server its start ends in the frame it begins in, and nothing
/// is sent or kept.
/// </summary>
public sealed partial class OrvantaCore : PersistentSingleton<OrvantaCore>
{
    private const float HealthCheckDelay = 1f, HealthCheckRetryPeriod = 300f;
    private const string QueueFile = "ORVANTA_DATA_QUEUE_", TimeSpentFile = "Time_Spend";

    public string idfa = "", idfv = "", adjustId = "", buildNumber = "", userId = "", consentStatus = "NotDetermined", consentString = "";
    public string networkName = "", campaignName = "", adGroupName = "", creativeName = "";
    public double uaCost;
    public List<object> mirrorData = [];

    /// <summary>Numbers the records of a session.</summary>
    public int eventOrder;

    /// <summary>UTC milliseconds.</summary>
    public long realSessionId, firstInstallTime, installTime;

    /// <summary>Milliseconds in the game, without the present session.</summary>
    public long timeSpend;

    public bool sdkIsReady, isSoundFixEnabled, isUcEnabled;
    public OpenResponse openResponse = new();
    public SessionData? currentSession;

    private readonly RequestQueue _queue = new(QueueFile);
    private string? _server;
    private long _focusLostTime;
    private bool _isAway, _isQuitting;

    /// <summary>The start with the server begins.</summary>
    public static event Action? onInitialized;

    /// <summary>The remote values are in place: once a start, and again when a developer changes them.</summary>
    public static event Action? onRemoteConfigLoaded;

    /// <summary>The program ends. No frame follows, so whatever must still be sent has to be sent now.</summary>
    public static event Action? onQuit;

    internal static void ReportRemoteConfigLoaded() => onRemoteConfigLoaded?.Invoke();

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Instance != this) return;
        _server = ServiceSettings.Current.Origin("publisher");
        if (_server is not null) _queue.Load();
    }

    internal void Init()
    {
        InitAdapters();
        MonitoringUtils.GetInstance().LogBatteryLevel("sessionStart");
        BeginSession();
        StartRoutine(StartUp());
        if (_server is not null) Invoke(nameof(CheckHealth), CheckHealth, HealthCheckDelay);
    }

    /// <summary>When the server is back, what failed before need not wait for its next attempt.</summary>
    private void CheckHealth()
    {
        Invoke(nameof(CheckHealth), CheckHealth, HealthCheckRetryPeriod);
        Web.Send(new WebRequest("GET", _server + "/"), answer =>
        {
            OrvantaLog.Log("HEALTH", $"Status Code: {answer.Status} {answer.Error}");
            if (answer.IsSuccess) _queue.Hurry();
        });
    }

    /// <summary>False where no server is configured: nobody will read what is sent.</summary>
    public bool HasServer => _server is not null;

    /// <summary>Goes to the server behind whatever waits there already. Without a server it is forgotten.</summary>
    public void AddToQueue(OrvantaRequest request)
    {
        if (_server is null) return;
        _queue.Add(request);
        if (_isQuitting) _queue.Save(); // no frame comes that would do it
    }

    protected override void Update()
    {
        if (sdkIsReady && openResponse.internal_config.monitoring_enabled)
            MonitoringUtils.GetInstance().LogFrame(openResponse.internal_config.memory_usage_enabled);
    }

    protected override void LateUpdate()
    {
        if (_server is not null) _queue.Process(_server, sdkIsReady, openResponse.internal_config.reachability_check_enabled);
    }

    // Sessions

    public static SessionData GetCurrentSession()
    {
        if (Instance is not { } core) return SessionData.CreateSessionData();
        if (core.currentSession is { } session) return session;
        OrvantaLog.LogError("SESSION", "Current session was null when accessed", false);
        return core.currentSession = SessionData.CreateSessionData();
    }

    /// <summary>The record with what all records tell.</summary>
    internal static T Filled<T>(T record) where T : BaseData
    {
        record.FillBaseData(GetCurrentSession().start_time);
        return record;
    }

    /// <summary>The counters of the last session end here.</summary>
    private void BeginSession()
    {
        var counts = MetaDataUtils.GetInstance();
        counts.CountSession();
        counts.FlushSession();
        eventOrder = 0;
        currentSession = SessionData.CreateSessionData();
        realSessionId = currentSession.start_time;
        OrvantaLog.LogCustomKey("current_session_count", counts.GetTotalSessionCount().ToString(CultureInfo.InvariantCulture));
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) LoseFocus();
        else GainFocus();
    }

    /// <summary>Stays registered: others may still have something to tell on their way out.</summary>
    protected override void OnApplicationQuit()
    {
        if (Instance != this) return;
        LoseFocus();
        _isQuitting = true;
        onQuit?.Invoke();
    }

    private void LoseFocus()
    {
        if (_isAway || currentSession is not { } session) return;
        _isAway = true;
        OrvantaLog.Log("APP STATE", "Focus Lost - Flow Start");
        session.FillBaseData(session.start_time); // the player's id may have come only after its beginning
        session.end_time = _focusLostTime = Utils.Timestamp();
        timeSpend += Math.Max(0L, session.end_time - session.start_time);
        Utils.SaveToFile(TimeSpentFile, timeSpend.ToString(CultureInfo.InvariantCulture));
        VeltroEventUtils.GetInstance().SendTimeSpendEvents(timeSpend / 60_000L);
        MonitoringUtils.GetInstance().LogBatteryLevel("sessionEnd");
        if (_server is not null)
        {
            _queue.Add(OrvantaRequest.Create("/v3/session", session));
            _queue.Add(OrvantaRequest.Create("/v3/monitoring", MonitoringData.CreateMonitoringData()));
            _queue.Save();
        }
        ServicePrefs.Save();
        OrvantaLog.Log("APP STATE", "Focus Lost Flow End");
    }

    private void GainFocus()
    {
        if (!_isAway) return;
        _isAway = false;
        OrvantaLog.LogCustomKey("total_time_spent", timeSpend.ToString(CultureInfo.InvariantCulture));
        if (Utils.Timestamp() - _focusLostTime > openResponse.internal_config.focus_interval * 1000f) BeginSession();
        else currentSession = SessionData.CreateSessionData();
        OrvantaLog.Log("APP STATE", "Focus Gained");
    }

    // How long the game is installed

    public long DaysSinceFirstInstall() => (Utils.Timestamp() - firstInstallTime) / 86_400_000L;

    public bool CheckAdFreePeriod() => DaysSinceFirstInstall() < RemoteConfig.GetInstance().GetInt("ad_free_days", 1);
}
