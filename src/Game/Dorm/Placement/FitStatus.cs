namespace Kelto.DormScene.Items.Placement;

/// <summary>Whether a piece of furniture can stand in a place, or why not.</summary>
public enum FitStatus
{
    Fits,

    /// <summary>Something closes a cell: the piece below, the wall, or one that reaches there from another grid.</summary>
    Overlaps,
    OutOfBounds,
    NotEqualHeight,

    /// <summary>It would not rest on one piece alone.</summary>
    NotSameBaseObj,

    /// <summary>The piece below does not carry its like.</summary>
    NotProperLayer,
}
