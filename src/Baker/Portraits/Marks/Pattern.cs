namespace Baker.Portraits;

/// <summary>The pattern on the character's clothes, as a tile that repeats. Folds don't distort it.</summary>
sealed class Pattern : Mark
{
    /// <summary>SVG path data of one tile, such as "M0 14L24 0L48 14".</summary>
    public string Path { get; set; } = "";

    /// <summary>Width and height of a tile, in drawing units.</summary>
    public V Size { get; set; } = new(48, 48);

    /// <summary>
    /// Radius of the scales in a pattern that looks like the skin of a fish, in drawing units. If this is above 0, <see cref="Path"/> is not used.
    /// </summary>
    public double Waves { get; set; }
    public string Color { get; set; } = "";

    public override void Draw(Sheet sheet)
    {
        var (path, width, height) = Waves > 0 ? (ScalePath(Waves), Waves * 2, Waves) : (Path, Size.X, Size.Y);
        sheet.Svg.Define($"<pattern id=\"cloth\" patternUnits=\"userSpaceOnUse\" width=\"{width}\" height=\"{height}\"><path d=\"{path}\" fill=\"none\" stroke=\"{
            sheet.PatternColor(Color).Base}\" stroke-width=\"2.2\" opacity=\".7\"/></pattern>");
    }

    /// <summary>
    /// Returns SVG path data for one tile of the pattern that looks like the scales of a fish. Each arc ends where a scale of the next row covers it.
    /// </summary>
    static string ScalePath(double radius)
    {
        V[] next = [new(-1, 0.5), new(1, 0.5), new(0, 1)];
        var arcs = "";
        foreach (var (x, y) in new[] { (0, 0), (2, 0), (1, 0.5), (-1, 0.5), (3, 0.5), (0, 1), (2, 1), (1, 1.5), (0, 2), (2, 2), (1, 2.5), (-1, 1.5), (3, 1.5) })
            foreach (var part in new[] { 0.98, 0.7, 0.42 })
            {
                var isDown = false;
                for (var i = 0; i <= 48; i++)
                {
                    var way = new V(-Math.Cos(Math.PI * i / 48), -Math.Sin(Math.PI * i / 48)) * part;
                    var isSeen = next.All(scale => (way - scale).Length > 0.99);
                    if (isSeen) arcs += $"{(isDown ? "L" : "M")}{(new V(x, y) + way) * radius}";
                    isDown = isSeen;
                }
            }
        return arcs;
    }
}
