namespace Kelto;

/// <summary>
/// State of a unit's morale. With full morale (<c>Encouragement</c>), it can use its ultimate. Without morale (<c>Frustration</c>), it moves to the end of the
/// turn order.
/// </summary>
public enum UnyongState
{
    Normal, Frustration, Encouragement,
}
