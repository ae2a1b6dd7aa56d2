namespace Baker.Sounds;

/// <summary>What players add by themselves, each in the way of her instrument: little at first, more whenever they come back to a bar.</summary>
static class Ornaments
{
    const double AtFirst = 0.15, Later = 0.45;

    /// <param name="notes">Those of the part, as they are played.</param>
    public static List<Note> Add(Score score, Part part, List<Note> notes)
    {
        var chance = new Chance(score.Name + part.Name + "ornaments");
        var known = new HashSet<(int, int, double, double)>();
        var all = new List<Note>();
        var (before, wasPlain) = (0.0, true);
        foreach (var (written, note) in part.Notes.Zip(notes))
        {
            all.Add(note);
            var rises = !note.Joined || note.Pitch > before;
            before = note.Pitch;
            var wish = known.Add((written.Place.Row, written.Place.Bar, written.Start % score.Metre, written.Pitch)) ? AtFirst : Later;
            // Two in a row would be too much.
            wasPlain = !wasPlain || (chance.Even() + 1) / 2 > wish || note.Grace != 0 || note.Slide != 0 || note.Rolled;
            if (wasPlain) continue;
            var isAlone = part.Notes.Count(other => other.Start == written.Start) == 1;
            switch (part.Instrument)
            {
                case "flute" or "shawm" when note.Length > 0.45: all[^1] = note with { Grace = StepAbove(score, written) }; break;
                case "fiddle" when rises && note.Length > 0.4: all[^1] = note with { Slide = -2 }; break;
                case "lute" when isAlone && note.Length > 1.1 && note.Force > 0.6: all[^1] = note with { Rolled = true }; break;
                // The left hand presses a held string up to its tone, or the thumb takes the lower one along.
                case "zither" when isAlone && rises && note.Length > 0.9: all[^1] = note with { Slide = -2 }; break;
                case "zither" when isAlone && note.Length > 0.5: all.Add(note with { Pitch = note.Pitch - 12, Force = note.Force - 0.12 }); break;
            }
        }
        return all;
    }

    /// <summary>Semitones to the next step of the section that does not rub.</summary>
    static int StepAbove(Score score, Note note)
    {
        var steps = score.Modes.Last(mode => mode.Start <= note.Start).Steps;
        return Enumerable.Range(2, 3).First(span => span == 4 || (steps >> ((int)note.Pitch + span) % 12 & 1) != 0);
    }
}
