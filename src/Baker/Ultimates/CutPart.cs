namespace Baker.Ultimates;

/// <summary>Something in a cut-in: a drawing, or several alike, and what it does. Without rows it stands still.</summary>
sealed class CutPart(string name, string drawing, int line)
{
    public string Name => name;

    /// <summary>The line on which it begins.</summary>
    public int Line => line;

    /// <summary>An opening, through which others are seen.</summary>
    public bool IsMask { get; init; }

    /// <summary>The opening through which it is seen; null lies over everything.</summary>
    public string? Inside { get; set; }

    /// <summary>It adds its light to what lies below.</summary>
    public bool IsLight { get; set; }

    /// <summary>It is stretched with the screen.</summary>
    public bool IsWide { get; set; }

    public string Tint { get; set; } = "#ffffff";

    /// <summary>The point of the drawing that is placed and turned about; null is its middle.</summary>
    public Vector2? About { get; set; }

    public float Size { get; set; } = 1;

    /// <summary>How many there are. Each comes later than the one before, further on, more turned and larger.</summary>
    public int Times { get; set; } = 1;

    /// <inheritdoc cref="Times"/>
    public float Every { get; set; }

    /// <inheritdoc cref="Times"/>
    public Vector2 Step { get; set; }

    /// <inheritdoc cref="Times"/>
    public float Turn { get; set; }

    /// <inheritdoc cref="Times"/>
    public float Grow { get; set; } = 1;

    /// <summary>By how much the whole path of each one is turned on, and about which point.</summary>
    public (float Angle, Vector2 About) Fan { get; set; }

    public List<CutRow> Rows { get; set; } = [];

    /// <summary>What groups of the drawing do by themselves.</summary>
    public Dictionary<string, CutPart> Joints { get; } = [];

    /// <summary>The drawing of one of several: "a|b" takes them in turn, "#*" the view with its number.</summary>
    public string DrawingOf(int copy)
    {
        var all = drawing.Split('|');
        return all[copy % all.Length].Replace("*", $"{copy + 1}");
    }

    /// <summary>The rows of one of several.</summary>
    public IEnumerable<CutRow> RowsOf(int copy)
    {
        var grow = Size * MathF.Pow(Grow, copy);
        var (sin, cos) = MathF.SinCos(copy * Fan.Angle * MathF.PI / 180);
        foreach (var (time, pose, ease) in Rows.DefaultIfEmpty(new CutRow(0, CutPose.Still, "linear")))
        {
            var way = new Vector2(pose.X, pose.Y) - Fan.About;
            var place = Fan.About + new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos) + copy * Step;
            yield return new CutRow(time + copy * Every, pose with
            {
                X = place.X, Y = place.Y, Angle = pose.Angle + copy * Turn, ScaleX = pose.ScaleX * grow, ScaleY = pose.ScaleY * grow,
            }, ease);
        }
    }
}
