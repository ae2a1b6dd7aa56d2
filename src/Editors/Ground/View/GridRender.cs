namespace Kelto.Editors;

/// <summary>
/// Draws lines on the ground, 1 metre apart. They are visible in the camera of the same object, or in the main camera if the object has none.
/// Objects on the ground cover them.
/// </summary>
public sealed class GridRender : Component
{
    const float Height = 0.01f;

    /// <summary>Distance from the middle of the grid to its edges, in metres.</summary>
    [Authored] public int gridSize = 20;

    [Authored] public Color color = Color.Black;

    protected override void OnLateUpdate()
    {
        var camera = Get<Camera>() ?? Camera.Main;
        for (var i = -gridSize; i <= gridSize; i++)
        {
            TemporaryShapes.Line(new Vector3(i, Height, -gridSize), new Vector3(i, Height, gridSize), color, only: camera);
            TemporaryShapes.Line(new Vector3(-gridSize, Height, i), new Vector3(gridSize, Height, i), color, only: camera);
        }
    }
}
