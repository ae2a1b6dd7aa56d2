namespace Kelto;

/// <summary>Which of two elements is stronger.</summary>
public enum FiveElementConflict
{
    /// <summary>The element of the attacker is stronger.</summary>
    Counter = -1,
    None,

    /// <summary>The element of the target is stronger.</summary>
    IsCountered,
}
