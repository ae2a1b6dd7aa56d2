namespace Engine;

/// <summary>A wash of colour behind everything that a camera sees, or where its material wants it.</summary>
public sealed class Sky : Renderer
{
    readonly Material behind = new(Shader.BuiltIn("Sky"));

    [Authored] public Color Top { get; set; } = Color.Parse("#3A3058");

    [Authored] public Color Low { get; set; } = Color.Parse("#7D70A0");

    /// <summary>How high above the horizon the upper colour begins, as a share of the distance. 0 spreads both over the picture, wherever the horizon is.</summary>
    [Authored] public float High { get; set; }

    public override Bounds Bounds => Bounds.Around(Vector3.Zero, new Vector3(float.MaxValue));

    internal override void Draw(View view, DrawList draws)
    {
        var material = Material ?? behind;
        material.Set("_Top", Top);
        material.Set("_Low", Low);
        material.Set("_High", High);
        var first = draws.Triangles.Indices.Length;
        draws.Triangles.AddQuad(new Rect(-1, -1, 2, 2), default, 0);
        draws.AddTriangles(new Draw { Material = material }, first);
    }
}
