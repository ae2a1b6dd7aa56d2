namespace Kelto;

/// <summary>Limits for the shape of a formation, which units form by their positions in a battle.</summary>
public abstract class FormationConfig
{
    /// <summary>Minimum and maximum angle at each corner, in degrees.</summary>
    public float MinAngle, MaxAngle;

    public float MinSide, MaxSide;
}
