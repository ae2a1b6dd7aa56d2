namespace Kelto;

/// <summary>Which of two elements overcomes the other.</summary>
public enum FiveElementConflict
{
    /// <summary>That of the attacker.</summary>
    Counter = -1,
    None,

    /// <summary>That of the defender.</summary>
    IsCountered,
}
