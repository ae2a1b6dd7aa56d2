namespace Baker.Sounds;

/// <summary>Reports notes that are not in the scale of their section, and dissonant intervals.</summary>
static class Harmony
{
    static readonly string[] names = ["C", "Db", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];
    static readonly int[] dissonances = [1, 6, 11];

    public static void Check(SourceFile file, Score score)
    {
        var errors = new List<SourceError>();
        var sounding = score.Parts
            .SelectMany(part => part.Notes.Where(note => note.Pitch > 0).Select(note => (part, note, FadedAt(score, part, note))))
            .OrderBy(item => item.note.Start).ToList();

        for (var i = 0; i < sounding.Count; i++)
        {
            var (part, note, end) = sounding[i];
            if ((score.Scales.Last(mode => mode.Start <= note.Start).Steps >> (int)note.Pitch % 12 & 1) == 0)
                Report(note, $"{part.Name} plays {Name(note)}, which is not in the scale of this section");
            for (var j = i + 1; j < sounding.Count && sounding[j].note.Start < end; j++)
            {
                var (otherPart, other, otherEnd) = sounding[j];
                if (Math.Min(end, otherEnd) - other.Start < 0.2) continue;
                var span = (int)Math.Abs(note.Pitch - other.Pitch);
                if (dissonances.Contains(span % 12) && !score.Allowed.Contains(span % 12 == 1 ? span : span % 12))
                    Report(other, $"{otherPart.Name} plays {Name(other)} while {part.Name} plays {Name(note)}. This is dissonant; a line \"allow {span}\" permits it");
            }
        }
        if (errors.Count > 0) throw new AggregateException(errors);

        void Report(Note note, string what) => errors.Add(new SourceError(file, note.Place.Row, $"Bar {note.Place.Bar}: {what}."));
    }

    /// <summary>
    /// Returns the beat at which a note becomes inaudible. Strings of a zither and struck metal ring for 0.7 seconds after the end of the note.
    /// </summary>
    static double FadedAt(Score score, Part part, Note note)
        => note.End + (part.Instrument is "zither" or "bell" or "chime" ? 0.7 * score.Tempo / 60 : 0);

    static string Name(Note note) => names[(int)note.Pitch % 12] + ((int)note.Pitch / 12 - 1);
}
