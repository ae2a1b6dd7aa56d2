namespace Engine;

/// <summary>A texture with the opacity of a mask for each pixel. It covers only the part of the render target where the mask is.</summary>
sealed class MaskTexture(RenderTexture texture, int x, int y)
{
    public RenderTexture Texture => texture;

    /// <summary>Position of the texture in the render target, in pixels from the upper left corner.</summary>
    public Vector2 Position { get; } = new(x, y);

    /// <summary>
    /// Creates an empty mask texture that is large enough for a shape, and selects it as render target. Reuses the texture of <paramref name="old"/> if it is
    /// large enough.
    /// </summary>
    public static MaskTexture Create(MaskTexture? old, View view, ReadOnlySpan<Vertex> shape)
    {
        var (min, max) = view.GetPixelArea(shape);
        var (width, height) = (Math.Max(max.X - min.X, 1), Math.Max(max.Y - min.Y, 1));
        var texture = old?.Texture;
        if (texture is null || texture.Width < width || texture.Height < height)
        {
            texture?.Destroy();
            texture = new RenderTexture("Mask", (int)width, (int)height, TextureFormat.Opacity) { HasDepth = false };
        }
        Device.SetTarget(texture);
        Device.Clear(Color.Clear, depth: false);
        Device.SetTarget(GpuTexture.Get(texture).GetFramebuffer(texture), -(int)min.X, -(int)min.Y, view.Target.Width, view.Target.Height);
        return new MaskTexture(texture, (int)min.X, (int)min.Y);
    }
}
