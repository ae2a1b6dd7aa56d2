namespace Kelto;

/// <summary>How a unit moves from its target to its landing position: with a jump, or with a short step back.</summary>
public enum RouteState_Backward
{
    None, RouteDetect_BackwardJump, RouteDetect_BackwardHit,
}
