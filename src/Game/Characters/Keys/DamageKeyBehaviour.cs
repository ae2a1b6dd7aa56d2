namespace Kelto;

/// <summary>Calls back when a blow counts.</summary>
public sealed class DamageKeyBehaviour : UltraStateMachineBehaviour<AnimatorStateKey>
{
    public void InitKeyActions(Action damage) => InitKeyActions(_ => damage());
}
