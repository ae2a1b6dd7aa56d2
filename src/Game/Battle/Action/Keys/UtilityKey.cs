namespace Kelto.BattleScene;

/// <summary>Puts a status effect on the selected unit, unless the attack has missed its target.</summary>
public sealed class UtilityKey : AnimatorStateKey
{
    [Authored] public int utilityID;
}
