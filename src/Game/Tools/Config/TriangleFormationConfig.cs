namespace Kelto;

/// <summary>
/// Limits for triangular formations, and the effects of all formations. A "single" effect appears at each unit of the formation, a "formation" effect along the
/// lines between the units.
/// </summary>
public sealed class TriangleFormationConfig : FormationConfig
{
    public SceneObject? SingleEffect_Start, SingleEffect_Loop, SingleEffect_End;
    public SceneObject? FormationEffect_Start, FormationEffect_Loop, FormationEffect_End;

    public TriangleFormationConfig() => (MinAngle, MaxAngle, MinSide, MaxSide) = (45, 90, 3, 12);
}
