namespace Engine;

/// <summary>A letter drawn at one size.</summary>
/// <param name="Uv">Where it is on the page.</param>
/// <param name="Box">The space that it takes around its start on the baseline, in pixels.</param>
readonly record struct Glyph(Rect Uv, Rect Box)
{
    /// <summary>There is nothing to see, as of a space.</summary>
    public bool IsEmpty => Box.Size == Vector2.Zero;
}
