namespace Kelto;

/// <summary>Limits for the shape of a formation.</summary>
public abstract class FormationConfig
{
    /// <summary>Limits for the angle at each corner, in degrees.</summary>
    public float MinAngle, MaxAngle;

    public float MinSide, MaxSide;
}
