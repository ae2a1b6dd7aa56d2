namespace Engine;

/// <summary>How much masks let through, pixel by pixel, for a part of what a view draws into.</summary>
sealed class CoverMap(RenderTexture texture, int x, int y)
{
    public RenderTexture Texture => texture;

    /// <summary>The pixel of the target at which it begins, counted from the top left.</summary>
    public Vector2 Start { get; } = new(x, y);

    /// <summary>
    /// An empty one that is large enough for some triangles; what is drawn next goes into it.
    /// The old one's texture is used again if it can be.
    /// </summary>
    public static CoverMap Begin(CoverMap? old, View view, ReadOnlySpan<Vertex> shape)
    {
        var (min, max) = view.PixelsOf(shape);
        var (width, height) = (Math.Max(max.X - min.X, 1), Math.Max(max.Y - min.Y, 1));
        var texture = old?.Texture;
        if (texture is null || texture.Width < width || texture.Height < height)
        {
            texture?.Destroy();
            texture = new RenderTexture("Mask", (int)width, (int)height, TextureFormat.Opacity) { HasDepth = false };
        }
        Device.SetTarget(texture);
        Device.Clear(Color.Clear, depth: false);
        Device.SetTarget(CardTexture.Of(texture).Target(texture), -(int)min.X, -(int)min.Y, view.Target.Width, view.Target.Height);
        return new CoverMap(texture, (int)min.X, (int)min.Y);
    }
}
