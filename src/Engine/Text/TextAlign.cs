namespace Engine;

/// <summary>Where in its rectangle a text stands.</summary>
public enum TextAlign { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
