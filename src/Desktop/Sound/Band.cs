namespace Korvane.Desktop.Sound;

/// <summary>
/// Plays a song live, note by note, so that it never ends, never repeats exactly and follows the fight: the last stage adds
/// players, and a boss brings his own theme from the next bar on.
/// </summary>
internal sealed class Band
{
    private const int Bars = 8, Steps = 16, MostNotes = 96;
    private const int LastStage = 2, BossFight = 3;

    /// <summary>His theme needs more players than any other, and the blows must still be heard over them.</summary>
    private const float BossVolume = 0.78f;
    private static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11], Minor = [0, 2, 3, 5, 7, 8, 10];

    /// <summary>What plays in eight bars: which theme, who has the tune, and how full the band is.</summary>
    private readonly record struct Section(bool IsSecond, bool HasAnswer, int Fullness);

    private static readonly Section[] Form =
    [
        new(false, false, 1), new(false, true, 2), new(true, false, 2), new(false, false, 0),
        new(false, true, 1), new(true, true, 2), new(false, false, 2), new(true, false, 0),
    ];

    private struct Note
    {
        public short[] Samples;
        public double At;
        public float Step, Left, Right, Echo, Held, Release;
    }

    private readonly Song _song;
    private readonly Random _random;
    private readonly Note[] _notes = new Note[MostNotes];
    private readonly double _stepLength;
    private readonly float[] _sent = new float[4096], _echo;
    private int _echoAt;
    private bool _isEchoLeft;
    private int _noteCount, _step, _bar;
    private double _untilStep;
    private bool _isBoss;
    private int _intensity;

    /// <summary>The rest of an ornament that the tune has begun, and the step at which it goes on.</summary>
    private (Voice Voice, int Upper, int Note, float Volume) _turn;
    private int _turnAt = -1;

    /// <summary>0 in quiet places, 1 in a fight, 2 in its last stage, 3 against a boss; below 0 after a won fight.</summary>
    public int Intensity { get; set; }

    public Band(int song, int seed)
    {
        _song = Songs.All[song];
        _random = new Random(seed);
        _stepLength = Mixer.SampleRate * 60.0 / _song.Tempo / 4.0;
        _echo = new float[(int)(_stepLength * 3)];
        RecordInstruments();
    }

    /// <summary>Lowest note of an instrument; it plays the two octaves from there.</summary>
    private static int Lowest(Voice voice) => voice switch
    {
        Voice.RoundBass or Voice.GritBass => 32,
        Voice.Pad or Voice.Strings => 52,
        Voice.Brass => 54,
        Voice.Keys => 57,
        _ => 62,
    };

    /// <summary>Done before the first sound, so that none is waited for later.</summary>
    private void RecordInstruments()
    {
        var rest = _song.IsFight ? (Voice[])[Voice.GritBass, Voice.Brass, Voice.Strings, Voice.Pluck, Voice.Pad]
            : [Voice.RoundBass, Voice.Keys, Voice.Pad, Voice.Marimba];
        foreach (var voice in (Voice[])[_song.Lead, _song.Answer, .. rest])
            for (var note = Lowest(voice); note <= Lowest(voice) + 28; note++) Instruments.Get(voice, note);
        for (var drum = Voice.Kick; drum <= Voice.Crash; drum++) Instruments.Get(drum, 0);
    }

    /// <summary>Adds the next moments to a buffer of left and right in turn.</summary>
    public void Play(Span<float> output)
    {
        var frames = output.Length / 2;
        for (var done = 0; done < frames;)
        {
            if (_untilStep < 1.0)
            {
                PlayStep();
                _untilStep += _stepLength;
            }
            var part = Math.Min(Math.Min(frames - done, (int)_untilStep), _sent.Length);
            Sound(output.Slice(done * 2, part * 2));
            _untilStep -= part;
            done += part;
        }
    }

    private void Sound(Span<float> output)
    {
        var sent = _sent.AsSpan(0, output.Length / 2);
        sent.Clear();
        for (var n = _noteCount - 1; n >= 0; n--)
        {
            ref var note = ref _notes[n];
            var samples = note.Samples;
            var i = 0;
            for (; i < output.Length; i += 2)
            {
                var at = (int)note.At;
                if (at + 1 >= samples.Length || note.Release <= 0f) break;
                var value = (samples[at] + (samples[at + 1] - samples[at]) * (float)(note.At - at)) * (note.Release / short.MaxValue);
                output[i] += value * note.Left;
                output[i + 1] += value * note.Right;
                sent[i / 2] += value * note.Echo;
                note.At += note.Step;
                if ((note.Held -= 1f) < 0f) note.Release -= 1f / 2600f;
            }
            if (i < output.Length) note = _notes[--_noteCount];
        }
        Echo(output, sent);
    }

    /// <summary>What the tune played comes back three sixteenths later, from one side and then from the other.</summary>
    private void Echo(Span<float> output, Span<float> sent)
    {
        for (var i = 0; i < sent.Length; i++)
        {
            ref var late = ref _echo[_echoAt];
            var side = _isEchoLeft ? 0 : 1;
            output[2 * i + side] += late;
            output[2 * i + 1 - side] += late * 0.15f;
            late = sent[i] + late * 0.42f;
            if (++_echoAt < _echo.Length) continue;
            _echoAt = 0;
            _isEchoLeft = !_isEchoLeft;
        }
    }

    private void Add(Voice voice, int note, float volume, float pan = 0f, float steps = 64f, float echo = 0f)
    {
        if (_noteCount == MostNotes) return;
        var (samples, speed) = Instruments.Get(voice, note);
        volume *= 0.9f + 0.2f * _random.NextSingle(); // nobody strikes twice alike
        if (_isBoss) volume *= BossVolume;
        _notes[_noteCount++] = new Note
        {
            Samples = samples, Step = speed, Held = steps * (float)_stepLength, Release = 1f,
            Left = volume * MathF.Min(1f, 1f - pan), Right = volume * MathF.Min(1f, 1f + pan), Echo = volume * echo,
        };
    }

    private bool Chance(double part) => _random.NextDouble() < part;

    private void PlayStep()
    {
        if (_step == 0)
        {
            _intensity = Intensity;
            var isBoss = _intensity >= BossFight && _song.IsFight;
            if (isBoss != _isBoss)
            {
                _isBoss = isBoss;
                _bar = 0;
                if (_intensity >= 0) Add(Voice.Crash, 0, 0.5f, -0.3f);
            }
        }
        var section = _intensity < 0 ? new Section(false, false, 0)
            : _isBoss ? new Section(_bar / Bars % 2 == 1, _bar / Bars % 4 >= 2, 2) : Form[_bar / Bars % Form.Length];
        var theme = _isBoss ? Songs.Boss[_bar / Bars % Songs.Boss.Length] : section.IsSecond ? _song.Second : _song.First;
        var bar = _bar % Bars;
        var chord = theme.Chords[bar] - '0';
        if (_song.IsFight) FightDrums(section, bar);
        else MenuDrums(section, bar);
        FinishTurn();
        BassLine(section, chord);
        Accompany(section, chord, bar);
        if (section.Fullness > 0 && _step % 2 == 0) Tune(theme, section, bar, _step / 2);

        if (++_step < Steps) return;
        _step = 0;
        _bar++;
    }

    private int Pitch(int degree) => _song.Key + (_song.IsFight ? Minor : Major)[degree % 7] + degree / 7 * 12;

    /// <summary>Moves a note by octaves into the two that start at the lowest.</summary>
    private static int Within(int note, int lowest)
    {
        while (note < lowest) note += 12;
        while (note >= lowest + 12) note -= 12;
        return note;
    }

    private void Tune(Theme theme, Section section, int bar, int place)
    {
        var at = bar * 9 + place;
        var sign = theme.Tune[at];
        if (sign is '-' or '.' or '|') return;
        var length = 1;
        while (place + length < 8 && theme.Tune[at + length] == '-') length++;
        var degree = char.IsAsciiDigit(sign) ? sign - '0' : sign - 'a' + 10;
        var voice = section.HasAnswer ? _song.Answer : _song.Lead;
        // The tonic of the tune lies in the instrument's lowest octave, and the steps above follow it.
        var tonic = Within(_song.Key, Lowest(voice));
        var note = tonic + Pitch(degree) - _song.Key;
        var volume = _song.IsFight ? 0.42f : 0.36f;
        if (length >= 4 && section.HasAnswer && Chance(0.3))
        {
            // A long note of a repeated tune turns to its upper neighbour and back.
            Add(voice, note, volume, 0.12f, 2f);
            _turn = (voice, tonic + Pitch(degree + 1) - _song.Key, note, volume);
            _turnAt = _step + 2;
        }
        else Add(voice, note, volume, 0.12f, length * 2f - 0.2f, 0.32f);
        if (_intensity >= LastStage) Add(voice == Voice.Brass ? Voice.Strings : Voice.Brass, Within(note, 54), volume * 0.55f, -0.6f, length * 2f, 0.2f);
    }

    private void FinishTurn()
    {
        if (_turnAt == _step) Add(_turn.Voice, _turn.Upper, _turn.Volume * 0.8f, 0.12f, 1.8f);
        else if (_turnAt >= 0 && _step == _turnAt + 2)
        {
            Add(_turn.Voice, _turn.Note, _turn.Volume * 0.9f, 0.12f, 4f);
            _turnAt = -1;
        }
    }

    private void BassLine(Section section, int chord)
    {
        var plays = section.Fullness == 0 ? _step is 0 or 10 : _isBoss ? _step % 2 == 0 || _step == 15 : _song.Bass[_step] == 'x';
        if (!plays) return;
        var root = Within(Pitch(chord), 32);
        var isUp = _step >= 10 && Chance(0.25);
        Add(_song.IsFight ? Voice.GritBass : Voice.RoundBass, isUp ? root + (Chance(0.5) ? 12 : 7) : root, _song.IsFight ? 0.27f : 0.34f, 0f,
            section.Fullness == 0 ? 8f : _song.IsFight ? 1.7f : 3.4f);
    }

    private void Accompany(Section section, int chord, int bar)
    {
        // A soft bed under everything that is not in a hurry
        if (_step == 0 && (section.Fullness == 0 || !_song.IsFight || _isBoss))
            for (var tone = 0; tone < 3; tone++)
                Add(Voice.Pad, Within(Pitch(chord + tone * 2), 52), section.Fullness == 0 ? 0.24f : 0.13f, tone * 0.9f - 0.9f, 15f);
        if (section.Fullness > 0 && _song.Chords[_step] == 'x')
            for (var tone = 0; tone < 3; tone++)
                Add(_song.IsFight ? Voice.Strings : Voice.Keys, Within(Pitch(chord + tone * 2), _song.IsFight ? 55 : 58), _song.IsFight ? 0.19f : 0.15f,
                    tone * 0.75f - 0.75f, _song.IsFight ? 1.4f : 2.6f);
        // A running figure fills the pauses of the tune, and never stops in the last stage.
        var runs = _intensity >= LastStage || section.Fullness == 0 || section.Fullness == 2 && bar % 4 == 3;
        if (!runs || !_song.IsFight && _step % 2 != 0) return;
        var figure = (_step * 3 + bar) % 4;
        Add(_song.IsFight ? Voice.Pluck : Voice.Marimba, Within(Pitch(chord + (figure == 3 ? 0 : figure * 2)), 62) + (figure == 3 ? 12 : 0),
            _step % 4 == 0 ? 0.24f : 0.19f, _step % 4 < 2 ? -0.7f : 0.7f, 2f, 0.2f);
    }

    private void MenuDrums(Section section, int bar)
    {
        if (section.Fullness == 0)
        {
            if (_step % 4 == 2) Add(Voice.Shaker, 0, 0.3f, 0.5f);
            return;
        }
        if (_step == 0 || _step == 10 || _step == 7 && Chance(0.25)) Add(Voice.Kick, 0, 0.42f);
        if (_step is 4 or 12) Add(section.Fullness == 2 ? Voice.Clap : Voice.Snare, 3, section.Fullness == 2 ? 0.22f : 0.14f, -0.1f);
        if (_step % 2 == 0 || Chance(0.2)) Add(Voice.Shaker, _step % 4 == 2 ? 2 : 0, _step % 4 == 2 ? 0.5f : 0.28f, 0.5f);
        if (bar == Bars - 1 && _step >= 12) Add(Voice.Tom, 14 - (_step - 12) * 3, 0.2f, (_step - 14) * 0.25f);
    }

    private void FightDrums(Section section, int bar)
    {
        if (section.Fullness == 0)
        {
            // The crowd claps, then a roll leads back into the fight.
            if (_step is 4 or 12) Add(Voice.Clap, 0, 0.25f, _step == 4 ? -0.5f : 0.5f);
            if (_intensity >= 0 && bar == Bars - 1 && _step >= 8 && _step % (_step >= 12 ? 1 : 2) == 0) Add(Voice.Snare, 0, 0.1f + 0.02f * _step);
            return;
        }
        if (bar == 0 && _step == 0) Add(Voice.Crash, 0, 0.34f, 0.3f);
        var isFill = bar == Bars - 1 && _step >= 10;
        if (isFill)
        {
            if (Chance(0.85)) Add(_step % 3 == 0 ? Voice.Snare : Voice.Tom, 16 - (_step - 10) * 3, 0.36f, (_step - 13) * 0.2f);
            return;
        }
        if (_step % 4 == 0 && (section.Fullness == 2 || _step % 8 == 0) || _step == 6 && Chance(0.4) || _isBoss && _step is 3 or 11) Add(Voice.Kick, 0, 0.5f);
        if (_step is 4 or 12) Add(Voice.Snare, 0, 0.46f, 0.05f);
        else if (_step is 7 or 9 or 15 && Chance(0.3)) Add(Voice.Snare, 2, 0.1f, 0.05f);
        if (_step % 2 == 0 || _intensity >= LastStage || Chance(0.15)) Add(Voice.Hat, _step % 4 == 0 ? 0 : 2, _step % 4 == 2 ? 0.6f : 0.38f, 0.45f);
        if (_step % 8 == 6 && (section.Fullness == 2 || _intensity >= LastStage)) Add(Voice.OpenHat, 0, 0.4f, -0.45f);
        if (_isBoss && _step is 0 or 6 or 12) Add(Voice.Tom, -3, 0.28f, _step * 0.08f - 0.5f);
    }
}
