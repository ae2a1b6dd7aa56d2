namespace Kelto;

/// <summary>
/// Attributes that a reform can increase. Less obvious are weight (a lighter unit has its next turn sooner), agility (to hit), dexterity (to evade), "Blc"
/// (balance, which increases damage) and "Unyong" (morale).
/// </summary>
public enum CharacterAttribute
{
    Hp, Atk, Def, Weight, Rng, Agi, Dex, Cri, Blc, Tan, MoveAngle_ANG, MoveDistance_SCP, Unyong, Fatigue_Mtl,
}
