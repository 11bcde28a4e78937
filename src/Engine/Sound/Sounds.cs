namespace Korvane.Engine;

/// <summary>A voice with its own clip. Playing again starts it over; one-shots overlap.</summary>
public sealed class SoundSource
{
    /// <summary>Name of the sound that <see cref="Play"/> starts.</summary>
    public string Clip { get; set; } = "";
    public float Volume { get; set; } = 1f;
    public float Pitch { get; set; } = 1f;
    public bool Loops { get; set; }

    /// <summary>Where it is heard: -1 at the left, 1 at the right.</summary>
    public float Pan { get; set; }

    /// <summary>Heard in full while everything else is muffled.</summary>
    public bool SkipsLowPass { get; init; }
    public bool IsPlaying => Sounds.Output?.IsPlaying(this) ?? false;

    public void Play() => Sounds.Output?.Play(this);
    public void Stop() => Sounds.Output?.Stop(this);

    /// <summary>Plays a sound once at a part of the source's volume, over whatever the source plays already.</summary>
    public void PlayOneShot(string clip, float volume = 1f) => Sounds.Output?.PlayOneShot(this, clip, volume);
}

/// <summary>What makes sound. Without one the game runs silently.</summary>
public interface ISoundOutput
{
    void Play(SoundSource source);
    void PlayOneShot(SoundSource source, string clip, float volume);
    void Stop(SoundSource source);
    bool IsPlaying(SoundSource source);

    /// <summary>Opens the way to the loudspeakers anew, for a device that fell silent.</summary>
    void Restart() { }
}

public static class Sounds
{
    public const float Unfiltered = 8000f;

    public static ISoundOutput? Output { get; set; }

    /// <summary>Cut-off frequency in hertz of the filter over all sources but those that skip it.</summary>
    public static float LowPass { get; set; } = Unfiltered;

    /// <summary>How much of the band plays: 0 in quiet places, 1 in a fight, 2 in its last stage, 3 against a boss.</summary>
    public static int Intensity { get; set; }
}
