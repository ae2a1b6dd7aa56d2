namespace Engine;

/// <summary>What the pointer is doing. Positions are pixels from the bottom left.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Since the last event.</summary>
    public Vector2 Move { get; internal set; }

    /// <summary>Notches of the wheel, to the right and upward.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>Whether it has moved far enough since the press to be no tap any more; still true when it is lifted.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>Set by whoever has acted on the press already, because it is long: lifting the finger is no tap then.</summary>
    public bool IsSpent { get; set; }

    /// <summary>The topmost object under it.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>Set during the press, it makes the smallest movement a drag.</summary>
    public bool DragsAtOnce { get; set; }
}
