namespace Kelto;

/// <summary>Runs an action at each hit.</summary>
public sealed class HitKeyBehaviour : UltraStateMachineBehaviour<HitKey>
{
    [Authored] public BehaviourType behaviourType;

    /// <summary>Sets the action that runs at each hit.</summary>
    /// <param name="hit">Receives true if the target plays its hurt animation.</param>
    public void InitKeyActions(Action<bool> hit) => InitKeyActions(key => hit(key.playHurtAnimation));
}
