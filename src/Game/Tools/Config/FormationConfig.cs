namespace Kelto;

/// <summary>How pointed and how large the figure may be that units form together.</summary>
public abstract class FormationConfig
{
    /// <summary>Of each corner, in degrees.</summary>
    public float MinAngle, MaxAngle;

    public float MinSide, MaxSide;
}
