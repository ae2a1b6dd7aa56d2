namespace Kelto;

/// <summary>Round whom somebody may land.</summary>
public enum FallCenter
{
    Target, Self, Obstacle,
}
