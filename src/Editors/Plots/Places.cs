namespace Kelto.Editors.Plots;

/// <summary>Where the lines of a scene stand in the editor: one below the other, and what follows another answer beside the first.</summary>
sealed class Places
{
    const float Column = 420, Row = 160;

    readonly List<Vector2> taken = [];

    /// <param name="spot">Where somebody has put it.</param>
    /// <param name="from">The lines before it that lead there, each with the number of its answer.</param>
    public Vector2 Add(Vector2? spot, IEnumerable<(int Line, int Answer)> from)
    {
        taken.Add(spot ?? Find([.. from]));
        return taken[^1];
    }

    /// <summary>Where the next line stands if nobody puts it anywhere.</summary>
    public Vector2 Find(IReadOnlyCollection<(int Line, int Answer)> from)
    {
        if (taken.Count == 0) return Vector2.Zero;
        if (from.Count == 0) return new Vector2(0, taken.Min(static place => place.Y) - Row);
        var place = new Vector2(from.Min(way => taken[way.Line].X), from.Min(way => taken[way.Line].Y) - Row);
        if (from.Count == 1 && from.First() is var (asked, answer) && answer > 0) place.X = taken.Skip(asked + 1).Append(taken[asked]).Max(static other => other.X) + Column;
        return place;
    }
}
