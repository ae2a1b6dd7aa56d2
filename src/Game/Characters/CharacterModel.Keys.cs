namespace Kelto;

// What the movements of her controller call back for whoever shows an attack by himself. A movement says by its type which of the actions it means.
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
