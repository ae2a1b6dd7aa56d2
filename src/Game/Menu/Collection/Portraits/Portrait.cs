namespace Kelto.MainScene;

/// <summary>Somebody in the book.</summary>
/// <param name="Kind">The group in which one finds her.</param>
/// <param name="Picture">The key of her picture.</param>
/// <param name="IsMet">Otherwise she is a shadow without a name.</param>
public sealed record Portrait(int ID, string Name, Enum Kind, int Rarity, WeaponType Weapon, FiveElements Element, string Picture, bool IsMet);
