namespace Engine;

/// <summary>State of the pointer. All positions are in pixels from the lower left corner of the screen.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    /// <summary>Position at which the pointer was pressed.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Movement since the last event, in pixels.</summary>
    public Vector2 Move { get; internal set; }

    /// <summary>Steps of the mouse wheel, positive to the right and upward.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>True if the pointer has moved so far since it was pressed that this is not a tap. Stays true in the event of the release.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>Set to true by a listener that has already reacted to a long press. The release then is not a click.</summary>
    public bool IsHandled { get; set; }

    /// <summary>The front object under the pointer; null if there is none.</summary>
    public SceneObject? HoveredObject { get; internal set; }

    /// <summary>A listener can set this to true when the pointer is pressed. Even the smallest movement then starts a drag.</summary>
    public bool DragsAtOnce { get; set; }
}
