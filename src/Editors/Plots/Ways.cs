namespace Kelto.Editors.Plots;

/// <summary>Walks through a scene by all its answers.</summary>
public static class Ways
{
    /// <summary>Tells of lines that nobody reaches, and of those from which nobody gets to an end.</summary>
    public static void Check(Script script, Action<int, string> fail)
    {
        if (script.Lines is not [var first, ..]) return;
        var reached = new HashSet<Line>();
        var next = new Stack<Line>([first]);
        while (next.TryPop(out var line))
            if (reached.Add(line)) foreach (var following in Following(line)) next.Push(following);

        var ending = script.Lines.Where(static line => line.Next.Count == 0).ToHashSet();
        while (script.Lines.Count(line => Following(line).Any(ending.Contains) && ending.Add(line)) > 0) { }

        foreach (var line in script.Lines)
        {
            if (!reached.Contains(line)) fail(line.Row, "No way leads here.");
            else if (!ending.Contains(line)) fail(line.Row, "From here there is no end.");
            // Where a plot begins is told by nothing leading there.
            if (Following(line).Contains(first)) fail(line.Row, "Nobody can go back to the first line.");
            if (Following(line).Any(other => other == line || Following(other).Contains(line)))
                fail(line.Row, "Two lines lead to each other: put one between them.");
            if (line.Next.Values.Distinct().Count() < line.Next.Count) fail(line.Row, "Two answers lead to the same line: put one between them.");
        }

        IEnumerable<Line> Following(Line line) => line.Next.Values.Select(index => script.Lines[index]);
    }
}
