namespace Kelto;

/// <summary>Rewards of the type <see cref="SpoilType.System"/>: more storage space. They have the same effect as the matching items.</summary>
public enum Spoil_SystemSubType
{
    None, IncreaseArmorySlot, IncreaseAccessorySlot,
}
