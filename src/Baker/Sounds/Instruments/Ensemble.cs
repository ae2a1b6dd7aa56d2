namespace Baker.Sounds;

/// <summary>A group that plays the same note with small differences in pitch and time, such as a choir or strings.</summary>
sealed class Ensemble : Instrument
{
    /// <summary>Time from the start of a note until its full volume, in seconds.</summary>
    public required double AttackTime;

    /// <summary>Time from the end of a note until it is silent, in seconds.</summary>
    public required double ReleaseTime;

    /// <summary>Frequencies that are louder than the others, because the instruments or the mouths of the singers amplify them, in Hz.</summary>
    public required double[] AmplifiedFrequencies;

    /// <summary>
    /// How fast the harmonics get quieter. If this value is x, the volume of harmonic number n is (1 / n) to the power of x. A higher value gives a darker
    /// tone.
    /// </summary>
    public double HarmonicFalloff = 1.5;

    /// <summary>Frequency above which harmonics are nearly silent, in Hz.</summary>
    public double MaxFrequency = 4000;

    /// <summary>Vibrato: cycles per second, and depth as a fraction of the pitch.</summary>
    public (double Rate, double Depth) Vibrato = (0.17, 0.0012);

    /// <summary>
    /// Pitch difference between neighbors in a group of four players, in semitones. The players of a larger group are closer together, so that the whole group
    /// covers the same range.
    /// </summary>
    public double Detuning = 0.045;

    /// <summary>Number of players.</summary>
    public int Players = 4;

    /// <summary>How much too early or too late a player can start, in seconds.</summary>
    public double TimingError = 0.05;

    /// <summary>Volume of the noise from bows or breath, as a fraction of the tone's volume.</summary>
    public double NoiseVolume;

    /// <summary>If two chords in a row contain the same note: true to play it again, false to hold it.</summary>
    public bool RestartsNotes;

    /// <summary>Number of samples in a table that contains one period of the tone.</summary>
    const int PeriodLength = 4096;

    /// <summary>Number of lower bits in the 32-bit position within a period of the sound wave. Only the upper 12 bits select a sample in the table.</summary>
    const int FractionBits = 32 - 12;

    /// <summary>Number of tables with different timbres. Neighboring players use different ones.</summary>
    const int TimbreCount = 2;

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, RepeatableRandom random)
    {
        var tables = new Dictionary<double, Vector2[][]>();
        foreach (var note in RestartsNotes ? notes.Select(Shorten) : JoinHeldNotes(notes))
        {
            if (!tables.TryGetValue(note.Pitch, out var kinds))
                tables[note.Pitch] = kinds = [.. Enumerable.Range(0, TimbreCount).Select(kind => CreatePeriod(note.Hz, 0.94 + 0.12 * kind))];
            var gain = Amplitude(note.Force) * 0.06;
            // Loud and short notes start faster.
            var (rise, fade) = RestartsNotes ? (Math.Min(AttackTime * (3 - 2.6 * note.Force), note.Length / 6), Math.Min(ReleaseTime, note.Length * 0.8)) : (AttackTime, ReleaseTime);
            var start = note.Start - rise * 0.35;
            for (var voice = 0; voice < Players; voice++)
            {
                var side = 2.0 * voice / (Players - 1) - 1;
                into.Add(CreateNote(note, rise, fade, kinds[voice % TimbreCount], side, random), start + TimingError * random.Uniform(), gain, pan + side * 0.7);
            }
            if (NoiseVolume > 0) into.Add(CreateNoise(note, rise, fade, random), start, gain * NoiseVolume, pan);
        }
        Biquad.Raise(into, Resonances);
    }

    /// <summary>Shortens a short note further, because a player lifts the bow from the string before the note ends.</summary>
    static Note Shorten(Note note) => note.Length < 0.35 ? note with { Length = note.Length * 0.55 } : note;

    /// <summary>Joins notes of the same pitch that follow each other without a pause.</summary>
    static List<Note> JoinHeldNotes(IReadOnlyList<Note> notes)
    {
        var tied = new List<Note>();
        foreach (var note in notes)
        {
            var before = tied.FindLastIndex(last => last.Pitch == note.Pitch);
            if (before >= 0 && note.Start - tied[before].End < 0.05) tied[before] = tied[before] with { Length = note.End - tied[before].Start };
            else tied.Add(note);
        }
        return tied;
    }

    /// <summary>Returns one period of the tone. X contains its soft and dark version, Y its loud and bright one.</summary>
    Vector2[] CreatePeriod(double hz, double throat)
    {
        var table = new Vector2[PeriodLength];
        var power = 0f;
        for (var k = 1; k * hz < 1.6 * MaxFrequency; k++)
        {
            var damping = Math.Pow(k * hz / MaxFrequency, 4);
            var level = new Vector2(Level(0), Level(1)) / (float)(1 + damping);
            var phase = k * k * 0.7;
            power += level.Y * level.Y;
            // Calculate each sample of the sine wave from the two samples before it. This is faster than calling <c>Math.Sin</c>.
            var (step, twice) = (2 * Math.PI * k / PeriodLength, 2 * Math.Cos(2 * Math.PI * k / PeriodLength));
            var (last, now) = (Math.Sin(phase - step), Math.Sin(phase));
            for (var i = 0; i < PeriodLength; i++, (last, now) = (now, twice * now - last)) table[i] += level * (float)now;

            float Level(double open) => (float)(Math.Pow(k, -HarmonicFalloff - 0.7 * (1 - open))
                * AmplifiedFrequencies.Sum(peak => 0.25 + 1 / (1 + Math.Pow(Math.Log2(k * hz / peak / throat / (0.75 + 0.25 * open)) / 0.5, 2))));
        }
        foreach (ref var point in table.AsSpan()) point /= MathF.Sqrt(power);
        return table;
    }

    /// <summary>Returns the noise of many bows on strings, or the breath of many people.</summary>
    Span<float> CreateNoise(Note note, double rise, double fade, RepeatableRandom random)
    {
        var sound = Buffer.GetSilence(Wave.Samples(note.Length));
        var filter = new Filter();
        filter.Tune(2600, 0.4);
        var (grip, gripDecay) = (RestartsNotes ? 4.0 : 0, Math.Exp(-1 / (0.04 * Wave.Rate)));
        rise = Wave.Rate * Math.Min(RestartsNotes ? 0.01 : rise, note.Length / 2);
        fade = Wave.Rate * Math.Min(fade, note.Length / 2);
        for (var i = 0; i < sound.Length; i++)
        {
            grip *= gripDecay;
            filter.Step(random.Uniform());
            sound[i] = (float)(filter.Band * (1 + grip) * Math.Min(1, Math.Min(i / rise, (sound.Length - i) / fade)));
        }
        return sound;
    }

    /// <summary>Returns the note of one player.</summary>
    /// <param name="side">Position of the player in the group, from -1 to 1.</param>
    Span<float> CreateNote(Note note, double rise, double fade, Vector2[] table, double side, RepeatableRandom random)
    {
        const int step = 64;
        var sound = Buffer.GetSilence(Wave.Samples(note.Length + fade));
        var detune = Math.Pow(2, (side + 0.5 * random.Uniform()) * Detuning / 8);
        var (beat, volumes, drift, search) = (random.Uniform() * 3, Vector2.Zero, 0.0, 0.008 * random.Uniform());
        // Position of this player's sound wave in its period. The whole range of the 32-bit number is one period, so that an overflow starts the next period.
        var periodPosition = (uint)((random.Uniform() + 1) * int.MaxValue);
        // The vibrato differs from player to player, and starts a moment after the note.
        var (pace, depth) = (Vibrato.Rate * (1 + 0.15 * random.Uniform()), Vibrato.Depth * (1 + 0.4 * random.Uniform()));
        for (var start = 0; start < sound.Length; start += step)
        {
            beat += pace * (1 + 40 * drift) * 2 * Math.PI * step / Wave.Rate;
            drift += (0.03 * random.Normal() - drift) * 0.01;
            search *= 0.98;
            var time = (double)start / Wave.Rate;
            // A long note gets louder and brighter, and then softer again.
            var swell = 0.75 + 0.35 * Math.Sin(Math.PI * Math.Clamp(time / (note.Length + fade), 0, 1)) * Smooth(note.Length / 1.5);
            var strength = Smooth(time / rise) * Smooth((note.Length + fade - time) / fade) * swell * (1 + 0.15 * Math.Sin(beat * 0.3 + side));
            if (RestartsNotes) strength *= 0.85 + 0.7 * note.Force * Math.Exp(-time / 0.06);
            var open = Math.Clamp(1.8 * note.Force * strength - 0.25, 0, 1);
            var next = new Vector2((float)(strength * (1 - open)), (float)(strength * open));
            var speed = (uint)(4294967296 * note.Hz * detune * (1 + depth * Smooth(time / 0.5) * Math.Sin(beat) + drift + search) / Wave.Rate);
            var change = (next - volumes) / step;
            foreach (ref var sample in sound.Slice(start, Math.Min(step, sound.Length - start)))
            {
                periodPosition += speed;
                sample = Vector2.Dot(table[(int)(periodPosition >> FractionBits)], volumes);
                volumes += change;
            }
        }
        return sound;
    }
}
