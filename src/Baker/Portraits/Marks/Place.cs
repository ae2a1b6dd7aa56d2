namespace Baker.Portraits;

/// <summary>Moves, rotates, scales or mirrors its child elements.</summary>
sealed class Place : Mark
{
    public V At { get; set; }
    public double Turn { get; set; }
    public double Scale { get; set; } = 1;
    public bool Mirror { get; set; }

    /// <summary>Converts a point of the child elements to the coordinates of the element that contains this one.</summary>
    public V ToOuter(V point) => At + (new V(Mirror ? -point.X : point.X, point.Y) * Scale).Rotated(Turn);

    public override void Draw(Sheet sheet)
        => sheet.Svg.Transformed(sheet.Svg.Warp(At), Turn, () => sheet.Draw(Children), Scale, Mirror);
}
