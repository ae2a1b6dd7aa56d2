namespace Baker.Sounds;

/// <summary>Turns written notes into played ones: stress, phrasing and small human differences.</summary>
static class Performer
{
    public static List<Note> Play(Score score, Part part, double wait = 0)
    {
        var chance = new Chance(score.Name + part.Name);
        var notes = new List<Note>();
        var (drift, late, last) = (0.0, 0.0, -1.0);
        foreach (var note in part.Notes)
        {
            // One hand plays a chord.
            if (note.Start != last)
            {
                drift = 0.8 * drift + 0.2 * chance.Bell();
                late = Looseness(score, part, note) * (1.5 * drift + 0.6 * chance.Bell());
                last = note.Start;
            }
            var start = wait + score.Seconds(note.Start) + late;
            var end = wait + score.Seconds(note.End) + late;
            notes.Add(note with
            {
                Start = start,
                Length = end - start,
                Force = Math.Clamp(note.Force + Stress(note.Start, score.Metre) + 0.035 * chance.Bell(), 0.1, 1),
            });
        }
        if (Sings(part)) Breathe(score, part, notes);
        notes = Ornaments.Add(score, part, notes);
        ShapePhrases(notes);
        return notes;
    }

    static bool Sings(Part part) => part.Instrument is "flute" or "fiddle" or "shawm";

    /// <summary>Seconds by which players miss each other: a drum hardly, a tune most, and everybody more where beats are far apart.</summary>
    static double Looseness(Score score, Part part, Note note)
        => Math.Sqrt(60 / score.Tempo) * (note.Pitch == 0 ? 0.004 : Sings(part) ? 0.016 : 0.009);

    /// <summary>Nobody blows for ever: after four seconds there is a breath before the next bar. A bow only turns round.</summary>
    static void Breathe(Score score, Part part, List<Note> notes)
    {
        var (breath, start) = (part.Instrument == "fiddle" ? 0.05 : 0.2, 0.0);
        for (var i = 0; i + 1 < notes.Count; i++)
        {
            if (!notes[i].Joined) start = notes[i].Start;
            if (!notes[i + 1].Joined || part.Notes[i + 1].Start % score.Metre != 0 || notes[i].End - start < 4) continue;
            notes[i] = notes[i] with { Length = notes[i].Length - Math.Min(breath, notes[i].Length / 3) };
            notes[i + 1] = notes[i + 1] with { Joined = false };
        }
    }

    /// <summary>The first beat weighs most, what falls between the beats less, and least what falls between these.</summary>
    static double Stress(double beat, int metre) => (beat % metre) switch
    {
        0 => 0.05,
        var place when place == metre / 2.0 => 0.025,
        var place when place % 1 == 0 => 0,
        var place when place % 0.5 == 0 => -0.045,
        _ => -0.07,
    };

    /// <summary>A phrase, the notes between two rests, leans towards its high and long notes and lets go of its last.</summary>
    static void ShapePhrases(List<Note> notes)
    {
        for (int first = 0, next; first < notes.Count; first = next)
        {
            next = first + 1;
            while (next < notes.Count && notes[next].Joined) next++;
            if (next - first < 3 || notes[first].Pitch == 0) continue;

            var (low, high) = (127.0, 0.0);
            for (var i = first; i < next; i++) (low, high) = (Math.Min(low, notes[i].Pitch), Math.Max(high, notes[i].Pitch));
            for (var i = first; i < next; i++)
            {
                var height = high > low ? (notes[i].Pitch - low) / (high - low) : 0.5;
                var weight = i == next - 1 ? -0.02 : Math.Min(notes[i].Length, 1.6) * 0.04 - 0.03;
                // It grows on the way to its middle and has given away its strength at the end.
                var way = (notes[i].Start - notes[first].Start) / (notes[next - 1].End - notes[first].Start);
                var arch = 0.09 * (Math.Sin(Math.PI * Math.Pow(way, 0.8)) - 0.6);
                notes[i] = notes[i] with { Force = Math.Clamp(notes[i].Force + 0.1 * (height - 0.5) + weight + arch, 0.1, 1) };
            }
        }
    }
}
