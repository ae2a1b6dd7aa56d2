namespace Kelto;

/// <summary>Filters for storage lists. The names of weapon types and elements must be the same as in the data table of the units.</summary>
public enum FilterType
{
    All,
    Heavy, Small, Flail, Short, Pole, Throw, Siege, None,
    Metal, Wood, Water, Fire, Earth,

    /// <summary>Only units without full health.</summary>
    Repair,

    /// <summary><c>NonMax</c> shows what can still be upgraded, <c>Max</c> what is fully upgraded.</summary>
    NonMax, Max,
    Rarity1, Rarity2, Rarity3, Rarity4, Rarity5,
    Unlock, OnlySpecificPresetIDAndExceptSBIDs, UnlockAndExceptSBIDs,
}
