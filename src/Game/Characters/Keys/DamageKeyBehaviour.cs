namespace Kelto;

/// <summary>Runs an action at the moment in an animation when the damage is applied.</summary>
public sealed class DamageKeyBehaviour : UltraStateMachineBehaviour<AnimatorStateKey>
{
    public void InitKeyActions(Action damage) => InitKeyActions(_ => damage());
}
