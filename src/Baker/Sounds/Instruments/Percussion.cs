using System.Runtime.Intrinsics;

namespace Baker.Sounds;

/// <summary>
/// A percussion instrument, such as a drum or a bell. It has several tones at once. Their frequencies need not be multiples of the lowest one.
/// </summary>
sealed class Percussion : Instrument
{
    /// <summary>Tones: frequency as a multiple of the lowest one, level in dB, and time in which the tone becomes 60 dB quieter, in seconds.</summary>
    public required (double Ratio, double Level, double Ring)[] Tones;

    /// <summary>Pitch when struck in the middle, as a MIDI note number. Used for notes without a pitch.</summary>
    public double CenterPitch = 60;

    /// <summary>Pitch when struck at the edge, as a MIDI note number. Used for notes without a pitch.</summary>
    public double EdgePitch = 64;

    /// <summary>
    /// Noises of the stroke: frequency in Hz, time in which the noise becomes 60 dB quieter, in seconds, and level in dB. In cymbals, noise replaces the
    /// highest tones.
    /// </summary>
    public (double Hz, double Ring, double Level)[] Noise = [];

    /// <summary>How much higher than its final pitch a drum starts, in semitones.</summary>
    public double PitchDrop;

    /// <summary>Time in which most of <see cref="PitchDrop"/> disappears, in seconds.</summary>
    public double PitchDropTime = 0.04;

    /// <summary>
    /// Each tone is played twice, with almost the same frequency. This is the difference between the two frequencies, in Hz. The volume of the tone rises and
    /// falls this many times per second.
    /// </summary>
    public double BeatFrequency;

    /// <summary>Delay of higher tones, in seconds for each octave above the lowest tone. Large plates of metal need a moment to vibrate.</summary>
    public double TrebleDelay;

    /// <summary>
    /// How much quieter higher tones are in a soft stroke, in dB for each octave above the lowest tone. In a loud stroke, they are louder instead.
    /// </summary>
    public double SoftStrokeDamping = 12;

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, RepeatableRandom random)
    {
        foreach (var note in notes)
        {
            if (!note.IsRolled)
            {
                into.Add(CreateNote(note, random), note.Start, 1, pan);
                continue;
            }
            var strokes = (int)Math.Round(note.Length * 13);
            for (var i = 0; i < strokes; i++)
            {
                // A drum roll starts softly and gets louder.
                var stroke = note with { Force = Math.Max(0.05, note.Force - 0.5 * (1 - (double)i / strokes) + 0.04 * random.Normal()) };
                into.Add(CreateNote(stroke, random), note.Start + note.Length * i / strokes + 0.004 * random.Normal(), 0.8, pan);
            }
        }
    }

    Span<float> CreateNote(Note note, RepeatableRandom random)
    {
        var pitch = note.Pitch > 0 ? note.Pitch : (note.IsAtEdge ? EdgePitch : CenterPitch) + 0.08 * random.Normal();
        var hz = 440 * Math.Pow(2, (pitch - 69) / 12);
        var sound = Buffer.GetSilence(Wave.Samples(Tones.Max(tone => tone.Ring)));
        var volume = Amplitude(note.Force) * 0.4;
        foreach (var (i, (ratio, level, ring)) in Tones.Index())
        {
            if (hz * ratio > 14000) continue;
            var soft = SoftStrokeDamping * (0.65 - note.Force) * Math.Log2(Math.Max(1, ratio));
            var edge = note.IsAtEdge ? Math.Log2(Math.Max(1, ratio)) * 4 - 3 : 0;
            // Invert every second tone. Otherwise, the waves of all tones would start in the same direction, and their sum would sound like the crack of a
            // whip.
            var gain = volume * Decibel.ToGain(level - soft + edge + 0.7 * random.Normal()) * (i % 2 == 0 ? 1 : -1);
            var bloom = TrebleDelay * Math.Log2(Math.Max(1, ratio));
            AddTone(sound, hz * ratio + BeatFrequency / 2, ring, gain * 0.55, bloom, random);
            if (BeatFrequency > 0) AddTone(sound, hz * ratio - BeatFrequency / 2, ring * 0.9, gain * 0.45, bloom, random);
        }
        foreach (var noise in Noise) AddNoise(sound, noise, volume * (0.4 + note.Force), random);
        return sound;
    }

    void AddTone(Span<float> sound, double hz, double ring, double gain, double bloom, RepeatableRandom random)
    {
        const int step = 32;
        var length = Math.Min(sound.Length, Wave.Samples(ring)) / step * step;
        var fall = Math.Pow(10, -3 / (ring * Wave.Rate));
        // Calculate a sine wave that decays: the height (y) of a point that moves in a shrinking circle.
        var (y, x) = Math.SinCos(PitchDrop == 0 ? 0.2 * random.Uniform() : 0);
        (x, y) = (x * gain, y * gain);
        var (awake, sleep) = (bloom == 0 ? 1.0 : 0, Math.Exp(-step / (Math.Max(bloom, 1e-6) * Wave.Rate)));
        Span<double> across = stackalloc double[4], up = stackalloc double[4];
        for (var start = 0; start < length; start += step)
        {
            var high = PitchDrop == 0 ? 1 : Math.Pow(2, PitchDrop / 12 * Math.Exp(-start / (PitchDropTime * Wave.Rate)));
            var (sin, cos) = Math.SinCos(2 * Math.PI * hz * high / Wave.Rate);
            (sin, cos) = (sin * fall, cos * fall);
            // Calculate the first four samples. The loop below then calculates four samples at once from the last four.
            for (var i = 0; i < 4; i++) (x, y) = (across[i], up[i]) = (x * cos - y * sin, x * sin + y * cos);
            var (xs, ys) = (Vector256.Create<double>(across), Vector256.Create<double>(up));
            for (var i = 0; i < 2; i++) (sin, cos) = (2 * sin * cos, cos * cos - sin * sin);
            for (var i = start; ; i += 4)
            {
                for (var j = 0; j < 4; j++) sound[i + j] += (float)(ys[j] * (start == 0 ? awake * (i + j) / step : awake));
                if (i + 4 == start + step) break;
                (xs, ys) = (xs * cos - ys * sin, xs * sin + ys * cos);
            }
            (x, y) = (xs[3], ys[3]);
            awake = 1 + (awake - 1) * sleep;
        }
    }

    void AddNoise(Span<float> sound, (double Hz, double Ring, double Level) noise, double volume, RepeatableRandom random)
    {
        var filter = new Filter();
        filter.Tune(noise.Hz, 0.8);
        var gain = volume * Decibel.ToGain(noise.Level) * 3;
        var fall = Math.Pow(10, -3 / (noise.Ring * Wave.Rate));
        var rise = Math.Max(20, TrebleDelay * noise.Ring * Wave.Rate);
        for (var i = 0; i < Math.Min(sound.Length, Wave.Samples(noise.Ring * 1.2)); i++)
        {
            filter.Step(random.Uniform());
            sound[i] += (float)(filter.Band * gain * Math.Min(1, i / rise));
            gain *= fall;
        }
    }
}
