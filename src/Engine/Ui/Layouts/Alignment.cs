namespace Engine;

/// <summary>Where something stands in the room that it has.</summary>
public enum Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
