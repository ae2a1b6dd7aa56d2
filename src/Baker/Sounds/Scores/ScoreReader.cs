/*
 * Turns the text of a score file into a Score whose parts hold their notes with start and length
 * in beats. Read passes each line to ReadLine, which changes a setting, adds a part, opens a
 * section or lets ReadBars and ReadBeat collect notes, timed from the start of the current
 * section. After the last line, JoinSections copies them into the parts in the order of "play", so
 * that line may stand anywhere. The metre, parts and default key and scale must come above the
 * lines that use them. The field row tells ErrorWith which line to report.
 */
using System.Globalization;

namespace Baker.Sounds;

/// <summary>Reads a score from its text file. Errors are reported with file and line.</summary>
sealed class ScoreReader
{
    /// <summary>
    /// Semitones from the key note up to the digits 1 to 7.
    /// </summary>
    static readonly int[] major = [0, 2, 4, 5, 7, 9, 11];
    static readonly Dictionary<string, double> forces = new()
    {
        ["pp"] = 0.32, ["p"] = 0.44, ["mp"] = 0.55, ["mf"] = 0.65, ["f"] = 0.78, ["ff"] = 0.92,
    };

    /// <summary>
    /// Steps has one bit per semitone, counted from Do, not from C. Of Do, only the remainder by 12
    /// matters.
    /// </summary>
    sealed record Section(int Do, int Steps, Dictionary<Part, Line> Lines);

    /// <summary>
    /// Collects the notes of one part in one section. Several text lines of the same part continue
    /// it, so force and an open swell carry over from one to the next.
    /// </summary>
    sealed class Line(int row)
    {
        public int Row => row;
        public List<Note> Notes { get; } = [];
        public double Beats;
        public double Force = forces["mf"];
        /// <summary>
        /// Index of the first note after "&lt;" or "&gt;", or -1 if no swell is open.
        /// </summary>
        public int Swell = -1;
    }

    readonly SourceFile file;
    readonly Score score;
    readonly Dictionary<string, Section> sections = [];
    string[] order = [];
    int orderRow;
    int key = 60;
    int steps = Steps("1 2 3 5 6".Split(' '));
    Section? section;
    int row;

    ScoreReader(SourceFile file)
    {
        this.file = file;
        score = new Score(file.Name);
    }

    public static Score Read(SourceFile file)
    {
        var reader = new ScoreReader(file);
        foreach (var line in file.ReadText().Split('\n'))
        {
            reader.row++;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            try
            {
                reader.ReadLine(words);
            }
            catch (ArgumentException problem)
            {
                throw reader.ErrorWith(problem.Message);
            }
            catch (IndexOutOfRangeException)
            {
                // The reading methods index words and characters without checking their number
                // first. A line with only "tempo", or a word that breaks off after "(", ends up
                // here.
                throw reader.ErrorWith("This line is incomplete.");
            }
        }
        reader.JoinSections();
        return reader.score;
    }

    void ReadLine(string[] words)
    {
        switch (words[0])
        {
            case "tempo": score.Tempo = Number(words[1]); break;
            case "metre": score.Metre = (int)Number(words[1]); break;
            case "swing": score.Swing = Number(words[1]); break;
            case "sway": score.Rubato = Number(words[1]); break;
            case "loud": score.LoudnessOffset = Number(words[1]); break;
            case "once": score.PlaysOnce = true; break;
            case "do": key = Key(words[1]); break;
            case "notes": steps = Steps(words[1..]); break;
            case "allow": score.Allowed.UnionWith(words[1..].Select(word => (int)Number(word))); break;
            case "play": (order, orderRow) = (words[1..], row); break;
            case "part": score.Parts.Add(ReadPart(words)); break;
            case var name when name[0] == '[': OpenSection(string.Join(' ', words).Trim('[', ']').Split(' ')); break;
            default: ReadBars(words); break;
        }
    }

    Part ReadPart(string[] words)
    {
        if (words.Length < 4) throw ErrorWith("A part needs a name, an instrument and an octave, for example \"part flute flute 4\".");
        // The instrument itself is not needed yet. If the call throws an ArgumentException, Read
        // reports it with this line.
        Orchestra.Find(words[2]);
        var part = new Part(words[1], words[2], (int)Number(words[3]));
        for (var i = 4; i + 1 < words.Length; i += 2)
        {
            var value = Number(words[i + 1]);
            switch (words[i])
            {
                case "level": part.Level = value; break;
                case "pan": part.Pan = value; break;
                case "room": part.Room = value; break;
                case "hall": part.Hall = value; break;
                default: throw ErrorWith($"Unknown word \"{words[i]}\".");
            }
        }
        return part;
    }

    /// <summary>
    /// Starts a section from a line such as "[name]", "[name do G]" or "[name notes 1 2 3 4 5 6]". The word after "do" is the key; the numbers after "notes"
    /// are the scale.
    /// </summary>
    void OpenSection(string[] words)
    {
        var (sectionKey, sectionSteps) = (key, steps);
        for (var i = 1; i < words.Length; i++)
        {
            if (words[i] == "do") sectionKey = Key(words[++i]);
            else if (words[i] == "notes")
            {
                // The scale takes all remaining words, so "do" must come before "notes".
                sectionSteps = Steps(words[(i + 1)..]);
                break;
            }
            else throw ErrorWith($"Unknown word \"{words[i]}\".");
        }
        // A later section with the same name replaces the earlier one completely.
        sections[words[0]] = section = new Section(sectionKey, sectionSteps, []);
    }

    void ReadBars(string[] words)
    {
        var part = score.Parts.Find(part => part.Name == words[0]) ?? throw ErrorWith($"There is no part \"{words[0]}\". Add a line \"part {words[0]} …\" above.");
        if (section is null) throw ErrorWith("These notes are outside of a section. Start one with \"[name]\".");
        if (!section.Lines.TryGetValue(part, out var line)) section.Lines[part] = line = new Line(row);

        foreach (var bar in string.Join(' ', words[1..]).Split('|').Where(bar => bar.Trim() != ""))
        {
            var start = line.Beats;
            if (bar.Trim() == "%")
            {
                // Copies the notes of the last bar. The list must be complete before AddRange
                // changes its source. The copies keep their Place, by which Ornaments recognizes a
                // repeated bar.
                var last = line.Notes.Where(note => note.Start >= start - score.Metre).ToList();
                line.Notes.AddRange(last.Select(note => note with { Start = note.Start + score.Metre }));
                line.Beats += score.Metre;
                continue;
            }
            foreach (var word in bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (forces.TryGetValue(word, out var next))
                {
                    // The new force is the goal of the open swell, so it alone decides between
                    // louder and softer; "<" and ">" do the same. This must run while line.Force
                    // still holds the old value.
                    if (line.Swell >= 0) ApplyCrescendo(line, next);
                    (line.Force, line.Swell) = (next, -1);
                }
                else if (word is "<" or ">") line.Swell = line.Notes.Count;
                else ReadBeat(word, line, part);
            }
            // A bar that contains only force signs adds no beats and is accepted.
            if (line.Beats > start && Math.Abs(line.Beats - start - score.Metre) > 0.01) throw ErrorWith($"A bar has {line.Beats - start} beats instead of {score.Metre}:{bar}");
        }
    }

    static void ApplyCrescendo(Line line, double force)
    {
        if (line.Swell >= line.Notes.Count) return;
        var start = line.Notes[line.Swell].Start;
        for (var i = line.Swell; i < line.Notes.Count; i++)
        {
            var note = line.Notes[i];
            // The goal is reached at the current end of the line, not at the last note. From 0.55
            // to 0.78 over four beats, notes on each beat gain 0, 0.0575, 0.115 and 0.1725.
            // Accents remain, because the gain is added to each note's own force.
            var fraction = (note.Start - start) / (line.Beats - start);
            line.Notes[i] = note with { Force = note.Force + (force - line.Force) * fraction };
        }
    }

    /// <summary>Reads one word of a score, which lasts one beat. If the word has several signs, each sign gets an equal part of the beat.</summary>
    void ReadBeat(string word, Line line, Part part)
    {
        // One entry for each equal share of the beat: a list with the notes struck together, an
        // empty list for a rest, or null to hold what sounds before.
        var signs = new List<List<Note>?>();
        var plain = new Note(0, 0) { Force = line.Force, Place = (row, (int)(line.Beats / score.Metre) + 1) };
        // Signs before a note, such as "!" or "/", gather here and are dropped after it. In a
        // chord they last until "]", so they also apply to the notes that follow.
        var model = plain;
        var chord = false;
        for (var i = 0; i < word.Length; i++)
        {
            switch (word[i])
            {
                case '.': signs.Add([]); break;
                case '-': signs.Add(null); break;
                case '!': model = model with { Force = Math.Min(1, line.Force + 0.12) }; break;
                case '/': model = model with { Slide = -2 }; break;
                case '\\': model = model with { Slide = 2 }; break;
                // Stands after the note or chord that it changes. After "-" or at the start of a
                // word, it falls through to the default case and is reported as an unreadable
                // note.
                case '*' when signs is [.., { } last]: signs[^1] = last.ConvertAll(note => note with { IsRolled = true }); break;
                case '[': chord = true; signs.Add([]); break;
                case ']': chord = false; model = plain; break;
                case '(':
                    i++;
                    // Holds the MIDI number of the grace note for now; the main note turns it into
                    // an interval. With 1 at 60, "(2)1" gives 62 - 60 = 2. Pitch stops on the last
                    // character of the note, so the next step moves to ")".
                    model = model with { Grace = Pitch(word, ref i, part) };
                    i++;
                    break;
                case 'x' or 'o':
                    // Pitch stays 0, which marks a drum.
                    signs.Add([model with { IsAtEdge = word[i] == 'o' }]);
                    model = plain;
                    break;
                default:
                    var pitch = Pitch(word, ref i, part);
                    var note = model with { Pitch = pitch, Grace = model.Grace == 0 ? 0 : model.Grace - pitch };
                    if (chord) signs[^1]!.Add(note);
                    else
                    {
                        signs.Add([note]);
                        model = plain;
                    }
                    break;
            }
        }

        // In "1-3", each sign gets a third: the 1 lasts two thirds, and the 3 starts after them.
        var share = 1.0 / signs.Count;
        for (var i = 0; i < signs.Count; i++)
        {
            var start = line.Beats + i * share;
            if (signs[i] is { } struck)
            {
                // Found once before adding, so that all notes of a chord get the same value. The
                // tolerance absorbs rounding errors of shares such as 1/3.
                var joined = line.Notes.Count > 0 && Math.Abs(line.Notes[^1].End - start) < 1e-6;
                line.Notes.AddRange(struck.Select(note => note with { Start = start, Length = share, IsJoined = joined }));
                continue;
            }
            // Goes back over all notes that end here, so a whole chord is held, even across a bar
            // line. After a rest no note matches, and the silence goes on.
            for (var j = line.Notes.Count - 1; j >= 0 && Math.Abs(line.Notes[j].End - start) < 1e-6; j--)
                line.Notes[j] = line.Notes[j] with { Length = line.Notes[j].Length + share };
        }
        line.Beats += 1;
    }

    /// <summary>
    /// Reads a note and returns its MIDI number. A note is a digit from 1 to 7. "b" or "#" before it changes it by a semitone, "'" or "," after it by an
    /// octave.
    /// </summary>
    int Pitch(string word, ref int i, Part part)
    {
        var shift = 0;
        for (; word[i] is 'b' or '#'; i++) shift += word[i] == '#' ? 1 : -1;
        if (word[i] is < '1' or > '7') throw ErrorWith($"Cannot read the note \"{word}\".");
        // MIDI number 60 is the C of octave 4, hence the added octave. In G with octave 4, "3"
        // gives 7 + 60 + 4 = 71.
        var pitch = section!.Do % 12 + 12 * (part.Octave + 1) + major[word[i] - '1'] + shift;
        for (; i + 1 < word.Length && word[i + 1] is '\'' or ','; i++) pitch += word[i + 1] == ',' ? -12 : 12;
        return pitch;
    }

    /// <summary>
    /// Puts the sections one after the other, in the order of the line "play". If the notes of a part are shorter than the section, they are repeated.
    /// </summary>
    void JoinSections()
    {
        row = orderRow;
        if (order.Length == 0) throw ErrorWith("A score needs the order of its sections, for example \"play verse chorus\".");
        foreach (var word in order)
        {
            // The loop over the parts below moves row to their lines, so it is set back for errors
            // in the next word.
            row = orderRow;
            // "verse@A" plays the section in A. Key never returns less than 11, so -1 can mean
            // that the key stays.
            var (name, key) = word.Split('@') is [var first, var other] ? (first, Key(other)) : (word, -1);
            if (!sections.TryGetValue(name, out var next)) throw ErrorWith($"There is no section \"{name}\".");
            if (next.Lines.Count == 0) throw ErrorWith($"The section \"{name}\" has no notes.");
            // The notes can reach the new key by moving up or down. Choose the direction in which they move less.
            var higher = key < 0 ? 0 : ((key - next.Do) % 12 + 18) % 12 - 6;
            var beats = next.Lines.Values.Max(line => line.Beats);
            // The scale moves with the notes. From C to A, higher is (9 + 18) % 12 - 6 = -3, and
            // the scale then starts at semitone 9. Ornaments needs these entries in ascending
            // order of their start.
            score.Scales.Add((score.Beats, RotateScale(next.Steps, next.Do + higher + 12)));
            foreach (var (part, line) in next.Lines)
            {
                row = line.Row;
                // A line without beats fails here too, because the remainder is NaN. In the loop
                // below, it would never reach the end.
                if (beats % line.Beats != 0) throw ErrorWith($"The part \"{part.Name}\" has {line.Beats} beats in the section \"{name}\". They cannot be repeated to fill its {beats} beats.");
                // The first note of a line is never joined, so each repetition starts a new phrase
                // for Performer. Drums keep pitch 0 in every key.
                for (var at = 0.0; at < beats; at += line.Beats)
                    part.Notes.AddRange(line.Notes.Select(note => note with { Start = score.Beats + at + note.Start, Pitch = note.Pitch == 0 ? 0 : note.Pitch + higher }));
            }
            score.Beats += beats;
        }
    }

    /// <summary>
    /// Returns the scale as bits above the key note: "1 3 5" sets bits 0, 4 and 7.
    /// </summary>
    static int Steps(string[] words)
    {
        var steps = 0;
        foreach (var word in words)
        {
            var shift = word[0] == 'b' ? -1 : word[0] == '#' ? 1 : 0;
            steps |= 1 << (major[word[^1] - '1'] + shift);
        }
        return steps;
    }

    /// <summary>
    /// Turns bits counted from the key into bits counted from C, as Ornaments looks them up by MIDI
    /// number. Bits pushed past 11 come back at 0: in G, bits 0, 4 and 7 become 7, 11 and 2.
    /// </summary>
    static int RotateScale(int steps, int key) => (steps << key % 12 | steps >> 12 - key % 12) & 0xfff;

    /// <summary>
    /// The position in the text is the number of semitones above C. Adding 12 keeps "Cb" positive,
    /// at 11.
    /// </summary>
    int Key(string word) => word is [>= 'A' and <= 'G', .. "" or "b" or "#"]
        ? "C D EF G A B".IndexOf(word[0]) + (word[1..] switch { "b" => -1, "#" => 1, _ => 0 }) + 12
        : throw ErrorWith($"There is no key \"{word}\". Use C, D, E, F, G, A or B. A \"b\" or \"#\" can follow.");

    /// <summary>
    /// Expects a decimal point, whatever the language of the system.
    /// </summary>
    double Number(string word)
        => double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw ErrorWith($"\"{word}\" is not a number.");

    SourceError ErrorWith(string message) => new(file, row, message);
}
