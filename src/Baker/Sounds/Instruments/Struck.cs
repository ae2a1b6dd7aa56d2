using System.Runtime.Intrinsics;

namespace Baker.Sounds;

/// <summary>Something solid that is struck: it rings in a few tones of its own, which need not be in tune with each other.</summary>
sealed class Struck : Instrument
{
    /// <summary>Its tones: frequency beside the lowest, dB, and seconds until 60 dB down.</summary>
    public required (double Ratio, double Level, double Ring)[] Tones;

    /// <summary>Its own pitch as a MIDI number when struck in the middle and at the edge, for things without notes.</summary>
    public double Middle = 60, Edge = 64;

    /// <summary>Noise of the stick, and of all tones that are too many to be told apart: frequency, seconds and dB.</summary>
    public (double Hz, double Ring, double Level)[] Noise = [];

    /// <summary>Semitones by which a skin starts too high, and seconds until it has settled.</summary>
    public double Over, Settle = 0.04;

    /// <summary>Difference in Hz between the two halves of every tone; they beat against each other.</summary>
    public double Beat;

    /// <summary>How slowly a large plate wakes up: the higher a tone, the later it comes.</summary>
    public double Bloom;

    /// <summary>By how many dB the higher tones fall when it is struck softly.</summary>
    public double Soft = 12;

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, Chance chance)
    {
        foreach (var note in notes)
        {
            if (!note.Rolled)
            {
                into.Add(Sound(note, chance), note.Start, 1, pan);
                continue;
            }
            var strokes = (int)Math.Round(note.Length * 13);
            for (var i = 0; i < strokes; i++)
            {
                // It comes from far away.
                var stroke = note with { Force = Math.Max(0.05, note.Force - 0.5 * (1 - (double)i / strokes) + 0.04 * chance.Bell()) };
                into.Add(Sound(stroke, chance), note.Start + note.Length * i / strokes + 0.004 * chance.Bell(), 0.8, pan);
            }
        }
    }

    Span<float> Sound(Note note, Chance chance)
    {
        var pitch = note.Pitch > 0 ? note.Pitch : (note.Edge ? Edge : Middle) + 0.08 * chance.Bell();
        var hz = 440 * Math.Pow(2, (pitch - 69) / 12);
        var sound = Scratch.Take(Wave.Samples(Tones.Max(tone => tone.Ring)));
        var loud = Amplitude(note.Force) * 0.4;
        foreach (var (i, (ratio, level, ring)) in Tones.Index())
        {
            if (hz * ratio > 14000) continue;
            var soft = Soft * (0.65 - note.Force) * Math.Log2(Math.Max(1, ratio));
            var edge = note.Edge ? Math.Log2(Math.Max(1, ratio)) * 4 - 3 : 0;
            // Where one tone pushes the air, the next one pulls; all together they would crack like a whip.
            var gain = loud * Decibel.ToGain(level - soft + edge + 0.7 * chance.Bell()) * (i % 2 == 0 ? 1 : -1);
            var bloom = Bloom * Math.Log2(Math.Max(1, ratio));
            Add(sound, hz * ratio + Beat / 2, ring, gain * 0.55, bloom, chance);
            if (Beat > 0) Add(sound, hz * ratio - Beat / 2, ring * 0.9, gain * 0.45, bloom, chance);
        }
        foreach (var noise in Noise) Hit(sound, noise, loud * (0.4 + note.Force), chance);
        return sound;
    }

    void Add(Span<float> sound, double hz, double ring, double gain, double bloom, Chance chance)
    {
        const int step = 32;
        var length = Math.Min(sound.Length, Wave.Samples(ring)) / step * step;
        var fall = Math.Pow(10, -3 / (ring * Wave.Rate));
        // A point that circles inwards; its height is the sound.
        var (y, x) = Math.SinCos(Over == 0 ? 0.2 * chance.Even() : 0);
        (x, y) = (x * gain, y * gain);
        var (awake, sleep) = (bloom == 0 ? 1.0 : 0, Math.Exp(-step / (Math.Max(bloom, 1e-6) * Wave.Rate)));
        Span<double> across = stackalloc double[4], up = stackalloc double[4];
        for (var start = 0; start < length; start += step)
        {
            var high = Over == 0 ? 1 : Math.Pow(2, Over / 12 * Math.Exp(-start / (Settle * Wave.Rate)));
            var (sin, cos) = Math.SinCos(2 * Math.PI * hz * high / Wave.Rate);
            (sin, cos) = (sin * fall, cos * fall);
            // Four points of its circle side by side, which then go on by four at once.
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

    void Hit(Span<float> sound, (double Hz, double Ring, double Level) noise, double loud, Chance chance)
    {
        var filter = new Filter();
        filter.Tune(noise.Hz, 0.8);
        var gain = loud * Decibel.ToGain(noise.Level) * 3;
        var fall = Math.Pow(10, -3 / (noise.Ring * Wave.Rate));
        var rise = Math.Max(20, Bloom * noise.Ring * Wave.Rate);
        for (var i = 0; i < Math.Min(sound.Length, Wave.Samples(noise.Ring * 1.2)); i++)
        {
            filter.Step(chance.Even());
            sound[i] += (float)(filter.Band * gain * Math.Min(1, i / rise));
            gain *= fall;
        }
    }
}
