using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

/// <summary>
/// The requests that wait for the server. They go one after another, so that they arrive in the order in which they were made, and
/// each lies in a file from the frame it is made in until the server has taken it: a game that dies sends the rest at its next start.
/// One whose answer was still on its way then comes again unchanged: session and order in it tell the server that it has it.
/// </summary>
public sealed class RequestQueue(string file)
{
    private const int Most = 250;

    /// <summary>From one second on each is twice as long as the last; then they begin anew.</summary>
    private const int Waits = 6;

    private readonly List<OrvantaRequest> _requests = [];
    private OrvantaRequest? _underWay;
    private double _nextTry;
    private float _connectionWait = Connection.FirstWait;
    private bool _isChanged;

    public void Add(OrvantaRequest request)
    {
        if (_requests.Count >= Most)
        {
            OrvantaLog.LogError("QUEUE", $"Failed Queue size -> {_requests.Count}", false);
            // What the server does not want must not fill the queue for good.
            if (_requests.FindIndex(IsRefused) is not (>= 0 and var refused)) return;
            _requests.RemoveAt(refused);
        }
        _requests.Add(request);
        _isChanged = true;
    }

    /// <summary>The next attempt comes at once.</summary>
    public void Hurry() => _nextTry = 0.0;

    /// <summary>Once a frame.</summary>
    public void Process(string server, bool maySend, bool checksConnection)
    {
        Save();
        if (!maySend || _underWay is not null || Time.RealNow < _nextTry || FindNext() is not { } next) return;
        if (checksConnection && !Connection.IsThere())
        {
            _nextTry = Time.RealNow + _connectionWait;
            _connectionWait = Connection.NextWait(_connectionWait);
            return;
        }
        _connectionWait = Connection.FirstWait;
        Send(server, next);
    }

    /// <summary>The oldest. One that the server does not want waits for its next attempt alone: the others go past it.</summary>
    private OrvantaRequest? FindNext()
    {
        var now = Utils.Timestamp();
        foreach (var request in _requests)
            if (!IsRefused(request) || now - request.lastTryTS >= 1000L * WaitAfter(request)) return request;
        return null;
    }

    /// <summary>Seconds.</summary>
    private static int WaitAfter(OrvantaRequest request) => 1 << (request.tryCount % Waits);

    /// <summary>The server is there and takes others, but not this one.</summary>
    private static bool IsRefused(OrvantaRequest request) => request.statusCode is >= 400 and < 500 and not (401 or 403 or 408 or 429);

    private void Send(string server, OrvantaRequest request)
    {
        _underWay = request;
        OrvantaLog.LogPrivate("POST WITH F&F", $"{request.tryCount} {request.url} {request.data}");
        var envelope = new OrvantaData
        {
            data = request.data, current_session_id = OrvantaCore.GetCurrentSession().start_time,
            is_offline = request.isOffline, is_fail = request.statusCode > 0,
        };
        request.tryCount++;
        request.lastTryTS = Utils.Timestamp();
        var lastTry = Time.RealNow;
        Web.Send(SignedRequest.Create(server + request.url, JsonConvert.SerializeObject(envelope)) with { ReadsBody = false }, answer =>
        {
            _underWay = null;
            _isChanged = true;
            if (answer.IsSuccess)
            {
                OrvantaLog.Log("QUEUE", $"Status Code: {answer.Status}");
                _requests.Remove(request);
                return;
            }
            request.isOffline = answer.Error is not null;
            request.statusCode = answer.Status;
            request.Stored = null;
            OrvantaLog.Log("QUEUE", $"Status Code: {answer.Status} offline={request.isOffline} err={answer.Error}");
            if (IsRefused(request)) return;
            _nextTry = lastTry + WaitAfter(request);
            if (answer.Status < 500 || request.tryCount % Waits != 0) return;
            // After a minute of this it may be the one on which the server stumbles.
            _requests.Remove(request);
            _requests.Add(request);
        });
    }

    public void Load()
    {
        if (!Utils.IsFileExists(file) || Utils.ReadFromFile(file) is not { Length: > 0 } text) return;
        OrvantaLog.LogPrivate("APP STATE", "QUEUE <- " + text);
        try
        {
            foreach (var request in JsonConvert.DeserializeObject<QueueData>(text)?.queue ?? [])
            {
                request.tryCount = 0;
                _requests.Add(request);
            }
        }
        catch (JsonException error)
        {
            OrvantaLog.LogError("QUEUE", "Failed to deserialize queue data: " + error.Message, false);
            Utils.SaveToFile(file, "");
        }
    }

    public void Save()
    {
        if (!_isChanged) return;
        _isChanged = false;
        // With a server that is away the queue grows long, and each new event writes it again.
        var stored = _requests.Select(static r => r.Stored ??= JsonConvert.SerializeObject(r));
        Utils.SaveToFile(file, _requests.Count == 0 ? "" : $"{{\"{nameof(QueueData.queue)}\":[{string.Join(',', stored)}]}}");
    }
}
