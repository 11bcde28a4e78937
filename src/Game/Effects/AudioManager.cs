namespace Korvane.Game.Effects;

public static class AudioNames
{
    public const string backgroundMusic = "backgroundMusic";
}

/// <summary>A named sound with its own voice.</summary>
public sealed class Sound(string name, float volume)
{
    public readonly SoundSource source = new() { Clip = name };
    public readonly string name = name;
    public readonly float volume = volume;
    public float pitch = 1f;
    public bool loop;
    public bool isFadingOut, isFadingIn;
}

/// <summary>
/// Plays every sound and the music by name. Sounds with numbered variants take turns; each run has its own menu and fight
/// track; a muffle closes over everything but coins and cards while the fight holds its breath.
/// </summary>
public class AudioManager : Component
{
    private const int MenuMusicStartIndex = 0, MenuMusicEndIndexExclusive = 4;
    private const int FightMusicStartIndex = 4, FightMusicEndIndexExclusive = 8;
    private const float ClosedCutoff = 500f, RingWidth = 7f;

    /// <summary>How much of the band plays in a fight, and after a won one.</summary>
    public const int CalmMusic = -1, FightMusic = 1, LastStageMusic = 2, BossMusic = 3;

    /// <summary>In turn for sounds without variants. Not by chance: that would change the fights of a seed.</summary>
    private static readonly float[] Pitches = [1f, 0.94f, 1.05f, 0.97f, 1.08f, 0.92f];

    private static AudioManager? _instance;

    public Sound[] sounds = SoundTable.Create();
    public string currentBackground = "";

    private readonly Dictionary<string, Sound> _byName = [];
    private readonly SoundSource _currencySource = new() { SkipsLowPass = true };
    private readonly Family _petAttack = new("petAttack", 2), _petHit = new("petHit", 2), _card = new("card", 7), _bossAhh = new("bossAhh", 3, pause: 0.45f),
        _talent = new("talentPuchase", 3), _lightning = new("lightning", 3), _knife = new("knife", 4), _agree = new("agree", 3),
        _itemFall = new("itemFall", 3), _bodyFall = new("bodyFall", 4), _break = new("break", 4), _bigExplosion = new("bigexplosion", 3, pause: 0.12f),
        _smallExplosion = new("smallexplosion", 5), _explosion = new("explosion", 5), _bossPunch = new("bosspunch", 15),
        _punch = new("punch", 15), _simplePunch = new("simplePunch", 3), _grunt = new("grunt", 6), _click = new("click", 3),
        _coin = new("coin", 5, pause: 0.055f);
    private readonly string[] _plops = [.. Enumerable.Range(1, 10).Select(i => "plop" + i)];
    private readonly Pause _plopPause = new(0.055f), _elementPause = new(0.1f), _freezePause = new(0.25f);
    private int _pitch;
    private string _menuTrack = "", _fightTrack = "", _previousMenuTrack = "", _previousFightTrack = "";
    private double _nextAllowedGruntTime, _playedAt;
    private float _pan;
    private Routine? _backgroundSwitch, _muffle;
    private bool _isMuffleOpen = true;

    /// <summary>Or about to be.</summary>
    public bool IsMuffled => !_isMuffleOpen;

    public static AudioManager? Instance => Scene.Cached(ref _instance);
    public static AudioManager? GetInstance() => Instance;

    /// <summary>Real seconds between two sounds that would turn into noise if they came at once.</summary>
    private sealed class Pause(float seconds)
    {
        private double _until;

        /// <summary>Begins anew whenever it was over.</summary>
        public bool IsOver()
        {
            if (Time.RealNow < _until) return false;
            _until = Time.RealNow + seconds;
            return true;
        }
    }

    /// <summary>Numbered variants of one sound, played in turn from the first.</summary>
    private sealed class Family(string prefix, int count, float pause = 0f)
    {
        private readonly string[] _names = [.. Enumerable.Range(1, count).Select(i => prefix + i)];
        private readonly Pause _pause = new(pause);
        private int _last = -1;

        /// <summary>None while the last one still has its pause.</summary>
        public string? Next() => _pause.IsOver() ? _names[_last = (_last + 1) % _names.Length] : null;
    }

    protected override void OnCreate()
    {
        if (_instance.Live() is { } other && other != this)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        foreach (var sound in sounds)
        {
            _byName.TryAdd(sound.name, sound);
            sound.source.Pitch = sound.pitch;
            sound.source.Loops = sound.loop;
            sound.source.Volume = FullVolume(sound);
        }
        Sounds.LowPass = Sounds.Unfiltered;
        Kit.Tapped += TapPlay;
    }

    protected override void OnDestroy()
    {
        Kit.Tapped -= TapPlay;
        foreach (var sound in sounds) sound.source.Stop();
    }

    private float FullVolume(Sound sound) =>
        sound.volume * (sound.name == currentBackground ? SaveLoadManager.GetMusicVolume() : SaveLoadManager.GetSoundVolume());

    private Sound? Find(string name) => _byName.GetValueOrDefault(name);

    /// <summary>Says where in the ring the next sound is heard.</summary>
    public AudioManager At(Vector3 position)
    {
        _pan = Math.Clamp(position.X / RingWidth, -0.8f, 0.8f);
        return this;
    }

    private float TakePan()
    {
        var pan = _pan;
        _pan = 0f;
        return pan;
    }

    public void Play(string name) => Play(name, 1f);

    private void Play(Family family) => Play(family.Next(), 1f);

    /// <param name="name">None for a sound that is spared; its place must not be left to the next one.</param>
    private void Play(string? name, float pitch)
    {
        var pan = TakePan();
        if (name is null || Find(name) is not { } sound) return;
        _playedAt = Time.RealNow;
        sound.source.Pan = pan;
        sound.source.Pitch = sound.pitch * pitch;
        sound.source.Play();
    }

    private float NextPitch() => Pitches[_pitch = (_pitch + 1) % Pitches.Length];

    public void Stop(string name)
    {
        if (Find(name) is { source.IsPlaying: true } sound) sound.source.Stop();
    }

    public void PlayWithRandomPitch(string name, float min, float max)
    {
        if (Find(name) is not { } sound) return;
        sound.source.Pitch = sound.pitch * Rand.Range(min, max);
        sound.source.Play();
    }

    public void ChangeVolume()
    {
        foreach (var sound in sounds)
            if (sound.name != currentBackground) sound.source.Volume = FullVolume(sound);
    }

    public void ChangeMusicVolume()
    {
        if (Find(currentBackground) is { } music) music.source.Volume = FullVolume(music);
    }

    public void PetAttack() => Play(_petAttack);
    public void PetHit() => Play(_petHit);
    public void BossAhhSound() => Play(_bossAhh);
    public void BossAhhDieSound() => Play("bossAhhDie");
    public void TalenPurchaseSound() => Play(_talent);
    public void LightningHit() => Play(_lightning);
    public void KnifeVolley() => Play(_knife);
    public void PlayAgree() => Play(_agree);
    public void PlayConstractionItemFall() => Play(_itemFall);
    public void BodyFall() => Play(_bodyFall);
    public void BreakSound() => Play(_break);
    public void BigExplosion() => Play(_bigExplosion);
    public void SmallExplosion() => Play(_smallExplosion);
    public void NormalExplosion() => Play(_explosion);
    public void PlayBossPunch() => Play(_bossPunch);
    public void PlayPunch() => Play(_punch);
    public void PlaySimplePunch() => Play(_simplePunch);
    public void ClickPlay() => Play(_click);

    /// <summary>The answer of a button, unless what it did has sounded already.</summary>
    public void TapPlay()
    {
        if (_playedAt != Time.RealNow) Play("buttonClick");
    }

    public void PlayItemEquipt() => Play("itemequipt");
    public void PlayItemUnEquipt() => Play("itemunequipt");
    public void PlayItemUpgrade() => Play("itemupgrade");
    public void PlayChestUnlock() => Play("chestUnlock");
    public void PlayEquipt() => Play("bodyfall3");
    public void PlayNonEquipt() => Play("bodyfall4");

    public void PlayFreezeEffectSound() => Play(_freezePause.IsOver() ? "freezeEffect" : null, NextPitch());

    public void PlayLevelUp() => PlayWithRandomPitch("levelup", 0.95f, 1.05f);
    public void LevelUpFadeInComplete() => Play("victory");

    /// <summary>Punches of one volley overlap, each at a part of the full volume.</summary>
    public void PlayPunch(float volumeMultiplier)
    {
        var pan = TakePan();
        if (_punch.Next() is not { } name || Find(name) is not { } sound) return;
        sound.source.Pan = pan;
        sound.source.Pitch = sound.pitch;
        sound.source.PlayOneShot(sound.name, Math.Clamp(volumeMultiplier, 0f, 1f));
    }

    /// <summary>Groans of a crowd would turn into noise, so they keep a distance from each other.</summary>
    public void GruntPlay()
    {
        if (Time.RealNow < _nextAllowedGruntTime)
        {
            TakePan();
            return;
        }
        _nextAllowedGruntTime = Time.RealNow + Rand.Range(0.3f, 0.8f);
        Play(_grunt);
    }

    public void PlayAbilityPunch(int id)
    {
        var name = id switch { 1 => "firePunch", 2 => "icePunch", 3 => "electricPunch", _ => null };
        Play(name is not null && _elementPause.IsOver() ? name : null, NextPitch());
    }

    public void PlayBuild()
    {
        Play("build1");
        Invoke(nameof(PlayBuildDelay), PlayBuildDelay, 0.15f);
    }

    private void PlayBuildDelay() => Play("build2");

    public void CardSound() => PlayUnfiltered(_card.Next());
    public void CoincPlay() => PlayUnfiltered(_coin.Next(), 0.3f);

    public void PlopPlay()
    {
        var plop = _plops[Rand.Range(0, _plops.Length)]; // drawn in any case: what the ear is spared must not change a fight
        if (_plopPause.IsOver()) PlayUnfiltered(plop, 0.3f);
    }

    /// <summary>Heard in full while everything else is muffled.</summary>
    public void PlayUnfiltered(string? name, float part = 1f)
    {
        if (name is null || Find(name) is not { } sound) return;
        _currencySource.Pitch = sound.pitch;
        _currencySource.PlayOneShot(sound.name, sound.volume * SaveLoadManager.GetSoundVolume() * part);
    }

    public void PlayMenuBackgroundMusic(bool forceRestart = false)
    {
        Sounds.Intensity = 0; // or the last fight's boss would follow the player into the menu, and into a dungeon
        SwitchBackgroundMusic(GetSelectedMenuBackground(), forceRestart);
    }

    public void PlayFightBackgroundMusic(bool forceRestart = false) => SwitchBackgroundMusic(GetSelectedFightBackground(), forceRestart);
    public void LoadBGSound() => PlayMenuBackgroundMusic(forceRestart: true);

    public string GetSelectedMenuBackground() => _menuTrack.Length > 0 ? _menuTrack
        : _menuTrack = GetRandomBackgroundTrack(MenuMusicStartIndex, MenuMusicEndIndexExclusive, _previousMenuTrack);

    public string GetSelectedFightBackground() => _fightTrack.Length > 0 ? _fightTrack
        : _fightTrack = GetRandomBackgroundTrack(FightMusicStartIndex, FightMusicEndIndexExclusive, _previousFightTrack);

    /// <summary>The next run gets other tracks than this one.</summary>
    public void ResetRunBackgroundMusicSelection()
    {
        (_previousMenuTrack, _previousFightTrack) = (_menuTrack, _fightTrack);
        _menuTrack = _fightTrack = "";
    }

    public static string GetRandomBackgroundTrack(int start, int endExclusive, string excluded)
    {
        if (start >= endExclusive) return "";
        var pick = Rand.Range(start, endExclusive);
        if (endExclusive - start > 1 && AudioNames.backgroundMusic + pick == excluded && ++pick == endExclusive) pick = start;
        return AudioNames.backgroundMusic + pick;
    }

    public void SwitchBackgroundMusic(string next, bool forceRestart)
    {
        if (next.Length == 0 || next == currentBackground && !forceRestart) return;
        _backgroundSwitch?.Stop();
        _backgroundSwitch = StartRoutine(Switch(next));
    }

    private IEnumerator<Wait> Switch(string name)
    {
        if (Find(name) is not { } next) yield break;
        if (Find(currentBackground) is { } current)
        {
            if (current != next)
            {
                var from = current.source.Volume;
                for (var t = 0f; t < 1f;)
                {
                    t += 1.5f * Time.RealDelta;
                    current.source.Volume = from * (1f - Math.Clamp(t, 0f, 1f));
                    yield return Wait.NextFrame;
                }
            }
            current.source.Stop();
            current.source.Volume = current.volume * SaveLoadManager.GetMusicVolume();
        }
        currentBackground = name;
        next.source.Volume = 0f;
        next.source.Play();
        for (var t = 0f; t < 1f;)
        {
            t += 1.25f * Time.RealDelta;
            // Read anew: the player may move the slider during the fade.
            next.source.Volume = Math.Clamp(t, 0f, 1f) * FullVolume(next);
            yield return Wait.NextFrame;
        }
        next.source.Volume = FullVolume(next);
    }

    /// <summary>Switches without a fade.</summary>
    public void setBackgroundSound(bool isDefault, string name)
    {
        if (name != currentBackground)
        {
            Find(currentBackground)?.source.Stop();
            currentBackground = name;
            Find(name)?.source.Play();
        }
        else if (isDefault)
        {
            Find(name)?.source.Play();
        }
        ChangeMusicVolume();
    }

    public void FadeIn(string name)
    {
        if (Find(name) is not { } sound) return;
        StartRoutine(FadeInSteps(sound));
        sound.source.Play();
    }

    public void FadeOut(string name)
    {
        if (Find(name) is { } sound) StartRoutine(FadeOutSteps(sound));
    }

    public void FadeOutBgMusic() => FadeOut(currentBackground);

    private static IEnumerator<Wait> FadeInSteps(Sound sound)
    {
        (sound.isFadingOut, sound.isFadingIn) = (false, true);
        for (var volume = 0f; volume < sound.volume && sound.isFadingIn;)
        {
            sound.source.Volume = volume += 0.05f;
            yield return Wait.Seconds(0.1f);
        }
    }

    private static IEnumerator<Wait> FadeOutSteps(Sound sound)
    {
        (sound.isFadingOut, sound.isFadingIn) = (true, false);
        while (sound.source.Volume > 0f && sound.isFadingOut)
        {
            sound.source.Volume = Math.Max(0f, sound.source.Volume - 0.05f);
            yield return Wait.Seconds(0.1f);
        }
    }

    /// <summary>Closes the muffle, half a second later unless it is direct.</summary>
    public void LevelUpFadeIn(bool isDirect = false)
    {
        if (!_isMuffleOpen) return;
        _isMuffleOpen = false;
        MoveMuffle(isDirect ? 0f : 0.5f, ClosedCutoff, 5f);
    }

    public void LevelUpFadeOut()
    {
        if (_isMuffleOpen) return;
        _isMuffleOpen = true;
        MoveMuffle(0f, Sounds.Unfiltered, 0.75f);
    }

    /// <summary>Turns round where it is: a pause may follow the last one while the muffle still opens.</summary>
    private void MoveMuffle(float delay, float to, float speed)
    {
        _muffle?.Stop();
        _muffle = StartRoutine(MoveCutoff(delay, to, speed));
    }

    private static IEnumerator<Wait> MoveCutoff(float delay, float to, float speed)
    {
        if (delay > 0f) yield return Wait.RealSeconds(delay);
        var from = Sounds.LowPass;
        for (var t = 0f; t < 1f;)
        {
            t += speed * Time.RealDelta;
            Sounds.LowPass = from + (to - from) * Math.Clamp(t, 0f, 1f);
            yield return Wait.NextFrame;
        }
    }

    public void ResetBackgroundLowPass()
    {
        var wasSwitching = _backgroundSwitch is { IsRunning: true };
        StopAllRoutines();
        _backgroundSwitch = null;
        // A switch that was cut short must not leave the next track silent for good; one that is fading out stays as low as it is.
        if (wasSwitching) ChangeMusicVolume();
        Sounds.LowPass = Sounds.Unfiltered;
        _isMuffleOpen = true;
    }
}
