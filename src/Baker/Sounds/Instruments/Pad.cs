namespace Baker.Sounds;

/// <summary>Many who sound the same note, none exactly in tune or in time: people who hum far away, or a row of fiddles.</summary>
sealed class Pad : Instrument
{
    public required double Rise, Fade;

    /// <summary>Frequencies that they favour.</summary>
    public required double[] Mouth;

    /// <summary>By which power the overtones fall, and above which frequency they are gone.</summary>
    public double Fall = 1.5, Bright = 4000;

    /// <summary>How often a second each of them wavers, and by which part of the pitch.</summary>
    public (double Rate, double Depth) Waver = (0.17, 0.0012);

    /// <summary>Semitones between one and the next of four. More of them are closer.</summary>
    public double Apart = 0.045;

    /// <summary>How many they are, and by how many seconds one or the other comes too early or too late.</summary>
    public int Players = 4;
    public double Scatter = 0.05;

    /// <summary>Loudness of the bows on their strings, or of breath.</summary>
    public double Bow;

    /// <summary>Whether a note that the next chord keeps is begun anew.</summary>
    public bool Strikes;

    /// <summary>One turn of the tone, and how many bits of a number with 32 are left when those that count its places are gone.</summary>
    const int Table = 4096, Between = 32 - 12;

    /// <summary>Throats or fiddles that differ from each other.</summary>
    const int Kinds = 2;

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, Chance chance)
    {
        var tables = new Dictionary<double, Vector2[][]>();
        foreach (var note in Strikes ? notes.Select(Bounce) : Tied(notes))
        {
            if (!tables.TryGetValue(note.Pitch, out var kinds))
                tables[note.Pitch] = kinds = [.. Enumerable.Range(0, Kinds).Select(kind => OneTurn(note.Hz, 0.94 + 0.12 * kind))];
            var gain = Amplitude(note.Force) * 0.06;
            // Whoever plays loud or has little time comes quickly.
            var (rise, fade) = Strikes ? (Math.Min(Rise * (3 - 2.6 * note.Force), note.Length / 6), Math.Min(Fade, note.Length * 0.8)) : (Rise, Fade);
            var start = note.Start - rise * 0.35;
            for (var voice = 0; voice < Players; voice++)
            {
                var side = 2.0 * voice / (Players - 1) - 1;
                into.Add(Voice(note, rise, fade, kinds[voice % Kinds], side, chance), start + Scatter * chance.Even(), gain, pan + side * 0.7);
            }
            if (Bow > 0) into.Add(Rub(note, rise, fade, chance), start, gain * Bow, pan);
        }
        Biquad.Raise(into, Body);
    }

    /// <summary>A short stroke leaves the string before its time is over.</summary>
    static Note Bounce(Note note) => note.Length < 0.35 ? note with { Length = note.Length * 0.55 } : note;

    /// <summary>A note that the next chord keeps is not sung anew.</summary>
    static List<Note> Tied(IReadOnlyList<Note> notes)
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

    /// <summary>The tone as it is when soft, dark and with a mouth nearly closed, and beside it when loud.</summary>
    Vector2[] OneTurn(double hz, double throat)
    {
        var table = new Vector2[Table];
        var power = 0f;
        for (var k = 1; k * hz < 1.6 * Bright; k++)
        {
            var over = Math.Pow(k * hz / Bright, 4);
            var level = new Vector2(Level(0), Level(1)) / (float)(1 + over);
            var phase = k * k * 0.7;
            power += level.Y * level.Y;
            // Each point of a sine follows from the two before it.
            var (step, twice) = (2 * Math.PI * k / Table, 2 * Math.Cos(2 * Math.PI * k / Table));
            var (last, now) = (Math.Sin(phase - step), Math.Sin(phase));
            for (var i = 0; i < Table; i++, (last, now) = (now, twice * now - last)) table[i] += level * (float)now;

            float Level(double open) => (float)(Math.Pow(k, -Fall - 0.7 * (1 - open))
                * Mouth.Sum(peak => 0.25 + 1 / (1 + Math.Pow(Math.Log2(k * hz / peak / throat / (0.75 + 0.25 * open)) / 0.5, 2))));
        }
        foreach (ref var point in table.AsSpan()) point /= MathF.Sqrt(power);
        return table;
    }

    /// <summary>Hair that grips many strings and then runs along them, or the breath of many mouths.</summary>
    Span<float> Rub(Note note, double rise, double fade, Chance chance)
    {
        var sound = Scratch.Take(Wave.Samples(note.Length));
        var filter = new Filter();
        filter.Tune(2600, 0.4);
        var (grip, loose) = (Strikes ? 4.0 : 0, Math.Exp(-1 / (0.04 * Wave.Rate)));
        rise = Wave.Rate * Math.Min(Strikes ? 0.01 : rise, note.Length / 2);
        fade = Wave.Rate * Math.Min(fade, note.Length / 2);
        for (var i = 0; i < sound.Length; i++)
        {
            grip *= loose;
            filter.Step(chance.Even());
            sound[i] = (float)(filter.Band * (1 + grip) * Math.Min(1, Math.Min(i / rise, (sound.Length - i) / fade)));
        }
        return sound;
    }

    /// <param name="side">Where one of them sits, from -1 to 1.</param>
    Span<float> Voice(Note note, double rise, double fade, Vector2[] table, double side, Chance chance)
    {
        const int step = 64;
        var sound = Scratch.Take(Wave.Samples(note.Length + fade));
        var detune = Math.Pow(2, (side + 0.5 * chance.Even()) * Apart / 8);
        var (beat, loud, drift, search) = (chance.Even() * 3, Vector2.Zero, 0.0, 0.008 * chance.Even());
        // A whole turn is as much as the number holds, so that it begins anew by itself.
        var turn = (uint)((chance.Even() + 1) * int.MaxValue);
        // Everybody trembles at a pace of her own, and only when she has found the tone.
        var (pace, depth) = (Waver.Rate * (1 + 0.15 * chance.Even()), Waver.Depth * (1 + 0.4 * chance.Even()));
        for (var start = 0; start < sound.Length; start += step)
        {
            beat += pace * (1 + 40 * drift) * 2 * Math.PI * step / Wave.Rate;
            drift += (0.03 * chance.Bell() - drift) * 0.01;
            search *= 0.98;
            var time = (double)start / Wave.Rate;
            // A long tone opens and closes again, and grows brighter on the way.
            var swell = 0.75 + 0.35 * Math.Sin(Math.PI * Math.Clamp(time / (note.Length + fade), 0, 1)) * Smooth(note.Length / 1.5);
            var strength = Smooth(time / rise) * Smooth((note.Length + fade - time) / fade) * swell * (1 + 0.15 * Math.Sin(beat * 0.3 + side));
            if (Strikes) strength *= 0.85 + 0.7 * note.Force * Math.Exp(-time / 0.06);
            var open = Math.Clamp(1.8 * note.Force * strength - 0.25, 0, 1);
            var next = new Vector2((float)(strength * (1 - open)), (float)(strength * open));
            var speed = (uint)(4294967296 * note.Hz * detune * (1 + depth * Smooth(time / 0.5) * Math.Sin(beat) + drift + search) / Wave.Rate);
            var change = (next - loud) / step;
            foreach (ref var sample in sound.Slice(start, Math.Min(step, sound.Length - start)))
            {
                turn += speed;
                sample = Vector2.Dot(table[(int)(turn >> Between)], loud);
                loud += change;
            }
        }
        return sound;
    }
}
