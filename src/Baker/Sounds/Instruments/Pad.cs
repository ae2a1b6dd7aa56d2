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

    /// <summary>Semitones between one and the next.</summary>
    public double Apart = 0.045;

    /// <summary>Whether a note that the next chord keeps is begun anew.</summary>
    public bool Strikes;

    const int Table = 2048;

    public override void Play(IReadOnlyList<Note> notes, Wave into, double pan, Chance chance)
    {
        var tables = new Dictionary<double, float[]>();
        foreach (var note in Strikes ? notes : Tied(notes))
        {
            if (!tables.TryGetValue(note.Pitch, out var table)) tables[note.Pitch] = table = OneTurn(note.Hz);
            var gain = Amplitude(note.Force) * 0.12;
            for (var voice = 0; voice < 4; voice++)
            {
                var side = voice / 1.5 - 1;
                into.Add(Voice(note, table, voice, chance), note.Start - Rise * 0.35, gain, pan + side * 0.7);
            }
        }
    }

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

    float[] OneTurn(double hz)
    {
        var table = new float[Table + 1];
        for (var k = 1; k * hz < Bright; k++)
        {
            var level = Math.Pow(k, -Fall) * Mouth.Sum(peak => 0.25 + 1 / (1 + Math.Pow(Math.Log2(k * hz / peak) / 0.5, 2)));
            var phase = k * k * 0.7;
            for (var i = 0; i <= Table; i++) table[i] += (float)(level * Math.Sin(2 * Math.PI * k * i / Table + phase));
        }
        return table;
    }

    Span<float> Voice(Note note, float[] table, int voice, Chance chance)
    {
        const int step = 64;
        var sound = Scratch.Take(Wave.Samples(note.Length + Fade));
        var detune = Math.Pow(2, (voice - 1.5) * Apart / 12);
        var (turn, beat, loud) = ((chance.Even() + 1) / 2, chance.Even() * 3, 0.0);
        for (var start = 0; start < sound.Length; start += step)
        {
            beat += Waver.Rate * (1 + 0.3 * voice / (1 + Waver.Rate)) * 2 * Math.PI * step / Wave.Rate;
            var time = (double)start / Wave.Rate;
            var next = Smooth(time / Rise) * Smooth((note.Length + Fade - time) / Fade) * (1 + 0.15 * Math.Sin(beat * 1.3 + voice));
            var (speed, change) = (note.Hz * detune * (1 + Waver.Depth * Math.Sin(beat)) / Wave.Rate, (next - loud) / step);
            foreach (ref var sample in sound.Slice(start, Math.Min(step, sound.Length - start)))
            {
                turn += speed;
                if (turn >= 1) turn -= 1;
                var at = turn * Table;
                var left = (int)at;
                sample = (float)((table[left] + (table[left + 1] - table[left]) * (at - left)) * loud);
                loud += change;
            }
        }
        return sound;
    }
}
