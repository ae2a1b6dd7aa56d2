namespace Kelto.BattleScene;

/// <summary>What a fighter can do at this moment of a battle.</summary>
[Unbuilt]
public class CharacterAttr
{
    public float Atk, Def, Blc;
    public int Cri, Weight;

    /// <summary>What she has dealt out in this battle.</summary>
    public int TotalDamage;
}
