namespace Kelto.BattleScene;

/// <summary>Finds room for numbers and buttons on the canvas, so that they do not cover each other, the units or the panels.</summary>
public static class FreeArea
{
    /// <summary>
    /// How much worse it is to move down than to move up or aside, as a factor of the distance. Below its wanted area, a number or button would cover the unit
    /// to which it belongs.
    /// </summary>
    const float DescentCost = 3;

    /// <summary>Returns the free area that is nearest to the wanted one and has the same size. Returns null if there is no room.</summary>
    /// <param name="taken">Areas that must stay uncovered.</param>
    /// <param name="canvas">The returned area is completely inside this one.</param>
    public static Rect? FindNearest(Rect wanted, List<Rect> taken, Rect canvas)
    {
        var start = KeepInside(wanted, canvas).Min;
        // The nearest free area begins at the wanted position or beside a taken area, both horizontally and vertically. Leave one unit between two areas,
        // because rounding could make them touch.
        float[] columns = [start.X, .. taken.SelectMany(other => new[] { other.Min.X - wanted.Width - 1, other.Max.X + 1 })];
        float[] rows = [start.Y, .. taken.SelectMany(other => new[] { other.Min.Y - wanted.Height - 1, other.Max.Y + 1 })];
        return columns.SelectMany(x => rows.Select(y => wanted with { Min = new Vector2(x, y) }))
            .Where(area => KeepInside(area, canvas) == area && !taken.Exists(area.Touches)).Cast<Rect?>().MinBy(GetCost);

        float GetCost(Rect? area)
        {
            var move = area!.Value.Min - start;
            return (move.Y < 0 ? move with { Y = move.Y * DescentCost } : move).LengthSquared();
        }
    }

    /// <summary>Moves an area as little as necessary so that it is inside the canvas.</summary>
    public static Rect KeepInside(Rect area, Rect canvas) => area with { Min = Vector2.Clamp(area.Min, canvas.Min, canvas.Max - area.Size) };
}
