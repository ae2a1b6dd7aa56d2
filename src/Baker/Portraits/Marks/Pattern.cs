namespace Baker.Portraits;

/// <summary>What is woven or printed into her cloth. It lies flat, whatever the cloth does.</summary>
sealed class Pattern : Mark
{
    /// <summary>One tile, drawn with lines: "M0 14L24 0L48 14".</summary>
    public string Path { get; set; } = "";

    /// <summary>Its width and height.</summary>
    public V Size { get; set; } = new(48, 48);

    /// <summary>Waves like scales of this radius instead, each row before the last.</summary>
    public double Waves { get; set; }
    public string Color { get; set; } = "";

    public override void Draw(Sheet sheet)
    {
        var (path, width, height) = Waves > 0 ? (Scales(Waves), Waves * 2, Waves) : (Path, Size.X, Size.Y);
        sheet.Ink.Share($"<pattern id=\"cloth\" patternUnits=\"userSpaceOnUse\" width=\"{width}\" height=\"{height}\"><path d=\"{path}\" fill=\"none\" stroke=\"{
            sheet.Print(Color).Color}\" stroke-width=\"2.2\" opacity=\".7\"/></pattern>");
    }

    /// <summary>The arcs of all that are seen in one tile; each ends where one of the next row lies over it.</summary>
    static string Scales(double radius)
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
