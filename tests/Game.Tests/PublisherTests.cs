/*
 * Drives the publisher client from the game's side against a server whose Answer delegate picks a
 * status and body for each path. A test sets Answer, calls Start, sends events or compliance data,
 * and lets PublisherServer.Until wait until a condition holds. Kill followed by Start plays a new
 * launch: state in memory is dropped, while the data folder keeps the queue, the player's id and
 * the remote values. RemoteConfig is shared by the whole process, so it is reset around each test
 * and in each Kill.
 */
namespace Korvane.Tests;

public sealed class PublisherTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly PublisherServer _server = new();

    /// <summary>
    /// xUnit makes a new instance for each test, so values that another test left in the static
    /// RemoteConfig are gone before this one begins.
    /// </summary>
    public PublisherTests() => RemoteConfig.Reset();

    public void Dispose()
    {
        RemoteConfig.Reset();
        _server.Dispose();
        _world.Dispose();
    }

    private static OrvantaCore Start()
    {
        var core = new SceneObject("Core").Add(new OrvantaCore());
        Orvanta.Init(false, false);
        return core;
    }

    /// <summary>
    /// Leaves the data folder alone, so the next Start finds exactly what had reached the disk. The
    /// server and its record of requests live on too, which lets a test compare both launches.
    /// </summary>
    private static void Kill()
    {
        Loop.Reset();
        TestWorld.Forget();
        RemoteConfig.Reset();
    }

    /// <summary>
    /// Looks at the queue on disk and not at the server: a request can have arrived while the
    /// client has not yet handled the answer, and a kill at that moment would send it again.
    /// </summary>
    private static bool IsQueueEmpty => DataFolder.Read("ORVANTA_DATA_QUEUE_").Length == 0;

    /// <summary>
    /// Leaves out the client's own events, such as hashed_open_response, so that counts and order
    /// concern only what a test sent. A test event needs a name that begins with "e" to be seen
    /// here.
    /// </summary>
    private List<string?> Numbered => _server.Events.FindAll(static e => e!.StartsWith("e", StringComparison.Ordinal));

    [Fact]
    public void Every_event_arrives_once_and_in_order_through_refusals_silence_cuts_detours_and_a_kill()
    {
        // Each request to /v3/event uses up one of these seven answers, then all succeed. Other
        // paths never take one, because TryDequeue is not reached when the path differs.
        var troubles = new Queue<int>([503, 0, 429, -1, 302, 500, 307]);
        _server.Answer = path => path == "/v3/event" && troubles.TryDequeue(out var status) ? (status, "") : (200, "{}");
        Start();
        for (var i = 1; i <= 5; i++) Orvanta.Event($"e{i}", i);
        // Both conditions matter: if e1 to e5 were still in the queue at the kill, they could come
        // twice and break the count at the end.
        PublisherServer.Until(() => Numbered.Count == 5 && IsQueueEmpty); // the game has heard of it, too

        var refused = 0;
        _server.Answer = _ => // the server is away while the game goes on, and dies
        {
            refused++;
            return (503, "");
        };
        for (var i = 6; i <= 8; i++) Orvanta.Event($"e{i}", i);
        // At least one request must have been refused before the kill, else nothing would have
        // been on its way.
        PublisherServer.Until(() => refused > 0);
        Thread.Sleep(50);
        Loop.Run(0.05f); // nothing is under way now: this process lives on and would still send it
        Kill();
        _server.Answer = static _ => (200, "{}");
        Start();
        Orvanta.Event("e9", 9);
        // At least nine, not exactly nine: a second copy of e6 makes ten.
        PublisherServer.Until(() => Numbered.Count >= 9 && IsQueueEmpty);
        // Distinct keeps the first of each name in its place, so this checks the order as well as
        // that none is missing.
        Assert.Equal(Enumerable.Range(1, 9).Select(static i => "e" + i), Numbered.Distinct());
        // The one that was on its way when the game died may have arrived: it comes again word for word, so that a server knows it.
        var copies = _server.Taken.FindAll(static r => r.Type == "e6").ConvertAll(static r => r.Record.ToString());
        Assert.Single(copies.Distinct());
        // The eight other events may come only once each: one copy of e6 gives 9 in all, two give
        // 10.
        Assert.Equal(8 + copies.Count, Numbered.Count);
        Assert.InRange(copies.Count, 1, 2);
        var taken = _server.Taken;
        Assert.DoesNotContain(taken, static r => r.Path == PublisherServer.Elsewhere); // it would learn who plays
        // The signature is computed again from the body as it arrived, so a body that changed
        // after signing would fail here.
        Assert.All(taken, static r => Assert.Equal(Utils.SignString(r.Body, PublisherServer.Secret), r.Signature));
    }

    [Theory]
    [InlineData(400)]
    [InlineData(500)] // the others wait a minute: the server itself may be ill
    public void A_request_that_the_server_never_takes_does_not_keep_the_others_for_good(int status)
    {
        // Only this path is refused, and for as long as the test lasts. The wait for e1 is itself
        // the check, since the refused request was put in the queue first.
        _server.Answer = path => path == "/v3/ccpa/status" ? (status, "") : (200, "{}");
        Start();
        OrvantaComplianceManager.GetInstance().SendCcpaStatus(true);
        Orvanta.Event("e1", 1);
        PublisherServer.Until(() => Numbered.Count == 1);
    }

    [Fact]
    public void A_refused_request_makes_no_other_wait()
    {
        _server.Answer = static path => path switch
        {
            "/v3/ccpa/status" => (400, ""),
            "/" => (503, ""), // a healthy server would be tried again at once
            _ => (200, "{}"),
        };
        var core = Start();
        // The requests of the start must be gone first, so that the refused one and e1 are what is
        // left to compete.
        PublisherServer.Until(() => core.sdkIsReady && IsQueueEmpty);
        OrvantaComplianceManager.GetInstance().SendCcpaStatus(true);
        Orvanta.Event("e1", 1);
        PublisherServer.Until(() => Numbered.Count == 1, step: 0.001f); // a second; the refused one tries again after two
    }

    [Fact]
    public void A_sick_server_is_asked_less_and_less_often()
    {
        // Only /v3/event is counted, because the start also sends requests to other paths, and
        // these are refused as well.
        var attempts = 0;
        _server.Answer = path =>
        {
            if (path == "/v3/event") attempts++;
            return (503, "");
        };
        Start();
        PublisherServer.Until(() => attempts == 1);
        // This is 58 seconds of game time in steps of 0.2. Counted from the first attempt, the
        // waits end at 2, 6, 14 and 30 seconds, which makes five attempts; another doubling to 32
        // would end at 62, after the loop.
        for (var second = 0f; second < 58f; second += 0.2f)
        {
            // The answer comes in real time and not in game time, so each step leaves it a moment
            // to arrive.
            Thread.Sleep(2);
            Loop.Run(0.2f, 0.2f);
        }
        Assert.Equal(5, attempts); // after 2, 4, 8 and 16 seconds
    }

    [Fact]
    public void What_the_server_never_wanted_leaves_room_for_news()
    {
        // These stand for requests that an earlier launch tried nine times and got 400 for. They
        // are written before Start, because the client has to find them in its saved queue.
        var refused = Enumerable.Range(1, 250).Select(static i => new OrvantaRequest
        {
            url = "/v3/monitoring", data = $$"""{ "order": {{i}} }""", tryCount = 9, statusCode = 400, lastTryTS = Utils.Timestamp(),
        });
        DataFolder.Write("ORVANTA_DATA_QUEUE_", Newtonsoft.Json.JsonConvert.SerializeObject(new QueueData { queue = [.. refused] }));
        Start();
        Orvanta.Event("e1", 1);
        // The new event has to get through although 250 older requests are ahead of it, and none
        // of those may reach the server meanwhile.
        PublisherServer.Until(() => Numbered.Count == 1);
        Assert.DoesNotContain(_server.Taken, static r => r.Path == "/v3/monitoring");
    }

    [Fact]
    public void Values_of_the_server_wait_for_the_end_of_a_fight_and_are_there_at_the_next_start()
    {
        // There are two keys but one value, so "lost" has nothing to pair with; "price" must still
        // be read as 7.
        const string values = """{ "tag": "brave", "data": { "keys": ["price", "lost"], "values": ["7"] } }""";
        // The remote values travel as a string inside the JSON answer. JObject escapes their
        // quotes, which plain text put together by hand would not.
        _server.Answer = path => path == "/v3/open"
            ? (200, new Newtonsoft.Json.Linq.JObject { ["user_id"] = "player-1", ["hash"] = "h1", ["remote_config_json"] = values }.ToString()) : (200, "");
        var core = Start();
        var isFighting = true;
        core.isFighting = () => isFighting;
        PublisherServer.Until(() => core.sdkIsReady);
        // The answer has been handled by now, yet the fight goes on, so the caller's default of 0
        // is still given.
        Assert.Equal(0, RemoteConfig.GetInstance().GetInt("price", 0));
        isFighting = false;
        // The lambda reads the local variable, so the core sees the end of the fight in this run
        // of the loop and applies the values.
        Loop.Run(0.1f);
        Assert.Equal((7, "brave"), (RemoteConfig.GetInstance().GetInt("price", 0), RemoteConfig.GetInstance().GetTag()));

        // The next start has them at once, and keeps them and the player's id through a server that fails or talks nonsense.
        Kill();
        _server.Answer = static _ => (500, "");
        core = Start();
        // Checked directly after Start, before the loop has run, so the 7 and the id can only come
        // from the disk.
        Assert.Equal((7, "player-1"), (RemoteConfig.GetInstance().GetInt("price", 0), core.userId));
        PublisherServer.Until(() => core.sdkIsReady);
        Kill();
        // A success with the known hash but broken values and no user_id. It must not replace what
        // is stored, which the start after the next Kill shows.
        _server.Answer = static path => (200, path == "/v3/open" ? """{ "hash": "h1", "remote_config_json": "{" }""" : "");
        core = Start();
        PublisherServer.Until(() => core.sdkIsReady);
        Kill();
        // A 204 has no body at all; id and values must outlast this as well.
        _server.Answer = path => path == "/v3/open" ? (204, "") : (200, "");
        core = Start();
        Assert.Equal((7, "player-1"), (RemoteConfig.GetInstance().GetInt("price", 0), core.userId));
        PublisherServer.Until(() => _server.Events.Contains("hashed_open_response"));
        // The last open request carries the hash from the first good answer, so the hash too has
        // survived three kills.
        Assert.Equal("h1", (string?)_server.Taken.Last(static r => r.Path == "/v3/open").Record["hash"]);
        Assert.DoesNotContain(_world.Log, static l => l.Contains("player-1", StringComparison.Ordinal)
            || l.Contains(PublisherServer.Secret, StringComparison.Ordinal));
    }

    [Fact]
    public void A_player_whose_files_could_not_be_read_for_a_moment_is_the_same_at_the_next_start()
    {
        _server.Answer = static path => (200, path == "/v3/open" ? """{ "user_id": "another" }""" : "");
        DataFolder.Write("USER_DB_ID", "player-1");
        DataFolder.Write("FIRST_OPEN_TS", "1700000000000");
        static FileStream Hold(string file) => File.Open(DataFolder.PathOf(file), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        OrvantaCore core;
        // FileShare.None makes other attempts to open the two files fail while Start runs. Both
        // are free again as soon as this statement ends.
        using (Hold("USER_DB_ID"))
        using (Hold("FIRST_OPEN_TS")) core = Start();
        PublisherServer.Until(() => core.sdkIsReady);
        Kill();
        _server.Answer = static _ => (503, "");
        core = Start();
        // The server had offered "another" in the launch that could not read the files. The old id
        // and time come back only if that launch did not write over them.
        Assert.Equal(("player-1", 1700000000000L), (core.userId, core.firstInstallTime));
    }

    [Fact]
    public void New_values_change_the_whole_game_between_two_runs_and_at_the_next_start()
    {
        const string values = """{ "data": { "keys": ["max_energy", "shopProductPrices"], "values": ["33", "{ korvane_no_ads_pack: 1.5 }"] } }""";
        _server.Answer = path => (200, path == "/v3/open" ? new Newtonsoft.Json.Linq.JObject { ["remote_config_json"] = values }.ToString() : "");
        // The first round gets the values from the server. In the second the server answers 503,
        // so the same energy and price must come from the disk.
        for (var start = 0; start < 2; start++)
        {
            Game.GameBoot.Start();
            SaveLoadManager.SetTutorial("Firslogin", 1); // else a fight begins at once
            PublisherServer.Until(static () => EnergyHandler.GetInstance() is { MaxEnergy: 33 });
            Assert.Equal("$1.50", ShopManager.Instance!.GetLocalizedPrice(ShopManager.Instance.GetProductByType(ShopProductType.NoAds)));
            Kill();
            _server.Answer = static _ => (503, "");
        }
    }

    [Fact]
    public void Without_a_server_the_start_ends_in_its_own_frame_and_nothing_is_kept_to_be_sent()
    {
        DataFolder.Delete(ServiceSettings.FileName);
        ServiceSettings.Forget();
        var core = Start();
        // The loop has not run since Start, so readiness cannot depend on a later frame.
        Assert.True(core.sdkIsReady);
        for (var i = 0; i < 1000; i++) Orvanta.Event("e", i);
        Loop.Run(1f);
        Loop.Pause(true);
        Loop.Pause(false);
        // A run of the loop and a pause have passed by now, and still none of the 1000 events may
        // have created the file.
        Assert.False(DataFolder.Exists("ORVANTA_DATA_QUEUE_"));
    }

    /// <summary>
    /// The rows show the order of LC_ALL, LC_MESSAGES and LANG, where an empty one passes to the
    /// next. Encoding and modifier are cut off: sr_RS@latin gives sr-RS. A language without a
    /// region stays alone, and C becomes en-US.
    /// </summary>
    [Theory]
    [InlineData("", "", "de_DE.UTF-8", "de", "de-DE")]
    [InlineData("", "pt_BR.UTF-8", "de_DE.UTF-8", "pt", "pt-BR")]
    [InlineData("sr_RS@latin", "pt_BR", "de_DE", "sr", "sr-RS")]
    [InlineData("", "", "fr", "fr", "fr")]
    [InlineData("", "", "C.UTF-8", "en", "en-US")]
    public void The_publisher_learns_the_language_of_the_desktop(string all, string messages, string rest, string language, string locale)
    {
        string[] names = ["LC_ALL", "LC_MESSAGES", "LANG"];
        // Environment variables belong to the whole process, so the old values are put back in the
        // finally block even when the assertion fails. A variable that was unset is null here, and
        // setting null removes it again.
        var before = Array.ConvertAll(names, Environment.GetEnvironmentVariable);
        try
        {
            foreach (var (name, value) in names.Zip([all, messages, rest])) Environment.SetEnvironmentVariable(name, value);
            var data = new BaseData();
            data.FillBaseData(0);
            Assert.Equal((language, locale), (data.lang, data.locale));
        }
        finally
        {
            foreach (var (name, value) in names.Zip(before)) Environment.SetEnvironmentVariable(name, value);
        }
    }
}
