namespace Kelto.Editors;

/// <summary>Lines on the ground, a metre apart, for the camera that it sits on, else for the main one. What stands there hides them.</summary>
public sealed class GridRender : Component
{
    const float Height = 0.01f;

    /// <summary>How many metres it reaches from the middle.</summary>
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
