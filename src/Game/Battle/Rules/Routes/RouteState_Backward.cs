namespace Kelto;

/// <summary>How somebody gets from her target to where she lands.</summary>
public enum RouteState_Backward
{
    None, RouteDetect_BackwardJump, RouteDetect_BackwardHit,
}
