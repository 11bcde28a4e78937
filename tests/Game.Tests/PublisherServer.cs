using System.Net;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Korvane.Tests;

/// <summary>A small real server on this machine in the place of the publisher's. It can refuse, keep silent and hang up.</summary>
public sealed class PublisherServer : IDisposable
{
    public const string Id = "aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa",
        Secret = "0123456789abcdef0123456789abcdef0123456789abcdef0123456789abcdef";

    /// <summary>A page that answers everything, like a hotel's.</summary>
    public const string Elsewhere = "/sign-in";

    public sealed record Request(string Path, string Body, string Signature, JObject Record)
    {
        public string? Type => (string?)Record["type"];
    }

    private readonly HttpListener _listener = new();
    private readonly Lock _lock = new();
    private readonly List<Request> _requests = [];

    /// <summary>
    /// What is answered to a path: a status with a body. One of 300 and more leads <see cref="Elsewhere"/>. 0 hangs up instead, a negative
    /// one in the middle of its answer.
    /// </summary>
    public Func<string, (int Status, string Body)> Answer { get; set; } = static _ => (200, "");

    public string Address { get; }

    public PublisherServer()
    {
        for (var port = 20000 + Environment.ProcessId % 20000; ; port++)
            try
            {
                Address = $"http://127.0.0.1:{port}";
                _listener.Prefixes.Clear();
                _listener.Prefixes.Add(Address + "/");
                _listener.Start();
                break;
            }
            catch (HttpListenerException)
            {
                // Somebody else has this port.
            }
        new Thread(Serve) { IsBackground = true }.Start();
        DataFolder.Write(ServiceSettings.FileName, $$"""{ "gameId": "{{Id}}", "gameSecret": "{{Secret}}", "origins": { "publisher": "{{Address}}" } }""");
        ServiceSettings.Forget();
    }

    /// <summary>All that was taken, in the order of its arrival.</summary>
    public List<Request> Taken
    {
        get
        {
            lock (_lock) return [.. _requests];
        }
    }

    public List<string?> Events => [.. Taken.Where(static r => r.Path == "/v3/event").Select(static r => r.Type)];

    /// <summary>Runs the game until the server has what it should: for a thousand steps, which by default outlast every wait for another attempt.</summary>
    public static void Until(Func<bool> condition, float step = 0.2f)
    {
        for (var tries = 0; !condition() && tries < 1000; tries++)
        {
            Thread.Sleep(5);
            Loop.Run(step, step);
        }
        Assert.True(condition(), "It did not come.");
    }

    private void Serve()
    {
        while (_listener.IsListening)
            try
            {
                Handle(_listener.GetContext());
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or IOException)
            {
                // The game hung up, or the server is closed.
            }
    }

    private void Handle(HttpListenerContext context)
    {
        using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
        var (path, body) = (context.Request.Url!.AbsolutePath, reader.ReadToEnd());
        var (status, answer) = Answer(path);
        if (status == 0)
        {
            context.Response.Abort();
            return;
        }
        if (status < 300 && body.Length > 0)
        {
            var record = JObject.Parse((string)JObject.Parse(body)["data"]!);
            lock (_lock) _requests.Add(new Request(path, body, context.Request.Headers["Authorization"] ?? "", record));
        }
        if (status < 0)
        {
            context.Response.ContentLength64 = 1000; // promised, and not given
            context.Response.OutputStream.Write("{"u8);
            context.Response.Abort();
            return;
        }
        context.Response.StatusCode = status;
        if (status is >= 300 and < 400) context.Response.RedirectLocation = Address + Elsewhere;
        context.Response.Close(Encoding.UTF8.GetBytes(answer), willBlock: true);
    }

    public void Dispose() => _listener.Close();
}
