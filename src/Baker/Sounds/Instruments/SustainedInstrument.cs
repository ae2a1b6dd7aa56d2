namespace Baker.Sounds;

/// <summary>
/// Base class of instruments that are blown or bowed. They play a phrase, which is a row of notes without a pause, as one sound. Pitch and volume change
/// smoothly from note to note.
/// </summary>
abstract class SustainedInstrument : Instrument
{
    /// <summary>Time from the start of a phrase until its full volume, in seconds.</summary>
    public required double AttackTime;

    /// <summary>Time in which the pitch changes from one note to the next, in seconds.</summary>
    public required double GlideTime;

    /// <summary>Time from the end of a phrase until it is silent, in seconds.</summary>
    public required double ReleaseTime;

    /// <summary>Time before the vibrato of a long note starts, in seconds.</summary>
    public required double VibratoDelay;

    /// <summary>Cycles of the vibrato per second.</summary>
    public required double VibratoRate;

    /// <summary>Depth of the vibrato, in semitones.</summary>
    public required double VibratoDepth;

    /// <summary>How much the vibrato changes the volume, as a fraction.</summary>
    public double VibratoVolume;

    /// <summary>Volume for a moment between two notes of different pitch, as a fraction of the full volume.</summary>
    public double JoinedVolume = 0.85;

    /// <summary>
    /// Volume for a moment between two notes of the same pitch, as a fraction of the full volume. It must be low, or the notes would sound like one.
    /// </summary>
    public double RepeatedVolume = 0.35;

    /// <summary>Time by which a phrase starts early, in seconds, so that it is audible on the beat.</summary>
    public double LeadTime;

    protected const int Step = 64;
    protected const int HarmonicCount = 28;

    /// <summary>Calculates the levels of all harmonics.</summary>
    /// <param name="force">Strength of the note, from 0 to 1.</param>
    /// <param name="fresh">1 at the start of a note. Falls to 0 within about a tenth of a second.</param>
    /// <param name="levels">Receives the levels, as factors for the volume.</param>
    protected abstract void CalculateHarmonics(double hz, double force, double fresh, Span<double> levels);

    /// <summary>Adds the noise of the breath or the bow to a segment of the phrase.</summary>
    protected abstract void AddNoise(Span<float> sound, Filter[] filters, double hz, double level, double fresh, RepeatableRandom random);

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, RepeatableRandom random)
    {
        for (int first = 0, next; first < notes.Count; first = next)
        {
            next = first + 1;
            while (next < notes.Count && notes[next].IsJoined) next++;
            var phrase = notes.Skip(first).Take(next - first).ToList();
            into.Add(PlayPhrase(phrase, random), phrase[0].Start - LeadTime, 1, pan);
        }
        Biquad.Raise(into, Resonances);
    }

    Span<float> PlayPhrase(List<Note> notes, RepeatableRandom random)
    {
        var start = notes[0].Start;
        var end = notes[^1].End - start;
        var sound = Buffer.GetSilence(Wave.Samples(end + ReleaseTime * 8) / Step * Step);
        var tone = new Tone(HarmonicCount);
        var filters = new Filter[2];
        Span<double> levels = stackalloc double[HarmonicCount], moods = stackalloc double[HarmonicCount];

        var index = 0;
        double pitch = notes[0].Pitch, hz = notes[0].Hz, volume = 0, force = notes[0].Force, vibratoPhase = 0, waver = 0, shiver = 0;
        var span = (double)Step / Wave.Rate;
        for (var at = 0; at < sound.Length; at += Step)
        {
            var time = at * span / Step;
            while (index + 1 < notes.Count && time >= notes[index + 1].Start - start) index++;
            var note = notes[index];
            var age = time - (note.Start - start);

            var goal = note.Pitch + (note.Grace != 0 && age < 0.075 ? note.Grace : 0);
            pitch += (goal - pitch) * (1 - Math.Exp(-span / GlideTime));
            waver += (random.Normal() - waver) * 0.02;
            shiver += (random.Normal() - shiver) * 0.05;

            // The vibrato is stronger in long and loud notes.
            var trembling = note.Length < VibratoDelay + 0.2 ? 0
                : Smooth((age - VibratoDelay) / (0.3 + 0.35 * note.Length)) * Smooth((note.Length - age) / 0.15 + 0.4) * (0.5 + 0.8 * force);
            vibratoPhase += span * VibratoRate * (1 + 0.8 * waver);
            var tremble = Math.Sin(2 * Math.PI * vibratoPhase) * trembling * (1 + 2.5 * waver);

            var slide = note.Slide * Math.Exp(-Math.Pow(Math.Max(age, 0) / 0.11, 1.5));
            var scoop = index == 0 ? -0.35 * Math.Exp(-Math.Max(age, 0) / 0.03) : 0;
            var nextHz = 440 * Math.Pow(2, (pitch + slide + scoop + VibratoDepth * tremble + 0.12 * waver - 69) / 12);

            force += (note.Force - force) * (1 - Math.Exp(-span / 0.06));
            var wanted = time > end ? 0 : VolumeAt(notes, index, age);
            volume += (wanted - volume) * (1 - Math.Exp(-span / (wanted > volume ? AttackTime : ReleaseTime)));
            var level = volume * Amplitude(force) * (1 + VibratoVolume * tremble + 0.15 * shiver);

            var fresh = (index == 0 || notes[index - 1].Pitch == note.Pitch ? 1 : 0.25) * Math.Exp(-Math.Max(age, 0) / 0.045);
            CalculateHarmonics(nextHz, Math.Clamp(force * (0.75 + 0.25 * volume) + 0.08 * VibratoVolume * tremble, 0, 1), fresh, levels);
            for (var k = 0; k < HarmonicCount; k++)
            {
                // The levels of the harmonics vary randomly. High harmonics vary most, and all vary more at the start of a note.
                moods[k] += (random.Uniform() - moods[k]) * 0.03;
                levels[k] *= level * (1 + moods[k] * Math.Min(3, 1 + 0.3 * k) * (1 + 1.5 * fresh));
            }
            var stretch = sound.Slice(at, Step);
            tone.Add(stretch, hz, nextHz, levels);
            AddNoise(stretch, filters, nextHz, level, fresh, random);
            hz = nextHz;
        }
        return sound;
    }

    /// <summary>
    /// Returns the volume of a note at a moment. A long note gets louder and then softer again. Between two notes, the volume is lower for a short time.
    /// </summary>
    /// <param name="age">Time since the start of the note, in seconds.</param>
    double VolumeAt(List<Note> notes, int index, double age)
    {
        var note = notes[index];
        var depth = Math.Min(0.4, 0.15 + 0.15 * note.Length);
        var opening = note.Length > 0.6 ? 1.05 - depth * (1 - Math.Sin(Math.PI * Math.Pow(Math.Clamp(age / note.Length, 0, 1), 0.8))) : 0.92;
        if (index + 1 == notes.Count) return opening;
        var gap = notes[index + 1].Pitch == note.Pitch ? RepeatedVolume : JoinedVolume;
        return note.Length - age < 0.035 ? opening * gap : opening;
    }
}
