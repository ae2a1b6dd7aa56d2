namespace Engine;

/// <summary>A texture that cameras and effects draw into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    public bool HasDepth { get; init; } = true;

    /// <summary>One byte a pixel instead of four.</summary>
    public bool IsSingleChannel { get; init; }

    /// <summary>1, 2, 4 or 8.</summary>
    public int Samples { get; init; } = 1;
}
