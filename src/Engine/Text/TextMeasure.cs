namespace Engine;

/// <summary>The space that a text needs.</summary>
/// <param name="Size">Size of the rectangle around all lines, in UI units.</param>
/// <param name="LineCount">Number of lines; 1 for an empty text.</param>
/// <param name="FittingCount">Number of characters from the start that fit into the rectangle, including those of tags and line breaks.</param>
public readonly record struct TextMeasure(Vector2 Size, int LineCount, int FittingCount);
