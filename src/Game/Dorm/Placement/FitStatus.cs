namespace Kelto.DormScene.Items.Placement;

/// <summary>Result of the check whether furniture fits at a position.</summary>
public enum FitStatus
{
    Fits,

    /// <summary>A cell is blocked: by the furniture below, by the wall, or by furniture on another grid.</summary>
    Overlaps,
    OutOfBounds,
    NotEqualHeight,

    /// <summary>The furniture would stand on more than one other item.</summary>
    NotSameBaseObj,

    /// <summary>The furniture below cannot carry this type of furniture.</summary>
    NotProperLayer,
}
