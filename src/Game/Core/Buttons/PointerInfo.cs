namespace Core.Input;

/// <summary>Where a finger or the mouse is on the screen, and where it was in the frame before.</summary>
public abstract class PointerInfo
{
    public Vector2 currentPosition, previousPosition, delta;
    public bool startedOverUI;
}
