namespace Kelto.Editors.Plots;

/// <summary>A link that leads to a line of the story.</summary>
/// <param name="Line">Index of the line from which the link comes.</param>
/// <param name="Answer">Index of the option to which the link belongs.</param>
/// <param name="Answers">Number of options; 0 if the line from which the link comes has none.</param>
readonly record struct Way(int Line, int Answer, int Answers);

/// <summary>
/// Calculates the positions of lines in the editor's graph. The rows run alternately to the right and to the left. The lines after the options are side by side
/// below their question.
/// Each position depends on the line before, so the script contains only the positions of lines that the author has moved.
/// </summary>
sealed class LinePositions
{
    const float Column = 420, Row = 180, LastColumn = 3 * Column;

    readonly List<(Vector2 Place, int Depth)> taken = [];

    /// <param name="spot">Position that the author has set; null for the default position.</param>
    /// <param name="from">Links from all earlier lines that lead to this line.</param>
    public Vector2 Add(Vector2? spot, IReadOnlyCollection<Way> from)
    {
        var depth = from.Count switch
        {
            0 => 0,
            1 => taken[from.First().Line].Depth + (from.First().Answers > 0 ? 1 : 0),
            _ => Math.Max(from.Min(way => taken[way.Line].Depth) - 1, 0),
        };
        taken.Add((spot ?? Find(from), depth));
        return taken[^1].Place;
    }

    /// <summary>Returns the default position of the next line.</summary>
    public Vector2 Find(IReadOnlyCollection<Way> from)
    {
        if (taken.Count == 0) return Vector2.Zero;
        if (from.Count != 1)
        {
            var y = taken.Skip(from.Select(static way => way.Line).DefaultIfEmpty().Min()).Min(static line => line.Place.Y) - Row;
            return new Vector2(IsToRight(y) ? 0 : LastColumn, y);
        }
        var (line, answer, answers) = from.First();
        var (place, depth) = taken[line];
        if (answers > 0)
            return new Vector2(Math.Clamp(place.X - answers / 2 * Column, 0, LastColumn - (answers - 1) * Column) + answer * Column, place.Y - Row);
        var next = place.X + (IsToRight(place.Y) ? Column : -Column);
        return depth == 0 && next is >= 0 and <= LastColumn ? place with { X = next } : place with { Y = place.Y - Row };
    }

    static bool IsToRight(float y) => (int)MathF.Round(-y / Row) % 2 == 0;
}
