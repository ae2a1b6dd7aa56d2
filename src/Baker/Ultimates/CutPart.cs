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

    public string Tint { get; set; } = "#ffffff";

    /// <summary>The point of the drawing that is placed and turned about; null is its middle.</summary>
    public Vector2? About { get; set; }

    public float Size { get; set; } = 1;

    /// <summary>How many there are. Each comes later than the one before, and further on.</summary>
    public int Times { get; set; } = 1;

    /// <inheritdoc cref="Times"/>
    public float Every { get; set; }

    /// <inheritdoc cref="Times"/>
    public Vector2 Step { get; set; }

    public List<CutRow> Rows { get; set; } = [];

    /// <summary>What groups of the drawing do by themselves.</summary>
    public Dictionary<string, CutPart> Joints { get; } = [];

    /// <summary>The drawing of one of several: "#*" is the view with its number.</summary>
    public string DrawingOf(int copy) => drawing.Replace("*", $"{copy + 1}");

    /// <summary>The rows of one of several.</summary>
    public IEnumerable<CutRow> RowsOf(int copy)
        => from row in Rows.DefaultIfEmpty(new CutRow(0, CutPose.Still, "linear"))
            let pose = row.Pose
            select new CutRow(row.Time + copy * Every, pose with
            {
                X = pose.X + copy * Step.X, Y = pose.Y + copy * Step.Y, ScaleX = pose.ScaleX * Size, ScaleY = pose.ScaleY * Size,
            }, row.Ease);
}
