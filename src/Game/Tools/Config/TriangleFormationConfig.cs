namespace Kelto;

/// <summary>
/// Limits for triangles, and the effects of all formations. Single effects appear at each member, formation effects along the lines between them.
/// </summary>
public sealed class TriangleFormationConfig : FormationConfig
{
    public SceneObject? SingleEffect_Start, SingleEffect_Loop, SingleEffect_End;
    public SceneObject? FormationEffect_Start, FormationEffect_Loop, FormationEffect_End;

    public TriangleFormationConfig() => (MinAngle, MaxAngle, MinSide, MaxSide) = (45, 90, 3, 12);
}
