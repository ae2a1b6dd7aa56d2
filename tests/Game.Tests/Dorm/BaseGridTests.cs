/*
 * Checks how BaseGrid converts between cells and points, and how it treats positions and cells
 * outside its bounds.
 */
using Kelto.DormScene;

namespace Kelto.Tests;

public class BaseGridTests
{
    [Fact]
    public void CellsAndPointsFindEachOther()
    {
        var grid = new BaseGrid();
        Assert.Equal(-1, grid.GetCellIndex(Vector3.Zero));

        // Three columns and two rows of 0.5 span x from -1 to 0.5 and z from 2 to 3, which puts
        // the centre at (-0.25, 0, 2.5).
        grid.Init(new Vector3(-1, 0, 2), setNumRows: 2, setNumColumns: 3, setCellSize: 0.5f);
        Assert.Equal(new Vector3(-0.25f, 0, 2.5f), grid.center);
        for (var cell = 0; cell < grid.cellCount; cell++) Assert.Equal(cell, grid.GetCellIndex(grid.GetCellCenter(cell) with { Y = 5 }));
        Assert.Equal(5, grid.GetCellIndex(new Vector3(grid.right, 0, grid.top)));
        Assert.Equal([-1, -1], [grid.GetCellIndex(new Vector3(grid.right + 0.01f, 0, 2)), grid.GetCellIndex(new Vector3(-1, 0, 1.99f))]);

        grid.SetCellState(5, 7);
        grid.SetCellState(6, 7);
        grid.SetCellState(-1, 7);
        // Cells 0 to 5 exist. Writes to 6 and -1 change nothing, and reading them gives -1.
        Assert.Equal([-1, 0, 0, 0, 0, 0, 7, -1], Enumerable.Range(-1, 8).Select(grid.GetCellState));
    }
}
