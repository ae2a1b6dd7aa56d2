namespace Kelto;

/// <summary>By what the cards of the storage can be ordered.</summary>
public enum SortType
{
    Rarity, Level, WeaponType, FiveElement, Time, Favorability, DamagedRatio, Transformation, WeaponSkill, WeaponSpirit,
    Fatigue, Attack, Defense, Weight, Hit, Avoid, Critical, Balance, Explore,
}
