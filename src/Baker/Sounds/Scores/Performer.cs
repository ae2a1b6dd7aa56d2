namespace Baker.Sounds;

/// <summary>
/// Plays a part as a person would: converts the written notes to notes with exact times, accents, pauses for breath, and small errors in time.
/// </summary>
static class Performer
{
    public static List<Note> Play(Score score, Part part, double wait = 0)
    {
        var random = new RepeatableRandom(score.Name + part.Name);
        var notes = new List<Note>();
        var (drift, late, last) = (0.0, 0.0, -1.0);
        foreach (var note in part.Notes)
        {
            // Give all notes of a chord the same timing error. They are recognized by their equal start in the score.
            if (note.Start != last)
            {
                drift = 0.8 * drift + 0.2 * random.Normal();
                late = TimingError(score, part, note) * (1.5 * drift + 0.6 * random.Normal());
                last = note.Start;
            }
            var start = wait + score.TimeOf(note.Start) + late;
            var end = wait + score.TimeOf(note.End) + late;
            notes.Add(note with
            {
                Start = start,
                Length = end - start,
                Force = Math.Clamp(note.Force + Accent(note.Start, score.Metre) + 0.035 * random.Normal(), 0.1, 1),
            });
        }
        if (IsMelodic(part)) AddPauses(score, part, notes);
        notes = Ornaments.Add(score, part, notes);
        ShapePhrases(notes);
        return notes;
    }

    static bool IsMelodic(Part part) => part.Instrument is "flute" or "fiddle" or "shawm";

    /// <summary>Returns the typical timing error, in seconds. It is small for drums, largest for melodies, and larger at a slow tempo.</summary>
    static double TimingError(Score score, Part part, Note note)
        => Math.Sqrt(60 / score.Tempo) * (note.Pitch == 0 ? 0.004 : IsMelodic(part) ? 0.016 : 0.009);

    /// <summary>
    /// If a phrase has lasted four seconds, adds a short pause before the next bar (measure). Wind players breathe there; a fiddle player turns the bow.
    /// </summary>
    static void AddPauses(Score score, Part part, List<Note> notes)
    {
        var (breath, start) = (part.Instrument == "fiddle" ? 0.05 : 0.2, 0.0);
        for (var i = 0; i + 1 < notes.Count; i++)
        {
            if (!notes[i].IsJoined) start = notes[i].Start;
            if (!notes[i + 1].IsJoined || part.Notes[i + 1].Start % score.Metre != 0 || notes[i].End - start < 4) continue;
            notes[i] = notes[i] with { Length = notes[i].Length - Math.Min(breath, notes[i].Length / 3) };
            notes[i + 1] = notes[i + 1] with { IsJoined = false };
        }
    }

    /// <summary>Returns how much the position in the bar (measure) changes the strength of a note. The first beat is the strongest.</summary>
    static double Accent(double beat, int metre) => (beat % metre) switch
    {
        0 => 0.05,
        var position when position == metre / 2.0 => 0.025,
        var position when position % 1 == 0 => 0,
        var position when position % 0.5 == 0 => -0.045,
        _ => -0.07,
    };

    /// <summary>Changes the strength of notes within a phrase, which ends at a pause. High and long notes get stronger, the last note gets weaker.</summary>
    static void ShapePhrases(List<Note> notes)
    {
        for (int first = 0, next; first < notes.Count; first = next)
        {
            next = first + 1;
            while (next < notes.Count && notes[next].IsJoined) next++;
            if (next - first < 3 || notes[first].Pitch == 0) continue;

            var (low, high) = (127.0, 0.0);
            for (var i = first; i < next; i++) (low, high) = (Math.Min(low, notes[i].Pitch), Math.Max(high, notes[i].Pitch));
            for (var i = first; i < next; i++)
            {
                var height = high > low ? (notes[i].Pitch - low) / (high - low) : 0.5;
                var weight = i == next - 1 ? -0.02 : Math.Min(notes[i].Length, 1.6) * 0.04 - 0.03;
                // A phrase gets louder up to its middle, and softer after it.
                var fraction = (notes[i].Start - notes[first].Start) / (notes[next - 1].End - notes[first].Start);
                var arch = 0.09 * (Math.Sin(Math.PI * Math.Pow(fraction, 0.8)) - 0.6);
                notes[i] = notes[i] with { Force = Math.Clamp(notes[i].Force + 0.1 * (height - 0.5) + weight + arch, 0.1, 1) };
            }
        }
    }
}
