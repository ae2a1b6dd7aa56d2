namespace Engine;

/// <summary>What a text would take.</summary>
/// <param name="Size">That of the rectangle around all lines.</param>
/// <param name="LineCount">An empty text has one.</param>
/// <param name="FittingCount">So many characters from the start stand within the rectangle, those of tags and line breaks included.</param>
public readonly record struct TextMeasure(Vector2 Size, int LineCount, int FittingCount);
