namespace Engine;

/// <summary>Position of an element within the available space.</summary>
public enum Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
