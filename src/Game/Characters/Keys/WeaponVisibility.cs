/*
 * Says whether a weapon key shows the weapon, hides it or leaves it unchanged.
 */
namespace Kelto;

public enum WeaponVisibility { None, Appear, Disappear }
