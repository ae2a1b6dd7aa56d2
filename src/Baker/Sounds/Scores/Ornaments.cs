namespace Baker.Sounds;

/// <summary>
/// Adds ornaments, such as grace notes and slides, as players of each instrument improvise them: few at first, more when a bar (measure) is repeated.
/// </summary>
static class Ornaments
{
    /// <summary>Probability that a note gets an ornament when its bar (measure of the music) is played for the first time.</summary>
    const double FirstTimeChance = 0.15;

    /// <summary>Probability that a note gets an ornament when its bar (measure of the music) is repeated.</summary>
    const double RepeatChance = 0.45;

    /// <summary>Returns the notes of one instrument with additional ornaments.</summary>
    /// <param name="notes">The notes with their start and length in seconds, after the performer has changed their timing.</param>
    public static List<Note> Add(Score score, Part part, List<Note> notes)
    {
        var random = new RepeatableRandom(score.Name + part.Name + "ornaments");
        var knownNotes = new HashSet<(int, int, double, double)>();
        var all = new List<Note>();
        var (before, wasPlain) = (0.0, true);
        foreach (var (written, note) in part.Notes.Zip(notes))
        {
            all.Add(note);
            var rises = !note.IsJoined || note.Pitch > before;
            before = note.Pitch;
            var chance = knownNotes.Add((written.Place.Row, written.Place.Bar, written.Start % score.Metre, written.Pitch)) ? FirstTimeChance : RepeatChance;
            // Never add ornaments to two notes in a row, which would be too much.
            wasPlain = !wasPlain || (random.Uniform() + 1) / 2 > chance || note.Grace != 0 || note.Slide != 0 || note.IsRolled;
            if (wasPlain) continue;
            var isAlone = part.Notes.Count(other => other.Start == written.Start) == 1;
            switch (part.Instrument)
            {
                case "flute" or "shawm" when note.Length > 0.45: all[^1] = note with { Grace = IntervalAbove(score, written) }; break;
                case "fiddle" when rises && note.Length > 0.4: all[^1] = note with { Slide = -2 }; break;
                case "lute" when isAlone && note.Length > 1.1 && note.Force > 0.6: all[^1] = note with { IsRolled = true }; break;
                // On the zither, let the pitch slide up to the note, or add the note one octave below.
                case "zither" when isAlone && rises && note.Length > 0.9: all[^1] = note with { Slide = -2 }; break;
                case "zither" when isAlone && note.Length > 0.5: all.Add(note with { Pitch = note.Pitch - 12, Force = note.Force - 0.12 }); break;
            }
        }
        return all;
    }

    /// <summary>
    /// Returns the interval from a note to the next higher note in the scale of the section, in semitones. It is at least 2, because an interval of 1 is
    /// dissonant.
    /// </summary>
    static int IntervalAbove(Score score, Note note)
    {
        var steps = score.Scales.Last(mode => mode.Start <= note.Start).Steps;
        return Enumerable.Range(2, 3).First(span => span == 4 || (steps >> ((int)note.Pitch + span) % 12 & 1) != 0);
    }
}
