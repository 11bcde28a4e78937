namespace Korvane.Desktop.Sound;

/// <summary>What the player hears: the mix, on its way to the sound server or to a device.</summary>
internal sealed class Speakers : Mixer, ISoundOutput, IDisposable
{
    /// <summary>How much louder or quieter a frame is than the last one while the sound comes or goes: a fifth of a second in all.</summary>
    private const float Fade = 1f / (0.2f * SampleRate);

    private readonly CancellationTokenSource _ended = new();
    private SoundServer? _server;
    private SoundDevice? _device;
    private float _loudness = 1f;
    private volatile bool _isResting;

    private Speakers() { }

    /// <summary>Starts the sound; with no device it says so once and gives none.</summary>
    public static Speakers? TryStart(IEnumerable<string> names)
    {
        var speakers = new Speakers();
        speakers._server = OperatingSystem.IsLinux() ? SoundServer.TryJoin(speakers.Fill) : null;
        speakers._device = speakers._server is null ? SoundDevice.TryOpen(speakers.Fill) : null;
        if (speakers is { _server: null, _device: null })
        {
            Log.Info("No sound device was found: the game runs silently.");
            return null;
        }
        var (all, ended) = (names.ToArray(), speakers._ended.Token);
        _ = Task.Run(() => speakers.Prepare(all, ended));
        return speakers;
    }

    /// <summary>Fades out and then mixes nothing; what was playing goes on from there afterwards.</summary>
    public bool IsResting
    {
        set => _isResting = value;
    }

    private void Fill(Span<float> buffer)
    {
        var (isResting, loudness) = (_isResting, _loudness);
        if (isResting && loudness == 0f)
        {
            buffer.Clear();
            return;
        }
        Mix(buffer);
        if (!isResting && loudness == 1f) return;
        for (var i = 0; i < buffer.Length; i += 2)
        {
            loudness = Math.Clamp(loudness + (isResting ? -Fade : Fade), 0f, 1f);
            buffer[i] *= loudness;
            buffer[i + 1] *= loudness;
        }
        _loudness = loudness;
    }

    public void Restart() => _device?.Restart(); // the way to a server mends itself

    public void Dispose()
    {
        _ended.Cancel();
        _server?.Dispose();
        _device?.Dispose();
    }
}
