namespace Kelto.DormScene;

/// <summary>Horizontal grid of square cells. The index of a cell counts the cells row by row. Derived classes define what the state of a cell means.</summary>
public class BaseGrid
{
    public float width { get; private set; }
    public float height { get; private set; }

    /// <summary>Corner of the first cell, in world coordinates. It is the corner of the grid with the lowest X and Z.</summary>
    public Vector3 origin { get; private set; }

    public int cellCount { get; private set; }
    public float cellSize { get; private set; }
    public Vector3 center { get; private set; }
    public Bounds bound { get; private set; }

    protected int[,] cellStates = new int[0, 0];
    protected readonly Vector3 unitX = Vector3.UnitX, unitZ = Vector3.UnitZ;
    protected int numRows = 1, numColumns = 1;

    public float top => origin.Z + height;
    public float bottom => origin.Z;
    public float left => origin.X;
    public float right => origin.X + width;

    public virtual void Init(Vector3 setOrigin, int setNumRows, int setNumColumns, float setCellSize)
    {
        (origin, numRows, numColumns, cellSize) = (setOrigin, setNumRows, setNumColumns, setCellSize);
        (cellCount, width, height) = (numRows * numColumns, numColumns * cellSize, numRows * cellSize);
        center = origin + unitX * width / 2 + unitZ * height / 2;
        bound = Bounds.Around(center, new Vector3(width, 1, height));
        cellStates = new int[numColumns, numRows];
    }

    public bool BeInBoundary(int col, int row) => col >= 0 && col < numColumns && row >= 0 && row < numRows;

    public bool BeInBoundary(int index) => index >= 0 && index < cellCount;

    public bool BeInBoundary(Vector3 worldPos) => worldPos.X >= left && worldPos.X <= right && worldPos.Z >= bottom && worldPos.Z <= top;

    public int GetRow(int index) => index / numColumns;

    public int GetColumn(int index) => index % numColumns;

    /// <summary>Returns the index of the cell at a position, or -1 outside the grid.</summary>
    public int GetCellIndex(Vector3 worldPos)
    {
        if (cellCount == 0 || !BeInBoundary(worldPos)) return -1;
        var column = Math.Min((int)((worldPos.X - origin.X) / cellSize), numColumns - 1);
        var row = Math.Min((int)((worldPos.Z - origin.Z) / cellSize), numRows - 1);
        return column + row * numColumns;
    }

    /// <summary>Returns the position of a cell: its corner with the lowest X and Z.</summary>
    public Vector3 GetCellPosition(int index) => origin + new Vector3(GetColumn(index), 0, GetRow(index)) * cellSize;

    public Vector3 GetCellCenter(int index) => GetCellPosition(index) + new Vector3(cellSize / 2, 0, cellSize / 2);

    public void SetCellState(int index, int iState)
    {
        if (BeInBoundary(index)) cellStates[GetColumn(index), GetRow(index)] = iState;
    }

    /// <summary>Returns the state of a cell; -1 outside the grid.</summary>
    public int GetCellState(int index) => BeInBoundary(index) ? cellStates[GetColumn(index), GetRow(index)] : -1;

    /// <summary>Draws a grid for one frame, for debugging.</summary>
    public static void DebugDraw(Vector3 setOrigin, int setNumRows, int setNumCols, float setCellSize, Color setColor)
    {
        var (columnStep, rowStep) = (Vector3.UnitX * setCellSize, Vector3.UnitZ * setCellSize);
        for (var row = 0; row <= setNumRows; row++) TemporaryShapes.Line(setOrigin + rowStep * row, setOrigin + rowStep * row + columnStep * setNumCols, setColor);
        for (var column = 0; column <= setNumCols; column++)
            TemporaryShapes.Line(setOrigin + columnStep * column, setOrigin + columnStep * column + rowStep * setNumRows, setColor);
    }
}
