namespace Kelto;

/// <summary>Runs an action when the attacker releases a projectile.</summary>
public sealed class AttackKeyBehaviour : UltraStateMachineBehaviour<AnimatorStateKey>
{
    [Authored] public BehaviourType behaviourType;

    public void InitKeyActions(Action attack) => InitKeyActions(_ => attack());
}
