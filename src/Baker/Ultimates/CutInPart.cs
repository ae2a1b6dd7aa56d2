namespace Baker.Ultimates;

/// <summary>
/// A part of a cut-in (a full-screen animation before a strong attack): one or several copies of a drawing, and their movement. The part does not move if the
/// table has no rows for it.
/// </summary>
sealed class CutInPart(string name, string drawing, int line)
{
    public string Name => name;

    /// <summary>Line of the animation's table on which the part begins.</summary>
    public int Line => line;

    /// <summary>True for a mask. A mask is invisible. The parts that name it in <see cref="Mask"/> are only visible inside of its shape.</summary>
    public bool IsMask { get; init; }

    /// <summary>Name of the mask inside of which the part is visible; null for no mask.</summary>
    public string? Mask { get; set; }

    public string Tint { get; set; } = "#ffffff";

    /// <summary>
    /// Point of the drawing that is placed at the position from the table, and around which the drawing turns, in drawing units. Null for the default,
    /// <see cref="CutInDrawing.Pivot"/>.
    /// </summary>
    public Vector2? Pivot { get; set; }

    /// <summary>Scale of the drawing.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Number of copies of the drawing.</summary>
    public int Copies { get; set; } = 1;

    /// <summary>Time from the appearance of one copy of the drawing to that of the next, in seconds.</summary>
    public float Delay { get; set; }

    /// <summary>Distance from one copy of the drawing to the next, in UI units.</summary>
    public Vector2 Step { get; set; }

    public List<CutInRow> Rows { get; set; } = [];

    /// <summary>Movements of single groups of the drawing, by the name of the group.</summary>
    public Dictionary<string, CutInPart> Joints { get; } = [];

    /// <summary>Returns the name of the drawing for a copy. A "*" in the name becomes the number of the copy, from 1.</summary>
    public string DrawingOf(int copy) => drawing.Replace("*", $"{copy + 1}");

    /// <summary>Returns the rows of the table for one copy of the drawing, changed by the copy's delay, position and size.</summary>
    public IEnumerable<CutInRow> RowsOf(int copy)
        => from row in Rows.DefaultIfEmpty(new CutInRow(0, CutInPose.Default, "linear"))
            let pose = row.Pose
            select new CutInRow(row.Time + copy * Delay, pose with
            {
                X = pose.X + copy * Step.X, Y = pose.Y + copy * Step.Y, ScaleX = pose.ScaleX * Size, ScaleY = pose.ScaleY * Size,
            }, row.Ease);
}
