namespace Kelto;

/// <summary>Runs an action when the damage is applied.</summary>
public sealed class DamageKeyBehaviour : UltraStateMachineBehaviour<AnimatorStateKey>
{
    public void InitKeyActions(Action damage) => InitKeyActions(_ => damage());
}
