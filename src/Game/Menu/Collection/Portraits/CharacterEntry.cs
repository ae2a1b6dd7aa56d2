namespace Kelto.MainScene;

/// <summary>A companion or an enemy in the collection.</summary>
/// <param name="Kind">Group that contains the character: the weapon type of a companion, or the kind of an enemy.</param>
/// <param name="Picture">Name of the character's sprite.</param>
/// <param name="IsMet">False if the player has not met the character. The card then shows a shadow without a name.</param>
public sealed record CharacterEntry(int ID, string Name, Enum Kind, int Rarity, WeaponType Weapon, FiveElements Element, string Picture, bool IsMet);
