/*
 * Turns the text of one scene into a Script whose lines are linked to those that can follow them.
 * Read takes the heading, then ReadBlock and ReadOptions call each other for deeper indents, all
 * moving the one cursor "at" through the written rows. Directions change the running scene or wait
 * in the accompaniment; ReadLine puts both into the next spoken line. Open exits pass from step to
 * step until a line is there to link them to, while jumps to marks are linked last. The cursor and
 * the lists are not reset, so one reader serves for one call of Read.
 */
using System.Text.RegularExpressions;

namespace Baker.Stories;

/// <summary>Reads a scene line by line and keeps track of the stage. What is wrong is told with its line; the reading goes on.</summary>
sealed partial class ScriptReader(SourceFile file, Names names, Action<SourceError> fail)
{
    /// <summary>Spoken from beyond the stage.</summary>
    const string Offstage = "幕後";

    /// <summary>Where so many people stand, from left to right. A is the middle.</summary>
    static readonly string[] spread = ["", "A", "BC", "DAE", "DBCE", "DBACE"];

    /// <summary>
    /// Rows are numbered before blank lines and "#" comments drop out, so faults still name the row
    /// in the file. The indent counts characters, so a tab counts as one, like a space.
    /// </summary>
    readonly (int Row, int Indent, string Text)[] written =
    [
        .. file.ReadText().Split('\n').Select(static (text, i) => (i + 1, text.Length - text.TrimStart().Length, text.Trim()))
            .Where(static line => line.Item3 is not ("" or ['#', ..])),
    ];

    /// <summary>
    /// Exits, marks and Next refer to these lines by index, so lines may only be added at the end.
    /// </summary>
    readonly List<Line> lines = [];
    readonly Dictionary<string, int> marks = [];
    /// <summary>
    /// A jump may name a mark further down, so it waits here until all lines are read.
    /// </summary>
    readonly List<(Exit From, string Mark, int Row)> jumps = [];
    Scene scene = Scene.Empty;
    /// <summary>
    /// Row 0 means that nothing waits for the next spoken line.
    /// </summary>
    Line accompaniment = new() { Row = 0, Who = "" };
    int at;

    public Script Read()
    {
        // An empty script gets an empty heading in row 1, so that the checks below can still
        // report it.
        var (row, _, heading) = written.Length > 0 ? written[at++] : (1, 0, "");
        // "12 Rain at night" gives the number "12" and the title "Rain at night". A single word is
        // the number alone.
        var (number, title) = heading.Split(' ', 2) is [var first, var rest] ? (first, rest.Trim()) : (heading, "");
        if (file.Name != number) Fail(row, $"The file is called {file.Name}, the scene {number}.");
        // Nothing leads to the first line. The exits that come back are dropped, so the lines that
        // end the scene keep an empty Next.
        ReadBlock([], 0);
        if (lines.Count == 0) Fail(row, "Nobody says anything.");
        if (accompaniment.Row > 0) Fail(accompaniment.Row, "This belongs to the next line, and there is none.");
        foreach (var (from, mark, jumpRow) in jumps)
        {
            if (marks.TryGetValue(mark, out var target)) Link([from], target);
            else Fail(jumpRow, $"Nothing is marked {mark}.");
        }
        return new Script(int.TryParse(number, out var read) ? read : 0, title, lines);
    }

    /// <summary>Reads what is indented alike.</summary>
    /// <param name="exits">What leads to its first line.</param>
    /// <returns>What leads on from its end.</returns>
    List<Exit> ReadBlock(List<Exit> exits, int indent)
    {
        // A mark waits here for the next spoken line of this block, because only that line has an
        // index to store.
        string? mark = null;
        Line? last = null;
        // A row with a smaller indent ends the block and stays unread for the caller.
        while (at < written.Length && written[at].Indent >= indent)
        {
            var (row, depth, text) = written[at++];
            if (depth > indent) Fail(row, "This is indented without an option above it.");
            else if (text.StartsWith('@')) (exits, mark) = ReadDirections(text, row, exits, mark);
            else if (text.StartsWith("- "))
            {
                // Gives the row back, because ReadOptions reads all options of the group itself,
                // the first included.
                at--;
                if (last is null) Fail(row, "Options belong directly below the line that they answer.");
                // Without a line above, a throwaway line collects the options, so that the rows
                // below are still read and checked.
                exits = ReadOptions(last ?? new Line { Row = row, Who = "" }, indent);
                last = null;
            }
            else if (ReadLine(text, row, indent) is { } line)
            {
                lines.Add(last = line);
                // Must come before the exits are replaced: everything still open leads to this
                // line, be it the line above or the ends of several answers.
                Link(exits, lines.Count - 1);
                if (mark is not null) marks[mark] = lines.Count - 1;
                (exits, mark) = ([new Exit(lines.Count - 1, 0)], null);
            }
        }
        return exits;
    }

    /// <summary>The options below a line, each with what follows it alone. After that the stage is as it was before.</summary>
    List<Exit> ReadOptions(Line asked, int indent)
    {
        // Both are taken before any answer is read: the index is that of the asked line only while
        // it is the last one.
        var (before, index) = (scene, lines.Count - 1);
        var exits = new List<Exit>();
        while (at < written.Length && written[at].Indent == indent && written[at].Text.StartsWith("- "))
        {
            var (row, _, text) = written[at++];
            asked.Options.Add(text[2..].Trim());
            if (!Measure.FitsOption(asked.Options[^1])) Fail(row, $"An option has at most {Measure.OptionLetters} characters.");
            var first = lines.Count;
            var depth = at < written.Length ? written[at].Indent : 0;
            if (depth > indent) exits.AddRange(ReadBlock([new Exit(index, asked.Options.Count - 1)], depth));
            if (lines.Count == first) Fail(row, "Nobody answers this option.");
            else if (lines[first].Tempers.Count > 0) Fail(row, "The first answer has to come from somebody who is there for certain.");
            // What one answer changes on the stage must not show in the next answer or after the
            // options.
            scene = before;
        }
        if (asked.Options.Count is < 2 or > 3) Fail(asked.Row, "There are two or three options.");
        return exits;
    }

    (List<Exit> Exits, string? Mark) ReadDirections(string text, int row, List<Exit> exits, string? mark)
    {
        // One row can hold several directions, which take effect from left to right.
        foreach (var direction in text.Split('@', StringSplitOptions.RemoveEmptyEntries))
            switch (direction.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            {
                case ["記", var name]: mark = name; break;
                // With no exits left, the next line does not follow from above; only a jump to its
                // mark can reach it.
                case ["完"]: exits = []; break;
                case ["到", var name]:
                    // Each open exit becomes a jump of its own, so after options the ends of all
                    // answers go to the same mark.
                    jumps.AddRange(exits.Select(exit => (exit, name, row)));
                    exits = [];
                    break;
                case ["臺", .. var people]: Place(people, row); break;
                case ["臉", var who, var face]:
                    if (scene.PlaceOf(who) is null) Fail(row, $"{who} is not on the stage.");
                    scene = scene with { Faces = scene.Faces.SetItem(who, Find(Subject.Faces, face, row)) };
                    break;
                // Without a word for the hour, the hour of the previous place is cleared. Two or
                // more words fall through to the fault at the end.
                case ["景", var place, .. var hour] when hour.Length < 2:
                    // The first entry is the place itself; those after it are the people in its
                    // picture.
                    var painted = names.All(Subject.Places, place).Skip(1).ToArray();
                    // A place with painted people clears the stage, so people have to be placed
                    // after this direction, not before it.
                    scene = scene with
                    {
                        Place = Find(Subject.Places, place, row), Hour = hour is [var word] ? Find(Subject.Hours, word, row) : "",
                        Painted = painted, People = painted.Length > 0 ? Scene.Empty.People : scene.People,
                    };
                    break;
                case ["樂", var music]: scene = scene with { Music = Find(Subject.Music, music, row) }; break;
                case ["聲", var sound]: Accompany(row).Sound = Find(Subject.Sounds, sound, row); break;
                case ["圖", var picture]: Accompany(row).Picture = Find(Subject.Pictures, picture, row); break;
                case ["幕", var effect]: Accompany(row).Effect = Find(Subject.Effects, effect, row); break;
                case ["震"]: Accompany(row).Shakes = true; break;
                default: Fail(row, $"There is no direction \"@{direction.Trim()}\"."); break;
            }
        return (exits, mark);
    }

    void Place(string[] people, int row)
    {
        // The index into spread is the number of people, so five is the most. None at all is
        // allowed and empties the stage.
        if (people.Length >= spread.Length)
        {
            Fail(row, "There are five places.");
            return;
        }
        // Starts from an empty stage: whoever is not named again is gone.
        var places = Scene.Empty.People;
        // Three names get "DAE": the first stands on D, the second on A in the middle, the third
        // on E.
        foreach (var (place, who) in spread[people.Length].Zip(people))
        {
            // A dash counts for the spread but leaves its place free.
            if (who == "-") continue;
            if (places.ContainsValue(who)) Fail(row, $"{who} stands in two places.");
            if (!Names.Team.ContainsKey(who) && names.Drawing(who) is null) Fail(row, $"There is no drawing of {who}.");
            places = places.Add(place, who);
        }
        scene = scene with { People = places };
    }

    /// <summary>Somebody speaks: who／the name shown（her manner）：what she says.</summary>
    Line? ReadLine(string text, int row, int indent)
    {
        if (Speech().Match(text) is not { Success: true } speech)
        {
            Fail(row, "Nobody knows who says this: there is no 「：」.");
            return null;
        }
        var who = speech.Groups["who"].Value;
        var manner = speech.Groups["manner"].Value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        // Painted people count as away without the word for it, since they have no place on the
        // stage.
        var isAway = manner.Contains(Offstage) || scene.Painted.Contains(who);
        var line = new Line
        {
            Row = row, Who = who, Place = scene.PlaceOf(who), Text = speech.Groups["text"].Value, Name = speech.Groups["name"] is { Success: true } shown ? shown.Value : who,
            Sound = accompaniment.Sound, Picture = accompaniment.Picture, Effect = accompaniment.Effect, Shakes = accompaniment.Shakes,
        };
        // The directions above belong to this line alone, so the next one starts with none.
        accompaniment = new Line { Row = 0, Who = "" };

        // A face lasts until its owner speaks again. This has to precede Behave, which may set a
        // new one for this line.
        scene = scene with { Faces = scene.Faces.Remove(who) };
        foreach (var word in manner)
            if (word != Offstage) Behave(line, word, isAway);
        if (Names.Team.ContainsKey(who)) ReadTempers(line, indent);
        else
        {
            CheckSpeaker(line, isAway);
            if (line.Text == "") Fail(row, "This line is empty.");
            CheckText(line.Text, row);
        }
        if (scene.Place == "") Fail(row, "Nobody knows where this is: @景.");
        // Stored after Behave, so the new face is included, and before the removal below, so that
        // whoever leaves is still seen in this line.
        line.Scene = scene;
        // Whoever left is gone.
        if (line.Act is ["Move" or "Sink", ..] && line.Place is { } left) scene = scene with { People = scene.People.Remove(left) };
        return line;
    }

    void Behave(Line line, string word, bool isAway)
    {
        var subject = names.Manner(word);
        if (subject is Subject.Faces or Subject.Voices && !names.Has(Subject.People, line.Who)) Fail(line.Row, "Only heroines have faces and voices.");
        switch (subject)
        {
            case Subject.Faces:
                if (isAway) Fail(line.Row, $"Nobody sees {line.Who} make that face.");
                scene = scene with { Faces = scene.Faces.SetItem(line.Who, names.Key(Subject.Faces, word)!) };
                break;
            case Subject.Voices:
                if (line.Sound is not null) Fail(line.Row, "A line has one sound: @聲 or a voice.");
                line.Sound = $"{names.Drawing(line.Who)}_{names.Key(Subject.Voices, word)}";
                break;
            case Subject.Acts:
                if (line.Place is null) Fail(line.Row, $"{line.Who} is not on the stage.");
                line.Act = names.All(Subject.Acts, word);
                break;
            // The size tags become part of the text, which CheckText therefore gets with them.
            case Subject.Loudness: line.Text = $"<size={names.Key(Subject.Loudness, word)}>{line.Text}</size>"; break;
            default: Fail(line.Row, $"\"{word}\" is no face, movement or sound."); break;
        }
    }

    /// <summary>What any of the team might say, a line for each temper.</summary>
    void ReadTempers(Line line, int indent)
    {
        // Takes all deeper rows, wrong ones too, so that ReadBlock does not report them again as
        // stray indents.
        for (; at < written.Length && written[at].Indent > indent; at++)
        {
            var (row, _, text) = written[at];
            if (text.Split('：', 2) is not [var temper, var said] || !Names.Tempers.TryGetValue(temper, out var key)) Fail(row, "This is no temper.");
            else
            {
                line.Tempers[key] = said;
                CheckText(said, row);
            }
        }
        // A temper given twice overwrites its first text and counts once, so the one missing in
        // its stead is noticed here.
        if (line.Tempers.Count != Names.Tempers.Count) Fail(line.Row, $"{line.Who} needs a line for each temper.");
    }

    void CheckSpeaker(Line line, bool isAway)
    {
        var who = line.Who;
        // These speakers need neither a drawing nor a place on the stage.
        if (who is "" or Names.Player || names.Has(Subject.Unseen, who)) return;
        if (names.Drawing(who) is null) Fail(line.Row, $"Who is {who}?");
        else if (line.Place is null && !isAway) Fail(line.Row, $"{who} speaks and is not on the stage. If that is meant: （{Offstage}）.");
        else if (line.Place is not null && isAway) Fail(line.Row, $"{who} stands on the stage.");
    }

    void CheckText(string text, int row)
    {
        if (Measure.FindFault(text) is { } fault) Fail(row, fault);
    }

    Line Accompany(int row)
    {
        // Keeps the row of the first waiting direction, which Read names if no line follows.
        if (accompaniment.Row == 0) accompaniment = new Line { Row = row, Who = "" };
        return accompaniment;
    }

    string Find(Subject subject, string word, int row)
    {
        if (names.Key(subject, word) is { } key) return key;
        Fail(row, $"Nothing of the {subject.ToString().ToLowerInvariant()} is called {word}.");
        // The empty key lets the reading go on after the fault. For a place it also makes ReadLine
        // report that the place is unknown.
        return "";
    }

    void Link(List<Exit> exits, int target)
    {
        // A line without options uses option 0, so its Next holds one entry.
        foreach (var exit in exits) lines[exit.Line].Next[exit.Option] = target;
    }

    /// <summary>
    /// Callers carry on after a fault, so they must leave the cursor and the scene usable.
    /// </summary>
    void Fail(int row, string fault) => fail(new SourceError(file, row, fault));

    /// <summary>
    /// Only the full-width signs divide a line. The first "：" after the optional name and manner
    /// starts the text, and any later one belongs to what is said.
    /// </summary>
    [GeneratedRegex("^(?<who>[^（／：]*)(／(?<name>[^（：]*))?(（(?<manner>[^）]*)）)?：(?<text>.*)$")]
    private static partial Regex Speech();

    /// <summary>The way out of a line; without options the first.</summary>
    readonly record struct Exit(int Line, int Option);
}
