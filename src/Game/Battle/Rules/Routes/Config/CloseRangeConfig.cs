namespace Kelto;

/// <summary>Which places to land count as a step straight back from the target.</summary>
public sealed class CloseRangeConfig
{
    public int closeRangeAngle = 180;
    public float closeRangeLength = 1.5f;
}
