namespace Kelto;

/// <summary>An effect at a part of the body, with its sound.</summary>
public class EffectKey : AnimatorStateKey
{
    /// <summary>Longer than any effect that ends by itself.</summary>
    const float LifeTime = 5;

    [Authored] public SceneObject? effect;
    [Authored] public AudioClip? sound;
    [Authored] public BodyParts bodyParts;
    [Authored] public EffectFollowType followType;

    public void Show(CharacterModel model)
    {
        var shown = ObjectPooling.CreateParticle(effect);
        model.SetEffectTransform(bodyParts, shown?.Transform, followType != EffectFollowType.NoFollow);
        Tools.SetParticleLiftTime(shown, LifeTime);
        AudioController.Instance?.PlaySE(sound);
    }
}
