namespace Engine;

/// <summary>
/// Shows or hides other sprites inside the shape of its own sprite, depending on their <see cref="Renderer.MaskSide"/>. All masks act together as one.
/// </summary>
public sealed class SpriteMask : Component
{
    static readonly Material material = new(Shader.BuiltIn("Cover"));
    static readonly List<SpriteMask> running = [];
    static readonly DrawList draws = new();
    static MaskTexture? maskTexture;
    static int renderedView = -1;

    [Authored(Optional = true)] public Sprite? Sprite { get; set; }

    /// <summary>Returns the mask for a view. It is rendered once per view.</summary>
    internal static MaskTexture GetTexture(View view)
    {
        if (maskTexture is not null && renderedView == view.Number) return maskTexture;
        renderedView = view.Number;
        draws.Clear();
        foreach (var mask in running)
        {
            if (mask.Sprite.OrNull()?.Texture.OrNull() is not { } texture) continue;
            var first = draws.Triangles.Indices.Length;
            SpriteRenderer.AddQuad(draws.Triangles, mask.Sprite!, mask.Transform, Color.White);
            draws.AddTriangles(new Draw { Material = material, Texture = texture }, first);
        }
        maskTexture = MaskTexture.Create(maskTexture, view, draws.Triangles.Vertices);
        draws.Render(view);
        return maskTexture;
    }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
