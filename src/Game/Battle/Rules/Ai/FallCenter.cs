namespace Kelto;

/// <summary>The center of a landing area: the last selected target, or the unit that lands (<c>Self</c> and <c>Obstacle</c>).</summary>
public enum FallCenter
{
    Target, Self, Obstacle,
}
