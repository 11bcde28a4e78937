namespace Korvane.Engine;

/// <summary>Plays one named sound at a time; playing again starts it over.</summary>
public sealed class SoundSource(string name)
{
    public string Name { get; } = name;
    public float Volume { get; set; } = 1f;
    public float Pitch { get; set; } = 1f;
    public bool Loops { get; set; }

    /// <summary>Heard in full while everything else is muffled.</summary>
    public bool SkipsLowPass { get; set; }
    public bool IsPlaying => Sounds.Output?.IsPlaying(this) ?? false;

    public void Play() => Sounds.Output?.Play(this);
    public void Stop() => Sounds.Output?.Stop(this);

    /// <summary>Lets the sound overlap with its own earlier plays.</summary>
    public void PlayOneShot(float volume = 1f) => Sounds.Output?.PlayOneShot(this, volume);
}

/// <summary>What makes sound. Without one the game runs silently.</summary>
public interface ISoundOutput
{
    void Play(SoundSource source);
    void PlayOneShot(SoundSource source, float volume);
    void Stop(SoundSource source);
    bool IsPlaying(SoundSource source);
}

public static class Sounds
{
    public static ISoundOutput? Output { get; set; }

    /// <summary>Cut-off frequency in hertz of the filter over all sources but those that skip it.</summary>
    public static float LowPass { get; set; } = 22000f;
}
