namespace Kelto;

/// <summary>Category of a story: main story, side story, story of one unit, story shared by several units, or event.</summary>
public enum PlotType
{
    Main, Sub, Own, Shared, Event,
}
