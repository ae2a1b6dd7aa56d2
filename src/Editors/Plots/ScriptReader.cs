namespace Kelto.Editors.Plots;

/// <summary>Parses the script of a scene. It reports each error with its row and continues.</summary>
public sealed class ScriptReader
{
    readonly Action<int, string> fail;
    readonly Stage stage;
    readonly string[] rows;
    readonly (int Row, int Indent, string Text)[] written;
    readonly List<Line> lines = [];
    readonly Dictionary<string, int> marks = [];
    readonly List<(Exit From, string Mark, int Row)> jumps = [];
    int at, passed;

    ScriptReader(string text, Names names, Action<int, string> fail)
    {
        this.fail = fail;
        stage = new Stage(names, fail);
        rows = text.Split('\n');
        written = [.. rows.Select(static (row, i) => (i + 1, row.Length - row.TrimStart().Length, row.Trim())).Where(static row => row.Item3 is not ("" or ['#', ..]))];
    }

    /// <param name="name">File name without extension, which is the number of the scene.</param>
    public static Script Read(string name, string text, Names names, Action<int, string> fail) => new ScriptReader(text, names, fail).Read(name);

    Script Read(string name)
    {
        var (row, _, heading) = written.Length > 0 ? written[at++] : (1, 0, "");
        passed = row;
        var (number, title) = heading.Split(' ', 2) is [var first, var rest] ? (first, rest.Trim()) : (heading, "");
        if (name != number) fail(row, $"第一行寫的劇情編號是「{number}」，檔名卻是「{name}」。兩個要一樣。");
        ReadBlock([], 0);
        if (lines.Count == 0) fail(row, "這個劇情還沒有對話。");
        if (stage.Waiting > 0) fail(stage.Waiting, "這個指示屬於下一句，可是後面沒有對話了。請刪掉它，或加一句。");
        foreach (var (from, mark, jumpRow) in jumps)
        {
            lines[from.Line].Jumps = true;
            if (marks.TryGetValue(mark, out var target)) Link([from], target);
            else fail(jumpRow, $"找不到「@記 {mark}」，所以「@到 {mark}」沒有地方可去。");
        }
        foreach (var line in lines)
            if (line.Next.Keys.Where(static (option, i) => option != i).Any()) fail(line.Row, "前面的選項沒有接下一句，後面的卻有。請先接前面的。");
        return new Script(int.TryParse(number, out var read) ? read : 0, title, lines, rows, passed);
    }

    /// <summary>Reads a block of rows with the same indentation.</summary>
    /// <param name="exits">Links that do not have a target yet. They will lead to the first line of the block.</param>
    /// <returns>Links from the end of the block, which will lead to the next line after it.</returns>
    List<Exit> ReadBlock(List<Exit> exits, int indent)
    {
        string? mark = null;
        Line? last = null, asked = null;
        while (at < written.Length && written[at].Indent >= indent)
        {
            var (row, depth, text) = written[at++];
            if (depth > indent) fail(row, "這一行縮排了，可是上面沒有選項。");
            else if (text.StartsWith('@')) (exits, mark) = ReadDirections(text, row, exits, mark);
            else if (text is "-" || text.StartsWith("- "))
            {
                at--;
                if (last is null) fail(row, "選項要直接寫在它回答的那一句下面。");
                asked = last ?? new Line { Row = row };
                exits = ReadOptions(asked, indent);
                last = null;
            }
            else if (ReadLine(text, row, indent) is { } line)
            {
                lines.Add(last = line);
                Link(exits, lines.Count - 1);
                asked?.After = lines.Count - 1;
                if (mark is not null) marks[line.Mark = mark] = lines.Count - 1;
                (exits, mark, asked) = ([new Exit(lines.Count - 1, 0)], null, null);
            }
        }
        return exits;
    }

    /// <summary>Reads the options below a line, each with its indented lines. Afterwards, the scene has the same state as before the options.</summary>
    List<Exit> ReadOptions(Line asked, int indent)
    {
        // Without a line above them, the options are an error and lead nowhere.
        var (before, index) = (stage.Scene, lines.IndexOf(asked));
        var exits = new List<Exit>();
        while (at < written.Length && written[at].Indent == indent && written[at].Text is ['-'] or ['-', ' ', ..])
        {
            var (row, _, text) = written[at++];
            asked.Options.Add(ReadOption(text[1..].Trim(), row));
            var (first, began) = (lines.Count, at);
            var depth = at < written.Length ? written[at].Indent : 0;
            if (depth > indent) exits.AddRange(ReadBlock(index < 0 ? [] : [new Exit(index, asked.Options.Count - 1)], depth));
            // An option can also contain only a jump or the end of the scene, so count the rows that were read, not the lines.
            if (at == began) fail(row, "選了這個選項之後沒有下文。請在下面寫一句，或寫 @完。");
            else if (lines.Count > first && lines[first].Tempers.Count > 0)
                fail(row, "選項後的第一句不能依隊員的性格變化。請先加一句固定的話。");
            stage.Scene = before;
        }
        if (asked.Options.Count > 3) fail(asked.Row, "選項最多三個。");
        return exits;
    }

    Option ReadOption(string text, int row)
    {
        var favour = 0;
        if (text.Split("@情") is [var said, var number])
        {
            if (!int.TryParse(number, out favour)) fail(row, $"好感度「{number.Trim()}」不是整數。");
            text = said.Trim();
        }
        if (text == "") fail(row, "這個選項還沒有字。");
        if (!Measure.FitsOption(text)) fail(row, $"選項太長了，最多 {Measure.OptionLetters} 個字。");
        return new Option(text, favour, Pass(row, row));
    }

    (List<Exit> Exits, string? Mark) ReadDirections(string text, int row, List<Exit> exits, string? mark)
    {
        foreach (var direction in text.Split('@', StringSplitOptions.RemoveEmptyEntries))
            switch (direction.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            {
                case ["記", var name]: mark = name; break;
                case ["完"]: exits = []; break;
                case ["到", var name]:
                    jumps.AddRange(exits.Select(exit => (exit, name, row)));
                    exits = [];
                    break;
                case var words:
                    if (!stage.Direct(words, row)) fail(row, $"沒有「@{direction.Trim()}」這種指示。");
                    break;
            }
        return (exits, mark);
    }

    Line? ReadLine(string text, int row, int indent)
    {
        var below = new List<(int, string)>();
        // Only a speaker without a text can have indented rows below: one text for each personality.
        for (; text.EndsWith('：') && at < written.Length && written[at].Indent > indent; at++) below.Add((written[at].Row, written[at].Text));
        var line = stage.Speak(text, row, below);
        line?.Rows = Pass(row, at > 0 ? written[at - 1].Row : row);
        return line;
    }

    Passage Pass(int row, int end)
    {
        var passage = new Passage(passed, row - 1, end);
        passed = end;
        return passage;
    }

    void Link(List<Exit> exits, int target)
    {
        foreach (var exit in exits) lines[exit.Line].Next[exit.Option] = target;
    }

    /// <summary>A link without a target yet: index of the line and of its option. The option is 0 if the line has none.</summary>
    readonly record struct Exit(int Line, int Option);
}
