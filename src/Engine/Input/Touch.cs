namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended }

/// <summary>A finger on the screen. The position is in pixels from the lower left corner. The pressed mouse is finger 0.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, TouchPhase Phase);
