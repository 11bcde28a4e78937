/*
 * Hosts a small web server on the loopback address that plays the social backend for tests. Plain
 * HTTP calls go to Answer, which logs them, checks the signature and takes the reply from Answers
 * or from Serve, while web socket calls go to Talk. Tests steer it by path through Answers and
 * Troubles, and by user through Offline. The log, the choice of the reply and Serve run under one
 * lock, so calls are worked on one after another, while stalling and sending happen outside it.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json.Linq;

namespace Korvane.Tests.Online;

/// <summary>
/// A social server on this machine, written from the protocol alone: real HTTP and web sockets, players, teams, boards, a tournament
/// and chat channels, and no belief in a request that is not signed. A test can make it refuse, stall, cut, repeat or garble.
/// </summary>
public sealed partial class SocialServer : IDisposable
{
    public const string GameId = "00112233445566778899aabbccddeeff00112233445566778899aabbccddeeff";
    public const string GameSecret = "ffeeddccbbaa99887766554433221100ffeeddccbbaa99887766554433221100";
    private const string ApiBase = "/proxy/api/v1";

    /// <summary>
    /// Stall, Cut and Garble skip the normal work, so the server's state stays as it was.
    /// CutAfterwards does the work first and then drops the connection, which leaves the caller
    /// unsure whether it counted.
    /// </summary>
    public enum Trouble { Stall, Cut, CutAfterwards, Garble }

    public sealed record Request(string Method, string Path, Dictionary<string, string> Headers, string Text)
    {
        /// <summary>
        /// Parsed anew on each access, and parsing fails on empty text, which is why Answer looks
        /// at the length before it asks for the user.
        /// </summary>
        public JObject Body => JObject.Parse(Text);
    }

    /// <summary>
    /// Thrown while a call is being worked on, to leave with a status and a JSON error. Answer
    /// catches it and sends both to the caller.
    /// </summary>
    private sealed class Refusal(int status, int code, string message) : Exception
    {
        public int Status => status;
        public string Body => new JObject { ["error_code"] = code, ["msg"] = message }.ToString();
    }

    private readonly WebApplication _app;
    private readonly CancellationTokenSource _end = new();
    private readonly Lock _lock = new();
    private readonly List<Request> _requests = [];

    public string Origin { get; }

    /// <summary>What a path answers instead of its own answer.</summary>
    public ConcurrentDictionary<string, (int Status, string Body)> Answers { get; } = [];
    public ConcurrentDictionary<string, Trouble> Troubles { get; } = [];

    /// <summary>Users whose connection is down.</summary>
    public HashSet<string> Offline { get; } = [];

    public SocialServer()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        // Port 0 lets the system choose a free port. The chosen one can be read from Urls only
        // after the start, so Origin is set last.
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        _app = builder.Build();
        _app.UseWebSockets();
        _app.Run(call => call.WebSockets.IsWebSocketRequest ? Talk(call) : Answer(call));
        _app.StartAsync().Wait();
        Origin = _app.Urls.Single();
    }

    public List<Request> Requests
    {
        get
        {
            // Hands out a copy, so a test can walk through it while further requests arrive.
            lock (_lock) return [.. _requests];
        }
    }

    public List<Request> To(string path) => Requests.FindAll(r => r.Path == path || r.Path == ApiBase + path);

    public void Dispose()
    {
        // Cancelling first frees the calls that hang in Stall. The token passed below is cancelled
        // already, so stopping does not wait for open calls to end by themselves.
        _end.Cancel();
        DropConnections();
        _app.StopAsync(new CancellationToken(canceled: true)).Wait();
    }

    private async Task Answer(HttpContext call)
    {
        using var reader = new StreamReader(call.Request.Body, Encoding.UTF8);
        var text = await reader.ReadToEndAsync();
        var path = call.Request.Path.Value!;
        var request = new Request(call.Request.Method, path, call.Request.Headers.ToDictionary(static h => h.Key, static h => h.Value.ToString()), text);
        var (status, body) = (200, "");
        Trouble? trouble;
        lock (_lock)
        {
            // Troubles and Answers are keyed without the prefix: "/proxy/api/v1/team/join" is
            // looked up as "/team/join".
            var name = path.StartsWith(ApiBase, StringComparison.Ordinal) ? path[ApiBase.Length..] : path;
            trouble = Troubles.TryGetValue(name, out var found) ? found : null;
            var user = text.Length > 0 ? (string?)request.Body["user_id"] ?? "" : "";
            // A call from an offline user is cut and not logged, so Requests holds only what
            // reached the server. Calls hit by another trouble are logged.
            if (Offline.Contains(user)) trouble = Trouble.Cut;
            else _requests.Add(request);
            if (trouble is null or Trouble.CutAfterwards)
            {
                try
                {
                    // Even a prepared answer needs a signed request; only "/" does without. A
                    // prepared answer also bypasses Serve, so it changes nothing on the server.
                    if (path != "/" && !IsSigned(request)) throw new Refusal(401, 1, "Not signed by this game");
                    (status, body) = Answers.TryGetValue(name, out var given) ? given
                        : (200, path == "/" ? "fine" : Serve(name, request.Body, GetPlayer(user))?.ToString() ?? "");
                }
                catch (Refusal refusal)
                {
                    (status, body) = (refusal.Status, refusal.Body);
                }
            }
        }
        if (trouble == Trouble.Stall) await Stall(call);
        if (trouble is not null and not Trouble.Garble)
        {
            call.Abort();
            return;
        }
        call.Response.StatusCode = status;
        // The garbled page goes out with status 200, so only its body tells the game that
        // something is wrong.
        await call.Response.WriteAsync(trouble == Trouble.Garble ? "<html>Please sign in to this hotel's network" : body);
    }

    /// <summary>Takes the call and never speaks.</summary>
    private async Task Stall(HttpContext call)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(call.RequestAborted, _end.Token);
        // The empty continuation swallows the cancellation, so Stall returns normally and Answer
        // goes on to abort the call.
        await Task.Delay(Timeout.Infinite, end.Token).ContinueWith(static _ => { }, TaskScheduler.Default);
    }

    /// <summary>
    /// The signature is the lower-case hex HMAC-SHA256 of the request text. The key is the secret's
    /// 64 characters as UTF-8 bytes, not the 32 bytes that its hex digits would spell.
    /// </summary>
    private static bool IsSigned(Request request) =>
        request.Headers.GetValueOrDefault("GameID") == GameId && request.Headers.GetValueOrDefault("Authorization") ==
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(GameSecret), Encoding.UTF8.GetBytes(request.Text)));
}
