namespace Core.Input;

/// <summary>Position of a touch or of the mouse on the screen, in this frame and in the previous one. Nothing in the game uses it.</summary>
public abstract class PointerInfo
{
    public Vector2 currentPosition, previousPosition, delta;
    public bool startedOverUI;
}
