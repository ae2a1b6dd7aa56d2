namespace Engine;

/// <summary>A texture that cameras and effects draw into.</summary>
public sealed class RenderTexture(string name, int width, int height, TextureFormat format = TextureFormat.Color)
    : Texture(name, width, height, null, format)
{
    const int MostSpare = 16;

    static readonly List<RenderTexture> spare = [];

    public bool HasDepth { get; init; } = true;

    /// <summary>1, 2, 4 or 8; more smooth the edges of models.</summary>
    public int Samples { get; init; } = 1;

    /// <summary>One without depth for passing use; what it shows is left from its last one. Give it back with <see cref="Return"/>.</summary>
    public static RenderTexture Take(int width, int height, TextureFormat format = TextureFormat.Color)
    {
        for (var i = spare.Count - 1; i >= 0; i--)
        {
            var texture = spare[i];
            if (texture.Width != width || texture.Height != height || texture.Format != format) continue;
            spare.RemoveAt(i);
            return texture;
        }
        return new RenderTexture("Temporary", Math.Max(width, 1), Math.Max(height, 1), format) { HasDepth = false };
    }

    public void Return()
    {
        spare.Add(this);
        if (spare.Count <= MostSpare) return;
        spare[0].Destroy();
        spare.RemoveAt(0);
    }
}
