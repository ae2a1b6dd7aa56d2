namespace Baker.Sounds;

/// <summary>A plucked string: the shape that the finger gives it runs round a loop and loses its brightness first.</summary>
sealed class Plucked : Instrument
{
    /// <summary>Seconds until a string at A3 is 60 dB down, and its treble at 3 kHz.</summary>
    public required double Ring, TrebleRing;

    /// <summary>Where the finger plucks, as a part of the string.</summary>
    public required double Place;

    /// <summary>By which power the overtones fall, and above which frequency they are gone.</summary>
    public required double Fall, Bright;

    /// <summary>Loudness of the nail against the string.</summary>
    public double Nail;

    /// <summary>Seconds in which a finger silences the note at its end; 0 lets it ring on.</summary>
    public double Mute;

    /// <summary>By which part of its length a muted note may outlast it, as the hand stays on the chord.</summary>
    public double Linger;

    /// <summary>Semitones by which a held note trembles; a pressed string only goes up.</summary>
    public double Tremble;

    /// <summary>Seconds between the strings of a chord.</summary>
    public double Strum = 0.014;

    /// <summary>How stiff the string is, from 0 to below 1: its high overtones are a little too high.</summary>
    public double Stiff;

    /// <summary>Loudness of the body when the finger knocks on it by way of the string.</summary>
    public double Knock;

    /// <summary>Where the string is turned back: treble is lost, and arrives a little early, for it runs faster through what is stiff.</summary>
    struct Bridge(double pole, double stiff)
    {
        double muffled, last, spread;

        public double Pass(double sample)
        {
            muffled = sample + pole * (muffled - sample);
            spread = last + stiff * (spread - muffled);
            last = muffled;
            return spread;
        }
    }

    const int Step = 32;

    float[] knock = [];

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, Chance chance)
    {
        var chord = 0;
        knock = OneKnock();
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            chord = i > 0 && note.Start - notes[i - 1].Start < 0.015 && note.Pitch != notes[i - 1].Pitch ? chord + 1 : 0;
            var place = pan + (note.Pitch - 62) * 0.012;
            if (note.Rolled) Roll(note, into, place, chance);
            else into.Add(Sound(note, Again(notes, i), chance), note.Start + chord * Strum, 1, place);
        }
        Biquad.Raise(into, Body);
    }

    /// <summary>Seconds until the same string is plucked anew.</summary>
    static double Again(IReadOnlyList<Note> notes, int i)
    {
        for (var next = i + 1; next < notes.Count && notes[next].Start < notes[i].Start + 8; next++)
            if (notes[next].Pitch == notes[i].Pitch) return notes[next].Start - notes[i].Start;
        return 8;
    }

    void Roll(Note note, Wave into, double pan, Chance chance)
    {
        var strokes = Math.Max(2, (int)Math.Round(note.Length * 11.5));
        var gap = note.Length / strokes;
        for (var i = 0; i < strokes; i++)
        {
            var swell = 0.08 * Math.Sin(Math.PI * (i + 0.5) / strokes) - (i == 0 ? 0 : 0.1);
            var stroke = note with { Length = gap, Slide = i == 0 ? note.Slide : 0, Force = note.Force + swell + 0.03 * chance.Bell() };
            var last = i == strokes - 1;
            into.Add(Sound(stroke, last ? 8 : gap, chance), note.Start + i * gap + 0.003 * chance.Bell(), 1, pan);
        }
    }

    Span<float> Sound(Note note, double again, Chance chance)
    {
        var hz = note.Hz;
        var ring = Math.Min(Ring * Math.Pow(220 / hz, 0.5), 7);
        var seconds = Math.Min(ring * 1.05, again + 0.02);
        var mute = Mute > 0 ? Mute + Linger * note.Length : 0.02;
        if (Mute > 0) seconds = Math.Min(seconds, note.Length + mute);
        var sound = Scratch.Take(Wave.Samples(seconds));

        // A string swings in two directions: the loud one dies soon, the soft one lingers.
        String(sound, note, hz * 1.0002, ring * 0.45, 0.75, chance);
        String(sound, note, hz * 0.9997, ring, 0.25, chance);
        Scrape(sound, note, chance);
        var thump = (float)(Knock * Amplitude(note.Force) * (1 + 0.2 * chance.Even()));
        for (var i = 0; i < Math.Min(knock.Length, sound.Length); i++) sound[i] += knock[i] * thump;

        var rise = Wave.Samples(0.0008);
        var stop = Wave.Samples(mute);
        for (var i = 0; i < Math.Min(rise, sound.Length); i++) sound[i] *= (float)i / rise;
        for (var i = 1; i <= Math.Min(stop, sound.Length); i++) sound[^i] *= (float)i * i / ((float)stop * stop);
        return sound;
    }

    float[] OneKnock()
    {
        var sound = new float[Wave.Samples(0.12)];
        foreach (var (hz, _, _) in Body)
            for (var i = 0; i < sound.Length; i++)
                sound[i] += (float)(Math.Sin(2 * Math.PI * hz * i / Wave.Rate) * Math.Exp(-i * (18 + hz / 12) / Wave.Rate) / Body.Length);
        return sound;
    }

    void String(Span<float> sound, Note note, double hz, double ring, double gain, Chance chance)
    {
        var damping = new Damping(1 / hz, hz, ring, Math.Max(3000, hz * 2.5), Math.Min(TrebleRing, ring * 0.8));
        var line = new double[4096];
        var bent = hz * Math.Pow(2, Bend(note, 0) / 12);
        var shape = Shape(note, bent, (int)Math.Ceiling(Wave.Rate / bent) + 4, gain, chance);
        for (var i = 0; i < shape.Length; i++) line[^(shape.Length - i)] = shape[i];

        var (bridge, loss) = (new Bridge(damping.Pole, Stiff), damping.Gain);
        // As if it had always swung: a filter that begins with silence would click.
        foreach (var sample in shape) bridge.Pass(sample);
        var length = Math.Min(sound.Length, Wave.Samples(ring * 0.9));
        var delay = Delay(0);
        for (var start = 0; start < length; start += Step)
        {
            var next = Delay(start + Step);
            var change = (next - delay) / Step;
            var stretch = sound.Slice(start, Math.Min(Step, length - start));
            var (whole, first, second, third, fourth) = (0, 0.0, 0.0, 0.0, 0.0);
            for (var i = 0; i < stretch.Length; i++, delay += change)
            {
                // Reads between the samples, through four of them.
                if (i == 0 || change != 0)
                {
                    whole = (int)delay - 1;
                    var d = delay - whole;
                    var (d1, d2, d3) = (d - 1, d - 2, d - 3);
                    (first, second, third, fourth) = (-d1 * d2 * d3 / 6, d * d2 * d3 / 2, -d * d1 * d3 / 2, d * d1 * d2 / 6);
                }
                var at = start + i - whole;
                var back = first * line[at & 4095] + second * line[at - 1 & 4095] + third * line[at - 2 & 4095] + fourth * line[at - 3 & 4095];
                stretch[i] += (float)(line[start + i & 4095] = bridge.Pass(back) * loss);
            }
            delay = next;
        }

        double Delay(int t)
        {
            var now = hz * Math.Pow(2, Bend(note, (double)t / Wave.Rate) / 12);
            var (sin, cos) = Math.SinCos(2 * Math.PI * now / Wave.Rate);
            return Wave.Rate / now - damping.Delay(now) - 1 - Math.Atan2(Stiff * sin, 1 - Stiff * cos) * Wave.Rate / (Math.PI * now);
        }
    }

    /// <summary>One turn of the string as the finger leaves it.</summary>
    double[] Shape(Note note, double hz, int length, double gain, Chance chance)
    {
        var shape = new double[length];
        var place = Place * (1 + 0.08 * chance.Even());
        var bright = Bright * (0.45 + 0.85 * note.Force) * (1 + 0.06 * chance.Even());
        var power = 0.0;
        for (var k = 1; k * hz < Math.Min(14000, bright * 3); k++)
        {
            var level = Math.Sin(Math.PI * k * place) / Math.Pow(k, Fall) * Math.Exp(-Math.Pow(k * hz / bright, 2));
            power += level * level;
            // Each point of a sine follows from the two before it.
            var (next, turn) = Math.SinCos(2 * Math.PI * k * hz / Wave.Rate);
            for (var (i, last, now) = (0, -next, 0.0); i < length; i++, (last, now) = (now, 2 * turn * now - last)) shape[i] += level * now;
        }
        var scale = gain * Amplitude(note.Force) * 0.3 / Math.Sqrt(power);
        for (var i = 0; i < length; i++) shape[i] *= scale;
        return shape;
    }

    /// <summary>Semitones off the written pitch after some seconds.</summary>
    double Bend(Note note, double time)
    {
        var bend = 0.0;
        if (note.Grace != 0) bend += note.Grace * (1 - Smooth((time - 0.07) / 0.012));
        if (note.Slide != 0) bend += note.Slide * (1 - Smooth((time - 0.05) / 0.13));
        if (Tremble > 0 && note.Length > 0.7)
            bend += Tremble * Smooth((time - 0.3) / 0.5) * Smooth((note.Length + 0.4 - time) / 0.4) * (1 - Math.Cos(2 * Math.PI * 5.1 * (time - 0.3))) / 2;
        return bend;
    }

    void Scrape(Span<float> sound, Note note, Chance chance)
    {
        var filter = new Filter();
        filter.Tune(3600, 0.6);
        var level = Nail * Amplitude(note.Force);
        for (var i = 0; i < Math.Min(sound.Length, Wave.Samples(0.02)); i++)
        {
            filter.Step(chance.Even());
            sound[i] += (float)(filter.Band * level * Math.Exp(-i / 0.0034 / Wave.Rate));
        }
    }
}
