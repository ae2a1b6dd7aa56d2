namespace Kelto;

/// <summary>What a reward of the kind <see cref="SpoilType.System"/> can be, beside an item: more room. It is worth as much as the item that brings it.</summary>
public enum Spoil_SystemSubType
{
    None, IncreaseArmorySlot, IncreaseAccessorySlot,
}
