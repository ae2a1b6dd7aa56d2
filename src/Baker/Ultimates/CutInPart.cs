namespace Baker.Ultimates;

/// <summary>A part of a cut-in: one or several copies of a drawing, and their movement. Without rows, it does not move.</summary>
sealed class CutInPart(string name, string drawing, int line)
{
    public string Name => name;

    /// <summary>Line in the table on which the part begins.</summary>
    public int Line => line;

    /// <summary>True for a mask. A mask is invisible. The parts that name it in <see cref="Mask"/> are only visible inside of its shape.</summary>
    public bool IsMask { get; init; }

    /// <summary>Name of the mask inside of which the part is visible; null for no mask.</summary>
    public string? Mask { get; set; }

    public string Tint { get; set; } = "#ffffff";

    /// <summary>
    /// Point of the drawing that moves to the position in the table, and around which the drawing turns, in drawing units. Null for
    /// <see cref="CutInDrawing.Pivot"/>.
    /// </summary>
    public Vector2? Pivot { get; set; }

    /// <summary>Scale of the drawing.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Number of copies.</summary>
    public int Copies { get; set; } = 1;

    /// <summary>Delay from one copy to the next, in seconds.</summary>
    public float Delay { get; set; }

    /// <summary>Distance from one copy to the next, in UI units.</summary>
    public Vector2 Step { get; set; }

    public List<CutInRow> Rows { get; set; } = [];

    /// <summary>Movements of single groups of the drawing, by the name of the group.</summary>
    public Dictionary<string, CutInPart> Joints { get; } = [];

    /// <summary>Returns the name of the drawing for a copy. A "*" in the name becomes the number of the copy, from 1.</summary>
    public string DrawingOf(int copy) => drawing.Replace("*", $"{copy + 1}");

    /// <summary>Returns the rows for a copy, with its delay, position and size.</summary>
    public IEnumerable<CutInRow> RowsOf(int copy)
        => from row in Rows.DefaultIfEmpty(new CutInRow(0, CutInPose.Default, "linear"))
            let pose = row.Pose
            select new CutInRow(row.Time + copy * Delay, pose with
            {
                X = pose.X + copy * Step.X, Y = pose.Y + copy * Step.Y, ScaleX = pose.ScaleX * Size, ScaleY = pose.ScaleY * Size,
            }, row.Ease);
}
