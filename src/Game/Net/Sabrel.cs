/*
 * Holds a unit's state and derives its accessory slots from ReformState.
 */
namespace Kelto;

/// <summary>A unit that the player owns.</summary>
[Unbuilt]
public class Sabrel
{
    public long ID;
    public int PresetID, Level, ReformState, Fatigue;
    public int StrengthenATKValue, StrengthenDEFValue, StrengthenAGIValue, StrengthenDEXValue;
    public int[] ReformContentArray = [];
    public long[]? AccessoryArray;
    public DateTime FatigueChangeTime;

    /// <summary>
    /// ReformState 2 gives 1 slot, 3 to 5 give 2, and 6 gives 3.
    /// </summary>
    public int AccessoryUnlockedSlotCount => ReformState switch { < 3 => 1, <= 5 => 2, _ => 3 };
}
