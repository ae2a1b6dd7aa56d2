namespace Kelto.BattleScene;

/// <summary>Casts an effect on whom the attack is aimed at, if it has hit her.</summary>
public sealed class UtilityKey : AnimatorStateKey
{
    [Authored] public int utilityID;
}
