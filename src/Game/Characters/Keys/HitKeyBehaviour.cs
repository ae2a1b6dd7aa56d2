namespace Kelto;

/// <summary>Calls back whenever a blow is felt.</summary>
public sealed class HitKeyBehaviour : UltraStateMachineBehaviour<HitKey>
{
    [Authored] public BehaviourType behaviourType;

    /// <param name="hit">Is told whether the target flinches.</param>
    public void InitKeyActions(Action<bool> hit) => InitKeyActions(key => hit(key.playHurtAnimation));
}
