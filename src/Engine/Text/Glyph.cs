namespace Engine;

/// <summary>A character that was drawn at one size.</summary>
/// <param name="Uv">Its position in the glyph atlas, as fractions of the texture.</param>
/// <param name="Box">Its area in pixels, relative to its start on the baseline.</param>
readonly record struct Glyph(Rect Uv, Rect Box)
{
    /// <summary>True for characters without a visible shape, such as a space.</summary>
    public bool IsEmpty => Box.Size == Vector2.Zero;
}
