namespace Kelto.Editors.Plots;

/// <summary>
/// Writes a plot as a script. Rows of the previous script, including remarks, stay unchanged if they still describe the same line. To find out, the writer
/// parses them again.
/// </summary>
sealed class ScriptWriter
{
    const string Jump = "到", Mark = "記", Stop = "完";

    readonly StoryPlot plot;
    readonly Func<int, Words?> find;
    readonly Script? script;
    readonly Dictionary<Pharagraphs, Line> old;
    readonly Names names;
    readonly List<Pharagraphs> nodes;
    readonly List<Piece> pieces;
    readonly Dictionary<int, string> marks = [];
    readonly Dictionary<int, Scene> after = [];
    readonly LinePositions places = new();
    readonly Dictionary<int, int> order = [];
    readonly List<string> rows = [];
    readonly List<(int Depth, string Text)> turns = [];
    readonly string step;
    readonly Dictionary<int, Scene> asked = [];
    Scene scene = Scene.Empty;
    int depth;

    ScriptWriter(StoryPlot plot, Func<int, Words?> find, Script? script, Dictionary<Pharagraphs, Line> old, Names names)
    {
        (this.plot, this.find, this.script, this.old, this.names, nodes) = (plot, find, script, old, names, plot.Menu.plotParagraphs);
        var now = nodes.Index().Where(node => old.ContainsKey(node.Item)).ToDictionary(node => old[node.Item], static node => node.Index);
        pieces = Layout.Of(nodes, script, i => old.GetValueOrDefault(nodes[i]), line => now.GetValueOrDefault(line, -1));
        step = new string(' ', script?.Rows.Where(static row => row.Trim() != "").Select(static row => row.Length - row.TrimStart().Length)
            .Where(static indent => indent > 0).DefaultIfEmpty(2).Min() ?? 2);
        MarkTargets();
    }

    /// <param name="find">Returns a text by its number; null if there is none.</param>
    /// <param name="script">The previous script; null for a new scene.</param>
    /// <param name="old">Line of the previous script for each node that was read from it.</param>
    /// <param name="order">Receives the index of the node that each line of the new script describes.</param>
    public static string Write(StoryPlot plot, Func<int, Words?> find, Script? script, Dictionary<Pharagraphs, Line> old, Names names, out List<int> order)
    {
        var writer = new ScriptWriter(plot, find, script, old, names);
        order = [.. writer.pieces.Where(static piece => piece.Kind == PieceKind.Line).Select(static piece => piece.Node)];
        return writer.Write();
    }

    string Write()
    {
        WriteHeading();
        foreach (var piece in pieces)
            switch (piece.Kind)
            {
                case PieceKind.Turn: turns.Add((piece.Depth, piece.Node == Layout.End ? Stop : $"{Jump} {marks[piece.Node]}")); break;
                case PieceKind.Answer: WriteAnswer(piece); break;
                default: WriteLine(piece); break;
            }
        WriteGap(script is null ? [""] : script.Rows[script.End..], [], null, 0);
        return string.Join('\n', rows);
    }

    void MarkTargets()
    {
        var number = 0;
        foreach (var (i, node) in nodes.Index())
            if (old.GetValueOrDefault(node)?.Mark is { } mark) marks.TryAdd(i, mark);
        foreach (var piece in pieces.Where(static piece => piece is { Kind: PieceKind.Turn, Node: not Layout.End }))
        {
            if (marks.ContainsKey(piece.Node)) continue;
            do number++; while (marks.ContainsValue($"段{number}"));
            marks[piece.Node] = $"段{number}";
        }
    }

    void WriteHeading()
    {
        var heading = $"{plot.Menu.plotNumber} {find(plot.Menu.plotTitleID)?.Text}".TrimEnd();
        if (script is null)
        {
            rows.AddRange(heading, "");
            return;
        }
        rows.AddRange(script.Rows[..(script.Lines is [var first, ..] ? first.Rows.Begin : script.End)]);
        if (script.Number != plot.Menu.plotNumber || script.Title != (find(plot.Menu.plotTitleID)?.Text ?? "")) rows[^1] = heading;
    }

    void WriteAnswer(Piece piece)
    {
        var node = nodes[piece.Node];
        var letter = "ABC"[piece.Answer];
        var text = find(node.Get<int>($"option{letter}ID"))?.Text ?? "";
        var favour = node.Get<int>($"favorability{letter}");
        var written = old.GetValueOrDefault(node)?.Options.ElementAtOrDefault(piece.Answer);
        WriteGap(written is null ? [] : script!.Rows[written.Rows.Begin..written.Rows.Speech], [], null, piece.Depth);
        if (written?.Text == text && written.Favour == favour) Add(script!.Rows[written.Rows.Speech], piece.Depth);
        else Add($"- {text}{(favour == 0 ? "" : $" @情 {favour}")}".TrimEnd(), piece.Depth);
        scene = asked[piece.Depth] = after[piece.Node];
        depth = piece.Depth + 1;
    }

    void WriteLine(Piece piece)
    {
        // This line comes after a group of options. The scene has the same state as before the first option.
        if (piece.Depth < depth) scene = asked[piece.Depth];
        depth = piece.Depth;
        var meaning = FindMeaning(piece.Node);
        var (written, mark) = (old.GetValueOrDefault(nodes[piece.Node]), marks.GetValueOrDefault(piece.Node));
        string[] gap = written is null ? [] : script!.Rows[written.Rows.Begin..written.Rows.Speech], speech = written is null ? [] : script!.Rows[written.Rows.Speech..written.Rows.End];
        var left = written is null ? null : meaning.Read(gap, speech, scene, names);
        if (left is not null) WriteGap(gap, null, mark, depth);
        else
        {
            var wording = new Wording(meaning.Node, meaning.Words, scene, meaning.Place == meaning.UsualPlace ? null : meaning.Place, names, string.Join('\n', gap), written?.Who);
            (speech, left) = FindSpeech(meaning, wording, speech);
            WriteGap(gap, wording.Directions, mark, depth);
        }
        foreach (var (i, row) in speech.Index()) Add(row, depth + Math.Min(i, 1));
        scene = after[piece.Node] = left ?? scene;
    }

    LineMeaning FindMeaning(int index)
    {
        var node = nodes[index];
        var tempers = Names.Tempers.Values.ToDictionary(static temper => temper, temper => find(node.Get<int>(temper + "ID"))?.Text ?? "");
        var isByTemper = node.pharagraphsID == 0 && tempers.Values.Any(static text => text != "");
        var before = node.parentNodeIndex.Where(order.ContainsKey).Select(parent => new Way(order[parent], nodes[parent].childNodeIndex.IndexOf(index), Layout.CountAnswers(nodes[parent]))).ToList();
        var (place, usual) = (new Vector2(MathF.Round(node.TreePosition.X), MathF.Round(node.TreePosition.Y)), places.Find(before));
        order[index] = order.Count;
        places.Add(place, before);
        return new LineMeaning(Resolve(node), isByTemper ? null : find(node.pharagraphsID) ?? new Words("", ""), isByTemper ? tempers : [], place, usual);
    }

    /// <summary>Returns the rows with speaker and text. The speaker stays as the author has written it if the rows still describe the line.</summary>
    /// <returns>The rows, and the state of the scene after them; the state is null if no version of the rows describes the line.</returns>
    (string[] Rows, Scene? Left) FindSpeech(LineMeaning meaning, Wording wording, string[] before)
    {
        string[] directions = [.. wording.Directions.Select(static direction => "@" + direction)];
        string[] tempers = [.. meaning.Tempers.Select(static temper => $"{Names.Tempers.First(one => one.Value == temper.Key).Key}：{temper.Value}")];
        string[] usual = [wording.Speaker + wording.Text, .. tempers];
        var header = before.Length > 0 ? before[0].Trim()[..(before[0].Trim().IndexOf('：') + 1)] : "";
        string[][] ways = header == "" ? [usual] : [before, [header + wording.Text, .. tempers], [header + meaning.Words?.Text, .. tempers], usual];
        return ways.Select(rows => (rows, meaning.Read(directions, rows, scene, names))).FirstOrDefault(static way => way.Item2 is not null, (usual, null));
    }

    /// <summary>
    /// Returns the line with the background and music that it takes over from the line before. The background stays empty if no line has one yet:
    /// "None" would stay on all later lines when the author selects the first background.
    /// </summary>
    Pharagraphs Resolve(Pharagraphs node)
    {
        var shown = node.Copy();
        var from = node;
        for (var steps = 0; steps < nodes.Count && (shown.background == "" || shown.BGM == "") && from.parentNodeIndex is [var parent, ..]; steps++)
        {
            from = nodes[parent];
            if (shown.background == "") shown.background = from.background;
            if (shown.BGM == "") shown.BGM = from.BGM;
        }
        if (shown.background == "") shown.background = scene.Background;
        if (shown.BGM == "") shown.BGM = scene.Music;
        return shown;
    }

    /// <summary>Writes the rows between two lines of the story: remarks, jumps and directions. Replaces only directions that have changed.</summary>
    /// <param name="gap">The rows at this position in the previous script.</param>
    /// <param name="directions">The directions that the line needs; null if those in <paramref name="gap"/> are still correct.</param>
    void WriteGap(string[] gap, List<string>? directions, string? mark, int depth)
    {
        List<string> wanted = [.. turns.Select(static turn => turn.Text), .. mark is null ? Array.Empty<string>() : [$"{Mark} {mark}"]];
        var written = gap.SelectMany(LineMeaning.SplitDirections).ToList();
        var leads = written.Where(IsWay).SequenceEqual(wanted);
        // Indentation of each jump. A jump ends an option and is indented like it, which can be further than the row below.
        var ends = new Queue<int>(turns.Select(static turn => turn.Depth));
        if (!leads) foreach (var (turnDepth, text) in turns) Add("@" + text, turnDepth);
        turns.Clear();
        List<string> left = [.. directions ?? []];
        if (!leads && mark is not null) left.Insert(0, $"{Mark} {mark}");
        foreach (var row in gap)
        {
            var said = LineMeaning.SplitDirections(row).ToList();
            var kept = said.Select(one => IsWay(one) ? leads ? one : null : directions is null ? one : Take(left, one)).OfType<string>().ToList();
            if (kept.SequenceEqual(said)) Keep(row);
            else if (kept.Count > 0) Keep(Join(kept));
        }
        if (left.Count > 0) Add(Join(left), depth);

        void Keep(string row)
        {
            var at = depth;
            foreach (var direction in LineMeaning.SplitDirections(row))
                // A direction can look like a jump if an author has typed a wrong name. There are then more jumps than entries in <c>ends</c>. Such a story is
                // not saved.
                if (IsWay(direction) && !direction.StartsWith(Mark) && ends.TryDequeue(out var end)) at = end;
            Add(row, at, isRemark: !row.TrimStart().StartsWith('@'));
        }

        static string Join(List<string> directions) => string.Join(' ', directions.Select(static one => "@" + one));

        static bool IsWay(string direction) => direction.Split(' ')[0] is Jump or Mark or Stop;
    }

    /// <summary>
    /// Finds the new direction that replaces an old one, because both change the same thing, such as the background. Removes it from the list and returns it;
    /// null if there is none.
    /// </summary>
    /// <param name="wanted">New directions that are not written yet.</param>
    static string? Take(List<string> wanted, string direction)
    {
        var found = wanted.Find(one => Wording.SubjectOf(one) == Wording.SubjectOf(direction));
        if (found is not null) wanted.Remove(found);
        return found;
    }

    /// <param name="isRemark">True for a remark, which may be indented further than the row below it.</param>
    void Add(string row, int depth, bool isRemark = false)
    {
        var indent = string.Concat(Enumerable.Repeat(step, depth));
        var isFine = row.Trim() == "" || row.Length - row.TrimStart().Length == indent.Length || isRemark && row.StartsWith(indent + step);
        rows.Add(isFine ? row : indent + row.Trim());
    }
}
