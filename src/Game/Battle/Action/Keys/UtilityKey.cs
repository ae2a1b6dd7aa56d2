namespace Kelto.BattleScene;

/// <summary>Time in an animation at which the selected unit gets a status effect. Nothing happens if the attack has missed its target.</summary>
public sealed class UtilityKey : AnimatorStateKey
{
    [Authored] public int utilityID;
}
