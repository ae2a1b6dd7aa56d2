namespace Kelto;

/// <summary>Which cards of the storage are wanted. Weapons and elements are called as in the table of units.</summary>
public enum FilterType
{
    All,
    Heavy, Small, Flail, Short, Pole, Throw, Siege, None,
    Metal, Wood, Water, Fire, Earth,

    /// <summary>Units that are hurt.</summary>
    Repair,

    /// <summary>What can still be strengthened, and what cannot.</summary>
    NonMax, Max,
    Rarity1, Rarity2, Rarity3, Rarity4, Rarity5,
    Unlock, OnlySpecificPresetIDAndExceptSBIDs, UnlockAndExceptSBIDs,
}
