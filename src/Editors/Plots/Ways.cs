namespace Kelto.Editors.Plots;

/// <summary>Checks the links between the lines of a scene.</summary>
public static class Ways
{
    /// <summary>Reports lines that the player cannot reach, lines that never lead to an end, and links that the game does not support.</summary>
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
            if (!reached.Contains(line)) fail(line.Row, "沒有任何一句接到這裡，玩家看不到。");
            else if (!ending.Contains(line)) fail(line.Row, "從這裡怎麼走都到不了結尾。請讓其中一句結束。");
            // The game starts a scene with the line that no other line leads to.
            if (Following(line).Contains(first)) fail(line.Row, "不能接回第一句。");
            if (Following(line).Any(other => other == line || Following(other).Contains(line)))
                fail(line.Row, "兩句互相接在一起。請在中間加一句。");
            if (line.Next.Values.Distinct().Count() < line.Next.Count) fail(line.Row, "兩個選項接到同一句。請在其中一個後面加一句。");
        }

        IEnumerable<Line> Following(Line line) => line.Next.Values.Select(index => script.Lines[index]);
    }
}
