namespace Engine;

/// <summary>Shows a sprite in the scene. 100 UI units of the sprite are one world unit.</summary>
public sealed class SpriteRenderer : Renderer
{
    const float UnitsPerWorldUnit = 100;

    static readonly Material defaultMaterial = new(Shader.Default);

    [Authored(Optional = true)] public Sprite? Sprite { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Width and height of the sprite, in the coordinates of its object.</summary>
    public Vector2 Size => SizeOf(Sprite);

    public override Bounds Bounds
    {
        get
        {
            var area = AreaOf(Sprite);
            return Bounds.Around(new Vector3(area.Center, 0), new Vector3(area.Size, 0)).Transform(Transform.World);
        }
    }

    internal static Vector2 SizeOf(Sprite? sprite) => (sprite.OrNull()?.Size ?? Vector2.Zero) / UnitsPerWorldUnit;

    /// <summary>Adds the triangles of a sprite at the position of an object.</summary>
    internal static void AddQuad(TriangleList triangles, Sprite sprite, Transform transform, Color color)
    {
        var first = triangles.Vertices.Length;
        triangles.AddQuad(AreaOf(sprite), sprite.Uv, color.ToBytes());
        foreach (ref var vertex in triangles.EditableVertices[first..]) vertex.Position = Vector3.Transform(vertex.Position, transform.World);
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (Sprite.OrNull()?.Texture.OrNull() is not { } texture || Color.A <= 0) return;
        var first = draws.Triangles.Indices.Length;
        AddQuad(draws.Triangles, Sprite!, Transform, Color);
        draws.AddTriangles(CreateDraw(view, Transform.Position) with { Material = SharedMaterial.OrNull() ?? defaultMaterial, Texture = texture }, first);
    }

    static Rect AreaOf(Sprite? sprite)
    {
        var size = SizeOf(sprite);
        return new Rect(-size * (sprite?.Pivot ?? default), size);
    }
}
