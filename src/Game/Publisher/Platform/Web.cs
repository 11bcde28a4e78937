using System.Text;

namespace Korvane.Game.Publisher;

/// <summary>A time-out of 0 waits without limit.</summary>
public sealed record WebRequest(string Method, string Url, string? Body = null, float TimeoutSeconds = 30f)
{
    public IReadOnlyList<KeyValuePair<string, string>> Headers { get; init; } = [];

    /// <summary>Without it the status says all: an answer that breaks off behind it is no failure.</summary>
    public bool ReadsBody { get; init; } = true;
}

/// <summary>Either a status with its body, or the reason why no answer came.</summary>
public sealed record WebAnswer(int Status, string Body, string? Error = null)
{
    public bool IsSuccess => Error is null && Status is >= 200 and < 300;
}

/// <summary>A request on its way. Both its answer and the callback come in a frame of the game.</summary>
public sealed class WebCall
{
    private readonly CancellationTokenSource _stop = new();

    internal CancellationToken Stopped => _stop.Token;
    internal void Answered(WebAnswer answer) => Answer = answer;

    /// <summary>Null while the request is on its way.</summary>
    public WebAnswer? Answer { get; private set; }

    /// <summary>Its callback is never called then.</summary>
    public void Cancel() => _stop.Cancel();
}

/// <summary>What carries a request and may answer on any thread. A test puts its own in the place of the network.</summary>
public interface IWebTransport
{
    Task<WebAnswer> Send(WebRequest request, CancellationToken stopped);
}

/// <summary>The game's way to the network. Nothing here waits.</summary>
public static class Web
{
    private static readonly IWebTransport Network = new HttpTransport();

    public static IWebTransport Transport { get; set; } = Network;

    public static void UseNetwork() => Transport = Network;

    public static WebCall Send(WebRequest request, Action<WebAnswer>? then = null)
    {
        var call = new WebCall();
        _ = Carry(Transport, request, call, then);
        return call;
    }

    private static async Task Carry(IWebTransport transport, WebRequest request, WebCall call, Action<WebAnswer>? then)
    {
        WebAnswer answer;
        try
        {
            answer = await Task.Run(() => transport.Send(request, call.Stopped)).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            answer = new WebAnswer(0, "", error.Message);
        }
        GameThread.Post(() =>
        {
            if (call.Stopped.IsCancellationRequested) return;
            call.Answered(answer);
            then?.Invoke(answer);
        });
    }

    private sealed class HttpTransport : IWebTransport
    {
        /// <summary>Remote values are parsed in a frame, which would stand still for seconds over more.</summary>
        private const int LongestAnswer = 4 * 1024 * 1024;

        // Whoever sends a request elsewhere is not the server that should have it: often it is a hotel's page to sign in.
        private static readonly HttpClient Client = new(new HttpClientHandler { AllowAutoRedirect = false })
        {
            Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LongestAnswer,
        };

        public async Task<WebAnswer> Send(WebRequest request, CancellationToken stopped)
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(stopped);
            if (request.TimeoutSeconds > 0f) limit.CancelAfter(TimeSpan.FromSeconds(request.TimeoutSeconds));
            try
            {
                using var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Url);
                if (request.Body is { } body) message.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body));
                foreach (var (name, value) in request.Headers)
                    if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);
                var until = request.ReadsBody ? HttpCompletionOption.ResponseContentRead : HttpCompletionOption.ResponseHeadersRead;
                using var answer = await Client.SendAsync(message, until, limit.Token).ConfigureAwait(false);
                if ((int)answer.StatusCode is >= 300 and < 400) return new WebAnswer(0, "", "Redirected to another address");
                return new WebAnswer((int)answer.StatusCode, request.ReadsBody ? await answer.Content.ReadAsStringAsync(limit.Token)
                    .ConfigureAwait(false) : "");
            }
            catch (OperationCanceledException)
            {
                return new WebAnswer(0, "", "Request timeout");
            }
            catch (HttpRequestException error)
            {
                return new WebAnswer(0, "", error.Message);
            }
        }
    }
}
