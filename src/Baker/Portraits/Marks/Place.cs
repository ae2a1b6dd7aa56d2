namespace Baker.Portraits;

/// <summary>Puts what is in it somewhere else, turned and scaled.</summary>
sealed class Place : Mark
{
    public V At { get; set; }
    public double Turn { get; set; }
    public double Scale { get; set; } = 1;
    public bool Mirror { get; set; }

    /// <summary>Where a point of what is in it lies.</summary>
    public V Put(V point) => At + (new V(Mirror ? -point.X : point.X, point.Y) * Scale).Turned(Turn);

    public override void Draw(Sheet sheet)
        => sheet.Ink.Apart(sheet.Ink.Bend(At), Turn, () => sheet.Draw(Inner), Scale, Mirror);
}
