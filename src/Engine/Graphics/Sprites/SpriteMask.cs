namespace Engine;

/// <summary>The place of a sprite in which others are seen, or not seen, as their <see cref="Renderer.MaskSide"/> says. All masks of the scenes add up.</summary>
public sealed class SpriteMask : Component
{
    static readonly Material material = new(Shader.BuiltIn("Cover"));
    static readonly List<SpriteMask> running = [];
    static readonly DrawList draws = new();
    static CoverMap? map;
    static int mapped = -1;

    [Authored(Optional = true)] public Sprite? Sprite { get; set; }

    /// <summary>Drawn when a view first asks for it.</summary>
    internal static CoverMap MapFor(View view)
    {
        if (map is not null && mapped == view.Number) return map;
        mapped = view.Number;
        draws.Clear();
        foreach (var mask in running)
        {
            if (mask.Sprite.OrNull()?.Texture.OrNull() is not { } texture) continue;
            var first = draws.Triangles.Indices.Length;
            SpriteRenderer.AddQuad(draws.Triangles, mask.Sprite!, mask.Transform, Color.White);
            draws.AddTriangles(new Draw { Material = material, Texture = texture }, first);
        }
        map = CoverMap.Begin(map, view, draws.Triangles.Vertices);
        draws.Run(view);
        return map;
    }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
