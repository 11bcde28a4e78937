/*
 * Runs the start as a routine that Init begins after the session, because the requests carry the
 * session's start time. ReadWhatIsKept loads the user id, the last answer, the remote values and
 * the times from files; then StartUp asks the server, and TakeOpenAnswer stores what came and
 * hands new remote values back. They are applied once no fight is on, and FinishStart then copies
 * the switches and reports the values as loaded. Without a server the kept values alone finish the
 * start; a blocked player or an outdated version ends it before FinishStart.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

// The start: first what is kept on this machine, then what the server answers. The game never waits for either.
public sealed partial class OrvantaCore
{
    private const float LongestOpen = 10f;
    private const string RemoteConfigFile = "ORVANTA_REMOTE_CONFIG_DATA", UserFile = "USER_DB_ID", CachedResponseFile = "CACHED_OPEN_RESPONSE",
        FirstOpenFile = "FIRST_OPEN_TS", InstallTimeFile = "ORVANTA_FIRST_OPEN_TIME", InstallDateFile = "INSTALL_TIME_FOR_CV", OfflineFile = "OFFLINE_FLAG";

    /// <summary>
    /// A null in the answer leaves the member at the value its object was created with.
    /// </summary>
    private static readonly JsonSerializerSettings AnswerFormat = new() { NullValueHandling = NullValueHandling.Ignore };

    /// <summary>Values that arrive in the middle of a fight wait for its end, or half of it would follow them.</summary>
    public Func<bool> isFighting = static () => false;

    private IEnumerator<Wait> StartUp()
    {
        // Three clocks for the three durations reported below: the first counts milliseconds, the
        // other two seconds, hence the factor 1000 there.
        var (clock, game, real) = (Utils.Timestamp(), Time.Now, Time.RealNow);
        ReadWhatIsKept();
        if (_server is null)
        {
            FinishStart();
            yield break;
        }

        onInitialized?.Invoke();
        SendVersionsEvent();
        // Needs ReadWhatIsKept before it: the hash is that of the kept answer, and a 204 in return
        // means that this answer still counts.
        var open = Post("/v3/open", Filled(new OpenData { tc_string = consentString, hash = openResponse.hash }));
        var latest = Time.Now + LongestOpen;
        while (open.Answer is null && Time.Now < latest) yield return default;
        // A call given up after ten seconds leaves the answer null, which TakeOpenAnswer treats
        // like any failed one.
        if (open.Answer is null) open.Cancel();
        var isOpen = TakeOpenAnswer(open.Answer, out var remoteValues);
        if (!isOpen)
        {
            var request = Filled(new NewUserRequest { tc_string = consentString });
            request.locale = ""; // only this request is without it
            var user = Post("/v4/user", request);
            while (user.Answer is null) yield return default;
            // Only the id is taken from this answer; openResponse and the remote values stay as
            // they were kept.
            if (Read(user.Answer) is { user_id: { Length: > 0 } id }) TakeUser(id);
        }
        // After a failed open this is the kept answer, or the default one if none was kept.
        var text = JsonConvert.SerializeObject(openResponse);
        OrvantaLog.LogPrivate("OPEN REQUEST", text);
        Orvanta.Event("open_request", -1, Params.New().CustomString(text)
            .Set("real_duration", (double)(Utils.Timestamp() - clock))
            .Set("game_duration", (Time.Now - game) * 1000.0)
            .Set("real_time_since_startup", (Time.RealNow - real) * 1000.0)
            .Set("is_using_remote_config", isOpen ? 1 : -1));
        ReportOfflineSession(isOpen);

        if (openResponse.internal_config.reachability_check_enabled)
            for (var wait = Connection.FirstWait; !Connection.IsThere(); wait = Connection.NextWait(wait)) yield return Wait.RealSeconds(wait);
        // openResponse may be the kept answer, so a block holds in a start without connection too.
        // Leaving here skips FinishStart and sdkIsReady: requests stay in the queue and its file,
        // and new remote values, already saved, are first applied at the next start.
        if (openResponse.age_range_blocked || IsOutdated(openResponse.internal_config.min_app_version))
        {
            Log.Warning("The server does not serve this player or this version any more, so the game stays offline.");
            yield break;
        }
        if (openResponse.internal_config.dynamic_events_enabled) yield return Wait.For(VeltroEventUtils.GetInstance().FetchTokenLogicsFromEndpoint());
        // Set before the fight ends, so that the queue can send meanwhile; only the remote values
        // have to wait.
        sdkIsReady = true;
        while (isFighting()) yield return default;
        // Null after a 204, a failure or unreadable values; then those loaded from the file go on
        // counting. It must come before FinishStart, which reads its switches from them.
        if (remoteValues is not null) RemoteConfig.GetInstance().Init(remoteValues);
        FinishStart();
    }

    private void FinishStart()
    {
        var remote = RemoteConfig.GetInstance();
        OrvantaLog.UpdateLogLevel(remote.GetBool("orvanta_logs_enabled", false) ? OrvantaLogLevel.Debug : OrvantaLogLevel.Prod);
        isSoundFixEnabled = remote.GetBool("sound_fix_enabled", false);
        isUcEnabled = remote.GetBool("usercentrics_enabled", true);
        sdkIsReady = true;
        // Comes last, so that listeners find the switches copied and sdkIsReady set.
        ReportRemoteConfigLoaded();
    }

    /// <summary>The last answer of the server counts until there is a new one, also for the advertisements.</summary>
    private void ReadWhatIsKept()
    {
        userId = Utils.IsFileExists(UserFile) ? Utils.ReadFromFile(UserFile) ?? "" : "";
        if (Utils.IsFileExists(CachedResponseFile)) openResponse = Parse(Utils.ReadFromFile(CachedResponseFile)) ?? openResponse;
        mirrorData = openResponse.mirror_data ?? [];
        var values = Utils.IsFileExists(RemoteConfigFile) ? Utils.ReadFromFile(RemoteConfigFile) : null;
        // A first open means that no remote values were ever stored, not that the game is newly
        // installed: after a start without an answer the next one is still a first open.
        RemoteConfig.GetInstance().SetFirstOpen(string.IsNullOrEmpty(values));
        if (!string.IsNullOrEmpty(values))
        {
            OrvantaLog.LogPrivate("Init", "Remote Config From File --> " + values);
            RemoteConfig.GetInstance().Init(values);
            // The kept answer can hold values that were not readable and so never reached their
            // own file; the text from that file replaces them.
            openResponse.remote_config_json = values;
        }
        // An offline start is no new installation: these are written once.
        firstInstallTime = ReadOrWrite(FirstOpenFile);
        // This file holds a date in round-trip text form, while the two around it hold
        // milliseconds.
        if (!Utils.IsFileExists(InstallDateFile)) Utils.SaveToFile(InstallDateFile, Clock.UtcNow.ToString("O", CultureInfo.InvariantCulture));
        installTime = ReadOrWrite(InstallTimeFile);
        timeSpend = Utils.IsFileExists(TimeSpentFile) ? Utils.ReadLongFromFile(TimeSpentFile, 0L) : 0L;
    }

    /// <summary>
    /// Returns the kept time, or writes and returns the present one. A kept 0 or negative number
    /// counts as missing and is overwritten.
    /// </summary>
    private static long ReadOrWrite(string file)
    {
        var now = Utils.Timestamp();
        if (Utils.IsFileExists(file) && Utils.ReadLongFromFile(file, 0L) is > 0L and var kept) return kept;
        Utils.SaveToFile(file, now.ToString(CultureInfo.InvariantCulture));
        return now;
    }

    /// <summary>
    /// Sends at once, past the queue, and the caller polls Answer. The record travels as JSON text
    /// inside the JSON of the envelope. It needs a configured server, which StartUp has checked
    /// before its calls.
    /// </summary>
    internal WebCall Post(string path, BaseData record) =>
        Web.Send(SignedRequest.Create(_server + path, JsonConvert.SerializeObject(new OrvantaData
        {
            data = JsonConvert.SerializeObject(record), current_session_id = GetCurrentSession().start_time,
        })));

    /// <summary>True when the server answered the start. Only its own words replace what is kept here.</summary>
    private bool TakeOpenAnswer(WebAnswer? answer, out string? remoteValues)
    {
        remoteValues = null;
        // The file must also be readable: a 204 brings no answer of its own, so without a usable
        // kept one it counts as a failure and StartUp goes on to ask for a user.
        var isKept = Utils.IsFileExists(CachedResponseFile) && Parse(Utils.ReadFromFile(CachedResponseFile)) is not null;
        if (answer is { Error: null, Status: 204 } && isKept)
        {
            Orvanta.Event("hashed_open_response", -1);
            return true;
        }
        if (answer is not { Error: null, Status: 200 } || Parse(answer.Body) is not { } response)
        {
            if (isKept) Orvanta.Event("fallback_open_response", -1);
            return false;
        }
        openResponse = response;
        mirrorData = response.mirror_data ?? [];
        Utils.SaveToFile(CachedResponseFile, answer.Body);
        if (response.user_id is { Length: > 0 } id) TakeUser(id);
        // The start counts as answered even without usable values; their file then keeps the last
        // readable ones.
        if (response.remote_config_json is not { Length: > 0 } values || !RemoteConfig.IsReadable(values)) return true;
        // Saved before StartUp waits for a fight to end, so that values which arrive in a last
        // fight are there at the next start.
        Utils.SaveToFile(RemoteConfigFile, values);
        remoteValues = values;
        return true;
    }

    /// <summary>An id is only ever replaced by another one.</summary>
    private void TakeUser(string id)
    {
        if (id == userId) return;
        userId = id;
        Utils.SaveToFile(UserFile, id);
    }

    private static OpenResponse? Read(WebAnswer answer) => answer.IsSuccess ? Parse(answer.Body) : null;

    /// <summary>
    /// Null for blank text, for broken JSON and for the JSON text "null", so callers need only one
    /// check.
    /// </summary>
    private static OpenResponse? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return null;
        try
        {
            return JsonConvert.DeserializeObject<OpenResponse>(text, AnswerFormat);
        }
        catch (JsonException error)
        {
            OrvantaLog.LogError("OPEN REQUEST", "Unreadable response: " + error.Message, false);
            return null;
        }
    }

    /// <summary>
    /// An offline start notes its session over any earlier one, and the next answered start reports
    /// it and empties the file. After offline sessions 1000 and 2000 only 2000 is reported.
    /// </summary>
    private void ReportOfflineSession(bool isOnline)
    {
        if (!isOnline) Utils.SaveToFile(OfflineFile, realSessionId.ToString(CultureInfo.InvariantCulture));
        else if (Utils.IsFileExists(OfflineFile) && Utils.ReadFromFile(OfflineFile) is { Length: > 0 } session)
        {
            Orvanta.Event("previous_offline_session", -1, Params.New().Set("sessionId", session));
            Utils.SaveToFile(OfflineFile, "");
        }
    }

    /// <summary>
    /// Compares number by number, so 1.9.0 is older than 1.10.0. A missing part is less than 0,
    /// which makes 1.2 older than 1.2.0. A text that is no version, such as null or "5", blocks
    /// nobody.
    /// </summary>
    private static bool IsOutdated(string? leastVersion) =>
        Version.TryParse(leastVersion, out var least) && Version.TryParse(BuildInfo.AppVersion, out var own) && own < least;

    private static void SendVersionsEvent()
    {
        OrvantaLog.LogCustomKey("sdk_version", BuildInfo.SdkVersion);
        Orvanta.Event("orvanta_sdk_versions_info", -1, Params.New().CustomString(JsonConvert.SerializeObject(new VersionData())));
    }
}
