namespace Kelto;

/// <summary>Attributes that a reform can increase.</summary>
public enum CharacterAttribute
{
    Hp, Atk, Def, Weight, Rng, Agi, Dex, Cri, Blc, Tan, MoveAngle_ANG, MoveDistance_SCP, Unyong, Fatigue_Mtl,
}
