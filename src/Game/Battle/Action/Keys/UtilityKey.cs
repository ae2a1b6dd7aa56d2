namespace Kelto.BattleScene;

/// <summary>A moment in an animation at which the attacker puts a status effect on a unit. Nothing happens if the attack has missed its target.</summary>
public sealed class UtilityKey : AnimatorStateKey
{
    [Authored] public int utilityID;
}
