namespace Engine;

/// <summary>A color gradient behind all other objects of a camera. A material with another render queue can place it in front of some of them.</summary>
public sealed class Sky : Renderer
{
    readonly Material defaultMaterial = new(Shader.BuiltIn("Sky"));

    [Authored] public Color Top { get; set; } = Color.Parse("#3A3058");

    [Authored] public Color Low { get; set; } = Color.Parse("#7D70A0");

    /// <summary>
    /// Defines how high above the horizon the gradient reaches the color <see cref="Top"/>. The larger the value, the higher. If it is 0, the gradient ignores
    /// the horizon and always leads from the bottom to the top of the screen.
    /// </summary>
    [Authored] public float High { get; set; }

    public override Bounds Bounds => Bounds.Around(Vector3.Zero, new Vector3(float.MaxValue));

    internal override void Draw(View view, DrawList draws)
    {
        var material = Material ?? defaultMaterial;
        material.Set("_Top", Top);
        material.Set("_Low", Low);
        material.Set("_High", High);
        var first = draws.Triangles.Indices.Length;
        draws.Triangles.AddQuad(new Rect(-1, -1, 2, 2), default, 0);
        draws.AddTriangles(new Draw { Material = material }, first);
    }
}
