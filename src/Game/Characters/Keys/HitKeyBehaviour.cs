namespace Kelto;

/// <summary>Runs an action each time the weapon hits in an animation.</summary>
public sealed class HitKeyBehaviour : UltraStateMachineBehaviour<HitKey>
{
    [Authored] public BehaviourType behaviourType;

    /// <summary>Sets the action that runs when the weapon hits.</summary>
    /// <param name="hit">The action. It receives true if the target plays its hurt animation.</param>
    public void InitKeyActions(Action<bool> hit) => InitKeyActions(key => hit(key.playHurtAnimation));
}
