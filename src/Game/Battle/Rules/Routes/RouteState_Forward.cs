namespace Kelto;

/// <summary>How somebody gets to her target: by leaps, up a wall and off it, or with a step where it is near.</summary>
public enum RouteState_Forward
{
    None, RouteDetect_ForwardJump, RouteDetect_ForwardPedalWall, RouteDetect_ForwardHit,
}
