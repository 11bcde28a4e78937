using System.Net.Sockets;

namespace Korvane.Tests;

public sealed class ServicePlatformTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData("https://api.example.com", "https://api.example.com")]
    [InlineData("https://api.example.com/", "https://api.example.com")]
    [InlineData("wss://api.example.com:8443", "https://api.example.com:8443")]
    [InlineData("http://127.0.0.1:8080", "http://127.0.0.1:8080")]
    [InlineData("http://api.example.com", null)]
    [InlineData("http://127.0.0.1.example.com", null)]
    [InlineData("https://user:word@api.example.com", null)]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("", null)]
    public void Only_safe_addresses_are_used(string address, string? origin)
    {
        DataFolder.Write(ServiceSettings.FileName, $$"""{ "gameId": "a", "gameSecret": "hush", "origins": { "publisher": "{{address}}" } }""");
        Assert.Equal(origin, ServiceSettings.Current.Origin("publisher"));
        Assert.Equal(origin?.Replace("http", "ws"), ServiceSettings.Current.Origin("publisher", isSocket: true));
        Assert.Null(ServiceSettings.Current.Origin("chat"));
        Assert.DoesNotContain(_world.Log, static l => l.Contains("hush", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData(null, false)]
    public void Only_pages_of_the_web_are_opened(string? url, bool opens)
    {
        var (browser, opened) = (WebPage.Browser, new List<string>());
        WebPage.Browser = page => opened.Add(page.AbsoluteUri);
        Assert.Equal(opens, WebPage.Open(url));
        Assert.Equal(opens ? [url!] : [], opened);
        WebPage.Browser = browser;
    }

    [Fact]
    public void A_server_that_never_answers_is_given_up_and_the_answer_comes_in_a_frame()
    {
        using var deaf = new TcpListener(System.Net.IPAddress.Loopback, 0);
        deaf.Start();
        WebAnswer? answer = null;
        var thread = 0;
        Web.Send(new WebRequest("GET", $"http://{deaf.LocalEndpoint}/", TimeoutSeconds: 0.2f), a => (answer, thread) = (a, Environment.CurrentManagedThreadId));
        for (var tries = 0; answer is null && tries < 500; tries++)
        {
            Thread.Sleep(10);
            Loop.Run(0.01f);
        }
        Assert.Equal((0, "Request timeout"), (answer!.Status, answer.Error));
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public void What_awaits_in_a_frame_goes_on_in_a_frame()
    {
        var steps = new List<int>();
        async Task Work()
        {
            steps.Add(Time.Frame);
            await Task.Yield();
            steps.Add(Time.Frame);
        }
        using (GameThread.Enter()) _ = Work();
        Assert.Equal([0], steps);
        Loop.Run(0.01f);
        Assert.Equal([0, 1], steps);
    }

    /// <summary>The text and key of a published test vector (RFC 4231, case 2).</summary>
    [Fact]
    public void Requests_are_signed_over_the_bytes_that_are_sent() =>
        Assert.Equal("5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843", Utils.SignString("what do ya want for nothing?", "Jefe"));

    [Fact]
    public void The_services_memory_is_written_by_the_next_frame_and_apart_from_the_save()
    {
        TestWorld.LoadSave();
        ServicePrefs.Set("count", 3);
        ServicePrefs.Set("share", 0.25f);
        Loop.Run(0.02f);
        Assert.Equal(0, SavePrefs.GetInt("count"));
        TestWorld.KillAndLoadSave();
        Assert.Equal((3, 0.25f), (ServicePrefs.GetInt("count"), ServicePrefs.GetFloat("share")));
    }
}
