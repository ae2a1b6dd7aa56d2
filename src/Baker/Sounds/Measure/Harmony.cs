namespace Baker.Sounds;

/// <summary>Finds notes that a piece does not allow and notes that rub against each other.</summary>
static class Harmony
{
    static readonly string[] names = ["C", "Db", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];
    static readonly int[] rubbing = [1, 6, 11];

    public static void Check(SourceFile file, Score score)
    {
        var errors = new List<SourceError>();
        var sounding = score.Parts
            .SelectMany(part => part.Notes.Where(note => note.Pitch > 0).Select(note => (part, note, End(score, part, note))))
            .OrderBy(item => item.note.Start).ToList();

        for (var i = 0; i < sounding.Count; i++)
        {
            var (part, note, end) = sounding[i];
            if ((score.Modes.Last(mode => mode.Start <= note.Start).Steps >> (int)note.Pitch % 12 & 1) == 0)
                Report(note, $"{part.Name} plays {Name(note)}, which the section does not have");
            for (var j = i + 1; j < sounding.Count && sounding[j].note.Start < end; j++)
            {
                var (otherPart, other, otherEnd) = sounding[j];
                if (Math.Min(end, otherEnd) - other.Start < 0.2) continue;
                var span = (int)Math.Abs(note.Pitch - other.Pitch);
                if (rubbing.Contains(span % 12) && !score.Allowed.Contains(span % 12 == 1 ? span : span % 12))
                    Report(other, $"{otherPart.Name} plays {Name(other)} against the {Name(note)} of {part.Name}; \"allow {span}\" permits it");
            }
        }
        if (errors.Count > 0) throw new AggregateException(errors);

        void Report(Note note, string what) => errors.Add(new SourceError(file, note.Place.Row, $"In bar {note.Place.Bar} {what}."));
    }

    /// <summary>The strings of the zither and struck metal are heard for a while after their note.</summary>
    static double End(Score score, Part part, Note note)
        => note.End + (part.Instrument is "zither" or "bell" or "chime" ? 0.7 * score.Tempo / 60 : 0);

    static string Name(Note note) => names[(int)note.Pitch % 12] + ((int)note.Pitch / 12 - 1);
}
