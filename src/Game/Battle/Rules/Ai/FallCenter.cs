namespace Kelto;

/// <summary>The object at the center of a landing area.</summary>
public enum FallCenter
{
    Target, Self, Obstacle,
}
