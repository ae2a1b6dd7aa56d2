namespace Kelto;

/// <summary>The limits of triangles, and the effects of all formations: one on each member, one along the lines between them.</summary>
public sealed class TriangleFormationConfig : FormationConfig
{
    public SceneObject? SingleEffect_Start, SingleEffect_Loop, SingleEffect_End;
    public SceneObject? FormationEffect_Start, FormationEffect_Loop, FormationEffect_End;

    public TriangleFormationConfig() => (MinAngle, MaxAngle, MinSide, MaxSide) = (45, 90, 3, 12);
}
