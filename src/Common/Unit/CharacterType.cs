namespace Kelto;

/// <summary>Weapon of a unit, or species of an enemy.</summary>
public enum CharacterType
{
    Null, Blade, Sword, Spear, Halberd, Cudgel, Dagger, Shield, Hammer, Ax, Bow, HiddenWeapon, Creature = 1000, Spirit,
    Ghost, Mythology, Warcraft, Demogorgon, Torture, Snake,
}
