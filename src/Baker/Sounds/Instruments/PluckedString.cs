namespace Baker.Sounds;

/// <summary>
/// A plucked string. Its sound is a short wave that repeats again and again. With each repetition, it gets quieter and loses high frequencies.
/// </summary>
sealed class PluckedString : Instrument
{
    /// <summary>Time in which the note A3 becomes 60 dB quieter, in seconds.</summary>
    public required double DecayTime;

    /// <summary>Time in which frequencies around 3 kHz become 60 dB quieter, in seconds.</summary>
    public required double TrebleDecayTime;

    /// <summary>Point at which the string is plucked, as a fraction of its length.</summary>
    public required double PluckPosition;

    /// <summary>
    /// How fast the harmonics get quieter. If this value is x, the volume of harmonic number n is (1 / n) to the power of x. A higher value gives a darker
    /// tone.
    /// </summary>
    public required double HarmonicFalloff;

    /// <summary>Frequency above which harmonics are nearly silent, in Hz.</summary>
    public required double MaxFrequency;

    /// <summary>Volume of the fingernail on the string, as a fraction of the note's volume.</summary>
    public double NailVolume;

    /// <summary>Time in which a finger stops the string at the end of a note, in seconds; 0 to let the string ring.</summary>
    public double StopTime;

    /// <summary>Additional time for stopping the string, as a fraction of the note's length.</summary>
    public double StopTimeFraction;

    /// <summary>Difference between the highest and the lowest pitch of the vibrato in long notes, in semitones. The written pitch is in the middle.</summary>
    public double VibratoDepth;

    /// <summary>Time between the strokes on two strings of a chord, in seconds.</summary>
    public double ChordDelay = 0.014;

    /// <summary>Stiffness of the string, from 0 to below 1. It makes high harmonics slightly too high.</summary>
    public double Stiffness;

    /// <summary>Volume of the knock on the instrument's body when a string is plucked, as a fraction of the note's volume.</summary>
    public double KnockVolume;

    /// <summary>
    /// The end of the string, which reflects the wave. High frequencies get weaker there. If the string is stiff, they also return earlier than low ones.
    /// </summary>
    struct StringEnd(double pole, double stiff)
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

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, RepeatableRandom random)
    {
        var chord = 0;
        knock = CreateKnock();
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            chord = i > 0 && note.Start - notes[i - 1].Start < 0.015 && note.Pitch != notes[i - 1].Pitch ? chord + 1 : 0;
            var notePan = pan + (note.Pitch - 62) * 0.012;
            if (note.IsRolled) AddRoll(note, into, notePan, random);
            else into.Add(CreateNote(note, TimeUntilRepeated(notes, i), random), note.Start + chord * ChordDelay, 1, notePan);
        }
        Biquad.Raise(into, Resonances);
    }

    /// <summary>Returns the time until the same pitch is played again, in seconds. Returns 8 if that takes longer or never happens.</summary>
    static double TimeUntilRepeated(IReadOnlyList<Note> notes, int i)
    {
        for (var next = i + 1; next < notes.Count && notes[next].Start < notes[i].Start + 8; next++)
            if (notes[next].Pitch == notes[i].Pitch) return notes[next].Start - notes[i].Start;
        return 8;
    }

    void AddRoll(Note note, Wave into, double pan, RepeatableRandom random)
    {
        var strokes = Math.Max(2, (int)Math.Round(note.Length * 11.5));
        var gap = note.Length / strokes;
        for (var i = 0; i < strokes; i++)
        {
            var swell = 0.08 * Math.Sin(Math.PI * (i + 0.5) / strokes) - (i == 0 ? 0 : 0.1);
            var stroke = note with { Length = gap, Slide = i == 0 ? note.Slide : 0, Force = note.Force + swell + 0.03 * random.Normal() };
            var last = i == strokes - 1;
            into.Add(CreateNote(stroke, last ? 8 : gap, random), note.Start + i * gap + 0.003 * random.Normal(), 1, pan);
        }
    }

    Span<float> CreateNote(Note note, double again, RepeatableRandom random)
    {
        var hz = note.Hz;
        var ring = Math.Min(DecayTime * Math.Pow(220 / hz, 0.5), 7);
        var seconds = Math.Min(ring * 1.05, again + 0.02);
        var mute = StopTime > 0 ? StopTime + StopTimeFraction * note.Length : 0.02;
        if (StopTime > 0) seconds = Math.Min(seconds, note.Length + mute);
        var sound = Buffer.GetSilence(Wave.Samples(seconds));

        // A string vibrates in two directions. One vibration is loud and short, the other is quiet and long.
        AddString(sound, note, hz * 1.0002, ring * 0.45, 0.75, random);
        AddString(sound, note, hz * 0.9997, ring, 0.25, random);
        AddNailNoise(sound, note, random);
        var thump = (float)(KnockVolume * Amplitude(note.Force) * (1 + 0.2 * random.Uniform()));
        for (var i = 0; i < Math.Min(knock.Length, sound.Length); i++) sound[i] += knock[i] * thump;

        var rise = Wave.Samples(0.0008);
        var stop = Wave.Samples(mute);
        for (var i = 0; i < Math.Min(rise, sound.Length); i++) sound[i] *= (float)i / rise;
        for (var i = 1; i <= Math.Min(stop, sound.Length); i++) sound[^i] *= (float)i * i / ((float)stop * stop);
        return sound;
    }

    float[] CreateKnock()
    {
        var sound = new float[Wave.Samples(0.12)];
        foreach (var (hz, _, _) in Resonances)
            for (var i = 0; i < sound.Length; i++)
                sound[i] += (float)(Math.Sin(2 * Math.PI * hz * i / Wave.Rate) * Math.Exp(-i * (18 + hz / 12) / Wave.Rate) / Resonances.Length);
        return sound;
    }

    void AddString(Span<float> sound, Note note, double hz, double ring, double gain, RepeatableRandom random)
    {
        var damping = new Damping(1 / hz, hz, ring, Math.Max(3000, hz * 2.5), Math.Min(TrebleDecayTime, ring * 0.8));
        var line = new double[4096];
        var firstHz = hz * Math.Pow(2, PitchChange(note, 0) / 12);
        var shape = FirstPeriod(note, firstHz, (int)Math.Ceiling(Wave.Rate / firstHz) + 4, gain, random);
        for (var i = 0; i < shape.Length; i++) line[^(shape.Length - i)] = shape[i];

        var (bridge, loss) = (new StringEnd(damping.Pole, Stiffness), damping.Gain);
        // Run the filter over the first period, as if the string had already been vibrating. Starting the filter from silence would cause a click.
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
                // The wave repeats after a time that is not a whole number of samples, so interpolate between four samples.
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
            var now = hz * Math.Pow(2, PitchChange(note, (double)t / Wave.Rate) / 12);
            var (sin, cos) = Math.SinCos(2 * Math.PI * now / Wave.Rate);
            return Wave.Rate / now - damping.Delay(now) - 1 - Math.Atan2(Stiffness * sin, 1 - Stiffness * cos) * Wave.Rate / (Math.PI * now);
        }
    }

    /// <summary>Returns the first period of the wave: the shape of the string when the finger plucks it.</summary>
    double[] FirstPeriod(Note note, double hz, int length, double gain, RepeatableRandom random)
    {
        var shape = new double[length];
        var position = PluckPosition * (1 + 0.08 * random.Uniform());
        var bright = MaxFrequency * (0.45 + 0.85 * note.Force) * (1 + 0.06 * random.Uniform());
        var power = 0.0;
        for (var k = 1; k * hz < Math.Min(14000, bright * 3); k++)
        {
            var level = Math.Sin(Math.PI * k * position) / Math.Pow(k, HarmonicFalloff) * Math.Exp(-Math.Pow(k * hz / bright, 2));
            power += level * level;
            // Calculate each sample of the sine wave from the two samples before it. This is faster than calling <c>Math.Sin</c>.
            var (next, turn) = Math.SinCos(2 * Math.PI * k * hz / Wave.Rate);
            for (var (i, last, now) = (0, -next, 0.0); i < length; i++, (last, now) = (now, 2 * turn * now - last)) shape[i] += level * now;
        }
        var scale = gain * Amplitude(note.Force) * 0.3 / Math.Sqrt(power);
        for (var i = 0; i < length; i++) shape[i] *= scale;
        return shape;
    }

    /// <summary>
    /// Returns how much higher the string sounds than the written pitch, in semitones, because of ornaments and vibrato. Negative values are lower.
    /// </summary>
    /// <param name="time">Time since the start of the note, in seconds.</param>
    double PitchChange(Note note, double time)
    {
        var bend = 0.0;
        if (note.Grace != 0) bend += note.Grace * (1 - Smooth((time - 0.07) / 0.012));
        if (note.Slide != 0) bend += note.Slide * (1 - Smooth((time - 0.05) / 0.13));
        if (VibratoDepth > 0 && note.Length > 0.7)
            bend += VibratoDepth * Smooth((time - 0.3) / 0.5) * Smooth((note.Length + 0.4 - time) / 0.4) * Math.Sin(2 * Math.PI * 5.1 * (time - 0.3)) / 2;
        return bend;
    }

    void AddNailNoise(Span<float> sound, Note note, RepeatableRandom random)
    {
        var filter = new Filter();
        filter.Tune(3600, 0.6);
        var level = NailVolume * Amplitude(note.Force);
        for (var i = 0; i < Math.Min(sound.Length, Wave.Samples(0.02)); i++)
        {
            filter.Step(random.Uniform());
            sound[i] += (float)(filter.Band * level * Math.Exp(-i / 0.0034 / Wave.Rate));
        }
    }
}
