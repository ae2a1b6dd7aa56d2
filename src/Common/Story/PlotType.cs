namespace Kelto;

/// <summary>What a story belongs to: the road, its sides, one unit, several who share it, or an event.</summary>
public enum PlotType
{
    Main, Sub, Own, Shared, Event,
}
