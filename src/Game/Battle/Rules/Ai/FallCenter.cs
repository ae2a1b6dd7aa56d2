namespace Kelto;

/// <summary>
/// Defines which unit is at the center of a landing area, in which a unit may land after its attack: the last selected target (<c>Target</c>), or the unit
/// itself (<c>Self</c> and <c>Obstacle</c>).
/// </summary>
public enum FallCenter
{
    Target, Self, Obstacle,
}
