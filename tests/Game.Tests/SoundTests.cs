/*
 * Checks which sounds AudioManager sends to the output and how it moves the low pass filter. An
 * Ear in Sounds.Output writes each clip down with its pan, and the tests move time on with
 * Loop.Run. Sounds.Output is static, so Dispose has to clear it or the ear would outlive its test.
 */
namespace Korvane.Tests;

public sealed class SoundTests : IDisposable
{
    /// <summary>Writes down what the game asks for.</summary>
    private sealed class Ear : ISoundOutput
    {
        public readonly List<(string Clip, float Pan, bool IsMuffled)> Heard = [];

        public void Play(SoundSource source) => PlayOneShot(source, source.Clip, 1f);
        public void PlayOneShot(SoundSource source, string clip, float volume) => Heard.Add((clip, source.Pan, !source.SkipsLowPass));
        public void Stop(SoundSource source) { }
        /// <summary>
        /// No source ever reports that it is busy, so that cannot be why a sound is left out.
        /// </summary>
        public bool IsPlaying(SoundSource source) => false;
    }

    private readonly TestWorld _world = new();
    private readonly Ear _ear = new();
    private readonly AudioManager _audio;

    public SoundTests()
    {
        Sounds.Output = _ear;
        _audio = new SceneObject("Audio").Add<AudioManager>();
    }

    public void Dispose()
    {
        Sounds.Output = null;
        _world.Dispose();
    }

    /// <summary>
    /// The number is how many of that sound may be heard in one second.
    /// </summary>
    public static TheoryData<string, Action<AudioManager>, int> Crowds => new()
    {
        { "coin", static a => a.CoincPlay(), 15 },
        { "plop", static a => a.PlopPlay(), 15 },
        { "bossAhh", static a => a.BossAhhSound(), 3 },
        { "bigexplosion", static a => a.BigExplosion(), 8 },
        { "icePunch", static a => a.PlayAbilityPunch(2), 10 },
        { "freezeEffect", static a => a.PlayFreezeEffectSound(), 4 },
        { "punch", static a => a.PlayPunch(), 60 }, // each blow is heard
    };

    [Theory]
    [MemberData(nameof(Crowds))]
    public void Of_a_crowd_of_one_sound_only_so_many_are_heard_in_a_second(string name, Action<AudioManager> play, int most)
    {
        for (var frame = 0; frame < 60; frame++)
        {
            play(_audio);
            Loop.Run(1f / 60f);
        }
        Assert.All(_ear.Heard, h => Assert.StartsWith(name, h.Clip));
        // The sound is asked for in each of 60 frames, one second in all. The range leaves room
        // for uneven spacing: for 15 it is 10 to 16, for 3 it is 2 to 4.
        Assert.InRange(_ear.Heard.Count, most * 2 / 3, most + 1);
    }

    [Fact]
    public void A_sound_that_is_left_out_does_not_send_the_next_one_to_its_side()
    {
        var left = new Vector3(-5f, 0f, 0f);
        _audio.At(left).BigExplosion();
        // Comes at the same moment as the first and is left out. Its place must be used up all the
        // same, or the punch would be heard from the left.
        _audio.At(left).BigExplosion();
        _audio.PlayPunch();
        Assert.Equal(["bigexplosion1", "punch1"], _ear.Heard.Select(h => h.Clip));
        Assert.True(_ear.Heard[0].Pan < 0f);
        Assert.Equal(0f, _ear.Heard[1].Pan);
    }

    [Fact]
    public void The_muffle_follows_the_last_of_two_quick_wishes()
    {
        _audio.LevelUpFadeIn(isDirect: true);
        Loop.Run(1f);
        var closed = Sounds.LowPass;
        _audio.LevelUpFadeOut();
        Loop.Run(0.5f);
        // Starts while the filter may still be opening. The older fade must give way, so that the
        // value ends exactly where the first one closed.
        _audio.LevelUpFadeIn(isDirect: true);
        Loop.Run(3f);
        Assert.True(closed < Sounds.Unfiltered);
        Assert.Equal(closed, Sounds.LowPass);

        _audio.LevelUpFadeOut();
        _audio.LevelUpFadeIn(); // waits a moment first
        // Must also call off the fade in that is still waiting, or the filter would close again
        // later.
        _audio.LevelUpFadeOut();
        Loop.Run(3f);
        Assert.Equal(Sounds.Unfiltered, Sounds.LowPass);
    }
}
