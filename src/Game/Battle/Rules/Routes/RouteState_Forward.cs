namespace Kelto;

/// <summary>How a unit moves to its target: with jumps, up a wall and from there with a jump, or straight to a near target.</summary>
public enum RouteState_Forward
{
    None, RouteDetect_ForwardJump, RouteDetect_ForwardPedalWall, RouteDetect_ForwardHit,
}
