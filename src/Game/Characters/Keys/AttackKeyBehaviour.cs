namespace Kelto;

/// <summary>Calls back when something leaves her hand.</summary>
public sealed class AttackKeyBehaviour : UltraStateMachineBehaviour<AnimatorStateKey>
{
    [Authored] public BehaviourType behaviourType;

    public void InitKeyActions(Action attack) => InitKeyActions(_ => attack());
}
