namespace Kelto;

/// <summary>Runs an action at the moment in an animation when the attacker throws a projectile.</summary>
public sealed class AttackKeyBehaviour : UltraStateMachineBehaviour<AnimatorStateKey>
{
    [Authored] public BehaviourType behaviourType;

    public void InitKeyActions(Action attack) => InitKeyActions(_ => attack());
}
