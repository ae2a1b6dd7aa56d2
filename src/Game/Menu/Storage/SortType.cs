/*
 * Lists the sort keys; a new SortRule starts with Rarity, the zero value.
 */
namespace Kelto;

public enum SortType
{
    Rarity, Level, WeaponType, FiveElement, Time, Favorability, DamagedRatio, Transformation, WeaponSkill, WeaponSpirit,
    Fatigue, Attack, Defense, Weight, Hit, Avoid, Critical, Balance, Explore,
}
