namespace Kelto;

/// <summary>What weapon a unit carries, or what kind of creature an enemy is.</summary>
public enum CharacterType
{
    Null, Blade, Sword, Spear, Halberd, Cudgel, Dagger, Shield, Hammer, Ax, Bow, HiddenWeapon, Creature = 1000, Spirit,
    Ghost, Mythology, Warcraft, Demogorgon, Torture, Snake,
}
