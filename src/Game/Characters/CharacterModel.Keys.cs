namespace Kelto;

// This part of the class sets what happens at the events in attack animations, such as a hit. The methods receive a list of actions. The
// <see cref="BehaviourType"/> of an animation selects one of them.
public sealed partial class CharacterModel
{
    public void InitAttackKeys(params ReadOnlySpan<Action> attacks)
    {
        foreach (var keys in Animator?.GetBehaviours<AttackKeyBehaviour>() ?? [])
            if ((int)keys.behaviourType < attacks.Length) keys.InitKeyActions(attacks[(int)keys.behaviourType]);
    }

    public void InitHitKeys(params ReadOnlySpan<Action<bool>> hits)
    {
        foreach (var keys in Animator?.GetBehaviours<HitKeyBehaviour>() ?? [])
            if ((int)keys.behaviourType < hits.Length) keys.InitKeyActions(hits[(int)keys.behaviourType]);
    }

    public void InitDamageKeys(Action damage)
    {
        foreach (var keys in Animator?.GetBehaviours<DamageKeyBehaviour>() ?? []) keys.InitKeyActions(damage);
    }
}
