namespace Kelto.Editors;

/// <summary>Lines on the ground, a metre apart, for the main camera alone. What stands there hides them.</summary>
public sealed class GroundGrid : Component
{
    const float Height = 0.01f;

    /// <summary>How many metres it reaches from the middle.</summary>
    [Authored] public int Reach { get; set; } = 8;

    [Authored] public Color Color { get; set; } = Color.Black with { A = 0.35f };

    protected override void OnLateUpdate()
    {
        for (var i = -Reach; i <= Reach; i++)
        {
            Sketch.Line(At(i, -Reach), At(i, Reach), Color, only: Camera.Main);
            Sketch.Line(At(-Reach, i), At(Reach, i), Color, only: Camera.Main);
        }
    }

    Vector3 At(int x, int z) => Transform.ToWorld(new Vector3(x, Height, z));
}
