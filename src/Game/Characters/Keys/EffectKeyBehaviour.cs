/*
 * Registers each key's effect with the object pool before any key can show it.
 */
namespace Kelto;

public sealed class EffectKeyBehaviour : UltraStateMachineBehaviour<EffectKey>
{
    public void InitKeyActions(CharacterModel model)
    {
        foreach (var key in keyList) ObjectPooling.RegisterParticle(key.effect, 1);
        InitKeyActions(key => key.Show(model));
    }
}
