namespace Engine;

/// <summary>Arranges its children in rows of cells that all have the same size.</summary>
public sealed class GridLayout : Layout
{
    [Authored] public Vector2 CellSize { get; set => Change(ref field, value); } = new(100);

    [Authored] public Vector2 Spacing { get; set => Change(ref field, value); }

    /// <summary>Number of cells per row; 0 for as many as fit.</summary>
    [Authored] public int Columns { get; set => Change(ref field, value); }

    internal override bool Sets(int axis) => true;

    internal override float GetPreferredSize(int axis)
    {
        var count = Members.Count();
        var columns = axis == 0 && Columns == 0 ? count : CurrentColumns;
        return GetPadding(axis) + GetLength(axis, axis == 0 ? Math.Min(count, columns) : (count + columns - 1) / columns);
    }

    internal override void Arrange(int axis)
    {
        var columns = CurrentColumns;
        var count = Members.Count();
        var start = Start(axis, GetSpace(axis) - GetLength(axis, axis == 0 ? Math.Min(count, columns) : (count + columns - 1) / columns));
        var index = 0;
        foreach (var member in Members)
        {
            var cell = axis == 0 ? index % columns : index / columns;
            Place(member, axis, start + cell * (CellSize[axis] + Spacing[axis]), CellSize[axis]);
            index++;
        }
    }

    /// <summary>Current number of cells per row.</summary>
    // The tolerance of 0.01 units allows for rounding errors.
    public int CurrentColumns => Columns > 0 ? Columns : Math.Max((int)((GetSpace(0) + Spacing.X + 0.01f) / (CellSize.X + Spacing.X)), 1);

    float GetLength(int axis, int cells) => MathF.Max(cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis], 0);
}
